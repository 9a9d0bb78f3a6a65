#pragma once
#include "games/holdem/cards/card.h"

// The own two cards, large: the first one is open, and a finger draws the cover off the second one. When the time is up
// or the player always wants them open, the cover goes by itself.
class CardCheckPanel_03 : public View {
public:
    static inline Ref<CardCheckPanel_03> Instance;

    void TwoOrderPanelOn(float time);
    bool IsOpen() const { return cardBoard->object->ActiveSelf(); }
    // The time is up: the cover goes as if it had been drawn.
    void CheckGagePadOff();
    // It closes without a word.
    void GameEndInit();
    void SetAutoCheck(bool on);

    // The cover lies so far from its place that it comes off.
    static bool IsDrawnOff(Vec2 moved);
    // How bright a made hand shines from below it, from 0 to 1 where it comes off.
    static float Glow(Vec2 moved);

    void OnFrame() override;

protected:
    void Build() override;

private:
    Routine Show(float time);
    void FlyUp(const Sprite& card, const Card_03::Pose& hand);
    Routine Point();
    Routine FlyBack();
    void Release(Vec2 speed);
    void AutoCheckBtn();

    FIELD(Panel, cardBoard);
    std::array<Ref<Sprite>, 2> CheckCard;
    FIELD(Sprite, CheckCardBack);
    FIELD(Sprite, sprLightCover);
    FIELD(Sprite, sprFinger);
    FIELD(Bar, sprCardOpenGage);
    FIELD(Sprite, spr_AutoOpenMark);
    bool bAutoCheck = false, checkDragOn = false, checkMoveStart = false;
    Vec2 clickPos, pastPos;
    Running showing_, pointing_;
};
