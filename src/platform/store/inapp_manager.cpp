/*
 * Leads a purchase through its steps, with one handler called per frame for the current step.
 * Requests set eIABStep and call the store, whose answer lands in GoogleIABEventListener; the
 * handler for that step picks it up with Take and starts the next one. InitIAB connects, asks for
 * unfinished purchases and then answers its caller once through Done. A bought purchase goes on to
 * SaveLog, the receipt page and consumption, while purchases that the server has credited go
 * straight to consumption.
 */
#include "platform/store/inapp_manager.h"

#include <algorithm>

#include "app/popup/loading.h"
#include "core/store/launch_settings.h"
#include "core/text/global_functions.h"
#include "engine/device/device.h"

using enum LTEXTUIIDX;
using enum IAB_EVENT;
using Slot = GoogleIABEventListener;

namespace {

// Describes goods and price, such as "5,500G: $ 1.99".
std::string Offer(const st00_GOODSDATA01& goods) {
    using Money = cGlobalFunctions;
    const int64_t gold = Money::Get_INT64(goods.nRECVALUE_H, goods.nRECVALUE_L),
                  price = Money::Get_INT64(goods.nPAYVALUE_H, goods.nPAYVALUE_L);
    return Money::GetMoneyImageString(gold, false) + ": " + Money::GetMoneyStringForDollar(price);
}

}  // namespace

void cInappManager::OnCreate() {
    Instance = this;
    // This key serves until the server sends its own in OnKey. InitIAB hands over whichever is
    // there at that moment, so a later key has an effect only at the next initialization.
    _g_strAndroidKey = LaunchSettings::all["storeKey"];
    On<R_00_DATA_IABKEY01>(&cInappManager::OnKey);
    On<R_00_DATA_IABCONSUMEORDER01>(&cInappManager::OnCredited);
    On<R_00_SUCC_SAVEINAPPLOG01>(&cInappManager::OnLogSaved);
    On<PageAnswer>(&cInappManager::OnPageAnswer);
}

void cInappManager::OnKey(const R_00_DATA_IABKEY01& key) { _g_strAndroidKey = key.szLICENCEKEY; }

// This and CheckUncompletedPurchase pass the call to each other depending on _bReadyIABBilling.
// The flag doesn't change on the way, so the call is passed on at most once.
void cInappManager::InitIAB(const List<st00_GOODSDATA01>& goods, returnFunc returnFunction) {
    lIABProductIdList.clear();
    for (const auto& one : goods) lIABProductIdList.push_back(one.szITEMCODE);
    if (_bReadyIABBilling) return CheckUncompletedPurchase(goods, std::move(returnFunction));
    // Has to be read before the move below, which may empty returnFunction.
    window_ = returnFunction.window;
    _returnFunction = std::move(returnFunction);
    if (!bIsIABStart()) return;
    Say(IAP_IS_INITIALIZE);
    eIABStep = IAB_STEP::IAB_INIT_WAIT;
    StoreBilling::Instance->init(_g_strAndroidKey);
}

void cInappManager::CheckUncompletedPurchase(const List<st00_GOODSDATA01>& goods, returnFunc returnFunction) {
    if (!_bReadyIABBilling) return InitIAB(goods, std::move(returnFunction));
    window_ = returnFunction.window;
    _returnFunction = std::move(returnFunction);
    RefreshIABInventory();
}

void cInappManager::RefreshIABInventory() {
    Say(IAP_START_PENDING_PUR);
    eIABStep = IAB_STEP::IAB_QUERY_INVENTORY_WAIT;
    StoreBilling::Instance->queryInventory(lIABProductIdList);
}

void cInappManager::PurchaseIAB(const st00_GOODSDATA01& goods) {
    if (!_bReadyIABBilling) return SayAtLast(IAP_FAILED_INITIALIZE);
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::LOADING, true);
    PANEL_Loading::g_Instance->SetMessage({});  // the overlay may still have an older text
    eIABStep = IAB_STEP::IAB_PURCHASE_RESULT_WAIT;
    StoreBilling::Instance->purchaseProduct(goods.szITEMCODE, Offer(goods));
}

std::vector<std::string> cInappManager::GetIABOrderId() {
    std::vector<std::string> ids;
    // IDs without a dot are left out, since they have no separate server part to send.
    for (const auto& purchase : Slot::purchasesList)
        if (purchase.orderId.find('.') != std::string::npos) ids.push_back(purchase.ServerOrderId());
    return ids;
}

void cInappManager::ProcessIABUncompletedPurchase() {
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::LOADING, true);
    eIABStep = IAB_STEP::IAB_PENDING_BILLING_CHECK;
}

// The server has already credited these purchases, so they are only consumed and not checked again.
void cInappManager::OnCredited(const R_00_DATA_IABCONSUMEORDER01& orders) {
    if (!bIsIABStart()) return;
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::LOADING, true);
    lNeedConsumePurchase.clear();
    for (const auto& id : orders.lORDERIDLIST) {
        // The server sends only its part of the ID, so "3312-1111" has to find "GPA.3312-1111";
        // hence the search within the text. An empty ID would be found in every order, so it is
        // ruled out first.
        const auto found = std::ranges::find_if(Slot::purchasesList, [&](const StorePurchase& purchase) {
            return !id.empty() && purchase.orderId.find(id) != std::string::npos;
        });
        if (found == Slot::purchasesList.end()) continue;
        // Copied before erase destroys the element. As it leaves the list, a repeated ID finds
        // nothing and is skipped.
        lNeedConsumePurchase.push_back(*found);
        Slot::purchasesList.erase(found);
    }
    // Set even if no order matched: ConsumeNext then goes on to the purchases that remain, or
    // reports that none are left.
    eIABStep = IAB_STEP::IAB_PENDING_BILLING_CONSUME_REQ;
}

void cInappManager::OnFrame() {
    if (!bIsIABStart()) return;
    switch (eIABStep) {
        case IAB_STEP::NONE:
            return;
        case IAB_STEP::IAB_INIT_WAIT:
            return AwaitBilling();
        case IAB_STEP::IAB_QUERY_INVENTORY_WAIT:
            return AwaitInventory();
        case IAB_STEP::IAB_PENDING_BILLING_CONSUME_REQ:
            return ConsumeNext();
        case IAB_STEP::IAB_PENDING_BILLING_CONSUME_WAIT:
            return AwaitNextConsumed();
        case IAB_STEP::IAB_PENDING_BILLING_CHECK:
            return CheckNext();
        case IAB_STEP::IAB_PURCHASE_RESULT_WAIT:
            return AwaitPurchase();
        case IAB_STEP::IAB_SAVELOG_REQ_WAIT:
            return AwaitSaveLog();
        case IAB_STEP::BEVRIN_RECEIPT_VALID_WAIT:
            return AwaitReceipt();
        case IAB_STEP::IAB_CONSUME_RESULT_WAIT:
            return AwaitConsumed();
    }
}

void cInappManager::Settle() {
    Slot::IABEvent = NONE;
    eIABStep = IAB_STEP::NONE;
}

// Also sets the step to NONE, so a caller has to choose the next step after Take and not before
// it. An event that doesn't match stays in the slot.
bool cInappManager::Take(IAB_EVENT event) {
    if (Slot::IABEvent != event) return false;
    Settle();
    return true;
}

void cInappManager::AwaitBilling() {
    if (Take(IAB_INIT_SUCCESS)) {
        _bReadyIABBilling = true;
        return RefreshIABInventory();
    }
    if (!Take(IAB_INTI_FAILED)) return;
    Done(false, false);
    SayAtLast(IAP_FAILED_INITIALIZE);
}

void cInappManager::AwaitInventory() {
    // The second value tells the caller whether there is anything unfinished to handle.
    if (Take(IAB_QUERY_SUCCESS)) return Done(true, !Slot::purchasesList.empty());
    if (!Take(IAB_QUERY_FAILED)) return;
    // Makes the next InitIAB or CheckUncompletedPurchase connect again instead of querying at
    // once.
    _bReadyIABBilling = false;
    Done(false, false);
    SayAtLast(IAP_FAILED_REC_ITEMLIST);
}

void cInappManager::Done(bool bSuccess, bool bCheckResult) {
    // Emptied before the call, so that a receiver which starts a new query from inside it doesn't
    // have its new function wiped afterwards.
    const auto told = std::exchange(_returnFunction, {});
    told(bSuccess, bCheckResult);
}

// Consumes the credited purchases one at a time, taking turns with AwaitNextConsumed. With two of
// them, the first is requested, awaited and removed, then the second; after that, the purchases
// still in purchasesList are checked.
void cInappManager::ConsumeNext() {
    // Clears an older event first, because a leftover IAB_PURCHACE_SUCCESS would pass for the
    // answer to the request below.
    Settle();
    if (!lNeedConsumePurchase.empty()) {
        eIABStep = IAB_STEP::IAB_PENDING_BILLING_CONSUME_WAIT;
        StoreBilling::Instance->consumeProduct(lNeedConsumePurchase.front().productId);
    } else if (Slot::purchasesList.empty()) {
        NothingLeft();
    } else {
        eIABStep = IAB_STEP::IAB_PENDING_BILLING_CHECK;
        Say(IAP_START_PENDING_PUR);
    }
}

void cInappManager::NothingLeft() {
    Announce(NoPurchaseLeft{});
    SayAtLast(IAP_ALREADY_CONFIRM_RECEIPT);
}

void cInappManager::AwaitNextConsumed() {
    // A failed consumption is removed as well, so one stubborn purchase can't hold up the others.
    // It has already left purchasesList and is seen again only if a new query returns it.
    if (!Take(IAB_PURCHACE_SUCCESS) && !Take(IAB_PURCHACE_FAILED)) return;
    if (!lNeedConsumePurchase.empty()) lNeedConsumePurchase.erase(lNeedConsumePurchase.begin());
    eIABStep = IAB_STEP::IAB_PENDING_BILLING_CONSUME_REQ;
}

// Handles the first unfinished purchase as if it had just been bought.
void cInappManager::CheckNext() {
    Settle();
    if (Slot::purchasesList.empty()) return NothingLeft();
    // Both copies are needed: SaveLog prefers curPurchase, and the later steps read
    // curIABpurchase. The purchase itself stays in the list until its receipt is settled.
    Slot::curPurchase = curIABpurchase = Slot::purchasesList.front();
    Say(IAP_START_PENDING_PUR);
    eIABStep = IAB_STEP::IAB_PURCHASE_RESULT_WAIT;
    // Posts the event that the store would have sent, so AwaitPurchase calls SaveLog in the next
    // frame. It has to come after Settle, which would erase it.
    Slot::IABEvent = IAB_PURCHACE_SUCCESS;
    // The question doesn't halt the steps; the receipt check goes on behind it.
    if (curIABpurchase.IsPending()) ShowPendingMessage();
}

void cInappManager::AwaitPurchase() {
    if (Take(IAB_PURCHACE_SUCCESS)) return SaveLog();
    if (Take(IAB_PURCHACE_FAILED)) SayAtLast(IAP_FAILED_PURCHASE);
}

void cInappManager::AwaitConsumed() {
    if (Take(IAB_PURCHACE_SUCCESS)) {
        // Comes before DropCurrent, which looks for the order ID of curIABpurchase. If the report
        // had no purchase, the current one stays.
        curIABpurchase = Slot::curPurchase.value_or(curIABpurchase);
        SayAtLast(said_);  // because the server's answers may have closed the overlay
        // Removed before the count is announced. After ReceiptIsGood it is already gone and
        // nothing happens here; after ReceiptWasUsed this is where it leaves the list.
        DropCurrent();
        Announce(PurchaseEnded{true, static_cast<int>(Slot::purchasesList.size())});
    } else if (Take(IAB_PURCHACE_FAILED)) {
        SayAtLast(said_);
        Announce(PurchaseEnded{false, static_cast<int>(Slot::purchasesList.size())});
    }
}

void cInappManager::ShowPendingMessage() {
    if (!window_ || !window_->object->Active()) return;
    PANEL_Loading::g_Instance->StopLoading();
    PANEL_MessageBox::g_Instance->Show(true, MESSAGE_WINDOW_TYPE::YES_NO, {},
                                       TextOf(IAP_PENDING) + "\n" + TextOf(IAP_CHECK_PAYERROR),
                                       {this, &cInappManager::AnswerPending});
}

// Either answer closes the shop window; YES opens the orders page first. Other acknowledgements
// leave everything as it is.
void cInappManager::AnswerPending(QA_ACK ack) {
    if (ack != QA_ACK::YES && ack != QA_ACK::NO) return;
    if (ack == QA_ACK::YES) Device::OpenStorePage(LaunchSettings::all["storeOrders"]);
    // The cast gives null if the window is gone or isn't a PopupBase, and then there is nothing to
    // close.
    auto* shop = dynamic_cast<PopupBase*>(window_.get());
    if (shop && shop->object->Active()) shop->OnClose();
}

// The message box is shared with other code, so the question is recognized by its own text.
// Changing the text in ShowPendingMessage means changing it here too.
bool cInappManager::AsksAboutPending() {
    const auto& box = *PANEL_MessageBox::g_Instance;
    return box.object->Active() && box.m_lbMsg->Text().find(TextOf(IAP_CHECK_PAYERROR)) != std::string::npos;
}

void cInappManager::DeletePendingMessage() {
    if (AsksAboutPending()) PANEL_MessageBox::g_Instance->OnClose();
}

// Writes nothing while the player is asked about a pending purchase, because the overlay would cover the question.
void cInappManager::Say(LTEXTUIIDX text) {
    // said_ keeps its old value as well, so a text that was held back isn't repeated later.
    if (AsksAboutPending()) return;
    auto& loading = *PANEL_Loading::g_Instance;
    // If only the loading circle is shown, the text would be invisible.
    if (!loading.IsLoadingActive() || !loading.m_lbMsg->Enabled()) loading.EnableShow(LOADING_TYPE::LOADING, true);
    loading.SetMessage(said_ = text);
}

void cInappManager::SayAtLast(LTEXTUIIDX text) {
    PANEL_Loading::g_Instance->StopLoading();  // because its time limit, which may be almost up, would end the text
    Say(text);
    HideSoon();
}

void cInappManager::HideSoon() {
    constexpr float kReadable = 3;
    PANEL_Loading::g_Instance->AutoHide(kReadable);
}
