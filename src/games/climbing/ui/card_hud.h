#pragma once
#include "games/climbing/seats/player.h"
#include "games/table/hud/table_hud.h"

// The buttons of the own turn that all climbing games have: to throw, to pass, and to show how few cards one holds.
class CardHud : public TableHud {
public:
    static inline Ref<CardHud> Instance;
    void OnCreate() override { Instance = this, TableHud::OnCreate(); }

    int showCardCnt = 3;  // how often the player may still show how few cards he holds

    FIELD(Button, btnThrow);
    FIELD(Button, btnPass);
    FIELD(Button, btnSort);
    FIELD(Button, btnReturn);
    FIELD(Button, btnShow);

    virtual void HideShowBtn() = 0;
    // His count is on display for so long.
    void HideShowBtnTime(float time);

    // Questions and a notice for which a room may have use.
    void FoldStandUpMsgOnoff(bool on) { p_FoldStandUpReqMsg->Show(on); }
    void AutoCloseMsgOnoff(bool on);
    void GameWaitMsgOnOff(bool on) { obj_GameWaitMsg->SetActive(on); }

protected:
    void BuildWaitNotice();
    void BuildQuestions();
    bool MayShowCount() const;
    // While it is the player's turn his cards lie in light until he has chosen some, and the buttons that he can press.
    void LightTurn(bool mine, std::vector<Ref<Object>> buttons);
    void ThrowBtnClick();
    void PassBtnClick();
    void ShowBtnClick();
    // The server is asked: nothing more can be done in this turn.
    virtual void EndTurn();
    void ShowAuto() override;

private:
    void delayShow();
    void FoldStandUpClose() { FoldStandUpMsgOnoff(false); }
    void AutoCloseMsgClose() { AutoCloseMsgOnoff(false); }

    FIELD(Object, obj_GameWaitMsg);
    Ref<TableDialog> p_FoldStandUpReqMsg, p_AutoCloseMsg;
    bool bShow = true;  // no shown card count is on display
};
