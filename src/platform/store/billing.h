#pragma once
#include <string>
#include <vector>

#include "engine/scene/object.h"

// A purchase as the store tells of it.
struct StorePurchase {
    enum State { kUnspecified, kPurchased, kPending, kPendingWithError = 4 };
    std::string packageName, orderId, productId, purchaseToken, signature, originalJson;
    int purchaseState = kPurchased;

    bool IsPending() const { return purchaseState == kPending || purchaseState == kPendingWithError; }
    // The part of the order's number that the game's server knows it by.
    std::string ServerOrderId() const;
};

// The store of the device. What comes of a request is reported to GoogleIABEventListener in a later frame.
class StoreBilling : public Component {
public:
    static inline Ref<StoreBilling> Instance;  // none: there is no store here

    virtual void init(const std::string& publicKey) = 0;
    virtual void queryInventory(const std::vector<std::string>& productIds) = 0;
    // `offer`: what is bought and its price, for a store that keeps no list of them.
    virtual void purchaseProduct(const std::string& productId, const std::string& offer) = 0;
    virtual void consumeProduct(const std::string& productId) = 0;

    void OnCreate() override { Instance = this; }
};
