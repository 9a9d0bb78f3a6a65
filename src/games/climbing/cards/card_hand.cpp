/*
 * Keeps the list of a seat's cards in step with the card objects that CardManager holds in lCard.
 * add_card prepares one of the seat's objects and get_card takes one out of the list; both
 * announce HandChanged once the list is up to date.
 */
#include <algorithm>

#include "games/climbing/cards/card_manager.h"

void CardHand::add_card(CardFace face, bool bSetPos, int maxCardNum) {
    if (lHand.size() >= kMost) return;
    const int place = static_cast<int>(lHand.size());
    // Each seat has a stretch of 13 cards: the fifth card of seat 2 is number 2 * 13 + 4 = 30.
    Card* card = CardManager::Instance->lCard.at(pos * kMost + place).get();
    const auto& positions = *ClimbingPositions::Instance;
    const Vec3 at = bSetPos ? positions.getCardPos(pos, place, maxCardNum) : positions.getCardPos(pos, place);
    card->set_Info(face, false);
    if (bSetPos) {
        card->SetDepth(place + 29);
        // A number below 13 keeps CardOpen from flipping the player's own card, whose face
        // SetSprite shows at once.
        if (pos == 0) card->objIdx = place;
        card->spr->SetSize(pos ? 85 : Card::kWidth, pos ? 118 : Card::kHeight);
        card->set_Pos(at.x, at.y, -at.z);
        card->SetSprite();
    } else {
        card->set_Target(at.x, at.y, -at.z);
    }
    lHand.push_back(card);
    Announce(HandChanged{pos});
}

Card* CardHand::get_card(CardFace face, bool bGet_Last) {
    // With an empty hand, `bGet_Last` falls through to Find, which returns null.
    Card* card = bGet_Last && !lHand.empty() ? lHand.back().get() : Find(face);
    if (!card) return nullptr;
    std::erase(lHand, card);
    if (bGet_Last) card->set_Info(face, false);
    Announce(HandChanged{pos});
    return card;
}

void CardHand::findMoveBack(const Card* pCard) {
    const auto found = std::find(lHand.begin(), lHand.end(), pCard);
    // The cards behind it move up by one and keep their order: moving B back turns A B C D into A
    // C D B.
    if (found != lHand.end()) std::rotate(found, found + 1, lHand.end());
}

void CardHand::EnableHandCard(bool bEnalbe) {
    for (const auto& card : lHand) card->EnableCollider(bEnalbe);
}

void CardHand::SetCardColor(Color color) const {
    for (const auto& card : lHand) card->spr->SetTint(color);
}

Card* CardHand::Find(const Sprite* spr) const {
    const auto found = std::ranges::find_if(lHand, [=](const auto& card) { return card->spr == spr; });
    return found == lHand.end() ? nullptr : found->get();
}

Card* CardHand::Find(CardFace face) const {
    const auto found = std::ranges::find_if(lHand, [&](const auto& card) { return card->Face() == face; });
    return found == lHand.end() ? nullptr : found->get();
}

int CardHand::FindIndex(const Card* card) const {
    const auto found = std::find(lHand.begin(), lHand.end(), card);
    return found == lHand.end() ? -1 : static_cast<int>(found - lHand.begin());
}
