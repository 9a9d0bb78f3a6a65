// Compares the amounts on the plates at the seats with the server's messages about the players' gold.
#include "games/table/seat/seats.h"
#include "games/table/winner_show.h"
#include "tests/games/domino/domino_player.h"
#include "tests/games/holdem/holdem_player.h"
#include "tests/games/rodave99/rodave99_player.h"
#include "tests/games/susun/susun_player.h"
#include "tests/games/tienlen_solo/solo_player.h"
#include "tests/games/zivized/zivized_player.h"

namespace {

// Returns the value in silver of an amount such as "+1,250G" or "-2G 50S".
int64_t InSilver(const std::string& text) {
    int64_t all = 0, number = 0;
    for (const char letter : text) {
        if (letter >= '0' && letter <= '9') number = number * 10 + letter - '0';
        if (letter == 'G' || letter == 'S') all += std::exchange(number, 0) * (letter == 'G' ? 100 : 1);
    }
    return text.starts_with('-') ? -all : all;
}

// The amount and the word on a seat's plate, both empty if no plate is shown.
struct Plate {
    std::string amount, word;

    static Plate At(int serial) {
        const TableSeat* seat = Seats::BySerial(serial);
        const auto* plate = seat ? seat->object->FirstBelow<OutcomePlate>() : nullptr;
        if (!plate || !plate->IsShown()) return {};
        const auto reads = [&](const char* label) { return plate->object->Find(label)->Get<Label>()->PlainText(); };
        return {reads("plate_/lbOutcome"), reads("plate_/lbOutcomeWord")};
    }
    // Whether the plate shows this amount. From 10 gold on, silver may be left out.
    bool Says(int64_t money) const {
        const int64_t read = InSilver(amount);
        return read == money || (std::abs(money) >= 1000 && read == money / 100 * 100);
    }
};

struct NextHand : Component {
    std::function<void()> begins;
    void OnCreate() override { On<HandBegins>(&NextHand::Hear); }
    void Hear() { begins(); }
};

// The events that the practice server is asked for in one hand.
using Wishes = std::vector<std::string>;

struct WordsAndGold : FreshDevice {
    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }

    // Plays these hands, each with its wishes. `listen` has to record at least how each hand ends.
    void Play(PracticePlayer& ana, const std::vector<Wishes>& hands, std::function<void()> listen,
              const std::function<void()>& join) {
        const auto wish = [&] {
            for (const auto& what : hands[judged_]) ana.Wish(what);
        };
        ana.onTable = [&] {
            Listen(ana);
            listen();
        };
        ana.onFrame = [this] { Look(); };  // set before joining, because a hand may end before Ana sits
        wish();
        join();
        for (size_t hand = 0; hand < hands.size(); ++hand) {
            if (hand > 0) wish();
            ana.Until([&] {
                if (ana.AtTable() && SubGameSocket::m_bdisMessage) ana.ComeBack(), cut_ = true;
                return judged_ > hand;
            });
        }
    }
    template <class Result>
    void PlayTo(PracticePlayer& ana, const std::vector<Wishes>& hands, const std::function<void()>& join) {
        Play(
            ana, hands, [&] { ana.Hear<Result>([this](const Result& result) { Ends(UsersOf(result)); }); }, join);
    }
    // Records each player's money after the hand, and by how much it has changed.
    void Ends(const auto& users) {
        for (const auto& user : users) {
            const int serial = user.stUSER.nSERIAL;
            const int64_t money = MoneyOf(user);
            changed_[serial] = money - std::exchange(has[serial], money);
        }
    }

    // Adds a jackpot to its winner's result.
    void Adds(const auto& jackpot) {
        const int64_t money = MoneyOf(jackpot);
        changed_[jackpot.nTO_POS] += money - std::exchange(has[jackpot.nTO_POS], money);
        jackpots_[jackpot.nTO_POS] = money;
        unread_ = jackpot.nTO_POS;
    }

    PracticeServer server{{.data = Resources::Shipped(), .seed = 7, .hurry = 30}};
    std::map<int, int64_t> has;              // each player's money between two hands, by serial
    std::function<void()> alsoLook = [] {};  // called at the end of `Look`
    bool mayBeSilent = false;                // whether plates may be missing after a lost connection

private:
    static const auto& UsersOf(const auto& result) {
        if constexpr (requires { result.lUSER; })
            return result.lUSER;
        else
            return result.lRESULT;
    }
    static int64_t MoneyOf(const auto& told) {
        if constexpr (requires { told.stHAVEMONEY.stHAVEMONEY; })
            return told.stHAVEMONEY.stHAVEMONEY;
        else
            return told.stMONEY;
    }
    void Listen(PracticePlayer& ana) {
        // A player who comes back while a hand ends may receive its result once more.
        for (const auto& [serial, money] : std::exchange(changed_, {})) has[serial] -= money;
        shown_.clear();
        Object::Make("NextHand")->Add<NextHand>()->begins = [this] { Judge(); };
        const auto sits = [this](const auto& chair) {
            // During a hand the message may leave out money that has been bet.
            const bool inHand = chair.nSTATE == static_cast<int>(USERSTATE::US_PLAY);
            if (!inHand) has[chair.stUSER.nSERIAL] = MoneyOf(chair);
        };
        ForRoom<R_CHAIRSTATE>([&]<class Chairs>(const Chairs&) {
            ana.Hear<Chairs>([=](const Chairs& told) { std::ranges::for_each(told.lCHAIRS, sits); });
        });
        ForRoom<R_CHAIRMOD>(
            [&]<class Change>(const Change&) { ana.Hear<Change>([=](const Change& change) { sits(change.stTO); }); });
    }
    // Gives the plate of the jackpot's winner time to show the hand's result, because on a busy machine the next
    // messages may already be there.
    void AwaitJackpot(int serial) {
        const Ref<RoomTable> table = World::First<RoomTable>();
        const bool blocked = std::exchange(table->_bBlockSocket, true);
        const int64_t money = changed_[serial];
        for (int frames = 0; frames < 300 && !Plate::At(serial).Says(money); ++frames)
            World::Frame(1 / 30.0), World::EndFrame();
        table->_bBlockSocket = blocked;
    }
    void Look() {
        if (const int winner = std::exchange(unread_, kNoSeat); winner != kNoSeat) AwaitJackpot(winner);
        for (const auto& [serial, money] : changed_)
            if (const Plate plate = Plate::At(serial); !plate.amount.empty()) shown_[serial] = plate;
        alsoLook();
    }
    // Compares the amounts that were shown last with the server's. Other players' losses need no plate.
    void Judge() {
        if (changed_.empty()) return;
        // After losing the connection at the jackpot, the player may come back too late to see the plates.
        const bool silent = cut_ && (mayBeSilent || !jackpots_.empty());
        for (const auto& [serial, money] : std::exchange(jackpots_, {}))
            EXPECT_EQ(has[serial], money)
                << "hand " << judged_ + 1 << ": player " << serial << " lost the jackpot's gold again";
        for (const auto& [serial, money] : changed_) {
            const TableSeat* seat = Seats::BySerial(serial);
            const bool needed = money > 0 || (money < 0 && seat && seat->IsMe());
            if (!seat || (!shown_.contains(serial) && (!needed || silent))) continue;
            EXPECT_TRUE(shown_[serial].Says(money))
                << "hand " << judged_ + 1 << (cut_ ? ", after a lost connection: " : ": ") << seat->szID()
                << "'s plate shows \"" << shown_[serial].amount << "\", but the gold changed by " << SignedMoney(money);
        }
        ++judged_;
        cut_ = false;
        changed_.clear();
        shown_.clear();
    }

    std::map<int, int64_t> changed_;   // by how much the last hand changed each player's money
    std::map<int, int64_t> jackpots_;  // each jackpot winner's money right after the jackpot was paid
    std::map<int, Plate> shown_;
    int unread_ = kNoSeat;  // serial of the winner of a jackpot that has just been paid
    size_t judged_ = 0;
    bool cut_ = false;  // whether the connection was lost in this hand
};

TEST_F(WordsAndGold, Holdem) {
    using enum GAME_STEP_03;
    HoldemPlayer ana(server);
    mayBeSilent = true;
    const auto listen = [&] {
        ana.Hear<R_38_BUYIN>([this](const R_38_BUYIN& bought) { has[bought.stUSER.nSERIAL] = bought.stBUYIN; });
        ana.Hear<R_38_RESULTINFO>([this](const R_38_RESULTINFO& result) {
            if (result.nSTEP == IS_LAST_ANI) Ends(result.lRESULT);
        });
        // On a busy machine the result and the next hand may come within one frame, so the plates are also read here.
        ana.Hear<R_GAMESTEP<38>>([&](const auto&) { ana.onFrame(); });
    };
    Play(ana,
         {{},
          {},
          {"all in"},
          {CutAt(IS_OPEN_COM_CARD)},
          {CutAt(IS_BET_4TH_END)},
          {"jackpot win", CutAt(IS_RESULT_JACKPOT)}},
         listen, [&] {
             ana.Join();
             ana.Sit();
         });
}

TEST_F(WordsAndGold, Domino) {
    using enum GAME_STEP_37;
    DominoPlayer ana(server);
    const auto listen = [&] {
        ana.Hear<R_37_RESULT>([this](const R_37_RESULT& result) { Ends(result.lUSER); });
        ana.Hear<R_37_RESULTJACKPOT>([this](const R_37_RESULTJACKPOT& jackpot) {
            Adds(jackpot);
            EXPECT_EQ(jackpot.stHAVEMONEY.stGAPMONEY, jackpot.stRESULTTOTAL)
                << "the amount below the winner's name includes the jackpot";
        });
    };
    Play(ana,
         {{},
          {"jackpot win"},
          {CutAt(IS_REG_BONE_WAIT)},
          {CutAt(IS_OPEN_WAIT)},
          {CutAt(IS_RESULT_WAIT)},
          {"jackpot win", CutAt(IS_RESULT_JACKPOT)}},
         listen, [&] { ana.Join(4, emRULE_37::DRAW); });
}

TEST_F(WordsAndGold, Rodave99) {
    using enum GAME_STEP_RODAVE99;
    Rodave99Player ana(server);
    const auto listen = [&] {
        ana.Hear<R_39_GAMERESULT>([this](const R_39_GAMERESULT& result) { Ends(result.lRESULT); });
        ana.Hear<R_RESULTJACKPOT<97>>([this](const R_RESULTJACKPOT<97>& jackpot) { Adds(jackpot); });
    };
    Play(ana, {{}, {}, {}, {CutAt(IS_REC_4CARD)}, {CutAt(IS_TURN_BET_2ND)}, {"jackpot win", CutAt(IS_RESULT_JACKPOT)}},
         listen, [&] { ana.Join(); });
}

const std::vector<Wishes> kClimbing{{},
                                    {},
                                    {CutAt(GAME_STEP_ZIVIZED::IS_REG_WAIT)},
                                    {CutAt(GAME_STEP_ZIVIZED::IS_RESULT)},
                                    {"jackpot win", CutAt(GAME_STEP_ZIVIZED::IS_RESULT_JACKPOT)}};

TEST_F(WordsAndGold, Zivized) {
    ZivizedPlayer ana(server, "41");
    PlayTo<zivized::R_RESULT<41>>(ana, kClimbing, [&] { ana.Join(); });
}

TEST_F(WordsAndGold, ZivizedDuel) {
    ZivizedPlayer ana(server, "40");
    PlayTo<zivized::R_RESULT<40>>(ana, kClimbing, [&] { ana.Join(); });
}

TEST_F(WordsAndGold, TienLenForTwo) {
    const SoloEdition edition;
    SoloPlayer ana(server, "41");
    PlayTo<zivized::R_RESULT<41>>(ana, kClimbing, [&] { ana.Join(); });
}

// Checks the amounts shown during a showdown: after each part the sum so far, and at a scoop its own amount. A player
// who comes back at the scoops only sees the sums.
struct SusunParts {
    std::map<int, int64_t> sums, scoops;  // by serial
    std::map<int, Plate> read;            // the plates that showed scoops
    double behind = 0;                    // seconds that the client's clock was behind at the last check

    void Listen(PracticePlayer& ana) {
        *this = {};
        ana.Hear<R_36_RESULTPART>([this](const R_36_RESULTPART& part) {
            ExpectSums();
            for (const auto& view : part.lWINLOSE)
                for (const auto& entry : view.lWINLOSE) sums[entry.stUSER.nSERIAL] = entry.stRESULTTOTAL;
        });
        ana.Hear<R_36_RESULTALLKILL>([this](const R_36_RESULTALLKILL& told) {
            ExpectSums();
            const auto take = [this](const st36_ALLKILL& user) {
                const int serial = user.stUSER.nSERIAL;
                scoops[serial] = sums.empty() ? 0 : user.stRESULTTOTAL - sums[serial];
            };
            for (const auto& loser : told.lKILLINFO) take(loser), std::ranges::for_each(loser.lTOUSER, take);
        });
    }
    void Look() {
        for (const auto& [serial, money] : scoops)
            if (const Plate plate = Plate::At(serial); plate.word == TextOf(GAMELTEXTUIIDX::T_SCOOP))
                read[serial] = plate;
    }
    void End() {
        if (scoops.empty()) ExpectSums();
        for (const auto& [serial, money] : scoops) Expect("during the scoops", read[serial], serial, money);
        sums.clear(), scoops.clear(), read.clear();
    }
    // Checks the sums, unless the client's clock has fallen behind, because then the amounts may still be counting up.
    void ExpectSums() {
        const double before = std::exchange(behind, Clock::Real() - Clock::Now());
        if (behind - before > 0.5) return;
        for (const auto& [serial, money] : sums) Expect("so far", Plate::At(serial), serial, money);
    }
    static void Expect(const char* what, const Plate& plate, int serial, int64_t money) {
        EXPECT_TRUE(plate.Says(money)) << "player " << serial << "'s plate shows \"" << plate.amount << " "
                                       << plate.word << "\", but the gold changed " << what << " by "
                                       << SignedMoney(money);
    }
};

TEST_F(WordsAndGold, Susun) {
    using enum GAME_STEP_05;
    // This server is slower than the fixture's, because each sum is shown only for a moment.
    PracticeServer slower({.data = Resources::Shipped(), .seed = 7, .hurry = 10});
    SusunPlayer ana(slower);
    SusunParts parts;
    alsoLook = [&] { parts.Look(); };
    const auto listen = [&] {
        parts.Listen(ana);
        ana.Hear<R_36_RESULT>([&](const R_36_RESULT& result) {
            parts.End();
            Ends(result.lUSER);
        });
        ana.Hear<R_RESULTJACKPOT<36>>([this](const R_RESULTJACKPOT<36>& jackpot) { Adds(jackpot); });
    };
    Play(ana,
         {{},
          {"scoop"},
          {"scooped"},
          {CutAt(IS_RESULT_2)},
          {"scooped", CutAt(IS_RESULT_ALLKILL)},
          {"jackpot win", CutAt(IS_RESULT_JACKPOT)}},
         listen, [&] { ana.Join(100); });
}

}  // namespace
