/*
 * Checks how asset bundles are downloaded, kept on disk, held in memory and handed to sprites. A
 * local web server gives every test its archive, and the number of requests it saw tells a
 * download from a bundle that was already there. Results come through callbacks, often some frames
 * later, and are collected in one list as "+" or "-" followed by the text for the player. Check
 * and Load start an operation and wait for its result. Tests that expect an answer at once look at
 * the list directly, without running a frame.
 */
#include <fstream>

#include "core/assets/asset_bundles.h"
#include "core/assets/atlas_set.h"
#include "core/assets/bundle_holder.h"
#include "core/state/global_infos.h"
#include "core/text/tables/app.h"
#include "engine/draw/pixels.h"
#include "games/table/atlas_set_manager.h"
#include "tests/core/core_fixture.h"
#include "tests/core/made_files.h"
#include "tests/happens.h"
#include "tests/web_server.h"

namespace {

struct CoreBundleTest : FreshDevice {
    AssetBundleManager* bundles = nullptr;
    std::string archive;
    // Reads the archive at the time of each request, so SetUp can fill it after the server was
    // made. The server is declared after the archive and therefore destroyed before it.
    WebServer server{[this](const std::string& request) {
        // An empty reply leaves the download waiting, which gives a test time to cancel it. Apart
        // from /bad, any other address yields the same archive, so addresses matter only as names
        // under which bundles are kept.
        if (request.starts_with("GET /slow")) return std::string();
        return WebServer::Ok(request.starts_with("GET /bad") ? "no archive" : archive);
    }};
    std::vector<std::string> told;
    const std::string cancelled = "-" + LTEXTUI::get(LTEXTUIIDX::ASSET_CANCELED_DOWNLOAD),
                      failed = "-" + LTEXTUI::get(LTEXTUIIDX::ASSET_FAILED_DOWNLOAD);

    void SetUp() override {
        FreshDevice::SetUp();
        // The scenes must be known before the manager is added, because the manager opens the
        // login scene. The check at the end of SetUp makes sure that it got there.
        for (const char* scene : {"Login", "Main", "Lobby"}) World::AddScene(scene, [] {});
        archive = Packed({{"atlas/Tiles.json", R"({"sprites":{"TILE":[0,0,4,4,0,0,0,0]}})"},
                          {"atlas/Tiles.png", Resources::EncodePng(*NewPixels(4, 4))}});
        bundles = Object::Make("bundles")->Add<AssetBundleManager>();
        Frames(100);
        ASSERT_EQ(World::CurrentScene(), "Login");
    }
    // Returns the bytes of the archive for the server. The file made.zip also stays in the data
    // folder, where later tests load it by its path.
    static std::string Packed(const std::vector<PackedFile>& files) {
        std::ifstream in(Pack(Files::data / "made.zip", files), std::ios::binary);
        return {std::istreambuf_iterator<char>(in), {}};
    }
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            World::Frame(0.01);
            World::EndFrame();
        }
    }
    AssetBundleManager::ResultCallback Hear() {
        return [this](bool success, const std::string& text) { told.push_back((success ? "+" : "-") + text); };
    }
    // Runs until the given number of results has come in, joins them with spaces and empties the
    // list. The next call therefore sees new results only. Two successes read "+ +".
    std::string Told(size_t count = 1) {
        EXPECT_TRUE(Happens([=, this] { return told.size() >= count; }, 0.01));
        const auto all = fmt::format("{}", fmt::join(told, " "));
        told.clear();
        return all;
    }
    // A bundle that isn't there yields a plain "-" without a text, and it isn't downloaded. Load
    // would fetch it.
    std::string Check(const std::string& address, int version = 1) {
        bundles->CheckAndLoad(address, version, Hear());
        return Told();
    }
    std::string Load(const std::string& address, int version = 1) {
        bundles->Load(address, version, {}, Hear());
        return Told();
    }
};

TEST_F(CoreBundleTest, WhereThereIsNoRoomForABundleThePlayerIsToldSo) {
    const auto kept = Files::data / "bundles";
    std::filesystem::remove_all(kept);
    EXPECT_EQ(Load(server.Address("/Game41")), "+") << "a folder that was removed is made again";
    std::filesystem::remove_all(kept);
    std::ofstream{kept};  // nothing can be written there, as on a full disk
    EXPECT_EQ(Load(server.Address("/Game36")), "-" + LTEXTUI::get(LTEXTUIIDX::ASSET_NO_ROOM));
}

TEST_F(CoreBundleTest, ABundleIsDownloadedOnceAndDroppedOnTheMainScreen) {
    const auto address = server.Address("/Game41");
    EXPECT_EQ(Check(address), "-");
    // Starts at -1, which no download reports, so the 0 found later proves that the progress
    // callback ran.
    float progress = -1;
    bundles->Load(
        address, 1, [&](const BundleStore::Request& request) { progress = request.Progress(); }, Hear());
    EXPECT_EQ(Told(), "+");
    EXPECT_EQ(progress, 0);

    // The loaded bundle is reported at once, whatever the case of its address, even if another address stands before
    // it.
    for (const auto& known : {address, server.Address("/GAME41"), server.Address("/other") + "|" + address}) {
        bundles->Load(known, 1, {}, Hear());
        // No frame has run since Load, so the callback must have been called from within it.
        EXPECT_EQ(told, std::vector<std::string>{"+"}) << known;
        told.clear();
    }
    // Both callbacks may be left empty.
    bundles->Load(address, 1, {}, {});
    // The lobby keeps the loaded bundle, so the check after it is still answered within the call.
    World::Load("Lobby");
    Frames(1);
    bundles->CheckAndLoad(address, 1, Hear());
    EXPECT_EQ(told.size(), 1u);
    told.clear();

    World::Load("Main");
    Frames(1);
    EXPECT_TRUE(Resources::FindAtlas("Tiles")->Has("TILE"));
    // After the main scene the answer takes some frames again, but the stored copy is enough and
    // nothing is downloaded.
    bundles->CheckAndLoad(address, 1, Hear());
    EXPECT_TRUE(told.empty());
    EXPECT_EQ(Told(), "+");
    // Version 2 was never fetched, yet the check succeeds. The whole test makes do with one
    // request.
    EXPECT_EQ(Check(address, 2), "+");
    EXPECT_EQ(server.Requests().size(), 1u);
}

TEST_F(CoreBundleTest, TheMainBundleMayBeLoadedAgain) {
    const auto address = server.Address("/MainAsset_00");
    // The second pass is the one that matters: other loaded bundles are reported within the call,
    // but this one must go through a full load again.
    for (int i = 0; i < 2; ++i) {
        bundles->Load(address, 1, {}, Hear());
        EXPECT_TRUE(told.empty());
        EXPECT_EQ(Told(), "+");
    }
    // Two loads of the same bundle may run at the same time.
    bundles->Load(server.Address("/both"), 1, {}, Hear());
    bundles->Load(server.Address("/both"), 1, {}, Hear());
    EXPECT_EQ(Told(2), "+ +");
}

TEST_F(CoreBundleTest, ADownloadCanBeCancelledOrFail) {
    // With nothing to cancel, no result may be left behind. It would mix with the one that is read
    // below.
    bundles->Cancel();
    bundles->Load(server.Address("/slow"), 1, {}, Hear());
    // Waits until the server has seen the request, so that Cancel meets a download that is under
    // way.
    EXPECT_TRUE(Happens([this] { return !server.Requests().empty(); }));
    bundles->Cancel();
    EXPECT_EQ(Told(), cancelled);
    EXPECT_EQ(Load(server.Address("/bad")), failed);

    // A server can't choose a file on this machine; a developer can.
    const auto file = (Files::data / "made.zip").string();
    EXPECT_EQ(Check("file://" + file), "-");
    EXPECT_EQ(Load("file://" + file), failed);
    // The address below contains both names, and the entry for "Game" is the one used. The other
    // leads to a path without an archive. The leading slash is cut off the first path.
    bundles->testPathList = {{"Game", file.substr(1)}, {"Game41", "none"}};
    bundles->useTestBundlePath = true;
    EXPECT_EQ(Load("http://nowhere.example/Game41"), "+");
    EXPECT_TRUE(Resources::FindAtlas("Tiles")->Has("TILE"));
    // With this switch a load reports success even for the address that failed above.
    bundles->nothingLoad = true;
    EXPECT_EQ(Load(server.Address("/bad")), "+");
}

TEST_F(CoreBundleTest, LoadedBundlesAreListedPerGame) {
    struct Session : Component {
        std::vector<std::string> atHand;
        void Hear(const AssetAtHand& asset) { atHand.push_back(asset.strGameCode); }
        void OnCreate() override { On<AssetAtHand>(&Session::Hear); }
    };
    auto* session = Object::Make("session")->Add<Session>();
    auto* holder = Object::Make("holder")->Add<cAssetBundleLoad>();
    // The list is static and may still hold entries from another test.
    cAssetBundleLoad::_g_listAssetInfos.clear();
    const auto address = server.Address("/41");
    holder->StartBundleCheck("41", address, 1, Hear());
    EXPECT_EQ(Told(), "-");
    for (int i = 0; i < 2; ++i) {
        holder->StartBundleLoad("41", address, 1, {}, Hear());
        EXPECT_EQ(Told(), "+");
    }
    // The bundle was loaded twice but is announced once.
    EXPECT_EQ(session->atHand, std::vector<std::string>{"41"});
    ASSERT_TRUE(cAssetBundleLoad::GetItems("41"));
    EXPECT_EQ(cAssetBundleLoad::GetItems("41")->front(), "atlas/Tiles.json");
    EXPECT_EQ(cAssetBundleLoad::GetItems("42"), nullptr);

    // Another version of the app empties the cache, the same one keeps it.
    cGlobalInfos::SetBuildInfo("C1.1.0.2", "41", "12", "");
    for (int i = 0; i < 2; ++i) {
        holder->StartMainAsset(server.Address("/main"), 1, {}, Hear());
        EXPECT_EQ(Told(), "+");
    }
    // One request was for /41 and one for /main, whose second load used the stored copy. The
    // change of version removed the bundle of /41, so the check that follows finds nothing.
    EXPECT_EQ(server.Requests().size(), 2u);
    holder->StartBundleCheck("42", address, 1, Hear());
    EXPECT_EQ(Told(), "-");
    std::ofstream(Files::data / "broken.zip") << "no archive";
    holder->StartBundleCheck("42", "file://" + (Files::data / "broken.zip").string(), 1, Hear());
    // A damaged archive must be told apart from a bundle that isn't there, which gave a plain "-"
    // above.
    EXPECT_NE(Told(), "-");

    holder->StartBundleLoad("42", server.Address("/slow"), 1, {}, Hear());
    holder->StopBundleLoad();
    bundles->Load(server.Address("/next"), 1, {}, {});
    // Neither stopping a load nor starting the next one may call the stopped load's callback on
    // the spot.
    EXPECT_TRUE(told.empty());
}

TEST_F(CoreBundleTest, ChosenSpritesTakeTheMainBundlesAtlas) {
    cAssetBundleLoad::_g_listAssetInfos = {{"Main", {"sound/Ping.wav", "atlas/Tiles.png"}}};
    Object* group = Object::Make("group");
    const auto sprite = [=](Object* parent) { return Object::Make("sprite", parent)->Add<Sprite>(); };
    Sprite *below = sprite(group), *exception = sprite(group), *chosen = sprite(nullptr), *other = sprite(nullptr);
    // Sprites below a target parent must be reached even while they are inactive.
    below->object->SetActive(false);
    Object* setter = Object::Make("setter");
    // Kept inactive until its lists are filled, so that the component doesn't start its work with
    // empty ones.
    setter->SetActive(false);
    auto* atlas = setter->Add<AtlasSetMain>();
    atlas->arrParentsTargets = {group};
    atlas->arrSpriteTargets = {chosen};
    atlas->arrExceptionSpr = {exception};
    atlas->bExceptionCheck = true;
    setter->SetActive(true);
    Frames(1);
    const auto names = [&] {
        return fmt::format("{},{},{},{}", below->AtlasName(), exception->AtlasName(), chosen->AtlasName(),
                           other->AtlasName());
    };
    // The exception lies below the same parent but is skipped, and the last sprite is in no list.
    // Once bExceptionCheck is off, ControlSet changes the exception too.
    EXPECT_EQ(names(), "Tiles,,Tiles,");
    atlas->bExceptionCheck = false;
    atlas->ControlSet();
    EXPECT_EQ(names(), "Tiles,Tiles,Tiles,");
    // A game's own bundle can have several atlases.
    cAssetBundleLoad::_g_listAssetInfos = {
        {cGlobalInfos::GetGameCode(), {"a", "atlas/Tiles.png", "b", "c", "atlas/Marks.png"}}};
    auto* table = Object::Make("table")->Add<AtlasSetManager>();
    table->arrSpriteTargets = {exception};
    table->arrSpriteMain = {chosen};
    table->arrSpriteSub = {other};
    // Counted from 0, entry 4 is atlas/Marks.png, which the targets take. The main sprites take
    // the first atlas in the list and the sub sprites the second.
    table->arrIndex = 4;
    Frames(1);
    EXPECT_EQ(names(), "Tiles,Marks,Tiles,Marks");
    cAssetBundleLoad::_g_listAssetInfos.clear();
}

}  // namespace
