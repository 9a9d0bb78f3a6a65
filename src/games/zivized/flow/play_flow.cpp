#include "games/zivized/flow/play_flow.h"

#include <algorithm>
#include <ranges>

#include "games/table/room/packet_queue.h"
#include "games/zivized/seats/mission.h"
#include "games/zivized/ui/card_score.h"
#include "games/zivized/ui/hud.h"
#include "games/zivized/ui/sound.h"

namespace {

UIManager_01& Board() { return *UIManager_01::Instance; }
ChoiceSun_01& Choice() { return *ChoiceSun_01::Instance; }
Hand_01& OwnHand() { return CardManager_01::Instance->hands[0]; }

void SetTwoDown(bool down) {
    CardManager_01::Instance->_check_zivized.rank.twoDown = down;
    Board().SetNo2Down(down);
}

// Takes the listed cards out of a seat's hand, as far as it holds them.
CardRefs TakeOut(const Player_01& player, const List<stCARD>& cards) {
    CardRefs taken;
    for (const stCARD& one : cards) {
        const CardFace face{one.nNO, one.nTYPE};
        Card_01* card = face.InDeck() ? player.Hand().get_card(face, !player.IsMe()) : nullptr;
        if (!card) continue;
        card->spr->SetColor({});  // the finger may have been dragging it
        taken.push_back(card);
    }
    return taken;
}

}  // namespace

PlayFlow_01::PlayFlow_01(PacketHandlers& handlers) {
    Hear(handlers, this, &PlayFlow_01::_rec_CurrentSun);
    Hear(handlers, this, &PlayFlow_01::_rec_ChoiceSun);
    Hear(handlers, this, &PlayFlow_01::_rec_ChoiceCard);
    Hear(handlers, this, &PlayFlow_01::_rec_ChoiceError);
    Hear(handlers, this, &PlayFlow_01::_rec_DivideCard);
    Hear(handlers, this, &PlayFlow_01::_rec_currentTurn);
    Hear(handlers, this, &PlayFlow_01::_rec_CardReg);
    Hear(handlers, this, &PlayFlow_01::_rec_CardRegError);
    Hear(handlers, this, &PlayFlow_01::_rec_GamePass);
    Hear(handlers, this, &PlayFlow_01::_rec_SP_Reg);
    Hear(handlers, this, &PlayFlow_01::_rec_ViewCardCnt);
}

void PlayFlow_01::EndTurns() {
    ownTurnEnds_ = 0;
    for (const auto& player : Player_01::players) player->set_Stage(PSTEP_01::STOP);
}

void PlayFlow_01::_rec_CurrentSun(const R_CURRENTSUN<40>& sun) {
    Table().sunIdx = Player_01::FindIdxBySerial(sun.stUSER.nSERIAL);
}

void PlayFlow_01::_rec_DivideCard(const zivized::R_DIVIDE<40>& divide) {
    if (!divide.lUSERS.empty()) Mission_01::Instance->clear();
    PacketQueue::Instance()->Enqueue(DivideCard(divide));
}

Routine PlayFlow_01::DivideCard(zivized::R_DIVIDE<40> divide) {
    Table().gStep = GAME_STEP_ZIVIZED{divide.nSTEP};
    if (divide.lUSERS.empty()) co_return;
    Announce(NewHand{});
    Panel_Guide_01::Instance->EnableWindow(false);
    SetTwoDown(false);
    Board().ShowNo2Down(true);
    int seated = 0;
    for (const zivized::DIVIDEDATA& dealt : divide.lUSERS) {
        Player_01* player = Player_01::FindBySerial(dealt.stUSER.nSERIAL);
        if (!player) continue;
        ++seated;
        player->PlayerStateSetting(static_cast<int>(USERSTATE_01::US_PLAY));
        for (const stCARD& card : dealt.lCARDS)
            player->Hand().add_card({card.nNO, card.nTYPE}, false, static_cast<int>(dealt.lCARDS.size()));
    }
    for (const auto& player : Player_01::players)
        if (player->Hand().bPlaying) player->SetCardNumAlpha(true, 0.3f);

    const zivized::DIVIDEDATA& first = divide.lUSERS.front();
    CardManager_01& cards = *CardManager_01::Instance;
    co_await cards.DivideStart(seated, static_cast<float>(first.nMOVE_TIME) * 0.001f,
                               static_cast<float>(first.nDELAY_TIME) * 0.001f);
    if (!Table().CheckDuel) co_return;
    CardScore_01::Instance->Init();
    co_await cards.GatherStart(0.5f);
}

void PlayFlow_01::_rec_currentTurn(const zivized::R_CURRENTTURN<40>& turn) {
    PacketQueue::Instance()->Enqueue([=, this] { ShowTurn(turn); });
}

void PlayFlow_01::ShowTurn(const zivized::R_CURRENTTURN<40>& turn) {
    Player_01* player = Player_01::FindBySerial(turn.stUSER.nSERIAL);
    if (!player) return;
    const auto time = static_cast<float>(turn.nTIME);
    player->set_Stage(PSTEP_01::REG_TURN, time);
    Board().ShowNo2Down(true);
    ownTurnEnds_ = player->IsMe() ? Table().fSysTime + time * 0.001f : 0;
    if (player->IsMe()) Announce(VoiceLine{SOUNDIDX_ZIVIZED::M_MyTurnStart_1, player->nSex, 3});
    Board().IsReg();
}

void PlayFlow_01::_rec_CardReg(const zivized::R_CARDREG<40>& reg) { PacketQueue::Instance()->Enqueue(ReqRoutine(reg)); }

Routine PlayFlow_01::ReqRoutine(zivized::R_CARDREG<40> reg) {
    CardManager_01& cards = *CardManager_01::Instance;
    Player_01* player = Player_01::FindBySerial(reg.stREG.stUSER.nSERIAL);
    const bool own = player && player->IsMe();
    if (own) Table().bReggingCard = true;
    if (OwnHand()._bIs_Turn)
        if (const Running lowered = cards.HandCardReturn()) co_await lowered;
    EndTurns();
    Board().SetMyturnBtn(false);
    SetTwoDown(reg.nNO2DOWN == 1);
    OwnHand().EnableHandCard(!Table()._bAuto);

    Running show;
    CardRefs play;
    if (player) {
        if (!player->szID().empty()) play = TakeOut(*player, reg.stREG.lCARDS);
        if (!play.empty()) show = ShowPlay(*player, play, reg);
        if (player->is_PassMark()) player->set_PassMark(false);
    }
    Board().EnableBtn();
    if (Table().CheckDuel) {
        const Vec3 beside{30 * static_cast<float>(play.size()) + 75, -81};
        co_await CardScore_01::Instance->StackScore(beside, int64_t{reg.nTOT_REGSCORE} - reg.nADD_REGSCORE,
                                                    reg.nTOT_REGSCORE, 0.5f);
    }
    if (show) co_await show;
    cards._check_zivized.SetJokboList(FacesOf(OwnHand().lHand));
    Board().GetQuickBtns();
    if (own) Table().bReggingCard = false;
}

// The cards are out of the hand by now.
Running PlayFlow_01::ShowPlay(Player_01& player, const CardRefs& play, const zivized::R_CARDREG<40>& reg) {
    const bool last = player.Hand().lHand.empty();
    const PlayShow_01::Times times{SecondsAt(reg.lANITIME, 0), SecondsAt(reg.lANITIME, 2), SecondsAt(reg.lANITIME, 1)};
    player.timeCnt = 0;
    const int image = last ? static_cast<int>(IMAGE_IDX_01::LASTCARD) : static_cast<int>(reg.nANI_IDX);
    const Running show = PlayShow_01::Instance->reg_Card(play, reg.stREG.nPATTERN, image, times, true);
    if (player.IsMe()) {
        CardManager_01::Instance->PlayAccepted();
        Board().HideShowBtn();
    } else if (!Table().CheckDuel) {
        CardManager_01::Instance->MoveSortOther(player.Hand().pos, player.Hand().lHand);
    }
    return show;
}

// The selection stands again. The turn goes on for as long as it still had.
void PlayFlow_01::_rec_CardRegError(const zivized::R_CARDREGERROR<40>&) {
    CardManager_01::Instance->PlayRefused();
    if (const float left = ownTurnEnds_ - Table().fSysTime; left > 0 && !OwnHand()._bIs_Turn)
        Player_01::players[0]->set_Stage(PSTEP_01::REG_TURN, left * 1000);
    Board().Refresh();
    Board().IsReg();
}

void PlayFlow_01::_rec_GamePass(const zivized::R_GAMEPASS<40>& pass) {
    PacketQueue::Instance()->Enqueue([=, this] { ShowPass(pass); });
}

void PlayFlow_01::ShowPass(const zivized::R_GAMEPASS<40>& pass) {
    OwnHand().EnableHandCard(!Table()._bAuto);
    Board().SetMyturnBtn(false);
    Board().HideShowBtn();
    Board().EnableBtn();
    EndTurns();
    const zivized::REGCARDSCORE& won = pass.stCARDSCORE;
    if (const int winner = Player_01::FindIdxBySerial(won.stUSER.nSERIAL); Table().CheckDuel && winner >= 0)
        Start(CardScore_01::Instance->MoveScore(winner, won.nADD_SCORE, won.nTOT_SCORE, 1));
    Player_01* player = Player_01::FindBySerial(pass.stUSER.nSERIAL);
    if (!player) return;
    player->set_PassMark(true);
    if (player->IsMe()) Board().EnableReg();
    Announce(VoiceLine{SOUNDIDX_ZIVIZED::M_Pass_1, player->nSex, 2});
}

void PlayFlow_01::_rec_SP_Reg(const zivized::R_SP_REG<40>& reg) { PacketQueue::Instance()->Enqueue(SPRegRotine(reg)); }

// Each hand waits for the one before it, and lies still while its banner comes.
Routine PlayFlow_01::SPRegRotine(zivized::R_SP_REG<40> reg) {
    CardManager_01& cards = *CardManager_01::Instance;
    Table().spReg = true;
    OwnHand().EnableHandCard(false);
    Board().Refresh();
    const size_t count = reg.lREGUSER.size();
    const PlayShow_01::Times times{SecondsAt(reg.lANITIME, count), SecondsAt(reg.lANITIME, count + 2),
                                   SecondsAt(reg.lANITIME, count + 1)};
    float handDelay = 0, delay = 0;
    for (size_t i = 0; i < count; ++i) {
        const zivized::SP_REGCARD& shown = reg.lREGUSER[i];
        Player_01* player = Player_01::FindBySerial(shown.stUSER.nSERIAL);
        if (!player) continue;
        const int seat = player->Hand().pos;
        const CardRefs play = TakeOut(*player, shown.lCARDS);
        const auto taken = static_cast<float>(play.size());
        if (const Running show = PlayShow_01::Instance->reg_SPCard(play, times, true, seat, handDelay + delay))
            co_await show;
        EndTurns();
        handDelay = times.cardDown + times.moveTime + times.cardDelay * std::max(taken - 1, 0.f);
        if (const Running banner = SPJokbo_01::Instance->SetSPJokbo(shown.nPATTERN, count > 1, seat)) co_await banner;
        delay += SecondsAt(reg.lANITIME, i) + times.cardDelay * taken;
        if (!player->IsMe())
            cards.MoveSortOther(seat, player->Hand().lHand);
        else if (const Running laid = cards.PlayAccepted())
            co_await laid;
    }
}

void PlayFlow_01::_rec_ChoiceSun(const zivized::R_CHOICE_SUN<40>& choice) {
    Choice().clear();
    Choice().SetTime(SecondsAt(choice.lANITIME, 0), SecondsAt(choice.lANITIME, 1));
    for (const stCARD& card : choice.lCARDS | std::views::take(PositionManager_01::kSeats + 1))
        Choice().Add({card.nNO, card.nTYPE}, true);
    Choice().choice_Start();
}

void PlayFlow_01::_rec_ChoiceCard(const zivized::R_CHOICE_CARD<40>& choice) {
    Player_01* player = Player_01::FindBySerial(choice.stUSER.nSERIAL);
    if (!player) return;
    player->set_Stage(PSTEP_01::STOP);
    Choice().choice_card(player->Hand().pos, choice.nCHOICE, {choice.stCARD.nNO, choice.stCARD.nTYPE});
    player->PlayerStateSetting(static_cast<int>(USERSTATE_01::US_PLAY));
    if (player->IsMe()) Choice().choice_end();
}

void PlayFlow_01::_rec_ChoiceError(const zivized::R_CHOICE_ERROR<40>& error) {
    if (Player_01::FindIdxBySerial(error.stUSER.nSERIAL) == 0) Choice().EnableCollider(true);
}

void PlayFlow_01::_rec_ViewCardCnt(const zivized::R_VIEW_CARDCNT<40>& view) {
    Player_01* player = Player_01::FindBySerial(view.stUSER.nSERIAL);
    if (!player) return;
    const float time = SecondsAt(view.lANITIME, 0);
    if (player->IsMe()) Board().HideShowBtnTime(time + 0.1f);
    player->viewCard->ViewCard(view.nCARDCNT, time);
}
