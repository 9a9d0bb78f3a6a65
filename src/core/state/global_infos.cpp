/*
 * Fills the state that the app shares and derives answers from it. Money comes inside the main and
 * lobby records, and both setters hand it to Balance before they store the record. Build settings,
 * session key and platform name meet again in the query of web addresses. The rest maps scenes and
 * game codes, clears the sign-in and limits the chat log.
 */
#include "core/state/global_infos.h"

#include "core/state/balance.h"
#include "core/store/launch_settings.h"
#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "engine/device/device.h"
#include "engine/device/http.h"
#include "engine/scene/world.h"

void cGlobalInfos::SetMainMyInfo(R_00_REF_MAINMYINFO01 me) {
    // The money arrives as two halves. It is read first because the next line gives the record
    // away, so BalanceChanged is announced before the record is stored.
    Balance::Set(cGlobalFunctions::Get_INT64(me.nMYMONEY_H, me.nMYMONEY_L));
    StoredRecords::SetMainMyInfo(std::move(me));
}

void cGlobalInfos::SetLobbyMyInfo(R_00_REF_LOBBYMYINFO01 me) {
    Balance::Set(cGlobalFunctions::Get_INT64(me.nMYMONEY_H, me.nMYMONEY_L));
    StoredRecords::SetLobbyMyInfo(std::move(me));
}

void cGlobalInfos::SetBuildInfo(std::string version, std::string gameCode, std::string debugCode, std::string zoneId) {
    _g_strGameCode = std::move(gameCode);
    _g_strVersion = std::move(version);
    _g_strWebServerSetTarget = std::move(debugCode);
    _g_zoneID = std::move(zoneId);
}

bool cGlobalInfos::IsPlatformAndroid() { return Device::platform == PlatformKind::kAndroid; }
bool cGlobalInfos::IsPlatformIOS() { return Device::platform == PlatformKind::kIOS; }
bool cGlobalInfos::IsPlatformPC() { return Device::platform == PlatformKind::kDesktop; }

std::string cGlobalInfos::GetPlatformString() {
    switch (Device::platform) {
        case PlatformKind::kAndroid:
            return "ANDROID";
        case PlatformKind::kIOS:
            return "IOS";
        case PlatformKind::kDesktop:
            return "PC";
        default:
            return "";
    }
}

std::string cGlobalInfos::AddressWithSession(const std::string& page) {
    // `sid` is the session key, so it is empty after ClearInfos() until a new one is set.
    return WithQuery(page, {{"sid", _g_strLoginPassword},
                            {"ccode", _g_strClientCode},
                            {"gversion", _g_strVersion},
                            {"platform", GetPlatformString()},
                            {"partnerid", _g_strPartnerID},
                            {"gcode", _g_strGameCode}});
}

int cGlobalInfos::GetSceneCode() {
    const std::string& scene = World::CurrentScene();
    if (scene == _g_strLoginSceneName) return 0;
    if (scene == _g_strMainSceneName) return 1;
    return scene == _g_strLobbySceneName ? 2 : -1;
}

std::string cGlobalInfos::GetGameIndoName(const std::string& strGameCode) {
    // The codes are the numbers of EGAMELIST as text. Another code, such as the default "C1",
    // gives an empty name.
    if (strGameCode == "36") return LTEXTUI::get(LTEXTUIIDX::T_BIXA);
    if (strGameCode == "37") return LTEXTUI::get(LTEXTUIIDX::T_DOMINO);
    if (strGameCode == "38") return LTEXTUI::get(LTEXTUIIDX::T_HOLDEM);
    if (strGameCode == "39") return LTEXTUI::get(LTEXTUIIDX::T_RODAVE99);
    if (strGameCode == "40") return LTEXTUI::get(LTEXTUIIDX::T_ZIVIZED_11);
    if (strGameCode == "41") return LaunchSettings::tienlenSolo ? "Tiến Lên" : LTEXTUI::get(LTEXTUIIDX::T_ZIVIZED);
    return "";
}

void cGlobalInfos::ClearInfos(bool bLoginInfoClear) {
    // Balance isn't touched here: Balance::Money() keeps its last figure until somebody sets a new
    // one.
    if (bLoginInfoClear) _g_bLogin = false;
    _g_strLoginID.clear();
    _g_strLoginPassword.clear();
    _g_pacMainMyInfo.reset();
    _g_pacLobbyMyInfo.reset();
}

void cGlobalInfos::ChatLogAdd(std::string msg) {
    // The oldest line is at the front, so the 51st line pushes out the first.
    if (listChatLog.size() >= 50) listChatLog.erase(listChatLog.begin());
    listChatLog.push_back(std::move(msg));
}
