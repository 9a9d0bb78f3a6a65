#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "games/mini/snail/game_main_snail.h"

// The bets on the snails: one on each colour in a round.

namespace {

MiniBet From(const st00_SR_BET& bet) {
    return {static_cast<BetPosition>(bet.nBETPOS), bet.szNICK, bet.szBETTIME, bet.stBETMONEY};
}

// What stands on the button that bets, in the order of the colours.
constexpr struct {
    Color ink, edge;
} kBetWords[] = {{Color::Hex(0x641511), Color::Hex(0xFFABAB)},
                 {Color::Hex(0x794004), Color::Hex(0xFFEBAB)},
                 {Color::Hex(0x114064), Color::Hex(0xBACEFF)}};

bool IsColor(BetPosition side) { return side >= BetPosition::RED && side <= BetPosition::YELLOW; }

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
    EnablePopup(false);
    pad->ClearBet();
    pad->CloseMove();
    for (const auto& side : colors_) side->Choose(false);
}

void GameMain_Snail::OnBet() {
    if (!bBet || pad->NowBet <= 0 || pad->NowBet < pad->minimum) return;
    if (pad->NowBet < pad->LargestChip()) return sendBetMoney();
    std::string question = TextOf(LTEXTUIIDX::MINIGAME_BIGBET_CHECK);
    if (const size_t hole = question.find("{0}"); hole != question.npos)
        question.replace(hole, 3, cGlobalFunctions::GetMoneyString(pad->NowBet, nullptr, "[C4850F]"));
    question_->SetText(question);
    EnablePopup(true);
}

void GameMain_Snail::EnablePopup(bool on) { CheckPopup->SetDepth(on ? 20 : -100); }

void GameMain_Snail::OnOK() {
    EnablePopup(false);
    sendBetMoney();
}

void GameMain_Snail::sendBetMoney() {
    const int64_t bet = std::min(pad->NowBet, Available());
    ColorSide& side = SideOf(nowBetColor);
    if (!bBet || bet <= 0 || side.HasOwn()) return;
    BetSent(bet, side.object->LocalPosition() + Vec3{0, -30});
    side.SetOwn(bet, false);
    side.SetUsable(false);
    SessionRequests::req_SnailBet(Nick, static_cast<int>(nowBetColor), bet, std::to_string(gameNum));
    OnBack();
}

void GameMain_Snail::BetInfo(const R_00_SR_BET& news) {
    MiniBet bet = From(news.stBET);
    if (!IsColor(bet.side)) return;
    BetTaken(bet.money);
    TakeOwn(bet);
    CountBet(bet);
    Sound("Chips");
    betList->AddItem(std::move(bet));
    betList->GridReposition();
}

void GameMain_Snail::TakeOwn(const MiniBet& bet) {
    SideOf(bet.side).SetOwn(bet.money, true);
    SideOf(bet.side).SetUsable(false);
}

void GameMain_Snail::OtherBetInfo(const R_00_SR_OTHERBET& news) {
    for (const st00_SR_BET& one : news.lBET) {
        const MiniBet bet = From(one);
        if (bet.nick == Nick || !IsColor(bet.side)) continue;
        betList->AddItem(bet);
        if (bOpen && bTime)
            flying->Add(bet);
        else
            CountBet(bet);
    }
    betList->GridReposition();
}

void GameMain_Snail::SetBetList(const R_00_SR_BETLIST& news) {
    betList->ClearList();
    for (const st00_SR_BET& one : news.lLIST) {
        const MiniBet bet = From(one);
        if (!IsColor(bet.side)) continue;
        betList->AddItem(bet);
        if (bet.nick == Nick) TakeOwn(bet);
    }
    betList->GridReposition();
}

void GameMain_Snail::CountBet(const MiniBet& bet) {
    SideOf(bet.side).AddBet(bet.money);
    SetShares();
}

void GameMain_Snail::SetShares() {
    int64_t BetTotal = 0;
    for (const auto& side : colors_) BetTotal += side->total;
    for (const auto& side : colors_) side->SetShare(BetTotal);
}
