/*
 * Runs the end of a hand from two packets. The first opens the hands, counts the loser's cards and
 * multiplies the count by the penalties; the second moves the money and plays the outcome. Both go
 * through PacketQueue as routines, so that their animations follow one another. The running count
 * lives in ResultPenalty as penaltyNum, which the second routine reads to choose a voice line.
 * BringBack rebuilds the same count without the animations, from the cards alone.
 */
#include "games/tienlen_solo/flow/hand_end.h"

#include <algorithm>

#include "games/climbing/flow/outcome.h"
#include "games/climbing/seats/mission.h"
#include "games/climbing/shows/hand_spread.h"
#include "games/climbing/shows/result_penalty.h"
#include "games/table/hud/table_hud.h"
#include "games/table/room/packet_queue.h"
#include "games/table/seat/coin_flight.h"
#include "games/tienlen_solo/ui/sound.h"
#include "ui/anim/cc.h"

namespace {

using enum PENALTY_TYPE_ZIVIZED;

constexpr int kBadges = 6, kFullHand = 13;
constexpr const char* kTimers = "CardOpen";  // group of all timers that open the hands
constexpr std::array kTwos{PENALTY_NO2_S, PENALTY_NO2_C, PENALTY_NO2_D, PENALTY_NO2_H};
// The twos and the three of spades, which multiply the count that BringBack restores: number in the deck, and
// multiplier.
constexpr std::pair<int, int> kHeld[]{{2, 2}, {15, 2}, {28, 3}, {41, 3}, {3, 2}};

CardManager& Manager() { return *CardManager::Instance; }
ResultPenalty& Board() { return *ResultPenalty::Instance; }

// The player's own hand turns over within a quarter of a second, and is spread out right after that.
SpreadPace PaceOf(float card) { return {card, 0.125f, 0}; }

// Returns the player with more cards; in a tie, the opponent.
Player_02& MostCards() {
    // The two players sit at seats 0 and 2. Both must be present, since neither is checked.
    const auto& players = Player_02::players;
    return *players[players[0]->Hand().lHand.size() > players[2]->Hand().lHand.size() ? 0 : 2];
}

// Marks a card that should not have been kept, and shows its multiplier.
void MarkHeld(Card& card, int seat, int times, const GroupTimers& timer, float seconds) {
    Object* mark = card.hold2Penalty->object;
    // Turns the mark against the card's own tilt, so that it stands upright: a card at 12 degrees
    // gets a mark at -12.
    mark->SetLocalAngles({0, 0, -card.object->LocalAngles().z});
    if (seat == 0) mark->SetLocalPosition({-45, -10, 0});
    card.SetHold2Penalty(true, times, timer(seconds));
    card.ColorChange(PENALTY_COLOR::RED, timer(0), timer(seconds));
}

}  // namespace

HandEnd_02::HandEnd_02(PacketHandlers& handlers) {
    Hear(handlers, this, &HandEnd_02::_rec_CardOpen);
    Hear(handlers, this, &HandEnd_02::_rec_Result);
}

void HandEnd_02::_rec_CardOpen(const zivized::R_CARDOPEN<40>& open) {
    PacketQueue::Instance()->Enqueue(OpenRoutine(open));
}

void HandEnd_02::_rec_Result(const zivized::R_RESULT<40>& result) {
    PacketQueue::Instance()->Enqueue(ResultRoutine(result));
}

Routine HandEnd_02::OpenRoutine(zivized::R_CARDOPEN<40> open) {
    Table().gStep = GAME_STEP_ZIVIZED{open.nSTEP};
    // An empty packet changes only the step. The check also protects the front() call below.
    if (open.lUSER.empty()) co_return;
    Manager().OnCARDUP();
    Manager().HandCardReturn();
    TableHud::Instance->Refresh();
    CardPlayer::Each([](CardPlayer& player) {
        player.Hand().EnableHandCard(false);
        if (player.is_PassMark()) player.set_PassMark(false);
    });
    for (const auto& entry : open.lUSER)
        if (const Player_02* player = Player_02::FindBySerial(entry.stUSER.nSERIAL); player && !player->IsMe())
            ShowFaces(player->Hand().lHand, entry.lCARDS);
    Announce(CardSound::GS_CARDCOLLECT);
    // The first entry's times set the pace for both players.
    const auto& times = open.lUSER.front().lANITIME;
    const Pace pace{SecondsAt(times, 0) + 0.1f, SecondsAt(times, 1), SecondsAt(times, 2)};
    if (Table().spReg) co_return co_await OpenAll(pace);
    Board().StartResultPenalty();
    // The loser is whoever holds more cards, not what the packet says. The Ref is kept across the
    // waits below.
    const Ref<Player_02> loser = &MostCards();
    for (const auto& entry : open.lUSER)
        if (Player_02::FindBySerial(entry.stUSER.nSERIAL) == loser) co_await ShowLoser(*loser, entry.lPENALTY, pace);
    // A second loop, so that the winner's mission follows the loser's penalties whatever the order
    // of the packet's entries.
    for (const auto& entry : open.lUSER)
        if (Player_02* player = Player_02::FindBySerial(entry.stUSER.nSERIAL); player && player != loser)
            co_await ShowMission(*player, entry.lPENALTY, pace);
}

// After a special hand nobody pays for the cards that are left.
Routine HandEnd_02::OpenAll(Pace pace) {
    for (const Ref<Player_02>& player : Player_02::players) {
        CardRefs& hand = player->Hand().lHand;
        if (hand.empty()) continue;
        Manager().Sort(SORT_STATE::SORT_NO, hand);
        co_await SpreadHand(hand, player->Hand().pos, GroupTimers(kTimers), PaceOf(pace.card));
    }
    // Replaces any count, as the cards cost nothing here.
    Board().SetPenaltyNum(0);
}

Routine HandEnd_02::ShowLoser(Player_02& loser, Penalties penalties, Pace pace) {
    CardRefs& hand = loser.Hand().lHand;
    if (hand.empty()) co_return;
    const GroupTimers timer(kTimers);
    Manager().Sort(SORT_STATE::SORT_NO, hand);
    co_await SpreadHand(hand, loser.Hand().pos, timer, PaceOf(pace.card));
    // HeldTwo gives 0 for penalties that aren't about a two, and these are passed over. A
    // multiplier below 1 is raised to 1, so it can't wipe out the count.
    for (const auto& penalty : penalties)
        if (const int idx = HeldTwo(penalty.nTYPE, kTwos))
            co_await AtLeast(pace.penalty, ShowTwo(loser, idx, std::max<int>(penalty.nMULT, 1)));
    co_await CC::Wait(this, timer(pace.count));
    // A player who has not thrown a single card pays double, so 13 cards count as 26.
    if (hand.size() < kFullHand) co_return;
    loser.set13Penalty(0);
    co_await AtLeast(pace.penalty, Board().Set13CardPenalty(loser.Hand().pos, 2, timer(1)));
}

Routine HandEnd_02::AtLeast(float seconds, Running show) {
    // The pause starts before the show is awaited, so the two run side by side and the longer one
    // decides. With a minimum of 0.5 seconds, a show of 1.2 takes 1.2, and one of 0.2 takes 0.5.
    // An empty show leaves just the pause.
    const Running pause = CC::Wait(this, GroupTimers(kTimers)(seconds));
    if (show) co_await show;
    if (pause) co_await pause;
}

// A two that can't be marked still counts.
Running HandEnd_02::ShowTwo(Player_02& loser, int idx, int times) {
    Card* card = Manager().find_CardIdx(idx);
    // Only cards that are found use up a badge. From the seventh on, the count is multiplied at
    // once without a mark, so 5 with a multiplier of 2 becomes 10.
    if (!card || ++badges_ > kBadges) {
        Board().SetPenaltyNum(Board().penaltyNum * times);
        return {};
    }
    const GroupTimers timer(kTimers);
    MarkHeld(*card, loser.Hand().pos, times, timer, 0.3f);
    return Board().Set2CardPenalty(loser.Hand().pos, *card, timer(1), times);
}

Routine HandEnd_02::ShowMission(Player_02& winner, Penalties penalties, Pace pace) {
    const GroupTimers timer(kTimers);
    const int seat = winner.Hand().pos;
    for (const auto& penalty : penalties) {
        // A multiplier below 2 would not change the count, so it gets no show.
        if (PENALTY_TYPE_ZIVIZED{penalty.nTYPE} != MISSION_SUCCESS || penalty.nMULT < 2) continue;
        Mission::Instance->pHeartDuel[seat == 0 ? 0 : 1]->LightRotate(0.4f, 0);
        co_await AtLeast(pace.penalty, Board().SetMissionPenalty(penalty.nMULT, seat, timer(1)));
    }
}

void HandEnd_02::BringBack() {
    Player_02& loser = MostCards();
    const CardRefs& hand = loser.Hand().lHand;
    Board().StartResultPenalty();
    // Five cards with card 2 among them give 5 x 2 = 10. A full hand with cards 2 and 28 gives 13
    // x 2 x 2 x 3 = 156. The most that 13 cards can reach is 26 x 72 = 1872, so the cast to int
    // below loses nothing.
    int64_t count = static_cast<int64_t>(hand.size()) * (hand.size() == kFullHand ? 2 : 1);
    if (hand.size() == kFullHand) loser.set13Penalty(0);
    for (const auto& [idx, times] : kHeld) {
        const auto held = std::ranges::find_if(hand, [&](const auto& card) { return card->Face().Index() == idx; });
        if (held == hand.end()) continue;
        count *= times;
        MarkHeld(**held, loser.Hand().pos, times, GroupTimers(kTimers), 0);
    }
    Board().SetPenaltyNum(static_cast<int>(count));
    // Once ResultRoutine has begun, the server's amounts stand and this estimate must not replace
    // them.
    if (!paid_) Board().ResultNumSet(Table().stAnte * count, 0, 0);
}

// Plays the sounds of the outcome.
void HandEnd_02::Sing(bool won, int sex, int count) {
    using enum SOUNDIDX_VOICE;
    SoundOutcome(won);
    // The loser of a special hand gets the outcome sound but no voice line.
    if (!won && Table().spReg) return;
    constexpr std::pair<SOUNDIDX_VOICE, int> kWon[]{
        {M_HA_WIN_1_01, 3}, {M_HA_WIN_2_01, 3}, {M_HA_WIN_3_01, 2}, {M_HA_WIN_4_01, 3}},
        kLost[]{{M_HA_LOSE_1_01, 1}, {M_HA_LOSE_2_01, 1}, {M_HA_LOSE_3_01, 2}, {M_HA_LOSE_4_01, 2}};
    // Counts up to 1 give grade 0, 2 to 10 give 1, 11 to 100 give 2, and more give 3. A doubled
    // full hand of 26 is therefore grade 2.
    const int grade = count > 100 ? 3 : count > 10 ? 2 : count > 1 ? 1 : 0;
    const auto& [line, takes] = won ? kWon[grade] : kLost[grade];
    Announce(SoloVoice{line, sex, takes});
}

Routine HandEnd_02::SingLater(float delay, bool won, int count) {
    co_await Seconds(delay);
    Sing(won, Player_02::players[0]->nSex, count);
}

void HandEnd_02::cardOpen(int seat) {
    Board().StartResultPenalty();
    Start(CountHand(Player_02::players.at(seat)));
}

// Does the work of ShowLoser without a packet: the pace is fixed, and the doubling for a full hand
// comes from the number of cards alone.
Routine HandEnd_02::CountHand(Ref<Player_02> player) {
    constexpr float kEachCard = 0.25f;
    CardRefs& hand = player->Hand().lHand;
    if (hand.empty()) co_return;
    const GroupTimers timer(kTimers);
    Manager().Sort(SORT_STATE::SORT_NO, hand);
    co_await SpreadHand(hand, player->Hand().pos, timer, PaceOf(kEachCard));
    Board().SetRemainCardInfo();
    co_await Board().startCountAni(static_cast<int>(hand.size()), player->Hand().pos, timer(1));
    if (hand.size() < kFullHand) co_return;
    player->set13Penalty(0);
    co_await Board().Set13CardPenalty(player->Hand().pos, 2, timer(1));
}

Running HandEnd_02::Pay(const zivized::RESULT& winner, const zivized::RESULT& loser, float time, float wait) {
    const Player_02 *from = Player_02::FindBySerial(loser.stUSER.nSERIAL),
                    *to = Player_02::FindBySerial(winner.stUSER.nSERIAL);
    // Without both players there is no path for the coins, and an ante of 0 would mean dividing by
    // zero below.
    if (!from || !to || Table().stAnte == 0) return {};
    // The number of coins depends on the win in antes, not on the sum: 2600 at an ante of 100
    // makes 26.
    const int64_t stakes = std::abs(winner.stRESULTMONEY / Table().stAnte);
    return CoinFlight::Instance->CoinEff(from->lbMoney->object->Position(), to->lbMoney->object->Position(),
                                         CoinFlight::CountFor(stakes, {100, 50, 25, 10, 2, 1}), time, wait,
                                         ClimbingPositions::Instance->vBezierPoint[to->Hand().pos]->Position());
}

Routine HandEnd_02::ResultRoutine(zivized::R_RESULT<40> result) {
    Table().gStep = GAME_STEP_ZIVIZED{result.nSTEP};
    // Set before the first wait, so that BringBack leaves the money alone while the animation
    // still runs.
    paid_ = true;
    Manager().OnCARDUP();
    Manager().rules.clear();
    Manager().hands[0].EnableHandCard(false);
    TableHud::Instance->Refresh();
    // The roll time is halved because the numbers roll twice, before and after the coins fly. With
    // times 0.5, 2 and 1, roll is 1: the coins leave at 1.5 seconds, and the money changes at 2.5.
    const float wait = SecondsAt(result.lANITIME, 0), roll = SecondsAt(result.lANITIME, 1) / 2,
                move = SecondsAt(result.lANITIME, 2);
    for (const auto& entry : result.lUSER) {
        Player_02* player = Player_02::FindBySerial(entry.stUSER.nSERIAL);
        if (!player) continue;
        const int64_t money = entry.stRESULTMONEY;
        player->set_Stage(PSTEP::RESULT);
        if (player->IsMe()) Sing(entry.nRANK == 1, player->nSex, Board().penaltyNum);
        if (entry.nRANK == 1 && money > 0) player->ShowVictory(wait, 2 * roll + move);
        player->set_Result(entry, wait, roll, {move, roll});
        if (!Table().spReg && money > 0) Board().ResultNumSet(money, wait, roll);
        player->SetGapMoney(entry.stHAVEMONEY.stGAPMONEY, 0.3f, wait + roll + move);
    }
    // Coins need one payer and one receiver, so equal ranks or any other number of entries skip
    // the flight.
    if (result.lUSER.size() == 2 && result.lUSER[0].nRANK != result.lUSER[1].nRANK) {
        const bool first = result.lUSER[0].nRANK == 1;
        co_await Pay(result.lUSER[first ? 0 : 1], result.lUSER[first ? 1 : 0], move, wait + roll);
    }
    // Holds the routine open a little longer, so that the result can be read before the queue goes
    // on.
    co_await Seconds(1);
}
