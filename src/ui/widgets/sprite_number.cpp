/*
 * Lays out a number's characters as sprites under one shared object, and fades them together.
 * Build makes that object, the sign and the unit; AddDigits adds digit sprites as longer texts
 * need them, and Write fills them from the right.
 */
#include "ui/widgets/sprite_number.h"

namespace {
bool IsPoint(char c) { return c == ',' || c == '.'; }
}  // namespace

void SpriteNumber::Build() {
    startPosLocal = object->LocalPosition();
    // Has to exist before AddPart, which hangs each part under it.
    DirectionTrans = Object::Make("digits", object);
    sprWinLose = AddPart("sign", depth);
    sprK = AddPart("unit", depth);
    Show(sprWinLose, false);
    Show(sprK, false);
}

Sprite* SpriteNumber::AddPart(std::string name, int depth) {
    auto* part = Object::Make(std::move(name), DirectionTrans.get())->Add<Sprite>();
    part->SetAtlas(atlas);
    part->SetDepth(depth);
    return part;
}

// Sprites are never removed; Write blanks those that a shorter text leaves over.
void SpriteNumber::AddDigits(size_t upTo) {
    while (_lNumber.size() < upTo) _lNumber.push_back(AddPart("number" + std::to_string(_lNumber.size()), depth));
}

float SpriteNumber::Write(const std::string& prefix, std::string text) {
    // Pads with zero characters, which mark unused sprites, and leaves one more so that `text[i +
    // 1]` can be read at the last sprite.
    text.resize(_lNumber.size() + 1);
    float next = 0, left = 0;
    for (size_t i = 0; i < _lNumber.size(); ++i) {
        const char shown = text[i];
        // A space shows nothing but still takes up room.
        Spell(_lNumber[i], shown && shown != ' ' ? prefix + shown : "");
        if (!shown) continue;
        Place(_lNumber[i], left = next);
        // With distances 20 and 14, "432,1" is placed at 0, -20, -40, -54 and -68.
        next -= IsPoint(shown) || IsPoint(text[i + 1]) ? DisPoint : DisX;
    }
    return left;
}

void SpriteNumber::Spell(const Ref<Sprite>& sprite, std::string_view name) {
    sprite->SetSprite(name);
    sprite->MakePixelPerfect();
}

std::vector<Sprite*> SpriteNumber::Parts() const {
    std::vector<Sprite*> parts{sprWinLose.get(), sprK.get()};
    for (const auto& digit : _lNumber) parts.push_back(digit.get());
    return parts;
}

void SpriteNumber::SetAlpha(float value) {
    // A fade still running would overwrite the new value.
    AlphaStop();
    for (Sprite* part : Parts()) part->SetAlpha(value);
}

void SpriteNumber::AlphaChange(float value, float time, float delay) {
    AlphaStop();
    for (Sprite* part : Parts()) alphaTween.push_back(Tween::Fade(part, value, time).Delay(delay));
}

void SpriteNumber::AlphaStop() {
    for (Tween& fade : alphaTween) fade.Kill();
    alphaTween.clear();
}
