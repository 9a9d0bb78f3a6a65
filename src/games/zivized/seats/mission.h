#pragma once
#include "games/zivized/seats/player.h"

// A heart with the multiplier of a mission.
class Heart_01 : public View {
public:
    int number = 0;
    bool IsVisible() const { return false; }
    void SetHeart(int /*multi*/) {}
    void HeartAniDuel(int /*multi*/) {}
    void AlphaChange(float /*endAlpha*/, float /*time*/) {}
    void LightRotate(float /*time*/, float /*delay*/) {}
};

// The mission of the hand, and the heart that goes to whoever has fulfilled it last.
class Mission_01 : public View {
public:
    static inline Ref<Mission_01> Instance;
    void OnCreate() override { Instance = this; }

    std::array<Ref<Heart_01>, 2> heartPanels;  // those that fly; the four-seat table uses the first one
    std::array<Ref<Heart_01>, PositionManager_01::kSeats> pHeart;
    std::array<Ref<Heart_01>, 2> pHeartDuel;  // the own side, the opponent's
    int heartPanelPos = -1;

    void Init(MISSION_TYPE_ZIVIZED /*nMissionType*/, float /*fTime*/, int /*missionIdx*/) {}
    void set_MissionSuccess(int /*nFrom*/, int /*nTo*/, float /*fTime*/) {}
    void Mission_Proc() {}
    void clear() {}
    // What a seat's result does to the hearts at the four-seat table.
    void ShowResult(const zivized::RESULT& /*result*/) {}
    int Multi() const { return 0; }
    bool IsActive() const { return false; }
};
