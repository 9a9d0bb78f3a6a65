#pragma once
#include <map>

#include "ui/view.h"

// One row of a list. Its widgets are placed relative to the row's middle.
class Row : public View {
public:
    using View::BarAt, View::ButtonAt, View::FigureAt, View::Group, View::IconAt, View::Image, View::In,
        View::Paragraph, View::Photo, View::Text, View::ToggleAt;
};

// A list of any number of rows with equal height. Only the visible rows exist.
//
//     friends_ = Group({0, -30})->Add<Rows>(Vec2{760, 400}, 96.f, LTEXTUIIDX::M_NO_LIST_FRIENDS);
//     friends_->Fill(list.size(), [this](Row& row, int i) { row.Text({-200, 0}, 300, list_[i].szNICK); });
//
// A row that leaves the view is destroyed, with everything the player changed in it. Keep such changes where `write`
// reads them.
class Rows : public View {
public:
    using Write = std::function<void(Row& row, int index)>;
    Rows(Vec2 size, float rowHeight, Words empty = {}) : size_(size), height_(rowHeight), empty_(std::move(empty)) {}

    // Shows a new list from its first row on. `write` is called whenever a row comes into view, so everything it reads
    // must live as long as this object.
    void Fill(size_t count, Write write);
    // Builds the rows again after their content or number has changed. The list stays where it was scrolled to, unless
    // it has become too short.
    void Refresh(size_t count);
    void Refresh() { Refresh(count_); }
    // Removes all rows, but doesn't show the text for an empty list. Use it while the content isn't known yet.
    void Clear();
    size_t Count() const { return count_; }
    ScrollView* List() const { return list_.get(); }

    void Build() override;
    void OnFrame() override { Update(); }

private:
    void BuildNothing();
    void BuildBar();
    void Update();
    void Forget();
    float PlaceOf(int row) const { return -height_ * (static_cast<float>(row) + 0.5f); }

    const Vec2 size_;
    const float height_;
    const Words empty_;
    Write write_;
    size_t count_ = 0;
    Ref<ScrollView> list_;
    Ref<Widget> end_;  // makes the content as long as all rows would be
    Ref<Object> nothing_;
    std::map<int, Ref<Object>> shown_;
};
