/*
 * Checks how popups react to Enter, Tab and typed text, and how screens adapt to the shape of the
 * window. Keys go through the driver to whichever window is on top, and the tests read the answer,
 * the focus or the number of open popups. One test makes the search for a browser fail and expects
 * a line in the ticker.
 */
#include "app/login/pads/captcha_popup.h"
#include "app/login/pads/password_popups.h"
#include "app/main_screen/main_set.h"
#include "app/popup/common/ticker.h"
#include "app/popup/message_box.h"
#include "engine/device/device.h"
#include "tests/app/popup_fixture.h"

namespace {

struct WindowKeys : PopupStage {
    void BuildScene() override {
        ADD(PANEL_Capcha, root);
        AddPasswordPopups(root);
    }
    QA_ACK answer = QA_ACK::NONE;
    void Ask(MESSAGE_WINDOW_TYPE type) {
        // Reset for every question, so that an earlier answer can't pass for a new one.
        answer = QA_ACK::NONE;
        PANEL_MessageBox::GetInstance()->Show(true, type, {}, "Shall we?", [this](QA_ACK ack) { answer = ack; });
        driver.Run(0.5);
    }
};

TEST_F(WindowKeys, EnterPressesTheMainButtonOfTheWindowOnTop) {
    Ask(MESSAGE_WINDOW_TYPE::YES_NO);
    driver.Key("enter");
    EXPECT_EQ(answer, QA_ACK::YES);
    // The question is closed by now, so this second Enter must find no window to act on.
    driver.Key("enter");
    EXPECT_EQ(cPopupManager::gInstance->Count(), 0);

    // The form lies beneath the message box. Enter may answer the box only, so one popup is left.
    PANEL_ChangePassword::GetInstance()->Show(true, 0);
    driver.Run(0.5);
    Ask(MESSAGE_WINDOW_TYPE::OK);
    driver.Key("enter");
    EXPECT_EQ(answer, QA_ACK::OK);
    EXPECT_EQ(cPopupManager::gInstance->Count(), 1);
}

TEST_F(WindowKeys, TabGoesBackWithShift) {
    auto& form = *PANEL_ChangePassword::GetInstance();
    form.Show(true, 0);
    driver.Run(0.5);
    form.m_inputPassword->SetFocus(true);
    driver.Key("tab");
    EXPECT_TRUE(form.m_inputNewPassword->HasFocus());
    // From the second field, Shift and Tab lead back to the first, and from there around to the
    // last.
    driver.Hold("shift");
    driver.Key("tab");
    EXPECT_TRUE(form.m_inputPassword->HasFocus());
    driver.Key("tab");
    driver.Release("shift");
    EXPECT_TRUE(form.m_inputConfirmNewPassword->HasFocus());
}

TEST_F(WindowKeys, ACaptchaIsTypedAtOnceAndSentWithEnter) {
    auto& captcha = *PANEL_Capcha::GetInstance();
    captcha.Show(true, _CAPCHA::LOGIN);
    driver.Run(0.5);
    std::string digits;
    for (const auto& label : captcha.m_lbCapcha) digits += label->PlainText();
    // The test sets no focus, so the captcha must have taken it when it opened. A wrong answer
    // shows the failure text and leaves the window open.
    driver.Type("x");
    driver.Key("enter");
    EXPECT_TRUE(captcha.m_lbFailMsg->Enabled());
    EXPECT_TRUE(captcha.object->Active());
    // Read again because the digits may have changed after the wrong answer.
    digits.clear();
    for (const auto& label : captcha.m_lbCapcha) digits += label->PlainText();
    driver.Type(digits);
    driver.Key("enter");
    EXPECT_FALSE(captcha.object->Active());
}

TEST_F(WindowKeys, MissingBrowserIsReported) {
    // Copied into a string at once, since the pointer from getenv may not survive the setenv
    // below.
    const std::string path = std::getenv("PATH");
    // Without headless mode the client really looks for a program to open the address, and the
    // empty PATH makes that search fail. Both settings hold for the whole process, so they are put
    // back before the last check.
    Device::headless = false;
    setenv("PATH", "", 1);
    EXPECT_FALSE(Device::OpenAddress("http://localhost/"));
    setenv("PATH", path.c_str(), 1);
    Device::headless = true;
    EXPECT_FALSE(PANEL_ScrollMessage::g_Instance->IsEmpty());
}

// Corner widgets keep their distance from the corner, the middle doesn't shrink, and the background covers everything.
TEST_F(WindowKeys, ScreensFillEveryShape) {
    struct Screen : View {
        Object *corner = nullptr, *foot = nullptr, *middle = nullptr;
        Picture* ground = nullptr;
        void Build() override {
            ground = Ground("Textures/MAIN");
            // The pairs are directions from the centre: top left, bottom middle and the middle
            // itself.
            corner = Held({-1, 1}), foot = Held({0, -1}), middle = Held({});
        }
    };
    auto* ui = root->Get<UIRoot>();
    auto* screen = Add<Screen>("screen");
    auto* main = Add<MainSet>("main");
    main->Setup(root);
    // The shapes run from 5:4 to 12:5, so the window is both narrower and wider than 16:9.
    for (const auto& [width, height] : {std::pair{1280, 1024}, {1024, 768}, {1280, 720}, {2400, 1000}}) {
        Window::Resize(width, height);
        driver.Frames(1);
        const Vec2 seen = ui->VisibleSize();
        const Vec3 corner = screen->corner->LocalPosition(), foot = screen->foot->LocalPosition();
        // Positions are offsets from a 1280 by 720 layout, whose half sizes are 640 and 360. At
        // that size the corner stays at 0. If 1,728 units are visible across, corner.x must be 640
        // - 864 = -224.
        EXPECT_NEAR(corner.x - 640, -seen.x / 2, 0.1) << width;
        EXPECT_NEAR(corner.y + 360, seen.y / 2, 0.1) << width;
        EXPECT_NEAR(foot.y - 360, -seen.y / 2, 0.1) << width;
        EXPECT_EQ(foot.x, 0);
        EXPECT_GE(screen->middle->LocalScale().x, 0.999f);
        // One unit is allowed for rounding.
        EXPECT_GE(screen->ground->Width() + 1, seen.x) << width;
        EXPECT_GE(screen->ground->Height() + 1, seen.y) << width;
        EXPECT_GE(main->bg->object->LocalScale().x * 1600 + 1, seen.x) << width;
    }
    Window::Resize(1280, 720);
}

}  // namespace
