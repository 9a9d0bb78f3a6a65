#include <algorithm>

#include "games/climbing/cards/card_manager.h"
#include "games/climbing/messages.h"
#include "games/climbing/sounds.h"

// The player's touches on the hand, and the requests that the player makes with cards.

namespace {

constexpr float kDragSensitive = 25;                  // pixels
constexpr float kDragTop = -100, kDragBottom = -450;  // layout units
constexpr float kSwipe = 100;
// A dragged card hangs above the finger, to the left, so that it stays visible.
constexpr Vec2 kGrab{0.9f * Card::kWidth / 2, -0.9f * Card::kHeight / 2};
constexpr Color kHovered{180 / 255.f, 180 / 255.f, 180 / 255.f};

}  // namespace

// Builds two areas behind the hand, which reach from its middle to both sides.
void CardManager::BuildHandEnds() {
    const auto in = In(ClimbingPositions::Instance->P_Player.get());
    const float middle = ClimbingPositions::Instance->GetPos(0)->LocalPosition().x;
    for (const int end : {0, 1}) {
        constexpr float kWidth = 720;
        Sprite* spr = Image({middle + (end ? kWidth : -kWidth) / 2, -270}, "", {kWidth, 360});
        spr->object->name = "CardBackCol";
        spr->SetDepth(0);
        auto* area = spr->object->Add<Collider>();
        area->SetSize(spr->Width(), spr->Height());
        spr->object->SetActive(false);
        CardBackCol[end] = spr;
    }
}

Vec2 CardManager::Pointer() const { return object->WorldToLocal(Input::PointerInWorld()); }

bool CardManager::PressedInPlace() const {
    const Vec2 moved = Input::Pointer() - pressedPixels_;
    return bClick && std::abs(moved.x) <= kDragSensitive && std::abs(moved.y) <= kDragSensitive;
}

void CardManager::OnFrame() {
    if (cGlobalInfos::IsPlatformPC() && Input::Up(1) && table.IsPlaying() && !table._bAuto) {
        EndDrag();
        Announce(SortOrReturnAsked{});
    }
    if (Input::Up()) OnCARDUP();
    if (Input::Down() && !bClick) {
        _ptDown = Pointer();
        bClick = true;
    }
    if (_bMouseMove) OnCARDMOVE();
}

void CardManager::OnCARDDOWN(Card* card) {
    _sprDown = card->spr;
    _ptDown = Pointer();
    pressedPixels_ = Input::Pointer();
    _bMouseMove = bClick = true;
    EndDrag();
    if (TakesTouches() && card->cardState == CARD_STATE::STOP && !CardStateCheck(CARD_STATE::MOVE)) _pDrag = card;
}

void CardManager::OnCARDMOVE() {
    // The drag is over if something else has moved the card away from the finger.
    if (_bDrag && _pDrag->cardState != CARD_STATE::DRAG) EndDrag();
    if (_pDrag && TakesTouches()) DragTo(Pointer());
}

void CardManager::DragTo(Vec2 at) {
    if (at.x < reach_.left || at.x > reach_.right || at.y > kDragTop || at.y < kDragBottom) {
        bClick = _bMouseMove = false;
        return EndDrag();
    }
    if (!_bDrag) {
        if (_pDrag->cardState != CARD_STATE::STOP || PressedInPlace()) return;
        _bDrag = true;
        _pDrag->drag_set();
        for (const auto& end : CardBackCol) end->object->SetActive(true);
    }
    _pDrag->drag_pos(at - kGrab);
    ShotRay();
}

// Finds where the dragged card will land. What counts is where the card is, not the finger.
void CardManager::ShotRay() {
    constexpr float kLimit = -180;  // a marker above this height is moved down to it
    constexpr float kStrip = CONST_NUM::CardDistance / 2;
    const bool toTheRight = _pDrag->object->LocalPosition().x > _pDrag->rePosX;
    Sprite* found = nullptr;
    for (const auto& marker : _pDrag->colPos) {
        Vec3 at = object->WorldToLocal(marker->Position());
        at.x += toTheRight ? kStrip : -kStrip;
        at.y = std::min(at.y, kLimit);
        const Collider* hit = Collider::Topmost(object->LocalToWorld(at));
        Sprite* spr = hit ? hit->object->Get<Sprite>() : nullptr;
        if (spr && (Own().isMyCard(spr) || CardBackCol[0] == spr || CardBackCol[1] == spr)) found = spr;
    }
    // A card that is nearer to the first place than to the second takes the first.
    if (_pDrag->object->LocalPosition().x < Slot(0, Own().lHand.size()).x + kStrip) found = CardBackCol[0].get();
    SetOver(found);
}

void CardManager::SetOver(Sprite* spr) {
    if (sprOver == spr) return;
    if (sprOver) sprOver->SetColor({});
    sprOver = spr;
    if (sprOver) sprOver->SetColor(kHovered);
}

void CardManager::EndDrag() {
    if (_pDrag && _pDrag->cardState == CARD_STATE::DRAG) _pDrag->drag_clear(false);
    _pDrag = nullptr;
    _bDrag = false;
    SetOver(nullptr);
    for (const auto& end : CardBackCol)
        if (end) end->object->SetActive(false);
}

void CardManager::OnCARDUP() {
    if (!bClick) return;
    bClick = _bMouseMove = false;
    const Ref<Sprite> pressed = std::exchange(_sprDown, nullptr);
    if (_bDrag && sprOver && TakesTouches()) return Drop(sprOver.get());
    EndDrag();
    if (!TakesTouches()) return;
    const Card* card = Own().Find(pressed.get());
    const float raised = Pointer().y - _ptDown.y;
    if (!card && raised < -kSwipe) HandCardReturn();
    if (card && card->cardState == CARD_STATE::SELECT && raised > kSwipe) OnSwipedUp();
}

void CardManager::OnCardClick(Card* card) {
    if (const auto chosen = std::find(lChoice.begin(), lChoice.end(), card); chosen != lChoice.end()) {
        using enum GAME_STEP_ZIVIZED;
        // Outside these steps the server would ignore the choice.
        if (!table.IsBetween(IS_CHOICE_CARD, IS_CHOICE_CARD_WAIT)) return;
        const auto place = chosen - lChoice.begin();
        SendToTable<zivized::S_CHOICE_CARD>([=](auto& request) { request.nCHOICE = static_cast<int>(place); });
        for (const auto& one : lChoice) one->EnableCollider(false);
        lChoice.clear();
        return;
    }
    if (Own().FindIndex(card) < 0 || CardStateCheck(CARD_STATE::MOVE)) return;
    Tap(*card);
}

void CardManager::Tap(Card& card) {
    card.cardState == CARD_STATE::SELECT ? card.CardReturn(true, 0.1f) : card.CardUp();
}

// Puts the dragged card to the right of the card on which it is dropped, or at an end of the hand.
void CardManager::Drop(const Sprite* spr) {
    CardRefs& hand = Own().lHand;
    const Ref<Card> card = _pDrag;
    const int from = Own().FindIndex(card.get());
    if (from < 0) return EndDrag();
    int to = spr == CardBackCol[0].get() ? -1 : static_cast<int>(hand.size()) - 1;
    if (const Card* below = Own().Find(spr)) to = Own().FindIndex(below);
    const bool first = hand.front()->object->LocalPosition().x > card->object->LocalPosition().x;
    hand.erase(hand.begin() + from);
    hand.insert(hand.begin() + (first ? 0 : to + (from > to)), card);
    CheckSelectRoutine();
    Announce(CardSound::GS_CARDMOVE);
    card->drag_clear(true);
    EndDrag();
}

// Closes the gaps in the hand; raised cards stay raised.
Running CardManager::CheckSelectRoutine() {
    Running last;
    const CardRefs& hand = Own().lHand;
    for (size_t i = 0; i < hand.size(); ++i) {
        Card& card = *hand[i];
        Vec3 to = Slot(i, hand.size());
        to.y = card.vTarget.y;
        const CARD_STATE state = card.cardState;
        last = card.MoveTo(to, 0.07f, state == CARD_STATE::DRAG ? CARD_STATE::STOP : state);
        card._nLayer = static_cast<int>(i) + 30;
        card.SetDepth(card._nLayer);
    }
    return last;
}

void CardManager::OnRegCard() {
    CardList& selected = rules.lSelect;
    if (!selected.empty()) {
        SendToTable<zivized::S_CARDREG>([&](auto& request) {
            request.stREG.stUSER.szID = Own().szID;
            for (const CardFace& face : selected) request.stREG.lCARDS.push_back({face.No, face.Type});
        });
        sent_ = std::move(selected);
    }
    selected.clear();
    rules.m_vtResultCard.clear();
}

Running CardManager::PlayAccepted() {
    ForgetSelection();
    const Running laid = MoveSort(Own().lHand);
    Announce(SelectionChanged{});
    return laid;
}

void CardManager::PlayRefused() {
    CardList& selected = rules.lSelect;
    selected.insert(selected.begin(), sent_.begin(), sent_.end());
    sent_.clear();
    Announce(SelectionChanged{});
}
