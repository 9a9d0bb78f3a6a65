// Follows the jackpots of several practice tables over many hands.
#include "games/table/jackpot/jackpot_plate.h"
#include "protocol/room/jackpot.h"
#include "tests/games/domino/domino_player.h"
#include "tests/games/susun/susun_player.h"
#include "tests/games/zivized/zivized_player.h"

namespace {

// GoogleTest builds a new fixture object for each test, so the practice server, the holder, the
// percentage and the win start over every time, while the window is shared by the whole suite.
struct Jackpots : FreshDevice {
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }

    // Checks what the server sends about the jackpot against what it sent before.
    template <int Server>
    void Follow(PracticePlayer& ana) {
        // Server selects the message types, so it has to be the number of the game the player
        // joins. The tests call Follow before Join, so that onTable is already set when the player
        // gets there.
        ana.onTable = [&] {
            ana.Hear<R_JACKPOTOPEN<Server>>([this](const auto& open) {
                // Steps of 2 from an odd value such as 75 pass through 97 and 99 but miss 100, so
                // the check asks for at least 98 instead of an exact number.
                EXPECT_GE(percent, 98);
                EXPECT_NE(open.nTO_POS, kNoSeat) << "the last winner holds a new jackpot";
                holder = open.nTO_POS;
            });
            ana.Hear<R_JACKPOTPOS<Server>>([this](const auto& move) {
                EXPECT_EQ(move.nFROM_POS, holder);
                EXPECT_NE(move.nTO_POS, holder) << "a holder who wins again is paid instead";
                holder = move.nTO_POS;
            });
            ana.Hear<R_RESULTJACKPOT<Server>>([this](const auto& won) {
                EXPECT_EQ(won.nTO_POS, holder);
                EXPECT_GE(won.stJACKPOTMONEY, 200 * 100);
                // Without this reset, the first preview of the next jackpot, say 75 after 98,
                // would fail the check below, which accepts only the same value or 2 more.
                percent = 0;
                isWon = true;
            });
            ana.Hear<R_JACKPOTPREVIEW<Server>>([this](const auto& preview) {
                // The exchange stores the new value and returns the old one. After 84, a preview
                // of 84 or 86 passes and 85 fails. After 0, anything below 95 passes.
                const int before = std::exchange(percent, preview.nPER);
                EXPECT_TRUE(before == 0 ? percent < 95 : percent == before || percent == before + 2)
                    << before << ", " << percent << ": on entering, the server may repeat how full the jackpot is";
            });
        };
    }
    void ExpectCourse(PracticePlayer& ana) {
        // A win sets percent to 0, so a positive value after it shows that a preview of the next
        // jackpot has arrived too.
        ana.Until([this] { return isWon && percent > 0; });
    }
    static std::string OnPlate(const char* name) {
        const auto* label = JackpotPlate::Instance->object->Find(name)->Get<Label>();
        return label->IsShown() ? label->PlainText() : "";
    }
    // Returns what the jackpot's icon says while it is pressed.
    static std::string Answer() {
        auto* touch = World::Find("sprSmailJac")->Get<Collider>();
        const auto* speech = JackpotPlate::Instance->object->FirstBelow<ItemGameChatBalloon>();
        touch->onPress();
        const std::string text = speech->IsSpeaking() ? speech->m_lbMessage->PlainText() : "";
        touch->onRelease();
        return text;
    }

    PracticeServer server{{.data = Resources::Shipped(), .seed = 7, .hurry = 0, .jackpots = true}};
    int holder = kNoSeat;
    int percent = 0;  // how full the jackpot is; 0 if the server hasn't sent it yet
    bool isWon = false;
};

TEST_F(Jackpots, TwoWinsInARowPayTheJackpotAtZivized) {
    ZivizedPlayer ana(server, "40");
    Follow<40>(ana);
    ana.Join();
    ExpectCourse(ana);
}

TEST_F(Jackpots, TwoWinsInARowPayTheJackpotAtDomino) {
    DominoPlayer ana(server);
    Follow<37>(ana);
    ana.Join(2, emRULE_37::DRAW);
    ExpectCourse(ana);
}

TEST_F(Jackpots, JackpotBadgeExplainsHowToWinAndHowFullItIs) {
    SusunPlayer ana(server);
    Follow<36>(ana);
    ana.Join(100, 2);
    // Holds back until the balloon is silent, so that Answer can't pick up an earlier speech.
    const auto await = [&](auto ready) {
        const auto* speech = JackpotPlate::Instance->object->FirstBelow<ItemGameChatBalloon>();
        ana.Until([&] { return ready() && !speech->IsSpeaking() && CardManager_05::Instance->IsArranging(); });
    };
    const auto expectHowFull = [&] {
        await([&] { return percent > 0; });
        EXPECT_EQ(Answer(), fmt::format("Jackpot sudah terisi {} persen.", percent));
    };
    expectHowFull();
    await([&] { return holder != kNoSeat; });
    EXPECT_EQ(Answer(), "Menang dua kali berturut-turut, jackpot jadi milikmu!");
    ExpectCourse(ana);
    EXPECT_EQ(percent, 75);
    expectHowFull();
}

TEST_F(Jackpots, ReconnectingKeepsHolderAndAmount) {
    ZivizedPlayer ana(server, "41");
    Follow<41>(ana);
    ana.Join();
    const auto picture = [] {
        const auto& aces = Table().jackpotAces;
        return fmt::format("{} {} {}", OnPlate("m_lbPlayerJackpotID"), OnPlate("lbJackpotMoney"),
                           std::ranges::count(aces, true));
    };
    const auto expectTheSame = [&] {
        const auto look = [&] {
            // Both pictures are taken at the same point, with hand 0 to move and the player's own
            // moves switched off, so that any difference comes from the reconnection.
            ana.plays = false;
            ana.Until([&] { return ana.AtTable() && CardManager_01::Instance->hands[0]._bIs_Turn; });
            for (int i = 0; i < 200; ++i) ana.Frame();  // until the jackpot's animations have ended
            return picture();
        };
        const std::string before = look();
        ana.Wish(CutAt(GAME_STEP_ZIVIZED::IS_REG_WAIT));
        // The hand has to go on, or the game wouldn't reach the step at which the connection is to
        // be cut.
        ana.plays = true;
        ana.ComeBackOnceCut();
        EXPECT_EQ(look(), before);
        ana.plays = true;
    };
    // The comparison runs twice: first while the jackpot is still filling, then once somebody
    // holds it.
    ana.Until([&] { return percent >= 85; });
    expectTheSame();
    ana.Until([&] { return holder != kNoSeat; });
    expectTheSame();
}

}  // namespace
