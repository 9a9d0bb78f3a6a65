#pragma once
#include "app/social/chat/game_chat_balloon.h"
#include "engine/motion/particles.h"
#include "games/table/seat/emoticon_seat.h"
#include "games/table/seat/jackpot_mark.h"
#include "games/table/seat/outcome_plate.h"
#include "games/table/seat/seated_player.h"
#include "games/table/seat/turn_clock.h"

// A seat at a table, with its player's photo, name and money. Each game adds what its hands need there.
class TableSeat : public EmoticonSeat {
public:
    // How a seat is built. All places but `at` are relative to the middle of the photo.
    struct Shape {
        Vec2 at;                  // the middle of the photo, within the seat's object
        Vec2 beyondEdge;          // where players slide in from, beyond the edge of the table
        float balloon = 76;       // distance to the speech balloon, as in ItemChatBalloon
        float slide = 1.5f;       // seconds that a player takes to come or go
        float emptyAlpha = 0.4f;  // alpha of a free seat's pad
        Vec2 exitSign{0, 50};
        float late = 5;  // seconds left of a turn when its clock warns; below 1 a share of the turn
        // Where the outcome of the hand is shown. By default that is below the money, or above the photo if the screen
        // ends there.
        std::optional<Vec2> outcome = {};
        std::optional<Vec2> ownOutcome = {};  // the same for the player's own seat, if that differs
    };
    explicit TableSeat(const Shape& shape) : shape_(shape) {}

    int nSERIAL = -1, nSex = 0;  // the server's number of the seat, and its player's sex: 1 for a woman
    std::string m_strPhotoname;
    int64_t l_Money = 0;

    Ref<ItemGameChatBalloon> m_ItemChat;
    FIELD(Label, lbMoney);

    // Returns the id of the seat's player; empty if the seat is free.
    const std::string& szID() const { return const_cast<TableSeat*>(this)->Id(); }
    // Whether the seat's player takes part in the hand.
    virtual bool Plays() const { return !szID().empty(); }

    virtual void TakeSeat(const SeatedPlayer& player);
    virtual void PlayerStateSetting(int state) = 0;
    // Shows the seat's player coming or leaving. Leaving also clears their id.
    void MoveUserPanel(bool bIngame);
    // Shows or hides the sign that the seat's player is about to leave.
    virtual void BookingOnOff(bool onoff);
    bool IsLeaving() const { return sprBooking->object->ActiveSelf(); }
    virtual void PlayerOut() { sprBooking->object->SetActive(false); }
    // Shows a fountain of stars, because the seat's player has reached a new level.
    void LevelUp();
    void UserInfoCall();

    // Counts the money shown from one amount to the other. `l_Money` is the new amount at once.
    void MoneyEff(int64_t startMoney, int64_t endMoney, float time);
    // Shows an amount that the hand brings the seat's player: the total or a part of it. The amount stays until
    // HideOutcome or the next hand.
    void ShowOutcome(int64_t amount, const std::string& word = {}, float seconds = 0);
    void HideOutcome() { outcome_->Hide(); }
    // Celebrates the seat's player as the hand's winner for at least `seconds`, or until the next hand begins. The
    // `amount` is shown as the outcome, unless it is 0. `cards` stay bright while the table darkens.
    void Win(int64_t amount, float delay, float seconds, std::vector<Ref<Object>> cards = {});
    // Adds a jackpot to the result of the hand that the seat shows.
    virtual void AddJackpotResult(int64_t /*addMoney*/, float /*time*/) {}
    // Returns the money of the seat's player once the jackpot has been added.
    virtual int64_t MoneyWith(int64_t jackpot) const { return l_Money + jackpot; }

    // Throws an emoticon at another seat. Unknown numbers are ignored.
    void EffEmoticonOn(const TableSeat& target, int emoIdx);
    // Shows that the jackpot comes to this player; see JackpotMark::Play.
    void PlayerJackpot(float Movetime, Ref<Object> plate, Call near, Call there);
    // At a table without a plate: the jackpot stays at this seat until DropJackpot.
    void HoldJackpot(float time, int64_t money) { jackpot_->Stay(time, money); }
    void DropJackpot() { jackpot_->Hide(); }

protected:
    // BuildPlayer makes the pad with the player, BuildSigns what all tables show over it.
    void BuildPlayer();
    // Does the same as BuildPlayer for tables with many seats: smaller, with a light on the clock, and invisible at
    // first. Returns the object that is scaled down.
    Object* BuildSmallPlayer();
    void BuildSigns();
    // Lets a tap on the name or the money call `onTap`, and not open the profile.
    void AddNameTouch(Call onTap);
    void ShowMoney();
    virtual std::string& Id() { return id_; }
    virtual std::string ExitSign() const;  // the sign's picture, in the player's language
    // Whether a sound is played when the seat's player books the exit or takes it back.
    virtual bool ExitIsHeard() const { return IsMe(); }

    static constexpr int kSmallName = 25, kSmallMoney = 29;  // font sizes before the small seat is scaled down
    const Shape shape_;
    FIELD(Sprite, sprUserPad);
    FIELD(Sprite, sprUserPad_BG);  // the lit pad, for example on the seat's turn
    FIELD(Object, movePanel);
    FIELD(Picture, texProfile);
    FIELD(Label, lbChatName);
    Ref<TurnClock> clock_;
    FIELD(Sprite, sprBooking);
    FIELD(Particles, ptcLevelUp);
    Ref<Collider> profileTouch_;
    Ref<Panel> player_;  // everything on a small seat that is visible only while somebody sits here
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
