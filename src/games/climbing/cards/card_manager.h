#pragma once
#include "games/climbing/cards/pile.h"
#include "games/climbing/rules/play_rules.h"

enum class SORT_STATE { SORT_NUMBER = 1, SORT_JOKBO, SORT_NO, SORT_TYPE, SORT_SWAP };

// The player's hand: lays it out, sorts it, and turns touches into a selection. Each game adds its rules and its ways
// to sort.
class CardManager : public Pile {
public:
    static inline Ref<CardManager> Instance;
    // How far to the left and to the right of the table's middle the finger can drag a card.
    struct Reach {
        float left = -380, right = 540;
    };
    explicit CardManager(PlayRules& gameRules) : CardManager(gameRules, Reach()) {}
    CardManager(PlayRules& gameRules, Reach reach) : rules(gameRules), reach_(reach) {}

    PlayRules& rules;
    SORT_STATE _nSort_Type = SORT_STATE::SORT_SWAP;

    void ClearAllCard() override;
    Running SortHand(SORT_STATE nType, CardRefs& cards, bool bMove);
    virtual void Sort(SORT_STATE nType, CardRefs& cards) = 0;
    Running MoveSort(const CardRefs& cards);
    // Sorts the player's hand by rank and disables its cards; with `bPlayAni` it also turns them face down.
    Running penaltySort(bool bPlayAni);
    // Searches the player's hand for plays.
    void FindPlays();
    bool checkPattern() const { return rules.GetPattern() != 0; }

    // Touches: a tap raises or lowers a card of the hand, or picks one in the draw for the lead. A drag takes a card to
    // another place in the hand.
    void OnCARDDOWN(Card* card);
    void OnCARDMOVE();
    void OnCARDUP();
    void OnCardClick(Card* card);
    // Whether the finger is still close to where it was put down.
    bool PressedInPlace() const;
    bool IsDragging() const { return _bDrag; }

    void AddSelect(const Card* card);
    void RemoveSelect(const Card* card);
    // Count and list the selected cards, including those that were just sent to the server.
    int cardUp() const { return static_cast<int>(rules.lSelect.size() + sent_.size()); }
    std::vector<int> selIdxList() const;
    bool CardStateCheck(CARD_STATE state) const;
    Running HandCardReturn();

    CardRefs lChoice;  // cards of the draw for the lead, while the player may pick one
    virtual void OnRegCard();
    // Call this after the played cards were taken out of the hand.
    Running PlayAccepted();
    void PlayRefused();

    void OnCreate() override { Instance = this; }
    void OnFrame() override;

protected:
    void Build() override;
    Running DivideEnd() override;
    virtual SORT_STATE DealtOrder() const { return SORT_STATE::SORT_NO; }
    // Raises or lowers a card of the player's hand.
    virtual void Tap(Card& card);
    // Called after a swipe upwards that began on a raised card.
    virtual void OnSwipedUp() {}
    // Raises the cards that the rules have picked, unless auto play is on.
    Running RaisePicked();

private:
    void BuildHandEnds();
    Routine TurnHand(Running sorted, bool bPlayAni);
    static Vec3 Slot(size_t place, size_t count);

    bool TakesTouches() const { return Own().bPlaying && table.IsPlaying(); }
    Vec2 Pointer() const;
    void DragTo(Vec2 at);
    void Drop(const Sprite* spr);
    Running CheckSelectRoutine();
    void ShotRay();
    void SetOver(Sprite* spr);
    void EndDrag();
    void ForgetSelection();

    const Reach reach_;
    CardList sent_;
    // Where a dragged card can be dropped to land at the left or the right end of the hand.
    std::array<Ref<Sprite>, 2> CardBackCol;
    Ref<Card> _pDrag;  // the pressed card, if it can be dragged
    Ref<Sprite> _sprDown, sprOver;
    bool bClick = false, _bMouseMove = false, _bDrag = false;
    Vec2 _ptDown, pressedPixels_;
};
