#include "engine/scene/world.h"
#include "tests/games/susun/susun_server.h"
#include "tools/looks/looks.h"

// A hand of Susun at each of its steps, as the server tells of them.
namespace {

using enum GAME_STEP_05;
using namespace SusunServer;

template <int players = 4>
void Seated(Driver& driver) {
    Open(World::Find("UI Root"), players);
    driver.Frames(2);
    Sit();
    driver.Run(1);
}

void Dealing(Driver& driver) {
    Seated(driver);
    Deal();
}

template <int players = 4>
void Making(Driver& driver) {
    Seated<players>(driver);
    Deal("8D 8C AD KC QH 8H KS AC KD JH AH 10S 3C");
    driver.Run(3.5);
    Make();
    Tell(R_36_SETJOKBO{.stUSER = {1, ""}});
}

void Dragon(Driver& driver) {
    Seated(driver);
    Deal("KD QH 2C 3H JS 4S 5D 6C AD 7H 8S 9D 10C");
    driver.Run(3.5);
    Make(8000);
}

template <int players = 4>
void Revealed(Driver& driver) {
    Seated<players>(driver);
    Deal();
    driver.Run(3.5);
    Make();
    driver.Run(0.5);
    Reveal();
    driver.Run(1);
}

template <int players = 4>
void Back(Driver& driver) {
    Revealed<players>(driver);
    Tell(Part(1, {109, 107, 7, 5}, {5, 2, 1, 1}, {60'000, -20'000, -20'000, -20'000}));
}

void Front(Driver& driver) {
    Back(driver);
    Rest(driver, 5);
    Tell(Part(2, {2, 4, 2, 1}, {1, 1, 1, 1}, {-10'000, 10'000, 0, -5'000}));
    Rest(driver, 5);
    Tell(Part(3, {1, 1, 0, 0}, {1, 1, 1, 1}, {30'000, -10'000, -10'000, -10'000}));
}

void Foul(Driver& driver) {
    Revealed(driver);
    auto part = Part(1, {109, 107, 7, 5}, {5, 2, 1, 1}, {40'000, -20'000, 0, -20'000});
    for (auto& info : part.lWINLOSE) info.lWINLOSE[2].nSETFAILED = info.lWINLOSE[0].nSETFAILED = 1;
    Tell(part);
}

void Special(Driver& driver) {
    Revealed(driver);
    auto part = Part(1, {0, 14, 0, 0}, {1, 13, 1, 1}, {-130'000, 390'000, -130'000, -130'000});
    part.nMAUBINH = part.lWINLOSE[1].nMAUBINH = 1;
    part.lCARDS = {{.stUSER = {1, ""}, .lCARDS = Wire(Deck("AD 2C 3H 4S 5D 6C 7H 8S 9D 10C JH QS KD"))}};
    for (auto& info : part.lWINLOSE) info.lWINLOSE[1].nMAUBINH = 1;
    Tell(part);
}

void Scoop(Driver& driver) {
    Front(driver);
    Rest(driver, 5);
    R_36_RESULTALLKILL scoops{.nSTEP = IS_RESULT_ALLKILL};
    auto& own = scoops.lUSER.emplace_back();
    own.lANITIME = {{EM_TIME::JOKBO_VIEW, 1000}, {EM_TIME::MONEY_MOVE, 1000}};
    own.lKILL = {{.stUSER = {2, ""}, .stKILLMONEY = -30'000}, {.stUSER = {3, ""}, .stKILLMONEY = -45'000}};
    Tell(scoops);
}

template <int winner>
void Total(Driver& driver) {
    Front(driver);
    Rest(driver, 5);
    R_36_RESULT result{.nSTEP = IS_RESULT_TOTAL};
    for (int serial = 0; serial < 4; ++serial) {
        auto& user = result.lUSER.emplace_back();
        user.stUSER = {serial, ""};
        user.lANITIME = {{EM_TIME::JOKBO_VIEW, 1000}};
        user.stRESULTMONEY = serial == winner ? 150'000 : -50'000;
        user.stHAVEMONEY = {2'000'000, user.stRESULTMONEY};
    }
    Tell(result);
}

void Watching(Driver& driver) {
    Seated(driver);
    R_36_GAMESTATE state{.nSTEP = IS_MAKE_WAIT, .nTIME = 20'000};
    for (int serial = 1; serial < 4; ++serial)
        state.lUSERSTATE.push_back({.stUSER = {serial, ""}, .nSET = serial == 2, .lCARDS = List<st36_BCARD>(kSlots)});
    Tell(state);
}

void Tournament(Driver& driver) {
    Seated(driver);
    Tell(R_DMROOMINFO<36>{.nROUNDNUM = 2, .stANTE = 50'000, .stSTARTBUYIN = 1'000'000});
    Tell(R_DMREADY<36>{.nISSHOW = 1, .nREMAINSEC = 15'000});
}

void Jackpot(Driver& driver) {
    Revealed(driver);
    Tell(R_JACKPOTOPEN<36>{.stMONEY = 5'000'000, .nTO_POS = 1, .lANITIME = {{EM_TIME::JACKPOTOPEN_TIME, 0}}});
    driver.Run(0.5);
    Tell(Part(1, {109, 107, 7, 5}, {5, 2, 1, 1}, {60'000, -20'000, -20'000, -20'000}));
}

void SoundWindow(Driver& driver) {
    Seated(driver);
    driver.Tap("menuBtn");
    driver.Run(0.5);
    driver.Tap("btnMute");
}

void Menu(Driver& driver) {
    Making(driver);
    driver.Tap("menuBtn");
}

const Looks susun{{"susun_seated", Seated<4>, 1},
                  {"susun_deal", Dealing, 0.7},
                  {"susun_make", Making<4>, 1, true},
                  {"susun_make_2", Making<2>, 1},
                  {"susun_make_3", Making<3>, 1},
                  {"susun_dragon", Dragon, 3},
                  {"susun_back", Back<4>, 1.2},
                  {"susun_back_later", Back<4>, 2.6},
                  {"susun_back_2", Back<2>, 2},
                  {"susun_front", Front, 2.4, true},
                  {"susun_foul", Foul, 2},
                  {"susun_special", Special, 2.5},
                  {"susun_scoop", Scoop, 1.5},
                  {"susun_total", Total<0>, 0.6},
                  {"susun_winner", Total<0>, 2.2, true},
                  {"susun_winner_other", Total<1>, 2.2},
                  {"susun_menu", Menu, 0.6},
                  {"susun_sound", SoundWindow, 0.5},
                  {"susun_tournament", Tournament, 1.5},
                  {"susun_jackpot", Jackpot, 1.1},
                  {"susun_watching", Watching, 1}};

}  // namespace
