#pragma once
#include "app/popup/popup_base.h"
#include "protocol/main/safe.h"
#include "ui/rows.h"
#include "ui/tabs.h"

// A safe for a part of the player's gold, and the list of what was put in and taken out.
class PANEL_SafeBox : public Popup<PANEL_SafeBox> {
public:
    FIELD(Label, m_lbSafeMoney);
    FIELD(Label, m_lbMyMoney);
    FIELD(Label, m_lbRemainCount);
    FIELD(Label, m_lbNowMoney);
    FIELD(Button, m_btnDeposit);
    FIELD(Button, m_btnWithdraw);
    FIELD(Button, m_btnAllDeposit);
    FIELD(Button, m_btnAllWithdraw);
    FIELD(Button, m_btnMore);
    std::array<Ref<Button>, 6> m_arrMoney;  // each adds its amount to the sum to put in or take out
    Ref<Tabs> tabs;
    Ref<Rows> m_gridList;

    void Show(const R_00_SHOW_SAFE01& info);
    void ShowSafeBoxTab(const R_00_REF_SAFESAFE01& info);
    void ShowHistoryTab(const R_00_REF_SAFEHISTORY01& info);
    void AddSafeInfo(const R_00_ADD_SAFEHISTORY01& info);
    void SuccessInOut(const R_00_SUCC_SAFEINOUT01& info);

    void OnItem(int item);
    void OnClear() { SetNowMoney(0); }
    void OnDeposit();
    void OnAllDeposit();
    void OnWithdraw();
    void OnAllWithdraw();
    void OnMore();
    void OnPasswordChange();

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;

private:
    void BuildSafe();
    void BuildHistory();
    Label* Amount(Vec2 at, Words caption);
    void WriteRow(Row& row, int i);
    void ShowSafe();
    void SetNowMoney(int64_t money);
    void Move(SAFEMOVETYPE type, int64_t money);
    void CheckMore();
    int64_t SafeMoney() const;
    int64_t MyMoney() const;

    R_00_SHOW_SAFE01 _infoSafeBox;
    R_00_REF_SAFEHISTORY01 _infoHistory;
    size_t firstPage_ = 0;    // number of entries on the first page
    int64_t m_lNowMoney = 0;  // the amount that the taps have added up to
};

// Adds the safe and the windows for its password.
void AddSafeWindows(Object* uiRoot);
