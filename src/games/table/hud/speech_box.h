#pragma once
#include "ui/view.h"

// A speech box with a pointer, for up to five short lines. It closes after a few seconds. Open it before adding text,
// because opening a closed box clears it. The app doesn't use it today.
class PanCBox : public View {
public:
    void EnableBox(bool onOff);
    // Adds a message, wrapped where a line would be wider than about 190 units; the oldest lines make room.
    void AddMsg(std::string msg);

    // Call this before the box opens. Sets whether the pointer is on the left or on the right; the box grows away from
    // it.
    void SetPointVector(bool leftVec);
    // Sets whether the box grows downwards from its first line, or upwards.
    void SetScaleVector(bool downVec) { downScale = downVec; }
    // Sets whether the pointer is near the top (0), in the middle (1) or near the bottom (2).
    void SetStepPoint(int step);
    int GetMaxWidth() const { return maxWidth; }
    const std::vector<std::string>& Lines() const { return showMsg; }

    void Build() override;
    void OnStart() override { EnableBox(false); }
    void OnFrame() override;

private:
    static constexpr int kNarrowest = 40;
    void ResetMsg();
    void ShiftUpLine();
    int WidthOf(std::string_view text) const;
    void checkMaxWidth();
    std::string checkString(const std::string& msg);
    void ResizeBox();

    Ref<Object> box_;
    FIELD(Sprite, BoxGnd);
    FIELD(Sprite, BoxPoint);
    FIELD(Label, uLabel);
    std::vector<std::string> showMsg;  // the oldest first
    int maxWidth = kNarrowest, stepPoint = 0;
    bool leftPoint = true, downScale = true, activeMode = false;
    float runTickDelay = 0;
};
using PanCBox_05 = PanCBox;
using PanCBox_37 = PanCBox;
