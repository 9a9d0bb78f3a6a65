// Tests the domino table without a server.
#include "core/store/config.h"
#include "core/text/tables/card_table.h"
#include "core/text/tables/domino.h"
#include "games/domino/table_scene.h"
#include "games/domino/ui/hud.h"
#include "games/domino/ui/sound.h"
#include "games/table/hud/table_chat.h"
#include "games/table/hud/table_music.h"
#include "games/table/room/packet_queue.h"
#include "games/table/winner_show.h"
#include "tests/games/domino/domino_stage.h"
#include "tests/games/table_stage.h"
#include "tests/happens.h"

namespace {

// Opens a table with a DominoDealer, feeds it messages and lets time run, so that each test can
// compare what is on screen with what the dealer's hand says.
struct DominoTable37 : TableStage {
    void Open(const DominoDealer& dealer, int own = 0) {
        dealer.OpenRoom();
        // OpenRoom writes serial 0, so the player's own serial has to be set after it and before
        // the table is built. With kNoSeat the player is a watcher.
        cGlobalInfos::_g_pacIntoRoomOK_37->nSERIAL = own;
        OpenTable(AddDominoTable, [&] { dealer.Sit(); });
        Run(0.6);
    }
    // Whether a visible label shows exactly this text.
    static bool Shows(const std::string& text) {
        bool found = false;
        // Walks all the roots, unlike Seen, which looks below `root` alone.
        for (Object* root : World::Roots())
            root->Walk([&](Object& one) {
                const auto* label = one.Get<Label>();
                found |= label && label->IsShown() && label->Text() == text;
            });
        return found;
    }
    auto Seen(const std::string& sprite) const {
        return std::ranges::count_if(root->AllBelow<Sprite>(false),
                                     [&](const Sprite* one) { return one->SpriteName() == sprite; });
    }
    // Hides the global Tell and lets 0.1 seconds pass, so the table can handle the message before
    // the next check. Tests that write ::Tell send several messages with no frame between them.
    template <class Message>
    static void Tell(const Message& message) {
        ::Tell(message);
        Run(0.1);
    }
};

// Each case has a chain, its open ends, and the end that a bone played at `x` goes to, if any.
TEST_F(DominoTable37, PlayedBoneGoesToTheChosenEndIfItFits) {
    // A bone is its two numbers and its index in the double-six set, counted by the smaller
    // number: 0-0 is 0, 0-6 is 6, 1-1 is 7 and 4-4 is 22. The last, 6-6, is 27.
    const st37_BONE four{4, 4, 22}, fourOne{1, 4, 10}, fourSix{4, 6, 24}, oneSix{1, 6, 12}, oneTwo{1, 2, 8},
        threeFive{3, 5, 20};
    // A place is its number, the index of the bone at that end and the open half of that bone. In
    // `both`, place 2 is the second half of 4-4, which asks for a 4, and place 3 is the first half
    // of 1-4, which asks for a 1. In `outer`, place 4 is the 6 of 4-6.
    const List<st37_REGPLACE> lone{{1, 22, 1}, {2, 22, 2}}, both{{2, 22, 2}, {3, 10, 1}}, outer{{3, 10, 1}, {4, 24, 2}};
    struct Case {
        const char* what;
        List<st37_BONE> chain;
        List<st37_REGPLACE> places;
        st37_BONE bone;
        float x;
        std::optional<int> place;
        bool dropped = false;
    };
    const Case cases[] = {
        {"an empty board", {}, {}, oneSix, 50, 0},
        {"left of a lone double", {four}, lone, fourOne, -9, 1},
        {"right of a lone double", {four}, lone, fourOne, 9, 2},
        {"exactly on a lone double", {four}, lone, fourOne, 0, 2},
        {"the bone fits no end", {four}, lone, threeFive, 9, std::nullopt},
        {"only one end fits, even if it is far away", {four, fourOne}, both, oneSix, 400, 3},
        {"the bone fits the nearer end", {four, fourOne}, both, fourSix, 300, 2},
        {"dropped in the middle", {four, fourOne, fourSix}, outer, oneTwo, 9, 3, true},
        {"dropped on an end where it doesn't fit", {four, fourOne, fourSix}, outer, oneTwo, 67, std::nullopt, true}};
    Open(DominoDealer(2, emRULE_37::DRAW));
    BoneCenterArray_37& board = *BoneCenterArray_37::Instance;
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        // Bones and board are both reset, since each case takes the bones of its chain from the
        // box again.
        CardManager_37::Instance->GAMERESET();
        board.Clear();
        for (const st37_BONE& bone : one.chain) {
            BoneJoin join{bone};
            // The double is laid first and joins nothing. The others join bone 22: 1-4 at its half
            // 1, on the left, and 4-6 at its half 2, on the right.
            if (bone.nIDX != four.nIDX) join.nONTO = 22, join.nHALF = emBONESEQ_37(bone.nIDX == fourSix.nIDX ? 2 : 1);
            board.BoneAnimation(*CardManager_37::Instance->FromBox(), join, BoneCenterArray_37::Way::kAtOnce);
        }
        // The chain was laid without a message from the server, so the open ends have to be set by
        // hand.
        Domino().BoneRegPlaces = one.places;
        // Place 0 is the answer for an empty board, while an empty optional means that the bone
        // can't go there. The two must not be mixed up.
        EXPECT_EQ(board.PlaceFor(one.bone, {one.x, 0}, one.dropped), one.place);
    }
}

// Sends serials, indexes, counts and keys far outside their ranges, then a valid state. The test
// passes if the table survives the first part and is fully playable after the second.
TEST_F(DominoTable37, ImpossibleMessagesDoNoHarm) {
    DominoDealer dealer(4, emRULE_37::DRAW_MISSION);
    Open(dealer);
    const auto pace = DominoDealer::Pace();
    // At a table for four the serials are 0 to 3, so 4 is the first one past the end and -1 the
    // last one before the start.
    for (const int nobody : {-1, 4, 99, 255}) {
        const stUSER_BASE user{nobody, "nobody"};
        // The animation key 200 and the 90 bones are both too large: a whole set has 28.
        Tell(R_37_CHOICE_SUN{.lANITIME = {{200, 5}}, .lBONES = List<st37_BONE>(90)});
        Tell(R_37_CHOICE_BONE{user, 250, {9, 9, 99}});
        Tell(R_37_CHOICE_BONE{user, 3, {9, 9, 99}});
        Tell(R_37_CHOICERESULT{.stSUN = user});
        Tell(R_37_CURRENTSUN{.stUSER = user});
        // Three deals are wrong in different ways: a stranger receives the deck, nobody receives
        // anything from a huge deck, and a real player receives 40 bones.
        Tell(R_37_DIVIDE{.lANITIME = pace, .lUSERS = {{user, dealer.hand.deck}}, .nDECKCOUNT = -5});
        Tell(R_37_DIVIDE{.nDECKCOUNT = 1'000'000});
        Tell(R_37_DIVIDE{.lUSERS = {{dealer.User(0), List<st37_BONE>(40)}}});
        Tell(R_37_CURRENTTURN{.nTIME = -7, .stUSER = user});
        Tell(R_37_BONEREG{.stREG = {user, {7, 7, 77}}});
        // Here the player is real, but the bone 77 and the target bone 99 are not, so a check of
        // the serial alone is not enough.
        Tell(R_37_BONEREG{.stREG = {dealer.User(1), {7, 7, 77}}, .stUPDATE_INFO = {.stTARGET_PLACE_INFO = {1, 99, 9}}});
        Tell(R_37_GETBONEFROMDECK{.stUSER = user, .lBONES = List<st37_BONE>(30), .nDECKCOUNT = -30});
        Tell(R_37_GETBONEFROMDECK{.stUSER = dealer.User(2), .lBONES = List<st37_BONE>(60)});
        Tell(R_37_BONEPASS{.stUSER = user});
        // One side of the payment is a real player, so the table can't rely on both ends being
        // valid because one is.
        Tell(R_37_PASSPANALTY{.stGET = user, .stLOST = dealer.User(1), .stGET_PENALTY = 5, .stLAST_BONE = {0, 0, 99}});
        Tell(R_37_SETMISSION{.nMISSION_NUMBER = 200});
        Tell(R_37_MISSIONSTATE{.stTO = user, .nMULTI = 99});
        Tell(R_37_SHOWWINNER{.stWINNER = user, .nISALLREG = 1});
        Tell(R_37_BONEOPEN{.lBONEDATA = {{user, {{1, 1, 7}}}, {dealer.User(1), List<st37_BONE>(99)}}});
        Tell(R_37_RESULT{.lUSER = {{user, {}, 500}, {dealer.User(1), {}, -500}}, .nMISSION_MULTI = 99});
        Tell(R_37_RESULTJACKPOT{.nTO_POS = nobody, .stJACKPOTMONEY = 5});
        // The chain has more bones than a set, and its joins and open ends refer to indexes such
        // as 99, past the highest index, 27.
        Tell(R_37_GAMESTATE{.lUSERSTATE = {{.stUSER = user, .lBONES = List<st37_BONE>(50)},
                                           {.stUSER = dealer.User(0), .lBONES = List<st37_BONE>(50)}},
                            .stREG_BONE_INFO = {List<st37_BONE>(40), {{99, 98, 7, 97, 8}}, {{1, 99, 9}}},
                            .nDECKCOUNT = 1'000'000});
        Tell(R_37_GAMESTEP{.nSTEP = 0});
    }
    // Lets the animations that the messages started come to an end before the valid state arrives.
    Run(10);
    dealer.Resume();
    dealer.Turn();
    Run(1);
    EXPECT_TRUE(Domino().m_bMyTurn);
    EXPECT_EQ(CardManager_37::Instance->hands[0].size(), 7u);
    // The dealer has laid nothing, so the chain is empty and each of the seven bones may be
    // played.
    for (const auto& bone : CardManager_37::Instance->hands[0]) EXPECT_TRUE(bone->IsMarked());
}

// A player who joins between two hands may first receive a state without bones.
TEST_F(DominoTable37, TheFirstHandAfterJoiningCanBeSeenAndTouched) {
    DominoDealer dealer(2, emRULE_37::DRAW);
    Open(dealer);
    // This state lists no players and therefore no bones, so the deal that follows has to build
    // the hand from nothing.
    Tell(R_37_GAMESTATE{.stSUN = dealer.User(0)});
    dealer.Deal();
    Run(8);
    const auto& hand = CardManager_37::Instance->hands[0];
    ASSERT_EQ(hand.size(), 7u);
    for (const auto& bone : hand) {
        EXPECT_TRUE(bone->touch->Enabled());
        // A bone that can be touched may still be transparent, so both are checked.
        EXPECT_EQ(bone->Face().Alpha(), 1);
    }
}

// A player who joins between two hands may receive a state that lists no players.
TEST_F(DominoTable37, JoiningBetweenHandsIncludesThePlayerInTheDrawForTheLead) {
    using enum GAME_STEP_37;
    // The second value tells whether the player has to sit out the draw when the state arrives in
    // that step.
    const std::pair<GAME_STEP_37, bool> cases[] = {{IS_STOP, false},       {IS_DM_DEALER_ANI, false},
                                                   {IS_CHOICE_STEP, true}, {IS_RESULT_JACKPOT_WAIT, true},
                                                   {IS_STOP_WAIT, false},  {IS_DM_REBUYIN, false}};
    for (const auto& [step, waits] : cases) {
        SCOPED_TRACE(static_cast<int>(step));
        // The table is opened anew for each step, so that nothing from the last case decides
        // whether the player waits.
        const DominoDealer dealer(4, emRULE_37::DRAW);
        Open(dealer);
        Tell(R_37_GAMESTATE{.nSTEP = step});
        dealer.Choose(7);
        Run(0.5);
        // Exactly one of the two signs may be visible: the waiting picture or the invitation to
        // pick.
        EXPECT_EQ(World::Find("m_sprWaitImage")->Active(), waits);
        EXPECT_EQ(World::Find("m_sprChoiceText")->Active(), !waits)
            << "only players who take part are asked to pick a bone";
        // Seat 1 takes place 1 and seat 0 takes place 0, so place 5 stays free throughout. It is
        // still open to the player after the other's pick, and closes with the player's own.
        for (const int seat : {1, 0}) {
            dealer.Pick(seat, seat, {});
            Run(0.1);
            EXPECT_EQ(driver.CanTap("choice5"), seat != 0) << "each player picks only one bone";
        }
    }
}

// The deal may hide the other players' bones, or leave those players out.
TEST_F(DominoTable37, OtherPlayersHiddenBonesReachTheChainWhenPlayed) {
    // What the player learns about the hands: all the players but just his own bones, himself
    // alone, nothing at all as a watcher, or the state sent after a reconnection.
    enum Told { kNames, kOwnOnly, kNothing, kWhenHeCameBack };
    for (const Told told : {kNames, kOwnOnly, kNothing, kWhenHeCameBack}) {
        SCOPED_TRACE(told);
        DominoDealer dealer(3, emRULE_37::DRAW);
        Open(dealer, told == kNothing ? kNoSeat : 0);
        R_37_DIVIDE deal{.nSTEP = 15, .lANITIME = DominoDealer::Pace()};
        for (int seat = 0; seat < 3; ++seat)
            if (told == kNames || (told == kOwnOnly && seat == 0))
                deal.lUSERS.push_back({dealer.User(seat), seat ? List<st37_BONE>() : dealer.hand.hands[0]});
        // Without `all`, Resume sends empty lists for the others, which is how a returning player
        // gets them.
        told == kWhenHeCameBack ? dealer.Resume(19, false) : Tell(deal);
        Run(12);
        const auto& hands = CardManager_37::Instance->hands;
        // No message gave seat 1 a single bone in any of the four cases, yet seven must lie there.
        EXPECT_EQ(hands[1].size(), 7);
        // Seat 1 starts, so the very first bone laid is one whose numbers the table hasn't been
        // told before.
        dealer.hand.turn = 1;
        while (!dealer.hand.IsOver()) {
            dealer.Play();
            Run(3);
            // Compares all the hands after each move, which covers both laid bones and drawn ones.
            for (int seat = 0; seat < 3; ++seat) EXPECT_EQ(hands[seat].size(), dealer.hand.hands[seat].size());
            // When the turn comes to seat 0, the ends of the chain on screen must agree with the
            // dealer's rules on whether a bone fits. The bones come from the dealer's hand, so
            // this works for a watcher too.
            if (dealer.hand.turn != 0) continue;
            const auto fits = [](const st37_BONE& own) { return BoneCenterArray_37::Instance->FitsSomewhere(own); };
            EXPECT_EQ(std::ranges::any_of(dealer.hand.hands[0], fits), dealer.hand.Pick().has_value());
        }
    }
}

// The two players have serials 0 and 2, and the watcher has none, so the seats can't be worked out
// from an own seat.
TEST_F(DominoTable37, WatcherOfATableForTwoSeesBothPlayers) {
    Open(DominoDealer(2, emRULE_37::DRAW), kNoSeat);
    for (const char* name : {"Ana", "Budi"}) EXPECT_TRUE(Shows(name)) << name;
}

// In rooms with missions, the number 0 asks for blank halves. Where a pass costs money, it means no mission.
TEST_F(DominoTable37, ReconnectingRestoresTheMissionOfTheHand) {
    // The picture for a mission is named dice_1 followed by its number, so dice_10 stands for
    // blanks and dice_16 for sixes.
    for (int pips = 0; pips <= 6; ++pips)
        EXPECT_TRUE(Resources::FindAtlas("Domino")->Has("dice_1" + std::to_string(pips))) << pips;
    for (const auto& [rule, missions] : {std::pair{emRULE_37::DRAW_MISSION, 1}, {emRULE_37::BLOCK_PANALTY, 0}}) {
        DominoDealer dealer(2, rule);
        Open(dealer);
        dealer.hand.mission = 0;
        dealer.hand.turn = 1;
        // Budi lays 0-4, index 4, on the empty board at place 0. The ends are then 0 and 4, so a
        // mission for blanks can mark one end, not two. The double blank keeps his hand from
        // running out.
        dealer.hand.hands[1] = {{0, 4, 4}, {0, 0, 0}};
        dealer.hand.Lay({4, 0});
        dealer.Resume();
        EXPECT_EQ(Seen("dice_10"), missions);
        EXPECT_EQ(Seen("GLYPH_STAR"), missions) << "only a mission marks the blank end with a star";
    }
}

// Compares the announced size of the deck with the bones that are still invisible, at each
// announcement and not just after the deal.
TEST_F(DominoTable37, UndealtBonesAreCountedInTheBoneyard) {
    struct Counter : Component {
        void OnCreate() override { On<DeckCounted>(&Counter::Hear); }
        void Hear(const DeckCounted& deck) {
            const auto lies = [](const auto& bone) { return bone->Face().Alpha() == 0; };
            // The single equals sign is intended: it stores the count for the check at the end of
            // the test and compares the same value with the invisible bones.
            EXPECT_EQ(std::ranges::count_if(CardManager_37::Instance->cardInfo, lies), counted = deck.count);
        }
        int counted = 0;
    };
    const DominoDealer dealer(2, emRULE_37::DRAW);
    Open(dealer);
    // The listener is added before the deal, or it would miss the announcements made while the
    // bones go out.
    const Counter& deck = *Object::Make("deck")->Add<Counter>();
    dealer.Deal();
    Run(10);
    // Two players take 7 bones each from the 28.
    EXPECT_EQ(deck.counted, 14);
}

TEST_F(DominoTable37, DealTakesNoLongerAtALowFrameRate) {
    const DominoDealer dealer(4, emRULE_37::DRAW);
    Open(dealer);
    R_37_DIVIDE deal{.nSTEP = 15, .lANITIME = DominoDealer::Pace()};
    // Pace already has 300 for this key, so the later entry has to win. At 0.04 seconds, 28 bones
    // take 1.12 seconds; at 0.3 they would take 8.4 and break the limit below.
    deal.lANITIME.push_back({static_cast<int>(EM_TIME_37::DIVIDE_BONE_MOVE_DELAY), 40});
    for (int seat = 0; seat < 4; ++seat) deal.lUSERS.push_back({dealer.User(seat), dealer.hand.hands[seat]});
    ::Tell(deal);
    bool dealt = false;
    // The queue keeps its order, so this runs once the deal ahead of it has finished and marks its
    // end.
    PacketQueue::Instance()->Enqueue([&] { dealt = true; });
    double seconds = 0;
    // A frame of 0.09 seconds is longer than two delays of 0.04, so several bones must be able to
    // leave in one frame. At one bone a frame, the bones alone would take 2.52 seconds. The limit
    // of 9 seconds ends the loop if the deal never finishes.
    for (; !dealt && seconds < 9; seconds += 0.09) World::Frame(0.09), World::EndFrame();
    EXPECT_LT(seconds, 2.7);  // the box of bones opens, 28 bones leave it 0.04 seconds apart, and it disappears
}

TEST_F(DominoTable37, LastBoneSignIsShownOnlyForASingleBone) {
    DominoDealer dealer(2, emRULE_37::DRAW);
    Open(dealer);
    // The hand starts empty, so the first draw leaves one bone in it and the second, of three,
    // leaves four.
    dealer.hand.hands[0].clear();
    dealer.Resume();
    const Object* sign = Player_37::players[0]->object->Find("m_sprBoneNotice");
    for (const size_t drawn : {1, 3}) {
        Tell(R_37_GETBONEFROMDECK{
            .lANITIME = DominoDealer::Pace(), .stUSER = dealer.User(0), .lBONES = List<st37_BONE>(drawn)});
        EXPECT_EQ(sign->ActiveSelf(), drawn == 1);
        Run(2);
    }
    // The other way to a single bone: one of these two is laid, and the sign has to appear without
    // a draw.
    dealer.hand.hands[0] = {{1, 4, 10}, {2, 2, 13}};
    dealer.Resume();
    dealer.Play();
    Run(1);
    EXPECT_TRUE(sign->ActiveSelf()) << "the player has one bone left";
}

TEST_F(DominoTable37, ARefusedBoneGoesBackToItsHand) {
    DominoDealer dealer(2, emRULE_37::DRAW);
    Open(dealer);
    dealer.Resume();
    dealer.Turn();
    Run(1);
    Object* bone = CardManager_37::Instance->hands[0][3]->object;
    // Read after a second has passed, when the bones have settled in their places; an earlier
    // value might be a point on their way.
    const Vec3 home = bone->LocalPosition();
    bone->SetLocalPosition({-200, 250});  // where the player dropped it
    // Until this message arrives the bone could still be accepted, so it is the refusal that has
    // to bring it home.
    Tell(R_37_BONEREGERROR{});
    Run(1);
    EXPECT_EQ(bone->LocalPosition(), home);
}

TEST_F(DominoTable37, MessageBoxReturnsADraggedBoneToTheHand) {
    DominoDealer dealer(2, emRULE_37::DRAW);
    Open(dealer);
    dealer.Resume();
    dealer.Turn();
    Run(1);
    const Object& bone = *CardManager_37::Instance->hands[0][3]->object;
    const Vec3 home = bone.LocalPosition();
    // Two ways to open a message box: a message from the server, and the flag that the socket
    // class keeps.
    const std::function<void()> boxes[] = {[] { Tell(R_GAMEMESSAGE<37>{.szMSG = "The house closes soon."}); },
                                           [] { SubGameSocket::m_bdisMessage = true; }};
    for (const auto& open : boxes) {
        Input::MovePointer(Window::ToPixels(bone.Position()));
        Input::PressPointer();
        // The press needs frames of its own, so that it is seen at the old position before the
        // pointer moves.
        driver.Frames(2);
        Input::MovePointer(Window::ToPixels({0, 0.2f}));
        driver.Run(0.3);
        // Proves that the drag has really begun; otherwise the checks below would pass without
        // testing anything.
        EXPECT_NE(bone.LocalPosition(), home);
        // The box opens while the pointer is still down, and the bone must return without waiting
        // for the release.
        open();
        driver.Run(0.3);
        EXPECT_EQ(bone.LocalPosition(), home);
        // The late release must neither play the bone nor move it again.
        Input::ReleasePointer();
        driver.Run(0.5);
        EXPECT_EQ(bone.LocalPosition(), home);
        // A box left open would cover the table when the next way is tried.
        if (driver.CanTap("PublicMsgYes")) driver.Tap("PublicMsgYes");
        driver.Run(0.5);
    }
}

// A dragged bone is played only if it is dropped on the board.
TEST_F(DominoTable37, BoneDroppedOutsideTheBoardReturnsToTheHand) {
    DominoDealer dealer(2, emRULE_37::DRAW);
    Open(dealer);
    dealer.Resume();
    dealer.Turn();
    Run(1);
    struct Case {
        const char* where;
        Vec2 to;
        bool comesBack;
    };
    const Object* bone = CardManager_37::Instance->hands[0][3]->object;
    const Vec3 home = bone->LocalPosition();
    const std::string name = CardManager_37::Instance->hands[0][3]->touch->object->name;
    // Hides the fixture's driver, so the drags here run with frames of 0.03 seconds.
    Driver driver{{.frame = 0.03}};
    // The drop on the board has to stay last: it takes the bone out of the hand, and the other
    // cases need it there.
    for (const Case& one : {Case{"over the hand", {120, -240}, true}, Case{"over a seat", {0, 290}, true},
                            Case{"beside the cloth", {590, -100}, true}, Case{"on the board", {0, 60}, false}}) {
        SCOPED_TRACE(one.where);
        driver.Drag(name, one.to.x, one.to.y);
        driver.Run(0.5);
        EXPECT_EQ(bone->LocalPosition() == home, one.comesBack);
    }
}

// While the chat is open, no bone can be played.
TEST_F(DominoTable37, TouchingAnythingElseClosesTheChat) {
    DominoDealer dealer(2, emRULE_37::DRAW);
    Open(dealer);
    dealer.Resume();
    dealer.Turn();
    Run(1);
    const std::string bone = CardManager_37::Instance->hands[0][3]->touch->object->name;
    // The bone is touched in two ways and the menu in one. The player has the turn, so without the
    // chat both touches of the bone would count as moves.
    const std::function<void()> touches[] = {[&] { driver.Tap(bone); }, [&] { driver.Drag(bone, 0, 60); },
                                             [&] {
                                                 driver.Tap("menuBtn");
                                                 Run(0.5);
                                                 driver.Tap("GuideBtnClick");
                                             }};
    for (const auto& touch : touches) {
        // Opened again for each touch, as the one before has closed it.
        TableChat::Instance->EnableExtWindow(true);
        Run(1);
        touch();
        EXPECT_FALSE(TableChat::Instance->IsOpen()) << &touch - touches;
    }
}

TEST_F(DominoTable37, OnlyThePlayersExitLeavesTheTable) {
    Open(DominoDealer(2, emRULE_37::DRAW));
    // The booked exit comes with the state, so the table needs no separate message to show it.
    Tell(R_37_GAMESTATE{.lUSERSTATE = {{.stUSER = {0, "Ana"}, .nEXITBOOKING = 1}}});
    EXPECT_TRUE(Player_37::players[0]->IsLeaving()) << "the booked exit is shown again after reconnecting";
    // 255 and 99 are no serials of this table, 1 is empty at a table for two, and 2 is Budi. He
    // leaves twice, so the second message finds his seat already empty.
    for (const int other : {255, 99, 1, 2, 2}) Tell(R_EXIT<37>{.stUSER = {other, "Budi"}});
    EXPECT_FALSE(GameMain_37::Instance->_bBlockSocket);
    Tell(R_EXIT<37>{.stUSER = {0, "Ana"}});
    EXPECT_TRUE(GameMain_37::Instance->_bBlockSocket);
}

// The server's list of buttons only brings the address of the rules.
TEST_F(DominoTable37, ServersButtonListDoesNotChangeTheButtons) {
    Open(DominoDealer(2, emRULE_37::DRAW));
    // Lists the buttons by name, with a minus after those that can't be used. One comparison of
    // the text thus notices a button that appears, vanishes or changes its state.
    const auto shown = [&] {
        std::string all;
        for (const auto* button : root->AllBelow<Button>(false))
            all += button->object->name + (button->Usable() ? " " : "- ");
        return all;
    };
    const std::string before = shown();
    Config::setInt(CONFIGIDX::GUIDE_CHECK, 1);
    R_BUTTONSET<37> buttons;
    // Each entry asks for its button to be hidden, so obeying even one of them for a button on
    // screen would change the list.
    for (int index = 0; index < 24; ++index)
        buttons.lBTNS.push_back({.nINDEX = index, .nSTATE = BTN_STATE::BTN_HIDE, .szMSG = "http://rules.example"});
    Tell(buttons);
    EXPECT_EQ(shown(), before);
    EXPECT_EQ(Config::getString(CONFIGIDX::GUIDE_URL), "http://rules.example");
}

TEST_F(DominoTable37, AutoPlayIsShownOnceTheServerHasAgreed) {
    const DominoDealer dealer(2, emRULE_37::DRAW);
    Open(dealer);
    driver.Tap("btnAuto");
    // The tap is just a request. The flag stays off until the server's answer, because the server
    // may not agree.
    EXPECT_FALSE(Domino()._bAuto);
    Tell(R_AUTOSET<37>{.nISAUTO = 1});
    EXPECT_TRUE(Domino()._bAuto);
}

// After an absence, the next draw for the lead may arrive while the table still shows the last hand.
TEST_F(DominoTable37, MessagesThatArriveTogetherKeepTheirOrder) {
    const DominoDealer dealer(2, emRULE_37::DRAW_MISSION);
    Open(dealer);
    // From here to the run below no time passes, so the table gets the rest of the last hand, the
    // reset and the new draw all at once.
    dealer.Resume();
    ::Tell(R_37_GETBONEFROMDECK{
        .lANITIME = DominoDealer::Pace(), .stUSER = dealer.User(0), .lBONES = {dealer.hand.deck.front()}});
    ::Tell(R_37_GAMESTEP{.nSTEP = 0});
    dealer.Choose(7);
    ::Tell(R_37_SETMISSION{.nMISSION_NUMBER = 3});
    Run(3);
    EXPECT_TRUE(driver.CanTap("choice3"));
    // The mission was sent after step 0, so a reset that ran too late would wipe it out.
    EXPECT_EQ(Domino().DiceNumber, 3);
}

// Only the ends where the picked bone fits stay lit.
TEST_F(DominoTable37, PickedBoneLightsOnlyMatchingEnds) {
    DominoDealer dealer(2, emRULE_37::DRAW);
    Open(dealer);
    dealer.hand.hands[0] = {{1, 4, 10}, {2, 2, 13}};
    dealer.hand.turn = 1;
    // Budi lays 4-5, index 23, so the ends are 4 and 5. Of the player's bones, 1-4 fits one end
    // and 2-2 fits neither.
    dealer.hand.hands[1] = {{4, 5, 23}, {0, 0, 0}};
    dealer.hand.Lay({23, 0});
    dealer.Resume();
    dealer.Turn();
    Run(1);
    const auto ends = [&] { return Seen("BONE_END"); };
    // With no bone picked, both ends are lit.
    EXPECT_EQ(ends(), 2);
    EXPECT_FALSE(Shows(TextOf(DOMINOLTEXTUIIDX::T_TAPTABLE)));
    driver.Tap("bone10");
    EXPECT_EQ(ends(), 1);
    EXPECT_TRUE(Shows(TextOf(DOMINOLTEXTUIIDX::T_TAPTABLE)));
    driver.Tap("bone10");
    EXPECT_EQ(ends(), 1) << "a second tap right after the first is ignored";
    // Gives the pause after which a tap on the same bone counts again, this time to put it back.
    Run(0.1);
    driver.Tap("bone10");
    EXPECT_EQ(ends(), 2);
    Run(0.1);
    driver.Tap("bone13");
    EXPECT_EQ(ends(), 0) << "the picked bone fits nowhere";
    EXPECT_FALSE(Shows(TextOf(DOMINOLTEXTUIIDX::T_TAPTABLE)));
}

TEST_F(DominoTable37, WinnerIsNamedAtOnceAndAmountsStayUntilTheNextHand) {
    DominoDealer dealer(2, emRULE_37::DRAW);
    Open(dealer);
    dealer.Resume();
    // The result with the amounts comes later, so the name of the winner can't depend on it.
    Tell(R_37_SHOWWINNER{.lANITIME = DominoDealer::Pace(), .stWINNER = dealer.User(0)});
    EXPECT_TRUE(Shows(TextOf(GAMELTEXTUIIDX::T_YOUWIN)));
    // The inner pair is the player's money after the hand and the running total, here 900 and 400
    // for Ana.
    Tell(R_37_RESULT{.lANITIME = DominoDealer::Pace(),
                     .lUSER = {{dealer.User(0), {900, 400}, 400}, {dealer.User(1), {100, -400}, -400}}});
    Run(3);
    EXPECT_EQ(Player_37::players[0]->l_Money, 900);
    EXPECT_EQ(Player_37::players[2]->l_HistoryMoney, -400);
    // Collects the amounts from the plates that are visible, since a hidden plate may still hold
    // an old one.
    const auto amounts = [&] {
        std::vector<int64_t> all;
        for (const auto* plate : root->AllBelow<OutcomePlate>(false))
            if (plate->IsShown()) all.push_back(plate->Amount());
        return all;
    };
    EXPECT_EQ(amounts(), (std::vector<int64_t>{400, -400}));
    // Step 0 begins the next hand; three seconds of waiting before it have not removed the
    // amounts.
    Tell(R_37_GAMESTEP{.nSTEP = 0});
    EXPECT_TRUE(amounts().empty());
}

TEST_F(DominoTable37, LosersPointsHideForTheHeartAndReturnMultiplied) {
    DominoDealer dealer(2, emRULE_37::DRAW_MISSION);
    Open(dealer);
    // Ana has no bones left and wins. Budi keeps 3-4, which is worth 7 points.
    dealer.hand.hands = {{}, {{3, 4, 19}}};
    dealer.Resume();
    dealer.End();
    Run(0.1);
    EXPECT_TRUE(Shows(TextOf(GAMELTEXTUIIDX::T_YOUWIN)));
    Run(3);
    const NumSet_37& points = *Player_37::players[2]->score;
    EXPECT_EQ(points.Face().Alpha(), 1);
    dealer.Pay(3);
    Run(1);
    // A second into the payment the points have made room for the heart, and they are back 1.5
    // seconds later.
    EXPECT_EQ(points.Face().Alpha(), 0);
    Run(1.5);
    EXPECT_EQ(points.Face().Alpha(), 1);
    // The 7 points of 3-4 times the multiplier 3.
    EXPECT_EQ(points.LastMoney, 21);
}

TEST_F(DominoTable37, JackpotDragonAppearsBeforeItsBar) {
    const DominoDealer dealer(2, emRULE_37::DRAW);
    Open(dealer);
    // The opening lasts 1 second. The first look comes after 0.1 seconds, when the bar must still
    // be missing, and the second after 1.1.
    Tell(R_37_RESULTJACKPOT{.lANITIME = {{EM_TIME_37::JACKPOT_START_ANI, 1'000}}, .stJACKPOTMONEY = 50'000});
    EXPECT_EQ(Seen("CHAR_JACKPOT_0"), 1);
    EXPECT_EQ(Seen("PAD_GOLD_6"), 0);
    Run(1);
    EXPECT_EQ(Seen("PAD_GOLD_6"), 1);
}

TEST_F(DominoTable37, PassPenaltyGoesToTheOtherPlayer) {
    DominoDealer dealer(2, emRULE_37::BLOCK_PANALTY);
    Open(dealer);
    // One bone has to be laid first, because the penalty below names the last bone of the chain,
    // and an empty chain has none.
    dealer.hand.Lay(*dealer.hand.Pick());
    dealer.Resume();
    Tell(R_37_BONEPASS{.lANITIME = DominoDealer::Pace(), .stUSER = dealer.User(1)});
    Run(1);
    EXPECT_EQ(Seen("SEAT_PAD_TURN"), 1);
    R_37_PASSPANALTY penalty{.stGET = dealer.User(0),
                             .stLOST = dealer.User(1),
                             .stGET_PENALTY = 500,
                             .stLOSE_PENALTY = 500,
                             .stGET_HAVEMONEY = {1'235'000, 700},
                             .stLOSE_HAVEMONEY = {2'468'500, -900},
                             .nMULTI = 1,
                             .stLAST_BONE = dealer.hand.chain.lREG_BONES.back(),
                             .lANITIME = DominoDealer::Pace()};
    Tell(penalty);
    EXPECT_EQ(Seen("SEAT_PAD_TURN"), 0) << "no seat has the turn while a penalty is paid";
    const Player_37 &gets = *Player_37::players[0], &pays = *Player_37::players[2];
    const auto amount = [](const Player_37& player) { return player.object->FirstBelow<OutcomePlate>()->Amount(); };
    // The amounts stay for a short time, so the test looks again at small intervals instead of at
    // one fixed moment.
    ASSERT_TRUE(Happens([&] { return amount(gets) == 500; }, 0.02));
    EXPECT_EQ(amount(pays), -500);
    ASSERT_TRUE(Happens([&] { return amount(gets) == 0; }, 0.02));
    const auto* multiplier = BoneCenterArray_37::Instance->object->Find("m_sprPanaltyMult")->Get<Sprite>();
    EXPECT_GT(multiplier->Alpha(), 0.8f) << "the multiplier fades only after the amounts";
    Run(2);
    EXPECT_EQ(multiplier->Alpha(), 0);
    EXPECT_EQ(gets.l_Money, 1'235'000);
    EXPECT_EQ(pays.l_Money, 2'468'500);
    EXPECT_EQ(gets.l_HistoryMoney, 700);
    EXPECT_EQ(pays.l_HistoryMoney, -900);

    // Payer and receiver are now the same, so nothing may be shown, not even the multiplier.
    penalty.stLOST = dealer.User(0);
    Tell(penalty);
    EXPECT_EQ(multiplier->Alpha(), 0) << "players pay no penalty to themselves";
    penalty.stLOST = dealer.User(1);
    // With no amounts to fade after, nothing starts the fade of the multiplier.
    penalty.stGET_PENALTY = 0;
    Tell(penalty);
    Run(2);
    EXPECT_EQ(multiplier->Alpha(), 1) << "the multiplier stays if nothing is paid";
}

TEST_F(DominoTable37, ATournamentIsShownFromTheCountdownToItsWinner) {
    DominoDealer dealer(4, emRULE_37::DRAW);
    Open(dealer);
    // This message alone makes the room a tournament; the steps below rely on it.
    Tell(R_DMROOMINFO<37>{.nROUNDNUM = 1, .stANTE = 500, .stSTARTBUYIN = 100'000});
    EXPECT_TRUE(cGlobalInfos::IsDeathMatch());
    Tell(R_DMREADY<37>{.szMSG = "Wait", .nCURUSERCNT = 3, .nSTARTUSERCNT = 4});
    EXPECT_TRUE(Shows("Wait\n3 / 4"));
    R_37_CHAIRSTATE chairs;
    // A player who waits unseen: the seat is taken, but the money must stay off the table until
    // the round starts.
    auto& hidden = chairs.lCHAIRS.emplace_back();
    hidden.stUSER = dealer.User(1);
    hidden.nSTATE = USERSTATE::US_SIT;
    hidden.nHIDDEN = 1;
    hidden.stHAVEMONEY.stHAVEMONEY = 50'000;
    Tell(chairs);
    EXPECT_FALSE(Player_37::players[1]->lbMoney->object->ActiveSelf());
    TableChat::Instance->EnableExtWindow(true);
    // The same chairs are sent again, now with the chat open, to see it close.
    Tell(chairs);
    EXPECT_FALSE(TableChat::Instance->IsOpen()) << "the chat is closed before the first round";
    Tell(R_DMREADY<37>{.nISSHOW = 1, .nREMAINSEC = 2'000});
    EXPECT_FALSE(Shows("Wait\n3 / 4"));
    // The start of the round ends the secrecy, so the money that was sent earlier appears.
    Tell(R_DMROUND<37>{.nSTEP = 3, .nROUNDNUM = 1});
    EXPECT_TRUE(Player_37::players[1]->lbMoney->object->ActiveSelf());

    // Citra takes 50,000 from serial 1, which is all that player has, and ends with 150,000.
    Tell(R_DMRESULTINFO<37>{
        .nSTEP = 45, .nMOVETIME = 1'000, .lRESULT = {{.stUSER = {2, ""}, .stMONEY = 150'000, .lGETS = {{1, 50'000}}}}});
    Run(2);
    EXPECT_EQ(Player_37::players[2]->l_Money, 150'000);
    EXPECT_EQ(Player_37::players[1]->l_Money, 0);
    Tell(R_DMREBUYIN<37>{.nROUND = 2, .nBUYINBTN = 1, .nREMAINSEC = 3'000});
    EXPECT_TRUE(Panel_DMBuyIn::GetInstance()->IsOpen());
    // Giving up closes the player's own panel, but seat 1 may still buy in again, as the next
    // message shows.
    Panel_DMBuyIn::GetInstance()->OnGiveUp();
    EXPECT_FALSE(Panel_DMBuyIn::GetInstance()->IsOpen());
    Tell(R_DMREBUYINDONE<37>{.stUSER = {1, ""}, .stBUYINMONEY = 100'000});
    EXPECT_EQ(Player_37::players[1]->l_Money, 100'000);
    Tell(
        R_DMWINNER<37>{.nSTEP = 48, .lWINNERS = {{.stUSER = {2, "Citra"}, .stTOTALWINMONEY = 999}}, .nANITIME = 4'000});
    Run(1);
    EXPECT_EQ(Domino().gStep, GAME_STEP_37::IS_DM_RESULT_WINNER_ANI);
    // The same kind of wrong serials as in the test of impossible messages, now in a running
    // tournament. The transfers have a stranger at both ends, then at each end in turn.
    for (const int nobody : {4, 99, 255}) {
        Tell(R_DMREBUYINDONE<37>{.stUSER = {nobody, ""}, .stBUYINMONEY = 100'000});
        Tell(R_DMGIVEUPBUYIN<37>{.stTOTALMONEY = 5, .lBUYINS = {{nobody, nobody, 5}, {1, nobody, 5}, {nobody, 1, 5}}});
        Tell(R_DMRESULTINFO<37>{.lRESULT = {{.stUSER = {nobody, ""}, .lGETS = {{1, 5}}}}});
        Tell(R_DMREBUYINTURN<37>{.nTURNTIME = -5, .lUSERS = {{nobody, ""}}});
    }
    // A message without winners must be accepted too.
    Tell(R_DMWINNER<37>{});
    // Removing the table has to clear the global tournament flag, or the next table would open as
    // a tournament.
    World::Clear();
    EXPECT_FALSE(cGlobalInfos::IsDeathMatch()) << "leaving the table ends the tournament for the player";
}

TEST_F(DominoTable37, WaitingTournamentPlayersStayAnonymousAndLeaveNoTrace) {
    const DominoDealer dealer(4, emRULE_37::DRAW);
    Open(dealer);
    // Shows that the profile can normally be opened, so the check below can't pass for another
    // reason.
    EXPECT_TRUE(driver.CanTap("UserInfoCall#1"));
    CHAIR<37> budi;
    budi.stUSER = dealer.User(1);
    budi.nSTATE = USERSTATE::US_SIT;
    budi.nHIDDEN = 1;
    Tell(R_CHAIRMOD<37>{.nNEXTSTATE = USERSTATE::US_SIT, .stTO = budi});
    EXPECT_FALSE(driver.CanTap("UserInfoCall#1")) << "the profile would reveal an anonymous player";
    EXPECT_EQ(Seen("SPINNER"), 1);
    // The player leaves: the chair goes from him to nobody. The sign of waiting must go with him.
    Tell(R_CHAIRMOD<37>{.nNEXTSTATE = USERSTATE::US_NONE, .stFROM = budi, .stTO = {.stUSER = {kNoSeat, ""}}});
    EXPECT_EQ(Seen("SPINNER"), 0);
}

// Tests operations that no message of the server needs today.
TEST_F(DominoTable37, BonesGrowFadeAndShowAnyPicture) {
    DominoDealer dealer(2, emRULE_37::DRAW);
    Open(dealer);
    dealer.Resume();
    CardManager_37& bones = *CardManager_37::Instance;
    Card_37 &first = *bones.hands[0][0], &second = *bones.hands[0][1];
    bones.Cardscale(first);
    bones.Cardscale(second);
    EXPECT_EQ(first.object->LocalScale().x, 0.85f);
    EXPECT_EQ(second.object->LocalScale().x, 1);
    // AlphaClear describes the fade, and Start runs it over the following frames.
    bones.Start(bones.AlphaClear(0.1f, &first));
    Run(0.6);
    EXPECT_EQ(first.Face().Alpha(), 0);
    // Frames count from 1 and the pictures from 0, so frame 4 shows the picture named 3.
    second.SetFrame(4);
    second.CardOpen();
    Run(0.5);
    EXPECT_EQ(second.touch->object->Get<Sprite>()->SpriteName(), "3");
    // Undoes both changes at once: the faded bone is visible again and the other shows its own
    // picture.
    bones.SetMyBones();
    EXPECT_EQ(first.Face().Alpha(), 1);
    EXPECT_NE(second.touch->object->Get<Sprite>()->SpriteName(), "3");
    EXPECT_EQ(UIManager_37::MissionTypeReturn(3), 3);
    EXPECT_EQ(UIManager_37::MissionTypeReturn(5), 0);
}

TEST_F(DominoTable37, SoundIsPickedFromItsRange) {
    Open(DominoDealer(2, emRULE_37::DRAW));
    const auto& sound = static_cast<Sound_37&>(*TableSound::Instance);
    // The choice counts from the first sound of the range, so 2 after E_RecBone1 is E_RecBone3.
    sound.EffRandomPlay(SOUNDIDX_37::E_RecBone1, 2, 1);
    EXPECT_TRUE(TableMusic::IsEffPlaying(AudioClip::Find("E_RecBone3")));
    // Both numbers lead far outside the list of sounds, one on each side. The calls just have to
    // return.
    for (const int beyond : {-1000, 1000}) sound.EffRandomPlay(SOUNDIDX_37::E_RecBone1, beyond, 1);
}

}  // namespace
