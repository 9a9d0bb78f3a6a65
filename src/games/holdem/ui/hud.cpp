/*
 * Builds the controls around the hold'em table, passes the server's button states on and answers
 * the player's taps. BtnSet picks the receiver by index: the bet manager, the raise pad, the auto
 * panel, the chat, or the shared base class. Moving to another room is guarded by one flag,
 * bOnoffRoom, which starts out locked and is cleared by a timer or by the server. Refresh works
 * out the notice anew from the state of the table. Standing up during a hand and ending auto play
 * go through dialogs, whose answers send the requests.
 */
#include "games/holdem/ui/hud.h"

#include "app/popup/common/common_popups.h"
#include "core/store/config.h"
#include "core/store/launch_settings.h"
#include "core/text/tables/app.h"
#include "engine/input/input.h"
#include "games/holdem/bets/bet_manager.h"
#include "games/holdem/bets/buyin_pad.h"
#include "games/holdem/bets/raise_pad.h"
#include "games/holdem/cards/holdem_state.h"
#include "games/holdem/seats/player.h"
#include "games/holdem/ui/auto_panel.h"
#include "games/holdem/ui/card_check.h"
#include "games/table/layers.h"
#include "games/table/tournament/death_match.h"
#include "net/session/session_events.h"
#include "protocol/room/holdem.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr Vec2 kLeftCorner{-590, -246}, kChatLines{-520, -320};

// Also false when there is no own player, so HasStakes can call this before it checks for null.
bool IsInHand() {
    const Player_03* me = Player_03::Me();
    return me && me->bPlaying && !me->bFold;
}

}  // namespace

void UIManager_03::Build() {
    {
        const auto in = In(Layer({}, TableLayer::kHud)->object);
        {
            const auto atEdge = In(Held({-1, -1}));
            BuildChatLines(kChatLines);
            BuildAuto(kLeftCorner);
            IconAt(kLeftCorner + Vec2{82, 0}, "BTN_ROOM", CALL(RoomMoveBtnClick), {}, "Holdem");
            BuildPhrases({-496, -60});
        }
        if (LaunchSettings::IsOn("frames")) lb_FrameCheck = Text({0, 344}, 200, {}, Style::kSmall);
        {
            const auto atFoot = In(Held({1, -1}));
            BuildNotices();
        }
        SideMenu* menu = AddMenu({590, 310}, {-80, 0});
        menu->rowFoot = 82;
        using enum BTN_IDX_03;
        buttons_.Name({BTN_EXIT}, menu->AddItem("BTN_EXIT", CALL(ExitBtnClick)));
        // Kept in a field besides its name in buttons_, because OnTournament hides this item when
        // a tournament begins.
        btnStandUp = menu->AddItem("BTN_STANDUP", CALL(StandUpBtnClick));
        buttons_.Name({BTN_STANDUP}, btnStandUp.get());
        buttons_.Name({BTN_JOKBO}, menu->AddItem("BTN_GUIDE", CALL(OnGuide)));
        menu->AddSettings();
        buttons_.Name({BTN_MENU}, menu->menuBtn.get());
        buttons_.Name({BTN_SOUND_ON, BTN_SOUND_OFF}, menu->btnMute.get());
    }
    using enum LTEXTHOLDEMIDX;
    BuildDialogs();
    using Answer = TableDialog::Answer;
    p_FoldStandUpReqMsg = Group({}, "p_FoldStandUpReqMsg")
                              ->Add<TableDialog>(T_FOLDSTANDUP_TITLE, M_FOLDSTANDUP_MESSAGE,
                                                 Answer{LTEXTUIIDX::T_YES, CALL(FoldStandUpRegYes)},
                                                 Answer{LTEXTUIIDX::T_NO, CALL(FoldStandUpReqNo)});
    p_AutoCloseMsg =
        Group({}, "p_AutoCloseMsg")
            ->Add<TableDialog>(T_AUTOCLOSE_TITLE, M_AUTOCLOSE_MESSAGE, Answer{TEXT_OK, CALL(AutoCloseMsgYes)},
                               Answer{TEXT_NO, CALL(AutoCloseMsgNo)});
    On<TournamentBegun>(&UIManager_03::OnTournament);
}

void UIManager_03::BuildNotices() {
    obj_Notice = Group({390, -310});
    const auto in = In(obj_Notice.get());
    Image({}, "PLATE_DARK", {440, 76});
    lb_Notice = Paragraph({0, 1}, {412, 68}, {}, {23, Style::kIvory});
    // The text is looked up from the stored id, so the notice on display follows a change of
    // language. Without a notice the label is empty.
    InEveryLanguage([this] { lb_Notice->SetText(notice_ ? TextOf(*notice_) : ""); });
}

void UIManager_03::OnStart() {
    constexpr float kSettle = 0.3f;
    // bOnoffRoom starts out true, so without this timer the button would stay locked until the
    // server enables it. A lock that is running already is left alone instead of being cut to 0.3
    // seconds.
    if (!locking_) EnableRoomMove(kSettle);
    Refresh();
}

// Updates the notice for a player who isn't in a hand.
void UIManager_03::Refresh() {
    using enum LTEXTHOLDEMIDX;
    const HoldemState& table = Holdem();
    const Player_03* me = Player_03::Me();
    std::optional<LTEXTHOLDEMIDX> notice;
    if (!me) {
        if (table.bChairsTold && !table.bTournament) notice = M_OBSEVER;  // nobody can sit down in a tournament
    } else if (table.WaitsForPlayers()) {
        // Neither NPCs nor seats with an empty id count as people. The player's own seat can
        // count, so fewer than two means that nobody else is there.
        const auto people = std::ranges::count_if(
            Player_03::players, [](const auto& seat) { return !seat->bNpc && !seat->szID().empty(); });
        if (people < 2 && !table.bTournament) notice = M_ALONEPLAY;
    } else if (!me->bPlaying && table.InHand()) {
        // The player has a seat but no part in the running hand. In a tournament, having no money
        // left means being out; otherwise the player waits for a later hand.
        notice = table.bTournament && me->l_Money == 0 ? M_OUTOFROUND : M_GAMEWAIT;
    }
    // The visibility is compared as well as the id. notice_ starts out empty, so the id alone
    // could match on the first call while the plate is still showing.
    if (notice_ == notice && obj_Notice->ActiveSelf() == notice.has_value()) return;
    notice_ = notice;
    obj_Notice->SetActive(notice.has_value());
    if (notice) lb_Notice->SetText(TextOf(*notice));
}

void UIManager_03::BtnSet(const stBUTTONSET& button) {
    using enum BTN_IDX_03;
    const auto idx = static_cast<BTN_IDX_03>(button.nINDEX.value);
    if (idx == BTN_RAISE || (idx >= BTN_CHECK && idx <= BTN_CHECKFOLD)) {
        BetManager_03::Instance->BtnSet(idx, button.nSTATE);
    } else if (idx >= BTN_RAISE_ALLIN && idx <= BTN_RAISE_POTX20) {
        RaisePadManager_03::Instance->BtnSet(idx, button.nSTATE, button.stMONEY);
    } else if (idx >= BTN_AUTO_BUYIN_1 && idx <= BTN_AUTO_START) {
        AutoPanel_03::GetInstance()->BtnSet(idx, button.szMSG, button.stMONEY);
    } else if (idx == BTN_EMO) {
        UIBtnEnable(TableChat::Instance->emoticonBtn, button.nSTATE);
    } else if (idx == BTN_ROOM_CHANGE) {
        // Only an enabled state has an effect here. Any other state leaves the lock and its timer
        // as they are.
        if (button.nSTATE == static_cast<int>(BTN_STATE_03::BTN_ENABLE)) DelayRoomMove();
    } else if (idx == BTN_AUTO_SET || idx == BTN_AUTO_CANCEL) {
        (idx == BTN_AUTO_SET ? autoSet_ : autoCancel_) = button.nSTATE;
        ShowAuto();
    } else if (idx < BTN_MENU_END || (idx == BTN_STANDUP && !Holdem().bTournament)) {
        // A state for standing up is dropped in a tournament, where that menu item is hidden.
        // Other indexes that no branch covers are ignored.
        TableHud::BtnSet(button.nINDEX, button.nSTATE);
    }
}

void UIManager_03::EnableRoomMove(float time) {
    bOnoffRoom = true;
    // The earlier timer has to go first, or it would unlock the button before the new time has run
    // out.
    locking_.Stop();
    locking_ = Start(RuvoCoroutines::DelayMethod(time, CALL(DelayRoomMove)));
}

void UIManager_03::DelayRoomMove() {
    // The server can unlock the button early, through BtnSet. The pending timer is stopped then,
    // so that it can't cut a later lock short.
    locking_.Stop();
    bOnoffRoom = false;
}

void UIManager_03::RoomMoveBtnClick() {
    constexpr float kLocked = 5;
    if (bOnoffRoom) return;
    // Locks before sending, so that further taps within five seconds send no second request unless
    // the server enables the button earlier.
    EnableRoomMove(kLocked);
    Announce(LoadingShown{true});
    Announce(SidePopupOpened{});
    S_38_REQ_MOVEROOM().send();
}

bool UIManager_03::HasStakes() const {
    const Player_03* me = Player_03::Me();
    // Being in the hand is enough, even with l_Money at 0, as after going all-in. Outside a hand
    // the player needs money, and the base class has to agree.
    return IsInHand() || (me && me->l_Money > 0 && TableHud::HasStakes());
}

// Shows the frames per second, for developers: the settings file needs "frames": true.
void UIManager_03::CountFrames() {
    if (!lb_FrameCheck) return;
    ++frameCnt;
    frameTime += Clock::Passed();
    // Shows the count once at least a second has passed and drops the time beyond it. With frames
    // of 0.3 seconds, the fourth frame reaches 1.2 seconds and the label says FRAME:4.
    if (frameTime < 1) return;
    lb_FrameCheck->SetText("FRAME:" + std::to_string(std::exchange(frameCnt, 0)));
    frameTime = 0;
}

// The back key also closes the panels for auto play and for the buy-in.
void UIManager_03::OnFrame() {
    CountFrames();
    if (BackPressed() && !TopDialog()) {
        // Each press closes one panel, auto play before the buy-in. Returning here keeps the base
        // class from handling the same press again. With a dialog on top, the press is left to the
        // base class.
        if (AutoPanel_03& panel = *AutoPanel_03::GetInstance(); panel.IsOpen()) return panel.OnClose();
        if (ByInPad_03& pad = *ByInPad_03::Instance; pad.IsOpen()) return pad.CloseBtnClick();
    }
    TableHud::OnFrame();
}

// A player who is still in the hand has to confirm the wish to stand up, but not to take it back.
void UIManager_03::StandUpBtnClick() {
    const Player_03* me = Player_03::Me();
    if (!me) return;
    // The same request goes out whether the player asks to stand up or takes that back; it carries
    // no direction.
    IsInHand() && !me->StandsUp() ? p_FoldStandUpReqMsg->Show(true) : S_REQ_STANDUP<38>().send();
}

void UIManager_03::FoldStandUpRegYes() {
    FoldStandUpReqNo();
    S_REQ_STANDUP<38>().send();
}

// Nothing is switched here. With auto play on, the dialog's answers lead to AnswerAuto; with it
// off, the tap only asks the server for the auto play info.
void UIManager_03::AutoBtnClick() { IsAuto() ? p_AutoCloseMsg->Show(true) : S_38_REQ_AUTOINFO().send(); }

// The server has one button that begins auto play and one that ends it; here one button does both.
void UIManager_03::ShowAuto() {
    constexpr int kEnabled = static_cast<int>(BTN_STATE_03::BTN_ENABLE);
    TableHud::ShowAuto();
    // While auto play is on, an enabled cancel state is enough to enable the button, even if
    // autoSet_ says otherwise. In every other case autoSet_ decides.
    UIBtnEnable(btnAuto, IsAuto() && autoCancel_ == kEnabled ? kEnabled : autoSet_);
}

void UIManager_03::AutoCloseMsgYes() {
    // Only this answer sends a message. Answering no just goes through AnswerAuto(true), which
    // stores the setting again and keeps the automatic uncovering on.
    AutoPanel_03::Wish(false).send();
    AnswerAuto(false);
}

// The answer also decides whether the last card is uncovered without waiting for the player.
void UIManager_03::AnswerAuto(bool goesOn) {
    p_AutoCloseMsg->Show(false);
    CardCheckPanel_03::Instance->SetAutoCheck(goesOn);
    Config::setInt(CONFIGIDX::GAME_AUTO, goesOn);
}
