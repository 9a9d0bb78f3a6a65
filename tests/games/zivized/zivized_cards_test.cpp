/*
 * Checks how cards are dealt, moved, played, touched and sent to the server, on a table that holds
 * nothing but a card manager, a play show and a recorder of sounds and effects. The tests fill
 * hands from short texts such as "3D 10H", start a movement or move the pointer, run a number of
 * frames, and then compare positions, sprites, states and the hand's order, mostly as text. Time
 * passes only as frames are run, so the frame counts belong to the durations given to the
 * movements. The fixtures build on each other: one adds helpers for deals, one a hand of eight
 * cards to touch, and one a loopback server that records requests.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "games/table/room/input_queue.h"
#include "games/zivized/cards/card_manager.h"
#include "games/zivized/names.h"
#include "net/link/sockets.h"
#include "tests/games/table_stage.h"
#include "tests/games/zivized/zivized_deck.h"
#include "tests/happens.h"
#include "tests/loopback.h"

namespace {

using enum CARD_STATE_01;
using enum GAME_STEP_ZIVIZED;
using testing::ElementsAre;

// Writes the cards in the notation of the tests, so {10, 3} becomes "10H". The type indexes
// "?DCHS", where 1 is D and 4 is S; type 0 gives "?". Cards are separated by one space, and an
// empty list gives an empty text.
std::string Told(const CardList& cards) {
    std::string all;
    for (const CardFace& face : cards)
        all += (all.empty() ? "" : " ") + std::to_string(face.No) + (face.Type ? "?DCHS"[face.Type] : '?');
    return all;
}

// The added hundredth settles halves and tiny remainders: -370.5 becomes "-370", 0.5 becomes "1",
// and -0.004 becomes "0" instead of "-0". Both sides of a comparison should therefore go through
// this function.
std::string At(Vec2 at) { return fmt::format("{:.0f},{:.0f}", at.x + 0.01f, at.y + 0.01f); }

// Records sounds and effects in the order in which they arrive. It sits on the same object as the
// manager and the show, and tests clear the two lists themselves before a step that they want to
// look at alone.
struct Heard : Component {
    std::vector<SOUNDIDX_01> sounds;
    std::vector<PlayEffect> effects;
    void Build() override {
        On<SOUNDIDX_01>(&Heard::Sound);
        On<PlayEffect>(&Heard::Effect);
    }
    void Sound(const SOUNDIDX_01& sound) { sounds.push_back(sound); }
    void Effect(const PlayEffect& effect) { effects.push_back(effect); }
    bool Has(SOUNDIDX_01 sound) const { return std::find(sounds.begin(), sounds.end(), sound) != sounds.end(); }
};

// A table with nothing but cards, and a finger that touches them.
struct ZivizedCards : TableStage {
    // Turns counted frames into seconds: 18 frames are 0.3 seconds.
    static constexpr double kFrame = 1.0 / 60;
    CardManager_01* manager = nullptr;
    PlayShow_01* show = nullptr;
    Heard* heard = nullptr;

    void SetUp() override {
        TableStage::SetUp();
        cGlobalInfos::SetGameCode("41");
        Object* cards = Object::Make("cards", root);
        manager = cards->Add<CardManager_01>();
        show = cards->Add<PlayShow_01>();
        heard = cards->Add<Heard>();
        manager->table.gStep = IS_REG;
        for (Hand_01& hand : manager->hands) {
            // The id matters for more than requests: a seat whose `szID` is empty gets no cards in
            // a deal.
            hand.szID = "player" + std::to_string(hand.pos);
            hand.bPlaying = true;
        }
        driver.Frames(1);
    }

    Hand_01& Own() { return manager->hands[0]; }
    // Each seat owns 13 consecutive cards, so 0 is the player's first card, 13 the first of seat 1
    // and 27 the second of seat 2. The number stays with the card when the hand is sorted.
    Card_01& Card(int k) { return *manager->lCard[k]; }
    // Adds to what the seat already holds, so a test that wants a fresh hand clears `lHand` first.
    // Each card is told the size of the whole new group, and the player's own cards are made
    // touchable.
    void Give(int seat, const std::string& cards, bool placed = true) {
        const CardList faces = Deal(cards);
        for (const CardFace& face : faces) manager->hands[seat].add_card(face, placed, static_cast<int>(faces.size()));
        if (seat == 0) Own().EnableHandCard(true);
        driver.Frames(1);
    }
    Running Play(int seat, const std::string& cards, PT_ZIVIZED pattern, bool bPlay = true, int image = 0) {
        CardRefs play;
        // Other seats may play faces that they were not given, because their hands are unknown to
        // the client: a hand filled with "3D 3D" can play "4S 4C". The player's own cards have to
        // be in the hand.
        for (const CardFace& face : Deal(cards)) play.push_back(manager->hands[seat].get_card(face, seat != 0));
        return show->reg_Card(play, static_cast<int>(pattern), image, {0.25f, 0.05f, 0.15f}, bPlay);
    }
    std::string Hand() { return Told(FacesOf(Own().lHand)); }
    std::string Selected() { return Told(manager->_check_zivized.lSelect); }
    // Height above the seat's anchor: 0 for a lying card, 30 for one that has been raised
    // completely.
    float Raised(int k) {
        return Card(k).object->LocalPosition().y - PositionManager_01::Instance->GetPos(0)->LocalPosition().y;
    }

    // Takes table coordinates, of which 360 make one unit for `Window::ToPixels`.
    static void Point(Vec2 at) { Input::MovePointer(Window::ToPixels(at * (1 / 360.f))); }
    // Leaves the pointer down, so each press needs a `Release`. The frame in between lets the
    // press be handled before the pointer moves on.
    void Press(Vec2 at) {
        Point(at);
        Input::PressPointer();
        driver.Frames(1);
    }
    void Release() {
        Input::ReleasePointer();
        driver.Frames(1);
    }
    // Drags a card until its middle is at this x, and drops it.
    void DragCard(int k, float to) {
        const Vec2 from = Card(k).object->LocalPosition();
        // Cards further right lie on top, so the finger touches the left part of the card. With a
        // width of 142 the edge is 71 from the middle, and 50 is still inside.
        Press({from.x - 50, from.y});
        // While dragged, a card's middle stays about 64 to the left of the finger, which the added
        // 64 makes up for. The 60 downwards exceed the 25 that begin a drag, even if the sideways
        // movement happens to be short.
        Point({to + 64, from.y - 60});
        driver.Frames(2);
        Release();
        driver.Frames(10);
    }
};

// Clearing a card's running movement has to put it into its final state, not leave it halfway.
// Each case names that state: place, card state, size and sprite. Played cards measure 0.8 and
// cards of other hands 0.6 of the full 142 by 196, cut to whole numbers, as in 142 * 0.6 = 85.2,
// which gives 85. Sprite "53" is the back.
TEST_F(ZivizedCards, InterruptedCardReachesItsTargetInTheNextFrame) {
    Give(0, "3D 4D");
    Give(1, "5D 6D 7D", false);
    const struct {
        const char* what;
        int card;
        std::function<void(Card_01&)> begin;
        const char* place;
        CARD_STATE_01 state;
        Vec2 size;
        const char* sprite;
    } cases[] = {
        {"move",
         0,
         [](Card_01& card) {
             card.MoveTo({100, 50}, 0.5f, SELECT);
         },
         "100,50",
         SELECT,
         {142, 196},
         "3"},
        {"play",
         1,
         [](Card_01& card) {
             card.MoveReg({.checkPoint = {10, 10},
                           .vEndPos = {20, -40},
                           .fRotate = 3,
                           .cardScale = 0.3f,
                           .DelayTime = 0.05f,
                           .cardDown = 0.3f,
                           .layer = 50});
         },
         "20,-40",
         REG,
         {113, 156},
         "4"},
        {"play of another seat",
         13,
         [](Card_01& card) {
             card.MoveReg(
                 {.checkPoint = {10, 10}, .vEndPos = {20, -40}, .cardScale = 0.3f, .cardDown = 0.3f, .layer = 50});
         },
         "20,-40",
         REG,
         {113, 156},
         "5"},
        {"deal", 14, [](Card_01& card) { card.move_divide(0.5f, 0.1f, false); }, "526,-37", STOP, {85, 117}, "53"},
        {"own deal", 15, [](Card_01& card) { card.move_divide(0.5f, 0, true); }, "502,-27", STOP, {85, 117}, "7"}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        Card_01& card = Card(one.card);
        one.begin(card);
        driver.Frames(12);
        // Makes sure that the card is still on its way after 0.2 seconds; otherwise the
        // interruption would prove nothing.
        EXPECT_NE(At(card.object->LocalPosition()), one.place);
        // Movements are registered under the object's name, so this ends those of this one card.
        TimeContainer::Clear(card.object->name);
        driver.Frames(1);
        EXPECT_EQ(At(card.object->LocalPosition()), one.place);
        EXPECT_EQ(card.cardState, one.state);
        EXPECT_EQ(card.spr->Width(), one.size.x);
        EXPECT_EQ(card.spr->Height(), one.size.y);
        EXPECT_EQ(card.spr->SpriteName(), one.sprite);
        EXPECT_EQ(card.object->LocalScale(), Vec3(1, 1, 1));
        EXPECT_FALSE(card.sprShadow->object->ActiveSelf());
        // A played card stays a child of its seat, even though it lies in the middle of the table.
        EXPECT_EQ(card.object->Parent()->name, one.card < 13 ? "P_Seat0" : "P_Seat1");
        driver.Frames(60);
        EXPECT_EQ(At(card.object->LocalPosition()), one.place) << "no movement goes on after the card has arrived";
    }
}

TEST_F(ZivizedCards, CardMovementsEndAtTheirTargets) {
    Give(0, "3D");
    Card_01& card = *manager->lCard[0];
    manager->hands[0].SetCardColor({1, 0, 0});
    EXPECT_EQ(card.spr->Tint().g, 0);
    card.set_Target(100, 50, 15);
    card.moveTargetRotate(0.2f);
    driver.Run(0.3);
    EXPECT_EQ(At(card.object->LocalPosition()), "100,50");
    EXPECT_EQ(card.object->AngleZ(), 15);
    card.SetSprShade(2);
    card.SetSprShade(3);
    // The green part was 0 after the red tint, so 0.5 shows that a shade replaces the colour
    // instead of multiplying it.
    EXPECT_EQ(card.spr->Tint().g, 0.5f);
    // The circle has its middle at 10,20 and a radius of 50. Angles count clockwise from the top,
    // so 90 degrees end at 10 + 50 = 60,20, with the card turned by -90, which reads as 270.
    card.ObjCircleMove(0.2f, {10, 20}, 50, 0, 90);
    driver.Run(0.3);
    EXPECT_EQ(At(card.object->LocalPosition()), "60,20");
    EXPECT_EQ(card.object->AngleZ(), 270);
    card.CardSpriteReverse();
    // Opening leads the card back to the target that `set_Target` stored, 100,50, wherever the
    // circle has left it.
    card.move_cardOpen(0.2f, true);
    driver.Run(0.6);
    EXPECT_EQ(At(card.object->LocalPosition()), "100,50");
    EXPECT_NE(card.spr->SpriteName(), "53") << "the card lies face up";
    card.movePenalty({}, {200, 0}, 0.2f, 0.1f);
    driver.Run(0.4);
    EXPECT_EQ(At(card.object->LocalPosition()), "200,0");
    EXPECT_EQ(card.spr->Alpha(), 0);
}

// Only the 52 places from 0 to 51 are searched. The value stored at 52 is therefore not found, and
// the answer is -1.
TEST_F(ZivizedCards, CardIsFoundByItsValue) {
    manager->SetCardValue(700, 51);
    manager->SetCardValue(800, 52);
    EXPECT_EQ(manager->GetCardValueToIdx(700), 51);
    EXPECT_EQ(manager->GetCardValueToIdx(800), -1);
}

TEST_F(ZivizedCards, OnlyCardsOfOthersAreTurnedOver) {
    Give(0, "3D");
    Give(1, "1S");
    EXPECT_FALSE(Card(0).CardOpen());
    Card(13).CardSpriteReverse();
    ASSERT_TRUE(Card(13).CardOpen());
    // The card narrows, changes its sprite while it is thin, and widens again. After 9 frames it
    // still shows its back, after 14 its face, and after 26 it has its full width.
    driver.Frames(9);
    EXPECT_LT(Card(13).object->LocalScale().x, 0.3f);
    EXPECT_EQ(Card(13).spr->SpriteName(), "53");
    driver.Frames(5);
    // A face's number is its rank plus 13 for each suit before its own, so the ace of spades is 1
    // + 3 * 13 = 40.
    EXPECT_EQ(Card(13).spr->SpriteName(), "40");
    driver.Frames(12);
    EXPECT_EQ(Card(13).object->LocalScale().x, 1);

    // First the jackpot's ace, then a face that no deck has, as a server might send it.
    manager->table.jackpotAces[4] = true;
    Card(13).set_Info({1, 4}, true);
    // The ace of a jackpot has a picture of its own, 58, but the card is still found under its
    // ordinary number 40 as well.
    EXPECT_EQ(Card(13).Idx(), 58);
    EXPECT_EQ(manager->find_CardIdx(40), &Card(13));
    EXPECT_EQ(manager->find_CardIdx(58), &Card(13));
    Card(13).set_Info({1, 200}, true);
    // The impossible type 200 is ignored, and the card keeps its former face.
    EXPECT_EQ(Card(13).Idx(), 58);
    manager->_check_zivized.rank.twoDown = true;
    Card(13).set_Info({2, 1}, true);
    // With `twoDown` set, a two counts as 2 if the first argument is false, and as 15, above the
    // king's 13, if it is true.
    EXPECT_EQ(Card(13).get_NoT(false, false), 2);
    EXPECT_EQ(Card(13).get_NoT(true, false), 15);
}

TEST_F(ZivizedCards, PlaysLieSideBySideAndPushOlderOnesBack) {
    Give(1, "3D 3D 3D 3D 3D 3D 3D 3D 3D 3D 3D 3D 3D");
    const auto places = [&] {
        std::string all;
        for (const auto& card : manager->lStack.back().lCard) all += At(card->object->LocalPosition()) + " ";
        return all;
    };
    // Runs a play to its end and returns how many seconds it took. The limit of 200 frames turns a
    // play that never ends into a failed comparison instead of an endless loop.
    const auto settle = [&](const Running& play) {
        int frames = 0;
        for (; !play.Done() && frames < 200; ++frames) driver.Frames(1);
        return frames * kFrame;
    };
    // The times that `Play` passes add up to 0.25 + 0.05 + 0.15 = 0.45 seconds. The tolerance
    // allows for about three frames.
    EXPECT_NEAR(settle(Play(1, "4S 4C", PT_ZIVIZED::PT_PAIR)), 0.45, 0.06);
    EXPECT_EQ(places(), "-50,-40 10,-40 ");
    EXPECT_TRUE(heard->Has(SOUNDIDX_01::GS_CARDMOVE));
    Card_01& pushed = *manager->lStack.back().lCard[0];
    settle(Play(1, "6S", PT_ZIVIZED::PT_SINGLE));
    EXPECT_EQ(places(), "0,-50 ");
    // Only the distance of the push is checked, not its direction.
    EXPECT_NEAR((pushed.vTarget - Vec3{-50, -40}).Length(), 62.72, 0.01);
    EXPECT_EQ(pushed.spr->Tint(), (Color{0.7f, 0.7f, 0.7f}));
    EXPECT_EQ(pushed.spr->Width(), 113);
    const Vec3 before = pushed.object->LocalPosition();
    settle(Play(1, "5S 6C 7C 8C 9C", PT_ZIVIZED::PT_STRAIGHT));
    EXPECT_EQ(places(), "-111,-38 -56,-32 0,-30 56,-32 111,-38 ");
    // A later push is weaker: 0.3 * 62.72 = 18.816.
    EXPECT_NEAR((pushed.object->LocalPosition() - before).Length(), 18.816, 0.01);
    EXPECT_EQ(heard->effects.back().level, 1);
    EXPECT_EQ(heard->effects.back().scale, 1.5f);
    EXPECT_EQ(manager->_check_zivized._nPattern, 4);

    // After a reconnect the cards lie there at once, without effects or sounds.
    heard->sounds.clear();
    heard->effects.clear();
    Play(1, "10S 10C", PT_ZIVIZED::PT_PAIR, false, -1);
    EXPECT_EQ(places(), "-50,-40 10,-40 ");
    // Laid down directly, a card is 114 wide, while one that has flown there ends at 113.
    EXPECT_EQ(manager->lStack.back().lCard[0]->spr->Width(), 114);
    EXPECT_TRUE(heard->sounds.empty() && heard->effects.empty());

    manager->SummaryCard(0.1f);
    driver.Frames(10);
    EXPECT_EQ(places(), "-40,-74 40,-74 ");
    manager->ClearStack();
    // Called with an empty stack on purpose, followed at once by the clearing of all cards. The
    // half second after that gives any fade-out that is still running time to show in the alpha.
    manager->SummaryCard(0.1f);
    manager->ClearAllCard();
    driver.Frames(30);
    EXPECT_EQ(pushed.spr->Alpha(), 1) << "cards that stay faded out would be invisible in the next deal";
}

TEST_F(ZivizedCards, EachKindOfPlayHasItsEffect) {
    const struct {
        // The image chooses the effect, not the cards alone: a pair brings just its sound with
        // image 1, but an effect of level 1 and no sound with image 10. Image 17 brings no effect
        // at all.
        int image;
        const char* cards;
        PT_ZIVIZED pattern;
        const char* effect;  // the effect's `effect`, `level`, `scale` and `pattern`
        std::optional<SOUNDIDX_01> sound;
    } cases[] = {{0, "4S", PT_ZIVIZED::PT_SINGLE, "0 -1 0 0", {}},
                 {1, "5S 5H", PT_ZIVIZED::PT_PAIR, "0 -1 0 0", SOUNDIDX_01::GS_PAIR},
                 {14, "5S 5H 5D 6D 6C", PT_ZIVIZED::PT_FULLHOUSE, "0 2 1.5 0", {}},
                 {0, "10S 11S 12S 13S 1S", PT_ZIVIZED::PT_ROYAL_SF, "0 -1 0 0", SOUNDIDX_01::GS_3PAIR},
                 {10, "4S 4C", PT_ZIVIZED::PT_PAIR, "0 1 0 0", {}},
                 {0, "2S", PT_ZIVIZED::PT_SINGLE, "0 -1 0 1", SOUNDIDX_01::GS_2},
                 {0, "3S", PT_ZIVIZED::PT_SINGLE, "0 -1 0 1", {}},
                 {28, "6S", PT_ZIVIZED::PT_SINGLE, "1 4 0 0", {}},
                 {17, "7S", PT_ZIVIZED::PT_SINGLE, "", {}}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.cards);
        manager->hands[1].lHand.clear();
        // Every play takes cards out of the hand, so it is filled again with five, the size of the
        // largest play in the table above.
        Give(1, "3D 3D 3D 3D 3D");
        heard->effects.clear();
        heard->sounds.clear();
        Play(1, one.cards, one.pattern, true, one.image);
        driver.Frames(60);
        std::string seen;
        // Effects are joined without a separator, so a second effect would also make the
        // comparison fail.
        for (const PlayEffect& effect : heard->effects)
            seen += fmt::format("{} {} {} {:d}", effect.effect, effect.level, effect.scale, effect.pattern);
        EXPECT_EQ(seen, one.effect);
        // The sounds of moving cards come with any flight and are dropped, which leaves the sound
        // that belongs to the kind of play.
        std::erase_if(heard->sounds, [](SOUNDIDX_01 sound) { return sound <= SOUNDIDX_01::GS_CARDMOVE_SP; });
        EXPECT_EQ(heard->sounds, one.sound ? std::vector{*one.sound} : std::vector<SOUNDIDX_01>{});
    }
}

TEST_F(ZivizedCards, ASpecialHandStaysUntilItIsHidden) {
    Give(3, "3D 3D 3D");
    CardRefs shown;
    for (const CardFace& face : Deal("4S 4C 4D")) shown.push_back(manager->hands[3].get_card(face, true));
    const Running flight = show->reg_SPCard(shown, {0.1f, 0.05f, 0.1f}, true, 3, 0.2f);
    driver.Frames(12);
    EXPECT_FALSE(shown[2]->sprShadow->object->Active());
    driver.Frames(20);
    EXPECT_TRUE(flight.Done());
    EXPECT_EQ(At(shown[2]->object->LocalPosition()), "20,-40");
    // A special hand is only shown. It does not become the pattern that the next play is measured
    // against.
    EXPECT_EQ(manager->_check_zivized._nPattern, 0);
    show->HideListSPReg(3);
    driver.Frames(20);
    EXPECT_EQ(shown[0]->spr->Alpha(), 0);
}

TEST_F(ZivizedCards, HandTurnsFaceDownAndItsPenaltyCardsTurnRed) {
    Give(0, "2D 7C 1S 7H");
    const Running turned = manager->penaltySort(true);
    driver.Frames(40);
    EXPECT_TRUE(turned.Done());
    // Equal ranks come together, and the ace and then the two rank above the seven.
    EXPECT_EQ(Hand(), "7C 7H 1S 2D");
    EXPECT_EQ(Card(0).spr->SpriteName(), "53");
    EXPECT_FALSE(driver.CanTap("card0"));

    // A card that nobody holds is skipped.
    const CardList_01 held{.idxs = {7 + 13, 5, 7 + 26}};
    const Running red = manager->CheckPenalty(held, PENALTY_COLOR_01::RED, 0.2f, 0.2f);
    driver.Frames(10);
    // Ten frames are 0.17 seconds, just short of the 0.2 seconds after which the first card may
    // change its colour.
    EXPECT_EQ(Card(1).spr->Tint(), Color{});
    driver.Frames(20);
    EXPECT_TRUE(red.Done());
    // These are the cards' fixed numbers from `Give`, not their places after sorting: 1 and 3 are
    // the sevens, and 2 is the ace.
    for (const auto& [card, color] :
         {std::pair(1, PENALTY_COLOR_01::RED), {3, PENALTY_COLOR_01::RED}, {2, PENALTY_COLOR_01::WHITE}})
        EXPECT_EQ(Card(card).spr->Tint(), Card_01::ColorOf(color));
}

// `FirstCards` lists the cards that are dealt first, each as "seat/place in the hand@seconds".
struct Deals : ZivizedCards {
    std::string FirstCards(size_t count) {
        std::string order;
        const Running deal = manager->DivideStart(4, 0.2f, 0.05f);
        std::set<int> gone;
        for (int frame = 1; gone.size() < count && frame < 300; ++frame) {
            driver.Frames(1);
            // A card counts as dealt in the first frame in which it is no longer at its parking
            // place, and `gone` keeps it from being listed twice. Times are rounded to steps of
            // 0.05, so frame 19, at 0.317 seconds, reads 0.30.
            for (int k = 0; k < 52; ++k)
                if (Card(k).object->LocalPosition() != Card_01::kParked && gone.insert(k).second)
                    order += fmt::format("{}/{}@{:.2f} ", k / 13, k % 13, std::round(frame * kFrame * 20) / 20);
        }
        return order;
    }
    void GiveAll() {
        // The hands are emptied first, because `Give` would add to the cards of the previous case.
        for (int seat = 0; seat < 4; ++seat) manager->hands[seat].lHand.clear(), Give(seat, "3D 4D 5C", false);
    }
};

// The deal begins at `sunIdx`, or at seat 0 if that is -1. A round lasts 4 * 0.05 = 0.2 seconds
// however many people play, so with three the next round begins at 0.50, after a pause where the
// fourth card would be. At a duel seats 2 and 0 follow each other directly, and the pause comes
// after them.
TEST_F(Deals, DealStartsAtTheLeaderAndGoesRoundCardByCard) {
    const struct {
        int sun, people;
        bool duel;
        const char* order;
    } cases[] = {{2, 4, false, "2/0@0.30 3/0@0.35 0/0@0.40 1/0@0.45 2/1@0.50 3/1@0.55 "},
                 {-1, 4, false, "0/0@0.30 1/0@0.35 2/0@0.40 3/0@0.45 0/1@0.50 1/1@0.55 "},
                 {2, 3, false, "2/0@0.30 0/0@0.35 1/0@0.40 2/1@0.50 0/1@0.55 1/1@0.60 "},
                 {2, 2, true, "2/0@0.30 0/0@0.35 2/1@0.50 0/1@0.55 2/2@0.70 0/2@0.75 "}};
    for (const auto& one : cases) {
        manager->table.sunIdx = one.sun;
        manager->table.nMaxPeople = one.people;
        manager->table.CheckDuel = one.duel;
        GiveAll();
        EXPECT_EQ(FirstCards(6), one.order);
    }
    manager->table.CheckDuel = false;
    manager->table.nMaxPeople = 4;
    // An empty id marks a free seat, which is passed over while the round keeps its length.
    manager->hands[1].szID.clear();
    GiveAll();
    EXPECT_EQ(FirstCards(4), "2/0@0.30 3/0@0.35 0/0@0.40 2/1@0.50 ");
}

TEST_F(Deals, DealEndsWithThePlayersHandSortedAndOpen) {
    Give(0, "9D 4D 4S 3C 4H 2D", false);
    const Running deal = manager->DivideStart(4, 0.2f, 0.02f);
    driver.Frames(18);
    EXPECT_EQ(manager->lDummy[0]->spr->SpriteName(), "53");
    EXPECT_EQ(At(manager->lDummy[11]->object->LocalPosition()), "0,-34");
    EXPECT_EQ(Card(0).spr->SpriteName(), "53");
    // Starts at 18 to include the frames that have already run, so the limit below covers the
    // whole deal.
    int frames = 18;
    for (; !deal.Done() && frames < 300; ++frames) driver.Frames(1);
    EXPECT_LT(frames * kFrame, 2);
    // The three fours form a group and come first, in the order in which they were dealt. The
    // single cards follow by rank, with the two as the highest.
    EXPECT_EQ(Hand(), "4D 4S 4H 3C 9D 2D");
    EXPECT_EQ(Card(0).spr->SpriteName(), "9");
    EXPECT_EQ(Card(0).spr->Width(), 142);
    EXPECT_EQ(manager->lDummy[0]->object->LocalPosition(), Card_01::kParked);
    EXPECT_TRUE(driver.CanTap("card0"));
    // `SORT_SWAP` sorts the hand in the next order each time.
    std::string orders;
    for (int i = 0; i < 3; ++i) {
        // The first swap sorts by rank, the second by suit, and the third by groups again. Now the
        // fours stand as 4D 4H 4S, because equal cards keep the order that the sort before left.
        manager->SortHand(SORT_STATE_01::SORT_SWAP, Own().lHand, true);
        orders += Hand() + "|";
    }
    EXPECT_EQ(orders, "3C 4D 4H 4S 9D 2D|4D 9D 2D 3C 4H 4S|4D 4H 4S 3C 9D 2D|");

    // A new deal ends the one that is still running.
    manager->DivideStart(4, 0.2f, 0.02f);
    driver.Frames(25);
    const Running next = manager->DivideStart(4, 0.2f, 0.02f);
    TimeContainer::AllClear();
    driver.Frames(3);
    // The first call ends what is running at that moment. This one also ends what the deal has
    // begun in the three frames since.
    TimeContainer::AllClear();
    driver.Frames(2);
    EXPECT_TRUE(next.Done()) << "a skipped deal is over at once";
    EXPECT_EQ(At(Card(0).object->LocalPosition()), At(Card(0).vTarget));
}

struct Touches : ZivizedCards {
    void SetUp() override {
        ZivizedCards::SetUp();
        // The cards are numbered 0 to 7 from left to right, so `card2` is the five and `card7` the
        // ten. They keep these names when a drag changes their places.
        Give(0, "3D 4D 5D 6C 7C 8C 9H 10H");
    }
};

TEST_F(Touches, TappedCardRisesInTheSameFrame) {
    Press(Card(2).object->LocalPosition() + Vec3{-50, 0});
    // Pressing alone does nothing yet, because it may still become a drag. The release decides,
    // and its own frame already moves the card.
    EXPECT_EQ(Raised(2), 0);
    Release();
    EXPECT_GT(Raised(2), 4);
    EXPECT_EQ(Selected(), "5D");
    driver.Frames(6);
    EXPECT_EQ(Raised(2), 30);
    EXPECT_EQ(Card(2).cardState, SELECT);

    for (const int k : {7, 0}) {
        driver.Tap("card" + std::to_string(k));
        driver.Frames(6);
    }
    // The selection keeps the order of the taps, while `selIdxList` gives the places in the hand
    // from left to right.
    EXPECT_EQ(Selected(), "5D 10H 3D");
    EXPECT_THAT(manager->selIdxList(), ElementsAre(0, 2, 7));
    driver.Tap("card7");
    driver.Frames(6);
    EXPECT_EQ(Selected(), "5D 3D");
    EXPECT_EQ(Raised(7), 0);
    EXPECT_EQ(manager->cardUp(), 2);
}

TEST_F(Touches, ADragBeginsBeyondTwentyFivePixels) {
    const Vec2 at = Card(3).object->LocalPosition() + Vec3{-50, 0};
    Press(at);
    Point(at + Vec2{20, 0});
    driver.Frames(1);
    EXPECT_FALSE(manager->IsDragging());
    Release();
    driver.Frames(6);
    EXPECT_EQ(Selected(), "6C") << "a slight movement of the finger still counts as a tap";

    const Vec2 next = Card(5).object->LocalPosition() + Vec3{-50, 0};
    Press(next);
    Point(next + Vec2{27, 0});
    driver.Frames(1);
    EXPECT_TRUE(manager->IsDragging());
    Point({100, -300});
    driver.Frames(1);
    // The card lies 63.9 to the left of the finger at 100 and 88.2 above the finger at -300.
    EXPECT_EQ(At(Card(5).object->LocalPosition()), At({36.1f, -211.8f}))
        << "the dragged card keeps its distance from the finger";
    // Moving the finger up, away from the hand, ends the drag although the pointer is still down.
    // The card returns to its place, and the later release must not count as a tap on it.
    Point({100, 0});
    driver.Frames(1);
    EXPECT_FALSE(manager->IsDragging());
    driver.Frames(10);
    EXPECT_EQ(At(Card(5).object->LocalPosition()), At(Card(5).vTarget));
    EXPECT_EQ(Card(5).cardState, STOP);
    Release();
    EXPECT_EQ(Selected(), "6C");
    EXPECT_TRUE(driver.CanTap("card5"));
}

TEST_F(Touches, DraggedCardLandsInTheSlotUnderTheFinger) {
    // The x of a place in a hand of eight cards.
    const auto slot = [&](int place) { return PositionManager_01::Instance->getCardPos(0, place, 8).x; };
    driver.Tap("card1");
    driver.Frames(6);
    DragCard(2, slot(6));
    EXPECT_EQ(Hand(), "3D 4D 6C 7C 8C 9H 5D 10H");
    DragCard(5, slot(3));  // the 8
    EXPECT_EQ(Hand(), "3D 4D 6C 8C 7C 9H 5D 10H");
    // A drop beyond either end of the row counts as the first or the last place, here 40 to the
    // left of the first.
    DragCard(7, slot(0) - 40);
    EXPECT_EQ(Hand(), "10H 3D 4D 6C 8C 7C 9H 5D");
    DragCard(0, slot(7) + 60);
    EXPECT_EQ(Hand(), "10H 4D 6C 8C 7C 9H 5D 3D");
    for (int place = 0; place < 8; ++place) {
        const Card_01& card = *Own().lHand[place];
        EXPECT_NEAR(card.object->LocalPosition().x, slot(place), 0.01);
        EXPECT_EQ(card.spr->Tint(), Color{});
        EXPECT_EQ(card.cardState, card.No() == 4 ? SELECT : STOP);
        // Depth follows the new places, so each card lies on top of its left neighbour again.
        EXPECT_EQ(card.spr->Depth(), 30 + place);
    }
    EXPECT_EQ(Raised(1), 30) << "a raised card stays raised";
    EXPECT_THAT(manager->selIdxList(), ElementsAre(1));
}

TEST_F(Touches, TwoDragsFinishEvenWhileAnotherRequestRuns) {
    struct Slow {
        static Routine Run() { co_await Seconds(1); }
    };
    // Keeps the queue busy for a second, so the ends of both drags have to wait behind it.
    InputQueue::Instance()->Enqueue(Slow::Run(), "Auto");
    for (const int k : {1, 4}) {
        Press(Card(k).object->LocalPosition() + Vec3{-50, 0});
        Point({100, -300});
        driver.Frames(1);
        Point({100, 0});
        driver.Frames(1);
        Release();
        // The card stays in the state DRAG until its turn in the queue comes.
        EXPECT_EQ(Card(k).cardState, DRAG);
    }
    // Eighty frames are 1.33 seconds, enough for the slow request and then both cards.
    driver.Frames(80);
    for (const int k : {1, 4}) {
        EXPECT_EQ(Card(k).cardState, STOP);
        EXPECT_EQ(Card(k).spr->Tint(), Color{});
        EXPECT_TRUE(driver.CanTap("card" + std::to_string(k)));
    }
}

TEST_F(Touches, SwipeDownBesideTheHandLowersAllCards) {
    // A swipe has to lead down by more than 100 and begin beside the cards: 99 is too short, 101
    // upwards is the wrong way, and the third one begins on card 0. The case that lowers the cards
    // comes last, because the others need the raised five.
    const struct {
        Vec2 from;
        float way;
        bool lowered;
    } cases[] = {{{-500, 0}, -99, false},
                 {{-500, 0}, 101, false},
                 {Card(0).object->LocalPosition() + Vec3{-50, 80}, -101, false},
                 {{-500, 0}, -101, true}};
    driver.Tap("card2");
    driver.Frames(6);
    for (const auto& one : cases) {
        Press(one.from);
        Point(one.from + Vec2{0, one.way});
        driver.Frames(1);
        Release();
        driver.Frames(10);
        EXPECT_EQ(Selected(), one.lowered ? "" : "5D") << one.way;
        EXPECT_EQ(Raised(2), one.lowered ? 0 : 30);
    }
}

TEST_F(Touches, LowSingleAgainstALastCardShowsAWarning) {
    auto* notice = World::Find("UI Root")->Find("cards")->FirstBelow<PositionManager_01>()->P_Card->Find("biggestCard");
    // Tells whether the notice is visible after 16 frames, then waits until it has faded out, so
    // that one call does not influence the next.
    const auto seen = [&] {
        driver.Frames(16);
        const bool on = notice->Get<Sprite>()->Alpha() > 0.9f;
        driver.Frames(80);
        return on;
    };
    driver.Tap("card2");
    EXPECT_FALSE(seen());
    manager->HandCardReturn();
    // Seat 2 now holds a single card, which is the condition for the warning. The five that was
    // tapped before is lowered first, so that the next tap raises it again.
    Give(2, "1S");
    driver.Frames(10);
    driver.Tap("card2");
    EXPECT_TRUE(seen());
    EXPECT_LT(notice->Get<Sprite>()->Alpha(), 0.01f);
    manager->HandCardReturn();
    driver.Frames(10);
    driver.Tap("card7");
    EXPECT_FALSE(seen()) << "the player's highest card needs no warning";
}

// Tests what is asked of the server, and how the hand takes the answer.
struct Requests : Touches {
    std::string body;  // outlives the server that writes it
    Loopback loop;
    void SetUp() override {
        Touches::SetUp();
        loop.server.onPacket = [this](Connection&, int id, ByteBuffer& packet) {
            // Both games' requests are read with the same structure. The id goes into the text, so
            // the tests see which game's message was sent.
            if (id == S_41_CARDREG::id || id == S_40_CARDREG::id) {
                const auto asked = Parse<S_41_CARDREG>(packet);
                body = std::to_string(id) + " " + asked.stREG.stUSER.szID;
                for (const stCARD& card : asked.stREG.lCARDS) body += " " + Told({{card.nNO, card.nTYPE}});
            } else if (id == S_41_CHOICE_CARD::id) {
                body = "choice " + std::to_string(Parse<S_41_CHOICE_CARD>(packet).nCHOICE);
            }
        };
        ASSERT_TRUE(SubGameSocket::Connect("127.0.0.1", loop.server.Port()));
        // Raised out of order on purpose: 10H, 5D, 7C differs from the order in the hand.
        for (const int k : {7, 2, 4}) {
            driver.Tap("card" + std::to_string(k));
            driver.Frames(6);
        }
    }
    void TearDown() override {
        // The connection is closed before the table is taken down.
        SubGameSocket::End();
        Touches::TearDown();
    }
    // Waits for the next request and empties `body`, so that the same request is not returned
    // twice. If none arrives, the empty text fails the caller's comparison.
    std::string Sent() {
        std::string seen;
        Happens([&] {
            loop.Do([&] { seen = std::exchange(body, ""); });
            return !seen.empty();
        });
        return seen;
    }
};

TEST_F(Requests, CardsGoOutInTheOrderInWhichTheyWereRaised) {
    manager->OnRegCard();
    EXPECT_EQ(Sent(), "410121 player0 10H 5D 7C");
    // Sending does not lower the cards. They stay raised until the answer, so a refusal leaves the
    // player's choice as it was.
    EXPECT_EQ(manager->cardUp(), 3);
    manager->PlayRefused();
    EXPECT_EQ(Selected(), "10H 5D 7C");
    EXPECT_EQ(Raised(7), 30);
    driver.Tap("card2");
    driver.Frames(6);
    EXPECT_EQ(manager->cardUp(), 2);
    // The game code decides which request is sent, 410121 or 400121.
    cGlobalInfos::SetGameCode("40");
    manager->OnRegCard();
    EXPECT_EQ(Sent(), "400121 player0 10H 7C");

    // A card that is lowered before the refusal arrives stays down.
    driver.Tap("card7");
    driver.Frames(6);
    manager->PlayRefused();
    EXPECT_EQ(Selected(), "7C");
}

TEST_F(Requests, OnlyCardsAcceptedByTheServerLeaveTheHand) {
    manager->OnRegCard();
    // This card is raised after the request has gone out. It is not part of the accepted play, so
    // it has to stay in the hand, but it is lowered with the rest.
    driver.Tap("card0");
    driver.Frames(6);
    Play(0, "10H 5D 7C", PT_ZIVIZED::PT_TRIPLE);
    manager->PlayAccepted();
    driver.Frames(10);
    EXPECT_EQ(Hand(), "3D 4D 6C 8C 9H");
    EXPECT_EQ(manager->cardUp(), 0);
    for (int place = 0; place < 5; ++place)
        EXPECT_EQ(At(Own().lHand[place]->object->LocalPosition()),
                  At(PositionManager_01::Instance->getCardPos(0, place, 5)));
    EXPECT_EQ(Card(7).cardState, REG);
}

TEST_F(Requests, OnlyOneCardCanBeDrawnForTheLead) {
    for (const auto step : {IS_CHOICE_CARD, IS_CHOICE_CARD_WAIT}) {
        for (const size_t k : {20, 21, 22}) {
            Card_01* card = manager->Dummy(k);
            // Places the three cards at -200, 0 and 200, so that they do not cover each other.
            card->set_Pos(-200 + 200 * static_cast<float>(k - 20), 100, 0);
            card->EnableCollider(true);
            manager->lChoice.push_back(card);
        }
        manager->table.gStep = IS_READY;
        driver.Tap("DummyCard20");  // ignored, because it is too early
        manager->table.gStep = step;
        driver.Tap("DummyCard21");
        // The server is told the place among the offered cards, counted from 0, not the number in
        // the card's name.
        EXPECT_EQ(Sent(), "choice 1");
        EXPECT_FALSE(driver.CanTap("DummyCard20"));
    }
}

TEST_F(ZivizedCards, HandsLieInARowOrInFans) {
    const auto& positions = *PositionManager_01::Instance;
    const Vec3 own = positions.GetPos(0)->LocalPosition(), right = positions.GetPos(1)->LocalPosition(),
               top = positions.GetPos(2)->LocalPosition();
    // The row is centred on the anchor. With 13 cards the first lies six steps of 61.75 to the
    // left, which makes 370.5.
    EXPECT_EQ(At(positions.getCardPos(0, 0, 13)), At(own + Vec3{-370.5f, 0}));
    EXPECT_EQ(At(positions.getCardPos(0, 0, 1)), At(own));
    // Place 6 is the middle of 13 cards, so it shows the direction of the fan: from the right seat
    // it lies 100 towards the middle of the table.
    EXPECT_EQ(At(positions.getCardPos(1, 6, 13)), At(right + Vec3{-100, 0}));
    EXPECT_EQ(positions.getCardPos(1, 6, 13).z, 270);
    EXPECT_EQ(At(positions.getCardPos(2, 6)), At(top + Vec3{0, -100}));
    EXPECT_EQ(positions.getCardPos(2, 0, 2).z, 172.5f);
    // A place beyond the 13th card or a seat beyond the fourth gives the parking place, while a
    // negative seat gives the origin.
    for (const auto& [pos, card] : {std::pair(1, 13), {4, 0}})
        EXPECT_EQ(positions.getCardPos(pos, card, 13), Card_01::kParked);
    EXPECT_EQ(positions.getCardPos(-1, 0, 13), Vec3());

    // At the duel the opponent's cards are gathered beside their anchor.
    Give(2, "3D 4D");
    const Running gathered = manager->GatherStart(0.2f);
    driver.Frames(15);
    EXPECT_TRUE(gathered.Done());
    EXPECT_EQ(At(Card(27).object->LocalPosition()), At(top + Vec3{-100, 0}));
    EXPECT_EQ(Card(27).object->LocalAngles().z, 270);
}

}  // namespace
