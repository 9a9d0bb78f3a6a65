#pragma once
#include "games/susun/cards/card_manager.h"
#include "games/susun/seats/hand_label.h"
#include "games/susun/seats/maubinh.h"
#include "games/susun/seats/money.h"
#include "games/table/seat/winnings_seat.h"
#include "protocol/room/seats.h"

// A seat at the table: seat 0 is at the bottom, the others stand at the left, from top to bottom. It also shows marks
// at the cards, like the line that is compared or a foul.
class Player_05 : public WinningsSeat {
public:
    explicit Player_05(int pos);

    static inline std::array<Ref<Player_05>, Places_05::kSeats> players;
    // Returns the place on the screen, 0 to 3, of the seat with this number at the server; -1 if there is none.
    static int FindIdxBySerial(int serial);
    static Player_05* FindBySerial(int serial);

    int Pos() const { return _nPos; }
    bool IsMe() const override { return _nPos == 0; }
    bool Plays() const override { return IsPlay; }

    bool IsPlay = false, IsFailed = false;
    bool m_bMaubinh = false;  // this player has shown a special hand of all thirteen cards

    Ref<NumSet_05> total;  // the money that the hand brings
    Ref<HandLabel_05> label;

    void TakeSeat(const SeatedPlayer& player) override;
    void PlayerStateSetting(int state) override;
    void PlayerOut() override;
    void RunClock(float seconds) { seconds > 0 ? clock_->Run(seconds) : clock_->Stop(); }
    // Takes over the server's balance. The number shown counts to it once `wait` is over.
    void UserMoneySet(const stUSERMONEY& money, TimeContainer wait, float RollingTime);
    Vec3 MoneyPos() const { return lbMoney->object->Position(); }

    // Shows or hides the sign that this player's arrangement is confirmed.
    void ShowSetOK(bool on);
    // Highlights the line that is being compared, 1 to 3; 0 for none.
    void ShowLine(int part);
    void DimLine(int part, GroupTimers timer, float wait, float time);
    void UserBingLung();
    void RoundWinUser(GroupTimers timer, float WaitTime, bool loop);
    void GameWinUser(float WaitTime);
    void AllKillEffCreat(int multi, const std::string& by);
    void AllKillEffAplahClear(float wait, float AlphaTime) { Start(FadeScoop(wait, AlphaTime)); }
    void PartnerMaubinEffCreat();
    void MaubinEffAplahClear() { maubinh_->FadeOut(); }
    // Shows a blinking sign that this player has something to say. It disappears by itself.
    void ChatMarkOn();
    void ChatMarkOff();
    // Clears the marks, amounts and flags of one hand.
    void Clear();
    std::vector<Ref<Object>> Cards() const;

protected:
    void Build() override;

private:
    void BuildMarks();
    void AllkillDealy();
    Routine Sparkle(Ref<Particles> stars, TimeContainer wait, int resultNum);
    Routine FadeScoop(float wait, float time);
    Routine Dim(int part, GroupTimers timer, float wait, float time);
    Routine Roll(stUSERMONEY money, TimeContainer wait, float time);
    Sprite* Mark(Vec2 at, const char* sprite);

    const int _nPos;
    FIELD(Sprite, m_sprXepxongImg);
    FIELD(Sprite, m_PlayerBingLungMarkImg);
    FIELD(Sprite, m_sprAllKillImg);
    FIELD(Sprite, m_sprAllKillMult);
    FIELD(Label, lbScoopedBy);
    std::array<Ref<Sprite>, kLines> m_sprOverCard;
    FIELD(Particles, WinUserParticle);
    FIELD(Particles, GameWinUserParticle);
    Ref<PartnerMaubinhAnimaition_05> maubinh_;
    FIELD(Sprite, sprChatMark);
    Running balance_, lighting_, chatMarkAlphaCrt;
};
