#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/device/bundles.h"
#include "engine/scene/world.h"

// Loads asset bundles, from the cache or over the network, and opens the login scene when the app starts.
class AssetBundleManager : public MonoSingleton<AssetBundleManager> {
public:
    // Success, and what to tell the player when it failed. No success without a text: it is not at hand.
    using ResultCallback = Answer<bool, const std::string&>;
    // Gets the request, to show how far it is.
    using ProgressCallback = Answer<const BundleStore::Request&>;

    struct TestPathInfo {
        std::string packageName, path;
    };

    // For developers: local files in place of the addresses that contain a name, and a start from scratch.
    bool useTestBundlePath = false, clearCache = false, clearSettingsStore = false;
    std::vector<TestPathInfo> testPathList;
    // Do without bundles; begin with those that ship with the app.
    bool nothingLoad = false, defaultLoad = false;

    // Answers without downloading anything.
    void CheckAndLoad(const std::string& path, int version, ResultCallback result);
    // `path` may name several, joined by "|": one that is loaded is enough.
    void Load(const std::string& path, int version, ProgressCallback ws, ResultCallback result);
    // All loads that are under way end as cancelled.
    void Cancel();
    std::string DebugPath(const std::string& path) const;

    void OnCreate() override;
    void OnStart() override { Start(StartUp()); }
    // The main screen needs none of the games' bundles. What they brought stays.
    void OnSceneLoaded(const std::string& scene) override;

private:
    Routine StartUp();
    Routine LoadLocalAssetBundle(std::string path);
    Routine LoadAsset(std::string path, int version, ProgressCallback ws, ResultCallback result);
    std::string AddressOf(const std::string& path) const;
    bool IsLoaded(const std::string& address) const;

    std::map<std::string, std::unique_ptr<Bundle>> m_loadedAssetBundle;  // by address in small letters
    std::vector<std::unique_ptr<Bundle>> local_;
    bool m_cancel = false;
    BundleStore::Request m_current;
};
