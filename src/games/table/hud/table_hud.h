#pragma once
#include "core/state/global_infos.h"
#include "games/table/hud/server_buttons.h"
#include "games/table/hud/side_menu.h"
#include "games/table/hud/table_dialog.h"
#include "games/table/table_events.h"

// The player wants the computer to play for him, or to play himself again.
struct AutoPlayWanted {
    bool on;
};

// A question stands that only its own buttons answer: until then the back key does nothing.
struct AnswerAwaited {
    bool on;
};

// A cup waits for its players: until its first round who leaves gets back what he has paid.
struct TournamentGathers {
    bool on;
};

// What lies around the game at every table: the side menu, the latest lines of the chat with phrases to answer, auto
// play, the dialogs, and the back key. Each game adds the buttons of its hand.
class TableHud : public View {
public:
    static inline Ref<TableHud> Instance;
    void OnCreate() override;
    void OnFrame() override;

    // The server's word on one button.
    void BtnSet(int idx, int state) { buttons_.BtnSet(idx, state); }
    // After words on buttons, seats or steps: what the player can do now.
    virtual void Refresh() {}
    // Auto play, as the server has it now.
    virtual void AutoSet(bool onoff);

    // Asks the server to be let go; without a connection the player goes at once.
    static void AskToLeave();
    void GoShopRegMsgOnoff(bool on) { p_GoShopReqMsg->Show(on); }
    void FoldOutMsgOnoff(bool on) { p_FoldOutReqMsg->Show(on); }
    void DisconnectMsgOnoff(bool on) { p_DisconnectMsg->Show(on); }
    void SetAfkPopUp(bool on) { p_Afk->Show(on); }
    // What its button does: 0 nothing more, 1 go to that scene, 2 end the app.
    void PublicMsgOnoff(bool onoff, const std::string& szTitle, const std::string& szMsg, int popUpOkValueSave = 0,
                        const std::string& szNextScene = "");

protected:
    // Each is built in the panel that is being built; the dialogs have panels of their own.
    SideMenu* BuildMenu(Vec2 at, Vec2 step, const Call& soundWindow = {});
    Button* BuildAuto(Vec2 at);
    void BuildChatLines(Vec2 at);
    void BuildPhrases(Vec2 at);
    void BuildDialogs();
    // He would lose something: in a cup his buy-in, also between two hands.
    virtual bool HasStakes() const { return cGlobalInfos::IsDeathMatch(); }
    // He has asked to be let go, and waits for the end of the hand.
    static bool IsLeaving();
    // The question says what it costs.
    void AskWhetherToLeave() { (HasStakes() && !gathers_ ? p_FoldLeaveMsg : p_FoldOutReqMsg)->Show(true); }
    void ExitBtnClick();
    // The one on top of those that are open; none where there is none.
    TableDialog* TopDialog() const;
    // The back key was pressed, and is the table's own.
    bool BackPressed() const;

    // Wants auto play changed, and shows it already.
    void ToggleAuto();
    // Wants it changed, and shows nothing before the server has agreed: it tells AutoSet, which only takes it.
    void AskForAuto();
    void TakeAuto(bool onoff);
    virtual void AutoBtnClick() { ToggleAuto(); }
    // What changes before the server has answered.
    virtual void AutoAsked(bool on) { AutoSet(on); }
    virtual void ShowAuto();
    // Of the ring that turns meanwhile, in degrees a second.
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
    Ref<Button> answer_;                   // opens the phrases
    Ref<TableDialog> p_GoShopReqMsg, p_FoldOutReqMsg, p_FoldLeaveMsg, p_DisconnectMsg, p_Afk;
    Ref<PublicMessage> p_PublicMsg;
};
