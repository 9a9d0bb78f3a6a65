#pragma once
#include "games/climbing/messages.h"
#include "games/tienlen_solo/seats/player.h"
#include "ui/anim/over.h"

// The end of a hand: the player with more cards lays them open, each card counts, and those that should not have been
// kept multiply the count. Then the money goes to the winner.
class HandEnd_02 : public View {
public:
    explicit HandEnd_02(PacketHandlers& handlers);

    void _rec_CardOpen(const zivized::R_CARDOPEN<40>& open);
    void _rec_Result(const zivized::R_RESULT<40>& result);
    // Shows the count for the loser's cards at once, for a player who enters while a hand ends.
    void BringBack();
    void Clear() { badges_ = 0, paid_ = false; }
    // cardOpen opens and counts a seat's hand without a message from the server; delaySound plays the sounds of a
    // hand's end.
    void cardOpen(int seat);
    void delaySound(float delay, bool won, int count) { Start(SingLater(delay, won, count)); }

private:
    using Penalties = List<zivized::PENALTY_INFO>;
    // Seconds for each card, the minimum for each penalty, and the pause after the count.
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
    bool paid_ = false;  // the server has sent what the hand brought
};
