#pragma once
#include "games/zivized/cards/card_face.h"
#include "ui/anim/time_container.h"
#include "ui/view.h"

enum class CARD_STATE_01 { STOP, SELECT, DRAG, MOVE, REG, CLEAR };
enum class PENALTY_COLOR_01 { RED, GRAY, BLUE, YELLOW, WHITE };

// How the cards of a hand lie: in a row, or in a fan.
struct CONST_NUM_01 {
    static constexpr float CardDistance = 61.75f, CardDegree = 15;
};

// A card of the table: what it shows, where it belongs, and how it moves. Moves begin in the frame that asks for them.
// Clearing the timer group that bears the card's name ends all of them: their end state stands one frame later.
class Card_01 : public View {
public:
    static constexpr int kWidth = 142, kHeight = 196, kFree = 100;
    static inline const Vec3 kParked{2000, 2000};

    Ref<Sprite> spr, sprShadow;
    Ref<Label> hold2Penalty, holdJokboPenalty;
    // Where a dragged card feels for what lies below it.
    std::array<Ref<Object>, 2> colPos;

    Vec3 vTarget;  // its home
    float fTargetAngle = 0, fTargetScale = 1;
    int objIdx = kFree;  // its number in the deck once dealt: the own cards, 0 to 12, are never turned over
    int playerPos = -1;
    int _nLayer = 0;  // its depth at home
    float rePosX = 0, stackAngle = 0;
    CARD_STATE_01 cardState = CARD_STATE_01::STOP;

    const CardFace& Face() const { return face_; }
    int Type() const { return face_.Type; }
    int No() const { return face_.No; }
    int Idx() const { return idx_; }
    // Its rank: in the result a two is always high, in a straight always low.
    int get_NoT(bool m_Result, bool straight) const;

    void Init(CardFace face);
    void set_Info(CardFace face, bool bOpen);
    // Shows its back, without marks, and may forget what it is.
    void Cover();
    void Blank();
    void SetSprite();
    void CheckJackpotCard();
    void CardSpriteOpen();
    void CardSpriteReverse() { spr->SetSprite(kBack); }

    void EnableCollider(bool on) { area_->SetEnabled(on); }
    void SetDepth(int depth);
    void SetAngle(float degrees) { object->SetLocalAngles({0, 0, degrees}); }
    void set_Pos(float x, float y, float angle);
    void set_Target(float x, float y, float targetAngle);
    // Off the table, with nothing running.
    void Park();
    void CardRefresh();
    void ChangeParent(bool bChange);

    Running CardUp();
    Running CardReturn(bool bMove, float fTime);
    void drag_set();
    void drag_pos(Vec2 ptOffset) { object->SetLocalPosition(ptOffset); }
    void drag_clear(bool bSwap);

    // Onto the table: waits, pops up to `checkPoint` and flies down to its place.
    struct Throw {
        Vec3 checkPoint, vEndPos;
        float fRotate = 0, cardScale = 0, DelayTime = 0, cardDown = 0;
        int layer = 0;
        bool bPlay = true;
        float bigScale = 0;
    };
    Running MoveReg(Throw how);
    // Further back, the more plays came after its own.
    Running moveStack(float time, float delay, int level, bool bPlay);

    Running CardOpen(TimeContainer t = {});
    Running CardReverse(TimeContainer t = {});
    Running CardOpenDelay(float delay);
    Running AlphaOnOff(bool bOnOff, TimeContainer t);
    Running SetHold2Penalty(bool bOnOff, int num, TimeContainer t) { return ShowTimes(hold2Penalty, bOnOff, num, t); }
    Running SetHoldJokboPenalty(bool bOnOff, int num, TimeContainer t) {
        return ShowTimes(holdJokboPenalty, bOnOff, num, t);
    }

    Running MoveTo(Vec3 vEndPos, float fTime, CARD_STATE_01 endState);
    Running move_divide(float fTime, float fDelay, bool bCardOpen);
    Running Move(Vec3 endPos, TimeContainer t);
    Running moveScale(Vec3 endPos, float rotateAngle, float targetScale, float time);
    // Around the centre, 100 units away from it, with the top outwards. Angles run clockwise from above.
    Running GatherTarget(float time, Vec3 centerPos);
    Running SetPos(float endAngle, TimeContainer t, Vec3 centerPos, float startRotate);

    Running ColorChange(PENALTY_COLOR_01 color, TimeContainer delay, TimeContainer t);
    static Color ColorOf(PENALTY_COLOR_01 color);

    TimeContainer Timer(float seconds) const { return {object->name, seconds}; }
    static Vec3 OnCircle(Vec3 center, float degrees, float radius = 100);

protected:
    void Build() override;

private:
    static constexpr const char* kBack = "53";
    struct Course {
        Vec3 from, to;
        float angle, toAngle;
        int width, height;
    };

    void SetFace(CardFace face);
    void HideLabels();
    void GoHome();
    Object* Home() const { return handTrans_ ? handTrans_.get() : object->Parent(); }
    void Join(Object* parent);
    // Only one routine at a time decides where the card is: a new one takes over, and the rest jumps to its end.
    Running Travel(Routine routine);
    void EndRoutines();
    Course CourseTo(Vec3 to, float toAngle, float scale) const;
    void Follow(const Course& course, float share, float sizeShare);
    Running ShowTimes(Ref<Label> label, bool on, int num, TimeContainer t);

    Routine MoveToRoutine(Vec3 to, float time, CARD_STATE_01 endState);
    Routine DivideRoutine(float time, float delay, bool open);
    Routine Glide(Vec3 to, float angle, float scale, TimeContainer t);
    Routine MoveRoutine(Vec3 to, TimeContainer t);
    Routine Sweep(Vec3 center, float from, float to, TimeContainer t);
    Routine GatherRoutine(Vec3 center, TimeContainer t);
    Routine CardReg(Throw how);
    Routine PushBack(Vec3 to, float time, float delay);
    Routine Flip(bool open, TimeContainer t);
    Routine OpenLater(TimeContainer wait, float delay);
    Routine DragClearRoutine(bool bSwap);
    Routine Tinge(Color color, TimeContainer delay, TimeContainer t);

    CardFace face_;
    int idx_ = 0;
    Ref<Collider> area_;
    Ref<Object> handTrans_;
    Running moving_;
    bool nudged_ = false;
};

using CardRefs = std::vector<Ref<Card_01>>;
CardList FacesOf(const CardRefs& cards);

// Cards that earn a penalty together.
struct CardList_01 {
    int type = 0, multi = 0;
    std::vector<int> idxs;
};
