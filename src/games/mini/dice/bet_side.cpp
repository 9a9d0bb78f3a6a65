/*
 * Shows one side of the dice game and keeps its amounts: everybody's total, the player's money in
 * play, the booked money, and bets sent but not yet answered. Methods that change amounts end in
 * Refresh, which redraws the labels from these fields. Blink, Flash and Win only animate; after
 * Win, blinking stays off until Clear.
 */
#include "games/mini/dice/bet_side.h"

#include "core/store/device_store.h"
#include "core/text/tables/app.h"
#include "games/mini/gold.h"

namespace {

constexpr Vec2 kSize{188, 284};
constexpr int kBalloons = 10;  // how often the balloon explains why a bet waits, at most
constexpr const char* kBalloonKey = "GOLD_LACK_BET_WAIT_MSG_SHOW";
constexpr Style::Type kTotal{28, Color::Hex(0xFFE9A8), "bold"},
    kUsers = Style::Left({20, Style::kIvory}), kMine{26, Style::kGold, "bold"}, kWaits{17, Color::Hex(0xD8D8DC)},
    kBalloon{18, Style::kInk};

}  // namespace

void BetSide::Build() {
    const std::string name = side_ == BetPosition::TAI ? "BT_LOW" : "BT_HIGH";
    button_ = IconAt({}, name, onBet_, kSize, "Mini");
    button_->SetSprites(name, name + "_over", name + "_over", name + "_off");
    Over = Image({}, name + "_over", kSize, "Mini");
    Click = Image({}, name + "_over", kSize, "Mini");
    for (const auto& glow : {Over, Click}) glow->SetAlpha(0);
    Img = Image({0, 98}, "", {}, "Mini");
    InEveryLanguage([this] {
        Img->SetSprite(SideName(side_) + std::string("_bt_text") + GetMinigameLanguage());
        Img->MakePixelPerfect();
    });
    Total = Text({0, 44}, 170, "0", kTotal);
    Total->SetEffect(Style::kInk, 1);
    Image({-22, 12}, "GLYPH_PERSON", {22, 22});
    Users = Text({-4, 12}, 70, "0", kUsers);
    Image({0, -70}, "PLATE_DARK", {168, 96});
    Image({-64, -54}, "COIN", {24, 24});
    MyBet = Text({10, -54}, 118, "0", kMine);
    waits_ = Text({-74, -90}, 76, LTEXTUIIDX::MINIGAME_BET_WAIT, Style::Left(kWaits));
    Schedule = Text({74, -90}, 68, {}, Style::Right(kWaits));
    balloon_ = Layer({0, -8});
    const auto in = In(balloon_->object);
    Image({}, "BALLOON", {200, 84});
    Paragraph(
        {0, 0}, {176, 72},
        side_ == BetPosition::TAI ? LTEXTUIIDX::MINIGAME_LOW_BET_GOLD_LACK : LTEXTUIIDX::MINIGAME_HIGH_BET_GOLD_LACK,
        kBalloon);
    balloon_->SetAlpha(0);
}

void BetSide::Set(const st00_DS_TOTALBETINFO& info) {
    total_ = info.stTOTAL;
    count_ = info.nBETCOUNT;
    MyBetMoney = info.stUSERBET.stTOTAL;
    MyBetBookMoney = info.stUSERBET.stBOOKING;
    // The server's amounts replace everything, including bets that were still unanswered. The
    // known bettors stay, since Know fills them separately.
    sent_ = 0;
    Refresh();
}

void BetSide::Send(int64_t money) {
    sent_ += money;
    Refresh();
}

void BetSide::Take(int64_t money, int64_t booked) {
    // Never drops below zero: if 500 was sent and 700 is taken, 0 remains.
    sent_ -= std::clamp<int64_t>(money, 0, sent_);
    // The money taken includes the booked part. Of 1000 with 300 booked, 700 is added to the money
    // in play and 300 to the money waiting.
    Change(WithBet(MyBetMoney, money - booked), WithBet(MyBetBookMoney, booked));
    if (AllWaits()) ShowBetWaitBalloon();
}

void BetSide::Change(int64_t money, int64_t booked) {
    MyBetMoney = money;
    MyBetBookMoney = booked;
    Refresh();
}

void BetSide::AddBet(const std::string& nick, int64_t money) {
    total_ = WithBet(total_, money);
    // insert reports whether the nick is new, so a player who bets again raises the total but not
    // the count.
    if (bettors_.insert(nick).second) ++count_;
    Refresh();
}

void BetSide::Clear() {
    total_ = MyBetMoney = MyBetBookMoney = sent_ = 0;
    count_ = 0;
    bettors_.clear();
    won_ = false;
    Over->SetAlpha(0);
    Refresh();
}

void BetSide::Refresh() {
    // Unanswered bets are shown as waiting too, until Take or Refuse removes them.
    const int64_t waiting = MyBetBookMoney + sent_;
    ShowGold(Total, total_);
    StringExtender::SetNumberTween(Users, count_, 0.2f);
    ShowGold(Schedule, waiting);
    for (const auto& line : {waits_, Ref<Label>(Schedule)}) line->SetEnabled(waiting >= 100);
    if (AllWaits()) {
        // A count still running on this label would write numbers over the text.
        MyBet->StopAll();
        MyBet->SetText(TextOf(LTEXTUIIDX::MINIGAME_BET_WAIT));
        return;
    }
    ShowGold(MyBet, MyBetMoney);
    balloon_->SetAlpha(0);
}

void BetSide::ShowBetWaitBalloon() {
    const int shown = DeviceStore::GetInt(kBalloonKey);
    // A balloon that is still visible is neither restarted nor counted again towards the limit,
    // which is stored on the device.
    if (shown >= kBalloons || balloon_->Alpha() > 0) return;
    DeviceStore::SetInt(kBalloonKey, shown + 1);
    balloon_->SetAlpha(1);
    Tween::Fade(balloon_.get(), 0, 0.5f).Delay(2);
}

void BetSide::Blink(bool on) {
    if (won_ || on == blinking_.Playing()) return;
    blinking_.Kill();
    Over->SetAlpha(0);
    // The high side starts one second later, the length of one fade, so that the two sides blink
    // out of step.
    const float turn = side_ == BetPosition::TAI ? 0 : 1;
    if (on) blinking_ = Tween::Fade(Over.get(), 1, 1).Delay(turn).With(Ease::kLinear).Repeat(-1, true);
}

void BetSide::Flash() {
    Click->SetAlpha(1);
    Click->object->SetLocalScale({1, 1, 1});
    Tween::Scale(Click->object, {1.3f, 1.3f, 1}, 0.8f);
    Tween::Fade(Click.get(), 0, 0.6f).Delay(0.2f);
}

// Shows that this side has won. `mine` means that the player has bet on it.
void BetSide::Win(bool mine) {
    Object* name = Img->object;
    name->SetLocalScale({3, 3, 1});
    Tween fall = Tween::Scale(name, {1, 1, 1}, kNamed);
    // The name lands after 0.3 seconds and waits another 0.5, so the pulsing begins at kWon, 0.8
    // seconds after the start.
    if (mine) fall.Then(Tween::Scale(name, {1.4f, 1.4f, 1}, 0.3f).Delay(kWon - kNamed).Repeat(6, true));
    // Has to come before won_ is set, because Blink returns at once after a win and the old
    // blinking would go on.
    Blink(false);
    won_ = true;
    Over->SetAlpha(0);
    // With a bet of the player's own, the fade starts at 0.5 seconds and is at full strength at
    // 0.8, when the name begins to pulse.
    Tween::Fade(Over.get(), 1, 0.3f).Delay(mine ? kWon - 0.3f : 0).Repeat(mine ? 7 : 3, true);
}
