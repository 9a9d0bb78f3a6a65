#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/resources.h"

// A game as the web API lists it.
struct APP_STATE {
    std::string szGameCode;
    int nGameCode = 0;
    bool bOpen = false;
    std::string szAndroidUrl, szIOSUrl;  // its pages in the stores
    std::string execAndroid, execIOS, iconURL;
    Ref<Texture> iconTexture;
    std::string infoEnglish, infoVietnam;
};

struct webAppInfos {
    static inline std::vector<APP_STATE> appList;

    // `key` is how the names of an entry's values begin. What can be read joins the list.
    static void ProcessAppInfos_json(const std::string& jsonString, const std::string& key);
    // The older form of the same answer.
    static void ProcessAppInfos(const std::string& page);
    // None when there is no such game.
    static const APP_STATE* GetAppGameInfo(const std::string& szGameCode);
    static bool IsEmptyAppInfos() { return appList.empty(); }
    static bool isAllDownloaded();
    static int GetOpenAppCount();
};

struct webVersion {
    static inline std::string versionConfirm;  // the last answer; "N": this version is too old

    // One that cannot be read counts as the answer before it.
    static std::string ProcessVersionInfo_json(const std::string& reply);
    // The older form of the same answer.
    static std::string ProcessVersionInfo(const std::string& page);
    // All values of an answer about a bundle.
    static std::optional<std::vector<std::string>> ProcessVersionInfo_json02(const std::string& reply);
};

// What the web API gives for signing in with Facebook.
struct webFacebookRewardInfo {
    static inline int _nBtnSet = 0;
    static inline std::string _strReward;

    static int GetFacebookRewardBtnSet() { return _nBtnSet; }
    static const std::string& GetFacebookReward() { return _strReward; }
    static void ProcessFacebookRewardInfo_json(const std::string& reply);
    // The older form of the same answer.
    static void ProcessFacebookRewardInfo(const std::string& page);

private:
    static void Set(const std::string& button, const std::string& reward);
};
