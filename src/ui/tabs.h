#pragma once
#include "ui/view.h"

// A strip of tabs beside each other, one of which is chosen:
//
//     tabs_ = Group({0, 200})->Add<Tabs>(Vec2{180, 64}, std::vector<Words>{LTEXTUIIDX::T_FRIEND,
//     LTEXTUIIDX::T_MESSAGE}); tabs_->onTurn = [this](int tab) { ShowPage(tab); };
class Tabs : public View {
public:
    Tabs(Vec2 cell, std::vector<Words> captions) : cell_(cell), captions_(std::move(captions)) {}

    std::function<void(int)> onTurn;  // also when the chosen one is tapped again
    // Each hides while another tab is chosen.
    void SetPages(std::vector<Ref<Object>> pages);
    // Shows a tab as chosen, and its page; nobody is told.
    void Choose(int tab);
    int Chosen() const { return chosen_; }
    Button* Tab(int tab) const { return tabs_[tab].get(); }

    void Build() override;

private:
    void OnTab(int tab);

    const Vec2 cell_;
    const std::vector<Words> captions_;
    std::vector<Ref<Button>> tabs_;
    std::vector<Ref<Object>> pages_;
    int chosen_ = 0;
};
