#pragma once
#include "engine/widgets/label.h"
#include "ui/widgets/sprite_number.h"

// Shows an amount, and can count to it. NumSet shows amounts from a million on in thousands.
class Number : public SpriteNumber {
public:
    using SpriteNumber::SpriteNumber;

    Ref<Sprite> sprBg;  // the plate behind the number; the caller has to choose its sprite
    Curve CurveUp = Curve::Smooth(), CurveDown = Curve::Smooth();
    bool bUnitK = false;
    std::string szMoney;                 // the number's characters without its sign, the rightmost one first
    std::string name;                    // beginning of the characters' sprite names
    int64_t _nGold = 0, _nGold_old = 0;  // the amount and the one before, in thousands with bUnitK
    int64_t startLbMoney = 0, endLbMoney = 0;
    bool lbUpate = false;

    // Sets the amount, and with `bEnable` also shows it if it was hidden.
    void NumSet(int64_t data, bool bEnable);
    void NumSetNotComma(int64_t data, bool bEnable);
    void NumSetAdd(int64_t data) { NumSet(amount_ + data, false); }
    int64_t getGold() const { return _nGold; }

    // Both count to the amount that was set last: NumStart from 0, NumStartAdd from the amount before.
    void NumStart(float time, float delay);
    void NumStartAdd(float time, float delay, bool bCoinEff);
    Routine GoldRolling(float time, float delay, int64_t startMoney, int64_t endMoney);

    // Sets the amounts between which labelRolling counts. A start of -1 keeps the last start.
    void LabelSet(int64_t startMoney, int64_t endMoney);
    void labelRolling(Ref<Label> label, float time, float delay);
    Routine labelRolling(Ref<Label> label, float time, float delay, int64_t startMoney, int64_t endMoney);

    using SpriteNumber::AlphaChange;
    void AlphaChange(int idx, float value, float time, float delay);
    // Both move the number up first. Then MoveNumber moves it to `toPos` before fading it out; MoveNumberUp only fades
    // it out.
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
