#pragma once
#include <optional>

#include "engine/device/audio.h"
#include "engine/motion/particles.h"
#include "games/table/gala.h"
#include "games/table/jackpot/gold_digits.h"
#include "games/table/room/packet_handlers.h"
#include "games/table/tournament/rebuy_panel.h"
#include "protocol/room/tournament.h"
#include "protocol/wire/wire.h"

class TableSeat;

// The table belongs to a tournament, which may not have begun yet.
struct TournamentBegun {};

// Registers a handler for a tournament message. All servers with tournaments send the same fields, under numbers of
// their own.
template <template <int> class Message, class Part>
void HearTournament(PacketHandlers& handlers, Part* part, void (Part::*take)(const Message<38>&)) {
    for (const int id :
         {static_cast<int>(Message<36>::id), static_cast<int>(Message<37>::id), static_cast<int>(Message<38>::id)})
        handlers[id] = [=](ByteBuffer& body) { (part->*take)(Parse<Message<38>>(body)); };
}

// Adds a tournament to its table: the countdown, the rounds with their antes, new buy-ins, and the winner. The server
// controls it.
class DeathMatch : public View {
public:
    static inline Ref<DeathMatch> Instance;
    explicit DeathMatch(PacketHandlers& handlers);

    // Fades the music out. The next DMRoomInfo starts it again.
    void DeathMatchGameEnd();

    void DMRoomInfo(const R_DMROOMINFO<38>& info);
    void DMReady(const R_DMREADY<38>& ready);
    void DMDealerSelect(const R_DMSUNSELECTION<38>& dealer);
    void DMRound(const R_DMROUND<38>& round);
    void DMReBuyIn(const R_DMREBUYIN<38>& offer);
    void DMReBuyInTurn(const R_DMREBUYINTURN<38>& turn);
    void DMReBuyInDone(const R_DMREBUYINDONE<38>& done);
    void DMGiveUp(const R_DMGIVEUPBUYIN<38>& giveUp);
    void DMResultInfo(const R_DMRESULTINFO<38>& result);
    void DMWinner(const R_DMWINNER<38>& winner);

    // Returns how many coins stand for a sum. `times` is the sum in antes, or at hold'em in hundreds of antes.
    static int CoinCount(int64_t times);

    void OnStart() override;
    void OnFrame() override;

protected:
    void Build() override;

    // Returns where the ante and the round are shown.
    virtual Vec2 TitlePlace() const { return {-536, 328}; }
    // Returns the width of the round's name, which ends where the ante above it ends.
    virtual float RoundWidth() const { return kRoundWidth; }
    // Whether the tournament's name is visible while hands are played.
    virtual bool KeepsName() const { return true; }
    // Returns where the coins come from when the server has accepted a player's new buy-in, or nothing if none fly
    // then.
    virtual std::optional<Vec3> BuyInFrom() const { return object->Position(); }
    // Returns the seat with that number, even if its player is out. May be null.
    virtual TableSeat* SeatOf(int serial) = 0;
    virtual void SetStep(int step) = 0;
    virtual void SetDealer(int serial) = 0;
    virtual void RunClock(TableSeat& seat, float seconds) = 0;  // 0 seconds stop the clock
    virtual void PutOut(TableSeat& seat) = 0;
    virtual void RoundBegins() {}
    virtual std::string WaitingText(const R_DMREADY<38>& ready) const { return ready.szMSG; }

    static constexpr float kRoundWidth = 188;

private:
    static constexpr int kLastRound = 5;
    // Money at the seat of a player who is out.
    struct GivenUp {
        Ref<Panel> pad;
        Ref<Label> label;
        int64_t money = 0;
        bool leaves = false;  // the money was sent to the winners
        Running rolling = {};
    };

    void SetRound(int round);
    void BuildWaiting();
    void BuildRound();
    void BuildWinner();
    void PutTitle(bool inPlay);
    void ShowCount(bool on);
    void StartDMTime();
    void EndCount();
    void SetNotice(const std::string& text);
    Routine Count(float delay);
    Routine RollAnte(int64_t from, int64_t to);
    Routine ShowRound(int round);
    Routine Win(R_DMWINNER<38> winner);
    GivenUp& GiveUpOf(int serial, int64_t money);
    Routine CollectGiveUp(GivenUp left, float time);
    Routine RollGiveUp(Ref<Label> label, int64_t from, int64_t to, float wait);
    Routine PayLater(Ref<TableSeat> seat, int64_t money, float wait, float time);
    Routine Shine(Ref<TableSeat> winner);
    bool FlyWinnings(int from, int to, float time);
    int CoinsFor(int64_t money) const;
    void PlayMusic();
    Routine FadeMusic();

    FIELD(Object, m_sprDMReadyBG);
    FIELD(Label, m_lbDMReady);
    FIELD(Object, m_sprDMCover);
    std::array<Ref<Sprite>, 2> digits_;  // tens and ones
    FIELD(Object, cloth_);
    FIELD(Sprite, m_sprDMTitle);
    FIELD(Object, m_objDMAnti);
    FIELD(Label, m_lbDMAnti);
    FIELD(Particles, m_particleAnti);
    FIELD(Panel, m_objRoundAni);
    FIELD(Sprite, m_lbDMRound);
    FIELD(Sprite, m_sprRoundNum);
    FIELD(Panel, m_aniDMWinner);
    Ref<Gala> champion_;
    Ref<GoldDigits> prize_;
    Ref<Panel_DMBuyIn> rebuy_;
    Ref<AudioSource> music_;
    std::map<int, GivenUp> givenUp_;  // by the server's number of the seat
    bool _bStartDM = false, _bStartDMBG = false;
    // Seconds left of the countdown that runs (below 0 for none), and length of the one announced last.
    float _fDMStartCheckTime = -1, remaining_ = 0;
    std::string _strSPName;
    int64_t _nAntMoney = 0, m_lBuyIn = 0, m_lGiveUpTotalMoney = 0;
    int round_ = 0;
    Running beckoning_, counting_, ante_, roundShow_, winning_, fading_;
};
