/*
 * Plays part of a hand by passing server messages to the table's own handlers and prints what the
 * table then holds. `Open` builds the table for one game code; `Deals`, `Turn`, `Plays` and
 * `Passes` then fill messages, which `Tell` turns into bytes and hands to the handler registered
 * for their id. `Seen` reads the result back from the card manager and the seats. `Open` has to
 * come first, since the others rely on the game code and the objects it sets up.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/text_table.h"
#include "engine/driver.h"
#include "engine/input.h"
#include "engine/window.h"
#include "games/zivized/flow/game_main.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/table_scene.h"
#include "net/packet_queue.h"
#include "tests/zivized_deck.h"

namespace {

using enum GAME_STEP_ZIVIZED;
using enum PT_ZIVIZED;

// Writes a card as its number and the letter found at its type, so number 3 with type 1 gives
// "3D". Type 0 gives "?", and the letters reach only to type 4. An empty list gives an empty
// string.
std::string Told(const CardList& cards) {
    std::string all;
    for (const CardFace& face : cards)
        all += (all.empty() ? "" : " ") + std::to_string(face.No) + (face.Type ? "?DCHS"[face.Type] : '?');
    return all;
}

// Keeps just the number and type of each card, the two values a message carries.
List<stCARD> Wire(const std::string& cards) {
    List<stCARD> all;
    for (const CardFace& face : Deal(cards)) all.push_back({face.No, face.Type});
    return all;
}

const char* const kOwnHand = "3D 3H 4S 5D 6D 7D 8D 9D JH JS KC 1D 2S";

// A table that does what a server's messages say. The duel's other player has the serial 1 and sits at the top.
struct ZivizedPlay : testing::Test {
    // With a rest of 0 the frames do not wait for real time.
    Driver driver{{.rest = 0}};

    static void SetUpTestSuite() { Window::Open({.offscreen = true}); }
    static void TearDownTestSuite() { Window::Close(); }
    void TearDown() override {
        TimeContainer::AllClear();
        World::Clear();
        Input::Clear();
        cGlobalInfos::SetGameCode("C1");
        // Game code and hook are static and would outlast the test. The hook becomes an empty
        // function, so that a later call does nothing.
        PacketQueue::endAllTimers = [] {};
    }
    void Open(const char* code) {
        // The test opens two tables in turn, so the first one has to go before the second is
        // built.
        World::Clear();
        PacketQueue::endAllTimers = TimeContainer::AllClear;
        LTEXTTIENLEN::Reset(0);
        cGlobalInfos::SetGameCode(code);
        Object* root = Object::Make("UI Root");
        root->Add<UIRoot>();
        AddZivizedTable(root);
        driver.Frames(2);
        // Both fields must be set before the loop: `Seat` picks its index by `CheckDuel`, and
        // `Deals` and `Seen` count the players by `nMaxPeople`.
        Table().CheckDuel = !IsFourSeatTable();
        Table().nMaxPeople = Table().CheckDuel ? 2 : 4;
        for (int serial = 0; serial < Table().nMaxPeople; ++serial) {
            Player_01& player = Seat(serial);
            player.nSERIAL = serial;
            player.Hand().szID = "player" + std::to_string(serial);
        }
    }
    // In a duel serial 1 maps to index 2 and index 1 is passed over; with four seats serial and
    // index are the same.
    static Player_01& Seat(int serial) { return *Player_01::players.at(Table().CheckDuel ? serial * 2 : serial); }

    // `fill` writes the fields of the message, in the form of the server.
    template <template <int> class Message, class Fill>
    void Tell(Fill fill) {
        // The handler gets bytes and not the filled object, so the writing and the reading of a
        // message are both exercised.
        const auto take = [&](auto message) {
            fill(message);
            ByteBuffer body;
            message.get(body);
            GameMain_01::Instance->m_evtFuncDic.at(static_cast<int>(message.id))(body);
        };
        // Both branches are compiled, so `fill` must be valid for the messages of either game.
        IsFourSeatTable() ? take(Message<41>{}) : take(Message<40>{});
    }
    void Deals() {
        Tell<R_CURRENTSUN>([](auto& sun) { sun.stUSER.nSERIAL = 0; });
        Tell<zivized::R_DIVIDE>([](auto& divide) {
            divide.nSTEP = static_cast<int>(IS_DIVIDE);
            for (int serial = 0; serial < Table().nMaxPeople; ++serial)
                divide.lUSERS.push_back({.stUSER = {serial, ""}, .nMOVE_TIME = 200, .nDELAY_TIME = 20});
            // Each player gets 13 cards, but just serial 0 gets known faces; the others keep
            // default ones, as their cards are not seen here.
            for (auto& user : divide.lUSERS) user.lCARDS.resize(13);
            divide.lUSERS[0].lCARDS = Wire(kOwnHand);
        });
    }
    void Turn(int serial) {
        Tell<zivized::R_CURRENTTURN>([=](auto& turn) {
            turn.stUSER.nSERIAL = serial;
            turn.nTIME = 20000;
        });
    }
    void Plays(int serial, const std::string& cards, PT_ZIVIZED pattern, bool twoDown = false) {
        Tell<zivized::R_CARDREG>([&](auto& reg) {
            reg.stREG.stUSER.nSERIAL = serial;
            reg.stREG.lCARDS = Wire(cards);
            reg.stREG.nPATTERN = static_cast<int>(pattern);
            reg.lANITIME = {{0, 250}, {1, 150}, {2, 50}};
            reg.nNO2DOWN = twoDown;
            // The score fields are filled where the message has them. For a message without them
            // the statement is dropped and does not stop the compiler.
            if constexpr (requires { reg.nADD_REGSCORE = 5; }) reg.nADD_REGSCORE = reg.nTOT_REGSCORE = 5;
        });
    }
    void Passes(int serial) {
        Tell<zivized::R_GAMEPASS>([=](auto& pass) { pass.stUSER.nSERIAL = serial; });
    }

    // Who holds what, what lies on top and whose turn it is.
    static std::string Seen() {
        const CardManager_01& cards = *CardManager_01::Instance;
        std::string seen = Told(FacesOf(cards.hands[0].lHand)), turn;
        for (int serial = 1; serial < Table().nMaxPeople; ++serial)
            seen += " | " + std::to_string(Seat(serial).Hand().lHand.size());
        // The last play on the stack is the one on top, and an empty stack leaves nothing between
        // the bars. In a duel with 13 cards at serial 1, 5S on top and the turn at serial 0, the
        // text ends in " | 13 | 5S | 0".
        seen += " | " + (cards.lStack.empty() ? "" : Told(FacesOf(cards.lStack.back().lCard))) + " |";
        for (int serial = 0; serial < Table().nMaxPeople; ++serial)
            if (Seat(serial).Hand()._bIs_Turn) seen += " " + std::to_string(serial);
        return seen;
    }
};

// Each step goes on from the table that the one before it left, so the order of the list matters.
TEST_F(ZivizedPlay, AHandGoesAsTheServerTells) {
    const struct {
        std::function<void(ZivizedPlay&)> message;
        const char* four;
        const char* duel;
    } hand[] = {
        {[](auto& t) { t.Deals(); }, "?", "?"},
        {[](auto& t) { t.Turn(0); }, "?", "?"},
        {[](auto& t) { t.Plays(0, "3D", PT_SINGLE); }, "?", "?"},
        {[](auto& t) { t.Turn(1); }, "?", "?"},
        {[](auto& t) { t.Plays(1, "5S", PT_SINGLE); }, "?", "?"},
        {[](auto& t) { t.Turn(0); }, "?", "?"},
        {[](auto& t) { t.Passes(0); }, "?", "?"},
        {[](auto& t) { t.Turn(1); }, "?", "?"},
    };
    for (const char* code : {"41", "40"}) {
        Open(code);
        for (const auto& step : hand) {
            step.message(*this);
            // The wait lets the movements that a message starts come to rest before the state is
            // read.
            driver.Run(6);
            printf("%s %s\n", code, Seen().c_str());
        }
    }
}

}  // namespace
