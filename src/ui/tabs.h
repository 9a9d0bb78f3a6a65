#pragma once
#include "ui/view.h"

// A strip of tabs beside each other, one of which is chosen:
//
//     tabs_ = Group({0, 200})->Add<Tabs>(Vec2{180, 64}, std::vector<Words>{LTEXTUIIDX::T_FRIEND, LTEXTUIIDX::T_BLOCK});
//     tabs_->onTurn = [this](int tab) { ShowPage(tab); };
//
// Where a page has to come from the server first, `onAsk` asks for it, and its answer calls Choose.
class Tabs : public View {
public:
    // `name`: by which tests and scripts find them, the second as "OnTab#1".
    Tabs(Vec2 cell, std::vector<Words> captions, std::string name = "OnTab")
        : cell_(cell), captions_(std::move(captions)), name_(std::move(name)) {}

    std::function<void(int)> onTurn;  // the player has chosen another one
    std::function<void(int)> onAsk;   // he wants another one; until then the old one stays
    // Each hides while another tab is chosen.
    void SetPages(std::vector<Ref<Object>> pages);
    // Shows a tab as chosen, and its page; nobody is told.
    void Choose(int tab);
    int Chosen() const { return chosen_; }
    Button* Tab(int tab) const { return tabs_[tab].get(); }
    // One that is not offered leaves no gap.
    void Offer(int tab, bool offered);

    void Build() override;

private:
    void OnTab(int tab);
    void LineUp();

    const Vec2 cell_;
    const std::vector<Words> captions_;
    const std::string name_;
    std::vector<Ref<Button>> tabs_;
    std::vector<Ref<Object>> pages_;
    int chosen_ = 0;
};
