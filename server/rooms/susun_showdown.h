#pragma once
#include <functional>

#include "protocol/room/susun.h"
#include "server/rooms/susun_hand.h"

// The end of a hand as its players are told: special hands, the three lines, scoops and all together. Each of them
// moves its money when it is told first, and is the same however often it is told.
class SusunShowdown {
public:
    struct Player {
        stUSER_BASE user;
        int64_t money = 0, gap = 0;  // what he has, and won since he came
        int64_t total = 0;           // won in this hand
    };
    // Milliseconds of a part, of a line that counts more than once, and from the end of a line to the next part.
    static constexpr int kTime = 5000, kLongTime = 6500, kBetween = 400;

    // The hand is there for as long, and lies as it is compared.
    SusunShowdown(const SusunHand& hand, std::vector<Player> players, int64_t ante);

    // No entries where nobody has a special hand, or scooped another.
    const R_36_RESULTPART& Specials();
    const R_36_RESULTPART& Line(int part);  // 1 to 3
    const R_36_RESULTALLKILL& Scoops();
    R_36_RESULT Result() const;

    std::vector<Player> players;  // by seat

private:
    // What one wins from the other, by their seats.
    using Won = std::vector<std::vector<int64_t>>;

    // Moves so many antes from player to player. Nobody pays more than he has.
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
