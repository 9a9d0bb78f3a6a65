// What stands for each game: its tile on the main screen, its emblem and its title.
#include <cmath>

#include "painters.h"

namespace {

using namespace Tone;

void PlayingCard(Canvas& c, double x, double y, double size, double turn, const char* rank, char suit) {
    const Color ink = suit == 'H' || suit == 'D' ? Color::Hex(0xCB3327) : kInk;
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
        const double turn = (i - (count - 1) / 2.) * spread;
        PlayingCard(c, std::sin(turn * 0.0175) * 62, 8 + (1 - std::cos(turn * 0.0175)) * 62, 82, turn,
                    cards[5 - count + i].first, cards[5 - count + i].second);
    }
}

namespace {

void TurnedBone(Canvas& c, double x, double y, double turn, int a, int b) {
    c.At(x, y, 1, turn, [&] {
        c.New().Round(-21, -42, 42, 84, 6).Shadow(5, 3);
        Bone(c, -21, -42, 42, 84, a, b, true);
    });
}

void PokerEmblem(Canvas& c) {
    PlayingCard(c, -18, -10, 80, -12, "A", 'S');
    PlayingCard(c, 18, -10, 80, 12, "K", 'H');
    Chip(c, -24, 38, 20, kRed);
    Chip(c, 24, 38, 20, kBlue);
    Chip(c, 0, 44, 22, kGreen);
}

void SnailEmblem(Canvas& c) {
    c.At(0, 4, 0.62, 0, [&] { Snail(c, kRed, 0, Mood::kSmile); });
}

// Centred in a field of 160 × 140.
void Emblem(Canvas& c, int game) {
    switch (game) {
        case 36: {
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
            throw Undrawn();
    }
}

// A dark plate with the game's emblem and name. `frame` 1 to 3 let a light run over its edge.
void Tile(Canvas& c, const Wanted& wanted) {
    const int frame = static_cast<int>(wanted.Number("frame"));
    const Color color = wanted.Tint("tint", kGreen);
    const double foot = c.h * 0.25;
    c.New().Round(5, 3, c.w - 10, c.h - 12, 24).Shadow(5, 4, kNight.Alpha(0.6));
    c.Fill(Paint::Down(0, c.h, {Lighter(color, 0.12 + frame * 0.04), color, Darker(color, 0.5)}));
    c.Inside([&] {
        c.New().Star(c.w / 2, c.h * 0.4, 12, c.w, c.w * 0.4, frame * 7.5).Fill(kWhite.Alpha(0.05 + frame * 0.015));
        c.New().Rect(0, c.h - 9 - foot, c.w, foot).Fill(kNight.Alpha(0.55));
    });
    const Color edge = frame ? kLightGold : Color::Hex(0xD9A02B);
    c.New()
        .Round(5, 3, c.w - 10, c.h - 12, 24)
        .Stroke(frame ? 4 : 3, Paint::Down(0, c.h, {Lighter(edge, 0.3), edge, kDarkGold}));
    c.At(c.w / 2, c.h * 0.4, (c.w - 20) / 180 * (1 + frame * 0.015), 0,
         [&] { Emblem(c, static_cast<int>(wanted.Number("game"))); });
    c.New().Words(wanted.Caption(), c.w / 2, c.h - 9 - foot / 2, 26, c.w - 36).Fill(kIvory);
}

void EmblemPicture(Canvas& c, const Wanted& wanted) {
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

Painters GamePainters() { return {{"tile", Tile}, {"emblem", EmblemPicture}, {"pattern", Pattern}}; }
