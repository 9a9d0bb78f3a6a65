#pragma once
#include "games/zivized/ui/hud.h"

// Who another player is, with a like, a friendship, a block or an emoticon for him.
class UserInfoPanel_01 : public View {
public:
    static inline Ref<UserInfoPanel_01> Instance;
    void OnCreate() override { Instance = this; }
    void BtnSet(int /*idx*/, int /*state*/) {}
    void UserInfoPanelOn(const R_USERINFO<40>& /*user*/) {}
};
