/*
 * Asks the player to confirm a purchase of gold, in one window for the store and in another for
 * Pember. The store window hands the chosen goods to the store's manager and closes at once. The
 * Pember window stays open until the web shop has answered, then asks for the new balance if the
 * purchase succeeded and shows the answer's text.
 */
#include "app/social/shop/purchase_questions.h"

#include "app/popup/common/ticker.h"
#include "app/popup/loading.h"
#include "app/social/shop/web_shop.h"
#include "core/text/tables/app.h"
#include "core/web/web_reply.h"
#include "net/session/session_requests.h"
#include "platform/store/inapp_manager.h"
#include "ui/money_plate.h"

void PANEL_QuestionPurchase::Build() {
    Window({760, 430}, LTEXTUIIDX::T_PURCHASE_GOLD);
    CloseButton();
    m_sprItem = Image({-210, 20}, "", {225, 180}, "Panels");
    m_lbReceiveMoney = Layer({130, 78})->object->Add<MoneyPlate>(Vec2{330, 56})->label.get();
    m_lbMoney = Text({130, 18}, 330, {}, {36, Style::kInk, "bold"});
    Paragraph({130, -44}, {330, 60}, LTEXTUIIDX::M_DO_YOU_BUY, Style::kMessage);
    m_btnBuy = ButtonAt({0, -148}, LTEXTUIIDX::T_BUY, CALL(OnBuy), {280, 80});
}

void PANEL_QuestionPurchase::Show(const st00_GOODSDATA01& info) {
    _info = info;
    const bool store = info.nPAYTYPE == PAYTYPE::CREDIT;
    m_sprItem->SetSprite(IconOf(info));
    m_lbReceiveMoney->SetText(cGlobalFunctions::GetMoneyString(Received(info), m_lbReceiveMoney.get()));
    m_lbMoney->SetText(store ? cGlobalFunctions::GetMoneyStringForDollar(Price(info)) : "");
    // Goods with a pay type other than CREDIT show no price here and can't be bought.
    m_btnBuy->SetUsable(store);
    Open();
}

void PANEL_QuestionPurchase::OnBuy() {
    // While bIsIABStart returns false, a tap on the button only closes the window.
    if (cInappManager::bIsIABStart()) cInappManager::Instance->PurchaseIAB(_info);
    OnClose();
}

void PANEL_QuestionBuyPember::Build() {
    Window({760, 480}, LTEXTUIIDX::T_PURCHASE_GOLD);
    CloseButton();
    _item_info = Layer({-200, 32})->object->Add<ItemSilverGold>();
    m_lbMsg = Paragraph({150, 32}, {350, 200}, {}, Style::kMessage);
    m_btnBuy = ButtonAt({0, -168}, {}, CALL(OnBuy), {280, 80});
}

void PANEL_QuestionBuyPember::OnCreate() {
    Popup::OnCreate();
    On<R_00_REF_GOODSLIST01>(&PANEL_QuestionBuyPember::OnClose);  // the window would cover the new list
}

void PANEL_QuestionBuyPember::Show(const st00_GOODSDATA01& info, bool bBuy) {
    _bBuy = bBuy;
    _item_info->SetInfo(info);
    m_lbMsg->SetText(TextOf(bBuy ? LTEXTUIIDX::T_PEMBER_GOLD : LTEXTUIIDX::T_PEMBER_WEB));
    CaptionOf(m_btnBuy.get())->SetText(TextOf(bBuy ? LTEXTUIIDX::B_PEMBER_GOLD : LTEXTUIIDX::B_PEMBER_WEB));
    Open();
}

void PANEL_QuestionBuyPember::OnBuy() {
    if (paying_) return;
    // The window stays open after this request and closes when the new list of goods arrives, as
    // set up in OnCreate.
    if (!_bBuy) return SessionRequests::req_ShopInfo02(static_cast<int>(GOODSTYPE::SMS));
    // Set before the request goes out, so a second tap can't pay twice. Only ReturnBuySilverFunc
    // resets it.
    paying_ = true;
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, true);
    WebShop::GetInstance()->BuyGold(_item_info->GetInfo().szITEMCODE,
                                    {this, &PANEL_QuestionBuyPember::ReturnBuySilverFunc});
}

void PANEL_QuestionBuyPember::ReturnBuySilverFunc(bool bSuccess, const std::string& strReturn) {
    paying_ = false;
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, false);
    const auto pieces = Pieces(strReturn);
    if (bSuccess && pieces[0] == "0") SessionRequests::req_RefreshMoney(0);
    // The first piece decides about the balance and the second is the text: "0" and "Done" refresh
    // the money and show "Done". A failed call or a missing second piece leads to the standard
    // message.
    PANEL_ScrollMessage::g_Instance->ShowAnswer(
        bSuccess && pieces.size() > 1 ? pieces[1] : TextOf(LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER));
    OnClose();
}
