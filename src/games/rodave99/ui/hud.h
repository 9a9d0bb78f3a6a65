#pragma once
#include "games/table/hud/table_hud.h"

// The controls around the Rodave99 table, such as the menu and the latest lines of the chat.
class Rodave99GameButton : public TableHud {
protected:
    void Build() override;
    bool HasStakes() const override;

private:
    void OutBtnClick();
    void StandUpBtnClick();
    void StandUpYes();
    void StandUpNo() { p_FoldStandUpReqMsg->Show(false); }
    void OnGuide();
    void OnHistory();

    Ref<TableDialog> p_FoldStandUpReqMsg;
};
