#pragma once
#include "engine/widgets/label.h"
#include "ui/anim/time_container.h"
#include "ui/widgets/sprite_number.h"

// Reads, writes and counts amounts as labels show them.
struct StringExtender {
    using Formatter = std::function<std::string(int64_t)>;
    static inline const Curve easingInOut = Curve::Smooth();

    // Reads an amount such as "12G", "1G 50S" or "3,450S" and returns it in silver. An empty text counts as 0; other
    // texts that aren't amounts may throw.
    static int64_t ToLongNumber(std::string text);
    // Returns what a hand brought as text, with its sign: "+2G 50S". From 10 gold on, the silver is left out.
    static std::string ToStringResultType(int64_t m_Money);

    // Counts from the number that the label shows to `target`. First stops all routines of the label. Without
    // `editFunc` the text is the number with commas. Unless `m_shift` is CENTER, the label may also move, depending on
    // the length of its text.
    static void SetNumberTween(Ref<Label> label, int64_t target, TimeContainer t, Formatter editFunc = {},
                               SHIFTDIRECTION_01 m_shift = SHIFTDIRECTION_01::CENTER);
    // The same without counting.
    static void SetNumberTween(Ref<Label> label, int64_t target, Formatter editFunc, SHIFTDIRECTION_01 m_shift);
    static Routine NumberTweening(Ref<Label> label, int64_t target, TimeContainer t, Formatter editFunc,
                                  SHIFTDIRECTION_01 m_shift);
    static void SetNumber(Ref<Label> label, int64_t number);
};
