#include "app/lobby/tournament/tournament_windows.h"

#include "app/lobby/tournament/ranking_board.h"
#include "app/lobby/tournament/tournament_list.h"

void AddTournamentWindows(Object* uiRoot) {
    ADD(PANEL_DeathMatch, uiRoot);
    ADD(PANEL_DeathMatch_Guide, uiRoot);
    ADD(DeathMatchInterface, uiRoot);
}
