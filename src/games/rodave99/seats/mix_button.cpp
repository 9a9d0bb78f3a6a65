/*
 * Builds the touch area and its explaining picture in one group, so that Show() switches both at
 * once.
 */
#include "games/rodave99/seats/mix_button.h"

#include "core/text/language.h"
#include "games/table/layers.h"

void MixButton::Build() {
    instance = this;
    const auto in = In(Layer({-20, -256}, TableLayer::kMarks)->object);
    touch_ = Group({});
    const auto inTouch = In(touch_.get());
    auto* area = Group({}, "ClickMixBtn")->Add<Collider>();
    area->SetSize(348, 204);
    area->SetDepth(NextDepth());
    area->onClick = CALL(ClickMixBtn);
    sprMixExplain = Image({0, -78}, "mix_text", {200, 28}, "Rodave99");
    InEveryLanguage([this] { sprMixExplain->SetSprite(InLanguage("mix_text", Ending::kPlainEnglish)); });
    // Stays hidden until Rodave99GameMain::Tick() finds that the hand can be mixed.
    touch_->SetActive(false);
}
