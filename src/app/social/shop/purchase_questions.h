#pragma once
#include "app/popup/popup_base.h"
#include "app/social/shop/goods_item.h"

// Asks whether to buy an item at the store.
class PANEL_QuestionPurchase : public Popup<PANEL_QuestionPurchase> {
public:
    FIELD(Sprite, m_sprItem);
    FIELD(Label, m_lbReceiveMoney);
    FIELD(Label, m_lbMoney);
    FIELD(Button, m_btnBuy);

    void Show(const st00_GOODSDATA01& info);
    void OnBuy();

    void Build() override;

private:
    st00_GOODSDATA01 _info;
};

// Asks whether to pay with Pember. A player who has too little can go on to what is sold for real money.
class PANEL_QuestionBuyPember : public Popup<PANEL_QuestionBuyPember> {
public:
    FIELD(Label, m_lbMsg);
    FIELD(Button, m_btnBuy);
    Ref<ItemSilverGold> _item_info;

    void Show(const st00_GOODSDATA01& info, bool bBuy);
    void OnBuy();

    void Build() override;
    void OnCreate() override;

private:
    void ReturnBuySilverFunc(bool bSuccess, const std::string& strReturn);

    bool _bBuy = false;
    bool paying_ = false;  // true from a purchase with Pember until its answer, so that no other can begin
};
