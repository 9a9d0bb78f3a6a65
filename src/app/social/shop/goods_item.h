#pragma once
#include "app/social/shop/price_digits.h"
#include "protocol/main/shop.h"
#include "ui/rows.h"

// An item of the shop: what it brings, what it costs, and any bonus.
class ItemSilverGold : public View {
public:
    static constexpr Vec2 kSize{270, 226};
    // Without `onItemClick` the item can't be tapped.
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

// Lists the goods four in a row, sorted by the gold that they bring. `tap` returns what a tap on an item does.
void ShowGoods(Rows& rows, List<st00_GOODSDATA01> goods, std::function<Call(const st00_GOODSDATA01&)> tap);
constexpr float kGoodsHeight = 236;  // height of a row of goods

int64_t Received(const st00_GOODSDATA01& goods);
int64_t Price(const st00_GOODSDATA01& goods);
// Returns the picture of the gold that the player gets, because servers may name that of the premium currency instead.
std::string IconOf(const st00_GOODSDATA01& goods);
