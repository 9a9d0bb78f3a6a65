#pragma once
#include <optional>

#include "app/popup/popup_base.h"
#include "core/web/www_manager.h"

// What the web service keeps for the player: the premium currency Pember, and the gold that it buys.
class WebShop : public Component {
public:
    // None: it could not be read.
    using Balance = Answer<std::optional<int64_t>>;
    // Whether the service has answered, and "code|what to tell the player".
    using DelegateReturn = Answer<bool, const std::string&>;
    static inline Ref<WebShop> g_Instance;
    static WebShop* GetInstance() { return g_Instance.get(); }

    // A newer question takes the place of the one before.
    void Get_Platinum(Balance answer);
    // The same of the payment service.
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
