/*
 * Lists the ways to free gold that a server message names, and on a press of a row's button
 * reports the chosen way and closes.
 */
#include "app/social/rewards/free_gold_guide.h"

#include "core/text/tables/app.h"

void PANEL_FreeGoldGuide::Build() {
    Window({900, 560}, " ");
    CloseButton();
    m_grid = Layer({0, -36})->object->Add<Rows>(Vec2{840, 440}, 110.f);
}

void PANEL_FreeGoldGuide::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_FREEMONEYLINK01>(&PANEL_FreeGoldGuide::Show);
}

void PANEL_FreeGoldGuide::Show(const R_00_SHOW_FREEMONEYLINK01& info) {
    constexpr int kAboveAll = 500;
    m_lbTitle->SetText(info.szTITLE);
    // The row builder reads this member and not the message, so it must be set before Fill.
    _listFreeGold = info.lLINKLIST;
    Open(true, true, kAboveAll);
    m_grid->Fill(_listFreeGold.size(), [this](Row& row, int i) {
        const auto& way = _listFreeGold[i];
        row.Image({}, "PLATE_ROW", {836, 100});
        row.Text({-396, 24}, 560, way.szTITLE, Style::Left(Style::kCaption));
        row.Paragraph({-396, -18}, {560, 50}, way.szGUIDEMSG, Style::Left({22, Style::kInk}));
        // Passes the number that the server gave to the way, not the position of the row.
        row.ButtonAt({316, 0}, LTEXTUIIDX::T_OK, CALL(ReqLink, way.nLINKIDX), {170, 72});
    });
}

void PANEL_FreeGoldGuide::ReqLink(int nIndex) {
    S_00_REQ_FREEMONEYLINK01{.nLINKIDX = nIndex}.send();
    OnClose();
}
