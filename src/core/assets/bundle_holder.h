#pragma once
#include <string>
#include <vector>

#include "engine/device/bundles.h"
#include "engine/scene/object.h"

// Names of a bundle's items, such as "atlas/Domino.png".
using BundleItems = std::vector<std::string>;
struct cAssetInfo {
    std::string _strGameCode;
    BundleItems _objItems;
};

// Announced by StartBundleLoad if the game's bundle is already on this device.
struct AssetAtHand {
    std::string strGameCode;
};

// Loads the games' bundles and lists their items by game code.
class cAssetBundleLoad : public Component {
public:
    using DelegateReturn = Answer<bool, const std::string&>;
    using DelegateSetWWW = Answer<const BundleStore::Request&>;

    static inline Ref<cAssetBundleLoad> _g_Instance;
    static cAssetBundleLoad* GetInstance() { return _g_Instance.get(); }
    static inline std::vector<cAssetInfo> _g_listAssetInfos;

    // Returns null for a game without a loaded bundle.
    static const BundleItems* GetItems(const std::string& strGameCode);

    // Loads the game's bundle if it is on this device; otherwise answers false with an empty text.
    void StartBundleCheck(std::string strGameCode, std::string path, int nVersion, DelegateReturn funcReturn);
    // Loads the main bundle. A new version of the app empties the bundle cache first.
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
