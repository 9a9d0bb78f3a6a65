#include "ui/tabs.h"

void Tabs::Build() {
    const float first = -cell_.x * static_cast<float>(captions_.size() - 1) / 2;
    for (size_t i = 0; i < captions_.size(); ++i) {
        const Vec2 at{first + cell_.x * static_cast<float>(i), 0};
        tabs_.push_back(ButtonAt(at, captions_[i], CALL(OnTab, static_cast<int>(i)), cell_ - Vec2{8, 0}, Style::kTab));
    }
    Choose(0);
}

void Tabs::SetPages(std::vector<Ref<Object>> pages) {
    pages_ = std::move(pages);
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
    Choose(tab);
    if (onTurn) onTurn(tab);
}
