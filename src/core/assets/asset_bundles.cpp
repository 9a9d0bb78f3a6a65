/*
 * Turns a path into an address, answers at once if that bundle is held, and otherwise runs
 * LoadAsset, which waits for BundleStore, joins the bundle and remembers it by address. All loads
 * share `m_cancel`, while `m_current` is just the latest request. At the start, StartUp does the
 * clearing that was asked for and loads the local bundle before it opens the login scene.
 */
#include "core/assets/asset_bundles.h"

#include <sstream>

#include "core/state/global_infos.h"
#include "core/state/scene_manager.h"
#include "core/store/device_store.h"
#include "core/store/files.h"
#include "core/text/tables/app.h"
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "engine/device/http.h"
#include "engine/draw/resources.h"

void AssetBundleManager::OnCreate() {
    object->KeepAcrossScenes();
    BundleStore::SetFolder(Files::data / "bundles");
}

Routine AssetBundleManager::StartUp() {
    // Clearing comes before the first load, and the scene change waits for the local bundle, so
    // the login scene can already use it.
    if (clearCache) BundleStore::Clear();
    if (clearSettingsStore) DeviceStore::DeleteAll();
    if (defaultLoad && !nothingLoad) co_await LoadLocalAssetBundle((Resources::Folder() / "scenes").string());
    cSceneManager::LoadLevel(cGlobalInfos::GetLoginSceneName(), 0.3f);
}

Routine AssetBundleManager::LoadLocalAssetBundle(std::string path) {
    const bool isAddress = path.find("://") != path.npos;
    auto request = isAddress ? BundleStore::LoadOrDownload(path, 0) : BundleStore::LoadFile(path);
    co_await request.Finished();
    auto bundle = request.Take();
    // A bundle that can't be loaded is passed over, and StartUp still reaches the login scene.
    if (!bundle) co_return;
    bundle->Join();
    local_.push_back(std::move(bundle));
}

std::string AssetBundleManager::DebugPath(const std::string& path) const {
    // The first entry whose `packageName` occurs anywhere in the path wins, so more specific names
    // belong further up.
    if (useTestBundlePath)
        for (const auto& test : testPathList)
            if (path.find(test.packageName) != path.npos) return "file:///" + test.path;
    return path;
}

// Addresses come from servers, so only a developer's `testPathList` may lead to a file on this machine.
std::string AssetBundleManager::AddressOf(const std::string& path) const {
    const auto address = DebugPath(path);
    // A difference between the two texts means that a test path was put in. Without one, anything
    // but a web address becomes an empty text.
    return address != path || Device::IsWebAddress(path) ? address : "";
}

bool AssetBundleManager::IsLoaded(const std::string& address) const {
    return m_loadedAssetBundle.contains(Lower(address));
}

void AssetBundleManager::CheckAndLoad(const std::string& path, int version, ResultCallback result) {
    const auto address = AddressOf(path);
    if (IsLoaded(address))
        result(true, "");
    else if (BundleStore::IsCached(address, version))
        Start(LoadAsset(address, version, {}, std::move(result)));
    else
        result(false, "");
}

void AssetBundleManager::Load(const std::string& path, int version, ProgressCallback ws, ResultCallback result) {
    const auto address = AddressOf(path);
    std::istringstream pieces(address);
    for (std::string piece; std::getline(pieces, piece, '|');)
        if (IsLoaded(piece)) return result(true, "");
    Start(LoadAsset(address, version, std::move(ws), std::move(result)));
}

Routine AssetBundleManager::LoadAsset(std::string path, int version, ProgressCallback ws, ResultCallback result) {
    m_cancel = false;
    if (nothingLoad) {
        // Succeeds without a request, so `ws` is not called here.
        result(true, "");
        co_return;
    }
    auto request = m_current = BundleStore::LoadOrDownload(path, version);
    ws(request);
    co_await request.Finished();

    // Taken before the check for cancelling, so that a bundle that arrived anyway is released on
    // return.
    auto bundle = request.Take();
    if (m_cancel) {
        result(false, LTEXTUI::get(LTEXTUIIDX::ASSET_CANCELED_DOWNLOAD));
        co_return;
    }
    // Another load of the same bundle may have been faster.
    const bool loaded = bundle || IsLoaded(path);
    if (!loaded) EngineLog::Line("{}: {}", Http::Shown(path), request.Error());
    if (bundle) {
        bundle->Join();
        const auto key = Lower(path);
        // A "mainasset" bundle is joined but not remembered: IsLoaded stays false for it, and a
        // later Load asks the store again.
        if (key.find("mainasset") == key.npos) m_loadedAssetBundle[key] = std::move(bundle);
    }
    const auto why = request.Unkept() ? LTEXTUIIDX::ASSET_NO_ROOM : LTEXTUIIDX::ASSET_FAILED_DOWNLOAD;
    result(loaded, loaded ? "" : LTEXTUI::get(why));
}

void AssetBundleManager::Cancel() {
    // The flag lets LoadAsset tell a cancelled download from a failed one.
    m_cancel = true;
    m_current.Cancel();
}

void AssetBundleManager::OnSceneLoaded(const std::string& scene) {
    if (scene == cGlobalInfos::GetMainSceneName()) m_loadedAssetBundle.clear();
}
