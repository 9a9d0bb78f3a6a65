#pragma once
#include "engine/input/driver.h"
#include "tests/games/tienlen_solo/solo_player.h"

// Plays at the Tien Len table for two by taps and swipes, as a person does.
struct SoloFingers {
    Driver& driver;

    static bool Raised(const Card& card) {
        return std::ranges::count(CardManager::Instance->rules.lSelect, card.Face()) > 0;
    }
    // Raises the cards of this play. A tap may raise other cards, too, which are lowered again at the end.
    void Raise(const CardList& play) const {
        for (const bool up : {true, false})
            for (const auto& card : CardRefs(CardManager::Instance->hands[0].lHand)) {
                const bool wanted = std::ranges::count(play, card->Face()) > 0;
                if (wanted != up || Raised(*card) == up) continue;
                driver.Tap(card->object->name);
                driver.Run(0.3);
            }
    }
    // If the player may draw a card for the lead, taps a free one.
    void PickForTheLead() const {
        const auto choice = CardManager::Instance->lChoice;
        const auto free = std::ranges::find_if(choice, [](const auto& card) { return card->Face().No == 0; });
        if (free != choice.end() && driver.CanTap((*free)->object->name)) driver.Tap((*free)->object->name);
    }
    bool MayPlay() const { return CardManager::Instance->hands[0]._bIs_Turn && driver.CanTap("btnSort"); }
    void PlayTurn(bool bySwipe) const {
        PlayRules& rules = CardManager::Instance->rules;
        driver.Tap("btnSort");
        driver.Run(0.3);
        SoloGame::Pick();
        const CardList play = std::exchange(rules.lSelect, {});
        if (play.empty()) return driver.Tap("btnPass");
        Raise(play);
        ASSERT_EQ(rules.SortCards(rules.lSelect), rules.SortCards(play));
        if (!bySwipe) return driver.Tap("btnThrow");
        const auto& hand = CardManager::Instance->hands[0].lHand;
        const auto card = std::ranges::find_if(hand, [](const auto& one) { return Raised(*one); });
        driver.Drag((*card)->object->name, (*card)->object->LocalPosition().x, 0);
    }
};
