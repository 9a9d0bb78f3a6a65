#include "games/rodave99/bones/card_manager_ui.h"

#include <algorithm>

#include "games/table/layers.h"

void CardManagerUI::Build() {
    constexpr int kBones = 28;
    instance = this;
    const auto in = In(Layer({}, TableLayer::kFlyingCards)->object);
    for (int i = 0; i < kBones; ++i) cardlist.emplace_back(Group({}, "S_Card" + std::to_string(i))->Add<CardUI>());
}

CardUI* CardManagerUI::GetDisableCard() {
    const auto free = std::ranges::find_if(cardlist, [](const auto& card) { return !card->Use; });
    if (free == cardlist.end()) return nullptr;
    (*free)->Clear();
    (*free)->Use = true;
    return free->get();
}

void CardManagerUI::ClearCard() {
    for (const auto& card : cardlist) card->Clear();
}
