/*
 * Defines the single place where callbacks leave their latest event and polling code picks it up.
 * All of it is static, so there is one such place for the whole program, and whoever handles an
 * event has to set it back to NONE.
 */
#pragma once
#include <optional>

#include "platform/store/billing.h"

enum class IAB_EVENT {
    NONE,
    IAB_INIT_SUCCESS,
    IAB_INTI_FAILED,
    IAB_QUERY_SUCCESS,
    IAB_QUERY_FAILED,
    IAB_PURCHACE_SUCCESS,  // bought, or consumed
    IAB_PURCHACE_FAILED,
    IAB_SAVELOG_SUCCESS,
    BEVRIN_RECEIPT_CONFIRM_SUCCESS,
    BEVRIN_RECEIPT_CONFIRM_FAILED,
    BEVRIN_RECEIPT_CONFIRM_ALREADY,
    BEVRIN_RECEIPT_SESSIONID_ERR
};

// Receives the store's reports, and keeps the latest event for the code that waits for it.
struct GoogleIABEventListener {
    static inline IAB_EVENT IABEvent = IAB_EVENT::NONE;
    // Replaced as a whole by a successful query and emptied by a failed one; between queries,
    // cInappManager adds and removes entries itself.
    static inline std::vector<StorePurchase> purchasesList;  // unfinished purchases
    // Empty after a failed purchase or consumption, so read it with a fallback.
    static inline std::optional<StorePurchase> curPurchase;

    static void billingSupportedEvent();
    static void billingNotSupportedEvent(const std::string& error);
    static void queryInventorySucceededEvent(std::vector<StorePurchase> purchases);
    static void queryInventoryFailedEvent(const std::string& error);
    static void purchaseSucceededEvent(const StorePurchase& purchase);
    static void purchaseFailedEvent(const std::string& error);
    static void consumePurchaseSucceededEvent(const StorePurchase& purchase);
    static void consumePurchaseFailedEvent(const std::string& error);
};
