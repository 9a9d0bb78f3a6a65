#pragma once
#include "core/text/tables/card_table.h"
#include "ui/view.h"

// A hand was won, and the server has said by whom.
struct HandWon {
    Vec3 seat;         // the middle of the winner's picture, in the world
    std::string name;  // whom the others read of
    bool mine = false;
    float delay = 0, seconds = 2;       // when his moment begins, and how long it lasts at least
    std::vector<Ref<Object>> lit = {};  // what stays bright: his place, his cards
    float size = 1;                     // of his place
};

// The next hand begins: whatever the last one left at the tables' seats goes.
struct HandBegins {};

// The winner's moment, the same at every table: it grows dark, with its buttons, but for the winner's place, his cards
// and the coins that come to him. He gets a crown and confetti, and a ribbon in the middle says who has won; how much
// stands at his place. A table says it with
//
//     seat->Win(amount, delay, seconds, cards);
//
// as soon as it knows the winner, and announces HandBegins when the next hand does.
class WinnerShow : public View {
public:
    static inline Ref<WinnerShow> Instance;
    Words youWin = GAMELTEXTUIIDX::T_YOUWIN, otherWins = GAMELTEXTUIIDX::T_OTHERWINS,
          othersWin = GAMELTEXTUIIDX::T_OTHERSWIN, youShare = GAMELTEXTUIIDX::T_YOUSHARE;
    // The widest ribbon, whatever the language and the name: longer words get smaller.
    static constexpr Vec2 kRibbon{430, 88};
    // Where it hangs and how large, so that it hides no cards, lists and amounts.
    explicit WinnerShow(Vec2 banner = {35, 64}, float size = 1) : WinnerShow(banner, banner, size) {}
    WinnerShow(Vec2 own, Vec2 others, float size = 1) : banner_(own), othersBanner_(others), size_(size) {}
    void OnCreate() override;
    void Clear();

private:
    void Hear(const HandWon& won) { Start(Show(won)); }
    Routine Show(HandWon won);
    void BuildDark(const HandWon& won);
    void BuildCrown(const HandWon& won);
    void BuildRibbon(const HandWon& won);
    void AddToRibbon(const HandWon& won);
    void Throw(Vec2 from, float spread, int count);
    int Widest() const { return static_cast<int>(kRibbon.x / size_); }

    const Vec2 banner_, othersBanner_;
    const float size_;
    std::vector<Ref<Object>> stages_;
    Ref<Sprite> cloth_;
    Ref<Label> words_;
    std::string names_;  // of those who share the hand, but for the player
    int others_ = 0;
    bool mine_ = false;
};
