// Tests the services of the phone and the social network, with stand-ins for both.
#include "engine/device/device.h"

#include "app/lobby/tournament/ranking_board.h"
#include "app/main_screen/sibling_apps.h"
#include "app/popup/common/ticker.h"
#include "app/popup/loading.h"
#include "app/popup/message_box.h"
#include "app/social/people/own_photo_form.h"
#include "core/state/global_infos.h"
#include "core/state/system_info.h"
#include "core/store/config.h"
#include "core/store/launch_settings.h"
#include "core/text/tables/app.h"
#include "core/web/www_manager.h"
#include "engine/draw/pixels.h"
#include "platform/device/file_uploader.h"
#include "platform/device/java_call.h"
#include "platform/device/notice_pages.h"
#include "platform/device/permissions.h"
#include "platform/device/stand_in.h"
#include "platform/services.h"
#include "platform/social/facebook_manager.h"
#include "platform/social/facebook_photo_upload.h"
#include "tests/app/popup_fixture.h"
#include "tests/happens.h"
#include "tests/web_server.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Runs the services against a local web server. A test acts as the phone or the player, then looks
// at the requests the server received, at what Ear heard and at the popups on the screen.
struct ServiceTest : PopupStage {
    std::string picture = Resources::EncodePng(*NewPixels(300, 200));
    // Switched by a test while the server's handler reads it, hence atomic.
    std::atomic<bool> refuses = false;
    // Answers with status 500 while refuses is set, with the PNG if the request contains
    // "/picture", and with "ok" otherwise. Last-Modified never changes, so a picture that was
    // copied once looks unchanged from then on.
    WebServer server{[this](const std::string& request) {
        if (refuses) return std::string("HTTP/1.1 500 -\r\nContent-Length: 0\r\nConnection: close\r\n\r\n");
        const bool photo = request.find("/picture") != request.npos;
        return WebServer::Ok(photo ? picture : "ok", "Last-Modified: Monday\r\n");
    }};
    struct Ear : Component {
        std::vector<std::string> heard;
        void Picked(const PicturePicked& picture) { heard.push_back("picked " + picture.path); }
        void Uploaded(const PhotoUploaded& upload) { heard.push_back(upload.bResult ? "uploaded" : "not uploaded"); }
        void OnCreate() override {
            On<PicturePicked>(&Ear::Picked);
            On<PhotoUploaded>(&Ear::Uploaded);
        }
    };
    Ear* ear = nullptr;

    void SetUp() override {
        PopupStage::SetUp();
        driver = Driver{{.frame = 0.05, .rest = 0.001}};
        Settings("");
        // The same address stands in all forty places, so whichever of them a service looks up,
        // its request reaches the test server.
        cWWWManager::_listURLList.assign(40, server.Address("/page"));
        // The quotation mark in the id shows whether it is escaped in requests, where it must
        // appear as %22.
        cGlobalInfos::SetLoginID("an\"a");
        // The settings, the addresses and the login id are in place before the services are added.
        AddServices();
        ear = Add<Ear>("ear");
        driver.Frames(1);
    }
    void TearDown() override {
        // All of this is static and would carry over into the next test.
        cWWWManager::ClearInfos();
        cGlobalInfos::ClearInfos(true);
        cFacebookPhotoUpload::szFACEBOOKID.clear();
        FB::Reset();
        LaunchSettings::all = {};
        PopupStage::TearDown();
    }
    // Replaces all launch settings, so additions from an earlier call are gone. The text in more
    // is put inside the JSON object behind graphApi and must therefore begin with a comma.
    void Settings(const std::string& more) {
        LaunchSettings::all = JsonText::Read(R"({"graphApi":")" + server.Address("/graph") + "\"" + more + "}").value();
    }
    // Counts everything heard since the test began, so the numbers in a test rise. The count must
    // be met exactly, not just reached.
    void Hears(size_t times) {
        EXPECT_TRUE(Happens([=, this] { return ear->heard.size() == times; }, driver));
    }
    // Closes the box after reading it, so the next check cannot find an old text.
    void ExpectBox(LTEXTUIIDX text) {
        EXPECT_EQ(PANEL_MessageBox::g_Instance->m_lbMsg->Text(), TextOf(text));
        PANEL_MessageBox::g_Instance->OnClose();
    }
};

TEST_F(ServiceTest, PlayersPhotoIsChosenCroppedAndUploaded) {
    JavaCallTest::JavaSelectPicture("photo");
    driver.Run(0.1);
    const auto file = std::filesystem::absolute(Files::data / "own_photo.png").string();
    EXPECT_THAT(ear->heard, ElementsAre("picked " + file));
    // The chosen picture must have been cropped to a square before it was stored.
    const auto size = SizeOfPicture(*Files::Read(file));
    EXPECT_EQ(size->width, size->height);

    cFileUpLoader::GetInstance()->wwwFileUpload(file);
    // The upload starts with a delay: after 0.9 seconds no request has arrived yet.
    driver.Run(0.9);
    EXPECT_TRUE(server.Requests().empty());
    Hears(2);
    EXPECT_EQ(ear->heard.back(), "uploaded");
    // The name sent is made from the login id and not from own_photo.png, with the quotation mark
    // written as %22.
    EXPECT_THAT(server.Requests().back(), HasSubstr(R"(name="fileupload"; filename="an%22a.png")"));

    // The two other ways of uploading go to the address in uploadTest. They are told apart by what
    // they send: the first has "submit=upload", the second names its field UploadFile and keeps
    // the file name it was given.
    Settings(R"(,"uploadTest":")" + server.Address("") + "\"");
    auto& uploader = *cFileUpLoader::GetInstance();
    uploader.Start(uploader.FileUploadDirectProcess(file));
    Hears(3);
    EXPECT_THAT(server.Requests().back(), HasSubstr("submit=upload"));
    uploader.Start(uploader.FileUploadIIProcess(file, "own.png"));
    Hears(4);
    EXPECT_THAT(server.Requests().back(), HasSubstr(R"(name="UploadFile"; filename="own.png")"));
}

TEST_F(ServiceTest, FailedUploadIsReportedOnce) {
    Files::Replace(Files::data / "empty.png", "");
    // An empty path gets its own message. A file without content is treated like one that doesn't
    // exist.
    const std::pair<std::string, LTEXTUIIDX> files[] = {{"", LTEXTUIIDX::ERROR_UPLOAD},
                                                        {Files::data / "empty.png", LTEXTUIIDX::ERROR_OPEN_FILE},
                                                        {"/no/such/file.png", LTEXTUIIDX::ERROR_OPEN_FILE}};
    for (const auto& [file, reason] : files) {
        cFileUpLoader::GetInstance()->wwwFileUpload(file);
        driver.Run(2);
        ExpectBox(reason);
    }
    auto& uploader = *cFileUpLoader::GetInstance();
    uploader.Start(uploader.FileUploadIIProcess("/no/such/file.png", "own.png"));
    // No frame runs between the start and this check, so the box must open at once.
    ExpectBox(LTEXTUIIDX::ERROR_OPEN_FILE);
    // None of the four failures so far may have reached the server.
    EXPECT_TRUE(server.Requests().empty());
    refuses = true;
    // This file holds a proper picture, so the failure now comes from the server. It is shown as a
    // scrolling message with the id unescaped, not in a box.
    Files::Replace(Files::data / "sound.png", picture);
    cFileUpLoader::GetInstance()->wwwFileUpload(Files::data / "sound.png");
    Hears(5);
    EXPECT_TRUE(PANEL_ScrollMessage::g_Instance->IsSameMessage("HTTP 500, NAME=an\"a.png"));
    // Three files in the loop, one through FileUploadIIProcess and one refused by the server make
    // five, so each failure was announced once.
    EXPECT_EQ(ear->heard, std::vector<std::string>(5, "not uploaded"));
}

TEST_F(ServiceTest, AFacebookPictureIsCopiedOnlyWhenItHasChanged) {
    cFacebookPhotoUpload::szFACEBOOKID.clear();
    Config::setInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE, 1);
    // Announces the player's info as the main server would after a login, waits until the loading
    // sign is gone and compares how many requests that caused.
    const auto signIn = [&](size_t requests) {
        const size_t before = server.Requests().size();
        Announce(R_00_REF_MAINMYINFO01{.szNICK = "Ana"});
        EXPECT_TRUE(Happens([] { return !PANEL_Loading::g_Instance->IsLoadingActive(); }));
        EXPECT_EQ(server.Requests().size() - before, requests);
    };
    signIn(0);  // the player's Facebook id isn't known yet
    cFacebookPhotoUpload::szFACEBOOKID = "42";
    refuses = true;
    // The server refuses the first request, and nothing further is tried. The failure must not
    // count as a copy, so the next sign-in does the whole work.
    signIn(1);
    refuses = false;
    // Three requests, ending with the POST that stores the copy. At the next sign-in the single
    // HEAD finds the same Last-Modified, and nothing is copied.
    signIn(3);
    EXPECT_TRUE(server.Requests().back().starts_with("POST"));
    signIn(1);
    EXPECT_TRUE(server.Requests().back().starts_with("HEAD"));
}

TEST_F(ServiceTest, InvitationsAreReportedTogether) {
    auto& facebook = *cFacebookManager::GetInstance();
    // The list is static and grows with each completed invitation, so it has to start empty.
    cFacebookManager::_strInviteIDArray.clear();
    const auto invite = [&](const char* first, const char* second) {
        facebook.GetFriendList();
        for (const char* choice : {first, second}) {
            driver.Run(0.3);
            // A card that was cancelled may not be followed by a second one, so the choice is
            // tapped only if it is there.
            if (driver.CanTap(choice)) driver.Tap(choice);
        }
        driver.Run(1.5);
    };
    // "OnChoice" is the first button of a card and "OnChoice#1" the second, which cancels.
    // Cancelling either card means that nobody is invited, and no request is sent.
    invite("OnChoice#1", "OnChoice#1");
    invite("OnChoice", "OnChoice#1");
    EXPECT_TRUE(server.Requests().empty());
    invite("OnChoice", "OnChoice");
    invite("OnChoice", "OnChoice");
    EXPECT_TRUE(Happens([this] { return server.Requests().size() == 2; }, driver));
    // Each completed round sends one report with the whole list so far. After two rounds it holds
    // four ids, with the same two friends repeated; %2C is the comma between them.
    EXPECT_THAT(server.Requests().back(), HasSubstr("ids=200001%2C200002%2C200001%2C200002&userid=an%22a"));
    const size_t reports = server.Requests().size();
    // The list isn't empty any more, but a round abandoned at its second card must still send
    // nothing.
    invite("OnChoice", "OnChoice#1");
    EXPECT_EQ(server.Requests().size(), reports);
}

TEST_F(ServiceTest, BackKeyClosesOnlyThePracticeCard) {
    // This box is open before the card is shown. The back key must reach the card only, and the
    // box must still offer its button afterwards.
    PANEL_MessageBox::g_Instance->Show(true, MESSAGE_WINDOW_TYPE::OK, {}, "below");
    std::vector<std::string> told;
    FB::FeedShare("", "", "", "", {ear, [&](const FB::Result& result) { told.push_back(result.RawResult); }});
    driver.Run(0.5);
    EXPECT_TRUE(PopupsTakeBackKey());
    driver.Run(0.5);
    EXPECT_THAT(told, ElementsAre(R"({"cancelled":true})"));
    EXPECT_FALSE(driver.CanTap("OnChoice"));
    EXPECT_TRUE(driver.CanTap("m_btnOk"));
}

TEST_F(ServiceTest, BackKeyPicksTheCancelChoiceOfAPracticeCard) {
    // Pairs the number of choices with the one the back key must take: the only one, or else the
    // second. With three choices that is the middle one, not the last.
    for (const auto& [count, taken] : {std::pair(1, "0"), {2, "1"}, {3, "1"}})
        for (const bool waits : {false, true}) {
            std::string told;
            std::vector<PracticeCard::Choice> choices;
            // A choice adds its own number to told, so the text shows both which one was taken and
            // how often.
            for (int i = 0; i < count; ++i) choices.push_back({"", [&told, i] { told += std::to_string(i); }});
            PracticeCard::Show("", "", choices);
            PANEL_MessageBox::g_Instance->Show(true, MESSAGE_WINDOW_TYPE::OK, {}, "opened later, and below");
            // Runs each case with and without the waiting sign, which must not change who gets the
            // back key.
            PANEL_Loading::g_Instance->EnableShow(LOADING_TYPE::LOADING, waits);
            driver.Run(0.5);
            EXPECT_TRUE(PopupsTakeBackKey());
            // The card is already answered. Two more presses must neither choose again nor close
            // the box, which is tapped further down.
            driver.Key("back");
            driver.Key("back");
            EXPECT_EQ(told, taken) << count << waits;
            PANEL_Loading::g_Instance->StopLoading();
            driver.Tap("m_btnOk");
            driver.Run(0.5);
            EXPECT_FALSE(driver.CanTap("m_btnOk"));
        }
}

TEST_F(ServiceTest, CancelledShareOnAPhoneIsReported) {
    // The platform counts as Android only for the call itself, because Share decides there which
    // way to go. It is static, so it is put back at once.
    Device::platform = PlatformKind::kAndroid;
    cFacebookManager::GetInstance()->Share("http://parlour", "Parlour", "Come and play", "");
    Device::platform = PlatformKind::kDesktop;
    driver.Run(0.5);
    driver.Tap("OnChoice#1");
    driver.Run(0.5);
    EXPECT_TRUE(PANEL_ScrollMessage::g_Instance->IsSameMessage(R"({"cancelled":true})"));
}

TEST_F(ServiceTest, SocialSignInIdentifiesThePlayer) {
    auto& facebook = *cFacebookManager::GetInstance();
    int told = 0;
    facebook.Login([&] { ++told; });
    driver.Run(0.5);
    EXPECT_EQ(cFacebookManager::_strFacebookAssetID, FB::person);
    FB::LogOut();
    Settings(R"(,"social":"answers twice")");
    facebook.Login([&] { ++told; });
    driver.Run(0.5);
    EXPECT_EQ(told, 2);
}

TEST_F(ServiceTest, PhoneMessagesAreHandledByName) {
    // A name without a handler is ignored. Ear hears only the two picture messages that follow.
    JavaCallTest::Receive("nobody knows this", "x");
    JavaCallTest::Receive("SetPicturePath", "");
    JavaCallTest::Receive("SetPicturePath", "file:///sdcard//a b.png");
    EXPECT_THAT(ear->heard, ElementsAre("picked ", "picked /sdcard//a b.png"));
    // This one word opens the popup about permissions. Any other text is shown to the player as it
    // came.
    JavaCallTest::Receive("RunError", "PERMISSION");
    driver.Run(0.3);
    EXPECT_TRUE(driver.CanTap("m_btnOk"));
    PANEL_AutorizedMessage::g_Instance->OnClose();
    JavaCallTest::Receive("RunError", "No room left");
    EXPECT_EQ(PANEL_MessageBox::g_Instance->m_lbMsg->Text(), "No room left");
    FB::activations = 0;
    // Only one of the four versions may cause an activation, and the empty and non-numeric ones
    // must be taken without an error.
    for (const char* version : {"15", "16", "", "x"}) JavaCallTest::Receive("GetOSVersion", version);
    EXPECT_EQ(FB::activations, 1);
    JavaCallTest::Receive("PickedCamera", "file:///sdcard/camera.png");
    EXPECT_EQ(JavaCallTest::picturePath, "file:///sdcard/camera.png");
    JavaCallTest::Receive("RecMyPhoneNumber", "+62-21-555");
    // Keeps the digits and drops the plus sign and the hyphens.
    EXPECT_EQ(JavaCallTest::_szMyPhoneNumber, "6221555");
    JavaCallTest::Receive("SetAccelerationX", "0.5");
    // Text that is not a number gives 0, as the last line of the test checks.
    JavaCallTest::Receive("SetAccelerationY", "up");
    JavaCallTest::Receive("AndroidLog", "resumed");
    EXPECT_EQ(JavaCallTest::checkLog, "resumed");
    ear->Start(OwnPhotoForm::AskForPermissions());
    EXPECT_THAT(Permissions::granted, ElementsAre("CAMERA", "READ_EXTERNAL_STORAGE", "WRITE_EXTERNAL_STORAGE"));
    EXPECT_EQ(std::pair(JavaCallTest::accelerationX, JavaCallTest::accelerationY), std::pair(0.5f, 0.f));
}

TEST_F(ServiceTest, NetworkIconFollowsThePhonesConnection) {
    Device::platform = PlatformKind::kAndroid;
    const auto* network = Add<cSystemInfo>("network");
    for (const auto& [reach, icon] : {std::pair(Reach::kMobile, "ICON_LTE"), {Reach::kLocal, "ICON_WIFI"}}) {
        Device::reach = reach;
        // The icon follows the phone's report, so a changed reach shows only after this call and
        // the frames behind it.
        JavaCallTest::GetSystemInfo();
        driver.Frames(2);
        EXPECT_EQ(network->m_sprNetwork->SpriteName(), icon);
    }
    Device::platform = PlatformKind::kDesktop;
}

TEST_F(ServiceTest, OtherAppsIconIsDownloadedWithoutTheCache) {
    auto* item = Add<ItemOtherGame>("item");
    // The picture that is there before the download, to be compared with the one after it.
    const auto before = item->m_texIcon->GetTexture();
    item->SetInfo({.szICONIMGURL = server.Address("/picture")});
    item->Start(item->IconLoad());
    EXPECT_TRUE(Happens([&] { return item->m_texIcon->GetTexture() != before; }, driver));
}

TEST_F(ServiceTest, TheMakersOtherAppsAreOpenedByTheirCodes) {
    Settings(R"(,"otherApps":[{"code":"37","package":"domino.app","search":"http://store/domino"}])");
    const auto phone = std::exchange(JavaCallTest::activity, {});
    std::vector<std::string> asked;
    JavaCallTest::activity = [&](const std::string& operation, const std::string& text) {
        asked.push_back(operation + " " + text);
    };
    const auto platform = std::exchange(Device::platform, PlatformKind::kAndroid);
    // With the number already known, GetMyPhoneNumber has nothing to ask the phone, so it leaves
    // no entry in the list below.
    JavaCallTest::_szMyPhoneNumber = "6221555";
    // No app is listed under 99, so nothing is asked for it. Code 37 leads to its package name.
    for (const char* code : {"99", "37"}) JavaCallTest::OpenOtherApp(code);
    JavaCallTest::RegPushMsg(false, {});
    JavaCallTest::GetMyPhoneNumber();
    EXPECT_THAT(asked, ElementsAre("startApplication domino.app", "unregistGCM off"));

    asked.clear();
    // The spaces are removed before the number is dialled: "021 555 1" becomes 0215551.
    JavaCallTest::JavaCALL("021 555 1");
    JavaCallTest::JavaSMS("hello");
    JavaCallTest::JavaMessageBox("done");
    JavaCallTest::JavaOpenWebIntent("http://rules");
    JavaCallTest::Receive("callCloseFromWeb", "");
    // Getting the focus back asks the phone for a resize without a text, which is why that entry
    // ends in a space.
    World::Focus(true);
    EXPECT_THAT(asked, ElementsAre("runCALLING 0215551", "runSMS hello", "callTest done", "openWeb http://rules",
                                   "closeWebClient close", "ReSizeScreen "));
    Device::platform = platform;
    JavaCallTest::activity = phone;
}

TEST_F(ServiceTest, OnAPhoneAllWinnersAreListedInTheApp) {
    const auto phone = std::exchange(JavaCallTest::activity, {});
    std::vector<std::string> asked;
    JavaCallTest::activity = [&](const std::string& operation, const std::string& text) {
        asked.push_back(operation + " " + text);
    };
    const auto platform = std::exchange(Device::platform, PlatformKind::kAndroid);
    auto* board = Add<DeathMatchInterface>("board");
    driver.Frames(1);
    // Without an address the list button must not call the phone, so of the two taps only the
    // second leaves an entry.
    for (const char* page : {"", "http://winners"}) {
        board->DeathMatchRankingInfo({.nALL_LIST_BTN = 1, .szLINK_URL = page});
        driver.Run(0.5);
        driver.Tap("m_btnList");
    }
    EXPECT_THAT(asked, ElementsAre("openWebClient http://winners"));
    Device::platform = platform;
    JavaCallTest::activity = phone;
}

TEST_F(ServiceTest, NoticesOpenOneAfterAnotherUntilTheyAreTickedAway) {
    auto* pages = ADD(WebViewTest, root);
    WebViewTest::bStart = false;
    // "None" is not a page but a word about the ticks: pages ticked away stay closed. With
    // "Reset", used further down, they open again.
    Settings(R"(,"notices":["None","a","b"])");
    driver.Run(1);
    const auto open = [&] { return driver.CanTap("TOGGLE_Today"); };
    EXPECT_TRUE(open());
    // The first notice is ticked before it is closed. Closing it opens the second, which is closed
    // without a tick.
    driver.Tap("TOGGLE_Today");
    driver.Tap("m_btnClose");
    driver.Run(1);
    EXPECT_TRUE(open());
    driver.Key("back");
    PopupsTakeBackKey();
    driver.Run(1);
    EXPECT_FALSE(open());
    // "a" was ticked away above, so nothing opens, although the list names it.
    pages->ShowPages({"None", "a"});
    driver.Run(1);
    EXPECT_FALSE(open());
    pages->ShowPages({"Reset", "a"});
    driver.Run(1);
    EXPECT_TRUE(open());

    // With false, the linked page lies on top of the notice and has its own close button, so it
    // takes two taps to close both.
    WebViewTest::bLinkNewWindow = false;
    pages->LinkURL();
    driver.Run(0.5);
    driver.Tap("m_btnClose");
    driver.Run(1);
    EXPECT_TRUE(open()) << "closing the linked page leaves the notice open";
    WebViewTest::bLinkNewWindow = true;
    driver.Tap("m_btnClose");
    driver.Run(1);
    EXPECT_FALSE(open());
}

TEST_F(ServiceTest, NoticesContinueAfterASinglePage) {
    auto* pages = ADD(WebViewTest, root);
    WebViewTest::bStart = true;
    driver.Frames(1);
    std::vector<std::string> seen;
    // Waits for at least the given number of requests, lets the page settle for 4 seconds and
    // notes which page was asked for last.
    const auto look = [&](size_t pages) {
        EXPECT_TRUE(Happens([&] { return server.Requests().size() >= pages; }, driver));
        driver.Run(4);
        const std::string request = server.Requests().back();
        // Five characters cover "GET /", so a request line such as "GET /first HTTP/1.1" leaves
        // "first".
        seen.push_back(request.substr(5, request.find(" HTTP") - 5));
        // The tick for today belongs to notices; a single page is shown without it.
        EXPECT_EQ(driver.CanTap("TOGGLE_Today"), seen.back() != "single");
    };
    pages->ShowPages({server.Address("/first"), server.Address("/second")});
    look(1);
    // Arrives while the first notice is open. When the single page is closed, the notices go on,
    // and the first one is loaded a second time.
    pages->NotifyWebCall(server.Address("/single"));
    look(1);
    for (const int count : {2, 3}) {
        driver.Tap("m_btnClose");
        look(count);
    }
    // Sorted because the test asks which pages were shown and how often, not in which order.
    std::ranges::sort(seen);
    EXPECT_THAT(seen, ElementsAre("first", "first", "second", "single"));
    driver.Tap("m_btnClose");
    driver.Run(4);
    EXPECT_FALSE(driver.CanTap("m_btnClose"));
}

}  // namespace
