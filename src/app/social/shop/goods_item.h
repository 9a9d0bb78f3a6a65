#pragma once
#include "app/social/shop/price_digits.h"
#include "protocol/main/shop.h"
#include "ui/rows.h"

// One goods of the shop: what it brings, what it costs, and what there is on top.
class ItemSilverGold : public View {
public:
    static constexpr Vec2 kSize{270, 226};
    // Without an operation it is only looked at.
    explicit ItemSilverGold(Call onItemClick = {}) : OnItemClick(std::move(onItemClick)) {}

    FIELD(Sprite, m_sprIcon);
    FIELD(Sprite, m_sprSalePad);
    FIELD(Label, m_lbSale);
    FIELD(Sprite, m_sprLine);
    FIELD(Label, m_lbBasicMoney);
    FIELD(Label, m_lbPay);
    FIELD(Sprite, m_sprPember);
    Ref<PriceDigits> m_objReceiveMoney;

    void SetInfo(const st00_GOODSDATA01& info);
    const st00_GOODSDATA01& GetInfo() const { return _info; }

    void Build() override;

private:
    void ShowBonus();
    void ShowPrice();

    const Call OnItemClick;
    st00_GOODSDATA01 _info;
};

// Lists goods from the least on, four in a row; `tap` says what a tap on one of them does. The list has to stay.
void ShowGoods(Rows& rows, List<st00_GOODSDATA01>& goods, std::function<Call(const st00_GOODSDATA01&)> tap);
constexpr float kGoodsHeight = 236;  // of such a row

int64_t Received(const st00_GOODSDATA01& goods);
int64_t Price(const st00_GOODSDATA01& goods);
// Servers name the picture of the currency that is paid; the shop shows the gold that comes.
std::string IconOf(const st00_GOODSDATA01& goods);
