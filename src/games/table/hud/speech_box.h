#pragma once
#include "ui/view.h"

// Up to five short lines in a box with a pointer, which is as large as they need and goes 4 seconds after the last one.
// Whoever has something to say opens it first: a box that was closed then forgets what it said before.
class PanCBox : public View {
public:
    void EnableBox(bool onOff);
    // Wrapped where a line would be wider than 250 units; the oldest lines make room.
    void AddMsg(std::string msg);

    // The pointer on the left, or on the right: the box grows away from it.
    void SetPointVector(bool leftVec);
    // It grows downwards from its first line, or upwards.
    void SetScaleVector(bool downVec) { downScale = downVec; }
    // The pointer near the top (0), in the middle (1) or near the foot (2).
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
