#pragma once
#include "games/holdem/bets/time_board.h"
#include "games/holdem/cards/card.h"
#include "games/holdem/cards/hand_show.h"

// The own two cards, large: the first one is open, and a finger draws the cover off the second one. When the time is up
// or the player always wants them open, the cover goes by itself.
class CardCheckPanel_03 : public View {
public:
    static inline Ref<CardCheckPanel_03> Instance;

    void TwoOrderPanelOn(float time);
    // For hands of three: the third card is the covered one.
    void ThreeOrderPanelOn(float time);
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
    void Open(size_t count, float time);
    Vec2 PlaceOf(size_t card) const;
    Routine Show(float time);
    Routine RunDown(float time, float from, float to);
    void FlyUp(const Sprite& card, const Card_03::Pose& hand, Vec2 place);
    Routine ShineUp();
    void CardMoveAniSecond();
    Routine Point();
    Routine FlyBack();
    void Release(Vec2 speed);
    void AutoCheckBtn();

    FIELD(Panel, cardBoard);
    std::array<Ref<Sprite>, 3> CheckCard;
    size_t count_ = 2;  // of them, the last one covered
    FIELD(Sprite, CheckCardBack);
    FIELD(Sprite, sprLightCover);
    FIELD(Sprite, sprFinger);
    Ref<TimeBoard_03> sprCardOpenGage;
    Ref<HandSparks_03> chanceEff;
    FIELD(Sprite, spr_AutoOpenMark);
    bool bAutoCheck = false, checkDragOn = false, checkMoveStart = false;
    Vec2 clickPos, pastPos;
    Running showing_, pointing_;
};
