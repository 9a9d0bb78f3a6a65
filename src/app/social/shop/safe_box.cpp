/*
 * Runs the window of the player's safe, where gold moves between the balance and the safe and past
 * moves are listed. The server's answers fill _infoSafeBox and _infoHistory, and the labels, rows
 * and buttons are written from these. The amount buttons add up a sum in m_lNowMoney, which a
 * deposit or withdrawal sends along with the session's id; the balances on screen change only when
 * the server answers. Show has to come first, because it brings the id that these requests carry.
 */
#include "app/social/shop/safe_box.h"

#include <algorithm>

#include "app/login/pads/password_popups.h"
#include "app/social/shop/safe_passwords.h"
#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "net/session/session_requests.h"
#include "ui/money_plate.h"

namespace {

constexpr int64_t kMostMoney = 99'999'999'999;
constexpr Vec2 kRow{1060, 56};
// The heads and the rows of the history share these positions, so that the columns line up.
constexpr float kColumns[] = {-400, -130, 135, 400};
// These indexes must match the order of the captions and of the pages that Build hands to the
// tabs.
constexpr int kSafeTab = 0, kHistoryTab = 1;

int64_t AmountOf(const st00_ADJMONEYITEM01& item) {
    return cGlobalFunctions::Get_INT64(item.nGAMEMONEY_H, item.nGAMEMONEY_L);
}

}  // namespace

void AddSafeWindows(Object* uiRoot) {
    ADD(PANEL_SafeSetPassword, uiRoot);
    ADD(PANEL_SafeInputPassword, uiRoot);
    ADD(PANEL_SafeBox, uiRoot);
}

void PANEL_SafeBox::Build() {
    using enum LTEXTUIIDX;
    Window({1120, 650}, T_SAFE_TITLE);
    CloseButton();
    tabs = Layer({-340, 212})->object->Add<Tabs>(Vec2{200, 60}, std::vector<Words>{T_SAFE_TITLE, T_SAFE_INFO});
    tabs->Tab(kSafeTab)->object->name = "OnSafeBoxTab";
    tabs->Tab(kHistoryTab)->object->name = "OnHistoryTab";
    // This only sends the request. ShowSafeBoxTab or ShowHistoryTab chooses the tab once the data
    // has arrived.
    tabs->onAsk = [](int tab) {
        tab == kHistoryTab ? SessionRequests::_req_SafeHistory() : SessionRequests::_req_SafeInfo();
    };
    ButtonAt({390, 212}, T_CHANGEPASSWORD, CALL(OnPasswordChange), {290, 64}, Style::kIvoryButton);
    // Each block below ends its `in` before the next one begins, so that the parts of the two
    // pages go into separate groups.
    Object *safe = Group({}, "safe"), *history = Group({}, "history");
    {
        const auto in = In(safe);
        BuildSafe();
    }
    {
        const auto in = In(history);
        BuildHistory();
    }
    tabs->SetPages({safe, history});
}

// Places the caption 50 above the plate and returns the plate's label, which the caller keeps to
// write the amount later.
Label* PANEL_SafeBox::Amount(Vec2 at, Words caption) {
    Text(at + Vec2{0, 50}, 480, std::move(caption), Style::kCaption);
    return Layer(at)->object->Add<MoneyPlate>(Vec2{480, 58})->label.get();
}

void PANEL_SafeBox::BuildSafe() {
    using enum LTEXTUIIDX;
    m_lbMyMoney = Amount({-265, 96}, T_MY_GOLD);
    m_lbSafeMoney = Amount({265, 96}, T_SAFE_SAFE_MONEY);
    for (int i = 0; i < std::ssize(m_arrMoney); ++i) {
        // The offset of 2.5 centres six buttons, from -430 to 430 in steps of 172.
        const float x = (static_cast<float>(i) - 2.5f) * 172;
        m_arrMoney[i] = ButtonAt({x, 14}, {}, CALL(OnItem, i), {164, 72}, {"BTN_CLAIM", {25, Style::kGold, "bold"}});
    }
    m_lbNowMoney = Layer({-60, -72})->object->Add<MoneyPlate>(Vec2{480, 64})->label.get();
    ButtonAt({292, -72}, T_USERINFO_GOLDRESET, CALL(OnClear), {190, 72}, Style::kIvoryButton);
    constexpr Vec2 kMove{300, 76};
    m_btnDeposit = ButtonAt({-265, -164}, T_DEPOSIT, CALL(OnDeposit), kMove);
    m_btnWithdraw = ButtonAt({265, -164}, T_WITHDRAWAL, CALL(OnWithdraw), kMove);
    m_btnAllDeposit = ButtonAt({-265, -246}, T_DEPOSITALL, CALL(OnAllDeposit), kMove, Style::kIvoryButton);
    m_btnAllWithdraw = ButtonAt({265, -246}, T_WITHDRAWALALL, CALL(OnAllWithdraw), kMove, Style::kIvoryButton);
    m_lbRemainCount = Paragraph({0, -206}, {210, 70}, {}, {23, Style::kInk});
}

void PANEL_SafeBox::BuildHistory() {
    using enum LTEXTUIIDX;
    const LTEXTUIIDX heads[] = {T_DATE, T_DEPOSIT, T_WITHDRAWAL, T_BALANCE};
    for (int i = 0; i < 4; ++i) Text({kColumns[i], 150}, 250, heads[i], Style::kCaption);
    m_gridList = Layer({0, -58})->object->Add<Rows>(Vec2{1070, 364}, kRow.y, M_NO_LIST_SAFE_INFOS);
    m_btnMore = IconAt({0, -280}, "ARROW_DOWN", CALL(OnMore), {56, 56});
}

void PANEL_SafeBox::OnCreate() {
    Popup::OnCreate();
    // This message opens the window, while the four below only update a window that is already
    // open.
    On<R_00_SHOW_SAFE01>(&PANEL_SafeBox::Show);
    On<R_00_REF_SAFESAFE01>(&PANEL_SafeBox::ShowSafeBoxTab);
    On<R_00_REF_SAFEHISTORY01>(&PANEL_SafeBox::ShowHistoryTab);
    On<R_00_ADD_SAFEHISTORY01>(&PANEL_SafeBox::AddSafeInfo);
    On<R_00_SUCC_SAFEINOUT01>(&PANEL_SafeBox::SuccessInOut);
}

int64_t PANEL_SafeBox::SafeMoney() const {
    return cGlobalFunctions::Get_INT64(_infoSafeBox.nSAFEMONEY_H, _infoSafeBox.nSAFEMONEY_L);
}

int64_t PANEL_SafeBox::MyMoney() const {
    return cGlobalFunctions::Get_INT64(_infoSafeBox.nMYMONEY_H, _infoSafeBox.nMYMONEY_L);
}

void PANEL_SafeBox::Show(const R_00_SHOW_SAFE01& info) {
    _infoSafeBox = info;
    ShowSafe();
    Open();
}

void PANEL_SafeBox::ShowSafe() {
    tabs->Choose(kSafeTab);
    const auto& items = _infoSafeBox.lMONEYITEMLIST;
    for (size_t i = 0; i < m_arrMoney.size(); ++i) {
        // The server decides how many amounts there are: with four in the list, the buttons from
        // index 4 on are hidden.
        m_arrMoney[i]->object->SetActive(i < items.size());
        if (i >= items.size()) continue;
        auto* label = CaptionOf(m_arrMoney[i].get());
        label->SetText(cGlobalFunctions::GetMoneyString(AmountOf(items[i]), label));
    }
    m_lbSafeMoney->SetText(cGlobalFunctions::GetMoneyString(SafeMoney(), m_lbSafeMoney.get()));
    m_lbMyMoney->SetText(cGlobalFunctions::GetMoneyString(MyMoney(), m_lbMyMoney.get()));
    m_lbRemainCount->SetText(TextOf(LTEXTUIIDX::T_SAFE_REMAIN_COUNT) + " : " +
                             std::to_string(_infoSafeBox.nREMAINCOUNT));
    // Every refresh drops the sum entered so far and checks the buttons against the new balances.
    SetNowMoney(0);
}

void PANEL_SafeBox::SetNowMoney(int64_t money) {
    // Taps can't raise the sum beyond the limit: 99,999,999,000 plus 5,000 becomes 99,999,999,999.
    m_lNowMoney = std::min(money, kMostMoney);
    m_lbNowMoney->SetText(cGlobalFunctions::GetMoneyString(m_lNowMoney, m_lbNowMoney.get()));
    // With a balance of 300, a safe of 1,000 and 500 entered, only the withdrawal can be used. A
    // sum of 0 leaves both buttons usable, but Move sends nothing for it.
    m_btnDeposit->SetUsable(MyMoney() >= m_lNowMoney);
    m_btnWithdraw->SetUsable(SafeMoney() >= m_lNowMoney);
    m_btnAllDeposit->SetUsable(MyMoney() != 0);
    m_btnAllWithdraw->SetUsable(SafeMoney() != 0);
}

void PANEL_SafeBox::OnItem(int item) {
    // The button's index is also the index in the list, which may be shorter than the row of
    // buttons. Taps add up, so 100 and then 500 give 600.
    if (item < std::ssize(_infoSafeBox.lMONEYITEMLIST))
        SetNowMoney(m_lNowMoney + AmountOf(_infoSafeBox.lMONEYITEMLIST[item]));
}

// Splits the amount into the two halves that the request carries. The balances stay as they are
// until SuccessInOut receives the answer.
void PANEL_SafeBox::Move(SAFEMOVETYPE type, int64_t money) {
    if (money != 0)
        SessionRequests::_req_SafeInOut(static_cast<int>(type), _infoSafeBox.szSAFESESSIONID,
                                        cGlobalFunctions::Get_HighMoney(money), cGlobalFunctions::Get_LowMoney(money));
}

void PANEL_SafeBox::OnDeposit() { Move(SAFEMOVETYPE::DEPOSIT, m_lNowMoney); }
void PANEL_SafeBox::OnWithdraw() { Move(SAFEMOVETYPE::RETRIEVAL, m_lNowMoney); }
// Moves the whole balance as last reported by the server, whatever sum has been entered.
void PANEL_SafeBox::OnAllDeposit() { Move(SAFEMOVETYPE::DEPOSITALL, MyMoney()); }
void PANEL_SafeBox::OnAllWithdraw() { Move(SAFEMOVETYPE::RETRIEVALALL, SafeMoney()); }

void PANEL_SafeBox::SuccessInOut(const R_00_SUCC_SAFEINOUT01& info) {
    // An answer that arrives after the window was closed is dropped. The handlers for both tabs
    // and for further history do the same.
    if (!object->ActiveSelf()) return;
    // Only the balances and the remaining count are replaced, so the session's id and the list of
    // amounts stay valid for the next move.
    _infoSafeBox.nSAFEMONEY_H = info.nSAFEMONEY_H;
    _infoSafeBox.nSAFEMONEY_L = info.nSAFEMONEY_L;
    _infoSafeBox.nMYMONEY_H = info.nMYMONEY_H;
    _infoSafeBox.nMYMONEY_L = info.nMYMONEY_L;
    _infoSafeBox.nREMAINCOUNT = info.nREMAINCOUNT;
    ShowSafe();
}

void PANEL_SafeBox::ShowSafeBoxTab(const R_00_REF_SAFESAFE01& info) {
    if (!object->ActiveSelf()) return;
    // Keeps the id that Show received and replaces everything else. The values have no names here,
    // so their order must follow the fields of the struct.
    _infoSafeBox = {_infoSafeBox.szSAFESESSIONID,
                    info.nSAFEMONEY_H,
                    info.nSAFEMONEY_L,
                    info.nMYMONEY_H,
                    info.nMYMONEY_L,
                    info.nREMAINCOUNT,
                    info.lMONEYITEMLIST};
    ShowSafe();
}

void PANEL_SafeBox::ShowHistoryTab(const R_00_REF_SAFEHISTORY01& info) {
    if (!object->ActiveSelf()) return;
    _infoHistory = info;
    // Must be set before the rows are filled, because WriteRow uses it to tell the first page from
    // later ones.
    firstPage_ = info.lSAFEHISTORYLIST.size();
    tabs->Choose(kHistoryTab);
    m_gridList->Fill(firstPage_, [this](Row& row, int i) { WriteRow(row, i); });
    CheckMore();
}

// The server marks a withdrawal as RETRIEVAL on the first page, but as DEPOSITALL on later pages.
void PANEL_SafeBox::WriteRow(Row& row, int i) {
    const auto& entry = _infoHistory.lSAFEHISTORYLIST[i];
    using enum SAFEMOVETYPE;
    // With 20 entries on the first page, entry 19 is compared with RETRIEVAL and entry 20 with
    // DEPOSITALL.
    const auto taken = static_cast<size_t>(i) < firstPage_ ? RETRIEVAL : DEPOSITALL;
    row.Image({}, i % 2 ? "LIST_DATE_SAFE_2" : "LIST_DATE_SAFE_1", kRow - Vec2{0, 4}, "Panels");
    row.Text({kColumns[0], 0}, 240, entry.szDATE);
    const auto money = [&](float x, int32_t high, int32_t low) {
        row.Image({x, 0}, "PAD_MONEY", {236, 42}, "Rewards");
        auto* label = row.Text({x, 0}, 216, {}, {25, Style::kGold, "bold"});
        label->SetText(cGlobalFunctions::GetMoneyString(cGlobalFunctions::Get_INT64(high, low), label));
    };
    const auto moved = [&](float x, bool shown) {
        // The cast to void gives both branches the same type, as the conditional operator
        // requires.
        shown ? money(x, entry.nMOVEMONEY_H, entry.nMOVEMONEY_L) : void(row.Text({x, 0}, 100, "-"));
    };
    // An entry fills at most one of these two columns, and a type that matches neither leaves a
    // dash in both.
    moved(kColumns[1], entry.nMOVETYPE == DEPOSIT);
    moved(kColumns[2], entry.nMOVETYPE == taken);
    money(kColumns[3], entry.nCURRENTMONEY_H, entry.nCURRENTMONEY_L);
}

void PANEL_SafeBox::AddSafeInfo(const R_00_ADD_SAFEHISTORY01& info) {
    if (!object->ActiveSelf()) return;
    auto& known = _infoHistory.lSAFEHISTORYLIST;
    // New entries go to the end, so the rows already written keep their indexes and firstPage_
    // still marks where the first page ends.
    known.insert(known.end(), info.lSAFEHISTORYLIST.begin(), info.lSAFEHISTORYLIST.end());
    _infoHistory.nCURRENTPAGE = info.nADDEDPAGE;
    _infoHistory.nMAXPAGE = info.nMAXPAGE;
    m_gridList->Refresh(known.size());
    CheckMore();
}

void PANEL_SafeBox::CheckMore() { m_btnMore->SetUsable(_infoHistory.nCURRENTPAGE < _infoHistory.nMAXPAGE); }

void PANEL_SafeBox::OnMore() {
    const int next = _infoHistory.nCURRENTPAGE + 1;
    next < _infoHistory.nMAXPAGE ? SessionRequests::_req_MoreSafeHistory(next) : CheckMore();
}

// Opens the window for a new password above the safe, which stays open.
void PANEL_SafeBox::OnPasswordChange() {
    constexpr int kSafe = 1;
    auto* popup = PANEL_ChangePassword::GetInstance();
    popup->Show(true, kSafe, [popup] {
        cPopupManager::gInstance->AddPopup(popup->object, popup->GetEnableWindowFunc(), popup->GetWallScreen(), false,
                                           true);
    });
}

void PANEL_SafeBox::EnableWindow(bool bIsEnable) {
    Popup::EnableWindow(bIsEnable);
    // Drops the rows when the window closes. ShowHistoryTab fills them again from a new answer.
    if (!bIsEnable) m_gridList->Clear();
}
