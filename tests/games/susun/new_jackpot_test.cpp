// Tests `NewJackpot`, another way to show the jackpot of the Susun table.
#include "games/susun/new_jackpot.h"

#include "app/popup/common/common_popups.h"
#include "tests/games/susun/susun_stage.h"
#include "tests/games/table_stage.h"
#include "ui/anim/clips.h"

namespace {

// Plays a jackpot round on a NewJackpot and checks which parts show and that the money of seat 1
// stays the same. The steps build on each other: the table is opened and seated first, then the
// jackpot opens, starts, gets its result and opens again, with time run in between. IsShown looks
// only at an object's own active flag, so a hidden parent does not count, and one active match is
// enough.
bool IsShown(Object* below, std::string_view name) {
    bool shown = false;
    below->Walk([&](Object& object) { shown |= object.name == name && object.ActiveSelf(); });
    return shown;
}

using NewJackpotStage = TableStage;

TEST_F(NewJackpotStage, JackpotShowDoesNotChangeTheMoney) {
    DefineClips();
    AddPopupManagers();
    SusunServer::Open(root);
    Run(0.1);
    SusunServer::Sit();
    Object* place = Object::Make("NewJackpot", root);
    JackpotPlate& jackpot = *place->Add<NewJackpot>();
    jackpot.SetJackpotOpen(3, 500'000, "The jackpot is open!", 0.5f, 2);
    jackpot.StartJackpotPos(0.5f, kNoSeat, 500'000);
    Run(8);
    EXPECT_TRUE(IsShown(place, "pMove"));
    EXPECT_EQ(place->Find("m_lbPlayerJackpotID")->Get<Label>()->Text(), "") << "nobody holds the jackpot any more";
    // Read before the result is shown, so that the later comparison covers the whole animation.
    const int64_t money = Seats::BySerial(1)->l_Money;
    jackpot.SetResultJackpot(3, 500'000, 0.5f, 1, 1, false);
    Run(9);
    EXPECT_EQ(Seats::BySerial(1)->l_Money, money);
    EXPECT_FALSE(IsShown(place, "pMove"));
    EXPECT_TRUE(IsShown(place, "sprSmailJacMoney"));
    jackpot.SetJackpotOpen(0, 700'000, "", 0, kNoSeat);
    Run(1);
    EXPECT_TRUE(IsShown(place, "sprSmailJac"));
}

}  // namespace
