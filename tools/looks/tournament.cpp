/*
 * Makes set-ups that sign in to a scene, wait for the tournament button and tap the named controls
 * in turn, so the pictures differ only in how far they go.
 */
#include "core/store/config.h"
#include "tools/looks/looks.h"

namespace {

std::function<void(Driver&)> Opening(const std::string& scene, std::vector<std::string> names) {
    // Copies `scene` and `names`, because the returned function runs after Opening's arguments are
    // gone.
    return [=](Driver& driver) {
        SignIn(driver, scene);
        driver.Wait("OnDeathMatch", 20);
        driver.Run(6);
        Config::setInt(CONFIGIDX::DM_GUIDE, 1);
        for (const auto& name : names) {
            driver.Tap(name);
            driver.Run(1.5);
        }
    };
}

const Looks tournament{
    {"tournament_button", Opening("Lobby", {})},
    {"tournament_list", Opening("Lobby", {"OnDeathMatch"}), 1, true},
    {"tournament_list_main", Opening("Login", {"OnDeathMatch"})},
    {"tournament_guide", Opening("Lobby", {"OnDeathMatch", "OnHelp"})},
    {"tournament_ranking", Opening("Lobby", {"OnDeathMatch", "OnRanking"})},
    {"tournament_joined", Opening("Lobby", {"OnDeathMatch", "m_btnBuyin"}), 6},
};

}  // namespace
