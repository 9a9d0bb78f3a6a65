/*
 * Sends the player out of the app to help pages, the terms or a mail, with addresses from the
 * launch settings or, for questions, from the web manager.
 */
#include "app/social/options/help_pages.h"

#include "core/state/global_infos.h"
#include "core/store/launch_settings.h"
#include "core/web/www_manager.h"
#include "engine/device/device.h"
#include "platform/device/java_call.h"

void HelpPages::AskUs() { Device::OpenAddress(LaunchSettings::all["customerPage"]); }
// Works only on an Android phone.
void HelpPages::WriteToUs() { JavaCallTest::JavaEMAIL(LaunchSettings::all["customerMail"]); }
void HelpPages::Community() { Device::OpenAddress(LaunchSettings::all["communityPage"]); }

void HelpPages::Terms() {
    const std::string page = LaunchSettings::all["brandSite"] + "/id_member/member_eula.asp";
    // The cast to void gives both branches of the conditional the same type, whatever OpenAddress
    // returns. Questions does the same.
    cGlobalInfos::IsPlatformMobile() ? JavaCallTest::JavaOpenWeb(page) : void(Device::OpenAddress(page));
}

// On a phone the address tells the page who is asking.
void HelpPages::Questions() {
    const std::string page = cWWWManager::Get_UrlStatic(WEBURL::REQ_QNASITE);
    cGlobalInfos::IsPlatformMobile() ? JavaCallTest::JavaOpenWeb(cGlobalInfos::AddressWithSession(page))
                                     : void(Device::OpenAddress(page));
}
