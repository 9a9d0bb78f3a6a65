#pragma once
#include "games/tienlen_solo/names.h"

// The time for the player's turn ran out again, so nobody seems to be there.
struct NobodyPlays {};

// A seat at the table for two. In place of the name, the player's own seat can show what was won or lost since the
// player came.
class Player_02 : public CardPlayer, public PlayersOf<Player_02> {
public:
    using CardPlayer::CardPlayer;

    int passCnt = 0;  // passes in a row

    void TakeSeat(const SeatedPlayer& player) override;
    void SetGapMoney(int64_t gap, float time, float delay) override;
    // Forgets the turns that ran out, as after a play or a pass.
    void SetCount() { nAutoCnt = kPatience; }
    void clear() override;

protected:
    void Build() override;
    void SayLate() override;
    std::string ExitSign() const override;
    std::string ReadyMark() const override;
    std::string PassMark() const override;
    void OnTimeOver() override;

private:
    static constexpr int kPatience = 2;
    Routine GapRolling(int64_t from, int64_t to, float time, float delay);
    void ShowGap(int64_t gap);
    void BuildName();
    void ViewName();
    void ShowName();
    void ViewHistory();

    Ref<Sprite> gain_;  // marks the amount beside it as a gain, because it could be taken for the player's balance
    int64_t GapMoney = 0;
    bool bClickName = false;  // a finger lies on the name
    int nAutoCnt = kPatience;
    Running gapCrt;
};
