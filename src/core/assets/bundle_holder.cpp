/*
 * Each public call starts a routine that asks BundleStore for the bundle, waits, and lets Keep
 * join it and list its item names under the game code. That list is static, so GetItems works
 * without an instance. The loads also share one cancel flag, which each new StartMainAsset or
 * StartBundleLoad resets.
 */
#include "core/assets/bundle_holder.h"

#include <algorithm>

#include "core/only_one.h"
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"

namespace {

// Adds the request's bundle to the list of loaded ones. Returns an empty text, or the reason why there is no bundle.
std::string Keep(const std::string& strGameCode, BundleStore::Request request) {
    const auto bundle = request.Take();
    if (!bundle) return request.Error();
    // Only the list of names outlives this function; the bundle itself is released on return, so
    // it has to be joined here.
    bundle->Join();
    cAssetBundleLoad::_g_listAssetInfos.push_back({strGameCode, bundle->Names()});
    return "";
}

}  // namespace

void cAssetBundleLoad::OnCreate() { OnlyOne(_g_Instance, this); }

// The pointer leads into a vector that grows with each load, so use it at once and don't keep it
// across a wait. If a game is listed twice, the earlier entry is found.
const BundleItems* cAssetBundleLoad::GetItems(const std::string& strGameCode) {
    const auto found = std::ranges::find(_g_listAssetInfos, strGameCode, &cAssetInfo::_strGameCode);
    return found == _g_listAssetInfos.end() ? nullptr : &found->_objItems;
}

void cAssetBundleLoad::StartBundleCheck(std::string strGameCode, std::string path, int nVersion,
                                        DelegateReturn funcReturn) {
    Start(CheckBundle(std::move(strGameCode), std::move(path), nVersion, std::move(funcReturn)));
}

Routine cAssetBundleLoad::CheckBundle(std::string strGameCode, std::string path, int nVersion,
                                      DelegateReturn funcReturn) {
    const bool cached = BundleStore::IsCached(path, nVersion);
    std::string error;
    // A game that is already listed succeeds without loading again. A cached bundle that fails to
    // load answers false with the store's reason.
    if (cached && !GetItems(strGameCode)) {
        const auto request = BundleStore::LoadOrDownload(path, nVersion);
        co_await request.Finished();
        error = Keep(strGameCode, request);
    }
    funcReturn(cached && error.empty(), error);
}

void cAssetBundleLoad::StartMainAsset(std::string path, int nVersion, DelegateSetWWW progress,
                                      DelegateReturn funcReturn) {
    // This has to come before LoadBundle, or the clearing would also hit the bundle just being
    // loaded.
    if (Config::getString(CONFIGIDX::VERSION) != cGlobalInfos::GetVersion()) {
        BundleStore::Clear();
        Config::setString(CONFIGIDX::VERSION, cGlobalInfos::GetVersion());
    }
    _bIsCanceled = false;
    Start(LoadBundle("Main", std::move(path), nVersion, std::move(progress), std::move(funcReturn)));
}

void cAssetBundleLoad::StartBundleLoad(std::string strGameCode, std::string path, int nVersion, DelegateSetWWW progress,
                                       DelegateReturn funcReturn) {
    _bIsCanceled = false;
    // Announced before the load starts, and with a copy of the code, because the next line moves
    // it away.
    if (BundleStore::IsCached(path, nVersion)) Announce(AssetAtHand{strGameCode});
    Start(LoadBundle(std::move(strGameCode), std::move(path), nVersion, std::move(progress), std::move(funcReturn)));
}

Routine cAssetBundleLoad::LoadBundle(std::string strGameCode, std::string path, int nVersion, DelegateSetWWW progress,
                                     DelegateReturn funcReturn) {
    const auto request = BundleStore::LoadOrDownload(path, nVersion);
    progress(request);
    co_await request.Finished();
    // Checked before Keep, so that the bundle of a cancelled load is neither joined nor listed.
    if (_bIsCanceled)
        funcReturn(false, LTEXTUI::get(LTEXTUIIDX::ASSET_CANCELED_DOWNLOAD));
    else if (Keep(strGameCode, request).empty())
        funcReturn(true, "");
    else
        funcReturn(false,
                   LTEXTUI::get(request.Unkept() ? LTEXTUIIDX::ASSET_NO_ROOM : LTEXTUIIDX::ASSET_FAILED_DOWNLOAD));
}

void cAssetBundleLoad::StopBundleLoad(BundleStore::Request request) {
    _bIsCanceled = true;
    request.Cancel();
}
