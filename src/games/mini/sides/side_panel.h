#pragma once
#include "games/mini/kind.h"
#include "ui/view.h"

// Stands beside a game's window. While it is closed it takes no touches, but goes on hearing what it will show.
class SidePanel : public View {
public:
    explicit SidePanel(const MiniKind& kind) : kind_(kind) {}

    std::string Nick;  // the player's own

    virtual void EnableWindow(bool bIsEnable);

protected:
    static constexpr int kWidth = 312, kTitle = 52;  // its width, and what its title takes of its height
    // The plate with a title, which is a picture of words.
    void BuildPlate(int height, const std::string& title);

    const MiniKind& kind_;

private:
    Ref<Panel> MainPanel;
};
