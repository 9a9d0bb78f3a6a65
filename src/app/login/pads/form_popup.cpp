/*
 * Lays out forms in rows and keeps their OK button unusable until the length of every input is
 * within its bounds. Form has to be called first, since it sets the size and side by which the
 * other parts are placed. The OK button must exist before the window is enabled or an input
 * changes, because both update it.
 */
#include "app/login/pads/form_popup.h"

#include <algorithm>

#include "engine/base/characters.h"

namespace {

constexpr int kInputWidth = 400, kMargin = 40, kGap = 20, kRow = 84;

}  // namespace

void FocusNext(const std::vector<InputField*>& fields) {
    const auto now = std::ranges::find(fields, InputField::Focused());
    if (now == fields.end()) return;
    // Going back by one is done as size - 1 steps forward, which keeps the unsigned index from
    // dropping below 0: with 3 fields, 0 goes to (0 + 2) % 3 = 2.
    const size_t step = Input::Held(Key::kShift) ? fields.size() - 1 : 1;
    fields[(static_cast<size_t>(now - fields.begin()) + step) % fields.size()]->SetFocus(true);
}

bool EnterPresses(const Button& button) {
    return Input::Pressed(Key::kEnter) &&
           Collider::Topmost(button.object->Position()) == button.object->Get<Collider>();
}

void FormPopup::Form(Vec2 size, LTEXTUIIDX title, Captions captions) {
    size_ = size;
    side_ = captions == Captions::kLeft ? 1 : -1;
    Window(size, title);
}

Vec2 FormPopup::InputPlace(int row) const {
    constexpr float kTitle = 72;
    // In a window of 760 x 420 with captions on the left, row 0 is at (140, 72) and row 1 at (140,
    // -12).
    return {side_ * (size_.x / 2 - kMargin - kInputWidth / 2), size_.y / 2 - kTitle - 66 - row * kRow};
}

Label* FormPopup::Caption(int row, LTEXTUIIDX text) {
    const Vec2 input = InputPlace(row);
    const float edge = input.x - side_ * (kInputWidth / 2 + kGap);
    const int width = static_cast<int>(size_.x) - kInputWidth - 2 * kMargin - kGap;
    return Text({edge, input.y}, width, text, side_ > 0 ? Style::Right(Style::kCaption) : Style::Left(Style::kSmall));
}

InputField* FormPopup::Input(int row, size_t least, InputField::Kind kind, Words hint) {
    InputField* input = InputAt(InputPlace(row), kInputWidth, std::move(hint), kind);
    input->onChange = [this] { OnChangeInput(); };
    inputs_.push_back({input, least, SIZE_MAX});
    return input;
}

void FormPopup::SetMost(const InputField* input, size_t most) {
    // `input` must be one that Input() returned; the search relies on finding it.
    std::ranges::find(inputs_, input, [](const Entry& one) { return one.input.get(); })->most = most;
}

Button* FormPopup::LowerButton(float x, Words text, Call onClick, Style::Press press) {
    return ButtonAt({x, 70 - size_.y / 2}, std::move(text), std::move(onClick), {290, 80}, press);
}

Button* FormPopup::OkButton(float x, Words text, Call onClick) {
    ok_ = LowerButton(x, std::move(text), std::move(onClick), Style::kGoldButton);
    return ok_.get();
}

Button* FormPopup::OtherButton(float x, Words text, Call onClick) {
    return LowerButton(x, std::move(text), std::move(onClick), Style::kIvoryButton);
}

bool FormPopup::Entry::Complete() const {
    // "abc" has 4 starts, which gives a length of 3; an empty text has 1 start and gives 0.
    const size_t length = CharacterStarts(input->Value()).size() - 1;  // the last start is the end of the text
    return length >= least && length <= most;
}

void FormPopup::OnChangeInput() { ok_->SetUsable(std::ranges::all_of(inputs_, &Entry::Complete)); }

void FormPopup::EmptyInputs() {
    for (const Entry& one : inputs_) one.input->SetValue("");
}

void FormPopup::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    // The OK button gets its state on opening too, without waiting for the first change.
    if (bIsEnable) OnChangeInput();
}

void FormPopup::OnFrame() {
    if (!Input::Pressed(Key::kTab)) return;
    std::vector<InputField*> fields;
    for (const Entry& one : inputs_)
        if (one.input->Enabled()) fields.push_back(one.input.get());
    FocusNext(fields);
}
