/*
 * Draws the player's plate and handles the shop button, the refresh button and the back key for
 * the screens derived from it. BuildOwnInfo creates the widgets that ShowOwnInfo fills, so it has
 * to run first. OnFrame offers the back key to popups and listeners before the screen itself acts
 * on it.
 */
#include "app/lobby/player_screen.h"

#include "app/popup/common/common_popups.h"
#include "core/state/global_infos.h"
#include "core/state/screen_manager.h"
#include "net/session/session_requests.h"

void PlayerScreen::BuildFoot() {
    constexpr float kFloor = 106, kWidest = 4000;
    const auto in = In(Held({0, -1}));
    // Centres the strip at (106 - 720) / 2 = -307, so it covers -360 to -254, the bottom of a view
    // 720 high.
    Image({0, (kFloor - 720) / 2}, "FOOT", {kWidest, kFloor})->SetDepth(0);
}

void PlayerScreen::BuildOwnInfo(Call onPhoto) {
    const auto corner = In(Held({-1, 1}));
    const auto in = In(Group({-408, 298}, "me"));
    Image({}, "PLATE_DARK", {440, 108});
    m_texPhoto = Photo({-168, 0}, {82, 82});
    Image({-168, 0}, "FG_MESSAGE_1", {92, 92}, "Panels");
    // Read here, because onPhoto is moved away further down.
    m_texPhoto->object->name = onPhoto.Name();
    On<OwnPhotoChanged>(&PlayerScreen::ShowNewPhoto);
    auto* touch = m_texPhoto->object->Add<Collider>();
    touch->SetDepth(m_texPhoto->Depth());
    touch->SetSize(96, 96);
    touch->onClick = std::move(onPhoto);
    m_lbNick = Text({-112, 30}, 180, {}, Style::Left({26, Style::kIvory, "bold"}));
    Text({76, 29}, 30, "Lv.", Style::Left({18, Style::kIvory}));
    m_lbLevel = Text({136, 30}, 36, {}, Style::Right({24, Style::kGold, "bold"}));
    m_sprLevel = BarAt({12, 4}, {248, 14});
    m_sprMoney = Image({-96, -27}, "COIN", {32, 32});
    m_lbMoney = Text({-72, -27}, 208, "0", Style::Left(Style::kMoney));
    m_btnMiniShop = IconAt({178, 0}, "ICON_PLUS", CALL(OnShop), {56, 59});
    m_btnRefreshShop = IconAt({178, 0}, "ICON_REFRESH", CALL(OnRefresh), {56, 59});
}

void PlayerScreen::ShowNewPhoto(const OwnPhotoChanged& own) {
    // Remembered so that ShowOwnInfo can skip this call while neither value has changed.
    photo_ = own.photo;
    sex_ = own.sex;
    ShowPhoto(m_texPhoto.get(), photo_, sex_, true);
}

// On the desktop, shows a refresh button, so that the player can ask for the new balance after a purchase.
void PlayerScreen::OnShop() {
    if (cGlobalInfos::IsPlatformPC()) {
        m_btnMiniShop->object->SetActive(false);
        m_btnRefreshShop->object->SetActive(true);
    }
    SessionRequests::req_ShopInfo02();
}

void PlayerScreen::OnRefresh() {
    if (cGlobalInfos::IsPlatformPC()) {
        m_btnMiniShop->object->SetActive(true);
        m_btnRefreshShop->object->SetActive(false);
    }
    SessionRequests::req_RefreshMoney(0);
    SessionRequests::req_Refresh();
}

bool PlayerScreen::OthersTakeBackKey() {
    if (PopupsTakeBackKey()) return true;
    // The object is const but its flag is mutable, so a listener can still mark the key as taken.
    const BackKeyPressed key;
    Announce(key);
    return key.taken;
}

void PlayerScreen::OnFrame() {
    // The release is checked first, because OthersTakeBackKey hands the key to the others and must
    // run only for a real press.
    if (!Input::Released(Key::kBack) || OthersTakeBackKey()) return;
    if (cGlobalInfos::IsPlatformAndroid()) OnQUIT();
    if (cGlobalInfos::IsPlatformPC()) cScreenMgr::SetFullScreen(false);
}
