// Checks that painting only the changed areas gives the same picture as painting everything.
#include "app/lobby/lobby_scene.h"
#include "core/web/www_manager.h"
#include "engine/device/device.h"
#include "engine/widgets/label.h"
#include "engine/widgets/painter.h"
#include "engine/widgets/scroll_view.h"
#include "games/table/seat/seats.h"
#include "games/table/winner_show.h"
#include "tests/engine/painted.h"
#include "tests/games/any_table.h"
#include "tests/games/holdem/holdem_stage.h"

namespace {

// Sets up a table that really paints, into an offscreen window shared by the whole suite. The
// window, its size and the headless flag outlive a single test, so whatever changes them has to
// put them back.
struct Painting : AnyTable {
    static void SetUpTestSuite() {
        Window::Open({.width = 960, .height = 540, .offscreen = true});
        Painter::PaintInPatches(true);
        Device::headless = false;
    }
    static void TearDownTestSuite() {
        Device::headless = true;
        Window::Close();
    }
    void SetUp() override {
        AnyTable::SetUp();
        World::AddScene("Lobby", BuildLobbyScene);
        Object::Make("web")->Add<cWWWManager>();
        cSceneManager::Instance()->_texFadeTexture = Resources::FindTexture("Textures/FADE");
        SitDown("38");
    }
    // Counts 60 frames to the second and compares on every 11th and on the last one: 0.5 seconds
    // are 30 frames, compared at 11, 22 and 30. An error in a patch thus has up to ten frames to
    // show before a full painting covers it.
    void Watch(const char* what, double seconds) {
        const int frames = static_cast<int>(seconds * 60);
        for (int frame = 1; frame <= frames; ++frame) {
            driver.Frames(1);
            // Painting everything mends any error, so it is done only now and then.
            if (frame % 11 && frame != frames) continue;
            // The patched picture has to be taken before PaintAll, which replaces it.
            const auto inPatches = PaintedUntilNow();
            Painter::PaintAll();
            ASSERT_TRUE(inPatches == PaintedUntilNow()) << what << ", frame " << frame;
        }
    }
};

TEST_F(Painting, PatchesMatchTheWholePictureDuringAHand) {
    Watch("before the deal", 0.5);
    Holdem38::Deal({1, 14});
    Watch("deal", 2);
    Holdem38::Turn(0, 100'000);
    Watch("turn", 1);
    driver.Key("back");
    Watch("window opens", 0.7);
    driver.Key("back");
    Watch("window closes", 0.7);
    Holdem38::Board({27, 12, 25}, 3);
    Watch("board", 1.5);
    Seats::BySerial(1)->Win(90'000, 0, 1);
    Watch("winner", 3);
    Announce(HandBegins{});
    Watch("next hand", 0.5);
}

// The 20 rows lie 50 apart, so the last is at -950, far outside the clip of 300. Scrolling both
// ways brings rows in and out at both edges.
TEST_F(Painting, PatchesMatchTheWholePictureWhileAListScrolls) {
    auto* window = Object::Make("list", World::First<UIRoot>()->object, {100, 0})->Add<Panel>();
    window->SetDepth(1000);
    window->SetClip({}, {300, 300});
    auto* view = window->object->Add<ScrollView>();
    Object* content = Object::Make("content", window->object);
    view->SetContent(content);
    for (int i = 0; i < 20; ++i)
        Object::Make("row", content, {0, -50.f * i})->Add<Label>()->SetText("Row " + std::to_string(i));
    Watch("list", 0.3);
    for (const float steps : {-3, -5, 4}) {
        view->Turn(steps);
        Watch("scrolls", 0.5);
    }
    // The clip moves and shrinks at once, so what lay behind the list has to be painted again
    // where the list no longer reaches.
    window->SetClip({0, 40}, {200, 100});
    Watch("smaller list", 0.2);
}

TEST_F(Painting, PatchesMatchTheWholePictureInAnotherSceneAndSize) {
    cSceneManager::LoadLevel("Lobby", 0.3f);
    Watch("lobby", 2);
    for (const auto& [width, height] : {std::pair{800, 500}, {640, 480}, {960, 400}}) {
        Window::Resize(width, height);
        Watch("resized", 0.3);
    }
    // The next test in the suite uses the same window and expects the size it was opened with.
    Window::Resize(960, 540);
}

}  // namespace
