// Marks and buttons that lie on the tables.
#include <cmath>
#include <iterator>
#include <sstream>

#include "painters.h"

namespace {

using namespace Tone;

// Splits at any run of whitespace, so extra blanks give no empty entries and an empty hand gives
// an empty list. Each entry is a rank followed by one suit letter, such as 10S.
std::vector<std::string> Cards(const std::string& hand) {
    std::istringstream in(hand);
    return {std::istream_iterator<std::string>(in), {}};
}

Color InkOf(char suit) { return suit == 'H' || suit == 'D' ? kRed : kInk; }

// Here x and y are the middle of the card, and every other measure follows from w: a card 42 wide
// is 57.12 high, with the rank above the middle and the suit below it.
void SmallFace(Canvas& c, double x, double y, double w, const std::string& rank, char suit) {
    const double h = w * 1.36;
    c.New().Round(x - w / 2, y - h / 2, w, h, w * 0.13).Shadow(2.5, 1.5).Fill(kWhite).Stroke(1, kSand);
    c.New().Words(rank, x, y - h * 0.2, h * 0.42, w * 0.8).Fill(InkOf(suit));
    Suit(c.New(), suit, x, y + h * 0.23, h * 0.32).Fill(InkOf(suit));
}

}  // namespace

// Centres the row on x and returns its full width. Five cards of width 40 with a step of 20 span
// 80 between the outer centres, so the first centre lies at x - 40 and the result is 120. The
// count becomes a double before 1 is taken off, because an unsigned 0 would wrap round; an empty
// hand returns width - step.
double SmallHand(Canvas& c, const std::string& cards, double x, double y, double width, double step) {
    const std::vector<std::string> all = Cards(cards);
    const double wide = step * (static_cast<double>(all.size()) - 1);
    // Later cards cover earlier ones when the step is smaller than the width. The last character
    // is the suit and the rest is the rank, which is how 10S keeps both of its digits.
    for (size_t i = 0; i < all.size(); ++i)
        SmallFace(c, x - wide / 2 + static_cast<double>(i) * step, y, width, all[i].substr(0, all[i].size() - 1),
                  all[i].back());
    return wide + width;
}

namespace {

// Two arrows that chase each other, the sign for auto play.
void AutoRing(Canvas& c, const Wanted& wanted) {
    // Off takes precedence over this in both colour choices below.
    const bool on = wanted.Ends("_OVER");
    // x serves as both coordinates of the middle and, less 2, as the radius, so the picture has to
    // be square.
    const double x = c.w / 2, r = 28;
    c.New().Circle(x, x, x - 2).Fill(kNight.Alpha(0.5));
    for (const double turn : {0., 180.})
        c.At(x, x, 1, turn, [&] {
            c.New();
            // The angles are radians and y grows downwards, so this arc runs clockwise over the
            // top and ends near (26, -10). The arrowhead below starts at y = -8 and hides that
            // end. The second pass repeats both half a turn further on.
            cairo_arc(c.cr, 0, 0, r, -2.5, -0.35);
            c.Stroke(6, wanted.Off() ? kGrey.Alpha(0.6) : on ? kGold : kIvory);
            c.New()
                .Poly({{r - 7, -8}, {r + 6, -8}, {r - 0.5, 4}})
                .Fill(wanted.Off() ? kGrey.Alpha(0.6)
                      : on         ? kGold
                                   : kIvory);
        });
}

// An arrow that points towards a seat.
void SeatArrow(Canvas& c, const Wanted& wanted) {
    // Degrees clockwise from the shape below, whose tip is at the bottom. A missing or different
    // way makes at() throw.
    static const std::map<std::string, double, std::less<>> turns{
        {"down", 0}, {"left", 90}, {"up", 180}, {"right", 270}};
    c.At(c.w / 2, c.h / 2, c.w / 56, turns.at(wanted.Text("way")), [&] {
        c.New().Shape("M -9 -22 L 9 -22 L 9 -2 L 22 -2 L 0 23 L -22 -2 L -9 -2 Z").Shadow(4, 2);
        c.Fill(Paint::Down(-22, 23, {kLightGold, kGold})).Stroke(2.6, Color::Hex(0x8A5A08));
    });
}

// The outline is never filled, so the picture holds nothing but its shadow. The margin of 14 gives
// the blur of 11 room to fade.
void CardShadow(Canvas& c, const Wanted&) {
    c.New().Round(14, 14, c.w - 28, c.h - 28, 12).Shadow(11, 0, kNight.Alpha(0.55));
}

void Medal(Canvas& c, const Wanted& wanted) {
    const int place = static_cast<int>(wanted.Number("place", 1));
    const double x = c.w / 2, y = c.h * 0.42, r = c.w * 0.36;
    // The ribbon tails come before the disc, which covers their upper ends. Multiplying by side
    // mirrors one outline for both.
    for (const double side : {-1., 1.})
        c.New()
            .Poly({{x + side * 3, y + r * 0.6},
                   {x + side * 22, y + r * 0.5},
                   {x + side * 19, c.h - 2},
                   {x + side * 10, c.h - 9},
                   {x + side * 2, c.h - 3}})
            .Fill(side < 0 ? kRed : Darker(kRed, 0.2));
    if (place < 4) {
        Coin(c, x, y, r, place == 1 ? Metal::kGold : place == 2 ? Metal::kSilver : Metal::kBronze);
    } else {
        c.New().Circle(x, y, r).Fill(kGrey).Stroke(3, kIvory);
    }
    // Darkens the middle so that the white number stands out on every metal, and leaves a rim of
    // about a quarter of r.
    c.New().Circle(x, y - 1, r * 0.76).Fill(kNight.Alpha(0.62));
    c.New().Words(std::to_string(place), x, y - 1, r * 1.25, 0, Face::kExtraBold).Fill(kWhite);
}

// One card or a small fan of cards, face down or with a question mark.
void CardCount(Canvas& c, const Wanted& wanted) {
    const int count = static_cast<int>(wanted.Number("count", 1));
    for (int i = 0; i < count; ++i) {
        // Signed distance from the middle of the fan. Three cards give -1, 0 and 1: the outer ones
        // move 20 sideways and 4 down and turn by 12 degrees. Two cards give -0.5 and 0.5, which
        // halves all of that.
        const double lean = i - (count - 1) / 2.;
        c.At(c.w / 2 + lean * 20, c.h / 2 + std::abs(lean) * 4, 1, lean * 12, [&] {
            // This return leaves only the lambda, so the loop goes on to the next card.
            if (wanted.Is("face")) return SmallFace(c, 0, 0, 42, "?", 'S');
            c.New()
                .Round(-21, -29, 42, 58, 6)
                .Shadow(3, 2)
                .Fill(Paint::Down(-29, 29, {kLightFelt, kFelt}))
                .Stroke(3, kIvory);
            Suit(c.New(), 'S', 0, 0, 20).Fill(kGold);
        });
    }
}

// A button that picks a combination of five cards. It shows an example.
void QuickPick(Canvas& c, const Wanted& wanted) {
    // The option kind is an index into this list, so it has to be 0 to 5 and the order must stay
    // in step with the lists. Without the option, the first hand is shown.
    static const char* const hands[] = {"3S 4H 5C 6D 7S", "3H 6H 8H JH KH", "7S 7H 7C 4D 4S",
                                        "7S 7H 7C 7D 3S", "4C 5C 6C 7C 8C", "10S JS QS KS AS"};
    ButtonFace(c, wanted);
    constexpr double kStep = 19.5;
    c.Faint(wanted.Off() ? 0.45 : 1, [&] {
        // Five columns, 19.5 apart, reach 39 to either side of the middle.
        double x = c.w / 2 - 2 * kStep;
        const double y = c.h / 2 - 4 + Sunk(wanted);
        for (const std::string& card : Cards(hands[static_cast<int>(wanted.Number("kind"))])) {
            const char suit = card.back();
            c.New().Words(card.substr(0, card.size() - 1), x, y - 12, 30, kStep - 1).Fill(InkOf(suit));
            Suit(c.New(), suit, x, y + 16, 18).Fill(InkOf(suit));
            x += kStep;
        }
    });
}

// Step and width are equal, so the cards lie edge to edge. Five cards at a height of 100 take 5 *
// 62 = 310 units, which the picture's width has to allow for.
void HandPicture(Canvas& c, const Wanted& wanted) {
    SmallHand(c, wanted.Text("cards"), c.w / 2, c.h / 2, c.h * 0.62, c.h * 0.62);
}

// The small sign of the jackpot, with a crown or with coins.
void JackpotSign(Canvas& c, const Wanted& wanted) {
    const double x = c.w / 2;
    c.New()
        .Star(x, c.h * 0.44, 16, c.h * 0.41, c.h * 0.33)
        .Fill(Paint::Around(x, c.h / 2, c.h * 0.5, {Color::Hex(0xE8523D), Color::Hex(0xA32A1B)}))
        .Stroke(2.5, kGold);
    if (wanted.Is("coins")) {
        for (int i = 0; i < 3; ++i) Stack(c, x + (i - 1) * 24, c.h * 0.62, 13, i == 1 ? 5 : 3);
    } else {
        Glyph(c, "crown", x, c.h * 0.38, c.h * 0.46, kLightGold);
    }
    // Comes last because the star reaches down to 0.85 of the height and would otherwise cover the
    // word.
    Lettering(c, "JACKPOT", x, c.h * 0.84, 22, c.w - 4, "gold");
}

// A seat's plate with a golden edge that glows.
void LitSeat(Canvas& c, const Wanted&) {
    c.New()
        .Round(4, 4, c.w - 8, c.h - 8, 20)
        .Shadow(4, 0, kGold)
        .Fill(Color::Hex(0x123F2C))
        .Stroke(3.5, Paint::Down(0, c.h, {kLightGold, kGold}));
}

// A warm light, for example around the player's hand during their turn.
void TurnGlow(Canvas& c, const Wanted&) {
    // Room for the light on each side, twice the widest blur. The picture must therefore be more
    // than 88 units wide and high.
    constexpr double kEdge = 44;
    c.New().Round(kEdge, kEdge, c.w - 2 * kEdge, c.h - 2 * kEdge, 14);
    // Four shadows of the same outline add up, so the light is strongest at the edge and thins out
    // with distance.
    for (const double blur : {22., 16., 9., 4.}) c.Shadow(blur, 0, kLightGold);
    c.Fill(kLightGold.Alpha(0.3));
}

// A round mark with a sign or a digit, or plain.
void MarkDot(Canvas& c, const Wanted& wanted) {
    const Color color = wanted.Tint("tint", kGreen);
    const double x = c.w / 2;
    c.New()
        .Circle(x, x, x - 2)
        .Fill(Paint::Down(0, c.h, {Lighter(color, 0.3), color, Darker(color, 0.15)}))
        .Stroke(2, kIvory);
    // Sign and words are independent options: with neither the dot stays plain, and with both the
    // words lie over the sign.
    if (wanted.Is("sign")) Glyph(c, wanted.Text("sign"), x, x, c.w * 0.66, kIvory);
    if (wanted.Is("words")) Lettering(c, wanted.Text("words"), x, x, c.h * 0.74, 0, "ivory");
}

void BoneGlow(Canvas& c, const Wanted& wanted) {
    const Color color = wanted.Tint("tint", kGold);
    c.New().Round(12, 12, c.w - 24, c.h - 24, 14).Shadow(8, 0, color).Shadow(4, 0, color);
    cairo_save(c.cr);
    // This operator erases what the fill covers, which clears the glow from the inside and leaves
    // it around the outline. The fill's colour doesn't matter, only its opacity. The restore must
    // come before the stroke, or the stroke would erase too; it leaves the path alone.
    cairo_set_operator(c.cr, CAIRO_OPERATOR_DEST_OUT);
    c.Fill(kInk);
    cairo_restore(c.cr);
    c.Stroke(4, Lighter(color, 0.3));
}

// Uses the same inset of 12 as BoneGlow, so the two line up in pictures of equal size.
void BoneShadow(Canvas& c, const Wanted&) {
    c.New().Round(12, 12, c.w - 24, c.h - 24, 12).Shadow(9, 0, kNight.Alpha(0.55));
}

// The tail of a speech balloon, which points left or right.
void Pointer(Canvas& c, const Wanted& wanted) {
    // The foot is the edge opposite the tip: at a width of 20, left gives a tip at 2 and a foot at
    // 18. Any way other than left points right.
    const double tip = wanted.Text("way") == "left" ? 2 : c.w - 2, foot = c.w - tip;
    c.New().Poly({{tip, c.h / 2}, {foot, 2}, {foot, c.h - 2}}).Fill(kIvory);
}

// Returns normally with the canvas untouched, so the picture counts as made, unlike one whose
// painter throws Undrawn.
void Empty(Canvas&, const Wanted&) {}

void MiniDice(Canvas& c, const Wanted& wanted) {
    // Frames count from 0. Frame 3 of 6 gives a phase of 0.5 and a lift of about 1, so the dice
    // are at their highest, by 9, 15 and 6 units. The lift is back near 0 when the phase reaches
    // 1, after a quarter turn.
    const double phase = wanted.Number("frame") / wanted.Number("frames", 6), lift = std::sin(phase * 3.1416),
                 x = c.w / 2;
    c.New().Circle(x, x, x - 5).Shadow(4, 3).Fill(Paint::Down(0, c.h, {kLightFelt, kDarkFelt})).Stroke(4, kGold);
    Die(c, x - 21, x + 18 - lift * 9, 42, 4, -10 + phase * 90, kIvory);
    Die(c, x + 22, x + 16 - lift * 15, 42, 2, 12 - phase * 90, kIvory);
    Die(c, x, x - 20 - lift * 6, 42, 6, 6 + phase * 90, Color::Hex(0xD04A38));
}

}  // namespace

// The keys are the first words of picture lines in the lists, which TakePictures stores as
// Wanted::painter. The words atlas, figure and sound can't be keys, because List::Take handles
// them itself.
Painters TablePainters() {
    return {
        {"autoring", AutoRing},     {"seatarrow", SeatArrow}, {"cardshadow", CardShadow}, {"medal", Medal},
        {"cardcount", CardCount},   {"quickpick", QuickPick}, {"smallhand", HandPicture}, {"jackpotsign", JackpotSign},
        {"seatlit", LitSeat},       {"turnglow", TurnGlow},   {"markdot", MarkDot},       {"boneglow", BoneGlow},
        {"boneshadow", BoneShadow}, {"pointer", Pointer},     {"empty", Empty},           {"minidice", MiniDice}};
}
