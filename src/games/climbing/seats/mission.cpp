/*
 * Shows the mission of a hand and moves its heart to the seat that fulfilled it. Init fills the
 * panel and resets the owner, set_MissionSuccess passes the heart on, and ShowResult and clear
 * take it away. At a normal table one heart travels and stays at the seat; in a duel two flying
 * hearts take turns and a fixed heart at each seat takes over on arrival. heartPanelPos is the
 * seat that has the heart, or -1, and tells repeated messages from new ones.
 */
#include "games/climbing/seats/mission.h"

#include <algorithm>

#include "games/climbing/seats/player.h"
#include "games/climbing/sounds.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"

namespace {

using enum MISSION_TYPE_ZIVIZED;

// Times up to kAtOnce skip the animations and set the final state directly, as when a hand is
// restored.
constexpr float kFade = 0.2f, kFlight = 0.5f, kAtOnce = 0.1f;
constexpr Vec2 kPanel{-274, 302}, kInPanel{-78, 0}, kDuelOpponent{196, 134};
constexpr Vec2 kBesideSeat[]{{66, 0}, {38, 94}, {-104, 40}, {-38, 94}};

// By mission type, from M_T_BLANK on.
constexpr std::array kMultipliers{0, 2, 2, 2, 3, 2, 3, 3, 3};

// The table of multipliers covers just this range, so other types must be turned away before
// MultiplierOf is called.
bool IsMission(MISSION_TYPE_ZIVIZED type) { return type >= M_T_BLANK && type <= M_T_QUADRUPLE; }

}  // namespace

void Mission::Build() {
    Instance = this;
    BuildPanel();
    const auto& seats = ClimbingPositions::Instance->tr_TexturePos;
    for (int seat = 0; seat < ClimbingPositions::kSeats; ++seat)
        pHeart[seat] = AddHeart(Vec2(seats[seat]->LocalPosition()) + kBesideSeat[seat], 60);
    // The first duel heart has the same place as that of seat 0, while the opponent's has a place
    // of its own.
    pHeartDuel = {AddHeart(Vec2(seats[0]->LocalPosition()) + kBesideSeat[0], 60), AddHeart(kDuelOpponent, 66)};
    for (auto& heart : heartPanels) heart = AddHeart(kPanel + kInPanel, 66);
    _missionHeartPos = heartPanels[0]->heartPanel->object->LocalPosition();
}

Heart* Mission::AddHeart(Vec2 at, float size) { return Group({}, "Heart")->Add<Heart>(at, size); }

void Mission::BuildPanel() {
    missionPanel = Layer(kPanel, TableLayer::kSeats);
    missionPanel->SetAlpha(0);
    const auto in = In(missionPanel->object);
    Image({}, "PLATE_DARK", {228, 92});
    // A pale heart stays there when the real one flies away.
    Image(kInPanel, "HEART_MISSION_6", {66, 66}, "Zivized")->SetAlpha(0.25f);
    lbInfo = Paragraph({35, -17}, {152, 46}, {}, {18, Style::kIvory});
}

// The types count from 1 and the array from 0, so type 5 reads the entry at index 4, a 3.
int Mission::MultiplierOf(MISSION_TYPE_ZIVIZED type) const { return kMultipliers[static_cast<int>(type) - 1]; }

void Mission::Init(MISSION_TYPE_ZIVIZED nMissionType, float fTime, int missionIdx) {
    if (!_bMission_Active || !IsMission(nMissionType)) return;
    nMission_Type = nMissionType;
    nMission_Multi = MultiplierOf(nMissionType);
    lbInfo->SetText(TextFor(nMissionType));
    lbInfo->SetAlpha(0);
    Start(RuvoCoroutines::StartDealyAlphaChange(lbInfo, 0, 1, true, 0.3f, 0.5f));
    CC::AlphaTween(missionPanel, 1, 0.3f);
    Heart& heart = *heartPanels[0];
    // In the last hand this heart may have flown to a seat, so it goes back to the panel.
    heart.heartPanel->object->SetLocalPosition(_missionHeartPos);
    heartPanelPos = -1;
    flyer_ = 0;
    const bool animated = fTime > kAtOnce;
    // A duel that passes a mission index gets only the panel and its text here, without the heart.
    if (missionIdx < 0 || !Table().CheckDuel)
        animated ? heart.HeartAni(nMission_Multi) : heart.SetHeart(nMission_Multi);
    if (is_Multi2()) ShowOnAll(animated);
}

// In a duel every seat other than 0 is the opponent, whatever its index.
Heart& Mission::HeartOf(int seat) const { return Table().CheckDuel ? *pHeartDuel[seat == 0 ? 0 : 1] : *pHeart[seat]; }

void Mission::ShowOnAll(bool bAnimated) {
    for (int seat = 0; seat < ClimbingPositions::kSeats; ++seat) {
        if (!CardManager::Instance->hands[seat].bPlaying) continue;
        bAnimated ? HeartOf(seat).HeartAni(nMission_Multi) : HeartOf(seat).SetHeart(nMission_Multi);
    }
}

void Mission::set_MissionSuccess(int nFrom, int nTo, float fTime) {
    if (is_Multi2()) return ShowOnAll(fTime > kAtOnce);  // this mission counts for everybody
    if (nTo < 0 || nTo >= ClimbingPositions::kSeats) return;
    // The new owner is stored before the tests. The same seat twice in a row does nothing, so a
    // repeated message can't restart the flight. A mission without a multiplier has an owner but
    // no heart to move.
    if (std::exchange(heartPanelPos, nTo) == nTo || nMission_Multi == 0) return;
    flight_.Stop();
    const Vec3 end = HeartOf(nTo).heartPanel->object->Position();
    if (fTime <= kAtOnce) {
        if (!Table().CheckDuel) return heartPanels[0]->heartPanel->object->SetPosition(end);
        // All flying and fixed hearts are hidden first, so that only the owner's is left, wherever
        // the heart was before.
        for (const auto* hearts : {&heartPanels, &pHeartDuel})
            for (const auto& heart : *hearts) heart->SetHeart(0);
        return HeartOf(nTo).SetHeart(nMission_Multi);
    }
    Announce(CardSound::GS_MISSION_MOVE);
    // The heart opens on arrival if nobody had it before, or if OpensAgain asks for it.
    flight_ = Start(Table().CheckDuel ? FlyDuel(nTo == 0 ? 0 : 1, nFrom < 0 || OpensAgain()) : Fly(end, nFrom < 0));
}

Routine Mission::Fly(Vec3 end, bool bFirst) {
    const Ref<Heart> heart = heartPanels[0];
    const Vec3 bend = ClimbingPositions::Instance->vBezierPoint[4]->Position();
    co_await CC::MoveBezier(heart->heartPanel, {}, bend, end, kFlight);
    if (bFirst) heart->HeartAni(nMission_Multi);
}

// Uses the two flying hearts in turn, because the last one still has to fade out.
Routine Mission::FlyDuel(int to, bool opens) {
    // The declarations run in order: last reads flyer_ before the next one flips it between 0 and
    // 1. In the same way to ^ 1 is the other side of the duel.
    const Ref<Heart> last = heartPanels[flyer_], heart = heartPanels[flyer_ ^= 1], from = pHeartDuel[to ^ 1],
                     there = pHeartDuel[to];
    // The flight starts at the seat that loses the heart. If no heart is visible there, it starts
    // where the last flying heart is, which is the panel after Init.
    const Vec3 start = (from->IsVisible() ? from : last)->heartPanel->object->Position(),
               bend = ClimbingPositions::Instance->vBezierPoint[4]->Position();
    last->AlphaChange(0, kFade);
    from->AlphaChange(0, kFade);
    heart->SetHeart(nMission_Multi);
    heart->heartPanel->object->SetPosition(start);
    co_await CC::MoveBezier(heart->heartPanel, start, bend, there->heartPanel->object->Position(), kFlight);
    if (opens) {
        heart->DisParticle();
        there->HeartAni(nMission_Multi);
    } else {
        there->SetHeart(nMission_Multi);
    }
    // The fixed heart is already visible in the same place, so the flying one can fade without a
    // gap.
    co_await heart->AlphaChange(0, kFade);
}

void Mission::ShowResult(const zivized::RESULT& result) {
    const int seat = CardPlayer::FindIdxBySerial(result.stUSER.nSERIAL);
    constexpr int kPaid = static_cast<int>(PENALTY_TYPE_ZIVIZED::MISSION_SUCCESS);
    // A paid mission turns the light of the heart and keeps it on the table; otherwise the hearts
    // of that seat fade out.
    if (std::ranges::any_of(result.lPENALTY, [](const auto& penalty) { return penalty.nTYPE == kPaid; }))
        return heartPanels[0]->LightRotate(0.4f, 0);
    // The serial may belong to nobody at the table, and a negative seat must not index pHeart.
    if (seat < 0) return;
    if (seat == heartPanelPos) heartPanels[0]->AlphaChange(0, 0.3f);
    pHeart[seat]->AlphaChange(0, 0.3f);
}

void Mission::set_MissionStep(MSTEP nStep) {
    if (nStep == MSTEP::END)
        for (const auto& heart : pHeart) heart->AlphaChange(0, 0.3f);
    // Places the heart again without a flight. The owner is reset to -1 while it is passed on, as
    // set_MissionSuccess would otherwise ignore it as a repetition. If there was no owner, the
    // range check there ends the call, unless the mission counts for everybody.
    if (nStep == MSTEP::OTHERJOIN && nMission_Type != M_T_NONE)
        set_MissionSuccess(-1, std::exchange(heartPanelPos, -1), 0);
}

void Mission::clear() {
    // The flight has to stop first, or it would go on changing the hearts that are fading out
    // below.
    flight_.Stop();
    const auto fade = [](const auto& hearts) {
        for (const auto& heart : hearts) heart->AlphaChange(0, kFade);
    };
    fade(heartPanels);
    fade(pHeart);
    fade(pHeartDuel);
    CC::AlphaTween(missionPanel, 0, kFade);
    nMission_Type = M_T_NONE;
    nMission_Multi = 0;
    heartPanelPos = -1;
}
