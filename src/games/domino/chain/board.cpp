/*
 * Shows the chain of dominoes and turns points on the board into open places. The layout decides
 * where each laid bone belongs, and the views follow it. BoneAnimation first asks the layout to
 * accept a bone, then sets the views at once or starts Fly, which brings the bone in, flashes the
 * joint and centres the chain. Marks, effects and bones are children of the chain's panel, so they
 * use the layout's coordinates and follow its shift and scale. The open places and the mission's
 * number come from the shared Domino() state.
 */
#include "games/domino/chain/board.h"

#include <algorithm>

#include "games/domino/sounds.h"
#include "games/domino/timers.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr float kAboveMiddle = 38, kRoom = 176;  // kRoom: half of the height that the chain may take
// The pad and the chain share the centre kAboveMiddle, so a chain that reaches kRoom, 176, ends 10
// inside the pad's edge at 186.
constexpr Vec2 kPad{1000, 372};

Vec3 Angle(int degrees) { return {0, 0, static_cast<float>(degrees)}; }

}  // namespace

void BoneCenterArray_37::Build() {
    Instance = this;
    m_pBonePlay = Layer({0, kBoardY}, TableLayer::kCards);
    const auto in = In(m_pBonePlay->object);
    m_ClickPad = Group({0, kAboveMiddle})->Add<Collider>();
    m_ClickPad->SetSize(kPad.x, kPad.y);
    m_ClickPad->SetDepth(0);
    // The pad belongs to the board and doesn't scale with the chain, so the pointer has to be
    // converted.
    m_ClickPad->onClick = [this] {
        if (onTap) onTap(ToChain(Input::PointerInWorld()));
    };
    m_pBonePlayLength = Layer({0, kAboveMiddle}, 1);
    const auto inChain = In(m_pBonePlayLength->object);
    constexpr Vec2 kHalf{62, 62}, kMark{44, 44};
    for (auto& end : ends_) {
        end = Image({}, "BONE_END", kHalf, "Domino");
        end->SetDepth(Card_37::kTop - 2);
    }
    for (auto& mark : m_MissionBoneRoop) {
        mark = Image({}, "GLYPH_STAR", kMark);
        mark->SetDepth(Card_37::kTop - 1);
        mark->SetTint(Style::kGold);
    }
    m_BoneEffect = Image({}, "LIGHT_EFFECT_0", {130, 130}, "Jackpot");
    m_MissionBoneEff = Image({}, "heart_x2", {84, 84}, "Digits");
    m_sprPanaltyMult = Image({}, "", {84, 72}, "Digits");
    // Card_37::SetDepth multiplies by 5, so a flying bone fills the depths 2500 to 2504. The
    // effects get 3001 to 3003 and stay above it.
    int above = Card_37::kTop * 6;
    for (Sprite* effect : {m_BoneEffect.get(), m_MissionBoneEff.get(), m_sprPanaltyMult.get()})
        effect->SetDepth(++above);
    Clear();
}

void BoneCenterArray_37::Clear() {
    centering_.Stop();
    flashing_.Stop();
    // Fly raises the board to kFlyingCards and lowers it only on landing, so a flight that was cut
    // short is undone here.
    m_pBonePlay->SetDepth(TableLayer::kCards);
    layout_.Clear();
    bones_.clear();
    Center(0);
    ShowEnds(false);
    HideMissions();
    for (Sprite* effect : {m_BoneEffect.get(), m_MissionBoneEff.get(), m_sprPanaltyMult.get()})
        effect->object->SetActive(false);
}

Running BoneCenterArray_37::BoneAnimation(Card_37& bone, const BoneJoin& join, Way way) {
    // The layout must accept the bone before bones_ grows, or the two lists would no longer match
    // by index.
    if (!layout_.Lay(join)) return {};
    bones_.push_back(&bone);
    bone.object->SetParent(m_pBonePlayLength->object);
    bone.touch->SetEnabled(false);
    bone.RegisterBoneMark(false);
    bone.Choose(false);
    bone.CardSpriteOpen();
    // The mission is judged now, with the present DiceNumber, and not when the bone lands.
    if (way != Way::kAtOnce) return Start(Fly(&bone, way, HitsMission(join)));
    const auto& laid = layout_.Bones();
    // Goes over all bones, because the new one may have turned an earlier one to form a corner.
    for (size_t i = 0; i < laid.size(); ++i) {
        bones_[i]->object->SetLocalPosition(laid[i].at);
        bones_[i]->object->SetLocalAngles(Angle(laid[i].angle));
    }
    bone.object->SetLocalScale({ChainLayout::kScale, ChainLayout::kScale, 1});
    bone.SetDepth(1);
    bone.SetAlpha(1);
    bone.Raise(false);
    Center(0);
    return {};
}

// Moves the bone that the new one has turned upright to form a corner.
void BoneCenterArray_37::PlaceCorner() {
    const GroupTimers timer(Timers_37::kBoneArrayList);
    const auto& laid = layout_.Bones();
    // Leaves out the last bone, which is the new one that Fly moves.
    for (size_t i = 0; i + 1 < laid.size(); ++i) {
        const auto& view = bones_[i];
        if (Vec2(view->object->LocalPosition()) == laid[i].at) continue;
        const Vec3 now = view->object->LocalAngles();
        // An angle read as 270 becomes -90, so that a turn to 0 covers 90 degrees instead of 270.
        const float from = now.z > 180 ? now.z - 360 : now.z;
        CC::Rotation(view, {0, 0, from}, Angle(laid[i].angle), timer(0.05f));
        CC::MoveLocal(view, laid[i].at, timer(SecondsOf(EM_TIME_37::REG_BONE_MOVE_TIME)), Curve::Smooth());
    }
}

Routine BoneCenterArray_37::Fly(Ref<Card_37> bone, Way way, bool hit) {
    const GroupTimers timer(Timers_37::kBoneArrayList);
    const float time = SecondsOf(EM_TIME_37::REG_BONE_MOVE_TIME);
    // A copy, since the layout may change while the routine waits.
    const LaidBone laid = layout_.Bones().back();
    m_pBonePlay->SetDepth(TableLayer::kFlyingCards);
    bone->SetAlpha(1);
    bone->SetDepth(Card_37::kTop);
    bone->Raise(true);
    if (way == Way::kRises) {
        constexpr float kHigh = 340, kGrown = 1.7f;
        const float rise = SecondsOf(EM_TIME_37::REG_BONE_RAISE_TIME) / 2;
        CC::Scale(bone, {kGrown, kGrown, 1}, timer(rise), Curve::Smooth());
        co_await CC::MoveLocal(bone, bone->object->LocalPosition() + Vec3{0, kHigh}, timer(rise), Curve::Smooth());
    }
    PlaceCorner();
    // Turning and scaling run beside the move. Only the move is awaited, so the steps after it
    // happen on landing.
    CC::Rotation(bone, {}, Angle(laid.angle), timer(0.1f));
    CC::Scale(bone, {ChainLayout::kScale, ChainLayout::kScale, 1}, timer(time));
    co_await CC::MoveLocal(bone, laid.at, timer(time), Curve::Smooth());
    bone->SetDepth(1);
    bone->Raise(false);
    m_pBonePlay->SetDepth(TableLayer::kCards);
    Announce(SOUNDIDX_37::E_RegBone);
    // The first bone has no neighbour, so there is no joint to flash.
    if (layout_.Bones().size() == 1) co_return;
    Flash(hit);
    Center(0.3f);
}

void BoneCenterArray_37::Flash(bool hit) {
    flashing_.Stop();
    m_BoneEffect->object->SetLocalPosition(layout_.Bones().back().joint);
    m_BoneEffect->object->SetActive(true);
    flashing_ = Start(RuvoCoroutines::AlphaChange(m_BoneEffect, false, 0.35f));
    if (!hit) return;
    Announce(SOUNDIDX_37::E_HeartCreat);
    m_MissionBoneEff->object->SetLocalPosition(layout_.Bones().back().joint);
    m_MissionBoneEff->object->SetActive(true);
    Start(RuvoCoroutines::AlphaChange(m_MissionBoneEff, false, 0.5f));
}

void BoneCenterArray_37::Center(float time) {
    Object* chain = m_pBonePlayLength->object;
    // Finds how far the chain extends above or below its middle. Only this height limits the
    // scale: a reach of 220 gives 176 / 220 = 0.8, while 176 or less, or an empty chain, gives 1.
    float reach = 0;
    const Vec2 middle = layout_.ToMiddle();
    for (const LaidBone& bone : layout_.Bones())
        reach = std::max(reach, std::abs(bone.at.y + middle.y) + bone.Reach({0, 1}));
    const float scale = reach > kRoom ? kRoom / reach : 1;
    // The offset is in the chain's units and must shrink with it: -50 at a scale of 0.8 moves the
    // panel by -40.
    const Vec3 to = middle * scale + Vec2{0, kAboveMiddle};
    centering_.Stop();
    if (time > 0) {
        const GroupTimers timer(Timers_37::kBoneArrayList);
        CC::Scale(m_pBonePlayLength, {scale, scale, 1}, timer(time));
        centering_ = CC::MoveLocal(m_pBonePlayLength, to, timer(time));
        return;
    }
    chain->SetLocalPosition(to);
    chain->SetLocalScale({scale, scale, 1});
}

bool BoneCenterArray_37::Covers(Vec2 world) const {
    const Vec2 at = m_ClickPad->object->WorldToLocal(world);
    return std::abs(at.x) <= kPad.x / 2 && std::abs(at.y) <= kPad.y / 2;
}

List<st37_BONE> BoneCenterArray_37::Laid() const {
    List<st37_BONE> all;
    for (const LaidBone& one : layout_.Bones()) all.push_back(one.bone);
    return all;
}

bool BoneCenterArray_37::FitsSomewhere(const st37_BONE& bone) const {
    const auto& places = Domino().BoneRegPlaces;
    const List<st37_BONE> chain = Laid();
    return places.empty() || std::ranges::any_of(places, [&](const auto& place) { return Fits(bone, place, chain); });
}

// A bone dropped on an end of the chain means that end. Otherwise the nearest end that fits is meant.
std::optional<int> BoneCenterArray_37::PlaceFor(const st37_BONE& bone, Vec2 at, bool dropped) const {
    const auto& places = Domino().BoneRegPlaces;
    const List<st37_BONE> chain = Laid();
    if (places.empty() || chain.empty()) return 0;
    const LaidBone* meant = nullptr;
    // Whether the bone fits is not asked here, so a drop on a wrong end is not redirected to the
    // other one.
    for (const st37_REGPLACE& place : places)
        if (const LaidBone* end = layout_.Find(place.nBONEIDX); dropped && end && end->Covers(at)) meant = end;
    if (!meant)
        for (const st37_REGPLACE& place : places) {
            const LaidBone* end = layout_.Find(place.nBONEIDX);
            if (!end || !Fits(bone, place, chain)) continue;
            // On equal distance the earlier place stays.
            if (!meant || (end->at - at).Length() < (meant->at - at).Length()) meant = end;
        }
    if (!meant) return {};
    // Both open places can belong to one bone, so the side of its centre on which the point lies
    // is passed on too.
    return ChoosePlace(bone, meant->bone.nIDX, at.x < meant->at.x, places, chain);
}

// On an empty board, a mark in the middle shows where a picked bone goes.
void BoneCenterArray_37::ShowEnds(bool on, const st37_BONE* picked) {
    const auto& places = Domino().BoneRegPlaces;
    const List<st37_BONE> chain = Laid();
    // Goes over both marks even when fewer places are open, so that a mark without a position is
    // hidden.
    for (size_t i = 0; i < ends_.size(); ++i) {
        std::optional<Vec2> at;
        if (on && picked && chain.empty() && i == 0) at = Vec2{};
        if (on && i < places.size() && (!picked || Fits(*picked, places[i], chain))) at = layout_.HalfAt(places[i]);
        ends_[i]->object->SetActive(at.has_value());
        if (at) ends_[i]->object->SetLocalPosition(*at);
    }
    beating_ = on && picked;
}

// The marked ends blink, or beat while a bone is picked.
void BoneCenterArray_37::OnFrame() {
    constexpr float kTwoPi = 6.2831853f, kBeats = 1.6f;
    // The phase stays below 1 and gives a wave that is 0 at phase 0 and 1 at phase 0.5. Blinking
    // takes alpha from 0 to 1 at normal size. Beating runs 1.6 times as fast, with alpha from 0.7
    // to 1 and scale from 1.1 to 1.35.
    phase_ = std::fmod(phase_ + Clock::Step() * (beating_ ? kBeats : 1), 1.f);
    const float high = (1 - std::cos(phase_ * kTwoPi)) / 2, scale = beating_ ? 1.1f + 0.25f * high : 1;
    for (const auto& end : ends_) {
        end->SetAlpha(beating_ ? 0.7f + 0.3f * high : high);
        end->object->SetLocalScale({scale, scale, 1});
    }
}

void BoneCenterArray_37::HideMissions() {
    for (const auto& mark : m_MissionBoneRoop) mark->object->SetActive(false);
}

void BoneCenterArray_37::BoneMissionHeart() {
    constexpr float kBeyond = 24;
    HideMissions();
    size_t shown = 0;
    for (const st37_REGPLACE& place : Domino().BoneRegPlaces) {
        const LaidBone* end = layout_.Find(place.nBONEIDX);
        if (!end || shown == m_MissionBoneRoop.size()) continue;
        // Only the open half counts: a bone 3-5 that is open at BS_FIRST gets a mark for the
        // number 3, but not for 5.
        const int pips = place.nBONESEQ == emBONESEQ_37::BS_FIRST ? end->bone.nFIRST : end->bone.nSECOND;
        if (pips != Domino().DiceNumber) continue;
        const auto& mark = m_MissionBoneRoop[shown++];
        mark->object->SetLocalPosition(*layout_.Beyond(place, kBeyond));
        mark->object->SetActive(true);
    }
}

Vec3 BoneCenterArray_37::JointPos() const {
    const Vec2 joint = layout_.Bones().empty() ? Vec2{} : layout_.Bones().back().joint;
    return m_pBonePlayLength->object->LocalToWorld(joint);
}

bool BoneCenterArray_37::HitsMission(const BoneJoin& join) const {
    // Looks at the half of the neighbour that is joined. The first bone finds no neighbour and so
    // never hits.
    const LaidBone* onto = layout_.Find(join.nONTO);
    return onto &&
           Domino().DiceNumber == (join.nHALF == emBONESEQ_37::BS_FIRST ? onto->bone.nFIRST : onto->bone.nSECOND);
}

void BoneCenterArray_37::ShowPenalty(int multi, int nIDX) {
    constexpr float kAbove = 50;
    const auto& places = Domino().BoneRegPlaces;
    const auto place = std::ranges::find_if(places, [=](const auto& one) { return one.nBONEIDX == nIDX; });
    const auto at = place == places.end() ? std::nullopt : layout_.HalfAt(*place);
    // Nothing changes if the bone is not at an open end, so an earlier multiplier may stay.
    if (!at) return;
    m_sprPanaltyMult->StopAll();  // the previous multiplier may still be fading
    m_sprPanaltyMult->SetSprite("x" + std::to_string(multi));
    m_sprPanaltyMult->SetAlpha(1);
    m_sprPanaltyMult->object->SetLocalPosition(*at + Vec2{0, kAbove});
    m_sprPanaltyMult->object->SetActive(true);
}

void BoneCenterArray_37::StrikePenalty(TimeContainer time) {
    if (!m_sprPanaltyMult->object->ActiveSelf()) return;
    Announce(SOUNDIDX_37::E_PANALTYPANG);
    CC::Scale(m_sprPanaltyMult, {2.2f, 2.2f, 1}, {1, 1, 1}, time);
}

void BoneCenterArray_37::HidePenalty(TimeContainer time) {
    // Fades the sprite but leaves its object active, which is why ShowPenalty sets alpha back to
    // 1.
    if (m_sprPanaltyMult->object->ActiveSelf()) CC::AlphaTween(m_sprPanaltyMult, 0, time);
}
