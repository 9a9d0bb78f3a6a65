/*
 * Lists scripts for the daily reward, free gold, quest, gift and video reward windows. Each one
 * signs in, waits for the main screen, taps through a list of buttons and may end with a direct
 * call for windows that it doesn't reach by tapping.
 */
#include "app/social/rewards/gift_history.h"
#include "app/social/rewards/reward_popup.h"
#include "net/session/session_requests.h"
#include "tools/looks/looks.h"

namespace {

// The names and the closing call are held by value, so temporaries may be passed. Without a
// closing call, `then` is an empty function, which would throw if it were called, hence the test
// at the end.
std::function<void(Driver&)> Tapping(std::vector<std::string> names, std::function<void()> then = {}) {
    return [=](Driver& driver) {
        SignIn(driver, "Login");
        driver.Wait("OnGift", 20);
        driver.Run(6);  // until the greeting has gone
        for (const auto& name : names) {
            driver.Tap(name);
            // There is no Wait before a tap, so this pause must be long enough for the next button
            // to appear. It also follows the last tap: for OnAttendReward and OnStep, 5 has passed
            // after the greeting before the script ends.
            driver.Run(2.5);
        }
        if (then) then();
    };
}

// Entries with an empty list of names stay on the main screen and open their window through the
// closing call alone.
const Looks rewards{
    {"reward_daily", Tapping({"OnAttendReward"})},
    {"reward_daily_amount", Tapping({"OnAttendReward", "OnStep"}), 0.2},
    {"reward_daily_coins", Tapping({"OnAttendReward", "OnStep"}), 1.6},
    {"reward_free_gold", Tapping({"OnFreeCharge"})},
    {"reward_free_gold_won", Tapping({"OnFreeCharge", "m_btnStop"}), 0.2},
    {"reward_quests", Tapping({"OnQuest"})},
    {"reward_quests_days", Tapping({"OnQuest", "OnTabMonth"})},
    {"reward_quest_claimed", Tapping({"OnQuest", "m_btnGold"}), 0.1},
    {"reward_gifts", Tapping({"OnGift"})},
    {"reward_gifts_none", Tapping({"OnGift", "m_btnReceiveAll"})},
    {"reward_gift_history", Tapping({}, [] { SessionRequests::req_GiftHistory(1); })},
    {"reward_popup", Tapping({},
                             [] {
                                 PANEL_Reward::GetInstance()->Show({"Welcome back",
                                                                    "You were missed! Here are 500 gold for you.", 0, 0,
                                                                    0, 0, 50'000});
                             })},
    {"reward_video",
     Tapping({},
             [] {
                 PANEL_ADOPReward::GetInstance()->Open({50, "Thank you for watching! [[GOLD]] are yours."});
             })},
};

}  // namespace
