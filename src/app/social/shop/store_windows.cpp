/*
 * Shows goods in a window of their own, reports a successful purchase, and builds the shop that
 * fits the platform. SetList keeps the goods and, if they are of type INAPP, initialises the store
 * with them. A tap remembers the item and asks the store about uncompleted purchases; the answer
 * leads to the purchase question or to a message that refuses it.
 */
#include "app/social/shop/store_windows.h"

#include "app/popup/loading.h"
#include "app/popup/message_box.h"
#include "app/social/shop/get_gold.h"
#include "app/social/shop/purchase_questions.h"
#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "net/session/session_requests.h"

void PANEL_InApp::Build() {
    Window({1180, 620}, LTEXTUIIDX::T_INAPP);
    CloseButton();
    m_gridInApp = Layer({0, -36})->object->Add<Rows>(Vec2{1130, 500}, kGoodsHeight);
}

void PANEL_InApp::OnCreate() {
    Popup::OnCreate();
    On<PurchaseEnded>(&PANEL_InApp::EndPurchase);
}

void PANEL_InApp::SetList(GOODSTYPE type, List<st00_GOODSDATA01> listInfos) {
    _eType = type;
    _listInfos = std::move(listInfos);
    // Reads the member, because the argument was moved from in the line above.
    ShowGoods(*m_gridInApp, _listInfos, [this](const auto& info) -> Call { return CALL(OnItemInAppClick, info); });
    if (_eType == GOODSTYPE::INAPP) InitInapp();
}

void PANEL_InApp::InitInapp() {
    if (cInappManager::bIsIABStart())
        cInappManager::Instance->InitIAB(_listInfos, {this, &PANEL_InApp::DoneCheckUncompletedPurchase});
}

// Neither result matters here: the answer only ends the loading display.
void PANEL_InApp::DoneCheckUncompletedPurchase(bool, bool) { PANEL_Loading::g_Instance->StopLoading(); }

void PANEL_InApp::OnItemInAppClick(const st00_GOODSDATA01& info) {
    _infoSelectItem = info;
    // For goods of another type, or while the store has not started, a tap has no further effect.
    if (_eType == GOODSTYPE::INAPP && cInappManager::bIsIABStart())
        cInappManager::Instance->CheckUncompletedPurchase(
            _listInfos, {this, &PANEL_InApp::DoneCheckUncompletedPurchaseForOnItmeClick});
}

void PANEL_InApp::DoneCheckUncompletedPurchaseForOnItmeClick(bool bSuccess, bool bCheckResult) {
    PANEL_Loading::g_Instance->StopLoading();
    if (!bSuccess) return;
    if (!bCheckResult) return PANEL_QuestionPurchase::GetInstance()->Show(_infoSelectItem);
    PANEL_MessageBox::GetInstance()->Show(true, MESSAGE_WINDOW_TYPE::CLOSE, {}, LTEXTUIIDX::IAP_FAILED_PURCHASE, {},
                                          true);
}

void PANEL_InApp::EndPurchase(const PurchaseEnded& purchase) {
    // While this window is closed it ignores the event, which PANEL_Shop receives as well.
    if (!purchase.bSuccess || !object->ActiveSelf()) return;
    SessionRequests::req_RefreshMoney(0);
    InitInapp();
}

void PANEL_SuccessPurchase::Build() {
    MessageWindow(LTEXTUIIDX::T_SUCCESSPURCHASE);
    m_lbMessage = Message();
    MiddleButton(LTEXTUIIDX::T_OK, CALL(OnOK));
    CloseButton();
}

void PANEL_SuccessPurchase::Show(int64_t received) {
    m_lbMessage->SetText(TextOf(LTEXTUIIDX::T_SUCCESS_RECEIVE) + " " +
                         cGlobalFunctions::GetMoneyImageString(received, false));
    Open(false);
}

void PANEL_SuccessPurchase::OnClose() {
    // Started on closing, not in Show, so the effect follows the message.
    cGetGoldManager::GetInstance()->PlayGetGold();
    PopupBase::OnClose();
}

void ShopSelector::OnStart() {
    // Every platform except iOS gets AndroidShop. The shop is built under the parent of this
    // object, next to it and not below it.
    const auto& build = cGlobalInfos::IsPlatformIOS() ? IOSShop : AndroidShop;
    build(Object::Make("P_Shop", object->Parent(), {0, 30}));
}
