/*
 * Runs a seat whose name label, at the player's own seat, also shows the total won or lost.
 * SetGapMoney rolls that total to a new value and ShowGap draws each step, while a press on the
 * label brings back the name until it is released. Turns that run out are counted down until
 * NobodyPlays is announced.
 */
#include "games/tienlen_solo/seats/player.h"

#include "core/text/global_functions.h"
#include "core/text/language.h"
#include "games/tienlen_solo/voices.h"
#include "ui/anim/over.h"

void Player_02::Build() {
    players[_nPos] = this;
    CardPlayer::Build();
    if (IsMe()) BuildName();
}

void Player_02::BuildName() {
    const auto in = In(movePanel.get());
    gain_ = Image({}, "BTN_CHART_0", {45, 20}, "Zivized");
    gain_->object->SetActive(false);
    auto* touch = Group(lbChatName->object->LocalPosition(), "ViewName")->Add<Collider>();
    touch->SetSize(150, 36);
    touch->SetDepth(NextDepth());
    touch->onPress = CALL(ViewName);
    touch->onRelease = CALL(ViewHistory);
    touch->onClick = CALL(UserInfoCall);
}

void Player_02::ViewName() {
    bClickName = true;
    ShowName();
}

void Player_02::ShowName() {
    gain_->object->SetActive(false);
    lbChatName->SetMarks(false);
    lbChatName->SetText(szID());
}

void Player_02::ViewHistory() {
    // Cleared first, because ShowGap draws nothing while the name is held.
    bClickName = false;
    ShowGap(GapMoney);
}

std::string Player_02::ExitSign() const { return InLanguage("SIGN_EXIT", Ending::kSolo); }
std::string Player_02::ReadyMark() const { return InLanguage("ready", Ending::kSolo); }
std::string Player_02::PassMark() const { return InLanguage("PASS", Ending::kSolo); }
void Player_02::SayLate() { Announce(SoloVoice{SOUNDIDX_VOICE::M_HA_TIMEOVER_01, nSex, 2}); }

void Player_02::TakeSeat(const SeatedPlayer& player) {
    CardPlayer::TakeSeat(player);
    SetGapMoney(player.gap, 0, 0);
}

void Player_02::SetGapMoney(int64_t gap, float time, float delay) {
    // Other seats skip BuildName, so they have no gain_ to draw with.
    if (!IsMe()) return;
    gapCrt.Stop();
    // The old total becomes the start and the new one is stored at once: after 500, a gap of 800
    // rolls from 500 to 800, even if the earlier roll was cut short.
    gapCrt = Start(GapRolling(std::exchange(GapMoney, gap), gap, time, delay));
}

Routine Player_02::GapRolling(int64_t from, int64_t to, float time, float delay) {
    co_await Seconds(delay);
    co_await Over(TimeContainer("Gap", time), [&](float share) { ShowGap(share < 1 ? Mix(from, to, share) : to); });
}

void Player_02::ShowGap(int64_t gap) {
    if (bClickName) return;
    if (gap == 0) return ShowName();
    lbChatName->SetMarks(true);
    const char* color = gap < 0 ? "[FF6B6B]" : "[64F5FA]";
    const std::string amount = cGlobalFunctions::GetMoneyString(std::abs(gap), nullptr, color);
    lbChatName->SetText(gap < 0 ? std::string(color) + "-[-]" + amount : amount);
    constexpr float kApart = 9;
    // Measured after the text is set. A printed width of 120 puts the sign 69 to the left of the
    // label's position.
    const Vec3 beside{lbChatName->PrintedSize().x / 2 + kApart, 0};
    gain_->object->SetLocalPosition(lbChatName->object->LocalPosition() - beside);
    gain_->object->SetActive(gap > 0);
}

void Player_02::OnTimeOver() {
    // Other seats and auto play return before the count changes. The first lapse takes it from 2
    // to 1 and passes quietly, the second reaches 0.
    if (!IsMe() || Table()._bAuto || --nAutoCnt > 0) return;
    SetCount();
    Announce(NobodyPlays{});
}

void Player_02::clear() {
    CardPlayer::clear();
    SetCount();
    passCnt = 0;
}
