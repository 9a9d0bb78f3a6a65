/*
 * Registers a seat under the server's number and lets players come and go on it. The seat object
 * itself stays: EnterPlayer() and ExitPlayer() reset `user` and move the player's pad in or out,
 * and an empty szID() marks the seat as free. Idx never changes and is what the server is asked
 * for, while Pos decides where the seat, its bones and its chips are drawn. Build() must run
 * before a seat can be found through At(), BySerial() or Me().
 */
#include "games/rodave99/seats/player_ui.h"

#include <cmath>

#include "core/text/global_functions.h"
#include "core/text/tables/rodave99.h"
#include "engine/motion/tween.h"
#include "games/rodave99/bones/position_manager.h"
#include "games/rodave99/sound.h"
#include "games/rodave99/table/table_state.h"
#include "games/table/layers.h"
#include "games/table/room/room_link.h"
#include "games/table/seat/seats.h"
#include "games/table/table_events.h"
#include "protocol/room/seats.h"
#include "ui/anim/ruvo.h"

// How a seat is built, who sits on it, and where it stands.

namespace {

constexpr float kSlide = 0.8f, kFaint = 0.5f;
constexpr Vec2 kRaised{0, 60};  // where players come from and leave to
constexpr Vec2 kSign{0, 46};    // on the upper edge of the photo, so that the face stays free
constexpr TableSeat::Shape kShape{.balloon = 60, .exitSign = kSign, .late = 3};

}  // namespace

PlayerUI::PlayerUI(int idx) : ChosenSeat(kShape, idx), Idx(idx) {}

PlayerUI* PlayerUI::At(int serial) {
    return serial >= 0 && serial < static_cast<int>(players.size()) ? players[serial].get() : nullptr;
}

PlayerUI* PlayerUI::BySerial(int serial) {
    PlayerUI* seat = At(serial);
    return seat && !seat->szID().empty() ? seat : nullptr;
}

// Null while the user only watches, and also while their own seat is empty. Callers must be ready
// for that.
PlayerUI* PlayerUI::Me() { return Rodave99().bPlayMode ? BySerial(Rodave99().nMySerial) : nullptr; }

// Goes by the number alone, so unlike Me() it doesn't ask whether somebody sits there.
bool PlayerUI::IsMe() const { return Rodave99().bPlayMode && Idx == Rodave99().nMySerial; }

void PlayerUI::Build() {
    // Grows the list but never shrinks it, so seats can be built in any order: building seat 4
    // first makes five entries, and At() returns null for the other four until they are built.
    players.resize(std::max<size_t>(players.size(), Idx + 1));
    players[Idx] = this;
    Seats::Set(Pos, this);
    object->SetLocalPosition(PosOf(Pos));
    sprSit = BuildSitBtn();
    BuildSmallPlayer();
    clock_->onLate = [] { Announce(SOUNDIDX::GAME_TIMER); };
    {
        // The gap label takes the place and the parent of the name, because ShowGap() shows one of
        // the two in the same spot.
        const auto in = In(lbChatName->object->Parent());
        lbGapMoney = Text(lbChatName->object->LocalPosition(), 138, {}, {kSmallName, {}, "bold"});
    }
    ShowGap(false);
    AddNameTouch(CALL(OnName));
    BuildSigns39();
    BuildScore();
    BuildSigns();
    // Comes last, because it places the pad, the counts and the label that BuildSigns39() and
    // BuildScore() create.
    Settle();
}

void PlayerUI::BuildSigns39() {
    const auto in = In(Layer({}, TableLayer::kMarks)->object);
    sprBetMoneyBack = Group({})->Add<MoneyPad>("Rodave99");
    sprBetMoneyBack->Hide();
    sprDealerMark = Image({-54, -14}, "DEALER", {34, 34}, "Rodave99");
    SetDealerMark(false);
    sprBetBG = Group(kSign);
    {
        const auto inSign = In(sprBetBG.get());
        sign_ = Image({}, "", {104, 34}, "Rodave99");
        signWords_ = Text({0, 1}, 92, {}, {20, Style::kIvory, "bold"});
    }
    HideBetSign();
    waiting_ = Group(kSign);
    const auto inWaiting = In(waiting_.get());
    Image({}, "PLATE_DARK", {112, 36});
    Text({0, 1}, 92, LTEXTRODAVE99IDX::T_WATTING, {20, Style::kIvory, "bold"});
    SetWaitingMsg(false);
}

void PlayerUI::ShowGap(bool on) {
    lbChatName->object->SetActive(!on);
    lbGapMoney->object->SetActive(on);
}

void PlayerUI::EnterPlayer(const SeatedPlayer& player, bool slides) {
    TakeSeat(player);
    // Has to come before UpdateUserMoney(), which writes the new player's money into `user`.
    user = {};
    UpdateUserMoney(player.money, player.gap);
    ShowGap(false);
    sprSit->object->SetActive(false);
    ShowPlayer(true, slides ? kSlide : 0);
}

// The bet stays on the table until the round is over.
void PlayerUI::ExitPlayer(bool slides) {
    // A seat that is already free is left alone, so a repeated exit announces nothing.
    if (szID().empty()) return;
    // The id is cleared before the event goes out, so listeners get the old id but find the seat
    // already free.
    Announce(SeatEmptied{std::exchange(Id(), "")});
    nSERIAL = -1;
    // total_ isn't part of `user` and survives this, so CollectBet() can still send the chips to
    // the pot.
    user = {};
    SetTimer(0);
    for (const auto& card : lHand) card->Leave();
    lHand.clear();
    HideScore();
    HideBetSign();
    SetDealerMark(false);
    SetWaitingMsg(false);
    sprBooking->object->SetActive(false);
    ShowPlayer(false, slides ? kSlide : 0);
    // Seats that become free offer the sit button to those who watch, not to somebody who already
    // plays.
    ActiveSitBtn(!Rodave99().bPlayMode);
}

// Stops both running animations first, so that an exit during an entrance doesn't fight with it
// over the same pad. The fade goes on from the present alpha, while the slide starts from its
// fixed end point. Without a duration, or while the seat isn't shown, the pad jumps to its final
// state.
void PlayerUI::ShowPlayer(bool on, float seconds) {
    fading_.Stop();
    sliding_.Stop();
    Object* pad = player_->object;
    const Vec2 rest = on ? Vec2{} : kRaised;
    if (seconds <= 0 || !IsShown()) {
        pad->SetLocalPosition(rest);
        return player_->SetAlpha(on);
    }
    fading_ = Start(RuvoCoroutines::AlphaChange(player_, player_->Alpha(), on, true, seconds));
    sliding_ = Start(RuvoCoroutines::ObjMove(pad, seconds, on ? kRaised : Vec2{}, rest));
}

// Asking again within two seconds does nothing, because the server may not have answered yet.
void PlayerUI::AskForSeat() {
    constexpr double kPatience = 2;
    // One time for all seats, since it is static. It starts at -2 so that even a request at time 0
    // gets through: 0 - (-2) is 2, which is not below kPatience.
    static double asked = -kPatience;
    // If the clock reads earlier than the last request, the wait doesn't apply.
    if (Clock::Real() >= asked && Clock::Real() - asked < kPatience) return;
    asked = Clock::Real();
    S_REQ_SITDOWN<97> request{.nSERIAL = Idx};
    NameGame(request);
    request.send();
}

void PlayerUI::SetTimer(float seconds) {
    sprUserPad_BG->object->SetActive(seconds > 0);
    seconds > 0 ? clock_->Run(seconds) : clock_->Stop();
}

Vec2 PlayerUI::PosOf(int place) const { return PositionManager::GetPlayerPos(place); }

void PlayerUI::ShowTable(bool on) {
    sprBetMoneyBack->SetAlpha(on);
    // A folded hand returns at half strength, as FoldEff() left it.
    score_->SetAlpha(!on ? 0 : user.IsFold ? kFaint : 1);
    for (const auto& card : lHand) card->SetAlpha(on);
}
