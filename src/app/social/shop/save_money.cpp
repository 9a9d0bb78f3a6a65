/*
 * Offers the same purchase side by side without and with the bonus, at one price. Show keeps a
 * copy of the message in _info, from which ShowItems fills both items and OnOK later builds the
 * goods data in _SelectInfo. If the device's store has started, it is initialised with these goods
 * and answers to SaveMoneyInit; otherwise OnOK calls SaveMoneyInit itself with a failure. Either
 * way the window closes, after passing on to the purchase question or requesting the shop's goods.
 */
#include "app/social/shop/save_money.h"

#include "app/popup/loading.h"
#include "app/social/shop/purchase_questions.h"
#include "core/text/tables/app.h"
#include "net/session/session_requests.h"
#include "platform/store/inapp_manager.h"
#include "ui/money_plate.h"

namespace {

constexpr float kLarge = 1.9f;  // scale of the digits

// Replaces the first occurrence of the mark only. With "@bonus" and "3", "x@bonus" becomes "x3"; a
// text without the mark comes back unchanged.
std::string With(LTEXTUIIDX text, std::string_view mark, const std::string& value) {
    std::string filled = TextOf(text);
    if (const size_t at = filled.find(mark); at != filled.npos) filled.replace(at, mark.size(), value);
    return filled;
}

}  // namespace

void PANEL_SaveMoney::Build() {
    constexpr Style::Type kWords{25, Style::kInk};
    Window({900, 640}, " ");
    CloseButton();
    Sprite* title = Image({0, 285}, "", {}, "Panels");
    Sprite* subtitle = Image({0, 222}, "", {}, "Panels");
    // The titles are pictures that depend on the language, so they are created empty and filled
    // here. MakePixelPerfect has to follow SetSprite, since it takes its size from the picture
    // just set.
    InEveryLanguage([title, subtitle] {
        title->SetSprite(cGlobalFunctions::SetImageLanguage("TITLE_SAVEMONEY"));
        title->MakePixelPerfect();
        subtitle->SetSprite(cGlobalFunctions::SetImageLanguage("TITLE_SUB_SAVEMONEY"));
        subtitle->MakePixelPerfect();
    });
    m_lbNick = Text({-400, 172}, 380, {}, Style::Left(Style::kCaption));
    m_lbMyGold = Layer({250, 172})->object->Add<MoneyPlate>(Vec2{300, 48})->label.get();
    Paragraph({0, 118}, {820, 40}, LTEXTUIIDX::T_SAVEMONEY_MSG1, kWords);
    before_ = ItemAt({-205, -20}, "PLATE_ROW");
    after_ = ItemAt({205, -20}, "PLATE_ROW_ON");
    m_lbMessage2 = Paragraph({0, -158}, {820, 34}, {}, kWords);
    m_lbMessage3 = Paragraph({0, -194}, {820, 34}, {}, kWords);
    m_btnSilver = ButtonAt({-154, -262}, LTEXTUIIDX::T_BUY, CALL(OnOK), {280, 80});
    ButtonAt({154, -262}, LTEXTUIIDX::T_CANCEL, CALL(OnClose), {280, 80}, Style::kIvoryButton);
}

PANEL_SaveMoney::Item PANEL_SaveMoney::ItemAt(Vec2 at, const char* look) {
    const auto in = In(Layer(at)->object);
    Image({}, look, {390, 220});
    Item item;
    item.sale = Text({0, 76}, 350, {}, Style::kCaption);
    Image({0, 16}, "PAD_MONEY", {350, 62}, "Rewards");
    // The digits get a group of their own, so that the enlargement does not reach the texts and
    // the pad around them.
    Object* amount = Group({});
    amount->SetLocalScale({kLarge, kLarge, 1});
    item.gold = amount->Add<PriceDigits>(NextDepth());
    item.price = Text({0, -60}, 350, {}, {36, Style::kInk, "bold"});
    return item;
}

void PANEL_SaveMoney::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_MYFEEBUY01>(&PANEL_SaveMoney::Show);
}

void PANEL_SaveMoney::Show(const R_00_SHOW_MYFEEBUY01& info) {
    // Copied before ShowItems, which reads _info and not the argument. OnOK needs the copy too,
    // long after the message is gone.
    _info = info;
    m_lbNick->SetText(info.szNICK);
    m_lbMyGold->SetText(cGlobalFunctions::GetMoneyString(cGlobalFunctions::Get_INT64(info.nMYMONEY_H, info.nMYMONEY_L),
                                                         m_lbMyGold.get()));
    ShowItems();
    // Any value but 1 leaves the buy button visible but unusable, with its caption faded to 40
    // percent.
    const bool offered = info.nBTN_BUY == 1;
    m_btnSilver->SetUsable(offered);
    CaptionOf(m_btnSilver.get())->SetAlpha(offered ? 1 : 0.4f);
    Open();
}

void PANEL_SaveMoney::ShowItems() {
    const auto price =
        cGlobalFunctions::GetMoneyStringForDollar(cGlobalFunctions::Get_INT64(_info.nPAYCASH_H, _info.nPAYCASH_L));
    const auto show = [&](const Item& item, int64_t gold, const std::string& sale) {
        item.gold->Show(cGlobalFunctions::GetMoneyImageString(gold, false), true);
        // Centres the digits on the pad. Middle is measured before scaling, so it is multiplied by
        // kLarge: a middle of 50 moves the group to x = -95. This must come after Show, because
        // the middle depends on the digits shown.
        item.gold->object->SetLocalPosition({-kLarge * item.gold->Middle(), 16});
        item.price->SetText(price);
        item.sale->SetText(sale);
    };
    const int64_t after = cGlobalFunctions::Get_INT64(_info.nRECGOLDBONUS_H, _info.nRECGOLDBONUS_L);
    show(before_, cGlobalFunctions::Get_INT64(_info.nRECGOLD_H, _info.nRECGOLD_L),
         TextOf(LTEXTUIIDX::M_SAVEMONEYBEFORESALE));
    show(after_, after, With(LTEXTUIIDX::M_SAVEMONEYAFTERSALE, "@bonus", std::to_string(_info.nBONUSMULT)));
    // Without the colour marks, which are made for a dark background.
    const auto gold = cGlobalFunctions::GetMoneyImageString(after, false);
    m_lbMessage2->SetText(With(LTEXTUIIDX::T_SAVEMONEY_MSG2, "@gold", gold));
    m_lbMessage3->SetText(With(LTEXTUIIDX::T_SAVEMONEY_MSG3, "@gold", gold));
}

void PANEL_SaveMoney::OnOK() {
    // The received value is the gold with the bonus. The high and low halves are copied as they
    // are, without joining them. Designated initialisers must keep the order in which the fields
    // are declared.
    _SelectInfo = {.szITEMCODE = _info.szGOODSCODE,
                   .szSPRITENAME = "SAVE_ITEM2",
                   .nPAYTYPE = PAYTYPE::CREDIT,
                   .nRECVALUE_H = _info.nRECGOLDBONUS_H,
                   .nRECVALUE_L = _info.nRECGOLDBONUS_L,
                   .nPAYVALUE_H = _info.nPAYCASH_H,
                   .nPAYVALUE_L = _info.nPAYCASH_L};
    if (!cInappManager::bIsIABStart()) return SaveMoneyInit(false, false);
    cInappManager::Instance->InitIAB({_SelectInfo}, {this, &PANEL_SaveMoney::SaveMoneyInit});
}

// The second result is ignored here; only whether the store could be initialised decides the next
// step.
void PANEL_SaveMoney::SaveMoneyInit(bool bSuccess, bool) {
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, false);
    if (bSuccess)
        PANEL_QuestionPurchase::GetInstance()->Show(_SelectInfo);
    else
        SessionRequests::req_ShopInfo02();
    OnClose();
}
