/*
 * Shows what the platform services put on the screen: the store, a rewarded video, sharing, notice
 * pages and photos. The scripts call the services or their panels directly and don't sign in.
 * Those that load something first let time pass between preparing and showing.
 */
#include "app/popup/loading.h"
#include "core/text/tables/app.h"
#include "engine/device/window.h"
#include "engine/scene/world.h"
#include "platform/device/notice_pages.h"
#include "platform/device/stand_in.h"
#include "platform/social/facebook.h"
#include "platform/social/rewarded_video.h"
#include "platform/store/inapp_manager.h"
#include "tools/looks/looks.h"
#include "ui/photo.h"

namespace {

using Show = std::function<void(Driver&)>;

// Switches the notices off, because they would cover the main screen.
const bool noNotices = WebViewTest::bStart = true;

// Store both registers this list and buys its first item, so the purchase is for something the
// store has been told about.
const List<st00_GOODSDATA01> kGoods{{.szITEMCODE = "gold.1", .nRECVALUE_L = 550'000, .nPAYVALUE_L = 499}};

Show PurchaseWords(LTEXTUIIDX text) {
    return [=](Driver&) {
        // The overlay has to be up before it gets its words, and hiding is arranged last, so that
        // the words are in place when the count of 3 begins.
        PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::LOADING, true);
        PANEL_Loading::g_Instance->SetMessage(text);
        PANEL_Loading::g_Instance->AutoHide(3);
    };
}

void Store(Driver& driver) {
    auto& manager = *cInappManager::Instance;
    manager.InitIAB(kGoods, {&manager, [](bool, bool) {}});
    // Leaves time for the store to get ready before something is bought. The callback above
    // ignores its results, so nothing else signals that moment.
    driver.Run(1);
    manager.PurchaseIAB(kGoods[0]);
}

void Video(Driver& driver) {
    // Static, so that the video is still held after the script has returned. A local reference
    // would be dropped just when the picture is due. A second run replaces it.
    static Ref<RewardedVideo> video;
    video = RewardedVideo::Make("");
    video->Load("");
    driver.Run(0.5);
    video->Show();
}

void Notice(Driver& driver) {
    auto* pages = ADD(WebViewTest, UIRoot::Current()->object);
    driver.Frames(2);
    // Asks for the page by hand, since noNotices keeps notices from appearing by themselves.
    pages->ShowPages({Practice().WebAddress("/news.html")});
}

void Photos(Driver&) {
    struct Album : View {
        void Build() override {
            object->Add<Panel>();
            int place = 0;
            for (const char* name :
                 {"Ayu", "Budi", "Citra", "Dewa", "Eka", "Fajar", "Gita", "Hendra", "Intan", "Joko"}) {
                // Lays the photos out in two rows of five, 230 apart and 200 wide, which leaves
                // gaps of 30. Hendra has place 7: 7 % 5 is 2, so x is -460 + 460 = 0, and y is
                // -130 for the second row. An eleventh name would land on top of Fajar, because
                // there is no third row.
                ShowPhoto(Photo({-460.f + 230 * static_cast<float>(place % 5), place < 5 ? 130.f : -130.f}, {200, 200}),
                          std::string(name) + ".png");
                ++place;
            }
        }
    };
    ADD(Album, UIRoot::Current()->object);
}

const Looks services{
    {"service_store", Store},
    {"service_store_words", PurchaseWords(LTEXTUIIDX::IAP_CONFIRM_REQTIME_DELAYED)},
    {"service_store_failed", PurchaseWords(LTEXTUIIDX::IAP_FAILED_PURCHASE)},
    {"service_store_thanks", PurchaseWords(LTEXTUIIDX::IAP_SUCCESS_CONFIRM_RECEIPT)},
    {"service_video", Video},
    {"service_share",
     [](Driver&) { FB::FeedShare("https://example.com/parlour", "Parlour", "Play with me!", "", {}); }},
    {"service_notice", Notice},
    {"service_photos", Photos, 2},
};

}  // namespace
