#pragma once
#include "protocol/main/rooms.h"
#include "ui/list/scroll_view_manager.h"
#include "ui/view.h"

// One room in a list. Its frame is green while a seat is free.
class RoomCell : public View {
public:
    // The layout of the cells in a list.
    struct Shape {
        int columns, seats;
        Vec2 size, ante, option;
    };
    static const Shape kManySeats, kFewSeats;

    RoomCell(const Shape& shape, std::function<void(int roomNo)> onTap) : shape_(shape), onTap_(std::move(onTap)) {}
    void Show(const st00_ROOM01& room);
    void Build() override;

private:
    struct Seat {
        Ref<Object> place;
        Ref<Sprite> free;
        Ref<Picture> photo;
        Ref<Sprite> frame;
    };
    const Shape& shape_;
    const std::function<void(int)> onTap_;
    int roomNo_ = 0;
    Ref<Sprite> frame_, head_;
    Ref<Label> number_, ante_, option_;
    std::vector<Seat> seats_;
};

using cScrollViewManagerH = cScrollViewManager<Ref<RoomCell>, st00_ROOM01>;
// Writes rooms into the cells of a list.
class cCustomH : public cCustumItem<Ref<RoomCell>, st00_ROOM01> {
public:
    void FindSubItem(stViewItem<Ref<RoomCell>>& cell) override { cell.InfoSet = cell.objGO->Get<RoomCell>(); }
    void SubstituteItem(stViewItem<Ref<RoomCell>>& cell, const cItemInfo<st00_ROOM01>& room) override {
        cell.InfoSet->Show(room.customI);
    }
};
