#pragma once
#include "engine/widgets/label.h"
#include "ui/widgets/sprite_number.h"

// An amount that counts up over a plate, in thousands from a million on. Longer amounts add to its pictures.
class Number : public SpriteNumber {
public:
    using SpriteNumber::SpriteNumber;

    Ref<Sprite> sprBg;  // as wide as the number; it has the look that the scene gives it
    Curve CurveUp = Curve::Smooth(), CurveDown = Curve::Smooth();
    bool bUnitK = false;
    std::string szMoney;                 // what it shows, the rightmost character first
    std::string name;                    // before the characters
    int64_t _nGold = 0, _nGold_old = 0;  // the amount and the one before, in thousands with bUnitK
    int64_t startLbMoney = 0, endLbMoney = 0;
    bool lbUpate = false;

    // `bEnable` shows it; otherwise a count will.
    void NumSet(int64_t data, bool bEnable);
    void NumSetNotComma(int64_t data, bool bEnable);
    void NumSetAdd(int64_t data) { NumSet(amount_ + data, false); }
    int64_t getGold() const { return _nGold; }

    // From 0, and from the amount before. Both need what NumSet was told.
    void NumStart(float time, float delay);
    void NumStartAdd(float time, float delay, bool bCoinEff);
    Routine GoldRolling(float time, float delay, int64_t startMoney, int64_t endMoney);

    // A label that counts beside it. A start of -1 keeps the last one.
    void LabelSet(int64_t startMoney, int64_t endMoney);
    void labelRolling(Ref<Label> label, float time, float delay);
    Routine labelRolling(Ref<Label> label, float time, float delay, int64_t startMoney, int64_t endMoney);

    using SpriteNumber::AlphaChange;
    void AlphaChange(int idx, float value, float time, float delay);
    // Rises, goes to its place and fades out there; or fades out where it has risen to.
    void MoveNumber(float upDistance, Vec3 toPos, float upTime, float downTime, float delayTime, Call callback);
    void MoveNumberUp(float upDistance, float upTime, float delayTime, Call callback);
    void CompleteHide();

    void SetWinlose(bool on) { Show(sprWinLose, on); }
    void SetWinLosePos(std::string_view spriteName, float x, float y, float z);
    void SetBg(bool on) { Show(sprBg, on); }
    void Clear();
    void ResetData();

    static std::string int_2_char(int64_t amount);

    void Build() override;

private:
    void Take(int64_t data, std::string (*spell)(int64_t), bool bEnable);
    void CountFrom(int64_t before, float time, float delay);
    void ShowCount(int64_t number);
    float CountPlace(float length) const;
    Tween Rise(float upDistance, float upTime, float delayTime);

    int64_t amount_ = 0;
    Running counting_;
};
