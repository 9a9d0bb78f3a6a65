#pragma once
#include "games/zivized/cards/card_manager.h"
#include "games/zivized/seats/heart.h"

// The mission of the hand: a play that multiplies what its holder wins or loses. Its heart goes to whoever has
// fulfilled it last. The server decides all of it.
class Mission_01 : public View {
public:
    static inline Ref<Mission_01> Instance;

    std::array<Ref<Heart_01>, 2> heartPanels;  // those that fly; the four-seat table uses the first one
    std::array<Ref<Heart_01>, PositionManager_01::kSeats>
        pHeart;                               // where it lands, and the hearts of all when all count
    std::array<Ref<Heart_01>, 2> pHeartDuel;  // the own side, the opponent's
    int heartPanelPos = -1;                   // the seat that it was last sent to

    // With hardly any time everything is there at once, as after a lost connection.
    void Init(MISSION_TYPE_ZIVIZED nMissionType, float fTime, int missionIdx);
    void set_MissionSuccess(int nFrom, int nTo, float fTime);
    void clear();
    // What a seat's result does to the hearts at the four-seat table.
    void ShowResult(const zivized::RESULT& result);
    int Multi() const { return nMission_Multi; }
    bool is_Multi2() const { return nMission_Type == MISSION_TYPE_ZIVIZED::M_T_MULTI2; }

    void OnStart() override;

protected:
    void Build() override;

private:
    void BuildPanel();
    void BuildPatterns();
    Heart_01* AddHeart(Vec2 at, float size);
    Heart_01& HeartOf(int seat) const;
    void ShowOnAll(bool bAnimated);
    Routine Fly(Vec3 end, bool bFirst);
    Routine FlyDuel(int to);

    Ref<Panel> missionPanel, jokboInfoPenal;
    FIELD(Label, lbInfo);
    FIELD(Sprite, sprTitle);
    Vec3 _missionHeartPos;
    MISSION_TYPE_ZIVIZED nMission_Type = MISSION_TYPE_ZIVIZED::M_T_NONE;
    int nMission_Multi = 0;
    bool _bMission_Active = true;
    int flyer_ = 0;  // of the two that take turns
    Running flight_;
};
