#include "app/login/facebook_login_pc.h"

#include <fmt/ranges.h>

#include "app/login/feedback.h"
#include "app/login/login_interface.h"
#include "core/state/global_infos.h"
#include "core/text/tables/app.h"
#include "core/web/web_reply.h"
#include "engine/device/device.h"

namespace {

std::vector<std::string> PiecesOfBody(const std::string& page) {
    const auto body = BodyOf(page);
    return body ? Pieces(*body) : std::vector<std::string>{};
}

std::optional<std::string> FirstOfBody(const std::string& page) {
    const auto pieces = PiecesOfBody(page);
    return pieces.empty() ? std::nullopt : std::optional(pieces[0]);
}

}  // namespace

// The differences between servers that answer in JSON and those that answer with HTML pages.
struct cFacebookLoginForPC::Answers {
    std::optional<std::string> (*key)(const std::string& page);
    // Returns the state of the sign-in, then the player's id and session password.
    std::vector<std::string> (*state)(const std::string& page);
    bool namesDevice;  // whether the request for the state includes the device's id
    LTEXTUIIDX failed;
};

const cFacebookLoginForPC::Answers cFacebookLoginForPC::kValues{
    [](const std::string& page) { return WebValue(page); },
    [](const std::string& page) {
        const auto state = WebValue(page, 0), session = WebValue(page, 1);
        return state && session ? Pieces(*state + "|" + *session) : std::vector<std::string>{};
    },
    true, LTEXTUIIDX::M_UNSTABLE_NETWORK};

const cFacebookLoginForPC::Answers cFacebookLoginForPC::kPages{FirstOfBody, PiecesOfBody, false,
                                                               LTEXTUIIDX::FB_CONNECT_FAIL};

void cFacebookLoginForPC::OnFacebookLogin() {
    if (running_) return;
    ShowCircle(true);
    running_ = Start(LogIn(kValues));
}

void cFacebookLoginForPC::checkStart() { running_ = Start(Check(kValues)); }
void cFacebookLoginForPC::Callback_PCKey() { running_ = Start(LogIn(kPages)); }
void cFacebookLoginForPC::Callback_LoginCheck() { running_ = Start(Check(kPages)); }

Routine cFacebookLoginForPC::LogIn(Answers answers) {
    const Http page = CustomWWW::Make(cWWWManager::Get_UrlStatic(WEBURL::GET_FACEBOOK_PC_LOGIN_KEY));
    co_await page.Finished();
    const auto key = answers.key(page.Body());
    if (page.Failed() || !key) co_return GiveUp(answers.failed);
    authKey = *key;
    Device::OpenAddress(WithQuery(
        cWWWManager::Get_UrlStatic(WEBURL::GET_FACEBOOK_PC_LOGIN_URL),
        {{"ccode", cGlobalInfos::GetClientStringCode()}, {"pckey", authKey}, {"gcode", cGlobalInfos::GetGameCode()}}));
    co_await Check(answers);
}

Routine cFacebookLoginForPC::Check(Answers answers) {
    constexpr int kChecks = 20;
    constexpr double kBetweenChecks = 3;
    auto question = WithQuery(cWWWManager::Get_UrlStatic(WEBURL::REQ_FACEBOOK_PC_CHECK_KEY),
                              {{"pckey", authKey},
                               {"ccode", cGlobalInfos::GetClientStringCode()},
                               {"gversion", cGlobalInfos::GetVersion()},
                               {"gcode", cGlobalInfos::GetGameCode()}});
    if (answers.namesDevice) question = WithQuery(question, {{"accuniqid", Device::uniqueId}});
    for (int check = 0; check < kChecks && !authKey.empty(); ++check) {
        const Http page = CustomWWW::Make(question);
        co_await page.Finished();
        const auto state = answers.state(page.Body());
        if (page.Failed() || state.empty()) co_return GiveUp(answers.failed);
        if (state[0] == "E") co_return ShowCircle(false);
        if (state[0] == "Y")
            co_return cLoginInterface::GetInstance()->FacebookIdConnection(
                fmt::format("{}", fmt::join(state.begin() + 1, state.end(), "|")));
        co_await Seconds(kBetweenChecks);
    }
    GiveUp(LTEXTUIIDX::FB_CONNECT_WAIT);
}

void cFacebookLoginForPC::GiveUp(Words reason) { ShowBox(MESSAGE_WINDOW_TYPE::OK, std::move(reason)); }
