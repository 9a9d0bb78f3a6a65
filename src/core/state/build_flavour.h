#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/world.h"

// Settings that differ between the builds of the app.
namespace PalunBranch {

enum class eIndependentNames { None, Zivized, Domino, Rodave99, AllInOne };

// Sets the version and the game code of this build. On a desktop it also forgets the saved login.
class BuildApplier : public MonoSingleton<BuildApplier> {
public:
    std::string version = "C1.1.0.1", gameCode = "41", debugCode = "12";
    std::string id, password;
    bool autoSet = false;
    std::string quickLobby, zoneId;

    void OnCreate() override;
};

struct PluginInfoItem {
    std::string loginBack, gamecode, package, bundleName, icon;
    std::vector<std::string> gameList;
    std::string aliasName;

    // Takes a store-services configuration. Returns the position of the first client whose package name contains
    // `package`; throws if there is none.
    int FindMyBundle(std::string_view google_services) const;
};

struct BuildInfoItem {
    std::string MainEnter, debugCode, version;
    PluginInfoItem pluginInfo;
    std::string zoneId;
};

struct IndependentBuildSettingInfoItem {
    std::string androidManifestFile, originString;
    std::vector<std::string> originStrings;
    std::string zivizedPackageName, dominoPackageName, rodave99PackageName, allinOnePackageName;
    std::string zivizedOriginIcon, dominoOriginIcon, rodave99OriginIcon, allInOneOriginIcon;
    std::vector<std::string> pushIcons;
};

struct Util {
    template <class List>
    static List CopyAndMerge(List source, const List& others) {
        source.insert(source.end(), others.begin(), others.end());
        return source;
    }
};

struct SceneCollection {
    std::string memo;
    std::vector<std::string> client, mainBundle, gameBundles;
    bool devlopment = false, ftpUpload = false;
    std::string ftpUploadPath;
    bool windows = false, android = false;
    std::string batData;
    IndependentBuildSettingInfoItem indepItem;

    std::vector<std::string> OptionBundles() const { return Util::CopyAndMerge(mainBundle, gameBundles); }
};

}  // namespace PalunBranch
