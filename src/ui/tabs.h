#pragma once
#include "ui/view.h"

// A row of tabs, one of which is chosen:
//
//     tabs_ = Group({0, 200})->Add<Tabs>(Vec2{180, 64}, std::vector<Words>{LTEXTUIIDX::T_FRIEND, LTEXTUIIDX::T_BLOCK});
//     tabs_->onTurn = [this](int tab) { ShowPage(tab); };
//
// If a page has to come from the server first, set `onAsk` to ask for it, and call Choose when the answer arrives.
class Tabs : public View {
public:
    // Tests and scripts find the tabs by `name`.
    Tabs(Vec2 cell, std::vector<Words> captions, std::string name = "OnTab")
        : cell_(cell), captions_(std::move(captions)), name_(std::move(name)) {}

    std::function<void(int)> onTurn;  // called when the player has chosen another tab, unless onAsk is set
    std::function<void(int)> onAsk;   // called when another tab is tapped; the old one stays until Choose is called
    // Sets the page of each tab. A page is hidden while another tab is chosen.
    void SetPages(std::vector<Ref<Object>> pages);
    // Shows a tab as chosen, and its page, without calling onTurn.
    void Choose(int tab);
    int Chosen() const { return chosen_; }
    Button* Tab(int tab) const { return tabs_[tab].get(); }
    // Shows or hides a tab. A hidden one leaves no gap.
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
