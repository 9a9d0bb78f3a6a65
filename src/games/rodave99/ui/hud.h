#pragma once
#include "games/table/hud/table_hud.h"

// What lies around the Rodave99 table: leaving, standing up, the settings, and the dialogs.
class Rodave99GameButton : public TableHud {
protected:
    void Build() override;

private:
    void StandUpBtnClick();
};
