#pragma once
#include "app/popup/popup_base.h"
#include "protocol/room/rodave99.h"
#include "ui/rows.h"

// Lists the results of the last hands at this table.
class PANEL_HISTORY : public Popup<PANEL_HISTORY> {
public:
    void SetHistory(const R_39_HISTORYMSG& news);
    void OnOpen();

protected:
    void Build() override;

private:
    std::vector<std::string> lines_;  // the latest hand first
    std::string own_;                 // the player's id, kept after standing up
    Ref<Rows> m_tlHistory;
};
