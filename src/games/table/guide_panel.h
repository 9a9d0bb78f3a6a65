#pragma once
#include "ui/view.h"

// The rules of a table, on pages to leaf through. A player who doesn't want them again ticks that he knows them.
class GuidePanel : public View {
public:
    // The pictures of the pages, without their language.
    GuidePanel(std::vector<std::string> pages, int depth) : names_(std::move(pages)), depth_(depth) {}

    void EnableWindow(bool on);
    bool IsOpen() const { return m_panelMain->object->ActiveSelf(); }
    void OnToggle();
    void OnClose() { EnableWindow(false); }

protected:
    void Build() override;

private:
    void PageClick(int page);
    void PAGE(const Object* page);

    const std::vector<std::string> names_;
    const int depth_;
    Ref<Panel> m_panelMain;
    Ref<Grid> m_gridPanel;
    std::vector<Ref<Picture>> m_texGuide;
    std::vector<Ref<Sprite>> m_sprPage;
    FIELD(Toggle, m_toggle);
};
