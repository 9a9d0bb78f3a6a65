/*
 * Draws one room as a cell of the room list. Build makes the pieces once, with as many seats as
 * the shape has, and Show writes a room into them. Show can run again with another room, so it
 * sets the state of each seat anew, including those that the room doesn't have. A tap passes the
 * number of the room shown last to onTap_.
 */
#include "app/lobby/rooms/room_cell.h"

#include "app/lobby/play_infomation_manager.h"
#include "core/text/global_functions.h"
#include "ui/photo.h"

namespace {

constexpr float kSeatSize = 68, kSeatStep = 76, kHeadWidth = 92;
constexpr Style::Type kNumber{28, Style::kIvory, "bold"};
constexpr Style::Type kAnte = Style::Left(Style::kMoney);
constexpr Style::Type kOption = Style::Left({22, Style::kIvory});

// Returns a light blue for the Thai names that mean "fast" and "3 cards", and white for all other names.
Color OptionColor(std::string_view name) {
    return name == "รวดเร็ว" || name == "3ใบ" ? Color{125 / 255.f, 1, 1} : Color{};
}

}  // namespace

// The places of ante and option count from the left edge of the cell. They stand side by side in
// the wide cell, and one above the other in the narrow one.
const RoomCell::Shape RoomCell::kManySeats{1, 9, {1132, 96}, {114, 0}, {286, 0}};
const RoomCell::Shape RoomCell::kFewSeats{2, 4, {562, 96}, {110, 18}, {110, -20}};

void RoomCell::Build() {
    const auto [width, height] = shape_.size;
    frame_ = Image({}, "ROOM", shape_.size, "Lobby");
    auto* touch = object->Add<Collider>();
    touch->SetSize(static_cast<int>(width), static_cast<int>(height));
    // Reads roomNo_ at the moment of the click, so a cell that got another room reports the new
    // one.
    touch->onClick = [this] { onTap_(roomNo_); };
    // Leaves 6 free at the left: in a cell 562 wide the head is centred at -229 and starts at
    // -275, while the cell starts at -281.
    head_ = Image({(kHeadWidth - width) / 2 + 6, 0}, "ROOM_HEAD", {kHeadWidth, height - 12}, "Lobby");
    number_ = Text(head_->object->LocalPosition(), static_cast<int>(kHeadWidth) - 12, {}, kNumber);
    ante_ = Text(shape_.ante - Vec2{width / 2, 0}, 138, {}, kAnte);
    option_ = Text(shape_.option - Vec2{width / 2, 0}, 138, {}, kOption);
    for (int i = 0; i < shape_.seats; ++i) {
        Object* place = Group({}, "seat");
        const auto in = In(place);
        const Vec2 size{kSeatSize, kSeatSize};
        seats_.push_back(
            {place, Image({}, "ROOM_SEAT", size, "Lobby"), Photo({}, size), Image({}, "ROOM_PHOTO", {}, "Lobby")});
    }
}

void RoomCell::Show(const st00_ROOM01& room) {
    roomNo_ = room.nROOMNO;
    const auto& users = room.lUSERLIST;
    // An entry without a nickname doesn't count as seated.
    const auto seated = std::ranges::count_if(users, [](const auto& user) { return !user.szNICK.empty(); });
    const std::string state = seated < room.nMAXCOUNT ? "_GREEN" : "";
    frame_->SetSprite("ROOM" + state);
    head_->SetSprite("ROOM_HEAD" + state);

    number_->SetText(std::to_string(room.nROOMNO));
    ante_->SetText(cGlobalFunctions::GetMoneyString(cGlobalFunctions::Get_INT64(room.nANTEMONEY_H, room.nANTEMONEY_L),
                                                    ante_.get()));
    const std::string option = cPlayInfomationManager::GetInstance()->GetOptionFilterName(room.nOPTIONIDX);
    option_->SetText(option);
    option_->SetTint(OptionColor(option));

    // The last seat is always at the right edge.
    const float last = shape_.size.x / 2 - 14 - kSeatSize / 2;
    // In the narrow cell the last seat is at 233, so 4 seats start at 5 and 2 seats at 157. A room
    // with more seats than the shape is laid out as if it had shape_.seats.
    const float first = last - kSeatStep * static_cast<float>(std::min<int>(room.nMAXCOUNT, shape_.seats) - 1);
    for (size_t i = 0; i < seats_.size(); ++i) {
        seats_[i].place->SetLocalPosition({first + kSeatStep * static_cast<float>(i), 0});
        // Seats from nMAXCOUNT on would lie beyond the right edge, so all three of their pictures
        // stay off.
        const bool exists = static_cast<int>(i) < room.nMAXCOUNT, taken = i < users.size();
        seats_[i].free->SetEnabled(exists && !taken);
        seats_[i].photo->SetEnabled(exists && taken);
        seats_[i].frame->SetEnabled(exists && taken);
        if (exists && taken)
            ShowPhoto({.picture = seats_[i].photo,
                       .name = users[i].stPHOTO.szPHOTO,
                       .mine = true,
                       .kind = PhotoKind::kRoom,
                       .sex = users[i].nSEX});
    }
}
