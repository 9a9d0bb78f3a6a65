#pragma once
#include "core/state/global_infos.h"
#include "games/table/hud/server_buttons.h"
#include "games/table/hud/side_menu.h"
#include "games/table/hud/table_dialog.h"
#include "games/table/table_events.h"

// Auto play was turned on or off.
struct AutoPlayWanted {
    bool on;
};

// While `on`, a question is open that only its own buttons answer, so the table ignores the back key.
struct AnswerAwaited {
    bool on;
};

// While `on`, a tournament waits for its first round, and leaving it costs nothing.
struct TournamentGathers {
    bool on;
};

// The controls around the game that tables share, such as the side menu, auto play, the dialogs and the back key.
class TableHud : public View {
public:
    static inline Ref<TableHud> Instance;
    void OnCreate() override;
    void OnFrame() override;

    // Applies the server's state of one button.
    void BtnSet(int idx, int state) { buttons_.BtnSet(idx, state); }
    // Updates the buttons and notices to match the state of the table.
    virtual void Refresh() {}
    // Sets and shows the state of auto play, without telling the server.
    virtual void AutoSet(bool onoff);

    // Asks the server to let the player go, or takes that back. Without a connection, opens the lobby.
    static void AskToLeave();
    void GoShopRegMsgOnoff(bool on) { p_GoShopReqMsg->Show(on); }
    void FoldOutMsgOnoff(bool on) { p_FoldOutReqMsg->Show(on); }
    void DisconnectMsgOnoff(bool on) { p_DisconnectMsg->Show(on); }
    void SetAfkPopUp(bool on) { p_Afk->Show(on); }
    // `popUpOkValueSave` says what the box's button does: 0 nothing more, 1 go to `szNextScene`, 2 end the app.
    void PublicMsgOnoff(bool onoff, const std::string& szTitle, const std::string& szMsg, int popUpOkValueSave = 0,
                        const std::string& szNextScene = "");

protected:
    // Adds an empty menu in the upper right corner, in a layer of its own.
    SideMenu* AddMenu(Vec2 at, Vec2 step);
    // Adds a menu with the items that most tables have.
    void BuildMenu(Vec2 at, Vec2 step, const Call& soundWindow = {});
    // Call these inside a layer, except for BuildDialogs, because the dialogs have layers of their own.
    Button* BuildAuto(Vec2 at);
    void BuildChatLines(Vec2 at);
    void BuildPhrases(Vec2 at);
    void BuildDialogs();
    // Whether leaving can cost the player something, such as a tournament's buy-in.
    virtual bool HasStakes() const { return cGlobalInfos::IsDeathMatch(); }
    // Whether the player is about to leave, as the sign at the seat says.
    static bool IsLeaving();
    // Asks whether the player wants to leave. If that costs something, the question says so.
    void AskWhetherToLeave() { (HasStakes() && !gathers_ ? p_FoldLeaveMsg : p_FoldOutReqMsg)->Show(true); }
    void ExitBtnClick();
    // Returns the topmost open dialog, or null.
    TableDialog* TopDialog() const;
    // Whether the back key was pressed and is meant for the table.
    bool BackPressed() const;

    // Turns auto play on or off, shows that at once and tells the server.
    void ToggleAuto();
    // Plays the sound and asks the server to turn auto play on or off. A table that uses this has to override AutoSet
    // so that it calls TakeAuto, which plays no sound.
    void AskForAuto();
    void TakeAuto(bool onoff);
    virtual void AutoBtnClick() { ToggleAuto(); }
    // Called when the player has said whether auto play stays on after an absence.
    virtual void AutoAsked(bool on) { AutoSet(on); }
    virtual void ShowAuto();
    // Degrees per second by which the ring turns during auto play.
    virtual float RingSpeed() const { return 60; }
    bool IsAuto() const { return auto_; }

    ServerButtons buttons_;
    FIELD(SideMenu, panelMenu);
    FIELD(Button, btnAuto);

private:
    void GuideBtnClick();
    void MacroBtnClick();
    void MacroChatBtnClick(int a);
    void ChatBtnTxtAdd(const ChatLineAdded& line);
    void SidePopupOff(const SidePopupOpened& opened);
    void OnChatAllowed(const ChatAllowed& allowed);

    void GoShopRegYes();
    void GoShopReqNo() { GoShopRegMsgOnoff(false); }
    void OnAnswerAwaited(const AnswerAwaited& question) { awaitsAnswer_ = question.on; }
    void OnTournamentGathers(const TournamentGathers& cup);
    void FoldOutRegYes();
    void FoldOutReqNo() { FoldOutMsgOnoff(false); }
    void FoldLeaveYes();
    void FoldLeaveNo() { p_FoldLeaveMsg->Show(false); }
    void DisconnectMsgYes();
    void ClickAfk() { SendAfk(true); }
    void ClickCloseAfk() { SendAfk(false); }
    void SendAfk(bool bAuto);

    FIELD(Sprite, autoImg);
    FIELD(Sprite, autoRing);
    Running AutoCoroutine;
    bool auto_ = false, awaitsAnswer_ = false, gathers_ = false;
    FIELD(Object, objMacroBtnsGroup);
    std::vector<Ref<Label>> lb_MacroLabels;
    std::array<Ref<Label>, 2> chatLines_;  // the newest one below
    Ref<Button> answer_;                   // shows or hides the ready-made chat phrases
    Ref<TableDialog> p_GoShopReqMsg, p_FoldOutReqMsg, p_FoldLeaveMsg, p_DisconnectMsg, p_Afk;
    Ref<PublicMessage> p_PublicMsg;
};
