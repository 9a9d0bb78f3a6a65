#pragma once
#include "app/social/rewards/gold_message.h"
#include "protocol/main/social.h"

// Greets a new player, and names the gold with which the player starts.
class PANEL_WelcomeBonus : public Popup<PANEL_WelcomeBonus, GoldMessage> {
public:
    FIELD(Label, phrase);

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;

private:
    void Greet(const R_00_SUCC_SETNICKNAME01& player);
    void Localization();

    std::string _nick;
};
