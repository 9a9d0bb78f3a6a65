/*
 * Plays the showdown from three kinds of messages: parts, scoops and the final result. Each goes
 * through the PacketQueue, and a part also clears the timers of the part before it. ResultPart
 * counts the lines in m_nResultNum, which the helpers for cards, voices and amounts read, so it
 * has to be set before they run. Amounts and balances come from the player's own entry in a part;
 * someone without one sees cards and winners but no amounts. The first part after a reconnect is
 * settled without its show.
 */
#include "games/susun/flow/showdown.h"

#include <algorithm>

#include "core/text/tables/card_table.h"
#include "engine/base/random.h"
#include "games/susun/timers.h"
#include "games/table/room/packet_queue.h"
#include "games/table/seat/coin_flight.h"

namespace {

using enum GAME_STEP_05;

// Indexed by m_nResultNum - 1, so the back line is compared first.
constexpr GAMELTEXTUIIDX kLineNames[]{GAMELTEXTUIIDX::T_BACKLINE, GAMELTEXTUIIDX::T_MIDDLELINE,
                                      GAMELTEXTUIIDX::T_FRONTLINE};
constexpr int kHighFrom = 8, kHighTo = 150;  // an nJOKBO in this range makes the hands' names appear more slowly

// The result points into `part` and is valid only as long as that message lives. It is null if the
// player has no entry, for example when watching.
const st36_RESULT_PARTINFO* OwnInfo(const R_36_RESULTPART& part) {
    const auto own =
        std::ranges::find(part.lWINLOSE, Susun().nMySerial, [](const auto& info) { return int{info.stUSER.nSERIAL}; });
    return own == part.lWINLOSE.end() ? nullptr : &*own;
}

int CoinCount(int multi) { return CoinFlight::CountFor(multi, {20, 15, 10, 5, 2, 0}); }

void FlyCoins(const Player_05& from, const Player_05& to, int count, float time, float wait) {
    // The last argument is the middle of the way, moved by (0.2, 0.3): from (0, 0) to (2, 0) it is
    // (1.2, 0.3).
    const Vec3 start = from.MoneyPos(), end = to.MoneyPos();
    CoinFlight::Instance->CoinEff(start, end, count, time, wait, Mix(start, end, 0.5f) + Vec3{0.2f, 0.3f});
}

// Lets the player say a line that fits their hand and its outcome.
void SayHand(int outcome, int level, int part) {
    // Indexed by the grade. Entry 0 is empty because a high card is named by its top card further
    // down, and grades past the end of the list get the dragon line, whatever the outcome.
    constexpr const char* kHands[] = {"",      "ONEPAIR",   "TWOPAIR",  "TRIPLE",  "STRAIGH",    "STRAIGH",
                                      "PLUSH", "FULLHOUSE", "FOURCARD", "STFLUSH", "ROTAL_FLUSH"};
    constexpr const char* kCards[] = {"SEVEN", "EIGHT", "NINE", "TEN", "J", "Q", "K", "A"};
    const auto grade = GradeOf(level);
    if (!grade || part < 1 || part > kLines) return;
    const auto say = [](std::string line) { Announce(VoiceLine_05{std::move(line), Player_05::players[0]->nSex}); };
    const auto index = static_cast<size_t>(*grade);
    const bool won = outcome == static_cast<int>(emRESULT_05::R_WIN);
    if (index >= std::size(kHands)) {
        const int other = Random(3);
        return say("DRAGONSTRAIGH" + (other ? std::to_string(other) : ""));
    }
    if (outcome < 1 || outcome > 3 || level == 101 || level == 102 || level == 106) return;
    if (index > 0) return say((won ? "WIN_" : "LOSE_") + std::string(kHands[index]));
    const auto own = CardManager_05::Instance->Own();
    int top = 0;
    // Part 1 covers slots 0 to 4, part 2 covers 5 to 9, and part 3 starts at 10 and is cut off at
    // kSlots.
    for (int slot = 5 * (part - 1); slot < std::min(5 * part, kSlots); ++slot)
        if (InDeck(PlainCard(own[slot]))) top = std::max(top, TraceJokbo_05::GetCardScore(PlainCard(own[slot])));
    // Below 7 there is no recording, and kCards ends with score 14. A top score of 12 is "Q" (12 -
    // 7 = 5), so a win says "HIGHQWIN" or, since 12 is above 10, perhaps "HIGHQWIN1".
    if (top < 7) return;
    const bool second = top > 10 && Random(2);
    say("HIGH" + std::string(kCards[top - 7]) + (won ? "WIN" : "") + (second ? "1" : ""));
}

}  // namespace

Showdown_05::Showdown_05(PacketHandlers& handlers) {
    Hear<R_36_RESULTPART>(handlers, [this](const auto& part) { _rec_ResultPart(part); });
    // The queued lambdas copy their message, because the parsed one is gone once the handler
    // returns. They also hold `this`, so the showdown has to outlive both the handlers and the
    // queued work.
    Hear<R_36_RESULTALLKILL>(handlers, [this](const auto& scoops) {
        PacketQueue::Instance()->Enqueue([=, this] { ResultAllkill(scoops); });
    });
    Hear<R_36_RESULT>(handlers,
                      [this](const auto& result) { PacketQueue::Instance()->Enqueue([=, this] { Result(result); }); });
}

void Showdown_05::_rec_ResultPart(const R_36_RESULTPART& part) {
    // Done on arrival rather than inside ResultPart, so that the shortening does not have to wait
    // until the queue reaches the new part.
    TimeContainer::Clear(Timers_05::kResultTime);
    PacketQueue::Instance()->Enqueue(ResultPart(part));
}

// Brings the table to the state after a part, with zero times for totals and balances.
// m_nResultNum must be set already, because ReverseCard finds the slots with it.
void Showdown_05::Settle(const R_36_RESULTPART& part) {
    IsBingLung(part);
    MarkSpecials(part);
    if (part.nMAUBINH > 0) Susun().bMaubinhh = true;
    ReverseCard(part, GroupTimers(Timers_05::kResultTime));
    if (const auto* own = OwnInfo(part))
        for (const auto& entry : own->lWINLOSE)
            if (Player_05* player = Player_05::FindBySerial(entry.stUSER.nSERIAL)) {
                player->total->NumberSetImageRolling(entry.stRESULTTOTAL, 0.0, 0.0);
                player->UserMoneySet(entry.stHAVEMONEY, 0.0, 0);
            }
}

auto Showdown_05::TimesOf(const R_36_RESULTPART& part) -> Times {
    // Without entries there are no times to store, so fixed ones are used.
    if (part.lWINLOSE.empty()) return {1, 1, 1, 0.5f};
    const auto& first = part.lWINLOSE.front();
    partTimes_.Store(first.lANITIME);
    const float view = partTimes_.Get(EM_TIME::JOKBO_VIEW);
    const bool high = std::ranges::any_of(
        first.lWINLOSE, [](const auto& entry) { return entry.nJOKBO >= kHighFrom && entry.nJOKBO <= kHighTo; });
    // A high nJOKBO stretches `view` but not `label`. With a view of 1 s and an opening time of
    // 0.5 s, Late() grows from 1 s to 2.5 s.
    return {high ? 4 * view : view, view, partTimes_.Get(EM_TIME::MONEY_MOVE), partTimes_.Get(EM_TIME::CARD_OPEN)};
}

// If the player entered the room during the showdown, the first part that arrives counts as shown, so only its outcome
// is restored.
Routine Showdown_05::ResultPart(R_36_RESULTPART part) {
    SusunState& table = Susun();
    // The exchange resets the count, so later parts take the normal way.
    if (const int shown = std::exchange(table.ReconnectResultcount, 0)) {
        // nMAUBINH alone does not mean special hands, because the parts of the three lines may have it set, too.
        const bool special = part.nMAUBINH > 0 && table.gStep < IS_RESULT_1;
        table.m_nResultNum = special ? 0 : std::min(shown, 3);
        co_return Settle(part);
    }
    UIManager_05& board = *UIManager_05::Instance;
    const GroupTimers timer(Timers_05::kResultTime);
    const Times times = TimesOf(part);
    board.bRoundstart = true;
    board.StopTimer();
    if (++table.m_nResultNum == 1) IsBingLung(part);
    const int number = table.m_nResultNum;
    if (number > kLines) co_return;
    MarkSpecials(part);
    for (const auto& player : Player_05::players) player->ShowSetOK(false);
    ReverseCard(part, timer);

    // Special hands arrive as a part of their own before the lines. bMaubinhh lets their show run
    // once, so that a line with nMAUBINH set is still treated as a line.
    if (part.nMAUBINH > 0 && number == 1 && !table.bMaubinhh) {
        table.bMaubinhh = true;
        co_await IsMaunbin(part, timer, times);
        co_await Delay(timer(4.5f));
        MoveMoneyMaubin(part, timer, times);
        MoveBalances(part, timer, times);
        table.m_nResultNum = 0;  // the three lines are still to come
        co_return;
    }
    // With a failed own hand the banner is left out and gStep stays as it is.
    if (!Player_05::players[0]->IsFailed) {
        constexpr std::array kSteps{IS_RESULT_1, IS_RESULT_2, IS_RESULT_3};
        table.gStep = kSteps[number - 1];
        Announce(SOUNDIDX_05::GS_ROUND);
        board.ShowBanner("T_ROUND_" + std::to_string(number), "Round2");
    }
    // Holders of special hands do not compare lines, so 0 leaves theirs without a highlight.
    for (const auto& player : Player_05::players)
        if (player->IsPlay) player->ShowLine(player->m_bMaubinh ? 0 : number);
    if (part.nSTEPTIME > 0) Start(PutLineBack(timer, static_cast<float>(part.nSTEPTIME) * 0.001f));
    EnableJokbo(part, timer, times);
    // EnableJokbo and MoveMoney need the player's own entry. For someone who joined midway, the
    // winners are therefore taken from the entries of all users.
    if (table.bMiddleJoin)
        for (const auto& info : part.lWINLOSE)
            for (const auto& entry : info.lWINLOSE)
                if (Player_05* winner = Player_05::FindBySerial(entry.stUSER.nSERIAL);
                    winner && entry.stRESULTMONEY > 0)
                    winner->RoundWinUser(timer, times.view / 2, false);
    co_await NextFrame();
    if (!Player_05::players[0]->IsPlay || table.AllPlayerFailed) co_return;
    MoveMoney(part, timer, times);
    MoveBalances(part, timer, times);
}

// Stops highlighting the compared line after `seconds`, unless the next part has begun meanwhile.
Routine Showdown_05::PutLineBack(GroupTimers timer, float seconds) {
    const int number = Susun().m_nResultNum;
    co_await Delay(timer(seconds));
    if (number != Susun().m_nResultNum) co_return;
    Announce(SOUNDIDX_05::GS_CARD_RESTORE);
    for (const auto& player : Player_05::players) player->ShowLine(0);
}

// Marks failed hands and finds out whether all of them failed, in which case ResultPart moves no
// money. An empty lWINLOSE does not count as all failed, while an entry without a seated player
// still counts.
void Showdown_05::IsBingLung(const R_36_RESULTPART& part) {
    bool all = !part.lWINLOSE.empty();
    for (const auto& info : part.lWINLOSE)
        for (const auto& entry : info.lWINLOSE) {
            Player_05* player = Player_05::FindBySerial(entry.stUSER.nSERIAL);
            if (entry.nSETFAILED == 1 && player) player->UserBingLung();
            all = all && entry.nSETFAILED == 1;
        }
    Susun().AllPlayerFailed = all;
}

// Only sets the mark and does not clear it, so it lasts through the following lines, where
// ResultPart and MoveMoney read it.
void Showdown_05::MarkSpecials(const R_36_RESULTPART& part) {
    for (const auto& info : part.lWINLOSE)
        if (Player_05* holder = Player_05::FindBySerial(info.stUSER.nSERIAL); holder && info.nMAUBINH > 0)
            holder->m_bMaubinh = true;
}

void Showdown_05::ReverseCard(const R_36_RESULTPART& part, const GroupTimers& timer) {
    constexpr float kHalf = 0.2f;
    for (const st36_RESULTCARD& shown : part.lCARDS) {
        const Player_05* player = Player_05::FindBySerial(shown.stUSER.nSERIAL);
        if (!player || player->IsMe()) continue;
        for (int i = 0; i < static_cast<int>(shown.lCARDS.size()); ++i) {
            const int slot = ResultSlot(Susun().m_nResultNum, shown, i), card = CardOf(shown.lCARDS[i]);
            if (slot < 0 || !InDeck(card)) continue;
            Card_05& turned = CardManager_05::Instance->At(player->Pos(), slot);
            // Only face-down cards turn, so a card that the server sends again in a later part
            // stays as it is.
            if (turned.nCardValue == kFaceDown) turned.Turn(CardManager_05::Faced(card), timer(kHalf), timer(kHalf));
        }
    }
}

void Showdown_05::EnableJokbo(const R_36_RESULTPART& part, const GroupTimers& timer, const Times& times) {
    const auto* own = OwnInfo(part);
    if (!own) return;
    for (const auto& entry : own->lWINLOSE) {
        Player_05* player = Player_05::FindBySerial(entry.stUSER.nSERIAL);
        if (!player || player->IsFailed || entry.nMAUBINH > 0) continue;
        player->label->Show(entry.nJOKBO, entry.nMULTI, timer, times.label / 4, 3.5f);
        if (player->IsMe()) SayHand(entry.nWINLOSE, entry.nJOKBO, Susun().m_nResultNum);
    }
}

Routine Showdown_05::IsMaunbin(R_36_RESULTPART part, GroupTimers timer, Times times) {
    Susun().gStep = IS_MAUBINH;
    for (const auto& info : part.lWINLOSE)
        for (const auto& entry : info.lWINLOSE) {
            Player_05* holder = Player_05::FindBySerial(entry.stUSER.nSERIAL);
            // A holder can be listed under other users too. Taking just the entry under their own
            // info shows each special hand once.
            if (!holder || entry.nMAUBINH != 1 || entry.stUSER.nSERIAL != info.stUSER.nSERIAL) continue;
            if (holder->IsMe()) SayHand(entry.nWINLOSE, entry.nJOKBO, 1);
            holder->PartnerMaubinEffCreat();
            holder->label->Show(entry.nJOKBO, entry.nMULTI, timer, times.label / 4, 0);
            holder->RoundWinUser(timer, times.label, true);
            // Holders follow one another: with an opening time of 0.5 s, the third one starts
            // after 1 s.
            co_await Delay(timer(times.open));
        }
}

// Everybody who pays for a special hand pays at the same time.
void Showdown_05::MoveMoneyMaubin(const R_36_RESULTPART& part, const GroupTimers& timer, const Times& times) {
    for (const auto& info : part.lWINLOSE) {
        Player_05* holder = Player_05::FindBySerial(info.stUSER.nSERIAL);
        if (!holder || info.nMAUBINH <= 0) continue;
        for (const auto& entry : info.lWINLOSE) {
            Player_05* player = Player_05::FindBySerial(entry.stUSER.nSERIAL);
            if (!player) continue;
            // Holders of special hands do not pay each other here.
            const bool pays = player != holder && entry.nMAUBINH == 0;
            player->total->NumberSetImageRolling(entry.stRESULTTOTAL, timer(0), timer(pays ? 0.5f : 1.5f));
            if (pays) FlyCoins(*player, *holder, CoinCount(99), 1, times.move);
        }
    }
}

void Showdown_05::MoveBalances(const R_36_RESULTPART& part, const GroupTimers& timer, const Times& times) {
    if (const auto* own = OwnInfo(part))
        for (const auto& entry : own->lWINLOSE)
            if (Player_05* player = Player_05::FindBySerial(entry.stUSER.nSERIAL))
                player->UserMoneySet(entry.stHAVEMONEY, timer(times.Late()), times.move);
}

// Shows what the line brought the player, and what each other player won from them or lost to them.
void Showdown_05::MoveMoney(const R_36_RESULTPART& part, const GroupTimers& timer, const Times& times) {
    const SusunState& table = Susun();
    const auto* own = OwnInfo(part);
    if (!own) return;
    Player_05& me = *Player_05::players[0];
    // Found in a loop of its own, because the player's entry may come after those of the losers
    // whose coins depend on it.
    int ownMulti = 0;
    for (const auto& entry : own->lWINLOSE)
        if (entry.stUSER.nSERIAL == table.nMySerial) ownMulti = entry.nMULTI;
    for (const auto& entry : own->lWINLOSE) {
        Player_05* player = Player_05::FindBySerial(entry.stUSER.nSERIAL);
        if (!player || player->m_bMaubinh) continue;
        const int64_t total = entry.stRESULTTOTAL, fromMe = entry.stRESULTMONEY;
        // The server sends the player's running total, so the line's share is the difference: 500
        // after a LastMoney of 300 adds 200. For others, a positive amount is what they won from
        // the player.
        const int64_t money = player->IsMe() ? total - player->total->LastMoney : fromMe;
        const auto word = player->IsMe() ? kLineNames[table.m_nResultNum - 1]
                          : money > 0    ? GAMELTEXTUIIDX::T_FROMYOU
                                         : GAMELTEXTUIIDX::T_TOYOU;
        player->total->Add(money, TextOf(word), total, timer(times.Late()), timer(times.move));
        if (money > 0) player->RoundWinUser(timer, times.view / 2, false);
        // The multiplier of the winning side sets the number of coins.
        if (!player->IsMe() && money < 0) FlyCoins(*player, me, CoinCount(ownMulti), 1, times.move);
        if (!player->IsMe() && money > 0) FlyCoins(me, *player, CoinCount(entry.nMULTI), 1, times.move);
        if (entry.nWINLOSE == static_cast<int>(emRESULT_05::R_LOSE))
            player->DimLine(table.m_nResultNum, timer, times.open, times.view / 2);
    }
    Start(RollingSound(SOUNDIDX_05::GS_ROLLINGMONEY, timer, times.Late()));
}

// The parameters are values, because the routine goes on after its caller has returned.
Routine Showdown_05::RollingSound(SOUNDIDX_05 sound, GroupTimers timer, float wait) {
    co_await Delay(timer(wait));
    Announce(sound);
}

void Showdown_05::Result(const R_36_RESULT& result) {
    SusunState& table = Susun();
    table.gStep = GAME_STEP_05{result.nSTEP};
    if (!result.lUSER.empty()) resultTimes_.Store(result.lUSER.front().lANITIME);
    const float view = resultTimes_.Get(EM_TIME::JOKBO_VIEW);
    UIManager_05::Instance->ShowBanner("T_RESULT", "Round1");
    for (const auto& player : Player_05::players) player->ShowLine(0);
    // Starting at 1 means that nobody is the top winner if no one gained anything. With 500, 500
    // and -1000, both winners are celebrated.
    int64_t most = 1;
    for (const st36_RESULT_DATA& user : result.lUSER) most = std::max(most, int64_t{user.stRESULTMONEY});
    for (const st36_RESULT_DATA& user : result.lUSER) {
        Player_05* player = Player_05::FindBySerial(user.stUSER.nSERIAL);
        if (!player) continue;
        const int64_t money = user.stRESULTMONEY;
        if (player->IsMe()) {
            // A result of zero counts as a win here. The plain line and its numbered variants are
            // equally likely candidates for the draw.
            const int line = Random(money < 0 ? 2 : 5);
            Announce(money < 0 ? SOUNDIDX_05::GS_LOSE : SOUNDIDX_05::GS_WIN);
            Announce(VoiceLine_05{(money < 0 ? "LOSE" : "WIN") + (line ? std::to_string(line) : ""), player->nSex});
        }
        if (money > 0) player->GameWinUser(view * 1.5f);
        // The celebration lasts at least 2 s: a view of 0.5 s would give just 1.25 s.
        if (money == most) player->Win(0, 0, std::max(view * 2.5f, 2.f), player->Cards());
        player->AllKillEffAplahClear(0, view / 2);
        player->label->Clear();
        player->total->NumberSetImageRolling(money, 0.0, view);
        player->UserMoneySet(user.stHAVEMONEY, view * 1.5f, 1);
    }
}
