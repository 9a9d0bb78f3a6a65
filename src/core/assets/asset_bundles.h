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
    // Whether it worked, and what to tell the player if it did not. False with an empty text means that the bundle is
    // not on this device.
    using ResultCallback = Answer<bool, const std::string&>;
    // Receives the request, so that the caller can show its progress.
    using ProgressCallback = Answer<const BundleStore::Request&>;

    struct TestPathInfo {
        std::string packageName, path;
    };

    // For developers: whether `testPathList` replaces addresses by local files, whether the start of the app empties
    // the bundle cache, and whether it deletes the stored settings.
    bool useTestBundlePath = false, clearCache = false, clearSettingsStore = false;
    std::vector<TestPathInfo> testPathList;
    // Whether to do without bundles, and whether the start of the app loads the bundle "scenes" from the data folder
    // beside the program.
    bool nothingLoad = false, defaultLoad = false;

    // Loads a bundle only if it is on this device.
    void CheckAndLoad(const std::string& path, int version, ResultCallback result);
    // `path` can be several addresses joined by "|". If one of them is loaded already, this succeeds at once; otherwise
    // the whole text is used as one address.
    void Load(const std::string& path, int version, ProgressCallback ws, ResultCallback result);
    // Cancels the latest download. Other running loads may then also answer that they were cancelled.
    void Cancel();
    std::string DebugPath(const std::string& path) const;

    void OnCreate() override;
    void OnStart() override { Start(StartUp()); }
    // When the main screen opens, lets go of the downloaded bundles. Their pictures and sounds stay.
    void OnSceneLoaded(const std::string& scene) override;

private:
    Routine StartUp();
    Routine LoadLocalAssetBundle(std::string path);
    Routine LoadAsset(std::string path, int version, ProgressCallback ws, ResultCallback result);
    std::string AddressOf(const std::string& path) const;
    bool IsLoaded(const std::string& address) const;

    std::map<std::string, std::unique_ptr<Bundle>> m_loadedAssetBundle;  // by address in lower case
    std::vector<std::unique_ptr<Bundle>> local_;
    bool m_cancel = false;
    BundleStore::Request m_current;
};
