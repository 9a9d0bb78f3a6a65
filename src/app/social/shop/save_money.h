#pragma once
#include "app/popup/popup_base.h"
#include "app/social/shop/price_digits.h"
#include "protocol/main/shop.h"

// Sells the player the gold in their piggy bank, with a bonus, through the device's store.
class PANEL_SaveMoney : public Popup<PANEL_SaveMoney> {
public:
    FIELD(Label, m_lbNick);
    FIELD(Label, m_lbMyGold);
    FIELD(Label, m_lbMessage2);
    FIELD(Label, m_lbMessage3);
    FIELD(Button, m_btnSilver);

    void Show(const R_00_SHOW_MYFEEBUY01& info);
    void OnOK();

    void Build() override;
    void OnCreate() override;

private:
    // The gold without or with the bonus, and its price.
    struct Item {
        Ref<PriceDigits> gold;
        Ref<Label> price, sale;
    };
    Item ItemAt(Vec2 at, const char* look);
    void ShowItems();
    void SaveMoneyInit(bool bSuccess, bool bCheckResult);

    Item before_, after_;
    R_00_SHOW_MYFEEBUY01 _info;
    st00_GOODSDATA01 _SelectInfo;
};
