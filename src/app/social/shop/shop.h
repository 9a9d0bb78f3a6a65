#pragma once
#include <optional>

#include "app/popup/popup_base.h"
#include "net/session/session_requests.h"
#include "platform/store/inapp_manager.h"
#include "protocol/main/main_screen.h"
#include "protocol/main/shop.h"
#include "ui/rows.h"
#include "ui/tabs.h"

// Sells gold, for money through the store of the device or for the premium currency.
class PANEL_Shop : public Popup<PANEL_Shop> {
public:
    FIELD(Label, m_lbGold);
    FIELD(Label, m_lbPember);
    FIELD(Button, m_btnReTry);
    FIELD(Sprite, m_sprReTryEff);
    Ref<Tabs> m_btnTab;
    Ref<Rows> m_gridSilverGold;

    void Show(const R_00_SHOW_SHOP02& shop);
    void SetList(const R_00_REF_GOODSLIST01& goods);
    void UpdateMoneyInfo(const R_00_REF_REFRESHASSET01& money);

    // These four react to the store's answers.
    void EndPurchase(const PurchaseEnded& purchase);
    void ShowPurchase();
    void DoneCheckUncompletedPurchase(bool bSuccess, bool bCheckResult);
    void DoneCheckUncompletedPurchaseForOnItmeClick(bool bSuccess, bool bCheckResult);

    void OnItemSilverGoldClick(const st00_GOODSDATA01& info);
    void OnTab(int tab);
    void ShowTab();
    void OnReTry();
    // Asks only for the items of the device's store.
    void OnInApp() { SessionRequests::req_ShopInApp(); }

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;

private:
    void ShowGold(int64_t gold);
    void ShowTabs(const List<st00_BUTTON>& tabs);
    void ReadPember();
    void ShowPember(std::optional<int64_t> balance);
    void CheckStore();
    void NoPurchaseIsLeft();

    List<st00_GOODSDATA01> _listInfos;
    GOODSTYPE _eType = GOODSTYPE::LOCAL;
    st00_GOODSDATA01 _infoSelectItem;
    List<st00_BUTTON> list_BtnInfo;
    int64_t m_lMyPember = 0;  // the last balance that could be read
    int nGetPlatinumCnt = 0;  // failed attempts in a row to read the balance
};

// Adds the shop and the other windows for buying gold.
void AddShopWindows(Object* uiRoot);
