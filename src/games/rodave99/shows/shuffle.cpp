/*
 * Builds a pack of three bones and a row of 28 once, hidden, and then shows, moves and tints them
 * as table events arrive. A turn to cut clears the stage, spreads the row and starts a countdown;
 * for the player whose turn it is, it then opens the input that is read on every frame. That
 * player's tap only sends a request, and the row moves when the server's cut comes back. The
 * routine in showing_ is stopped before another starts, while counting_ runs beside it.
 * CardShuffleStep decides whether the finger is heeded.
 */
#include "games/rodave99/shows/shuffle.h"

#include <cmath>
#include <numbers>

#include "core/state/global_infos.h"
#include "engine/input/input.h"
#include "games/rodave99/bones/card_ui.h"
#include "games/rodave99/bones/position_manager.h"
#include "games/rodave99/seats/player_ui.h"
#include "games/rodave99/sound.h"
#include "games/rodave99/table/table_state.h"
#include "games/table/layers.h"
#include "games/table/room/packet_time.h"
#include "ui/anim/cc.h"

namespace {

constexpr float kStep = 24, kRowY = -72, kScale = 0.62f;
constexpr Vec2 kBone{CardUI::kWidth * kScale, CardUI::kHeight* kScale};
constexpr Color kMarked{130 / 255.f, 120 / 255.f, 1};

// Returns the place of the bone below the finger, or -1 for none.
int Touched(const Object& row) {
    const Vec2 at = row.WorldToLocal(Input::PointerInWorld());
    if (std::abs(at.y - kRowY) > kBone.y / 2) return -1;
    // Rounds to the nearest bone centre. With the first centre at x = -324, a finger at -290 gives
    // 34 / 24 = 1.4, so place 1. Half a step beyond either end of the row is already outside.
    const int place = static_cast<int>(std::round((at.x - CARD_SHUFFLE_DIVIDE::GetCardPos(0).x) / kStep));
    return place >= 0 && place < CARD_SHUFFLE_DIVIDE::kBones ? place : -1;
}

}  // namespace

Vec2 CARD_SHUFFLE_DIVIDE::GetCardPos(int place) {
    // Centres the row on x = 0: place 0 lies at 24 * -13.5 = -324 and place 27 at 324.
    return {kStep * (static_cast<float>(place) - (kBones - 1) / 2.f), kRowY};
}

void CARD_SHUFFLE_DIVIDE::Build() {
    Instance = this;
    const auto in = In(Layer({}, TableLayer::kFlyingCards)->object);
    // The two arrays differ in length, so the pointer tells which bound applies.
    for (auto* bones : {m_Card.data(), deck_.data()})
        for (int i = 0; i < (bones == deck_.data() ? std::ssize(deck_) : kBones); ++i) {
            bones[i] = Image({}, CardUI::Back(), kBone, "Rodave99");
            bones[i]->SetEnabled(false);
        }
    message_ = Group({0, 8});  // below the pot
    {
        const auto inMessage = In(message_.get());
        Image({}, "PLATE_DARK", {620, 56});
        m_lbShuffle = Text({0, 1}, 590, {}, Style::kLight);
    }
    message_->SetActive(false);
    BuildOffer();
    m_sprMouse = Image({}, "HAND_OK_4", {80, 80}, "Rodave99");
    m_sprMouse->SetEnabled(false);
    m_sprTimerCount = Image({}, "", {56, 48}, "Digits");
    m_sprTimerCount->SetEnabled(false);
    On<DeckShuffles>(&CARD_SHUFFLE_DIVIDE::PlayCardShuffle);
    On<ShuffleOffered>(&CARD_SHUFFLE_DIVIDE::OfferShuffle);
    On<::ShuffleTurn>(&CARD_SHUFFLE_DIVIDE::ShuffleTurn);
    On<R_39_SHUFFLEANI>(&CARD_SHUFFLE_DIVIDE::MoveCard);
    On<ShuffleOver>(&CARD_SHUFFLE_DIVIDE::ShuffleClear);
}

void CARD_SHUFFLE_DIVIDE::BuildOffer() {
    btnShuffle = ButtonAt({0, -172}, LTEXTRODAVE99IDX::T_SHUFFLE, CALL(ShuffleBtnClick), {260, 84});
    btnShuffle->object->SetActive(false);
}

void CARD_SHUFFLE_DIVIDE::Say(LTEXTRODAVE99IDX line) {
    message_->SetActive(true);
    m_lbShuffle->SetText(TextOf(line));
}

void CARD_SHUFFLE_DIVIDE::OfferShuffle(const ShuffleOffered& offer) {
    const bool on = offer.on && Rodave99().bPlayMode;
    btnShuffle->object->SetActive(on);
    if (on)
        Say(LTEXTRODAVE99IDX::T_CHOOSE_SHUFFLE);
    else if (!counting_)  // during a cut, the message is about the cut
        message_->SetActive(false);
}

void CARD_SHUFFLE_DIVIDE::ShuffleBtnClick() {
    // Hidden before sending, so that one offer can't be answered twice.
    btnShuffle->object->SetActive(false);
    S_39_REQ_DOSHUFFLE().send();
}

// Begins or ends the show in which the pack shuffles by itself.
void CARD_SHUFFLE_DIVIDE::PlayCardShuffle(const DeckShuffles& deck) {
    // MixDeck never ends by itself, so it must be stopped here before the pack is hidden or
    // started again.
    showing_.Stop();
    for (const auto& bone : deck_) bone->SetEnabled(deck.on);
    if (deck.on) showing_ = Start(MixDeck());
}

// Lets the outer two of three bones swing apart and together again, each time with another one on top.
Routine CARD_SHUFFLE_DIVIDE::MixDeck() {
    constexpr float kSwing = 0.4f, kFar = 64;
    const int depth = deck_[0]->Depth();
    for (int swing = 0;; ++swing) {
        // The depths are dealt out while the bones lie together. The offsets 0, 1, 2 become 1, 2,
        // 0 and then 2, 0, 1, so the highest goes to bones 2, 1 and 0 in turn.
        for (int i = 0; i < std::ssize(deck_); ++i) deck_[i]->SetDepth(depth + (i + swing) % 3);
        for (Progress passed{kSwing}; !passed.Done(); co_await NextFrame()) {
            // Half a sine wave: nothing at the start, 64 halfway, nothing at the end. The factor i
            // - 1 sends bone 0 left and bone 2 right, and keeps bone 1 still.
            const float away = kFar * std::sin(passed.Step() * std::numbers::pi_v<float>);
            for (int i = 0; i < std::ssize(deck_); ++i)
                deck_[i]->object->SetLocalPosition(Vec2{away * static_cast<float>(i - 1), kRowY});
        }
        if (swing == 0) Announce(SOUNDIDX::SHUFFLE_CARD);
    }
}

void CARD_SHUFFLE_DIVIDE::ShuffleTurn(const ::ShuffleTurn& turn) {
    constexpr Vec2 kEdge{0, 62};  // the upper edge of the photo, so that the face stays free
    // Must come before the seat's timer is set, because ending an earlier count sets the timers of
    // all seats to zero.
    ShuffleClear();
    const PlayerUI* me = PlayerUI::Me();
    const bool mine = me && me->Idx == turn.serial;
    // For a serial without a seat there is no countdown, but the message and the row still appear.
    if (PlayerUI* seat = PlayerUI::BySerial(turn.serial)) {
        seat->SetTimer(turn.seconds);
        m_sprTimerCount->object->SetLocalPosition(PositionManager::GetPlayerPos(seat->Pos) + kEdge);
        counting_ = Start(Count(turn.seconds));
    }
    Say(mine ? LTEXTRODAVE99IDX::T_DRAGE_SHUFFLE : LTEXTRODAVE99IDX::T_USER_SHUFFLE);
    Announce(SOUNDIDX::SHUFFLE_CARD_END);
    showing_ = Start(Spread(mine));
}

// Counts down at the seat of the player who cuts.
Routine CARD_SHUFFLE_DIVIDE::Count(float seconds) {
    m_sprTimerCount->SetEnabled(true);
    // Takes off the time that PacketTime reports as already waited, so the count may start below
    // `seconds` or not run at all.
    for (float left = seconds - PacketTime::Waited(); left > 0; left -= Clock::Passed()) {
        // Rounding up keeps the last second at 1 rather than 0: 9.2 left shows 10. The number
        // never exceeds the turn's length or 60, so 75 left shows 60.
        const float shown = std::ceil(std::min({left, seconds, 60.f}));
        m_sprTimerCount->SetSprite("timer_num_" + std::to_string(static_cast<int>(shown)));
        co_await NextFrame();
    }
    m_sprTimerCount->SetEnabled(false);
}

void CARD_SHUFFLE_DIVIDE::EndCount() {
    counting_.Stop();
    m_sprTimerCount->SetEnabled(false);
    // Nothing here remembers whose turn was counted, so every seat's timer is set to zero.
    for (const auto& seat : PlayerUI::players) seat->SetTimer(0);
}

// Shows the bones of the row one by one, from the left.
Routine CARD_SHUFFLE_DIVIDE::Spread(bool mine) {
    constexpr float kSeconds = 0.2f;
    // An earlier cut leaves the bones in the pack, so they have to be put back first.
    for (int i = 0; i < kBones; ++i) m_Card[i]->object->SetLocalPosition(GetCardPos(i));
    for (Progress passed{kSeconds}; !passed.Done(); co_await NextFrame()) {
        const float shown = passed.Step() * kBones;
        for (int i = 0; i < kBones; ++i) m_Card[i]->SetEnabled(static_cast<float>(i) < shown);
    }
    // Input opens only after the spread, and only for the player who cuts. For the others the step
    // stays NONE.
    if (mine) CardShuffleStep = CARD_SHUPPLE::DRAG_CARD;
}

void CARD_SHUFFLE_DIVIDE::Tint() {
    for (int i = 0; i < kBones; ++i) m_Card[i]->SetTint(run_.Has(i) ? kMarked : Color{});
}

// The player first swipes over a run of bones, and then taps a bone outside it.
void CARD_SHUFFLE_DIVIDE::OnFrame() {
    using enum CARD_SHUPPLE;
    // SELECT_CARD_END doesn't count, so the hand pointer disappears as soon as a cut has been
    // sent.
    const bool mine = CardShuffleStep == DRAG_CARD || CardShuffleStep == SELECT_CARD;
    m_sprMouse->SetEnabled(mine && cGlobalInfos::IsPlatformPC());
    if (!mine) return;
    m_sprMouse->object->SetPosition(Input::PointerInWorld());
    m_sprMouse->SetSprite(Input::Held() ? "HAND_OK_1" : "HAND_OK_4");
    const int place = Touched(*object);
    // Returns before the swipe code, so the marked run can't change any more. Lifting the finger
    // off the row does nothing.
    if (CardShuffleStep == SELECT_CARD) {
        if (Input::Up() && place >= 0) Cut(place);
        return;
    }
    if (place >= 0 && (Input::Down() || Input::Held())) {
        run_.Touch(place);
        Tint();
    }
    // The run is fixed wherever the finger is lifted, but a swipe that met no bone leaves the step
    // as it is. The same release can't also count as the tap, since the branch for SELECT_CARD has
    // been passed in this frame.
    if (Input::Up() && !run_.None()) CardShuffleStep = SELECT_CARD;
}

void CARD_SHUFFLE_DIVIDE::Cut(int place) {
    auto cut = CutDeck(run_.first, run_.last, place);
    // Without a valid cut the step stays SELECT_CARD, and the player can tap again.
    if (!cut) return;
    // Set before sending, so that a second tap can't send another cut.
    CardShuffleStep = CARD_SHUPPLE::SELECT_CARD_END;
    cut->send();
}

void CARD_SHUFFLE_DIVIDE::MoveCard(const R_39_SHUFFLEANI& cut) {
    CardShuffleStep = CARD_SHUPPLE::NONE;
    message_->SetActive(false);
    EndCount();
    // Spread may still be running. Left alone, it would go on showing bones and could reopen the
    // input at its end.
    showing_.Stop();
    showing_ = Start(Play(cut));
}

// Slides the bones to their places after the cut, and then into the pack that is dealt.
Routine CARD_SHUFFLE_DIVIDE::Play(R_39_SHUFFLEANI cut) {
    // The cut is held by value because the routine outlives the event that brought it. It slides
    // for one second, rests for one and gathers in half a second.
    constexpr float kWhole = 2, kGather = 0.5f;
    const Row28 row = CutRow(cut);
    // m_Card keeps its order, so an index is also the bone's place before the cut. The tint
    // therefore travels with the bones of the run.
    run_ = {cut.nSTARTPOINT, cut.nENDPOINT};
    Tint();
    std::array<Vec2, kBones> to, pack;
    for (int place = 0; place < kBones; ++place) {
        // `row` gives the bone for each place, while Slide wants the target for each bone, so the
        // table is turned round here. If row[0] is 5, sprite 5 goes to place 0 of the row and
        // later to place 0 of the pack.
        Sprite* bone = m_Card[row[place]].get();
        bone->SetEnabled(true);
        to[row[place]] = GetCardPos(place);
        pack[row[place]] = PositionManager::GetDeckCardPos(place);
    }
    co_await Slide(to, kWhole / 2);
    co_await Seconds(kWhole / 2);
    Announce(SOUNDIDX::SHUFFLE_CARD_END);
    run_ = {};
    Tint();
    co_await Slide(pack, kGather);
}

Routine CARD_SHUFFLE_DIVIDE::Slide(std::array<Vec2, kBones> to, float seconds) {
    std::array<Vec2, kBones> from;
    // Starts from wherever the bones are now, so one slide can follow another without a jump.
    for (int i = 0; i < kBones; ++i) from[i] = m_Card[i]->object->LocalPosition();
    for (Progress passed{seconds}; !passed.Done(); co_await NextFrame()) {
        const float share = passed.Step();
        for (int i = 0; i < kBones; ++i) m_Card[i]->object->SetLocalPosition(Mix(from[i], to[i], share));
    }
    // Puts the bones exactly on their targets, whatever share the last frame had reached.
    for (int i = 0; i < kBones; ++i) m_Card[i]->object->SetLocalPosition(to[i]);
}

void CARD_SHUFFLE_DIVIDE::AlphaDeck(bool fades) {
    constexpr float kSeconds = 0.3f;
    // Only the alpha of the row changes. The sprites stay enabled, and the three bones of the pack
    // are not touched.
    for (const auto& bone : m_Card) CC::AlphaTween(bone, fades ? 1.f : 0.f, fades ? 0.f : 1.f, kSeconds);
}

void CARD_SHUFFLE_DIVIDE::ShuffleClear() {
    showing_.Stop();
    // Unless a cut is being counted, the seats' timers are left alone.
    if (counting_) EndCount();
    CardShuffleStep = CARD_SHUPPLE::NONE;
    run_ = {};
    Tint();
    message_->SetActive(false);
    btnShuffle->object->SetActive(false);
    for (const auto& bone : m_Card) bone->SetEnabled(false);
    for (const auto& bone : deck_) bone->SetEnabled(false);
}
