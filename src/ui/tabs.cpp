/*
 * Lines up tab buttons and keeps one chosen, with its look and its page in step. Taps go through
 * OnTab, which either asks the owner or calls Choose itself; calling Choose from outside runs
 * neither callback.
 */
#include "ui/tabs.h"

#include <algorithm>

void Tabs::Build() {
    if (!object->Get<Panel>()) object->Add<Panel>();  // so that the tabs lie above the widgets around them
    for (int i = 0; i < static_cast<int>(captions_.size()); ++i)
        tabs_.push_back(
            ButtonAt({}, captions_[i], {this, name_, [this, i] { OnTab(i); }}, cell_ - Vec2{8, 0}, Style::kTab));
    LineUp();
    Choose(0);
}

void Tabs::LineUp() {
    const auto offered = [](const Ref<Button>& tab) { return tab->object->ActiveSelf(); };
    // Centres the offered tabs: three with a cell width of 180 stand at -180, 0 and 180.
    float x = -cell_.x * static_cast<float>(std::ranges::count_if(tabs_, offered) - 1) / 2;
    for (const auto& tab : tabs_) {
        if (!offered(tab)) continue;
        tab->object->SetLocalPosition({x, 0});
        x += cell_.x;
    }
}

void Tabs::Offer(int tab, bool offered) {
    tabs_[tab]->object->SetActive(offered);
    LineUp();
}

void Tabs::SetPages(std::vector<Ref<Object>> pages) {
    pages_ = std::move(pages);
    // Choosing the same tab again brings the new pages in line with it.
    Choose(chosen_);
}

void Tabs::Choose(int tab) {
    chosen_ = tab;
    for (size_t i = 0; i < tabs_.size(); ++i) {
        const bool on = static_cast<int>(i) == tab;
        const std::string look = on ? "TAB_ON" : "TAB";
        tabs_[i]->SetSprites(look, look, look, look);
        CaptionOf(tabs_[i].get())->SetTint(on ? Style::kInk : Style::kIvory);
    }
    for (size_t i = 0; i < pages_.size(); ++i)
        if (pages_[i]) pages_[i]->SetActive(static_cast<int>(i) == tab);
}

void Tabs::OnTab(int tab) {
    if (tab == chosen_) return;
    // chosen_ stays as it is here, so tapping the same tab again asks again.
    if (onAsk) return onAsk(tab);
    Choose(tab);
    if (onTurn) onTurn(tab);
}
