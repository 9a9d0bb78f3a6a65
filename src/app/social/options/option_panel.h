#pragma once
#include "app/popup/message_box.h"
#include "core/state/screen_manager.h"
#include "core/text/tables/app.h"
#include "protocol/main/rewards.h"
#include "ui/tabs.h"

// The player's settings, the ways to get help, and the button that signs out.
class PANEL_Option : public Popup<PANEL_Option> {
public:
    Ref<Tabs> tabs;
    FIELD(Label, m_lbVersion);
    FIELD(Button, m_btnPassword);
    FIELD(Sprite, m_objNewNotice);
    FIELD(Sprite, m_objNewOtherGame);
    FIELD(Label, m_objNewVersion);

    void OnNotice();
    void OnOtherGames();
    void OnPassword();
    void OnLogout();

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;

private:
    // A question with two answers. Both are null if the device has no such setting.
    struct Choice {
        Ref<Toggle> on, off;
        void Set(bool first) const {
            if (on) (first ? on : off)->SetValue(true);
        }
    };
    void BuildNotices();
    void BuildGame();
    void BuildInfo();
    // Adds the next row to the page that is being built, and returns its y.
    float Row(Words caption);
    Choice Ask(const char* name, LTEXTUIIDX caption, bool now, std::function<void(bool)> choose,
               LTEXTUIIDX on = LTEXTUIIDX::T_ON, LTEXTUIIDX off = LTEXTUIIDX::T_OFF);
    Button* Way(LTEXTUIIDX caption, LTEXTUIIDX button, Call onClick);
    // Adds a dot that marks something new.
    Sprite* Badge(Vec2 at);

    void Show(const R_00_SHOW_OPTION01& options);
    void RefreshInfo(const R_00_REF_OPTION01& options);
    void SetWindowState();
    void ShowFullScreen(const FullScreenChosen& chosen) { fullScreen_.Set(chosen.on); }

    void OnTogglePush(bool on);
    void ReturnSetPush(bool bSuccess, const std::string& strResult);
    void ReturnQuit(QA_ACK ack);

    Choice language_, message_, invite_, push_, photo_, fullScreen_, sound_, fixed_;
    std::optional<R_00_SHOW_OPTION01> _info;  // the settings that the server sent; none while the window is closed
    float row_ = 0;
};
