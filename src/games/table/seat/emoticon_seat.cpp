/*
 * Shows an emoticon at the seat and throws things from it to another seat. EmoticonOn runs one
 * routine at a time, for a face or a figure, and a new emoticon cuts off the one before. A throw
 * is independent of that: each thing gets its own panel, which runs Fly through appearing, flying
 * and landing and is destroyed at the end. BuildEmoticons must run first, since both paths use the
 * panel it makes.
 */
#include "games/table/seat/emoticon_seat.h"

#include <algorithm>

#include "app/social/chat/chat_balloon.h"
#include "ui/anim/ruvo.h"
#include "ui/anim/skeleton_util.h"
#include "ui/buzz.h"

namespace {

constexpr float kFrame = 0.1f, kFlight = 1;

// A thing to throw: it appears (pictures 1_), flies (MOVE) and lands (pictures 2_, `times` times), and may stay or
// fade for `stays` seconds.
struct Missile {
    const char *name, *atlas;
    int appears = 10, lands = 12, times = 3;
    float stays = 0;
};
constexpr std::array<Missile, EmoticonSeat::kFaces> kMissiles{{{"E_CHAMPAGNE_", "Throw1"},
                                                               {"E_CROWN_", "Throw1"},
                                                               {"E_DOG_", "Throw1"},
                                                               {"E_FIREWORK_", "Throw1"},
                                                               {"E_FLOWER_", "Throw2"},
                                                               {"E_GUN_", "Throw2"},
                                                               {"E_HEART_", "Throw2"},
                                                               {"E_PAINT_", "Throw2"},
                                                               {"E_WATER_", "Throw3"},
                                                               {"E_YELLOW_", "Throw3", 14, 14, 1, 0.8f},
                                                               {"E_HURRYUP_", "Throw4", 10, 12, 1, 1},
                                                               {"E_GOOD_", "Throw4", 6, 24, 1, 0.5f}}};
// Emoticon numbers count from 1 and the table from 0, so 10 is the row at index 9 and 12 the one
// at index 11.
constexpr int kYellow = 10, kGood = 12;

}  // namespace

void EmoticonSeat::BuildEmoticons(Vec2 at, int depth) {
    emoticons_ = Layer(at, depth);
    const auto in = In(emoticons_->object);
    sprEmoticon = Image({}, "", {110, 110}, "Emoticons");
    aniEmoticon = FigureAt({}, {110, 110}, "");
    sprEmoticon->object->SetActive(false);
    aniEmoticon->object->SetActive(false);
}

void EmoticonSeat::EmoticonOn(int emoIdx) {
    if (emoIdx < 1 || emoIdx > kLast) return;
    showing_.Stop();
    // Blocks the player's next emoticon until the routine started below sets the flag again at its
    // end. The old routine is stopped before this, so it cannot lift the new block.
    if (IsMe()) emoticonAction = false;
    // Sets both, because a routine that was cut off leaves its own picture switched on.
    sprEmoticon->object->SetActive(emoIdx <= kFaces);
    aniEmoticon->object->SetActive(emoIdx > kFaces);
    showing_ = Start(emoIdx <= kFaces ? ShowFace(emoIdx) : ShowFigure(emoIdx));
}

Routine EmoticonSeat::ShowFace(int emoIdx) {
    const std::string name = "EMOTICON_" + std::to_string(emoIdx) + "_";
    sprEmoticon->SetSprite(name + "1");
    // Starts invisible, so that the first picture does not flash up before it fades in.
    sprEmoticon->SetAlpha(0);
    co_await RuvoCoroutines::AlphaChange(sprEmoticon, true, 0.5f);
    co_await RuvoCoroutines::AniSprite(sprEmoticon, name, kFrame, 1, GetEmoticonSpriteCount(emoIdx), faceRounds);
    co_await RuvoCoroutines::AlphaChange(sprEmoticon, false, 1);
    emoticonAction = true;
}

Routine EmoticonSeat::ShowFigure(int emoIdx) {
    aniEmoticon->SetData("SKELETON_EMOTICON_" + std::to_string(emoIdx));
    co_await SkeletonUtil::Play(aniEmoticon, "animation", 0);
    emoticonAction = true;
    aniEmoticon->object->SetActive(false);
}

void EmoticonSeat::ThrowEmoticon(int emoIdx, const EmoticonSeat& target) {
    if (emoIdx < 1 || emoIdx > kFaces) return;
    Panel* thing = Layer(emoticons_->object->LocalPosition(), emoticons_->Depth());
    // A thing that finds no free slot flies all the same.
    const auto slot = std::ranges::find_if(objEffEmoPull, [](const auto& taken) { return !taken; });
    if (slot != objEffEmoPull.end()) *slot = thing->object;
    const auto in = In(thing->object);
    // The yellow thing appears 50 units lower than the others; Fly moves it back to the middle of
    // its panel before it takes off.
    Sprite* look = Image({0, emoIdx == kYellow ? -50.f : 0}, "", {124, 124}, kMissiles[emoIdx - 1].atlas);
    // Runs on the thing, not as `showing_`, so a new emoticon at this seat does not stop it. The
    // target's position and IsMe are read now: the thing flies to where the target was when it was
    // thrown, and Fly needs no reference to that seat.
    thing->Start(Fly(thing, look, emoIdx, target.EmoticonPos(), target.IsMe()));
}

Routine EmoticonSeat::Fly(Ref<Panel> thing, Ref<Sprite> look, int emoIdx, Vec3 to, bool atMe) {
    const Missile& kind = kMissiles[emoIdx - 1];
    const std::string appears = std::string(kind.name) + "1_", flies = std::string(kind.name) + "MOVE",
                      fliesOn = flies + "_", lands = std::string(kind.name) + "2_";
    // Kept from the start, because both later depths count from it: 2 above in flight, 1 above
    // after landing.
    const int depth = thing->Depth();
    co_await RuvoCoroutines::AniSprite(look, appears, kFrame, 1, kind.appears);

    thing->SetDepth(depth + 2);
    look->object->SetLocalPosition({});
    look->SetSprite(emoIdx == kYellow ? fliesOn + "1" : flies);
    Running flapping;
    // Only this thing has two flight pictures. Two pictures of 0.1 seconds, shown five times, fill
    // the flight of 1 second.
    if (emoIdx == kYellow) flapping = thing->Start(RuvoCoroutines::AniSprite(look, fliesOn, kFrame, 1, 2, 5));
    co_await RuvoCoroutines::ObjGlobalMoveNormal(thing, kFlight, thing->object->Position(), to);
    // Without this, a flight picture could still replace one of the landing pictures.
    flapping.Stop();

    thing->SetDepth(depth + 1);
    if (atMe) Buzz();
    // With the default of 12 pictures and 3 rounds, landing takes about 3.6 seconds.
    co_await RuvoCoroutines::AniSprite(look, lands, kFrame, 1, kind.lands, kind.times);
    // Here `stays` is the length of a fade; for the other things it is a wait with the last
    // picture in view.
    if (emoIdx == kGood)
        co_await RuvoCoroutines::AlphaChange(look, false, kind.stays);
    else if (kind.stays > 0)
        co_await Seconds(kind.stays);
    thing->object->Destroy();
}
