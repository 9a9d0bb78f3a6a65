/*
 * Turns the store's callbacks into static slots of GoogleIABEventListener that other code polls. A
 * callback overwrites the latest event, so a second one before the next poll hides the first.
 * Buying and consuming report the same two events, so only the step that the polling code is in
 * tells them apart.
 */
#include "platform/store/billing_events.h"

#include "engine/base/log.h"

namespace {

using Slot = GoogleIABEventListener;

// Without a purchase, curPurchase becomes empty, so a failure leaves no older purchase behind for
// a reader to mistake for its own.
void Report(const char* what, IAB_EVENT event, std::optional<StorePurchase> purchase, const std::string& detail = "") {
    EngineLog::Line("store: {} {}", what, detail);
    Slot::IABEvent = event;
    Slot::curPurchase = std::move(purchase);
}

}  // namespace

// Returns what stands between the first two dots. In "GPA.3312-1111" `from` is 4 and there is no
// second dot, so substr cuts the huge length to the rest, "3312-1111". Without a dot, npos + 1
// wraps to 0 and the whole ID comes back.
std::string StorePurchase::ServerOrderId() const {
    const size_t from = orderId.find('.') + 1;
    return orderId.substr(from, orderId.find('.', from) - from);
}

void GoogleIABEventListener::billingSupportedEvent() { Report("ready", IAB_EVENT::IAB_INIT_SUCCESS, {}); }
void GoogleIABEventListener::billingNotSupportedEvent(const std::string& error) {
    Report("not usable", IAB_EVENT::IAB_INTI_FAILED, {}, error);
}
void GoogleIABEventListener::queryInventorySucceededEvent(std::vector<StorePurchase> purchases) {
    EngineLog::Line("store: {} unfinished purchases", purchases.size());
    purchasesList = std::move(purchases);
    IABEvent = IAB_EVENT::IAB_QUERY_SUCCESS;
}
void GoogleIABEventListener::queryInventoryFailedEvent(const std::string& error) {
    EngineLog::Line("store: purchases cannot be read {}", error);
    purchasesList.clear();
    IABEvent = IAB_EVENT::IAB_QUERY_FAILED;
}
void GoogleIABEventListener::purchaseSucceededEvent(const StorePurchase& purchase) {
    Report("bought", IAB_EVENT::IAB_PURCHACE_SUCCESS, purchase, purchase.productId);
}
void GoogleIABEventListener::purchaseFailedEvent(const std::string& error) {
    Report("not bought", IAB_EVENT::IAB_PURCHACE_FAILED, {}, error);
}
void GoogleIABEventListener::consumePurchaseSucceededEvent(const StorePurchase& purchase) {
    Report("consumed", IAB_EVENT::IAB_PURCHACE_SUCCESS, purchase, purchase.productId);
}
void GoogleIABEventListener::consumePurchaseFailedEvent(const std::string& error) {
    Report("not consumed", IAB_EVENT::IAB_PURCHACE_FAILED, {}, error);
}
