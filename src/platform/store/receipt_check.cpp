// The steps between a purchase and its consumption: the main server is told, and a page of the service checks the
// receipt.
#include <algorithm>

#include "core/state/global_infos.h"
#include "core/text/tables/app.h"
#include "core/web/www_manager.h"
#include "engine/base/clock.h"
#include "net/session/socket_process.h"
#include "platform/device/java_call.h"
#include "platform/store/inapp_manager.h"

using enum LTEXTUIIDX;
using enum IAB_EVENT;
using Slot = GoogleIABEventListener;

// Tells the main server of the purchase and starts the wait for its answer. If the report brought
// no purchase, the one already in curIABpurchase is used.
void cInappManager::SaveLog() {
    constexpr double kPatience = 30;
    curIABpurchase = Slot::curPurchase.value_or(curIABpurchase);
    Say(IAP_SUCCESS_PURCHASE);
    // Set before the request, because OnLogSaved ignores an answer that comes in any other step.
    eIABStep = IAB_STEP::IAB_SAVELOG_REQ_WAIT;
    deadline_ = Clock::Now() + kPatience;
    const auto& paid = curIABpurchase;
    // The main server gets the short number from ServerOrderId, while the receipt page gets the
    // full orderId.
    SessionRequests::req_SaveInappLog(cGlobalInfos::_g_ePlatformCode, paid.productId, paid.ServerOrderId(),
                                      paid.packageName, paid.purchaseToken);
}

void cInappManager::OnLogSaved() {
    // Only posts the event; AwaitSaveLog acts on it in the next frame. An answer after the time
    // limit is dropped here, so it can't overwrite the answer of the receipt page.
    if (eIABStep == IAB_STEP::IAB_SAVELOG_REQ_WAIT) Slot::IABEvent = IAB_SAVELOG_SUCCESS;
}

// The page checks the receipt even if the main server did not answer. req_SaveInappLog has switched the pings off.
void cInappManager::AwaitSaveLog() {
    const bool late = Clock::Now() > deadline_;
    if (!late && Slot::IABEvent != IAB_SAVELOG_SUCCESS) return;
    if (late) cSocketProcess::SetPingProcess(true);
    // Has to come before OpenReceiptPage, since Settle would reset the step that is set there.
    Settle();
    OpenReceiptPage();
}

void cInappManager::OpenReceiptPage() {
    const auto& paid = curIABpurchase;
    eIABStep = IAB_STEP::BEVRIN_RECEIPT_VALID_WAIT;
    Say(IAP_START_CONFIRM_FOR_BEVRIN);
    JavaCallTest::_eWebViewType = WebViewType::INAPP_CONFIRM;
    JavaCallTest::JavaOpenWeb(WithQuery(cWWWManager::Get_UrlStatic(WEBURL::REQ_ANDROID_PURCHASE_CHECK),
                                        {{"orderId", paid.orderId},
                                         {"package", paid.packageName},
                                         {"productid", paid.productId},
                                         {"product_token", paid.purchaseToken},
                                         {"sid", cGlobalInfos::GetLoginPassword()}}));
    JavaCallTest::JavaWebShow(false);
    deadline_ = Clock::Now() + cGlobalInfos::_g_fInappAuthTime;
}

// Translates the page's text into an event for AwaitReceipt. Only the exact texts "0", "2" and
// "99" have a meaning of their own; anything else, such as "1" or an empty text, counts as a
// failed check.
void cInappManager::OnPageAnswer(const PageAnswer& answer) {
    if (answer.type != WebViewType::INAPP_CONFIRM || eIABStep != IAB_STEP::BEVRIN_RECEIPT_VALID_WAIT) return;
    Slot::IABEvent = answer.text == "0"    ? BEVRIN_RECEIPT_CONFIRM_SUCCESS
                     : answer.text == "2"  ? BEVRIN_RECEIPT_CONFIRM_ALREADY
                     : answer.text == "99" ? BEVRIN_RECEIPT_SESSIONID_ERR
                                           : BEVRIN_RECEIPT_CONFIRM_FAILED;
}

void cInappManager::AwaitReceipt() {
    // Tested first, so an answer that is only noticed after the limit is discarded by the Settle
    // in ReceiptIsLate.
    if (Clock::Now() > deadline_) return ReceiptIsLate();
    if (Take(BEVRIN_RECEIPT_CONFIRM_SUCCESS)) return ReceiptIsGood();
    if (Take(BEVRIN_RECEIPT_CONFIRM_FAILED)) return ReceiptIsBad();
    if (Take(BEVRIN_RECEIPT_CONFIRM_ALREADY)) return ReceiptWasUsed();
    if (Take(BEVRIN_RECEIPT_SESSIONID_ERR)) return SessionIsWrong();
    // The overlay may have closed, so the text is shown again, unless it could cover a question about the payment or
    // the connection.
    if (!curIABpurchase.IsPending() && cSocketProcess::isReadyConnection()) Say(said_);
}

void cInappManager::ReceiptIsLate() {
    Settle();
    SayAtLast(IAP_CONFIRM_REQTIME_DELAYED);
    JavaCallTest::JavaWebPageClose();
    // The receipt remains undecided, so the purchase goes among the unfinished ones, where
    // CheckNext can pick it up again.
    KeepCurrent();
}

// Takes the purchase off the list before the store has answered, so it isn't counted as unfinished
// even if consuming fails. The pending question has to be closed before Say, which writes nothing
// while it is open.
void cInappManager::ReceiptIsGood() {
    ConsumeCurrent();
    DeletePendingMessage();
    DropCurrent();
    Say(IAP_SUCCESS_CONFIRM_RECEIPT);
}

// The store keeps a refused purchase, so it comes back when the store is asked next.
void cInappManager::ReceiptIsBad() {
    if (curIABpurchase.IsPending()) {  // there is no receipt before the payment
        SayAtLast(IAP_PENDING);
        return ShowPendingMessage();
    }
    // Announced only if this purchase was listed and was the last one. A fresh purchase that was
    // never in the list changes nothing there, so it ends with just the text.
    if (DropCurrent() && Slot::purchasesList.empty()) {
        DeletePendingMessage();
        Announce(NoPurchaseLeft{});
    }
    SayAtLast(IAP_FAILED_CONFIRM_RECEIPT);
}

void cInappManager::ReceiptWasUsed() {
    // AwaitConsumed shows this text again at the end, through said_. The purchase stays listed
    // until the store confirms the consumption.
    Say(IAP_ALREADY_CONFIRM_RECEIPT);
    ConsumeCurrent();
    if (curIABpurchase.IsPending()) ShowPendingMessage();
}

void cInappManager::SessionIsWrong() {
    SayAtLast(IAP_ERR_USERINFO);
    // A pending purchase that isn't listed yet is just added. The question comes up only for one
    // that was in the list before.
    if (!KeepCurrent() && curIABpurchase.IsPending()) ShowPendingMessage();
}

// The callers arrive here after Take has emptied the event slot, so the next purchase event
// belongs to this consumption.
void cInappManager::ConsumeCurrent() {
    eIABStep = IAB_STEP::IAB_CONSUME_RESULT_WAIT;
    StoreBilling::Instance->consumeProduct(curIABpurchase.productId);
}

bool cInappManager::DropCurrent() {
    auto& list = Slot::purchasesList;
    const auto last = std::find_if(list.rbegin(), list.rend(),
                                   [&](const auto& one) { return one.orderId == curIABpurchase.orderId; });
    if (last == list.rend()) return false;
    // A reverse iterator's base() points one element further on. For a match at index 1 of 3,
    // last.base() would be index 2, and std::next(last).base() is index 1.
    list.erase(std::next(last).base());
    return true;
}

bool cInappManager::KeepCurrent() {
    // Compared by order ID, so a purchase checked several times is listed once and the announced
    // count stays right.
    if (std::ranges::count(Slot::purchasesList, curIABpurchase.orderId, &StorePurchase::orderId)) return false;
    Slot::purchasesList.push_back(curIABpurchase);
    return true;
}
