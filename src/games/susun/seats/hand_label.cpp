/*
 * Shows a hand's name with its multiplier on a dark plate, which strong hands exchange for a
 * special one. Show picks the pictures by grade, WriteMulti lays them out, and a coroutine fades
 * the panel in and, after a hold time, out again. Showing a new hand first stops the old
 * coroutine, so two never fade the same panel.
 */
#include "games/susun/seats/hand_label.h"

#include <algorithm>

#include "engine/motion/clip_player.h"
#include "games/susun/language.h"
#include "games/susun/table_sounds.h"
#include "games/table/layers.h"
#include "protocol/room/susun.h"

namespace {
constexpr float kDigit = 28;
constexpr int kSpecial = static_cast<int>(GRADE_POINT_05::SPECIAL_PAIR6);
}  // namespace

void HandLabel_05::Build() {
    panel_ = Layer({}, TableLayer::kMarks, 1);
    panel_->object->SetLocalScale({scale_, scale_, 1});
    const auto in = In(panel_->object);
    mJokboBG = Image({}, "PLATE_DARK", {212, 52});
    m_SpecialJokboBG = Image({}, "PAD_BESTHAND_1", {270, 70}, "Susun");
    mJokbo = Image({}, "", {}, "SusunHands");
    m_objMulti = Group({});
    m_objMulti->Add<ClipPlayer>();
    const auto inMulti = In(m_objMulti.get());
    for (size_t i = 0; i < m_ItemNumSet.size(); ++i)
        m_ItemNumSet[i] = Image({kDigit * static_cast<float>(i), 0}, "", {30, 46}, "Susun");
    Clear();
}

void HandLabel_05::Clear() {
    showing_.Stop();
    panel_->object->SetActive(false);
}

void HandLabel_05::Show(int level, int multi, const GroupTimers& timer, float fade, float hold) {
    Clear();
    if (!GradeOf(level)) return;
    const int grade = static_cast<int>(*GradeOf(level));
    const bool bonus = level > 99, special = grade >= kSpecial, high = grade >= 8;
    // A multiplier of 1 is not written, and such a hand stays on the dark plate even with a bonus.
    const bool strong = (bonus || special || high) && multi > 1;
    mJokbo->SetSprite(GetLanguage((bonus || special ? "F_JSP" : "JB") + std::to_string(grade)));
    mJokbo->MakePixelPerfect();
    m_SpecialJokboBG->SetSprite(bonus || special ? "PAD_BESTHAND_1" : "PAD_BESTHAND_2");
    // The name must have its picture and size by now, because WriteMulti measures its width.
    WriteMulti(multi, special ? "NUM_MM_" : bonus || high ? "NUM_SM_" : "NUM_M_");
    panel_->object->SetActive(true);
    showing_ = Start(ShowRoutine(timer, fade, hold, strong));
}

// Writes the multiplier beside the hand's name, and centres both together.
void HandLabel_05::WriteMulti(int multi, const std::string& digits) {
    // There are three digit pictures beside the sign, so larger multipliers are shown as 999.
    const std::string text = multi > 1 ? std::to_string(std::min(multi, 999)) : "";
    const float width = text.empty() ? 0 : kDigit * static_cast<float>(text.size() + 1);
    // For a name 100 wide and a multiplier of 12, the width is 84. The name's centre moves to -42
    // and the sign's to 22, so both together reach from -92 to 92.
    const float left = -width / 2, half = static_cast<float>(mJokbo->Width()) / 2;
    mJokbo->object->SetLocalPosition({left, 0});
    m_objMulti->SetLocalPosition({left + half + kDigit / 2, 0});
    m_objMulti->SetActive(!text.empty());
    m_ItemNumSet[0]->SetSprite(digits + "10");
    for (size_t i = 1; i < m_ItemNumSet.size(); ++i)
        m_ItemNumSet[i]->SetSprite(i <= text.size() ? digits + text[i - 1] : "");
    const int all = mJokbo->Width() + static_cast<int>(width) + 24;
    mJokboBG->SetWidth(all);
    m_SpecialJokboBG->SetWidth(all + 40);
}

Routine HandLabel_05::ShowRoutine(GroupTimers timer, float fade, float hold, bool strong) {
    m_SpecialJokboBG->SetAlpha(0);
    mJokboBG->SetAlpha(0.8f);
    if (m_objMulti->ActiveSelf()) m_objMulti->Get<ClipPlayer>()->Play("SpecialJokboDown");
    if (strong) Announce(SOUNDIDX_05::GS_SPECIAL_PEDIGREE3);
    co_await Over(timer(fade), [&](float share) { panel_->SetAlpha(share); });
    if (strong) {
        Announce(SOUNDIDX_05::GS_SPECIALGOLDEFF);
        // The dark plate goes at once, while the special one fades in.
        mJokboBG->SetAlpha(0);
        co_await Over(timer(fade), [&](float share) { m_SpecialJokboBG->SetAlpha(share); });
    }
    // Ending here leaves the panel showing until the next Show or Clear.
    if (hold <= 0) co_return;
    co_await Delay(timer(hold));
    co_await Over(timer(fade), [&](float share) { panel_->SetAlpha(1 - share); });
    panel_->object->SetActive(false);
}
