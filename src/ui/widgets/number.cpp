/*
 * Spells an amount in digit sprites and counts to it. NumSet and NumSetNotComma choose the unit
 * and the sprite names, then Take keeps the old and the new amount and writes the digits. NumStart
 * and NumStartAdd count to the new amount through GoldRolling, which has ShowCount lay out the
 * number at each step. An amount therefore has to be set before a count starts, and setting one
 * stops the count that is running.
 */
#include "ui/widgets/number.h"

#include <algorithm>
#include <cstdlib>

#include "core/text/global_functions.h"
#include "ui/money_roll.h"

namespace {

constexpr float kFade = 0.4f;

// Write begins at the right, so "1,234" is handed to it as "432,1".
std::string Reversed(std::string text) {
    std::reverse(text.begin(), text.end());
    return text;
}

}  // namespace

void Number::Build() {
    SpriteNumber::Build();
    sprBg = AddPart("plate", depth - 1);
    Show(sprBg, false);
}

std::string Number::int_2_char(int64_t amount) { return Reversed(cGlobalFunctions::GetSeptString(std::abs(amount))); }

void Number::NumSet(int64_t data, bool bEnable) {
    // Has to be settled before Take, which divides by the unit.
    bUnitK = std::abs(data) >= cGlobalFunctions::Million;
    name = Prefix(data);
    Spell(sprK, name + "k");
    // The unit is hidden at once, but without `bEnable` it only appears when GoldRolling shows it
    // after its delay.
    if (!bUnitK || bEnable) Show(sprK, bUnitK);
    Take(data, int_2_char, bEnable);
}

// Negative amounts use the win sprites here too, so only the sign tells them apart.
void Number::NumSetNotComma(int64_t data, bool bEnable) {
    bUnitK = false;
    name = WinImgName;
    Show(sprK, false);
    Take(
        data, [](int64_t amount) { return Reversed(std::to_string(std::abs(amount))); }, bEnable);
}

void Number::Take(int64_t data, std::string (*spell)(int64_t), bool bEnable) {
    counting_.Stop();
    // Both amounts are divided by the new one's unit, so that a count stays in one unit: going
    // from 500,000 to 2,500,000 keeps 500 and 2500.
    const int64_t unit = bUnitK ? 1000 : 1;
    _nGold_old = amount_ / unit;
    _nGold = data / unit;
    amount_ = data;
    szMoney = spell(_nGold);
    const size_t before = _lNumber.size();
    AddDigits(szMoney.size());
    // Without `bEnable` only the sprites just added are hidden; older ones stay as they were.
    for (size_t i = bEnable ? 0 : before; i < _lNumber.size(); ++i) Show(_lNumber[i], bEnable);
    const float left = Write(name, szMoney);
    Spell(sprWinLose, name + (data < 0 ? "-" : "+"));
    if (!bEnable || _shift != SHIFTDIRECTION::CENTER) return;
    // `left` is 0 or negative. With DisX 20 and DisPoint 14, "1,234" gives -68, so the sign stands
    // at -90.5 and the whole group moves right by 34.
    Place(sprK, DisX + 5);
    Place(sprWinLose, left - DisX - 2.5f);
    Show(sprWinLose, true);
    DirectionTrans->SetLocalPosition({-left / 2, 0});
}

void Number::NumStart(float time, float delay) { CountFrom(0, time, delay); }

void Number::NumStartAdd(float time, float delay, bool /*bCoinEff*/) { CountFrom(_nGold_old, time, delay); }

void Number::CountFrom(int64_t before, float time, float delay) {
    counting_.Stop();
    // With equal values nothing starts, so digits that are hidden stay hidden.
    if (before != _nGold) counting_ = Start(GoldRolling(time, delay, before, _nGold));
}

Routine Number::GoldRolling(float time, float delay, int64_t startMoney, int64_t endMoney) {
    co_await Seconds(delay);
    // The unit's colour follows the direction of the count, while the digits keep the prefix that
    // was chosen with the amount.
    Spell(sprK, (endMoney > startMoney ? WinImgName : LoseImgName) + "K");
    Show(sprK, bUnitK);
    Show(sprBg, true);
    for (const auto& digit : _lNumber) Show(digit, true);
    co_await RollMoney([this](int64_t money) { ShowCount(money); }, startMoney, endMoney, time);
}

void Number::ShowCount(int64_t number) {
    const std::string text = int_2_char(number);
    Write(name, text);
    const auto length = static_cast<float>(text.size());
    // Roughly the room that is saved because commas are narrower than digits.
    const float saved = length * (DisX - DisPoint) / 2, sign = saved - DisX * length - 15, unit = DisX + 15;
    // Five characters with DisX 20 and DisPoint 14 give 15 for `saved`, -100 for `sign` and 35 for
    // `unit`.
    Place(sprK, unit);
    if (number != 0) {
        Spell(sprWinLose, name + (number < 0 ? "-" : "+"));
        Place(sprWinLose, sign);
        Show(sprWinLose, true);
    }
    // The plate is centred between the sign and the unit, or the last digit's place if there is no
    // unit: at -32.5 or -50 in that example.
    Place(sprBg, (sign + (bUnitK ? unit : 0)) / 2);
    sprBg->SetWidth(static_cast<int>(DisX * (length + 5)));
    DirectionTrans->SetLocalPosition({CountPlace(length), 0});
}

// Returns where the digits are placed: in the middle, unless a long number is aligned to one side.
float Number::CountPlace(float length) const {
    // With DisX 20, seven characters are placed at 60, or at 23 with a unit; aligned to the left
    // they are placed at 70.
    if (length >= 7 && _shift == SHIFTDIRECTION::RIGHT) return 3 * DisX - (bUnitK ? 37 : 0);
    if (length >= 7 && _shift == SHIFTDIRECTION::LEFT) return 2.5f * DisX + DisX * (length - 6);
    return DisX * (length - 1) / 2;
}

void Number::LabelSet(int64_t startMoney, int64_t endMoney) {
    if (startMoney != -1) startLbMoney = startMoney;
    endLbMoney = endMoney;
    lbUpate = true;
}

void Number::labelRolling(Ref<Label> label, float time, float delay) {
    // The amounts are copied into the routine, so a later LabelSet affects only the next count.
    // `counting_` doesn't hold this routine, so stopping the number's own count leaves it running.
    Start(labelRolling(label, time, delay, startLbMoney, endLbMoney));
}

Routine Number::labelRolling(Ref<Label> label, float time, float delay, int64_t startMoney, int64_t endMoney) {
    lbUpate = false;
    co_await Seconds(delay);
    co_await RollMoney(label, startMoney, endMoney, time);
}

void Number::AlphaChange(int idx, float value, float time, float delay) {
    if (idx < 0 || idx >= static_cast<int>(_lNumber.size())) return;
    // These fades are added to the running ones instead of replacing them, so calls for several
    // digits can overlap.
    for (const auto& part : {_lNumber[idx], sprWinLose, sprK})
        alphaTween.push_back(Tween::Fade(part.get(), value, time).Delay(delay));
}

// Starts from the original place, so repeated calls don't climb higher. The fade-in shares the
// delay of the movement.
Tween Number::Rise(float upDistance, float upTime, float delayTime) {
    ResetPos();
    SpriteNumber::AlphaChange(1, kFade, delayTime);
    return Tween::MoveBy(object, {0, upDistance}, upTime).With(CurveUp).Delay(delayTime);
}

void Number::MoveNumber(float upDistance, Vec3 toPos, float upTime, float downTime, float delayTime, Call callback) {
    Rise(upDistance, upTime, delayTime)
        .Then(Tween::Move(object, toPos, downTime).With(CurveDown))
        .End(CALL(CompleteHide))
        .End(callback);
}

void Number::MoveNumberUp(float upDistance, float upTime, float delayTime, Call callback) {
    Rise(upDistance, upTime, delayTime).End(CALL(CompleteHide)).End(callback);
}

void Number::CompleteHide() { SpriteNumber::AlphaChange(0, kFade, 0); }

void Number::SetWinLosePos(std::string_view spriteName, float x, float y, float z) {
    Spell(sprWinLose, spriteName);
    // The sign hangs under DirectionTrans, whose offset is taken off so that x, y and z count from
    // the number itself.
    sprWinLose->object->SetLocalPosition(Vec3{x, y, z} - DirectionTrans->LocalPosition());
}

void Number::Clear() {
    counting_.Stop();
    amount_ = _nGold = _nGold_old = 0;
    bUnitK = false;
    Show(sprBg, false);
    ResetData();
}

void Number::ResetData() {
    // Blanks the digit sprites but leaves their objects active.
    Write(name, "");
    Show(sprWinLose, false);
    Show(sprK, false);
}
