/*
 * Declares a window that gathers all received pages in one message object, whose page numbers tell
 * whether more can be requested.
 */
#pragma once
#include "app/popup/popup_base.h"
#include "protocol/main/gifts.h"
#include "ui/rows.h"

// Lists past gifts.
class PANEL_GiftHistory : public Popup<PANEL_GiftHistory> {
public:
    FIELD(Button, m_btnMore);
    Ref<Rows> m_gridList;

    void Show(const R_00_GIFTHISTORY01& info);
    void AddInfo(const R_00_GIFTHISTORY01& info);
    void OnMore();

    void Build() override;
    void OnCreate() override;

private:
    // The same message serves two purposes: it opens a closed window, and adds a page to an open
    // one.
    void Hear(const R_00_GIFTHISTORY01& info) { object->ActiveSelf() ? AddInfo(info) : Show(info); }
    void CheckMaxPage() { m_btnMore->SetUsable(_infoGiftHistory.nCURPAGE < _infoGiftHistory.nMAXPAGE); }

    R_00_GIFTHISTORY01 _infoGiftHistory;
};
