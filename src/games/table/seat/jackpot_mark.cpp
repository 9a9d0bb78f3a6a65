/*
 * Plays the jackpot animation at a seat, either with a flight to a plate or with an amount that
 * stays. Play and Stay both begin with Hide, so a new call replaces whatever still runs, and keep
 * their routine in `playing_`. Show and Settle share Gather, the part with the turning lights. The
 * whole object moves and shrinks or grows on the way, so Clear has to put back its position and
 * scale as well as hide its parts.
 */
#include "games/table/seat/jackpot_mark.h"

#include "ui/anim/ruvo.h"
#include "ui/money_roll.h"
#include "ui/photo.h"

namespace {
// The comparisons are strict, so a time of exactly 0.1 already takes the short path without
// lights.
constexpr float kAtOnce = 0.1f, kFrame = 0.08f;
constexpr Vec2 kLight{230, 230}, kPad{164, 164}, kPhoto{143, 143};
}  // namespace

void JackpotMark::Build() {
    object->Add<Panel>()->SetDepth(depth_);
    // Taken before anything moves the object; Clear brings it back here after each flight.
    home_ = object->LocalPosition();
    m_sprPlayerJackpotRotate = Image({}, "LIGHT_EFFECT_0", kLight, "Jackpot");
    m_sprPlayerJackpotCircleRotate = Image({}, "LIGHT_EFFECT_2", kLight, "Jackpot");
    JackpotTexProfile = Photo({}, kPhoto);
    m_sprPlayerJackpotPad = Image({}, "", kPad, "Jackpot");
    amount_ = Group({0, 56});  // high enough to leave the face free
    {
        const auto in = In(amount_.get());
        Image({}, "PAD_GOLD_JACKPOT", {150, 38}, "Jackpot");
        Image({-46, 3}, "JACKPOT_SMALL", {48, 42}, "Jackpot");
        m_lbJackpotMoney = Text({22, 0}, 92, {}, {24, Style::kGold, "bold"});
    }
    Clear();
}

void JackpotMark::Hide() {
    playing_.Stop();
    Clear();
}

void JackpotMark::Clear() {
    amount_->SetActive(false);
    // The list names its type because sprites and a picture have different pointer types, from
    // which none could be deduced.
    for (Widget* part :
         std::initializer_list<Widget*>{m_sprPlayerJackpotRotate.get(), m_sprPlayerJackpotCircleRotate.get(),
                                        m_sprPlayerJackpotPad.get(), JackpotTexProfile.get()})
        part->object->SetActive(false);
    object->SetLocalPosition(home_);
    object->SetLocalScale({1, 1, 1});
}

void JackpotMark::Play(float time, const Holder& holder, Ref<Object> plate, Call near, Call there) {
    Hide();
    playing_ = Start(Show(time, holder, std::move(plate), std::move(near), std::move(there)));
}

// The holder comes by value, since the routine goes on after Play has returned and the caller's
// object may be gone by then.
Routine JackpotMark::Show(float time, Holder holder, Ref<Object> plate, Call near, Call there) {
    if (time > kAtOnce) {
        co_await Gather(time);
        ShowPhoto(JackpotTexProfile.get(), holder.photo, holder.sex, holder.mine);
        JackpotTexProfile->object->SetActive(true);
        co_await OpenFrame();
        // Set before the flight is awaited, so that it runs alongside and falls in the middle of
        // it.
        Later(time / 2, near);
        Start(RuvoCoroutines::ScaleChange(object, false, 0.6f, 1, time / 2));
        co_await RuvoCoroutines::ObjGlobalMove(object, time, object->Position(), plate->Position());
    } else {
        m_sprPlayerJackpotPad->SetSprite("FG_JACKPOT_USER_3");
        m_sprPlayerJackpotPad->object->SetActive(true);
        // Without a flight, the whole mark is put on the plate at once; Clear takes it home
        // afterwards.
        object->SetPosition(plate->Position());
        co_await Seconds(time);
        near();
    }
    // Clears first, so that `there` finds the mark hidden and back at the seat.
    Clear();
    there();
}

// Shows turning lights at the seat for a while.
Routine JackpotMark::Gather(float time) {
    m_sprPlayerJackpotRotate->object->SetActive(true);
    Start(RuvoCoroutines::ScaleChange(m_sprPlayerJackpotRotate, false, 0.9f, 1.3f, time * 2 / 3));
    // Turns for twice `time` in the background, through both halves of this routine, while the
    // second light joins only for the latter half. With a time of 1.5, the lights last 3 seconds.
    Start(RuvoCoroutines::RotateZRoop(m_sprPlayerJackpotRotate, 2 * time, 1000, true));
    co_await Seconds(time);
    m_sprPlayerJackpotCircleRotate->object->SetActive(true);
    co_await RuvoCoroutines::RotateZRoop(m_sprPlayerJackpotCircleRotate, time, 1200, true);
    m_sprPlayerJackpotRotate->object->SetActive(false);
    m_sprPlayerJackpotCircleRotate->object->SetActive(false);
}

Routine JackpotMark::OpenFrame() {
    m_sprPlayerJackpotPad->object->SetActive(true);
    co_await RuvoCoroutines::AniSprite(m_sprPlayerJackpotPad, "FG_JACKPOT_USER_", kFrame, 1, 3);
}

void JackpotMark::Stay(float time, int64_t money) {
    Hide();
    playing_ = Start(Settle(time, money));
}

Routine JackpotMark::Settle(float time, int64_t money) {
    if (time > kAtOnce) co_await Gather(time);
    amount_->SetActive(true);
    // No Clear follows, so the amount stays until the next Hide, Play or Stay.
    co_await RollMoney(m_lbJackpotMoney, 0, money, 1);
}
