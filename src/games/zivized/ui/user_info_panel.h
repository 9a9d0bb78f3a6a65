#pragma once
#include "games/table/profile_panel.h"
#include "games/zivized/flow/table_messages.h"

class UserInfoPanel_01 : public ProfilePanel {
public:
    static inline Ref<UserInfoPanel_01> Instance;
    UserInfoPanel_01();
    void OnCreate() override { Instance = this; }

    // The server's word on one button. One that isn't here concerns the button that was named last.
    void BtnSet(int idx, int state);
    void UserInfoPanelOn(const R_USERINFO<40>& user);

protected:
    void SendTie(Tie tie, const std::string& id) override;
    void SendEmoticon(const std::string& id, int number) override;

private:
    Ref<Button> TmpButton;
};
