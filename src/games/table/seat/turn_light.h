#pragma once
#include "ui/view.h"

// It is the player's turn: what he can play with lies in a warm light that breathes, his cards together and each button
// that he can press for itself. It follows them wherever they are, also when they come, go or grow grey. Every table
// has one:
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
    // Around all that is shown of them. Without anything the light is out.
    void Surround(size_t light, const std::vector<Ref<Object>>& things);

    std::vector<Ref<Object>> cards_, buttons_;
    std::vector<Ref<Sprite>> lights_;
    Ref<Panel> panel_;
    float phase_ = 0;
};
