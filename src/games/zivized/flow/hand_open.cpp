/*
 * Turns the server's packet about the remaining cards into open hands. With four seats OpenRoutine
 * does everything in one go: it reveals, sorts, applies penalties and flips the cards. In a duel
 * OpenDualRoutine mainly stores the data, and StartHandOpen spreads the loser's cards in a later
 * step. Both routines begin with BeginOpen, which must run before any time is read from aniTime.
 */
#include <algorithm>

#include "games/climbing/flow/outcome.h"
#include "games/climbing/shows/hand_spread.h"
#include "games/table/room/packet_queue.h"
#include "games/zivized/flow/hand_end.h"
#include "games/zivized/names.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/timers.h"
#include "games/zivized/ui/hud.h"
#include "ui/anim/over.h"

namespace {

constexpr int kFanDepth = 70;

}  // namespace

void HandEnd_01::_rec_CardOpen(const zivized::R_CARDOPEN<40>& open) {
    // The routines take the packet by value, because they run on after the reference has ended.
    PacketQueue::Instance()->Enqueue(Table().CheckDuel ? OpenDualRoutine(open) : OpenRoutine(open));
}

// Does what the four-seat table and the duel do first. Returns false if no hand is opened.
bool HandEnd_01::BeginOpen(const zivized::R_CARDOPEN<40>& open) {
    // The step is taken over even if the packet lists nobody.
    Table().gStep = GAME_STEP_ZIVIZED{open.nSTEP};
    if (open.lUSER.empty()) return false;
    aniTime = {};
    // The times of the first entry are used for all seats.
    aniTime.Store(open.lUSER.front().lANITIME);
    CardManager_01::Instance->OnCARDUP();
    UIManager_01::Instance->Refresh();
    for (const auto& player : Player_01::players)
        if (player->is_PassMark()) player->set_PassMark(false);
    return true;
}

Routine HandEnd_01::OpenRoutine(zivized::R_CARDOPEN<40> open) {
    if (!BeginOpen(open)) co_return;
    // All hands are locked before the loop below, which may wait for a sort while cards could
    // still be touched.
    for (const auto& entry : open.lUSER)
        if (const Player_01* player = Player_01::FindBySerial(entry.stUSER.nSERIAL))
            player->Hand().EnableHandCard(false);

    const float flight = aniTime.Get(EM_TIME_01::CARD_MOVE) + aniTime.Get(EM_TIME_01::CARDOPEN_MOVE),
                gap = aniTime.Get(EM_TIME_01::CARD_MOVE_DELAY);
    CardManager_01& cards = *CardManager_01::Instance;
    std::vector<Running> opening;
    for (const auto& entry : open.lUSER) {
        Player_01* player = Player_01::FindBySerial(entry.stUSER.nSERIAL);
        if (!player) continue;
        CardRefs& hand = player->Hand().lHand;
        const int seat = player->Hand().pos;
        if (!player->IsMe()) {
            // The other seats' faces have to be set before sorting, and sorting has to come before
            // penaltyInfoSetting, which moves costly twos to the end; a later sort could undo
            // that.
            ShowFaces(hand, entry.lCARDS);
            cards.SortHand(SORT_STATE_01::SORT_NO, hand, false);
        } else if (const Running sorted = cards.penaltySort(true)) {
            co_await sorted;
        }
        // After a special hand no penalties are shown.
        if (!Table().spReg) {
            if (hand.size() >= 11) player->set13Penalty(0.5f);
            penaltyInfoSetting(seat, entry.lPENALTY);
        }
        for (size_t n = 0; n < hand.size(); ++n) {
            Card_01& card = *hand[n];
            card.objIdx = Card_01::kFree;
            if (seat > 0) {
                // Places are worked out only now, when the order of the hand is final. The
                // player's own cards (seat 0) stay where they are.
                const Vec3 at =
                    PositionManager_01::Instance->getCardPos(seat, static_cast<int>(n), static_cast<int>(hand.size()));
                card.SetDepth(kFanDepth + static_cast<int>(n));
                card.set_Pos(at.x, at.y, -at.z);
            }
            // The delay depends on the place in the hand, so all seats open side by side. With a
            // gap of 0.1 and a flight of 0.5, the third card waits 0.7 seconds.
            opening.push_back(card.CardOpenDelay(gap * static_cast<float>(n) + flight));
        }
    }
    Announce(SOUNDIDX_01::GS_CARDCOLLECT);
    // The cards already run at the same time, so waiting for them in turn lasts only as long as
    // the slowest.
    for (const Running& card : opening)
        if (!card.Done()) co_await card;
}

Routine HandEnd_01::OpenDualRoutine(zivized::R_CARDOPEN<40> open) {
    // BeginOpen stands first because its effects are wanted even when a special hand ends the
    // routine here.
    if (!BeginOpen(open) || Table().spReg) co_return;
    ResultPenalty_01::Instance->StartResultPenalty();
    for (const auto& entry : open.lUSER) {
        Player_01* player = Player_01::FindBySerial(entry.stUSER.nSERIAL);
        if (!player) continue;
        Hand_01& hand = player->Hand();
        hand.EnableHandCard(false);
        penalty13Card = penalty13Card || hand.lHand.size() > 10;
        // Must come before the next line, since it sets the `winner` flag that decides where the
        // entry is stored.
        penaltyInfoSetting(hand.pos, entry.lPENALTY);
        (player->winner ? winnerData : loserData) = entry;
        if (!player->IsMe() && !player->winner) ShowFaces(hand.lHand, entry.lCARDS);
    }
}

// Shows and counts the cards that the duel's loser still holds.
Routine HandEnd_01::StartHandOpen() {
    if (Table().spReg) co_return;
    const GroupTimers timer(Timers_01::kStartHandOpen);
    Player_01* loser = Player_01::FindBySerial(loserData.stUSER.nSERIAL);
    if (loser && !loser->winner && !loser->Hand().lHand.empty()) {
        CardRefs& hand = loser->Hand().lHand;
        // Sorted before the twos are collected, so that list2Card follows the order on the table.
        CardManager_01::Instance->Sort(hand, Table().JPCardList);
        // A two counts as 15 only when it is high; where twos are low none matches and Start2Card
        // has nothing to show.
        constexpr int kHighTwo = 15;
        std::ranges::copy_if(hand, std::back_inserter(list2Card),
                             [](const auto& card) { return card->get_NoT(false, false) == kHighTwo; });
        co_await SpreadHand(hand, loser->Hand().pos, timer);
    }
    // The pause also runs when the loser has no cards to show.
    const float rest = aniTime.Get(EM_TIME_01::PENALTY_DEALY);
    co_await Delay(timer(rest));
}
