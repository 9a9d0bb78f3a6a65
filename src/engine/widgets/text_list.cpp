#include "engine/widgets/text_list.h"

#include <algorithm>

#include "engine/widgets/layout.h"

namespace {

// Closes the marks that a line leaves open, so that they don't affect the next one.
std::string Closed(std::string line) {
    for (auto open = std::count(line.begin(), line.end(), '['); open > 0; --open) line += "[-][/b][/i]";
    return line;
}

}  // namespace

void TextList::SetLabel(Label* label, int visibleHeight) {
    label_ = label;
    label->SetFlow(Label::Flow::kWrap);
    height_ = visibleHeight;
    // The label is clipped, because a single line can be higher than the visible part.
    const Vec2 size{static_cast<float>(label->Width()), static_cast<float>(visibleHeight)};
    const Vec2 lean = Lean(label->GetPivot());
    label->object->Add<Panel>()->SetClip({-lean.x * size.x / 2, -lean.y * size.y / 2}, size);
    Show();
}

void TextList::Add(std::string line) {
    lines_.push_back(std::move(line));
    if (lines_.size() > static_cast<size_t>(std::max(capacity, 1))) lines_.erase(lines_.begin());
    // While older lines are being read, they stay in view.
    if (back_ >= 1) back_ += 1;
    Show();
}

void TextList::Clear() {
    lines_.clear();
    back_ = 0;
    Show();
}

void TextList::Scroll(float lines) {
    back_ += lines;
    Show();
}

void TextList::Drag(Vec2 movedInWorld, bool) {
    if (!label_) return;
    const Vec2 moved = label_->object->ToWorld().Back(movedInWorld) - label_->object->ToWorld().Back({});
    Scroll(-moved.y / (label_->FontSize() * 1.2f));
}

float TextList::HeightOf(const std::string& line) const {
    label_->SetText(line.empty() ? " " : line);
    return label_->PrintedSize().y;
}

// Shows as many lines as fit, from the last visible one upwards. When scrolled back to the oldest line, it fills the
// room downwards from there.
void TextList::Show() {
    if (!label_ || !object->Active()) return;
    back_ = std::clamp(back_, 0.f, static_cast<float>(lines_.size()));
    size_t end = lines_.size() - static_cast<size_t>(back_), first = end;
    float free = static_cast<float>(height_);
    const auto fits = [&](size_t index) {
        const float height = HeightOf(lines_[index]);
        if (height > free && first != end) return false;
        free -= height;
        return true;
    };
    while (first > 0 && fits(first - 1)) --first;
    while (first == 0 && end < lines_.size() && fits(end)) ++end;
    back_ = std::min(back_, static_cast<float>(lines_.size() - end) + 0.99f);

    std::string text;
    for (size_t i = first; i < end; ++i) text += (i > first ? "\n" : "") + Closed(lines_[i]);
    label_->SetText(text);
}
