#include "core/managers.h"

#include "core/asset_bundles.h"
#include "core/build_flavour.h"
#include "core/bundle_holder.h"
#include "core/global_functions.h"
#include "core/logs.h"
#include "core/scene_manager.h"
#include "core/screen_manager.h"
#include "core/sound_manager.h"
#include "core/www_manager.h"

namespace {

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
