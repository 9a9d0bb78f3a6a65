// Pictures for lists, windows and photos.
#include <algorithm>
#include <cctype>
#include <cmath>
#include <sstream>

#include "painters.h"

namespace {

using namespace Tone;

// A room in the list of rooms. `head` is the plate behind its number.
void RoomCard(Canvas& c, const Wanted& wanted) {
    // An ending of _GREEN marks a free room. The plate and the frame of the whole card take the
    // same colour, so the two match.
    const bool free = wanted.Ends("_GREEN"), head = wanted.Is("head");
    const Color color = free ? Color::Hex(0x2F9163) : Color::Hex(0x5C6A63);
    if (head) {
        c.New().Round(1, 1, c.w - 2, c.h - 2, 14).Fill(Paint::Down(0, c.h, {Lighter(color, 0.12), color}));
        return;
    }
    // The stroke is centred on this outline and reaches 1.3 outwards, so the inset of 1.5 keeps
    // the frame inside the picture.
    c.New().Round(1.5, 1.5, c.w - 3, c.h - 3, 18);
    c.Fill(free ? Paint::Down(0, c.h, {Color::Hex(0x1B5A3E), Color::Hex(0x134631)}) : Paint(Color::Hex(0x33443C)));
    c.Stroke(2.6, color);
}

// One of several options; the chosen one has a golden frame.
void Choice(Canvas& c, const Wanted& wanted) {
    const bool on = wanted.Ends("_ON");
    c.New().Round(2, 2, c.w - 4, c.h - 4, 18);
    c.Fill(Paint::Down(0, c.h, {Lighter(kLightFelt, 0.05), kFelt}));
    c.Stroke(on ? 6 : 2, on ? kGold : kIvory.Alpha(0.7));
}

// One of the four quick entries of the lobby.
void QuickSlot(Canvas& c, const Wanted& wanted) {
    const bool off = wanted.Off(), over = wanted.Ends("_OVER");
    const double sunk = Sunk(wanted);
    c.New().Round(4, 5, c.w - 8, c.h - 11, 24).Shadow(5, 3).Fill(kNight);
    c.New().Round(4, 2 + sunk, c.w - 8, c.h - 12, 24);
    c.Fill(off ? Paint(Color::Hex(0x24423A))
               : Paint::Down(0, c.h, {Lighter(kLightFelt, over ? 0.25 : 0.1), kFelt, kDarkFelt}));
    c.Stroke(3, off ? Color::Hex(0x5E726A) : over ? kLightGold : Color::Hex(0xD9A02B));
}

void TrophyGlow(Canvas& c, const Wanted& wanted) {
    // Frame 4 gives the full strength of 1; at frame 2 the middle of the glow has an opacity of
    // 0.25 + 0.3 = 0.55.
    const double strength = wanted.Number("frame") / 4, x = c.w / 2;
    c.New().Circle(x, x, x).Fill(
        Paint::Around(x, x, x, {kLightGold.Alpha(0.25 + 0.6 * strength), kGold.Alpha(0.3 * strength), kGold.Alpha(0)}));
    // The brown copy lies 2 lower and comes first, so that only its rim shows under the golden
    // one.
    Glyph(c, "trophy", x, x + 2, c.w * 0.52, Color::Hex(0x6B3D06));
    Glyph(c, "trophy", x, x, c.w * 0.52, Lighter(kGold, strength * 0.6));
}

// A sign on a green disc.
void SignDisc(Canvas& c, std::string_view sign, double x, double y, double radius) {
    c.New().Circle(x, y, radius).Fill(Paint::Down(y - radius, y + radius, {kLightFelt, kFelt}));
    c.Stroke(1.5 + radius / 28, kGold);
    Glyph(c, sign, x, y, radius * 1.26, kIvory);
}

// The steps of a tournament from left to right: three signs with a line of words each, and a last line below.
void TournamentGuide(Canvas& c, const Wanted& wanted) {
    static const char* const signs[] = {"coin", "cards", "trophy"};
    std::istringstream lines(wanted.Caption());
    std::string line;
    const double step = c.w / 3;
    // `i < 3` is tested before the read, so the caption's fourth part stays in the stream for the
    // bottom line.
    for (int i = 0; i < 3 && std::getline(lines, line, '|'); ++i) {
        const double x = step * (i + 0.5), y = c.h * 0.34;
        if (i) Glyph(c, "arrow_right", x - step / 2, y, 40, kDarkGold);
        SignDisc(c, signs[i], x, y, 70);
        c.New().Words(line, x, c.h * 0.7, 23, step - 16).Fill(kInk);
    }
    std::getline(lines, line);
    c.New().Words(line, c.w / 2, c.h * 0.9, 21, c.w - 16).Fill(kInk);
}

double Count(const std::string& text, char letter) { return static_cast<double>(std::ranges::count(text, letter)); }

// Draws up to five cards, or a whole hand of smaller ones. Returns the width that each of the two always takes, so that
// the words beside them line up.
double CardColumn(Canvas& c, const std::string& cards, double x, double y) {
    // Spaces part cards and slashes part groups, so both count as borders: `a b c/d e` has 3 + 1 +
    // 1 = 5 cards.
    const double gaps = Count(cards, '/'), count = Count(cards, ' ') + gaps + 1;
    const bool whole = count > 5;
    const double width = whole ? 386 : 175, size = whole ? 27 : 35, gap = 7, room = width - gap * gaps;
    // A few cards keep a step of 35: three of them move in by (175 - 105) / 2 = 35. A whole hand
    // fills the room: 13 cards in three groups get (386 - 14) / 13, about 28.6 each, and no shift.
    const double step = whole ? room / count : size;
    x += (room - step * count) / 2;
    std::istringstream groups(cards);
    for (std::string group; std::getline(groups, group, '/'); x += gap) {
        const double wide = step * (Count(group, ' ') + 1);
        SmallHand(c, group, x + wide / 2, y, size, step);
        x += wide;
    }
    return width;
}

// Draws bones end to end and returns their width.
double BoneRow(Canvas& c, const std::string& bones, double x, double y) {
    constexpr double kLong = 82, kStep = kLong + 1;
    std::istringstream each(bones);
    double width = 0;
    // A bone is written as digit, mark, digit, like 6-5. It is painted upright around the origin
    // and turned on its side. `width` is both the next bone's offset and the result.
    for (std::string bone; each >> bone; width += kStep)
        c.At(x + width + kLong / 2, y, 1, -90,
             [&] { Bone(c, -kLong / 4, -kLong / 2, kLong / 2, kLong, bone[0] - '0', bone[2] - '0', true, true); });
    return width;
}

// A page of the rules, as guides.txt describes it.
void GuidePage(Canvas& c, const Wanted& wanted) {
    const std::string page = wanted.Caption();
    std::istringstream lines(page);
    std::string example, words;
    // The page is a title and then rows of `example=words`, with a bar before each row and none
    // after the last, so the bars counted below are the rows.
    std::getline(lines, words, '|');
    c.New().Round(1, 1, c.w - 2, c.h - 2, 22).Fill(Color::Hex(0xFFFDF7)).Stroke(2, kSand);
    c.New().RoundTop(1, 1, c.w - 2, 68, 22).Fill(Paint::Down(0, 68, {kLightFelt, kFelt}));
    c.New().Words(words, c.w / 2, 35, 31, c.w - 60).Fill(kIvory);
    double top = 78;
    if (wanted.Is("sign")) {
        SignDisc(c, wanted.Text("sign"), c.w / 2, 150, 64);
        top = 222;
    }
    const double room = c.h - 10 - top, count = Count(page, '|');
    // Rows stand at most 82 apart and closer when there are many. With 512 of room, four rows
    // start (512 - 246) / 2 = 133 below `top`; eight get 64 each and start 32 below it.
    const double step = std::min(82., room / count);
    double y = top + (room - step * (count - 1)) / 2;
    for (; std::getline(lines, example, '=') && std::getline(lines, words, '|'); y += step) {
        double left = 28;
        // A small letter begins a sign's name. Of the rest, a hyphen tells bones from cards.
        if (std::islower(example[0])) {
            SignDisc(c, example, left + 24, y, 24);
            left += 50;
        } else {
            left += (Count(example, '-') > 0 ? BoneRow : CardColumn)(c, example, left, y);
        }
        left += 15;
        // Long words shrink, short ones never grow: 500 wide in 400 of space gives size 20. Words
        // are placed by their middle, hence the shift of 500 * 20 / 50 = 200, half their final
        // width.
        const double wide = c.WidthOf(words, 25, Face::kSemiBold), size = 25 * std::min(1., (c.w - left - 24) / wide);
        c.New().Words(words, left + wide * size / 50, y, size, 0, Face::kSemiBold).Fill(kInk);
    }
}

void PiggyBank(Canvas& c, const Wanted&) {
    const double x = c.w / 2, y = c.h / 2;
    c.New().Oval(x, c.h * 0.86, c.w * 0.32, c.h * 0.06).Fill(kNight.Alpha(0.25));
    for (const double rim : {1., 0.})
        Glyph(
            c, "piggy", x, y + 4 + rim * 2, c.h * 1.02,
            rim > 0 ? Paint(Color::Hex(0x8C3F4C)) : Paint::Down(0, c.h, {Color::Hex(0xFFC2C4), Color::Hex(0xE58590)}));
    Coin(c, x - 4, c.h * 0.15, c.h * 0.13);
}

void PhotoFrame(Canvas& c, const Wanted& wanted) {
    const Color tint = wanted.Tint("tint", kCream);
    const Paint paint = wanted.Is("gold")   ? Paint::Down(0, c.h, {kLightGold, Color::Hex(0xD99A1C)})
                        : wanted.Is("tint") ? Paint::Down(0, c.h, {Lighter(tint, 0.2), tint})
                                            : Paint::Down(0, c.h, {kWhite, kCream});
    const double line = wanted.Number("line", 6), round = wanted.Number("radius", 16), in = line + 0.5;
    // Half the width as inset puts the band's outer edge on the picture's edge. A line of 6 covers
    // 0 to 6, and the thin dark one follows at 6.5. The middle stays unpainted, so a photo can
    // show through.
    c.New().Round(line / 2, line / 2, c.w - line, c.h - line, round).Stroke(line, paint);
    c.New().Round(in, in, c.w - 2 * in, c.h - 2 * in, round - line / 2).Stroke(1.2, kNight.Alpha(0.35));
}

// A number that swells and shrinks over its frames, with a flash around it.
void Pulse(Canvas& c, const Wanted& wanted) {
    // Half a sine wave: 0 at frame 0, about 0.97 at frames 3 and 4 of 7, and near 0 at frame 7, so
    // the frames repeat without a jump.
    const double swell = std::sin(wanted.Number("frame") / wanted.Number("frames", 7) * 3.1416), x = c.w / 2,
                 y = c.h / 2;
    c.New().Circle(x, y, x).Fill(Paint::Around(x, y, x, {kLightGold.Alpha(0.7 * swell), kGold.Alpha(0)}));
    Lettering(c, wanted.Caption(), x, y, c.h * (0.62 + 0.22 * swell), c.w - 8, wanted.Text("style", "gold"));
}

}  // namespace

Painters PanelPainters() {
    return {{"roomcard", RoomCard},     {"choice", Choice},       {"quickslot", QuickSlot},
            {"trophyglow", TrophyGlow}, {"guidepage", GuidePage}, {"tourneyguide", TournamentGuide},
            {"photoframe", PhotoFrame}, {"piggy", PiggyBank},     {"pulse", Pulse}};
}
