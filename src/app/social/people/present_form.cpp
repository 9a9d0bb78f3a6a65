/*
 * Lets the player put together an amount of gold from fixed portions and send it to szNICK.
 * SetPresentInfo stores the server's form, each tap on a portion adds to the amount, and
 * OnSendPresent sends it. Every change ends in Show, which writes all labels from form_ and the
 * amount, so the two never have to be matched by hand. After a gift, UpdatePresentInfo brings the
 * new balance and count.
 */
#include "app/social/people/present_form.h"

#include "core/text/global_functions.h"
#include "core/text/phrases.h"
#include "core/text/tables/app.h"
#include "net/session/session_requests.h"

namespace {

using enum LTEXTUIIDX;

constexpr float kLeft = -300, kRight = 300;

// The amount comes as two integers, which are joined into one 64-bit number.
int64_t AmountOf(const st00_ADJMONEYITEM01& item) {
    return cGlobalFunctions::Get_INT64(item.nGAMEMONEY_H, item.nGAMEMONEY_L);
}

// Divides first, otherwise a large amount could overflow.
int64_t Share(int64_t money, int64_t percent) { return money / 100 * percent + money % 100 * percent / 100; }

std::string Plain(int64_t money) { return money == 0 ? "0" : cGlobalFunctions::GetMoneyImageString(money, false); }

}  // namespace

void PresentForm::Build() {
    object->Add<Panel>();
    const auto line = [this](float y, LTEXTUIIDX caption) {
        Text({kLeft, y}, 300, caption, Style::Left(Style::kCaption));
        return Text({kRight, y}, 280, "0", Style::Right({30, Style::kInk, "bold"}));
    };
    m_lbPresentMyMoney = line(180, T_MY_GOLD);
    m_lbPresentSendMoney = line(130, T_SEND_GOLD);
    m_lbTextCommissionGold = Text({kLeft, 86}, 300, {}, Style::Left(Style::kSmall));
    m_lbCommissionGold = Text({kRight, 86}, 280, "0", Style::Right(Style::kSmall));
    for (int item = 0; item < kItems; ++item) {
        // Places the six buttons in two rows of three. Item 0 is at (-208, 18), and item 4 is in
        // the middle of the second row, at (0, -66).
        const Vec2 at{208.f * static_cast<float>(item % 3 - 1), 18 - 84.f * static_cast<float>(item / 3)};
        m_arrPresentItems[item] = ButtonAt(at, {}, CALL(OnPresentItem, item), {200, 76}, Style::kIvoryButton);
    }
    m_lbPossibleCount = Text({0, -128}, 600, {}, Style::kSmall);
    ButtonAt({-154, -190}, T_USERINFO_GOLDRESET, CALL(OnClearSendMoney), {290, 76}, Style::kIvoryButton);
    m_btnPresentSend = ButtonAt({154, -190}, T_USERINFO_GOLDSEND, CALL(OnSendPresent), {290, 76});
    // Writes all labels again in the new language and leaves the chosen amount as it is.
    InEveryLanguage([this] { Show(); });
}

void PresentForm::SetPresentInfo(const R_00_REF_SENDGIFTFORM01& form) {
    // Must come before OnClearSendMoney, because Show reads form_, and so does each later tap on a
    // portion.
    form_ = form;
    for (size_t i = 0; i < m_arrPresentItems.size(); ++i) {
        // Buttons without an entry in the list are hidden, which also keeps OnPresentItem from
        // indexing past its end. Entries beyond the sixth get no button.
        const bool offered = i < form.lITEMLIST.size();
        m_arrPresentItems[i]->object->SetActive(offered);
        if (offered) CaptionOf(m_arrPresentItems[i].get())->SetText(Plain(AmountOf(form.lITEMLIST[i])));
    }
    OnClearSendMoney();
}

void PresentForm::UpdatePresentInfo(const R_00_SUCC_SENDGIFT01& news) {
    // Replaces only the balance and the counts. The portions, the fee and the largest amount
    // remain those of the last form.
    form_.nMYMONEY_H = news.nMYMONEY_H;
    form_.nMYMONEY_L = news.nMYMONEY_L;
    form_.nCURRENTCOUNT = news.nCURRENTCOUNT;
    form_.nMAXCOUNT = news.nMAXCOUNT;
    OnClearSendMoney();
}

void PresentForm::OnClearSendMoney() {
    _lPresentSendMoney = 0;
    Show();
}

void PresentForm::OnPresentItem(int item) {
    const int64_t mine = cGlobalFunctions::Get_INT64(form_.nMYMONEY_H, form_.nMYMONEY_L),
                  most = cGlobalFunctions::Get_INT64(form_.nMAXMONEY_H, form_.nMAXMONEY_L);
    // The sum stops at the balance and at the largest gift allowed. With 2000 chosen, a portion of
    // 2000, a balance of 5000 and a maximum of 3000, the sum of 4000 becomes 3000.
    _lPresentSendMoney = std::min({_lPresentSendMoney + AmountOf(form_.lITEMLIST[item]), mine, most});
    Show();
}

void PresentForm::Show() {
    // The fee is given in thousandths of a percent: 5000 becomes 5, and 5999 also becomes 5,
    // because the division drops the rest. The clamp keeps the result usable as a percentage even
    // if the value is out of range.
    const int64_t percent = std::clamp<int64_t>(form_.nFEE / 1000, 0, 100);
    m_lbPresentMyMoney->SetText(Plain(cGlobalFunctions::Get_INT64(form_.nMYMONEY_H, form_.nMYMONEY_L)));
    m_lbPresentSendMoney->SetText(Plain(_lPresentSendMoney));
    m_lbTextCommissionGold->SetText(Filled(TextOf(M_USERINFO_COMMISSION_GOLD), {{"@count", std::to_string(percent)}}));
    // For 1250 at 5 percent, Share adds 12 * 5 = 60 and 50 * 5 / 100 = 2 and gives 62, rounded
    // down. The label only informs: the request carries the full amount, without the commission.
    m_lbCommissionGold->SetText(Plain(Share(_lPresentSendMoney, percent)));
    m_lbPossibleCount->SetText(
        Filled(TextOf(M_GOLD_SEND_LIMIT_COUNT),
               {{"@count1", std::to_string(form_.nCURRENTCOUNT)}, {"@count2", std::to_string(form_.nMAXCOUNT)}}));
    m_btnPresentSend->SetUsable(_lPresentSendMoney > 0);
}

// Sends the gold and resets the amount, so that a second tap has nothing to send.
void PresentForm::OnSendPresent() {
    // The request must come first, because clearing sets the amount to 0. The displayed balance
    // changes only when UpdatePresentInfo brings the new one.
    SessionRequests::req_SendPresent(szNICK, _lPresentSendMoney);
    OnClearSendMoney();
}

Routine PresentForm::SetPresentSendButton(float seconds) {
    // This does not last: the next Show sets the button again by the chosen amount.
    m_btnPresentSend->SetUsable(false);
    co_await Seconds(seconds);
}
