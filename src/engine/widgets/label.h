#pragma once
#include "engine/draw/resources.h"
#include "engine/widgets/widget.h"

// Shows text with the marks [RRGGBB], [-], [b], [/b], [i], [/i]. Marks nest, an open one ends with the text, and other
// brackets are printed as they stand. [b] has an effect only in the regular font. The tint also changes the marks'
// colours. The pivot decides how the text is aligned.
class Label : public Widget {
public:
    // How the text is fitted: not at all; shrunk to the width; wrapped at the width; wrapped, and shrunk until the
    // height is enough or the letters would become hard to read.
    enum class Flow { kFree, kShrink, kWrap, kFit };

    Label();
    void SetText(std::string_view text);
    const std::string& Text() const { return text_; }
    // Returns the text without its marks.
    std::string PlainText() const;
    void SetFont(std::string_view font);  // such as "regular", "bold" or "title"
    void SetFontSize(int size);
    int FontSize() const { return size_; }
    int LineSpacing() const { return size_ / 4; }  // distance between lines, in addition to the font size
    void SetFlow(Flow flow);
    void SetEffect(Color color, int width);  // an outline; width 0 for none
    // Sets whether marks have an effect. If not, they are printed like any other text.
    void SetMarks(bool on);
    Vec2 PrintedSize() const;

protected:
    void Draw(Mesh& mesh) override;

private:
    struct Layout;
    const Layout& LaidOut() const;
    void Print(Mesh& mesh, const Layout& layout, float density, int outline) const;
    void Changed();

    std::string text_, font_ = "regular";
    int size_ = 24, outline_ = 0;
    SDL_Color outlineColor_{0, 0, 0, 255};
    Flow flow_ = Flow::kFree;
    bool marks_ = true;
    std::shared_ptr<Layout> layout_;
};
