#pragma once
#include "games/domino/chain/bone.h"
#include "games/domino/chain/layout.h"

// The chain of bones on the board. It stays centred, and is shown smaller when it would become too high.
class BoneCenterArray_37 : public View {
public:
    static inline Ref<BoneCenterArray_37> Instance;
    static constexpr float kBoardY = -46;

    // Called when the player taps the board, with the point in the chain's own coordinates.
    std::function<void(Vec2)> onTap;

    // How a laid bone gets to its place in the chain. With kRises the bone rises from the hand first.
    enum class Way { kAtOnce, kFlies, kRises };
    // Adds a bone to the chain and moves it there. Does nothing if the bone can't lie there.
    Running BoneAnimation(Card_37& bone, const BoneJoin& join, Way way);
    // Returns the number of the open place that the player means by dropping the bone at `at`, or by tapping there.
    // Returns none if the bone was dropped on an end where it doesn't fit, or if it fits nowhere.
    std::optional<int> PlaceFor(const st37_BONE& bone, Vec2 at, bool dropped) const;
    // Whether the bone fits at an open end. Any bone may begin the chain.
    bool FitsSomewhere(const st37_BONE& bone) const;
    bool Covers(Vec2 world) const;
    Vec2 ToChain(Vec2 world) const { return m_pBonePlayLength->object->WorldToLocal(world); }

    // Marks the open ends. If a bone is picked, only the ends where it fits are marked.
    void ShowEnds(bool on, const st37_BONE* picked = nullptr);
    // Marks the open ends that show the mission's number.
    void BoneMissionHeart();
    void HideMissions();
    // Returns the world position where the latest bone joined the chain.
    Vec3 JointPos() const;
    // Shows the price of a pass, as a multiple of the ante, above the bone `nIDX`. StrikePenalty makes it pulse.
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
    std::vector<Ref<Card_37>> bones_;  // in the same order as the bones of the layout
    FIELD(Panel, m_pBonePlay);         // the board
    FIELD(Panel, m_pBonePlayLength);   // the chain on the board
    FIELD(Collider, m_ClickPad);
    std::array<Ref<Sprite>, 2> ends_, m_MissionBoneRoop;
    FIELD(Sprite, m_BoneEffect);
    FIELD(Sprite, m_MissionBoneEff);
    FIELD(Sprite, m_sprPanaltyMult);
    bool beating_ = false;  // whether the marked ends pulse, because a bone is picked
    float phase_ = 0;
    Running centering_, flashing_;
};
