/*
 * Plays the end of a hand: it clears the cards and scores, shows what each player won or lost,
 * then sends coins between their money labels. The packet handler only queues the routine, which
 * does the rest in its turn. PaymentsOf turns the results into pairs of payer and payee, and Pay
 * makes one coin flight of each. The times come from the server's list: a wait, a roll of the
 * amounts and a move of the coins. The routine ends one second after the last flight that was
 * started.
 */
#include <algorithm>

#include "core/text/tables/zivized.h"
#include "games/climbing/flow/outcome.h"
#include "games/table/room/packet_queue.h"
#include "games/table/seat/coin_flight.h"
#include "games/zivized/flow/hand_end.h"
#include "games/zivized/names.h"
#include "games/zivized/seats/mission.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/ui/card_score.h"
#include "games/zivized/ui/sound.h"

namespace {

using Results = List<zivized::RESULT>;
using Ranks = std::array<std::vector<size_t>, 4>;  // for each rank its players, as indexes into the results

// Players who share a rank share a list, and a rank outside 1 to 4 is left out, so the lists may
// hold fewer players than the results.
Ranks RanksOf(const Results& results) {
    Ranks ranks;
    for (size_t i = 0; i < results.size(); ++i)
        if (results[i].nRANK >= 1 && results[i].nRANK <= 4) ranks[results[i].nRANK - 1].push_back(i);
    return ranks;
}

// Money that flies from one player to another.
struct Payment {
    size_t from, to;
    int64_t amount;
    bool later = false;  // after the first payments
};

// The losers are those whose rank equals the number of results, and each of them pays everyone
// ranked first. With ranks 1, 2, 3, 4 the fourth pays the first, and later the third pays the
// second.
std::vector<Payment> PaymentsOf(const Results& results) {
    if (results.size() < 2 || results.size() > 4) return {};
    const Ranks ranks = RanksOf(results);
    const auto& losers = ranks[results.size() - 1];
    std::vector<Payment> payments;
    // With three results the amount is read from the payee, so for ranks 1, 1, 3 the loser pays
    // each winner that winner's own sum. Otherwise it is read from the payer. The sign does not
    // matter, since Pay takes the absolute value.
    for (const size_t from : losers)
        for (const size_t to : ranks[0])
            payments.push_back({from, to, results[results.size() == 3 ? to : from].stRESULTMONEY});
    if (results.size() < 4 || ranks[2].empty()) return payments;
    // Two players at rank 4 leave nobody second, as in 1, 3, 4, 4, so the third then pays the
    // first.
    const auto& payees = ranks[losers.size() == 2 ? 0 : 1];
    const size_t third = ranks[2].front();
    if (!payees.empty()) payments.push_back({third, payees.front(), results[third].stRESULTMONEY, true});
    return payments;
}

// Returns the reason for an amount: the player's rank, and what has multiplied the amount, such as a two left in the
// hand or a mission.
std::string WhySoMuch(const zivized::RESULT& result) {
    using enum PENALTY_TYPE_ZIVIZED;
    using enum LTEXTTIENLENIDX;
    struct Cause {
        PENALTY_TYPE_ZIVIZED first, last;
        LTEXTTIENLENIDX name;
    };
    constexpr Cause kPays[]{{PENALTY_NOREG, PENALTY_NOREG, T_NONE_PLAYED},
                            {PENALTY_11CARDOVER, PENALTY_11CARDOVER, T_MANY_LEFT},
                            {PENALTY_NO2_S, PENALTY_NO2_H, T_TWO_LEFT}},
        kGets[]{{MISSION_SUCCESS, MISSION_SUCCESS, T_OPTION_1}};
    constexpr int kMost = 999;

    if (result.nRANK < 1 || result.nRANK > 4) return {};
    // The texts for the four ranks must follow each other from T_FIRST on, as the rank is added to
    // it.
    std::string why = TextOf(static_cast<LTEXTTIENLENIDX>(static_cast<int>(T_FIRST) + result.nRANK - 1));
    // An amount of zero is explained with the causes for paying, like a loss.
    for (const Cause& cause : result.stRESULTMONEY > 0 ? std::span<const Cause>(kGets) : kPays) {
        // Penalties of one cause multiply each other: 2 and 3 give x6. The limit applies at each
        // step, which keeps a long list from growing past it, and a product of 1 is not mentioned.
        int times = 1;
        for (const auto& penalty : result.lPENALTY)
            if (const PENALTY_TYPE_ZIVIZED type{penalty.nTYPE}; type >= cause.first && type <= cause.last)
                times = std::min(times * penalty.nMULT, kMost);
        if (times > 1) why += ", " + TextOf(cause.name) + " x" + std::to_string(times);
    }
    return why;
}

void Sing(bool won, int sex) {
    SoundOutcome(won);
    Announce(won ? VoiceLine{SOUNDIDX_ZIVIZED::M_Win_1, sex, 4} : VoiceLine{SOUNDIDX_ZIVIZED::M_Defeat_1, sex, 2});
}

Running Pay(const Results& results, const Payment& payment, float moveTime, float wait) {
    const int from = Player_01::FindIdxBySerial(results[payment.from].stUSER.nSERIAL),
              to = Player_01::FindIdxBySerial(results[payment.to].stUSER.nSERIAL);
    const int64_t ante = Table().stAnte;
    // An ante of zero has to stop here, because the number of coins comes from dividing by it.
    if (from < 0 || to < 0 || ante == 0) return {};
    const auto& bends = PositionManager_01::Instance->vBezierPoint;
    // Seats two apart, such as 0 and 2, face each other. Their coins bend through the payer's own
    // point, all others through the shared point 4.
    const bool opposite = std::abs(from - to) == 2;
    return CoinFlight::Instance->CoinEff(
        Player_01::players[from]->lbMoney->object->Position(), Player_01::players[to]->lbMoney->object->Position(),
        CoinFlight::CountFor(std::abs(payment.amount / ante)), moveTime, payment.later ? wait + moveTime : wait,
        bends[opposite ? from : 4]->Position());
}

}  // namespace

void HandEnd_01::_rec_Result(const zivized::R_RESULT<40>& result) {
    PacketQueue::Instance()->Enqueue(ResultRoutine(result));
}

// The packet is taken by value, so the routine owns a copy that lasts while it waits in the queue
// and between its steps.
Routine HandEnd_01::ResultRoutine(zivized::R_RESULT<40> result) {
    CardManager_01& cards = *CardManager_01::Instance;
    Table().gStep = static_cast<GAME_STEP_ZIVIZED>(result.nSTEP.value);
    cards.OnCARDUP();
    cards._check_zivized.clear();
    cards._check_zivized.jokboList = {};
    CardScore_01::Instance->Clear();
    Player_01& me = *Player_01::players[0];
    me.Hand().EnableHandCard(false);
    // A player who sat this hand out hears the winning voice here; the loop below sings only for
    // one who played, so only one of the two applies.
    if (!me.Hand().bPlaying) Sing(true, me.nSex);

    // The roll is halved here, and the victory show gets it back doubled, so it lasts the full
    // second time plus the move.
    const float wait = SecondsAt(result.lANITIME, 0), roll = SecondsAt(result.lANITIME, 1) / 2,
                move = SecondsAt(result.lANITIME, 2);
    const bool duel = Table().CheckDuel && !Table().spReg, byPlace = result.lUSER.size() > 2 && !Table().spReg;
    for (const auto& entry : result.lUSER) {
        Player_01* player = Player_01::FindBySerial(entry.stUSER.nSERIAL);
        if (!player) continue;
        player->set_Stage(PSTEP_01::RESULT);
        if (entry.nRANK == 1 && entry.stRESULTMONEY > 0) player->ShowVictory(wait, 2 * roll + move);
        if (player->IsMe() && me.Hand().bPlaying) Sing(entry.nRANK == 1, me.nSex);
        // With four results, ranks 2 and 3 settle one move later, in step with the payment between
        // them.
        const bool later = result.lUSER.size() > 3 && (entry.nRANK == 2 || entry.nRANK == 3);
        player->set_Result(entry, later ? wait + move : wait, roll, {move}, byPlace ? WhySoMuch(entry) : "");
        if (!duel) Mission_01::Instance->ShowResult(entry);
        if (duel && entry.stRESULTMONEY > 0) ResultPenalty_01::Instance->ResultNumSet(entry.stRESULTMONEY, wait, roll);
    }

    Running last;
    for (const Payment& payment : PaymentsOf(result.lUSER))
        if (const Running coins = Pay(result.lUSER, payment, move, wait)) last = coins;
    co_await last;
    co_await Seconds(1);
}
