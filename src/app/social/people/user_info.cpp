/*
 * Runs the profile window for the player's own profile and for those of others. A server message
 * opens it with a card, which is kept in _info and from which the rest of the window is set.
 * Buttons and tabs send requests, and the answers come back as messages to handlers that check
 * whether they still fit the open profile. Actions that make no sense towards a blocked player go
 * through OnceUnblocked, which first offers to unblock them. Closing the window sends an edited
 * status message and empties _info.
 */
#include "app/social/people/user_info.h"

#include "app/popup/popup_events.h"
#include "app/social/options/language.h"
#include "app/social/people/message_popups.h"
#include "app/social/questions/input_popup.h"
#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "core/text/language.h"
#include "core/text/phrases.h"
#include "core/text/slang_filter.h"
#include "net/session/session_events.h"
#include "net/session/session_requests.h"
#include "ui/button_state.h"

namespace {

using enum LTEXTUIIDX;

constexpr Vec2 kSize{1080, 660}, kPageAt{188, -66}, kPage{640, 470};
constexpr float kLeft = -500, kColumn = -330, kMenuY = -160;
constexpr Style::Type kFact = Style::Left({28, Style::kInk, "bold"});

// Gives the colour code that is put in front of the game's name. A game without an entry gets the
// dark default, so a new game works before it has a colour here.
const char* ColorOf(const std::string& game) {
    static const std::map<std::string, const char*> colors{{"36", "[65BA6D]"}, {"37", "[D7992D]"}, {"38", "[BC4E4E]"},
                                                           {"39", "[B365BA]"}, {"40", "[4E66B3]"}, {"41", "[22B29F]"}};
    const auto found = colors.find(game);
    return found == colors.end() ? "[2B2A26]" : found->second;
}

// Writes an amount in the label's own colour, without the usual colours of money.
void WriteMoney(Label* label, int64_t money) {
    // The text is set twice on purpose: the label first takes the text with its colour codes, then
    // PlainText returns it without them.
    label->SetText(cGlobalFunctions::GetMoneyString(money));
    label->SetText(label->PlainText());
}

void WriteRecord(Row& row, const st00_GAMERECORD02& record) {
    // Writes a caption with its value below and returns the value's label, so that the caller can
    // fill it in later, as is done for the highest win.
    const auto fact = [&](float x, int width, LTEXTUIIDX caption, const std::string& value) {
        row.Text({x, 18}, width, caption, Style::Left({20, Style::kFaint}));
        return row.Text({x, -16}, width, value, Style::Left({26, Style::kInk, "bold"}));
    };
    row.Image({}, "PLATE_ROW", {616, 88});
    // The style has a blank colour here, because the colour comes from the code in front of the
    // name.
    row.Text({-290, 0}, 190, ColorOf(record.szGAMECODE) + cGlobalInfos::GetGameIndoName(record.szGAMECODE),
             Style::Left({28, Color{}, "bold"}));
    fact(-84, 100, T_WIN, std::to_string(record.nWINCNT));
    fact(26, 100, T_LOSE, std::to_string(record.nLOSECNT));
    WriteMoney(fact(136, 160, USER_HIGHGOLD, ""),
               cGlobalFunctions::Get_INT64(record.nBESTWINMONEY_H, record.nBESTWINMONEY_L));
}

}  // namespace

void PANEL_UserInfo::Build() {
    Window(kSize, T_USERINFO);
    m_btnClose = CloseButton();
    BuildCard();
    // Both menus take the same place. ShowPages turns on exactly one of them for each profile.
    m_objMyUI = Group({kColumn, kMenuY});
    m_objOtherUserUI = Group({kColumn, kMenuY});
    {
        // While `in` lives, new elements go under this group. The block ends it before the other
        // menu is built.
        const auto in = In(m_objMyUI.get());
        BuildOwnMenu();
    }
    {
        const auto in = In(m_objOtherUserUI.get());
        BuildMenuForOthers();
    }
    // The three pages share one place, and the tabs decide which of them is seen.
    m_objGameInfo = Group(kPageAt)->Add<Rows>(kPage, 94.f);
    photos = Group(kPageAt)->Add<OwnPhotoForm>();
    // An accepted photo reaches the card, the open big photo and the rest of the program through
    // RefreshPhoto.
    photos->onAccepted = [this](const std::string& photo) { RefreshPhoto(photo); };
    presents = Group(kPageAt)->Add<PresentForm>();
    tabs = Group({kPageAt.x, 213})
               ->Add<Tabs>(Vec2{230, 72}, std::vector<Words>{T_USERINFO_INFO, T_USERINFO_PHOTO, T_GIFTBOX},
                           "OnTabProfile");
    // A tap on a tab only asks for its page. AskForPage decides whether the page can appear at
    // once or must wait for the server.
    tabs->onAsk = [this](int page) { AskForPage(page); };
    // The pages must stand in the same order as the captions above, since the tabs are addressed
    // by number.
    tabs->SetPages({m_objGameInfo->object, photos->object, presents->object});
    bigPhoto = Group({}, "BigPhoto")->Add<BigPhoto>(Vec2{610, 600}, 100);
}

void PANEL_UserInfo::BuildCard() {
    m_texPhoto = Photo({kLeft + 75, 172}, {150, 150});
    // A picture does not take taps by itself, so a collider of the same size and depth is laid
    // over it.
    auto* touch = m_texPhoto->object->Add<Collider>();
    touch->SetDepth(m_texPhoto->Depth());
    touch->SetSize(150, 150);
    touch->onClick = [this] { OnBigPhoto(); };
    Image({kLeft + 75, 172}, "FG_MESSAGE_1", {164, 164}, "Panels");
    m_sprSexMark = Image({kLeft + 142, 106}, "ICON_GENDER_MAN");
    const float x = kLeft + 172;
    m_lbNick = Text({x, 224}, 210, {}, kFact);
    Text({x, 177}, 32, "Lv.", Style::Left({20, Style::kFaint}));
    m_lbLevel = Text({x + 32, 178}, 40, {}, Style::Left({24, Style::kInk, "bold"}));
    m_sprLevelGauge = BarAt({x + 137, 178}, {120, 22});
    Image({x + 16, 130}, "MARK_LIKES", {}, "People");
    m_lbLikeCount = Text({x + 44, 130}, 140, {}, kFact);
    Image({kLeft + 20, 56}, "COIN");
    m_lbGold = Text({kLeft + 48, 56}, 290, {}, kFact);
    // The field and the paragraph below share one place: SetStateMessage shows the field on the
    // player's own profile and the paragraph on others.
    m_inputStateMessage = InputAt({kColumn, -12}, 340, M_INPUT_STATE_MESSAGE, PlainKeyboard());
    m_lbStateMessage = Paragraph({kColumn, -12}, {340, 84}, {}, {24, Style::kInk});
}

void PANEL_UserInfo::BuildOwnMenu() {
    Button* area = ButtonAt({0, 42}, T_VOICE_LANGUAGE, CALL(OnSoundArea), {340, 76}, Style::kIvoryButton);
    {
        const auto in = In(area->object);
        m_sprArea = Image({-130, 2}, "ICON_US");
    }
    ButtonAt({0, -44}, T_GIFTHISTORY, CALL(OnGiftHistory), {340, 76});
    // Keeps the icon in step with the language. The sprites must be listed in the order of the
    // language numbers.
    InEveryLanguage([this] { m_sprArea->SetSprite(ByLanguage({"ICON_US", "ICON_IN"})); });
}

void PANEL_UserInfo::BuildMenuForOthers() {
    const auto icon = [this](int place, const char* sprite, Call onClick, LTEXTUIIDX name) {
        // Lays the icons out three to a row. Place 0 is at (-112, 48), and place 4 is in the
        // middle of the second row, at (0, -62).
        const Vec2 at{112.f * static_cast<float>(place % 3 - 1), 48 - 110.f * static_cast<float>(place / 3)};
        Button* button = IconAt(at, sprite, std::move(onClick), {}, "People");
        const auto below = In(button->object);
        Text({0, -51}, 112, name, {19, Style::kInk});
        return button;
    };
    m_btnLike = icon(0, "ICON_LIKE", CALL(OnLike), T_LIKE);
    m_btnFriend = icon(1, "ICON_MAKE_FRIEND", CALL(OnAddFriend), T_ADD_FRIEND);
    icon(2, "ICON_WRITE", CALL(OnMessage), T_WRITE);
    m_btnBlock = icon(3, "ICON_BLOCK", CALL(OnBlock), T_BLOCK_PLAYER);
    m_btnPester = icon(4, "ICON_ASK_GOLD", CALL(OnPester), T_ASK_FOR_GOLD);
}

void PANEL_UserInfo::OnCreate() {
    Popup::OnCreate();
    // These messages can arrive at any time, even while the window is closed or shows someone
    // else. The handlers therefore check IsShown, IsMine or the nickname before they touch the
    // view.
    On<R_00_SHOW_USERINFO_FRAME01>(&PANEL_UserInfo::Show);
    On<R_00_REF_USERINFO_GAME02>(&PANEL_UserInfo::SetGameInfos);
    On<R_00_SUCC_USERLIKE01>(&PANEL_UserInfo::SetLike);
    On<R_00_SUCC_USERBLOCK01>(&PANEL_UserInfo::SetBlock);
    On<R_00_REF_SENDGIFTFORM01>(&PANEL_UserInfo::SetPresentInfo);
    On<R_00_SUCC_SENDGIFT01>(&PANEL_UserInfo::UpdatePresentInfo);
    On<R_00_REF_PHOTOSTATE01>(&PANEL_UserInfo::SetPhotoInfo);
    On<R_00_REF_MAINMYINFO01>(&PANEL_UserInfo::HearMyInfo);
}

// Shows a profile, in place of the one that may be open.
void PANEL_UserInfo::Show(const R_00_SHOW_USERINFO_FRAME01& card) {
    // Must come first, because SetStateMessage, ShowPages and ShowRelations read _info and not the
    // card.
    _info = card;
    m_lbNick->SetText(card.szNICK);
    m_lbLevel->SetText(std::to_string(card.stUSERLEVEL.nCURLEVEL));
    // The server sends a percentage and the gauge takes a fraction, so 45 becomes 0.45.
    m_sprLevelGauge->SetValue(static_cast<float>(card.stUSERLEVEL.nCURLEVELPER) * 0.01f);
    m_lbLikeCount->SetText(std::to_string(card.nLIKECOUNT));
    WriteMoney(m_lbGold.get(), cGlobalFunctions::Get_INT64(card.nGAMEMONEY_H, card.nGAMEMONEY_L));
    m_sprSexMark->SetSprite(card.nSEX == 0 ? "ICON_GENDER_MAN" : "ICON_GENDER_WOMAN");
    ShowPhoto(m_texPhoto.get(), card.stPHOTO.szPHOTO, card.nSEX, IsMine());
    presents->szNICK = card.szNICK;
    // Removes the records of the previous profile. The new ones come in a message of their own,
    // which SetGameInfos handles.
    m_objGameInfo->Clear();
    SetStateMessage();
    ShowPages();
    ShowRelations();
    PANEL_FindFriend::GetInstance()->OnClose();  // if the player has searched for this profile, the search is over
    Open();
}

void PANEL_UserInfo::ShowPages() {
    const auto& me = cGlobalInfos::GetMainMyInfo();
    // The player's own information may not be there yet. In that case the account is treated as
    // not being from Facebook.
    const bool fromFacebook = me && me->nACCOUNTTYPE == static_cast<int>(ACCOUNTTYPE::FACEBOOK);
    m_objMyUI->SetActive(IsMine());
    m_objOtherUserUI->SetActive(!IsMine());
    ShowButtonState(m_btnPester.get(), _info.nBTN_GIFT);
    // The state of the gift button also rules the gift tab: DISABLE leaves the tab visible but
    // unusable, while INVISIBLE removes it. On the player's own profile the tab is never offered.
    tabs->Tab(kPresents)->SetUsable(_info.nBTN_GIFT != static_cast<int>(BTNSTATE::DISABLE));
    tabs->Offer(kPresents, !IsMine() && _info.nBTN_GIFT != static_cast<int>(BTNSTATE::INVISIBLE));
    tabs->Offer(kPhoto, IsMine() && !fromFacebook);
    // Each profile starts with the records, so a photo or gift page left open by the previous
    // profile cannot stay.
    tabs->Choose(kRecords);
}

void PANEL_UserInfo::ShowRelations() {
    const bool blocked = _info.nISBLOCKEDUSER == 1;
    m_btnLike->object->SetActive(_info.nISLIKED != 1);
    m_btnBlock->SetUsable(!blocked);
    // A blocked player's button stays usable even if nISFRIEND is 1, because a tap on it is then a
    // way to unblock them.
    m_btnFriend->SetUsable(_info.nISFRIEND != 1 || blocked);
}

// Only the player's own message can be changed.
void PANEL_UserInfo::SetStateMessage() {
    const std::string status = CSlangFilter::filterSlang(_info.szSTATUSMSG);
    m_inputStateMessage->object->SetActive(IsMine());
    m_inputStateMessage->SetValue(status);
    // Reads the text back from the field instead of keeping `status`. If the field alters the text
    // that it is given, the difference does not count as an edit when the window closes.
    _strExistingStateMessage = m_inputStateMessage->Value();
    m_lbStateMessage->object->SetActive(!IsMine());
    // The replacement for an empty message goes only into the label. The field stays empty, so
    // this text can never be sent as the player's own.
    m_lbStateMessage->SetText(status.empty() ? TextOf(M_NO_STATUS_MESSAGE) : status);
    m_lbStateMessage->SetTint(status.empty() ? Style::kFaint : Style::kInk);
}

void PANEL_UserInfo::SetGameInfos(const R_00_REF_USERINFO_GAME02& records) {
    if (!IsShown()) return;
    // The rows are written from this copy by index, so they do not depend on the message after the
    // call. An answer that comes after the window was closed has been dropped above.
    records_ = records.lRECORDSETLIST;
    m_objGameInfo->Fill(records_.size(), [this](Row& row, int i) { WriteRecord(row, records_[i]); });
}

// Sends a changed status message when the window closes.
void PANEL_UserInfo::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    if (bIsEnable) return;
    bigPhoto->OnCloseBigPhoto();
    const std::string& status = m_inputStateMessage->Value();
    // Compared with the text as the field first held it, so closing the window without an edit
    // sends nothing, even if the filter had changed the message.
    if (IsMine() && status != _strExistingStateMessage) SessionRequests::req_SetStatusMessage(status);
    // Must stay last, after the check above has used the profile. Once _info is empty, late
    // answers and open questions about this player no longer match its nickname.
    _info = {};
}

void PANEL_UserInfo::SetLike(const R_00_SUCC_USERLIKE01& news) {
    // The player may have opened another profile since the tap, and then this answer must not
    // change the new one.
    if (news.szNICK != _info.szNICK) return;
    _info.nISLIKED = 1;
    m_lbLikeCount->SetText(std::to_string(news.nLIKECOUNT));
    m_btnLike->object->SetActive(false);
}

void PANEL_UserInfo::SetBlock(const R_00_SUCC_USERBLOCK01& news) {
    if (news.szNICK != _info.szNICK) return;
    _info.nISBLOCKEDUSER = 1;
    // Blocking also ends the friendship in this copy, so that after a later unblock ShowRelations
    // leaves the button for adding a friend usable.
    _info.nISFRIEND = 0;
    ShowRelations();
}

void PANEL_UserInfo::SetPresentInfo(const R_00_REF_SENDGIFTFORM01& form) {
    if (!IsShown() || IsMine()) return;
    // The tab changes only now that the form is here, so the page does not appear with old numbers
    // after a tap.
    tabs->Choose(kPresents);
    presents->SetPresentInfo(form);
}

void PANEL_UserInfo::UpdatePresentInfo(const R_00_SUCC_SENDGIFT01& news) {
    // The news matters only to the open gift page. If that page is opened later, it gets a
    // complete new form anyway.
    if (IsShown() && tabs->Chosen() == kPresents) presents->UpdatePresentInfo(news);
}

void PANEL_UserInfo::SetPhotoInfo(const R_00_REF_PHOTOSTATE01& info) {
    // The order of the checks matters, because SetPhotoInfo can open the browser and must not run
    // for a closed window or another player's profile. If it returns false, the current tab stays.
    if (IsShown() && IsMine() && photos->SetPhotoInfo(info)) tabs->Choose(kPhoto);
}

void PANEL_UserInfo::RefreshPhoto(const std::string& photo) {
    // Both names are announced as stale, the new one as well as the old one, before the photo is
    // shown again below.
    for (const std::string& old : {photo, _info.stPHOTO.szPHOTO}) Announce(OwnPhotoStale{old});
    // Must be set before OnBigPhoto, which takes the name from _info. It also keeps HearMyInfo
    // from refreshing again when the same name arrives there.
    _info.stPHOTO.szPHOTO = photo;
    ShowPhoto(m_texPhoto.get(), photo, _info.nSEX, true);
    // Runs only if there is a picture under bigPhoto, so a refresh does not open the big photo by
    // itself.
    if (bigPhoto->object->FirstBelow<Picture>(false)) OnBigPhoto();
    Announce(OwnPhotoChanged{photo, _info.nSEX});
}

// On a desktop the player chooses the photo in the browser, so the new one may first arrive here.
void PANEL_UserInfo::HearMyInfo(const R_00_REF_MAINMYINFO01& me) {
    if (IsMine() && me.stPHOTO.szPHOTO != _info.stPHOTO.szPHOTO) RefreshPhoto(me.stPHOTO.szPHOTO);
}

void PANEL_UserInfo::AskForPage(int page) {
    // The records are already in the window, so their page opens at once. The other two pages only
    // send a request here, and SetPhotoInfo or SetPresentInfo switches the tab when the answer
    // comes.
    if (page == kRecords) tabs->Choose(kRecords);
    if (page == kPhoto) SessionRequests::req_UserPhotoInfo();
    if (page == kPresents) OnceUnblocked(M_BLOCKFRIEND, SessionRequests::req_PresentInfo);
}

void PANEL_UserInfo::OnceUnblocked(LTEXTUIIDX question, std::function<void()> act) {
    // If the player is not blocked, the action runs right away, within this call. Otherwise it is
    // kept in the handler of the question and runs only after a yes.
    if (_info.nISBLOCKEDUSER != 1) return act();
    PANEL_MessageBox::GetInstance()->Show(true, MESSAGE_WINDOW_TYPE::YES_NO, {},
                                          Filled(TextOf(question), {{"@nickname", _info.szNICK}}),
                                          {this, [=, this, nick = _info.szNICK](QA_ACK ack) {
                                               // `nick` is the name from the time of the question.
                                               // If another profile has been opened or the window
                                               // closed since then, a yes must not unblock or
                                               // address the wrong player.
                                               if (ack != QA_ACK::YES || nick != _info.szNICK) return;
                                               // Comes before the action, so that the server gets
                                               // the unblock request ahead of the request that
                                               // depends on it.
                                               Unblock();
                                               act();
                                           }});
}

void PANEL_UserInfo::Unblock() {
    SessionRequests::req_UnBlock(_info.szNICK);
    // Changed at once, without waiting for an answer, so the next tap does not ask the same
    // question again.
    _info.nISBLOCKEDUSER = 0;
    ShowRelations();
}

void PANEL_UserInfo::OnLike() { SessionRequests::req_UserLike(_info.szNICK); }

void PANEL_UserInfo::OnBlock() {
    SessionRequests::req_UserBlock(_info.szNICK);
    // Sets the buttons ahead of the answer. SetBlock later stores the block in _info, and
    // ShowRelations then arrives at the same state for both.
    m_btnBlock->SetUsable(false);
    m_btnFriend->SetUsable(true);
}

// If the other player is blocked, this tap only offers to unblock them.
void PANEL_UserInfo::OnAddFriend() {
    // Read before the question is asked, because Unblock sets the flag to 0 before the action
    // runs, and the action could no longer tell the two cases apart.
    const bool blocked = _info.nISBLOCKEDUSER == 1;
    OnceUnblocked(M_BLOCKFRIEND, [=, this] {
        if (blocked) return;
        SessionRequests::req_AddFriend(_info.szNICK);
        m_btnFriend->SetUsable(false);
    });
}

void PANEL_UserInfo::OnMessage() {
    // The name is read from _info when the action runs. After a question this is still the same
    // player, because the names have been compared just before.
    OnceUnblocked(M_BLOCKSENDMESSAGE, [this] { PANEL_SendMessage::GetInstance()->Show(_info.szNICK); });
}

void PANEL_UserInfo::OnPester() {
    OnceUnblocked(M_BLOCKSENDMESSAGE, [this] { SessionRequests::req_SendBeggin(_info.szNICK); });
}

// Steps to the next language, and the remainder leads from the last one back to 0. The icon
// follows through the function registered in BuildOwnMenu.
void PANEL_UserInfo::OnSoundArea() { ChooseLanguage((PlayerLanguage() + 1) % kLanguageCount); }

void PANEL_UserInfo::OnGiftHistory() { SessionRequests::req_GiftHistory(1); }

void PANEL_UserInfo::OnBigPhoto() {
    // Passes on the texture that the card already shows, along with the name and whether a big
    // version exists.
    bigPhoto->OnBigPhoto(_info.stPHOTO.nBIG_PHOTO != 0, _info.stPHOTO.szPHOTO, m_texPhoto->GetTexture());
}
