/*
 * Checks what becomes of the files in the data folder when error reports are sent or discarded.
 * The fixture puts one report and one unrelated log there. Send points the upload at a local web
 * server and returns once the reply has been dealt with. A report is gone after a successful
 * upload or after NO, while a failed upload or NONE leaves it in place.
 */
#include "app/popup/common/error_reports.h"

#include "core/state/global_infos.h"
#include "net/session/socket_process.h"
#include "tests/core/core_fixture.h"
#include "tests/happens.h"
#include "tests/web_server.h"

namespace {

struct ErrorReportsTest : FreshDevice {
    std::filesystem::path report, other;
    void SetUp() override {
        FreshDevice::SetUp();
        report = Files::data / "errorReport_1.txt", other = Files::data / "logFiles.txt";
        Files::Append(report, "what went wrong");
        Files::Append(other, "a log");
        Object::Make("session")->Add<cSocketProcess>();
        World::Frame(0);
    }
    void TearDown() override {
        // The upload address is static and would outlast this test, so it is emptied again.
        cGlobalInfos::Set_ErrorReport("");
        FreshDevice::TearDown();
    }
    // Returns when the answer has come.
    static void Send(const WebServer& server) {
        cGlobalInfos::Set_ErrorReport(server.Address("/report"));
        // Count before sending: the wait ends when the number of routines is back at this value,
        // so the upload must not be included.
        const auto others = Routines::Count();
        ErrorReports::ErrorReportSend(QA_ACK::YES);
        EXPECT_TRUE(Happens([=] { return Routines::Count() == others; }));
    }
};

TEST_F(ErrorReportsTest, ReportIsKeptUntilItHasBeenSent) {
    const WebServer down([](auto&) { return "HTTP/1.1 500 Down\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"; });
    Send(down);
    EXPECT_TRUE(std::filesystem::exists(report));

    const WebServer up([](auto&) { return WebServer::Ok("thanks"); });
    Send(up);
    ASSERT_EQ(up.Requests().size(), 1u);
    EXPECT_NE(up.Requests()[0].find("name=\"upfile\"; filename=\"errorReport_1.txt\""), std::string::npos);
    EXPECT_NE(up.Requests()[0].find("what went wrong"), std::string::npos);
    EXPECT_FALSE(std::filesystem::exists(report));
    EXPECT_TRUE(std::filesystem::exists(other));
}

TEST_F(ErrorReportsTest, PlayerCanDiscardReports) {
    ErrorReports::ErrorReportSend(QA_ACK::NONE);
    EXPECT_TRUE(std::filesystem::exists(report));
    ErrorReports::ErrorReportSend(QA_ACK::NO);
    EXPECT_FALSE(std::filesystem::exists(report));
    EXPECT_TRUE(std::filesystem::exists(other));
}

}  // namespace
