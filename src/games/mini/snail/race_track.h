#pragma once
#include "games/mini/snail/race_plan.h"
#include "games/mini/snail/snail.h"

// The race track, seen through a moving camera.
class RaceTrack : public View {
public:
    static constexpr Vec2 kView{620, 192};

    Answer<BetPosition> onLeader;      // called when another snail takes the lead
    Answer<BetPosition, int> onPlace;  // called with a snail and its place when it has finished
    Call onLastStretch;                // called when all snails have reached the last stretch
    Answer<const char*> onSound;

    // Starts a race, or joins one that is already running.
    void StartGame(const R_00_SR_RACE_INFO& news);
    // Ends the race. The snails leave the track and come back to the start.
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
    int placed_ = 0;         // how many snails have finished
    bool allClose_ = false;  // whether all snails have reached the last stretch
    float passed_ = 0;
    Vec3 camera_;
    Tween looking_;
    Running leaving_, starting_;
};
