#pragma once
#include "app/popup/popup_manager.h"
#include "ui/view.h"

// A window over the scene. Each kind builds its own content:
//
//     void PANEL_Welcome::Build() {
//         Window({760, 420}, LTEXTUIIDX::T_WELCOME_TITLE);
//         m_lbPhrase = Text({0, 40}, 640);
//         m_btnOK = ButtonAt({0, -140}, LTEXTUIIDX::T_OK, CALL(OnClose));
//     }
//
// The window is hidden at first. Normally its own code opens it, with Open or OpenApart.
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

    // Called with true before Open shows the window, and with false to hide it. An override has to call this, too.
    virtual void EnableWindow(bool bIsEnable);
    // Called with 0 when the opening animation is over.
    virtual void AfterAnimation(int nValue);
    // Called for a tap beside the window, if Open allows that.
    virtual void OnNull() { OnClose(); }
    // Closes the window, unless OpenApart has opened it. The back key can close it without this call.
    virtual void OnClose();

    void OnStart() override { EnableWindow(false); }
    // Starts early, because its start hides it, and a screen may open it from its own start.
    int Order() const override { return -100; }

protected:
    // Builds the panel, the wall and a plate with its title. Further widgets are placed from the plate's middle. The
    // plate's upper 72 units belong to the title. The title " " hides the decoration of untitled windows.
    void Window(Vec2 size, Words title = {});
    // The next functions build a simple message window: its plate, its text and its buttons.
    void MessageWindow(Words title = {}) { Window({760, 420}, std::move(title)); }
    Label* Message(Words words = {});
    static constexpr float kAnswerX = 154;  // distance of two adjacent buttons from the middle
    Button* LeftButton(Words caption, Call onClick);
    Button* MiddleButton(Words caption, Call onClick);
    Button* RightButton(Words caption, Call onClick);

    // Builds the panel and the wall, but no plate.
    void Backdrop();
    Button* CloseButton();
    void SetTitle(const Words& title);

    void Open(bool bIsNullClose = true, bool bDeleteHigh = true, int setDepth = -1);
    // Opens the window at this depth, outside the stack of windows.
    void OpenApart(int depth);

private:
    void ShowTitle();

    Vec2 size_;
    Ref<Sprite> untitled_;  // decoration in place of a missing title
};

// Base of a window that exists only once in a scene. Example: `class PANEL_Shop : public Popup<PANEL_Shop>`.
template <class Self, class Base = PopupBase>
class Popup : public Base {
public:
    using Base::Base;
    static inline Ref<Self> g_Instance;
    static Self* GetInstance() { return g_Instance.get(); }
    void OnCreate() override { g_Instance = static_cast<Self*>(this); }
};
