/*
 * Draws goods as plates with a picture, the amount received, the price and an optional bonus.
 * ShowGoods sorts a list and creates the plates row by row, each with its own tap action, and
 * SetInfo then fills a plate. Amounts arrive as two halves, which are joined into 64-bit values
 * before they are compared or written.
 */
#include "app/social/shop/goods_item.h"

#include <algorithm>

#include "core/text/global_functions.h"
#include "core/text/tables/app.h"

namespace {

constexpr float kIconAside = -58;  // moves the picture aside to leave room for the bonus
constexpr float kLarge = 1.4f;     // scale of the digits

}  // namespace

int64_t Received(const st00_GOODSDATA01& goods) {
    return cGlobalFunctions::Get_INT64(goods.nRECVALUE_H, goods.nRECVALUE_L);
}

int64_t Price(const st00_GOODSDATA01& goods) {
    return cGlobalFunctions::Get_INT64(goods.nPAYVALUE_H, goods.nPAYVALUE_L);
}

std::string IconOf(const st00_GOODSDATA01& goods) {
    constexpr std::string_view kPaid = "MENU_CASH_", kGot = "MENU_GOLD_";
    std::string icon = goods.szSPRITENAME;
    // "MENU_CASH_3" becomes "MENU_GOLD_3", while a name without the paid prefix is returned
    // unchanged.
    if (const size_t at = icon.find(kPaid); at != icon.npos) icon.replace(at, kPaid.size(), kGot);
    return icon;
}

void ShowGoods(Rows& rows, List<st00_GOODSDATA01> goods, std::function<Call(const st00_GOODSDATA01&)> tap) {
    constexpr int kAcross = 4;
    constexpr float kStep = 280;
    // The sort is stable, so goods that bring the same amount keep the order in which they came.
    std::ranges::stable_sort(goods, {}, Received);
    // Rounds up so that an incomplete last row counts: 9 goods give (9 + 3) / 4 = 3 rows, and the
    // last one holds only index 8.
    const size_t lines = (goods.size() + kAcross - 1) / kAcross;
    rows.Fill(lines, [goods = std::move(goods), tap = std::move(tap)](Row& row, int line) {
        for (int i = line * kAcross; i < std::min<int>((line + 1) * kAcross, goods.size()); ++i) {
            // Centres the four columns at -420, -140, 140 and 420. An incomplete row still starts
            // at the left.
            const float x = (static_cast<float>(i % kAcross) - (kAcross - 1) / 2.f) * kStep;
            row.Group({x, 0})->Add<ItemSilverGold>(tap(goods[i]))->SetInfo(goods[i]);
        }
    });
}

void ItemSilverGold::Build() {
    if (OnItemClick)
        ButtonAt({}, {}, OnItemClick, kSize, Style::kIvoryButton);
    else
        Image({}, "PLATE_ROW", kSize);
    m_sprIcon = Image({0, 52}, "", {138, 110}, "Panels");
    m_sprSalePad = Image({68, 84}, "PAD_BONUS", {122, 36}, "Rewards");
    m_lbSale = Text({68, 85}, 102, {}, {20, Style::kIvory, "bold"});
    m_lbBasicMoney = Text({68, 50}, 112, {}, {20, Style::kInk, "bold"});
    m_sprLine = Image({68, 49}, "WALL", {100, 2});
    m_sprLine->SetTint(Style::kWarning);
    Image({0, -28}, "PAD_MONEY", {236, 42}, "Rewards");
    Object* amount = Group({});
    amount->SetLocalScale({kLarge, kLarge, 1});
    m_objReceiveMoney = amount->Add<PriceDigits>(NextDepth());
    Image({0, -78}, "PAD_PRICE", {236, 42}, "Rewards");
    m_lbPay = Text({0, -78}, 180, {}, {26, Style::kIvory, "bold"});
    m_sprPember = Image({0, -78}, "SHOP_ICON_PEMBER", {36, 36}, "Panels");
}

void ItemSilverGold::SetInfo(const st00_GOODSDATA01& info) {
    _info = info;
    m_sprIcon->SetSprite(IconOf(info));
    m_objReceiveMoney->ClearNumber();
    ShowBonus();
    ShowPrice();
}

void ItemSilverGold::ShowBonus() {
    const bool priced = _info.nPAYTYPE == PAYTYPE::SILVER || _info.nPAYTYPE == PAYTYPE::CREDIT;
    // A bonus of 0 percent is hidden for goods paid with silver or credit, but goods with another
    // pay type show it as long as nONBONUS is 1.
    const bool bonus = _info.nONBONUS == 1 && (_info.nBONUSPER > 0 || !priced);
    m_sprIcon->object->SetLocalPosition({bonus ? kIconAside : 0, 52});
    for (Widget* part : {static_cast<Widget*>(m_sprSalePad.get()), static_cast<Widget*>(m_lbSale.get()),
                         static_cast<Widget*>(m_sprLine.get())})
        part->object->SetActive(bonus);
    m_lbSale->SetText(TextOf(LTEXTUIIDX::T_BONUS) + " +" + std::to_string(_info.nBONUSPER) + "%");
    const int64_t basic = cGlobalFunctions::Get_INT64(_info.nBASICVALUE_H, _info.nBASICVALUE_L);
    // Without the colours for gold and silver, which could not be seen on the light background.
    m_lbBasicMoney->SetText(bonus && priced ? cGlobalFunctions::GetMoneyImageInShopString(basic, false) : "");
}

void ItemSilverGold::ShowPrice() {
    const bool premium = _info.nPAYTYPE == PAYTYPE::SILVER, store = _info.nPAYTYPE == PAYTYPE::CREDIT;
    m_sprPember->object->SetActive(premium);
    m_lbPay->SetText("");
    // SetInfo has already cleared the digits, so goods with another pay type show neither an
    // amount nor a price.
    if (!premium && !store) return;
    m_objReceiveMoney->Show(cGlobalFunctions::GetMoneyImageInShopString(Received(_info), false));
    // The object itself is enlarged, so its inner offset must be scaled too: a middle of 10 needs
    // a shift of -14.
    m_objReceiveMoney->object->SetLocalPosition({-kLarge * m_objReceiveMoney->Middle(), -28});
    m_lbPay->SetPivot(premium ? Pivot::kRight : Pivot::kCenter);
    m_lbPay->object->SetLocalPosition({premium ? 14.f : 0.f, -78});
    m_lbPay->SetColor({});
    m_lbPay->SetText(premium ? cGlobalFunctions::GetSilverString(Price(_info), m_lbPay.get())
                             : cGlobalFunctions::GetMoneyStringForDollar(Price(_info)));
    // Puts the icon to the right of a premium price: the text ends at 14, and a gap of 6 and half
    // the icon's width give 38.
    m_sprPember->object->SetLocalPosition({m_lbPay->object->LocalPosition().x + 6 + 18, -78});
}
