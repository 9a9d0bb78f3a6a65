/*
 * Passes a card's touches to the CardManager and carries out what follows: raising the card,
 * lowering it, or starting and ending a drag. cardState decides which of these moves apply, and
 * REG marks a card that has been played. drag_set stores the depth and place that drag_clear and
 * CardReturn need later, so it has to run before them.
 */
#include "games/climbing/cards/card.h"

#include "games/climbing/cards/card_manager.h"
#include "games/climbing/sounds.h"
#include "games/table/room/input_queue.h"

namespace {

constexpr int kRaised = 30, kDragged = 50;
constexpr float kTapTime = 0.1f, kReturnTime = 0.07f;

CardManager& Manager() { return *CardManager::Instance; }
float HandRow() { return ClimbingPositions::Instance->GetPos(0)->LocalPosition().y; }

}  // namespace

CardList FacesOf(const CardRefs& cards) {
    CardList faces;
    for (const auto& card : cards) faces.push_back(card->Face());
    return faces;
}

void Card::Build() {
    CardMotion::Build();
    // The comparison gives the index: the point at -60 becomes colPos[0], the one at 40 colPos[1].
    for (const float y : {-60.f, 40.f}) colPos[y > 0] = Group({-kWidth / 2, y}, "colPos");
    area_->onPress = [this] { Manager().OnCARDDOWN(this); };
    // A tap by a trembling finger can look like a drag.
    area_->onDragEnd = [this] { nudged_ = Manager().PressedInPlace(); };
    area_->onRelease = [this] {
        Manager().OnCARDUP();
        // The exchange clears the mark, so one trembling drag counts as one click and the next
        // release starts afresh.
        if (std::exchange(nudged_, false)) Manager().OnCardClick(this);
    };
    area_->onClick = [this] { Manager().OnCardClick(this); };
    Blank();
    Park();
}

int Card::get_NoT(bool m_Result, bool straight) const {
    return RankOrder{!m_Result && Manager().rules.rank.twoDown}(Face(), straight);
}

void Card::CardRefresh() {
    // Running routines end first, so that none of them moves the card again after GoHome.
    EndRoutines();
    GoHome();
    switch (cardState) {
        case CARD_STATE::STOP:
            if (playerPos == 0) CardSpriteOpen();
            break;
        case CARD_STATE::SELECT:
        case CARD_STATE::DRAG:
        case CARD_STATE::MOVE:
            EnableCollider(!Manager().table._bAuto);
            cardState = CARD_STATE::STOP;
            break;
        case CARD_STATE::CLEAR:
            EnableCollider(false);
            Park();
            break;
        case CARD_STATE::REG:
            break;
    }
}

Running Card::CardUp() {
    if (cardState == CARD_STATE::SELECT) return {};
    // The card joins the selection before SelectionChanged goes out, so listeners already find it
    // there.
    Manager().AddSelect(this);
    Announce(CardSound::GS_CARDMOVE);
    const Vec3 at = object->LocalPosition();
    // The height is counted from the hand's row, not from the card, so a card caught in mid-move
    // still ends 30 above the row.
    const Running raise = MoveTo({at.x, HandRow() + kRaised, at.z}, kTapTime, CARD_STATE::SELECT);
    Announce(SelectionChanged{});
    return raise;
}

Running Card::CardReturn(bool bMove, float fTime) {
    using enum CARD_STATE;
    if (Manager().table.IsBetween(GAME_STEP_ZIVIZED::IS_FIRST_REG, GAME_STEP_ZIVIZED::IS_OPEN_PENALTY_MISSION_END))
        spr->SetColor({});
    Vec3 home{object->LocalPosition().x, HandRow(), object->LocalPosition().z};
    // A dragged card goes back to the x that drag_set stored, and the selection stays untouched.
    // Only this path uses fTime.
    if (cardState == DRAG) {
        home.x = rePosX;
        return MoveTo(home, fTime, STOP);
    }
    if (cardState != SELECT && cardState != MOVE) return {};
    if (cardState == MOVE) home.x = vTarget.x;  // where it was moving to
    // The state changes at once, so without bMove the card counts as lowered although it hasn't
    // moved.
    cardState = STOP;
    Running lowering;
    if (bMove) {
        Announce(CardSound::GS_CARDMOVE);
        lowering = MoveTo(home, kTapTime, STOP);
    }
    Manager().RemoveSelect(this);
    Announce(SelectionChanged{});
    return lowering;
}

void Card::drag_set() {
    spr->SetColor({187 / 255.f, 220 / 255.f, 1, 0.7f});
    _nLayer = spr->Depth();
    // Hand cards laid by add_card have depths 29 to 41, so adding 50 lifts the dragged one above
    // them all.
    SetDepth(_nLayer + kDragged);
    cardState = CARD_STATE::DRAG;
    EnableCollider(false);
    rePosX = object->LocalPosition().x;
}

void Card::drag_clear(bool bSwap) {
    if (Manager().table.gStep > GAME_STEP_ZIVIZED::IS_REJECT_WAIT) return;
    InputQueue::Instance()->Enqueue(DragClearRoutine(bSwap), "DragClear" + object->name);
}

Routine Card::DragClearRoutine(bool bSwap) {
    if (cardState == CARD_STATE::REG) co_return;  // it was played meanwhile
    spr->SetColor({});
    if (!bSwap) {
        SetDepth(_nLayer);
        // CardReturn gives an empty Running if it started no move, and then there is nothing to
        // wait for.
        if (const Running back = CardReturn(true, kReturnTime)) co_await back;
    }
    co_await NextFrame();
    // The card may have been played during the waits above, so the state is checked again.
    if (cardState != CARD_STATE::REG) EnableCollider(!Manager().table._bAuto);
}
