/*
 * Follows the course of a hand and keeps two things up to date: whether twos rank lowest, and the
 * card points of a duel. The first lives both in the card check and on the board, so both are set
 * together by one helper. The points are touched only at a duel table.
 */
#include "games/zivized/flow/play_flow.h"

#include "games/zivized/ui/card_score.h"
#include "games/zivized/ui/hud.h"
#include "games/zivized/ui/sound.h"

namespace {

UIManager_01& Board() { return *UIManager_01::Instance; }

void SetTwoDown(bool down) {
    CardManager_01::Instance->_check_zivized.rank.twoDown = down;
    Board().SetNo2Down(down);
}

}  // namespace

void PlayFlow_01::OnHandBegins() {
    SetTwoDown(false);
    Board().ShowNo2Down(true);
}

Running PlayFlow_01::OnDealt(float /*collectTime*/) {
    if (!Table().CheckDuel) return {};
    CardScore_01::Instance->Init();
    return CardManager_01::Instance->GatherStart(0.5f);
}

void PlayFlow_01::OnTurn(CardPlayer& player) {
    Board().ShowNo2Down(true);
    if (player.IsMe()) Announce(VoiceLine{SOUNDIDX_ZIVIZED::M_MyTurnStart_1, player.nSex, 3});
}

void PlayFlow_01::OnMayPlay() { Board().IsReg(); }

void PlayFlow_01::OnPlay(const zivized::R_CARDREG<40>& reg) {
    Board().SetMyturnBtn(false);
    SetTwoDown(reg.nNO2DOWN == 1);
}

Running PlayFlow_01::ShowBeside(const zivized::R_CARDREG<40>& reg, size_t cards) {
    if (!Table().CheckDuel) return {};
    // The place moves right by 30 for each card: 5 cards give 30 * 5 + 75 = 225.
    const Vec3 beside{30 * static_cast<float>(cards) + 75, -81};
    // The count starts from the total before this play: a total of 50 with 20 added runs from 30
    // to 50.
    return Start(CardScore_01::Instance->StackScore(beside, int64_t{reg.nTOT_REGSCORE} - reg.nADD_REGSCORE,
                                                    reg.nTOT_REGSCORE, 0.5f));
}

void PlayFlow_01::OnPass(CardPlayer* player, const zivized::R_GAMEPASS<40>& pass) {
    const zivized::REGCARDSCORE& won = pass.stCARDSCORE;
    // The points may go to someone other than the player who passed; a negative index means no
    // such seat.
    if (const int winner = CardPlayer::FindIdxBySerial(won.stUSER.nSERIAL); Table().CheckDuel && winner >= 0)
        Start(CardScore_01::Instance->MoveScore(winner, won.nADD_SCORE, won.nTOT_SCORE, 1));
    if (player) Announce(VoiceLine{SOUNDIDX_ZIVIZED::M_Pass_1, player->nSex, 2});
}
