#include "engine/window.h"
#include "engine/world.h"
#include "games/zivized/cards/play_show.h"
#include "games/zivized/seats/player.h"
#include "tests/zivized_deck.h"
#include "tools/looks/looks.h"
#include "ui/anim/action_emoticon.h"
#include "ui/anim/ruvo.h"

namespace {

struct Cloth : View {
    void Build() override {
        object->Add<Panel>();
        Photo({}, {1280, 720}, "Textures/TABLE_41");
    }
};

CHAIR<40> Chair(int seat) {
    constexpr const char* kNames[]{"Ana", "Wilhelmina_of_the_Hills", "Budi", "Siti Rahmawati"};
    constexpr int kHundredMillions[]{0, 98'765, 1, 0}, kRest[]{1'250, 43'210'000, 23'456'700, 0};
    CHAIR<40> chair;
    chair.stUSER.nSERIAL = seat;
    chair.stUSER.szID = kNames[seat];
    chair.nSEX = seat % 2;
    chair.stHAVEMONEY.stHAVEMONEY.nHI = kHundredMillions[seat];
    chair.stHAVEMONEY.stHAVEMONEY.nLO = kRest[seat];
    return chair;
}

// A table with players who have just come, and with the cards of the hand.
void Seat(Driver& driver, USERSTATE_01 state, bool dealt, bool duel = false) {
    Object* root = World::Find("UI Root");
    ADD(Cloth, root);
    Object* table = Object::Make("table", root);
    table->Add<RuvoCoroutines>();
    table->Add<AcEmoCol>();
    auto* manager = table->Add<CardManager_01>();
    table->Add<PlayShow_01>();
    manager->table.CheckDuel = duel;
    manager->table.gStep = GAME_STEP_ZIVIZED::IS_REG;
    for (int seat = 0; seat < PositionManager_01::kSeats; ++seat) {
        auto* player = Object::Make("Player_01", root)->Add<Player_01>(seat);
        if (duel && seat % 2) {
            player->object->SetActive(false);
            continue;
        }
        player->TakeSeat(Chair(seat));
        player->PlayerStateSetting(static_cast<int>(state));
        player->MoveUserPanel(true);
        if (!dealt) continue;
        for (const CardFace& face : seat ? CardList(13) : Deal("3D 4S 4H 5C 6D 7H 7S 9C 11D 12S 13H 1S 2C"))
            player->Hand().add_card(face, true, 13);
        player->SetCardNumAlpha(true, 0.3f);
    }
    driver.Run(2);
}
Player_01& At(int seat) { return *Player_01::players[seat]; }

void Waiting(Driver& driver) {
    Seat(driver, USERSTATE_01::US_SIT, false);
    for (int seat = 0; seat < 4; ++seat) At(seat).BookingOnOff(seat % 2 == 0);
    At(3).MoveUserPanel(false);
}

void Turn(Driver& driver) {
    Seat(driver, USERSTATE_01::US_PLAY, true);
    for (int seat = 0; seat < 4; ++seat) At(seat).set_Stage(PSTEP_01::REG_TURN, seat % 2 ? 20'000 : 5'500);
}

void Passed(Driver& driver) {
    Seat(driver, USERSTATE_01::US_PLAY, true);
    for (int seat = 0; seat < 4; ++seat) {
        At(seat).set_PassMark(true);
        At(seat).BookingOnOff(true);
    }
}

void Results(Driver& driver) {
    Seat(driver, USERSTATE_01::US_PLAY, true);
    for (int seat = 0; seat < 4; ++seat) {
        constexpr int kWon[]{-250, 1'234'567'89, -75, -99'999'999};
        At(seat).SetCardNumAlpha(false, 0.1f);
        At(seat).set13Penalty(0);
        zivized::RESULT result;
        result.stUSER = Chair(seat).stUSER;
        result.stHAVEMONEY = Chair(seat).stHAVEMONEY;
        result.stRESULTMONEY.nLO = kWon[seat];
        At(seat).set_Result(result, 0, 0.3f);
    }
}

void Duel(Driver& driver) {
    Seat(driver, USERSTATE_01::US_PLAY, true, true);
    At(0).set_Stage(PSTEP_01::REG_TURN, 20'000);
    At(2).set_PassMark(true);
}

void Emoticons(Driver& driver) {
    Seat(driver, USERSTATE_01::US_PLAY, true);
    At(0).EmoticonOn(3);
    At(1).EmoticonOn(14);
    At(2).EffEmoticonOn(3, 1);
    At(3).EffEmoticonOn(0, 10);
}

void Jackpot(Driver& driver) {
    Seat(driver, USERSTATE_01::US_PLAY, true);
    Object* plate = Object::Make("plate", World::Find("UI Root"), {500, 300});
    At(0).PlayerJackpot(2, plate, {}, {});     // its lights
    At(2).PlayerJackpot(0.5f, plate, {}, {});  // on its way
    driver.Run(1.3);
}

const Looks seats{{"zivized_seats_waiting", Waiting, 1},  {"zivized_seats_turn", Turn, 2},
                  {"zivized_seats_passed", Passed, 1},    {"zivized_seats_results", Results, 1},
                  {"zivized_seats_duel", Duel, 4},        {"zivized_seats_emoticons", Emoticons, 1.3},
                  {"zivized_seats_thrown", Emoticons, 3}, {"zivized_seats_jackpot", Jackpot, 0.1}};

}  // namespace
