#include "ui/rows.h"

#include <algorithm>
#include <cmath>

void Rows::Build() {
    nothing_ = Text({}, static_cast<int>(size_.x) - 40, empty_, Style::kSmall);
    list_ = ListAt({}, size_);
    for (Ref<Widget>* end : {static_cast<Ref<Widget>*>(nullptr), &end_}) {
        auto* widget = Object::Make("end", list_->Content())->Add<Widget>();
        widget->SetSize(static_cast<int>(size_.x), static_cast<int>(height_));
        widget->object->SetLocalPosition({0, PlaceOf(0)});
        if (end) *end = widget;
    }
}

void Rows::Fill(size_t count, Write write) {
    write_ = std::move(write);
    Refresh(count);
    list_->ResetPosition();
    Update();
}

void Rows::Refresh(size_t count) {
    count_ = count;
    Forget();
    end_->object->SetLocalPosition({0, PlaceOf(std::max(static_cast<int>(count) - 1, 0))});
    nothing_->object->SetActive(count == 0);
    list_->Refresh();
    Update();
}

void Rows::Forget() {
    for (auto& [row, object] : std::exchange(shown_, {}))
        if (object) object->Destroy();
}

void Rows::Update() {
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
