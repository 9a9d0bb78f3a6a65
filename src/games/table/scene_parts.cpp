#include "games/table/scene_parts.h"

#include "app/popup/common/common_popups.h"
#include "app/popup/common/ticker.h"
#include "core/state/screen_manager.h"
#include "core/text/tables/card_table.h"
#include "core/text/tables/holdem.h"
#include "core/text/tables/zivized.h"
#include "games/table/seat/seats.h"
#include "games/table/seat/turn_light.h"
#include "ui/anim/action_emoticon.h"
#include "ui/anim/ruvo.h"
#include "ui/anim/small_motions.h"
#include "ui/view.h"

Object* TableMiddle(Object* root) {
    struct Middle : View {
        void Build() override { held = Held({}, "middle"); }
        Object* held = nullptr;
    };
    return root->Add<Middle>()->held;
}

void BuildTableScene(void (*addTable)(Object* root)) {
    Object* root = Object::Make("UI Root");
    auto* scale = root->Add<UIRoot>();
    root->Add<RootMinHeightInit>(scale);
    addTable(TableMiddle(root));
    ADD(PANEL_GameScrollMessage, root);
    AddCommonPopups(root);
}

Object* MakeTable(Object* root) {
    GAMELTEXTUI::Reset();
    LTEXTHOLDEM::Reset();
    LTEXTTIENLEN::Reset();
    Object* table = Object::Make("table", root);
    table->Add<RuvoCoroutines>();
    table->Add<BezierScript>();
    // Presents fly to every seat there is. Where one makes the device buzz, the table says so.
    table->Add<AcEmoCol>()->ownSeat = [](int seat) { return Seats::At(seat) ? std::optional(false) : std::nullopt; };
    ADD(TurnLight, root);
    return table;
}
