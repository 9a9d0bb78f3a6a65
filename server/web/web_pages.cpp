/*
 * Answers the web requests of the client: sign-up, sign-in, server address, versions, bundles and
 * news. AnswerPage tries the service pages first, then its own, with the purse pages among them,
 * and ends with a 404. Accounts live in `server.players` under their id, and a sign-in hands out
 * the session key by which other pages recognise the player. Wishes granted by the server replace
 * some answers with rarer ones.
 */
#include "server/web/web_pages.h"

#include <fmt/format.h>

#include <fstream>
#include <nlohmann/json.hpp>
#include <random>

#include "server/main/words.h"
#include "server/web/purse_pages.h"
#include "server/web/service_pages.h"

namespace {

using Json = nlohmann::ordered_json;

// The format of many answers: {"jsonrtn0": …, "jsonrtn1": …}.
WebAnswer Numbered(std::initializer_list<std::string> values) {
    // The size before each insertion gives the number, so {"Y", "x"} becomes jsonrtn0 "Y" and
    // jsonrtn1 "x". The ordered JSON type keeps them in that order.
    Json answer = Json::object();
    for (const auto& value : values) answer["jsonrtn" + std::to_string(answer.size())] = value;
    return {answer.dump()};
}

std::string Field(const WebRequest& request, const std::string& name) {
    const auto found = request.fields.find(name);
    return found == request.fields.end() ? "" : found->second;
}

std::string NewKey() {
    std::random_device random;
    // Two 32-bit numbers, each padded to 8 hex digits, so a key is always 16 characters long: 255
    // is written as 000000ff.
    return fmt::format("{:08x}{:08x}", random(), random());
}

// Makes a session key. The old one is kept while the password stays the same, because other devices may be using it.
void GiveKey(Player& player) {
    // `exchange` notes the current password in `keyFor` and returns the one for which the key was
    // made. If that was "a" and the password is now "b", a new key is made; at the next sign-in
    // both are "b" and the key stays.
    if (std::exchange(player.keyFor, player.password) != player.password) player.sessionKey = NewKey();
}

WebAnswer BundleFile(PracticeServer& server, const std::string& name) {
    std::ifstream file(server.Bundle(name), std::ios::binary);
    if (!file) return {"", "text/plain", 404};
    return {{std::istreambuf_iterator<char>(file), {}}, "application/zip"};
}

std::string FirstName(PracticeServer& server, const std::string& id) {
    return server.options.asksForNames || server.Granted("nameless") ? "" : id;
}

// Answers "100" for an id that is taken and leaves that account alone. A new account gets no
// session key here; SignIn makes it.
WebAnswer SignUp(PracticeServer& server, const WebRequest& request) {
    const std::string id = Field(request, "accName");
    if (server.players.contains(id)) return Numbered({"100"});
    server.players[id] = {.id = id, .nick = FirstName(server, id), .password = Field(request, "accpass")};
    return Numbered({"0"});
}

// Returns the account of a Facebook user. The first sign-in makes it.
Player& FacebookPlayer(PracticeServer& server, const std::string& user) {
    // The arguments are built before `try_emplace` looks for the id, so FirstName also runs for an
    // existing account, whose data stays unchanged.
    auto& player =
        server.players.try_emplace("fb" + user, Player{.id = "fb" + user, .nick = FirstName(server, "fb" + user)})
            .first->second;
    GiveKey(player);
    return player;
}

WebAnswer FacebookSignIn(PracticeServer& server, const WebRequest& request) {
    const auto& player = FacebookPlayer(server, Field(request, "uopenid"));
    // The page's script passes on "0", the session key and the id, separated by bars.
    return {fmt::format("<html><body><script>done('0|{}|{}')</script></body></html>", player.sessionKey, player.id),
            "text/html"};
}

// The page that a desktop opens in the browser to sign in. `CheckBrowser` tells the client whether that has happened.
WebAnswer FacebookInBrowser(PracticeServer& server, const WebRequest& request) {
    // The client's `pckey` serves as the user's name here: key 12ab makes the account "fb12ab".
    // CheckBrowser looks for the same id, so the prefix must match in both.
    FacebookPlayer(server, Field(request, "pckey"));
    return Page(server, "You're signed in", Translated(server.language, "Go back to the game."));
}

// Meant to be asked repeatedly: "N" until the account for this key exists, then "Y" with the id
// and session key.
WebAnswer CheckBrowser(PracticeServer& server, const WebRequest& request) {
    const auto found = server.players.find("fb" + Field(request, "pckey"));
    if (found == server.players.end()) return Numbered({"N", ""});
    return Numbered({"Y", found->first + "|" + found->second.sessionKey});
}

WebAnswer SignIn(PracticeServer& server, const WebRequest& request) {
    const std::string id = Field(request, "userid"), password = Field(request, "passwd");
    // An unknown id becomes a new account with the password that was sent, so its first sign-in
    // passes the comparison below. For a known id the stored password stays and has to match.
    auto& player = server.players.try_emplace(id, Player{.id = id, .nick = FirstName(server, id), .password = password})
                       .first->second;
    // Checked before GiveKey, so a refused sign-in leaves the session key as it was.
    if (player.password != password || server.Granted("refuse sign-in")) return Numbered({"2", ""});
    GiveKey(player);
    return Numbered({id, player.sessionKey});
}

// Changes the account's password, not the safe's.
WebAnswer ChangePassword(PracticeServer& server, const WebRequest& request) {
    const auto player = server.players.find(Field(request, "id"));
    if (player == server.players.end() || player->second.password != Field(request, "old")) return Numbered({"1"});
    // `keyFor` still holds the old password, so the current session key goes on working until the
    // next sign-in makes a new one.
    player->second.password = Field(request, "new");
    return Numbered({"0"});
}

// The value consists of a code, an address and a port. Only the 1000 answer carries the real port;
// the two wished-for answers send 0.
WebAnswer ConnectInfo(PracticeServer& server) {
    if (server.Granted("server check")) return Numbered({"1002|127.0.0.1|0"});
    if (server.Granted("try again")) return Numbered({"1003|127.0.0.1|0"});
    return Numbered({fmt::format("1000|127.0.0.1|{}", server.MainPort())});
}

WebAnswer GameList(PracticeServer& server) {
    const auto store = server.WebAddress("/news.html");
    const Json entry{{"jsonrtn0", "41"}, {"jsonrtn1", "O"}, {"jsonrtn2", store}, {"jsonrtn3", store}, {"jsonrtn4", ""},
                     {"jsonrtn5", ""},   {"jsonrtn6", ""},  {"jsonrtn7", ""},    {"jsonrtn8", ""}};
    return {Json{{"gamelist", {entry}}}.dump()};
}

WebAnswer News(int language) {
    constexpr const char* kNews[] = {R"(<html><head><title>News</title></head><body>
<h1>Welcome to the practice tables</h1>
<p>It's all play gold. This server keeps nothing, not even your name.</p>
<ul><li>Texas Hold'em: nine seats, friendly opponents</li>
<li>Domino &amp; Rodave99: take a tile and have a go</li>
<li>Free gold on the main screen</li></ul>
</body></html>)",
                                     R"(<html><head><title>Berita</title></head><body>
<h1>Selamat datang di meja latihan</h1>
<p>Ini hanya latihan: tak ada yang disimpan, termasuk namamu.</p>
<ul><li>Texas Hold'em: sembilan kursi, lawan yang ramah</li>
<li>Domino &amp; Rodave99: ambil batumu dan coba</li>
<li>Gold gratis di layar utama</li></ul>
</body></html>)"};
    // Language 0 gets the English page, every other number the Indonesian one.
    return {kNews[language != 0], "text/html"};
}

WebAnswer Ranking(int language) {
    return {fmt::format(R"(<html><body><h1>{}</h1>
<ol><li>Intan: 52,000 G</li><li>Dewa: 44,100 G</li><li>Budi: 31,800 G</li></ol>
</body></html>)",
                        Translated(language, "This week's best")),
            "text/html"};
}

}  // namespace

WebAnswer AnswerPage(PracticeServer& server, const WebRequest& request) {
    const std::string page = request.path.substr(request.path.rfind('/') + 1);
    // Takes a wish for a rare event, which the server's `Granted` checks look up by name.
    if (page == "practice") {
        server.Wish(Field(request, "wish"));
        return {"noted\n", "text/plain"};
    }
    // AnswerService compares the ends of paths, while most tests below need the whole page name,
    // so a path that it recognises doesn't reach them.
    if (auto answer = AnswerService(server, request)) return *answer;
    if (page == "news.html") return News(server.language);
    if (request.path == "/pages/rank/index.html") return Ranking(server.language);
    if (page == "baseinfo.html") return Numbered({"0", "", server.WebAddress(), server.WebAddress()});
    if (page == "get_gamelist_mobi.html") return GameList(server);
    if (page == "getversion.html") return Numbered({server.Granted("old version") ? "N" : "Y"});
    if (page == "get_assetinfo.html") {
        const std::string name = Field(request, "gcode");
        // The address leads back to this server's /bundle/ branch below, where the last part of
        // the path is the bundle's name again.
        return Numbered({"0", server.WebAddress("/bundle/" + name), std::to_string(server.BundleVersion(name))});
    }
    if (request.path.starts_with("/bundle/"))
        return server.Granted("bundle fails") ? WebAnswer{"", "text/plain", 404} : BundleFile(server, page);
    if (page == "register_mobi.html") return SignUp(server, request);
    if (page == "login_kelvo_proc.html") return SignIn(server, request);
    if (page == "getfbookkey.html" || page == "getpckey.html") return Numbered({NewKey()});
    if (page == "mobile_openIdLogin.html") return FacebookSignIn(server, request);
    if (page == "openidloginmobi.html") return FacebookInBrowser(server, request);
    if (page == "chkpclogin.html") return CheckBrowser(server, request);
    if (page == "gamecnnt_mproc.html") return ConnectInfo(server);
    // Returns none for pages outside the purse, so the tests below still get their turn.
    if (const auto purse = AnswerPurse(server, request, page)) return *purse;
    if (page == "changepass_mobi.html") return ChangePassword(server, request);
    // The practice server sends no mail, so it can't send a forgotten password.
    if (page == "findpass_mobi.html" || page == "findboxpass_mobi.html") return Numbered({"1"});
    return {"", "text/plain", 404};
}
