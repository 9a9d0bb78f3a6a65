#include "games/rodave99/ui/hud.h"

#include "games/rodave99/table/table_state.h"
#include "games/table/layers.h"
#include "protocol/room/buttons.h"
#include "protocol/room/seats.h"

void Rodave99GameButton::Build() {
    {
        const auto in = In(Layer({}, TableLayer::kHud)->object);
        BuildChatLines({-520, -326});
        BuildPhrases({-508, -60});
        BuildMenu({598, 318}, {-80, 0});
        panelMenu->AddItem("BTN_STANDUP", CALL(StandUpBtnClick));
        using enum BTN_IDX_RODAVE99;
        buttons_.Name({BTN_MENU, BTN_EXIT}, panelMenu->menuBtn.get());
        buttons_.Name({BTN_SOUND_ON, BTN_SOUND_OFF}, panelMenu->btnMute.get());
        buttons_.Name({BTN_HELP, BTN_MENU_END, BTN_EMO_CHAT, BTN_AUTO_SET, BTN_AUTO_CANCEL, BTN_NPC_TIP, BTN_STANDUP},
                      nullptr);
    }
    BuildDialogs();
}

void Rodave99GameButton::StandUpBtnClick() {
    if (Rodave99().bPlayMode) S_REQ_STANDUP<97>().send();
}
