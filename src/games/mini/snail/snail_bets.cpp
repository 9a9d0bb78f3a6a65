#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "games/mini/snail/game_main_snail.h"

// The bets on the snails. In a round a player can bet once on each colour.

namespace {

// Colours of the words on the bet button, in the order of the sides.
constexpr struct {
    Color ink, edge;
} kBetWords[] = {{Color::Hex(0x641511), Color::Hex(0xFFABAB)},
                 {Color::Hex(0x794004), Color::Hex(0xFFEBAB)},
                 {Color::Hex(0x114064), Color::Hex(0xBACEFF)}};

constexpr double kAnswer = 3;  // seconds to wait for the server's answer to a bet

}  // namespace

void GameMain_Snail::SelectColor(int place) {
    if (!bBet || colors_[place]->HasOwn()) return;
    nowBetColor = kind_.sides[place];
    for (int i = 0; i < 3; ++i) colors_[i]->Choose(i == place);
    const std::string look = std::string("beting_bt_") + SideName(nowBetColor);
    BetBtn->object->Get<Sprite>()->SetAtlas("Mini");
    BetBtn->SetSprites(look, look + "_over", look + "_over", look);
    Label* words = CaptionOf(BetBtn.get());
    words->SetColor(kBetWords[place].ink);
    words->SetEffect(kBetWords[place].edge, 2);
    pad->OpenWindow();
}

void GameMain_Snail::OnBack() {
    checkPopup_->EnablePopup(false);
    pad->ClearBet();
    pad->CloseMove();
    for (const auto& side : colors_) side->Choose(false);
}

void GameMain_Snail::OnBet() {
    if (!bBet) return;
    if (pad->NowBet <= 0 || pad->NowBet < pad->minimum) return pad->PointOut();
    if (pad->NowBet < pad->LargestChip()) return sendBetMoney(pad->NowBet);
    asked_ = pad->NowBet;
    checkPopup_->SetLabel(asked_);
    checkPopup_->EnablePopup(true);
}

void GameMain_Snail::OnOK() {
    checkPopup_->EnablePopup(false);
    sendBetMoney(asked_);
}

void GameMain_Snail::sendBetMoney(int64_t bet) {
    ColorSide& side = SideOf(nowBetColor);
    if (!bBet || bet <= 0 || side.HasOwn()) return;
    // The player may have spent the gold in the other game meanwhile.
    if (bet > Available()) return BetPad::TellOverGold();
    ThrowCoins(side.object->LocalPosition() + Vec3{0, -30});
    side.SetOwn(bet, false);
    side.SetUsable(false);
    SessionRequests::req_SnailBet(Nick, static_cast<int>(nowBetColor), bet, std::to_string(gameNum));
    const BetPosition color = nowBetColor;
    const int number = ++side.betsSent;
    Later(kAnswer, CALL(BetRefused, color, number));
    OnBack();
}

// Gives back a bet that got no answer in time, because the server doesn't answer a bet that it refuses.
void GameMain_Snail::BetRefused(BetPosition color, int number) {
    ColorSide& side = SideOf(color);
    if (side.Sent() == 0 || side.betsSent != number) return;
    side.SetOwn(0, true);
    side.SetUsable(bBet);
    TellRefused();
}

int64_t GameMain_Snail::Unanswered() const {
    int64_t sent = 0;
    for (const auto& side : colors_) sent += side->Sent();
    return sent;
}

void GameMain_Snail::BetInfo(const R_00_SR_BET& news) {
    const MiniBet bet = From(news.stBET);
    if (!kind_.Has(bet.side)) return;
    TakeOwn(bet);
    BetTaken(bet);
    Sound("Chips");
}

void GameMain_Snail::TakeOwn(const MiniBet& bet) {
    SideOf(bet.side).SetOwn(bet.money, true);
    SideOf(bet.side).SetUsable(false);
}

void GameMain_Snail::HearBetList(const R_00_SR_BETLIST& news) {
    for (const MiniBet& bet : SetBetList(news.lLIST))
        if (bet.nick == Nick) TakeOwn(bet);
}

void GameMain_Snail::CountBet(const MiniBet& bet) {
    SideOf(bet.side).AddBet(bet.money);
    SetShares();
}

void GameMain_Snail::SetShares() {
    double BetTotal = 0;
    for (const auto& side : colors_) BetTotal += static_cast<double>(side->total);
    for (const auto& side : colors_)
        side->SetShare(BetTotal > 0 ? 100 * static_cast<double>(side->total) / BetTotal : 0);
}
