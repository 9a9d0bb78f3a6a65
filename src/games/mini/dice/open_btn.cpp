/*
 * Shows the button that invites the player to open the pad, bobbing while it is active, and a
 * balloon that explains it once. The stored mark keeps the balloon from appearing again.
 */
#include "games/mini/dice/open_btn.h"

#include "core/store/device_store.h"
#include "core/text/tables/app.h"

namespace {
constexpr const char *kKey = "BETBALLOON", *kShown = "CHECK";
constexpr Style::Type kWords{20, Style::kInk};
}  // namespace

void openBtn::Build() {
    buttonTrans = ButtonAt({}, LTEXTUIIDX::MINIGAME_BET, onOpen_, {270, 64})->object;
    buttonTrans->SetActive(false);
    balloon_ = Layer({0, -88});
    const auto in = In(balloon_->object);
    Image({}, "BALLOON", {280, 72});
    Image({0, 44}, "BALLOON_TAIL")->object->SetLocalScale({1, -1, 1});
    Paragraph({}, {260, 60}, LTEXTUIIDX::MINIGAME_CHOOSE_CHIPS, kWords);
    HideGuideBalloon(false);
}

void openBtn::ActiveBtn(bool on) {
    seq.Kill();
    // A killed tween leaves the button partway up, and MoveBy starts from where it is, so without
    // this reset it would drift.
    buttonTrans->SetLocalPosition({});
    buttonTrans->SetActive(on);
    if (on) seq = Tween::MoveBy(buttonTrans.get(), {0, -12}, 0.35f).Repeat(-1, true);
}

void openBtn::SetGuideBallon() {
    if (CheckedStore::GetString(kKey, "") == kShown) return HideGuideBalloon(false);
    CheckedStore::SetString(kKey, kShown);
    balloonAlpha.Kill();
    balloon_->SetAlpha(1);
}

void openBtn::HideGuideBalloon(bool bUseAlpha) {
    // A fade still running would otherwise overwrite the alpha.
    balloonAlpha.Kill();
    if (bUseAlpha)
        balloonAlpha = Tween::Fade(balloon_.get(), 0, 0.3f);
    else
        balloon_->SetAlpha(0);
}
