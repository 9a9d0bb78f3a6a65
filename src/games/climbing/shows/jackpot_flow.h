#pragma once
#include "games/climbing/messages.h"
#include "ui/view.h"

// Handles the server's messages about jackpots and missions.
class JackpotFlow : public View {
public:
    // `suits`: the order in which their aces get jackpot faces. `from`: the percentage from which a preview counts.
    // `showsSystem`: whether a system jackpot has the big show, or is only seen at the winner's seat. `waits`: whether
    // the hand waits until a jackpot with a new holder shows its new amount.
    struct Ways {
        std::array<int, 4> suits;
        int from = 0;
        bool showsSystem = true, waits = true;
    };
    JackpotFlow(PacketHandlers& handlers, const Ways& ways);

    void _rec_SetMission(const zivized::R_SETMISSION<40>& mission);
    void _rec_MissionState(const zivized::R_MISSIONSTATE<40>& state);
    void _rec_JackpotPreview(const R_JACKPOTPREVIEW<40>& preview);
    void _rec_JackpotPos(const R_JACKPOTPOS<40>& pos);
    void _rec_JackpotOpen(const R_JACKPOTOPEN<40>& open);
    void _rec_ResultJackpot(const R_RESULTJACKPOT<40>& result);
    void _rec_SystemJackpot(const R_SYSTEMJACKPOT<40>& jackpot);

    // Gives the aces in ClimbingState::jackpotAces their jackpot faces.
    void CheckAces();

    // Whether the next jackpot preview has to update the aces, because the table was restored.
    bool ReconnectCardSet = false;
    // Whether jackpots open without a show.
    bool bEnterPlay = false;

private:
    const Ways ways_;
    Routine JackpotRotine(R_JACKPOTPOS<40> pos);
    void PaySystemJackpot(const R_SYSTEMJACKPOT<40>& jackpot);
};
