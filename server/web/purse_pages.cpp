/*
 * Answers the web pages that show or spend a player's cash and those that set, check or change the
 * password of the safe. The cash pages find the player by user id and session, the password pages
 * by id alone. Every change is made directly in `server.players`, and the answer is a single JSON
 * value.
 */
#include "server/web/purse_pages.h"

#include <fmt/format.h>

#include "server/main/desks.h"

namespace {

WebAnswer Value(const std::string& value) { return {fmt::format(R"({{"jsonrtn0":"{}"}})", value)}; }

std::string Buy(Player& player, const std::string& item) {
    int64_t price = 0;
    const int64_t gold = GoldForPember(item, price);
    // Both refusals come before either balance changes. A price equal to the cash passes: 100 of
    // 100 leaves 0.
    if (gold == 0 || price > player.cash) return "1";
    player.cash -= price;
    player.money += gold;
    return "0";
}

}  // namespace

std::optional<WebAnswer> AnswerPurse(PracticeServer& server, const WebRequest& request, const std::string& page) {
    const auto field = [&](const std::string& name) {
        const auto found = request.fields.find(name);
        return found == request.fields.end() ? "" : found->second;
    };
    if (page == "get_useroncash.html" || page == "gavatar_buy_mobi.html") {
        Player* player = server.BySession(field("userid"), field("sid"));
        if (!player) return Value("");
        return Value(page == "get_useroncash.html" ? std::to_string(player->cash) : Buy(*player, field("p_bi")));
    }
    if (page == "changeboxpass_mobi.html") {
        const auto player = server.players.find(field("id"));
        const bool known = player != server.players.end() && player->second.holdings.safePassword == field("old") &&
                           !field("new").empty();
        if (known) player->second.holdings.safePassword = field("new");
        return Value(known ? "0" : "1");
    }
    if (page != "setboxpass_mobi.html" && page != "loginbox_mobi.html") return std::nullopt;
    const auto player = server.players.find(field("uid"));
    if (player == server.players.end() || field("upwd").empty()) return Value("1|");
    std::string& password = player->second.holdings.safePassword;
    // The first password sent to a safe without one becomes its password. After that, this page
    // only compares, just as loginbox_mobi.html does.
    if (page == "setboxpass_mobi.html" && password.empty()) password = field("upwd");
    return Value(password == field("upwd") ? "0|" : "1|");
}
