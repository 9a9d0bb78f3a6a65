#pragma once
#include "games/climbing/messages.h"
#include "ui/view.h"

// Jackpots and missions, as the server tells of them.
class JackpotFlow : public View {
public:
    // The suits in the order in which their aces take part, and from which percentage on a preview counts. A system
    // jackpot has the big show, or stands at the winner alone. The hand waits for one that changes hands, or goes on.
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

    // Aces for which there is a jackpot show it.
    void CheckAces();

    // The cards were brought back after a lost connection: the next preview looks at their faces again.
    bool ReconnectCardSet = false;
    // The player came into a hand that was under way: a jackpot that opens may have been open before.
    bool bEnterPlay = false;

private:
    const Ways ways_;
    Routine JackpotRotine(R_JACKPOTPOS<40> pos);
    void PaySystemJackpot(const R_SYSTEMJACKPOT<40>& jackpot);
};
