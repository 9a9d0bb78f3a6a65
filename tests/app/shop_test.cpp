/*
 * Runs the shop against a local web server and a store that stays silent until a test calls its
 * events. Goods, tabs and credited orders arrive as server messages, while the Pember balance and
 * purchases with it go through web pages. A purchase with real money is reported by the store,
 * logged with the server, judged by a web page and then consumed; the tests break this chain at
 * different steps. The shop has to be open before it is told its goods.
 */
#include "app/social/shop/shop.h"

#include <gmock/gmock.h>

#include "app/popup/loading.h"
#include "app/social/shop/goods_item.h"
#include "app/social/shop/purchase_questions.h"
#include "app/social/shop/save_money.h"
#include "app/social/shop/store_windows.h"
#include "app/social/shop/web_shop.h"
#include "core/text/tables/app.h"
#include "core/web/www_manager.h"
#include "platform/store/inapp_manager.h"
#include "tests/app/gold_fixture.h"
#include "tests/happens.h"
#include "tests/web_server.h"

namespace {

using testing::ElementsAre;

// Only the low halves of the amounts are set. The price counts cents for CREDIT, so 199 is $ 1.99,
// and whole Pember for SILVER.
st00_GOODSDATA01 Goods(const char* code, PAYTYPE pay, int received, int price = 10) {
    return {.szITEMCODE = code,
            .szSPRITENAME = "MENU_CASH_1",
            .nPAYTYPE = pay,
            .nRECVALUE_L = received,
            .nPAYVALUE_L = price};
}

using Store = GoogleIABEventListener;

// A store that does nothing by itself: the tests call its events.
struct SilentStore : StoreBilling {
    void init(const std::string&) override {}
    void queryInventory(const std::vector<std::string>&) override {}
    void purchaseProduct(const std::string&, const std::string&) override {}
    void consumeProduct(const std::string&) override {}
};

struct ShopTest : GoldStage {
    // What the web server answers to a balance request and to a purchase. The word `silence` makes
    // it send back nothing at all. Atomic, as the server may read them on another thread.
    std::atomic<const char*> balance = "12345", purchase = "0";
    WebServer web{[this](const std::string& request) {
        const bool buys = request.find("GET /buy") != request.npos;
        const std::string value = buys ? purchase.load() : balance.load();
        return value == "silence" ? "" : WebServer::Ok(R"({"jsonrtn0":")" + value + R"("})");
    }};
    PANEL_Shop* shop = nullptr;
    // The number has a prefix in the store only: the server is asked about order `7`, not `GPA.7`.
    const StorePurchase earlier{.orderId = "GPA.7", .productId = "gold.1"};

    void SetUp() override {
        GoldStage::SetUp();
        cWWWManager::_listURLList.assign(40, web.Address("/other"));
        // Not every service has a certificate, so the balance must also load over plain http from another host.
        const std::string elsewhere = "http://service." + web.Address("/balance").substr(7);
        cWWWManager::_listURLList[static_cast<int>(WEBURL::GET_USER_SILVER)] = elsewhere;
        cWWWManager::_listURLList[static_cast<int>(WEBURL::REQ_GOLD_PURCHASES_BY_SILVER)] = web.Address("/buy");
        cGlobalInfos::SetLoginID("a na&co");
        cGlobalInfos::SetLoginPassword("key");
        shop = PANEL_Shop::GetInstance();
    }
    void TearDown() override {
        cWWWManager::ClearInfos();
        GoldStage::TearDown();
    }
    void Open(const List<st00_BUTTON>& tabs = {{1, 2, "Pember"}, {1, 1, "Store"}}) {
        Tell(R_00_SHOW_SHOP02{.nGAMEMONEY_L = 55'500, .lSHOPBTNS = tabs});
    }
    // Opens the shop on a phone that has a store, with one item on sale.
    Object* OpenStore(GOODSTYPE type = GOODSTYPE::INAPP) {
        // The caller gets the phone, so it can destroy the store before another one is made. The
        // shop is opened ahead of the list, as goods told to a closed shop are not shown.
        Object* phone = Object::Make("phone");
        phone->Add<SilentStore>();
        phone->Add<cInappManager>();
        Open();
        Tell(R_00_REF_GOODSLIST01{type, {Goods("gold.1", PAYTYPE::CREDIT, 100)}});
        return phone;
    }
    // The store must be known before its purchases are listed. A frame after each event lets the
    // app act on it.
    void StoreTells(const std::vector<StorePurchase>& unfinished) {
        Store::billingSupportedEvent();
        driver.Frames(1);
        Store::queryInventorySucceededEvent(unfinished);
        driver.Frames(1);
    }
    // Brings an unfinished order up to the server's answer about it. With an empty `credited` the
    // receipt is checked next; if it lists `7`, the order only needs to be consumed.
    void Retry(const R_00_DATA_IABCONSUMEORDER01& credited) {
        StoreTells({earlier});
        driver.Tap("m_btnReTry");
        EXPECT_EQ(server.Await<S_00_REQ_IABCONSUMEORDER01>().lORDERIDLIST, List<std::string>{"7"});
        Tell(credited);
    }
    static void WaitFor(const std::function<bool()>& what) { EXPECT_TRUE(Happens(what)); }
    std::vector<std::string> OnSale() const {
        std::vector<std::string> codes;
        for (auto* item : shop->m_gridSilverGold->object->AllBelow<ItemSilverGold>())
            codes.push_back(item->GetInfo().szITEMCODE);
        return codes;
    }
    int Asked(const char* page) const {
        // Counts requests that contain the text anywhere, so it works for a page as well as for a
        // parameter.
        return static_cast<int>(std::ranges::count_if(
            web.Requests(), [=](const auto& request) { return request.find(page) != request.npos; }));
    }
    std::string Pember() const { return shop->m_lbPember->Text(); }
};

TEST_F(ShopTest, GoodsAreSortedByAmountAndListedOnlyWhileOpen) {
    const auto goods = [](std::initializer_list<int> amounts) {
        R_00_REF_GOODSLIST01 list;
        for (int amount : amounts)
            list.lGOODSLIST.push_back(Goods(std::to_string(amount).c_str(), PAYTYPE::SILVER, amount));
        return list;
    };
    Tell(goods({500}));
    Open();
    EXPECT_EQ(shop->m_lbGold->PlainText(), "555G");
    EXPECT_THAT(OnSale(), ElementsAre());
    Tell(goods({500, 100, 300}));
    EXPECT_THAT(OnSale(), ElementsAre("100", "300", "500"));
    driver.Tap("OnTabBtn02");
    EXPECT_EQ(server.Await<S_00_REQ_GOODSLIST01>().nGOODSTYPE, 1);

    R_00_REF_GOODSLIST01 many;
    for (int i = 0; i < 1000; ++i) many.lGOODSLIST.push_back(Goods("one", PAYTYPE::SILVER, i));
    Tell(many);
    // Of 1,000 goods fewer than 20 have an object, as a long list builds only some of its rows.
    EXPECT_LT(OnSale().size(), 20u);
    driver.Tap("OnClose");
    driver.Run(0.3);
    EXPECT_THAT(OnSale(), ElementsAre());
}

TEST_F(ShopTest, ShopHasUpToThreeTabsNamedByTheServer) {
    struct Case {
        PlatformKind platform;
        int named;
        size_t shown;
    };
    // Five tabs are cut to three. A single tab is shown on the desktop but not on Android.
    for (const auto& [platform, named, shown] : {Case{PlatformKind::kDesktop, 0, 0},
                                                 {PlatformKind::kDesktop, 1, 1},
                                                 {PlatformKind::kAndroid, 1, 0},
                                                 {PlatformKind::kAndroid, 2, 2},
                                                 {PlatformKind::kDesktop, 5, 3}}) {
        Device::platform = platform;
        Open(List<st00_BUTTON>(named, {1, 2, "tab"}));
        EXPECT_EQ(shop->m_btnTab ? shop->m_btnTab->object->AllBelow<Button>().size() : 0, shown) << named;
        shop->OnClose();
    }
}

TEST_F(ShopTest, GoodsShowTheirPriceAndBonus) {
    auto* item = Object::Make("item", World::Find("UI Root"))->Add<ItemSilverGold>();
    // Puts price, currency picture and bonus into one line to compare. The same item is used
    // throughout, so each SetInfo also has to undo what the one before has shown.
    const auto show = [&](st00_GOODSDATA01 goods, int bonus) {
        goods.nONBONUS = 1;
        goods.nBONUSPER = bonus;
        item->SetInfo(goods);
        return item->m_lbPay->Text() + (item->m_sprPember->object->ActiveSelf() ? " Pember" : "") +
               (item->m_sprSalePad->object->ActiveSelf() ? " " + item->m_lbSale->Text() : "");
    };
    EXPECT_EQ(show(Goods("a", PAYTYPE::CREDIT, 100, 199), 0), "$ 1.99");
    EXPECT_EQ(show(Goods("a", PAYTYPE::SILVER, 100, 1'500), 50), "1,500 Pember Bonus +50%");
    // Goods() names MENU_CASH_1, yet for goods paid with SILVER the item shows a gold picture.
    EXPECT_EQ(item->m_sprIcon->SpriteName(), "MENU_GOLD_1");
    // nONBONUS is not set this time: a percentage alone must not keep the pad visible.
    auto after = Goods("a", PAYTYPE::SILVER, 100);
    after.nBONUSPER = 50;
    item->SetInfo(after);
    EXPECT_FALSE(item->m_sprSalePad->object->ActiveSelf()) << "the bonus is over";
}

// `spelled` lists each picture with its distance from the first one, which lies at x = -35, and marks a lowered one
// with `_`.
TEST_F(ShopTest, AmountsAreShownAsPicturesOfDigits) {
    auto* digits = Object::Make("digits", World::Find("UI Root"))->Add<PriceDigits>(1);
    const auto spelled = [&](const std::string& amount, bool tail = false) {
        digits->Show(amount, tail);
        // The first six characters of a picture's name are skipped; min keeps substr from throwing
        // on a shorter name. Adding 35 makes the first picture start at 0.
        std::string all;
        for (auto* digit : digits->object->AllBelow<Sprite>())
            all += fmt::format("{}{}{} ", digit->SpriteName().substr(std::min<size_t>(6, digit->SpriteName().size())),
                               digit->object->LocalPosition().y < 0 ? "_" : "@", digit->object->LocalPosition().x + 35);
        return all;
    };
    // Picture 10 is the comma and 12 the G, which is lowered. Digits take 15, but the comma sits
    // 10 from both neighbours: 1 at 0, comma at 10, 2 at 20, 3 at 35.
    EXPECT_EQ(spelled("1,234G"), "1@0 10@10 2@20 3@35 4@50 12_65 ");
    EXPECT_EQ(digits->object->Find("digits")->LocalPosition().x, 24);
    // Here, with `tail` set, what follows the G is lowered as well; 13 is the S.
    EXPECT_EQ(spelled("10G5SS", true), "1@0 0@15 12_30 5_45 13_60 13_75 ");
}

TEST_F(ShopTest, UnreadableBalanceIsRequestedFourTimes) {
    // A balance below zero counts as unreadable. The first Open makes four requests before it
    // gives up, the second adds just one, which makes five.
    balance = "-5";
    Open();
    WaitFor([&] { return Pember() == "error"; });
    EXPECT_EQ(Asked("GET /balance"), 4);
    EXPECT_EQ(Asked("userid=a%20na%26co&sid=key"), 4);
    shop->OnClose();
    Open();
    WaitFor([&] { return Pember() == "error"; });
    EXPECT_EQ(Asked("GET /balance"), 5);
    balance = "12.7";
    Tell(R_00_REF_REFRESHASSET01{.nGAMEMONEY_L = 700});
    WaitFor([&] { return Pember() == "12"; });
    EXPECT_EQ(shop->m_lbGold->PlainText(), "7G");
    std::optional<int64_t> elsewhere;
    // The callback writes to a local variable, so the test has to wait for it before it ends.
    WebShop::GetInstance()->GetSilverInfo({shop, [&](std::optional<int64_t> silver) { elsewhere = silver; }});
    WaitFor([&] { return elsewhere == 12; });
    EXPECT_EQ(Asked("GET /other?userid=a%20na%26co&sid=key&gcode="), 1);
}

TEST_F(ShopTest, PemberPaysOnceHoweverOftenThePlayerTaps) {
    purchase = "silence";
    Open();
    WaitFor([&] { return Pember() == "12345"; });
    // The balance is 12,345: 99,999 is too much, while `small` costs exactly all of it and can be
    // bought. The goods are sorted by amount, so `small` with 50 becomes #0 and `big` #1.
    Tell(R_00_REF_GOODSLIST01{
        0, {Goods("big", PAYTYPE::SILVER, 100, 99'999), Goods("small", PAYTYPE::SILVER, 50, 12'345)}});
    driver.Tap("OnItemSilverGoldClick#1");
    driver.Run(0.5);
    driver.Tap("m_btnBuy");  // there is too little Pember, so the shop requests the goods that cost real money
    EXPECT_EQ(server.Await<S_00_REQ_GOODSLIST01>().nGOODSTYPE, 3);
    Answered();
    auto* question = PANEL_QuestionBuyPember::GetInstance();
    question->OnClose();
    driver.Run(0.3);
    driver.Tap("OnItemSilverGoldClick#0");
    driver.Run(0.5);
    driver.Tap("m_btnBuy");
    driver.Run(0.5);
    // Without the circle the button can be tapped again, although the first purchase is still
    // unanswered.
    PANEL_Loading::g_Instance->StopLoading();  // as if it had timed out
    driver.Run(0.2);
    driver.Tap("m_btnBuy");
    driver.Run(0.5);
    WaitFor([this] { return Asked("GET /buy") > 0; });
    EXPECT_EQ(Asked("GET /buy"), 1);
    EXPECT_EQ(Asked("p_bi=small"), 1);
}

TEST_F(ShopTest, PurchaseResultIsShownToThePlayer) {
    struct Case {
        const char* reply;
        LTEXTUIIDX line;
    };
    auto* question = PANEL_QuestionBuyPember::GetInstance();
    // {} stands for no line to check: an unreadable answer only has to close the question. `0`,
    // the success, comes last, and the balance request awaited after the loop follows from it.
    for (const auto& [reply, line] : {Case{"3", LTEXTUIIDX::SILVER_BUYGOLD_RESULT_3},
                                      {"9", LTEXTUIIDX::M_CAN_NOT_JOIN_SERVER},
                                      {"x", {}},
                                      {"0", LTEXTUIIDX::SILVER_BUYGOLD_RESULT_0}}) {
        purchase = reply;
        question->Show(Goods("a", PAYTYPE::SILVER, 100), true);
        driver.Run(0.3);
        question->OnBuy();
        WaitFor([&] { return !question->object->ActiveSelf(); });
        EXPECT_TRUE(line == LTEXTUIIDX{} || Ticker(line)) << reply;
    }
    EXPECT_EQ(server.Await<S_00_REQ_REFRESHASSET01>().nTYPE, 0);
    Answered();

    auto* box = PANEL_SuccessPurchase::GetInstance();
    box->Show(12'300);
    driver.Run(0.5);
    EXPECT_THAT(box->m_lbMessage->Text(), testing::EndsWith("123G"));
    driver.Tap("OnOK");
    driver.Run(0.5);
    EXPECT_FALSE(box->object->ActiveSelf());
}

TEST_F(ShopTest, PurchaseResultStaysReadableAndRetryEndsWithTheLastOrder) {
    // Takes an order the server has not credited through the check of its receipt: logged first,
    // then judged by the page, where `0` accepts and `1` refuses.
    const auto judge = [&](const char* verdict) {
        Retry({});
        Tell(R_00_SUCC_SAVEINAPPLOG01{});
        Announce(PageAnswer{WebViewType::INAPP_CONFIRM, verdict});
        driver.Frames(1);
        Answered();
    };
    struct Case {
        const char* what;
        std::function<void()> happens;
        LTEXTUIIDX words;
        bool canRetry, asksForBalance;
    };
    for (const auto& [what, happens, words, canRetry, asksForBalance] :
         {Case{"store unreachable", [] { Store::billingNotSupportedEvent("away"); }, LTEXTUIIDX::IAP_FAILED_INITIALIZE,
               false, false},
          {"purchases unreadable",
           [&] {
               Store::billingSupportedEvent();
               driver.Frames(1);
               Store::queryInventoryFailedEvent("away");
           },
           LTEXTUIIDX::IAP_FAILED_REC_ITEMLIST, false, false},
          {"refused on retry", [&] { judge("1"); }, LTEXTUIIDX::IAP_FAILED_CONFIRM_RECEIPT, false, true},
          {"credited, but not consumed",
           [&] {
               // The gold is credited, but the store still holds the order, so the retry button
               // stays for another attempt.
               judge("0");
               Store::consumePurchaseFailedEvent("away");
           },
           LTEXTUIIDX::IAP_SUCCESS_CONFIRM_RECEIPT, true, false},
          {"retried once more",
           [&] {
               judge("0");
               Store::consumePurchaseFailedEvent("away");
               driver.Run(4);  // until the message is gone
               driver.Tap("m_btnReTry");
           },
           LTEXTUIIDX::IAP_ALREADY_CONFIRM_RECEIPT, false, true},
          {"retry worked",
           [&] {
               Retry({{"7"}});
               Store::consumePurchaseSucceededEvent(earlier);
           },
           LTEXTUIIDX::IAP_ALREADY_CONFIRM_RECEIPT, false, true}}) {
        Object* phone = OpenStore();
        happens();
        // The words must still be there after 1 second and gone after 4, counting the 3 below.
        // That is why the case above waits 4 seconds before it taps.
        driver.Run(1);
        const auto& overlay = *PANEL_Loading::g_Instance;
        EXPECT_TRUE(overlay.IsLoadingActive()) << what;
        EXPECT_EQ(overlay.m_lbMsg->Text(), TextOf(words)) << what;
        EXPECT_EQ(shop->m_btnReTry->object->ActiveSelf(), canRetry) << what;
        driver.Run(3);
        if (asksForBalance) {
            server.Await<S_00_REQ_REFRESHASSET01>();
            Answered();
        }
        EXPECT_FALSE(overlay.IsLoadingActive()) << what;
        // The store's events are called on the class and not on one phone, so an old manager left
        // alive could hear those of the next case.
        phone->Destroy();
    }
}

TEST_F(ShopTest, LoadingCircleStaysWhileAPaymentIsChecked) {
    OpenStore(GOODSTYPE::SMS);  // such goods are sold through the phone's store, too
    StoreTells({});
    driver.Tap("OnItemSilverGoldClick");
    driver.Run(0.5);
    driver.Tap("m_btnBuy");
    Store::purchaseSucceededEvent(earlier);
    server.Await<S_00_REQ_SAVEINAPPLOG01>();
    Tell(R_00_SUCC_SAVEINAPPLOG01{}, 30);
    const auto& overlay = *PANEL_Loading::g_Instance;
    EXPECT_TRUE(overlay.IsLoadingActive());
    EXPECT_EQ(overlay.m_lbMsg->Text(), TextOf(LTEXTUIIDX::IAP_START_CONFIRM_FOR_BEVRIN));
    // No verdict has come, so the circle is still up. It has to give way when the connection is
    // lost, or the button could not be tapped.
    GameSocket::End();
    driver.Run(6);
    EXPECT_TRUE(driver.CanTap("btnOk")) << "the app offers to reconnect";
}

TEST_F(ShopTest, PiggyBankOpensTheShopIfThereIsNoStore) {
    auto* piggy = PANEL_SaveMoney::GetInstance();
    Tell(R_00_SHOW_MYFEEBUY01{.szNICK = "Ana", .nRECGOLDBONUS_L = 90'000, .nBONUSMULT = 3, .nBTN_BUY = 0});
    EXPECT_FALSE(driver.CanTap("m_btnSilver"));
    EXPECT_THAT(piggy->m_lbMessage2->Text(), testing::HasSubstr("900G"));
    piggy->OnClose();
    Tell(R_00_SHOW_MYFEEBUY01{.szNICK = "Ana", .nBTN_BUY = 1});
    // No store has been added so far, so the tap closes the piggy bank and asks for the shop.
    driver.Tap("m_btnSilver");
    server.Await<S_00_REQ_SHOPINFO01>();
    EXPECT_FALSE(piggy->object->ActiveSelf());
    shop->OnInApp();
    server.Await<S_00_REQ_INAPPGOODSLIST01>();
    Answered();

    OpenStore();
    Tell(R_00_SHOW_MYFEEBUY01{.nRECGOLD_L = 30'000, .nRECGOLDBONUS_L = 90'000, .nBTN_BUY = 1});
    driver.Tap("m_btnSilver");
    // The store reports only after the tap, so the question has to wait for it. Without the bonus,
    // the 30,000 would be shown as 300G.
    StoreTells({});
    driver.Run(0.5);
    EXPECT_EQ(PANEL_QuestionPurchase::GetInstance()->m_lbReceiveMoney->PlainText(), "900G")
        << "the amount includes the bonus";
}

TEST_F(ShopTest, AndroidAndIosGetTheirOwnShop) {
    const auto before = Device::platform;
    for (const auto kind : {PlatformKind::kAndroid, PlatformKind::kIOS}) {
        // Set before the selector is made, as the selector picks its shop by it. The value is
        // static and is put back at the end.
        Device::platform = kind;
        std::string built;
        auto* selector = Object::Make("selector", Object::Make("shops"))->Add<ShopSelector>();
        selector->AndroidShop = [&](Object* shop) { built = "Android " + shop->name; };
        selector->IOSShop = [&](Object* shop) { built = "iOS " + shop->name; };
        driver.Frames(1);
        EXPECT_EQ(built, kind == PlatformKind::kIOS ? "iOS P_Shop" : "Android P_Shop");
    }
    Device::platform = before;
}

}  // namespace
