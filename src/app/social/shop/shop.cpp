/*
 * Runs the shop window, with the balances and tabs above a list of goods. Opening and filling are
 * separate steps: Show opens the window with an empty list, and SetList fills it when goods
 * arrive; a tap on a tab merely requests them. The type that comes with a list, kept in _eType,
 * decides which tab is marked and what a tap on an item does. Answers from the store end in
 * DoneCheckUncompletedPurchase, which shows or hides the retry button. The pember balance comes
 * separately, from WebShop.
 */
#include "app/social/shop/shop.h"

#include <algorithm>

#include "app/popup/loading.h"
#include "app/popup/message_box.h"
#include "app/social/shop/goods_item.h"
#include "app/social/shop/purchase_questions.h"
#include "app/social/shop/save_money.h"
#include "app/social/shop/store_windows.h"
#include "app/social/shop/web_shop.h"
#include "core/state/global_infos.h"
#include "core/text/tables/app.h"
#include "net/session/session_requests.h"
#include "ui/anim/ruvo.h"
#include "ui/money_plate.h"

namespace {

constexpr Vec2 kWindow{1180, 650}, kTab{190, 60}, kGoods{1130, 478};
// kStrip is the height shared by the tabs and the balances. kLeft is where the first tab begins,
// 26 units inside the window: 26 - 1180 / 2 = -564.
constexpr float kStrip = 212, kLeft = 26 - kWindow.x / 2;
// Three tabs of 190 reach from -564 to 6, which leaves the right part of the strip to the
// balances.
constexpr size_t kMostTabs = 3;

// An unknown type gets an empty name. The icon for the store's goods depends on the platform, with
// a general one where it is neither Android nor iOS.
std::string TabIcon(Byte type) {
    if (type == SHOPTAB::PEMBER) return "SHOP_ICON_PEMBER";
    if (type == SHOPTAB::TOP_UP) return "SHOP_ICON_CHAGE";
    if (type != SHOPTAB::STORE) return "";
    if (cGlobalInfos::IsPlatformAndroid()) return "SHOP_ICON_CREDIT_ANDROID";
    return cGlobalInfos::IsPlatformIOS() ? "SHOP_ICON_CREDIT_IOS" : "SHOP_ICON_CREDIT";
}

void HideCircle() { PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::ONLY_CIRCLE, false); }

}  // namespace

void AddShopWindows(Object* uiRoot) {
    ADD(WebShop, uiRoot);
    ADD(PANEL_Shop, uiRoot);
    ADD(PANEL_SaveMoney, uiRoot);
    ADD(PANEL_QuestionPurchase, uiRoot);
    ADD(PANEL_QuestionBuyPember, uiRoot);
    ADD(PANEL_InApp, uiRoot);
    ADD(PANEL_SuccessPurchase, uiRoot);
}

void PANEL_Shop::Build() {
    Window(kWindow, LTEXTUIIDX::T_SHOP);
    m_btnReTry = ButtonAt({-468, 289}, LTEXTUIIDX::T_RETRY, CALL(OnReTry), {180, 60});
    {
        const auto in = In(m_btnReTry->object);
        CaptionOf(m_btnReTry.get())->object->SetLocalPosition({18, 2});
        m_sprReTryEff = Image({-62, 2}, "GLYPH_REFRESH", {34, 34});
        m_sprReTryEff->SetTint(Style::kInk);
    }
    CloseButton();
    m_lbGold = Layer({240, kStrip})->object->Add<MoneyPlate>(Vec2{260, 50})->label.get();
    Image({474, kStrip}, "PAD_MONEY", {180, 50}, "Rewards");
    Image({410, kStrip}, "SHOP_ICON_PEMBER", {36, 36}, "Panels");
    m_lbPember = Text({490, kStrip}, 124, {}, {28, Style::kIvory, "bold"});
    m_gridSilverGold = Layer({0, -72})->object->Add<Rows>(kGoods, kGoodsHeight);
}

void PANEL_Shop::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_SHOP02>(&PANEL_Shop::Show);
    On<R_00_REF_GOODSLIST01>(&PANEL_Shop::SetList);
    On<R_00_REF_REFRESHASSET01>(&PANEL_Shop::UpdateMoneyInfo);
    On<PurchaseEnded>(&PANEL_Shop::EndPurchase);
    On<NoPurchaseLeft>(&PANEL_Shop::NoPurchaseIsLeft);
}

void PANEL_Shop::Show(const R_00_SHOW_SHOP02& shop) {
    ShowGold(cGlobalFunctions::Get_INT64(shop.nGAMEMONEY_H, shop.nGAMEMONEY_L));
    // Hidden until a check by the store reports an uncompleted purchase.
    m_btnReTry->object->SetActive(false);
    ShowTabs(shop.lSHOPBTNS);
    m_gridSilverGold->Clear();
    // SetList drops its goods while the window is inactive, so the window has to be open before a
    // list arrives.
    Open();
    ReadPember();
}

void PANEL_Shop::ShowGold(int64_t gold) { m_lbGold->SetText(cGlobalFunctions::GetMoneyString(gold, m_lbGold.get())); }

// On a phone a single list needs no tab.
void PANEL_Shop::ShowTabs(const List<st00_BUTTON>& tabs) {
    if (m_btnTab) m_btnTab->object->Destroy();
    list_BtnInfo = tabs;
    if (list_BtnInfo.size() > kMostTabs) list_BtnInfo.resize(kMostTabs);
    // On other platforms a single tab is still shown. list_BtnInfo is already filled at this
    // point, even when no tabs are made.
    if (list_BtnInfo.empty() || (cGlobalInfos::IsPlatformMobile() && list_BtnInfo.size() < 2)) return;
    std::vector<Words> captions;
    for (const auto& tab : list_BtnInfo) captions.emplace_back(tab.szTEXT);
    // The row is placed by its middle, so it must shift with the number of tabs to keep its left
    // edge at kLeft: one tab gives -564 + 95 = -469, three give -564 + 285 = -279.
    const float middle = kLeft + kTab.x * static_cast<float>(captions.size()) / 2;
    m_btnTab = Layer({middle, kStrip})->object->Add<Tabs>(kTab, captions);
    m_btnTab->onTurn = [this](int tab) { OnTab(tab); };
    for (size_t i = 0; i < captions.size(); ++i) {
        Object* tab = m_btnTab->Tab(static_cast<int>(i))->object;
        tab->name = "OnTabBtn0" + std::to_string(i + 1);
        const auto in = In(tab);
        // The icon takes the left side of the tab, so the caption below is narrowed and moved to
        // the right.
        Image({-64, 0}, TabIcon(list_BtnInfo[i].nTYPE), {38, 38}, "Panels");
        auto* caption = tab->FirstBelow<Label>();
        caption->SetWidth(116);
        caption->object->SetLocalPosition({22, 2});
    }
}

// The index fits list_BtnInfo because ShowTabs makes one tab for each entry, in the same order.
// Keep the two in step when changing either.
void PANEL_Shop::OnTab(int tab) { SessionRequests::req_ShopInfo02(list_BtnInfo[tab].nTYPE); }

// Selects the tab of the current list, because a list may come without a tap on its tab.
void PANEL_Shop::ShowTab() {
    const SHOPTAB type = _eType == GOODSTYPE::LOCAL   ? SHOPTAB::PEMBER
                         : _eType == GOODSTYPE::INAPP ? SHOPTAB::STORE
                                                      : SHOPTAB::TOP_UP;
    const auto tab = std::ranges::find(list_BtnInfo, type, &st00_BUTTON::nTYPE);
    // Nothing is selected when there are no tabs or when none of them has the type of this list.
    if (m_btnTab && tab != list_BtnInfo.end()) m_btnTab->Choose(static_cast<int>(tab - list_BtnInfo.begin()));
}

void PANEL_Shop::SetList(const R_00_REF_GOODSLIST01& goods) {
    // An answer that arrives after the window was closed is dropped, so it cannot refill the list
    // that EnableWindow cleared.
    if (!object->ActiveSelf()) return;
    _listInfos = goods.lGOODSLIST;
    // Has to be set before ShowTab, which chooses by it, and before an item can be tapped.
    _eType = static_cast<GOODSTYPE>(goods.nGOODSTYPE.value);
    ShowTab();
    ShowGoods(*m_gridSilverGold, _listInfos,
              [this](const auto& info) -> Call { return CALL(OnItemSilverGoldClick, info); });
    if (_eType != GOODSTYPE::LOCAL) CheckStore();
}

void PANEL_Shop::CheckStore() {
    if (cInappManager::bIsIABStart())
        cInappManager::Instance->InitIAB(_listInfos, {this, &PANEL_Shop::DoneCheckUncompletedPurchase});
}

void PANEL_Shop::OnItemSilverGoldClick(const st00_GOODSDATA01& info) {
    // Kept because the store answers later, and DoneCheckUncompletedPurchaseForOnItmeClick then
    // needs to know which item was tapped.
    _infoSelectItem = info;
    // LOCAL goods are weighed against the last pember balance that could be read; a balance equal
    // to the price is enough. INAPP goods must first pass the store's check, and other goods go
    // straight to the question.
    if (_eType == GOODSTYPE::LOCAL)
        return PANEL_QuestionBuyPember::GetInstance()->Show(info, m_lMyPember >= Price(info));
    if (_eType != GOODSTYPE::INAPP) return PANEL_QuestionPurchase::GetInstance()->Show(info);
    if (cInappManager::bIsIABStart())
        cInappManager::Instance->CheckUncompletedPurchase(
            _listInfos, {this, &PANEL_Shop::DoneCheckUncompletedPurchaseForOnItmeClick});
}

void PANEL_Shop::DoneCheckUncompletedPurchaseForOnItmeClick(bool bSuccess, bool bCheckResult) {
    DoneCheckUncompletedPurchase(bSuccess, bCheckResult);
    if (!bSuccess) return;
    // A true bCheckResult means that an earlier purchase is still uncompleted. Then a message
    // appears in place of the question, and no new purchase begins.
    if (!bCheckResult) return PANEL_QuestionPurchase::GetInstance()->Show(_infoSelectItem);
    PANEL_MessageBox::GetInstance()->Show(true, MESSAGE_WINDOW_TYPE::CLOSE, {}, LTEXTUIIDX::IAP_FAILED_PURCHASE, {},
                                          true);
}

void PANEL_Shop::DoneCheckUncompletedPurchase(bool bSuccess, bool bCheckResult) {
    HideCircle();
    if (!bSuccess) return;
    m_btnReTry->object->SetActive(bCheckResult);
    // Ends the rotation begun by an earlier check. Otherwise each check would add another one to
    // the same sprite.
    StopAll();
    Start(RuvoCoroutines::RotateZRoop(m_sprReTryEff, 500, true));
}

void PANEL_Shop::OnReTry() {
    if (!cInappManager::bIsIABStart()) return;
    const auto orders = cInappManager::GetIABOrderId();
    // Without known order numbers the store itself works on the uncompleted purchase. With them,
    // the session is asked to consume these orders.
    if (orders.empty()) return cInappManager::Instance->ProcessIABUncompletedPurchase();
    SessionRequests::req_ConsumeOrder(orders);
    PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::LOADING, true, LTEXTUIIDX::IAP_START_PENDING_PUR);
}

// Requests the new balance a moment after a successful purchase, so that the player can first read the result.
void PANEL_Shop::EndPurchase(const PurchaseEnded& purchase) {
    if (purchase.bSuccess) Later(1.5, CALL(ShowPurchase));
}

void PANEL_Shop::ShowPurchase() {
    SessionRequests::req_RefreshMoney(0);
    CheckStore();
}

// The last purchase may have changed the balance. The new one is requested after a while, because the request could
// hide a message too soon.
void PANEL_Shop::NoPurchaseIsLeft() {
    // Takes the same path as a check that found nothing, which hides the circle and the retry
    // button.
    DoneCheckUncompletedPurchase(true, false);
    Later(3, [] { SessionRequests::req_RefreshMoney(0); });
}

void PANEL_Shop::UpdateMoneyInfo(const R_00_REF_REFRESHASSET01& money) {
    ShowGold(cGlobalFunctions::Get_INT64(money.nGAMEMONEY_H, money.nGAMEMONEY_L));
    // Only the gold is taken from the message; the pember balance is requested anew.
    ReadPember();
}

void PANEL_Shop::ReadPember() {
    m_lbPember->SetText(TextOf(LTEXTUIIDX::M_PEMBER_LOADING));
    WebShop::GetInstance()->Get_Platinum({this, &PANEL_Shop::ShowPember});
}

// Tries again until the fourth failure in a row, then shows an error.
void PANEL_Shop::ShowPember(std::optional<int64_t> balance) {
    constexpr int kTries = 4;
    if (balance) {
        nGetPlatinumCnt = 0;
        m_lMyPember = *balance;
        m_lbPember->SetText(std::to_string(*balance));
    } else if (++nGetPlatinumCnt < kTries) {
        // Failures one to three lead here and the fourth to the error. Only a success resets the
        // count, so after an error the next failure shows it again at once. m_lMyPember keeps its
        // last value meanwhile.
        ReadPember();
    } else {
        m_lbPember->SetText(TextOf(LTEXTUIIDX::M_PEMBER_ERROR));
    }
}

void PANEL_Shop::EnableWindow(bool bIsEnable) {
    Popup::EnableWindow(bIsEnable);
    if (!bIsEnable) m_gridSilverGold->Clear();
}
