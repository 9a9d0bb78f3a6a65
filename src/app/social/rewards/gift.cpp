/*
 * Shows a box of gifts and a reward that depends on the number of Facebook friends. Server
 * messages fill both parts, and clicks only send requests: a gift leaves the list when the server
 * confirms it, after its coin has turned. The rows are drawn from _infoGiftList and asked_, so a
 * change to either needs a Refresh to become visible. The friend reward shows either its gold or a
 * countdown that ends in the gold. Messages that arrive while the window is closed are ignored,
 * except the one that opens it.
 */
#include "app/social/rewards/gift.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "app/popup/common/ticker.h"
#include "app/social/questions/with_facebook.h"
#include "app/social/rewards/earning_popup.h"
#include "app/social/shop/get_gold.h"
#include "core/text/global_functions.h"
#include "core/text/phrases.h"
#include "core/text/tables/app.h"
#include "core/web/palun_json.h"
#include "engine/device/audio.h"
#include "net/session/session_requests.h"
#include "platform/photos/avatar_downloader.h"
#include "ui/money_plate.h"
#include "ui/photo.h"

namespace {

constexpr Vec2 kRow{1110, 88};
constexpr size_t kTwoLines = 90;  // characters that usually fit into two lines

GiftIndex KeyOf(const st00_GIFTDATA01& gift) { return {gift.nIDX_H, gift.nIDX_L}; }

// Drops the seconds: 3725 gives "1H : 02M", 1500 gives "25M", and less than a minute gives "0M".
std::string TimeLeft(int seconds) {
    const int hours = seconds / 3600, minutes = seconds % 3600 / 60;
    return hours < 1 ? fmt::format("{}M", minutes) : fmt::format("{}H : {:02}M", hours, minutes);
}

}  // namespace

void ItemGift::Build() {
    Image({}, "PLATE_ROW", kRow);
    BuildPhoto();
    m_sprSex = Image({-438, 24}, _info.nSEX == 1 ? "ICON_GENDER_WOMAN" : "ICON_GENDER_MAN", {30, 30});
    m_sprSex->SetEnabled(_info.nSEX != kServiceSex);
    // Without a gender icon the name moves left into the icon's place.
    m_lbNick = Text({_info.nSEX == kServiceSex ? -450.f : -414.f, 24}, 460, _info.szNICK, Style::Left(Style::kCaption));
    Paragraph({-450, -17}, {510, 56}, Shortened(_info.szMESSAGE, kTwoLines), Style::Left({22, Style::kInk}));
    Image({190, 0}, "PAD_MONEY", {230, 50}, "Rewards");
    Image({102, 0}, "COIN", {34, 34});
    m_lbGold = Text({208, 0}, 170, {}, Style::kMoney);
    // The label is created empty first, because GetMoneyString needs the label itself to form the
    // text.
    m_lbGold->SetText(cGlobalFunctions::GetMoneyString(
        cGlobalFunctions::Get_INT64(_info.nREWARDMONEY_H, _info.nREWARDMONEY_L), m_lbGold.get()));
    m_objGiftButton = ButtonAt({432, 0}, LTEXTUIIDX::T_GIFT_ACCEPT, OnItemClick, {210, 72}, Style::kGreenButton);
    m_objGiftButton->object->SetActive(_info.nBTN_RECEIVE != 0);
    obj_GoldGetEff = Image({190, 0}, "COIN_BIG", {84, 84});
    obj_GoldGetEff->object->SetActive(false);
}

void ItemGift::BuildPhoto() {
    m_texPhoto = Photo({wide_ ? -496.f : -500.f, 0}, {75, 75});
    m_texPhoto->object->name = "OnPhoto";
    auto* touch = m_texPhoto->object->Add<Collider>();
    touch->SetDepth(m_texPhoto->Depth());
    touch->SetSize(m_texPhoto->Width(), m_texPhoto->Height());
    touch->onClick = [this] { OnPhoto(); };
    // The square frame fits only the square photo, so a wide one goes without it.
    if (!wide_) Image({-500, 0}, "FG_MESSAGE_1", {84, 84}, "Panels");
    ShowPhoto(m_texPhoto.get(), _info.stPHOTO.szPHOTO, _info.nSEX);
}

// Widens the picture only once its wide photo has arrived, because the placeholder until then is not wide.
void ItemGift::OnFrame() {
    if (wide_ && m_texPhoto->GetTexture() != Resources::FindTexture(WithoutPhoto(_info.nSEX)))
        m_texPhoto->SetSize(100, 40);
}

void ItemGift::OnPhoto() {
    // A service sender is not a player, so no user information is requested for it.
    if (_info.nSEX != kServiceSex) SessionRequests::req_UserInfo(_info.szNICK);
}

void ItemGift::GetEffPlay() {
    obj_GoldGetEff->object->SetActive(true);
    Start(OneRotate(359, 0, 1.5f));
}

// Turns the coin, fast at first and then ever more slowly, and hides it.
Routine ItemGift::OneRotate(float startRot, float EndRot, float pTime) {
    co_await EndOfFrame();
    for (Progress passed{pTime}; !passed.Done();) {
        co_await EndOfFrame();
        // With 359 and 0 the angle is 359 - 359 / s for a step value s: 179.5 for 2 and 269.25 for
        // 4. Equal growth of s therefore adds less and less.
        obj_GoldGetEff->object->SetLocalAngles({0, 0, startRot + (EndRot - startRot) / passed.Step()});
    }
    obj_GoldGetEff->object->SetActive(false);
}

void PANEL_Gift::Build() {
    using enum LTEXTUIIDX;
    constexpr Style::Type kWords{22, Style::kInk};
    Window({1170, 660}, T_GIFTBOX);
    CloseButton();
    BuildFriendReward();
    m_lbNotice = Text({0, 142}, 1110, {}, kWords);
    m_gridList = Layer({0, -60})->object->Add<Rows>(Vec2{1120, 372}, 93.f, M_NO_LIST_GIFT);
    Text({-555, -288}, 700, GIFT_3DAY, Style::Left(kWords));
    m_btnReceiveAll = ButtonAt({425, -283}, T_GIFT_ACCEPTALL, CALL(OnReceiveAll), {260, 66});
}

void PANEL_Gift::BuildFriendReward() {
    constexpr float kY = 206;
    Image({0, kY}, "PLATE_ROW_ON", {1110, 84});
    Paragraph({-372, kY}, {330, 72}, LTEXTUIIDX::M_GIFT_FACEBOOK_INVITE_GUIDE, {21, Style::kInk});
    IconAt({-172, kY}, "ICON_FRIEND", CALL(OnInviteFacebookFriend), {62, 65});
    m_lbFacebookFriendCount = Text({-110, kY}, 56, {}, Style::kCaption);
    m_lbFacebookFriendGiftGold = Layer({4, kY})->object->Add<MoneyPlate>(Vec2{170, 46})->label.get();
    Image({200, kY}, "PAD_MONEY", {190, 46}, "Rewards");
    m_lbFacebookRewardGold = Text({200, kY}, 170, {}, Style::kMoney);
    // Lies exactly over the gold label, so whoever writes one of the two must empty the other.
    m_lbFacebookRewardTime = Text({200, kY}, 170, {}, {28, Style::kIvory, "bold"});
    m_btnFacebookReward = ButtonAt({425, kY}, LTEXTUIIDX::T_CLAIM, CALL(OnReceiveReward), {240, 72});
}

void PANEL_Gift::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_GIFTBOX01>(&PANEL_Gift::Show);
    On<R_00_REF_GIFTBOX01>(&PANEL_Gift::UpdateList);
    On<R_00_SUCC_RECEIVEGIFT01>(&PANEL_Gift::ReceiveGift);
    On<R_00_SUCC_FBFRIENDREWARD01>(&PANEL_Gift::UpdateFacebookReward);
}

void PANEL_Gift::Show(const R_00_SHOW_GIFTBOX01& box) {
    const auto& reward = box.stREWARDDATA;
    std::string notice = TextOf(LTEXTUIIDX::M_FACEBOOK_REWARD_NOTICE);
    // The 6 is the length of "@count". A translation without this mark is shown unchanged.
    if (const size_t at = notice.find("@count"); at != notice.npos)
        notice.replace(at, 6, std::to_string(reward.nMAXFBFRIENDCNT));
    m_lbNotice->SetText(notice);
    m_lbFacebookFriendCount->SetText(std::to_string(reward.nCURFBFRIENDCNT));
    m_lbFacebookFriendGiftGold->SetText(
        cGlobalFunctions::GetMoneyString(reward.nREWARDMONEY_L, m_lbFacebookFriendGiftGold.get()));
    Open();
    SetList(box.lGIFTLIST);
    SetFacebookRewardInfo(reward);
}

void PANEL_Gift::SetList(const List<st00_GIFTDATA01>& gifts) {
    _infoGiftList = gifts;
    // A new list forgets earlier claims, so a gift that the server still lists can be claimed
    // again.
    asked_.clear();
    for (const auto& gift : gifts) cAvtDownloader::ReSet(gift.stPHOTO.szPHOTO);
    m_gridList->Fill(_infoGiftList.size(), [this](Row& row, int i) {
        const auto& gift = _infoGiftList[i];
        auto* item = row.Group({})->Add<ItemGift>(gift, CALL(OnItemClick, KeyOf(gift)));
        // Read whenever the row is built, so a claimed gift keeps its button off when the list is
        // redrawn.
        item->m_objGiftButton->SetUsable(!asked_.contains(KeyOf(gift)));
    });
    ShowCount();
}

void PANEL_Gift::ShowCount() { m_btnReceiveAll->SetUsable(!_infoGiftList.empty()); }

void PANEL_Gift::UpdateList(const R_00_REF_GIFTBOX01& gifts) {
    if (object->ActiveSelf()) SetList(gifts.lGIFTLIST);
}

void PANEL_Gift::OnItemClick(GiftIndex gift) {
    // The insertion fails for a gift that was already asked for, so a second click sends nothing.
    if (!asked_.insert(gift).second) return;
    m_gridList->Refresh();
    // The 0 claims the one gift named by the two halves. OnReceiveAll sends 1 instead, with zeros
    // for the halves.
    SessionRequests::_req_ReceiveGift(0, gift.first, gift.second);
}

void PANEL_Gift::OnReceiveAll() { SessionRequests::_req_ReceiveGift(1, 0, 0); }

void PANEL_Gift::ReceiveGift(const R_00_SUCC_RECEIVEGIFT01& received) {
    if (!object->ActiveSelf()) return;
    cGetGoldManager::GetInstance()->PlayGetGold();
    // When all gifts are gone the list empties at once; a single gift first plays its coin.
    received.nDELETEALL != 0 ? SetList({}) : DeleteItem({received.nGIFTIDX_H, received.nGIFTIDX_L});
}

// Removes the row after its gold has turned.
void PANEL_Gift::DeleteItem(GiftIndex gift) {
    for (auto* row : m_gridList->object->AllBelow<ItemGift>())
        if (KeyOf(row->GetInfo()) == gift) row->GetEffPlay();
    // The delay equals the 1.5 seconds that GetEffPlay gives the coin. The call carries the gift's
    // key and not the row, because the rows may have been rebuilt by then.
    Later(1.5, CALL(DeleteItemAniEnd, gift));
}

void PANEL_Gift::DeleteItemAniEnd(GiftIndex gift) {
    // The list may have been replaced or cleared during the delay. If the gift is no longer in it,
    // there is nothing to redraw.
    if (std::erase_if(_infoGiftList, [=](const auto& one) { return KeyOf(one) == gift; }) == 0) return;
    m_gridList->Refresh(_infoGiftList.size());
    ShowCount();
}

void PANEL_Gift::OnReceiveReward() { SessionRequests::_req_FacebookFriendReward(); }

void PANEL_Gift::OnInviteFacebookFriend() {
    ChooseFriends(*this, {this, &PANEL_Gift::CallFBFriends}, {"user_friends"});
}

// Lets the player send an invitation to the chosen friends.
void PANEL_Gift::CallFBFriends(const FB::Result& result) {
    if (!IsDone(result)) return;
    // The chosen friends stand under "to" in the raw answer. If there are none, no invitation is
    // sent.
    const auto chosen = JsonText::Read(result.RawResult)->Texts("to");
    if (!chosen.empty()) FB::AppRequest(TextOf(LTEXTUIIDX::FB_INVITE), chosen, {this, &PANEL_Gift::CallFBInvite});
}

void PANEL_Gift::CallFBInvite(const FB::Result& result) {
    PANEL_ScrollMessage::g_Instance->ShowMessage(
        TextOf(IsDone(result) ? LTEXTUIIDX::FB_INVITE_SUCCESS : LTEXTUIIDX::M_NOT_INVITED));
}

void PANEL_Gift::UpdateFacebookReward(const R_00_SUCC_FBFRIENDREWARD01& reward) {
    if (!object->ActiveSelf()) return;
    AudioClip::PlayOnce("Sound/AfterAcquireRewards", Button::soundVolume);
    SetFacebookRewardInfo(reward.stREWARDDATA);
}

void PANEL_Gift::SetFacebookRewardInfo(const st00_FBFRIENDREWARD01& reward) {
    _infoFacebookReward = reward;
    // Ends the former countdown first, since two at once would both lower the same remaining time.
    countdown_.Stop();
    // Without friends and without a wait, the routine below skips its loop and ends in
    // ShowFriendGold, which shows an amount of 0 and leaves the button off.
    if (reward.nCURFBFRIENDCNT >= 1 && reward.nREMAINTIMESEC == 0) return ShowFriendGold();
    m_btnFacebookReward->SetUsable(false);
    m_lbFacebookRewardGold->SetText("");
    m_lbFacebookRewardTime->SetText("");
    countdown_ = Start(StartRemainTime());
}

void PANEL_Gift::ShowFriendGold() {
    // Widened before multiplying, because 500 friends at 5,000,000 each make 2,500,000,000, which
    // does not fit into 32 bits.
    const int64_t gold = int64_t{_infoFacebookReward.nCURFBFRIENDCNT} * _infoFacebookReward.nREWARDMONEY_L;
    m_lbFacebookRewardTime->SetText("");
    m_lbFacebookRewardGold->SetText(cGlobalFunctions::GetMoneyString(gold, m_lbFacebookRewardGold.get()));
    m_btnFacebookReward->SetUsable(_infoFacebookReward.nCURFBFRIENDCNT > 0);
}

// Gathers frame times until at least one second has passed, then takes off the whole seconds and
// carries the rest over. After 1.25 seconds it takes off 1 and keeps 0.25; a long frame that
// brings 3.5 takes off 3 and keeps 0.5. This way the countdown does not drift.
Routine PANEL_Gift::StartRemainTime() {
    for (float passed = 0; _infoFacebookReward.nREMAINTIMESEC > 0; passed = std::fmod(passed, 1.f)) {
        for (; passed < 1; passed += Clock::Passed()) co_await NextFrame();
        m_lbFacebookRewardTime->SetText(TimeLeft(_infoFacebookReward.nREMAINTIMESEC));
        _infoFacebookReward.nREMAINTIMESEC -= static_cast<int>(passed);
    }
    ShowFriendGold();
}

void PANEL_Gift::EnableWindow(bool bIsEnable) {
    Popup::EnableWindow(bIsEnable);
    if (bIsEnable) return;
    // A DeleteItemAniEnd that is still waiting then finds no gift and does nothing.
    _infoGiftList.clear();
    m_gridList->Clear();
}
