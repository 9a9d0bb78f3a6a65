#pragma once
#include "games/tienlen_solo/names.h"

// The own turn ran out twice in a row: nobody is there.
struct NobodyPlays {};

// A place at the table for two. Where others show their name, the own one shows what it has won or lost since it came,
// once there is anything to tell, and the name again while a finger lies on it.
class Player_02 : public CardPlayer, public PlayersOf<Player_02> {
public:
    using CardPlayer::CardPlayer;

    int passCnt = 0;  // passes since the last play

    void TakeSeat(const SeatedPlayer& player) override;
    void SetGapMoney(int64_t gap, float time, float delay) override;
    // He plays or passes: he is there.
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

    Ref<Sprite> gain_;  // tells that the sum beside it is one, and no balance
    int64_t GapMoney = 0;
    bool bClickName = false;  // the name is on show
    int nAutoCnt = kPatience;
    Running gapCrt;
};
