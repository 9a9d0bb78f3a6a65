/*
 * Holds the app's shared state in static fields, so code reaches it without an object and it
 * outlasts a change of scene. Build settings come in through SetBuildInfo(), the sign-in through
 * the login setters, and AddressWithSession() joins both into web addresses. The plain setters
 * change a field silently, so code that depends on one has to read it again. The two record
 * setters differ: they go through Balance, which announces the new money. ClearInfos() removes the
 * sign-in but leaves the settings of the build and the connection in place.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "core/state/stored_records.h"

// The numbers match the game codes that GetGameIndoName() compares as text: counting on from 36
// gives GAME41_TIENLEN the value 41. A new entry in between would shift those after it. COUNT_MAX
// isn't the number of games.
enum class EGAMELIST {
    UNSELECTED,
    GAME36_SUSUN = 36,
    GAME37_DOMINO,
    GAME38_HOLDEM,
    GAME39_RODAVE99,
    GAME40_TIENLEN11,
    GAME41_TIENLEN,
    COUNT_MAX = 99
};

// State that the whole app shares, such as who is signed in and which game is in use. Times are in seconds.
class cGlobalInfos : public StoredRecords {
public:
    static inline std::string _g_strGameCode = "C1";
    // -1 until SetServerPort() is called.
    static inline int _g_nServerPort = -1;
    static inline float _g_fPingTime = 10, _g_fLoadingTime = 10, _g_fInappAuthTime = 60, _g_fDisPingTime = 10;
    static inline std::string _g_strVersion = "C1.1.0.1", _g_strGame36Version, _g_strClientCode = "C1";
    // _g_strWebServerSetURL and _g_strWebServerSetTarget are the front and the end of one address.
    // GetWebServerSetURL() joins them with nothing in between, so a separator has to be part of
    // one of them.
    static inline std::string _g_strPartnerID, _g_strWebServerSetURL, _g_strWebServerSetTarget = "12";
    static inline std::string _g_strPushDeviceId, _g_strIMEINumber, _g_strCountryCode;
    // GetSceneCode() compares the current scene with these three, so they must match the scenes'
    // real names.
    static inline std::string _g_strLoginSceneName = "Login", _g_strMainSceneName = "Main",
                              _g_strLobbySceneName = "Lobby";
    // GetSceneCode() doesn't check these two and gives -1 for them.
    static inline std::string _g_strTutorialSceneName = "Tutorial", _g_strGameHoldemSceneName = "Holdem";
    // This password is the key of the session, not the one that the player typed.
    static inline std::string _g_strLoginID, _g_strLoginPassword;
    static inline std::string _g_strServerIP, _g_strRoomTitleInfo, _g_strBeforeScene, _g_strErrorReportURL;
    // The two Facebook flags are independent, and only _g_bIsFacebookWebClient counts for
    // IsInWebPage().
    static inline bool _g_bIsFacebookWebClient = false, _g_bFacebookLogin = false, _g_bLogin = false,
                       _g_bDeathMatch = false;
    static inline std::string _g_zoneID;
    // Separate from the text in _g_strClientCode: SetClientStringCode() doesn't change it.
    static inline CLIENTCODE _g_eClientCode = CLIENTCODE::CARD1;
    // cScreenMgr::ScreenSetting() fills this 0.3 seconds after the manager is created. Code that
    // runs earlier can use the IsPlatform functions, which ask the device directly.
    static inline PLATFORMCODE _g_ePlatformCode = PLATFORMCODE::UNIDENTIFIED;
    static inline LANGCODE _g_curLanguage = LANGCODE::LOCAL;
    // Oldest line first. Add lines through ChatLogAdd(), because the limit is kept only there.
    static inline std::vector<std::string> listChatLog;

    // Both also update the player's balance.
    static void SetMainMyInfo(R_00_REF_MAINMYINFO01 me);
    static void SetLobbyMyInfo(R_00_REF_LOBBYMYINFO01 me);
    // Like the other getters that return a reference, this gives the field itself. Copy the text
    // if it must survive a later setter or ClearInfos().
    static const std::string& GetGameCode() { return _g_strGameCode; }
    // Overrides the code from SetBuildInfo(), and so changes `gcode` in later web addresses.
    static void SetGameCode(std::string strCode) { _g_strGameCode = std::move(strCode); }
    static int GetServerPort() { return _g_nServerPort; }
    static void SetServerPort(int port) { _g_nServerPort = port; }
    static float GetPingTime() { return _g_fPingTime; }
    static void SetPingTime(float fTime) { _g_fPingTime = fTime; }
    static float GetLoadingTime() { return _g_fLoadingTime; }
    static void SetLoadingTime(float fTime) { _g_fLoadingTime = fTime; }
    static float GetInappAuthTime() { return _g_fInappAuthTime; }
    static void SetInappAuthTime(float fTime) { _g_fInappAuthTime = fTime; }
    static float GetDisPingTime() { return _g_fDisPingTime; }
    static void SetDisPingTime(float fTime) { _g_fDisPingTime = fTime; }
    static const std::string& GetVersion() { return _g_strVersion; }
    static const std::string& GetClientStringCode() { return _g_strClientCode; }
    static const std::string& GetClientCodeStr() { return _g_strClientCode; }
    static void SetClientStringCode(std::string code) { _g_strClientCode = std::move(code); }
    static const std::string& GetPartnerID() { return _g_strPartnerID; }
    // Returns only the front part of the address; GetWebServerSetURL() adds the target.
    static const std::string& GetWebSeverSet() { return _g_strWebServerSetURL; }
    static void SetURL(std::string url) { _g_strWebServerSetURL = std::move(url); }
    static const std::string& GetPushDeviceID() { return _g_strPushDeviceId; }
    static void SetPushDeviceID(std::string id) { _g_strPushDeviceId = std::move(id); }
    static const std::string& GetIMEINumber() { return _g_strIMEINumber; }
    static void SetIMEINumber(std::string imei) { _g_strIMEINumber = std::move(imei); }
    static const std::string& GetCountryCode() { return _g_strCountryCode; }
    static void SetCountryCode(std::string code) { _g_strCountryCode = std::move(code); }
    static const std::string& GetLoginSceneName() { return _g_strLoginSceneName; }
    static const std::string& GetMainSceneName() { return _g_strMainSceneName; }
    static const std::string& GetLobbySceneName() { return _g_strLobbySceneName; }
    static const std::string& GetTutorialSceneName() { return _g_strTutorialSceneName; }
    static const std::string& GetLoginID() { return _g_strLoginID; }
    static void SetLoginID(std::string id) { _g_strLoginID = std::move(id); }
    static const std::string& GetLoginPassword() { return _g_strLoginPassword; }
    // Takes the session key, which AddressWithSession() then sends as `sid`.
    static void SetLoginPassword(std::string pw) { _g_strLoginPassword = std::move(pw); }
    static const std::string& GetServerIP() { return _g_strServerIP; }
    static void SetServerIP(std::string ip) { _g_strServerIP = std::move(ip); }
    static const std::string& GetRoomTitleStr() { return _g_strRoomTitleInfo; }
    static void Set_RoomTitleInfo(std::string strRoominfo) { _g_strRoomTitleInfo = std::move(strRoominfo); }
    static const std::string& GetBeforeSceneName() { return _g_strBeforeScene; }
    static void Set_BeforeScene(std::string strScene) { _g_strBeforeScene = std::move(strScene); }
    static const std::string& GetErrorReportURL() { return _g_strErrorReportURL; }
    static void Set_ErrorReport(std::string setUrl) { _g_strErrorReportURL = std::move(setUrl); }
    static const std::string& GetZoneID() { return _g_zoneID; }
    // A later SetBuildInfo() overwrites this, even with an empty zone.
    static void SetZoneID(std::string id) { _g_zoneID = std::move(id); }
    static bool IsFacebookWebClient() { return _g_bIsFacebookWebClient; }
    static void SetFacebookPlatform(bool bSet) { _g_bIsFacebookWebClient = bSet; }
    static bool IsFacebookLogin() { return _g_bFacebookLogin; }
    static void SetFacebookLogin(bool bLogin) { _g_bFacebookLogin = bLogin; }
    static bool IsLogin() { return _g_bLogin; }
    // Changes the flag alone. The ID and the session key stay until they are set again or
    // ClearInfos() runs.
    static void SetLogin(bool bLogin) { _g_bLogin = bLogin; }
    static bool IsDeathMatch() { return _g_bDeathMatch; }
    static void SetDeathMatchGame(bool bDeath) { _g_bDeathMatch = bDeath; }
    static CLIENTCODE GetClientCode() { return _g_eClientCode; }
    static PLATFORMCODE GetPlatformCode() { return _g_ePlatformCode; }
    static void SetPlatformCode(PLATFORMCODE code) { _g_ePlatformCode = code; }
    static LANGCODE GetCurLanguage() { return _g_curLanguage; }
    static void SetCurLanguage(LANGCODE lang) { _g_curLanguage = lang; }

    // The four parameters have the same type, so a swapped pair still compiles. The version comes
    // before the game code.
    static void SetBuildInfo(std::string version, std::string gameCode, std::string debugCode, std::string zoneId);
    // Returns a page's address with the player's session added. Never log it, because it identifies the player.
    static std::string AddressWithSession(const std::string& page);
    // Returns the address of the configuration page, which names the web servers.
    static std::string GetWebServerSetURL() { return _g_strWebServerSetURL + _g_strWebServerSetTarget; }

    static bool IsPlatformAndroid();
    static bool IsPlatformIOS();
    static bool IsPlatformMobile() { return IsPlatformAndroid() || IsPlatformIOS(); }
    static bool IsPlatformPC();
    // Constant, so IsInWebPage() depends on the Facebook flag alone.
    static bool IsPlatformWeb() { return false; }
    static bool IsInWebPage() { return IsPlatformWeb() || _g_bIsFacebookWebClient; }
    // Returns the platform's name for web requests.
    static std::string GetPlatformString();

    // Returns 0, 1 or 2 for the login, main or lobby scene, -1 for any other.
    static int GetSceneCode();
    // Returns the name to show for a game code such as "41", or an empty text for an unknown code.
    static std::string GetGameIndoName(const std::string& strGameCode);
    // Forgets who was signed in. IsLogin() changes only with `bLoginInfoClear`.
    static void ClearInfos(bool bLoginInfoClear);
    // Adds a line. Only the last 50 lines are kept.
    static void ChatLogAdd(std::string msg);
    static void ChatLogClear() { listChatLog.clear(); }
};
