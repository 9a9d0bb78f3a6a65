#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/scroll_view.h"

// Lines of text that scroll, such as a chat log.
class TextList : public Scroller {
public:
    int capacity = 100;
    void SetLabel(Label* label, int visibleHeight);
    void Add(std::string line);
    void Clear();
    const std::vector<std::string>& Lines() const { return lines_; }
    // Scrolls by this many lines; above 0 towards the older ones.
    void Scroll(float lines);

    void Drag(Vec2 movedInWorld, bool released) override;
    void Turn(float steps) override { Scroll(steps * 3); }
    void OnShow() override { Show(); }

private:
    void Show();
    float HeightOf(const std::string& line) const;
    std::vector<std::string> lines_;
    Ref<Label> label_;
    int height_ = 0;
    float back_ = 0;  // number of lines below the last visible one, and a fraction that collects small drags
};
