/*
 * Lets the player draw a cover off the newest card, on a panel that stands in for the hand
 * meanwhile. Open starts Show, which flies copies of the cards up, counts down and finally lets
 * the cover go; OnFrame follows a drag and may do so sooner. Both ways end in Release, and
 * checkMoveStart keeps that to once per showing. Release replaces Show with FlyBack, which returns
 * the real cards to the hand. GameEndInit breaks off at any stage.
 */
#include "games/holdem/ui/card_check.h"

#include <algorithm>
#include <cmath>

#include "core/store/config.h"
#include "core/text/tables/holdem.h"
#include "engine/input/input.h"
#include "games/holdem/cards/hand_reading.h"
#include "games/holdem/cards/holdem_state.h"
#include "games/holdem/seats/player.h"
#include "games/holdem/table_sounds.h"
#include "games/table/layers.h"
#include "games/table/table_events.h"
#include "protocol/room/holdem.h"
#include "ui/anim/ruvo.h"
#include "ui/widgets/card_sprite.h"

namespace {

constexpr Vec2 kBoard{0, -10}, kCard{Card_03::kWidth, Card_03::kHeight};
constexpr float kFly = 0.5f;
constexpr const char *kAtlas = "CardsSpadeFirst", *kBack = "53";

// How far the cover can be drawn each way before it comes off.
constexpr float kRight = 45, kLeft = 135, kUp = 185, kDown = 55;

}  // namespace

void CardCheckPanel_03::Build() {
    Instance = this;
    cardBoard = Layer(kBoard, TableLayer::kHud, 1);
    const auto in = In(cardBoard->object);
    Image({}, "PLATE_DARK", {430, 330});
    Image({}, "PLATE_DARK", {430, 330});
    Text({0, 138}, 390, LTEXTHOLDEMIDX::T_CARDCHECK_TIME_TITLE, {22, Style::kIvory, "bold"});
    sprCardOpenGage = Group({0, 112})->Add<TimeBoard_03>();
    for (auto& card : CheckCard) card = Group({})->Add<CardSprite>(kAtlas, kCard, NextDepth());
    sprLightCover = Image({}, "CARD_GLOW", {}, "Holdem");
    CheckCardBack = Image({}, kBack, {}, kAtlas);
    auto* area = CheckCardBack->object->Add<Collider>();
    area->SetDepth(CheckCardBack->Depth());
    area->SetSize(Card_03::kWidth, Card_03::kHeight);
    area->onPress = [this] {
        checkDragOn = true;
        // Kept in the board's own coordinates, so that OnFrame can add the distance moved straight
        // to the place of the cover.
        clickPos = cardBoard->object->WorldToLocal(Input::PointerInWorld());
        pointing_.Stop();
        sprFinger->SetAlpha(0);
    };
    area->onRelease = [this] { checkDragOn = false; };
    area->onDragStart = [] {};
    sprFinger = Image({0, -50}, "FINGER", {}, "Holdem");
    chanceEff = Group({})->Add<HandSparks_03>(150.f);

    auto* always = ButtonAt({0, -132}, LTEXTHOLDEMIDX::T_CARDCHECK_BTN_AUTO, CALL(AutoCheckBtn), {280, 56},
                            {"PLATE_DARK", {22, Style::kIvory}});
    const auto inButton = In(always->object);
    Image({-110, 0}, "CHECK2", {34, 34}, "Table");
    spr_AutoOpenMark = Image({-110, 0}, "CHECK", {34, 34}, "Table");
    // Has to follow the making of the check mark, which SetAutoCheck switches on or off.
    SetAutoCheck(Config::getInt(CONFIGIDX::GAME_AUTO) != 0);
    cardBoard->object->SetActive(false);
}

void CardCheckPanel_03::SetAutoCheck(bool on) {
    bAutoCheck = on;
    spr_AutoOpenMark->object->SetActive(on);
}

void CardCheckPanel_03::TwoOrderPanelOn(float time) { Open(2, time); }

// Waits for the player's third card if it has not been dealt yet.
void CardCheckPanel_03::ThreeOrderPanelOn(float time) {
    constexpr float kAgain = 0.1f;
    const Player_03* me = Player_03::Me();
    // Each try takes 0.1 seconds off the time, so waiting does not lengthen the turn: if the card
    // comes after three tries, 5 seconds have become 4.7. Once no more than 0.1 is left the tries
    // end, and Open turns the call down for want of cards.
    if (me && me->cards.size() < 3 && time > kAgain) return Later(kAgain, CALL(ThreeOrderPanelOn, time - kAgain));
    Open(3, time);
    // Open gives up silently without a player, outside play mode or with too few cards.
    if (!IsOpen()) return;
    const std::vector<int> cards = me->CardValues();
    // The first two cards decide whether there is a chance. If so, the sparks are those of a
    // straight, whatever the hand is worth now.
    const bool chance = MyChanceCheck(cards[0], cards[1]);
    chanceEff->Play(chance ? static_cast<int>(JOKBO1_03::STRAIGHT) : me->nMyJokbo, TopCard(cards));
}

void CardCheckPanel_03::Open(size_t count, float time) {
    const Player_03* me = Player_03::Me();
    if (!me || !Holdem().bPlayMode || me->cards.size() < count) return;
    // PlaceOf and Show both work from this count, so it must be set before the routine starts.
    count_ = count;
    // Starts out invisible, because Show fades the board in.
    cardBoard->SetAlpha(0);
    cardBoard->object->SetActive(true);
    showing_ = Start(Show(time));
}

Vec2 CardCheckPanel_03::PlaceOf(size_t card) const {
    const float step = count_ == 2 ? 70 : 55;
    // Centres the cards: two lie at -35 and 35, three at -55, 0 and 55.
    return {(static_cast<float>(card) - static_cast<float>(count_ - 1) / 2) * step, 0};
}

Routine CardCheckPanel_03::Show(float time) {
    constexpr float kAutoAfter = 1;
    const Ref<Player_03> me = Player_03::Me();
    const size_t last = count_ - 1;
    checkDragOn = checkMoveStart = false;
    pastPos = {};
    Announce(SOUNDIDX_03::GS_CARDMOVE);
    // The copies on the panel take the place of the hand, so the real cards and their label are
    // hidden. FlyBack or GameEndInit shows the cards again.
    me->MyCardHideOnoff(true);
    for (size_t card = 0; card < CheckCard.size(); ++card) {
        CheckCard[card]->object->SetActive(card <= last);
        if (card > last) continue;
        // Of two cards, the first flies up face down and is turned after the flight. Of three, the
        // first two show their faces from the start. The last card's face is there too, but lies
        // under the cover.
        CheckCard[card]->SetSprite(card == 0 && last == 1 ? kBack : me->cards[card]->Face());
        FlyUp(*CheckCard[card], me->CardPose(card), PlaceOf(card));
    }
    FlyUp(*CheckCardBack, me->CardPose(last), PlaceOf(last));
    CheckCardBack->SetAlpha(1);
    // The cover cannot be dragged while it is still flying to its place.
    CheckCardBack->object->Get<Collider>()->SetEnabled(false);
    sprLightCover->SetAlpha(0);
    sprLightCover->object->SetLocalPosition(PlaceOf(last));
    sprFinger->SetAlpha(0);
    Start(RuvoCoroutines::AlphaChange(cardBoard, true, kFly));
    const float lies = time - kFly;
    // The flight is part of the given time. With 5 seconds, this runs from 5 to 4.5 and the second
    // countdown from 4.5 to 0, or to 3.5 when the cover comes off by itself.
    co_await RunDown(time, time, lies);
    CheckCard[0]->SetSprite(me->cards[0]->Face());
    CheckCardBack->object->Get<Collider>()->SetEnabled(!bAutoCheck);
    if (!bAutoCheck) pointing_ = Start(Point());
    co_await RunDown(time, lies, bAutoCheck ? lies - kAutoAfter : 0);
    CheckGagePadOff();
}

// Counts down from `from` to `to`. The gauge shows which share of `time` is left.
Routine CardCheckPanel_03::RunDown(float time, float from, float to) {
    for (float left = from; left > to; left -= Clock::Passed()) {
        sprCardOpenGage->SetValue(left / time);
        co_await NextFrame();
    }
}

// Flies a card from the player's hand to its place on this panel.
void CardCheckPanel_03::FlyUp(const Sprite& card, const Card_03::Pose& hand, Vec2 place) {
    // The pose is a place on the table, while the copy lies on the board at kBoard. A height of
    // -200 on the table is thus -190 here. FlyBack adds the same offset again.
    Start(RuvoCoroutines::ObjMove(card.object, kFly, Vec3(hand.at - kBoard), Vec3(place)));
    Start(RuvoCoroutines::ScaleChange(card.object, true, hand.scale, 1, kFly));
}

Routine CardCheckPanel_03::Point() {
    constexpr float kSeconds = 0.8f, kPause = 0.2f;
    for (int times = 0; times < 2; ++times) {
        for (Progress passed{kSeconds}; !passed.Done(); co_await NextFrame()) {
            const float share = passed.Step();
            // The finger runs 150 to the right while it fades out, twice in all, to show how the
            // cover is drawn.
            sprFinger->object->SetLocalPosition(PlaceOf(count_ - 1) + Vec2{150 * share, -50});
            sprFinger->SetAlpha(1 - share);
        }
        co_await Seconds(kPause);
    }
}

bool CardCheckPanel_03::IsDrawnOff(Vec2 moved) {
    // One direction is enough: 50 to the right takes the cover off, 100 to the left does not yet.
    return moved.x >= kRight || moved.x <= -kLeft || moved.y >= kUp || moved.y <= -kDown;
}

float CardCheckPanel_03::Glow(Vec2 moved) {
    // To the left and up, where the way is longer, the light begins later.
    constexpr float kLateX = kLeft - kRight, kLateY = kUp - kDown;
    // The first 90 to the left and 130 upwards give no light, so it reaches full strength just
    // where the cover comes off. A move of 100 to the left gives 10 / 45, about 0.22, and 135
    // gives 1.
    const float x = moved.x >= 0 ? moved.x : std::max(-moved.x - kLateX, 0.f);
    const float y = moved.y <= 0 ? -moved.y : std::max(moved.y - kLateY, 0.f);
    return std::clamp(std::max(x / kRight, y / kDown), 0.f, 1.f);
}

void CardCheckPanel_03::OnFrame() {
    if (!checkDragOn || checkMoveStart || !IsOpen()) return;
    const Vec2 moved = Vec2(cardBoard->object->WorldToLocal(Input::PointerInWorld())) - clickPos;
    CheckCardBack->object->SetLocalPosition(PlaceOf(count_ - 1) + moved);
    const Player_03* me = Player_03::Me();
    // The light shows from a pair on. A hand of rank 0 is drawn without it.
    if (me && me->nMyJokbo > 0) sprLightCover->SetAlpha(Glow(moved));
    // The distance covered since the last frame gives the direction of the throw, so pastPos may
    // be updated only after this.
    if (IsDrawnOff(moved)) Release(moved - pastPos);
    pastPos = moved;
}

void CardCheckPanel_03::CheckGagePadOff() {
    // Called when the time is up and after the button for automatic opening. It does nothing if
    // the panel is closed or the cover is already off.
    if (IsOpen() && !checkMoveStart) Release({});
}

// Lets the cover fly off in the direction of `speed`, or to the right if that is zero.
void CardCheckPanel_03::Release(Vec2 speed) {
    checkMoveStart = true;
    checkDragOn = false;
    pointing_.Stop();
    sprFinger->SetAlpha(0);
    const float length = speed.Length();
    // Keeps the direction but makes the way 160 long: a speed of (3, 4) has length 5 and becomes
    // (96, 128). The test also avoids a division by zero when the clock lets the cover go.
    const Vec2 way = length > 0 ? speed * (160 / length) : Vec2{140, -20};
    const Vec3 from = CheckCardBack->object->LocalPosition();
    Start(RuvoCoroutines::ObjMove(CheckCardBack, 0.8f, from, from + way));
    Start(RuvoCoroutines::AlphaChange(CheckCardBack, false, 0.6f));
    if (const Player_03* me = Player_03::Me(); me && me->nMyJokbo > 0) Start(ShineUp());
    // Sent from here, so it goes out whether the player or the clock took the cover off.
    if (Player_03::Me()) S_GAMESYNC<38>{.nSTEP = GAME_STEP_03::IS_2CARD_CHECK_WAIT}.send();
    // Ends the countdown, which would otherwise run on beside FlyBack.
    showing_.Stop();
    showing_ = Start(FlyBack());
}

// Brings the light of a made hand to full strength.
Routine CardCheckPanel_03::ShineUp() {
    const float alpha = sprLightCover->Alpha();
    // The time shrinks with what is missing: from 0.5 it takes a quarter of a second, and from
    // full strength none.
    co_await RuvoCoroutines::AlphaChange(sprLightCover, alpha, 1, true, (1 - alpha) / 2);
    CardMoveAniSecond();
}

// With three cards, the light fades before the cards fly back.
void CardCheckPanel_03::CardMoveAniSecond() {
    if (count_ < 3) return;
    Start(RuvoCoroutines::AlphaChange(sprLightCover, false, 0.3f));
    chanceEff->Stop();
}

// Flies the cards back into the hand, face up.
Routine CardCheckPanel_03::FlyBack() {
    constexpr float kRead = 0.8f;
    co_await Seconds(kRead);
    Announce(SOUNDIDX_03::GS_CARDMOVE);
    const Ref<Player_03> me = Player_03::Me();
    // The hand may have been cleared or the player gone during the pause. The panel is closed
    // below all the same.
    if (me && me->cards.size() >= count_) {
        const Vec2 board = kBoard;
        for (size_t card = 0; card < count_; ++card) {
            const Card_03::Pose home = me->CardPose(card);
            me->cards[card]->CardSpriteOpen();
            me->cards[card]->SetSprHide(false);
            // The real card starts exactly where its copy lies, at the panel's full scale. As the
            // board is switched off in the same step, the exchange is not seen.
            const Vec2 from = board + Vec2(CheckCard[card]->object->LocalPosition());
            me->cards[card]->Put({from, 1});
            me->cards[card]->Fly(home, kFly);
        }
    }
    cardBoard->object->SetActive(false);
    co_await Seconds(kFly);
    // Show hid the label along with the cards, so it has to be brought back, but not for a player
    // who has folded meanwhile.
    if (me && !me->bFold) me->ShowJokboLabel();
}

void CardCheckPanel_03::AutoCheckBtn() {
    Announce(TableCue::kClick);
    SetAutoCheck(!bAutoCheck);
    Config::setInt(CONFIGIDX::GAME_AUTO, bAutoCheck);
    // Leaves a second in which the changed mark can be seen. CheckGagePadOff then tests for itself
    // whether there is still a cover to take off.
    Later(1, CALL(CheckGagePadOff));
}

void CardCheckPanel_03::GameEndInit() {
    showing_.Stop();
    pointing_.Stop();
    checkDragOn = checkMoveStart = false;
    cardBoard->object->SetActive(false);
    // With the routine stopped, FlyBack can no longer show the hidden cards, so it is done here.
    if (Player_03* me = Player_03::Me()) me->MyCardHideOnoff(false);
}
