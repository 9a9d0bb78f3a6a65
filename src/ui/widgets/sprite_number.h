#pragma once
#include "engine/motion/tween.h"
#include "engine/widgets/sprite.h"

enum class SHIFTDIRECTION { LEFT, RIGHT, CENTER };
using SHIFTDIRECTION_01 = SHIFTDIRECTION;

// The pictures of a number's characters, and how far apart they stand.
struct DigitArt {
    std::string atlas = "Digits";
    // Beginnings of the characters' sprite names, for gains and for losses.
    std::string WinImgName = "NUM_WIN_", LoseImgName = "NUM_LOSE_";
    float DisX = 20;      // distance from one character to the next
    float DisPoint = 14;  // the same beside a comma or point
    float DisUnit = 23;   // ImageNumber's distance from the last digit to the unit
    int depth = 10;
};

// A number spelled in pictures, one for each character. It can have a sign on the left and a unit on the right.
class SpriteNumber : public Component, public DigitArt {
public:
    explicit SpriteNumber(DigitArt art = {}) : DigitArt(std::move(art)) {}

    Ref<Sprite> sprWinLose, sprK;
    std::vector<Ref<Sprite>> _lNumber;  // the rightmost character first
    Ref<Object> DirectionTrans;         // holds all characters, the sign and the unit, and moves to align them
    Vec3 startPosLocal;
    SHIFTDIRECTION _shift = SHIFTDIRECTION::CENTER;

    void SetShift(SHIFTDIRECTION shift) { _shift = shift; }
    void ResetPos() { object->SetLocalPosition(startPosLocal); }
    void SetAlpha(float value);
    // Starts a fade, which replaces those that are still running.
    void AlphaChange(float value, float time, float delay);
    void AlphaStop();

    void Build() override;

protected:
    Sprite* AddPart(std::string name, int depth);
    void AddDigits(size_t upTo);
    // Writes the text, which has to be reversed, from right to left, beginning at 0, as far as there are sprites.
    // Returns the place of the leftmost character.
    float Write(const std::string& prefix, std::string text);
    static void Spell(const Ref<Sprite>& sprite, std::string_view name);
    static void Show(const Ref<Sprite>& sprite, bool on) { sprite->object->SetActive(on); }
    static void Place(const Ref<Sprite>& sprite, float x) { sprite->object->SetLocalPosition({x, 0}); }
    const std::string& Prefix(int64_t number) const { return number < 0 ? LoseImgName : WinImgName; }
    std::vector<Sprite*> Parts() const;

    std::vector<Tween> alphaTween;
};
