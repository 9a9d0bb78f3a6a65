// A new player buys gold, earns it and keeps it in the safe. The practice server answers.
#include "app/main_screen/main_interface.h"
#include "app/social/shop/shop.h"
#include "core/text/global_functions.h"
#include "core/web/palun_json.h"
#include "tests/app/practice_fixture.h"

namespace {

struct GoldRoadTest : PracticeStage {
    void SetUp() override {
        PracticeStage::SetUp();
        SignUp();
        driver.Wait("m_OtherGame", kPatience);
        driver.Run(4);
    }
    // Waits for the control and then half a second more before tapping, so the step before it
    // needs no waiting of its own.
    void Tap(const char* name) {
        driver.Wait(name, kPatience);
        driver.Run(0.5);
        driver.Tap(name);
    }
    // Waits until the main screen shows this balance.
    void ExpectBalance(int64_t silver) {
        // The wanted text comes from the game's own formatting, so it is compared with the raw
        // label text, colour codes included.
        const auto wanted = cGlobalFunctions::GetMoneyString(silver);
        WaitFor([&] { return cMainInterface::GetInstance()->m_lbMoney->Text() == wanted; });
    }
    void CloseByBackKey() {
        driver.Run(1);
        driver.Key("back");
        driver.Run(0.5);
        // The gift button can be tapped only when no window covers the main screen, which shows
        // that the key closed everything.
        EXPECT_TRUE(driver.CanTap("OnGift"));
    }
    // In silver, so a new player starts with 2,500 gold.
    static constexpr int64_t kStart = 250'000;
};

TEST_F(GoldRoadTest, GoldIsBoughtWithPemberAndKeptInTheSafe) {
    Tap("OnShop");
    WaitFor([] { return PANEL_Shop::GetInstance()->m_lbPember->Text() == "120"; });
    Tap("OnItemSilverGoldClick");
    Tap("m_btnBuy");
    ExpectBalance(kStart + 100'000);
    WaitFor([] { return PANEL_Shop::GetInstance()->m_lbPember->Text() == "110"; });
    CloseByBackKey();

    Tap("OnSafe");
    // On the first visit the safe wants a new password, typed twice. It then asks for that
    // password once more before it opens.
    driver.Wait("m_inputConfirmPassword", kPatience);
    driver.Run(0.5);
    Fill("m_inputPassword", "secret");
    Fill("m_inputConfirmPassword", "secret");
    driver.Tap("m_btnOKButton");
    Tap("m_inputPassword");
    driver.Type("secret");
    driver.Tap("m_btnOK");
    Tap("OnItem");
    driver.Tap("m_btnDeposit");
    // The deposit moved 1,000 silver, or 10 gold, out of the balance, and withdrawing everything
    // brings exactly that back.
    ExpectBalance(kStart + 99'000);
    Tap("m_btnAllWithdraw");
    ExpectBalance(kStart + 100'000);
    CloseByBackKey();
}

TEST_F(GoldRoadTest, FreeGoldFromRewardsReachesTheBalance) {
    int64_t money = kStart;
    Tap("OnAttendReward");
    driver.Run(4);
    Tap("OnStep");
    ExpectBalance(money += 10'000);

    // One quest is already completed, and these five hands complete another.
    OnThreadOf(server.context, [&] {
        // The player's data belongs to the server's thread, so the hands are played there and not
        // on the thread of the test.
        for (int hand = 0; hand < 5; ++hand) server.players["player1"].holdings.Played("41", 0);
    });
    Tap("OnQuest");
    Tap("m_btnGold");
    driver.Run(0.5);
    EXPECT_EQ(cMainInterface::GetInstance()->l_money, money);  // the coins have not landed yet
    // The second quest is claimed while the coins of the first are still flying. Both together
    // bring 7,000.
    Tap("m_btnGold");
    ExpectBalance(money += 7'000);
    // Looks again after three seconds, since coins that land late must not be added a second time.
    driver.Run(3);
    ExpectBalance(money);
    CloseByBackKey();

    Tap("OnGift");
    Tap("m_objGiftButton");
    ExpectBalance(money += 5'000);
    Tap("m_btnReceiveAll");
    ExpectBalance(money += 30'000);
    CloseByBackKey();

    Tap("OnFreeCharge");
    Tap("m_btnStop");
    Tap("m_btnClose");
    // The amount won is not known beforehand, so any rise of the balance will do.
    WaitFor([&] { return cMainInterface::GetInstance()->l_money > money; });
}

// Runs on the same road with a store switched on. The settings text begins with a comma because it
// is appended to other entries, and the keys are read from the shipped settings so that they need
// no copy here.
struct StoreRoadTest : GoldRoadTest {
    std::string MoreSettings() const override {
        const auto shipped = JsonText::Read(*Files::Read(Resources::Shipped() / "settings/practice.json")).value();
        return fmt::format(R"(,"store":"works","storeKey":"{}","practiceStoreKey":"{}")", shipped["storeKey"],
                           shipped["practiceStoreKey"]);
    }
};

TEST_F(StoreRoadTest, GoldIsBoughtForMoney) {
    Tap("OnShop");
    Tap("OnTabBtn02");
    driver.Run(3);  // until the store has answered
    Tap("OnItemSilverGoldClick#1");
    Tap("m_btnBuy");
    Tap("OnChoice");
    ExpectBalance(kStart + 550'000);
}

}  // namespace
