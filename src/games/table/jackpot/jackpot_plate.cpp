/*
 * Runs the table's jackpot: a small icon, a plate with the holder's photo and the amount, and the
 * dragon's show. The marker flies from a seat to the plate, which then names the new holder.
 * Longer shows run in showing_, where an opening or a win waits for the one before it, while a
 * preview or a lone dance cuts it off. The amount has a routine of its own in counting_, so it can
 * count while the plate moves. The flags in rules_ decide how a table's plate moves and pays.
 */
#include "games/table/jackpot/jackpot_plate.h"

#include "core/text/global_functions.h"
#include "games/table/layers.h"
#include "games/table/seat/winnings_seat.h"
#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"
#include "ui/money_roll.h"
#include "ui/photo.h"

namespace {
constexpr const char* kNobody = "Textures/PIC_JACKPOT";
}

void JackpotPlate::Build() {
    Instance = this;
    BuildIcon();
    BuildPad();
    dragon_ = Object::Make("DragonShow", object)->Add<DragonShow>(rules_.silverBelow);
    On<SeatEmptied>(&JackpotPlate::OnSeatEmptied);
}

void JackpotPlate::BuildIcon() {
    balloon_ = Group(icon_, "balloon")->Add<ItemGameChatBalloon>(-40, TableLayer::kChat);
    const auto in = In(Layer(icon_, TableLayer::kSeats)->object);
    sprSmailJac = Image({}, "JACKPOT_SMALL", {84, 74}, "Jackpot");
    sprSmailJacMoney = Image({}, "JACKPOT_MONEY", {84, 74}, "Jackpot");
    sprSmailJacMoney->object->SetActive(false);
    auto* area = sprSmailJac->object->Add<Collider>();
    area->SetSize(84, 74);
    // The message shows while the icon is held down.
    area->onPress = [this] { _SmailJacShowPress(); };
    area->onRelease = [this] { _SmailJacShowRelease(); };
}

// Builds the plate in a panel of its own, so that it flies, fades and grows as a whole.
void JackpotPlate::BuildPad() {
    // Marks the plate's home. ShowPad puts the plate back there, flights start or end there, and
    // the markers of the seats fly to it.
    StartSmallPos = Group(home_, "StartSmallPos");
    pMove = Layer(home_, TableLayer::kJackpot);
    const auto in = In(pMove->object);
    JackpotProfile = Photo({}, {82, 80}, kNobody);
    Particle_PhoChange = Group({}, "Particle_PhoChange")->Add<Particles>();
    Particle_PhoChange->SetDepth(NextDepth());
    Particle_PhoChange->SetSprite("Common", "STAR");
    sprJackMoneypad = Image({0, -52}, "PAD_GOLD_JACKPOT", {150, 38}, "Jackpot");
    lbJackpotMoney = Text({0, -52}, 130, {}, {24, Style::kGold, "bold"});
    m_lbPlayerJackpotID = Text({0, 49}, 130, {}, {18, Style::kIvory});
    ShowPad(false);
}

// Shows or hides the plate, in its place beside the icon.
void JackpotPlate::ShowPad(bool on) {
    pMove->object->SetActive(on);
    sprJackMoneypad->object->SetActive(on);
    lbJackpotMoney->object->SetActive(on);
    // Flights and fades leave the plate moved, shrunk or transparent, so its place, size and alpha
    // are reset here whether it is shown or hidden.
    pMove->object->SetPosition(StartSmallPos->Position());
    pMove->object->SetLocalScale({1, 1, 1});
    pMove->SetAlpha(1);
}

// Clears the holder if it is the player who has left.
void JackpotPlate::OnSeatEmptied(const SeatEmptied& seat) {
    // Without the test for an empty ID, a seat without a player would match a plate without a
    // holder, whose name is empty too.
    if (seat.szID.empty() || seat.szID != m_lbPlayerJackpotID->Text()) return;
    SetJackpotToDefault();
    Sparkle();
    Announce(TableCue::kJackpotMarkMoves);
}

void JackpotPlate::SetJackpotToDefault() {
    JackpotProfile->SetTexture(kNobody);
    Announce(PhotoWanted{JackpotProfile, ""});
    m_lbPlayerJackpotID->SetText("");
}

// Runs when the marker arrives, not when it starts, so it shows whoever sits there by then.
void JackpotPlate::JackpotProfileChange(Ref<TableSeat> seat) {
    if (seat->szID().empty()) return SetJackpotToDefault();  // the new holder has left meanwhile
    ShowPhoto(JackpotProfile.get(), seat->m_strPhotoname, seat->nSex, seat->IsMe());
    m_lbPlayerJackpotID->SetText(seat->szID());
}

// Flies the marker of seat `serial` to the plate, which then shows who sits there. Returns false if the table has no
// such seat.
bool JackpotPlate::BringTo(int serial, float moveTime) {
    const Ref<TableSeat> seat = Seats::BySerial(serial);
    if (!seat) return false;
    balloon_->Init();
    Announce(TableCue::kJackpotMarkMoves);
    // The seat does the flying and calls back: Sparkle for the stars, and JackpotProfileChange to
    // put the new holder on the plate.
    seat->PlayerJackpot(moveTime, StartSmallPos, CALL(Sparkle), CALL(JackpotProfileChange, seat));
    return true;
}

// Stops a count or fade that still runs, so that two routines don't write to the same label. The
// result lets a caller wait for the count.
Running JackpotPlate::NumberSet(float showTime, float countTime) {
    counting_.Stop();
    return counting_ = Start(CountUp(showTime, countTime));
}

Routine JackpotPlate::CountUp(float showTime, float countTime) {
    co_await Seconds(showTime);
    sprJackMoneypad->SetSprite("PAD_GOLD_JACKPOT");
    Sparkle();
    // A plate that travels makes this sound in PayOut instead.
    const bool seen = pMove->IsShown() && pMove->Alpha() > 0;
    if (!rules_.travels && seen && countTime > 0) Announce(TableCue::kJackpotSpring);
    const auto show = [this](int64_t money) { lbJackpotMoney->SetText(cGlobalFunctions::GetMoneyString(money)); };
    // StMoney is read here, after the wait, so an amount that was set meanwhile is the one counted
    // to. The count starts from 0, not from the old amount.
    co_await RollMoney(show, 0, StMoney, countTime);
}

// Shows a win or loss on the plate in place of the jackpot. It shares counting_ with NumberSet, so
// either one ends the other, and StMoney keeps the jackpot.
void JackpotPlate::ShowChange(int64_t money, float wait, float seconds) {
    counting_.Stop();
    counting_ = Start(FadeIn(money, wait, seconds));
}

Routine JackpotPlate::FadeIn(int64_t money, float wait, float seconds) {
    co_await Seconds(wait);
    // A change of 0 hides the plate; the rest then runs unseen.
    ShowPad(money != 0);
    sprJackMoneypad->SetSprite("PAD_MONEY_WIN");
    lbJackpotMoney->SetText(WinningsSeat::GetMoneyString(money));
    CC::AlphaTween(lbJackpotMoney, 0, 1, seconds);
    co_await CC::AlphaTween(sprJackMoneypad, 0, 1, seconds);
}

// Moves the marker to the holder `to` and counts to the new amount. Without such a seat the plate
// loses its holder.
Running JackpotPlate::StartJackpotPos(float moveTime, int to, int64_t money) {
    holder_ = to;
    const bool held = BringTo(holder_, moveTime);
    if (!held) {
        SetJackpotToDefault();
        Announce(TableCue::kJackpotMarkMoves);
    }
    // Stores the new amount and compares the old one with it. If they are equal nothing counts,
    // and the caller gets an empty Running.
    if (std::exchange(StMoney, money) == money) return {};
    // Waits for the marker's lights, its frame and its flight, and one more second.
    return held ? NumberSet(3 * moveTime + 1.24f, rules_.countTime.value_or(moveTime)) : NumberSet(0, 1);
}

void JackpotPlate::SetJackpotOpen(float aniTime, int64_t money, const std::string& msg, float moveTime, int to) {
    m_bJackPotClear = false;
    StMoney = money;
    _ResultMsg = msg;
    holder_ = to;
    // Open gets the running show as its first argument and waits for it, so the shows play one
    // after the other. The holder is kept in holder_ and read at the end, so a later change of
    // holder still counts.
    showing_ = Start(Open(showing_, aniTime, moveTime));
}

// With an `aniTime` of 0 the plate appears without the dragon.
Routine JackpotPlate::Open(Running before, float aniTime, float moveTime) {
    constexpr float kFade = 0.3f;
    if (before) co_await before;
    SetJackpotToDefault();
    ShowPad(true);
    if (aniTime > 0) {
        // Emptied so that the old amount doesn't travel along; NumberSet fills it again after the
        // dragon.
        lbJackpotMoney->SetText("");
        // A plate that travels flies to the middle and shrinks away there, while others just turn
        // transparent. Either way it flies home from the middle after the dragon and grows on the
        // way.
        if (rules_.travels)
            co_await Travel(StartSmallPos->Position(), {0, -0.5f}, {}, moveTime, aniTime, false);
        else
            pMove->SetAlpha(0);
        co_await dragon_->Appear();
        co_await Travel({}, {0, 0.5f}, StartSmallPos->Position(), moveTime, kFade, true);
    }
    const Running counting = NumberSet(0, aniTime > 0 ? 1 : 0);
    // A plate that stays finishes its count before the marker sets off. One that travels lets both
    // happen together.
    if (!rules_.travels) co_await counting;
    BringTo(holder_, moveTime);
}

// Flies the plate along a curve while it grows from nothing or shrinks to nothing. Only the flight
// is awaited, so with a `fadeTime` longer than `moveTime` the fade goes on after this returns.
Routine JackpotPlate::Travel(Vec3 from, Vec3 bend, Vec3 to, float moveTime, float fadeTime, bool appears) {
    const float start = appears ? 0 : 1, end = 1 - start;
    Announce(TableCue::kJackpotPlateMoves);
    pMove->object->SetPosition(from);
    CC::AlphaTween(pMove, start, end, fadeTime);
    CC::Scale(pMove, {start, start, 1}, {end, end, 1}, fadeTime);
    co_await CC::MoveBezier(pMove, from, bend, to, moveTime);
}

void JackpotPlate::SetResultJackpot(float aniTime, int64_t money, float moveTime, float rollTime, int seat, bool system,
                                    std::optional<int64_t> balance) {
    m_bJackPotClear = true;
    const TableSeat* winner = Seats::BySerial(seat);
    // The winner is passed on as an ID, because the show may first wait for another one and the
    // seats can change until then. Without a winner the ID is empty.
    showing_ =
        Start(Win(showing_, {aniTime, moveTime, rollTime, money, winner ? winner->szID() : "", system, balance}));
}

Routine JackpotPlate::Win(Running before, Won won) {
    if (before) co_await before;
    // Has to be read before StMoney is overwritten. A hidden plate has no amount to restore, so 0
    // is kept.
    const int64_t kept = pMove->object->ActiveSelf() ? StMoney : 0;
    StMoney = won.money;
    if (rules_.travels) NumberSet(0, 1);
    const bool carried = !rules_.travels && pMove->object->ActiveSelf();
    if (carried) {  // the amount counts up before the plate takes it to the middle
        // With a `moveTime` of 0.5 the count takes one second, then the amount rests for half a
        // second before the flight of another half.
        co_await NumberSet(0, 2 * won.moveTime);
        co_await Seconds(won.moveTime);
    }
    Announce(TableCue::kJackpotWon);
    if (carried) co_await Travel(StartSmallPos->Position(), {1, 0.5f}, {}, won.moveTime, won.moveTime, false);
    const TableSeat* winner = Seats::ByID(won.id);
    dragon_->Honour(winner);
    // The coins rain only for a winner on this device who also plays.
    co_await dragon_->Celebrate(won.money, won.aniTime, winner && winner->IsMe() && winner->Plays());
    if (!won.system) co_return co_await PayOut(won);
    StMoney = kept;  // a system jackpot leaves the table's own one as it was
    lbJackpotMoney->SetText(cGlobalFunctions::GetMoneyString(StMoney));
    pMove->object->SetActive(StMoney > 0);
}

// Brings the amount to the winner's money and then clears the plate. A plate that doesn't travel
// was already taken to the middle by Win, so it is just hidden.
Routine JackpotPlate::PayOut(Won won) {
    constexpr float kFade = 0.25f;
    if (!rules_.travels) co_return ShowPad(false);
    sprSmailJacMoney->object->SetActive(true);
    // Fades the icon over to its picture with money. The alpha of the icon stays at 0 until it is
    // restored at the end.
    CC::AlphaTween(sprSmailJacMoney, 0, 1, kFade);
    co_await CC::AlphaTween(sprSmailJac, 1, 0, kFade);
    co_await Seconds(kFade);
    sprSmailJacMoney->object->SetActive(false);
    ShowPad(true);
    Announce(TableCue::kJackpotSpring);
    if (const Ref<TableSeat> winner = Seats::ByID(won.id)) {
        // Without `withResult`, the jackpot is added to the seat's result during the flight, and
        // the winner's money rolls up afterwards. With it, the result rolls after the flight and
        // the money isn't touched here.
        if (!rules_.withResult) winner->AddJackpotResult(won.money, won.moveTime);
        CC::AlphaTween(pMove, 1, 0, won.moveTime);
        CC::Scale(pMove, {1, 1, 1}, {0.5f, 0.5f, 1}, won.moveTime);
        co_await CC::Move(pMove, winner->lbMoney, won.moveTime);
        // Tested again, because the winner can leave during the flight.
        if (winner && rules_.withResult) winner->AddJackpotResult(won.money, won.rollTime);
        if (winner && !rules_.withResult)
            winner->MoneyEff(winner->l_Money, won.balance.value_or(winner->MoneyWith(won.money)), won.rollTime);
    }
    ShowPad(false);
    sprSmailJac->SetAlpha(1);
    SetJackpotToDefault();
}

void JackpotPlate::SetJackpotPreview(float aniTime, const std::string& msg) {
    _ResultMsg = msg;
    // Stops the running show instead of waiting for it, unlike an opening or a win.
    showing_.Stop();
    showing_ = Start(_SmailJacOpen(aniTime));
}

Routine JackpotPlate::_SmailJacOpen(float aniTime) {
    constexpr float kGrows = 0.3f, kRead = 2;
    sprSmailJac->object->SetActive(true);
    sprSmailJacMoney->object->SetActive(false);
    ShowPad(true);
    // The preview shows the photo without an amount, so Speak hangs the balloon below the icon.
    sprJackMoneypad->object->SetActive(false);
    lbJackpotMoney->object->SetActive(false);
    SetJackpotToDefault();
    // `aniTime` is a switch here, not a duration: 0 shows the plate at once and without the
    // message, and other values give the same growth of 0.3 seconds and two seconds to read.
    if (aniTime == 0) co_return;
    co_await CC::Scale(pMove, {0.5f, 0.5f, 1}, {1, 1, 1}, kGrows);
    Speak();
    co_await Seconds(kRead);
    balloon_->JackMessageDis();
}

void JackpotPlate::_AniJackpot(int rounds) {
    showing_.Stop();
    showing_ = Start(DanceAlone(rounds));
}

Routine JackpotPlate::DanceAlone(int rounds) {
    constexpr float kFrame = 0.08f, kFade = 0.3f;
    // A round has eight pictures of 0.08 seconds, so two rounds take 1.28 seconds before the fade.
    co_await dragon_->Dance(kFrame, kFade, rounds);
    // Any time other than 0 would do, so that the message is spoken after the dance.
    co_await _SmailJacOpen(kFade);
}

void JackpotPlate::JackPotAllClear() {
    // The show has to stop first, or it could go on to the next step and bring back what is hidden
    // below.
    showing_.Stop();
    dragon_->Clear();
    ShowPad(false);
    sprSmailJac->object->SetActive(true);
    sprSmailJacMoney->object->SetActive(false);
}

void JackpotPlate::AlphaRoop(Ref<Sprite> sprite) {
    JackpotCor = Start(RuvoCoroutines::AlphaOnOffLoop(sprite, 1, 1, true, true, 1));
}

// Counts from 0 even if the amount is the same as before, which StartJackpotPos would skip.
void JackpotPlate::_MiniRollingPos(int64_t money) {
    StMoney = money;
    NumberSet(0, 1);
}

// The balloon hangs below the amount, which it would cover otherwise, or below the icon if no amount is shown.
void JackpotPlate::Speak() {
    balloon_->object->SetLocalPosition(lbJackpotMoney->object->Active() ? home_ - Vec2{0, 40} : icon_);
    balloon_->StartJackMessage(_ResultMsg);
}

void JackpotPlate::_SmailJacShowPress() {
    // Once a win has been set, the message stays silent until the next opening. A balloon that is
    // already speaking isn't started over.
    if (!m_bJackPotClear && !_ResultMsg.empty() && !balloon_->IsSpeaking()) Speak();
}

void JackpotPlate::_SmailJacShowRelease() {
    // Letting go also ends a message that the preview started.
    if (balloon_->IsSpeaking()) balloon_->JackMessageDis();
}
