/*
 * Drives a simulated world by hand, frame by frame, to check scene changes, the curtain drawn over
 * them, the slide-in of item groups, the layout height for a given window and the late setting of
 * the platform code. The scene loaders registered with the world act as probes: they record a
 * name, check a value or build the scene's root. Requests change little by themselves, so a test
 * has to run frames before it looks at the result. Window size, device platform and the global
 * flags are shared by the whole process, which is why tests set them back.
 */
#include "core/managers.h"
#include "core/state/global_infos.h"
#include "core/state/scene_intro.h"
#include "core/state/scene_manager.h"
#include "core/state/screen_manager.h"
#include "core/text/tables/app.h"
#include "engine/device/device.h"
#include "engine/widgets/painter.h"
#include "tests/core/core_fixture.h"
#include "tests/happens.h"
#include "ui/anim/scheduler.h"

namespace {

// Registers four scenes whose loaders write their names to loaded, so a test can tell which scenes
// were really built and in what order. The lambdas keep the bare name pointer, which is fine for
// string literals but would dangle with a temporary string.
struct CoreSceneTest : FreshDevice {
    std::vector<std::string> loaded;
    void SetUp() override {
        FreshDevice::SetUp();
        Window::Resize(1280, 720);
        for (const char* name : {"Login", "Main", "Lobby", "Game41"})
            World::AddScene(name, [this, name] { loaded.emplace_back(name); });
    }
    // The window is static and tests leave it at other sizes, so it is put back here before the
    // base class clears up.
    void TearDown() override {
        Window::Resize(1280, 720);
        LTEXTUI::Reset(0);
        FreshDevice::TearDown();
    }
    // A step needs both calls. At the default length 20 frames make one simulated second.
    static void Frames(int count, double seconds = 0.05) {
        for (int i = 0; i < count; ++i) {
            World::Frame(seconds);
            World::EndFrame();
        }
    }
};

TEST_F(CoreSceneTest, LastOfSeveralSceneRequestsWins) {
    EXPECT_TRUE(cSceneManager::LoadLevel("Main", 0.3f));
    // Three frames are 0.15 s, half of the 0.3 s fade, so Main is still waiting for its load when
    // Lobby replaces it.
    Frames(3);
    EXPECT_TRUE(cSceneManager::LoadLevel("Lobby", 0.3f));
    EXPECT_TRUE(cSceneManager::LoadLevel("Lobby", 0.3f));
    // The bound of 20 frames turns a load that never starts into a failed assertion instead of an
    // endless loop.
    for (int i = 0; i < 20 && !World::Loading(); ++i) Frames(1);
    ASSERT_TRUE(World::Loading());
    EXPECT_TRUE(cSceneManager::LoadLevel("Game41", 0.3f));
    Frames(20);
    // Lobby was already being loaded when Game41 was requested, yet neither it nor Main may reach
    // its loader.
    EXPECT_EQ(loaded, std::vector<std::string>{"Game41"});
    EXPECT_TRUE(cSceneManager::LoadLevel("Main", 0.3f));
    Frames(20);
    EXPECT_EQ(World::CurrentScene(), "Main");
}

// Callers may wait for the notice that a scene is loaded, so they must be told if none will come.
TEST_F(CoreSceneTest, RefusedSceneRequestIsReported) {
    // Repeats the request in each of its frames and keeps the answers, so refusals during and
    // after the load can be checked later.
    struct Asker : Component {
        std::vector<bool> answers;
        void OnFrame() override { answers.push_back(cSceneManager::LoadLevel("Main", 0)); }
    };
    // The flag is static and may still be true from an earlier load. Clearing it ties the later
    // true to this request.
    cSceneManager::loadDone = false;
    EXPECT_FALSE(cSceneManager::LoadLevel("../Main", 0));
    EXPECT_TRUE(cSceneManager::LoadLevel("Main", 0));
    // An accepted request isn't a finished one: no frame has run yet.
    EXPECT_FALSE(cSceneManager::IsDoneLoadScene());
    auto* asker = Object::Make("asker")->Add<Asker>();
    // The asker has to outlive the change to Main, or its last answer would date from before the
    // new scene.
    asker->object->KeepAcrossScenes();
    Frames(8);
    EXPECT_TRUE(cSceneManager::IsDoneLoadScene());
    EXPECT_EQ(loaded, std::vector<std::string>{"Main"});
    EXPECT_FALSE(asker->answers[1]);
    EXPECT_FALSE(asker->answers.back());
}

TEST_F(CoreSceneTest, APictureCoversTheScreenWhileTheSceneChanges) {
    Frames(1);  // the fade's first step is as long as the last frame
    auto* scenes = cSceneManager::Instance();
    // The loader returns no pixels because the test looks at alpha and opacity, not at the image.
    Texture picture(8, 8, [] { return nullptr; });
    scenes->_texFadeTexture = &picture;
    // Runs at the moment the scene is built, when the picture must already cover everything;
    // otherwise the player would see the change.
    World::AddScene("Main", [&] { EXPECT_EQ(scenes->_fAlpha, 1); });
    const auto* curtain = Window::curtains.back();
    cSceneManager::LoadLevel("Main", 0.4f);
    Frames(4);
    // Four frames are 0.2 s of a 0.4 s fade, hence about one half. A frame moves the opacity by
    // 0.125, so the tolerance allows for one step more or less.
    EXPECT_NEAR(curtain->opacity, 0.5f, 0.2f);
    EXPECT_EQ(curtain->depth, -1000);
    EXPECT_TRUE(Happens([] { return World::CurrentScene() == "Main"; }, [] { Frames(1); }));
    // Even after a long load, the new scene must not appear all at once.
    Frames(1, 5);
    Frames(3);
    // What is left after 0.1 s of the 0.4 s fade is 0.75. Had the five-second frame counted in
    // full, the curtain would be gone by now.
    EXPECT_NEAR(curtain->opacity, 0.75f, 0.2f);
    Frames(10);
    EXPECT_EQ(curtain->opacity, 0);
}

TEST_F(CoreSceneTest, ItemGroupsSlideInOneAfterAnotherAndOnlyOnce) {
    // Counts the end notices, since the test must tell one from none and from several.
    struct Screen : Component {
        int ended = 0;
        void End() { ++ended; }
        void Play(SceneAniMgr& intro) { intro.AniPlay(CALL(End)); }
    };
    auto* intro = Object::Make("intro")->Add<SceneAniMgr>();
    // Makes an item at x = 100 with the start position -40. With fixedMove off it ends where it
    // was placed, at 100; with it on it ends at 0.
    const auto item = [=](int group, bool fixed) {
        auto* one = Object::Make("item", nullptr, {100, 0})->Add<SceneAniItem>();
        one->topSprite = one->object->Add<Sprite>();
        one->groupNum = group;
        one->fixedMove = fixed;
        one->startPos = {-40, 0};
        intro->aniItem.push_back(one);
        return one->object;
    };
    // The declarations run from left to right, so the list holds the groups 7, 2, 7. The two items
    // of group 7 must move together although another group stands between them.
    Object *later = item(7, false), *fixed = item(2, true), *same = item(7, false);
    auto* screen = Object::Make("screen")->Add<Screen>();
    Frames(1);
    EXPECT_EQ(fixed->LocalPosition().x, -40);
    screen->Play(*intro);
    EXPECT_LT(later->LocalPosition().x, 70);
    EXPECT_EQ(later->LocalPosition(), same->LocalPosition());
    EXPECT_EQ(fixed->LocalPosition().x, -40);
    EXPECT_LT(later->Get<Sprite>()->Alpha(), 0.2f);
    // A second call during the slide must neither restart it nor add another end notice.
    screen->Play(*intro);
    Frames(8);
    EXPECT_TRUE(intro->bAniStart);
    EXPECT_GT(fixed->LocalPosition().x, -35);
    EXPECT_EQ(screen->ended, 0);
    Frames(10);
    EXPECT_EQ(later->LocalPosition().x, 100);
    EXPECT_EQ(fixed->LocalPosition().x, 0);
    EXPECT_EQ(fixed->Get<Sprite>()->Alpha(), 1);
    // After the end a further call is ignored too, so ended stays at 1.
    screen->Play(*intro);
    Frames(20);
    EXPECT_EQ(screen->ended, 1);
}

// Adds scenes that contain a UIRoot. The screen manager is made once and used across loads, while
// root is set anew by the loader: it is null before the first load and must not be kept from one
// scene to the next.
struct CoreScreenTest : CoreSceneTest {
    cScreenMgr* screen = nullptr;
    UIRoot* root = nullptr;
    void SetUp() override {
        CoreSceneTest::SetUp();
        World::AddScene("Main", [this] { root = Object::Make("UI Root")->Add<UIRoot>(); });
        World::AddScene("Game41", [this] { root = Object::Make("UI Root")->Add<UIRoot>(); });
        screen = Object::Make("screen")->Add<cScreenMgr>();
    }
    // Loads a scene on a screen of this size and returns its visible height in layout units.
    int HeightOn(int width, int height, const char* scene = "Main") {
        // The size is set before the load, so the scene is built for the new window; the frame
        // then lets the layout settle. The cast cuts fractions: 1280 * 576 / 1184 is 622.7 and
        // reads as 622.
        Window::Resize(width, height);
        World::Load(scene);
        Frames(1);
        return static_cast<int>(root->VisibleSize().y);
    }
};

TEST_F(CoreScreenTest, TheLayoutFitsTheShapeOfTheScreen) {
    struct Case {
        int width, height, fixed, flexible;
    };
    // 1184x576 and 2960x1440 have the same shape, 37:18, yet without the fixed layout they give
    // 622 and 900, so the height in pixels counts as well. Of these shapes just 4:3 is taken for a
    // pad; 5:4 is not.
    for (const auto& [width, height, fixed, flexible] : {Case{1280, 720, 720, 720},
                                                         {1920, 1080, 720, 900},
                                                         {960, 540, 720, 720},
                                                         {2960, 1440, 720, 900},
                                                         {1184, 576, 720, 622},
                                                         {1024, 768, 1200, 1200},
                                                         {1280, 960, 1200, 1200},
                                                         {1280, 1024, 1024, 1024}}) {
        screen->SetScreenFixed(true);
        EXPECT_EQ(HeightOn(width, height), fixed) << width;
        EXPECT_EQ(screen->IsPad(), fixed == 1200) << width;
        // Comparing products avoids rounding: for 16:9 on 1920x1080 both sides are 17280.
        EXPECT_EQ(screen->GetNowWar() * height, screen->GetNowHar() * width);
        screen->SetScreenFixed(false);
        // The switch must reach the scene that is already open, without a frame or a load; the
        // next line checks that a fresh load agrees.
        EXPECT_EQ(static_cast<int>(root->VisibleSize().y), flexible) << width;
        EXPECT_EQ(HeightOn(width, height), flexible) << width;
    }
    // A window without any area must not spoil the layout: the next real size has to give the
    // usual height again.
    HeightOn(0, 0);
    Window::Resize(1280, 720);
    EXPECT_EQ(static_cast<int>(root->VisibleSize().y), 720);
    Window::Resize(1024, 768);  // as if the player resized the window while the scene is open
    Frames(1);
    EXPECT_EQ(static_cast<int>(root->VisibleSize().y), 1200);

    // 1920x1080 would give 900 here, as the fixed layout is off, but a listed scene keeps 720 when
    // it loads. The call without an argument then brings the open scene to 900.
    screen->fixedScreenExceptionSceneName = {"Game41"};
    EXPECT_EQ(HeightOn(1920, 1080, "Game41"), 720);
    screen->SetScreenFixed();
    EXPECT_EQ(static_cast<int>(root->VisibleSize().y), 900);
}

TEST_F(CoreScreenTest, BarsKeepTheScenesAspectRatio) {
    struct Case {
        Vec2 window, seen;
    };
    // Bars cut the window down to 16:9 or 3:2. 750 * 16 / 9 is 1333.3, hence 1333; 1920 * 9 / 16
    // is 1080; 1000 * 3 / 2 is 1500; and 1200x800 is 3:2 already, so it stays whole.
    for (const auto& [window, seen] : {Case{{1920, 1440}, {1920, 1080}},
                                       {{1334, 750}, {1333, 750}},
                                       {{2000, 1000}, {1500, 1000}},
                                       {{1200, 800}, {1200, 800}}}) {
        HeightOn(static_cast<int>(window.x), static_cast<int>(window.y));
        screen->UpdateResolution();
        Frames(1);
        EXPECT_EQ(Window::Size(), seen);
        EXPECT_NEAR(root->VisibleSize().x / root->VisibleSize().y, seen.x / seen.y, 0.001f);
        EXPECT_NEAR(Painter::PixelAt({0.5f, 0.5f}).y, seen.y / 2, 1);
        // The shape is kept outside the test's objects, so it is cleared before the next window is
        // measured.
        Painter::KeepShape({});
    }
}

TEST_F(CoreScreenTest, ATableGrowsWithATallScreen) {
    // Opening a table must end routines that were scheduled before.
    auto* scheduler = Object::Make("scheduler")->Add<CoroutineManager>();
    const auto left = scheduler->StartCoroutine(CoKind::Update, {});
    const auto open = [](int width, int height) {
        Window::Resize(width, height);
        Object* table = Object::Make("table");
        // The table stays inactive until its fields are filled, because the component reads them
        // when it starts.
        table->SetActive(false);
        auto* init = table->Add<RootMinHeightInit>(table->Add<UIRoot>());
        init->rGameRoot->minimumHeight = 720;
        init->spr = table->Add<Sprite>();
        init->spr->SetSize(90, 30);
        // The empty entry checks that a gap in the list is skipped.
        init->obj = {Object::Make("seat", table, {30, -60, 5}), nullptr};
        table->SetActive(true);
        return init;
    };
    const auto* wide = open(2960, 1440);
    EXPECT_EQ(wide->rGameRoot->minimumHeight, 720);
    EXPECT_EQ(wide->rGameRoot->maximumHeight, 900);
    EXPECT_EQ(wide->spr->Width(), 90);
    // A 4:3 window raises the minimum from 720 to 960, a factor of 4/3. The sprite's width grows
    // from 90 to 120 and the seat moves from (30, -60) to (40, -80), while its z is set to 0.
    const auto* tall = open(1024, 768);
    EXPECT_EQ(tall->rGameRoot->minimumHeight, 960);
    EXPECT_EQ(tall->rGameRoot->maximumHeight, 1600);
    EXPECT_EQ(tall->spr->Width(), 120);
    EXPECT_EQ(tall->obj[0]->LocalPosition(), (Vec3{40, -80, 0}));
    // False means there was nothing left to stop, as opening the tables had ended the routine.
    EXPECT_FALSE(scheduler->StopCoroutine(left));
}

TEST_F(CoreScreenTest, PlatformCodeIsSetSoonAfterTheStart) {
    cGlobalInfos::SetPlatformCode(PLATFORMCODE::UNIDENTIFIED);
    // A second manager has to be gone at once, even before a frame runs.
    Object::Make("second")->Add<cScreenMgr>();
    EXPECT_EQ(World::Find("second"), nullptr);
    // The code is still unset after 0.2 s and set by 0.4 s, so readers can't count on it in the
    // first frames.
    Frames(4);
    EXPECT_EQ(cGlobalInfos::GetPlatformCode(), PLATFORMCODE::UNIDENTIFIED);
    Frames(4);
    EXPECT_EQ(cGlobalInfos::GetPlatformCode(), PLATFORMCODE::PC);
    Device::platform = PlatformKind::kAndroid;
    screen->OnResultWebPlatform("FACEBOOK");
    Frames(8);
    // Put back before the checks, because the platform is static and later tests expect a desktop.
    Device::platform = PlatformKind::kDesktop;
    EXPECT_EQ(cGlobalInfos::GetPlatformCode(), PLATFORMCODE::ANDROID);
    EXPECT_TRUE(cGlobalInfos::IsFacebookWebClient());
    cGlobalInfos::SetFacebookPlatform(false);
}

TEST_F(CoreSceneTest, TheAppOpensItsLoginScene) {
    AddCoreManagers();
    // 1.5 s leave ample time for a second load, so the single name also shows that Login isn't
    // opened twice.
    Frames(30);
    EXPECT_EQ(loaded, std::vector<std::string>{"Login"});
    EXPECT_EQ(cGlobalInfos::GetGameCode(), "41");
}

}  // namespace
