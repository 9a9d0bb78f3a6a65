/*
 * Keeps a scrolling list in which only the rows in view exist as objects. Fill and Refresh drop
 * the old rows and set the length of the content, and Update, which also runs in each frame,
 * compares the scroll position with the rows in shown_, destroys those outside and has write_
 * build the missing ones.
 */
#include "ui/rows.h"

#include <algorithm>
#include <cmath>

void Rows::Build() {
    if (!object->Get<Panel>()) object->Add<Panel>();  // otherwise widgets around the list could hide its scroll bar
    BuildNothing();
    list_ = ListAt({}, size_);
    const auto end = [this] {
        auto* widget = Object::Make("end", list_->Content(), {0, PlaceOf(0)})->Add<Widget>();
        widget->SetSize(static_cast<int>(size_.x), static_cast<int>(height_));
        return widget;
    };
    // This one stays at the first row; end_ is moved to the last, so the two span the whole
    // content.
    end();
    end_ = end();
    BuildBar();
}

void Rows::BuildNothing() {
    nothing_ = Group({});
    nothing_->SetActive(false);
    if (empty_.text.empty()) return;
    const auto in = In(nothing_.get());
    Image({0, 44}, "GLYPH_SEARCH", {76, 76})->SetColor(Color{Style::kFaint.r, Style::kFaint.g, Style::kFaint.b, 0.5f});
    Paragraph({0, -36}, {size_.x - 40, 72}, empty_, {24, Style::kFaint});
}

void Rows::BuildBar() {
    const float x = size_.x / 2 + 10;
    Sprite* back = Image({x, 0}, "SCROLL_BACK", {10, size_.y});
    list_->SetBar(back, Image({x, 0}, "SCROLL_BAR", {10, 40}));
}

void Rows::Fill(size_t count, Write write) {
    write_ = std::move(write);
    Refresh(count);
    // Refresh keeps the scroll position, so the view goes back to the top here and Update then
    // builds the rows there.
    list_->ResetPosition();
    Update();
}

void Rows::Clear() {
    // An empty write_ makes Update return early. Fill shows the text for an empty list, so it is
    // hidden afterwards.
    Fill(0, {});
    nothing_->SetActive(false);
}

void Rows::Refresh(size_t count) {
    count_ = count;
    Forget();
    end_->object->SetLocalPosition({0, PlaceOf(std::max(static_cast<int>(count) - 1, 0))});
    nothing_->SetActive(count == 0);
    list_->Refresh();
    Update();
}

void Rows::Forget() {
    for (auto& [row, object] : std::exchange(shown_, {}))
        if (object) object->Destroy();
}

void Rows::Update() {
    if (!write_) return;  // the list has not been filled yet, or was cleared
    // ListAt puts the content's origin at size_.y / 2, so the difference is the distance scrolled.
    // With rows of 96 in a view of 400, scrolling by 240 gives 2.5 rows passed: first is 2 and end
    // is 7, so rows 2 to 6 exist.
    const float passed = (list_->Content()->LocalPosition().y - size_.y / 2) / height_;
    const int first = std::max(static_cast<int>(std::floor(passed)), 0),
              end = std::min(static_cast<int>(std::ceil(passed + size_.y / height_)), static_cast<int>(count_));
    std::erase_if(shown_, [&](auto& row) {
        if (row.first >= first && row.first < end) return false;
        if (row.second) row.second->Destroy();
        return true;
    });
    for (int i = first; i < end; ++i) {
        if (shown_.contains(i)) continue;
        Object* object = Object::Make("row", list_->Content(), {0, PlaceOf(i)});
        shown_[i] = object;
        write_(*object->Add<Row>(), i);
    }
}
