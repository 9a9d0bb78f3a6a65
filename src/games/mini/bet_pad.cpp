#include "games/mini/bet_pad.h"

#include "app/popup/common/ticker.h"
#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "ui/money_roll.h"

namespace {

constexpr float kSeconds = 0.4f;
// The drawer's shadow begins at its upper edge, where the window's shadow ends. The closed drawer lies so high that the
// shadow below it is hidden, too.
constexpr Vec2 kShadow{0, -24}, kAround{96, 48}, kClosed{0, BetPad::kSize.y + kAround.y};

}  // namespace

// The drawer comes out from behind the lower edge of the window.
void BetPad::Build() {
    place_ = object->Add<Collider>();
    place_->SetSize(static_cast<int>(kSize.x), static_cast<int>(kSize.y));
    ReleasePlace();
    Panel* room = Layer({});
    room->SetClip(kShadow, kSize + kAround);
    const auto inside = In(room->object);
    drawer_ = Group(kClosed, "drawer");
    const auto in = In(drawer_.get());
    Image({}, "MINI_PLATE", kSize, "Mini");
    Image(kShadow, "SHADOW", kSize + kAround)->SetDepth(-1);
    head_ = Group({0, 74}, "head");
    const auto above = In(head_.get());
    Image({}, "PLATE_DARK", {250, 52});
    BetLabelBG = Image({}, "PLATE_ROW_ON", {250, 52});
    BetLabelBG->SetTint(Color::Hex(0x2F9163));
    BetLabelBG->SetAlpha(0);
    Image({-98, 0}, "COIN", {32, 32});
    NowBet_Label = Text({0, 0}, 156, "0", Style::kMoney);
    clear_ = IconAt({100, 0}, "BTN_CLOSE", CALL(ClearBet), {38, 40});
    ClearBet();
    const auto below = In(drawer_.get());
    chips_ = Group({0, -28}, "chips")->Add<Chips>(Answer<int64_t>{this, &BetPad::BetMoneyPlus});
    drawer_->SetActive(false);
}

void BetPad::BetMoneyPlus(int64_t money) {
    const int64_t owned = balance();
    if (NowBet == 0 && owned < (minimum > 0 ? minimum : chips_->Smallest())) return TellOverGold();
    const int64_t before = std::exchange(NowBet, std::min({NowBet + money, owned, maximum}));
    nowBetRolling.Stop();
    nowBetRolling = Start(RollMoney(NowBet_Label, before, NowBet, 0.2f));
    clear_->object->SetActive(true);
    PointOut();
}

void BetPad::TellOverGold() { PANEL_ScrollMessage::g_Instance->ShowMessage(TextOf(LTEXTUIIDX::MINIGAME_OVER_GOLD)); }

void BetPad::PointOut() {
    BetLabelBG->SetAlpha(0);
    Tween::Fade(BetLabelBG.get(), 1, 0.25f).Then(Tween::Fade(BetLabelBG.get(), 0, 0.1f));
}

void BetPad::ClearBet() {
    nowBetRolling.Stop();
    NowBet = 0;
    NowBet_Label->SetText("0");
    clear_->object->SetActive(false);
}

void BetPad::Slide(bool open) {
    if (open == open_) return;
    open_ = open;
    if (object->Above<Panel>()->Shown()) AudioClip::PlayOnce("CardSlide", Button::soundVolume * 0.5f);
    drawer_->SetActive(true);
    place_->SetEnabled(true);
    CancelLater(CALLED(ReleasePlace));
    moving_.Kill();
    moving_ = Tween::Move(drawer_.get(), open ? Vec2{} : kClosed, kSeconds);
    if (!open) moving_.End([this] { PutAway(); });
}

// Goes on blocking taps for a second, because a late tap is meant for the pad and not for the screen below.
void BetPad::PutAway() {
    drawer_->SetActive(false);
    Later(1, CALL(ReleasePlace));
}
