#pragma once
#include "platform/device/stand_in.h"
#include "platform/store/billing.h"

// Plays the store on this machine. What was bought stays in a file until it is consumed, signed like the real one's.
class PracticeStore : public StoreBilling {
public:
    explicit PracticeStore(Manner manner) : manner_(manner) {}

    void init(const std::string& publicKey) override;
    void queryInventory(const std::vector<std::string>& productIds) override;
    void purchaseProduct(const std::string& productId, const std::string& offer) override;
    void consumeProduct(const std::string& productId) override;

private:
    // One that breaks off does so in the middle of a purchase.
    Manner Opening() const { return manner_ == Manner::kBreaksOff ? Manner::kWorks : manner_; }
    void Pay(const std::string& productId, int state);
    void PayWhatIsDue();
    void Refuse(const std::string& reason);
    std::vector<StorePurchase> Owned() const;
    static void Keep(const std::vector<StorePurchase>& owned);

    const Manner manner_;
    std::string publicKey_;
};

// Where the settings want one.
void AddPracticeStore(Object* services);
