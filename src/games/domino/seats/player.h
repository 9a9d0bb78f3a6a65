#pragma once
#include "games/domino/hand/places.h"
#include "games/domino/seats/digits.h"
#include "games/domino/table_state.h"
#include "games/table/seat/winnings_seat.h"

// A player's place at the table: his turn, a pass, the last bone, the mission's heart and what the hand brought. Seat 0
// is the own one at the bottom, then come the right, the top and the left one.
class Player_37 : public WinningsSeat {
public:
    explicit Player_37(int seat);

    static inline std::array<Ref<Player_37>, SeatPlaces::kSeats> players;
    // None or -1 where nobody is meant.
    static Player_37* FindBySerial(int serial);
    static int FindIdxBySerial(int serial);

    bool IsMe() const override { return Domino().IsOwn(seat_); }
    bool Plays() const override { return bPlaying; }
    int Seat() const { return seat_; }

    bool bPlaying = false;
    Ref<NumSet_37> score;  // the points of his bones

    void TakeSeat(const SeatedPlayer& player) override;
    void PlayerStateSetting(int state) override;
    void PlayerOut() override;
    // He waits for the tournament's next round, and nobody sees his name and money.
    void SetDeathMatch(bool enable);
    // Rolls his money to what the server says it is now.
    void UserMoneySet(int64_t money, float time = 1);

    // His turn for so many seconds; 0 ends it.
    void SunTimer(float seconds);
    void SunPlayerEffect(float time) { clock_->Blink(time / 3, 3); }
    void TurnPassOn();
    void TurnPassOff();
    void ShowBoneNotice(bool on) { m_sprBoneNotice->object->SetActive(on); }

    // The mission's heart; below 2 there is none. It may come flying from the chain.
    void SetHeart(int multi);
    void GameMissionMove(Vec3 from, int multi, float wait, float time) {
        heartMoving_ = Start(TakeHeart(from, multi, wait, time));
    }
    void HideHeart(float time);
    Vec3 HeartPos() const { return heart_->object->Position(); }
    // The winner's heart comes to this loser, and then stands over his points as what multiplies them.
    Routine cr_MissionMove(Vec3 from, int multi, float time);
    Routine MissionEffON(int multi, TimeContainer time);

    void RoundWinUser(float seconds);
    void WinAniStart();
    // He wins with bones left: nobody could lay one any more.
    void ShowBlocked() { Start(ShowWords(blocked_, 4)); }
    // Results go; with `all` everything else of the hand, too.
    void Clear(bool all);

protected:
    void Build() override;
    void OnStart() override;

private:
    void BuildMarks();
    Routine ShowWords(Ref<Label> words, float time);
    void ShowHeart(int multi);
    Routine TakeHeart(Vec3 from, int multi, float wait, float time);
    Routine FlyHeart(Vec3 from, Vec3 to, int multi, TimeContainer time);

    const int seat_;
    FIELD(Object, m_sprDMCover);
    FIELD(Sprite, m_sprDMEnter);  // turns on it
    FIELD(Figure, m_SkeletonPass);
    FIELD(Sprite, m_sprBoneNotice);
    FIELD(Sprite, heart_);
    FIELD(Sprite, flyingHeart_);
    FIELD(Sprite, MultEffect);
    FIELD(Label, m_DominoAni);
    Ref<Label> blocked_;
    FIELD(Particles, WinUserParticle);
    Running passing_, heartMoving_, waiting_;
};
