#pragma once
#include "games/susun/cards/card.h"
#include "games/susun/cards/susun_state.h"
#include "ui/anim/over.h"

// Manages the cards of all seats: deals them, and lets the player arrange their own.
class CardManager_05 : public View {
public:
    static inline Ref<CardManager_05> Instance;

    Card_05& At(int seat, int slot) const { return *cards_.at(static_cast<size_t>(seat * kSlots + slot)); }
    std::vector<int> Own() const;

    // Clears all cards for the next hand.
    void GameAllReset();
    // Deals the cards, with timers of the group kDivideList. If the player has cards, the arranging screen follows.
    Routine CardShare(std::vector<int> seats, std::vector<int> own);
    // Shows the arranging screen at once, without a deal.
    void ReconnectCardSet(const std::vector<int>& own);
    // Puts the cards of a seat at once into their usual places beside it. Missing cards are face down.
    void PutAtSeat(int seat, const std::vector<int>& cards);
    void SetPlayerCardCol(bool enable);
    // Gives the face-up aces of these suits their jackpot faces.
    void FaceAces(const std::array<bool, 4>& suits);
    bool IsArranging() const { return arranging_; }

    void SwitchCard(int a, int b) { Exchange({{a, b}}); }
    void ChangeLine() { Exchange({{0, 5}, {1, 6}, {2, 7}, {3, 8}, {4, 9}}); }
    // Another way to exchange two cards: they fly to each other's place, swap their faces and fly back.
    void MoveMyCard(int Mycard, int ChangeCard, bool AutoBtn);
    // Locks or unlocks the player's cards as SetPlayerCardCol does, and puts back a card that is being dragged.
    void TestMessage(bool state);
    void UpdateRuleCheck();
    // Announces how the lines would stand if the cards in slots `a` and `b` were exchanged; without slots, how they
    // stand now.
    void DragRuleCheck(int a = 0, int b = 0);
    // Deselects the chosen card and puts back a card that is being dragged.
    void CardClickReset();

    // Plays the server's automatic arrangement while auto play is on, and then sends the cards.
    void PlayerCardAutoSetting(std::vector<int> arranged, float seconds);
    void StopAuto() { auto_.Stop(); }
    void OnSeletDown();
    // Called when the server has confirmed the arrangement. Restores the cards as they were sent, and locks them.
    void OnConfirmed();
    // Sends the cards as they lie, because the arranging is over.
    void ResultCardinfo() const;

    // Moves the player's cards back to the player's seat. `confirmed` is their final order.
    Routine PlayerCardScaleDown(std::vector<int> confirmed);
    // Starts or stops exchanging card backs at another player's seat. This shows that they are still arranging their
    // cards.
    void FakeMoves(int seat, bool on);

    // Returns the jackpot face for an ace that takes part in the jackpot, and any other card unchanged.
    static int Faced(int card);

protected:
    void Build() override;

private:
    void Tap(int slot);
    void PickUp(int slot);
    void Drag(int slot, Vec2 moved);
    void Drop(int slot);
    void Exchange(std::vector<std::pair<int, int>> pairs);
    Routine Settle();
    Routine MyCardMove(int Mycard, int ChangeCard);
    Routine WaitNextTouch();
    Routine AutoSetPlay(std::vector<int> arranged, float seconds);
    Routine OtherUserCardFake(int seat);
    void ScaleUp(const GroupTimers& timer);
    void BeginArranging();

    std::vector<Ref<Card_05>> cards_;
    FIELD(Sprite, m_sprCardBackImage);
    int clickCard = -1, heldCard = -1, currentCard = -1;
    std::vector<int> sent_;  // the player's cards as they were last sent to be confirmed
    bool arranging_ = false;
    Running settling_, auto_;
    std::array<Running, Places_05::kSeats> fake_;
};

// The player's arrangement was sent to be confirmed.
struct ArrangementSent {};
