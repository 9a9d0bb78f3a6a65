#pragma once
#include "games/zivized/cards/card_table.h"
#include "games/zivized/cards/checker.h"
#include "games/zivized/cards/position_manager.h"

enum class SORT_STATE_01 { SORT_NUMBER = 1, SORT_JOKBO, SORT_NO, SORT_TYPE, SORT_SWAP };

// All cards of the table: deals them, lays out and sorts the hands, keeps the plays of the trick, and turns what the
// finger does to the own hand into a selection. It knows no rules beyond what the checker tells.
class CardManager_01 : public View {
public:
    static inline Ref<CardManager_01> Instance;

    CardTable& table = (Table() = {});  // a new deck begins a new table
    std::array<Hand_01, PositionManager_01::kSeats> hands;
    CHECK_ZIVIZED_01 _check_zivized;

    static constexpr size_t kDeck = 52;
    CardRefs lCard;   // 13 for each seat
    CardRefs lDummy;  // the deck of the deal, and plays that a reconnect brings back
    struct stCard_Stack {
        CardRefs lCard;
    };
    std::vector<stCard_Stack> lStack;  // the plays on the table, the oldest one first
    SORT_STATE_01 _nSort_Type = SORT_STATE_01::SORT_SWAP;

    void ClearAllCard();
    void ClearStack();
    void ClearDummyCard();
    // The dummy of that number; there are as many as are asked for.
    Card_01* Dummy(size_t number);

    // Flies the cards that the seats were given to them, one to each in turn.
    Running DivideStart(int nUserCnt, float time, float delay);
    Running GatherStart(float totalTime);

    Running SortHand(SORT_STATE_01 nType, CardRefs& cards, bool bMove);
    void Sort(SORT_STATE_01 nType, CardRefs& cards);
    void Sort(CardRefs& cards, const std::vector<CardList_01>& jokboList) const;
    Running MoveSort(const CardRefs& cards);
    void MoveSortOther(int pos, const CardRefs& cards) const;
    // The own hand in order, its faces down.
    Running penaltySort(bool bPlayAni);

    Running StackCard(CardRefs play, float delay, float cardDown, bool bPlay);
    void SummaryCard(float moveTime);
    bool checkPattern() const { return _check_zivized._nPattern != 0; }
    Card_01* find_CardIdx(int idx) const;
    Running CheckPenalty(const CardList_01& cardList, PENALTY_COLOR_01 color, TimeContainer delay, TimeContainer t);

    // Touches. A tap raises or lowers a card, a drag takes it to another place in the hand, a swipe down lowers all.
    void OnCARDDOWN(Card_01* card);
    void OnCARDMOVE();
    void OnCARDUP();
    void OnCardClick(Card_01* card);
    // Whether the finger is still where it was put down.
    bool PressedInPlace() const;
    bool IsDragging() const { return _bDrag; }

    // The selection, in the order in which the cards were raised. What was sent counts until the server has answered.
    void AddSelect(const Card_01* card);
    void RemoveSelect(const Card_01* card);
    int cardUp() const { return static_cast<int>(_check_zivized.lSelect.size() + sent_.size()); }
    std::vector<int> selIdxList() const;
    bool CardStateCheck(CARD_STATE_01 state) const;
    Running HandCardReturn();
    // Raises what the checker would play.
    Running SetAutoSelect();

    CardRefs lChoice;  // those to draw the lead from, as long as the player may choose one
    void OnRegCard();
    // The server's answer to it, once the cards that it took are out of the hand.
    Running PlayAccepted();
    void PlayRefused();

    void OnCreate() override { Instance = this; }
    void OnFrame() override;

protected:
    void Build() override;

private:
    Card_01* MakeCard(const std::string& name, Object* parent);
    void BuildHandEnds();
    void BuildNotice();

    Routine Deal(int nUserCnt, float time, float delay);
    Routine SetDeck(float fTime, float hidedelay);
    void ShowInDeck(size_t place);
    std::vector<int> DealOrder() const;
    Running DivideEnd();
    // Those first, in their order; the rest by rank.
    void Lead(CardRefs& cards, const CardList& leading) const;
    Routine TurnHand(Running sorted, bool bPlayAni);
    static Vec3 Slot(size_t place, size_t count);

    Hand_01& Own() { return hands[0]; }
    const Hand_01& Own() const { return hands[0]; }
    bool TakesTouches() const { return Own().bPlaying && table.IsPlaying(); }
    Vec2 Pointer() const;
    void DragTo(Vec2 at);
    void Drop(const Sprite* spr);
    Running CheckSelectRoutine();
    void ShotRay();
    void SetOver(Sprite* spr);
    void EndDrag();
    void ForgetSelection();
    void HighCardMsg();
    Routine ShowBiggestCard();

    Running dealing_, deck_, noticing_;
    CardList sent_;
    std::array<Ref<Sprite>, 2> CardBackCol;  // beside the hand, while a card is dragged: its left and its right end
    FIELD(Sprite, biggestCard);
    Ref<Card_01> _pDrag;  // pressed, and then dragged
    Ref<Sprite> _sprDown, sprOver;
    bool bClick = false, _bMouseMove = false, _bDrag = false;
    Vec2 _ptDown, pressedPixels_;
};
