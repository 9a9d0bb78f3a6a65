#pragma once
#include "app/social/people/big_photo.h"

// Who a player at the table is, with a like, a friendship, a block or an emoticon for him. The table knows how each is
// sent.
class ProfilePanel : public View {
public:
    struct Profile {
        std::string id, photo, status;
        int level = 0, sex = 0, device = 0, likes = 0;
        float progress = 0;  // of the level
        int64_t money = 0;
        bool bigPhoto = false, mine = false;
    };
    enum Tie { kLike, kFriend, kBlock, kTies };

    explicit ProfilePanel(int depth) : depth_(depth) {}

    void UserInfoPanelOn(const Profile& profile);
    void UserInfoPanleOff();
    bool IsOpen() const { return panel_userInfo->object->ActiveSelf(); }
    void SetTab(int idx);

    void OnStart() override;

protected:
    void Build() override;
    virtual void SendTie(Tie tie, const std::string& id) = 0;
    virtual void SendEmoticon(const std::string& id, int number) = 0;

    static constexpr int kChoices = 12, kTabs = 2;
    std::array<Ref<Button>, kTies> ties_;
    std::array<Ref<Button>, kChoices> btnEmoticon;

private:
    void BuildPerson();
    void BuildEmoticons();
    void EnableTie(Tie tie, bool usable);
    void OnTie(int tie);
    void OnEmoticon(int choice);
    void OnBigPhoto();

    const int depth_;
    Profile shown_;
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
