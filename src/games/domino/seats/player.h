#pragma once
#include "games/domino/hand/places.h"
#include "games/domino/seats/digits.h"
#include "games/domino/table_state.h"
#include "games/table/seat/winnings_seat.h"

// A seat at the table. Seat 0 is at the bottom, then come the right, the top and the left one. The player sits on seat
// 0, unless they only watch.
class Player_37 : public WinningsSeat {
public:
    explicit Player_37(int seat);

    static inline std::array<Ref<Player_37>, SeatPlaces::kSeats> players;
    // Return nullptr or -1 if no seat has that number.
    static Player_37* FindBySerial(int serial);
    static int FindIdxBySerial(int serial);

    bool IsMe() const override { return Domino().IsOwn(seat_); }
    bool Plays() const override { return bPlaying; }
    int Seat() const { return seat_; }

    bool bPlaying = false;
    Ref<NumSet_37> score;  // the points for the bones left in this player's hand

    void TakeSeat(const SeatedPlayer& player) override;
    void PlayerStateSetting(int state) override;
    void PlayerOut() override;
    // Hides this player's name and money before a tournament, or shows them again. `true` also blocks the chat.
    void SetDeathMatch(bool enable);
    // Makes the balance shown at this seat count up or down to a new amount.
    void UserMoneySet(int64_t money, float time = 1);

    // Marks the seat and runs its clock for that many seconds; 0 ends both.
    void SunTimer(float seconds);
    void SunPlayerEffect(float time) { clock_->Blink(time / 3, 3); }
    void TurnPassOn();
    void TurnPassOff();
    void ShowBoneNotice(bool on) { m_sprBoneNotice->object->SetActive(on); }

    // Shows the mission's heart with its multiplier; below 2 there is none. GameMissionMove lets the heart fly in
    // first.
    void SetHeart(int multi);
    void GameMissionMove(Vec3 from, int multi, float wait, float time) {
        heartMoving_ = Start(TakeHeart(from, multi, wait, time));
    }
    void HideHeart(float time);
    Vec3 HeartPos() const { return heart_->object->Position(); }
    // Flies the winner's heart to this losing player. To show the multiplier afterwards, call MissionEffON.
    Routine cr_MissionMove(Vec3 from, int multi, float time);
    Routine MissionEffON(int multi, TimeContainer time);

    void RoundWinUser(float seconds);
    void WinAniStart();
    // Shows that this player wins with bones left, because nobody could lay one any more.
    void ShowBlocked() { Start(ShowWords(blocked_, 4)); }
    // Clears the results; with `all` also the clock and the marks of the hand.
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
    FIELD(Sprite, m_sprDMEnter);  // the spinner on the cover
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
