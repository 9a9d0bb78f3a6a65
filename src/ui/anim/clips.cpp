#include "ui/anim/clips.h"

#include "engine/input/input.h"
#include "engine/motion/clip_player.h"

namespace {

using Events = std::vector<Clip::Event>;

// Returns a curve that eases from each key to the next.
Curve Through(std::vector<Curve::Key> keys) { return {std::move(keys)}; }

// A strip that slides in from above, or leaves upwards.
Clip Strip(float height, bool enters) {
    constexpr float kSeconds = 0.35f;
    const float from = enters ? height : 0, to = enters ? 0 : height;
    return {kSeconds,
            false,
            {{"y", Through({{0, from}, {kSeconds, to}})},
             {"alpha", Through({{0, enters ? 0.f : 1.f}, {kSeconds, enters ? 1.f : 0.f}})}},
            {{kSeconds, enters ? "OnStartPause" : "OnFinish"}}};
}

// A flying coin that turns and swells on its way.
Clip Coin(float turn, float swell) {
    return {1,
            false,
            {{"angle", Through({{0, 0}, {1, turn}})},
             {"scale", Through({{0, 0.6f}, {0.3f, swell}, {1, 0.8f}})},
             {"alpha", Through({{0, 1}, {0.85f, 1}, {1, 0}})}},
            {}};
}

// Turns a card about its middle. Its face can change while only the edge is visible.
Clip Flip(float seconds, Events events = {}) {
    return {seconds, false, {{"scaleX", Through({{0, 1}, {seconds / 2, 0}, {seconds, 1}})}}, std::move(events)};
}

// Looks like something that falls onto the table: it starts enlarged and shrinks to its size.
Clip Stamp(float from, float seconds = 0.3f) {
    return {seconds,
            false,
            {{"scale", Through({{0, from}, {seconds * 0.7f, 0.94f}, {seconds, 1}})},
             {"alpha", Through({{0, 0}, {seconds / 2, 1}})}},
            {}};
}

// Pops up, stays long enough to be read, and fades out.
Clip Banner(float seconds) {
    return {seconds,
            false,
            {{"scale", Through({{0, 0.5f}, {0.2f, 1.08f}, {0.3f, 1}})},
             {"alpha", Through({{0, 0}, {0.15f, 1}, {seconds - 0.3f, 1}, {seconds, 0}})}},
            {}};
}

// Crosses the screen from left to right, with a stop in the middle.
Clip Passing(float seconds) {
    return {seconds, false, {{"x", Through({{0, -1300}, {0.35f, 0}, {seconds - 0.35f, 0}, {seconds, 1300}})}}, {}};
}

Clip Shake(const char* track, float by, float seconds) {
    std::vector<Curve::Key> keys{{0, 0}};
    constexpr int kTurns = 8;
    for (int i = 1; i < kTurns; ++i) keys.push_back({seconds * i / kTurns, (i % 2 ? by : -by) * (kTurns - i) / kTurns});
    keys.push_back({seconds, 0});
    return {seconds, false, {{track, Through(std::move(keys))}}, {}};
}

Clip Bounce(float high, Events events) {
    return {0.5f,
            false,
            {{"y", Through({{0, 0}, {0.15f, high}, {0.3f, 0}, {0.4f, high / 4}, {0.5f, 0}})}},
            std::move(events)};
}

}  // namespace

void DefineClips() {
    const auto define = [](std::initializer_list<const char*> names, const Clip& clip) {
        for (const char* name : names) ClipPlayer::Define(name, clip);
    };
    define({"EnablePopup"},
           {0.2f,
            false,
            {{"scale", Through({{0, 0.7f}, {0.13f, 1.05f}, {0.2f, 1}})}, {"alpha", Through({{0, 0}, {0.13f, 1}})}},
            {{0.2f, "AfterAnimation"}}});
    define({"EnableScrollMessage"}, Strip(120, true));
    define({"Line1NormalEnableScrollMessage"}, Strip(80, true));
    define({"Line2NormalEnableScrollMessage"}, Strip(110, true));
    define({"DisEnableScrollMessage"}, Strip(120, false));
    define({"Line1NormalDisEnableScrollMessage"}, Strip(80, false));
    define({"Line2NormalDisEnableScrollMessage"}, Strip(110, false));

    define({"GoldGetMotion1"}, Coin(360, 1.2f));
    define({"GoldGetMotion2"}, Coin(-360, 1.2f));
    define({"GoldGetMotion3"}, Coin(720, 1.05f));
    define({"GoldGetMotion4"}, Coin(-180, 1.4f));

    define({"cardOpen", "cardOpen_03", "scaleCardOpen_03", "cardOpenPadOn"}, Flip(0.24f, {{0.12f, "CardSpriteOpen"}}));
    define({"CenterCardOpen"}, Flip(0.24f, {{0.12f, "CardSpriteOpen"}, {0.24f, "CheckPenalty"}}));
    define({"CenterCardReverse"}, Flip(0.2f));
    define({"myShare", "myShare2"}, Shake("angle", 5, 0.2f));
    Clip shuffle = Shake("x", 14, 0.8f);
    shuffle.loop = true;
    define({"Card_Suffle"}, shuffle);

    define({"Round"}, Stamp(1.6f, 0.4f));
    define({"Round1", "Round2"}, Banner(1.6f));
    define({"DMRound1", "DMRound2", "DMRound1_03", "DMRound2_03"}, Passing(2));
    define({"P0SetOK", "SpecialJokbo", "SpecialJokboDown", "Jackpotmini", "PanaltyEffect"}, Stamp(1.6f));
    define({"Allkill", "MyAllkill", "AllkillMult", "MyAllkillMult", "MaubinhSize"}, Stamp(2.2f));
    define({"EarthQuake", "EarthQuake1"}, Shake("y", 12, 0.4f));

    define({"ViewCnt"}, Bounce(20, {{0, "HandSprite"}, {0.3f, "StartCardShake"}}));
    define({"ShakeButton"}, Shake("angle", 8, 0.5f));
    define({"DiceAni", "DiceAni2", "DiceAni3"}, Bounce(16, {{0.5f, "AniEnd"}}));
}
