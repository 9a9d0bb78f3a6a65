#pragma once
#include "games/climbing/cards/card_manager.h"
#include "games/climbing/seats/heart.h"
#include "protocol/room/zivized.h"

enum class MSTEP { READY, R_TO_A, APPEAR, START_WAIT, START, ING, I_TO_E, END, OTHERJOIN };

// The mission of the hand: a play that multiplies what its holder wins or loses. Its heart goes to whoever has
// fulfilled it last. The server decides all of it.
class Mission : public View {
public:
    static inline Ref<Mission> Instance;

    std::array<Ref<Heart>, 2> heartPanels;                     // those that fly; the four-seat table uses the first one
    std::array<Ref<Heart>, ClimbingPositions::kSeats> pHeart;  // where it lands, and the hearts of all when all count
    std::array<Ref<Heart>, 2> pHeartDuel;                      // the own side, the opponent's
    int heartPanelPos = -1;                                    // the seat that it was last sent to

    // With hardly any time everything is there at once, as after a lost connection.
    void Init(MISSION_TYPE_ZIVIZED nMissionType, float fTime, int missionIdx);
    void set_MissionSuccess(int nFrom, int nTo, float fTime);
    void clear();
    // Two steps that nothing leads to by itself: END takes the hearts from the seats, and OTHERJOIN shows whoever has
    // just come at once who holds it.
    void set_MissionStep(MSTEP nStep);
    // What a seat's result does to the hearts at the four-seat table.
    void ShowResult(const zivized::RESULT& result);
    int Multi() const { return nMission_Multi; }
    bool is_Multi2() const { return nMission_Type == MISSION_TYPE_ZIVIZED::M_T_MULTI2; }

protected:
    void Build() override;
    virtual std::string TextFor(MISSION_TYPE_ZIVIZED type) const = 0;
    virtual int MultiplierOf(MISSION_TYPE_ZIVIZED type) const;
    // A mission that counts for everybody.
    virtual void ShowOnAll(bool bAnimated);
    // At a duel the heart opens for each new holder, or for the first one alone.
    virtual bool OpensAgain() const { return true; }

    Ref<Panel> missionPanel;
    FIELD(Label, lbInfo);
    bool _bMission_Active = true;

private:
    void BuildPanel();
    Heart* AddHeart(Vec2 at, float size);
    Heart& HeartOf(int seat) const;
    Routine Fly(Vec3 end, bool bFirst);
    Routine FlyDuel(int to, bool opens);

    Vec3 _missionHeartPos;
    MISSION_TYPE_ZIVIZED nMission_Type = MISSION_TYPE_ZIVIZED::M_T_NONE;
    int nMission_Multi = 0;
    int flyer_ = 0;  // of the two that take turns
    Running flight_;
};
