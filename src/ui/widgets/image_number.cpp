/*
 * Shows an amount as a row of sprites for its characters, with optional sprites for a unit and a
 * sign. InitImageNumber has to come first, since SetNumber and RollNumber do nothing before it.
 * SetNumber stores the target in _nData and RollNumber leads nowData to it with a tween. Both put
 * amounts on display through Rolling, which formats the number, writes it and aligns the row.
 */
#include "ui/widgets/image_number.h"

#include <algorithm>
#include <cstdlib>

#include "core/text/global_functions.h"

namespace {

constexpr int kWithCommas = 25, kPlain = 18;  // highest number of characters

// Returns the digits of an amount, the units first.
std::string Digits(int64_t amount, size_t atLeast = 1) {
    std::string digits = std::to_string(std::abs(amount));
    std::reverse(digits.begin(), digits.end());
    // Adds leading zeros, which stand at the end here: 50 with at least 4 digits becomes 0500.
    digits.resize(std::max(digits.size(), atLeast), '0');
    return digits;
}

}  // namespace

void ImageNumber::InitImageNumber(bool UseWinLose, UNIT_TYPE UnitType, NUMBER_TYPE type) {
    DestoryNumber();
    bWinlose = UseWinLose;
    unitType = UnitType;
    numberType = type;
    AddDigits(type == NUMBER_TYPE::NO_DICISION ? kPlain : kWithCommas);
    bInit = true;
}

void ImageNumber::DestoryNumber() {
    // Comes first, because a running roll would go on writing to the destroyed digits.
    rollTween.Kill();
    for (const auto& digit : _lNumber) digit->object->Destroy();
    _lNumber.clear();
}

void ImageNumber::SetNumber(int64_t data, bool bSet) {
    if (!bInit) return;
    _nData = data;
    if (!bSet) return;
    rollTween.Kill();
    Rolling(data, data);
}

void ImageNumber::RollNumber(float time, float delay) {
    if (!bInit || nowData == _nData) return;
    rollTween.Kill();
    rollTween = rollType == ROLLING_TYPE::SLOT_DtU
                    ? TurnDigits(time)
                    : Tween::Count(this, nowData, _nData, time, [this](int64_t number) { Rolling(number, number); });
    rollTween.Delay(delay).End([this] { Rolling(_nData, _nData); });
}

// Turns one digit after the other, from the units on, to its new value. Each digit passes from 9 to 0 `roundCnt` times.
Tween ImageNumber::TurnDigits(float time) {
    const size_t count = std::max(Digits(nowData).size(), Digits(_nData).size());
    const auto turn = [=, this, from = Digits(nowData, count), to = Digits(_nData, count)](double turned) {
        std::string shown(count, '0');
        for (size_t i = 0; i < count; ++i) {
            // With a roundCnt of 1, a digit going from 7 to 2 moves 5 steps: 8, 9, 0, 1, 2. Digit
            // i does so while `turned` goes from i to i + 1.
            const double way = to[i] - from[i] + 10 * roundCnt;
            const int moved = static_cast<int>(way * std::clamp(turned - static_cast<double>(i), 0.0, 1.0));
            shown[count - 1 - i] = static_cast<char>('0' + (from[i] - '0' + moved) % 10);
        }
        const int64_t amount = std::strtoll(shown.c_str(), nullptr, 10);
        Rolling(_nData < 0 ? -amount : amount, _nData);
    };
    // Here `time` is for one digit, so three digits at 0.5 take 1.5.
    const auto all = static_cast<float>(count);
    return Tween::Number(this, 0, all, all * time, turn).With(Ease::kLinear);
}

void ImageNumber::Rolling(int64_t number, int64_t sign) {
    nowData = number;
    // Must run before the unit is spelled and shown, as it can change unitString and enableK.
    std::string text = LongToString(number);
    std::reverse(text.begin(), text.end());
    const std::string& prefix = Prefix(sign);
    const float left = Write(prefix, text);
    Spell(sprK, prefix + unitString);
    Place(sprK, DisUnit);
    Show(sprK, enableK);
    Spell(sprWinLose, sign == 0 ? "" : prefix + (sign > 0 ? "+" : "-"));
    Place(sprWinLose, left - DisX);
    Show(sprWinLose, bWinlose);
    Align(left);
}

void ImageNumber::Align(float left) {
    float at = 0;
    if (_shift == SHIFTDIRECTION::LEFT) at = -left;
    // The row reaches from `left` to the unit at DisUnit: with -100 and 20 it moves by 40 and
    // spans -60 to 60.
    if (_shift == SHIFTDIRECTION::CENTER) at = -(left + (enableK ? DisUnit : 0)) / 2;
    DirectionTrans->SetLocalPosition({at, 0});
}

std::string ImageNumber::LongToString(int64_t number) {
    const int64_t amount = std::abs(number);
    if (numberType == NUMBER_TYPE::NO_DICISION) return std::to_string(amount);
    std::string text = cGlobalFunctions::GetSeptString(amount);
    enableK = unitType == UNIT_TYPE::ONLY_K && amount >= cGlobalFunctions::Million;
    if (unitType != UNIT_TYPE::USE_ALL || amount == 0) return text;
    text = cGlobalFunctions::GetMoneyString(amount);
    // Removes the colour marks.
    for (size_t mark; (mark = text.find('[')) != text.npos;) text.erase(mark, text.find(']', mark) + 1 - mark);
    enableK = true;
    // The last character is the unit, which has a sprite of its own: 12K becomes 12 with the unit
    // K.
    unitString = text.back();
    text.pop_back();
    return text;
}

void ImageNumber::SetColor(Color color) {
    for (Sprite* part : Parts()) part->SetColor(color);
}
