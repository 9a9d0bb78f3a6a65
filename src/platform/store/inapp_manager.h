#pragma once
#include "app/popup/message_box.h"
#include "app/popup/web_view_popup.h"
#include "core/text/tables/app.h"
#include "platform/store/billing_events.h"
#include "protocol/main/shop.h"

// A purchase was credited and consumed, or could not be consumed; so many unfinished ones are left. On success the
// balance has changed, and the store's state is to be asked anew.
struct PurchaseEnded {
    bool bSuccess;
    int nUnCompletePurchaseCount;
};
// The last unfinished purchase turned out to be none, or had brought its gold before.
struct NoPurchaseLeft {};

// Buys at the store: from the tap to the credited gold. The server hears of a purchase and judges its receipt before
// the store may consume it; whatever breaks off in between stays with the store, and is found again by InitIAB.
//
//     cInappManager::Instance->InitIAB(goods, {this, &PANEL_Shop::DoneCheckUncompletedPurchase});
class cInappManager : public Component {
public:
    static inline Ref<cInappManager> Instance;

    // Told whether the store could be asked, and whether it has unfinished purchases.
    struct returnFunc : Answer<bool, bool> {
        returnFunc() = default;
        template <std::derived_from<Component> Window, class F>
        returnFunc(Window* window, F run) : Answer(window, run), window(window) {}
        Ref<Component> window;  // the one that sells
    };

    // Whether there is a store. Without one nobody is called back.
    static bool bIsIABStart() { return bool(StoreBilling::Instance); }
    void InitIAB(const List<st00_GOODSDATA01>& goods, returnFunc returnFunction);
    void CheckUncompletedPurchase(const List<st00_GOODSDATA01>& goods, returnFunc returnFunction);
    void PurchaseIAB(const st00_GOODSDATA01& goods);

    // For the retry button. By these numbers the server knows the unfinished purchases: asked with
    // SessionRequests::req_ConsumeOrder it says which it has credited already, and all goes on by itself.
    static std::vector<std::string> GetIABOrderId();
    // Without such numbers the first unfinished purchase is judged again.
    void ProcessIABUncompletedPurchase();

    // Says that the store still waits for the money, where something is being sold.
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
    // Nothing is left to wait for.
    void Settle();
    // Whether this has happened; then it is settled.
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
    // Takes it from the unfinished ones; false where it was not among them.
    bool DropCurrent();
    // False where it was among them.
    bool KeepCurrent();

    void OnKey(const R_00_DATA_IABKEY01& key);
    void OnCredited(const R_00_DATA_IABCONSUMEORDER01& orders);
    void OnLogSaved();
    void OnPageAnswer(const PageAnswer& answer);
    void AnswerPending(QA_ACK ack);
    static bool AsksAboutPending();
    static void DeletePendingMessage();
    void Done(bool bSuccess, bool bCheckResult);

    // On the loading overlay; it goes once what was said last could be read. Whoever is told how something ended takes
    // the overlay away: the last word comes after that. Only AwaitConsumed speaks first: who hears of it asks the store
    // anew, which has words of its own.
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
    double deadline_ = 0;  // for the server's answer or the receipt page's
};
