/*
 * Sets up a seat at the card table and keeps its look in step with the player's state. ShapeOf
 * joins a fixed layout with the seat's place on the table, and Build registers the seat and
 * creates its parts. After that, PlayerStateSetting drives the ready mark and decides whether the
 * hand counts as playing.
 */
#include "games/climbing/seats/player.h"

#include "games/climbing/events.h"
#include "games/table/layers.h"
#include "games/table/seat/seats.h"
#include "games/table/winner_show.h"
#include "ui/anim/action_emoticon.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr float kBlink = 1;
constexpr Vec2 kAbove{0, 103}, kBeside{132, -70};
// One entry for each seat in the order bottom, right, top, left. The side seats and the top one go
// beyond their own edge, and the bottom seat uses the left edge like seat 3.
constexpr TableSeat::Shape kShapes[] = {
    {.beyondEdge = {-300, 0}, .exitSign = {20, 50}},
    {.beyondEdge = {300, 0}, .outcome = kAbove},
    {.beyondEdge = {0, 300}, .balloon = -108, .emptyAlpha = 0.3f, .outcome = kBeside},
    {.beyondEdge = {-300, 0}, .outcome = kAbove},
};

TableSeat::Shape ShapeOf(int seat) {
    // A copy, because the place comes from ClimbingPositions at run time. Its instance must
    // therefore exist before a CardPlayer is constructed, and `seat` must be 0 to 3, as nothing
    // checks the index.
    TableSeat::Shape shape = kShapes[seat];
    shape.at = ClimbingPositions::Instance->tr_TexturePos[seat]->LocalPosition();
    return shape;
}

}  // namespace

CardPlayer::CardPlayer(int pos) : TableSeat(ShapeOf(pos)), _nPos(pos) {}

int CardPlayer::FindIdxBySerial(int serial) {
    const TableSeat* seat = Seats::BySerial(serial);
    return seat ? Seats::IndexOf(*seat) : -1;
}

int CardPlayer::FindIdxByID(const std::string& id) {
    const TableSeat* seat = Seats::ByID(id);
    return seat ? Seats::IndexOf(*seat) : -1;
}

void CardPlayer::Build() {
    Seats::Set(_nPos, this);
    BuildPlayer();
    BuildMarks();
    BuildSigns();
    viewCard = Group(shape_.at, "ViewCnt")->Add<ViewCnt>();
}

void CardPlayer::OnStart() {
    if (auto* thrown = AcEmoCol::Instance(); thrown && IsMe())
        thrown->ownSeat = [](int seat) -> std::optional<bool> {
            // True for the player's own seat, false for another one, and no value if nothing is
            // registered at that index.
            const TableSeat* target = Seats::At(seat);
            return target ? std::optional(target->IsMe()) : std::nullopt;
        };
}

void CardPlayer::PlayerStateSetting(int state) {
    using enum USERSTATE_01;
    constexpr int kSitsOut = 99;
    sitState = static_cast<USERSTATE_01>(state);
    // A state outside this range, other than 99, leaves bPlaying as it was.
    if ((state >= 0 && state <= static_cast<int>(US_INIT)) || state == kSitsOut)
        Hand().bPlaying = sitState == US_PLAY || sitState == US_DIS;
    switch (sitState) {
        case US_NONE:
        case US_OBSERVER:
            // Asked before the id is cleared, so the panel moves only if somebody sat here.
            if (!szID().empty()) MoveUserPanel(false);
            Hand().szID.clear();
            readyRoop.Stop();
            // The loop can stop at any point of a blink, so the mark has to be made transparent by
            // hand.
            sprReady->SetAlpha(0);
            enableReadyMark();  // for the next player who sits down here
            break;
        case US_SIT:
            BlinkReady();
            break;
        case US_PLAY:
            readyRoop.Stop();
            // Switches the object off instead of fading it. BlinkReady changes only the alpha, so
            // the mark stays hidden until enableReadyMark() is called.
            enableReadyMark(false);
            break;
        case US_INIT:
            SayHello();
            Hand().szID.clear();
            BlinkReady();
            break;
        default:
            break;
    }
}

WinnerShow* AddDuelsWinner(Object* root) {
    return Object::Make("WinnerShow", root)->Add<WinnerShow>(Vec2{0, -234}, Vec2{300, -88});
}

void CardPlayer::BlinkReady() {
    // A loop that is still running goes on, so US_SIT followed by US_INIT doesn't start a second
    // one on the same sprite.
    if (!readyRoop) readyRoop = Start(RuvoCoroutines::AlphaOnOffLoop(sprReady, kBlink, kBlink, true, true, 0));
}
