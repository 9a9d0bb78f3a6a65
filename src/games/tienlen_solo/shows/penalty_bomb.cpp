/*
 * Plays a penalty in steps: setPenalty puts the bomb at the loser's seat, SetMulti labels it, and
 * EndBomb pays both sides and blows it up. Two panels let one bomb vanish at the old seat while
 * the other appears at the new one. The seats are kept in _nGet_Old and _nLost_Old, where -1
 * stands for no penalty, until ClearAll stops the routines and resets them.
 */
#include "games/tienlen_solo/shows/penalty_bomb.h"

#include "games/climbing/sounds.h"
#include "games/table/layers.h"
#include "games/table/seat/coin_flight.h"
#include "games/tienlen_solo/voices.h"
#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr float kSize = 0.6f, kFade = 0.3f, kFrame = 0.1f;
constexpr Vec2 kBesideSeat{78, 52};

}  // namespace

void PENALTY_02::Build() {
    Instance = this;
    BuildBomb(P_BombDummy);
    sprBomb = BuildBomb(P_BombAni);
    const auto in = In(P_BombAni->object);
    sprBombCharEff = Image({30, 35}, "STAR", {30, 30});
    sprMulti = Text({0, -35}, 140, {}, {58, Style::kGold, "bold"});
    sprMulti->SetEffect(Style::kWarning, 4);
    sprMulti->SetAlpha(0);
}

Sprite* PENALTY_02::BuildBomb(Ref<Panel>& panel) {
    panel = Layer({}, TableLayer::kEffects);
    panel->SetAlpha(0);
    const auto in = In(panel->object);
    return Image({}, "BOMB_0", {}, "Solo");
}

void PENALTY_02::setPenalty(int getPlayer, int lostPlayer, float delay) {
    // Read before the fields are overwritten: a seat from an earlier call means that a bomb is
    // already out and has to leave.
    const bool changes = _nLost_Old >= 0;
    _nGet_Old = getPlayer;
    _nLost_Old = lostPlayer;
    if (changes) {
        // The dummy takes over the old spot before P_BombAni moves to the new seat.
        P_BombDummy->object->SetLocalPosition(P_BombAni->object->LocalPosition());
        Announce(CardSound::GS_BOMB_MOVE);
        going_ = Start(Spin(P_BombDummy, false, delay));
    }
    const Vec3 seat = ClimbingPositions::Instance->tr_TexturePos.at(lostPlayer)->LocalPosition();
    P_BombAni->object->SetLocalPosition(seat + Vec3(kBesideSeat));
    coming_.Stop();
    ticking_.Stop();
    coming_ = Start(Spin(P_BombAni, true, delay));
    ticking_ = Start(Tick());
}

Routine PENALTY_02::Spin(Ref<Panel> bomb, bool comes, float delay) {
    constexpr float kSeconds = 1, kHalfTurn = 180;
    const auto show = [&](float share) {
        const float there = comes ? share : 1 - share;
        bomb->SetAlpha(there);
        bomb->object->SetLocalScale({kSize * there, kSize * there, 1});
        // A coming bomb turns from 180 to 360 degrees, a leaving one from 360 back to 180.
        // Halfway, both stand at 270 with a scale of 0.3.
        bomb->object->SetAngleZ((comes ? kHalfTurn : 2 * kHalfTurn) + kHalfTurn * (comes ? share : -share));
    };
    // Drawn before the wait, so that a coming bomb stays hidden and a leaving one stays in full
    // view until the delay is over.
    show(0);
    co_await Seconds(delay);
    for (Progress passed{kSeconds}; !passed.Done(); co_await NextFrame()) show(passed.Step());
    show(1);
}

// Lets the fuse burn down again and again.
Routine PENALTY_02::Tick() {
    constexpr float kFuse = 30;
    Start(RuvoCoroutines::AniSprite(sprBomb, "BOMB_", kFrame, 0, 3, 100));
    for (float burnt = 0;; co_await NextFrame()) {
        // The remainder keeps burnt below 30, so the star sinks from y 35 towards 5 and then
        // starts at the top again. A burnt of 12 puts it at 23.
        burnt = std::fmod(burnt + kFuse * Clock::Step(), kFuse);
        sprBombCharEff->object->SetLocalPosition(Vec2{30, 35 - burnt});
    }
}

void PENALTY_02::SetMulti(int nMulti, float time, float delay) {
    _nMulti = nMulti;
    sprMulti->SetText(nMulti > 0 ? "x" + std::to_string(nMulti) : "");
    // While badge_ is set, a new multiplier changes the text, but not the size that Badge worked
    // out when it started.
    if (nMulti > 0 && !badge_) badge_ = Start(Badge(time, delay));
}

Routine PENALTY_02::Badge(float time, float delay) {
    constexpr float kMost = 64, kLift = 94, kUp = 0.7f;
    // A multiplier of 32 is half of kMost: the badge grows from 0.85 to 1.75 and rises by 84.6,
    // then shrinks back in the last 30% of the time.
    const float share = static_cast<float>(_nMulti) / kMost, small = share * 0.7f + 0.5f, large = share * 1.5f + 1;
    const Vec2 home{0, -35};
    const auto grow = [&](float grown) {
        const float more = grown * (large - small);
        sprMulti->object->SetLocalScale({small + more, small + more, 1});
        sprMulti->object->SetLocalPosition(home + Vec2{0, more * kLift});
    };
    co_await Seconds(delay);
    CC::AlphaTween(sprMulti, 1, 0.2f);
    for (Progress passed{kUp * time}; !passed.Done(); co_await NextFrame()) grow(passed.Step());
    for (Progress passed{(1 - kUp) * time}; !passed.Done(); co_await NextFrame()) grow(1 - passed.Step());
}

void PENALTY_02::EndBomb(int64_t gAmount, int64_t lAmount) {
    // The seats are used as indexes below, and -1 isn't one.
    if (_nGet_Old < 0 || _nLost_Old < 0) return;
    Pay(*Player_02::players.at(_nGet_Old), gAmount);
    Pay(*Player_02::players.at(_nLost_Old), lAmount);
    bang_ = Start(Explode());
}

void PENALTY_02::Pay(Player_02& player, int64_t amount) {
    player.resultNum->ResultNumSet(1, 2, amount);
    // l_Money isn't written here. With 5000 and an amount of -1200, the label gets the range from
    // 5000 to 3800.
    player.resultNum->labelSet(player.l_Money, player.l_Money + amount);
    player.resultNum->labelRolling(player.lbMoney, 1, 2);
}

Routine PENALTY_02::Explode() {
    constexpr float kBefore = 0.8f, kCoins = 1;
    const Player_02 &loser = *Player_02::players.at(_nLost_Old), &winner = *Player_02::players.at(_nGet_Old);
    Announce(SoloVoice{SOUNDIDX_VOICE::M_HA_PENALTY_BOMB_01, loser.nSex, 3});
    co_await Seconds(kBefore);
    ticking_.Stop();
    Announce(CardSound::GS_BOMB);
    // Awaited, so that the bomb is hidden and the coins start only after the explosion has played.
    co_await RuvoCoroutines::AniSprite(sprBomb, "BOMB_EXPLOSION_", kFrame, 0, 3);
    P_BombAni->SetAlpha(0);
    const auto& bends = ClimbingPositions::Instance->vBezierPoint;
    CoinFlight::Instance->CoinEff(loser.lbMoney->object->Position(), winner.lbMoney->object->Position(),
                                  CoinFlight::CountFor(_nMulti), kCoins, kFade, bends[_nGet_Old]->Position());
}

void PENALTY_02::ClearAll() {
    // Explode still reads _nGet_Old and _nMulti after its waits, so it must not go on once they
    // are reset.
    for (Running* show : {&coming_, &going_, &ticking_, &badge_, &bang_}) show->Stop();
    for (const auto& bomb : {P_BombAni, P_BombDummy}) CC::AlphaTween(bomb, 0, kFade);
    sprMulti->SetAlpha(0);
    _nGet_Old = _nLost_Old = -1;
    _nMulti = 0;
}
