#pragma once
#include "ui/view.h"

// A table's menu. Its buttons slide out from under the one that opens it.
class SideMenu : public View {
public:
    // `step` leads from one button to the next.
    explicit SideMenu(Vec2 step) : step_(step) {}

    // How far a row's background reaches below its buttons, so that it hides things on the table instead of cutting
    // them in half. There is always room for the buttons' names.
    float rowFoot = 0;

    FIELD(Button, menuBtn);
    FIELD(Button, btnMute);
    FIELD(Button, btnMuteVoice);
    FIELD(Button, vibrateBtn);
    FIELD(Button, m_BtnScreen);

    Button* AddItem(std::string_view sprite, Call onClick);
    // Adds switches for effects, voices and, except on phones, the full screen. With `soundWindow` one button that
    // opens it replaces those for effects and voices.
    void AddSettings(const Call& soundWindow = {});
    void AddVibration();

    bool IsOpen() const { return bMenuOn; }
    void OnMenu();

    void Build() override;
    void OnStart() override;
    void OnFrame() override;

private:
    void muteBtnClick();
    void muteVoiceBtnClick();
    void VibrateBtnClick();
    void OnScreen();
    void ShowSettings();
    void ShowPlate();
    void Name(const Button& item, std::string_view sprite);

    bool IsRow() const { return step_.x != 0; }

    const Vec2 step_;
    Ref<Panel> panel_;
    Ref<Sprite> plate_;  // the background of the open menu
    std::vector<Ref<Button>> items_;
    std::vector<Ref<Label>> names_;  // captions below or beside the buttons, shown while the menu is open
    std::vector<Running> moving_;
    bool bMenuOn = false;
};
