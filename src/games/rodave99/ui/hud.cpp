/*
 * Builds the table's menu and chat controls and handles leaving and standing up. Both ask first
 * when the player is involved in a hand, but by different tests: leaving looks at SitsAtHand,
 * standing up at the stricter HasStakes.
 */
#include "games/rodave99/ui/hud.h"

#include "core/text/tables/app.h"
#include "core/text/tables/holdem.h"
#include "core/text/tables/rodave99.h"
#include "games/rodave99/seats/player_ui.h"
#include "games/rodave99/table/table_state.h"
#include "games/rodave99/ui/history.h"
#include "games/table/hud/guide_panel.h"
#include "games/table/layers.h"
#include "protocol/room/seats.h"

namespace {

// Whether the player has a seat and isn't marked as folded, from the antes until the next hand begins. A player who
// waits for the next hand counts, too.
bool SitsAtHand() {
    const PlayerUI* me = PlayerUI::Me();
    // Compares the step by its order in the enum, so every step from IS_BLIND_BETTING onwards
    // counts.
    return me && !me->user.IsFold && Rodave99().currentStep >= GAME_STEP_RODAVE99::IS_BLIND_BETTING;
}

}  // namespace

void Rodave99GameButton::Build() {
    {
        const auto in = In(Layer({}, TableLayer::kHud)->object);
        {
            const auto atEdge = In(Held({-1, -1}));
            BuildChatLines({-520, -320});
            BuildPhrases({-496, -60});
        }
        AddMenu({590, 310}, {-80, 0})->rowFoot = 82;
        panelMenu->AddItem("BTN_EXIT", CALL(OutBtnClick));
        Button* standUp = panelMenu->AddItem("BTN_STANDUP", CALL(StandUpBtnClick));
        panelMenu->AddItem("BTN_GUIDE", CALL(OnGuide));
        panelMenu->AddItem("BTN_HISTORY", CALL(OnHistory));
        panelMenu->AddSettings();
        panelMenu->AddVibration();
        buttons_.Name({BTN_IDX_RODAVE99::BTN_STANDUP}, standUp);
    }
    BuildDialogs();
    using Answer = TableDialog::Answer;
    using enum LTEXTRODAVE99IDX;
    p_FoldStandUpReqMsg =
        Group({}, "p_FoldStandUpReqMsg")
            ->Add<TableDialog>(T_STANDUP, LTEXTHOLDEMIDX::M_FOLDSTANDUP_MESSAGE,
                               Answer{LTEXTUIIDX::T_YES, CALL(StandUpYes)}, Answer{LTEXTUIIDX::T_NO, CALL(StandUpNo)});
}

// The question about the running hand is skipped once the player is already leaving.
void Rodave99GameButton::OutBtnClick() { SitsAtHand() && !IsLeaving() ? AskWhetherToLeave() : AskToLeave(); }

// SitsAtHand must come first, because it makes sure that Me() isn't null.
bool Rodave99GameButton::HasStakes() const { return SitsAtHand() && PlayerUI::Me()->Plays(); }

void Rodave99GameButton::StandUpBtnClick() {
    if (!Rodave99().bPlayMode) return;
    // With nothing at stake the request goes out at once, without the dialog.
    HasStakes() ? p_FoldStandUpReqMsg->Show(true) : StandUpYes();
}

void Rodave99GameButton::StandUpYes() {
    // Closes the dialog before the request. When StandUpYes is called directly, this merely hides
    // what wasn't opened.
    StandUpNo();
    S_REQ_STANDUP<97>().send();
}

void Rodave99GameButton::OnGuide() { GuidePanel::Instance->EnableWindow(true); }

void Rodave99GameButton::OnHistory() { PANEL_HISTORY::GetInstance()->OnOpen(); }
