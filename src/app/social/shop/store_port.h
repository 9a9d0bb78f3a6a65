#pragma once
#include "protocol/main/shop.h"

// The store of the device, as far as the shop needs it. There is none here yet.
namespace store_port {
struct PurchaseEnded {
    bool bSuccess;
    int nUnCompletePurchaseCount;
};
struct NoPurchaseLeft {};
struct cInappManager {
    using returnFunc = Answer<bool, bool>;
    static inline cInappManager* Instance = nullptr;
    static bool bIsIABStart() { return false; }
    void InitIAB(const List<st00_GOODSDATA01>&, returnFunc) {}
    void CheckUncompletedPurchase(const List<st00_GOODSDATA01>&, returnFunc) {}
    void PurchaseIAB(const st00_GOODSDATA01&) {}
    static std::vector<std::string> GetIABOrderId() { return {}; }
    void ProcessIABUncompletedPurchase() {}
};
}  // namespace store_port
using namespace store_port;
