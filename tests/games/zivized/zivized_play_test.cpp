// Tests a hand of Zivized message by message.
#include <gmock/gmock.h>

#include "games/zivized/names.h"
#include "games/zivized/ui/hud.h"
#include "tests/games/table_stage.h"
#include "tests/games/zivized/zivized_stage.h"

namespace {

using enum GAME_STEP_ZIVIZED;
using enum PT_ZIVIZED;

const char* const kOwnHand = "3D 3H 4S 5D 6D 7D 8D 9D JH JS KC 1D 2S";

// Ranks are spelled as numbers and the suit letter is picked by index, 1 to 4 for D, C, H and S. A
// jack of hearts reads 11H and an ace of diamonds 1D, while suit 0 gives a question mark.
std::string Told(const CardList& cards) {
    std::string all;
    for (const CardFace& face : cards)
        all += (all.empty() ? "" : " ") + std::to_string(face.No) + (face.Type ? "?DCHS"[face.Type] : '?');
    return all;
}

// Plays a hand by sending the table the server's messages and compares the outcome as one line of
// text from Seen(). Code 41 opens a table of four seats and 40 a duel of two. Serial 0 is the seat
// whose hand Own() returns.
struct ZivizedPlay : TableStage {
    void Open(const char* code) {
        OpenTable([=](Object* below) { Server::Open(below, code); }, Server::Sit);
    }
    void Dealt(const char* code) {
        Open(code);
        Server::Deal(kOwnHand);
        Run(8);
        Server::Step(IS_FIRST_REG);
        Run(0.1);
    }

    static Hand_01& Own() { return CardManager_01::Instance->hands[0]; }
    // Returns how many cards each seat holds, the play on top of the pile, and whose turn it is.
    static std::string Seen() {
        // Every seat that has the turn is added to the text, so two turns at once would show. An
        // empty pile leaves two spaces between the bars, which the expected texts repeat exactly.
        std::string seen, turn;
        for (int serial = 0; serial < Server::Players(); ++serial) {
            const Hand_01& hand = Server::Seat(serial).Hand();
            seen += std::to_string(hand.lHand.size()) + " ";
            if (hand._bIs_Turn) turn += " " + std::to_string(serial);
        }
        const auto& stack = CardManager_01::Instance->lStack;
        return seen + "| " + (stack.empty() ? "" : Told(FacesOf(stack.back().lCard))) + " |" + turn;
    }
};

TEST_F(ZivizedPlay, HandFollowsTheServersMessages) {
    // The rows build on one another, so their order matters. Each gives the text expected after
    // its message, at four seats and in a duel. Seats 0 and 1 both play a pair and later five
    // cards, which leaves 13 - 2 - 5 = 6.
    const struct {
        std::function<void()> message;
        const char* four;
        const char* duel;
    } hand[] = {{[] { Server::Deal(kOwnHand); }, "13 13 13 13 |  |", "13 13 |  |"},
                {[] { Server::Step(IS_FIRST_REG); }, "13 13 13 13 |  |", "13 13 |  |"},
                {[] { Server::Turn(0); }, "13 13 13 13 |  | 0", "13 13 |  | 0"},
                {[] { Server::Play(0, "3H 3D", PT_PAIR); }, "11 13 13 13 | 3H 3D |", "11 13 | 3H 3D |"},
                {[] { Server::Turn(1); }, "11 13 13 13 | 3H 3D | 1", "11 13 | 3H 3D | 1"},
                {[] { Server::Play(1, "9H 9S", PT_PAIR); }, "11 11 13 13 | 9H 9S |", "11 11 | 9H 9S |"},
                {[] { Server::Turn(0); }, "11 11 13 13 | 9H 9S | 0", "11 11 | 9H 9S | 0"},
                {[] { Server::Pass(0); }, "11 11 13 13 | 9H 9S |", "11 11 | 9H 9S |"},
                {[] { Server::Step(IS_PATTERN_CLEAR); }, "11 11 13 13 |  |", "11 11 |  |"},
                {[] { Server::Turn(1); }, "11 11 13 13 |  | 1", "11 11 |  | 1"},
                {[] { Server::Play(1, "3C 4C 5H 6C 7H", PT_STRAIGHT); }, "11 6 13 13 | 3C 4C 5H 6C 7H |",
                 "11 6 | 3C 4C 5H 6C 7H |"},
                {[] { Server::Turn(0); }, "11 6 13 13 | 3C 4C 5H 6C 7H | 0", "11 6 | 3C 4C 5H 6C 7H | 0"},
                {[] { Server::Play(0, "5D 6D 7D 8D 9D", PT_NORMAL_SF); }, "6 6 13 13 | 5D 6D 7D 8D 9D |",
                 "6 6 | 5D 6D 7D 8D 9D |"},
                {[] { Server::Turn(0); }, "6 6 13 13 | 5D 6D 7D 8D 9D | 0", "6 6 | 5D 6D 7D 8D 9D | 0"}};
    for (const char* code : {"41", "40"}) {
        // Compares as strings, because == on two char pointers would compare addresses.
        const bool four = code == std::string("41");
        SCOPED_TRACE(code);
        // Checks what Seen() leaves out: which faces are left in the own hand and whether the
        // cards have come to rest. Their places are those of a row of six, so the gaps left by the
        // plays must have closed.
        const auto settled = [] {
            EXPECT_EQ(Told(FacesOf(Own().lHand)), "4S 11H 11S 13C 1D 2S");
            for (size_t i = 0; i < Own().lHand.size(); ++i) {
                const Card_01& card = *Own().lHand[i];
                const Vec2 place = PositionManager_01::Instance->getCardPos(0, static_cast<int>(i), 6);
                EXPECT_NEAR((Vec2(card.object->LocalPosition()) - place).Length(), 0, 0.01) << i;
                EXPECT_EQ(card.cardState, CARD_STATE_01::STOP);
            }
            EXPECT_FALSE(Table().bReggingCard);
        };
        Open(code);
        for (const auto& step : hand) {
            step.message();
            Run(7);
            EXPECT_EQ(Seen(), four ? step.four : step.duel);
            const UIManager_01& board = *UIManager_01::Instance;
            // Without the own turn none of the three buttons may be usable. During the turn the
            // check passes either way, so it says nothing about which buttons work then.
            for (const auto& button : {board.btnThrow, board.btnHint, board.btnPass})
                EXPECT_TRUE(Own()._bIs_Turn || !button->Usable()) << Seen();
        }
        settled();

        // Sends two hands at once, as after the app was away.
        for (int round = 0; round < 2; ++round)
            for (const auto& step : hand) step.message();
        // All 28 messages arrived with no time between them, among them a new deal on top of a
        // finished hand. The table has to catch up and end exactly as in the slow run.
        Run(7);
        EXPECT_EQ(Seen(), four ? std::end(hand)[-1].four : std::end(hand)[-1].duel);
        settled();
    }
}

TEST_F(ZivizedPlay, TurnStartsAfterThePreviousPlayHasLanded) {
    Dealt("41");
    Server::Play(1, "9H", PT_SINGLE);
    Server::Turn(0);
    // The play is read before any time has passed: the message puts it on the pile at once, and
    // just the card's flight takes time.
    const Ref<Card_01> played = CardManager_01::Instance->lStack.back().lCard.front();
    int frames = 0;
    // The limit of 200 frames, a little over three seconds, ends the loop if the turn doesn't
    // come. With the tolerance, the turn must start between 0.34 and 0.50 seconds after the play.
    for (; !Own()._bIs_Turn && frames < 200; ++frames) Run(1 / 60.0);
    EXPECT_NEAR(frames / 60.0, 0.42, 0.08);
    EXPECT_EQ(played->object->LocalPosition(), played->vTarget);
}

TEST_F(ZivizedPlay, ImpossibleMessagesDoNoHarm) {
    constexpr int kNobody = 9;
    // Each entry has at least one number that no card in a deck of 13 ranks and four suits has,
    // such as 200 or 77.
    const List<stCARD> strange{{0, 0}, {200, 1}, {3, 77}, {255, 255}};
    const std::pair<const char*, std::function<void()>> messages[] = {
        {"play of an unknown player", [] { Server::Play(kNobody, "3D", PT_SINGLE); }},
        {"play of a card that isn't held", [] { Server::Play(0, "3C", PT_SINGLE); }},
        {"play of no card", [] { Server::Play(1, "", PT_SINGLE); }},
        {"play of impossible cards",
         [&] {
             for (const int serial : {0, 1})
                 Server::Tell<zivized::R_CARDREG>([&](auto& reg) {
                     reg.stREG = {.stUSER = {serial, ""}, .lCARDS = strange, .nPATTERN = 250};
                     reg.nANI_IDX = 255;
                 });
         }},
        {"turn of an unknown player", [] { Server::Turn(kNobody); }},
        {"pass of an unknown player", [] { Server::Pass(kNobody); }},
        {"impossible draws for the lead",
         [] {
             Server::Tell<zivized::R_CHOICE_SUN>([](auto&) {});
             for (const int serial : {kNobody, 1})
                 Server::Tell<zivized::R_CHOICE_CARD>([=](auto& choice) {
                     choice.stUSER.nSERIAL = serial;
                     choice.nCHOICE = 200;
                     choice.stCARD = {99, 99};
                 });
             Server::Tell<zivized::R_CHOICE_ERROR>([](auto& error) { error.stUSER.nSERIAL = kNobody; });
         }},
        {"impossible special hands",
         [&] {
             Server::Tell<zivized::R_SP_REG>([&](auto& reg) {
                 for (const int serial : {kNobody, 0, 1})
                     reg.lREGUSER.push_back({.stUSER = {serial, ""}, .lCARDS = strange, .nPATTERN = 99});
             });
         }},
        {"impossible card counts",
         [] {
             for (const int serial : {kNobody, 0, 1})
                 Server::Tell<zivized::R_VIEW_CARDCNT>([=](auto& view) {
                     view.stUSER.nSERIAL = serial;
                     view.nCARDCNT = 255;
                 });
         }},
        {"empty deal", [] { Server::Tell<zivized::R_DIVIDE>([](auto& deal) { deal.nSTEP = 250; }); }},
        {"no opened cards", [] { Server::Tell<zivized::R_CARDOPEN>([](auto& open) { open.nSTEP = 250; }); }},
        {"impossible opened cards", [&] {
             Server::Tell<zivized::R_CARDOPEN>([&](auto& open) {
                 for (const int serial : {kNobody, 1}) {
                     auto& user = open.lUSER.emplace_back();
                     user.stUSER.nSERIAL = serial;
                     user.lCARDS = strange;
                     user.lPENALTY = {{.nTYPE = 200}, {.nTYPE = 9, .lCARDS = {{200}}}};
                 }
             });
             // In a duel the loser's cards open with this step, so without it the strange cards
             // would stay untested there.
             Server::Step(IS_OPEN);
         }}};
    for (const char* code : {"41", "40"}) {
        Dealt(code);
        // Taken while nobody has the turn, so the text ends at the last bar and the later turn of
        // seat 1 just appends its number.
        const std::string before = Seen();
        for (const auto& [what, tell] : messages) {
            SCOPED_TRACE(what);
            tell();
            Run(4);
            EXPECT_EQ(Seen(), before);
        }
        Server::Turn(1);
        Run(0.1);
        EXPECT_EQ(Seen(), before + " 1") << "the next turn still comes after the impossible messages";
    }
}

TEST_F(ZivizedPlay, RefusedPlayKeepsTheTurn) {
    // Turn times in milliseconds. The long turn is still running when the refusal comes, the one
    // of 500 is over after the first Run(1), and 0 stands for no limit.
    constexpr int kLong = 20'000, kOver = 500, kNoLimit = 0;
    for (const int time : {kLong, kOver, kNoLimit}) {
        SCOPED_TRACE(time);
        Dealt("41");
        Server::Turn(0, time);
        Run(1);
        for (const char* card : {"card0", "card1"}) {
            driver.Tap(card);
            Run(0.2);
        }
        const CardList raised = CardManager_01::Instance->_check_zivized.lSelect;
        ASSERT_EQ(raised.size(), 2u);
        driver.Tap("btnThrow");
        Run(0.5);
        // The turn ends as soon as the cards are thrown, before the server has answered. The
        // refusal then has to bring back the turn, the same raised cards and the buttons, and the
        // hand must still have all 13 cards.
        EXPECT_FALSE(Own()._bIs_Turn);
        Server::Tell<zivized::R_CARDREGERROR>([](auto&) {});
        Run(0.2);
        EXPECT_TRUE(Own()._bIs_Turn);
        EXPECT_EQ(CardManager_01::Instance->_check_zivized.lSelect, raised);
        EXPECT_TRUE(driver.CanTap("btnThrow") && driver.CanTap("btnHint"));
        EXPECT_EQ(Own().lHand.size(), 13u);
        // Stays 0 if the bar isn't active, which also satisfies the check for the turns that are
        // over or have no limit. In the long turn about 2 of 20 seconds have passed, so roughly
        // 0.9 of the bar is left.
        float left = 0;
        CardPlayer::At(0)->object->Walk([&](Object& part) {
            if (part.name == "sprTimeBar" && part.Active()) left = part.Get<Sprite>()->FillAmount();
        });
        EXPECT_EQ(left > 0.5, time == kLong);
    }
}

// The player leaves in the middle of the hand, yet plays for serial 1 keep coming. They must still
// take cards from that seat, 13 - 2 = 11, and its card count stays visible until IS_STOP.
TEST_F(ZivizedPlay, ServerPlaysOnForAPlayerWhoLeft) {
    Dealt("41");
    Server::Tell<R_CHAIRMOD>([](auto& change) {
        change.stFROM.stUSER = {1, "Budi"};
        change.stTO.stUSER.nSERIAL = kNoSeat;
    });
    Server::Play(1, "9H 9S", PT_PAIR);
    Run(2);
    EXPECT_EQ(Seen(), "13 11 13 13 | 9H 9S |");
    const auto* count = Server::Seat(1).object->Find("CardNum")->Get<Widget>();
    EXPECT_EQ(count->Alpha(), 1);
    Server::Step(IS_STOP);
    Run(0.5);
    EXPECT_EQ(count->Alpha(), 0);
}

// Three plays arrive with no time between them, then a state that already includes them, with 11
// own cards and 9 for seat 1. Taking the plays off once more would leave 9 and 5.
TEST_F(ZivizedPlay, StateDuringAHandCountsNoPlayTwice) {
    Dealt("41");
    Server::Play(1, "4H 4C", PT_PAIR);
    Server::Play(0, "JH JS", PT_PAIR);
    Server::Play(1, "QH QS", PT_PAIR);
    Server::Tell<zivized::R_GAMESTATE>([](auto& state) {
        state.nSTEP = static_cast<int>(IS_REG_WAIT);
        for (const int serial : {0, 1, 2, 3}) state.lUSERSTATE.push_back({.stUSER = {serial, ""}, .nISPLAYER = 3});
        state.lUSERSTATE[0].lCARDS = Server::Wire("3D 3H 4S 5D 6D 7D 8D 9D KC 1D 2S");
        // For the other seats the cards are blanks, and just their number counts: seat 1 has 13 -
        // 2 - 2 = 9.
        for (const int serial : {1, 2, 3}) state.lUSERSTATE[serial].lCARDS.resize(serial == 1 ? 9 : 13);
        state.lREG = {{static_cast<int>(PT_PAIR), Server::Wire("QH QS")}};
    });
    Run(7);
    EXPECT_EQ(Seen(), "11 9 13 13 | 12H 12S |");
}

TEST_F(ZivizedPlay, PassMarkDisappearsAtTheNextTurnOrRound) {
    Dealt("41");
    for (const bool round : {false, true}) {
        Server::Pass(1);
        Run(0.5);
        EXPECT_TRUE(Server::Seat(1).is_PassMark());
        round ? Server::Step(IS_PATTERN_CLEAR) : Server::Turn(1);
        Run(0.5);
        EXPECT_FALSE(Server::Seat(1).is_PassMark()) << round;
    }
}

TEST_F(ZivizedPlay, TwosCanBecomeLowUntilTheNextDeal) {
    Dealt("41");
    // Looks up the 2S anew on each call, so it also works after the second deal. A high two has
    // the value 13 + 2 = 15; once a play declares twos low, it is 2 until the next deal.
    const auto two = [] { return Own().Find(CardFace{2, 4})->get_NoT(false, false); };
    EXPECT_EQ(two(), 15);
    Server::Play(1, "9H", PT_SINGLE, true);
    Run(1);
    EXPECT_EQ(two(), 2);
    Server::Deal(kOwnHand);
    Run(8);
    EXPECT_EQ(two(), 15);
}

struct Opened : ZivizedPlay {
    // In a duel, the loser's cards open only with the next step IS_OPEN.
    void Opens(int winner) {
        Server::Tell<zivized::R_CARDOPEN>([=](auto& open) {
            open.nSTEP = static_cast<int>(IS_OPEN);
            for (int serial = 0; serial < Server::Players(); ++serial) {
                auto& user = open.lUSER.emplace_back();
                user.stUSER.nSERIAL = serial;
                user.lCARDS = Server::Wire(serial ? "2D 3C 4C 6C 8S 8C QD KH AH AC 2H 10C 10D" : kOwnHand);
                if (serial == winner) user.lPENALTY = {{.nTYPE = static_cast<int>(PENALTY_TYPE_ZIVIZED::WINNER)}};
            }
            open.lUSER.front().lANITIME = {{0, 200}, {1, 30}, {43, 200}, {59, 500}};
        });
    }
    // The sprite names number the cards suit by suit, as (suit - 1) * 13 + rank: 3H is 2 * 13 + 3
    // = 29 and 2S is 3 * 13 + 2 = 41. A space follows each name, even the last.
    static std::string Faces(int serial) {
        std::string faces;
        for (const auto& card : Server::Seat(serial).Hand().lHand) faces += card->spr->SpriteName() + " ";
        return faces;
    }
};

TEST_F(Opened, NextTurnWaitsWhileOpenedHandsAreShown) {
    Dealt("41");
    Server::Play(1, "9H 9S", PT_PAIR);
    Run(1);
    Opens(1);
    Server::Turn(2);
    int frames = 0;
    // The turn was sent right behind the opened hands and has to wait 1.4 to 2 seconds for them;
    // 600 frames are ten seconds.
    for (; !Server::Seat(2).Hand()._bIs_Turn && frames < 600; ++frames) Run(1 / 60.0);
    EXPECT_NEAR(frames / 60.0, 1.7, 0.3);
    EXPECT_EQ(Faces(0), "3 29 43 5 6 7 8 9 37 50 26 1 41 ");
    // Seat 1 holds 11 cards after its pair while the message lists 13, so the last two, 10C and
    // 10D, aren't shown. They would be 23 and 10.
    EXPECT_EQ(Faces(1), "16 17 19 21 47 12 39 14 27 2 28 ") << "the opened cards are sorted by rank";
    EXPECT_EQ(Told(FacesOf(CardManager_01::Instance->lStack.back().lCard)), "9H 9S");
    Server::Step(IS_OPEN);
    Run(3);
    EXPECT_EQ(ResultPenalty_01::Instance->penaltyNum, 0) << "penalties are counted only in a duel";
}

TEST_F(Opened, DuelPenaltyIsTheSameEvenIfCountingIsCutShort) {
    // Both hands have 13 cards and count 13 while twos are high. With low twos seat 1 counts 31
    // and the own seat 22. Each seat loses once with the count cut short and once without.
    const struct {
        int winner;
        bool twoDown, cut;
        int count;
    } cases[] = {{0, false, false, 13}, {0, true, true, 31}, {1, false, true, 13}, {1, true, false, 22}};
    for (const auto& one : cases) {
        SCOPED_TRACE(fmt::format("winner {} two-down {} cut {}", one.winner, one.twoDown, one.cut));
        Dealt("40");
        CardManager_01::Instance->_check_zivized.rank.twoDown = one.twoDown;
        Opens(one.winner);
        for (int told = 0; told < 2; ++told) Server::Step(IS_OPEN);
        Run(0.7);
        // The count must still be running at this point, or cutting it short would prove nothing.
        EXPECT_LT(ResultPenalty_01::Instance->penaltyNum, one.count);
        if (one.cut) Server::Step(IS_OPEN_END);
        Run(one.cut ? 0.2 : 6);
        EXPECT_EQ(ResultPenalty_01::Instance->penaltyNum, one.count);
        const Hand_01& hand = Server::Seat(1 - one.winner).Hand();
        const Vec3 center = PositionManager_01::Instance->GetPos(2)->LocalPosition();
        for (size_t i = 0; i < hand.lHand.size(); ++i) {
            // The loser's cards end in one of two layouts. Own cards lie in a row of 13, those of
            // the opponent in a fan around position 2, from 270 degrees for card 0 to 270 - 180 =
            // 90 for card 12.
            const Vec2 row = PositionManager_01::Instance->getCardPos(0, static_cast<int>(i), 13),
                       fan = Card_01::OnCircle(center, 270 - 15 * static_cast<float>(i));
            const Vec2 at = hand.lHand[i]->object->LocalPosition();
            EXPECT_NEAR((at - (one.winner ? row : fan)).Length(), 0, 0.1) << i;
            EXPECT_NE(hand.lHand[i]->spr->SpriteName(), "53");
        }
    }
}

TEST_F(Opened, SpecialHandsEndTheHandWithoutPenalties) {
    for (const char* code : {"41", "40"}) {
        Dealt(code);
        Server::Tell<zivized::R_SP_REG>([](auto& reg) {
            reg.lANITIME = {{0, 100}, {1, 100}, {2, 250}, {3, 150}, {4, 20}};
            for (const int serial : {0, 1})
                reg.lREGUSER.push_back(
                    {.stUSER = {serial, ""},
                     .lCARDS = Server::Wire(serial ? "3C 4C 5C 6C 7C 8C 9C 10C JC QC KD 1C 2C" : kOwnHand),
                     .nPATTERN = static_cast<int>(PT_STRAIGHT13)});
        });
        // This message names seat 1 as the winner, but the special hands have already decided the
        // hand, so the seat must not be marked.
        Opens(1);
        Run(10);
        EXPECT_EQ(Seen(), IsFourSeatTable() ? "0 0 13 13 |  |" : "0 0 |  |");
        EXPECT_FALSE(Server::Seat(1).winner);
        const Card_01& shown = *CardManager_01::Instance->lCard[0];
        EXPECT_EQ(shown.cardState, CARD_STATE_01::REG);
        Server::Deal(kOwnHand);
        Run(8);
        EXPECT_FALSE(Table().spReg);
        EXPECT_EQ(Own().lHand.size(), 13u);
    }
}

}  // namespace
