#pragma once
#include <functional>
#include <string>

#include "app/popup/web_view_popup.h"

// The player has chosen a picture or taken one: the file that holds it.
struct PicturePicked {
    std::string path;
};

// An entry of the phone's address book.
struct PhoneBookData {
    std::string fieldData;
};

// The bridge to the app's own code on the phone. Operations of that side are called by their names, and what it has to
// say comes back later, by name as well.
class JavaCallTest {
public:
    using DelegateReturn = Answer<bool, const std::string&>;
    // The other side.
    using Activity = Answer<const std::string& /*operation*/, const std::string& /*text*/>;
    static inline Activity activity;

    // What the page is for that is opened next: what its answer means.
    static inline WebViewType _eWebViewType = WebViewType::NONE;
    static void JavaOpenWeb(const std::string& url);
    static void JavaOpenWebIntent(const std::string& url) { activity("openWeb", url); }
    static void JavaWebShow(bool bShow) { activity("ShowWeb", bShow ? "on" : "qwfe"); }
    static void JavaWebPageClose();
    // What the player did there may show in his balance.
    static void WebPageClose();
    // Nobody stays signed in on those pages.
    static void JavaCookieReset();

    // `id` tells that side who asks; the picture comes as PicturePicked.
    static void JavaSelectPicture(const std::string& id) { activity("GetPictureUri", id); }
    static void JavaTakePhotoAction(const std::string& id) { activity("doTakePhotoAction", id); }
    // Another app of the maker, or where it is missing its page in the store.
    static void OpenOtherAppFromGameCode(const std::string& strGameCode, const std::string& strExecCode,
                                         const std::string& strMarketURL);
    // One that the settings name, by its game's code.
    static void OpenOtherApp(const std::string& strGameCode);

    // These only a phone can do.
    static void JavaMessageBox(const std::string& text) { CallPhone("callTest", text); }
    static void JavaSMS(const std::string& text) { CallPhone("runSMS", text); }
    static void JavaEMAIL(const std::string& text) { CallPhone("runEMAIL", text); }
    static void JavaCALL(std::string number);
    static void GetAndroidOSVersion() { CallPhone("GetOsVersion"); }
    // The system's bars may have taken room meanwhile.
    static void ScreenReSize() { CallPhone("ReSizeScreen"); }
    static void GetSystemInfo() { CallPhone("GetServiceInfo"); }
    static void GetIMEINumber(DelegateReturn returnFunc);
    // The token under which this phone gets messages while the app is closed; other devices have none.
    static void RegFcmToken(bool activate, DelegateReturn returnFunc);
    // The same of the service before.
    static void RegPushMsg(bool activate, DelegateReturn returnFunc);
    static void GetMyPhoneNumber();
    static inline std::string _szMyPhoneNumber;  // digits only; none before the phone has told it

    // What that side has reported last.
    static inline std::string picturePath, checkLog = "No Log", actionStateMsg;
    static inline float accelerationX = 0, accelerationY = 0;

    // What the other side has to say. Nobody hears an unknown name.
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
    static inline std::string openAppCode, marketAppURL;  // of the app that was opened last
    static inline DelegateReturn _DelegateReturn;         // of the latest request
};

// Tells the phone when the player comes back to the app.
class ResizeGamePocus : public Component {
public:
    void OnFocus(bool focused) override {
        if (focused) JavaCallTest::ScreenReSize();
    }
};
