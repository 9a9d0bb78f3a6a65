#pragma once
#include "games/table/hud/table_hud.h"

// What lies around the Rodave99 table: leaving, standing up, the last games, the settings, and the dialogs.
class Rodave99GameButton : public TableHud {
protected:
    void Build() override;
    void AskWhetherToLeave() override;

private:
    void OutBtnClick();
    void OutYes();
    void OutNo() { p_LeaveMsg->Show(false); }
    void StandUpBtnClick();
    void StandUpYes();
    void StandUpNo() { p_FoldStandUpReqMsg->Show(false); }
    void OnGuide();
    void OnHistory();

    Ref<TableDialog> p_LeaveMsg, p_FoldStandUpReqMsg;
};
