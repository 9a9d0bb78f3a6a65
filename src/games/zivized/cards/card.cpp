/*
 * Ties a card's face, home and state to what is drawn, and passes touches on to the manager.
 * CardUp and CardReturn raise and lower a card together with its entry in the selection; drag_set
 * notes the depth and place that drag_clear brings back later, through the input queue. MoveReg
 * marks a card as played, and the queued end of a drag looks for that mark before it touches the
 * card. CardRefresh breaks off the running move and puts the card at its target at once.
 */
#include "games/zivized/cards/card.h"

#include "games/zivized/cards/card_manager.h"
#include "games/table/room/input_queue.h"
#include "games/zivized/table_sounds.h"

namespace {

constexpr int kLabelDepth = 120, kRaised = 30, kDragged = 50, kPushed = 31;
constexpr float kStackDistance = 156.8f, kTapTime = 0.1f, kReturnTime = 0.07f;
constexpr Style::Type kTimes{34, Style::kWarning, "bold"};

CardManager_01& Manager() { return *CardManager_01::Instance; }
float HandRow() { return PositionManager_01::Instance->GetPos(0)->LocalPosition().y; }

}  // namespace

CardList FacesOf(const CardRefs& cards) {
    CardList faces;
    for (const auto& card : cards) faces.push_back(card->Face());
    return faces;
}

void Card_01::Build() {
    spr = object->Add<Sprite>();
    spr->SetAtlas("Cards");
    area_ = object->Add<Collider>();
    area_->SetSize(kWidth, kHeight);
    sprShadow = Image({}, "CARD_SHADOW", {}, "Table");
    for (const float y : {-60.f, 40.f}) colPos[y > 0] = Group({-kWidth / 2, y}, "colPos");
    for (auto* label : {&hold2Penalty, &holdJokboPenalty}) {
        *label = Text({-35, 75}, 60, {}, kTimes);
        (*label)->SetDepth(kLabelDepth);
        (*label)->SetEffect(Style::kIvory, 3);
    }

    area_->onPress = [this] { Manager().OnCARDDOWN(this); };
    // A finger that trembled a little means a tap all the same.
    area_->onDragEnd = [this] { nudged_ = Manager().PressedInPlace(); };
    area_->onRelease = [this] {
        Manager().OnCARDUP();
        if (std::exchange(nudged_, false)) Manager().OnCardClick(this);
    };
    area_->onClick = [this] { Manager().OnCardClick(this); };
    Blank();
    Park();
}

// During play a two counts 2 in two-down mode and 15 otherwise; in the result it counts 15 in
// either mode. In a straight it is 2 throughout.
int Card_01::get_NoT(bool m_Result, bool straight) const {
    return RankOrder{!m_Result && Manager()._check_zivized.rank.twoDown}(face_, straight);
}

void Card_01::SetFace(CardFace face) {
    face_ = face.InDeck() ? face : CardFace{};
    idx_ = face_.Index();
}

void Card_01::HideLabels() {
    for (const auto& label : {hold2Penalty, holdJokboPenalty}) {
        label->StopAll();
        label->SetAlpha(0);
        label->object->SetLocalPosition({-35, 75});
    }
}

void Card_01::Blank() {
    SetFace({});
    Cover();
}

void Card_01::Cover() {
    HideLabels();
    CardSpriteReverse();
}

void Card_01::Init(CardFace face) {
    SetFace(face);
    Cover();
    cardState = CARD_STATE_01::STOP;
}

void Card_01::set_Info(CardFace face, bool bOpen) {
    if (!face.InDeck()) return;
    SetFace(face);
    HideLabels();
    CheckJackpotCard();
    if (bOpen) CardOpen();
}

void Card_01::SetSprite() {
    // Taking the same face again sets idx_ back to the plain card, which drops a jackpot face.
    SetFace(face_);
    CardSpriteOpen();
}

void Card_01::CheckJackpotCard() {
    constexpr int kBeforeFirst = 54;
    if (face_.No != 1 || !Manager().table.jackpotAces.at(face_.Type)) return;
    // Read before idx_ changes: a card that shows its face is redrawn, one that shows its back
    // stays covered. The ace of suit 4 gets sprite 58.
    const bool open = spr->SpriteName() == std::to_string(idx_);
    idx_ = kBeforeFirst + face_.Type;
    if (open) CardSpriteOpen();
}

// One that nobody knows shows its back.
void Card_01::CardSpriteOpen() { spr->SetSprite(face_.No ? std::to_string(idx_) : kBack); }

void Card_01::SetDepth(int depth) {
    spr->SetDepth(depth);
    area_->SetDepth(depth);
    sprShadow->SetDepth(depth - 1);
}

void Card_01::set_Pos(float x, float y, float angle) {
    vTarget = {x, y};
    object->SetLocalPosition(vTarget);
    SetAngle(angle);
}

void Card_01::set_Target(float x, float y, float targetAngle) {
    vTarget = {x, y};
    fTargetAngle = targetAngle;
}

void Card_01::GoHome() {
    object->SetLocalPosition(vTarget);
    SetAngle(fTargetAngle);
    spr->SetSize(static_cast<int>(fTargetScale * kWidth), static_cast<int>(fTargetScale * kHeight));
}

void Card_01::Park() {
    StopAll();
    spr->StopAll();  // its fades
    Join(Home());
    object->SetLocalPosition(kParked);
    object->SetLocalScale({1, 1, 1});
    SetAngle(0);
    spr->SetColor({});
    sprShadow->object->SetActive(false);
    sprShadow->object->SetLocalPosition({});
    cardState = CARD_STATE_01::STOP;
}

void Card_01::CardRefresh() {
    EndRoutines();
    GoHome();
    switch (cardState) {
        case CARD_STATE_01::STOP:
            if (playerPos == 0) CardSpriteOpen();
            break;
        // A stopped routine no longer sets its end state, so a card that was raised, dragged or on
        // its way becomes STOP here. In automatic play its collider stays off.
        case CARD_STATE_01::SELECT:
        case CARD_STATE_01::DRAG:
        case CARD_STATE_01::MOVE:
            EnableCollider(!Manager().table._bAuto);
            cardState = CARD_STATE_01::STOP;
            break;
        case CARD_STATE_01::CLEAR:
            EnableCollider(false);
            Park();
            break;
        case CARD_STATE_01::REG:
            break;
    }
}

void Card_01::Join(Object* parent) {
    // The first call remembers the parent the card was built under; Home() gives that one from
    // then on.
    if (!handTrans_) handTrans_ = object->Parent();
    if (object->Parent() != parent) object->SetParent(parent, false);
}

void Card_01::ChangeParent(bool bChange) {
    Join(bChange ? PositionManager_01::Instance->P_Card.get() : Home());
    sprShadow->object->SetActive(false);
}

Running Card_01::CardUp() {
    if (cardState == CARD_STATE_01::SELECT) return {};
    Manager().AddSelect(this);
    Announce(SOUNDIDX_01::GS_CARDMOVE);
    const Vec3 at = object->LocalPosition();
    // Measured from the hand's row and not from the card, so one caught on its way still ends 30
    // above the row.
    const Running raise = MoveTo({at.x, HandRow() + kRaised, at.z}, kTapTime, CARD_STATE_01::SELECT);
    Announce(SelectionChanged{});
    return raise;
}

// A dragged card slides back within fTime to the x kept by drag_set, and the selection isn't
// touched. A raised or moving one leaves the selection and is lowered in 0.1 s; without bMove it
// stays where it is. In any other state nothing moves and the result is empty.
Running Card_01::CardReturn(bool bMove, float fTime) {
    using enum CARD_STATE_01;
    if (Manager().table.IsBetween(GAME_STEP_ZIVIZED::IS_FIRST_REG, GAME_STEP_ZIVIZED::IS_OPEN_PENALTY_MISSION_END))
        spr->SetColor({});
    Vec3 home{object->LocalPosition().x, HandRow(), object->LocalPosition().z};
    if (cardState == DRAG) {
        home.x = rePosX;
        return MoveTo(home, fTime, STOP);
    }
    if (cardState != SELECT && cardState != MOVE) return {};
    if (cardState == MOVE) home.x = vTarget.x;  // where it was going
    cardState = STOP;
    Running lowering;
    if (bMove) {
        Announce(SOUNDIDX_01::GS_CARDMOVE);
        lowering = MoveTo(home, kTapTime, STOP);
    }
    Manager().RemoveSelect(this);
    Announce(SelectionChanged{});
    return lowering;
}

void Card_01::drag_set() {
    spr->SetColor({187 / 255.f, 220 / 255.f, 1, 0.7f});
    // Read before the card is lifted: from depth 20 it is dragged at 70, and a drag without a swap
    // ends at 20 again.
    _nLayer = spr->Depth();
    SetDepth(_nLayer + kDragged);
    cardState = CARD_STATE_01::DRAG;
    EnableCollider(false);
    rePosX = object->LocalPosition().x;
}

void Card_01::drag_clear(bool bSwap) {
    if (Manager().table.gStep > GAME_STEP_ZIVIZED::IS_REJECT_WAIT) return;
    InputQueue::Instance()->Enqueue(DragClearRoutine(bSwap), "DragClear" + object->name);
}

Routine Card_01::DragClearRoutine(bool bSwap) {
    if (cardState == CARD_STATE_01::REG) co_return;  // played meanwhile
    spr->SetColor({});
    if (!bSwap) {
        SetDepth(_nLayer);
        if (const Running back = CardReturn(true, kReturnTime)) co_await back;
    }
    co_await NextFrame();
    // The card may have been played during the waits above, and then its collider has to stay off.
    if (cardState != CARD_STATE_01::REG) EnableCollider(!Manager().table._bAuto);
}

Running Card_01::MoveReg(Throw how) {
    EnableCollider(false);
    // The target is set at once, so CardRefresh can put the card at its place on the table in
    // mid-flight.
    vTarget = how.vEndPos;
    fTargetAngle = how.fRotate;
    // A raise that still ran would otherwise write its end state over REG.
    EndRoutines();
    cardState = CARD_STATE_01::REG;
    return Travel(CardReg(how));
}

Running Card_01::moveStack(float time, float delay, int level, bool bPlay) {
    constexpr float kGray = 0.7f;
    if (level > 2) return {};
    Join(Home());
    SetDepth(spr->Depth() - kPushed);
    const float angle = object->LocalAngles().z;
    // An angle above 180 is taken as a turn the other way: 350 becomes -10 and then -15, not 525.
    stackAngle = 1.5f * (angle > 180 ? angle - 360 : angle);
    const Vec3 top = OnCircle({}, -stackAngle, kStackDistance);
    // Shifts the card towards its own top edge: 0.4 times 156.8 is about 62.7 units, at level 2
    // about 18.8.
    const Vec3 to = vTarget + top * (level == 2 ? 0.4f * 0.3f : 0.4f);
    if (bPlay) {
        Start(Tinge({kGray, kGray, kGray}, Timer(delay), Timer(time)));
        return Travel(PushBack(to, time, delay));
    }
    object->SetLocalPosition(to);
    spr->SetColor({kGray, kGray, kGray});
    SetAngle(stackAngle);
    return {};
}
