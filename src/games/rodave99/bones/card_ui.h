#pragma once
#include "protocol/room/rodave99.h"
#include "ui/view.h"

// One bone of the Rodave99 table. It lies open once its face is known and was shown.
class CardUI : public View {
public:
    static constexpr int kWidth = 72, kHeight = 144;
    static constexpr float kOwn = 1.1f, kOther = 0.55f;
    struct Pose {
        Vec2 at;
        float scale = kOther, angle = 0;
    };

    // The sprite of a covered bone: the room's channel has a colour of its own.
    static const char* Back();

    stBONE bone;
    bool Use = false;  // lent to a seat

    // Its face, or the back for a bone that nobody told.
    void SetSprtie();
    void ReSetSrptie();
    bool IsOpen() const;
    // Shows the face by turning over.
    void OpenCard();

    // At once, or it moves there; dealt, it spins on its way.
    void Put(Pose pose);
    void Move(Pose to, float seconds);
    void Deal(Vec2 from, Pose to, float seconds, bool opens);
    void SetDepth(int depth) { sprcard->SetDepth(depth); }

    void SetSprShade(bool dark);
    void SetAlpha(float alpha) { sprcard->SetAlpha(alpha); }
    // Seen through, it follows the finger along its row; let go, it moves back.
    void Drag(float x);
    void LetGo();
    bool IsDraggable() const { return dragged_; }
    const Pose& Place() const { return pose_; }
    // Fades away beside its place, and lies off the table then.
    void Leave();
    void Clear();

protected:
    void Build() override;

private:
    Routine Travel(Pose from, Pose to, float seconds);
    Routine Turn();
    Routine FadeOut();
    void Stand(const Pose& pose);
    void Stop();

    FIELD(Sprite, sprcard);
    Pose pose_;           // where it lies or moves to
    bool opens_ = false;  // once it is there
    bool dragged_ = false;
    Running moving_, turning_;
};
