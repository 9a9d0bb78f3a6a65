#pragma once
#include "games/susun/table_sounds.h"
#include "games/susun/ui/hud.h"
#include "games/table/room/hear.h"
#include "protocol/room/times.h"

// The showdown: special hands come first. Then the three lines are compared one after the other, and at the end come
// scoops and the result of the hand. The timers of a part belong to the group kResultTime, so that the next part can
// cut short what still runs.
class Showdown_05 : public View {
public:
    explicit Showdown_05(PacketHandlers& handlers);

private:
    // How long the steps of a part take, in seconds.
    struct Times {
        float view, label, move, open;
        float Late() const { return open + view / 2; }  // when the balances change
    };
    void _rec_ResultPart(const R_36_RESULTPART& part);
    Routine ResultPart(R_36_RESULTPART part);
    void Settle(const R_36_RESULTPART& part);
    Routine RollingSound(SOUNDIDX_05 sound, GroupTimers timer, float wait);
    Routine PutLineBack(GroupTimers timer, float seconds);
    Times TimesOf(const R_36_RESULTPART& part);
    void IsBingLung(const R_36_RESULTPART& part);
    void MarkSpecials(const R_36_RESULTPART& part);
    void ReverseCard(const R_36_RESULTPART& part, const GroupTimers& timer);
    void EnableJokbo(const R_36_RESULTPART& part, const GroupTimers& timer, const Times& times);
    Routine IsMaunbin(R_36_RESULTPART part, GroupTimers timer, Times times);
    void MoveMoneyMaubin(const R_36_RESULTPART& part, const GroupTimers& timer, const Times& times);
    void MoveMoney(const R_36_RESULTPART& part, const GroupTimers& timer, const Times& times);
    void MoveBalances(const R_36_RESULTPART& part, const GroupTimers& timer, const Times& times);

    void ResultAllkill(const R_36_RESULTALLKILL& scoops);
    void OwnScoops(const st36_RESULT_ALLKILL& own);
    void OtherScoops(const List<st36_ALLKILL>& scooped);
    void NameOthers(const st36_ALLKILL& scooped);
    void Scooped(Player_05& loser, Player_05& winner);
    void ShowTotal(int serial, int64_t total);

    void Result(const R_36_RESULT& result);

    StoredTimes<EM_TIME> partTimes_, scoopTimes_, resultTimes_;
};
