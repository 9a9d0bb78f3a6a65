/*
 * Plays the phone for the app on this machine. OnCreate makes Do the receiver of the operations
 * that JavaCallTest sends, and Do compares the operation's name with each one it knows; an unknown
 * name does nothing. Answers go back through JavaCallTest::Receive, those of Say by way of the
 * main thread's queue. A web page is either fetched for its text or handed to the device,
 * depending on the bridge's current view type.
 */
#include "platform/device/practice_phone.h"

#include "core/store/files.h"
#include "core/store/launch_settings.h"
#include "engine/base/main_thread.h"
#include "engine/device/device.h"
#include "engine/draw/pixels.h"
#include "platform/device/java_call.h"

void PracticePhone::OnCreate() { JavaCallTest::activity = {this, &PracticePhone::Do}; }

void PracticePhone::Do(const std::string& operation, const std::string& text) {
    if (operation == "openWebClient" || operation == "openWeb") OpenWeb(text);
    if (operation == "closeWebClient") page_.Stop();
    if (operation == "GetPictureUri" || operation == "doTakePhotoAction") GivePicture();
    if (operation == "startApplication") Say("callAppOpenResult", "N");
    if (operation == "GetIMEINumber") Say("RecIMEINumber", Device::uniqueId);
    if (operation == "registFCMToken") Say("RecFCMToken", "push-" + Device::uniqueId);
    if (operation == "GetOsVersion") Say("GetOSVersion", "33");
    if (operation == "GetServiceInfo") Say("RecSystemInfo", Device::reach == Reach::kLocal ? "WIFI/3/0" : "LTE/0/3");
}

void PracticePhone::Say(const std::string& message, const std::string& text) {
    MainThread::Post([=] { JavaCallTest::Receive(message, text); });
}

void PracticePhone::OpenWeb(const std::string& address) {
    // Drops a page that is still being read, so that its answer can't come after that of the newer
    // address.
    page_.Stop();
    if (JavaCallTest::_eWebViewType == WebViewType::INAPP_CONFIRM)
        page_ = Start(ReadPage(Http::Get(address)));
    else
        Device::OpenAddress(address);
}

Routine PracticePhone::ReadPage(Http page) {
    co_await page.Finished();
    // A failed page sends no message at all, so the app must not count on an answer.
    if (!page.Failed()) JavaCallTest::Receive("CallFromJS", page.Body());
}

// Gives the app the picture that the settings name, or one of its own portraits.
void PracticePhone::GivePicture() {
    const auto chosen = LaunchSettings::all["picture"];
    const auto bytes = chosen.empty() ? Resources::Read("Textures/PROFILE_WOMAN.png") : Files::Read(chosen);
    const auto picture = bytes ? DecodePicture(*bytes) : nullptr;
    // A chosen file that can't be read or decoded ends here with an error; the portrait is used
    // only if the setting is empty.
    if (!picture) return Say("RunError", "PERMISSION");
    const auto file = Files::data / "own_photo.png";
    // The file has to be written before the message, which carries only its path. Each new picture
    // replaces the one before.
    Files::Replace(file, Resources::EncodePng(*CutSquare(picture)));
    Say("SetPicturePath", "file://" + std::filesystem::absolute(file).string());
}
