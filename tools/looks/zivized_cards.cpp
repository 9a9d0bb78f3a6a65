/*
 * Lays hands of cards on a bare cloth, without a server, and deals, plays or drags them. Seat
 * makes the cloth, the card manager and the play show, and has to come first, because the rest
 * reaches the last two through their Instance. Play takes cards out of a hand and shows them as
 * one play.
 */
#include "engine/device/window.h"
#include "engine/scene/world.h"
#include "games/zivized/cards/card_manager.h"
#include "games/zivized/names.h"
#include "tests/games/zivized/zivized_deck.h"
#include "tools/looks/looks.h"

namespace {

// The bare cloth of a table, as the background for cards.
struct Cloth : View {
    void Build() override {
        object->Add<Panel>();
        Photo({}, {1280, 720}, "Textures/TABLE_41");
    }
};

CardManager_01& Seat(bool dealt) {
    Object* root = World::Find("UI Root");
    ADD(Cloth, root);
    Object* cards = Object::Make("cards", root);
    auto* manager = cards->Add<CardManager_01>();
    cards->Add<PlayShow_01>();
    for (Hand_01& hand : manager->hands) {
        hand.szID = "player";
        hand.bPlaying = true;
        // Only position 0 gets known faces. Each other hand gets thirteen default ones, as the
        // player does not see what the others hold.
        for (const CardFace& face : hand.pos ? CardList(13) : Deal("3D 4S 4H 5C 6D 7H 7S 9C 11D 12S 13H 1S 2C"))
            hand.add_card(face, dealt, 13);
    }
    // Sets by hand the step and the enabled cards that the game flow would bring.
    manager->table.gStep = GAME_STEP_ZIVIZED::IS_REG;
    manager->hands[0].EnableHandCard(dealt);
    return *manager;
}

void Play(Driver& driver, int seat, const std::string& cards, PT_ZIVIZED pattern) {
    CardManager_01& manager = *CardManager_01::Instance;
    CardRefs play;
    // For the other seats the second argument is true, since their cards have no face to be found
    // by.
    for (const CardFace& face : Deal(cards)) play.push_back(manager.hands[seat].get_card(face, seat != 0));
    PlayShow_01::Instance->reg_Card(play, static_cast<int>(pattern), 0, {0.25f, 0.05f, 0.15f}, true);
    driver.Run(0.7);
    // Moves the cards that remain in another seat's hand together after the play. The player's own
    // hand is left alone.
    if (seat) manager.MoveSortOther(seat, manager.hands[seat].lHand);
}

void Trick(Driver& driver) {
    Seat(true);
    driver.Run(0.2);
    Play(driver, 1, "3S 3H", PT_ZIVIZED::PT_PAIR);
    Play(driver, 2, "5S 5H", PT_ZIVIZED::PT_PAIR);
    Play(driver, 3, "8S 8H", PT_ZIVIZED::PT_PAIR);
    for (const char* card : {"card5", "card6"}) {
        driver.Tap(card);
        driver.Run(0.2);
    }
}

void Five(Driver& driver) {
    Seat(true);
    driver.Run(0.2);
    Play(driver, 2, "8S 9H 10C 11C 12D", PT_ZIVIZED::PT_STRAIGHT);
    Play(driver, 0, "9C 11D 12S 13H 1S", PT_ZIVIZED::PT_FLUSH);
    CardManager_01::Instance->PlayAccepted();
}

void Flight(Driver& driver) {
    Seat(true);
    driver.Run(0.2);
    CardManager_01& manager = *CardManager_01::Instance;
    CardRefs play;
    // Does not use Play, which runs on for 0.7 seconds. The picture is of cards still on their
    // way, so nothing runs after reg_Card here.
    for (const CardFace& face : Deal("8S 9H 10C 11C 12D")) play.push_back(manager.hands[2].get_card(face, true));
    PlayShow_01::Instance->reg_Card(play, 4, 0, {0.25f, 0.1f, 0.25f}, true);
}

void Royal(Driver& driver) {
    Seat(true);
    driver.Run(0.2);
    Play(driver, 2, "10S JS QS KS AS", PT_ZIVIZED::PT_ROYAL_SF);
}

// With false the cards are not yet dealt, which leaves them for DivideStart to hand out.
void Dealing(Driver&) { Seat(false).DivideStart(4, 0.3f, 0.04f); }

void Dragged(Driver& driver) {
    Seat(true);
    driver.Run(0.2);
    // Read once before the press, so that both pointer positions are measured from where the card
    // lay at first.
    const Vec2 card = CardManager_01::Instance->hands[0].lHand[4]->object->Position();
    const auto point = [card](float x) { Input::MovePointer(Window::ToPixels(card + Vec2{x, 0})); };
    point(0);
    Input::PressPointer();
    // Press and move each get frames of their own. Without them the changes of the pointer would
    // fall into one frame, and no drag would be seen.
    driver.Frames(2);
    point(0.8f);
    driver.Frames(2);
    Input::ReleasePointer();  // takes effect in the next frame, after the picture
}

// The advice to play the highest card, because another player has only one card left.
void Notice(Driver& driver) {
    // The loop ends because get_card takes a card out of the hand on each call, until one is left.
    CardManager_01& manager = Seat(true);
    while (manager.hands[1].lHand.size() > 1) manager.hands[1].get_card({}, true)->Park();
    driver.Run(0.2);
    driver.Tap("card3");
}

const Looks zivized{{"zivized_cards_trick", Trick, 0.3},    {"zivized_cards_five", Five, 0.5},
                    {"zivized_cards_flight", Flight, 0.45}, {"zivized_cards_deal", Dealing, 1.2},
                    {"zivized_cards_royal", Royal, 0},      {"zivized_cards_drag", Dragged, 0},
                    {"zivized_cards_notice", Notice, 0.5}};

}  // namespace
