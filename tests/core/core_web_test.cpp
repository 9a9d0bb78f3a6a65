/*
 * Runs the web manager against a small local server and checks what its callers are told. A test
 * sets the page to serve, starts a request as a routine and waits for it to end, while the caller
 * records each callback as a short text. The first tests read the configuration page, from which
 * the manager builds its other addresses. Later ones cover plain requests, answers from which one
 * field is taken, and a caller that is destroyed before its answer comes.
 */
#include "core/state/global_infos.h"
#include "core/text/tables/app.h"
#include "core/web/www_manager.h"
#include "engine/device/device.h"
#include "tests/core/core_fixture.h"
#include "tests/happens.h"
#include "tests/web_server.h"

namespace {

// Keeps each call as a text of its own, so a test can tell one call from two, and a failure from
// no call at all.
struct Caller : Component {
    std::vector<std::string> told;
    void Hear(bool success, const std::string& text) { told.push_back((success ? "+" : "-") + text); }
};

struct CoreWebTest : FreshDevice {
    std::string page;
    // The page is read when a request arrives, so one server can serve a different answer each
    // time. It is declared before the server, so it exists before the first request and outlives
    // the server.
    WebServer server{[this](const std::string& request) {
        if (request.starts_with("GET /missing"))
            return std::string("HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n");
        return WebServer::Ok(page);
    }};
    Caller* caller = nullptr;
    cWWWManager* web = nullptr;

    void SetUp() override {
        FreshDevice::SetUp();
        // The manager's static state would carry over from one test to the next, so it is cleared
        // before each.
        cGlobalInfos::SetURL("https://config.example:81/baseinfo.html?debug=");
        cWWWManager::ClearInfos();
        cWWWManager::_bCompleteGetURL = false;
        caller = Object::Make("caller")->Add<Caller>();
        web = Object::Make("web")->Add<cWWWManager>();
    }
    // Runs a request and returns what the caller was told: + or - for success or failure, and the text.
    std::string Ask(Routine request, std::string reply = "") {
        // The request was already built as an argument, so the page set here is served only if the
        // request isn't sent before Start.
        page = std::move(reply);
        caller->told.clear();
        const auto running = caller->Start(std::move(request));
        EXPECT_TRUE(Happens([&] { return running.Done(); }));
        // Several calls are joined with spaces, as in "+a -b". An empty result means that the
        // caller was never told anything.
        return fmt::format("{}", fmt::join(caller->told, " "));
    }
    std::string Configure(const std::string& reply, const std::string& path = "/") {
        return Ask(web->StartGetURLList_json(server.Address(path), {}, {caller, &Caller::Hear}), reply);
    }
    cWWWManager::DelegateReturn Hear() { return {caller, &Caller::Hear}; }
};

constexpr auto kGoodPage = R"({"jsonrtn0":"0","jsonrtn2":"http://web.example","jsonrtn3":"http://photo.example"})";

TEST_F(CoreWebTest, ConfigurationPageSetsTheWebAddresses) {
    // No address is known before the configuration page has been read.
    EXPECT_EQ(web->Get_Url(WEBURL::REQ_LOGIN), "");
    // A second manager removes itself by the end of the frame, and the first stays in use.
    Object::Make("another")->Add<cWWWManager>();
    World::EndFrame();
    EXPECT_EQ(World::Find("another"), nullptr);
    EXPECT_EQ(Configure(kGoodPage), "+");
    // Game addresses start with jsonrtn2 and photo addresses with jsonrtn3. The question page is
    // put on the host and port of the configuration address, without its own path and query. A
    // kind without an address gives an empty text. Paths are compared letter for letter.
    const std::pair<WEBURL, std::string> places[] = {
        {WEBURL::REQ_CONNECT_INFO, "http://web.example/mobile_renew_json/gamecnnt_mproc.html"},
        {WEBURL::URL_UPLOAD_PHOTO, "http://photo.example/pages/vessafileupload.html"},
        {WEBURL::URL_WAIT_PHOTO, "http://photo.example/_upload/sm_photo/wait/"},
        {WEBURL::REQ_PHOTO_UPLOAD_PC, "http://photo.example/pages/webphotoupload.html"},
        {WEBURL::REQ_QNASITE, "https://config.example:81/qna.html"},
        {WEBURL::REQ_ASSETMAIN, "http://web.example/mobile_renew_json/get_assetinfo.html"},
        {WEBURL::REQ_ADOP_CLIENT_CALLBACK, "http://web.example/monile_renew_json/adop_clientallback.html"},
        {WEBURL::REQ_RANKLIST, ""}};
    for (const auto& [url, address] : places) EXPECT_EQ(cWWWManager::Get_UrlStatic(url), address);
}

TEST_F(CoreWebTest, UnusableServerConfigurationIsExplained) {
    const auto noServer = "-" + LTEXTUI::get(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER);
    EXPECT_EQ(Configure("", "/missing"), noServer);
    EXPECT_EQ(Configure(R"({"jsonrtn0":"1","jsonrtn1":"Closed"})"), "-Closed");
    // A closed server still counts as a failure, but the addresses in its answer are kept, which
    // the login address below shows.
    const auto closed = R"({"jsonrtn0":"1","jsonrtn1":"Back at noon","jsonrtn2":"http://web.example","jsonrtn3":""})";
    EXPECT_EQ(Configure(closed), "-Back at noon");
    EXPECT_EQ(cWWWManager::GetServerState(), 1);
    const auto login = web->Get_Url(WEBURL::REQ_LOGIN);
    EXPECT_EQ(login, "http://web.example/mobile_renew_json/login_kelvo_proc.html");

    const std::string unreadable[] = {"",
                                      "<html>",
                                      "[]",
                                      "{}",
                                      R"({"jsonrtn0":"0"})",
                                      R"({"jsonrtn0":"2","jsonrtn1":"","jsonrtn2":"http://x","jsonrtn3":"http://x"})"};
    // An answer that can't be used gives the general message and must leave the known addresses
    // alone.
    for (const auto& reply : unreadable) {
        EXPECT_EQ(Configure(reply), noServer) << reply;
        EXPECT_EQ(web->Get_Url(WEBURL::REQ_LOGIN), login) << reply;
    }
    EXPECT_TRUE(cWWWManager::IsActiveNetwork());
    Device::reach = Reach::kNone;
    EXPECT_FALSE(cWWWManager::IsActiveNetwork());
    // The reach is static, so it is put back before the next request.
    Device::reach = Reach::kLocal;
    // Known addresses stay valid while the page can't be reached.
    EXPECT_EQ(Configure(kGoodPage), "+");
    EXPECT_EQ(Configure("", "/missing").front(), '+');
}

TEST_F(CoreWebTest, RequestsReturnTheWholeAnswerOrOneField) {
    const auto at = server.Address("/page");
    EXPECT_EQ(Ask(web->StartDownloadURL(at, {}, Hear()), "all of it"), "+all of it");
    EXPECT_EQ(Ask(web->StartDownloadURL(server.Address("/missing"), {}, Hear())), "-HTTP 404");
    EXPECT_EQ(Ask(web->RequestPost(at, {{"id", "a&b"}}, {}, Hear()), "in"), "+in");
    // The & inside the value must be escaped, or it would begin a second field.
    EXPECT_TRUE(server.Requests().back().ends_with("\r\n\r\nid=a%26b"));
    EXPECT_EQ(Ask(web->RequestPost(at, {}, Hear()), "no form"), "+no form");
    EXPECT_EQ(Ask(web->DownloadAssetInfo(at, {}, Hear()), "bundles"), "+bundles");

    // Line breaks are removed and the value ends at the first bar, so "ke\r\ny|more" gives "key".
    EXPECT_EQ(Ask(web->GetFBkey_json(at, Hear()), "{\"jsonrtn0\":\"ke\\r\\ny|more\"}"), "+key");
    // Without the field the caller isn't told anything, neither success nor failure.
    EXPECT_EQ(Ask(web->GetFBkey_json(at, Hear()), "{}"), "");
    EXPECT_EQ(Ask(web->GetFBkey_json(server.Address("/missing"), Hear())), "-HTTP 404");
    EXPECT_EQ(Ask(web->AuthFB_json(at, Hear()), R"({"jsonrtn1":"in"})"), "+in");
    // The older pages carry the answer in their body, whose tag may be in capitals. Without a
    // body, as in the last case, no call is made.
    EXPECT_EQ(Ask(web->GetFBkey(at, Hear()), "<html><BODY>\r\nkey|x</BODY></html>"), "+key");
    EXPECT_EQ(Ask(web->AuthFB(at, Hear()), "<body>go('0|id|pw');</body>"), "+0|id|pw");
    EXPECT_EQ(Ask(web->AuthFB(at, Hear()), "go('0|id|pw')"), "");
}

TEST_F(CoreWebTest, CallsToADestroyedScreenAreDropped) {
    // The web object runs this routine, not the caller, whose object is destroyed while the
    // request is under way. The routine must still end without calling it.
    web->Start(web->StartDownloadURL(server.Address("/page"), {}, Hear()));
    caller->object->Destroy();
    EXPECT_TRUE(Happens([this] { return !server.Requests().empty() && !Routines::Count(); }));
}

TEST(WebQueryTest, ValuesCannotChangeAnAddress) {
    // Written plainly, & would start another value and # would end the query. The ü becomes its
    // two UTF-8 bytes, and an address that already has a ? is continued with &.
    EXPECT_EQ(WithQuery("http://h/p", {{"id", "a&b=c#d"}, {"pw", "ü +"}}),
              "http://h/p?id=a%26b%3Dc%23d&pw=%C3%BC%20%2B");
    EXPECT_EQ(WithQuery("http://h/p?x=1", {{"id", "a"}}), "http://h/p?x=1&id=a");
}

}  // namespace
