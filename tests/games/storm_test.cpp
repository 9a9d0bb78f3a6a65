// Sends masses of random messages to tables, the main screen and the lobby. With STORM=100 in the environment it sends
// a hundred times as many.
#include <random>

#include "app/lobby/lobby_scene.h"
#include "app/main_screen/main_scene.h"
#include "core/web/www_manager.h"
#include "games/table/seat/seats.h"
#include "tests/games/any_table.h"

namespace {

// Feeds random message bodies to the handlers and checks that the scenes survive. Storm builds the
// bodies from one generator with a fixed seed, so a fresh fixture starts from the same sequence of
// picks. The table test calls handlers directly and then tries to leave the table, while the other
// test goes through the socket's Handle with random ids. Both use the number of live objects as a
// limit on what the messages may pile up.
class Storm {
public:
    // Returns a body of random numbers and texts, some of them extreme.
    ByteBuffer Body() {
        ByteBuffer body;
        body.allocate(1 << 17);
        // A body holds 0 to 39 values, so it can be empty. Picks 2 and 3 both fall to default,
        // which makes about half of the values bytes, and half of those stay within 0 to 5.
        for (int left = Pick(40); left > 0; --left) switch (Pick(4)) {
                case 0:
                    PKMAKER::make_Long(body, kNumbers[Pick(std::size(kNumbers))]);
                    break;
                case 1:
                    PKMAKER::make_String(body, Text());
                    break;
                default:
                    PKMAKER::make_Byte(body, Pick(2) ? Pick(6) : Pick(256));
            }
        return body;
    }
    // The result runs from 0 to count - 1, so count must not be zero.
    int Pick(size_t count) { return static_cast<int>(random_() % count); }

private:
    static constexpr int kNumbers[] = {0, 1, 2, 3, 20, 1000, -1, 255, 1'000'000, INT32_MAX, INT32_MIN};
    std::string Text() {
        constexpr const char* kTexts[] = {"",       "Ana", "Budi", "[FF0000]red[-] [b", "\xE0\xB8\xAA\xE0\xB8\xA7",
                                          "../../x"};
        // About one text in thirty is a single letter repeated 20,000 times.
        return Pick(30) ? kTexts[Pick(std::size(kTexts))] : std::string(20'000, static_cast<char>('a' + Pick(26)));
    }
    std::minstd_rand random_{7};
};

int Longer() {
    const char* times = std::getenv("STORM");
    // atoi gives 0 for text that is not a number, and max turns that or a negative value into one
    // round.
    return times ? std::max(std::atoi(times), 1) : 1;
}

size_t Objects() {
    size_t count = 0;
    for (Object* root : World::Roots()) root->Walk([&](Object&) { ++count; });
    return count;
}

struct StormTest : AnyTable {
    Storm storm;
};

TEST_F(StormTest, NoMessageBreaksATableOrHoldsThePlayerThere) {
    std::string last;
    // The second 41 is the Tien Len table for two.
    for (const char* game : {"36", "37", "38", "40", "41", "41"}) {
        // exchange returns the previous id, so this is true only when an id repeats: "40" then
        // "41" gives false, "41" then "41" gives true.
        LaunchSettings::tienlenSolo = std::exchange(last, game) == game;
        SCOPED_TRACE(game);
        const std::string scene = SceneOf(game);
        SitDown(game);
        for (int i = 0; i < 400 * Longer(); ++i) {
            // An earlier message may have moved the player out of the scene, so sit down again
            // before sending the next one.
            if (World::CurrentScene() != scene || World::Loading()) SitDown(game);
            const auto handler = std::next(Handlers().begin(), storm.Pick(Handlers().size()));
            ByteBuffer body = storm.Body();
            Guarded("storm", [&] { handler->second(body); });
            Run(0.1);
            // Checked after each message so that a failure names the handler that was called last.
            ASSERT_LT(Objects(), 6000u) << handler->first;
        }
        if (World::CurrentScene() == scene) {
            // Evaluated anew at each use, because either of the two buttons may be the one on
            // screen.
            const auto yes = [&] { return driver.CanTap("FoldLeaveYes") ? "FoldLeaveYes" : "FoldOutRegYes"; };
            for (int tries = 0; tries < 10 && !driver.CanTap(yes()); ++tries) {
                // A player who has already asked to leave would not be asked again.
                if (TableSeat* me = Seats::Own()) me->BookingOnOff(false);
                // The offer to buy in again has to be answered first.
                if (driver.CanTap("m_btnGiveUp")) driver.Tap("m_btnGiveUp");
                driver.Key("back");
                driver.Run(0.5);
            }
            // The player may already have left during the tries, and then there is nothing to tap.
            if (World::CurrentScene() == scene) driver.Tap(yes());
            driver.Run(9);
        }
        EXPECT_NE(World::CurrentScene(), scene) << "the player can always leave";
    }
    LaunchSettings::tienlenSolo = false;
}

TEST_F(StormTest, NoMessageBreaksTheMainScreenOrTheLobby) {
    Object::Make("web")->Add<cWWWManager>();
    World::AddScene("Main", [] { BuildMainScene(); });
    World::AddScene("Lobby", BuildLobbyScene);
    for (const char* scene : {"Main", "Lobby"}) {
        World::Load(scene);
        Run(0.3);
        for (int i = 0; i < 400 * Longer(); ++i) {
            ByteBuffer body = storm.Body();
            // Ids run from 0 to 649.
            cSocketProcess::_g_Instance->Handle(storm.Pick(650), body);
            Run(0.05);
            if (World::CurrentScene() != scene) World::Load(scene);
        }
        EXPECT_LT(Objects(), 20'000u);
    }
}

}  // namespace
