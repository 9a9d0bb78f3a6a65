#pragma once
#include "games/climbing/seats/player.h"
#include "games/table/hud/table_hud.h"

// The buttons that all climbing games have: throw, pass, sort the hand, lower the cards, and show how few are left.
class CardHud : public TableHud {
public:
    static inline Ref<CardHud> Instance;
    void OnCreate() override { Instance = this, TableHud::OnCreate(); }

    int showCardCnt = 3;  // how often the player may still show the number of cards

    FIELD(Button, btnThrow);
    FIELD(Button, btnPass);
    FIELD(Button, btnSort);
    FIELD(Button, btnReturn);
    FIELD(Button, btnShow);

    virtual void HideShowBtn() = 0;
    // Counts one use of `btnShow`, and hides it for so many seconds.
    void HideShowBtnTime(float time);

    // Show or hide the question whether to stand up, the question whether to end auto play, and the notice to wait for
    // the next hand.
    void FoldStandUpMsgOnoff(bool on) { p_FoldStandUpReqMsg->Show(on); }
    void AutoCloseMsgOnoff(bool on);
    void GameWaitMsgOnOff(bool on) { obj_GameWaitMsg->SetActive(on); }

protected:
    void BuildWaitNotice();
    void BuildQuestions();
    bool MayShowCount() const;
    // During the player's turn, lights the cards until some are selected, and the buttons that can be pressed.
    void LightTurn(bool mine, std::vector<Ref<Object>> buttons);
    void ThrowBtnClick();
    void PassBtnClick();
    void ShowBtnClick();
    // Ends the player's turn on the screen. The server may still refuse the play.
    virtual void EndTurn();
    void ShowAuto() override;

private:
    void delayShow();
    void FoldStandUpClose() { FoldStandUpMsgOnoff(false); }
    void AutoCloseMsgClose() { AutoCloseMsgOnoff(false); }

    FIELD(Object, obj_GameWaitMsg);
    Ref<TableDialog> p_FoldStandUpReqMsg, p_AutoCloseMsg;
    bool bShow = true;  // the number of the player's cards is not shown at the moment
};
