#include "platform/services.h"

#include "core/state/global_infos.h"
#include "engine/device/device.h"
#include "net/session/session_events.h"
#include "platform/device/file_uploader.h"
#include "platform/device/java_call.h"
#include "platform/device/practice_phone.h"
#include "platform/photos/avatar_downloader.h"
#include "platform/photos/image_cache.h"
#include "platform/social/facebook_manager.h"
#include "platform/social/facebook_photo_upload.h"
#include "platform/social/reward_video_manager.h"
#include "platform/store/inapp_manager.h"
#include "platform/store/practice_store.h"
#include "platform/text_input/vietnam.h"

namespace {

// Opens what the app wants to show on the web: on a phone in its own page, which forgets its cookies at sign-out,
// elsewhere in the browser.
class WebPages : public Component {
public:
    void OnCreate() override { On<PageWanted>(&WebPages::Show); }

private:
    void Show(const PageWanted& page) {
        cGlobalInfos::IsPlatformMobile() ? JavaCallTest::JavaOpenWeb(page.address)
                                         : void(Device::OpenAddress(page.address));
    }
};

}  // namespace

void AddServices() {
    Object* services = Object::Make("Services");
    services->KeepAcrossScenes();
    services->Add<WebPages>();
    services->Add<PracticePhone>();
    services->Add<ResizeGamePocus>();
    services->Add<cAvtDownloader>();
    services->Add<PalunImageCache>();
    services->Add<cFileUpLoader>();
    services->Add<cFacebookManager>();
    services->Add<cFacebookPhotoUpload>();
    services->Add<RewardVideoManager>();
    services->Add<cInappManager>();
    services->Add<cVietnam>();
    AddPracticeStore(services);
}
