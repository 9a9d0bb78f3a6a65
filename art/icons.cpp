// Signs. Each is a few shapes around the middle of a 48 × 48 field, in the language of Canvas::Shape. The letter before
// a group of shapes says how it is drawn: f fills, l draws a line, c cuts the shape out again, s cuts a line out. A
// number after the letter is the line's width. A group can also be a word: T size text.
#include <algorithm>
#include <cctype>
#include <cmath>
#include <sstream>

#include "painters.h"

namespace {

using namespace Tone;

// Draws small signs from strings of shapes and puts them on buttons, badges or a bare ground, and
// also draws signal bars, a wifi fan and round flags. Glyph is the way in for signs: it finds the
// string in kSigns, splits it at the semicolons and hands the groups in order to DrawGroup, which
// adds to or erases from an alpha mask. Glyph then lays the caller's paint through that mask.
// Disc, Sign and Badgelet go through Glyph, while Bars, Wifi and Flag draw straight onto the
// canvas. The order of groups in a string matters, because a cut removes just what earlier groups
// have drawn.
const std::map<std::string_view, const char*> kSigns = {
    {"arrow_down", "f M -15 -8 L 15 -8 L 0 12 Z; l4 M -15 -8 L 15 -8 L 0 12 Z"},
    {"arrow_left", "f M 8 -15 L 8 15 L -12 0 Z; l4 M 8 -15 L 8 15 L -12 0 Z"},
    {"arrow_right", "f M -8 -15 L -8 15 L 12 0 Z; l4 M -8 -15 L -8 15 L 12 0 Z"},
    {"arrow_up", "f M -15 8 L 15 8 L 0 -12 Z; l4 M -15 8 L 15 8 L 0 -12 Z"},
    {"auto",
     "l4.5 A 0 0 16 -50 120 M 5 -19 L 12 -13 L 4 -7 A 0 0 16 130 300 M -5 19 L -12 13 L -4 7; f M -5 -8 L -5 8 L 9 0 "
     "Z"},
    {"bell", "f M -17 12 C -10 4 -14 -18 0 -18 C 14 -18 10 4 17 12 Z O 0 -19 3.5; f A 0 15 5 0 180 Z"},
    {"bet", "f O 0 0 20; s3 O 0 0 11.5; s5 K 0 0 6 15 21"},
    {"bomb",
     "f O -4 5 15; f R -1 -15 9 9 2; l3.5 M 6 -13 C 9 -21 14 -20 15 -15; f S 17 -17 6 6 3; s3 A -4 5 9 190 250"},
    {"cards",
     "f M -20 -8 L -6 -18 L 6 0 L -8 12 Z; s4 R -4 -12 23 31 4; f R -4 -12 23 31 4; c M 7.5 -5 L 13 3.5 L 7.5 12 L 2 "
     "3.5 Z"},
    {"chat", "f R -21 -18 42 29 10 M -12 8 L 3 10 L -13 20 Z; c O -9.5 -3.5 3 O 0 -3.5 3 O 9.5 -3.5 3"},
    {"check", "l6.5 M -14 1 L -5 10 L 14 -10"},
    {"clock", "f O 0 0 20; s4 M 0 -11 L 0 0 L 8 5"},
    {"coin", "f O 0 0 20; s2.5 O 0 0 14.5; c T 20 G"},
    {"cross", "l6.5 M -11 -11 L 11 11 M 11 -11 L -11 11"},
    {"crown",
     "f M -20 -11 L -9 0 L 0 -17 L 9 0 L 20 -11 L 15 13 L -15 13 Z O -20 -12 3 O 20 -12 3 O 0 -18 3; f R -15 15 30 5 "
     "2"},
    {"dice", "f R -18 -18 36 36 9; c O -8 -8 3.6 O 8 -8 3.6 O 0 0 3.6 O -8 8 3.6 O 8 8 3.6"},
    {"domino",
     "f R -12 -21 24 42 6; s2.5 M -8 0 L 8 0; c O -5 -15 2.6 O 5 -6 2.6 O 0 -10.5 2.6 O -5 6 2.6 O 5 15 2.6 O 5 6 2.6 "
     "O -5 15 2.6"},
    {"edit", "f M -17 17 L -14 6 L 8 -16 L 16 -8 L -6 14 Z M 10.5 -18 L 13 -20.5 L 20.5 -13 L 18 -10.5 Z"},
    {"emoticon", "f O 0 0 20; c E -7 -5 2.8 3.6 E 7 -5 2.8 3.6; s3.8 M -10 5 C -6 13 6 13 10 5"},
    {"event", "f R -19 -16 38 35 6; c R -14 -6 28 20 3; l4.5 M -9 -21 L -9 -15 M 9 -21 L 9 -15; f S 0 4.5 5 9 4"},
    {"exit", "l5 M 1 -18 L -17 -18 L -17 18 L 1 18; l5.5 M -7 0 L 18 0 M 9 -9 L 18 0 L 9 9"},
    {"exclaim", "f R -4.5 -20 9 26 4.5 O 0 15 5.5"},
    {"film", "f R -21 -16 42 32 6; c M -6 -9 L -6 9 L 10 0 Z"},
    {"free_gold",
     "f O -3 3 17; s2.5 O -3 3 12; c T 17 G; s12 M 14 -21 L 14 -7 M 7 -14 L 21 -14; l5 M 14 -21 L 14 -7 M 7 -14 L 21 "
     "-14"},
    {"friend",
     "f O 10 -9 7 M 0 17 L 22 17 C 22 4 16 1 9 1 Z; s5 O -6 -8 9 M -22 19 C -22 -2 10 -2 10 19 Z; f O -6 -8 9 M -22 18 "
     "C -22 0 10 0 10 18 Z"},
    {"full", "l5 M -17 -7 L -17 -17 L -7 -17 M 17 -7 L 17 -17 L 7 -17 M -17 7 L -17 17 L -7 17 M 17 7 L 17 17 L 7 17"},
    {"gem", "f M -11 -15 L 11 -15 L 20 -4 L 0 18 L -20 -4 Z; s2.5 M -17 -4 L 17 -4 M -7 -4 L 0 15 L 7 -4 L 0 -13 Z"},
    {"gift",
     "f R -17 0 34 20 4 R -21 -10 42 8 3; s4 M 0 -10 L 0 20; l4 M 0 -12 C -17 -11 -14 -25 -5 -21 C -1 -19 0 -12 0 -12 "
     "C 0 -12 1 -19 5 -21 C 14 -25 17 -11 0 -12"},
    {"globe", "l4 O 0 0 18 E 0 0 8 18 M -17 -6 L 17 -6 M -17 6 L 17 6"},
    {"guide",
     "f M -21 -14 C -14 -18 -6 -17 -1.5 -13 L -1.5 17 C -6 13 -14 12 -21 16 Z M 21 -14 C 14 -18 6 -17 1.5 -13 L 1.5 17 "
     "C 6 13 14 12 21 16 Z"},
    {"hand",
     "f M -10 19 C -18 8 -19 2 -16 0 C -13 -2 -11 1 -9 5 L -9 -13 C -9 -18 -3 -18 -3 -13 L -2 -2 L -1 -17 C -1 -22 5 "
     "-22 5 -17 L 5 -2 L 7 -13 C 8 -18 13 -17 12 -12 L 11 0 L 14 -6 C 16 -10 20 -8 19 -4 C 17 4 14 13 10 19 Z"},
    {"heart", "f M 0 18 C -32 -3 -18 -25 0 -10 C 18 -25 32 -3 0 18 Z"},
    {"home", "f M -21 1 L 0 -19 L 21 1 L 15 1 L 15 18 L -15 18 L -15 1 Z; c R -4.5 5 9 14 2"},
    {"lamp", "f O 0 -5 14 R -6 6 12 6 2 R -5 14 10 5 2.5"},
    {"list", "f O -16 -12 3.5 O -16 0 3.5 O -16 12 3.5; l5 M -6 -12 L 17 -12 M -6 0 L 17 0 M -6 12 L 17 12"},
    {"lock", "f R -16 -4 32 24 6; l5 M -9 -4 L -9 -10 C -9 -22 9 -22 9 -10 L 9 -4; c O 0 6 3.8; s3.5 M 0 7 L 0 13"},
    {"mail", "f R -21 -15 42 30 6; s3.5 M -18 -11 L 0 3 L 18 -11"},
    {"man", "l5 O -4 5 11 M 4 -3 L 16 -15 M 6 -16 L 17 -16 L 17 -5"},
    {"menu", "l6 M -16 -12 L 16 -12 M -16 0 L 16 0 M -16 12 L 16 12"},
    {"mini", "l5 M -17 -7 L -7 -7 L -7 -17 M 17 -7 L 7 -7 L 7 -17 M -17 7 L -7 7 L -7 17 M 17 7 L 7 7 L 7 17"},
    {"minus", "l6.5 M -13 0 L 13 0"},
    {"mobile", "f R -12 -21 24 42 5; c R -8.5 -15 17 27 1.5; c O 0 16.5 2"},
    {"money_bag",
     "f M -7 -10 L 7 -10 C 22 0 22 20 0 20 C -22 20 -22 0 -7 -10 Z M -9 -20 L 9 -20 L 6 -13 L -6 -13 Z; c T 20 G"},
    {"option", "f O 0 0 15; l8 K 0 0 8 14 17; c O 0 0 6.5"},
    {"person", "f O 0 -9 9.5 M -18 19 C -18 -1 18 -1 18 19 Z"},
    {"photo", "f R -21 -13 42 31 6 M -10 -11 L -6 -20 L 6 -20 L 10 -11 Z; c O 0 2 10; f O 0 2 6"},
    {"piggy",
     "f E -1 2 17 13 O 13 -1 8 R -13 10 7 10 2 R 5 10 7 10 2 M 6 -12 L 15 -15 L 14 -5 Z R 17 -3 6 7 2; s3 M -7 -5 L 3 "
     "-5; c O 13 -3 1.8"},
    {"play", "f M -10 -16 L -10 16 L 16 0 Z; l4 M -10 -16 L -10 16 L 16 0 Z"},
    {"plus", "l6.5 M -13 0 L 13 0 M 0 -13 L 0 13"},
    {"quest", "f R -16 -16 32 37 5; s3.5 R -8 -22 16 10 3; f R -8 -22 16 10 3; s4.5 M -8 5 L -2 11 L 9 -2"},
    {"question", "f O 0 0 20; c T 29 ?"},
    {"ranking", "f R -21 2 12 18 2 R -7 -8 14 28 2 R 9 7 12 13 2 S 0 -16 5 7 3"},
    {"refresh", "l5 A 0 0 15 -40 240; f M 2 -16 L 20 -18 L 14 0 Z"},
    {"room", "f E 0 11 20 9; l4.5 M -16 -11 L 13 -11 M 6 -18 L 14 -11 L 6 -4"},
    {"safe", "f R -20 -20 40 37 6 R -15 15 9 6 2 R 6 15 9 6 2; c O 0 -1.5 12.5; l3.5 O 0 -1.5 5 K 0 -1.5 4 6 9.5"},
    {"search", "l5.5 O -4 -4 12; l7.5 M 7 7 L 17 17"},
    {"share", "f O 12 -14 7 O -13 0 7 O 12 14 7; l4.5 M 12 -14 L -13 0 L 12 14"},
    {"shop", "f R -18 -8 36 28 6; l4 M -8 -8 C -8 -23 8 -23 8 -8; s3.5 M -8 -1 C -8 10 8 10 8 -1"},
    {"skull",
     "f O 0 -4 16 R -9 6 18 13 3; c O -6 -3 4.5 O 6 -3 4.5 M 0 3 L 3 8 L -3 8 Z; s2.2 M -3 13 L -3 19 M 3 13 L 3 19"},
    {"snail",
     "l7.5 M -20 16 L 13 16 C 22 16 16 4 17 -3; l3 M 16 -4 L 12 -14 M 18 -4 L 21 -14; f O 12 -15 2.6 O 21 -15 2.6; s4 "
     "O -5 0 14.5; f O -5 0 13.5; s3 M -5 1 C -1 -3 3 3 -2 7 C -10 11 -15 0 -8 -6 C -3 -10 6 -8 7 0"},
    {"sort", "l5 M -18 -12 L 3 -12 M -18 0 L -2 0 M -18 12 L -7 12 M 13 -14 L 13 14 M 6 7 L 13 14 L 20 7"},
    {"sort_up", "l5 M -18 12 L 3 12 M -18 0 L -2 0 M -18 -12 L -7 -12 M 13 14 L 13 -14 M 6 -7 L 13 -14 L 20 -7"},
    {"sound", "f M -20 -7 L -12 -7 L -1 -17 L -1 17 L -12 7 L -20 7 Z; l4.5 A 0 0 8.5 -45 45; l4.5 A 0 0 17 -45 45"},
    {"sound_off", "f M -20 -7 L -12 -7 L -1 -17 L -1 17 L -12 7 L -20 7 Z; l4.5 M 7 -6 L 19 6 M 19 -6 L 7 6"},
    {"star", "f S 0 1 5 20 9.5; l3 S 0 1 5 20 9.5"},
    {"swap", "l5 M -9 16 L -9 -16 M -17 -8 L -9 -16 L -1 -8 M 9 -16 L 9 16 M 1 8 L 9 16 L 17 8"},
    {"tag",
     "f M -20 -2 L -2 -20 L 17 -18 L 19 1 L 1 19 C -1 21 -4 21 -6 19 L -20 4 C -22 2 -22 0 -20 -2 Z; c O 9 -9 3.8"},
    {"trash",
     "f M -14 -8 L 14 -8 L 11 20 L -11 20 Z R -18 -15 36 5 2 R -6 -20 12 6 2; s3 M -5 -3 L -4 15 M 5 -3 L 4 15"},
    {"trophy",
     "f M -12 -20 L 12 -20 L 12 -6 C 12 7 -12 7 -12 -6 Z R -3 2 6 11 1 R -11 13 22 7 3; l4 M -12 -15 C -24 -16 -21 0 "
     "-11 -1 M 12 -15 C 24 -16 21 0 11 -1"},
    {"undo", "l5.5 M 16 13 C 17 -8 2 -10 -8 -8; f M -21 -7 L -5 -18 L -4 3 Z"},
    {"vibrate",
     "f R -9 -18 18 36 4; c R -5.5 -12 11 22 1; l4 M -16 -9 L -16 9 M 16 -9 L 16 9 M -22 -5 L -22 5 M 22 -5 L 22 5"},
    {"vibrate_off", "f R -9 -18 18 36 4; c R -5.5 -12 11 22 1; s9 M -18 -18 L 18 18; l4.5 M -18 -18 L 18 18"},
    {"voice", "f R -7 -22 14 26 7; l4 M -13 -4 C -13 14 13 14 13 -4 M 0 10 L 0 20 M -8 20 L 8 20"},
    {"voice_off",
     "f R -7 -22 14 26 7; l4 M -13 -4 C -13 14 13 14 13 -4 M 0 10 L 0 20 M -8 20 L 8 20; s10 M -18 -17 L 18 17; l4.5 M "
     "-18 -17 L 18 17"},
    {"whistle", "f O -6 6 13 M -6 -7 L 21 -12 L 21 -1 L 7 3 Z; c O -6 6 5"},
    {"woman", "l5 O 0 -7 11 M 0 5 L 0 20 M -7 13 L 7 13"},
};

void DrawGroup(Canvas& c, std::istringstream group) {
    std::string way, shapes;
    group >> way;
    std::getline(group >> std::ws, shapes);
    const bool line = way[0] == 'l' || way[0] == 's';
    // DEST_OUT takes away coverage that is already there, so c and s make holes. The operator is
    // set for every group, as it would otherwise carry over from the group before.
    cairo_set_operator(c.cr, way[0] == 'c' || way[0] == 's' ? CAIRO_OPERATOR_DEST_OUT : CAIRO_OPERATOR_OVER);
    c.New();
    // T has to be caught here, since the rest of such a group is a size and a word and not a list
    // of shapes. The text is read with >>, so it ends at the first blank: "T 20 G" gives size 20
    // and text G.
    if (shapes[0] == 'T') {
        std::istringstream words(shapes.substr(1));
        double size;
        std::string text;
        words >> size >> text;
        c.Words(text, 0, 0, size, 0, Face::kExtraBold);
    } else {
        c.Shape(shapes);
    }
    if (line) {
        c.Stroke(way.size() > 1 ? std::stod(way.substr(1)) : 4.5, kWhite);
    } else {
        c.Fill(kWhite);
    }
}

// Tells by the ending of the picture's name whether it shows a hovered or switched-on state.
bool Bright(const Wanted& wanted) { return wanted.Ends("_OVER") || wanted.Ends("_ON"); }

// A button with a sign on it.
void Disc(Canvas& c, const Wanted& wanted) {
    ButtonFace(c, wanted);
    // These three skins have dark faces, so their signs are ivory; other skins get a dark green
    // sign. Being off is tested first below and wins over both.
    const bool light = wanted.Text("skin") == "green" || wanted.Text("skin") == "red" || wanted.Text("skin") == "dark";
    const Color color = wanted.Off() ? Color::Hex(0x8F887A) : light ? kIvory : Color::Hex(0x17573D);
    // Frames count from 1, and the last one stops a step short of the full turn, so the loop has
    // no doubled picture. With 4 frames the phases are 0, a quarter, a half and three quarters of
    // a turn, and the sign leans by 0, +swing, 0 and -swing.
    const double swing = (wanted.Number("frame") - 1) / wanted.Number("frames", 1) * 2 * 3.1416;
    // ButtonFace draws its face from y = 1 with height c.h - 10, so the middle of the face is 1 +
    // (c.h - 10) / 2 = c.h / 2 - 4. Adding Sunk keeps the sign in the middle when the face is
    // pressed down.
    c.At(c.w / 2, c.h / 2 - 4 + Sunk(wanted), 1, wanted.Number("swing") * std::sin(swing),
         [&] { Glyph(c, wanted.Text("sign"), 0, 0, c.w * wanted.Number("share", 0.62), color); });
}

// A sign without a button. `rim` is the colour of an edge around it.
void Sign(Canvas& c, const Wanted& wanted) {
    // An off sign ignores its tint. The lightening on the next line comes after this choice, so it
    // works on the grey as well.
    Color color = wanted.Off() ? kGrey : wanted.Tint("tint", kIvory);
    if (Bright(wanted)) color = Lighter(color, 0.35);
    const double x = c.w / 2, y = c.h / 2, size = std::min(c.w, c.h) * wanted.Number("share", 0.84);
    // The edge is made of 12 copies of the sign, shifted by 1.8 units in steps of 0.5236 radians,
    // which is 30 degrees. They must be drawn before the sign itself, which then covers all but
    // their outer fringe. The shift doesn't grow with the sign, so the edge is equally wide at
    // every size.
    if (wanted.Is("rim"))
        for (int i = 0; i < 12; ++i)
            Glyph(c, wanted.Text("sign"), x + 1.8 * std::cos(i * 0.5236), y + 1.8 * std::sin(i * 0.5236), size,
                  wanted.Tint("rim", kIvory));
    Glyph(c, wanted.Text("sign"), x, y, size, color);
}

// Strength of a connection: `level` of `count` bars are lit.
void Bars(Canvas& c, const Wanted& wanted) {
    // The count has to be at least 2, because the heights below are spread by dividing by count -
    // 1.
    const int count = static_cast<int>(wanted.Number("count", 4)), level = static_cast<int>(wanted.Number("level"));
    const double step = c.w / count;
    for (int i = 0; i < count; ++i) {
        // The bars rise evenly from 0.3 to 0.9 of the picture's height: with 4 bars they are 0.3,
        // 0.5, 0.7 and 0.9. The product 0.6 * i comes first, which keeps the division out of whole
        // numbers.
        const double height = c.h * (0.3 + 0.6 * i / (count - 1));
        c.New().Round(i * step + 1.5, c.h - height - 1, step - 3, height, 2);
        // Bars count from 0, so level 2 lights bars 0 and 1, and level 0 lights none.
        c.Fill(i < level ? kIvory : kNight.Alpha(0.4)).Stroke(0.8, kNight.Alpha(0.5));
    }
}

// A dot with three arcs above it, lit from the inside out up to `level`.
void Wifi(Canvas& c, const Wanted& wanted) {
    const int level = static_cast<int>(wanted.Number("level", 3));
    const double x = c.w / 2, y = c.h * 0.84, step = c.h * 0.24;
    const auto tone = [&](int i) { return i <= level ? kIvory : kNight.Alpha(0.4); };
    // The dot shares the tone of the first arc, so level 1 lights both and level 0 leaves the
    // whole sign dim.
    c.New().Circle(x, y, c.h * 0.09).Fill(tone(1));
    for (int i = 1; i <= 3; ++i) {
        // The path is emptied before each arc, because cairo_arc would otherwise join its start to
        // the last point by a straight line.
        c.New();
        // The angles are about -135 and -45 degrees. As y grows downwards, this is the quarter
        // above the dot. The largest radius is 0.72 of the height, which from y = 0.84 leaves the
        // arc's middle line at 0.12.
        cairo_arc(c.cr, x, y, step * i, -2.36, -0.785);
        c.Stroke(c.h * 0.11, tone(i));
    }
}

// A round badge with words or a sign. Half the width serves as both x and y of the middle, so the
// picture should be square.
void Badgelet(Canvas& c, const Wanted& wanted) {
    const Color color = wanted.Tint("tint", kBlue);
    const double r = c.w / 2;
    c.New().Circle(r, r, r - 2).Fill(Paint::Down(0, c.h, {Lighter(color, 0.25), color})).Stroke(1.8, kIvory);
    // Words win over a sign: if both are given, the sign isn't looked up at all.
    if (wanted.Is("words")) {
        c.New().Words(wanted.Text("words"), r, r, c.w * 0.42, c.w * 0.72, Face::kExtraBold).Fill(kIvory);
    } else {
        Glyph(c, wanted.Text("sign"), r, r, c.w * 0.66, kIvory);
    }
}

// A round flag, for a square picture like Badgelet. The land "id" gets red over white; any other
// value gets the striped flag.
void Flag(Canvas& c, const Wanted& wanted) {
    const double r = c.w / 2;
    c.New().Circle(r, r, r - 2);
    c.Inside([&] {
        c.New().Rect(0, 0, c.w, c.h).Fill(kWhite);
        if (wanted.Text("land") == "id") {
            c.New().Rect(0, 0, c.w, r).Fill(Color::Hex(0xD63A33));
            // This leaves just the drawing inside the circle. The rim at the end is still drawn
            // for this flag.
            return;
        }
        // Seven stripes fill the height, and the white ground already stands for the odd ones, so
        // only 0, 2, 4 and 6 are painted red. The blue field after them is 4 stripes high and must
        // cover their left half.
        for (int i = 0; i < 7; i += 2) c.New().Rect(0, i * c.h / 7, c.w, c.h / 7).Fill(Color::Hex(0xC43A3A));
        c.New().Rect(0, 0, r, c.h * 4 / 7).Fill(Color::Hex(0x2C4A86));
        // Four stars in two columns and two rows: i % 2 picks the column and the whole-number i /
        // 2 the row. Star 3 stands at x = 0.78 * r and y = 0.39 * c.h.
        for (int i = 0; i < 4; ++i)
            c.New().Star(r * (0.42 + 0.36 * (i % 2)), c.h * (0.2 + 0.19 * (i / 2)), 5, 3.4, 1.5).Fill(kWhite);
    });
    // The circle is built anew and its line drawn outside of Inside, so the full width of the rim
    // shows and hides the cut edge of the flag.
    c.New().Circle(r, r, r - 2).Stroke(2.4, kSand);
}

}  // namespace

// Draws the sign called `name` with its middle at x, y, where `size` is the length that the
// 48-unit field takes on the canvas. Names are matched without regard to upper and lower case, as
// the keys of kSigns are all lower case.
void Glyph(Canvas& c, std::string_view name, double x, double y, double size, const Paint& paint) {
    std::string key(name);
    for (char& letter : key) letter = static_cast<char>(std::tolower(letter));
    const auto sign = kSigns.find(key);
    // An unknown name has to be refused before the group is opened, or the exception would leave
    // the canvas inside an unfinished group.
    if (sign == kSigns.end()) throw Undrawn();
    // The sign is built on a layer of its own. Without it the cuts would erase the button
    // underneath, and a translucent paint would grow denser where shapes overlap.
    cairo_push_group_with_content(c.cr, CAIRO_CONTENT_ALPHA);
    // The scale turns field units into canvas units: a size of 96 draws everything at twice the
    // numbers in the table.
    c.At(x, y, size / 48, 0, [&] {
        std::istringstream groups(sign->second);
        for (std::string group; std::getline(groups, group, ';');) DrawGroup(c, std::istringstream(group));
    });
    cairo_pattern_t* shape = cairo_pop_group(c.cr);
    // The paint is set after the group is closed, so its gradients run in the caller's coordinates
    // and not in those of the 48-unit field.
    cairo_set_source(c.cr, paint.Get());
    cairo_mask(c.cr, shape);
    // cairo_pop_group hands over ownership of the pattern, so it must be released here.
    cairo_pattern_destroy(shape);
    // Drops the path, which closing a group doesn't clear, so that it can't run into what the
    // caller draws next.
    c.New();
}

// The keys are the painter names that a picture asks for. Glyph isn't among them, as it is a
// helper that painters call directly.
Painters IconPainters() {
    return {{"disc", Disc}, {"sign", Sign}, {"bars", Bars}, {"wifi", Wifi}, {"badgelet", Badgelet}, {"flag", Flag}};
}
