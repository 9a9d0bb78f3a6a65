/*
 * Turns the server's messages about a hand into changes to the table state, the hands and the
 * shows. Most handlers only put a function or routine into the packet queue, so that a play is
 * shown after the deal or play before it. The leader, a refused play, a refused choice and the
 * card count are handled at once. A game adds its own part through the virtual methods, which are
 * called at fixed points of these routines. ownTurnEnds_ connects a turn with a later refusal,
 * which needs the time that is left.
 */
#include "games/climbing/flow/play_flow.h"

#include <algorithm>
#include <ranges>

#include "games/climbing/seats/choice_sun.h"
#include "games/climbing/seats/mission.h"
#include "games/climbing/shows/play_show.h"
#include "games/climbing/shows/special_hand.h"
#include "games/climbing/ui/card_hud.h"
#include "games/table/hud/guide_panel.h"
#include "games/table/room/packet_queue.h"
#include "games/table/winner_show.h"

namespace {

void RefreshButtons() { TableHud::Instance->Refresh(); }
ChoiceSun& Choice() { return *ChoiceSun::Instance; }
CardHand& OwnHand() { return CardManager::Instance->hands[0]; }

// Takes the listed cards out of a seat's hand.
CardRefs TakeOut(const CardPlayer& player, const List<stCARD>& cards) {
    CardRefs taken;
    // A card whose face isn't in the deck, or that the hand doesn't hold, is left out, so the
    // result may be shorter than the list or empty.
    for (const stCARD& one : cards) {
        const CardFace face{one.nNO, one.nTYPE};
        Card* card = face.InDeck() ? player.Hand().get_card(face, !player.IsMe()) : nullptr;
        if (!card) continue;
        card->spr->SetColor({});  // the player may have been dragging it
        taken.push_back(card);
    }
    return taken;
}

}  // namespace

PlayFlow::PlayFlow(PacketHandlers& handlers) {
    Hear(handlers, this, &PlayFlow::_rec_CurrentSun);
    Hear(handlers, this, &PlayFlow::_rec_ChoiceSun);
    Hear(handlers, this, &PlayFlow::_rec_ChoiceCard);
    Hear(handlers, this, &PlayFlow::_rec_ChoiceError);
    Hear(handlers, this, &PlayFlow::_rec_DivideCard);
    Hear(handlers, this, &PlayFlow::_rec_currentTurn);
    Hear(handlers, this, &PlayFlow::_rec_CardReg);
    Hear(handlers, this, &PlayFlow::_rec_CardRegError);
    Hear(handlers, this, &PlayFlow::_rec_GamePass);
    Hear(handlers, this, &PlayFlow::_rec_SP_Reg);
    Hear(handlers, this, &PlayFlow::_rec_ViewCardCnt);
}

void PlayFlow::EndTurns() {
    // Forgetting the end of the turn keeps a late refusal from starting the turn again.
    ownTurnEnds_ = 0;
    CardPlayer::Each([](CardPlayer& player) { player.set_Stage(PSTEP::STOP); });
}

void PlayFlow::_rec_CurrentSun(const R_CURRENTSUN<40>& sun) {
    Table().sunIdx = CardPlayer::FindIdxBySerial(sun.stUSER.nSERIAL);
}

void PlayFlow::_rec_DivideCard(const zivized::R_DIVIDE<40>& divide) {
    // Done before queueing, because a new mission could arrive while the deal still waits, and
    // would then be removed.
    if (!divide.lUSERS.empty()) Mission::Instance->clear();
    PacketQueue::Instance()->Enqueue(DivideCard(divide));
}

Routine PlayFlow::DivideCard(zivized::R_DIVIDE<40> divide) {
    Table().gStep = GAME_STEP_ZIVIZED{divide.nSTEP};
    // A message without users changes only the step, and the code below may rely on a first entry.
    if (divide.lUSERS.empty()) co_return;
    // ClimbingMain clears the table on this, so it must come before any card is added to a hand.
    Announce(NewHand{});
    Announce(HandBegins{});
    GuidePanel::Instance->EnableWindow(false);
    OnHandBegins();
    int seated = 0;
    for (const zivized::DIVIDEDATA& dealt : divide.lUSERS) {
        CardPlayer* player = CardPlayer::BySerial(dealt.stUSER.nSERIAL);
        if (!player) continue;
        // Only players who were found count, because DivideStart uses the number as the length of
        // one round.
        ++seated;
        player->PlayerStateSetting(static_cast<int>(USERSTATE_01::US_PLAY));
        for (const stCARD& card : dealt.lCARDS)
            player->Hand().add_card({card.nNO, card.nTYPE}, false, static_cast<int>(dealt.lCARDS.size()));
    }
    CardPlayer::Each([](CardPlayer& one) {
        if (one.Hand().bPlaying) one.SetCardNumAlpha(true, 0.3f);
    });

    // The first entry's times serve for the whole deal. They are in milliseconds, so 250 becomes
    // 0.25 s.
    const zivized::DIVIDEDATA& first = divide.lUSERS.front();
    CardManager& cards = *CardManager::Instance;
    co_await cards.DivideStart(seated, static_cast<float>(first.nMOVE_TIME) * 0.001f,
                               static_cast<float>(first.nDELAY_TIME) * 0.001f);
    if (const Running closing = OnDealt(static_cast<float>(first.nCOLLECTTIME) * 0.001f)) co_await closing;
}

void PlayFlow::_rec_currentTurn(const zivized::R_CURRENTTURN<40>& turn) {
    PacketQueue::Instance()->Enqueue([=, this] { ShowTurn(turn); });
}

void PlayFlow::ShowTurn(const zivized::R_CURRENTTURN<40>& turn) {
    CardPlayer* player = CardPlayer::BySerial(turn.stUSER.nSERIAL);
    if (!player) return;
    const auto time = static_cast<float>(turn.nTIME);
    if (player->is_PassMark()) player->set_PassMark(false);
    player->set_Stage(PSTEP::REG_TURN, time);
    // Time spent in the queue has already been used up: with 10000 ms and a wait of 2 s, the turn
    // ends 8 s from now. Another player's turn sets this to 0.
    ownTurnEnds_ = player->IsMe() ? Table().fSysTime - PacketTime::Waited() + time * 0.001f : 0;
    OnTurn(*player);
    OnMayPlay();
}

void PlayFlow::_rec_CardReg(const zivized::R_CARDREG<40>& reg) { PacketQueue::Instance()->Enqueue(ReqRoutine(reg)); }

Routine PlayFlow::ReqRoutine(zivized::R_CARDREG<40> reg) {
    CardManager& cards = *CardManager::Instance;
    CardPlayer* player = CardPlayer::BySerial(reg.stREG.stUSER.nSERIAL);
    const bool own = player && player->IsMe();
    if (own) Table().bReggingCard = true;
    // If the player's turn is still open, the hand is put back in order before the played cards
    // are taken out of it.
    if (OwnHand()._bIs_Turn)
        if (const Running lowered = cards.HandCardReturn()) co_await lowered;
    EndTurns();
    OnPlay(reg);
    OwnHand().EnableHandCard(!Table()._bAuto);

    Running show;
    CardRefs play;
    // Without a known player no cards are taken, but the turn still ends and ShowBeside is still
    // called, with 0 cards.
    if (player) {
        play = TakeOut(*player, reg.stREG.lCARDS);
        if (!play.empty()) show = ShowPlay(*player, play, reg);
        if (player->is_PassMark()) player->set_PassMark(false);
    }
    RefreshButtons();
    // The play's show has already been started, so both run together, and the queue goes on when
    // the longer one is over.
    if (const Running beside = ShowBeside(reg, play.size())) co_await beside;
    if (show) co_await show;
    // Comes after the shows, when the played cards have left the hand and the table's play is up
    // to date.
    cards.FindPlays();
    if (own) Table().bReggingCard = false;
}

// The cards have already left the hand.
Running PlayFlow::ShowPlay(CardPlayer& player, const CardRefs& play, const zivized::R_CARDREG<40>& reg) {
    // TakeOut has removed the play, so an empty hand means that this was the last one. Its picture
    // then replaces the server's choice.
    const bool last = player.Hand().lHand.empty();
    // The message lists the last two times in the opposite order to Times, hence the indices 0, 2,
    // 1.
    const PlayShow::Times times{SecondsAt(reg.lANITIME, 0), SecondsAt(reg.lANITIME, 2), SecondsAt(reg.lANITIME, 1)};
    player.timeCnt = 0;
    const int image = last ? static_cast<int>(IMAGE_IDX_01::LASTCARD) : static_cast<int>(reg.nANI_IDX);
    const Running show = PlayShow::Instance->reg_Card(play, reg.stREG.nPATTERN, image, times, true);
    if (player.IsMe()) {
        CardManager::Instance->PlayAccepted();
    } else if (!Table().CheckDuel) {
        CardManager::Instance->MoveSortOther(player.Hand().pos, player.Hand().lHand);
    }
    return show;
}

// Restores the selection. The turn goes on with the time that is left.
void PlayFlow::_rec_CardRegError(const zivized::R_CARDREGERROR<40>&) {
    CardManager::Instance->PlayRefused();
    // Starts the turn again only if the player's turn is known and the hand has lost it meanwhile.
    // A turn that is still open just goes on.
    if (ownTurnEnds_ != 0 && !OwnHand()._bIs_Turn) {
        const float left = ownTurnEnds_ - Table().fSysTime;
        // As in ShowTurn, the stage gets milliseconds that include the packet's wait. With 3 s
        // left and a wait of 0.5 s that is 3500. A turn that has run out gets 0.
        CardPlayer::At(0)->set_Stage(PSTEP::REG_TURN, left > 0 ? (left + PacketTime::Waited()) * 1000 : 0);
    }
    RefreshButtons();
    OnMayPlay();
}

void PlayFlow::_rec_GamePass(const zivized::R_GAMEPASS<40>& pass) {
    PacketQueue::Instance()->Enqueue([=, this] { ShowPass(pass); });
}

void PlayFlow::ShowPass(const zivized::R_GAMEPASS<40>& pass) {
    OwnHand().EnableHandCard(!Table()._bAuto);
    EndTurns();
    RefreshButtons();
    CardPlayer* player = CardPlayer::BySerial(pass.stUSER.nSERIAL);
    if (player) player->set_PassMark(true);
    // The player may be null here if the serial is unknown.
    OnPass(player, pass);
}

void PlayFlow::_rec_SP_Reg(const zivized::R_SP_REG<40>& reg) { PacketQueue::Instance()->Enqueue(SPRegRotine(reg)); }

// Shows one special hand after the other.
Routine PlayFlow::SPRegRotine(zivized::R_SP_REG<40> reg) {
    CardManager& cards = *CardManager::Instance;
    // Makes SoundOutcome choose the other pair of sounds, until _game_clear resets it.
    Table().spReg = true;
    OwnHand().EnableHandCard(false);
    RefreshButtons();
    const size_t count = reg.lREGUSER.size();
    // The list begins with one pause for each hand, and the common times follow. With two hands,
    // entries 0 and 1 are the pauses, and 2, 4 and 3 fill Times.
    const PlayShow::Times times{SecondsAt(reg.lANITIME, count), SecondsAt(reg.lANITIME, count + 2),
                                SecondsAt(reg.lANITIME, count + 1)};
    const float begun = Table().fSysTime;
    float handDelay = 0, delay = 0;
    for (size_t i = 0; i < count; ++i) {
        const zivized::SP_REGCARD& shown = reg.lREGUSER[i];
        CardPlayer* player = CardPlayer::BySerial(shown.stUSER.nSERIAL);
        if (!player) continue;
        const int seat = player->Hand().pos;
        const CardRefs play = TakeOut(*player, shown.lCARDS);
        const auto taken = static_cast<float>(play.size());
        // The first hand is due at 0. Later ones are due after the pauses so far plus the time the
        // previous hand took to land.
        const float pause = PauseBefore(handDelay + delay, Table().fSysTime - begun);
        if (const Running show = PlayShow::Instance->reg_SPCard(play, times, true, seat, pause)) co_await show;
        EndTurns();
        OnSpecialHand(*player, shown.nPATTERN);
        // The last card starts taken - 1 delays after the first: 13 cards with 0.1 down, 0.3
        // moving and 0.05 between them take 0.1 + 0.3 + 12 * 0.05 = 1 s. The lower limit keeps an
        // empty play from shortening this.
        handDelay = times.cardDown + times.moveTime + times.cardDelay * std::max(taken - 1, 0.f);
        if (const Running banner = SPJokbo::Instance->SetSPJokbo(shown.nPATTERN, count > 1, seat)) co_await banner;
        delay += SecondsAt(reg.lANITIME, i) + times.cardDelay * taken;
        if (!player->IsMe())
            cards.MoveSortOther(seat, player->Hand().lHand);
        else if (const Running laid = cards.PlayAccepted())
            co_await laid;
    }
}

// Goes through the queue, otherwise a game step that still waits there could remove the new draw.
void PlayFlow::_rec_ChoiceSun(const zivized::R_CHOICE_SUN<40>& choice) {
    PacketQueue::Instance()->Enqueue([=, this] { LayOutChoice(choice); });
}

void PlayFlow::_rec_ChoiceCard(const zivized::R_CHOICE_CARD<40>& choice) {
    PacketQueue::Instance()->Enqueue([=, this] { ShowChoice(choice); });
}

void PlayFlow::LayOutChoice(const zivized::R_CHOICE_SUN<40>& choice) {
    Choice().clear();
    Choice().SetTime(SecondsAt(choice.lANITIME, 0), SecondsAt(choice.lANITIME, 1));
    // Takes at most one card more than there are seats, however many the message lists.
    for (const stCARD& card : choice.lCARDS | std::views::take(ClimbingPositions::kSeats + 1))
        Choice().Add({card.nNO, card.nTYPE}, true);
    Choice().choice_Start();
}

void PlayFlow::ShowChoice(const zivized::R_CHOICE_CARD<40>& choice) {
    CardPlayer* player = CardPlayer::BySerial(choice.stUSER.nSERIAL);
    if (!player) return;
    player->set_Stage(PSTEP::STOP);
    Choice().choice_card(player->Hand().pos, choice.nCHOICE, {choice.stCARD.nNO, choice.stCARD.nTYPE});
    player->PlayerStateSetting(static_cast<int>(USERSTATE_01::US_PLAY));
    // Another player's choice leaves the draw open, so that the player can still choose.
    if (player->IsMe()) Choice().choice_end();
}

void PlayFlow::_rec_ChoiceError(const zivized::R_CHOICE_ERROR<40>& error) {
    // Seat 0 is the player's own, so another player's refused choice changes nothing here.
    if (CardPlayer::FindIdxBySerial(error.stUSER.nSERIAL) == 0) Choice().EnableCollider(true);
}

void PlayFlow::_rec_ViewCardCnt(const zivized::R_VIEW_CARDCNT<40>& view) {
    CardPlayer* player = CardPlayer::BySerial(view.stUSER.nSERIAL);
    if (!player) return;
    const float time = SecondsAt(view.lANITIME, 0);
    if (player->IsMe()) CardHud::Instance->HideShowBtnTime(time + 0.1f);
    player->viewCard->ViewCard(view.nCARDCNT, time);
}
