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

// The part of a table that is the same for all games: opponents, chat, profiles, jackpots, leaving and coming back.
// `Course` plays the game. It is a routine that continues from the game's current state, so that it can be stopped and
// started again.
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
        int64_t gap = 0;   // won or lost since joining the table; some games don't count it
        std::string left;  // id of the player who sat here, while a newcomer is on the way
    };
    using Clock = std::chrono::steady_clock;

    virtual asio::awaitable<void> Course() = 0;
    virtual bool InHand() const = 0;
    // Whether the player may leave at once. If not, leaving is only booked.
    virtual bool MayGo() const { return !InHand(); }
    virtual void SendState() = 0;  // sends the game's state to a player who comes in
    // Whether the client hides who sits there, for example before a tournament begins.
    virtual bool IsHidden(int /*seat*/) const { return false; }
    // A player's money at the table. It may not include the current hand yet.
    virtual int64_t Purse(int seat) const { return people_[seat].money; }
    // Returns the address for the help button.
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
    // Called between two hands: now and then, a newcomer replaces another player.
    asio::awaitable<void> ChangeGuests(bool mayLeave = true);
    // The practice opponent at this place of the room, with `money`.
    Person Other(int place, int64_t money) const;
    // Gives new money to everybody who can't pay the ante, the player included.
    void HelpOut();
    // Records a hand that brought the player `won`, adds to the piggy bank, and announces a new level.
    void Played(int64_t won);
    // Records the player's current hand, if it counts.
    virtual void CountOwnHand();
    // Whether the current hand counts in the player's record.
    virtual bool CountsHand() const { return InHand(); }
    // Adds what the player has newly gained or lost here to the balance. The balance is not overwritten, because the
    // mini games change it, too.
    void SettleUp();
    // Lets the player leave if that was booked, otherwise calls `HelpOut`. Returns whether the player left.
    bool LeaveOrHelpOut();
    // Settles up between two hands, then calls `LeaveOrHelpOut`. Returns whether the player left or moves to another
    // room.
    bool PauseBetweenHands();

    // A player who wins two hands in a row gets the open jackpot. A new one then fills up from hand to hand.
    virtual bool HasJackpot() const { return server_.options.jackpots; }
    int64_t Jackpot() const { return 2 * jackpot_ * ante_; }
    // Returns how many milliseconds to pause afterwards.
    virtual int PayJackpot(int winner) = 0;
    // Records who won the hand, and pays, moves or fills the jackpot. Only the first call for a hand counts. Returns
    // how many milliseconds to pause afterwards.
    int HandWon(const std::vector<int>& winners);
    int HandWon(int winner) { return HandWon(std::vector{winner}); }
    // Call this before each deal. It announces a jackpot that is nearly full, and opens a full one.
    asio::awaitable<void> ShowJackpot();
    // Sends the jackpot's state to a player who comes in.
    void SendJackpot();
    // Call this when the player leaves a seat, because it may hold the jackpot.
    void ForgetWinner(int seat);

    // At tables where being away costs the seat, call this for each of the player's turns. Returns whether the seat is
    // lost now.
    bool LosesSeat(bool missed) { return (missed_ = missed ? missed_ + 1 : 0) == kMostMissed; }
    // Shows a message if the player has lost the seat for being away.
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
    static constexpr int kNewJackpot = 75;
    // Percent of a full one, which is 200 antes. A copy of `random_` chooses the first, so that a seed keeps its deals.
    int jackpot_ = kNewJackpot + static_cast<int>(std::mt19937(random_)() % 20);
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
    bool jackpotOpen_ = false;
    bool handWon_ = false;  // whether `HandWon` was already called for this hand
};
