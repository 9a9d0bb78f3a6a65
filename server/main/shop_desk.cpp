/*
 * Offers gold for Pember or for real money, and tells what each item is worth. GoodsFor builds the
 * price lists from fixed tables, and the same lists serve both the shop's screens and the lookups
 * by item code, so what is shown and what is credited can't drift apart. The lookups only return
 * amounts; the caller has to charge the price and credit the gold through Pay. Money is counted in
 * hundredths of a gold, and messages carry it split into a high and a low part.
 */
#include "protocol/main/main_screen.h"
#include "protocol/main/shop.h"
#include "server/main/desks.h"
#include "server/main/lobby_content.h"
#include "server/main/words.h"

namespace {

// `bonus` is a percentage on top of the basic amount. For 12'000 gold with 10 percent, the basic
// value is 1'200'000 and the received value 1'320'000. The prefix of the item code depends on the
// way of paying, so equal numbers in the two lists stay apart.
st00_GOODSDATA01 Goods(int number, PAYTYPE pay, int price, int gold, int bonus) {
    const st00_INT64 basic = gold * 100, received = basic + basic * bonus / 100;
    return {.szITEMCODE = (pay == PAYTYPE::SILVER ? "pember." : "gold.") + std::to_string(number),
            .szSPRITENAME = "MENU_CASH_" + std::to_string(number),
            .nONBONUS = bonus > 0,
            .nBONUSPER = bonus,
            .nPAYTYPE = pay,
            .nRECVALUE_H = received.nHI,
            .nRECVALUE_L = received.nLO,
            .nPAYVALUE_L = price,
            .nBASICVALUE_H = basic.nHI,
            .nBASICVALUE_L = basic.nLO,
            .nISUSE = 1};
}

// Items that bring gold, for Pember or for real money.
R_00_REF_GOODSLIST01 GoodsFor(bool pember) {
    // The tables are read with the same index, so they need the same length and order. The loop
    // runs backwards to put the largest item first, but an item's number still follows its place
    // in the tables.
    constexpr int kPrices[] = {10, 50, 100, 500, 1'000, 2'000}, kCents[] = {99, 199, 499, 999, 1'999, 4'999};
    constexpr int kGold[] = {1'000, 5'500, 12'000, 65'000, 140'000, 300'000}, kBonus[] = {0, 0, 10, 20, 30, 50};
    R_00_REF_GOODSLIST01 list{.nGOODSTYPE = pember ? GOODSTYPE::LOCAL : GOODSTYPE::INAPP};
    for (int i = 5; i >= 0; --i)
        list.lGOODSLIST.push_back(pember ? Goods(i + 1, PAYTYPE::SILVER, kPrices[i], kGold[i], kBonus[i])
                                         : Goods(i + 1, PAYTYPE::CREDIT, kCents[i], kGold[i], kBonus[i]));
    return list;
}

}  // namespace

// Also takes money away if `silver` is negative, as a deposit in the safe does. It doesn't check
// the balance, so the caller must do that first. The client is sent its new figures at once.
void Pay(Session& session, int64_t silver) {
    session.player->money += silver;
    session.connection.Send(OwnInfo(*session.player));
}

// Sets `price` only if the item exists. For an unknown item it returns 0 and leaves `price` as it
// was, so test the result before using the price. For example, "pember.3" gives 1'320'000 for a
// price of 100.
int64_t GoldForPember(const std::string& item, int64_t& price) {
    for (const auto& goods : GoodsFor(true).lGOODSLIST) {
        if (goods.szITEMCODE != item) continue;
        price = goods.nPAYVALUE_L;
        return goods.nRECVALUE_H * st00_INT64::kUnit + goods.nRECVALUE_L;
    }
    return 0;
}

// The piggy isn't in the price list, because its value depends on the player: three times what is
// saved in it. An empty piggy gives 0, just like an unknown item.
int64_t GoldForMoney(const Player& player, const std::string& item) {
    if (item == "piggy") return player.holdings.piggy * 3;
    for (const auto& goods : GoodsFor(false).lGOODSLIST)
        if (goods.szITEMCODE == item) return goods.nRECVALUE_H * st00_INT64::kUnit + goods.nRECVALUE_L;
    return 0;
}

void AddShop(Answers& answers) {
    answers.On<S_00_REQ_SHOPINFO01>([](Session& s, const auto&) {
        const auto own = OwnInfo(*s.player);
        s.connection.Send(R_00_SHOW_SHOP02{
            .nGAMEMONEY_H = own.nMYMONEY_H,
            .nGAMEMONEY_L = own.nMYMONEY_L,
            .nCASH_H = own.nMYCASH_H,
            .nCASH_L = own.nMYCASH_L,
            .lSHOPBTNS = {{1, SHOPTAB::PEMBER, "Pember"}, {1, SHOPTAB::STORE, Translated(*s.player, "Cash")}}});
        s.connection.Send(GoodsFor(true));
    });
    // Each tab other than PEMBER gets the list for real money.
    answers.On<S_00_REQ_GOODSLIST01>(
        [](Session& s, const auto& request) { s.connection.Send(GoodsFor(request.nGOODSTYPE == SHOPTAB::PEMBER)); });
    // The factor of 3 shown here must match the one in GoldForMoney, which works out the bonus.
    // The button is on only if the piggy holds something, since the purchase would otherwise bring
    // nothing.
    answers.On<S_00_REQ_MYFEEBUYINFO01>([](Session& s, const auto&) {
        const auto own = OwnInfo(*s.player);
        const auto saved = SavedGold(*s.player);
        const st00_INT64 bonus = GoldForMoney(*s.player, "piggy");
        s.connection.Send(R_00_SHOW_MYFEEBUY01{.szNICK = own.szNICK,
                                               .nMYMONEY_H = own.nMYMONEY_H,
                                               .nMYMONEY_L = own.nMYMONEY_L,
                                               .nMAXMONEY_H = saved.nMAXMONEY_H,
                                               .nMAXMONEY_L = saved.nMAXMONEY_L,
                                               .szGOODSCODE = "piggy",
                                               .nPAYCASH_L = 199,
                                               .nRECGOLD_H = saved.nCURMONEY_H,
                                               .nRECGOLD_L = saved.nCURMONEY_L,
                                               .nRECGOLDBONUS_H = bonus.nHI,
                                               .nRECGOLDBONUS_L = bonus.nLO,
                                               .nBONUSMULT = 3,
                                               .nBTN_BUY = s.player->holdings.piggy > 0});
    });
}
