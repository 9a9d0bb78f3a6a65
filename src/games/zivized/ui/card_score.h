#pragma once
#include "engine/motion/particles.h"
#include "ui/anim/time_container.h"
#include "ui/view.h"

// The points that the plays of a duel earn: they are counted up beside the trick and fly to the player who takes it. In
// the end the winner's points go card by card into the loser's penalty. Seat 0 is the player's own side, any other the
// opponent's.
class CardScore_01 : public View {
public:
    static inline Ref<CardScore_01> Instance;

    void Init();
    void Clear();
    void SetScore(int idx, int total);
    // Counts up the trick's points, beside the played cards.
    Routine StackScore(Vec3 pos, int64_t startNum, int64_t endNum, float delayTime);
    // Flies the points to a seat.
    Routine MoveScore(int idx, int added, int total, float delayTime);
    // Moves the points into the penalty one by one. The timer gives the seconds between two points.
    Running SetCardScorePenalty(int playerIdx, int cardScore, const TimeContainer& t);

protected:
    void Build() override;

private:
    struct Side {
        Ref<Sprite> spr_Scores, spr_ScoreOvers;
        Ref<Label> lb_Scores;
        Ref<Particles> sp_ScoreOvers;
    };
    Side& Of(int idx) { return sides_[idx == 0 ? 0 : 1]; }
    void BuildSide(Side& side, Vec2 at, const char* name);
    void ScoreOver(Ref<Sprite> flash);
    Routine Flash(Ref<Sprite> flash, TimeContainer t);
    Routine RollingScore(Ref<Label> label, int64_t startNum, int64_t endNum, TimeContainer t);
    Routine Transfer(int playerIdx, int score, TimeContainer step);
    Sprite* GetCard() const;
    Routine CardScoreAni(int playerIdx, int number);
    void Land(int number);

    std::array<Side, 2> sides_;
    std::vector<Ref<Sprite>> cardList;
    FIELD(Object, obj_aniScore);
    FIELD(Sprite, spr_aniScore);
    FIELD(Sprite, spr_aniScoreOver);
    FIELD(Label, lb_aniScore);
    FIELD(Label, lb_aniWord);
    Ref<Label> flying_;  // the points on their way, in a style that can be read on the cloth
};
