#pragma once
#include "protocol/room/tournament.h"
#include "tools/looks/looks.h"

// Returns an offer to buy in again for the third round of a tournament.
template <int Server>
R_DMREBUYIN<Server> RebuyOffer() {
    return {.nROUND = 3,
            .stMYMONEY = 5'000'000,
            .nMYCASH = 120,
            .nBUYINBTN = 1,
            .nCASHBTN = 1,
            .stBUYIN = 1'000'000,
            .stANTE = 100'000,
            .nPRICE = 100,
            .szMSG = Said("If you give up, the winner gets what you have left."),
            .nREMAINSEC = 9'000,
            .stNEEDBUYIN = 1'000'000};
}
