/*
 * Gives the shared climbing player what differs in Zivized: the main class, the scene and how
 * cards are picked.
 */
#pragma once
#include "games/zivized/flow/game_main.h"
#include "games/zivized/table_scene.h"
#include "tests/games/climbing/climbing_player.h"

struct ZivizedGame {
    using Main = GameMain_01;
    static void BuildScene() { BuildZivizedScene(); }
    static void Pick() { CardManager_01::Instance->SetAutoSelect(); }
};
using ZivizedPlayer = ClimbingPlayer<ZivizedGame>;
