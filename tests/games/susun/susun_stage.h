#pragma once
#include "engine/input/driver.h"
#include "games/susun/flow/game_main.h"
#include "games/susun/table_scene.h"
#include "games/table/scene_parts.h"
#include "server/rooms/susun_showdown.h"
#include "tests/games/susun/susun_deck.h"
#include "tests/games/tell.h"

// Opens the Susun table, and sends it what a server would.
namespace SusunServer {

constexpr const char* kNames[] = {"Ana", "Budi", "Citra", "Dewi"};
// The arranged hands of all seats. The last one loses every line to all others.
constexpr const char* kHands[] = {"KS QS JS 10S 9S 7D 7C 5D 5C 3C AC AH 2C", "8D 8C 8H KD KC 6D 7H 8S 9D 10C 2D 2H JC",
                                  "QD QC QH 4D 4C 3D 3H JD JH 6S AD 9C 6H", "10D 10H 5S 5H KH 4S 4H AS 9H 7S 6C 3S 2S"};

// Opens the table below `root`. It is ready for messages only after its first frame.
inline void Open(Object* root, int players = 4, int own = 0) {
    cGlobalInfos::SetGameCode("36");
    cGlobalInfos::SetIntoRoomInfo(R_36_INTOROOMOK{.nMAXUSER = players, .nSERIAL = own, .stANTE = 10'000});
    AddSusunTable(TableMiddle(root));
}

inline stUSERMONEY MoneyOf(int serial) { return {1'234'500 * (serial + 1), serial % 2 ? -45'000 : 120'000}; }

inline void Sit() {
    R_36_CHAIRSTATE chairs;
    for (int serial = 0; serial < Susun().nMaxPeople; ++serial) {
        auto& chair = chairs.lCHAIRS.emplace_back();
        chair.stUSER = {serial, kNames[serial]};
        chair.nSEX = serial != 1;
        chair.nSTATE = USERSTATE::US_SIT;
        chair.stHAVEMONEY = MoneyOf(serial);
    }
    Tell(chairs);
}

// Answers a ping first, otherwise the table might take its server for lost.
inline void Rest(Driver& driver, double seconds) {
    Tell(R_PING<36>{});
    driver.Run(seconds);
}

inline void Step(GAME_STEP_05 step) { Tell(R_36_GAMESTEP{.nSTEP = step}); }

inline void Deal(const std::vector<int>& own) {
    R_36_DIVIDE deal{.nSTEP = GAME_STEP_05::IS_DIVIDE};
    for (int serial = 0; serial < Susun().nMaxPeople; ++serial)
        deal.lUSERS.push_back({.stUSER = {serial, ""},
                               .lCARDS = serial == Susun().nMySerial ? BoardCards(own) : List<st36_BCARD>(kSlots)});
    Tell(deal);
}
inline void Deal(const char* own = kHands[0]) { Deal(Deck(own)); }

inline void Make(int ms = 40'000) {
    Tell(R_36_MODSTART{.nSTEP = GAME_STEP_05::IS_MAKE, .nTIME = ms});
    Step(GAME_STEP_05::IS_MAKE_WAIT);
}

inline void Reveal() { Tell(R_36_CARDINFO{.lCARD = BoardCards(CardManager_05::Instance->Own())}); }

// A hand with arranged cards, and its showdown.
struct Compared {
    explicit Compared(std::vector<std::vector<int>> hands)
        : hand(std::move(hands)), showdown(hand, Players(), 10'000) {}
    Compared() : Compared(Usual()) {}
    Compared(const Compared&) = delete;

    SusunHand hand;
    SusunShowdown showdown;

    static std::vector<std::vector<int>> Usual() {
        std::vector<std::vector<int>> hands;
        for (int serial = 0; serial < Susun().nMaxPeople; ++serial) hands.push_back(Deck(kHands[serial]));
        return hands;
    }

private:
    static std::vector<SusunShowdown::Player> Players() {
        std::vector<SusunShowdown::Player> players;
        for (int serial = 0; serial < Susun().nMaxPeople; ++serial) {
            const stUSERMONEY money = MoneyOf(serial);
            players.push_back({{serial, kNames[serial]}, money.stHAVEMONEY, money.stGAPMONEY});
        }
        return players;
    }
};

}  // namespace SusunServer
