/*
 * Runs animation routines on the stage and compares their visible values, frame by frame, with a
 * timeline written as text. The tables hold the effects: make builds the routine, seen reads a
 * value, and timeline gives both the expected words and the number of frames to run. Both
 * EffectTest bodies use each entry, once to its end and once cut off halfway by hiding the host.
 * The LibraryTest cases cover what a timeline cannot show, such as effects started by a view,
 * destroyed targets and anchors.
 */
#include "anim_stage.h"
#include "engine/motion/clip_player.h"
#include "ui/anim/cc.h"
#include "ui/view.h"

namespace {

using namespace look;
using Ruvo = RuvoCoroutines;

// An effect, and what it shows right after the start and after each frame; "!" marks the end call.
struct Effect {
    const char* name;
    // Called inside the test with that test's stage, so an entry may also prepare objects here
    // before its routine starts.
    std::function<Routine(AnimStage&)> make;
    Look seen;
    std::string timeline;
};

// GoogleTest prints a parameter through this operator; without it a failure would show the raw
// bytes of the struct.
std::ostream& operator<<(std::ostream& out, const Effect& effect) { return out << effect.name; }

class EffectTest : public AnimStage, public testing::WithParamInterface<Effect> {
protected:
    // Marks a frame with one "!" for each end call made during it. The first word gets no mark, so
    // a call made already by Start would not show here.
    std::string Play(int frames) {
        std::string seen = GetParam().seen(*this);
        for (int before = calls; frames-- > 0; before = calls) {
            Frame();
            seen += " " + GetParam().seen(*this) + std::string(calls - before, '!');
        }
        return seen;
    }
    // Words are separated by single spaces and the first one precedes the first frame, so the
    // spaces count the frames. "0.9 0.9!" is one frame. A double space in a timeline would add a
    // frame.
    int Length() const { return static_cast<int>(std::count(Wanted().begin(), Wanted().end(), ' ')); }
    const std::string& Wanted() const { return GetParam().timeline; }
};

TEST_P(EffectTest, ShowsItsValuesFrameByFrame) {
    host->Start(GetParam().make(*this));
    EXPECT_EQ(Play(Length()), Wanted());
    const int called = calls;
    // Three frames more, to catch an end call that is made twice.
    Frames(3);
    EXPECT_EQ(calls, called);
}

TEST_P(EffectTest, StopsWithoutACallWhenItsHostIsHidden) {
    host->Start(GetParam().make(*this));
    // Half the timeline is enough to be in the middle of most effects: "0.9 0.25 0.5 0.75 1 1!"
    // has five frames and is cut after two, at 0.5.
    const int half = Length() / 2;
    const std::string seen = Play(half);
    EXPECT_EQ(seen, Wanted().substr(0, seen.size()));
    const int called = calls;
    host->object->SetActive(false);
    const std::string rests = GetParam().seen(*this);
    // Showing the host again must not revive the routine: value and call count stay as they were
    // when it was hidden.
    host->object->SetActive(true);
    Frames(Length() + 3);
    EXPECT_EQ(GetParam().seen(*this), rests);
    EXPECT_EQ(calls, called);
}

// With frames of 0.25 s, a fade of one second moves by 0.25 a frame and makes its end call one
// frame after the last value. The 0.9 in front is the sprite's alpha before the routine has
// touched it. Fades from the current alpha take their first step at once instead: 0.9 to 0.1 in
// one second is 0.2 a step, so the first word is 0.7. A time of 0.4 s gives 0.625 and then 1.25,
// which the plain fade caps at 1 and the pulse does not.
const Effect kFades[] = {
    {"fade in", [](auto& s) { return Ruvo::AlphaChange(s.sprite, true, 1, s.End()); }, Alpha, "0.9 0.25 0.5 0.75 1 1!"},
    {"fade out", [](auto& s) { return Ruvo::AlphaChange(s.sprite, false, 1); }, Alpha, "0.9 0.75 0.5 0.25 0 0"},
    {"fade capped at full alpha", [](auto& s) { return Ruvo::AlphaChange(s.sprite, true, 0.4f, s.End()); }, Alpha,
     "0.9 0.625 1 1!"},
    {"fade down to half", [](auto& s) { return Ruvo::AlphaChange(s.sprite, 0.5f, 1, false, 0.5f, s.End()); }, Alpha,
     "0.9 0.75 0.5 0.5!"},
    {"fade without time", [](auto& s) { return Ruvo::AlphaChange(s.sprite, true, 0, s.End()); }, Alpha, "0.9 0.9!"},
    {"fade of a panel", [](auto& s) { return Ruvo::AlphaChange(s.panel, true, 0.5f, s.End()); },
     Seen([](auto& s) -> double { return s.panel->Alpha(); }), "0.9 0.5 1 1!"},
    {"fade from the current alpha", [](auto& s) { return Ruvo::AlphaChange(s.sprite, 0.1f, 1.f); }, Alpha,
     "0.7 0.5 0.3 0.1 0.1"},
    {"fade from the current alpha without time", [](auto& s) { return Ruvo::AlphaChange(s.sprite, 0.1f, 0.f); }, Alpha,
     "0.1 0.1"},
    {"fade to nearly the current alpha", [](auto& s) { return Ruvo::AlphaChange(s.sprite, 0.905f, 1.f); }, Alpha,
     "0.905 0.905"},
    {"delayed fade", [](auto& s) { return Ruvo::StartDealyAlphaChange(s.sprite, 0, 1, true, 0.5f, 0.5f, s.End()); },
     Alpha, "0.9 0.9 0.9 0.5 1 1!"},
    {"fade out, wait and fade in", [](auto& s) { return Ruvo::AlphaDealyChange(s.sprite, false, 0.5f, 0.25f); }, Alpha,
     "0.9 0.5 0 0 0.5 1 1"},
    {"fade that hides the money",
     [](auto& s) {
         // After the fade and the wait of one frame, three things change together: alpha goes back
         // to 1, x becomes 7 and the object is off.
         return Ruvo::AlphaChange1(s.sprite, false, 0.5f, s.label, s.sprite, {7, 0}, 0.25f);
     },
     [](AnimStage& s) { return Alpha(s) + "@" + X(s) + Shown(s); }, "0.9@0on 0.5@0on 0@0on 1@7off"},
    {"blink", [](auto& s) { return Ruvo::AlphaOnOffLoop(s.sprite, 0.5f, 0.4f, true, false, 2); }, Alpha,
     "0.9 0.5 1 0.375 0 0.5 1 0.375 0 0"},
    {"blink zero times", [](auto& s) { return Ruvo::AlphaOnOffLoop(s.sprite, 0.5f, 0.5f, true, false, 0); }, Alpha,
     "0.9 0.9"},
    {"pulse", [](auto& s) { return Ruvo::AlphaMinOnOffLoop(s.sprite, 0.5f, 0.5f, 1, false, true, 0); }, Alpha,
     "0.9 0.875 0.75 0.625 0.5 0.75 1 0.875"},
    {"pulse past its end", [](auto& s) { return Ruvo::AlphaMinOnOffLoop(s.sprite, 0, 0.4f, 0.5f, true, false, 1); },
     Alpha, "0.9 0.625 1.25 0.5 0 0"},
    {"pulse without time", [](auto& s) { return Ruvo::AlphaMinOnOffLoop(s.sprite, 0.5f, 0, 0, true, true, 0); }, Alpha,
     "0.9 1 1 1"},
    {"colour there and back",
     [](auto& s) {
         // The six numbers are pairs for red, green and blue, and the three flags choose which
         // channels move. Only green does, from 51/255 = 0.2 up to 1 in two frames and back in
         // four; red and blue stay at the first number of their pair.
         return Ruvo::ColorRGBChangeLoop(s.label, 255, 0, 51, 255, 0, 255, false, true, false, 0.5f, 1, false, 1);
     },
     [](AnimStage& s) {
         const Color c = s.label->Tint();
         return Short(c.r) + "/" + Short(c.g) + "/" + Short(c.b) + "/" + Short(c.a);
     },
     "1/1/1/0.9 1/0.6/0/1 1/1/0/1 1/0.8/0/1 1/0.6/0/1 1/0.4/0/1 1/0.2/0/1 1/0.2/0/1"},
    {"colour there, twice",
     [](auto& s) {
         // There is no way back here: green climbs in two frames, 0.6 and 1, and then starts again
         // from 0.2, so the 9 has no effect on the values.
         return Ruvo::ColorRGBChangeLoop(s.sprite, 0, 0, 51, 255, 0, 0, true, true, true, 0.5f, 9, false, 2);
     },
     Green, "1 0.6 1 0.6 1 1"},
    {"colour there and back, then white",
     [](auto& s) {
         // Green comes back down to 0.2 and is then set to 1, so the sprite does not keep the
         // colour it started the loop with.
         return Ruvo::ColorRGBChangeLoop(s.sprite, 0, 0, 51, 255, 0, 0, true, true, true, 0.5f, 0.5f, true, false, 1);
     },
     Green, "1 0.6 1 0.6 0.2 1"},
    {"two colours",
     [](auto& s) {
         // The second colour comes first, for 0.5 s or two frames, and the first colour then
         // stays.
         return Ruvo::ColorRGBBlinkLoop(s.label, {0, 0.1f, 0, 0.5f}, {0, 0.7f, 0, 1}, 0.5f, 0.25f, false, 1);
     },
     Seen([](auto& s) -> double { return s.label->Tint().g; }), "1 0.7 0.7 0.1 0.1"},
};

// In AniSprite the time is that of one picture: 0.5 s is two frames, though the first picture gets
// just one. So 9 to 11 shows as 9, 10, 10, 11, 11. Without time the picture advances in each frame
// and the first one is passed over. A count of zero still plays once. In the entry with a longer
// picture, 3 stays for 0.75 s, three frames, while the others take one.
const Effect kFrames[] = {
    {"frames", [](auto& s) { return Ruvo::AniSprite(s.sprite, "T_", 0.5f, 9, 11, s.End()); }, Frame,
     "- T_9 T_10 T_10 T_11 T_11!"},
    {"one frame", [](auto& s) { return Ruvo::AniSprite(s.sprite, "T_", 0.5f, 3, 3, s.End()); }, Frame, "- T_3!"},
    {"frames twice", [](auto& s) { return Ruvo::AniSprite(s.sprite, "", 0.5f, 0, 1, 2, s.End()); }, Frame,
     "- 0 1 1 0 0 1 1!"},
    {"frames zero times play once", [](auto& s) { return Ruvo::AniSprite(s.sprite, "", 0.5f, 0, 1, 0, s.End()); },
     Frame, "- 0 1 1!"},
    {"frames without time", [](auto& s) { return Ruvo::AniSprite(s.sprite, "", 0, 0, 3, s.End()); }, Frame,
     "- 1 2 3 3!"},
    {"frames and back to the first", [](auto& s) { return Ruvo::AniSprite(s.sprite, "", 0.5f, 0, 1, true, 0.75f); },
     Frame, "- 0 1 1 1 0 0"},
    {"frames, and the last one stays", [](auto& s) { return Ruvo::AniSprite(s.sprite, "", 0.5f, 0, 1, false, 0.75f); },
     Frame, "- 0 1 1 1 1 1"},
    {"frames, then another one", [](auto& s) { return Ruvo::AniSpriteEnd(s.sprite, "", 0.5f, 0, 1, 12); }, Frame,
     "- 0 1 12 12"},
    {"one frame stays longer", [](auto& s) { return Ruvo::AniSpriteChange(s.sprite, "", 0.25f, 1, 4, 2, 4, 0.75f); },
     Frame, "- 2 3 3 3 4 1 2 3 3 3 4 4"},
    {"effect",
     [](auto& s) { return Ruvo::EffSprite(s.sprite, "", 2, 0.25f, 3, nullptr, false, false, 0, 0, 0, true, false); },
     [](AnimStage& s) { return Frame(s) + Shown(s); }, "-on 0on 1on 2on 3on 1on 2on 3on 0off"},
    {"effect with a loop",
     [](auto& s) {
         // Off to begin with, so that the "+" shows when the effect itself switches the object on.
         s.other->SetActive(false);
         // Pictures 0 and 1 play once, then the loop from 2 to 4 runs twice. Its first picture is
         // passed over, which leaves 3, 4, 3, 4. The other object is on just during the loop.
         return Ruvo::EffSprite(s.sprite, "", 1, 0.25f, 1, s.other, true, false, 2, 4, 2, false, false);
     },
     [](AnimStage& s) { return Frame(s) + (s.other->Active() ? "+" : ""); }, "- 0 1 3+ 4+ 3+ 4+ 4 4"},
    {"fill empties", [](auto& s) { return Ruvo::SpriteFillAmount(s.sprite, false, 1, false, s.End()); }, Fill,
     "0.9 0.75 0.5 0.25 0 0!"},
    {"endless fill", [](auto& s) { return Ruvo::SpriteFillAmount(s.sprite, true, 0.5f, true, s.End()); }, Fill,
     "0.9 0.5 1 0.5 1 0.5"},
    {"fill between", [](auto& s) { return Ruvo::SpriteFillAmount(s.sprite, 0, 0.8f, true, 0.5f, false, s.End()); },
     Fill, "0.9 0.4 0.8 0.8!"},
    {"fill back ends full",
     [](auto& s) { return Ruvo::SpriteFillAmount(s.sprite, 0, 0.8f, false, 0.5f, false, s.End()); }, Fill,
     "0.9 0.4 0 0.8!"},
    {"fill without time", [](auto& s) { return Ruvo::SpriteFillAmount(s.sprite, 0, 0.8f, true, 0, true, s.End()); },
     Fill, "0.9 0.8!"},
    {"shown for a while",
     [](auto& s) {
         // The first word is still off because the routine does nothing before its first frame.
         // Then the object is on for two frames, 0.5 s.
         s.thing->SetActive(false);
         return Ruvo::SpriteActive(s.sprite, true, 0.5f);
     },
     Shown, "off on on off"},
    {"call at once", [](auto& s) { return Ruvo::DelayMethod(0, s.End()); }, Alpha, "0.9 0.9!"},
    {"call by name", [](auto& s) { return Ruvo::MethodName(0, s.End()); }, Alpha, "0.9 0.9!"},
    {"call a frame later", [](auto& s) { return Ruvo::DelayMethod(0.001f, s.End()); }, Alpha, "0.9 0.9 0.9!"},
    {"call after a clip",
     [](auto& s) {
         ClipPlayer::Define("half a second", {0.5f});
         // The word template is needed because s has a deduced type; without it the compiler would
         // read < as less-than. A player that is already there is used again.
         auto* clips = s.other->template Get<ClipPlayer>();
         (clips ? clips : s.other->template Add<ClipPlayer>())->Play("half a second");
         // The call comes in the second frame, when the clip's 0.5 s are over. Without a clip, as
         // in the next entry, it comes in the first.
         return Ruvo::DelayAniEndMethod(s.other, s.End());
     },
     Alpha, "0.9 0.9 0.9!"},
    {"call without a clip", [](auto& s) { return Ruvo::DelayAniEndMethod(s.thing, s.End()); }, Alpha, "0.9 0.9!"},
};

// ObjMove and its variants make two steps in the first frame in which the object moves.
const Effect kMoves[] = {
    {"eased move",
     [](auto& s) {
         // The distance left halves with each step: 50 and 25 in the first frame, then 12.5. It
         // would not reach zero that way, so the last step lands on the target itself.
         return Ruvo::ObjMove(s.thing, 1, {0, 0}, {100, 0}, s.End());
     },
     X, "0 75 87.5 100 100!"},
    {"even move",
     [](auto& s) {
         // 25 units a step, and two steps in the first frame give 50.
         return Ruvo::ObjMoveNormal(s.thing, 1, {0, 0}, {100, 0}, s.End());
     },
     X, "0 50 75 100 100!"},
    {"move after a delay",
     [](auto& s) {
         // The delay of 0.5 s adds two frames at the start; after them the values are those of the
         // undelayed move.
         return Ruvo::ObjMoveDelay(s.thing, 1, {0, 0}, {100, 0}, 0.5f, s.End());
     },
     X, "0 0 0 75 87.5 100 100!"},
    {"eased move without time",
     [](auto& s) {
         return Ruvo::ObjMove(s.thing, 0, {0, 0}, {100, 0}, s.End());
     },
     X, "0 100!"},
    {"even move without time",
     [](auto& s) {
         // Without time the even move leaves the object where it starts and just makes the call,
         // while the eased one above goes to the target.
         return Ruvo::ObjMoveNormal(s.thing, 0, {0, 0}, {100, 0}, s.End());
     },
     X, "0 0!"},
    {"world move",
     [](auto& s) {
         s.other->SetLocalPosition({0, 0});
         s.thing->SetParent(s.other);
         // Moving the parent after attaching puts the object at world x 10. The move must still
         // end at 100 in the world; a local move would end at 110.
         s.other->SetLocalPosition({10, 0});
         return Ruvo::ObjGlobalMoveNormal(s.thing, 0.5f, {0, 0}, {100, 0}, s.End());
     },
     Seen([](auto& s) -> double { return s.thing->Position().x; }), "10 100 100!"},
    {"eased world move",
     [](auto& s) {
         return Ruvo::ObjGlobalMove(s.thing, 1, {0, 0}, {100, 0}, s.End());
     },
     X, "0 75 87.5 100 100!"},
    {"there and back",
     [](auto& s) {
         // The way there takes two frames and the way back one, twice over. After the last way
         // back the object is put at the far end, together with the call.
         return Ruvo::PingPongMove(s.sprite, {0, 0}, {12, 0}, 0.5f, 0.25f, 2, s.End());
     },
     X, "0 6 12 0 6 12 0 12!"},
    {"there and back zero times",
     [](auto& s) {
         // With no rounds to play, that final placement is all that happens.
         return Ruvo::PingPongMove(s.sprite, {0, 0}, {12, 0}, 1, 1, 0, s.End());
     },
     X, "0 12!"},
    {"down and up again", [](auto& s) { return Ruvo::DownMove(s.panel, 8, 0.5f, true, 0.5f); },
     Seen([](auto& s) -> double { return s.panel->object->LocalPosition().y; }), "0 -4 -8 -8 -8 0"},
    {"down", [](auto& s) { return Ruvo::DownMoveEndMethod(s.sprite, 8, 0.5f, s.End()); }, Y, "0 -4 -8 -8!"},
    {"rain",
     [](auto& s) {
         // Starts switched off, so the timeline shows the effect switching it on. It falls from 8
         // to 0 in two frames and is switched off again before the call.
         s.thing->SetActive(false);
         return Ruvo::RainDownMove(s.sprite, 8, 0.5f, true, s.End());
     },
     [](AnimStage& s) { return Y(s) + Shown(s); }, "0off 4on 0on 0off!"},
    {"sway along a line",
     [](auto& s) {
         // One and a half rounds: to 10, back to 0 and to 10 again. The direction {2, 0, 5} counts
         // as a unit step along x, for neither its length nor its z changes the distance of 10.
         return Ruvo::MoveIdling(s.sprite, 1.5f, {2, 0, 5}, 9, false, 10);
     },
     X, "0 5 10 5 0 5 10 10"},
    {"bob", [](auto& s) { return Ruvo::MoveYIdling(s.sprite, 0, 5, true, 12); }, Y, "0 -3 -6 -3 0 -3"},
    {"bob zero times", [](auto& s) { return Ruvo::MoveYIdling(s.sprite, 0, 5, false, 12); }, Y, "0 0"},
    {"grow", [](auto& s) { return Ruvo::ScaleChange(s.sprite, true, 0.5f, 2, 0.75f, s.End()); }, Size,
     "1/1/1 1/1/1 1.5/1.5/1 2/2/1 2/2/1!"},
    {"shrink one axis",
     [](auto& s) { return Ruvo::ScaleChange(s.sprite, false, 0, 2, 0.5f, false, true, false, s.End()); }, Size,
     "1/1/1 1/1/1 1/0/1 1/0/1!"},
    {"grow each axis",
     [](auto& s) { return Ruvo::ScaleChange(s.sprite, true, 0, 2, 4, 6, 0.5f, true, true, true, s.End()); }, Size,
     "1/1/1 1/2/3 2/4/6 2/4/6!"},
    {"grow without time", [](auto& s) { return Ruvo::ScaleChange(s.sprite, true, 0.5f, 2, 0, s.End()); }, Size,
     "1/1/1 2/2/1!"},
    {"own seat grows less", [](auto& s) { return Ruvo::ScaleChange1(s.thing, true, 0.5f, 3, 0, 0.5f, 0.25f, s.End()); },
     Size, "1/1/1 1.5/1.5/1 1/1/1!"},
    {"pulse of a height",
     [](auto& s) { return Ruvo::ScaleYChangePingPongLoop(s.sprite, 0.5f, 0.5f, 0.25f, false, false, 1); }, Size,
     "1/1/1 1/0.5/1 1/0.75/1 1/1/1 1/1/1"},
    {"pulse of a size",
     [](auto& s) { return Ruvo::ScaleXYChangePingPongLoop(s.sprite, 1, 2, 0.5f, 0.5f, true, true, 0); }, Size,
     "1/1/1 1.5/1.5/1 2/2/1 1.5/1.5/1 1/1/1 1.5/1.5/1"},
    {"turn by an angle",
     [](auto& s) {
         // The tilt of 30 about x shows that the effect resets the other axes to 0. The turn takes
         // z from 10 down by 20 to -10, which reads as 350.
         s.thing->SetLocalAngles({30, 0, 10});
         return Ruvo::RotateZAddRotate(s.sprite, true, 20, 0.5f, s.End());
     },
     [](AnimStage& s) { return Short(s.thing->LocalAngles().x) + "/" + Z(s); }, "30/10 0/0 0/350 0/350!"},
    {"turn from an angle", [](auto& s) { return Ruvo::RotateZChange(s.sprite, false, 0, 7.5f, 0.5f, s.End()); }, Z,
     "0 356 352 352!"},
    {"turn clockwise", [](auto& s) { return Ruvo::RotateZChange(s.sprite, true, 0, -370, 0.5f, s.End()); }, Z,
     "0 5 10 10!"},
    {"spin", [](auto& s) { return Ruvo::RotateZRoop(s.sprite, 60, true); }, Z, "0 345 330 315"},
    {"spin for a time", [](auto& s) { return Ruvo::RotateZRoop(s.thing, 0.4f, 60, false, s.End()); }, Z, "0 15 30 30!"},
    {"swing", [](auto& s) { return Ruvo::RotateZIdling(s.sprite, 1, 8, false, 20); }, Z, "0 355 350 355 0 0"},
};

// Both EffectTest bodies run for each entry. The test names end in the entry's index, so an entry
// inserted in the middle renumbers those after it.
INSTANTIATE_TEST_SUITE_P(Fades, EffectTest, testing::ValuesIn(kFades));
INSTANTIATE_TEST_SUITE_P(Frames, EffectTest, testing::ValuesIn(kFrames));
INSTANTIATE_TEST_SUITE_P(Moves, EffectTest, testing::ValuesIn(kMoves));

struct LibraryTest : AnimStage {};

TEST_F(LibraryTest, FadesStartedByAnEffectGoOnWhenItsHostIsHidden) {
    auto* caller = other->Add<Component>();
    caller->Start(Ruvo::AlphaSwap(sprite, 0.5f, 1));
    std::string seen;
    for (int i = 0; i < 6; ++i) {
        Frame();
        seen += look::Alpha(*this) + " ";
        // The second fade is half done here, at 0.5, and must still reach 0. An effect that ran on
        // its caller would stop, as in EffectTest.
        if (i == 3) other->SetActive(false);
    }
    EXPECT_EQ(seen, "0.5 1 1 0.5 0 0 ");
}

// Starts its effects as the tables do.
struct Seat : View {
    FIELD(Sprite, m_sprPad);
    FIELD(Panel, m_panel);
    std::string told;

    void Build() override {
        m_sprPad = Image({}, "PAD", {10, 10});
        m_panel = Layer({});
    }
    void Tell(std::string word) { told += word; }
    void Open(std::string word) {
        // The call comes a frame after the fade has ended, so in the second frame. The move below
        // has no time and calls in the first, which is why "moved " is told before "open ".
        Start(RuvoCoroutines::AlphaChange(m_sprPad, true, 0.25f, CALL(Tell, word)));
        Start(RuvoCoroutines::AlphaChange(m_panel, 0, 0.5f, true, 0.25f));
        Start(RuvoCoroutines::ObjMove(m_sprPad, 0, {}, {5, 0}, CALL(Tell, "moved ")));
        Start(RuvoCoroutines::ScaleChange(this, true, 0, 2, 0.25f));
        Start(Wait());
    }
    Routine Wait() {
        // By the end of this wait the fade, move and growth from Open have finished, so the steps
        // below have the last word on the panel's alpha and the sprite's place.
        co_await CC::Wait(this, 0.5f);
        co_await CC::AlphaTween(m_panel, 1, 0);
        co_await CC::Move(m_sprPad, {}, {8, 0}, {"pad", 0.25f}, Curve::Smooth());
        // Awaiting a started routine holds this one back until that routine has ended.
        co_await Start(RuvoCoroutines::DelayMethod(0, CALL(Tell, "waited ")));
    }
};

TEST_F(LibraryTest, ViewRunsSeveralEffectsOnItsFieldsAtOnce) {
    auto* seat = Object::Make("seat")->Add<Seat>();
    seat->Open("open ");
    Frames(8);
    EXPECT_EQ(seat->told, "moved open waited ");
    // Open's own effects would leave the alpha at 0.5 and x at 5, so 1 and 8 prove that Wait ran
    // to its end.
    EXPECT_EQ(seat->m_panel->Alpha(), 1);
    EXPECT_EQ(seat->m_sprPad->object->Position().x, 8);
    EXPECT_EQ(seat->object->LocalScale().x, 2);
}

TEST_F(LibraryTest, FadedOutSpriteIsSwitchedOffAndOpaqueAgain) {
    host->Start(Ruvo::EffSprite(sprite, "", 0, 0.25f, 0, nullptr, false, false, 1, 3, 0, true, true));
    Frames(5);
    EXPECT_EQ(look::Alpha(*this) + look::Shown(*this), "0on");
    Frame();
    // Alpha goes back to 1 in the frame that switches the sprite off; otherwise it would be
    // invisible when switched on again.
    EXPECT_EQ(look::Alpha(*this) + look::Shown(*this) + look::Frame(*this), "1off0");
}

TEST_F(LibraryTest, DestroyingAnObjectEndsItsEffectsWithoutACall) {
    host->Start(Ruvo::RotateZRoop(sprite, 60, true));
    host->Start(Ruvo::RotateZRoop(thing, 9, 60, true, End()));
    host->Start(Ruvo::AlphaChange(sprite, true, 1, End()));
    Frame();
    // The host stays, so the routines must end because their target is gone. One of them is
    // endless and would keep the count above zero.
    thing->Destroy();
    Frames(5);
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(Routines::Count(), 0);
}

TEST_F(LibraryTest, AnchorsMoveInWholeUnits) {
    sprite->SetAnchors(Anchor{other, 0, 0}, {}, Anchor{other, 0, 0}, {});
    host->Start(Ruvo::AnchorsSprMove(sprite, 1, {0, 0, 0, 0}, {-7, 15, 0, 0}, End()));
    Frame();
    sprite->UpdateAnchors();
    // Half the way is -3.5 and 7.5. Both are cut towards zero, to -3 and 7, which makes a width of
    // 10; rounding to the nearest would give more.
    EXPECT_EQ(sprite->Width(), 7 + 3);
    Frames(3);
    sprite->UpdateAnchors();
    EXPECT_EQ(sprite->Width(), 15 + 7);
    EXPECT_EQ(calls, 1);
}

}  // namespace
