/*
 * Builds what the scenes of different tables share. BuildTableScene makes the scaled root and the
 * middle with its dark surroundings, hands that middle to the caller's function to fill, and then
 * adds the message ticker and popups to the root. MakeTable creates a table object with the shared
 * motions under the root it is given.
 */
#include "games/table/scene_parts.h"

#include "app/popup/common/common_popups.h"
#include "app/popup/common/ticker.h"
#include "core/state/screen_manager.h"
#include "core/text/tables/card_table.h"
#include "core/text/tables/holdem.h"
#include "core/text/tables/zivized.h"
#include "games/table/layers.h"
#include "games/table/seat/seats.h"
#include "games/table/seat/turn_light.h"
#include "ui/anim/action_emoticon.h"
#include "ui/anim/ruvo.h"
#include "ui/anim/small_motions.h"
#include "ui/view.h"

namespace {

struct Middle : View {
    void Build() override {
        held = Held({}, "middle");
        const auto inMiddle = In(held);
        // The layer is made inside `held`, and the images below land in the layer.
        const auto in = In(Layer({}, TableLayer::kCloth)->object);
        // A narrow or very wide screen shows more than the table's picture, whose edge fades into this colour.
        constexpr Color kDark = Color::Hex(0x050F0B);
        constexpr Vec2 kPicture{1600, 1200};
        constexpr float kBeyond = 1000;
        // At side 1 the first strip spans x from 800 to 1800, starting at the picture's edge. The
        // side strips are 3200 high and so fill the corners too; the others need only the
        // picture's width.
        for (const float side : {-1.f, 1.f}) {
            Image({side * (kPicture.x + kBeyond) / 2, 0}, "WALL", {kBeyond, kPicture.y + 2 * kBeyond})->SetColor(kDark);
            Image({0, side * (kPicture.y + kBeyond) / 2}, "WALL", {kPicture.x, kBeyond})->SetColor(kDark);
        }
    }
    Object* held = nullptr;
};

}  // namespace

// Relies on Add having run Build, because `held` is null until then.
Object* TableMiddle(Object* root) { return root->Add<Middle>()->held; }

void BuildTableScene(void (*addTable)(Object* root)) {
    Object* root = Object::Make("UI Root");
    auto* scale = root->Add<UIRoot>();
    root->Add<RootMinHeightInit>(scale);
    addTable(TableMiddle(root));
    ADD(PANEL_GameScrollMessage, root);
    AddCommonPopups(root);
}

// `ownSeat` answers false for a seat that exists and nothing for a number without one.
Object* MakeTable(Object* root) {
    GAMELTEXTUI::Reset();
    LTEXTHOLDEM::Reset();
    LTEXTTIENLEN::Reset();
    Object* table = Object::Make("table", root);
    table->Add<RuvoCoroutines>();
    table->Add<BezierScript>();
    // Presents can fly to every seat. A table where they should make the device buzz replaces this function.
    table->Add<AcEmoCol>()->ownSeat = [](int seat) { return Seats::At(seat) ? std::optional(false) : std::nullopt; };
    ADD(TurnLight, root);
    return table;
}
