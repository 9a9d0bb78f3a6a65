#pragma once
#include <span>

#include "games/mini/dice/tumble.h"
#include "ui/view.h"

// Draws dice in three dimensions, with their shadows.
class DicePicture : public Widget {
public:
    std::span<const Tumble::Die> dice;

protected:
    void Draw(Mesh& mesh) override;

private:
    static void DrawDie(Mesh& mesh, const Tumble::Die& die, float size, float alpha);
};

// The turning plate that knocks the dice about and throws them.
class DiceRollerScript : public View {
public:
    Answer<int64_t> onRollEnd;  // called with the round whose dice have come to rest
    Answer<const char*> onSound;
    int64_t rollingGameNum = 0;

    void PlayDiceIdle();
    // Turns the plate faster, because betting has ended.
    void Hurry() { speed_ = 2 * kNormalSpeed; }
    void PlayThrowDice(const std::array<int, 3>& dice);
    void TestDice() { PlayThrowDice({2, 3, 4}); }
    const Tumble& Dice() const { return tumble_; }

    void Build() override;
    void OnFrame() override;

private:
    static constexpr float kNormalSpeed = 40;  // degrees in a second
    Routine Throw(std::array<int, 3> dice);

    Tumble tumble_{std::random_device{}()};
    Ref<Panel> panel_;
    Ref<Object> plate_;
    Ref<Sprite> chins_;
    Ref<DicePicture> picture_;
    Running throwing_;
    float speed_ = kNormalSpeed, nextKnock_ = 0;
    bool bIdle = true;
};
