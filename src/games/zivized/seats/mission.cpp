#include "games/zivized/seats/mission.h"

#include <algorithm>

#include "core/state/global_infos.h"
#include "games/table/layers.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/table_sounds.h"
#include "net/record/packet_tracker.h"
#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"

namespace {

using enum MISSION_TYPE_ZIVIZED;

constexpr float kFade = 0.2f, kFlight = 0.5f, kAtOnce = 0.1f;
constexpr Vec2 kPanel{-282, 306}, kPatterns{-520, 44}, kDuelHearts[]{{-588, -118}, {196, 160}};
constexpr Vec2 kBesideSeat[]{{66, 64}, {38, 94}, {-104, 40}, {-38, 94}};

// By type, from M_T_BLANK on.
constexpr std::array kMultipliers{0, 2, 2, 2, 3, 2, 3, 3, 3};

bool IsMission(MISSION_TYPE_ZIVIZED type) { return type >= M_T_BLANK && type <= M_T_QUADRUPLE; }
int MultiplierOf(MISSION_TYPE_ZIVIZED type) { return kMultipliers[static_cast<int>(type) - 1]; }
LTEXTTIENLENIDX TextOfMission(MISSION_TYPE_ZIVIZED type) {
    return static_cast<LTEXTTIENLENIDX>(static_cast<int>(type) + 1);
}

// What stands in pictures, in the player's language.
std::string InLanguage(const char* name) {
    return name + std::string(TextOf(LTEXTTIENLENIDX::LANGUAGE) == "English" ? "_eng" : "_in");
}

}  // namespace

void Mission_01::Build() {
    Instance = this;
    BuildPanel();
    BuildPatterns();
    for (int seat = 0; seat < PositionManager_01::kSeats; ++seat)
        pHeart[seat] =
            AddHeart(PositionManager_01::Instance->tr_TexturePos[seat]->LocalPosition() + Vec3(kBesideSeat[seat]), 60);
    for (int side = 0; side < 2; ++side) pHeartDuel[side] = AddHeart(kDuelHearts[side], 66);
    for (auto& heart : heartPanels) heart = AddHeart(kPanel - Vec2{80, 0}, 66);
    _missionHeartPos = heartPanels[0]->heartPanel->object->LocalPosition();
}

Heart_01* Mission_01::AddHeart(Vec2 at, float size) { return Group({}, "Heart_01")->Add<Heart_01>(at, size); }

void Mission_01::BuildPanel() {
    missionPanel = Layer(kPanel, TableLayer::kSeats);
    missionPanel->SetAlpha(0);
    const auto in = In(missionPanel->object);
    Image({}, "PLATE_DARK", {228, 74});
    sprTitle = Image({36, 18}, "", {130, 34}, "Zivized");
    lbInfo = Text({36, -17}, 144, {}, {20, Style::kIvory});
}

// What each mission counts, where the duel has room for it.
void Mission_01::BuildPatterns() {
    jokboInfoPenal = Layer(kPatterns, TableLayer::kSeats);
    const auto in = In(jokboInfoPenal->object);
    Image({}, "PLATE_DARK", {236, 236});
    Ref<Sprite> title = Image({0, 90}, "", {160, 36}, "Zivized");
    InEveryLanguage([title] { title->SetSprite(InLanguage("Mission_Title")); });
    using enum LTEXTHOLDEMIDX;
    constexpr std::pair<MISSION_TYPE_ZIVIZED, LTEXTHOLDEMIDX> kPlays[]{
        {M_T_PAIR, T_JOKBO_ONEPAIR}, {M_T_TRIPLE, T_JOKBO_TRIPLE},       {M_T_STRAIGHT, T_JOKBO_STRAIGHT},
        {M_T_FLUSH, T_JOKBO_FLUSH},  {M_T_FULLHOUSE, T_JOKBO_FULLHOUSE}, {M_T_QUADRUPLE, T_JOKBO_POKER}};
    float y = 50;
    for (const auto& [mission, name] : kPlays) {
        Text({-104, y}, 170, name, Style::Left({18, Style::kIvory}));
        Text({104, y}, 34, "x" + std::to_string(MultiplierOf(mission)), Style::Right({20, Style::kGold, "bold"}));
        y -= 28;
    }
}

void Mission_01::OnStart() {
    const auto& channel = cGlobalInfos::_g_pacGameChannel;
    if (!PacketTracker::IsExistsAndEnableToIssue()) _bMission_Active = !channel || channel->nOPTIONIDX != 1;
    InEveryLanguage(
        [this] { sprTitle->SetSprite(InLanguage(_bMission_Active ? "LABEL_MISSION" : "LABEL_MISSION_NO")); });
    jokboInfoPenal->object->SetActive(Table().CheckDuel);
}

void Mission_01::Init(MISSION_TYPE_ZIVIZED nMissionType, float fTime, int missionIdx) {
    if (!_bMission_Active || !IsMission(nMissionType)) return;
    nMission_Type = nMissionType;
    nMission_Multi = MultiplierOf(nMissionType);
    lbInfo->SetText(TextOf(TextOfMission(nMissionType)));
    lbInfo->SetAlpha(0);
    Start(RuvoCoroutines::StartDealyAlphaChange(lbInfo, 0, 1, true, 0.3f, 0.5f));
    CC::AlphaTween(missionPanel, 1, 0.3f);
    Heart_01& heart = *heartPanels[0];
    heart.heartPanel->object->SetLocalPosition(_missionHeartPos);
    flyer_ = 0;
    const bool animated = fTime > kAtOnce;
    if (missionIdx < 0 || !Table().CheckDuel)
        animated ? heart.HeartAni(nMission_Multi) : heart.SetHeart(nMission_Multi);
    if (is_Multi2()) ShowOnAll(animated);
}

Heart_01& Mission_01::HeartOf(int seat) const {
    return Table().CheckDuel ? *pHeartDuel[seat == 0 ? 0 : 1] : *pHeart[seat];
}

void Mission_01::ShowOnAll(bool bAnimated) {
    for (int seat = 0; seat < PositionManager_01::kSeats; ++seat) {
        if (!CardManager_01::Instance->hands[seat].bPlaying) continue;
        bAnimated ? HeartOf(seat).HeartAni(nMission_Multi) : HeartOf(seat).SetHeart(nMission_Multi);
    }
}

void Mission_01::set_MissionSuccess(int nFrom, int nTo, float fTime) {
    if (is_Multi2()) return ShowOnAll(fTime > kAtOnce);  // whoever fulfils it
    if (nTo < 0 || nTo >= PositionManager_01::kSeats) return;
    if (std::exchange(heartPanelPos, nTo) == nTo || nMission_Multi == 0) return;
    flight_.Stop();
    const Vec3 end = HeartOf(nTo).heartPanel->object->Position();
    if (fTime <= kAtOnce)
        return Table().CheckDuel ? HeartOf(nTo).SetHeart(nMission_Multi)
                                 : heartPanels[0]->heartPanel->object->SetPosition(end);
    Announce(SOUNDIDX_01::GS_MISSION_MOVE);
    flight_ = Start(Table().CheckDuel ? FlyDuel(nTo == 0 ? 0 : 1) : Fly(end, nFrom < 0));
}

Routine Mission_01::Fly(Vec3 end, bool bFirst) {
    const Ref<Heart_01> heart = heartPanels[0];
    const Vec3 bend = PositionManager_01::Instance->vBezierPoint[4]->Position();
    co_await CC::MoveBezier(heart->heartPanel, {}, bend, end, kFlight);
    if (bFirst) heart->HeartAni(nMission_Multi);
}

// One heart leaves while the last one may still be on its way.
Routine Mission_01::FlyDuel(int to) {
    const Ref<Heart_01> last = heartPanels[flyer_], heart = heartPanels[flyer_ ^= 1], from = pHeartDuel[to ^ 1],
                        there = pHeartDuel[to];
    const Vec3 start = (from->IsVisible() ? from : last)->heartPanel->object->Position(),
               bend = PositionManager_01::Instance->vBezierPoint[4]->Position();
    last->AlphaChange(0, kFade);
    from->AlphaChange(0, kFade);
    heart->SetHeart(nMission_Multi);
    heart->heartPanel->object->SetPosition(start);
    co_await CC::MoveBezier(heart->heartPanel, start, bend, there->heartPanel->object->Position(), kFlight);
    heart->DisParticle();
    there->HeartAni(nMission_Multi);
    co_await heart->AlphaChange(0, kFade);
}

void Mission_01::ShowResult(const zivized::RESULT& result) {
    const int seat = Player_01::FindIdxBySerial(result.stUSER.nSERIAL);
    constexpr int kPaid = static_cast<int>(PENALTY_TYPE_ZIVIZED::MISSION_SUCCESS);
    if (std::ranges::any_of(result.lPENALTY, [](const auto& penalty) { return penalty.nTYPE == kPaid; }))
        return heartPanels[0]->LightRotate(0.4f, 0);
    if (seat < 0) return;
    if (seat == heartPanelPos) heartPanels[0]->AlphaChange(0, 0.3f);
    pHeart[seat]->AlphaChange(0, 0.3f);
}

void Mission_01::clear() {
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
