/*
 * Draws a domino from five stacked sprites and keeps its face in step with its numbers, its open
 * state and the chosen set. Build creates the parts and ends with Reset, which needs them all.
 * After that, changes of state go through Show, while OnFrame corrects the parts that depend on
 * the bone's rotation.
 */
#include "games/domino/chain/bone.h"

#include "core/store/config.h"
#include "ui/anim/ruvo.h"

void Card_37::Build() {
    constexpr Vec2 kFace(kWidth, kLength), kGlow(kWidth + 24, kLength + 24);
    shadow_ = Image({}, "BONE_SHADOW", kGlow, "Domino");
    light_ = Image({0, -6}, "BONE_LIGHT", kGlow + Vec2{12, 24}, "Domino");
    pad_ = Image({}, "BONE_PAD", kFace, "Bones");
    face_ = Image({}, "b0", kFace, "Bones");
    face_->object->Add<ClipPlayer>();
    chosen_ = Image({}, "BONE_SELECT", kGlow, "Domino");
    touch = face_->object->Add<Collider>();
    touch->SetSize(kWidth, kLength);
    On<BoneColorChanged>(&Card_37::Show);
    Reset();
}

void Card_37::Reset() {
    Take(kUnknown);
    Cover();
    SetAlpha(1);
    SetDepth(0);
    Raise(false);
    Choose(false);
    RegisterBoneMark(false);
    touch->SetEnabled(false);
}

// Doesn't redraw: the new numbers appear with the next Show, which CardSpriteOpen calls.
void Card_37::Take(const st37_BONE& known) {
    bone = known;
    face_->object->name = known.nIDX < 0 ? "bone" : "bone" + std::to_string(known.nIDX);
}

void Card_37::CardSpriteOpen() {
    open_ = true;
    Show();
}

void Card_37::Cover() {
    open_ = false;
    Show();
}

void Card_37::SetFrame(int frame) {
    if (frame >= 0 && frame <= 53) face_->SetSprite(frame ? std::to_string(frame - 1) : "");
}

void Card_37::Show() {
    const char* colour = Config::getInt(CONFIGIDX::BONE_COLOR) ? "c" : "b";
    // An open 3-5 uses "c3-5" or "b3-5", but the back is "b0" in both sets.
    face_->SetSprite(open_ ? fmt::format("{}{}-{}", colour, bone.nFIRST.value, bone.nSECOND.value) : "b0");
}

void Card_37::RegisterBoneMark(bool on) {
    if (on == light_->object->ActiveSelf()) return;
    lighting_.Stop();
    light_->object->SetActive(on);
    if (on) lighting_ = Start(RuvoCoroutines::AlphaChange(light_, true, 0.3f));
}

// Keeps the thickness and the shadow below the bone on the screen, however the bone is turned.
void Card_37::OnFrame() {
    constexpr float kThick = 12, kDegree = 3.14159265f / 180;
    const float turned = object->LocalAngles().z * kDegree;
    // Screen-down in the bone's own axes: (0, -1) when upright, (-1, 0) when turned by 90 degrees.
    const Vec2 below{-std::sin(turned), -std::cos(turned)};
    pad_->object->SetLocalPosition(below * kThick);
    shadow_->object->SetLocalPosition(below * (kThick + 8));
    // Under a translucent face the pad would show through.
    pad_->SetAlpha(face_->Alpha() < 1 ? 0 : 1);
}

void Card_37::SetTint(Color color) {
    for (const auto* part : {&face_, &pad_}) (*part)->SetTint(color);
}

void Card_37::SetDepth(int depth) {
    // Five depths per bone keep neighbours apart: depth 1 takes 5 to 9, depth 2 starts at 10.
    int part = depth * 5;
    for (const auto* sprite : {&shadow_, &light_, &pad_, &face_, &chosen_}) (*sprite)->SetDepth(part++);
    touch->SetDepth(face_->Depth());
}
