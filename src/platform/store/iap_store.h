#pragma once
#include "core/text/tables/app.h"
#include "platform/store/inapp_manager.h"

// Buys at the store of an iOS phone. That store is not connected yet, so nothing can be bought there.
class IapStore : public Component {
public:
    enum class IAP_STEP {
        NONE,
        IAP_PRODUCT_DATA_WAIT,
        IAP_PURCHASE_RESULT_WAIT,
        IAP_SAVELOG_REQ_WAIT,
        IAP_REQ_RECEIPT_VALID,
        IAP_SAND_RECEIPT_VALID_WAIT,
        IAP_REAL_RECEIPT_VALID_WAIT,
        BEVRIN_RECEIPT_VALID_WAIT,
        PENDING_TRANSACTION_CHECK
    };
    enum class IAP_EVENT {
        NONE,
        REC_PRODUCTLIST_FAILED,
        REC_PRODUCTLIST_SUCCESS,
        RECEIPT_VALID_FAILED,
        RECEIPT_VALID_SUCCESS,
        PURCHASE_FAILED,
        PURCHASE_SUCCESS,
        PURCHASE_CANCELLED,
        IAP_SAVELOG_SUCCESS,
        RESTORE_TRANJACTION_FAILED,
        RESTORE_TRANJACTION_SUCEESS,
        BEVRIN_RECEIPT_CONFIRM_SUCCESS,
        BEVRIN_RECEIPT_CONFIRM_FAILED,
        BEVRIN_RECEIPT_CONFIRM_ALREADY,
        BEVRIN_RECEIPT_SESSIONID_ERR
    };
    static inline IAP_EVENT IAPEvent = IAP_EVENT::NONE;
    static inline IAP_STEP eIAPStep = IAP_STEP::NONE;
    bool bIsIAPStart = false, bReadyIAPPayment = false, bReadyIAPProduct = false;
    std::vector<std::string> productlist;
    std::string strSaveTransactionID;
    double deadline = 0;  // time until which an answer of the server or the receipt page is awaited; 0: no limit

    // Always reports that the store can't be asked.
    void InitIAP(const List<st00_GOODSDATA01>& goods, cInappManager::returnFunc returnFunction);
    void PurchaseIAP(const st00_GOODSDATA01&);
    static void ProcessIAPUncompletedPurchase();

    void OnFrame() override {
        if (bIsIAPStart) processIAP();
    }

private:
    void processIAP();
    static void Say(LTEXTUIIDX text, bool last);
};
