#pragma once
#include "games/climbing/cards/card_look.h"

enum class CARD_STATE { STOP, SELECT, DRAG, MOVE, REG, CLEAR };

// Moves a card, and knows the place where it belongs, its home.
class CardMotion : public CardLook {
public:
    static inline const Vec3 kParked{2000, 2000};

    Vec3 vTarget;  // the home place
    float fTargetAngle = 0, fTargetScale = 1;
    int playerPos = -1;
    int _nLayer = 0;  // drawing order within the hand: higher numbers are on top
    float stackAngle = 0;
    CARD_STATE cardState = CARD_STATE::STOP;

    void Init(CardFace face);
    void set_Pos(float x, float y, float angle);
    void set_Target(float x, float y, float targetAngle);
    // Takes the card off the table and stops its movements.
    void Park();
    void ChangeParent(bool bChange);

    // How a card is thrown onto the table: it waits, rises to `checkPoint` and falls to its place. Without
    // `bPlay` it lies there at once.
    struct Throw {
        Vec3 checkPoint, vEndPos;
        float fRotate = 0, cardScale = 0, DelayTime = 0, cardDown = 0;
        int layer = 0;
        bool bPlay = true;
        float bigScale = 0;
    };
    Running MoveReg(Throw how);
    // Pushes the card back when a new play comes. `level` counts the plays since its own; above 2 it stays where it is.
    Running moveStack(float time, float delay, int level, bool bPlay);

    Running MoveTo(Vec3 vEndPos, float fTime, CARD_STATE endState);
    Running move_divide(float fTime, float fDelay, bool bCardOpen);
    Running Move(Vec3 endPos, TimeContainer t);
    Running moveScale(Vec3 endPos, float rotateAngle, float targetScale, float time);
    // Both move the card on a circle around the centre with a radius of 100 units. Angles run
    // clockwise from the top.
    Running GatherTarget(float time, Vec3 centerPos);
    Running SetPos(float endAngle, TimeContainer t, Vec3 centerPos, float startRotate);

    // Does the same on a circle of any radius.
    Running ObjCircleMove(float time, Vec3 centerPos, float radius, float startAngle, float endAngle);

    // Both move the card home in a straight line; move_cardOpen can also turn it over there.
    Running moveTargetRotate(float opentime);
    Running move_cardOpen(float fTime, bool open);
    // Makes the card disappear: it spins, shrinks and fades on its way.
    Running movePenalty(Vec3 startPos, Vec3 endPos, float time, float delay);

    static Vec3 OnCircle(Vec3 center, float degrees, float radius = 100);

protected:
    void GoHome();
    void EndRoutines();

private:
    struct Course {
        Vec3 from, to;
        float angle, toAngle;
        int width, height;
    };

    Object* Home() const { return handTrans_ ? handTrans_.get() : object->Parent(); }
    void Join(Object* parent);
    // Starts a movement and stops the last one, because only one routine at a time may decide where the card is.
    Running Travel(Routine routine);
    Course CourseTo(Vec3 to, float toAngle, float scale) const;
    void Follow(const Course& course, float share, float sizeShare);

    Routine MoveToRoutine(Vec3 to, float time, CARD_STATE endState);
    Routine DivideRoutine(float time, float delay, bool open);
    Routine Glide(Vec3 to, float angle, float scale, TimeContainer t);
    Routine MoveRoutine(Vec3 to, TimeContainer t);
    Routine Sweep(Vec3 center, float from, float to, TimeContainer t, float radius = 100);
    Routine GatherRoutine(Vec3 center, TimeContainer t);
    Routine HomeRoutine(TimeContainer t);
    Routine OpenAtHome(TimeContainer t, TimeContainer flip, bool open);
    Routine PenaltyRoutine(Vec3 from, Vec3 to, TimeContainer wait, TimeContainer t);
    Routine CardReg(Throw how);
    Routine PushBack(Vec3 to, float time, float delay);

    Ref<Object> handTrans_;
    Running moving_;
};
