#pragma once
#include <functional>
#include <string>

#include "app/popup/web_view_popup.h"

// The player has chosen or taken this picture.
struct PicturePicked {
    std::string path;
};

// Announced when the phone sends data from its address book.
struct PhoneBookData {
    std::string fieldData;
};

// The bridge between the app and the phone. The app calls the phone's operations by name, and the phone sends messages,
// which also have names.
class JavaCallTest {
public:
    using DelegateReturn = Answer<bool, const std::string&>;
    // The phone's side of the bridge.
    using Activity = Answer<const std::string& /*operation*/, const std::string& /*text*/>;
    static inline Activity activity;

    // The purpose of the web page, which decides what the page's answer means. Set it before opening a page that
    // answers.
    static inline WebViewType _eWebViewType = WebViewType::NONE;
    static void JavaOpenWeb(const std::string& url);
    static void JavaOpenWebIntent(const std::string& url) { activity("openWeb", url); }
    static void JavaWebShow(bool bShow) { activity("ShowWeb", bShow ? "on" : "qwfe"); }
    static void JavaWebPageClose();
    // Closes the page and asks for the balance and the piggy bank, which may have changed there.
    static void WebPageClose();
    // On Android, deletes the pages' cookies if a page was opened in this run, so that nobody stays signed in there.
    static void JavaCookieReset();

    // The first opens the phone's photos, the second its camera, both for the player `id`.
    static void JavaSelectPicture(const std::string& id) { activity("GetPictureUri", id); }
    static void JavaTakePhotoAction(const std::string& id) { activity("doTakePhotoAction", id); }
    // Opens another of the service's apps, or its page in the store if the app can't be opened.
    static void OpenOtherAppFromGameCode(const std::string& strGameCode, const std::string& strExecCode,
                                         const std::string& strMarketURL);
    // Does the same for one of the apps in the settings file, by its game's code.
    static void OpenOtherApp(const std::string& strGameCode);

    // Only an Android phone can do these.
    static void JavaMessageBox(const std::string& text) { CallPhone("callTest", text); }
    static void JavaSMS(const std::string& text) { CallPhone("runSMS", text); }
    static void JavaEMAIL(const std::string& text) { CallPhone("runEMAIL", text); }
    static void JavaCALL(std::string number);
    static void GetAndroidOSVersion() { CallPhone("GetOsVersion"); }
    // Has the phone fit the app to the screen again, because the system's bars may have taken room.
    static void ScreenReSize() { CallPhone("ReSizeScreen"); }
    static void GetSystemInfo() { CallPhone("GetServiceInfo"); }
    static void GetIMEINumber(DelegateReturn returnFunc);
    // Asks an Android phone for the token under which it gets messages while the app is closed. On other devices, and
    // if `activate` is false, the answer is an empty token.
    static void RegFcmToken(bool activate, DelegateReturn returnFunc);
    // Signs an Android phone up for the older push service, or off it. The answer is true only after signing up.
    static void RegPushMsg(bool activate, DelegateReturn returnFunc);
    static void GetMyPhoneNumber();
    static inline std::string _szMyPhoneNumber;  // without "-" and "+"; empty until the phone has sent it

    // The phone's latest reports.
    static inline std::string picturePath, checkLog = "No Log", actionStateMsg;
    static inline float accelerationX = 0, accelerationY = 0;

    // Handles a message from the phone. An unknown name is ignored.
    static void Receive(std::string_view message, const std::string& text);

private:
    static void CallPhone(const std::string& operation, const std::string& text = "");

    static void SetPicturePath(const std::string& address);
    static void PickedCamera(const std::string& address);
    static void RecMyPhoneNumber(const std::string& number);
    static void CallFromPlugin(const std::string& text);
    static void CallFromJS(const std::string& text);
    static void CallCloseFromPlugin(const std::string&) { WebPageClose(); }
    static void callCloseFromWeb(const std::string&) { JavaWebPageClose(); }
    static void RunError(const std::string& text);
    static void callAppOpenResult(const std::string& text);
    static void GetOSVersion(const std::string& version);
    static void RecSystemInfo(const std::string& info);
    static void Told(const std::string& text) { _DelegateReturn(true, text); }
    static void Refused(const std::string& text) { _DelegateReturn(false, text); }

    static inline int webViewOpenCount = 0;
    static inline std::string openAppCode, marketAppURL;  // of the app that was last asked for
    static inline DelegateReturn _DelegateReturn;         // receives the phone's answer
};

// Has the phone fit the app to the screen again when the player comes back to it.
class ResizeGamePocus : public Component {
public:
    void OnFocus(bool focused) override {
        if (focused) JavaCallTest::ScreenReSize();
    }
};
