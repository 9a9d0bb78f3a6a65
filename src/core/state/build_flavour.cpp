/*
 * Passes the build's version, codes and zone to cGlobalInfos when the applier is created, and
 * finds a package in a store-services configuration.
 */
#include "core/state/build_flavour.h"

#include <stdexcept>

#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/web/palun_json.h"

namespace PalunBranch {

void BuildApplier::OnCreate() {
    // Forgets the saved login, because a desktop computer may be shared.
    if (cGlobalInfos::IsPlatformPC()) {
        Config::setString(CONFIGIDX::LOGIN_ID, "");
        Config::setString(CONFIGIDX::LOGIN_PASS, "");
    }
    // Replaces the defaults in cGlobalInfos: with the values set here, the game code goes from
    // "C1" to "41".
    cGlobalInfos::SetBuildInfo(version, gameCode, debugCode, zoneId);
}

int PluginInfoItem::FindMyBundle(std::string_view google_services) const {
    const auto services = JsonText::Read(google_services);
    if (!services) throw std::logic_error("json파일을 찾지 못했습니다.");
    int index = 0;
    for (const auto& client : services->List("client")) {
        const auto info = client.Object("client_info");
        const auto android = info ? info->Object("android_client_info") : std::nullopt;
        if (android && (*android)["package_name"].find(package) != std::string::npos) return index;
        // Clients without Android info are counted too, so the result is a position in the whole
        // list.
        ++index;
    }
    throw std::logic_error("json 파일안에 " + package + " 가 없습니다.");
}

}  // namespace PalunBranch
