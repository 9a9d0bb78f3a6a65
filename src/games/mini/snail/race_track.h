#pragma once
#include "games/mini/snail/race_plan.h"
#include "games/mini/snail/snail.h"

// Where the snails race, seen through a camera that follows what matters.
class RaceTrack : public View {
public:
    static constexpr Vec2 kView{620, 192};

    Answer<BetPosition> onLeader;      // another one leads
    Answer<BetPosition, int> onPlace;  // one has come in
    Call onLastStretch;                // all are on it
    Answer<const char*> onSound;

    // `pastSeconds`: it runs already.
    void StartGame(const R_00_SR_RACE_INFO& news);
    // The snails make room for the next race.
    void ClearRace();
    bool IsRace() const { return plan_.has_value(); }
    bool AllFinished() const { return placed_ == 3; }

    void Build() override;
    void OnFrame() override;

private:
    void LookAt(Vec3 position, float seconds);
    void ShowCamera();
    void Run(Snail& snail);
    void SetFirstChange();
    Routine NextSnails();
    Routine StartImgAni();

    Ref<Object> world_;
    std::array<Ref<Snail>, 3> snails_;  // from the upper lane to the lower one
    Ref<Sprite> StartImg;
    std::optional<RacePlan> plan_;
    BetPosition leader_ = BetPosition::NONE;
    int placed_ = 0;         // how many have come in
    bool allClose_ = false;  // all are on the last stretch
    float passed_ = 0;
    Vec3 camera_;
    Tween looking_;
    Running leaving_, starting_;
};
