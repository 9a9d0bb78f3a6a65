// Tests the players' photos. Most are named after their width in pixels, as in "30.png".
#include <ctime>

#include "core/store/config.h"
#include "core/web/www_manager.h"
#include "engine/device/device.h"
#include "engine/draw/pixels.h"
#include "platform/photos/avatar_downloader.h"
#include "platform/photos/image_cache.h"
#include "platform/photos/picture_manager.h"
#include "tests/app/popup_fixture.h"
#include "tests/happens.h"
#include "tests/web_server.h"

namespace {

// Draws a picture whose width is its identity: the server puts the number into the width, and
// Shown reads it back from the texture. The pixels themselves play no part in the tests.
std::string Png(int width, int height = 8) { return Resources::EncodePng(*NewPixels(width, height)); }

// Pictures are checked against a local server that makes up each answer from the last part of the
// requested path. The values used by the handler are declared before the server, because members
// are destroyed in reverse order and the server must go first.
struct PhotoTest : PopupStage {
    std::atomic<int> failures = 0;  // how many of the next requests are refused
    std::atomic<int> own = 0;       // width of the player's own photo
    // Answer to names that start with "large". It is encoded once, and a test must assign it
    // before its first request, because unlike the atomics it has no protection from the server's
    // thread.
    std::string large;
    WebServer server{[this](const std::string& request) -> std::string {
        // Cuts the path out of the request line: "GET /auth/30.png HTTP/1.1" loses its first 4
        // characters and all from " HTTP" on, which leaves "/auth/30.png", and then "30.png" as
        // the name.
        const auto path = request.substr(4, request.find(" HTTP") - 4);
        const auto name = path.substr(path.rfind('/') + 1);
        // The counter is lowered only while it is above 0, so it stops at 0 and later requests
        // succeed. Names with "missing" are refused without using up a failure.
        if (name.starts_with("missing") || (failures > 0 && failures--))
            return "HTTP/1.1 404 -\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";
        if (name == "text") return WebServer::Ok("no picture");
        // One pixel wider than the 4096 of the large photo that SmallPhotoDoesNotWaitForALargeOne
        // expects to be shown.
        if (name == "wide") return WebServer::Ok(Png(4097, 1));
        // A valid picture followed by 9 MiB of spaces, so only the length of the answer can be the
        // reason to reject it.
        if (name == "long") return WebServer::Ok(Png(8) + std::string(9 << 20, ' '));
        if (name.starts_with("large")) return WebServer::Ok(large);
        // The space of "my own.png" arrives as a plus sign in the path.
        if (name == "my+own.png") return WebServer::Ok(Png(own));
        // A PNG signature and header take 33 bytes, so the first 50 bytes still announce a size,
        // but the picture data is cut off.
        if (name == "broken") return WebServer::Ok(Png(8).substr(0, 50));
        // atoi stops at the first character that is no digit, so "30.png" gives 30 and
        // "31+%25.png" gives 31. Names that get here have to start with their width.
        return WebServer::Ok(Png(std::atoi(name.c_str())));
    }};

    void SetUp() override {
        PopupStage::SetUp();
        // Both stores are static and outlast a test. Photos left in them would be shown without a
        // request and spoil the request counts.
        for (const bool small : {false, true}) cPictureManager::GabegeDelete(-1, small);
        driver = Driver{{.frame = 0.05, .rest = 0.001}};
        // The list must have its length before the two enum values are used as indexes into it.
        cWWWManager::_listURLList.assign(40, "");
        cWWWManager::_listURLList[int(WEBURL::URL_AUTH_PHOTO)] = server.Address("/auth/");
        cWWWManager::_listURLList[int(WEBURL::URL_WAIT_PHOTO)] = server.Address("/wait/");
        Object* services = Object::Make("services");
        // Some tests load another scene and go on asking for photos, so the services must survive
        // the change.
        services->KeepAcrossScenes();
        services->Add<cAvtDownloader>();
        services->Add<PalunImageCache>();
        driver.Frames(1);
    }
    void TearDown() override {
        cWWWManager::ClearInfos();
        // The reach is global, so a test on the mobile network would otherwise pass it on to the
        // next one. The switch g_b3GPhotoDownload isn't restored here; tests that change it put it
        // back themselves.
        Device::reach = Reach::kLocal;
        PopupStage::TearDown();
    }
    // The width matters beyond the layout, because it can decide the folder of a common photo: see
    // the rows with 500 and 501 in EachPhotoKindLoadsFromItsFolder.
    Picture* NewPicture(int width = 80) {
        auto* picture = Add<Picture>("photo");
        picture->SetSize(width, 80);
        return picture;
    }
    // Gives 0 for a picture without a texture, so a missing photo can be compared like any width.
    static int Shown(const Picture* picture) { return picture->GetTexture() ? picture->GetTexture()->width : 0; }
    bool WaitForPhoto(const Picture* picture, int width) {
        return Happens([=] { return Shown(picture) == width; }, driver);
    }
    // Width of the portrait that is shown in place of a photo. A test photo that must be told from
    // the portrait by Shown needs another width.
    static int Portrait() { return Resources::FindTexture("Textures/PROFILE_MAN")->width; }
};

TEST_F(PhotoTest, PhotoIsDownloadedOnceForAllPictures) {
    auto *seat = NewPicture(), *row = NewPicture();
    ShowPhoto(seat, "30.png");
    ShowPhoto(row, "30.png");
    EXPECT_EQ(Shown(row), Portrait());
    EXPECT_TRUE(WaitForPhoto(seat, 30));
    // The second picture isn't waited for: one download has to serve both at the same moment.
    EXPECT_EQ(Shown(row), 30);
    // The photo fades in after a download, and 0.4 seconds are enough for it to become opaque.
    EXPECT_LT(row->Alpha(), 1);
    driver.Run(0.4);
    EXPECT_EQ(row->Alpha(), 1);
    auto* later = NewPicture();
    ShowPhoto(later, "30.png");
    EXPECT_EQ(Shown(later), 30);
    EXPECT_EQ(server.Requests().size(), 1u);

    // The same name in two kinds is stored twice, so the room photo needs its own request. ReSet
    // then drops both, and each is loaded again: 1 + 1 + 2 = 4 requests.
    const PhotoWanted common{.picture = later, .name = "30.png"};
    const PhotoWanted small{.picture = later, .name = "30.png", .kind = PhotoKind::kRoom};
    ShowPhoto(small);
    EXPECT_TRUE(WaitForPhoto(later, 30));
    cAvtDownloader::ReSet("30.png");
    for (const auto& again : {common, small}) {
        ShowPhoto(again);
        EXPECT_EQ(Shown(later), Portrait());
        EXPECT_TRUE(WaitForPhoto(later, 30));
    }
    EXPECT_EQ(server.Requests().size(), 4u);
}

TEST_F(PhotoTest, EachPhotoKindLoadsFromItsFolder) {
    // Kind, width of the picture and expected path. A common photo comes from the enlarged ones as
    // soon as the picture is wider than 500. The name "31 %.png" also shows the escaping: the
    // space becomes a plus sign and the percent sign %25.
    const std::tuple<PhotoKind, int, const char*> kinds[] = {{PhotoKind::kCommon, 80, "/auth/31+%25.png"},
                                                             {PhotoKind::kCommon, 500, "/auth/31+%25.png"},
                                                             {PhotoKind::kCommon, 501, "/auth/zoomphoto/31+%25.png"},
                                                             {PhotoKind::kRoom, 68, "/auth/roomphoto/31+%25.png"},
                                                             {PhotoKind::kInReview, 168, "/wait/31+%25.png"},
                                                             {PhotoKind::kBig, 632, "/auth/zoomphoto/31+%25.png"}};
    for (const auto& [kind, width, path] : kinds) {
        auto* picture = NewPicture(width);
        // Only the last request is compared, so each row has to reach the server. Rows 3 and 6
        // share a path, and fresh asks for a new download even if the photo is already stored.
        ShowPhoto({.picture = picture, .name = "31 %.png", .kind = kind, .fresh = true});
        EXPECT_TRUE(WaitForPhoto(picture, 31));
        EXPECT_TRUE(server.Requests().back().starts_with("GET " + std::string(path) + " HTTP")) << path;
    }
}

TEST_F(PhotoTest, PhotosLoadByNameUnlessDownloadsAreOff) {
    auto& photos = *PalunImageCache::Instance();
    auto *room = NewPicture(), *profile = NewPicture(), *big = NewPicture();
    const st00_PHOTO01 photo{"32.png", 1}, none{"", 1};
    // The load methods return false here because the photos must be downloaded first. Once a photo
    // is stored, the same kind of call returns true and the picture has it at once, as for the
    // profile photo below.
    EXPECT_FALSE(photos.LoadRoomTexture(photo, room, true, true));
    EXPECT_FALSE(photos.LoadProfileTexture(photo.szPHOTO, profile, true, false));
    EXPECT_FALSE(photos.LoadBigTexture(photo, big, true, false));
    EXPECT_EQ(Shown(profile), Portrait());
    for (const auto* picture : {room, profile, big}) EXPECT_TRUE(WaitForPhoto(picture, 32));
    EXPECT_EQ(server.Requests().size(), 3u);  // each kind has its folder
    EXPECT_TRUE(photos.LoadProfileTexture(photo.szPHOTO, room, true, false));
    EXPECT_EQ(Shown(room), 32);

    Device::reach = Reach::kMobile;
    cAvtDownloader::g_b3GPhotoDownload = false;
    // With downloads off, this call shows the portrait although the big photo was loaded before.
    // The next one differs only in its last argument and does show the photo.
    EXPECT_FALSE(photos.LoadBigTexture(photo, big, false, false));
    EXPECT_EQ(big->GetTexture(), Resources::FindTexture("Textures/PROFILE_WOMAN"));
    EXPECT_TRUE(photos.LoadBigTexture(photo, big, false, true));
    EXPECT_TRUE(photos.LoadRoomTexture(none, room, true, false));
    EXPECT_FALSE(photos.LoadBigTexture(none, big, true, true));
    // The two calls before leave the pictures as they were: 32 + 32 = 64.
    EXPECT_EQ(Shown(room) + Shown(big), 64);
    // The switch is static and TearDown doesn't reset it.
    cAvtDownloader::g_b3GPhotoDownload = true;
}

TEST_F(PhotoTest, InvalidPhotoShowsThePortraitAndIsNotRequestedAgain) {
    Picture* picture = NewPicture();
    size_t requests = 0;
    // One name for each kind of bad answer: refused, no picture, too wide, too long and cut off.
    for (const char* name : {"missing", "text", "wide", "long", "broken"}) {
        picture->SetTexture("");
        Announce(PhotoWanted{.picture = picture, .name = name, .sex = 1});
        // The man's and the woman's portrait have the same width, so the wait works for both and
        // the next line has to compare the texture itself.
        EXPECT_TRUE(WaitForPhoto(picture, Portrait())) << name;
        EXPECT_EQ(picture->GetTexture(), Resources::FindTexture("Textures/PROFILE_WOMAN"));
        // Asks again and leaves half a second for a request that must not come. The count
        // therefore grows by just one for each name.
        Announce(PhotoWanted{.picture = picture, .name = name, .sex = 1});
        driver.Run(0.5);
        EXPECT_EQ(server.Requests().size(), ++requests);
    }
}

TEST_F(PhotoTest, MobileNetworkLoadsOnlyThePlayersAndTheServicePhoto) {
    Device::reach = Reach::kMobile;
    cAvtDownloader::g_b3GPhotoDownload = false;
    auto *other = NewPicture(), *own = NewPicture(), *service = NewPicture();
    ShowPhoto(service, "34.png", kServiceSex);
    EXPECT_EQ(service->GetTexture(), Resources::FindTexture("Textures/APP_ICON"));
    EXPECT_TRUE(WaitForPhoto(service, 34));
    // This photo is asked for before the player's own, so it has had its chance to load by the
    // time the own photo is shown.
    ShowPhoto(other, "32.png");
    ShowPhoto(own, "33.png", 0, true);
    EXPECT_TRUE(WaitForPhoto(own, 33));
    EXPECT_EQ(Shown(other), Portrait());
    cAvtDownloader::g_b3GPhotoDownload = true;
    ShowPhoto(other, "32.png");
    EXPECT_TRUE(WaitForPhoto(other, 32));
}

TEST_F(PhotoTest, SmallPhotoDoesNotWaitForALargeOne) {
    large = Png(4096, 4096);
    auto *slow = NewPicture(), *quick = NewPicture();
    ShowPhoto(slow, "large");
    ShowPhoto(quick, "30.png");
    EXPECT_TRUE(WaitForPhoto(quick, 30));
    // Holds only because the small photo was requested second and still came first.
    EXPECT_EQ(Shown(slow), Portrait()) << "the large photo is still loading";
    EXPECT_TRUE(WaitForPhoto(slow, 1280)) << "a large photo is reduced to the size of a screen";
}

TEST_F(PhotoTest, PhotosOfAClosedScreenDoNotDelayNewOnes) {
    large = Png(2048, 2048);
    int asked = 0;
    // Opens a screen with some large photos, leaves it and measures what one more photo costs
    // until it is shown. Each photo gets a new number in its name, so none comes from a store.
    const auto effort = [&](int left) {
        // std::clock counts the processor time of the process rather than the time that passes, so
        // waiting adds little and the work on abandoned photos becomes visible.
        const auto before = std::clock();
        const auto show = [&] {
            auto* picture = NewPicture();
            ShowPhoto(picture, "large" + std::to_string(++asked));
            return picture;
        };
        while (left-- > 0) show();
        // All requests must have reached the server before the screen closes, otherwise there
        // would be nothing to abandon.
        EXPECT_TRUE(Happens([&] { return server.Requests().size() == size_t(asked); }, driver));
        driver.Run(1);
        Load("Lobby");
        EXPECT_TRUE(WaitForPhoto(show(), 1280));
        return std::clock() - before;
    };
    const auto alone = effort(0);
    // The second run asks for ten photos. If it also did the work for the nine abandoned ones, it
    // would cost about ten times as much as one photo, well above the limit of five.
    EXPECT_LT(effort(9), 5 * alone);
}

// Each row of a list shows one player after another while the list is scrolled.
TEST_F(PhotoTest, FastScrollingNeverShowsAnotherPlayersPhoto) {
    std::vector<Ref<Picture>> rows;
    // Makes new pictures, which is needed after each change of scene too.
    const auto fill = [&] {
        rows.clear();
        for (int i = 0; i < 12; ++i) rows.emplace_back(NewPicture());
    };
    fill();
    std::vector<int> shows(rows.size());
    for (int step = 0; step < 1000; ++step) {
        // Players run from 10 to 259; step 40 gives row 4 and player 10 + 280 % 250 = 40. As 7 and
        // 250 have no common factor, a player returns only after 250 steps, so downloads and
        // stored photos both occur.
        const int row = step % int(rows.size()), player = 10 + step * 7 % 250;
        ShowPhoto(rows[row].get(), std::to_string(player) + ".png");
        shows[row] = player;
        // Several rows change their player between two runs, so photos arrive for rows that have
        // moved on.
        if (step % 9 == 0) driver.Run(0.05);
        // True at steps 399 and 799: the first loads the lobby, the second the main scene, each
        // while photos are still being requested.
        if (step % 400 == 399) {
            Load(step < 500 ? "Lobby" : "Main");
            fill();
        }
        for (size_t i = 0; i < rows.size(); ++i) {
            const int seen = Shown(rows[i].get());
            // A new row has no texture until its turn comes, hence the 0.
            EXPECT_TRUE(seen == 0 || seen == Portrait() || seen == shows[i]) << seen << " instead of " << shows[i];
        }
    }
    for (size_t i = 0; i < rows.size(); ++i) {
        if (Shown(rows[i].get())) {
            EXPECT_TRUE(WaitForPhoto(rows[i].get(), shows[i]));
        }
    }
}

TEST_F(PhotoTest, FullPhotoCacheDropsTheLeastRecentlyUsed) {
    const auto name = [](int i) { return "cache" + std::to_string(i); };
    const PhotoTexture photo(Resources::FindTexture("Textures/PROFILE_MAN"));
    for (int i = 0; i < cPictureManager::MAX_TEX; ++i) {
        cPictureManager::TexListAdd(name(i), photo, false);
        // Frames between the additions keep the times of last use apart.
        driver.Frames(1);
    }
    // Finding a photo counts as using it, so the oldest one is now 1 instead of 0.
    EXPECT_TRUE(cPictureManager::TexListFind(name(0), false));
    driver.Frames(1);
    // Photo 5 is already stored and must not take a second place. Only photo 100 needs room, so 1
    // is dropped and 2 stays. This needs a MAX_TEX of at most 100, or photo 100 would be stored
    // already.
    cPictureManager::TexListAdd(name(5), photo, false);
    cPictureManager::TexListAdd(name(100), photo, false);
    EXPECT_TRUE(cPictureManager::TexListFind(name(0), false));
    EXPECT_FALSE(cPictureManager::TexListFind(name(1), false));
    EXPECT_TRUE(cPictureManager::TexListFind(name(2), false));
    EXPECT_FALSE(cPictureManager::TexListFind(name(0), true));
    // A photo used a moment ago survives a limit of 60, while -1 removes it too.
    cPictureManager::GabegeDelete(60, false);
    EXPECT_TRUE(cPictureManager::TexListFind(name(0), false));
    cPictureManager::GabegeDelete(-1, false);
    EXPECT_FALSE(cPictureManager::TexListFind(name(0), false));
    EXPECT_FALSE(cPictureManager::TexListFind("", false));
}

// A photo that is shown stays, even when it is removed from the stored ones.
TEST_F(PhotoTest, APhotoStaysForAsLongAsItIsSeen) {
    auto* picture = NewPicture();
    ShowPhoto(picture, "34.png");
    EXPECT_TRUE(WaitForPhoto(picture, 34));
    // Removes the stored photo while the picture still uses it. Half a second later the picture
    // must have neither lost nor replaced it.
    cAvtDownloader::ReSet("34.png");
    driver.Run(0.5);
    EXPECT_EQ(Shown(picture), 34);
}

TEST_F(PhotoTest, LargePhotoRequestedTwiceIsStillShown) {
    auto* picture = NewPicture();
    ShowPhoto({.picture = picture, .name = "36.png", .kind = PhotoKind::kBig});
    // Takes the photo away while its first request is under way. The third call then asks for it
    // anew, and the late end of the first request must not disturb it.
    ShowPhoto({.picture = picture});
    ShowPhoto({.picture = picture, .name = "36.png", .kind = PhotoKind::kBig});
    EXPECT_TRUE(WaitForPhoto(picture, 36));
    // Both requests must have arrived before the last check, and the second after that gives their
    // answers time to take effect.
    EXPECT_TRUE(Happens([this] { return server.Requests().size() == 2; }, driver));
    driver.Run(1);
    EXPECT_EQ(Shown(picture), 36);
}

TEST_F(PhotoTest, UploadRenewsThePlayersEnlargedPhoto) {
    auto *before = NewPicture(), *after = NewPicture(), *underWay = NewPicture();
    const auto enlarge = [](Picture* picture) {
        ShowPhoto({.picture = picture, .name = "my own.png", .kind = PhotoKind::kBig});
    };
    own = 40;
    enlarge(before);
    EXPECT_TRUE(WaitForPhoto(before, 40));
    own = 41;
    // Without this message the stored photo with a width of 40 would be shown again.
    Announce(OwnPhotoStale{"my own.png"});
    enlarge(after);
    EXPECT_TRUE(WaitForPhoto(after, 41));
    EXPECT_EQ(Shown(before), 40) << "a photo that is already shown stays";

    Announce(OwnPhotoStale{"my own.png"});
    const size_t asked = server.Requests().size();
    enlarge(underWay);
    // Sleeps without running frames: the request and its answer travel on other threads, while the
    // game can't show the result yet.
    const auto aMoment = [] { std::this_thread::sleep_for(std::chrono::milliseconds(50)); };
    EXPECT_TRUE(Happens([&] { return server.Requests().size() > asked; }, aMoment));
    // Gives the server time to answer with the photo of width 41, so the next message makes a
    // photo stale that has been sent but not shown.
    aMoment();
    own = 42;
    Announce(OwnPhotoStale{"my own.png"});
    EXPECT_TRUE(WaitForPhoto(underWay, 42));
}

TEST_F(PhotoTest, LargePhotoIsTriedFiveTimesAndCachedPerScene) {
    auto* images = PalunImageCache::Instance();
    // Four failures leave the fifth try to succeed, while five use up all tries. Of the second
    // number only zero or not zero counts; the photo itself is 35 + fails wide.
    for (const auto& [fails, width] : {std::pair(4, 35), {5, 0}}) {
        failures = fails;
        auto* picture = NewPicture();
        const auto address = server.Address("/" + std::to_string(35 + fails) + ".png");
        // When the count of routines is back at this number, the loading has ended, whether it
        // succeeded or gave up.
        const int others = Routines::Count();
        EXPECT_FALSE(images->LoadTexture(address, picture));
        EXPECT_TRUE(Happens([=] { return Routines::Count() == others; }, driver));
        EXPECT_EQ(Shown(picture) == 35 + fails, width != 0);
        // The second call finds the photo only if the first one could store it.
        EXPECT_EQ(images->LoadTexture(address, picture), width != 0);
    }
    Load("Lobby");
    auto* picture = NewPicture();
    // The same address was loaded above, but the change of scene has emptied this cache, so it
    // must be downloaded again.
    EXPECT_FALSE(images->LoadTexture(server.Address("/39.png"), picture));
    EXPECT_TRUE(WaitForPhoto(picture, 39));
}

}  // namespace
