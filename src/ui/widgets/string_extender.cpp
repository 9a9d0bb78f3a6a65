/*
 * Converts between amounts and label texts, and lets a label count from one amount to another.
 * Read turns a text into silver, at 100 silver to one gold. NumberTweening reads the label once,
 * writes a mixed value in each frame and ends on the exact target, while Shift moves a label that
 * isn't centred according to its text's length.
 */
#include "ui/widgets/string_extender.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cstdlib>
#include <optional>

#include "core/text/global_functions.h"

namespace {

constexpr size_t kLong = 7;  // from this length on, a label that is not centred is shifted

std::optional<int64_t> Read(std::string text) {
    // Without the S, spaces and commas, "1G 50S" becomes "1G50" and then "150", while "12G"
    // becomes "1200".
    std::erase_if(text, [](char c) { return c == 'S' || c == ' ' || c == ','; });
    // Replaces the G by as many zeros as are missing, so that two digits of silver follow the gold: "1G5" becomes
    // "105".
    if (const size_t gold = text.find('G'); gold != text.npos)
        text.replace(gold, 1, std::string(2 - std::min<size_t>(2, text.size() - gold - 1), '0'));
    // Texts that still end in a letter count as 0, just like empty ones.
    if (text.empty() || std::isalpha(static_cast<unsigned char>(text.back()))) return 0;
    // `from_chars` accepts a minus but not a plus, so a leading plus is skipped.
    const char *from = text.data() + text.starts_with('+'), *end = text.data() + text.size();
    int64_t value = 0;
    const auto [read, error] = std::from_chars(from, end, value);
    // Leftover characters or a value too large for 64 bits give no result.
    return error == std::errc() && read == end ? std::optional(value) : std::nullopt;
}

// An empty function would throw when called, so the one with commas takes its place.
StringExtender::Formatter OrCommas(StringExtender::Formatter editFunc) {
    return editFunc ? std::move(editFunc) : cGlobalFunctions::GetSeptString;
}

void Shift(const Ref<Label>& label, SHIFTDIRECTION_01 to, bool alsoShort) {
    const size_t length = label->Text().size();
    // Short texts leave the label where it is, unless `alsoShort` puts it back to 0.
    if (to == SHIFTDIRECTION_01::CENTER || (length < kLong && !alsoShort)) return;
    // Seven characters give 10 and ten give 40, to the right for LEFT and to the left for RIGHT.
    const float way = length < kLong ? 0 : 10 * static_cast<float>(length) - 60;
    label->object->SetLocalPosition({to == SHIFTDIRECTION_01::LEFT ? way : -way, 0});
}

}  // namespace

int64_t StringExtender::ToLongNumber(std::string text) {
    // Read works on a copy, so the message below still has the original text.
    if (const auto number = Read(text)) return *number;
    throw std::invalid_argument("not an amount: " + text);
}

std::string StringExtender::ToStringResultType(int64_t m_Money) {
    const int64_t amount = std::abs(m_Money), gold = amount / 100, silver = amount % 100;
    const char* sign = m_Money > 0 ? "+" : "-";
    // 1,250 becomes "+12G" and 200 becomes "+2G", while 250 goes on to the next line and becomes
    // "+2G 50S".
    if (amount > 999 || silver == 0) return fmt::format("{}{}G", sign, cGlobalFunctions::GetSeptString(gold));
    return gold ? fmt::format("{}{}G {}S", sign, gold, silver) : fmt::format("{}{}S", sign, silver);
}

void StringExtender::SetNumberTween(Ref<Label> label, int64_t target, TimeContainer t, Formatter editFunc,
                                    SHIFTDIRECTION_01 m_shift) {
    // A hidden label changes at once, because no routine starts on it.
    if (!label->object->Active()) return SetNumberTween(label, target, std::move(editFunc), m_shift);
    // An earlier count would otherwise go on writing to the same label.
    label->StopAll();
    label->Start(NumberTweening(label, target, t, std::move(editFunc), m_shift));
}

void StringExtender::SetNumberTween(Ref<Label> label, int64_t target, Formatter editFunc, SHIFTDIRECTION_01 m_shift) {
    label->StopAll();
    label->SetText(OrCommas(editFunc)(target));
    Shift(label, m_shift, false);
}

Routine StringExtender::NumberTweening(Ref<Label> label, int64_t target, TimeContainer t, Formatter editFunc,
                                       SHIFTDIRECTION_01 m_shift) {
    const Formatter text = OrCommas(editFunc);
    // If the label's text can't be read as an amount, there is nothing to count from.
    const auto start = Read(label->PlainText());
    for (; start && !t.Done(); co_await NextFrame()) {
        label->SetText(text(Mix(*start, target, easingInOut(t.Step()))));
        // Counting down can shorten the text from seven characters to six, and then the label has
        // to go back to 0.
        Shift(label, m_shift, true);
    }
    // Sets the exact target, also when the loop never ran.
    label->SetText(text(target));
    Shift(label, m_shift, false);
    t.Complete();
}

void StringExtender::SetNumber(Ref<Label> label, int64_t number) {
    label->SetText(cGlobalFunctions::GetSeptString(number));
}
