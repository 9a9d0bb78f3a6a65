#pragma once
#include "games/susun/cards/card.h"
#include "games/susun/cards/susun_state.h"
#include "ui/anim/over.h"

// The cards of all seats. It deals and turns them, and lets the player arrange his own: two cards change places by two
// taps or a drag, the two long lines by a button, or all go where the server wants them.
class CardManager_05 : public View {
public:
    static inline Ref<CardManager_05> Instance;

    Card_05& At(int seat, int slot) const { return *cards_.at(static_cast<size_t>(seat * kSlots + slot)); }
    std::vector<int> Own() const;

    // For the next hand.
    void GameAllReset();
    // Timers are of the group "DivideList". Only the own cards are told; they grow into their three lines.
    Routine CardShare(std::vector<int> seats, std::vector<int> own);
    // The arranging screen at once, as after a lost connection.
    void ReconnectCardSet(const std::vector<int>& own);
    // A seat's cards where they lie at the end of a hand. Missing ones stay face down.
    void PutAtSeat(int seat, const std::vector<int>& cards);
    void SetPlayerCardCol(bool enable);
    // Which aces on the table take part in the jackpot, by suit.
    void FaceAces(const std::array<bool, 4>& suits);
    bool IsArranging() const { return arranging_; }

    void SwitchCard(int a, int b) { Exchange({{a, b}}); }
    void ChangeLine() { Exchange({{0, 5}, {1, 6}, {2, 7}, {3, 8}, {4, 9}}); }
    // The older way: each of the two flies to the other's place, and comes back as the other one.
    void MoveMyCard(int Mycard, int ChangeCard, bool AutoBtn);
    // Whether the own cards can be touched. What was moved goes home.
    void TestMessage(bool state);
    void UpdateRuleCheck();
    // Marks of a change that is only thought of; without one, those of the cards as they lie.
    void DragRuleCheck(int a = 0, int b = 0);
    // Nothing is chosen or held any more.
    void CardClickReset();

    // The server's arrangement: one card after the other goes to its slot, and then it is confirmed.
    void PlayerCardAutoSetting(std::vector<int> arranged, float seconds);
    void StopAuto() { auto_.Stop(); }
    void OnSeletDown();
    // The server has them as they were sent: what was exchanged since lies there again, and stays.
    void OnConfirmed();
    // What lies there is the answer to the end of the time.
    void ResultCardinfo() const;

    // Back to the own seat, in the server's order.
    Routine PlayerCardScaleDown(std::vector<int> confirmed);
    // The others shuffle while they think, as long as they do.
    void FakeMoves(int seat, bool on);

    // The jackpot's face of an ace that takes part.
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
    std::vector<int> sent_;  // the own cards as they were confirmed last
    bool arranging_ = false;
    Running settling_, auto_;
    std::array<Running, Places_05::kSeats> fake_;
};

// The player has confirmed, or the computer for him.
struct ArrangementSent {};
