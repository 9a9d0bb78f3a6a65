#pragma once
#include "games/table/jackpot/dragon_show.h"
#include "games/table/seat/seats.h"
#include "games/table/table_events.h"

// How tables differ.
struct JackpotRules {
    bool travels = true;        // else it opens where it is, takes what was won to the middle, and the game pays it
    int64_t silverBelow = 100;  // the digits of what was won
    bool withResult = false;    // what is won is not the player's money yet, but a part of the hand's result
    std::optional<float> countTime = {};  // of the amount at a new holder; else as long as his marker flies
};

// The table's jackpot: a plate with its amount and who holds it, and the shows when it opens, moves and is won. Seats
// are named by the server's numbers; 255 is the middle of the table. Seconds, and silver.
class JackpotPlate : public View {
public:
    static inline Ref<JackpotPlate> Instance;
    // The icon with the jackpot's balloon, and the plate beside it.
    explicit JackpotPlate(Vec2 icon = {236, 306}, Vec2 plate = {344, 291}, JackpotRules rules = {})
        : icon_(icon), home_(plate), rules_(rules) {}

    // A new hand has begun: the icon speaks again.
    void SpeakAgain() { m_bJackPotClear = false; }
    // What the icon says when it is asked.
    void SetJackpotPreview(const std::string& msg) { _ResultMsg = msg; }
    // The same with a show: the plate comes without an amount, and the icon says it by itself.
    void SetJackpotPreview(float aniTime, const std::string& msg);
    // The dragon dances so many rounds, and leaves the plate behind.
    void _AniJackpot(int rounds);
    // Whatever is shown ends at once; the icon stays.
    void JackPotAllClear();
    // Whoever held it is gone, the amount stays.
    void WinnerOutClear() { SetJackpotToDefault(); }
    void AlphaRoop(Ref<Sprite> sprite);
    void _MiniRollingPos(int64_t money);
    // With what somebody won or lost the pad does not count but fades in.
    void ShowChange(int64_t money, float wait, float seconds);
    // Ends when the plate counts the new amount; nothing to wait for where it is the old one.
    Running StartJackpotPos(float moveTime, int to, int64_t money);
    void SetJackpotOpen(float aniTime, int64_t money, const std::string& msg, float moveTime, int to);
    // With `system` it is only shown: the money comes to the seat on its own way. `balance` is the winner's money as it
    // is afterwards, where the server tells it.
    void SetResultJackpot(float aniTime, int64_t money, float moveTime, float rollTime, int seat, bool system,
                          std::optional<int64_t> balance = {});

protected:
    struct Won {
        float aniTime, moveTime, rollTime;
        int64_t money;
        std::string id;  // whoever sits there when it lands may be somebody else
        bool system;
        std::optional<int64_t> balance;
    };
    void Build() override;

    // These begin when the show before them is over: nothing that was won gets lost.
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
    int holder_ = kNoSeat;  // as the server told it last, also while a show still runs

private:
    void BuildIcon();
    void BuildPad();
    void OnSeatEmptied(const SeatEmptied& seat);
    void JackpotProfileChange(Ref<TableSeat> seat);
    void Sparkle() { Particle_PhoChange->Play(); }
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
    bool m_bJackPotClear = false;  // it was won, and no other one has opened yet
    Running counting_, showing_, JackpotCor;
};
