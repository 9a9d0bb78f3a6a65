#pragma once
#include "games/table/side_menu.h"
#include "games/table/table_dialog.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/table_events.h"
#include "protocol/room/buttons.h"

// Any other state changes nothing, and there may be no button.
void UIBtnEnable(const Ref<Button>& button, int state);

// The buttons of the own turn and hand, the side menu and the table's dialogs. It asks the server itself for what the
// player wants; the controller tells it what has come of it.
class UIManager_01 : public View {
public:
    static inline Ref<UIManager_01> Instance;
    void OnCreate() override { Instance = this; }
    void OnStart() override { Refresh(); }
    void OnFrame() override;

    int showCardCnt = 3;  // how often the player may still show how few cards he holds

    FIELD(Button, btnThrow);
    FIELD(Button, btnPass);
    FIELD(Button, btnHint);
    FIELD(Button, btnSort);
    FIELD(Button, btnReturn);
    FIELD(Button, btnAuto);
    FIELD(Button, btnShow);
    FIELD(Object, pQuick);
    std::array<Ref<Button>, 6> quickBtns;  // for the checker's lists of five cards

    // Each looks at the table and allows what is possible now: all of them together, or one group.
    void Refresh() { HideShowBtn(), EnableReg(), EnableBtn(); }
    void HideShowBtn();
    void EnableReg();
    void EnableBtn();
    void SetMyturnBtn(bool m_Enable);
    // Hint, or a blinking pass button where nothing in the hand beats the table.
    void IsReg();
    void StopPassBtn();
    void GetQuickBtns();

    // Twos are the lowest cards: the sign that tells it.
    void SetNo2Down(bool down);
    void ShowNo2Down(bool on);

    void HideShowBtnTime(float time);
    void AutoSet(bool onoff);
    // The server's word on one button.
    void BtnSet(int idx, int state);

    void GoShopRegMsgOnoff(bool on) { p_GoShopReqMsg->Show(on); }
    void FoldOutMsgOnoff(bool on) { p_FoldOutReqMsg->Show(on); }
    void DisconnectMsgOnoff(bool on) { p_DisconnectMsg->Show(on); }
    void SetAfkPopUp(bool on) { p_Afk->Show(on); }
    // What its button does: 0 nothing more, 1 go to that scene, 2 end the app.
    void PublicMsgOnoff(bool onoff, const std::string& szTitle, const std::string& szMsg, int popUpOkValueSave = 0,
                        const std::string& szNextScene = "");

protected:
    void Build() override;

private:
    void BuildTurnButtons();
    void BuildHandButtons();
    void BuildMenu();
    void BuildChatLines();
    void BuildPhrases();
    void BuildDialogs();
    Button* WordButtonAt(Vec2 at, const std::string& sprite, Call onClick);

    void SetRegBtn();
    void OnHandChanged(const HandChanged& hand);
    void OnSortOrReturn();

    void ThrowBtnClick();
    void PassBtnClick();
    void HintBtnClick();
    void SortBtnClick();
    void ReturnBtnClick();
    void AutoBtnClick();
    void QuickBtnClick(int num);
    void ShowBtnClick();

    // What moves cards waits until the moves that were asked for before are done.
    void Ask(Routine routine, std::string id);
    Routine Hint();
    Routine Sort();
    Routine Return();
    Routine Auto();
    Routine Quick(size_t num);
    Routine BlinkPass();
    void EndTurn();
    void ShowAuto();
    void delayShow();

    void ExitBtnClick();
    void GuideBtnClick();
    void MacroBtnClick();
    void MacroChatBtnClick(int a);
    void ChatBtnTxtAdd(const ChatLineAdded& line);
    void SidePopupOff(const SidePopupOpened& opened);

    void GoShopRegYes();
    void GoShopReqNo() { GoShopRegMsgOnoff(false); }
    void FoldOutRegYes();
    void FoldOutReqNo() { FoldOutMsgOnoff(false); }
    void DisconnectMsgYes();
    void ClickAfk() { SendAfk(true); }
    void ClickCloseAfk() { SendAfk(false); }
    void SendAfk(bool bAuto);

    FIELD(Sprite, spr_SortGuard);
    FIELD(Sprite, spr_ShowGuard);
    FIELD(Sprite, autoImg);
    FIELD(Sprite, autoRing);
    FIELD(Figure, m_No2down);
    std::array<size_t, 6> quickCnt{};  // the next combination of each list
    bool bShow = true;                 // no shown card count is on display
    bool isAutoWait = false;           // the server has yet to answer to a tap on auto play
    Running AutoCoroutine, blinking_;
    Tween no2DownFade_;

    FIELD(SideMenu, panelMenu);
    Ref<Button> TmpBtnObj;  // what the server's last word on a button was about
    FIELD(Object, objMacroBtnsGroup);
    std::vector<Ref<Label>> lb_MacroLabels;
    std::array<Ref<Label>, 2> chatLines_;  // the newest one below
    FIELD(Object, obj_GameWaitMsg);
    Ref<TableDialog> p_GoShopReqMsg, p_FoldOutReqMsg, p_DisconnectMsg, p_Afk;
    Ref<PublicMessage> p_PublicMsg;
};
