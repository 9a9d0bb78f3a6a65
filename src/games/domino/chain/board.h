#pragma once
#include "games/domino/chain/bone.h"
#include "games/domino/chain/layout.h"

// The chain on the board. It stays in the middle, and a very long one is shown a little smaller.
class BoneCenterArray_37 : public View {
public:
    static inline Ref<BoneCenterArray_37> Instance;
    static constexpr float kBoardY = -46;  // of the board's middle, where the chain of one bone lies 38 higher

    // The player touched the board here, in the chain's own plane.
    std::function<void(Vec2)> onTap;

    // How a bone comes to the end where it was laid. One that the player tapped rises from his hand first.
    enum class Way { kAtOnce, kFlies, kRises };
    // Nothing happens where it can't lie.
    Running BoneAnimation(Card_37& bone, const BoneJoin& join, Way way);
    // The number of the open place that is meant where a bone is put down. None where it doesn't fit.
    std::optional<int> PlaceFor(const st37_BONE& bone, Vec2 at, bool dropped) const;
    // Any bone may begin the chain.
    bool FitsSomewhere(const st37_BONE& bone) const;
    bool Covers(Vec2 world) const;
    Vec2 ToChain(Vec2 world) const { return m_pBonePlayLength->object->WorldToLocal(world); }

    // The open ends, while the player may lay a bone there. Of a picked one those where it fits, which beat. Those that
    // show the mission's number are marked always.
    void ShowEnds(bool on, const st37_BONE* picked = nullptr);
    void BoneMissionHeart();
    void HideMissions();
    // Where the latest bone joined the chain, in the world.
    Vec3 JointPos() const;
    // What a pass costs, above the bone that nobody could follow. It strikes when the money goes.
    void ShowPenalty(int multi, int nIDX);
    void StrikePenalty(TimeContainer time);
    void HidePenalty(TimeContainer time);

    void Clear();

protected:
    void Build() override;
    void OnFrame() override;

private:
    Routine Fly(Ref<Card_37> bone, Way way, bool hit);
    bool HitsMission(const BoneJoin& join) const;
    void PlaceCorner();
    void Center(float time);
    List<st37_BONE> Laid() const;
    void Flash(bool hit);

    ChainLayout layout_;
    std::vector<Ref<Card_37>> bones_;  // in the order of the layout's
    FIELD(Panel, m_pBonePlay);         // the board
    FIELD(Panel, m_pBonePlayLength);   // on it the chain
    FIELD(Collider, m_ClickPad);
    std::array<Ref<Sprite>, 2> ends_, m_MissionBoneRoop;
    FIELD(Sprite, m_BoneEffect);
    FIELD(Sprite, m_MissionBoneEff);
    FIELD(Sprite, m_sprPanaltyMult);
    bool beating_ = false;  // the ends wait for a picked bone
    float phase_ = 0;
    Running centering_, flashing_;
};
