/*
 * Sends named operations to `activity` on Android and drops them on other platforms. GetIMEINumber
 * and RegFcmToken share one stored callback: a second request before the first answer replaces it,
 * and both answers then reach the newer callback.
 */
#include "platform/java_call.h"

#include <cstdlib>

#include "engine/base/main_thread.h"
#include "engine/device/device.h"
#include "platform/facebook.h"

void JavaCallTest::Call(const std::string& operation) {
    if (Device::platform == PlatformKind::kAndroid) activity(operation);
}

void JavaCallTest::GetIMEINumber(DelegateReturn returnFunc) {
    _DelegateReturn = std::move(returnFunc);
    Call("GetIMEINumber");
}

void JavaCallTest::RegFcmToken(bool activate, DelegateReturn returnFunc) {
    _DelegateReturn = std::move(returnFunc);
    // Turning messages off asks the phone nothing; the caller gets an empty token instead, still
    // through the queue.
    if (activate)
        Call("registFCMToken");
    else if (Device::platform == PlatformKind::kAndroid)
        MainThread::Post([] { RecFCMToken(""); });
}

void JavaCallTest::JavaOpenWeb(const std::string& url) {
    webOpened_ = true;
    Device::OpenAddress(url);
}

void JavaCallTest::JavaCookieReset() {
    // Clears the mark as it reads it, so several resets after one opened page send a single
    // operation.
    if (std::exchange(webOpened_, false)) Call("cookieReset");
}

void JavaCallTest::OpenOtherAppFromGameCode(const std::string&, const std::string&, const std::string& strMarketURL) {
    Device::OpenStorePage(strMarketURL);
}

void JavaCallTest::GetOSVersion(const std::string& version) {
    constexpr int kOld = 15;
    // atoi reads the leading number: "33" counts as 33, while text without one gives 0 and
    // activates nothing.
    if (std::atoi(version.c_str()) > kOld) FB::ActivateApp();
}

void JavaCallTest::AnswerAsPhone(const std::string& operation) {
    MainThread::Post([operation] {
        if (operation == "GetIMEINumber") RecIMEINumber(Device::uniqueId);
        if (operation == "registFCMToken") RecFCMToken("push-" + Device::uniqueId);
        if (operation == "GetOsVersion") GetOSVersion("33");
    });
}
