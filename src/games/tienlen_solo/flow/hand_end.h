#pragma once
#include "games/climbing/messages.h"
#include "games/tienlen_solo/seats/player.h"
#include "ui/anim/over.h"

// The end of a hand: whoever holds more cards lays them open, each counts, and what he should not have kept multiplies
// them. Then the money goes to the winner.
class HandEnd_02 : public View {
public:
    explicit HandEnd_02(PacketHandlers& handlers);

    void _rec_CardOpen(const zivized::R_CARDOPEN<40>& open);
    void _rec_Result(const zivized::R_RESULT<40>& result);
    // Somebody comes back while it is shown: all of it stands at once.
    void BringBack();
    void Clear() { badges_ = 0, paid_ = false; }
    // A seat's hand opens and is counted without a word from the server; and what is heard at the end of a hand.
    void cardOpen(int seat);
    void delaySound(float delay, bool won, int count) { Start(SingLater(delay, won, count)); }

private:
    using Penalties = List<zivized::PENALTY_INFO>;
    // What the server gives each part, in seconds.
    struct Pace {
        float card = 0, penalty = 0, count = 0;
    };
    Routine OpenRoutine(zivized::R_CARDOPEN<40> open);
    Routine OpenAll(Pace pace);
    Routine ShowLoser(Player_02& loser, Penalties penalties, Pace pace);
    Running ShowTwo(Player_02& loser, int idx, int times);
    Routine ShowMission(Player_02& winner, Penalties penalties, Pace pace);
    Routine AtLeast(float seconds, Running show);
    Routine ResultRoutine(zivized::R_RESULT<40> result);
    Routine CountHand(Ref<Player_02> player);
    static Routine SingLater(float delay, bool won, int count);
    static void Sing(bool won, int sex, int count);
    static Running Pay(const zivized::RESULT& winner, const zivized::RESULT& loser, float time, float wait);

    int badges_ = 0;
    bool paid_ = false;  // the server has said what the hand brought
};
