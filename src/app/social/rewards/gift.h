#pragma once
#include <set>

#include "app/popup/popup_base.h"
#include "platform/social/facebook.h"
#include "protocol/main/gifts.h"
#include "ui/rows.h"

// Identifies a gift, by the two halves of its number on the server.
using GiftIndex = std::pair<int, int>;

// The row of a gift: its sender, the message and the gold.
class ItemGift : public View {
public:
    ItemGift(st00_GIFTDATA01 info, Call onItemClick) : _info(std::move(info)), OnItemClick(std::move(onItemClick)) {}
    const st00_GIFTDATA01& GetInfo() const { return _info; }

    FIELD(Picture, m_texPhoto);
    FIELD(Sprite, m_sprSex);
    FIELD(Label, m_lbNick);
    FIELD(Label, m_lbGold);
    FIELD(Button, m_objGiftButton);
    FIELD(Sprite, obj_GoldGetEff);

    void OnPhoto();
    void GetEffPlay();

    void Build() override;
    void OnFrame() override;

private:
    void BuildPhoto();
    Routine OneRotate(float startRot, float EndRot, float pTime);

    const st00_GIFTDATA01 _info;
    const bool wide_ = _info.stPHOTO.szPHOTO.find("indo") != std::string::npos;
    const Call OnItemClick;
};

// Shows the gold that others have sent, and the reward for having Facebook friends.
class PANEL_Gift : public Popup<PANEL_Gift> {
public:
    FIELD(Label, m_lbNotice);
    FIELD(Label, m_lbFacebookFriendCount);
    FIELD(Label, m_lbFacebookFriendGiftGold);
    FIELD(Label, m_lbFacebookRewardGold);
    FIELD(Label, m_lbFacebookRewardTime);
    FIELD(Button, m_btnFacebookReward);
    FIELD(Button, m_btnReceiveAll);
    Ref<Rows> m_gridList;

    void Show(const R_00_SHOW_GIFTBOX01& box);
    void UpdateList(const R_00_REF_GIFTBOX01& gifts);
    void ReceiveGift(const R_00_SUCC_RECEIVEGIFT01& received);
    void UpdateFacebookReward(const R_00_SUCC_FBFRIENDREWARD01& reward);
    void OnItemClick(GiftIndex gift);
    void OnReceiveAll();
    void OnReceiveReward();
    void OnInviteFacebookFriend();

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;

private:
    void BuildFriendReward();
    void SetList(const List<st00_GIFTDATA01>& gifts);
    void ShowCount();
    void DeleteItem(GiftIndex gift);
    void DeleteItemAniEnd(GiftIndex gift);
    void SetFacebookRewardInfo(const st00_FBFRIENDREWARD01& reward);
    void ShowFriendGold();
    Routine StartRemainTime();
    void CallFBFriends(const FB::Result& result);
    void CallFBInvite(const FB::Result& result);

    List<st00_GIFTDATA01> _infoGiftList;
    std::set<GiftIndex> asked_;  // gifts that the player has already claimed one by one
    st00_FBFRIENDREWARD01 _infoFacebookReward;
    Running countdown_;
};
