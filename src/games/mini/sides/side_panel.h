#pragma once
#include "games/mini/kind.h"
#include "ui/view.h"

// A panel beside a game's window. It can also be filled while it is closed.
class SidePanel : public View {
public:
    explicit SidePanel(const MiniKind& kind) : kind_(kind) {}

    std::string Nick;  // the player's own nickname

    virtual void EnableWindow(bool bIsEnable);

protected:
    static constexpr int kWidth = 312, kTitle = 52;  // width of the panel, and height of its title
    // `title` is the name of a picture with words, without the ending for the language.
    void BuildPlate(int height, const std::string& title);

    const MiniKind& kind_;

private:
    Ref<Panel> MainPanel;
    Ref<Sprite> shadow_;
};
