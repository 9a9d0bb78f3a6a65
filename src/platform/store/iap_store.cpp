/*
 * Polls a pair of static values, the current step and the latest event, once per frame while
 * bIsIAPStart is set. A pair listed in kEnds ends the step and shows its text; otherwise
 * processIAP looks at the time limit and moves from the saved log to the receipt check. Step and
 * event are shared by all instances, while the deadline and the ready flags belong to one.
 */
#include "platform/store/iap_store.h"

#include <algorithm>

#include "app/popup/loading.h"
#include "core/state/global_infos.h"
#include "engine/base/clock.h"

namespace {

using enum LTEXTUIIDX;
using enum IapStore::IAP_EVENT;
using Step = IapStore::IAP_STEP;

// An event that ends a step, and the text that the player then reads.
struct End {
    Step step;
    IapStore::IAP_EVENT event;
    LTEXTUIIDX text;
    bool last = true;  // whether the loading overlay closes afterwards
};
// An event counts only together with its step: PURCHASE_FAILED during the receipt check matches no
// row and changes nothing. The row with false leaves the overlay open.
constexpr End kEnds[] = {{Step::IAP_PRODUCT_DATA_WAIT, REC_PRODUCTLIST_FAILED, IAP_FAILED_REC_ITEMLIST},
                         {Step::IAP_PURCHASE_RESULT_WAIT, PURCHASE_SUCCESS, IAP_SUCCESS_PURCHASE, false},
                         {Step::IAP_PURCHASE_RESULT_WAIT, PURCHASE_FAILED, IAP_FAILED_PURCHASE},
                         {Step::IAP_PURCHASE_RESULT_WAIT, PURCHASE_CANCELLED, IAP_CANCELLED_PURCHASE},
                         {Step::BEVRIN_RECEIPT_VALID_WAIT, BEVRIN_RECEIPT_CONFIRM_FAILED, IAP_FAILED_CONFIRM_RECEIPT},
                         {Step::BEVRIN_RECEIPT_VALID_WAIT, BEVRIN_RECEIPT_CONFIRM_ALREADY, IAP_ALREADY_CONFIRM_RECEIPT},
                         {Step::BEVRIN_RECEIPT_VALID_WAIT, BEVRIN_RECEIPT_CONFIRM_SUCCESS, IAP_SUCCESS_PURCHASE},
                         {Step::BEVRIN_RECEIPT_VALID_WAIT, BEVRIN_RECEIPT_SESSIONID_ERR, IAP_ERR_USERINFO}};

}  // namespace

void IapStore::Say(LTEXTUIIDX text, bool last) {
    PANEL_Loading::g_Instance->SetMessage(text);
    if (last) PANEL_Loading::g_Instance->AutoHide(3);
}

// Answers within the call itself, so the receiver runs before InitIAP returns.
void IapStore::InitIAP(const List<st00_GOODSDATA01>& goods, cInappManager::returnFunc returnFunction) {
    productlist.clear();
    for (const auto& one : goods) productlist.push_back(one.szITEMCODE);
    returnFunction(false, false);
}

void IapStore::PurchaseIAP(const st00_GOODSDATA01&) {
    if (!bReadyIAPPayment) return Say(IAP_NOT_READY_IAP, true);
    if (!bReadyIAPProduct) Say(IAP_NOT_READY_PRODUCT, true);
}

void IapStore::ProcessIAPUncompletedPurchase() {
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::LOADING, true);
    IAPEvent = NONE;
    eIAPStep = Step::PENDING_TRANSACTION_CHECK;
}

void IapStore::processIAP() {
    const auto is = [](const End& end) { return end.step == eIAPStep && end.event == IAPEvent; };
    // This comes before the time limit is looked at, so an ending event that is found in the same
    // frame as the timeout still wins.
    if (const auto* end = std::ranges::find_if(kEnds, is); end != std::end(kEnds)) {
        IAPEvent = NONE;
        eIAPStep = Step::NONE;
        return Say(end->text, end->last);
    }
    // A deadline of 0 is never late, because it means no limit.
    const bool late = deadline > 0 && Clock::Now() > deadline;
    if (eIAPStep == Step::IAP_PRODUCT_DATA_WAIT && IAPEvent == REC_PRODUCTLIST_SUCCESS) bReadyIAPProduct = true;
    // Silence from the server doesn't stop the purchase: after the deadline the receipt check
    // starts as if the log had been saved.
    if (eIAPStep == Step::IAP_SAVELOG_REQ_WAIT && (late || IAPEvent == IAP_SAVELOG_SUCCESS)) {
        Say(IAP_START_CONFIRM_FOR_BEVRIN, false);
        eIAPStep = Step::BEVRIN_RECEIPT_VALID_WAIT;
        // Without a new limit, the expired one would end the receipt step in the very next frame.
        deadline = Clock::Now() + cGlobalInfos::_g_fInappAuthTime;
    } else if (eIAPStep == Step::BEVRIN_RECEIPT_VALID_WAIT && late) {
        eIAPStep = Step::NONE;
        PANEL_Loading::g_Instance->AutoHide(3);
    }
}
