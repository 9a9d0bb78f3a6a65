#pragma once
#include "app/popup/message_box.h"
#include "app/popup/web_view_popup.h"
#include "core/text/tables/app.h"
#include "platform/store/billing_events.h"
#include "protocol/main/shop.h"

// A checked purchase was consumed, or could not be.
struct PurchaseEnded {
    bool bSuccess;
    int nUnCompletePurchaseCount;
};
// No unfinished purchase is left. Not announced together with PurchaseEnded, whose count tells the same.
struct NoPurchaseLeft {};

// Handles purchases at the store. Before the store may consume a purchase, the server is told of it, and a page checks
// its receipt. InitIAB finds purchases that were left unfinished.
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

    // Returns the server's numbers for unfinished purchases, to be sent with SessionRequests::req_ConsumeOrder.
    static std::vector<std::string> GetIABOrderId();
    // Handles the first unfinished purchase as if it had just been bought.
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
    // NoPurchaseLeft, which may close the overlay, but before PurchaseEnded, which may write another text.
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
