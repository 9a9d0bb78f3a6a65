#pragma once
#include "platform/device/stand_in.h"
#include "platform/store/billing.h"

// Plays the store on this machine. Purchases stay in a file until they are consumed, and are signed like a real
// store's.
class PracticeStore : public StoreBilling {
public:
    explicit PracticeStore(Manner manner) : manner_(manner) {}

    void init(const std::string& publicKey) override;
    void queryInventory(const std::vector<std::string>& productIds) override;
    void purchaseProduct(const std::string& productId, const std::string& offer) override;
    void consumeProduct(const std::string& productId) override;

private:
    // A store that breaks off still opens and lists the purchases normally.
    Manner Opening() const { return manner_ == Manner::kBreaksOff ? Manner::kWorks : manner_; }
    void Pay(const std::string& productId, int state);
    void PayWhatIsDue();
    void Refuse(const std::string& reason);
    std::vector<StorePurchase> Owned() const;
    static void Keep(const std::vector<StorePurchase>& owned);

    const Manner manner_;
    std::string publicKey_;
};

// Adds a practice store if the settings ask for one.
void AddPracticeStore(Object* services);
