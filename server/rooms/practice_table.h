#pragma once
#include <asio/awaitable.hpp>
#include <asio/steady_timer.hpp>
#include <random>

#include "engine/base/clock.h"
#include "protocol/room/seats.h"
#include "protocol/room/session.h"
#include "protocol/room/social.h"
#include "server/main/words.h"

// A table of a room server, for one player and practice opponents.
class PracticeTable : public std::enable_shared_from_this<PracticeTable> {
public:
    virtual ~PracticeTable() = default;
    // Called when the player comes in or comes back.
    virtual void LetIn(Connection& client) = 0;
    virtual void Receive(int id, ByteBuffer& body) = 0;
    // Stops the table until the player comes back.
    virtual void Dropped() = 0;
    // Whether the player still belongs to this table, even without a connection.
    virtual bool IsHis() const = 0;
    virtual bool IsConnected() const = 0;
    virtual std::string Game() const = 0;
    // The tournament that the player joined at the main server and is still in at this table, or null.
    virtual const Tournament* CurrentTournament() const { return nullptr; }
    // Takes the player away from this table for good, and stops it.
    virtual void Leave() = 0;
};

// What the games share: opponents, chat, profiles, jackpots, leaving and coming back. `Course` plays the game. It is a
// routine that continues from the game's current state, so that it can be stopped and started again.
template <int Server>
class PracticeTableOf : public PracticeTable {
public:
    PracticeTableOf(PracticeServer& server, Player& player, const S_CONNECT_INFO<Server>& info, int seats);

    void LetIn(Connection& client) override;
    void Receive(int id, ByteBuffer& body) override;
    void Dropped() override;
    bool IsHis() const override { return !gone_; }
    bool IsConnected() const override { return client_ != nullptr; }
    std::string Game() const override { return Server == 97 ? "39" : std::to_string(Server); }
    void Leave() override;

protected:
    struct Person {
        std::string id;
        int sex = 0, level = 0;
        int64_t money = 0;
        int likes = 0;
        int64_t gap = 0;   // won or lost since joining the table; not counted at hold'em and domino
        std::string left;  // id of the player who has just left this seat, until a newcomer takes it
    };
    using Clock = std::chrono::steady_clock;

    virtual asio::awaitable<void> Course() = 0;
    virtual bool InHand() const = 0;
    // Whether the player may leave at once. If not, leaving is only booked.
    virtual bool MayGo() const { return !InHand(); }
    virtual void SendState() = 0;  // sends the game's state to a player who comes in
    // Whether the client hides who sits there, as before a tournament begins.
    virtual bool IsHidden(int /*seat*/) const { return false; }
    // A player's money at the table. At hold'em, the current hand hasn't changed it yet.
    virtual int64_t Purse(int seat) const { return people_[seat].money; }
    // Returns the address for the help button: the news page, unless the game has a page of rules.
    virtual std::string Guide() const { return server_.WebAddress("/news.html"); }
    // The client's number of a seat.
    virtual int Serial(int seat) const { return seat; }

    // Sends a message to the player. The wish "drop at 20" closes the connection after a message with step 20.
    template <class Message>
    void Send(const Message& message) {
        if (!client_) return;
        client_->Send(message);
        if constexpr (requires { message.nSTEP.value; })
            if (server_.Granted("drop at " + std::to_string(message.nSTEP))) Drop();
    }
    void Say(const std::string& text, const std::string& name = "") {
        Send(R_GAMEMESSAGE<Server>{.szMSG = Translated(player_, text, name), .nTYPE = 1, .nCLOSESEC = 3});
    }
    virtual CHAIR<Server> ChairOf(int seat) const;
    virtual void SendChairs();
    USERSTATE StateOf(int seat) const;
    stUSER_BASE User(int seat) const;
    int Seats() const { return static_cast<int>(people_.size()); }
    // Whether nobody sits there and no newcomer is on the way.
    bool IsFree(int seat) const { return people_[seat].id.empty() && people_[seat].left.empty(); }
    // Called between two hands: now and then another player gets up, if that is allowed, and a newcomer takes the seat.
    asio::awaitable<void> ChangeGuests(bool mayLeave = true);
    // The practice opponent at this place of the room, with `money`.
    Person Other(int place, int64_t money) const;
    // Gives new money to everybody who can't pay the ante, the player included.
    void HelpOut();
    // Records a hand that brought the player `won`, adds to the piggy bank, and announces a new level.
    void Played(int64_t won);
    // Records the player's current hand, if it counts. Called when it ends, or when the player leaves before that.
    virtual void CountOwnHand();
    // Whether the current hand counts for the player. A fold doesn't change that.
    virtual bool CountsHand() const { return InHand(); }
    // Adds to the player's balance what they have gained or lost here since the last call. Doesn't replace the balance,
    // because a mini game may have changed it meanwhile.
    void SettleUp();
    // Called between two hands: the player leaves if that was booked, otherwise everybody who can't pay the ante gets
    // money. Returns whether the player left.
    bool LeaveOrHelpOut();
    // Settles up between two hands, then calls `LeaveOrHelpOut`. Returns whether the player left or moves to another
    // room.
    bool PauseBetweenHands();

    // The winner of a hand holds the jackpot, and gets it by winning the next hand, too. Then a new jackpot fills up
    // from hand to hand until it opens.
    virtual bool HasJackpot() const { return server_.options.jackpots; }
    int64_t Jackpot() const { return jackpot_ * ante_ / 2; }
    // Pays the jackpot out. Returns how many milliseconds the client shows it.
    virtual int PayJackpot(int winner) = 0;
    // Records who won the hand, and pays, moves or fills the jackpot. Called after a hand's result was shown; only the
    // first call for a hand counts. Of several winners, the one who holds the jackpot counts, or else the first.
    // Returns how many milliseconds the client shows the jackpot.
    int HandWon(const std::vector<int>& winners);
    int HandWon(int winner) { return HandWon(std::vector{winner}); }
    // Called before each deal: announces a jackpot that is nearly full, or opens a full one.
    asio::awaitable<void> ShowJackpot();
    // Sends the jackpot's current state to a player who comes in, before the cards.
    void SendJackpot();
    // Called when the player leaves a seat, which then neither holds the jackpot nor counts as the last winner.
    void ForgetWinner(int seat);

    // Called for each of the player's turns, at tables where being away costs the seat. Returns whether too many turns
    // in a row were missed, so that the seat is lost now.
    bool LosesSeat(bool missed) { return (missed_ = missed ? missed_ + 1 : 0) == kMostMissed; }
    // Called when the player has left the seat: shows a message if that was for being away.
    void TellIfAway();

    // Waits as long as `Hurried(ms)` says.
    asio::awaitable<void> Pause(int ms);
    // Waits until `Wake` is called, at the latest until `until`.
    asio::awaitable<void> Await(Clock::time_point until);
    void Wake() {
        if (run_) run_->timer.cancel();
    }

    PracticeServer& server_;
    Player& player_;
    std::vector<Person> people_;  // by seat
    int ownSeat_ = 0;
    int64_t settled_ = 0;  // the player's money here that is already part of the balance
    const int64_t ante_;
    const int rule_;
    std::mt19937 random_;
    int jackpot_ = 100;    // percent of a full one, which is 50 antes
    int jackpotAt_ = -1;   // the seat that holds it; -1 for nobody
    int lastWinner_ = -1;  // the seat that won the last hand; -1 for nobody

    static constexpr int kMostMissed = 2;
    int missed_ = 0;  // turns or hands in a row that the player missed

    virtual void EnterRoom();
    void Start();
    void Stop();

    const int places_;  // the number of seats that the room began with
    int room_;
    bool leaving_ = false, gone_ = false;

private:
    // One run of `Course`.
    struct Run {
        asio::steady_timer timer;
        bool over = false;
    };

    void SendJackpotPreview();
    void SendOpenJackpot(bool shows);
    int MoveJackpot(int seat);

    void Drop();
    void LetGuestGo();
    Person Newcomer();
    void Later(int ms, std::function<void()> what);
    void Answer(const S_REQ_CHAT<Server>& chat);
    void ShowProfile(const std::string& id);
    PHOTO_INFO<Server> PhotoInfo(const Person& person) const;
    Person* Find(const std::string& id);

    Connection* client_ = nullptr;
    std::shared_ptr<Run> run_;
    bool jackpotOpen_ = true;
    bool handWon_ = false;  // whether `HandWon` was already called for this hand
};
