/*
 * Shows past gifts page by page. The first message opens the window and fills the list, and later
 * ones add their gifts at the end. The arrow button asks for the page after the last one received,
 * until the highest page has been reached.
 */
#include "app/social/rewards/gift_history.h"

#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "net/session/session_requests.h"

namespace {

// The headings and the cells of the rows share these positions, so the columns line up.
constexpr float kUser = -270, kGold = 60, kDay = 290;
constexpr Vec2 kRow{900, 60};

}  // namespace

void PANEL_GiftHistory::Build() {
    using enum LTEXTUIIDX;
    Window({960, 650}, T_GIFTHISTORY);
    CloseButton();
    Text({kUser, 214}, 300, T_GIFTHISTORYUSER, Style::kCaption);
    Text({kGold, 214}, 220, T_GIFTHISTORYGOLD, Style::kCaption);
    Text({kDay, 214}, 300, T_GIFTHISTORYDAY, Style::kCaption);
    m_gridList = Layer({0, -22})->object->Add<Rows>(Vec2{910, 420}, kRow.y, M_NO_LIST_SAFE_INFOS);
    m_btnMore = IconAt({0, -278}, "ARROW_DOWN", CALL(OnMore), {60, 60});
}

void PANEL_GiftHistory::OnCreate() {
    Popup::OnCreate();
    On<R_00_GIFTHISTORY01>(&PANEL_GiftHistory::Hear);
}

void PANEL_GiftHistory::Show(const R_00_GIFTHISTORY01& info) {
    // The row builder reads this copy, which AddInfo later extends, so it must not rely on the
    // message.
    _infoGiftHistory = info;
    Open();
    m_gridList->Fill(info.lHISTORYLIST.size(), [this](Row& row, int i) {
        const auto& gift = _infoGiftHistory.lHISTORYLIST[i];
        // Plates alternate by row, and being 6 lower than the row's 60 they leave a gap between
        // rows.
        row.Image({}, i % 2 ? "PAD_GIFTHISTORY_2" : "PAD_GIFTHISTORY_1", kRow - Vec2{0, 6}, "Panels");
        row.Text({kUser, 0}, 320, gift.szNICK);
        row.Image({kGold, 0}, "PAD_MONEY", {210, 42}, "Rewards");
        auto* gold = row.Text({kGold, 0}, 190, {}, {25, Style::kGold, "bold"});
        gold->SetText(cGlobalFunctions::GetMoneyString(gift.stGIFTMONEY, gold));
        row.Text({kDay, 0}, 280, gift.szDATE, {23, Style::kInk});
    });
    CheckMaxPage();
}

void PANEL_GiftHistory::AddInfo(const R_00_GIFTHISTORY01& info) {
    auto& known = _infoGiftHistory.lHISTORYLIST;
    known.insert(known.end(), info.lHISTORYLIST.begin(), info.lHISTORYLIST.end());
    // The page numbers must be taken over too, because OnMore and CheckMaxPage work from them.
    _infoGiftHistory.nCURPAGE = info.nCURPAGE;
    _infoGiftHistory.nMAXPAGE = info.nMAXPAGE;
    m_gridList->Refresh(known.size());
    CheckMaxPage();
}

void PANEL_GiftHistory::OnMore() {
    if (_infoGiftHistory.nCURPAGE < _infoGiftHistory.nMAXPAGE)
        SessionRequests::req_GiftHistory(_infoGiftHistory.nCURPAGE + 1);
}
