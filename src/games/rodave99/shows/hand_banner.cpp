/*
 * Reacts to four events and keeps at most one banner for each seat in banners_. HandShown builds a
 * banner and starts its pictures, WinShown removes the one of that seat, and ShuffleOver removes
 * them all. When the pictures have run, the banner is merely faded out; its entry and objects stay
 * until Hide() takes them away. PotWon doesn't touch the banners and shows the seat's gain or
 * loss.
 */
#include "games/rodave99/shows/hand_banner.h"

#include "core/text/language.h"
#include "engine/motion/tween.h"
#include "games/rodave99/bones/position_manager.h"
#include "games/rodave99/seats/player_ui.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"

namespace {

// An animation that runs through its pictures, and then once more from `again` to the last one.
struct Show {
    const char* frames;
    int last, again;
};
// In the order of the JOKBO values, starting with the one after NONE, because Play() uses the
// value less 1 as the index.
constexpr Show kShows[] = {{"EFFECT_DOUBLE_", 6, 1},
                           {"EFFECT_BIG_", 6, 1},
                           {"EFFECT_SMALL_", 6, 1},
                           {"EFFECT_TWIN_", 13, 9},
                           {"EFFECT_SIXDEVIL_", 34, 29}};
constexpr float kFade = 1.1f, kTurning = 1.2f, kTurns = 720;

}  // namespace

void HandBanners::Build() {
    layer_ = Layer({}, TableLayer::kEffects)->object;
    On<HandShown>(&HandBanners::SetWinJokboEff);
    On<PotWon>(&HandBanners::WinEff);
    On<WinShown>(&HandBanners::DisableWinJokboEff);
    On<ShuffleOver>(&HandBanners::ClearAll);
}

void HandBanners::SetWinJokboEff(const HandShown& hand) {
    const PlayerUI* seat = PlayerUI::BySerial(hand.serial);
    // Also keeps the index into kShows within the table.
    if (!seat || hand.jokbo <= JOKBO::NONE || hand.jokbo > JOKBO::SIXDEVIL) return;
    // An older banner of this seat must be stopped and destroyed before its entry is filled again.
    Hide(hand.serial);
    const auto in = In(layer_.get());
    // Half the sum of both count places is the middle between them: 100 and 180 give 140.
    const Vec2 pairs = PositionManager::GetCountPos(seat->Pos, false) + PositionManager::GetCountPos(seat->Pos, true);
    Banner& banner = banners_[hand.serial];
    banner.place = Group(pairs * 0.5f);
    const auto inPlace = In(banner.place.get());
    Sprite* light = Image({}, "LIGHT_EFFECT_0", {150, 150}, "Jackpot");
    Tween::RotateBy(light->object, kTurns, kTurning).With(Ease::kLinear);
    // Waits for the two full turns to end, so the light is gone after 1.2 + 1.1 = 2.3 seconds.
    Tween::Fade(light, 0, kFade).Delay(kTurning);
    const auto atlas = InLanguage("Rodave99Shows", Ending::kPlainEnglish);
    banner.playing = Start(Play(Image({}, "", {260, 72}, atlas), hand.jokbo));
}

void HandBanners::WinEff(const PotWon& won) {
    constexpr float kSeconds = 1.5f;
    PlayerUI* seat = PlayerUI::BySerial(won.serial);
    if (!seat) return;
    // A gain of 0 is still celebrated. With 500 won and 800 paid it is -300 and goes to
    // ShowOutcome().
    const int64_t gain = seat->user.WinMoney - seat->user.Paid;
    if (gain < 0) return seat->ShowOutcome(gain);  // this player gets back less than they have bet
    std::vector<Ref<Object>> bones;
    for (const auto& bone : seat->lHand) bones.emplace_back(bone->object);
    seat->Win(gain, 0, kSeconds, std::move(bones));
}

Routine HandBanners::Play(Ref<Sprite> banner, JOKBO jokbo) {
    constexpr float kFrame = 0.1f;
    const Show& show = kShows[static_cast<int>(jokbo) - 1];
    // JOKBO::DOUBLE runs through pictures 1 to 6 twice. The twin show runs from 1 to 13 and then
    // from 9 to 13.
    for (const int first : {1, show.again})
        co_await RuvoCoroutines::AniSprite(banner, show.frames, kFrame, first, show.last);
    co_await CC::AlphaTween(banner, 1, 0, kFade);
}

// Takes the serial by value, because ClearAll() passes the key of the very entry that is removed
// here. Each call shortens the map, which is what ends the loop there.
void HandBanners::Hide(int serial) {
    const auto banner = banners_.extract(serial);
    if (!banner) return;
    banner.mapped().playing.Stop();
    banner.mapped().place->Destroy();
}

void HandBanners::ClearAll() {
    while (!banners_.empty()) Hide(banners_.begin()->first);
}
