#pragma once
#include <map>

#include "ui/view.h"

// One row of a list: whoever fills it builds its widgets from the row's middle.
class Row : public View {
public:
    using View::BarAt, View::ButtonAt, View::FigureAt, View::Group, View::IconAt, View::Image, View::In,
        View::Paragraph, View::Photo, View::Text, View::ToggleAt;
};

// Rows of equal height below each other, any number of them: only those on view exist.
//
//     friends_ = Group({0, -30})->Add<Rows>(Vec2{760, 400}, 96.f, LTEXTUIIDX::M_NO_LIST_FRIENDS);
//     friends_->Fill(list.size(), [this](Row& row, int i) { row.Text({-200, 0}, 300, list_[i].szNICK); });
//
// A row forgets what the player did to it once it has left the view: keep that in the list and call Refresh.
class Rows : public View {
public:
    using Write = std::function<void(Row& row, int index)>;
    Rows(Vec2 size, float rowHeight, Words empty = {}) : size_(size), height_(rowHeight), empty_(std::move(empty)) {}

    // From the first one on. `write` lives as long as these rows: what it reads must, too.
    void Fill(size_t count, Write write);
    // What they show has changed, and maybe how many there are; the list stays where it was scrolled to.
    void Refresh(size_t count);
    void Refresh() { Refresh(count_); }
    // Neither rows nor the words for none: nobody knows yet what there is.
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
    Ref<Widget> end_;  // lets the content reach as far as all rows would
    Ref<Object> nothing_;
    std::map<int, Ref<Object>> shown_;
};
