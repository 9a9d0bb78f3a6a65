#pragma once
#include "games/holdem/bets/time_board.h"
#include "games/holdem/cards/card.h"
#include "games/holdem/cards/hand_show.h"

// Shows the player's cards, large, with a cover on the last one. The player can draw the cover off; otherwise it comes
// off by itself.
class CardCheckPanel_03 : public View {
public:
    static inline Ref<CardCheckPanel_03> Instance;

    void TwoOrderPanelOn(float time);
    // Shows three cards, of which the third one is covered.
    void ThreeOrderPanelOn(float time);
    bool IsOpen() const { return cardBoard->object->ActiveSelf(); }
    // Removes the cover as if the player had drawn it off.
    void CheckGagePadOff();
    // Closes the panel without telling the server.
    void GameEndInit();
    void SetAutoCheck(bool on);

    // Whether the cover was drawn so far that it comes off.
    static bool IsDrawnOff(Vec2 moved);
    // Returns how bright a made hand shines from below the cover: from 0 up to 1, where the cover comes off.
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
    size_t count_ = 2;  // number of cards shown; the last one is covered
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
