#pragma once
#include "games/climbing/cards/card_manager.h"
#include "games/climbing/seats/heart.h"
#include "protocol/room/zivized.h"

enum class MSTEP { READY, R_TO_A, APPEAR, START_WAIT, START, ING, I_TO_E, END, OTHERJOIN };

// The mission of the hand. Usually it is a certain play, and the latest player to make it holds the heart, which
// multiplies what that player wins.
class Mission : public View {
public:
    static inline Ref<Mission> Instance;

    // The hearts that fly; the four-seat table uses only the first.
    std::array<Ref<Heart>, 2> heartPanels;
    // The hearts at the seats of the four-seat table, shown when the mission counts for everybody. Otherwise they only
    // mark where the flying heart lands.
    std::array<Ref<Heart>, ClimbingPositions::kSeats> pHeart;
    std::array<Ref<Heart>, 2> pHeartDuel;  // in a duel: the player's heart, and the opponent's
    int heartPanelPos = -1;                // the seat to which the heart was sent last

    // A time close to 0 skips the hearts' animation.
    void Init(MISSION_TYPE_ZIVIZED nMissionType, float fTime, int missionIdx);
    void set_MissionSuccess(int nFrom, int nTo, float fTime);
    void clear();
    // END hides pHeart, and OTHERJOIN shows who holds the mission. Other steps do nothing.
    void set_MissionStep(MSTEP nStep);
    // Turns the heart's light if the seat has fulfilled the mission, otherwise hides the seat's heart.
    void ShowResult(const zivized::RESULT& result);
    int Multi() const { return nMission_Multi; }
    bool is_Multi2() const { return nMission_Type == MISSION_TYPE_ZIVIZED::M_T_MULTI2; }

protected:
    void Build() override;
    virtual std::string TextFor(MISSION_TYPE_ZIVIZED type) const = 0;
    virtual int MultiplierOf(MISSION_TYPE_ZIVIZED type) const;
    // Shows the hearts of a mission that counts for everybody.
    virtual void ShowOnAll(bool bAnimated);
    // Whether the heart of a duel opens again for each new holder, or only for the first one.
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
    int flyer_ = 0;  // index of the flying heart that was used last; the two take turns
    Running flight_;
};
