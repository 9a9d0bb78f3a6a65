#pragma once
#include "engine/motion/clip_player.h"
#include "games/domino/table_state.h"
#include "ui/anim/targets.h"
#include "ui/anim/time_container.h"
#include "ui/view.h"

// Announced when the player has switched to the other set of bones.
struct BoneColorChanged {};

// A bone. Its numbers are unknown until the server sends them.
class Card_37 : public View {
public:
    static constexpr int kWidth = 100, kLength = 200, kTop = 500;  // kTop: depth of a bone above the others
    static constexpr st37_BONE kUnknown{-1, -1, -1};

    st37_BONE bone = kUnknown;
    Ref<Collider> touch;  // enabled only for the player's own bones and in the draw for the lead

    void Take(const st37_BONE& known);
    // Shows the bone face up, in the set that the player has chosen.
    void CardSpriteOpen();
    void Cover();
    // Shows a picture by its number: 0 for none, 1 to 53 for the pictures "0" to "52".
    void SetFrame(int frame);
    void CardOpen() { face_->object->Get<ClipPlayer>()->Play("cardOpen"); }
    bool IsOpen() const { return open_; }
    // Lights the bone as playable, or puts the light out.
    void RegisterBoneMark(bool on);
    bool IsMarked() const { return light_->object->ActiveSelf(); }
    void Choose(bool on, Color frame = {}) {
        chosen_->object->SetActive(on);
        chosen_->SetTint(frame);
    }
    void SetDepth(int depth);
    // Shows or hides the shadow of a bone that is lifted above the table.
    void Raise(bool on) { shadow_->object->SetActive(on); }
    void SetAlpha(float alpha) { face_->SetAlpha(alpha); }
    void SetTint(Color color);
    Fading Face() const { return face_; }
    // Makes the bone unknown, face down and unmarked.
    void Reset();

protected:
    void Build() override;
    void OnFrame() override;

private:
    void Show();

    bool open_ = false;
    FIELD(Sprite, shadow_);
    FIELD(Sprite, light_);
    FIELD(Sprite, pad_);  // the bone's thickness, seen below its face
    FIELD(Sprite, face_);
    FIELD(Sprite, chosen_);
    Running lighting_;
};
