/*
 * Sets up the seats of a four-place card table in fixed situations, such as waiting, on turn,
 * passed, in a duel or with rank marks, and lists them by name in a Looks table. Every scene but
 * Results starts with Seat, which builds the cloth, the table and the players straight from
 * made-up chairs and runs the driver; the scene then changes single players through At. Results
 * works through Server instead and feeds in a result message. The scenes share the players through
 * the static Player_01::players, so a table has to stand before At is used.
 */
#include "engine/device/window.h"
#include "engine/scene/world.h"
#include "games/climbing/seats/rank_mark.h"
#include "games/climbing/seats/score.h"
#include "games/table/layers.h"
#include "games/zivized/cards/card_manager.h"
#include "games/zivized/seats/player.h"
#include "tests/games/zivized/zivized_deck.h"
#include "tests/games/zivized/zivized_stage.h"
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

// Fills a chair from parallel arrays of four, so seat must be 0 to 3. Money is split in two: nHI
// counts hundred millions and nLO holds the rest. Seat 1 has 98,765 and 43,210,000, which makes
// 9,876,543,210,000, and seat 2 has 1 and 23,456,700, which makes 123,456,700. Seat 3 has no
// money, and seat 1 has a long name.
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

// A table with its players. If `dealt`, they hold cards.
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
        // In a duel the players at seats 1 and 3 are still created, but they are switched off and
        // skipped before TakeSeat, so they get no chair, state or cards.
        if (duel && seat % 2) {
            player->object->SetActive(false);
            continue;
        }
        player->TakeSeat(Chair(seat));
        player->PlayerStateSetting(static_cast<int>(state));
        player->MoveUserPanel(true);
        if (!dealt) continue;
        // Seat 0 gets thirteen named cards; the other seats get what CardList(13) returns.
        for (const CardFace& face : seat ? CardList(13) : Deal("3D 4S 4H 5C 6D 7H 7S 9C 11D 12S 13H 1S 2C"))
            player->Hand().add_card(face, true, 13);
        player->SetCardNumAlpha(true, 0.3f);
    }
    driver.Run(2);
}
// Dereferences the entry without a check, so it may be called only after the players have been
// created.
Player_01& At(int seat) { return *Player_01::players[seat]; }

void Waiting(Driver& driver) {
    Seat(driver, USERSTATE_01::US_SIT, false);
    for (int seat = 0; seat < 4; ++seat) At(seat).BookingOnOff(seat % 2 == 0);
    // Seat 3 took its chair in Seat and drops to US_NONE only now, while the other three stay at
    // US_SIT.
    At(3).PlayerStateSetting(static_cast<int>(USERSTATE_01::US_NONE));
}

void Turn(Driver& driver) {
    Seat(driver, USERSTATE_01::US_PLAY, true);
    // All four seats are on turn at once, so one look shows both values: 5'500 at seats 0 and 2,
    // 20'000 at seats 1 and 3.
    for (int seat = 0; seat < 4; ++seat) At(seat).set_Stage(PSTEP_01::REG_TURN, seat % 2 ? 20'000 : 5'500);
}

void Passed(Driver& driver) {
    Seat(driver, USERSTATE_01::US_PLAY, true);
    for (int seat = 0; seat < 4; ++seat) {
        At(seat).set_PassMark(true);
        At(seat).BookingOnOff(true);
    }
}

// The results of a hand, at a complete table.
void Results(Driver& driver) {
    Server::Open(World::Find("UI Root"), "41");
    driver.Frames(2);
    Server::Sit();
    Server::Deal("3D 3H 4S 5D 6D 7D 8D 9D JH JS KC 1D 2S");
    driver.Run(5);
    Server::Tell<zivized::R_RESULT>([](auto& message) {
        message.nSTEP = static_cast<int>(GAME_STEP_ZIVIZED::IS_RESULT);
        message.lANITIME = {{0, 0}, {1, 600}, {2, 500}};
        constexpr int kWon[]{-250, 123'456'700, -75, -99'999'900};
        for (int serial = 0; serial < 4; ++serial) {
            // The reference is taken anew in each pass because the next emplace_back may move the
            // list's elements. Serial 1 has rank 1 and gains 123,456,700; serial 0 has rank 2,
            // loses 250 and is the one without a penalty entry.
            auto& result = message.lUSER.emplace_back();
            result.stUSER.nSERIAL = serial;
            result.nRANK = std::array{2, 1, 3, 4}[serial];
            result.stRESULTMONEY.nLO = kWon[serial];
            result.stHAVEMONEY.stHAVEMONEY.nLO = 99'999'900;
            using enum PENALTY_TYPE_ZIVIZED;
            if (serial == 1) result.lPENALTY = {{MISSION_SUCCESS, 2}};
            if (serial == 2) result.lPENALTY = {{PENALTY_NO2_S, 2}, {PENALTY_NO2_H, 2}};
            if (serial == 3) result.lPENALTY = {{PENALTY_NOREG, 3}, {PENALTY_NO2_D, 2}};
        }
    });
    for (int seat = 0; seat < 4; ++seat) At(seat).set13Penalty(0);
}

void Duel(Driver& driver) {
    Seat(driver, USERSTATE_01::US_PLAY, true, true);
    // Only seats 0 and 2 are touched here, since Seat has switched off the other two.
    At(0).set_Stage(PSTEP_01::REG_TURN, 20'000);
    At(2).set_PassMark(true);
}

void Emoticons(Driver& driver) {
    Seat(driver, USERSTATE_01::US_PLAY, true);
    At(0).EmoticonOn(3);
    At(1).EmoticonOn(14);
    At(2).EffEmoticonOn(At(3), 1);
    At(3).EffEmoticonOn(At(0), 10);
}

void Jackpot(Driver& driver) {
    Seat(driver, USERSTATE_01::US_PLAY, true);
    Object* plate = Object::Make("plate", World::Find("UI Root"), {500, 300});
    At(0).PlayerJackpot(2, plate, {}, {});     // the lights at the seat
    At(2).PlayerJackpot(0.5f, plate, {}, {});  // a photo on its way to the plate
    driver.Run(1.3);
}

// Everything that a RankMark shows, and small scores.
void Ranks(Driver& driver) {
    Seat(driver, USERSTATE_01::US_PLAY, true);
    auto* scores = Object::Make("scores", World::Find("UI Root"))->Add<Panel>();
    scores->SetDepth(TableLayer::kMarks);
    for (int seat = 0; seat < 4; ++seat) {
        const Vec2 at = PositionManager_01::Instance->tr_TexturePos[seat]->LocalPosition();
        // The mark sits 100 to the right of the seat's place, except at seat 1, where it goes 100
        // to the left.
        auto* mark = At(seat).object->Add<RankMark>(at, Vec2{seat == 1 ? -100.f : 100.f, 84});
        mark->set_ExitBook(seat == 3);
        // Seat 2 shows the penalty in place of a rank, so the ranks on view are 1, 2 and 4.
        if (seat == 2)
            mark->Enable3Penalty(0);
        else
            mark->setRank(seat + 1, 0.4f);
        mark->PlayWinEff();
        mark->PlayWinDrop();
        // Halving the position puts each score midway between the origin of the scores panel and
        // the seat. The values are 45, 90, 135 and 180.
        Object::Make("Score", scores->object, at * 0.5f)->Add<Score_01>()->ScoreSet(45 * (seat + 1));
    }
}

// The scene functions are local to this file, so they are reached through this table. Emoticons is
// listed twice, with 1.3 and 3, to show the same scene at two points.
const Looks seats{{"zivized_seats_waiting", Waiting, 1},  {"zivized_seats_turn", Turn, 2},
                  {"zivized_seats_passed", Passed, 1},    {"zivized_seats_results", Results, 1},
                  {"zivized_seats_duel", Duel, 4},        {"zivized_seats_emoticons", Emoticons, 1.3},
                  {"zivized_seats_thrown", Emoticons, 3}, {"zivized_seats_jackpot", Jackpot, 0.1},
                  {"zivized_seats_ranks", Ranks, 1.8}};

}  // namespace
