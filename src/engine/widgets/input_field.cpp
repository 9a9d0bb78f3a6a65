/*
 * Edits a text and shows the part of it that fits into the label. caret_ and other_ are byte
 * offsets into value_, the two ends of the selection, and equal if nothing is selected. Edits go
 * through Change and caret moves through GoTo; both end in Show, which picks first_, where the
 * visible part begins. Widths are measured by putting trial text into the label, so whoever
 * measures must set the right text afterwards.
 */
#include "engine/widgets/input_field.h"

#include <algorithm>
#include <cmath>

#include "engine/base/characters.h"

namespace {

constexpr Color kHintColor = Color::Hex(0x8A8474), kSelection = Color::Hex(0x2F9163, 0.35f);

// The one field that has the focus, shared by all fields.
Ref<InputField> g_focused;

struct Block : Widget {
    void Draw(Mesh& mesh) override { mesh.Add(Bounds()); }
};

// `starts` holds the offset of each character and, last, the end of the text. For {0, 1, 3},
// Before gives 1 at 3 and stays at 0 at the beginning; After gives 3 at 1 and stays at 3 at the
// end.
size_t Before(const std::vector<size_t>& starts, size_t at) {
    const auto next = std::lower_bound(starts.begin(), starts.end(), at);
    return next == starts.begin() ? 0 : *std::prev(next);
}

size_t After(const std::vector<size_t>& starts, size_t at) {
    const auto next = std::upper_bound(starts.begin(), starts.end(), at);
    return next == starts.end() ? starts.back() : *next;
}

}  // namespace

InputField* InputField::Focused() { return g_focused.get(); }

void InputField::SetFocus(bool on) {
    if (on == HasFocus() || (on && !(Enabled() && object->Active()))) return;
    const Ref<InputField> before = std::exchange(g_focused, on ? this : nullptr);
    // Both gaining and losing the focus drop the selection and put the caret at the end.
    caret_ = other_ = value_.size();
    if (before && before != this) before->Show();
    Show();
}

void InputField::SelectAll() {
    other_ = 0;
    caret_ = value_.size();
    Show();
}

std::string InputField::Selected() const {
    const auto [from, to] = Selection();
    // A password can't be read out through its selection.
    return kind == Kind::kPassword ? "" : value_.substr(from, to - from);
}

void InputField::SetHint(std::string hint) {
    hint_ = std::move(hint);
    Show();
}

void InputField::SetLabel(Label* label, std::string hint) {
    label_ = label;
    color_ = label->Tint();
    hint_ = std::move(hint);
    // Marks in the text are shown as typed, and long text scrolls instead of shrinking.
    label->SetMarks(false);
    label->SetFlow(Label::Flow::kFree);
    // The marks are children of the label's object, so Show can place them by the label's own
    // coordinates.
    for (auto* mark : {&caretMark_, &selectionMark_}) {
        *mark = Object::Make("mark", label->object)->Add<Block>();
        (*mark)->SetPivot(Pivot::kLeft);
        (*mark)->SetSize(2, label->FontSize() + 4);
        (*mark)->SetDepth(label->Depth());
    }
    selectionMark_->SetColor(kSelection);
    Show();
}

void InputField::SetValue(std::string value) {
    // Read before the move, which may leave `value` empty.
    const size_t end = value.size();
    Change(std::move(value), end);
}

// Sets the new value, cut behind the last whole character that the limit allows.
void InputField::Change(std::string value, size_t caret) {
    const auto starts = CharacterStarts(value);
    // n characters have n + 1 starts. With a limit of 3, "abcde" has 6, which is more than 4, so
    // it is cut at starts[3].
    if (limit > 0 && starts.size() > static_cast<size_t>(limit) + 1) value.resize(starts[limit]);
    caret_ = other_ = std::min(caret, value.size());
    const bool changed = value != value_;
    value_ = std::move(value);
    Show();
    const auto call = onChange;
    // telling_ keeps an onChange that sets the value from calling itself without end. Such a value
    // is still stored and shown.
    if (!changed || !call || telling_) return;
    telling_ = true;
    Guarded("input field", call);
    telling_ = false;
}

void InputField::Type(std::string_view text) {
    std::string typed;
    // Line breaks at the end are dropped, those inside become spaces: "a\nb\n" gives "a b". If
    // nothing else is in the text, npos + 1 is 0 and it becomes empty.
    text = text.substr(0, text.find_last_not_of("\r\n") + 1);
    for (const char letter : text) {
        const char c = letter == '\n' ? ' ' : letter;
        // Without the cast, bytes of characters beyond ASCII could be negative and would pass for
        // control characters.
        const bool control = static_cast<unsigned char>(c) < ' ' || c == '\x7f';
        if (!control && (kind != Kind::kNumber || (c >= '0' && c <= '9'))) typed += c;
    }
    if (const auto starts = CharacterStarts(typed); limit > 0 && starts.size() > static_cast<size_t>(limit) + 1)
        typed.resize(starts[limit]);
    // Adds only as much as there is room for, otherwise the end of the old text would be cut off.
    const auto [from, to] = Selection();
    const auto whole = [&, from = from, to = to] { return value_.substr(0, from) + typed + value_.substr(to); };
    // Drops typed characters from the end until the whole fits. With a limit of 5, typing "xyz"
    // after "abcd" adds only "x". The selection counts as room, since it is replaced. If nothing
    // fits, text and selection stay as they are.
    while (limit > 0 && !typed.empty() && CharacterStarts(whole()).size() > static_cast<size_t>(limit) + 1)
        typed.resize(Before(CharacterStarts(typed), typed.size()));
    if (!typed.empty()) Change(whole(), from + typed.size());
}

void InputField::Press(Key key) {
    const auto starts = CharacterStarts(value_);
    const auto [from, to] = Selection();
    const bool selected = from < to, selecting = Input::Held(Key::kShift);
    const auto cut = [&](size_t first, size_t end) { Change(value_.substr(0, first) + value_.substr(end), first); };
    // Without Shift, an arrow key only collapses a selection to the side it points to: with 1 to 3
    // selected, left goes to 1 and right to 3.
    const auto step = [&](size_t otherwise, size_t end) { GoTo(selected && !selecting ? end : otherwise, selecting); };
    if (key == Key::kBackspace) cut(selected ? from : Before(starts, caret_), to);
    if (key == Key::kDelete) cut(from, selected ? to : After(starts, caret_));
    if (key == Key::kLeft) step(Before(starts, caret_), from);
    if (key == Key::kRight) step(After(starts, caret_), to);
    if (key == Key::kHome) GoTo(0, selecting);
    if (key == Key::kEnd) GoTo(value_.size(), selecting);
    if (const auto call = onSubmit; key == Key::kEnter && call) Guarded("input field", call);
}

void InputField::GoTo(size_t place, bool selecting) {
    caret_ = place;
    // While selecting, other_ stays behind as the fixed end.
    if (!selecting) other_ = place;
    Show();
}

void InputField::OnTouch(Touch touch) {
    // Remembered because the pointer may have moved on by the time the drag starts.
    if (touch == Touch::kPress) pressed_ = PlaceAtPointer();
    if (touch == Touch::kClick) {
        SetFocus(true);
        GoTo(PlaceAtPointer(), Input::Held(Key::kShift));
    }
    if (touch == Touch::kDragStart) {
        SetFocus(true);
        // Must follow SetFocus, which may move both ends to the end of the text.
        other_ = pressed_;
    }
    if (touch == Touch::kDragStart || touch == Touch::kDragEnd) selecting_ = touch == Touch::kDragStart;
}

size_t InputField::PlaceAtPointer() const {
    // With an empty value the label shows the hint, whose letters are no places for the caret.
    if (!label_ || value_.empty()) return 0;
    // Must come before the first WidthOf, because TextLeft depends on the text that is in the
    // label.
    const float at = label_->object->ToWorld().Back(Input::PointerInWorld()).x - TextLeft();
    const auto starts = CharacterStarts(value_);
    const std::string shown = label_->Text();
    // Finds the first offset whose text reaches the pointer. The last start is left out of the
    // search, so `right` can always be read.
    const auto right = std::partition_point(starts.begin(), std::prev(starts.end()),
                                            [&](size_t to) { return WidthOf(first_, to) < at; });
    const size_t left = Before(starts, *right);
    // Takes the closer edge of the character: if it spans 10 to 20 and the pointer is at 13, 3 < 7
    // picks the left one. An edge before first_ isn't visible and doesn't count.
    const bool nearer = left >= first_ && at - WidthOf(first_, left) < WidthOf(first_, *right) - at;
    label_->SetText(shown);
    return nearer ? left : *right;
}

void InputField::OnEnabled(bool on) {
    if (!on) SetFocus(false);
}

void InputField::OnFrame() {
    if (selecting_ && HasFocus()) {
        // Skipped if the place is the same, since each GoTo restarts the blinking through Show.
        if (const size_t place = PlaceAtPointer(); place != caret_) GoTo(place, true);
    }
    ShowCaret();
}

void InputField::ShowCaret() {
    // The caret is lit for the first 0.6 of each second since the last Show, so it is visible
    // right after each change.
    if (caretMark_) caretMark_->SetAlpha(HasFocus() && std::fmod(Clock::Real() - shownAt_, 1) < 0.6 ? 1 : 0);
}

std::string InputField::Shown(size_t from, size_t to) const {
    const std::string part = from < to ? value_.substr(from, to - from) : "";
    if (kind != Kind::kPassword) return part;
    std::string dots;
    // One dot per character, not per byte.
    for (size_t left = CharacterStarts(part).size() - 1; left > 0; --left) dots += "•";
    return dots;
}

float InputField::WidthOf(size_t from, size_t to) const {
    if (from >= to) return 0;
    label_->SetText(Shown(from, to));
    return label_->PrintedSize().x;
}

// Returns where the visible text begins in the label's plane.
float InputField::TextLeft() const {
    const auto [left, bottom, right, top] = label_->Bounds();
    const float free = right - left - label_->PrintedSize().x;
    // The pivot's remainder by 3 decides the share of free space on the left: with 40 free, 0
    // gives 0, 1 gives 20 and 2 gives 40.
    return left + free * static_cast<float>(static_cast<int>(label_->GetPivot()) % 3) / 2;
}

// Shows as much of the text as fits, including the caret.
void InputField::Show() {
    shownAt_ = Clock::Real();
    if (!label_) return;
    // Without the focus, the text is shown from its beginning.
    const size_t caret = HasFocus() ? caret_ : 0;
    const auto starts = CharacterStarts(value_);
    const auto fits = [&](size_t from, size_t to) { return WidthOf(from, to) <= label_->Width(); };
    // Gives the earliest start from which the text up to `to` fits.
    const auto firstUpTo = [&](size_t to) {
        return *std::partition_point(starts.begin(), std::prev(starts.end()),
                                     [&](size_t from) { return !fits(from, to); });
    };
    // first_ must lie between these two, so that the caret is visible and no more is scrolled than
    // the end of the text needs. With 12 characters 10 wide, a label 50 wide and the caret at 8,
    // least is 3 and most is 7.
    const size_t least = firstUpTo(caret), most = std::min(caret, firstUpTo(value_.size()));
    first_ = std::max(least, std::min(most, After(starts, first_ - (first_ > 0))));
    const auto end = std::partition_point(starts.begin(), starts.end(), [&](size_t to) { return fits(first_, to); });
    // This and the widths below are measured before the final SetText, which would otherwise be
    // overwritten.
    const float before = WidthOf(first_, caret);
    const auto [from, to] = HasFocus() ? Selection() : Part{};
    // Both ends are cut to the visible part. If the selection lies wholly outside it, the mark's
    // width comes out as 0.
    const float selectedFrom = WidthOf(first_, std::max(from, first_)),
                selectedTo = WidthOf(first_, std::min(to, *std::prev(end)));
    label_->SetTint(value_.empty() ? kHintColor : color_);
    label_->SetText(value_.empty() ? hint_ : Shown(first_, *std::prev(end)));
    caretMark_->SetTint(color_);
    // TextLeft reads the size of the printed text, so the marks are placed only after the final
    // text is set.
    caretMark_->object->SetLocalPosition({TextLeft() + before, 0});
    selectionMark_->object->SetLocalPosition({TextLeft() + selectedFrom, 0});
    selectionMark_->SetWidth(std::max(0, static_cast<int>(selectedTo - selectedFrom)));
    ShowCaret();
}
