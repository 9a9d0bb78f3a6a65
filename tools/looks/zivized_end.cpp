/*
 * Starts the shows around a hand directly on their widgets, without messages: the choice of cards,
 * missions, the score of a duel and penalties. Each set-up calls Sit or Penalty first, since the
 * instances it uses come with the table. Code 41 is used for four seats and 40 for two.
 */
#include "engine/scene/world.h"
#include "games/table/scene_parts.h"
#include "games/zivized/flow/hand_end.h"
#include "games/zivized/names.h"
#include "games/zivized/seats/mission.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/table_scene.h"
#include "games/zivized/ui/card_score.h"
#include "tests/games/zivized/zivized_deck.h"
#include "tools/looks/looks.h"

namespace {

// A table in the middle of a hand.
void Sit(Driver& driver, const char* gameCode) {
    // Set before the table is built and before the number of seats is asked for.
    cGlobalInfos::SetGameCode(gameCode);
    AddZivizedTable(TableMiddle(World::Find("UI Root")));
    Table().CheckDuel = !IsFourSeatTable();
    Table().stAnte = 100;
    // A duel steps by two and fills seats 0 and 2; otherwise all four are filled.
    for (int seat = 0; seat < 4; seat += Table().CheckDuel ? 2 : 1) {
        Player_01& player = *Player_01::players[seat];
        player.nSERIAL = seat;
        Hand_01& hand = player.Hand();
        hand.szID = "player" + std::to_string(seat);
        hand.bPlaying = true;
        for (const CardFace& face : seat ? Deal("3S 4D 6H 9S 2H") : Deal("8S KS 2D")) hand.add_card(face, true, 5);
    }
    driver.Run(0.3);
}

void Choice(Driver& driver) {
    Sit(driver, "41");
    // Sit has filled the hands, and those cards have to leave before the row of five is laid.
    for (const auto& card : CardManager_01::Instance->lCard) card->Park();
    ChoiceSun_01& choice = *ChoiceSun_01::Instance;
    choice.SetTime(0.2f, 0);
    for (int i = 0; i < 5; ++i) choice.Add({}, true);
    choice.choice_Start();
    choice.EnalbeInfo(true, 0.2f);
    driver.Run(0.5);
    // Positions 0, 3 and 4 of the five are picked. Three picks for four seats leave the choice
    // still open.
    choice.choice_card(1, 0, {13, 1});
    choice.choice_card(0, 3, {1, 2});
    choice.choice_card(3, 4, {3, 2});
}

void Mission(Driver& driver) {
    Sit(driver, "41");
    Mission_01::Instance->Init(MISSION_TYPE_ZIVIZED::M_T_FULLHOUSE, 1, -1);
    // Lets the mission appear before its success is shown.
    driver.Run(1.5);
    Mission_01::Instance->set_MissionSuccess(-1, 1, 1);
}

void AllDouble(Driver& driver) {
    Sit(driver, "41");
    Mission_01::Instance->Init(MISSION_TYPE_ZIVIZED::M_T_MULTI2, 1, -1);
}

void Duel(Driver& driver) {
    Sit(driver, "40");
    Mission_01::Instance->Init(MISSION_TYPE_ZIVIZED::M_T_PAIR, 1, -1);
    CardScore_01& score = *CardScore_01::Instance;
    score.Init();
    score.SetScore(0, 12);
    driver.Run(1.5);
    Mission_01::Instance->set_MissionSuccess(-1, 0, 1);
    score.Start(score.StackScore({135, -81}, 3, 8, 0.1f));
}

void Penalty(Driver& driver) {
    Sit(driver, "40");
    ResultPenalty_01& penalty = *ResultPenalty_01::Instance;
    penalty.StartResultPenalty();
    penalty.SetPenaltyNum(9);
    driver.Run(0.6);
    penalty.Set13CardPenalty(2, 2, {"Start13Card", 1});
}

void PenaltyDone(Driver& driver) {
    Penalty(driver);
    // Gives the penalty started last in Penalty time to show before the amount arrives on the same
    // board.
    driver.Run(2);
    ResultPenalty_01::Instance->ResultNumSet(123'400, 0, 0.3f);
    ResultPenalty_01::Instance->PenaltyNumEff(1);
}

const Looks end{{"zivized_choice", Choice, 0.6},         {"zivized_mission", Mission, 1.5},
                {"zivized_mission_all", AllDouble, 1.5}, {"zivized_duel", Duel, 1.2},
                {"zivized_penalty", Penalty, 0.35},      {"zivized_penalty_done", PenaltyDone, 0.5}};

}  // namespace
