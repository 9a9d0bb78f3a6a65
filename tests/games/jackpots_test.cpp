// Follows the jackpots of several practice tables over many hands.
#include "games/table/jackpot/jackpot_plate.h"
#include "protocol/room/jackpot.h"
#include "tests/games/domino/domino_player.h"
#include "tests/games/susun/susun_player.h"
#include "tests/games/zivized/zivized_player.h"

namespace {

struct Jackpots : FreshDevice {
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }

    // Checks what the server sends about the jackpot against what it sent before.
    template <int Server>
    void Follow(PracticePlayer& ana) {
        ana.onTable = [&] {
            if (percent > 75) percent -= 5;  // on entering, the server may repeat how full the jackpot is
            ana.Hear<R_JACKPOTOPEN<Server>>([this](const auto& open) {
                EXPECT_EQ(open.nTO_POS == kNoSeat, openings == 0)
                    << "nobody holds the first jackpot, and the last winner holds the next one";
                holder = open.nTO_POS;
                ++openings;
            });
            ana.Hear<R_JACKPOTPOS<Server>>([this](const auto& move) {
                EXPECT_EQ(move.nFROM_POS, holder);
                EXPECT_NE(move.nTO_POS, holder) << "a holder who wins again is paid instead";
                holder = move.nTO_POS;
            });
            ana.Hear<R_RESULTJACKPOT<Server>>([this](const auto& won) {
                EXPECT_EQ(won.nTO_POS, holder);
                EXPECT_GE(won.stJACKPOTMONEY, 50 * 100);
                percent = Server == 36 ? 70 : 75;  // the next preview says 75 percent at Susun, elsewhere 80
            });
            ana.Hear<R_JACKPOTPREVIEW<Server>>([this](const auto& preview) { EXPECT_EQ(preview.nPER, percent += 5); });
        };
    }
    void ExpectCourse(PracticePlayer& ana) {
        ana.Until([this] { return openings == 2; });
        EXPECT_EQ(percent, 95);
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
    int holder = kNoSeat, openings = 0, percent = 0;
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
    ana.Until([] { return CardManager_05::Instance->IsArranging(); });
    EXPECT_EQ(Answer(), "Menang dua kali berturut-turut, jackpot jadi milikmu!");
    for (const int full : {75, 85}) {
        ana.Until([&] { return percent == full && CardManager_05::Instance->IsArranging(); });
        EXPECT_EQ(Answer(), fmt::format("Jackpot sudah terisi {} persen.", full));
    }
    ExpectCourse(ana);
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
            ana.plays = false;
            ana.Until([&] { return ana.AtTable() && CardManager_01::Instance->hands[0]._bIs_Turn; });
            for (int i = 0; i < 200; ++i) ana.Frame();  // until the jackpot's animations have ended
            return picture();
        };
        const std::string before = look();
        ana.Wish(CutAt(GAME_STEP_ZIVIZED::IS_REG_WAIT));
        ana.plays = true;
        ana.ComeBackOnceCut();
        EXPECT_EQ(look(), before);
        ana.plays = true;
    };
    ana.Until([&] { return holder != kNoSeat; });
    expectTheSame();
    ana.Until([&] { return percent == 85; });
    expectTheSame();
}

}  // namespace
