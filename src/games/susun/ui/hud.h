#pragma once
#include "games/susun/seats/player.h"
#include "games/table/hud/guide_panel.h"
#include "games/table/hud/profile_panel.h"
#include "games/table/hud/table_chat.h"
#include "games/table/hud/table_hud.h"

using UserInfoPanel_05 = ProfilePanel;
using Panel_Guide_05 = GuidePanel;

// Who arranges his cards has no time to talk.
class Panel_Chat_05 : public TableChat {
public:
    using TableChat::TableChat;
    void ChatBtnClick() override;

    void Build() override;
    void OnFrame() override;
    // Emoticons rest until the arrangement is confirmed, and as long as the chat does.
    void EmoticonBtnSet() { emoticonBtn->SetUsable(button->Usable()); }
    void EmoticonBtnSetDis() { emoticonBtn->SetUsable(false); }

private:
    FIELD(Button, m_pChatBtn);
};

// The arranging screen around the cards: which line is right and what it is, the time that is left, and the buttons to
// confirm, to exchange the long lines and to leave it to the server. And the banners of the showdown.
class UIManager_05 : public TableHud {
public:
    static inline Ref<UIManager_05> Instance;
    void OnCreate() override { Instance = this, TableHud::OnCreate(); }
    void OnFrame() override;

    bool bRoundstart = false;  // a showdown has begun: the countdown ends quietly

    // The server has the arrangement. The marks come back with the next change.
    void OnConfirmed();
    // Shows what can be done now.
    void Refresh() override;
    void AutoSet(bool onoff) override;
    void LogoStart();
    // Only one countdown runs. Time that the app is away passes as well.
    void GameTimer(float time);
    void StopTimer();
    void WaitImageOn(bool on);
    // "T_ROUND_1", "T_RESULT".
    void ShowBanner(const std::string& sprite, const char* clip);
    void HideBanner();
    void SetRoom();
    void CloseMenu() {
        if (panelMenu->IsOpen()) panelMenu->OnMenu();
    }

    FIELD(Button, m_objXepButton);
    FIELD(Button, m_btnChangeLine);

protected:
    void Build() override;
    void AutoBtnClick() override;
    void AutoAsked(bool /*on*/) override {}

private:
    void BuildCloth();
    void BuildButtons();
    void BuildMarks();
    void BuildWeak();
    void ShowWeak();
    void ClearTitle();
    void BuildTimer();
    void EnableRuleChecker(const OrderChecked& checked);
    void OnSent();
    void XepBaiXongBtnClick();
    void ChangeLineBtnClick();
    void MuteBtnClick();
    void ShowTime(float left);

    LineOrder order_;
    bool settled_ = false;  // no card is on its way
    bool marked_ = false;   // the lines are marked
    FIELD(Object, weak_);   // which line is too weak, and its frame
    FIELD(Label, lbWeak);
    FIELD(Sprite, weakLine_);
    FIELD(Picture, BG);
    FIELD(Sprite, m_sprLogo);
    FIELD(Label, m_strRoomTitle);
    FIELD(Object, mRuleCheck);
    std::array<Ref<Sprite>, kLines> m_RuleSet;
    std::array<Ref<Label>, kLines> names_;
    FIELD(Sprite, spr_JokboImg);
    FIELD(Object, m_objGameTimer);
    FIELD(Sprite, spr_GameTimeBarPress);
    FIELD(Sprite, spr_TimeCount);
    FIELD(Sprite, m_sprRoundImg);
    FIELD(Sprite, m_sprWaitImage);
    std::string banner_;
    float left_ = 0;  // of the time to arrange the cards
    long begun_ = 0;  // in this frame
    Running logo_, waiting_;
};
