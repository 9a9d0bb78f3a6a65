#pragma once
#include <string>
#include <vector>

#include "engine/scene/object.h"

// A purchase as the store reports it.
struct StorePurchase {
    enum State { kUnspecified, kPurchased, kPending, kPendingWithError = 4 };
    std::string packageName, orderId, productId, purchaseToken, signature, originalJson;
    int purchaseState = kPurchased;

    bool IsPending() const { return purchaseState == kPending || purchaseState == kPendingWithError; }
    // Returns the part of the order's number that the game's server uses.
    std::string ServerOrderId() const;
};

// The device's store. It reports results to GoogleIABEventListener in a later frame.
class StoreBilling : public Component {
public:
    static inline Ref<StoreBilling> Instance;  // none if this device has no store

    virtual void init(const std::string& publicKey) = 0;
    virtual void queryInventory(const std::vector<std::string>& productIds) = 0;
    // `offer` names the goods and their price, for a store without a price list.
    virtual void purchaseProduct(const std::string& productId, const std::string& offer) = 0;
    virtual void consumeProduct(const std::string& productId) = 0;

    void OnCreate() override { Instance = this; }
};
