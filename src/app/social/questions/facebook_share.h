#pragma once
#include "app/popup/popup_base.h"
#include "platform/social/facebook.h"
#include "protocol/main/gifts.h"

// Asks whether the player wants to tell friends on Facebook about a hand or the app, for a reward.
class PANEL_FacebookShare : public Popup<PANEL_FacebookShare> {
public:
    void OnOk();

    void Build() override;
    void OnCreate() override;

private:
    // A post that the window asks about. `reward` requests the gold for it.
    struct Story {
        std::string name, description, picture, link;
        std::function<void(const std::string& facebookId)> reward;
        bool agreed = false;
    };
    template <class Data>
    void Show(const Data& data, std::function<void(const std::string&)> reward);
    void ShowHand(const R_00_DATA_JOKBOSHAREINFO01& hand);
    void ShowApp(const R_00_DATA_SHAREAPPINFO01& app);
    void Post();
    static void FeedCallback(Story& story, const FB::Result& result);

    Story story_;
};
