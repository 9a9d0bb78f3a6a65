// Tests buying at the practice store, with the practice server.
#include "app/popup/common/common_popups.h"
#include "app/popup/loading.h"
#include "app/social/shop/shop.h"
#include "app/social/shop/store_windows.h"
#include "core/store/launch_settings.h"
#include "core/text/tables/app.h"
#include "net/session/session_requests.h"
#include "net/session/socket_process.h"
#include "platform/services.h"
#include "platform/store/iap_store.h"
#include "platform/store/inapp_manager.h"
#include "protocol/main/all.h"
#include "tests/app/practice_fixture.h"

namespace {

// Uses the store as a shop does.
struct Counter : PopupBase {
    // The last answer of the store: whether it could be opened, and whether it still holds
    // unfinished purchases.
    bool open = false, retry = false;
    int ended = 0, balances = 0;
    // The first item brings StoreStage::kGold, the second kMoreGold.
    const List<st00_GOODSDATA01> goods{{.szITEMCODE = "gold.1", .nPAYTYPE = 1},
                                       {.szITEMCODE = "gold.2", .nPAYTYPE = 1}};

    void Build() override { Window({600, 400}); }
    void OnCreate() override {
        On<PurchaseEnded>(&Counter::EndPurchase);
        On<NoPurchaseLeft>(&Counter::NothingLeft);
        On<R_00_REF_REFRESHASSET01>(&Counter::TakeBalance);
    }
    // Counts the balances that arrive, so that PurchaseTest::Gold can tell a new one from the one
    // before.
    void TakeBalance() { ++balances; }
    // Also serves to ask the store again: the answer comes later through Checked and renews both
    // open and retry.
    void OpenShop() {
        Open();
        cInappManager::Instance->InitIAB(goods, {this, &Counter::Checked});
    }
    void Checked(bool success, bool unfinished) {
        PANEL_Loading::g_Instance->StopLoading();
        open = success;
        retry = unfinished;
    }
    void NothingLeft() { retry = false; }
    // Counts failed purchases as well, but only a successful one asks the store what is left.
    void EndPurchase(const PurchaseEnded& purchase) {
        ++ended;
        if (purchase.bSuccess) OpenShop();
    }
    // Goes through the app's own shop, so the tests use its way of retrying.
    static void Retry() { PANEL_Shop::GetInstance()->OnReTry(); }
};

struct StoreStage : PracticeStage {
    static constexpr int64_t kGold = 100'000, kMoreGold = 550'000;
    // Behavior of the practice store. It takes effect only when MoreSettings is read again, as
    // Restart does.
    std::string manner = "works";

    // Returns the inside of a JSON object with a leading comma, ready to follow other settings.
    // The keys are taken from the shipped settings, so they need no second copy here.
    std::string MoreSettings() const override {
        const auto shipped = JsonText::Read(*Files::Read(Resources::Shipped() / "settings/practice.json")).value();
        return fmt::format(R"(,"store":"{}","storeKey":"{}","practiceStoreKey":"{}")", manner, shipped["storeKey"],
                           shipped["practiceStoreKey"]);
    }
    void SetUp() override {
        PracticeStage::SetUp();
        SignUp();
        driver.Wait("m_OtherGame", kPatience);
    }
    // Puts the balance together from its high part, counted in kUnit, and its low part. It reads
    // what the client knows at the moment, which may be older than the server's balance.
    static int64_t Gold() {
        const auto& me = cGlobalInfos::GetMainMyInfo();
        return me->nMYMONEY_H * st00_INT64::kUnit + me->nMYMONEY_L;
    }
};

struct PurchaseTest : StoreStage {
    Ref<Counter> shop;

    void SetUp() override {
        StoreStage::SetUp();
        OpenShop();
    }
    // Opens the shop. The main screen is removed, because frames are faster without it.
    void OpenShop() {
        if (Object* rest = World::Find("UI Root/cMainInterface")) rest->Destroy();
        shop = Object::Make("Counter", World::Find("UI Root"))->Add<Counter>();
        driver.Run(0.2);
        shop->OpenShop();
        // Opening is finished only when Checked has reported success, and purchases must not start
        // earlier.
        WaitFor([this] { return shop->open; });
    }
    // Changes the settings on the server's thread, because the server reads them, too.
    void Set(JsonText settings) {
        // The settings are captured by reference, so this relies on OnThreadOf returning only
        // after the change is done.
        OnThreadOf(server.context, [&] { LaunchSettings::all = std::move(settings); });
    }
    // Restarts the services as if the app had been killed, and opens the shop again.
    void Restart(const std::string& store = "works") {
        // The order matters: first the settings for the new store, then the removal of the old
        // shop and services, then the static leftovers, and only then new services. Without an
        // argument it also brings a troublesome store back to normal.
        manner = store;
        // Drops the leading comma and adds braces to turn the fragment into a whole object.
        Set(JsonText::Read("{" + MoreSettings().substr(1) + "}").value());
        shop->object->Destroy();
        // The app's shop isn't destroyed here, so a call that it has put off could still run among
        // the new services.
        PANEL_Shop::GetInstance()->CancelLater("ShowPurchase");
        World::Find("Services")->Destroy();
        // The listener's event and purchases are static. They would survive the removal of the
        // services, though a killed app loses them.
        GoogleIABEventListener::IABEvent = IAB_EVENT::NONE;
        GoogleIABEventListener::purchasesList.clear();
        AddServices();
        driver.Frames(1);
        OpenShop();
    }
    // Returns right after the tap, while the purchase is still under way, so that a test can
    // interrupt it. The choice "OnChoice" pays, "OnChoice#1" refuses.
    void Buy(const char* choice = "OnChoice", int goods = 0) {
        cInappManager::Instance->PurchaseIAB(shop->goods[goods]);
        driver.Wait(choice, kPatience);
        EXPECT_EQ(PANEL_Loading::g_Instance->m_lbMsg->Text(), "");  // the text of the last purchase is gone
        driver.Tap(choice);
    }
    // Retries the unfinished purchases. Each try waits longer, because the service's pages may be slow.
    void Finish() {
        // Waits 2, 4, 8 and so on up to 128 seconds, seven tries at most. The shop is opened again
        // after each try, because only the store's new answer updates retry.
        for (double patience = 2; shop->retry && patience < 200; patience *= 2) {
            shop->Retry();
            driver.Run(patience);
            shop->OpenShop();
            driver.Run(0.5);
        }
        EXPECT_FALSE(shop->retry);
    }
    // Asks the server and waits for a balance that arrives after the question. Reading at once
    // could give the amount from before the purchase.
    int64_t Gold() {
        const int before = shop->balances;
        SessionRequests::req_RefreshMoney(0);
        WaitFor([=, this] { return shop->balances > before; });
        return StoreStage::Gold();
    }
};

TEST_F(PurchaseTest, GoldArrivesOnlyWhenThePurchaseIsPaid) {
    const auto before = Gold();
    Buy("OnChoice#1");
    driver.Run(1);
    EXPECT_EQ(PANEL_Loading::g_Instance->m_lbMsg->Text(), TextOf(LTEXTUIIDX::IAP_FAILED_PURCHASE));
    // The refusal was still explained after one second; five seconds later its text must have gone
    // by itself.
    driver.Run(5);
    EXPECT_FALSE(PANEL_Loading::g_Instance->IsLoadingActive());
    EXPECT_EQ(Gold(), before);

    Buy();
    WaitFor([this] { return shop->ended == 1; });
    driver.Run(2);  // the app's own shop asks the store, too
    EXPECT_FALSE(shop->retry);
    EXPECT_TRUE(cSocketProcess::_bProcessPing);  // a silent server is noticed again
    EXPECT_EQ(Gold(), before + kGold);

    shop->OpenShop();
    driver.Run(0.5);
    Buy("OnChoice#2");  // this choice means that the player pays later
    driver.Wait("m_btnNo", kPatience);
    driver.Tap("m_btnNo");  // the player doesn't want to see the store's orders
    EXPECT_EQ(Gold(), before + kGold);
    // The delayed purchase brings no gold at first. After the restart the store reports it as
    // unfinished, and finishing it pays the second kGold.
    Restart();
    EXPECT_TRUE(shop->retry);
    Finish();
    EXPECT_EQ(Gold(), before + 2 * kGold);
}

TEST_F(PurchaseTest, LastWordsStayLongEnoughToRead) {
    // With a loading time of 2, the 1.5 seconds before the refusal and the 1.5 after it add up to
    // 3. The window is still there only if the time starts anew with the last message.
    cGlobalInfos::_g_fLoadingTime = 2;
    cInappManager::Instance->PurchaseIAB(shop->goods[0]);
    driver.Wait("OnChoice#1", kPatience);
    driver.Run(1.5);
    driver.Tap("OnChoice#1");
    driver.Run(1.5);
    EXPECT_TRUE(PANEL_Loading::g_Instance->IsLoadingActive());
}

TEST_F(PurchaseTest, BackKeyCancelsThePurchase) {
    const auto before = Gold();
    // The first round cancels while the loading window is up, the second after it has closed.
    for (const bool itsTimeIsUp : {false, true}) {
        cInappManager::Instance->PurchaseIAB(shop->goods[0]);
        driver.Wait("OnChoice", kPatience);
        if (itsTimeIsUp) {
            PANEL_Loading::g_Instance->StopLoading();
            EXPECT_TRUE(PopupsTakeBackKey());
        }
        driver.Key("back");
        // The second press comes at once and must change nothing.
        driver.Key("back");
        driver.Run(1);
        EXPECT_FALSE(driver.CanTap("OnChoice"));
        EXPECT_EQ(PANEL_Loading::g_Instance->m_lbMsg->Text(), TextOf(LTEXTUIIDX::IAP_FAILED_PURCHASE));
        shop->OpenShop();
        driver.Run(1);
        EXPECT_FALSE(shop->retry) << "nothing was ordered";
    }
    EXPECT_EQ(Gold(), before);
}

TEST_F(PurchaseTest, GoodsCanBeBoughtInTheStoreWindow) {
    const auto before = Gold();
    auto* window = PANEL_InApp::GetInstance();
    window->Show();
    window->SetList(GOODSTYPE::INAPP, shop->goods);
    driver.Run(0.5);
    // Entries count from 0, so #1 is the second item and brings kMoreGold.
    driver.Tap("OnItemInAppClick#1");
    driver.Wait("m_btnBuy", kPatience);
    driver.Tap("m_btnBuy");
    driver.Wait("OnChoice", kPatience);
    driver.Tap("OnChoice");
    WaitFor([this] { return shop->ended == 1; });
    driver.Run(1);
    EXPECT_EQ(Gold(), before + kMoreGold);
}

TEST_F(PurchaseTest, GoldArrivesOnceHoweverThePurchaseIsInterrupted) {
    auto before = Gold();
    // Raises the expected balance by one purchase for each trouble, so gold that is missing or
    // paid twice shows up in the very round that caused it.
    const auto finish = [&](const std::string& trouble) {
        Finish();
        before += kGold;
        EXPECT_EQ(Gold(), before) << trouble;
    };
    // Seconds between the player's choice and the end of the app. They lie close together so that
    // the end falls into different steps of the purchase.
    for (const double moment : {0., 0.1, 0.15, 0.2, 0.25, 0.3, 0.4, 0.6}) {
        Buy();
        driver.Run(moment);
        Restart();
        finish("the app ended after " + std::to_string(moment));
    }
    for (const char* silence : {"no purchase log", "lose the verdict"}) {
        // Makes the practice server withhold one of its answers. The app isn't restarted here, so
        // it must get over the silence by itself.
        server.Wish(silence);
        Buy();
        // Frames of 0.3 seconds cover the 95 seconds in about 317 steps.
        Driver{{.frame = 0.3, .rest = 0.01}}.Run(95);
        shop->OpenShop();
        driver.Run(1);
        finish(silence);
    }
    for (const char* store : {"breaks off", "answers twice", "slow"}) {
        Restart(store);
        Buy();
        Driver{{.frame = 0.3, .rest = 0.01}}.Run(40);
        // Returns to a working store before finishing, so only the purchase itself was made under
        // bad conditions.
        Restart();
        finish(store);
    }
    Buy();
    GameSocket::End();
    driver.Run(1);
    StartClient();
    driver.Wait("m_OtherGame", kPatience);
    // The new connection needs a new shop, which also learns from the store whether the purchase
    // is unfinished.
    OpenShop();
    finish("connection lost");
}

TEST_F(PurchaseTest, TwoInterruptedPurchasesBothBringTheirGold) {
    for (const double moment : {0.2, 0.25, 0.3, 0.4}) {
        const auto before = Gold();
        Buy();
        // Ends the app right after the choice, so the second purchase starts while the first may
        // still be open. Together they must bring 100,000 + 550,000 = 650,000.
        Restart();
        Buy("OnChoice", 1);
        driver.Run(moment);
        Restart();
        Finish();
        EXPECT_EQ(Gold(), before + kGold + kMoreGold) << "the app ended after " << moment;
    }
}

TEST_F(PurchaseTest, IapStoreShowsThePurchaseProgress) {
    using enum IapStore::IAP_EVENT;
    using Step = IapStore::IAP_STEP;
    auto* store = Object::Make("iap")->Add<IapStore>();
    // Starts as true, so the false below proves that the callback was really called, and before
    // InitIAP returned.
    bool asked = true;
    store->InitIAP({{.szITEMCODE = "gold"}}, {shop.get(), [&](bool could, bool) { asked = could; }});
    EXPECT_FALSE(asked);
    const auto& words = *PANEL_Loading::g_Instance->m_lbMsg;
    store->PurchaseIAP({});
    EXPECT_EQ(words.Text(), TextOf(LTEXTUIIDX::IAP_NOT_READY_IAP));
    IapStore::ProcessIAPUncompletedPurchase();
    EXPECT_EQ(IapStore::eIAPStep, Step::PENDING_TRANSACTION_CHECK);
    // Set by hand, because InitIAP reported failure and the steps below are to be worked through
    // all the same.
    store->bIsIAPStart = true;
    // Each row sets a waiting step and the event that ends it, and a single frame must then show
    // the text.
    for (const auto& [step, event, text] :
         {std::tuple(Step::IAP_PURCHASE_RESULT_WAIT, PURCHASE_CANCELLED, LTEXTUIIDX::IAP_CANCELLED_PURCHASE),
          {Step::BEVRIN_RECEIPT_VALID_WAIT, BEVRIN_RECEIPT_CONFIRM_ALREADY, LTEXTUIIDX::IAP_ALREADY_CONFIRM_RECEIPT},
          {Step::IAP_SAVELOG_REQ_WAIT, IAP_SAVELOG_SUCCESS, LTEXTUIIDX::IAP_START_CONFIRM_FOR_BEVRIN}}) {
        IapStore::eIAPStep = step;
        IapStore::IAPEvent = event;
        driver.Frames(1);
        EXPECT_EQ(words.Text(), TextOf(text));
    }
    // The last row moves on by itself: a saved log leads to the wait for the receipt check.
    EXPECT_EQ(IapStore::eIAPStep, Step::BEVRIN_RECEIPT_VALID_WAIT);
    // The step is static and would outlast this store.
    IapStore::eIAPStep = Step::NONE;
}

}  // namespace
