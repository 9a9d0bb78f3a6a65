// The parts that screens are built of, such as windows, buttons and fields.
#include "painters.h"

namespace {

using namespace Tone;

// Paints the building parts of screens: plates, title bands, rows, fields, buttons, bars, balloons
// and tabs. Every painter scales to the canvas size and takes its options from Wanted, where
// endings such as _ON, _OVER and _DOWN choose the state. Buttons share one path: SkinOf picks the
// colours, ButtonFace draws the body, and Sunk tells how far a pressed face has moved, so that
// whatever is drawn on top can follow. ButtonFace has to run before the sign or words of a button,
// because it covers the ground beneath them. KitPainters ties the painters to their names.
constexpr Color kFaint = Color::Hex(0xE4D8B8), kPaper = Color::Hex(0xFFFDF7);

// The window's ground, with a faint second line inside its border. That line lies 6.5 units
// further in and its corners are 6 tighter, so the two run nearly parallel.
void Plate(Canvas& c, const Wanted&) {
    c.New().Round(1, 1, c.w - 2, c.h - 2, 27);
    c.Fill(Paint::Down(0, c.h, {Color::Hex(0xFFFBF1), Color::Hex(0xF6EDD7)})).Stroke(2, kSand);
    c.New().Round(7.5, 7.5, c.w - 15, c.h - 15, 21).Stroke(1.2, kFaint);
}

// A see-through plate. `alpha` changes the fill alone; the thin edge keeps its own faintness.
void DarkPlate(Canvas& c, const Wanted& wanted) {
    const double radius = wanted.Number("radius", 22);
    c.New().Round(1, 1, c.w - 2, c.h - 2, radius);
    c.Fill(wanted.Tint("tint", kNight).Alpha(wanted.Number("alpha", 0.62))).Stroke(1.5, kIvory.Alpha(0.16));
}

// The band for a window's title. Its upper corners are as round as those of the window's plate.
void TitleBand(Canvas& c, const Wanted&) {
    // The shape starts at y = 1 and is c.h - 1 high, so it ends flush with the lower edge of the
    // picture.
    c.New().RoundTop(1, 1, c.w - 2, c.h - 1, 27).Fill(Paint::Down(0, c.h, {kLightFelt, kFelt}));
    // The light line is made taller than the picture so that its bottom falls outside and only the
    // top and sides show. Its radius is 1.5 less than the band's because it lies 1.5 further in.
    c.New().RoundTop(2.5, 2.5, c.w - 5, c.h + 8, 25.5).Stroke(1.5, kWhite.Alpha(0.18));
    // The gradient covers just these 4 units; over the whole height the strip would show only its
    // last tone.
    c.New().Rect(1, c.h - 4, c.w - 2, 4).Fill(Paint::Down(c.h - 4, c.h, {kLightGold, kDarkGold}));
}

// The four suits, for the band of a window without a title.
void Suits(Canvas& c, const Wanted&) {
    for (int i = 0; i < 4; ++i) {
        // The suits stand 1.5 heights apart around the middle, at -2.25, -0.75, 0.75 and 2.25
        // times c.h. Spacing follows the height, so a wider band doesn't pull them apart.
        const double x = c.w / 2 + (i - 1.5) * c.h * 1.5;
        // A dark copy 1.5 units lower goes first and serves as the shadow of the gold one.
        Suit(c.New(), "SHCD"[i], x, c.h / 2 + 1.5, c.h * 0.72).Fill(kNight.Alpha(0.5));
        Suit(c.New(), "SHCD"[i], x, c.h / 2, c.h * 0.72).Fill(Paint::Down(0, c.h, {kLightGold, kGold}));
    }
}

// A row can be marked by the ending of its name or by `on`. A marked row ignores its tint.
void Row(Canvas& c, const Wanted& wanted) {
    const bool on = wanted.Ends("_ON") || wanted.Is("on");
    c.New().Round(1.2, 1.2, c.w - 2.4, c.h - 2.4, 15);
    c.Fill(on ? Color::Hex(0xFFF1C4) : wanted.Tint("tint", kPaper))
        .Stroke(on ? 2.4 : 1.4, on ? Color::Hex(0xE9AE27) : kFaint);
}

void Input(Canvas& c, const Wanted&) {
    // The border is drawn last, over the fill and the hollow shading.
    c.New().Round(1.2, 1.2, c.w - 2.4, c.h - 2.4, 15).Fill(kWhite).Hollow(5, 2.5, kInk.Alpha(0.22)).Stroke(1.8, kSand);
}

// The colours of a button: a face on a darker edge that shows below it. A pressed face sinks onto the edge.
struct Skin {
    Color light, face, deep, edge;
};
// Gives the colours for the wanted skin and state. A skin name that isn't in the table makes at()
// throw, except when the button is off, since the name is then not looked up.
Skin SkinOf(const Wanted& wanted) {
    static const std::map<std::string, Skin, std::less<>> skins{
        {"gold", {Color::Hex(0xFFE291), kGold, Color::Hex(0xF7B51C), Color::Hex(0xB97A0A)}},
        {"ivory", {Color::Hex(0xFFFFFB), Color::Hex(0xFAF3E1), Color::Hex(0xEDE1C4), Color::Hex(0xB9A77B)}},
        {"green", {Color::Hex(0x4DB685), Color::Hex(0x2F9163), Color::Hex(0x23794F), Color::Hex(0x114A30)}},
        {"red", {Color::Hex(0xE5705D), Color::Hex(0xC8402F), Color::Hex(0xAC3021), Color::Hex(0x701A10)}},
        {"blue", {Color::Hex(0x6FB2E0), Color::Hex(0x2F78B5), Color::Hex(0x23629A), Color::Hex(0x113655)}},
        {"rose", {Color::Hex(0xFFD9D0), Color::Hex(0xF9B0A2), Color::Hex(0xEE9585), Color::Hex(0x9C3B2C)}},
        {"sky", {Color::Hex(0xDDF0FF), Color::Hex(0xA9D3F5), Color::Hex(0x8ABCE6), Color::Hex(0x2F6796)}},
        {"dark", {Color::Hex(0x2C6B50), Color::Hex(0x1B5139), Color::Hex(0x143F2C), Color::Hex(0x072016)}},
        {"dull", {Color::Hex(0x5E6A63), Color::Hex(0x4E5A53), Color::Hex(0x444F49), Color::Hex(0x2E3632)}},
        {"off", {Color::Hex(0xDCD6C8), Color::Hex(0xD0C9BA), Color::Hex(0xC6BEAE), Color::Hex(0x9D9686)}}};
    const std::string name = wanted.Text("skin", "ivory");
    // Word buttons count as pale whatever their skin, because WordButton writes its words in one
    // greyish brown when off, which needs the light "off" skin below it.
    const bool pale = name == "gold" || name == "ivory" || wanted.painter == "wordbutton";
    Skin skin = skins.at(!wanted.Off() ? name : pale ? "off" : "dull");  // "dull" is dark enough for light letters
    // Each tone moves one step up: the old face becomes the deep tone. The new Skin is complete
    // before it is assigned, so all reads here see the old colours.
    if (wanted.Ends("_OVER")) skin = {Lighter(skin.light, 0.3), Lighter(skin.face, 0.14), skin.face, skin.edge};
    // Pressed, the gradient turns round: the deep tone lies at the top and the lighter face tone
    // at the bottom.
    if (wanted.Ends("_DOWN")) skin = {skin.deep, skin.deep, skin.face, skin.edge};
    return skin;
}

}  // namespace

// How far a pressed face moves down. It stands outside the unnamed namespace, like ButtonFace,
// because painters in other files use it to move their signs and words along.
double Sunk(const Wanted& wanted) { return wanted.Ends("_DOWN") ? 3 : 0; }

// Draws the edge first and the face over it. The edge ends at y = c.h - 4. The face ends at c.h -
// 9, or at c.h - 6 when pressed, so the visible edge shrinks from 5 units to 2, and the rest of
// the height is left for the shadow.
void ButtonFace(Canvas& c, const Wanted& wanted) {
    const Skin skin = SkinOf(wanted);
    const double radius = wanted.Number("radius", 20), x = 2, width = c.w - 4, height = c.h - 10;
    const double sunk = Sunk(wanted);
    c.New().Round(x, 5, width, height + 1, radius).Shadow(4, 2, kNight.Alpha(0.38)).Fill(skin.edge);
    c.New()
        .Round(x, 1 + sunk, width, height, radius)
        .Fill(Paint::Down(0, c.h, {skin.light, skin.face, skin.face, skin.deep}));  // one colour where it is stretched
    c.Stroke(1.4, skin.edge.Alpha(0.75));
    c.New().Round(x + 2, 3 + sunk, width - 4, height - 4, radius - 2);
    if (wanted.Is("rim")) {
        c.Stroke(3, wanted.Tint("rim", kGold));
    } else {
        c.Stroke(1.5, Paint::Down(3, height, {kWhite.Alpha(wanted.Ends("_DOWN") ? 0.15 : 0.7), kWhite.Alpha(0)}));
    }
}

namespace {

void Close(Canvas& c, const Wanted& wanted) {
    ButtonFace(c, wanted);
    // The cross uses the same middle as the sign in Disc, c.h / 2 - 4 plus Sunk, and so stays
    // centred on the face.
    Glyph(c, "cross", c.w / 2, c.h / 2 - 4 + Sunk(wanted), c.w * 0.6, wanted.Off() ? kGrey : kInk);
}

// A box that is empty unless the name ends in _ON, when it turns green with a check.
void Toggle(Canvas& c, const Wanted& wanted) {
    c.New().Round(2, 2, c.w - 4, c.h - 4, 12);
    if (!wanted.Ends("_ON")) {
        c.Fill(kWhite).Hollow(4, 2, kInk.Alpha(0.25)).Stroke(2.2, kSand);
        return;
    }
    c.Fill(Paint::Down(0, c.h, {Color::Hex(0x3FA877), Color::Hex(0x267F54)})).Stroke(2.2, Color::Hex(0x1B6240));
    Glyph(c, "check", c.w / 2, c.h / 2, c.w * 0.8, kIvory);
}

// Half the width is used for x, y and radius, so the picture should be square. The radius stops 2
// units short to leave room for the border.
void Radio(Canvas& c, const Wanted& wanted) {
    const double x = c.w / 2;
    c.New().Circle(x, x, x - 2).Fill(kWhite).Hollow(4, 2, kInk.Alpha(0.25));
    c.Stroke(2.2, wanted.Ends("_ON") ? Color::Hex(0x1B6240) : kSand);
    if (wanted.Ends("_ON")) c.New().Circle(x, x, x * 0.52).Fill(Paint::Down(0, c.h, {kGreen, Color::Hex(0x267F54)}));
}

// The groove in which BarFill lies. It starts 1 unit from the side and BarFill 2.5, so at equal
// size the groove's border stays in sight.
void BarBack(Canvas& c, const Wanted&) {
    c.New().Round(1, 1, c.w - 2, c.h - 2, c.h).Fill(Color::Hex(0x0D3B29).Alpha(0.3)).Hollow(3, 2, kNight.Alpha(0.35));
    c.Stroke(1.4, kIvory.Alpha(0.35));
}

void BarFill(Canvas& c, const Wanted& wanted) {
    const Color color = wanted.Tint("tint", kGreen);
    c.New().Round(2.5, 2.5, c.w - 5, c.h - 5, c.h);
    c.Fill(Paint::Down(0, c.h, {Lighter(color, 0.45), color, Darker(color, 0.18)}));
    // A narrow gloss along the top, which must come after the fill to be seen.
    c.New().Round(6, 5, c.w - 12, c.h * 0.22, c.h).Fill(kWhite.Alpha(0.4));
}

void ScrollPart(Canvas& c, const Wanted& wanted) {
    c.New().Round(1, 1, c.w - 2, c.h - 2, c.w).Fill(wanted.Tint("tint", kInk).Alpha(wanted.Number("alpha", 1)));
}

void Wall(Canvas& c, const Wanted&) { c.New().Rect(0, 0, c.w, c.h).Fill(kWhite); }

// The shadow under a window. The picture reaches 48 units beyond the window on each side.
void SoftShadow(Canvas& c, const Wanted&) {
    // The shape stays 24 units from the left and right sides, 20 from the top and 28 from the
    // bottom, which gives the blur of 22 room to fade out inside the picture.
    c.New().Round(24, 20, c.w - 48, c.h - 48, 26).Shadow(22, 6, kNight.Alpha(0.75));
}

void Badge(Canvas& c, const Wanted&) {
    // The shape ends at y = c.h - 5, so the shadow has space below it.
    c.New().Round(3, 2, c.w - 6, c.h - 7, c.h).Shadow(3, 2);
    c.Fill(Paint::Down(0, c.h, {Color::Hex(0xE4614E), kRed})).Stroke(2.2, kIvory);
}

// The loading circle. Its own plate makes it visible over bright windows, too.
void Spinner(Canvas& c, const Wanted&) {
    constexpr int kDots = 10;
    c.New().Circle(c.w / 2, c.h / 2, c.w / 2).Fill(kNight.Alpha(0.6));
    for (int i = 0; i < kDots; ++i)
        c.At(c.w / 2, c.h / 2, 1, i * 360. / kDots, [&] {
            // Dots grow and brighten with i: the first has radius 0.04 * c.h and alpha 0.12, the
            // last 0.085 * c.h and about 0.91. This gives the ring a head and a tail. The factor
            // comes before i, because i / kDots alone would be a whole-number division and give 0.
            c.New().Circle(0, -c.h * 0.38, c.h * (0.04 + 0.05 * i / kDots)).Fill(kGold.Alpha(0.12 + 0.88 * i / kDots));
        });
}

void Balloon(Canvas& c, const Wanted& wanted) {
    c.New().Round(3, 3, c.w - 6, c.h - 6, 18).Shadow(3, 1, kNight.Alpha(0.4)).Fill(wanted.Tint("tint", kPaper));
    c.Stroke(1.6, kSand);
}

// The tail of a speech balloon. It covers the balloon's border where the two meet.
void BalloonTail(Canvas& c, const Wanted&) {
    c.New().Poly({{3, 0}, {c.w - 3, 0}, {c.w / 2 - 3, c.h - 3}}).Fill(kPaper);
    c.New();
    // The border is drawn as an open line down one side and up the other. The closed triangle used
    // for the fill would also put a line across the top, where the tail joins the balloon.
    cairo_move_to(c.cr, 3, 1.5), cairo_line_to(c.cr, c.w / 2 - 3, c.h - 3), cairo_line_to(c.cr, c.w - 3, 1.5);
    c.Stroke(1.6, kSand);
}

// A tab of a window, open or not.
void Tab(Canvas& c, const Wanted& wanted) {
    // A tab under the pointer looks the same as an open one.
    const bool on = wanted.Is("on") || wanted.Ends("_ON") || wanted.Ends("_OVER");
    c.New().Round(1.5, 1.5, c.w - 3, c.h - 3, 18);
    if (on) {
        c.Fill(Paint::Down(0, c.h, {Color::Hex(0xFFE58A), Color::Hex(0xFFCB43)})).Stroke(2.4, Color::Hex(0xC98A12));
    } else {
        c.Fill(Paint::Down(0, c.h, {Color::Hex(0x1B5139), Color::Hex(0x12402B)})).Stroke(1.6, kNight.Alpha(0.5));
    }
}

// A dark strip, for example behind the ticker.
void Strip(Canvas& c, const Wanted& wanted) {
    // `gold` needs only to be present; it changes the border and nothing else.
    const Color edge = wanted.Is("gold") ? kGold : kIvory.Alpha(0.35);
    c.New().Round(2, 2, c.w - 4, c.h - 6, 24).Shadow(4, 2);
    c.Fill(Paint::Down(0, c.h, {Color::Hex(0x1B5139), kDarkFelt})).Stroke(2.4, edge);
}

}  // namespace

// "button" is ButtonFace itself, so the bare button and the ground under Close, Disc and
// WordButton always match.
Painters KitPainters() {
    return {{"plate", Plate},
            {"darkplate", DarkPlate},
            {"titleband", TitleBand},
            {"suits", Suits},
            {"row", Row},
            {"input", Input},
            {"button", ButtonFace},
            {"close", Close},
            {"toggle", Toggle},
            {"radio", Radio},
            {"barback", BarBack},
            {"barfill", BarFill},
            {"scroll", ScrollPart},
            {"wall", Wall},
            {"softshadow", SoftShadow},
            {"badge", Badge},
            {"spinner", Spinner},
            {"balloon", Balloon},
            {"balloontail", BalloonTail},
            {"strip", Strip},
            {"tab", Tab}};
}
