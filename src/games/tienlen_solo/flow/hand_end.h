#pragma once
#include "games/climbing/messages.h"
#include "games/tienlen_solo/seats/player.h"
#include "ui/anim/over.h"

// The end of a hand: counts the cards that are left, shows the penalties that multiply the count, and moves the money
// to the winner.
class HandEnd_02 : public View {
public:
    explicit HandEnd_02(PacketHandlers& handlers);

    void _rec_CardOpen(const zivized::R_CARDOPEN<40>& open);
    void _rec_Result(const zivized::R_RESULT<40>& result);
    // Restores the count for the loser's cards.
    void BringBack();
    void Clear() { badges_ = 0, paid_ = false; }
    // cardOpen opens and counts a seat's hand; delaySound plays the sounds of the outcome.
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
