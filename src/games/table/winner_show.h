#pragma once
#include "core/text/tables/card_table.h"
#include "ui/view.h"

// A player has won a hand. If several share it, each is announced.
struct HandWon {
    Vec3 seat;         // the middle of the winner's photo, in world coordinates
    std::string name;  // the winner's name, as it stands at the seat
    bool mine = false;
    float delay = 0, seconds = 2;       // seconds until the show begins, and how long it should last
    std::vector<Ref<Object>> lit = {};  // the objects that stay bright, such as the winner's seat and cards
    float size = 1;                     // scale of the winner's seat
};

// Hides the outcomes and the celebration of the last hand.
struct HandBegins {};

// Celebrates a hand's winners: the table darkens around them, and a ribbon says who has won. That lasts a few seconds,
// at most until HandBegins. To celebrate a winner, a table calls this:
//
//     seat->Win(amount, delay, seconds, cards);
class WinnerShow : public View {
public:
    static inline Ref<WinnerShow> Instance;
    Words youWin = GAMELTEXTUIIDX::T_YOUWIN, otherWins = GAMELTEXTUIIDX::T_OTHERWINS,
          othersWin = GAMELTEXTUIIDX::T_OTHERSWIN, youShare = GAMELTEXTUIIDX::T_YOUSHARE;
    // The ribbon's greatest size; long texts shrink to fit.
    static constexpr Vec2 kRibbon{430, 88};
    // `banner` is the ribbon's place and `size` its scale. Choose them so that it hides no cards, lists or amounts.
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
    std::string names_;  // names of the other players who have won
    int others_ = 0;
    bool mine_ = false;
};
