/*
 * Declares the profile window, which serves both the player's own card and that of another player.
 * Messages from the server arrive typed, one handler for each kind. The card is kept in `_info`,
 * and IsMine reads from it whose profile is shown, so its answer holds for the card stored last.
 * The private part keeps the state that has to outlast a single message: the card, the game
 * records and the text of the state message before editing.
 */
#pragma once
#include "app/popup/message_box.h"
#include "app/social/people/big_photo.h"
#include "app/social/people/own_photo_form.h"
#include "app/social/people/present_form.h"
#include "core/text/tables/app.h"
#include "protocol/main/main_screen.h"
#include "protocol/main/social.h"
#include "ui/rows.h"
#include "ui/tabs.h"

// Shows a profile. The player's own can be edited; another player can be liked, blocked, written to and so on.
class PANEL_UserInfo : public Popup<PANEL_UserInfo> {
public:
    Ref<Tabs> tabs;
    FIELD(Picture, m_texPhoto);
    FIELD(Label, m_lbNick);
    FIELD(Label, m_lbLevel);
    FIELD(Bar, m_sprLevelGauge);
    FIELD(Label, m_lbGold);
    FIELD(Label, m_lbLikeCount);
    FIELD(InputField, m_inputStateMessage);
    FIELD(Label, m_lbStateMessage);
    FIELD(Button, m_btnLike);
    FIELD(Button, m_btnBlock);
    FIELD(Button, m_btnFriend);
    FIELD(Button, m_btnPester);
    Ref<PresentForm> presents;
    Ref<OwnPhotoForm> photos;

    void OnLike();
    void OnBlock();
    void OnAddFriend();
    void OnMessage();
    void OnPester();
    void OnSoundArea();
    void OnGiftHistory();
    void OnBigPhoto();

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;

private:
    // The values count from 0, so their order matters wherever a page travels as a plain int, as
    // in AskForPage.
    enum Page { kRecords, kPhoto, kPresents };
    void BuildCard();
    void BuildOwnMenu();
    void BuildMenuForOthers();

    void Show(const R_00_SHOW_USERINFO_FRAME01& card);
    void ShowPages();
    void ShowRelations();
    void SetStateMessage();
    void SetGameInfos(const R_00_REF_USERINFO_GAME02& records);
    void SetLike(const R_00_SUCC_USERLIKE01& news);
    void SetBlock(const R_00_SUCC_USERBLOCK01& news);
    void SetPresentInfo(const R_00_REF_SENDGIFTFORM01& form);
    void UpdatePresentInfo(const R_00_SUCC_SENDGIFT01& news);

    void SetPhotoInfo(const R_00_REF_PHOTOSTATE01& info);
    void RefreshPhoto(const std::string& photo);
    void HearMyInfo(const R_00_REF_MAINMYINFO01& me);

    void AskForPage(int page);
    // Calls `act`. If the other player is blocked, the player first has to agree to unblock them.
    void OnceUnblocked(LTEXTUIIDX question, std::function<void()> act);
    void Unblock();
    // Any value other than 0 counts as the player's own card.
    bool IsMine() const { return _info.nISME != 0; }

    // A copy, so it stays readable after the message that brought it is gone.
    R_00_SHOW_USERINFO_FRAME01 _info;
    std::string _strExistingStateMessage;  // the field's text before the player edits it
    List<st00_GAMERECORD02> records_;
    Ref<Rows> m_objGameInfo;
    FIELD(Object, m_objMyUI);
    FIELD(Object, m_objOtherUserUI);
    FIELD(Sprite, m_sprSexMark);
    FIELD(Sprite, m_sprArea);
    Ref<BigPhoto> bigPhoto;
};
