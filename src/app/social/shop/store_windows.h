#pragma once
#include "app/popup/popup_base.h"
#include "app/social/shop/goods_item.h"
#include "platform/store/inapp_manager.h"

// Shows the items of the device's store in a separate window. The app doesn't open this window today.
class PANEL_InApp : public Popup<PANEL_InApp> {
public:
    Ref<Rows> m_gridInApp;

    void Show() { Open(); }
    void SetList(GOODSTYPE type, List<st00_GOODSDATA01> listInfos);

    void Build() override;
    void OnCreate() override;

private:
    void OnItemInAppClick(const st00_GOODSDATA01& info);
    void DoneCheckUncompletedPurchase(bool, bool);
    void DoneCheckUncompletedPurchaseForOnItmeClick(bool bSuccess, bool bCheckResult);
    void EndPurchase(const PurchaseEnded& purchase);
    void InitInapp();

    GOODSTYPE _eType = GOODSTYPE::INAPP;
    List<st00_GOODSDATA01> _listInfos;
    st00_GOODSDATA01 _infoSelectItem;
};

// Shows what a purchase has brought. The app doesn't open this window today.
class PANEL_SuccessPurchase : public Popup<PANEL_SuccessPurchase> {
public:
    FIELD(Label, m_lbMessage);

    void Show(int64_t received);
    void OnOK() { PopupBase::OnClose(); }
    void OnClose() override;

    void Build() override;
};

// Builds the shop for this kind of device, as "P_Shop" beside itself.
class ShopSelector : public Component {
public:
    std::function<void(Object*)> AndroidShop, IOSShop;
    void OnStart() override;
};
