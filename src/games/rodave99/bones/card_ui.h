#pragma once
#include "protocol/room/rodave99.h"
#include "ui/view.h"

// One bone of the Rodave99 table.
class CardUI : public View {
public:
    static constexpr int kWidth = 72, kHeight = 144;
    static constexpr float kOwn = 1.1f, kOther = 0.55f;
    struct Pose {
        Vec2 at;
        float scale = kOther, angle = 0;
    };

    // Returns the sprite of a bone that lies face down. Its colour depends on the room's channel.
    static const char* Back();

    stBONE bone;
    bool Use = false;  // lent to a seat

    // Shows the bone's face, or its back if the face is unknown.
    void SetSprtie();
    void ReSetSrptie();
    bool IsOpen() const;
    // Shows the face by turning over.
    void OpenCard();

    // Put() places the bone at once, Move() lets it glide there, and Deal() also lets it spin on its way.
    void Put(Pose pose);
    void Move(Pose to, float seconds);
    void Deal(Vec2 from, Pose to, float seconds, bool opens);
    void SetDepth(int depth) { sprcard->SetDepth(depth); }

    void SetSprShade(bool dark);
    void SetAlpha(float alpha) { sprcard->SetAlpha(alpha); }
    // Drag() makes the bone half transparent and moves it along its row; LetGo() sends it back to its place.
    void Drag(float x);
    void LetGo();
    bool IsDraggable() const { return dragged_; }
    const Pose& Place() const { return pose_; }
    // Fades the bone out and takes it off the table.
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
    Pose pose_;           // where the bone lies or moves to
    bool opens_ = false;  // whether the bone is about to turn face up
    bool dragged_ = false;
    Running moving_, turning_;
};
