/*
 * Wraps messages into lines of limited width and fits a box around them. AddMsg cuts the text line
 * by line with checkString, and ResizeBox then lays out frame, pointer and text. One label serves
 * both to measure and to show, so measuring overwrites its text and font size, and ResizeBox has
 * to come last.
 */
#include "games/table/hud/speech_box.h"

#include <algorithm>

#include "engine/base/characters.h"
#include "games/table/layers.h"

namespace {
constexpr int kMeasured = 17, kShown = 13;  // font sizes in which the text is measured and shown
constexpr float kLine = 16.1f, kFrame = 22, kPatience = 4;
constexpr size_t kMostLines = 5;
}  // namespace

void PanCBox::Build() {
    box_ = Layer({}, TableLayer::kChat)->object;
    const auto in = In(box_.get());
    BoxPoint = Image({}, "CBox9", {}, "Domino");
    BoxGnd = Image({}, "BTN_IVORY", {60, 52});
    uLabel = Text({}, 250, {}, {kShown, Style::kInk, "bold"});
    uLabel->SetFlow(Label::Flow::kFree);
    uLabel->SetMarks(false);
}

void PanCBox::EnableBox(bool onOff) {
    // Opening a box that is already open keeps its lines and only restarts the countdown.
    if (!activeMode) ResetMsg();
    if (onOff) runTickDelay = kPatience;
    activeMode = onOff;
    box_->SetActive(onOff);
}

void PanCBox::OnFrame() {
    if (activeMode && (runTickDelay -= Clock::Step()) <= 0) EnableBox(false);
}

void PanCBox::ResetMsg() {
    showMsg.clear();
    maxWidth = kNarrowest;
    ResizeBox();
}

void PanCBox::AddMsg(std::string msg) {
    while (!msg.empty()) {
        if (showMsg.size() == kMostLines) ShiftUpLine();
        // Measured afresh because the line just dropped may have been the widest.
        checkMaxWidth();
        msg = checkString(msg);
    }
    if (!activeMode) return;
    ResizeBox();
    runTickDelay = kPatience;
}

void PanCBox::ShiftUpLine() {
    if (!showMsg.empty()) showMsg.erase(showMsg.begin());
}

int PanCBox::WidthOf(std::string_view text) const {
    uLabel->SetFontSize(kMeasured);
    uLabel->SetText(text);
    return static_cast<int>(uLabel->PrintedSize().x);
}

void PanCBox::checkMaxWidth() {
    maxWidth = kNarrowest;
    for (const std::string& line : showMsg) maxWidth = std::max(maxWidth, WidthOf(line));
}

// Adds one line of the message and returns the rest. A letter that is too wide by itself is added all the same.
std::string PanCBox::checkString(const std::string& msg) {
    constexpr int kWidest = 250;
    const auto starts = CharacterStarts(msg);
    size_t end = msg.size();
    const bool fits = WidthOf(msg) <= kWidest;
    // The first prefix tested has two characters, so a cut leaves at least one in the line and the
    // loop in AddMsg comes to an end.
    for (size_t i = 2; i < starts.size() && !fits; ++i)
        if (WidthOf(std::string_view(msg).substr(0, starts[i])) > kWidest) {
            end = starts[i - 1];
            break;
        }
    showMsg.push_back(msg.substr(0, end));
    maxWidth = std::max(maxWidth, WidthOf(showMsg.back()));
    return msg.substr(end);
}

void PanCBox::ResizeBox() {
    // The max keeps an empty list from wrapping below zero. Three lines give 32.2, so a height of
    // 62.2 and a middle of -16.1.
    const float more = kLine * static_cast<float>(std::max<size_t>(showMsg.size(), 1) - 1);
    // Scales from the measured font to the shown one: 250 becomes about 191.
    const float width = static_cast<float>(maxWidth * kShown) / kMeasured, height = 30 + more, middle = -more / 2;
    BoxGnd->SetSize(static_cast<int>(width + kFrame), static_cast<int>(height + kFrame));
    BoxGnd->object->SetLocalPosition({width / 2, middle});
    const float heights[] = {middle + height / 2 - 20, middle, middle - height / 2 + 20};
    BoxPoint->object->SetLocalPosition({leftPoint ? -20 : width + 20, heights[stepPoint]});
    // Growing upwards lifts the box by the extra lines, so the last line stays in place. With the
    // pointer on the right, the box moves left by its width.
    box_->SetLocalPosition({leftPoint ? 0 : -width, downScale ? 0 : more});
    std::string text;
    for (const std::string& line : showMsg) text += (text.empty() ? "" : "\n") + line;
    uLabel->SetFontSize(kShown);
    uLabel->SetText(text);
    uLabel->object->SetLocalPosition({width / 2, middle + 1});
}

void PanCBox::SetPointVector(bool leftVec) {
    leftPoint = leftVec;
    BoxPoint->SetSprite(leftVec ? "CBox9" : "CBox10");
}

void PanCBox::SetStepPoint(int step) {
    // Other values are ignored because stepPoint indexes the three heights in ResizeBox.
    if (step >= 0 && step <= 2) stepPoint = step;
}
