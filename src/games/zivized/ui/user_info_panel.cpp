/*
 * Fills the shared profile panel from the server's user record and sends what the player chooses
 * there: a like, a friend request, a block or an emoticon. Button states come in by number, as in
 * the table's HUD, and are applied by the same UIBtnEnable.
 */
#include "games/zivized/ui/user_info_panel.h"

#include "games/zivized/layers.h"
#include "games/zivized/ui/hud.h"

UserInfoPanel_01::UserInfoPanel_01() : ProfilePanel(TableLayer::kProfile) {}

void UserInfoPanel_01::BtnSet(int idx, int state) {
    constexpr int kFirstTie = static_cast<int>(BTN_IDX_01::BTN_LIKE),
                  kFirstEmoticon = static_cast<int>(BTN_IDX_01::BTN_SEND_EMO1),
                  kLastEmoticon = static_cast<int>(BTN_IDX_01::BTN_SEND_EMO10);
    // The two ranges meet at BTN_SEND_EMO1, and the distance from the start of a range is the
    // index in its list. A number outside both leaves TmpButton alone, so the state goes to the
    // button chosen last.
    if (idx >= kFirstEmoticon && idx < kLastEmoticon)
        TmpButton = btnEmoticon[idx - kFirstEmoticon];
    else if (idx >= kFirstTie && idx < kFirstEmoticon)
        TmpButton = ties_[idx - kFirstTie];
    UIBtnEnable(TmpButton, state);
}

void UserInfoPanel_01::UserInfoPanelOn(const R_USERINFO<40>& user) {
    ProfilePanel::UserInfoPanelOn({.id = user.stUSER.szID,
                                   .photo = user.stPHOTO.szPHOTO,
                                   .status = user.szSTATUSMSG,
                                   .level = user.stLV.nLEVEL,
                                   .sex = user.nSEX,
                                   .device = user.stPHOTO.nCONN,
                                   .likes = user.nLIKECNT,
                                   .progress = static_cast<float>(user.stLV.Gauge()),
                                   .money = user.stMONEY,
                                   .bigPhoto = user.stPHOTO.nBIG_PHOTO != 0,
                                   .mine = user.stUSER.szID == Player_01::GetMyID()});
}

void UserInfoPanel_01::SendTie(Tie tie, const std::string& id) {
    const auto name = [&](auto& request) { request.szREQID = id; };
    if (tie == kLike) return SendToTable<S_REQ_SENDLIKE>(name);
    if (tie == kFriend) return SendToTable<S_REQ_ADDFRIEND>(name);
    // Whatever is neither a like nor a friend request is sent as a block, so a new kind of tie
    // needs its own check above.
    SendToTable<S_REQ_USERBLOCK>(name);
}

void UserInfoPanel_01::SendEmoticon(const std::string& id, int number) {
    SendToTable<S_EMO_TOSEND>([&](auto& request) {
        request.szTOID = id;
        request.nEMOINDEX = number;
    });
}
