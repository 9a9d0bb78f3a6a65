#pragma once
#include "app/social/chat/game_chat_balloon.h"
#include "engine/motion/particles.h"
#include "games/table/seat/emoticon_seat.h"
#include "games/table/seat/jackpot_mark.h"
#include "games/table/seat/outcome_plate.h"
#include "games/table/seat/seated_player.h"
#include "games/table/seat/turn_clock.h"

// A place at a table: who sits there with his photo, name and money, how he comes and goes, and what everybody can do
// to him. Each game adds what its hand leaves there.
class TableSeat : public EmoticonSeat {
public:
    // How a table's seats stand. Places are from the middle of the photo.
    struct Shape {
        Vec2 at;                  // on the screen
        Vec2 beyondEdge;          // where the player comes from, beside it
        float balloon = 76;       // from the photo's middle to his balloon
        float slide = 1.5f;       // seconds to come or go
        float emptyAlpha = 0.4f;  // of a pad where nobody sits
        Vec2 exitSign{0, 50};
        float late = 5;  // seconds left of a turn when its clock warns
        // Where the hand's outcome has room: unless set it stands below his money, or above the photo where the screen
        // ends.
        std::optional<Vec2> outcome = {};
        std::optional<Vec2> ownOutcome = {};  // the player's own, where that is another place
    };
    explicit TableSeat(const Shape& shape) : shape_(shape) {}

    int nSERIAL = -1, nSex = 0;  // the server's number of the seat; 1 for a woman
    std::string m_strPhotoname;
    int64_t l_Money = 0;

    Ref<ItemGameChatBalloon> m_ItemChat;
    FIELD(Label, lbMoney);

    // Empty where nobody sits.
    const std::string& szID() const { return const_cast<TableSeat*>(this)->Id(); }
    // He takes part in the hand.
    virtual bool Plays() const { return !szID().empty(); }

    virtual void TakeSeat(const SeatedPlayer& player);
    virtual void PlayerStateSetting(int state) = 0;
    // Slides the player in from beyond the edge of the table, or back there.
    void MoveUserPanel(bool bIngame);
    // He leaves once the hand is over, or stays after all.
    virtual void BookingOnOff(bool onoff);
    bool IsLeaving() const { return sprBooking->object->ActiveSelf(); }
    virtual void PlayerOut() { sprBooking->object->SetActive(false); }
    // He has reached a new level: a fountain of stars.
    void LevelUp();
    void UserInfoCall();

    // Counts his money from one amount to another; it ends on exactly that one.
    void MoneyEff(int64_t startMoney, int64_t endMoney, float time);
    // What the hand has brought him so far: the one amount at his place, until the next hand begins.
    void ShowOutcome(int64_t amount, const std::string& word = {}, float seconds = 0);
    void HideOutcome() { outcome_->Hide(); }
    // He has won the hand; his moment lasts that long. With an amount his outcome says it from then on; tables that
    // have told it already, or tell it later, give none. `cards` are what he won with.
    void Win(int64_t amount, float delay, float seconds, std::vector<Ref<Object>> cards = {});
    // What a jackpot brought, on top of the result of the hand.
    virtual void AddJackpotResult(int64_t /*addMoney*/, float /*time*/) {}
    // What he has once the jackpot has come to him.
    virtual int64_t MoneyWith(int64_t jackpot) const { return l_Money + jackpot; }

    // To another seat; numbers come from other players.
    void EffEmoticonOn(const TableSeat& target, int emoIdx);
    // The jackpot comes to this player: his picture flies to the plate. `near` is called half way, `there` at its end.
    void PlayerJackpot(float Movetime, Ref<Object> plate, Call near, Call there);
    // Where there is no plate, it stays with him until it is taken away again.
    void HoldJackpot(float time, int64_t money) { jackpot_->Stay(time, money); }
    void DropJackpot() { jackpot_->Hide(); }

protected:
    // The pad with the player, below what the game adds; the marks that all tables have, above it.
    void BuildPlayer();
    // The same where players choose among many seats: smaller, and nothing of it is seen while a seat is free. Returns
    // what is smaller.
    Object* BuildSmallPlayer();
    void BuildSigns();
    // Name and money take taps of their own.
    void AddNameTouch(Call onTap);
    void ShowMoney();
    virtual std::string& Id() { return id_; }
    virtual std::string ExitSign() const;  // its picture, in the player's language
    // When he books it, or takes it back.
    virtual bool ExitIsHeard() const { return IsMe(); }

    static constexpr int kSmallName = 25, kSmallMoney = 29;  // font sizes before that
    const Shape shape_;
    FIELD(Sprite, sprUserPad);
    FIELD(Sprite, sprUserPad_BG);  // while it is his turn
    FIELD(Object, movePanel);
    FIELD(Picture, texProfile);
    FIELD(Label, lbChatName);
    Ref<TurnClock> clock_;
    FIELD(Sprite, sprBooking);
    FIELD(Particles, ptcLevelUp);
    Ref<Collider> profileTouch_;
    Ref<Panel> player_;  // what is there only while somebody sits
    Running moneyChangeRoutine;

private:
    float Size() const;
    Vec2 Beside(Vec2 side, Vec2 size) const;
    Vec2 OutcomePlace() const;
    bool Parked() const;
    Routine Slide(Vec3 to);

    std::string id_;
    Ref<JackpotMark> jackpot_;
    Ref<OutcomePlate> outcome_;
    Running moving_, fadingPad_;
};
