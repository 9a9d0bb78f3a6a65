/*
 * Builds the seats of the table and keeps each in step with the player on it. Build() enters a
 * seat in the shared list `players`, creates its parts and places them; the dealer's place is
 * built the same way and then changed by BuildDealer(). TakeSeat() and PlayerStateSetting() fill
 * or empty a seat, PlayerStandUp() clears it during a hand, and GameEndInit() resets it between
 * hands. Animations are held in members such as fading_ and marking_, so that a new one can stop
 * the one before it.
 */
#include "games/holdem/seats/player.h"

#include "core/text/global_functions.h"
#include "core/text/tables/holdem.h"
#include "engine/motion/tween.h"
#include "games/holdem/cards/holdem_state.h"
#include "games/holdem/cards/position_manager.h"
#include "games/holdem/table_sounds.h"
#include "games/table/layers.h"
#include "games/table/room/room_link.h"
#include "games/table/seat/outcome_plate.h"
#include "games/table/seat/seats.h"
#include "games/table/table_events.h"
#include "protocol/room/social.h"
#include "ui/anim/ruvo.h"

// How a seat is built, who sits on it, and where it stands.

namespace {

constexpr int kDealerState = 99;
constexpr float kFade = 0.8f;
constexpr Vec2 kSign{0, 60};  // on the upper edge of the photo, so that the face stays free
constexpr TableSeat::Shape kShape{
    .balloon = 60, .exitSign = kSign, .late = 3, .ownOutcome = Vec2{-113, -72}};  // ownOutcome: covers no other seat

}  // namespace

// The index after the last chair is the dealer's place: with 9 chairs, 0 to 8 are for players and
// 9 is the dealer.
Player_03::Player_03(int index) : ChosenSeat(kShape, index), index(index), bNpc(index == Holdem().Chairs()) {}

Player_03* Player_03::FindBySerial(int serial) { return static_cast<Player_03*>(Seats::BySerial(serial)); }

// Null for a number outside the list, so Me() is null while nMyPos names no chair. The dealer's
// place counts as a chair here.
Player_03* Player_03::At(int chair) {
    return chair >= 0 && chair < static_cast<int>(players.size()) ? players[chair].get() : nullptr;
}

Player_03* Player_03::Me() { return At(Holdem().nMyPos); }

bool Player_03::IsMe() const { return !bNpc && index == Holdem().nMyPos; }

void Player_03::Build() {
    faceRounds = 2;
    // Grows the list but never shrinks it, so the seats may be built in any order. Building index
    // 3 first makes four entries, of which three wait for their seats. Dealer() takes the last
    // entry, so it is right only once the dealer's place has been built.
    players.resize(std::max<size_t>(players.size(), index + 1));
    players[index] = this;
    Seats::Set(nPosNum, this);
    object->SetLocalPosition(PosOf(nPosNum));
    if (!bNpc) btnSit = BuildSitBtn();
    Object* small = BuildSmallPlayer();
    clock_->onLate = [this] { Warn(); };
    BuildPads();
    BuildSigns03();
    BuildLabel();
    BuildSigns();
    // The outcome is drawn over the buttons at the bottom, because it can reach them.
    object->FirstBelow<OutcomePlate>()->object->Get<Panel>()->SetDepth(TableLayer::kHud + 1);
    if (bNpc) BuildDealer(*small->FirstBelow<Collider>());
    // Comes last because it moves the pads and asks for the state of the hand label, which must
    // exist by then.
    Settle();
}

void Player_03::BuildDealer(Collider& touch) {
    touch.onClick = [this] { OfferTip(); };
    Id() = kDealerId;
    nSERIAL = -1;
    texProfile->SetTexture("Textures/NPC");
    lbChatName->object->SetActive(false);
    lbMoney->object->SetActive(false);
    movePanel->Find("SEAT_NAME")->SetActive(false);
    player_->SetAlpha(1);
    sprUserPad->SetAlpha(0);
    {
        const auto inPanel = In(movePanel.get());
        Image({}, "PHOTO_FRAME", {156, 156}, "Table");
    }
    const auto in = In(Layer({0, -40}, TableLayer::kMarks)->object);
    tip_ = IconAt({}, "BTN_TIP", CALL(TipBtnClick), {}, "Holdem");
    TipBtnClose();
}

void Player_03::BuildSigns03() {
    const auto in = In(Layer({}, TableLayer::kMarks)->object);
    // Makes a hidden sign and returns its group. `back` and `label` may be null; they are for a
    // sign whose sprite or words have to change later.
    const auto sign = [this](Vec2 at, const char* sprite, Words words, Ref<Sprite>* back, Ref<Label>* label) {
        Object* group = Group(at);
        const auto inGroup = In(group);
        auto* plate = Image({}, sprite, {104, 34}, "Holdem");
        auto* text = Text({0, 1}, 92, std::move(words), {20, Style::kIvory, "bold"});
        if (back) *back = plate;
        if (label) *label = text;
        group->SetActive(false);
        return group;
    };
    sprBetEff = sign(kSign, "RAISE", {}, &sign_, &signWords_);
    sprAllIn = sign(kSign, "ALLIN", LTEXTHOLDEMIDX::T_BET_BTN_ALLIN, nullptr, nullptr);
    m_sprDMCover = sign({0, -67}, "CHECK1", LTEXTHOLDEMIDX::USER_WAIT, nullptr, nullptr);
    m_sprDMCover->SetLocalScale({0.8f, 0.8f, 1});  // fits into the seat, in place of the money
    {
        // As a child of the cover, the spinner is shown, hidden and scaled with it: at 0.8, its
        // offset of {55, 139} becomes about {44, 111}.
        const auto inCover = In(m_sprDMCover.get());
        m_sprDMEnter = Image({55, 139}, "SPINNER", {42, 42});
    }
    sprStandUp = Image(kSign, "", {116, 40}, "Table");
    sprStandUp->object->SetActive(false);
    // The picture depends on the language, which is why the sprite was created without a name.
    InEveryLanguage([this] { sprStandUp->SetSprite(cGlobalFunctions::SetImageLanguage("SIGN_STANDUP")); });
    m_sprDMRebuyInCheck = Image({50, 40}, "CHECK", {30, 30}, "Table");
    SetDeathMatchRebuyInCheck(false);
    marker_ = Group({0, 100});
    const auto inMarker = In(marker_.get());
    Image({}, "select_arrow_down", {}, "Table");
    lb_Mypos = Text({0, 42}, 180, {}, {24, Style::kGold, "bold"});
    MyPosEffEnd();
}

void Player_03::TakeSeat(const SeatedPlayer& player) {
    if (bNpc) return;
    TableSeat::TakeSeat(player);
    // The exit sign has the same place, so a player who is leaving does not get this one as well.
    sprStandUp->object->SetActive(player.standsUp && !player.exits);
    SetDeathMatch(player.hidden && !player.id.empty());
}

void Player_03::BookingOnOff(bool onoff) {
    ChosenSeat::BookingOnOff(onoff);
    sprStandUp->object->SetActive(false);
}

void Player_03::StandUpBooking(bool onoff) {
    sprStandUp->object->SetActive(onoff);
    sprBooking->object->SetActive(false);
}

void Player_03::SetDeathMatch(bool bEnable) {
    constexpr float kSpeed = 10;
    if (bNpc) return;
    m_sprDMCover->SetActive(bEnable);
    lbMoney->object->SetActive(!bEnable);
    // Stopped in both cases, so that a repeated call does not leave two loops turning the spinner.
    waiting_.Stop();
    if (bEnable) waiting_ = Start(RuvoCoroutines::RotateZRoop(m_sprDMEnter, kSpeed, true));
}

void Player_03::PlayerStateSetting(int state) {
    using enum USERSTATE_03;
    // The dealer's place has no btnSit, so it must not get past this line.
    if (bNpc || state == kDealerState) return;
    sitState = static_cast<USERSTATE_03>(state);
    const bool sits = sitState == US_SIT || sitState == US_PLAY || sitState == US_DIS;
    // Other states leave bPlaying as it was. A player who is still in the hand is therefore not
    // removed by Empty() below when such a state arrives.
    if (sits || sitState <= US_OBSERVER || sitState == US_INIT) bPlaying = sitState == US_PLAY || sitState == US_DIS;
    if (sits && !szID().empty()) {
        btnSit->object->SetActive(false);
        ShowPlayer(true, 0.3f);
    } else if (!bPlaying) {
        Empty();
    }
}

void Player_03::Empty() {
    // The id is taken out before the announcement, so listeners find the seat already empty, and a
    // second call announces nothing.
    if (!szID().empty()) Announce(SeatEmptied{std::exchange(Id(), "")});
    nSERIAL = -1;
    bPlaying = false;
    sprBooking->object->SetActive(false);
    StandUpBooking(false);
    ShowPlayer(false, 0);
}

void Player_03::ShowPlayer(bool on, float seconds) {
    // Ends an earlier fade even if the alpha is then set at once; otherwise that fade would
    // overwrite it.
    fading_.Stop();
    if (seconds <= 0)
        player_->SetAlpha(on);
    else if (player_->Alpha() != static_cast<float>(on))
        fading_ = Start(RuvoCoroutines::AlphaChange(player_, player_->Alpha(), on, true, seconds));
}

// The bet stays on the table until the round is over.
void Player_03::PlayerStandUp() {
    constexpr float kCards = 0.5f;
    if (bNpc) return;
    if (!szID().empty()) Announce(SeatEmptied{std::exchange(Id(), "")});
    nSERIAL = -1;
    ShowPlayer(false, kFade);
    for (const auto& card : cards) card->Collect(kCards);
    cards.clear();
    SetTimerOnOff(false);
    MyPosEffEnd();
    HideBetSign();
    AllInEff(false);
    HideJokboLabel();
    SetDeathMatch(false);
    SetDeathMatchRebuyInCheck(false);
    HideOutcome();
    sprBooking->object->SetActive(false);
    StandUpBooking(false);
    // The amounts bet are left alone here; GameEndInit() sets them to zero. sitState also stays as
    // it is.
    bPlaying = bFold = bCardOpen = lifted_ = false;
}

void Player_03::GameEndInit() {
    // These would otherwise run on into the next hand and change what is reset below.
    betting_.Stop();
    rolling_.Stop();
    // A label still due from the finished hand would appear over the new one.
    CancelLater(CALLED(SetJokboLabel));
    cards.clear();
    handText_.clear();
    bFold = bCardOpen = lifted_ = false;
    l_frontMoney = tempResSumMoney = 0;
    // Also ends the unknown state of a client that joined during the hand: from here the sum is
    // complete again.
    paid = 0;
    nMyJokbo = nBeforeMyJokbo = -1;
    nMyJokboLevel = 0;
    bet_->Hide();
    result_->Hide();
    HideJokboLabel();
    HideBetSign();
    AllInEff(false);
    SetTimerOnOff(false);
    m_PSWinEff->Stop();
    sprUserPad->SetAlpha(!bNpc);  // the dealer has no money, and so no pad for it
    texProfile->SetTint({});
    ShowMoney();
    // Only players who were in the hand go back to US_SIT, including those in US_DIS. Empty seats
    // and players who stood up keep their state.
    if (std::exchange(bPlaying, false)) sitState = USERSTATE_03::US_SIT;
}

void Player_03::AskForSeat() { S_REQ_BUYIN_INFO<38>{.nSIT_NO = index}.send(); }

void Player_03::MyPosEff() {
    constexpr Vec2 kHigh{0, 112}, kLow{0, 100};
    lb_Mypos->SetText(szID());
    marker_->SetActive(true);
    // An earlier run has to stop, because its end would call MyPosEffEnd() and hide the new arrow
    // too soon.
    marking_.Stop();
    marking_ = Start(RuvoCoroutines::PingPongMove(marker_, kHigh, kLow, 0.6f, 0.6f, 4, CALL(MyPosEffEnd)));
}

Vec2 Player_03::PosOf(int place) const { return PositionManager_03::GetPhotoPos(place); }

void Player_03::ShowTable(bool on) {
    bet_->SetAlpha(on);
    result_->SetAlpha(on);
    for (const auto& card : cards) card->SetSprHide(!on);
    // Switching the table on again does not bring the label back.
    if (!on) HideJokboLabel();
}

void Player_03::Settle() {
    // The pads are placed relative to the seat, so its own position is subtracted: a bet at {100,
    // 50} for a seat at {300, 200} gives {-200, -150}.
    const Vec2 bet = PositionManager_03::GetBetMoneyPos(nPosNum) - PosOf(nPosNum);
    bet_->object->SetLocalPosition(bet);
    result_->object->SetLocalPosition(bet);
    // Every card is put in its own place below, so nothing is left for ReSetCard() to put back.
    lifted_ = false;
    for (size_t order = 0; order < cards.size(); ++order) cards[order]->Put(CardPose(order));
    // An open hand gets its label here even if the label was hidden.
    if (sprJokboLabelBack->ActiveSelf() || bCardOpen) ShowJokboLabel();
}

void Player_03::SetTimerOnOff(bool onoff, float time) {
    sprUserPad_BG->object->SetActive(onoff);
    onoff ? clock_->Run(time) : clock_->Stop();
}

void Player_03::Warn() {
    // Every seat's clock calls this, but only the player's own seat makes a sound.
    if (!IsMe()) return;
    Announce(SOUNDIDX_03::GS_TIMEREND);
    Later(0.2, [] { Announce(SOUNDIDX_03::GS_TIMEREND); });
}

// Shows the tip button at the dealer for a few seconds, but not to watchers or in a tournament.
void Player_03::OfferTip() {
    constexpr double kShown = 3;
    Announce(SidePopupOpened{});
    if (Holdem().bTournament || !Holdem().bPlayMode) return;
    tip_->object->SetActive(true);
    // A new click starts the time again: after clicks at 0 and 2 seconds, the button goes at 5,
    // not at 3.
    CancelLater(CALLED(TipBtnClose));
    Later(kShown, CALL(TipBtnClose));
}

void Player_03::TipBtnClick() {
    Announce(TableCue::kClick);
    // Hidden at once, so another tip needs a new click on the dealer.
    TipBtnClose();
    SendToRoom<S_REQ_SENDTO_TIP>();
}
