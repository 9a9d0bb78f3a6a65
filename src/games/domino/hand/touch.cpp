// Touches of the player's own bones. A bone can be played by dragging it onto the board, or by tapping the bone and
// then the board.
#include "engine/input/input.h"
#include "games/domino/hand/card_manager.h"
#include "games/domino/sounds.h"
#include "games/table/hud/table_chat.h"
#include "games/table/layers.h"
#include "games/table/room/room_link.h"
#include "games/table/seat/seats.h"

namespace {

constexpr float kLifted = 90;       // a bone dropped this high above the hand may be meant for the board
constexpr float kOverFinger = 150;  // distance above the finger, so that the bone stays in sight

// The longer a bone is dragged, the faster it follows the finger and grows.
struct Pull {
    float until, follow, grow;
};
constexpr Pull kPulls[] = {{0.1f, 3, 1}, {0.15f, 10, 3}, {0.2f, 25, 5}, {1e9f, 40, 10}};

}  // namespace

// A trembling finger touches twice, so a touch that follows another within 0.1 s is ignored.
void CardManager_37::HearTouches(Card_37& bone) {
    constexpr double kApart = 0.1;
    bone.touch->onPress = [this] { meant_ = Clock::Now() - released_ > kApart; };
    bone.touch->onRelease = [this] {
        if (meant_) released_ = Clock::Now();
    };
    bone.touch->onDragStart = [this, &bone] { OnDragStart(bone); };
    bone.touch->onDragEnd = [this] { OnDrop(); };
    bone.touch->onClick = [this, &bone] { OnCardOver(bone); };
}

bool CardManager_37::MayPick() const {
    return Domino().m_bMyTurn && Domino().m_bRaycastStep && !Domino()._bAuto && !TableChat::Instance->IsOpen();
}

void CardManager_37::OnDragStart(Card_37& bone) {
    if (!meant_) return;
    if (TableChat::Instance->IsOpen()) return TableChat::Instance->OnExit();
    if (!MayPick()) return;
    BoneReSet();
    DropChoice();
    held_ = &bone;
    DragTime = 0;
    Announce(SOUNDIDX_37::E_RecBone1);
    bone.SetDepth(Card_37::kTop);
    bone.SetAlpha(0.5f);
    bone.Raise(true);
    m_objPlayerCardDummy[0]->SetDepth(TableLayer::kFlyingCards + 1);
}

void CardManager_37::OnFrame() {
    if (held_) Follow();
}

void CardManager_37::Follow() {
    constexpr float kLargest = 1.2f;
    DragTime += Clock::Step();
    const Pull& pull = *std::ranges::find_if(kPulls, [this](const Pull& one) { return DragTime < one.until; });
    Object* bone = held_->object;
    const Vec2 to = Vec2(bone->Parent()->WorldToLocal(Input::PointerInWorld())) + Vec2{0, kOverFinger};
    const float share = std::min(pull.follow * Clock::Step(), 1.f);
    bone->SetLocalPosition(Mix(Vec2(bone->LocalPosition()), to, share));
    const float scale = std::min(bone->LocalScale().x + pull.grow * Clock::Step(), kLargest);
    bone->SetLocalScale({scale, scale, 1});
}

// The finger decides where the bone is laid, because the bone hangs above it. A bone dropped outside the board counts
// as tapped.
void CardManager_37::OnDrop() {
    if (!held_) return;
    Card_37& bone = *held_;
    const BoneCenterArray_37& board = *BoneCenterArray_37::Instance;
    const Vec2 finger = Input::PointerInWorld();
    const bool onBoard = bone.object->LocalPosition().y >= kLifted && board.Covers(finger);
    if (onBoard && PlayBoneSend(bone, board.ToChain(finger), true)) {
        const float scale = SeatPlaces::BoneSizeCheck(0, hands[0].size());
        bone.object->SetLocalScale({scale, scale, 1});
        bone.SetAlpha(1);
        held_ = nullptr;
        return;
    }
    BoneReSet();
    if (!onBoard) OnCardOver(bone);
}

void CardManager_37::BoneReSet() {
    m_objPlayerCardDummy[0]->SetDepth(TableLayer::kCards + 1);
    if (!held_) return;
    held_ = nullptr;
    BoneTransform(0, 0);
}

void CardManager_37::OnCardOver(Card_37& bone) {
    if (!meant_) return;
    if (TableChat::Instance->IsOpen()) return TableChat::Instance->OnExit();  // the tap only closes the chat
    if (!MayPick()) return;
    Announce(SOUNDIDX_37::E_RecBone1);
    if (obj_ChoiceCard) return DropChoice();
    obj_ChoiceCard = &bone;
    bone.Choose(true);
    bone.SetDepth(Card_37::kTop);
    ShowWhere();
}

// Updates the marks at the open ends, and the hint for the picked bone.
void CardManager_37::ShowWhere() {
    BoneCenterArray_37& board = *BoneCenterArray_37::Instance;
    const Card_37* picked = offered_ ? obj_ChoiceCard.get() : nullptr;
    board.ShowEnds(offered_, picked ? &picked->bone : nullptr);
    const bool fits = picked && board.FitsSomewhere(picked->bone);
    tapTable_->SetActive(fits);
    if (!fits) return;
    constexpr float kAbove = 110;
    tapTable_->SetPosition(picked->object->Position());
    tapTable_->SetLocalPosition(tapTable_->LocalPosition() + Vec3{0, kAbove});
}

void CardManager_37::DropChoice() {
    if (!obj_ChoiceCard) return;
    const auto place = std::ranges::find(hands[0], obj_ChoiceCard);
    obj_ChoiceCard->SetDepth(static_cast<int>(place - hands[0].begin()) + 1);
    obj_ChoiceCard->Choose(false);
    obj_ChoiceCard = nullptr;
    ShowWhere();
}

void CardManager_37::OnBoard(Vec2 at) {
    if (obj_ChoiceCard) PlayBoneSend(*obj_ChoiceCard, at, false);
}

// Returns whether the server was asked to lay the bone.
bool CardManager_37::PlayBoneSend(Card_37& bone, Vec2 at, bool dropped) {
    if (!MayPick()) return false;
    const auto place = BoneCenterArray_37::Instance->PlaceFor(bone.bone, at, dropped);
    if (!place) return false;
    m_SendDrag = dropped ? kDragged : kTapped;
    S_37_BONEREG play;
    play.stREG = {{Domino().nMySerial, Seats::OwnID()}, bone.bone};
    play.nREPLACE_NO = *place;
    play.send();
    return true;
}
