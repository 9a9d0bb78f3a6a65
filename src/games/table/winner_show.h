#pragma once
#include "ui/view.h"

// A hand was won: the middle of the winner's picture, what it brought him as it is to be read, and how long there is to
// show it.
struct HandWon {
    Ref<Object> seat;
    std::string amount;
    bool mine = false;
    float delay = 0, seconds = 2;
};

// The winner's moment, the same at every table: his picture in a light with a crown, a ribbon with what he won and
// confetti, while the others stand in the dark. One's own goes across the whole screen.
class WinnerShow : public View {
public:
    explicit WinnerShow(int depth) : depth_(depth) {}
    void OnCreate() override { On<HandWon>(&WinnerShow::Hear); }
    void Clear();

private:
    void Hear(const HandWon& won) { Start(Show(won)); }
    Routine Show(HandWon won);
    void BuildDark(Vec2 around);
    void BuildWinner(const HandWon& won, Vec2 at);
    void Throw(Vec2 from, float spread, int count);

    const int depth_;
    std::vector<Ref<Object>> stages_;
};
