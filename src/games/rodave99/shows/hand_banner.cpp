#include "games/rodave99/shows/hand_banner.h"

#include "games/rodave99/bones/position_manager.h"
#include "games/rodave99/seats/player_ui.h"
#include "games/table/layers.h"

namespace {

// Its pictures run once, and then the last ones go on.
struct Show {
    const char* frames;
    int last, again;
};
constexpr Show kShows[] = {{"EFFECT_DOUBLE_", 6, 1},
                           {"EFFECT_BIG_", 6, 1},
                           {"EFFECT_SMALL_", 6, 1},
                           {"EFFECT_TWIN_", 13, 9},
                           {"EFFECT_SIXDEVIL_", 34, 29}};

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
    if (!seat || hand.jokbo <= JOKBO::NONE || hand.jokbo > JOKBO::SIXDEVIL) return;
    Hide(hand.serial);
    const auto in = In(layer_.get());
    const Vec2 pairs = PositionManager::GetCountPos(seat->Pos, false) + PositionManager::GetCountPos(seat->Pos, true);
    Banner& banner = banners_[hand.serial];
    banner.sprite = Image(pairs * 0.5f - Vec2{0, 62}, "", {260, 72}, "Rodave99Shows");
    banner.playing = Start(Play(banner.sprite, hand.jokbo));
}

void HandBanners::WinEff(const PotWon& won) {
    constexpr float kSeconds = 1.5f;
    if (const PlayerUI* seat = PlayerUI::BySerial(won.serial)) seat->Win(seat->user.WinMoney, 0, kSeconds);
}

Routine HandBanners::Play(Ref<Sprite> banner, JOKBO jokbo) {
    constexpr float kFrame = 0.1f;
    const Show& show = kShows[static_cast<int>(jokbo) - 1];
    for (int frame = 1;; frame = frame == show.last ? show.again : frame + 1) {
        banner->SetSprite(show.frames + std::to_string(frame));
        co_await Seconds(kFrame);
    }
}

void HandBanners::Hide(int serial) {
    const auto banner = banners_.extract(serial);
    if (!banner) return;
    banner.mapped().playing.Stop();
    banner.mapped().sprite->object->Destroy();
}

void HandBanners::ClearAll() {
    while (!banners_.empty()) Hide(banners_.begin()->first);
}
