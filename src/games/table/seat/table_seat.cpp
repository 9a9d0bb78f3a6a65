/*
 * Builds a seat from a Shape, fills it with a SeatedPlayer and plays what happens to that player.
 * BuildPlayer (or BuildSmallPlayer) and BuildSigns create the parts that the other methods use
 * without null checks, so they have to run before TakeSeat. TakeSeat puts the data on the labels
 * and the photo, while MoveUserPanel slides movePanel in or out and, on leaving, clears the id
 * that marks the seat as taken. Clicks, wins and departures go out as announced events for the
 * rest of the table.
 */
#include "games/table/seat/table_seat.h"

#include "core/text/global_functions.h"
#include "engine/base/characters.h"
#include "games/table/layers.h"
#include "games/table/on_screen.h"
#include "games/table/room/room_link.h"
#include "games/table/seat/seats.h"
#include "games/table/table_events.h"
#include "games/table/winner_show.h"
#include "protocol/room/social.h"
#include "ui/anim/action_emoticon.h"
#include "ui/anim/ruvo.h"
#include "ui/buzz.h"
#include "ui/money_roll.h"
#include "ui/photo.h"

namespace {

constexpr Vec2 kPhoto{143, 143}, kPad{152, 184}, kPadAt{0, -16}, kTag{116, 40};

// Shortens a name that would be too small to read at the width of a seat.
std::string Shortened(const std::string& name) {
    // Cuts at the start of a character, so that one of several bytes isn't split. A cut name keeps
    // its first 14 characters, up to starts[14], and gets three dots.
    constexpr size_t kMost = 16;
    const auto starts = CharacterStarts(name);
    return starts.size() > kMost + 1 ? name.substr(0, starts[kMost - 2]) + "..." : name;
}

}  // namespace

// The pad lies outside movePanel and stays at a free seat. Photo, name, money and the touch area
// lie inside it, so they slide and vanish together.
void TableSeat::BuildPlayer() {
    clock_ = Group(Vec2(shape_.at) + kPadAt, "TurnClock")->Add<TurnClock>(shape_.late);
    const auto in = In(Layer(shape_.at, TableLayer::kPlayers)->object);
    sprUserPad = Image(kPadAt, "SEAT_PAD", kPad, "Table");
    sprUserPad->SetAlpha(shape_.emptyAlpha);
    sprUserPad_BG = Image(kPadAt, "SEAT_PAD_TURN", kPad, "Table");
    sprUserPad_BG->object->SetActive(false);
    movePanel = Group(shape_.beyondEdge);
    movePanel->SetActive(!Parked());
    const auto inPanel = In(movePanel.get());
    texProfile = Photo({}, kPhoto);
    texProfile->SetRadius(9);
    Image({0, -57}, "SEAT_NAME", {kPhoto.x, 30}, "Table");
    lbChatName = Text({0, -57}, 132, {}, {20, Style::kIvory, "bold"});
    lbChatName->SetMarks(false);
    lbMoney = Text({0, -89}, 138, {}, {24, {}, "bold"});
    profileTouch_ = Group(kPadAt, "UserInfoCall")->Add<Collider>();
    profileTouch_->SetSize(static_cast<int>(kPad.x), static_cast<int>(kPad.y));
    profileTouch_->SetDepth(NextDepth());
    profileTouch_->onClick = CALL(UserInfoCall);
}

// Needs the movePanel that BuildPlayer makes. The depth is taken after that of profileTouch_,
// which puts this area in front where both overlap.
void TableSeat::AddNameTouch(Call onTap) {
    const auto in = In(movePanel.get());
    auto* touch = Group({0, -72}, "GapMoney")->Add<Collider>();
    touch->SetSize(static_cast<int>(kPhoto.x), 60);
    touch->SetDepth(NextDepth());
    touch->onClick = std::move(onTap);
}

// Calls TableSeat::BuildPlayer even for a subclass with its own, because that method isn't
// virtual. The larger fonts make up for the scale: a name of 25 * 0.75 appears at 18.75.
Object* TableSeat::BuildSmallPlayer() {
    constexpr float kSmall = 0.75f;
    Object* small = Group({});
    small->SetLocalScale({kSmall, kSmall, 1});
    {
        const auto in = In(small);
        BuildPlayer();
    }
    clock_->AddLight();
    lbChatName->SetFontSize(kSmallName);
    lbMoney->SetFontSize(kSmallMoney);
    sprUserPad->SetAlpha(1);
    player_ = sprUserPad->OwnPanel();
    player_->SetAlpha(0);
    return small;
}

void TableSeat::BuildSigns() {
    {
        const auto in = In(Layer(shape_.at, TableLayer::kMarks)->object);
        sprBooking = Image(shape_.exitSign, "SIGN_EXIT", kTag, "Table");
        sprBooking->object->SetActive(false);
        InEveryLanguage([this] { sprBooking->SetSprite(ExitSign()); });
        ptcLevelUp = Group({})->Add<Particles>();
        ptcLevelUp->SetDepth(NextDepth());
        ptcLevelUp->SetSprite("Common", "STAR");
        ptcLevelUp->loop = true;
    }
    outcome_ = Layer(shape_.at, TableLayer::kMarks, 5)->object->Add<OutcomePlate>();
    On<HandBegins>(&TableSeat::HideOutcome);
    BuildEmoticons(shape_.at, TableLayer::kEffects);
    m_ItemChat = Group(shape_.at, "ItemGameChatBalloon")->Add<ItemGameChatBalloon>(shape_.balloon, TableLayer::kChat);
    jackpot_ = Group(shape_.at, "JackpotMark")->Add<JackpotMark>(TableLayer::kEffects);
}

std::string TableSeat::ExitSign() const { return cGlobalFunctions::SetImageLanguage("SIGN_EXIT"); }

// An empty player.id frees the seat: the id and the labels are still overwritten and the outcome
// is hidden, but photo and panel stay as they are.
void TableSeat::TakeSeat(const SeatedPlayer& player) {
    Id() = player.id;
    nSERIAL = player.serial;
    nSex = player.sex;
    m_strPhotoname = player.photo;
    sprBooking->object->SetActive(player.exits);
    lbChatName->SetText(Shortened(player.id));
    l_Money = player.money;
    // A roll still under way would write its old amounts over the new one.
    moneyChangeRoutine.Stop();
    ShowMoney();
    if (player.id.empty()) return HideOutcome();
    movePanel->SetActive(true);
    ShowPhoto(texProfile.get(), m_strPhotoname, nSex, IsMe());
}

// Does nothing while the seat isn't shown, so the id stays as well. Both routines are stopped
// first, or a player who comes while another slides out would be pulled both ways.
void TableSeat::MoveUserPanel(bool bIngame) {
    if (!IsShown()) return;
    moving_.Stop();
    fadingPad_.Stop();
    // The exchange empties the id before listeners hear of it, and the event carries the old one.
    // A second call finds an empty id and announces nothing.
    if (!bIngame && !szID().empty()) Announce(SeatEmptied{std::exchange(Id(), "")});
    const float alpha = sprUserPad->Alpha();
    moving_ = Start(Slide(bIngame ? Vec3{} : Vec3(shape_.beyondEdge)));
    fadingPad_ =
        Start(RuvoCoroutines::AlphaChange(sprUserPad, alpha, bIngame ? 1 : shape_.emptyAlpha, true, shape_.slide));
}

// Whether the panel with the seat's player is beyond the edge of the table. It is hidden there, because a wide screen
// would show it.
bool TableSeat::Parked() const {
    return shape_.beyondEdge != Vec2{} && movePanel->LocalPosition() == Vec3(shape_.beyondEdge);
}

// `to` is a copy, because the routine goes on after the caller's temporary is gone.
Routine TableSeat::Slide(Vec3 to) {
    const Vec3 from = movePanel->LocalPosition();
    if (from != to) {
        movePanel->SetActive(true);
        co_await RuvoCoroutines::ObjMove(movePanel, shape_.slide, from, to);
    }
    movePanel->SetActive(!Parked());
}

void TableSeat::BookingOnOff(bool onoff) {
    if (ExitIsHeard()) Announce(onoff ? TableCue::kExitBooked : TableCue::kExitTakenBack);
    sprBooking->object->SetActive(onoff);
}

// The particles loop, so they would go on without the delayed Stop.
void TableSeat::LevelUp() {
    constexpr double kShown = 4;
    ptcLevelUp->Play();
    Later(kShown, [this] { ptcLevelUp->Stop(); });
}

void TableSeat::ShowMoney() { lbMoney->SetText(cGlobalFunctions::GetMoneyString(l_Money)); }

void TableSeat::MoneyEff(int64_t startMoney, int64_t endMoney, float time) {
    l_Money = endMoney;
    moneyChangeRoutine.Stop();
    if (time <= 0) return ShowMoney();
    moneyChangeRoutine = Start(RollMoney(lbMoney, startMoney, endMoney, time));
}

// Returns the scale at which the seat is built.
float TableSeat::Size() const { return sprUserPad->object->ToWorld().d / object->ToWorld().d; }

// Returns the middle of a thing of that size beside the pad; with a `side` of {0, 1} it is above the pad.
Vec2 TableSeat::Beside(Vec2 side, Vec2 size) const {
    constexpr float kApart = 4;
    // The centres lie half of each size plus a gap of 4 apart. For an outcome plate 46 high, below
    // a pad at scale 1, that is 92 + 23 + 4 = 119.
    const Vec2 reach = kPad * (Size() / 2) + size * 0.5f + Vec2{kApart, kApart};
    return Vec2(object->WorldToLocal(sprUserPad->object->Position())) + Vec2{side.x * reach.x, side.y * reach.y};
}

// A place fixed by the shape comes first. Otherwise OntoScreen tells whether the plate fits below:
// if it had to be moved up, the plate goes above the pad.
Vec2 TableSeat::OutcomePlace() const {
    constexpr Vec2 kPlate{100, 46};
    if (IsMe() && shape_.ownOutcome) return shape_.at + *shape_.ownOutcome;
    if (shape_.outcome) return shape_.at + *shape_.outcome;
    const Vec2 below = Beside({0, -1}, kPlate);
    return OntoScreen(*object, below, kPlate).y > below.y ? Beside({0, 1}, kPlate) : below;
}

void TableSeat::ShowOutcome(int64_t amount, const std::string& word, float seconds) {
    const Vec2 place = OutcomePlace(), from = place - shape_.at;
    const bool beside = std::abs(from.x) > kPad.x / 2, above = from.y > 0;
    outcome_->object->SetLocalPosition(place);
    // A plate beside the photo grows away from it. One above the photo grows away from the middle of the table, where
    // cards lie.
    const float side = beside ? from.x : above ? sprUserPad->object->Position().x : 0;
    // Keeps just the sign: 1, 0 or -1. A plate straight below the photo has a side of 0.
    outcome_->grows = static_cast<float>((side > 0) - (side < 0));
    outcome_->Show(amount, word, seconds);
}

// Reads outcome_ of each seat in Seats, so BuildSigns must have run for them too, not just for the
// winner.
void TableSeat::Win(int64_t amount, float delay, float seconds, std::vector<Ref<Object>> cards) {
    if (amount) ShowOutcome(amount);
    cards.push_back(object);
    // The amounts at the other seats stay bright, too.
    Seats::Each([&](const TableSeat& seat) { cards.push_back(seat.outcome_->object); });
    Announce(HandWon{EmoticonPos(), lbChatName->Text(), IsMe(), delay, seconds, std::move(cards), Size()});
}

void TableSeat::UserInfoCall() {
    Announce(TableCue::kClick);
    Announce(SidePopupOpened{});
    SendToRoom<S_REQ_USERINFO>([this](auto& request) {
        NameGame(request);
        request.szID = szID();
    });
}

// Numbers up to kFaces are thrown. Those above, up to kLast, go to AcEmoCol counted from 0, so
// kFaces + 1 becomes 0.
void TableSeat::EffEmoticonOn(const TableSeat& target, int emoIdx) {
    if (emoIdx <= kFaces) return ThrowEmoticon(emoIdx, target);
    if (emoIdx > kLast) return;
    AcEmoCol& presents = *AcEmoCol::Instance();
    const int seat = Seats::IndexOf(target);
    if (presents.ownSeat && presents.ownSeat(seat) == true) Buzz();
    presents.PlayActionEmoticon(EmoticonPos(), target.EmoticonPos(), emoIdx - kFaces - 1, seat);
}

void TableSeat::PlayerJackpot(float Movetime, Ref<Object> plate, Call near, Call there) {
    const JackpotMark::Holder holder{m_strPhotoname, nSex, IsMe()};
    jackpot_->Play(Movetime, holder, std::move(plate), std::move(near), std::move(there));
}
