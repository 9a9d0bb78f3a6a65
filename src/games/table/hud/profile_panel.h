#pragma once
#include "app/social/people/big_photo.h"
#include "games/table/hud/server_buttons.h"

// Shows the profile of a player at the table, with buttons to like, befriend or block that player, and emoticons to
// throw.
class ProfilePanel : public View {
public:
    static inline Ref<ProfilePanel> Instance;

    struct Profile {
        std::string id, photo, status, gold;
        int level = 0, sex = 0, device = 0, likes = 0;
        float progress = 0;  // how much of the way to the next level is done, from 0 to 1
        bool bigPhoto = false, mine = false;
        bool covered = false;  // the emoticons can't be used
        bool befriends = true;
    };
    enum Relation { kLike, kFriend, kBlock, kRelations };

    // `firstButton` is the server's number for the like button; friend, block and the first nine emoticons follow it.
    // `blockedMayBeFriend` says whether a player who was just blocked can become a friend. With `onlyNamed` the
    // server's other button numbers change nothing.
    explicit ProfilePanel(int firstButton, bool blockedMayBeFriend = true, bool onlyNamed = false)
        : firstButton_(firstButton), blockedMayBeFriend_(blockedMayBeFriend), buttons_(onlyNamed) {}

    void BtnSet(int idx, int state) { buttons_.BtnSet(idx, state); }
    void UserInfoPanelOn(const Profile& profile);
    void UserInfoPanleOff();
    bool IsOpen() const { return panel_userInfo->object->ActiveSelf(); }
    void SetTab(int idx);
    void LikeAnswered(bool counted);

    void OnCreate() override { Instance = this; }
    void OnStart() override;

protected:
    void Build() override;

private:
    static constexpr int kChoices = 12, kTabs = 2, kServersChoices = 9;
    void BuildPerson();
    void BuildEmoticons();
    void EnableRelation(Relation relation, bool usable);
    void OnRelation(int relation);
    void OnEmoticon(int choice);
    void OnBigPhoto();

    const int firstButton_;
    const bool blockedMayBeFriend_;
    ServerButtons buttons_;
    std::array<Ref<Button>, kRelations> relations_;
    std::array<Ref<Button>, kChoices> btnEmoticon;
    Profile shown_;
    std::string liked_;  // id of the player just liked, until the server answers
    Ref<Panel> panel_userInfo;
    FIELD(Picture, texPicture);
    FIELD(Label, lbName);
    FIELD(Label, lbLevel);
    FIELD(Bar, sprLvGage);
    FIELD(Label, lbGold);
    FIELD(Label, lbLikeCnt);
    FIELD(Label, lbStateMsg);
    FIELD(Sprite, sprDivice);
    std::array<Ref<Button>, kTabs> tabBtn;
    FIELD(Sprite, objCover);  // covers the emoticons where they can't be used, as in the player's own profile
    Ref<BigPhoto> bigPhoto;
    int tabIdx = 0;
};
