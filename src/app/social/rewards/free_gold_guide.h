#pragma once
#include "app/popup/popup_base.h"
#include "protocol/main/safe.h"
#include "ui/rows.h"

// Lists further ways to get free gold, and sends the chosen one to the server.
class PANEL_FreeGoldGuide : public Popup<PANEL_FreeGoldGuide> {
public:
    Ref<Rows> m_grid;

    void Show(const R_00_SHOW_FREEMONEYLINK01& info);
    void ReqLink(int nIndex);

    void Build() override;
    void OnCreate() override;

private:
    List<st00_FREEMONEYLINK01> _listFreeGold;
};
