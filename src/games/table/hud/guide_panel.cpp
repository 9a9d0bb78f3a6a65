/*
 * Builds the rules window and keeps its pages, dots and tick in step. A dot calls `PageClick`,
 * which centers a page; the grid then reports the centered page to `PAGE`, which lights its dot.
 * The tick is stored in `GUIDE_CHECK`, where 0 means that the guide is no longer wanted.
 */
#include "games/table/hud/guide_panel.h"

#include "core/store/config.h"
#include "core/text/language.h"
#include "games/table/layers.h"

void GuidePanel::Build() {
    BuildWindow({760, 430});
    // Comes after `BuildWindow`, because the function needs one picture in `m_texGuide` for each
    // name.
    InEveryLanguage([this] {
        for (size_t i = 0; i < names_.size(); ++i) m_texGuide[i]->SetTexture(InLanguage("Textures/" + names_[i]));
    });
}

void GuidePanel::BuildWindow(Vec2 page) {
    constexpr float kMiddle = 18;
    const bool leafs = names_.size() > 1;
    const Vec2 size = page + Vec2{80, leafs ? 210.f : 190.f};
    // The window can be built again, so the old one and the references to its pages and dots go
    // first.
    if (m_panelMain) m_panelMain->object->Destroy();
    m_texGuide.clear();
    m_sprPage.clear();
    m_panelMain = Layer({}, TableLayer::kGuide);
    const auto in = In(m_panelMain->object);
    Wall();
    Plate(size, title_);
    CrossAt(size, CALL(OnClose));
    {
        ScrollView* window = ListAt({0, kMiddle}, page, true);
        const auto pages = In(window->Content());
        for (const std::string& name : names_) {
            m_texGuide.push_back(Photo({}, page));
            m_texGuide.back()->object->name = name;
        }
        m_gridPanel = window->Content()->Add<Grid>();
        m_gridPanel->cell = page;
        m_gridPanel->pages = true;
        m_gridPanel->onCenter = [this](Object* page) { PAGE(page); };
    }
    for (size_t i = 0; i < names_.size(); ++i) {
        // Centers the row of dots: three pages give x = -80, 0 and 80, two give -40 and 40.
        const float x = 80 * (static_cast<float>(i) - static_cast<float>(names_.size() - 1) / 2);
        auto* dot = IconAt({x, kMiddle - page.y / 2 - 21}, "RADIO_ON", CALL(PageClick, static_cast<int>(i)), {26, 26});
        dot->object->SetActive(leafs);
        m_sprPage.push_back(dot->object->Get<Sprite>());
    }
    m_toggle = ToggleAt(
        {90 - size.x / 2, 52 - size.y / 2}, known_, [this](bool) { OnToggle(); }, 0, 600);
    m_panelMain->object->SetActive(false);
}

void GuidePanel::EnableWindow(bool on) {
    m_panelMain->object->SetActive(on);
    if (!on) return;
    m_toggle->SetValue(Config::getInt(CONFIGIDX::GUIDE_CHECK) == 0, false);
    // Each opening starts at the first page, so `names_` must not be empty.
    PageClick(0);
}

void GuidePanel::PageClick(int page) { m_gridPanel->CenterOn(m_texGuide[page]->object); }

void GuidePanel::PAGE(const Object* page) {
    for (size_t i = 0; i < m_texGuide.size(); ++i) m_sprPage[i]->SetAlpha(m_texGuide[i]->object == page ? 1 : 0.5f);
}

void GuidePanel::OnToggle() {
    // Flips the stored choice and closes the window, whether the tick was set or removed.
    Config::setInt(CONFIGIDX::GUIDE_CHECK, Config::getInt(CONFIGIDX::GUIDE_CHECK) == 0 ? 1 : 0);
    EnableWindow(false);
}
