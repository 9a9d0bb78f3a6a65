#pragma once
#include "app/popup/popup_manager.h"
#include "ui/view.h"

// A window over the scene. It builds what it shows; how it opens, lies above others, darkens what is below and closes
// is the same for all:
//
//     void PANEL_Welcome::Build() {
//         Window({760, 420}, LTEXTUIIDX::T_WELCOME_TITLE);
//         m_lbPhrase = Text({0, 40}, 640);
//         m_btnOK = ButtonAt({0, -140}, LTEXTUIIDX::T_OK, CALL(OnClose));
//     }
//
// Its Show(true, ...) takes what it is to say and calls Open; it is hidden until then.
class PopupBase : public View {
public:
    Ref<Panel> m_panelMain;
    FIELD(Sprite, m_sprBack);
    FIELD(Label, m_lbTitle);
    FIELD(Button, m_btnClose);

    Sprite* GetWallScreen() const { return m_sprBack.get(); }
    stPOPUP_INFO::EnableWindow GetEnableWindowFunc() {
        return {this, [this](bool on) { EnableWindow(on); }};
    }

    // It opens, and is not seen yet; or it has closed, in whatever way. One that overrides it calls this too.
    virtual void EnableWindow(bool bIsEnable);
    // 0: it has opened.
    virtual void AfterAnimation(int nValue);
    // A tap beside the window, where Open allows it.
    virtual void OnNull() { OnClose(); }
    // Closes it. Neither the back key nor a reset of the stack comes by here.
    virtual void OnClose();

    void OnStart() override { EnableWindow(false); }
    // Its start hides it: a screen that opens it from its own start must come later.
    int Order() const override { return -100; }

protected:
    // The panel, the wall and a plate with its title; further widgets are placed from the plate's middle. Its upper 72
    // units belong to the title.
    void Window(Vec2 size, Words title = {});
    // For one that only says something: its text, and the buttons in a row below. Gold is the one to press.
    void MessageWindow(Words title = {}) { Window({760, 420}, std::move(title)); }
    Label* Message(Words words = {});
    static constexpr float kAnswerX = 154;  // of two buttons beside each other
    Button* LeftButton(Words caption, Call onClick);
    Button* MiddleButton(Words caption, Call onClick);
    Button* RightButton(Words caption, Call onClick);

    // The panel and the wall, for a window that looks different.
    void Backdrop();
    // The cross in the upper right corner.
    Button* CloseButton();
    void SetTitle(const Words& title);

    void Open(bool bIsNullClose = true, bool bDeleteHigh = true, int setDepth = -1);
    // Beside the stack: no other window and no back key knows of it.
    void OpenApart(int depth);

private:
    void ShowTitle();

    Vec2 size_;
    Ref<Sprite> untitled_;  // stands where the title would
};

// `class PANEL_Shop : public Popup<PANEL_Shop>`: the only one of its kind in a scene, found by everybody.
template <class Self, class Base = PopupBase>
class Popup : public Base {
public:
    using Base::Base;
    static inline Ref<Self> g_Instance;
    static Self* GetInstance() { return g_Instance.get(); }
    void OnCreate() override { g_Instance = static_cast<Self*>(this); }
};
