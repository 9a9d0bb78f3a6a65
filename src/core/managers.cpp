/*
 * Puts each manager on an object of its own that outlives scene changes. AssetBundleManager comes
 * last, because its start opens the login scene through cSceneManager.
 */
#include "core/managers.h"

#include "core/assets/asset_bundles.h"
#include "core/assets/bundle_holder.h"
#include "core/sound/sound_manager.h"
#include "core/state/build_flavour.h"
#include "core/state/scene_manager.h"
#include "core/state/screen_manager.h"
#include "core/store/logs.h"
#include "core/text/global_functions.h"
#include "core/web/www_manager.h"

namespace {

// Returns the new manager, so that the caller can still set its fields, as is done with the fade
// texture below.
template <class Manager>
Manager* AddManager(const char* name) {
    Object* object = Object::Make(name);
    object->KeepAcrossScenes();
    return object->Add<Manager>();
}

}  // namespace

void AddCoreManagers() {
    AddManager<PalunBranch::BuildApplier>("BuildApplier");
    AddManager<QZLogger>("QZLogger");
    AddManager<cGlobalFunctions>("cGlobalFunctions");
    AddManager<cScreenMgr>("cScreenMgr");
    AddManager<cSceneManager>("PF_SCENEMANAGER")->_texFadeTexture = Resources::FindTexture("Textures/FADE");
    AddManager<cSoundManager>("cSoundManager");
    AddManager<cWWWManager>("cWWWManager");
    AddManager<cAssetBundleLoad>("cAssetBundleLoad");
    AddManager<AssetBundleManager>("AssetBundleManager");
}
