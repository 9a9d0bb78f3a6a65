/*
 * Builds one object that outlives scene changes and puts the device's components on it. Some of
 * them become reachable only through their OnCreate: cFacebookManager sets its instance there, and
 * RewardVideoManager starts to listen for announcements. Code that relies on them therefore has to
 * come after AddServices.
 */
#include "platform/services.h"

#include "platform/device/file_uploader.h"
#include "platform/device/java_call.h"
#include "platform/device/practice_phone.h"
#include "platform/device/web_pages.h"
#include "platform/photos/avatar_downloader.h"
#include "platform/photos/image_cache.h"
#include "platform/social/facebook_manager.h"
#include "platform/social/facebook_photo_upload.h"
#include "platform/social/reward_video_manager.h"
#include "platform/store/inapp_manager.h"
#include "platform/store/practice_store.h"
#include "platform/text_input/vietnam.h"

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
