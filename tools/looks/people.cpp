/*
 * Holds a table of named scripts that bring the client to its friends, message, profile, option
 * and greeting windows. After signs in and announces server messages, Then runs another script and
 * taps its way on from there, and Tapped joins the two with no messages. The helpers only build
 * functions, so nothing happens until somebody calls an entry with a driver.
 */
#include "app/login/feedback.h"
#include "app/social/people_windows.h"
#include "engine/base/announce.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "protocol/main/all.h"
#include "tools/looks/looks.h"

namespace {

// Opens the main screen and then announces messages as if the server had sent them.
template <class... Messages>
std::function<void(Driver&)> After(Messages... messages) {
    // Copies the messages into the closure, because the table outlives the call to After. They are
    // announced from left to right with no frame between them, and an empty pack leaves just the
    // main screen.
    return [=](Driver& driver) {
        SignIn(driver, "Login");
        driver.Wait("OnGift", 20);
        driver.Run(6);  // until the greeting has gone
        (Announce(messages), ...);
        driver.Run(0.5);
    };
}

std::function<void(Driver&)> Then(std::function<void(Driver&)> first, std::initializer_list<const char*> taps) {
    // The list's own array is gone once the table entry has been built, so the names move into a
    // vector. Only pointers are copied, so callers must pass string literals.
    return [=, taps = std::vector(taps)](Driver& driver) {
        first(driver);
        for (const char* tap : taps) {
            // The previous tap may still be opening the window that holds this button.
            driver.Wait(tap, 20);
            driver.Tap(tap);
            driver.Run(0.5);
        }
    };
}

const R_00_SHOW_OPTION01 kOptions{.nNEWNOTICE = 1, .nNEWVERSION = 1, .nRECEIVEMESSAGE = 1};

std::function<void(Driver&)> Tapped(std::initializer_list<const char*> taps) { return Then(After(), taps); }

// Opens the photo page of the player's profile, as a phone shows it.
void OwnPhoto(Driver& driver) {
    Tapped({"OnMyInfo"})(driver);
    // The platform stays switched while the half second runs, so that whatever the message sets
    // off then also sees a phone. It must be put back, because the setting is static and later
    // scripts would keep it.
    const auto platform = std::exchange(Device::platform, PlatformKind::kAndroid);
    Announce(R_00_REF_PHOTOSTATE01{"", 0});
    driver.Run(0.5);
    Device::platform = platform;
}

const Looks people{
    {"friends", Tapped({"OnFriend"})},
    {"friends_messages", Tapped({"OnFriend", "OnTabFriends#1"})},
    {"friends_blocks", Tapped({"OnFriend", "OnTabFriends#2"})},
    {"friends_line",
     [](Driver& driver) {
         Tapped({"OnFriend"})(driver);
         ShowInTicker(LTEXTUIIDX::FB_INVITE_SUCCESS);
     }},
    {"friends_find", Tapped({"OnFriend", "OnFindFriend"})},
    {"message", Tapped({"OnFriend", "OnTabFriends#1", "OnMessage"})},
    {"message_write", Tapped({"OnFriend", "OnTabFriends#1", "OnMessage", "m_btnSend"})},
    {"profile_own", Tapped({"OnMyInfo"})},
    {"profile_photo", OwnPhoto},
    {"profile", Tapped({"OnFriend", "OnItemClick"})},
    {"profile_presents", Tapped({"OnFriend", "OnItemClick", "OnTabProfile#2", "OnPresentItem#2"})},
    {"options_notices", After(kOptions)},
    {"options_game", Then(After(kOptions), {"OnTabOption#1"})},
    {"options_info", Then(After(kOptions), {"OnTabOption#2"})},
    {"nickname", After(R_00_SHOW_NICKNAMESET01{"What shall we call you?"})},
    {"welcome", After(R_00_SUCC_SETNICKNAME01{0, "Bintang"})},
    {"share", After(R_00_DATA_SHAREAPPINFO01{.szLINKNAME = "Parlour"})},
    {"coupon", After(R_00_SHOW_COUPONFORM01{"Enter your coupon code.", 12})},
    {"review", After(R_00_SHOW_APPREVIEW01{"Enjoying the game? Rate it and get 100 gold!"})},
};

}  // namespace
