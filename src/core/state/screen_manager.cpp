/*
 * Sets up the frame rate and the window once, then fits each loaded scene to the window's shape.
 * OnSceneLoaded(), OnFrame() and SetScreenFixed() all lead to Scale(), which writes the layout
 * into the scene's UIRoot. CalScreenRate() has to run before the sizes or the ratio are read,
 * because nothing else refreshes them. RootMinHeightInit fits a table's root and artwork
 * separately, when it is created.
 */
#include "core/state/screen_manager.h"

#include <algorithm>
#include <numeric>

#include "core/only_one.h"
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/tables/app.h"
#include "engine/scene/world.h"
#include "engine/widgets/painter.h"

namespace {
constexpr int kWidth = 1280, kHeight = 720, kTallest = 900;
}

void ScreenRate::CalScreenRate() {
    const Vec2 size = Window::Size();
    rwidth = static_cast<int>(size.x);
    rheight = static_cast<int>(size.y);
    // For 1280 x 720 the divisor is 80, which gives 16 to 9.
    const int gcd = std::gcd(rwidth, rheight);
    war = rwidth / gcd;
    har = rheight / gcd;
}

void cScreenMgr::OnCreate() {
    if (!OnlyOne(self, this)) return;
    const bool phone = cGlobalInfos::IsPlatformMobile();
    Window::frameRate = phone ? 35 : 60;
    if (phone) Window::SetSync(false);
    if (cGlobalInfos::IsPlatformPC()) Window::Resize(kWidth, kHeight);
    // The stored value is inverted: 0 means full screen. SetFullScreen() writes it the same way.
    if (!phone) Window::SetFullScreen(Config::getInt(CONFIGIDX::FULL_SCREEN) == 0);
    LTEXTUI::Reset();
    Later(0.3, CALL(ScreenSetting));
}

void cScreenMgr::SetFullScreen(bool on) {
    Config::setInt(CONFIGIDX::FULL_SCREEN, on ? 0 : 1);
    Window::SetFullScreen(on);
    Announce(FullScreenChosen{on});
}

void cScreenMgr::ScreenSetting() {
    // Whatever is neither Android nor iOS counts as PC.
    auto code = PLATFORMCODE::PC;
    if (cGlobalInfos::IsPlatformAndroid()) code = PLATFORMCODE::ANDROID;
    if (cGlobalInfos::IsPlatformIOS()) code = PLATFORMCODE::IOS;
    cGlobalInfos::SetPlatformCode(code);
}

void cScreenMgr::OnResultWebPlatform(const std::string& strCode) {
    if (strCode == "FACEBOOK") cGlobalInfos::SetFacebookPlatform(true);
    Later(0.3, CALL(ScreenSetting));
}

void cScreenMgr::UpdateResolution() {
    constexpr float kWideScreens[] = {1136, 1334, 1920};
    const bool wide = std::ranges::find(kWideScreens, Window::Size().x) != std::end(kWideScreens);
    Painter::KeepShape(wide ? Vec2{16, 9} : Vec2{3, 2});
}

bool cScreenMgr::IsPad() {
    CalScreenRate();
    // Only an exact 4 to 3 counts, such as 2048 x 1536; upright, the same screen is 3 to 4 and
    // doesn't.
    return war == 4 && har == 3;
}

int cScreenMgr::GetNowWar() {
    CalScreenRate();
    return war;
}

int cScreenMgr::GetNowHar() {
    CalScreenRate();
    return har;
}

void cScreenMgr::OnSceneLoaded(const std::string& scene) {
    const bool exception =
        std::ranges::find(fixedScreenExceptionSceneName, scene) != fixedScreenExceptionSceneName.end();
    // The list counts only here. A later SetScreenFixed() follows the player's choice even in such
    // a scene.
    Scale(exception || Config::getInt(CONFIGIDX::FIXED_SCREEN) == 1);
}

// Fits the scene again when the window's shape changes.
void cScreenMgr::OnFrame() {
    const Vec2 now = Window::Size(), before = scaledFor_;
    // Compares the two ratios without dividing: going from 1280 x 720 to 1920 x 1080 gives 1382400
    // on both sides, so nothing happens.
    if (now.x * before.y != now.y * before.x) OnSceneLoaded(World::CurrentScene());
}

void cScreenMgr::SetScreenFixed(bool nFixed) {
    Config::setInt(CONFIGIDX::FIXED_SCREEN, nFixed);
    SetScreenFixed();
}

void cScreenMgr::SetScreenFixed() { Scale(Config::getInt(CONFIGIDX::FIXED_SCREEN) == 1); }

void cScreenMgr::Scale(bool fixed) {
    const Object* scene = World::Find("UI Root");
    auto* root = scene ? scene->Get<UIRoot>() : nullptr;
    // Also refreshes rwidth and rheight, which the check below needs.
    const bool pad = IsPad();
    // A minimised window has no shape to fit.
    if (!root || rwidth <= 1 || rheight <= 1) return;
    scaledFor_ = Window::Size();
    root->fitted = pad || fixed;
    root->width = pad ? 1600 : kWidth;
    root->height = pad ? 900 : kHeight;
    // The window's height in units of a 1280 wide layout: 1920 x 1200 gives 800, while 1024 x 768
    // gives 960 and is cut to 900.
    root->minimumHeight = std::min(rheight * kWidth / rwidth, kTallest);
    root->maximumHeight = kTallest;
    root->UpdateScale();
}

void RootMinHeightInit::OnCreate() {
    Announce(TableOpens{});
    CalScreenRate();
    // At 16 to 10, reduced to 8 to 5, `design` is 80 and `shape` 72, so the window is taller than
    // 16 to 9.
    const int design = 16 * har, shape = 9 * war;
    if (shape >= design) {
        rGameRoot->maximumHeight = kTallest;
        return;
    }
    // Multiplies first, because 80 / 72 in whole numbers would be 1. A height of 720 grows to 800.
    const auto grown = [=](auto size) { return size * design / shape; };
    rGameRoot->minimumHeight = grown(rGameRoot->minimumHeight);
    rGameRoot->maximumHeight = 1600;
    if (spr) spr->SetSize(grown(spr->Width()), grown(spr->Height()));
    if (texture) texture->SetSize(grown(texture->Width()), grown(texture->Height()));
    for (const auto& one : obj)
        if (one) one->SetLocalPosition({grown(one->LocalPosition().x), grown(one->LocalPosition().y), 0});
}
