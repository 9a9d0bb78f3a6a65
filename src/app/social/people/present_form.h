#pragma once
#include "protocol/main/gifts.h"
#include "ui/view.h"

// Gold from one player to another: he adds amounts until it is enough, as far as he has it and the server lets him.
class PresentForm : public View {
public:
    FIELD(Label, m_lbPresentMyMoney);
    FIELD(Label, m_lbPresentSendMoney);
    FIELD(Label, m_lbTextCommissionGold);
    FIELD(Label, m_lbCommissionGold);
    FIELD(Label, m_lbPossibleCount);
    FIELD(Button, m_btnPresentSend);

    std::string szNICK;  // who is to get it

    void SetPresentInfo(const R_00_REF_SENDGIFTFORM01& form);
    void UpdatePresentInfo(const R_00_SUCC_SENDGIFT01& news);
    void OnPresentItem(int item);
    void OnClearSendMoney();
    void OnSendPresent();
    // Nothing can be sent for so long.
    Routine SetPresentSendButton(float seconds);

    void Build() override;

private:
    void Show();

    static constexpr int kItems = 6;
    std::array<Ref<Button>, kItems> m_arrPresentItems;
    R_00_REF_SENDGIFTFORM01 form_;
    int64_t _lPresentSendMoney = 0;
};
