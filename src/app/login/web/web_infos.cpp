#include "app/login/web/web_infos.h"

#include <algorithm>
#include <array>

#include "core/web/palun_json.h"
#include "core/web/web_reply.h"
#include "core/web/www_manager.h"

namespace {

using Entry = std::array<std::string, 9>;  // a game's values in the order of the answer

APP_STATE ReadGame(const Entry& values) {
    return {.szGameCode = values[0],
            .bOpen = values[1] == "O",
            .szAndroidUrl = values[2],
            .szIOSUrl = values[3],
            .execAndroid = values[4],
            .execIOS = values[5],
            .iconURL = values[6],
            .infoEnglish = values[7],
            .infoVietnam = values[8]};
}

}  // namespace

void webAppInfos::ProcessAppInfos_json(const std::string& jsonString, const std::string& key) {
    const auto reply = JsonText::Read(jsonString);
    if (!reply) return;
    for (const auto& game : reply->List("gamelist")) {
        Entry values;
        for (size_t i = 0; i < values.size(); ++i) {
            const auto name = key + std::to_string(i);
            if (!game.Has(name)) return;
            values[i] = game[name];
        }
        appList.push_back(ReadGame(values));
    }
}

void webAppInfos::ProcessAppInfos(const std::string& page) {
    const auto values = Pieces(BodyOf(page).value_or(""));
    Entry entry;
    for (size_t from = 0; from + entry.size() <= values.size(); from += entry.size()) {
        std::copy_n(values.begin() + from, entry.size(), entry.begin());
        appList.push_back(ReadGame(entry));
    }
}

const APP_STATE* webAppInfos::GetAppGameInfo(const std::string& szGameCode) {
    const auto found = std::ranges::find(appList, szGameCode, &APP_STATE::szGameCode);
    return found == appList.end() ? nullptr : &*found;
}

bool webAppInfos::isAllDownloaded() {
    return std::ranges::all_of(appList, [](const auto& game) { return bool(game.iconTexture); });
}

int webAppInfos::GetOpenAppCount() { return static_cast<int>(std::ranges::count(appList, true, &APP_STATE::bOpen)); }

std::string webVersion::ProcessVersionInfo_json(const std::string& reply) {
    return versionConfirm = WebValue(reply).value_or(versionConfirm);
}

std::string webVersion::ProcessVersionInfo(const std::string& page) {
    return versionConfirm = Pieces(BodyOf(page).value_or(versionConfirm))[0];
}

std::optional<std::vector<std::string>> webVersion::ProcessVersionInfo_json02(const std::string& reply) {
    const auto entries = JsonText::Read(reply);
    if (!entries) return {};
    std::vector<std::string> values;
    for (size_t i = 0; i < entries->Entries().size(); ++i) {
        const auto key = "jsonrtn" + std::to_string(i);
        if (!entries->Has(key)) return {};
        values.push_back((*entries)[key]);
    }
    return values;
}

void webFacebookRewardInfo::Set(const std::string& button, const std::string& reward) {
    const auto number = NumberFrom(button);
    if (!number) return;
    _nBtnSet = *number;
    _strReward = reward;
}

void webFacebookRewardInfo::ProcessFacebookRewardInfo_json(const std::string& reply) {
    const auto button = WebValue(reply, 0), reward = WebValue(reply, 1);
    if (button && reward) Set(*button, *reward);
}

void webFacebookRewardInfo::ProcessFacebookRewardInfo(const std::string& page) {
    const auto values = Pieces(BodyOf(page).value_or(""));
    if (values.size() > 1) Set(values[0], values[1]);
}
