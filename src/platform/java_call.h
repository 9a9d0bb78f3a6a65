#pragma once
#include <functional>
#include <string>

#include "engine/scene/object.h"

// The bridge to the app's own code on an Android phone. Operations of that side are called by their names, and what it
// has to say comes back later. On other devices nobody answers.
class JavaCallTest {
public:
    using DelegateReturn = Answer<bool, const std::string&>;

    static void GetIMEINumber(DelegateReturn returnFunc);
    // The token under which this phone gets messages while the app is closed.
    static void RegFcmToken(bool activate, DelegateReturn returnFunc);
    static void GetAndroidOSVersion() { Call("GetOsVersion"); }

    // A page in the phone's own web view; here the system's browser shows it.
    static void JavaOpenWeb(const std::string& url);
    // Nobody stays signed in on those pages.
    static void JavaCookieReset();
    // No other app of the maker can be installed here: its page in the store opens.
    static void OpenOtherAppFromGameCode(const std::string& strGameCode, const std::string& strExecCode,
                                         const std::string& strMarketURL);

    // What the other side calls.
    static void RecIMEINumber(const std::string& imei) { _DelegateReturn(true, imei); }
    static void RecFCMToken(const std::string& token) { _DelegateReturn(true, token); }
    static void GetOSVersion(const std::string& version);

    // Stands in for the other side; a test may put its own here.
    static void AnswerAsPhone(const std::string& operation);
    static inline std::function<void(const std::string& operation)> activity = AnswerAsPhone;

private:
    static void Call(const std::string& operation);
    static inline bool webOpened_ = false;
    // Of the latest request.
    static inline DelegateReturn _DelegateReturn;
};
