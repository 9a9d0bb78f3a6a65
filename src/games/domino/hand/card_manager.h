#pragma once
#include "games/domino/chain/board.h"
#include "games/domino/hand/places.h"

// So many bones are left in the deck.
struct DeckCounted {
    int count;
};

// All bones but those of the chain: in the box, in the deck and in the hands, and what the player does with his own.
class CardManager_37 : public View {
public:
    static inline Ref<CardManager_37> Instance;
    using Hand = std::vector<Ref<Card_37>>;

    std::array<Ref<Card_37>, BONECOUNT> cardInfo;
    std::array<Hand, SeatPlaces::kSeats> hands;       // by seat
    enum { kTapped, kDragged } m_SendDrag = kTapped;  // how the player laid his latest bone

    // The own hand's bones lie at the middle of the screen's lower edge, face up; the others' beside their seats.
    Routine Divide(R_37_DIVIDE deal);
    Routine cr_DrawBone(st37_BONE bone, int seat);
    // As a running hand stands: at once.
    void BringBack(int seat, const List<st37_BONE>& bones);
    void BringBackDeck(int count);
    Card_37* FromBox();  // none when it is empty

    // Takes a played bone out of its hand; the others close up. None where the seat has no such bone.
    Card_37* Release(int seat, const st37_BONE& bone);
    // The own ones lie in their slots, face up.
    void SetMyBones();
    // One of the own bones is larger than the others.
    void Cardscale(Card_37& bone);
    Routine AlphaClear(float Waittime, Ref<Card_37> bone);
    // The box comes, closed, with all bones in it.
    Routine BoneBoxOpen();
    // Every bone goes to its slot.
    void BoneTransform(int seat, float time = 0.3f);

    // The player may lay a bone, or not any more: the own bones that fit are lit, and the ends where they do.
    void RegisterBoneFind(bool on);
    Object* HandOf(int seat) const { return m_objPlayerCardDummy[seat]->object; }
    void EnlargeOpened(int seat);
    // The held bone goes back to its slot; the picked one is no more picked.
    void BoneReSet();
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

    // The finger on the own bones.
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
    FIELD(Panel, parentObj);  // the box, and later the deck
    FIELD(Sprite, m_sprDominoBox);
    FIELD(Sprite, m_sprDominoBoxCover);
    FIELD(Sprite, m_sprDominoBoxLight);
    std::vector<Ref<Card_37>> box_;  // the next one last

    Ref<Card_37> held_, obj_ChoiceCard, m_objScaleCard;
    bool offered_ = false;     // the player may lay a bone
    FIELD(Object, tapTable_);  // says what to do with the picked one
    float DragTime = 0;
    bool meant_ = true;     // the latest touch of a bone
    double released_ = -1;  // when one that was meant ended
};
