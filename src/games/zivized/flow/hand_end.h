#pragma once
#include "games/climbing/messages.h"
#include "games/zivized/names.h"
#include "ui/view.h"

// The end of a hand: the cards that are left, what they cost, ranks and money. In a duel the server goes through the
// penalties one by one. Each sequence that shows them names its timers after itself, so that a later step can cut it
// short.
class HandEnd_01 : public View {
public:
    explicit HandEnd_01(PacketHandlers& handlers);

    void _rec_CardOpen(const zivized::R_CARDOPEN<40>& open);
    void _rec_Result(const zivized::R_RESULT<40>& result);
    void _rec_lastCardScore(const R_40_LASTCARDSCORE& score);

    void StartGameEnd();
    Routine StartCardScore();
    Routine StartHandOpen();
    Routine Start13Card();
    Routine StartJokbo();
    Routine Start2Card();
    Routine StartMission();
    // Forgets the last hand.
    void Clear();

private:
    bool BeginOpen(const zivized::R_CARDOPEN<40>& open);
    Routine OpenRoutine(zivized::R_CARDOPEN<40> open);
    Routine OpenDualRoutine(zivized::R_CARDOPEN<40> open);
    Routine ResultRoutine(zivized::R_RESULT<40> result);
    // Stores the penalties that the server sends for a seat, and moves twos that cost something to the end of its hand.
    void penaltyInfoSetting(int playerIdx, const List<zivized::PENALTY_INFO>& lPenalty);

    StoredTimes<EM_TIME_01> aniTime;
    zivized::OPENDATA<40> winnerData, loserData;  // the two hands of a duel
    std::vector<Ref<Card_01>> list2Card;          // the twos that the loser still holds, unless twos are low
    int penalty13CardMulti = 0, jokboPenaltyIdx = 0;
    bool penalty13Card = false;
};
