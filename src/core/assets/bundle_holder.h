#pragma once
#include <string>
#include <vector>

#include "engine/device/bundles.h"
#include "engine/scene/object.h"

// What a bundle has brought, as it is named there: "atlas/Domino.png".
using BundleItems = std::vector<std::string>;
struct cAssetInfo {
    std::string _strGameCode;
    BundleItems _objItems;
};

// Told when a game's bundle turned out to be on this device: the main server waits for that.
struct AssetAtHand {
    std::string strGameCode;
};

// What the bundles of each game have brought, by game code. It only grows.
class cAssetBundleLoad : public Component {
public:
    using DelegateReturn = Answer<bool, const std::string&>;
    using DelegateSetWWW = Answer<const BundleStore::Request&>;

    static inline Ref<cAssetBundleLoad> _g_Instance;
    static cAssetBundleLoad* GetInstance() { return _g_Instance.get(); }
    static inline std::vector<cAssetInfo> _g_listAssetInfos;

    // None for a game without a bundle.
    static const BundleItems* GetItems(const std::string& strGameCode);

    // Loads the game's bundle if it is on this device; no success without a text if it is not.
    void StartBundleCheck(std::string strGameCode, std::string path, int nVersion, DelegateReturn funcReturn);
    // A new version of the app begins with an empty cache.
    void StartMainAsset(std::string path, int nVersion, DelegateSetWWW progress, DelegateReturn funcReturn);
    void StartBundleLoad(std::string strGameCode, std::string path, int nVersion, DelegateSetWWW progress,
                         DelegateReturn funcReturn);
    void StopBundleLoad(BundleStore::Request request = {});

    void OnCreate() override;

private:
    Routine CheckBundle(std::string strGameCode, std::string path, int nVersion, DelegateReturn funcReturn);
    Routine LoadBundle(std::string strGameCode, std::string path, int nVersion, DelegateSetWWW progress,
                       DelegateReturn funcReturn);

    bool _bIsCanceled = false;
};
