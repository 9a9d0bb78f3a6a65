#pragma once
#include <asio/awaitable.hpp>
#include <asio/steady_timer.hpp>
#include <random>

#include "engine/base/clock.h"
#include "protocol/room/seats.h"
#include "protocol/room/session.h"
#include "protocol/room/social.h"
#include "server/main/words.h"

// A table of a room server, at which one person sits.
class PracticeTable : public std::enable_shared_from_this<PracticeTable> {
public:
    virtual ~PracticeTable() = default;
    // The player comes in, or comes back.
    virtual void LetIn(Connection& client) = 0;
    virtual void Receive(int id, ByteBuffer& body) = 0;
    // The connection ended.
    virtual void Dropped() = 0;
    // Whether the player still has his place here, and a connection to it.
    virtual bool IsHis() const = 0;
    virtual bool IsConnected() const = 0;
    virtual std::string Game() const = 0;
    // The cup in which he still has a part here; none otherwise.
    virtual const Tournament* CurrentTournament() const { return nullptr; }
    // He gives it up, and nothing goes on behind him.
    virtual void Leave() = 0;
};

// What the games have alike: the others at the table, talk, profiles, leaving and coming back. A game tells its course
// as a routine that goes on from wherever the game's state stands, so that it can be stopped and started again.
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
        int64_t gap = 0;   // won or lost since he came
        std::string left;  // whoever has just got up here, until a newcomer takes the seat
    };
    using Clock = std::chrono::steady_clock;

    virtual asio::awaitable<void> Course() = 0;
    virtual bool InHand() const = 0;
    // Otherwise he is let go when the hand is over.
    virtual bool MayGo() const { return !InHand(); }
    virtual void SendState() = 0;  // of the game, to who comes in
    // A tournament keeps to itself who sits there.
    virtual bool IsHidden(int /*seat*/) const { return false; }
    // What he has left, also within a hand.
    virtual int64_t Purse(int seat) const { return people_[seat].money; }
    // The address of the rules.
    virtual std::string Guide() const { return server_.WebAddress("/news.html"); }
    // The client's number of a seat.
    virtual int Serial(int seat) const { return seat; }

    // Closes the connection behind it when that was wished for with this message's step: "drop at 20".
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
    // Whether the player may sit down there.
    bool IsFree(int seat) const { return people_[seat].id.empty() && people_[seat].left.empty(); }
    // Called between two hands: now and then another player gets up, if that is allowed, and a newcomer takes the seat.
    asio::awaitable<void> ChangeGuests(bool mayLeave = true);
    // One of those who sit in this room.
    Person Other(int place, int64_t money) const;
    // Whoever cannot pay any more gets new gold.
    void HelpOut();
    // A hand of his is over, and has brought him so much.
    void Played(int64_t won);
    // It counts once: when it ends, or as soon as he goes from it.
    virtual void CountOwnHand();
    // Whether the hand that runs is one of his, even if he has folded.
    virtual bool CountsHand() const { return InHand(); }
    // What he has won or lost here goes to his purse, which a mini game may have changed meanwhile.
    void SettleUp();
    // Between two hands he leaves as he has booked, or whoever lost everything is helped out. Returns whether he left.
    bool LeaveOrHelpOut();
    // What there is to do between two hands. Returns whether the player left or moves.
    bool PauseBetweenHands();

    // The winner of a hand holds the jackpot, and is paid for winning the next hand, too. Then a new one fills up from
    // hand to hand until it opens.
    virtual bool HasJackpot() const { return server_.options.jackpots; }
    int64_t Jackpot() const { return jackpot_ * ante_ / 2; }
    // Each table pays in its own way. Returns how long the client shows it.
    virtual int PayJackpot(int winner) = 0;
    // To be called when a hand is over and its result was shown; only the first call for a hand counts. Of several who
    // share the pot the holder of the jackpot counts as the winner. Returns how long the client shows what follows.
    int HandWon(const std::vector<int>& winners);
    int HandWon(int winner) { return HandWon(std::vector{winner}); }
    // To be called before each deal.
    asio::awaitable<void> ShowJackpot();
    // For a player who comes in, before the cards.
    void SendJackpot();
    // To be called when somebody leaves a seat.
    void ForgetWinner(int seat);

    // Counts a turn of the player's at a table where being away costs the seat. Returns whether it is lost now.
    bool LosesSeat(bool missed) { return (missed_ = missed ? missed_ + 1 : 0) == kMostMissed; }
    // Called when the player has left the seat: a box says so if that was for being away.
    void TellIfAway();

    // For as long as the client shows something.
    asio::awaitable<void> Pause(int ms);
    // Until the player wants something, at most so long.
    asio::awaitable<void> Await(Clock::time_point until);
    void Wake() {
        if (run_) run_->timer.cancel();
    }

    PracticeServer& server_;
    Player& player_;
    std::vector<Person> people_;  // by seat
    int ownSeat_ = 0;
    int64_t settled_ = 0;  // of his money here, what his purse has
    const int64_t ante_;
    const int rule_;
    std::mt19937 random_;
    int jackpot_ = 100;    // percent of a full one, which is 50 antes
    int jackpotAt_ = -1;   // the seat that holds it; -1 for nobody
    int lastWinner_ = -1;  // the seat that won the last hand; -1 for nobody

    static constexpr int kMostMissed = 2;
    int missed_ = 0;  // turns or hands in a row that the player let go by

    virtual void EnterRoom();
    void Start();
    void Stop();

    const int places_;  // with which the room began
    int room_;
    bool leaving_ = false, gone_ = false;

private:
    // One run of the course.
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
    bool handWon_ = false;  // the jackpot has followed the winner of this hand
};
