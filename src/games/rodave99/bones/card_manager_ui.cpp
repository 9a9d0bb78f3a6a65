/*
 * Builds the bones once, lends them out by their Use flag, and each frame moves the dragged one
 * with the pointer. A bone is free again as soon as its Clear() has run.
 */
#include "games/rodave99/bones/card_manager_ui.h"

#include <algorithm>
#include <cmath>

#include "engine/input/input.h"
#include "games/table/layers.h"

void CardManagerUI::Build() {
    constexpr int kBones = 28;
    instance = this;
    const auto in = In(Layer({}, TableLayer::kFlyingCards)->object);
    for (int i = 0; i < kBones; ++i) cardlist.emplace_back(Group({}, "S_Card" + std::to_string(i))->Add<CardUI>());
}

// Clear() resets Use as well, so it has to run before the flag is set.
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

void CardManagerUI::SetDrag(CardUI* bone) {
    if (dragged_) dragged_->LetGo();
    dragged_ = bone;
    for (const auto& card : cardlist) card->SetSprShade(false);
}

void CardManagerUI::OnFrame() {
    if (!dragged_) return;
    // The bone may have been cleared during the drag. Ending the drag here also removes the shade
    // from its neighbours.
    if (!dragged_->Use) return SetDrag(nullptr);
    const Vec2 finger = dragged_->object->Parent()->WorldToLocal(Input::PointerInWorld());
    float left = dragged_->Place().at.x, right = left;
    for (const auto& card : cardlist) {
        const auto& [at, scale, angle] = card->Place();
        // Own-row poses carry exactly kOwn, so this exact comparison leaves out the other players'
        // bones.
        if (!card->Use || card == dragged_ || scale != CardUI::kOwn) continue;
        left = std::min(left, at.x);
        right = std::max(right, at.x);
        card->SetSprShade(std::abs(finger.x - at.x) < CardUI::kWidth / 2.f);
    }
    dragged_->Drag(std::clamp(finger.x, left, right));
}
