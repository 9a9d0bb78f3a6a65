#pragma once
#include "games/domino/seats/player.h"
#include "games/table/room/packet_handlers.h"
#include "protocol/room/jackpot.h"

// Shows the end of a hand: who won, the bones that are left, and the money. Also handles the messages about the
// jackpot.
class HandEnd_37 : public View {
public:
    explicit HandEnd_37(PacketHandlers& handlers);

private:
    void _rec_ShowWinner(const R_37_SHOWWINNER& winner);
    void _rec_OpenBone(const R_37_BONEOPEN& open);
    void _rec_Result(const R_37_RESULT& result);
    void _rec_JackpotPreview(const R_37_JACKPOTPREVIEW& preview);
    void _rec_JackpotPos(const R_37_JACKPOTPOS& pos);
    void _rec_JackpotOpen(const R_37_JACKPOTOPEN& open);
    void _rec_ResultJackpot(const R_37_RESULTJACKPOT& result);

    Routine cr_OpenBone(R_37_BONEOPEN open);
    Routine Result(R_37_RESULT result);
    Routine WinnerResult(Ref<Player_37> winner, st37_RESULT entry, bool multiplied);
    Routine LoserResult(Ref<Player_37> loser, Ref<Player_37> winner, st37_RESULT entry, int multi);
    Routine MultiplyScore(Ref<Player_37> loser, Ref<Player_37> winner, int multi);
};
