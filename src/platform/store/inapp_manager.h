#pragma once
#include "app/popup/message_box.h"
#include "app/popup/web_view_popup.h"
#include "core/text/tables/app.h"
#include "platform/store/billing_events.h"
#include "protocol/main/shop.h"

// Announced when a checked purchase was consumed, or could not be, with the number of purchases that are left to check.
// After a success the balance may have changed, and the store has to be asked for its purchases again.
struct PurchaseEnded {
    bool bSuccess;
    int nUnCompletePurchaseCount;
};
// Announced when no purchase is left to check, usually because the last one was refused or had been credited before.
struct NoPurchaseLeft {};

// Handles purchases at the store, from the tap to the credited gold. The server is told of a purchase, and its receipt
// is checked, before the store may consume it. A purchase that breaks off in between stays with the store, and InitIAB
// finds it again.
//
//     cInappManager::Instance->InitIAB(goods, {this, &PANEL_Shop::DoneCheckUncompletedPurchase});
class cInappManager : public Component {
public:
    static inline Ref<cInappManager> Instance;

    // Receives whether the store could be asked, and whether it has unfinished purchases.
    struct returnFunc : Answer<bool, bool> {
        returnFunc() = default;
        template <std::derived_from<Component> Window, class F>
        returnFunc(Window* window, F run) : Answer(window, run), window(window) {}
        Ref<Component> window;  // the window that sells the goods
    };

    // Whether there is a store. Without one, the next two functions never call `returnFunction`.
    static bool bIsIABStart() { return bool(StoreBilling::Instance); }
    void InitIAB(const List<st00_GOODSDATA01>& goods, returnFunc returnFunction);
    void CheckUncompletedPurchase(const List<st00_GOODSDATA01>& goods, returnFunc returnFunction);
    void PurchaseIAB(const st00_GOODSDATA01& goods);

    // For the retry button: returns the server's numbers for the unfinished purchases. If they are sent with
    // SessionRequests::req_ConsumeOrder, the server answers which ones it has credited, and the rest goes on by itself.
    static std::vector<std::string> GetIABOrderId();
    // Checks the first unfinished purchase again. Used if GetIABOrderId returns nothing.
    void ProcessIABUncompletedPurchase();

    // If the window that sells is open, says that the store still waits for the money, and offers to open the orders.
    void ShowPendingMessage();

    void OnCreate() override;
    void OnFrame() override;

private:
    enum class IAB_STEP {
        NONE,
        IAB_INIT_WAIT,
        IAB_QUERY_INVENTORY_WAIT,
        IAB_PENDING_BILLING_CONSUME_REQ,
        IAB_PENDING_BILLING_CONSUME_WAIT,
        IAB_PENDING_BILLING_CHECK,
        IAB_PURCHASE_RESULT_WAIT,
        IAB_SAVELOG_REQ_WAIT,
        IAB_CONSUME_RESULT_WAIT,
        BEVRIN_RECEIPT_VALID_WAIT
    };
    // Ends the current step and clears the latest event.
    void Settle();
    // Returns whether this event has happened, and if so ends the current step.
    bool Take(IAB_EVENT event);

    void AwaitBilling();
    void AwaitInventory();
    void ConsumeNext();
    void NothingLeft();
    void AwaitNextConsumed();
    void CheckNext();
    void AwaitPurchase();
    void AwaitSaveLog();
    void AwaitReceipt();
    void AwaitConsumed();

    void RefreshIABInventory();
    void SaveLog();
    void OpenReceiptPage();
    void ReceiptIsLate();
    void ReceiptIsGood();
    void ReceiptIsBad();
    void ReceiptWasUsed();
    void SessionIsWrong();
    void ConsumeCurrent();
    // Removes the current purchase from the unfinished ones. Returns false if it was not among them.
    bool DropCurrent();
    // Adds the current purchase to the unfinished ones. Returns false if it was among them already.
    bool KeepCurrent();

    void OnKey(const R_00_DATA_IABKEY01& key);
    void OnCredited(const R_00_DATA_IABCONSUMEORDER01& orders);
    void OnLogSaved();
    void OnPageAnswer(const PageAnswer& answer);
    void AnswerPending(QA_ACK ack);
    static bool AsksAboutPending();
    static void DeletePendingMessage();
    void Done(bool bSuccess, bool bCheckResult);

    // Both write on the loading overlay; SayAtLast also closes it after a few seconds. Call SayAtLast after Done and
    // NoPurchaseLeft, because the shop then closes the overlay, but before PurchaseEnded, because the shop then writes
    // other texts.
    void Say(LTEXTUIIDX text);
    void SayAtLast(LTEXTUIIDX text);
    static void HideSoon();

    std::string _g_strAndroidKey;
    IAB_STEP eIABStep = IAB_STEP::NONE;
    bool _bReadyIABBilling = false;
    returnFunc _returnFunction;
    Ref<Component> window_;
    std::vector<std::string> lIABProductIdList;
    std::vector<StorePurchase> lNeedConsumePurchase;
    StorePurchase curIABpurchase;
    LTEXTUIIDX said_{};
    double deadline_ = 0;  // time until which an answer of the server or the receipt page is awaited
};
