#pragma once
#include "games/domino/chain/board.h"
#include "games/domino/hand/places.h"

// The number of bones to show at the boneyard.
struct DeckCounted {
    int count;
};

// Manages the bones in the box, in the boneyard and in the hands. Also handles what the player does with their own
// bones.
class CardManager_37 : public View {
public:
    static inline Ref<CardManager_37> Instance;
    using Hand = std::vector<Ref<Card_37>>;

    std::array<Ref<Card_37>, BONECOUNT> cardInfo;
    std::array<Hand, SeatPlaces::kSeats> hands;       // by seat
    enum { kTapped, kDragged } m_SendDrag = kTapped;  // how the player last tried to play a bone

    // Deals the bones.
    Routine Divide(R_37_DIVIDE deal);
    Routine cr_DrawBone(st37_BONE bone, int seat);
    // Puts the bones of a running hand in place at once, without a deal.
    void BringBack(int seat, const List<st37_BONE>& bones);
    void BringBackDeck(int count);
    Card_37* FromBox();  // takes the next bone out; nullptr if none is left

    // Takes a played bone out of a hand and closes the gap. Returns nullptr if no bone is found.
    Card_37* Release(int seat, const st37_BONE& bone);
    // Puts the player's own bones into their slots at once, face up.
    void SetMyBones();
    // Enlarges one of the player's own bones; the bone enlarged before shrinks again.
    void Cardscale(Card_37& bone);
    Routine AlphaClear(float Waittime, Ref<Card_37> bone);
    // Shows the closed box with all bones in it.
    Routine BoneBoxOpen();
    // Moves every bone of a hand to its slot, except the one being dragged.
    void BoneTransform(int seat, float time = 0.3f);

    // Lights the player's bones that fit and marks the open ends of the chain, or removes these lights and marks.
    void RegisterBoneFind(bool on);
    Object* HandOf(int seat) const { return m_objPlayerCardDummy[seat]->object; }
    void EnlargeOpened(int seat);
    // Returns a dragged bone to its slot.
    void BoneReSet();
    // Deselects the picked bone.
    void DropChoice();
    void MyBoneAllReset();
    void GAMERESET();

protected:
    void Build() override;
    void OnFrame() override;

private:
    void ScaleHand(int seat, float scale) { HandOf(seat)->SetLocalScale({scale, scale, 1}); }
    void BuildBox();
    void BuildHint();
    void LayInBox();
    Routine cr_DominoCoverOpen();
    Routine cr_BoneDivide(R_37_DIVIDE deal);
    Routine cr_BoneDivideMove(Ref<Card_37> bone, int seat, Vec2 slot, float scale);
    Routine LeaveOver(Ref<Card_37> bone, int count);
    void Join(Card_37& bone, int seat);
    void OpenOwn(Card_37& bone, const st37_BONE& known);
    Vec3 DeckPos() const;

    // Touches of the player's own bones, and of the board.
    void HearTouches(Card_37& bone);
    bool MayPick() const;
    void OnDragStart(Card_37& bone);
    void OnDrop();
    void OnCardOver(Card_37& bone);
    void Follow();
    void ShowWhere();
    void OnBoard(Vec2 at);
    bool PlayBoneSend(Card_37& bone, Vec2 at, bool dropped);

    std::array<Ref<Panel>, SeatPlaces::kSeats> m_objPlayerCardDummy;
    FIELD(Panel, parentObj);  // holds the bones in the box, and later those in the boneyard
    FIELD(Sprite, m_sprDominoBox);
    FIELD(Sprite, m_sprDominoBoxCover);
    FIELD(Sprite, m_sprDominoBoxLight);
    std::vector<Ref<Card_37>> box_;  // bones in the box or the boneyard; the last one is taken next

    Ref<Card_37> held_, obj_ChoiceCard, m_objScaleCard;
    bool offered_ = false;
    FIELD(Object, tapTable_);  // the hint above a picked bone: tap an end
    float DragTime = 0;
    bool meant_ = true;     // whether the latest touch of a bone was on purpose, and not a trembling finger
    double released_ = -1;  // when the latest touch on purpose ended; -1 before the first
};
