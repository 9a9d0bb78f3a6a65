#pragma once
#include "games/susun/seats/player.h"
#include "games/table/hud/guide_panel.h"
#include "games/table/hud/profile_panel.h"
#include "games/table/hud/table_chat.h"
#include "games/table/hud/table_hud.h"

using UserInfoPanel_05 = ProfilePanel;
using Panel_Guide_05 = GuidePanel;

// The chat of the Susun table. A player with cards can't write in it until the showdown.
class Panel_Chat_05 : public TableChat {
public:
    using TableChat::TableChat;
    void ChatBtnClick() override;

    void Build() override;
    void OnFrame() override;
    // Switches the emoticons on again, unless the whole chat is switched off.
    void EmoticonBtnSet() { emoticonBtn->SetUsable(button->Usable()); }
    void EmoticonBtnSetDis() { emoticonBtn->SetUsable(false); }

private:
    FIELD(Button, m_pChatBtn);
};

// Manages the controls and notices around the cards: the buttons, the marks that show whether each line is right, the
// countdown, and the banners of the showdown.
class UIManager_05 : public TableHud {
public:
    static inline Ref<UIManager_05> Instance;
    void OnCreate() override { Instance = this, TableHud::OnCreate(); }
    void OnFrame() override;

    bool bRoundstart = false;  // whether the countdown ends without a sound

    // Called when the server has confirmed the arrangement. Hides the marks of the lines.
    void OnConfirmed();
    // Updates which buttons and marks are shown.
    void Refresh() override;
    void AutoSet(bool onoff) override;
    void LogoStart();
    // Starts the countdown. `time` is in seconds; 0 stops the countdown.
    void GameTimer(float time);
    void StopTimer();
    void WaitImageOn(bool on);
    // Shows a banner of the showdown, like "T_ROUND_1" or "T_RESULT".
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
    bool settled_ = false;  // whether the lines were checked with all cards in place, and not sent since
    bool marked_ = false;   // whether the marks of the lines are shown during the arranging
    FIELD(Object, weak_);   // says which line is too weak, and frames it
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
    float left_ = 0;  // seconds left to arrange the cards
    long begun_ = 0;  // the frame in which the countdown began
    Running logo_, waiting_;
};
