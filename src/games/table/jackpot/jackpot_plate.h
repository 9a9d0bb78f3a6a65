#pragma once
#include "games/table/jackpot/dragon_show.h"
#include "games/table/seat/seats.h"
#include "games/table/table_events.h"

// How the jackpots of the tables differ.
struct JackpotRules {
    // Whether the plate flies to the winner's money. If not, the game has to show the winner's new money itself.
    bool travels = true;
    int64_t silverBelow = 100;  // smaller wins have silver digits
    // A win only counts towards the result of the hand, and does not go to the winner's money yet.
    bool withResult = false;
    // Seconds in which the amount counts up at a new holder; by default as long as the marker flies.
    std::optional<float> countTime = {};
};

// The table's jackpot: a plate with its amount and its holder, and the shows when it opens, moves and is won. Seats
// have the server's numbers; kNoSeat stands for nobody. Times are in seconds, amounts in silver.
class JackpotPlate : public View {
public:
    static inline Ref<JackpotPlate> Instance;
    // `icon` is the place of the icon, `plate` that of the plate beside it.
    explicit JackpotPlate(Vec2 icon = {236, 306}, Vec2 plate = {344, 291}, JackpotRules rules = {})
        : icon_(icon), home_(plate), rules_(rules) {}

    // Lets the icon speak again, because a new hand has begun.
    void SpeakAgain() { m_bJackPotClear = false; }
    // Sets what the icon says when it is pressed.
    void SetJackpotPreview(const std::string& msg) { _ResultMsg = msg; }
    // Also shows the plate, without an amount. Unless `aniTime` is 0, the icon says the text by itself.
    void SetJackpotPreview(float aniTime, const std::string& msg);
    // Lets the dragon dance so many rounds, and shows the plate afterwards.
    void _AniJackpot(int rounds);
    // Ends the show that was started last, and hides the dragon and the plate.
    void JackPotAllClear();
    // Removes the holder's photo and name, because the holder has left. The amount stays.
    void WinnerOutClear() { SetJackpotToDefault(); }
    void AlphaRoop(Ref<Sprite> sprite);
    void _MiniRollingPos(int64_t money);
    // Shows on the plate what a player won or lost: it fades in instead of counting up.
    void ShowChange(int64_t money, float wait, float seconds);
    // Moves the jackpot to seat `to`. Returns the counting of the new amount, or nothing to wait for if the amount is
    // the same.
    Running StartJackpotPos(float moveTime, int to, int64_t money);
    void SetJackpotOpen(float aniTime, int64_t money, const std::string& msg, float moveTime, int to);
    // Shows that a seat has won the jackpot. With `system` the table's own jackpot stays, and the caller has to show
    // the winner's new money itself. `balance` is the winner's money afterwards, if the server sends it.
    void SetResultJackpot(float aniTime, int64_t money, float moveTime, float rollTime, int seat, bool system,
                          std::optional<int64_t> balance = {});

protected:
    struct Won {
        float aniTime, moveTime, rollTime;
        int64_t money;
        std::string id;  // the winner's id, because another player may have taken the seat when the money lands
        bool system;
        std::optional<int64_t> balance;
    };
    void Build() override;

    // `before` is the show that has to end first.
    virtual Routine Open(Running before, float aniTime, float moveTime);
    virtual Routine Win(Running before, Won won);

    void ShowPad(bool on);
    void SetJackpotToDefault();
    bool BringTo(int serial, float moveTime);
    Running NumberSet(float showTime, float countTime);
    Routine Travel(Vec3 from, Vec3 bend, Vec3 to, float moveTime, float fadeTime, bool appears);

    FIELD(Sprite, sprSmailJac);
    FIELD(Sprite, sprSmailJacMoney);
    Ref<Object> StartSmallPos;
    Ref<DragonShow> dragon_;
    int64_t StMoney = 0;
    int holder_ = kNoSeat;  // seat of the holder that the server named last

private:
    void BuildIcon();
    void BuildPad();
    void OnSeatEmptied(const SeatEmptied& seat);
    void JackpotProfileChange(Ref<TableSeat> seat);
    void Sparkle() { Particle_PhoChange->Play(); }
    void Speak();
    void _SmailJacShowPress();
    void _SmailJacShowRelease();
    Routine _SmailJacOpen(float aniTime);
    Routine DanceAlone(int rounds);
    Routine CountUp(float showTime, float countTime);
    Routine FadeIn(int64_t money, float wait, float seconds);
    Routine PayOut(Won won);

    const Vec2 icon_, home_;
    const JackpotRules rules_;
    Ref<ItemGameChatBalloon> balloon_;
    FIELD(Panel, pMove);
    FIELD(Sprite, sprJackMoneypad);
    FIELD(Label, lbJackpotMoney);
    FIELD(Label, m_lbPlayerJackpotID);
    FIELD(Picture, JackpotProfile);
    FIELD(Particles, Particle_PhoChange);

    std::string _ResultMsg;
    // Whether the jackpot was won. A press on the icon then shows nothing.
    bool m_bJackPotClear = false;
    Running counting_, showing_, JackpotCor;
};
