#pragma once
#include "ui/widgets/sprite_number.h"

enum class NUMBER_TYPE { DEFALUT, NO_DICISION };  // with commas, or the bare digits
enum class UNIT_TYPE {
    NOT_USE,
    ONLY_K,  // from a million on, a "K" behind the full amount; none with NO_DICISION
    USE_ALL  // an amount of money, such as "12G" or "2G 50S"
};
enum class ROLLING_TYPE { DEFAULT, SLOT_UtD, SLOT_DtU };  // SLOT_DtU turns digit after digit, the others count

// A number that counts or rolls to its next value. It shows nothing before InitImageNumber is called:
//     m_win = Group({0, 40})->Add<ImageNumber>(DigitArt{.depth = NextDepth()});
//     m_win->InitImageNumber(true, UNIT_TYPE::ONLY_K, NUMBER_TYPE::DEFALUT);
//     m_win->SetNumber(12'345, false);
//     m_win->RollNumber(0.5f, 0);
class ImageNumber : public SpriteNumber {
public:
    using SpriteNumber::SpriteNumber;

    NUMBER_TYPE numberType = NUMBER_TYPE::DEFALUT;
    UNIT_TYPE unitType = UNIT_TYPE::NOT_USE;
    ROLLING_TYPE rollType = ROLLING_TYPE::DEFAULT;
    int roundCnt = 1;  // how often each digit passes from 9 to 0 with SLOT_DtU
    bool bWinlose = true;
    std::string unitString = "K";
    int64_t _nData = 0, nowData = 0;  // the value that it counts to, and the one that it shows
    bool bInit = false, enableK = false;

    void InitImageNumber(bool UseWinLose, UNIT_TYPE UnitType, NUMBER_TYPE type);
    // Sets the value that RollNumber counts to. With `bSet` it is shown at once.
    void SetNumber(int64_t data, bool bSet);
    void RollNumber(float time, float delay);
    int64_t GetNumber() const { return _nData; }
    void ClearNumber() { SetNumber(0, true); }
    void DestoryNumber();

    void SetColor(Color color);
    void SetRollType(ROLLING_TYPE type) { rollType = type; }
    void SetRoundCount(int count) { roundCnt = count; }
    // Return the approximate x of a centred number's left and right ends.
    float GetLeftEnd() const { return _shift == SHIFTDIRECTION::RIGHT ? 0 : -Reach(); }
    float GetRightEnd() const { return _shift == SHIFTDIRECTION::LEFT ? 0 : Reach(); }

private:
    std::string LongToString(int64_t number);
    void Rolling(int64_t number, int64_t sign);
    void Align(float left);
    Tween TurnDigits(float time);
    float Reach() const { return DirectionTrans->LocalPosition().x + (bWinlose ? DisX : 0); }

    Tween rollTween;
};
