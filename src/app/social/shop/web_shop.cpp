/*
 * Builds page addresses that carry the player's login, hands them to cWWWManager and turns the
 * replies into answers for the caller. Both balance reads go through ReadBalance and come back in
 * TakeBalance; BuyGold comes back in TakePurchase. The balance reads share one running download
 * and one callback, while a purchase keeps its own callback, so a balance read leaves it alone.
 */
#include "app/social/shop/web_shop.h"

#include <charconv>

#include "core/state/global_infos.h"
#include "core/text/tables/app.h"
#include "core/web/web_reply.h"

namespace {

// Returns the whole number with which the answer's first value begins, or none.
std::optional<int64_t> FirstNumber(const std::string& reply) {
    // Digits are read up to the first other character, so "1500 x" gives 1500. A missing or empty
    // value, a leading space or plus sign, a negative number and one too large for 64 bits all
    // give none.
    const std::string value = WebValue(reply).value_or("");
    int64_t number = 0;
    const auto read = std::from_chars(value.data(), value.data() + value.size(), number);
    return read.ec == std::errc() && number >= 0 ? std::optional(number) : std::nullopt;
}

// Only the upper end is checked, so `code` must not be negative. 3 picks SILVER_BUYGOLD_RESULT_3;
// 5 and above give the text about the server.
LTEXTUIIDX TextOfResult(int code) {
    using enum LTEXTUIIDX;
    constexpr LTEXTUIIDX kResults[] = {SILVER_BUYGOLD_RESULT_0, SILVER_BUYGOLD_RESULT_1, SILVER_BUYGOLD_RESULT_2,
                                       SILVER_BUYGOLD_RESULT_3, SILVER_BUYGOLD_RESULT_4};
    return code < std::ssize(kResults) ? kResults[code] : M_CAN_NOT_JOIN_SERVER;
}

}  // namespace

void WebShop::Get_Platinum(Balance answer) {
    ReadBalance(WEBURL::GET_USER_SILVER,
                {{"userid", cGlobalInfos::GetLoginID()}, {"sid", cGlobalInfos::GetLoginPassword()}}, std::move(answer));
}

void WebShop::GetSilverInfo(Balance answer) {
    ReadBalance(WEBURL::URL_PAYMENT,
                {{"userid", cGlobalInfos::GetLoginID()},
                 {"sid", cGlobalInfos::GetLoginPassword()},
                 {"gcode", cGlobalInfos::GetGameCode()}},
                std::move(answer));
}

void WebShop::ReadBalance(WEBURL page, Http::Fields who, Balance answer) {
    balance_ = std::move(answer);
    // Both pages answer through `balance_`, so the earlier download has to end, or its reply would
    // reach the new caller.
    reading_.Stop();
    reading_ = Start(cWWWManager::StartDownloadURL(WithQuery(cWWWManager::Get_UrlStatic(page), who), {},
                                                   {this, &WebShop::TakeBalance}));
}

void WebShop::TakeBalance(bool bSuccess, const std::string& reply) const {
    balance_(bSuccess ? FirstNumber(reply) : std::nullopt);
}

void WebShop::BuyGold(const std::string& strItemCode, DelegateReturn returnFunc) {
    _funcBuyReturn = std::move(returnFunc);
    const auto page = WithQuery(cWWWManager::Get_UrlStatic(WEBURL::REQ_GOLD_PURCHASES_BY_SILVER),
                                {{"ccode", cGlobalInfos::GetClientStringCode()},
                                 {"userid", cGlobalInfos::GetLoginID()},
                                 {"sid", cGlobalInfos::GetLoginPassword()},
                                 {"p_bi", strItemCode},
                                 {"platform", cGlobalInfos::GetPlatformString()},
                                 {"gcode", cGlobalInfos::GetGameCode()}});
    Start(cWWWManager::StartDownloadURL(page, {}, {this, &WebShop::TakePurchase}));
}

// Any answer that can be read counts, even if the request is reported as failed.
void WebShop::TakePurchase(bool, const std::string& reply) {
    constexpr int kUnreadable = 100;
    // "3" answers true with "3|" and its text. A negative or unreadable code becomes 100 and
    // answers false with "100|" and the text about the server.
    const int code = NumberFrom(WebValue(reply).value_or("")).value_or(-1);
    const int shown = code < 0 ? kUnreadable : code;
    // The member is emptied before the call, so the callback can start another purchase without
    // losing the new callback.
    std::exchange(_funcBuyReturn, {})(code >= 0, std::to_string(shown) + "|" + TextOf(TextOfResult(shown)));
}
