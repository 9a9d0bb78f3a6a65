// Pictures that stand for a game, such as its tile, its poster and its emblem.
#include <algorithm>
#include <cmath>

#include "painters.h"

namespace {

using namespace Tone;

// Draws cards, bones and chips and arranges them into an emblem for each known game number. Emblem
// works around the origin in fixed units, so the tile, the poster, the list row and the bare
// emblem share it and differ in place and scale. The three buttons first call Face for the
// background, then add the emblem and the caption over it. Fan is visible to other files, and the
// intro and the hostess use it too. GamePainters offers the painters by name.
void PlayingCard(Canvas& c, double x, double y, double size, double turn, const char* rank, char suit) {
    const Color ink = suit == 'H' || suit == 'D' ? Color::Hex(0xCB3327) : kInk;
    // The card is 72 by 100 units around its middle, so `size` is its height: 82 makes it about 59
    // wide.
    c.At(x, y, size / 100, turn, [&] {
        c.New()
            .Round(-36, -50, 72, 100, 8)
            .Shadow(5, 3)
            .Fill(Paint::Down(-50, 50, {kWhite, kCream}))
            .Stroke(1.6, Color::Hex(0xB9AE93));
        c.New().Words(rank, -22, -35, 24).Fill(ink);
        Suit(c.New(), suit, 4, 8, 50).Fill(ink);
    });
}

}  // namespace

void Fan(Canvas& c, int count, double spread) {
    static const std::pair<const char*, char> cards[] = {{"10", 'D'}, {"J", 'C'}, {"Q", 'H'}, {"K", 'S'}, {"A", 'H'}};
    for (int i = 0; i < count; ++i) {
        // The turns are even around zero: five cards with a spread of 17 get -34, -17, 0, 17 and
        // 34 degrees.
        const double turn = (i - (count - 1) / 2.) * spread;
        // The middles lie on a circle of radius 62 around a point below the hand; 0.0175 turns
        // degrees into radians. At 34 degrees a card sits about 35 to the side and 11 lower than
        // the middle one. Indexing from `5 - count` keeps the high cards, so four start at the
        // jack, and `count` must not exceed 5.
        PlayingCard(c, std::sin(turn * 0.0175) * 62, 8 + (1 - std::cos(turn * 0.0175)) * 62, 82, turn,
                    cards[5 - count + i].first, cards[5 - count + i].second);
    }
}

namespace {

void TurnedBone(Canvas& c, double x, double y, double turn, int a, int b) {
    c.At(x, y, 1, turn, [&] {
        // The shadow uses the same outline as the bone, which then covers its inner part.
        c.New().Round(-21, -42, 42, 84, 6).Shadow(5, 3);
        Bone(c, -21, -42, 42, 84, a, b, true);
    });
}

void PokerEmblem(Canvas& c) {
    PlayingCard(c, -18, -10, 80, -12, "A", 'S');
    PlayingCard(c, 18, -10, 80, 12, "K", 'H');
    // The chips follow the cards to lie on their lower edges, and the middle one comes last to
    // overlap its neighbours.
    Chip(c, -24, 38, 20, kRed);
    Chip(c, 24, 38, 20, kBlue);
    Chip(c, 0, 44, 22, kGreen);
}

void SnailEmblem(Canvas& c) {
    // Phase 0 is the rest position, without stretch or lean.
    c.At(0, 4, 0.62, 0, [&] { Snail(c, kRed, 0, Mood::kSmile); });
}

// The emblem of a game, centred in a field of 160 × 140.
void Emblem(Canvas& c, int game) {
    switch (game) {
        case 36: {
            // Three cards stand over two rows of five, 23 apart and centred: -23 to 23, then -46
            // to 46. Adding `row` shifts the suits by one place per row.
            for (int row = 0; row < 3; ++row)
                for (int i = 0; i < (row ? 5 : 3); ++i)
                    PlayingCard(c, (i - (row ? 2 : 1)) * 23, row * 31 - 33, 52, 0,
                                row == 0   ? "A"
                                : row == 1 ? "7"
                                           : "K",
                                "SHCDS"[(i + row) % 5]);
            break;
        }
        case 37:
            c.At(0, 0, 1.25, 0, [&] { TurnedBone(c, -24, 0, -14, 6, 4), TurnedBone(c, 24, 2, 12, 5, 5); });
            break;
        case 38:
            PokerEmblem(c);
            break;
        case 39:
            // The bones form a low arch: x is -51, -17, 17 and 51, y is 5, -1, -1 and 5, and the
            // turn goes from -12 to 12. The values run from 3 and 6 to 6 and 3.
            for (int i = 0; i < 4; ++i) TurnedBone(c, i * 34 - 51, std::abs(i - 1.5) * 6 - 4, i * 8 - 12, i + 3, 6 - i);
            break;
        case 40: {
            PlayingCard(c, -32, 0, 88, -10, "2", 'H');
            PlayingCard(c, 32, 0, 88, 10, "2", 'S');
            Lettering(c, "VS", 0, 4, 44, 0, "gold");
            break;
        }
        case 41:
            Fan(c, 5, 17);
            break;
        case 51:
            Die(c, -36, 8, 56, 5, -12, kIvory), Die(c, 34, 14, 56, 3, 14, kIvory),
                Die(c, 0, -24, 56, 6, 5, Color::Hex(0xD04A38));
            break;
        case 52:
            SnailEmblem(c);
            break;
        default:
            // A number without an emblem is refused here, so a new game needs a case above.
            throw Undrawn();
    }
}

// The background of a game's button. It gets brighter from frame to frame.
void Face(Canvas& c, const Wanted& wanted, double radius, double x, double y) {
    const int frame = static_cast<int>(wanted.Number("frame"));
    const Color color = GameColor(static_cast<int>(wanted.Number("game")));
    // Shrinks the outline by `by` on each side and the radius with it, so the nested edges stay
    // parallel. At 0 it ends 9 above the canvas's foot, which leaves room for the shadow.
    const auto edge = [&](double by) {
        c.New().Round(5 + by, 3 + by, c.w - 10 - 2 * by, c.h - 12 - 2 * by, radius - by);
    };
    edge(0);
    c.Shadow(5, 4, kNight.Alpha(0.7));
    c.Fill(Paint::Down(0, c.h, {Lighter(color, 0.1 + frame * 0.05), color, Darker(color, 0.55)}));
    // The outline from `edge(0)` still bounds rays, weave and glow; the edges drawn afterwards lie
    // over them.
    c.Inside([&] {
        c.New().Star(x, y, 14, c.w, c.w * 0.42, frame * 6).Fill(kWhite.Alpha(0.045 + frame * 0.015));
        Weave(c, 70, 0.03);
        Glow(c, x, y, c.h * 0.75, c.h * 0.62, Color::Hex(0xFFE2A6, 0.34 + frame * 0.08));
    });
    edge(1.5);
    c.Stroke(frame ? 4.4 : 3.4, Brass(0, c.w));
    edge(4);
    c.Stroke(1.2, kWhite.Alpha(0.25));
}

void Tile(Canvas& c, const Wanted& wanted) {
    const double foot = c.h * 0.25, y = c.h * 0.4;
    Face(c, wanted, 24, c.w / 2, y);
    // The same outline as Face's edge at 3, with the radius of 24 cut to 21, so the dark foot
    // stays inside the rim.
    c.New().Round(8, 6, c.w - 16, c.h - 18, 21);
    c.Inside([&] { c.New().Rect(0, c.h - 9 - foot, c.w, foot).Fill(kNight.Alpha(0.5)); });
    // At width 200 the scale is 1, which leaves a margin around the field of 160, and frame 2
    // makes it 1.03.
    c.At(c.w / 2, y, (c.w - 20) / 180 * (1 + wanted.Number("frame") * 0.015), 0,
         [&] { Emblem(c, static_cast<int>(wanted.Number("game"))); });
    c.New().Words(wanted.Caption(), c.w / 2, c.h - 9 - foot / 2, 26, c.w - 36).Fill(kIvory);
}

// The large picture of the first game on the main screen.
void Poster(Canvas& c, const Wanted& wanted) {
    const double y = c.h * 0.4;
    Face(c, wanted, 30, c.w / 2, y);
    c.New().Round(9, 7, c.w - 18, c.h - 20, 26);
    c.Inside([&] {
        // The shade starts fully clear, so no line shows where it begins, and darkens towards the
        // caption.
        c.New()
            .Rect(0, c.h * 0.62, c.w, c.h * 0.4)
            .Fill(Paint::Down(c.h * 0.62, c.h, {kNight.Alpha(0), kNight.Alpha(0.6), kNight.Alpha(0.75)}));
    });
    c.At(c.w / 2, y, c.w / 190 * (1 + wanted.Number("frame") * 0.02), 0,
         [&] { Emblem(c, static_cast<int>(wanted.Number("game"))); });
    Lettering(c, wanted.Caption(), c.w / 2, c.h * 0.785, 60, c.w - 56, "gold");
}

// A game's row in the list on the main screen.
void Strip(Canvas& c, const Wanted& wanted) {
    const double x = 66, y = c.h / 2 - 4, left = 126, size = 29;
    Face(c, wanted, 22, x, y);
    c.At(x, y, 0.5 * (1 + wanted.Number("frame") * 0.03), 0,
         [&] { Emblem(c, static_cast<int>(wanted.Number("game"))); });
    // Words are placed by their middle, so adding half the width makes every caption start at 126.
    // On a row 400 wide the limit is 194: a caption of 120 is centred at 186, a longer one is held
    // to 194.
    const double width = std::min(c.w - left - 80, c.WidthOf(wanted.Caption(), size));
    // A dark copy, 1 to the right and 1.5 lower, goes first as a shadow.
    c.New().Words(wanted.Caption(), left + width / 2 + 1, y - 11, size, width).Fill(kNight.Alpha(0.5));
    c.New().Words(wanted.Caption(), left + width / 2, y - 12.5, size, width).Fill(kIvory);
}

// Marks a game with a sign instead of words, such as a star for a new one.
void Flag(Canvas& c, const Wanted& wanted) {
    const std::string sign = wanted.Text("sign");
    const Color color = wanted.Tint("tint", kRed);
    // Place and radius come from the width alone, so extra height stays free below the disc.
    const double x = c.w / 2, r = x - 5;
    c.New().Circle(x, x - 1, r).Shadow(4, 2);
    c.Fill(Paint::Down(0, c.h, {Lighter(color, 0.35), color, Darker(color, 0.2)})).Stroke(2.6, kIvory);
    if (sign == "flame")
        Flame(c, x, x + r * 0.62, r * 1.3);
    else
        Glyph(c, sign, x, x - 1, r * 1.4, kIvory);
}

void EmblemPicture(Canvas& c, const Wanted& wanted) {
    // Fits the whole field of 160 by 140: a canvas of 320 by 210 gives the smaller ratio, 1.5.
    c.At(c.w / 2, c.h / 2, std::min(c.w / 160, c.h / 140), 0,
         [&] { Emblem(c, static_cast<int>(wanted.Number("game"))); });
}

// A faint print of the game's sign for the lobby's background.
void Pattern(Canvas& c, const Wanted& wanted) {
    const double x = c.w / 2, y = c.h / 2;
    c.New().Circle(x, y, x - 4).Stroke(3, kIvory.Alpha(0.07));
    c.New().Circle(x, y, x - 14).Stroke(1.5, kIvory.Alpha(0.07));
    Glyph(c, wanted.Text("sign"), x, y, c.w * 0.62, kIvory.Alpha(0.075));
}

}  // namespace

Painters GamePainters() {
    return {{"tile", Tile},     {"poster", Poster},        {"gamestrip", Strip},
            {"gameflag", Flag}, {"emblem", EmblemPicture}, {"pattern", Pattern}};
}
