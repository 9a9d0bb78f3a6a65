#pragma once
#include "ui/view.h"

// A hand was won: the middle of the winner's picture in the world, what it brought him as it is to be read, and how
// long there is to show it.
struct HandWon {
    Vec3 seat;
    std::string amount;
    bool mine = false;
    float delay = 0, seconds = 2;
};

// The winner's moment, the same at every table: his picture in a light with a crown, a ribbon with what he won and
// confetti, while the others stand in the dark. One's own goes across the whole screen.
class WinnerShow : public View {
public:
    static inline Ref<WinnerShow> Instance;
    // Where the ribbon of one's own win hangs: above the cards in the middle, unless the table shows something there.
    explicit WinnerShow(Vec2 banner = {0, 96}) : banner_(banner) {}
    void OnCreate() override { Instance = this, On<HandWon>(&WinnerShow::Hear); }
    // The next hand waits for nobody.
    void Clear();

private:
    void Hear(const HandWon& won) { Start(Show(won)); }
    Routine Show(HandWon won);
    void BuildDark(Vec2 around);
    void BuildWinner(const HandWon& won, Vec2 at);
    void BuildRibbon(const HandWon& won, Vec2 at);
    void Throw(Vec2 from, float spread, int count);

    const Vec2 banner_;
    std::vector<Ref<Object>> stages_;
};
