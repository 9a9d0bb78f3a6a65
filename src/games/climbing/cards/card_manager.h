#pragma once
#include "games/climbing/cards/pile.h"
#include "games/climbing/rules/play_rules.h"

enum class SORT_STATE { SORT_NUMBER = 1, SORT_JOKBO, SORT_NO, SORT_TYPE, SORT_SWAP };

// The own hand: lays it out and sorts it, and turns what the finger does to it into a selection. Each game brings its
// rules and its ways to sort.
class CardManager : public Pile {
public:
    static inline Ref<CardManager> Instance;
    // How far to the left and to the right of the middle a card can be dragged.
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
    // The own hand in order, its faces down.
    Running penaltySort(bool bPlayAni);
    // What the own hand holds by now.
    void FindPlays();
    bool checkPattern() const { return rules.GetPattern() != 0; }

    // Touches. A tap raises or lowers a card, a drag takes it to another place in the hand, a swipe down lowers all.
    void OnCARDDOWN(Card* card);
    void OnCARDMOVE();
    void OnCARDUP();
    void OnCardClick(Card* card);
    // Whether the finger is still where it was put down.
    bool PressedInPlace() const;
    bool IsDragging() const { return _bDrag; }

    // The selection, in the order in which the cards were raised. What was sent counts until the server has answered.
    void AddSelect(const Card* card);
    void RemoveSelect(const Card* card);
    int cardUp() const { return static_cast<int>(rules.lSelect.size() + sent_.size()); }
    std::vector<int> selIdxList() const;
    bool CardStateCheck(CARD_STATE state) const;
    Running HandCardReturn();

    CardRefs lChoice;  // those to draw the lead from, as long as the player may choose one
    virtual void OnRegCard();
    // The server's answer to it, once the cards that it took are out of the hand.
    Running PlayAccepted();
    void PlayRefused();

    void OnCreate() override { Instance = this; }
    void OnFrame() override;

protected:
    void Build() override;
    Running DivideEnd() override;
    virtual SORT_STATE DealtOrder() const { return SORT_STATE::SORT_NO; }
    // Raises a card of the own hand, or lowers it.
    virtual void Tap(Card& card);
    // From a raised card upwards.
    virtual void OnSwipedUp() {}
    // Raises what the rules have picked.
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
    std::array<Ref<Sprite>, 2> CardBackCol;  // beside the hand, while a card is dragged: its left and its right end
    Ref<Card> _pDrag;                        // pressed, and then dragged
    Ref<Sprite> _sprDown, sprOver;
    bool bClick = false, _bMouseMove = false, _bDrag = false;
    Vec2 _ptDown, pressedPixels_;
};
