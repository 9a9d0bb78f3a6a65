// The other jackpot of the Susun table.
#include "games/susun/new_jackpot.h"

#include <gtest/gtest.h>

#include "app/popup/common/common_popups.h"
#include "engine/device/window.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"
#include "tests/games/susun/susun_server.h"
#include "ui/anim/clips.h"
#include "ui/anim/time_container.h"

namespace {

void Pass(double seconds) {
    for (int frames = static_cast<int>(seconds * 30); frames > 0; --frames) World::Frame(1 / 30.0), World::EndFrame();
}

bool IsShown(Object* below, std::string_view name) {
    bool shown = false;
    below->Walk([&](Object& object) { shown |= object.name == name && object.ActiveSelf(); });
    return shown;
}

TEST(NewJackpot, LeavesTheMoneyToTheResultOfTheHand) {
    Window::Open({.offscreen = true});
    DefineClips();
    Object* root = Object::Make("UI Root");
    root->Add<UIRoot>();
    AddPopupManagers();
    SusunServer::Open(root);
    Pass(0.1);
    SusunServer::Sit();
    Object* place = Object::Make("NewJackpot", root);
    JackpotPlate& jackpot = *place->Add<NewJackpot>();
    jackpot.SetJackpotOpen(3, 500'000, "The jackpot is open!", 0.5f, kNoSeat);
    Pass(6);
    EXPECT_TRUE(IsShown(place, "pMove"));
    const int64_t money = Seats::BySerial(1)->l_Money;
    jackpot.SetResultJackpot(3, 500'000, 0.5f, 1, 1, false);
    Pass(9);
    EXPECT_EQ(Seats::BySerial(1)->l_Money, money);
    EXPECT_FALSE(IsShown(place, "pMove"));
    EXPECT_TRUE(IsShown(place, "sprSmailJacMoney"));
    jackpot.SetJackpotOpen(0, 700'000, "", 0, kNoSeat);
    Pass(1);
    EXPECT_TRUE(IsShown(place, "sprSmailJac"));
    TimeContainer::AllClear();
    World::Clear();
    Input::Clear();
    cGlobalInfos::_g_pacIntoRoomOK_36.reset();
    cGlobalInfos::SetGameCode("C1");
    Window::Close();
}

}  // namespace
