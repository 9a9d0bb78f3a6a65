#pragma once
#include "app/social/people/big_photo.h"
#include "games/table/hud/server_buttons.h"

// Who a player at the table is, with a like, a friendship, a block or an emoticon for him.
class ProfilePanel : public View {
public:
    static inline Ref<ProfilePanel> Instance;

    struct Profile {
        std::string id, photo, status, gold;
        int level = 0, sex = 0, device = 0, likes = 0;
        float progress = 0;  // of the level
        bool bigPhoto = false, mine = false;
        bool covered = false;  // only to look at
        bool befriends = true;
    };
    enum Relation { kLike, kFriend, kBlock, kRelations };

    // `firstButton`: the server's number for the like; friend, block and the emoticons follow it. A table may not let
    // whoever was just blocked become a friend. With `onlyNamed` numbers beyond these change nothing.
    explicit ProfilePanel(int firstButton, bool blockedMayBeFriend = true, bool onlyNamed = false)
        : firstButton_(firstButton), blockedMayBeFriend_(blockedMayBeFriend), buttons_(onlyNamed) {}

    void BtnSet(int idx, int state) { buttons_.BtnSet(idx, state); }
    void UserInfoPanelOn(const Profile& profile);
    void UserInfoPanleOff();
    bool IsOpen() const { return panel_userInfo->object->ActiveSelf(); }
    void SetTab(int idx);
    // The server's answer to a like.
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
    std::string liked_;  // who waits for the answer to a like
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
    FIELD(Sprite, objCover);  // over the emoticons: nobody sends himself one
    Ref<BigPhoto> bigPhoto;
    int tabIdx = 0;
};
