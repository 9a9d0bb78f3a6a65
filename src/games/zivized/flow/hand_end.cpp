/*
 * Stores what a hand's end costs and plays the sequences that show it. penaltyInfoSetting sorts
 * the server's penalties into a multiplier, a winner mark, the order of the hand and
 * Table().JPCardList. The Start routines later read these together with winnerData, loserData and
 * list2Card, so the opening of the hands has to come before them. Most of them finish with the
 * pause PENALTY_DEALY, even when they had nothing to show.
 */
#include "games/zivized/flow/hand_end.h"

#include <algorithm>

#include "games/climbing/flow/outcome.h"
#include "games/table/room/packet_queue.h"
#include "games/zivized/names.h"
#include "games/zivized/seats/mission.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/timers.h"
#include "games/zivized/ui/card_score.h"
#include "games/zivized/ui/pattern_chart.h"
#include "games/zivized/ui/sound.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"

namespace {

using enum PENALTY_TYPE_ZIVIZED;

constexpr std::array kTwos{PENALTY_NO2_D, PENALTY_NO2_C, PENALTY_NO2_H, PENALTY_NO2_S};

// Returns how good a combination is, from 0 for three of a kind to 5 for any straight flush.
int GradeOf(int type) {
    // The cap puts a royal straight flush on the same grade as a normal one. Types below
    // PENALTY_TRIPLE would give a negative grade, so callers must filter them out.
    constexpr int kBest = static_cast<int>(PENALTY_NORMAL_SF) - static_cast<int>(PENALTY_TRIPLE);
    return std::min(type - static_cast<int>(PENALTY_TRIPLE), kBest);
}

// Describes a combination that stayed in the hand. Three of a kind doubles the penalty, a straight triples it, and so
// on.
CardList_01 HeldHand(const zivized::PENALTY_INFO& penalty) {
    CardList_01 hand;
    hand.type = penalty.nTYPE;
    // A straight has grade 1 and so gets 3.
    hand.multi = GradeOf(hand.type) + 2;
    // Card numbers here are one higher than those in the packet; find_CardIdx is later called with
    // these.
    for (const auto& card : penalty.lCARDS) hand.idxs.push_back(card.nCARD_IDX + 1);
    return hand;
}

// Returns the place of the mark that shows what a kept card costs: in the player's own hand below the card's number, in
// the other hand outside the fan. With `beside` it lies farther away, because the card already has another mark.
Vec3 MarkPlace(bool own, float x, bool beside) {
    if (own) return {-45, beside ? -40.f : -10.f};
    return {x, beside ? 120.f : 75.f};
}

// A mark can be active and yet faded out, so both are tested.
bool Shows(const Ref<Label>& mark) { return mark->object->Active() && mark->Alpha() > kInvisible; }

}  // namespace

HandEnd_01::HandEnd_01(PacketHandlers& handlers) {
    Hear(handlers, this, &HandEnd_01::_rec_CardOpen);
    Hear(handlers, this, &HandEnd_01::_rec_Result);
    // The handlers keep `this`, so they must not be called once this object is gone.
    handlers[static_cast<int>(R_40_LASTCARDSCORE::id)] = [this](ByteBuffer& body) {
        _rec_lastCardScore(Parse<R_40_LASTCARDSCORE>(body));
    };
}

void HandEnd_01::Clear() {
    aniTime = {};
    winnerData = loserData = {};
    // StartHandOpen appends to this list and OpenDualRoutine only ever switches penalty13Card on,
    // so without this reset the last hand would carry over. JPCardList belongs to Table() and is
    // not emptied here.
    list2Card.clear();
    penalty13CardMulti = jokboPenaltyIdx = 0;
    penalty13Card = false;
}

void HandEnd_01::penaltyInfoSetting(int playerIdx, const List<zivized::PENALTY_INFO>& lPenalty) {
    for (const auto& penalty : lPenalty) {
        const auto type = static_cast<PENALTY_TYPE_ZIVIZED>(penalty.nTYPE.value);
        if (type == PENALTY_NOREG || type == PENALTY_11CARDOVER) penalty13CardMulti = penalty.nMULT;
        if (type == WINNER) Player_01::players[playerIdx]->winner = true;
        // Zero means that the penalty is not for a two.
        if (const int two = HeldTwo(penalty.nTYPE, kTwos)) {
            if (const Card_01* card = CardManager_01::Instance->find_CardIdx(two))
                Player_01::players[playerIdx]->Hand().findMoveBack(card);
        }
        // Relies on the enum listing the combinations without a break from PENALTY_TRIPLE to
        // PENALTY_ROYAL_SF.
        if (type >= PENALTY_TRIPLE && type <= PENALTY_ROYAL_SF) {
            Table().JPCardList.push_back(HeldHand(penalty));
            // There is one index for all combinations in JPCardList, so the seat stored last
            // counts for every one.
            jokboPenaltyIdx = playerIdx;
        }
    }
}

void HandEnd_01::_rec_lastCardScore(const R_40_LASTCARDSCORE& score) {
    // Goes through the queue to keep its turn among the packets. The score is copied because the
    // parsed packet is gone by the time this runs. The animation is only started, so the queue
    // does not wait for it.
    PacketQueue::Instance()->Enqueue([this, won = score.stCARDSCORE] {
        const int seat = Player_01::FindIdxBySerial(won.stUSER.nSERIAL);
        if (seat >= 0) Start(CardScore_01::Instance->MoveScore(seat, won.nADD_SCORE, won.nTOT_SCORE, 1));
    });
}

void HandEnd_01::StartGameEnd() {
    CardManager_01::Instance->HandCardReturn();
    Player_01::players[0]->Hand().EnableHandCard(false);
}

Routine HandEnd_01::StartCardScore() {
    constexpr float kBefore = 0.5f, kEachCard = 0.1f;
    const GroupTimers timer(Timers_01::kStartCardScore);
    co_await CC::Wait(this, timer(kBefore));
    // If the winner has no seat here only the score is skipped; both waits still run.
    if (const int winner = Player_01::FindIdxBySerial(winnerData.stUSER.nSERIAL); winner >= 0)
        co_await CardScore_01::Instance->SetCardScorePenalty(winner, winnerData.nCARDSCORE, timer(kEachCard));
    co_await CC::Wait(this, timer(aniTime.Get(EM_TIME_01::PENALTY_DEALY)));
}

Routine HandEnd_01::Start13Card() {
    const GroupTimers timer(Timers_01::kStart13Card);
    const int loser = Player_01::FindIdxBySerial(loserData.stUSER.nSERIAL);
    // penalty13Card is set when a hand of the duel opens with more than 10 cards.
    if (penalty13Card && loser >= 0) {
        Player_01::players[loser]->set13Penalty(0);
        co_await ResultPenalty_01::Instance->Set13CardPenalty(loser, penalty13CardMulti, timer(1));
    }
    co_await CC::Wait(this, timer(aniTime.Get(EM_TIME_01::PENALTY_DEALY)));
}

Routine HandEnd_01::StartJokbo() {
    const GroupTimers timer(Timers_01::kStartJokbo);
    // Works on a copy, since the list may change while the routine is suspended.
    const std::vector<CardList_01> hands = Table().JPCardList;
    for (const CardList_01& hand : hands) {
        Ref<Card_01> card;
        // Only the first card that can be found carries the mark for the whole combination.
        for (const int idx : hand.idxs)
            if (!card) card = CardManager_01::Instance->find_CardIdx(idx);
        if (!card) continue;
        // Started without waiting, so that it runs alongside the mark and the colouring of the
        // cards.
        Start(JokboInfoObj::Instance->effectOver(GradeOf(hand.type), timer(0.5f), timer(0.5f)));
        // Turning the mark against the card's own angle keeps it upright: a card at 10 degrees
        // gets a mark at -10.
        card->holdJokboPenalty->object->SetLocalAngles({0, 0, -card->object->LocalAngles().z});
        const float x = card->hold2Penalty->object->LocalPosition().x;
        card->holdJokboPenalty->object->SetLocalPosition(MarkPlace(jokboPenaltyIdx == 0, x, Shows(card->hold2Penalty)));
        card->SetHoldJokboPenalty(true, hand.multi, timer(0.3f));
        co_await CardManager_01::Instance->CheckPenalty(hand, PENALTY_COLOR_01::RED, timer(0), timer(0.2f));
        co_await CC::Wait(this, timer(0.2f));
        co_await ResultPenalty_01::Instance->SetJokboPenalty(hand.multi, jokboPenaltyIdx, timer(1), *card);
        co_await CC::Wait(this, timer(aniTime.Get(EM_TIME_01::PENALTY_DEALY)));
    }
}

Routine HandEnd_01::Start2Card() {
    const GroupTimers timer(Timers_01::kStart2Card);
    const int loser = Player_01::FindIdxBySerial(loserData.stUSER.nSERIAL);
    // StartHandOpen fills this list, and only after it has found the loser, so with any two
    // present there is a losing seat. As above, a copy is used across the waits.
    const std::vector<Ref<Card_01>> twos = list2Card;
    for (const auto& card : twos) {
        Object* mark = card->hold2Penalty->object;
        mark->SetLocalAngles({0, 0, -card->object->LocalAngles().z});
        mark->SetLocalPosition(MarkPlace(loser == 0, mark->LocalPosition().x, Shows(card->holdJokboPenalty)));
        card->SetHold2Penalty(true, 2, timer(0.3f));
        co_await card->ColorChange(PENALTY_COLOR_01::YELLOW, timer(0.2f), timer(0.2f));
        co_await CC::Wait(this, timer(0.2f));
        co_await ResultPenalty_01::Instance->Set2CardPenalty(loser, *card, timer(1));
        co_await CC::Wait(this, timer(aniTime.Get(EM_TIME_01::PENALTY_DEALY)));
    }
}

Routine HandEnd_01::StartMission() {
    const GroupTimers timer(Timers_01::kStartMission);
    const int winner = Player_01::FindIdxBySerial(winnerData.stUSER.nSERIAL),
              loser = Player_01::FindIdxBySerial(loserData.stUSER.nSERIAL);
    Mission_01& mission = *Mission_01::Instance;
    // Index 0 is the player's own heart and 1 the opponent's. A missing winner (-1) also gives 1,
    // and the next test rejects it.
    Heart_01& won = *mission.pHeartDuel[winner == 0 ? 0 : 1];
    if (winner >= 0 && won.IsVisible()) {
        won.HeartAni(won.number);
        co_await ResultPenalty_01::Instance->SetMissionPenalty(won.number, winner, timer(1));
    } else {
        // The winner has no heart to count, so the loser's heart fades, along with the first panel
        // if it lies at that seat.
        if (loser == mission.heartPanelPos) mission.heartPanels[0]->AlphaChange(0, 0.3f);
        mission.pHeartDuel[loser == 0 ? 0 : 1]->AlphaChange(0, 0.3f);
        co_await NextFrame();
    }
    co_await CC::Wait(this, timer(aniTime.Get(EM_TIME_01::PENALTY_DEALY)));
}
