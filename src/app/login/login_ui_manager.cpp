/*
 * Runs the steps between the start and the sign-in: server addresses, game list, version check,
 * then the bundles "00" and "BG". A step starts a request whose reply handler starts the next
 * step, so control moves through callbacks, while OnFrame only draws the progress. Steps that the
 * web manager has marked complete go on without a request. A failure before the bundles, or a
 * refused bundle, opens a box; when it is gone and the app isn't quitting, loading begins again at
 * the first step. At the end the login buttons appear, and a stored sign-in may start by itself.
 */
#include "app/login/login_ui_manager.h"

#include "app/login/feedback.h"
#include "app/login/login_interface.h"
#include "app/login/web/web_infos.h"
#include "app/popup/popup_events.h"
#include "core/assets/asset_bundles.h"
#include "core/state/global_infos.h"
#include "core/state/scene_intro.h"
#include "core/store/config.h"
#include "core/store/files.h"
#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "core/web/web_reply.h"
#include "engine/device/device.h"
#include "engine/device/window.h"
#include "engine/scene/world.h"

namespace {

using enum MESSAGE_WINDOW_TYPE;

constexpr Vec2 kProgress{0, -210}, kBar{640, 28};

constexpr LTEXTUIIDX kTips[] = {LTEXTUIIDX::M_TIP_GIFT, LTEXTUIIDX::M_TIP_EVENTS, LTEXTUIIDX::M_TIP_REFILL,
                                LTEXTUIIDX::M_TIP_NO_GAMBLING, LTEXTUIIDX::M_TIP_OTHER_GAMES};

// The returned function keeps its own copy of the request, so OnFrame can go on asking it after
// the callback that delivered it has returned. Both Http and BundleStore::Request fit here.
std::function<float()> ProgressOf(const auto& request) {
    return [request] { return request.Progress(); };
}

}  // namespace

void cLoginUIManager::Build() {
    object->Add<Panel>();
    Ground("Textures/LOGIN");
    const auto middle = In(Held({}, "middle"));
    m_objLoadingPad = Group(kProgress);
    {
        // The braces end the life of `in`, so that the next group is added to the middle again and
        // not to this pad.
        const auto in = In(m_objLoadingPad.get());
        m_sprLoadingProgress = BarAt({}, kBar, "BAR_FILL_GOLD");
    }
    m_objAssetBundle = Group(kProgress);
    {
        const auto in = In(m_objAssetBundle.get());
        m_sprAssetProgress = BarAt({}, kBar, "BAR_FILL_GOLD");
        m_lbAssetPercent = Text({0, 44}, 200, "", Style::kLight);
        m_lbAssetDown = Paragraph({0, -72}, {840, 80}, "", Style::kLight);
    }
    m_objAssetBundle->SetActive(false);
    m_objFacebookLoginReward = Group({0, 330});
    const auto in = In(m_objFacebookLoginReward.get());
    m_lbFacebookLoginReward = Text({}, 900, "", Style::kLight);
}

void cLoginUIManager::OnCreate() {
    g_Instance = this;
    On<LoginButtonsWanted>(&cLoginUIManager::OnLoginButtonsWanted);
    m_objFacebookLoginReward->SetActive(false);
    EnableLoginButtonPad(false);
    EnableLoadingPad(false);
}

// Showing a pad hides the two others first. Hiding one leaves the others as they are, so
// afterwards there may be no visible pad.
void cLoginUIManager::Enable(const Ref<Object>& pad, bool on) {
    for (const Ref<Object>& other : {m_objLoadingPad, m_objAssetBundle, m_objLoginButtonPad})
        if (on && other != pad) other->SetActive(false);
    pad->SetActive(on);
}

void cLoginUIManager::EnableLoadingPad(bool bEnable) {
    Enable(m_objLoadingPad, bEnable);
    // This happens on showing and hiding alike: once the reward is known, its text is written
    // again, with 0 for an amount that can't be read as a number.
    if (cWWWManager::IsCompleteGetFacebookRewardInfos()) {
        const auto reward = NumberFrom(webFacebookRewardInfo::GetFacebookReward()).value_or(0);
        SetFacebookRewardText(cGlobalFunctions::GetMoneyString(reward));
    }
}

void cLoginUIManager::SetFacebookRewardText(const std::string& strRewardGold) {
    constexpr std::string_view kAmount = "@money";
    m_objFacebookLoginReward->SetActive(false);
    auto text = TextOf(LTEXTUIIDX::M_FACEBOOK_LOGIN_REWARD_PR);
    if (const size_t at = text.find(kAmount); at != text.npos) text.replace(at, kAmount.size(), strRewardGold);
    m_lbFacebookLoginReward->SetText(text);
}

void cLoginUIManager::EnableLoginButtonPad(bool bEnable) {
    Enable(m_objLoginButtonPad, bEnable);
    if (bEnable) Start(EndIntro());
}

// Waits until "ani_3" has ended before it hides the intro, because hiding it sooner would cut the
// animation off. Only then do the snail and, if there is one, the scene animation start.
Routine cLoginUIManager::EndIntro() {
    const auto login = cLoginInterface::g_Instance;
    co_await login->intro->Ended(login->intro->SetAnimation(0, "ani_3", false));
    login->intro->object->SetActive(false);
    login->snail->SetAnimation(0, "animation", true);
    if (SceneAniMgr::Instance) SceneAniMgr::Instance->AniPlay();
}

void cLoginUIManager::OnLoginButtonsWanted() {
    EnableLoadingPad(false);
    EnableLoginButtonPad(true);
}

void cLoginUIManager::EndLoading() {
    EnableLoginButtonPad(true);
    _bStartDownload = false;
}

void cLoginUIManager::OnFrame() {
    if (!_bStartDownload) return;
    // A step takes a fifth of the bar, and its enum value says how many fifths lie before it.
    // CHECK_VERSION is 4, so a half finished version check gives (4 + 0.5) * 0.2 = 0.9.
    constexpr float kStep = 0.2f;
    if (m_objLoadingPad->Active() && _wwwCheckObject)
        m_sprLoadingProgress->SetValue((static_cast<float>(_eStep) + _wwwCheckObject()) * kStep);
    if (!_wwwAssetObject) return;
    const float progress = _wwwAssetObject();
    m_sprAssetProgress->SetValue(progress);
    // The cast cuts off the fraction: 0.999 is shown as 99%.
    m_lbAssetPercent->SetText(fmt::format("{}%", static_cast<int>(progress * 100)));
    // At the start of a request the tip is empty, and the label keeps the previous one.
    if (const auto tip = TipFor(progress); !tip.empty()) m_lbAssetDown->SetText(tip);
}

std::string cLoginUIManager::TipFor(float progress) {
    if (progress <= 0) return "";
    // A border value belongs to the lower fifth: 0.5 gives index 2, M_TIP_REFILL, and exactly 0.2f
    // still gives index 0.
    const int tip = progress > 0.8f ? 4 : progress > 0.6f ? 3 : progress > 0.4f ? 2 : progress > 0.2f ? 1 : 0;
    return TextOf(kTips[tip]);
}

// The callback keeps a reference to `progress`, so pass a member of this object and not a local
// variable.
cWWWManager::DelegateSetWWW cLoginUIManager::Watch(std::function<float()>& progress) {
    return {this, [&progress](const Http& www) { progress = ProgressOf(www); }};
}

void cLoginUIManager::Request(const std::string& address, Reply reply) {
    Start(cWWWManager::StartDownloadURL(address, Watch(_wwwCheckObject), {this, reply}));
}

// ReturnReTry acts only on NO, by quitting. After any other outcome the waiting routine loads
// again once the box is gone.
void cLoginUIManager::AskToRetry() {
    AskToTryAgain({this, &cLoginUIManager::ReturnReTry});
    Start(LoadAgainAfterMessage());
}

void cLoginUIManager::ReturnReTry(QA_ACK ack) {
    if (ack == QA_ACK::NO) Window::Quit();
}

void cLoginUIManager::StopWith(Words text, MessageBox::returnFunc answer) {
    // The box must be open before the routine starts, because its wait ends as soon as the popup
    // manager doesn't have the box.
    ShowBox(OK, std::move(text), std::move(answer));
    Start(LoadAgainAfterMessage());
}

// Waits for the box itself, because the back key closes it without an answer.
Routine cLoginUIManager::LoadAgainAfterMessage() {
    co_await Until([] { return !cPopupManager::gInstance->IsHave(PANEL_MessageBox::GetInstance()->object); });
    if (!Window::Quitting()) StartLoading();
}

// Also the way back after an error: the loading pad replaces the asset pad, and the steps run
// again in order, though those marked complete send no request.
void cLoginUIManager::StartLoading() {
    EnableLoadingPad(true);
    _bStartDownload = true;
    StartGetURLInfos();
}

void cLoginUIManager::StartGetURLInfos() {
    _eStep = LOADING_STEP::GET_URL;
    if (cWWWManager::IsCompleteGetURL()) return DoneGetURL(true, "");
    const auto page = WithQuery(cGlobalInfos::GetWebServerSetURL(), {{"device", cGlobalInfos::GetPlatformString()},
                                                                     {"gcode", cGlobalInfos::GetGameCode()}});
    Start(cWWWManager::StartGetURLList_json(page, Watch(_wwwCheckObject), {this, &cLoginUIManager::DoneGetURL}));
}

void cLoginUIManager::DoneGetURL(bool bSuccess, const std::string& strReturn) {
    // In server state 1 the reply text itself is the message in the box; other failures ask
    // whether to try again.
    if (bSuccess)
        StartGetGameInfos();
    else if (cWWWManager::GetServerState() == 1)
        StopWith(strReturn, MessageBox::ReturnQuit);
    else
        AskToRetry();
}

void cLoginUIManager::StartGetGameInfos() {
    _eStep = LOADING_STEP::GET_GAMEINFO;
    if (cWWWManager::IsCompleteGetGameInfos()) return StartCheckVersion();
    Request(WithQuery(cWWWManager::Get_UrlStatic(WEBURL::GET_GAMES_INFO), {{"gcode", cGlobalInfos::GetGameCode()}}),
            &cLoginUIManager::DoneGetGameInfos);
}

void cLoginUIManager::DoneGetGameInfos(bool bSuccess, const std::string& strReturn) {
    if (!bSuccess) return AskToRetry();
    cWWWManager::CompleteGetGameInfos();
    webAppInfos::ProcessAppInfos_json(strReturn, "jsonrtn");
    StartCheckVersion();
}

void cLoginUIManager::DoneGetFacebookRewardInfos(bool bSuccess, const std::string& strReturn) {
    if (!bSuccess) return AskToRetry();
    cWWWManager::CompleteGetFacebookRewardInfos();
    webFacebookRewardInfo::ProcessFacebookRewardInfo_json(strReturn);
    SetFacebookRewardText(webFacebookRewardInfo::GetFacebookReward());
    StartCheckVersion();
}

void cLoginUIManager::StartCheckVersion() {
    _eStep = LOADING_STEP::CHECK_VERSION;
    // A version that has passed isn't asked about again, yet the handler must run, because it
    // starts the bundles.
    if (cWWWManager::IsCompleteCheckVersion()) return DoneCheckVersion(true, "");
    Request(WithQuery(cWWWManager::Get_UrlStatic(WEBURL::REQ_CHECK_VERSION),
                      {{"ccode", cGlobalInfos::GetClientStringCode()},
                       {"gversion", cGlobalInfos::GetVersion()},
                       {"device", cGlobalInfos::GetPlatformString()},
                       {"provideid", cGlobalInfos::GetPartnerID()},
                       {"gcode", "C1"}}),
            &cLoginUIManager::DoneCheckVersion);
}

void cLoginUIManager::DoneCheckVersion(bool bSuccess, const std::string& strReturn) {
    const auto answer = webVersion::ProcessVersionInfo_json(strReturn);
    if (!bSuccess) return AskToRetry();
    // Only "N" stops here; any other answer goes on to the bundles. The step isn't marked complete
    // in this case, so loading again repeats the check.
    if (answer == "N")
        return StopWith(LTEXTUIIDX::M_VERSION_ERR_OPEN_DOWNLOAD, {this, &cLoginUIManager::ConnectDownloadPage});
    EnableAssetBundle(true);
    cWWWManager::CompleteCheckVersion();
    RequestBundle("00", &cLoginUIManager::AssetBundle2Down);
}

void cLoginUIManager::ConnectDownloadPage(QA_ACK) {
    const APP_STATE* app = webAppInfos::GetAppGameInfo(cGlobalInfos::GetGameCode());
    // Without an entry for this game the app doesn't quit, so loading starts again when the box is
    // gone.
    if (!app) return;
    if (cGlobalInfos::IsPlatformAndroid()) Device::OpenStorePage(app->szAndroidUrl);
    if (cGlobalInfos::IsPlatformIOS()) Device::OpenStorePage(app->szIOSUrl);
    Window::Quit();
}

// A code can take two transfers: this query, and then the bundle itself in returnAsset. Both
// report through _wwwAssetObject, so the bar starts anew for the second. The reply callback
// carries a copy of `next`.
void cLoginUIManager::RequestBundle(const std::string& code, Step next) {
    const auto page =
        WithQuery(cWWWManager::Get_UrlStatic(WEBURL::REQ_ASSETMAIN), {{"partnerid", cGlobalInfos::GetPartnerID()},
                                                                      {"ccode", cGlobalInfos::GetClientStringCode()},
                                                                      {"cversion", cGlobalInfos::GetVersion()},
                                                                      {"platform", cGlobalInfos::GetPlatformString()},
                                                                      {"gcode", code},
                                                                      {"accuniqid", Device::uniqueId}});
    const auto reply = [=, this](bool ok, const std::string& text) { returnAsset(ok, text, next); };
    Start(cWWWManager::StartDownloadURL(page, Watch(_wwwAssetObject), {this, reply}));
}

void cLoginUIManager::returnAsset(bool bSuccess, const std::string& strReturn, Step next) {
    const auto bundle = bSuccess ? webVersion::ProcessVersionInfo_json02(strReturn) : std::nullopt;
    // This test also protects front() below, which needs a list that isn't empty.
    if (!bundle || bundle->empty()) return (this->*next)();
    if (bundle->front() != "0") return StopWith(LTEXTUIIDX::ASSET_FAILED_DOWNLOAD, MessageBox::ReturnQuit);
    // A list of "0", "x" and "7" loads "x" in version 7. More than two entries ensure that indexes
    // 1 and 2 both exist. Without a readable version the bundle is left out and the next step
    // runs.
    const auto version = bundle->size() > 2 ? NumberFrom((*bundle)[2]) : std::nullopt;
    if (!version) return (this->*next)();
    const auto watch = [this](const BundleStore::Request& download) { _wwwAssetObject = ProgressOf(download); };
    const auto done = [=, this](bool, const std::string&) { (this->*next)(); };
    AssetBundleManager::Instance()->Load((*bundle)[1], *version, {this, watch}, {this, done});
}

void cLoginUIManager::EndMainAseet() {
    // The exchange clears the flag, so the notice isn't repeated when loading ends again.
    if (std::exchange(Files::onlyForThisRun, false)) ShowInTicker(LTEXTUIIDX::M_NOTHING_KEPT, 10);
    EnableLoginButtonPad(true);
    _bStartDownload = false;
    auto& login = *cLoginInterface::GetInstance();
    const auto id = Config::getString(CONFIGIDX::LOGIN_ID), password = Config::getString(CONFIGIDX::LOGIN_PASS);
    // The stored id and password come first; Facebook is tried only when this automatic sign-in is
    // off. If it is on but either value is empty, the player is left with the login buttons.
    if (login.IsAutoLogin() && !id.empty() && !password.empty()) login.OnCallLogin(id, password);
    if (login.IsAutoLogin() || !login.IsFacebookAutoLogin()) return;
    ShowCircle(true);
    login.OnFacebookLogin();
}
