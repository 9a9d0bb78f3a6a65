/*
 * Lets the shared climbing player play whole hands at this table. Pick leaves its choice in the
 * rules object's lSelect, the same list that tapping cards fills. A SoloEdition has to exist
 * before a table is opened as game 41.
 */
#pragma once
#include "core/store/launch_settings.h"
#include "games/tienlen_solo/flow/game_main.h"
#include "games/tienlen_solo/table_scene.h"
#include "tests/games/climbing/climbing_player.h"

// Builds the scene and selects Ana's plays.
struct SoloGame {
    using Main = GameMain_02;
    static void BuildScene() { BuildTienlenSoloScene(); }
    static void Pick() {
        CardManager_02& manager = *CardManager_02::Instance;
        CHECK_ZIVIZED_02& rules = manager._check_zivized;
        const CardList hand = rules.SortCards(FacesOf(manager.hands[0].lHand));
        rules.SetJokboList(hand);
        std::vector<CardList> plays;
        for (const auto& list : rules.jokboList)
            for (const Cards& play : list) plays.push_back(play.cards);
        for (const CardFace& card : hand) plays.push_back({card});
        // SetJokboList keeps its former lists when the hand is short, so they can still name cards
        // that have been played.
        const auto held = [&](const CardList& play) {
            return std::ranges::all_of(play, [&](const auto& card) { return manager.hands[0].Find(card); });
        };
        // Singles come last in plays, so a longer play that beats the table wins over a single
        // card.
        const auto found =
            std::ranges::find_if(plays, [&](const auto& play) { return held(play) && rules.is_Regist(play); });
        rules.lSelect = found == plays.end() ? CardList{} : *found;
    }
};
using SoloPlayer = ClimbingPlayer<SoloGame>;

// While this object exists, game 41 is Tien Len for two, not Zivized.
struct SoloEdition {
    SoloEdition() { LaunchSettings::tienlenSolo = true; }
    ~SoloEdition() { LaunchSettings::tienlenSolo = false; }
};
