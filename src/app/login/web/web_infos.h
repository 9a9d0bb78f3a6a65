#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/resources.h"

// A game in the list of the web API.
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

    // Adds the games of the answer to the list, up to the first incomplete one. The names of a game's values are `key`
    // and a number.
    static void ProcessAppInfos_json(const std::string& jsonString, const std::string& key);
    // Reads the older form of the same answer.
    static void ProcessAppInfos(const std::string& page);
    // Returns null if there is no such game.
    static const APP_STATE* GetAppGameInfo(const std::string& szGameCode);
    static bool IsEmptyAppInfos() { return appList.empty(); }
    static bool isAllDownloaded();
    static int GetOpenAppCount();
};

struct webVersion {
    static inline std::string versionConfirm;  // the last answer; "N": this version is too old

    // Returns the answer, or the one before if it can't be read.
    static std::string ProcessVersionInfo_json(const std::string& reply);
    // Reads the older form of the same answer.
    static std::string ProcessVersionInfo(const std::string& page);
    // Returns all values of an answer about a bundle, or none if it can't be read.
    static std::optional<std::vector<std::string>> ProcessVersionInfo_json02(const std::string& reply);
};

// The reward for signing in through Facebook, as the web API sends it.
struct webFacebookRewardInfo {
    static inline int _nBtnSet = 0;
    static inline std::string _strReward;

    static int GetFacebookRewardBtnSet() { return _nBtnSet; }
    static const std::string& GetFacebookReward() { return _strReward; }
    static void ProcessFacebookRewardInfo_json(const std::string& reply);
    // Reads the older form of the same answer.
    static void ProcessFacebookRewardInfo(const std::string& page);

private:
    static void Set(const std::string& button, const std::string& reward);
};
