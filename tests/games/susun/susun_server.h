/*
 * Plays the server's part for an open Susun table by building messages and passing them straight
 * to the table's handlers, without a connection. The table has to be opened and started first,
 * because the other helpers read the number of players and the own serial from it. A hand then
 * goes from sitting down and dealing to arranging and revealing. The showdown part is only built
 * here, and the caller has to send it.
 */
#pragma once
#include "core/state/global_infos.h"
#include "engine/input/driver.h"
#include "games/susun/flow/game_main.h"
#include "games/susun/table_scene.h"
#include "games/table/scene_parts.h"
#include "tests/games/susun/susun_deck.h"

// What the server says to the Susun table that is open. The players' numbers there are 0, the own one, to 3.
namespace SusunServer {

template <class Message>
void Tell(const Message& message) {
    // The handler gets the message as bytes, as it would from a connection, so reading and writing
    // the packet are tested as well.
    ByteBuffer body;
    message.get(body);
    GameMain_05::Instance->m_evtFuncDic.at(static_cast<int>(Message::id))(body);
}

constexpr const char* kNames[] = {"Ana", "Budi", "Citra", "Dewi"};
constexpr const char* kHands[] = {"KS QS JS 10S 9S 7D 7C 5D 5C 3C AC AH 2C", "8D 8C 8H KD KC 6D 7H 8S 9D 10C 2D 2H JC",
                                  "QD QC QH 4D 4C 3D 3H JD JH 6S AD 9C 6H", "AS KH 9H 4H 2S 10D 10H 5S 3S 6C QH 7S 5H"};

inline List<st36_BCARD> Wire(const std::vector<int>& cards) {
    List<st36_BCARD> all;
    for (const int card : cards) all.push_back(BoardCard(card));
    return all;
}

// Below a root. It may be told something once it has started.
inline void Open(Object* root, int players = 4, int own = 0) {
    cGlobalInfos::SetGameCode("36");
    cGlobalInfos::SetIntoRoomInfo(R_36_INTOROOMOK{.nMAXUSER = players, .nSERIAL = own, .stANTE = 10'000});
    AddSusunTable(TableMiddle(root));
}

inline void Sit() {
    R_36_CHAIRSTATE chairs;
    for (int serial = 0; serial < Susun().nMaxPeople; ++serial) {
        auto& chair = chairs.lCHAIRS.emplace_back();
        chair.stUSER = {serial, kNames[serial]};
        chair.nSEX = serial != 1;
        chair.nSTATE = USERSTATE::US_SIT;
        chair.stHAVEMONEY = {1'234'500 * (serial + 1), serial % 2 ? -45'000 : 120'000};
    }
    Tell(chairs);
}

// Answers, so that the table waits that long without losing its server.
inline void Rest(Driver& driver, double seconds) {
    Tell(R_PING<36>{});
    driver.Run(seconds);
}

inline void Step(GAME_STEP_05 step) { Tell(R_36_GAMESTEP{.nSTEP = step}); }

// Only the own seat gets real cards. The others get 13 blank ones, so the table can't know their
// hands before the showdown.
inline void Deal(const char* own = kHands[0]) {
    R_36_DIVIDE deal{.nSTEP = GAME_STEP_05::IS_DIVIDE};
    for (int serial = 0; serial < Susun().nMaxPeople; ++serial)
        deal.lUSERS.push_back({.stUSER = {serial, ""},
                               .lCARDS = serial == Susun().nMySerial ? Wire(Deck(own)) : List<st36_BCARD>(kSlots)});
    Tell(deal);
}

inline void Make(int ms = 40'000) {
    Tell(R_36_MODSTART{.nSTEP = GAME_STEP_05::IS_MAKE, .nTIME = ms});
    Step(GAME_STEP_05::IS_MAKE_WAIT);
}

// Sends back the order on the table at this moment, including swaps made since the deal.
inline void Reveal() { Tell(R_36_CARDINFO{.lCARD = Wire(CardManager_05::Instance->Own())}); }

// Part 1 to 3 of the showdown. `levels` and `wins` by player: the grade of his hand, and what he wins from the own one.
inline R_36_RESULTPART Part(int part, std::array<int, 4> levels, std::array<int, 4> multis, std::array<int, 4> wins) {
    R_36_RESULTPART told{.nSTEP = GAME_STEP_05::IS_RESULT_1, .nSTEPTIME = 6000};
    const int players = Susun().nMaxPeople;
    for (int serial = 0; serial < players; ++serial) {
        const auto cards = Deck(kHands[serial]);
        // Part 3 starts at card 10 and ends at 13 instead of 15, because the front line has three
        // cards.
        const int from = 5 * (part - 1);
        told.lCARDS.push_back({.stUSER = {serial, ""},
                               .lCARDS = Wire({cards.begin() + from, cards.begin() + std::min(from + 5, kSlots)})});
        auto& info = told.lWINLOSE.emplace_back();
        info.stUSER = {serial, ""};
        info.lANITIME = {{EM_TIME::JOKBO_VIEW, 2000}, {EM_TIME::MONEY_MOVE, 1000}, {EM_TIME::CARD_OPEN, 500}};
        // Every player's entry gets the same row, seen from the own seat. The total is the win
        // times the part, so 500 in part 3 gives 1500, as if each line had brought the same.
        for (int other = 0; other < players; ++other)
            info.lWINLOSE.push_back({.stUSER = {other, ""},
                                     .nWINLOSE = wins[other] > 0   ? 2
                                                 : wins[other] < 0 ? 3
                                                                   : 1,
                                     .nJOKBO = levels[other],
                                     .nMULTI = multis[other],
                                     .stRESULTMONEY = wins[other],
                                     .stRESULTTOTAL = wins[other] * part,
                                     .stHAVEMONEY = {1'000'000 + wins[other], wins[other]}});
    }
    return told;
}

}  // namespace SusunServer
