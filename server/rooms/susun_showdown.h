#pragma once
#include <functional>

#include "protocol/room/susun.h"
#include "server/rooms/susun_hand.h"

// The end of a hand: the special hands, the three lines, the scoops and the total. Each step but the total moves its
// money at the first call, and returns the same message at later ones.
class SusunShowdown {
public:
    struct Player {
        stUSER_BASE user;
        int64_t money = 0, gap = 0;  // money at the table, and won or lost since joining it
        int64_t total = 0;           // won or lost in this hand
    };
    // Milliseconds that a line or the scoops take, and that a line takes if a hand in it counts several times. Both
    // include a pause of kBetween.
    static constexpr int kTime = 5000, kLongTime = 6500, kBetween = 400;

    // `hand` must live as long as this object, and its cards must not move any more.
    SusunShowdown(const SusunHand& hand, std::vector<Player> players, int64_t ante);

    // If nobody has a special hand, `lWINLOSE` is empty; if nobody scoops, `lKILLINFO` is.
    const R_36_RESULTPART& Specials();
    const R_36_RESULTPART& Line(int part);  // 1 to 3
    const R_36_RESULTALLKILL& Scoops();
    R_36_RESULT Result() const;

    std::vector<Player> players;  // by seat

private:
    // `won[seat][other]` is what `seat` wins from `other`.
    using Won = std::vector<std::vector<int64_t>>;

    // Moves `antes(seat, other)` antes to each `seat` from each `other`, if the number is above 0. Nobody pays more
    // than they have.
    Won Pay(const std::function<int(int seat, int other)>& antes);
    int SpecialTimes(int seat) const;
    R_36_RESULTPART Tell(int part, const Won& won) const;
    st36_RESULT_PART Entry(int seat, int part, int64_t won) const;
    st36_ALLKILL Scoop(int seat, int64_t money) const;

    const SusunHand& hand_;
    const int64_t ante_;
    std::array<std::optional<R_36_RESULTPART>, kLines + 1> parts_;  // the special hands first
    std::optional<R_36_RESULTALLKILL> scoops_;
};
