#pragma once
#include "ui/view.h"

// Shows that it is the player's turn: the given cards and buttons lie in a warm light. It follows them when they move,
// and leaves a button that turns grey. This switches it on and off:
//
//     TurnLight::Instance->Light(cards, buttons);
//     TurnLight::Instance->Off();
class TurnLight : public View {
public:
    static inline Ref<TurnLight> Instance;

    void Light(std::vector<Ref<Object>> cards, std::vector<Ref<Object>> buttons);
    void Off() { Light({}, {}); }

    void Build() override;
    void OnFrame() override;

private:
    // Puts one light around everything visible of `things`. If there is nothing, the light goes out.
    void Surround(size_t light, const std::vector<Ref<Object>>& things);

    std::vector<Ref<Object>> cards_, buttons_;
    std::vector<Ref<Sprite>> lights_;
    Ref<Panel> panel_;
    float phase_ = 0;
};
