#pragma once
#include <gmock/gmock.h>

#include <map>

#include "app/login/pads/captcha_popup.h"
#include "app/login/web/web_connect_info.h"
#include "app/login/web/web_infos.h"
#include "app/popup/common/ticker.h"
#include "app/popup/message_box.h"
#include "app/start.h"
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "core/web/www_manager.h"
#include "engine/device/device.h"
#include "engine/device/window.h"
#include "engine/input/driver.h"
#include "net/link/socket_hooks.h"
#include "net/link/sockets.h"
#include "platform/social/facebook.h"
#include "tests/core/core_fixture.h"
#include "tests/happens.h"
#include "tests/web_server.h"

// Runs the whole client on a fresh device, with web pages that the test writes.
class LoginStage : public FreshDevice {
    // These fields are declared before the web server, whose thread uses them until it ends.
    mutable std::mutex lock_;
    std::map<std::string, std::string> pages_;

public:
    // Sets the reply of the page with this name. With an empty reply the page does not exist.
    void Answer(const std::string& page, const std::string& reply) {
        const std::lock_guard hold(lock_);
        pages_[page] = reply;
    }
    // Returns the values of the latest request for this page as they were sent, or nothing if there was none.
    std::string Sent(const std::string& page) const {
        std::string sent;
        for (const auto& request : web.Requests()) {
            const auto line = request.substr(0, request.find(" HTTP"));
            if (line.find("/" + page) == line.npos) continue;
            const bool form = request.starts_with("POST");
            sent = form ? request.substr(request.find("\r\n\r\n") + 4) : line.substr(line.find('?') + 1);
        }
        return sent;
    }

    // Starts the client anew, with everything that it has stored.
    void StartClient(const std::string& platform = "android") {
        EndClient();
        Files::Replace(
            Files::data / "settings.json.test",
            fmt::format(R"({{"configUrl":"{}","cipherKey":"{}","cipherIv":"{}","partnerId":"partner",)"
                        R"("platform":"{}","deviceId":"device"{}}})",
                        ConfigurationPage(), std::string(64, '5'), std::string(32, 'A'), platform, MoreSettings()));
        std::string words[] = {"client", "--settings", (Files::data / "settings.json.test").string(), "--data",
                               Files::data.string()};
        char* arguments[std::size(words)];
        std::ranges::transform(words, arguments, [](auto& word) { return word.data(); });
        StartApp(std::size(arguments), arguments);
    }
    void OpenLogin(const std::string& platform = "android") {
        StartClient(platform);
        driver.Wait("OnLogin", kPatience);
    }

    void Fill(const std::string& field, const std::string& text) {
        driver.Tap(field);
        driver.Key("end");
        while (!InputField::Focused()->Value().empty()) driver.Key("backspace");
        driver.Type(text);
    }
    void SignIn(const std::string& id, const std::string& password) {
        Fill("m_inputId", id);
        Fill("m_inputPW", password);
        driver.Tap("OnLogin");
    }
    void SolveCaptcha(std::string answer = "") {
        driver.Run(0.5);
        for (const auto& label : PANEL_Capcha::GetInstance()->m_lbCapcha) answer += label->PlainText();
        Fill("m_inputCapcha", answer);
        driver.Tap("OnCapcha");
    }
    // Whether the ticker shows this line or has it waiting.
    static bool Told(LTEXTUIIDX text) { return PANEL_ScrollMessage::g_Instance->IsSameMessage(TextOf(text)); }
    void WaitFor(const std::function<bool()>& what) { EXPECT_TRUE(Happens(what, driver)); }
    // Waits for a message box, checks its text and taps a button.
    void ExpectBox(const Words& text, const char* button = "m_btnOk") {
        driver.Wait(button, kPatience);
        driver.Run(0.3);
        driver.Expect("m_lbMsg", text.text);
        driver.Tap(button);
    }

    static constexpr double kPatience = 60;
    Driver driver{{.frame = 0.05, .rest = 0.002}};
    WebServer web{[this](const std::string& request) {
        const size_t from = request.find(' ') + 1;
        const auto path = request.substr(from, request.find_first_of("? ", from) - from);
        const std::lock_guard hold(lock_);
        const auto& reply = pages_[path.substr(path.rfind('/') + 1)];
        return reply.empty() ? "HTTP/1.1 404 -\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"
                             : WebServer::Ok(reply);
    }};

protected:
    virtual std::string ConfigurationPage() const { return web.Address("/baseinfo.html?debug="); }
    // More settings, each with a comma before it.
    virtual std::string MoreSettings() const { return ""; }
    void SetUp() override {
        FreshDevice::SetUp();
        cGlobalInfos::_g_fLoadingTime = 10'000;  // so that the loading circle waits for slow pages
        LTEXTUI::Reset();                        // loads the texts in the player's language
        Answer("baseinfo.html",
               fmt::format(R"({{"jsonrtn0":"0","jsonrtn1":"","jsonrtn2":"{0}","jsonrtn3":"{0}"}})", web.Address("")));
        Answer("get_gamelist_mobi.html", R"({"gamelist":[]})");
        Answer("getversion.html", R"({"jsonrtn0":"Y"})");
    }
    void TearDown() override {
        EndClient();
        cGlobalInfos::_g_fLoadingTime = 10;
        Device::platform = PlatformKind::kDesktop;
        FreshDevice::TearDown();
    }

private:
    static void EndClient() {
        GameSocket::End();
        World::Clear();
        Input::Clear();
        Window::Close();
        cWWWManager::ClearInfos();
        cWWWManager::_bCompleteGetURL = false;
        cGlobalInfos::ClearInfos(true);
        cGlobalInfos::SetIMEINumber("");
        cGlobalInfos::SetPushDeviceID("");
        webAppInfos::appList.clear();
        webConnectInfo::_bIsProcess = false;
        SocketHooks::fetchAddress = [] {};
        FB::Reset();
    }
};
