/*
 * Keeps the cards of one seat in lHand, in the order in which they lie. The card objects come from
 * CardManager_01, which has a block of kMost entries for a seat; add_card takes one into the hand
 * and get_card takes it out again. Both announce HandChanged only after lHand has changed, so
 * listeners see the new state.
 */
#include <algorithm>

#include "games/zivized/cards/card_manager.h"

void Hand_01::add_card(CardFace face, bool bSetPos, int maxCardNum) {
    if (lHand.size() >= kMost) return;
    const int place = static_cast<int>(lHand.size());
    // The number of cards held picks the object: seat 2 with 5 cards gets entry 2 * kMost + 5.
    Card_01* card = CardManager_01::Instance->lCard.at(pos * kMost + place).get();
    const auto& positions = *PositionManager_01::Instance;
    const Vec3 at = bSetPos ? positions.getCardPos(pos, place, maxCardNum) : positions.getCardPos(pos, place);
    card->set_Info(face, false);
    if (bSetPos) {
        card->SetDepth(place + 29);
        if (pos == 0) card->objIdx = place;
        card->spr->SetSize(pos ? 85 : Card_01::kWidth, pos ? 118 : Card_01::kHeight);
        card->set_Pos(at.x, at.y, -at.z);
        card->SetSprite();
    } else {
        card->set_Target(at.x, at.y, -at.z);
    }
    lHand.push_back(card);
    Announce(HandChanged{pos});
}

Card_01* Hand_01::get_card(CardFace face, bool bGet_Last) {
    // With bGet_Last the last card goes, whatever its face, and is given `face` below. An empty
    // hand falls through to Find, which returns null.
    Card_01* card = bGet_Last && !lHand.empty() ? lHand.back().get() : Find(face);
    if (!card) return nullptr;
    std::erase(lHand, card);
    if (bGet_Last) card->set_Info(face, false);
    Announce(HandChanged{pos});
    return card;
}

void Hand_01::findMoveBack(const Card_01* pCard) {
    const auto found = std::find(lHand.begin(), lHand.end(), pCard);
    // Keeps the order of the others: moving B back turns A B C D into A C D B.
    if (found != lHand.end()) std::rotate(found, found + 1, lHand.end());
}

void Hand_01::EnableHandCard(bool bEnalbe) {
    for (const auto& card : lHand) card->EnableCollider(bEnalbe);
}

Card_01* Hand_01::Find(const Sprite* spr) const {
    const auto found = std::ranges::find_if(lHand, [=](const auto& card) { return card->spr == spr; });
    return found == lHand.end() ? nullptr : found->get();
}

Card_01* Hand_01::Find(CardFace face) const {
    const auto found = std::ranges::find_if(lHand, [&](const auto& card) { return card->Face() == face; });
    return found == lHand.end() ? nullptr : found->get();
}

int Hand_01::FindIndex(const Card_01* card) const {
    const auto found = std::find(lHand.begin(), lHand.end(), card);
    return found == lHand.end() ? -1 : static_cast<int>(found - lHand.begin());
}
