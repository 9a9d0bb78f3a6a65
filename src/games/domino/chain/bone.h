#pragma once
#include "engine/motion/clip_player.h"
#include "games/domino/table_state.h"
#include "ui/anim/targets.h"
#include "ui/anim/time_container.h"
#include "ui/view.h"

// The player wants the other set of bones.
struct BoneColorChanged {};

// One of the 28 bones: in the box, in a hand or on the board. It is known once it lies face up, or was played.
class Card_37 : public View {
public:
    static constexpr int kWidth = 100, kLength = 200, kTop = 500;  // kTop: the depth of what moves over the others
    static constexpr st37_BONE kUnknown{-1, -1, -1};

    st37_BONE bone = kUnknown;
    Ref<Collider> touch;  // off where nobody may touch it

    void Take(const st37_BONE& known);
    // Face up, in the set that the player has chosen.
    void CardSpriteOpen();
    void Cover();
    // A picture by its number: 0 none, 1 to 53 those from "0" on.
    void SetFrame(int frame);
    void CardOpen() { face_->object->Get<ClipPlayer>()->Play("cardOpen"); }
    bool IsOpen() const { return open_; }
    // Lights it as one that can be played.
    void RegisterBoneMark(bool on);
    bool IsMarked() const { return light_->object->ActiveSelf(); }
    void Choose(bool on, Color frame = {}) {
        chosen_->object->SetActive(on);
        chosen_->SetTint(frame);
    }
    void SetDepth(int depth);
    // What is above the table throws a shadow on it.
    void Raise(bool on) { shadow_->object->SetActive(on); }
    void SetAlpha(float alpha) { face_->SetAlpha(alpha); }
    void SetTint(Color color);
    Fading Face() const { return face_; }
    // Unknown, face down and parked for the next hand.
    void Reset();

protected:
    void Build() override;
    void OnFrame() override;

private:
    void Show();

    bool open_ = false;
    FIELD(Sprite, shadow_);
    FIELD(Sprite, light_);
    FIELD(Sprite, pad_);  // how thick it is
    FIELD(Sprite, face_);
    FIELD(Sprite, chosen_);
    Running lighting_;
};
