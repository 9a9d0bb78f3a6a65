#pragma once
#include "core/text/tables/zivized.h"
#include "ui/view.h"

// Shows the rules of a table on pages to leaf through. If the player ticks a box, they no longer open by themselves.
class GuidePanel : public View {
public:
    static inline Ref<GuidePanel> Instance;
    // `pages` names the pictures of the pages, without their language.
    explicit GuidePanel(std::vector<std::string> pages, Words title = LTEXTTIENLENIDX::T_TITLE_GUIDE,
                        Words known = LTEXTTIENLENIDX::T_CHECKBOX_GUIDE)
        : names_(std::move(pages)), title_(std::move(title)), known_(std::move(known)) {}

    virtual void EnableWindow(bool on);
    bool IsOpen() const { return m_panelMain->object->ActiveSelf(); }
    void OnToggle();
    void OnClose() { EnableWindow(false); }
    void OnCreate() override { Instance = this; }

protected:
    void Build() override;
    // Builds the window around pages of that size, and removes the old one.
    void BuildWindow(Vec2 page);

    std::vector<Ref<Picture>> m_texGuide;

private:
    void PageClick(int page);
    void PAGE(const Object* page);

    const std::vector<std::string> names_;
    const Words title_, known_;
    Ref<Panel> m_panelMain;
    Ref<Grid> m_gridPanel;
    std::vector<Ref<Sprite>> m_sprPage;
    FIELD(Toggle, m_toggle);
};
