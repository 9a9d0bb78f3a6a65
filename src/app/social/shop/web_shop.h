#pragma once
#include <optional>

#include "app/popup/popup_base.h"
#include "core/web/www_manager.h"

// Reads from the web service how much of the premium currency Pember the player has, and buys gold with it.
class WebShop : public Component {
public:
    // Receives the balance, or none if it could not be read.
    using Balance = Answer<std::optional<int64_t>>;
    // Receives whether the service's answer could be read, and "code|text for the player".
    using DelegateReturn = Answer<bool, const std::string&>;
    static inline Ref<WebShop> g_Instance;
    static WebShop* GetInstance() { return g_Instance.get(); }

    // A new request replaces the one before.
    void Get_Platinum(Balance answer);
    // Reads the same balance as Get_Platinum, but from the payment service.
    void GetSilverInfo(Balance answer);
    void BuyGold(const std::string& strItemCode, DelegateReturn returnFunc);

    void OnCreate() override { g_Instance = this; }

private:
    void ReadBalance(WEBURL page, Http::Fields who, Balance answer);
    void TakeBalance(bool bSuccess, const std::string& reply) const;
    void TakePurchase(bool bSuccess, const std::string& reply);

    Running reading_;
    Balance balance_;
    DelegateReturn _funcBuyReturn;
};
