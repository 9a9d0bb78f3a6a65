#pragma once
#include "protocol/main/gifts.h"
#include "ui/view.h"

// Lets the player send gold to another player.
class PresentForm : public View {
public:
    FIELD(Label, m_lbPresentMyMoney);
    FIELD(Label, m_lbPresentSendMoney);
    FIELD(Label, m_lbTextCommissionGold);
    FIELD(Label, m_lbCommissionGold);
    FIELD(Label, m_lbPossibleCount);
    FIELD(Button, m_btnPresentSend);

    std::string szNICK;  // the player who gets the gold

    void SetPresentInfo(const R_00_REF_SENDGIFTFORM01& form);
    void UpdatePresentInfo(const R_00_SUCC_SENDGIFT01& news);
    void OnPresentItem(int item);
    void OnClearSendMoney();
    void OnSendPresent();
    // Disables the button that sends the gold, and ends after this time without enabling it again.
    Routine SetPresentSendButton(float seconds);

    void Build() override;

private:
    void Show();

    static constexpr int kItems = 6;
    std::array<Ref<Button>, kItems> m_arrPresentItems;
    R_00_REF_SENDGIFTFORM01 form_;
    int64_t _lPresentSendMoney = 0;
};
