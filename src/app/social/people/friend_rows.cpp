/*
 * Fills the rows of three lists: friends, blocked players and messages. Friend and block rows
 * share WritePerson for the plate, photo, name and level, and then add their own buttons, while a
 * message row lays itself out by the type and the sender of the message. The code keeps no state:
 * whatever a tap needs is copied into its handler when the row is written. The handlers send
 * session requests, open the message window or pass an invitation's answer to the caller, and none
 * of them changes the row itself.
 */
#include "app/social/people/friend_rows.h"

#include "app/social/people/message_popups.h"
#include "core/state/global_infos.h"
#include "core/text/phrases.h"
#include "core/text/slang_filter.h"
#include "core/text/tables/app.h"
#include "net/session/session_requests.h"
#include "ui/photo.h"

namespace {

constexpr float kWidth = 1000, kPhotoX = -448, kNameX = -392, kDeleteX = 452;
constexpr Style::Type kName = Style::Left({26, Style::kInk, "bold"}), kNote = Style::Left({22, Style::kFaint});

// Returns the sprite that marks the photo of a man or a woman.
const char* SexMark(int sex) { return sex == 0 ? "ICON_GENDER_MAN" : "ICON_GENDER_WOMAN"; }

// Works for any record with szNICK, stPHOTO, nSEX and nLEVEL, so the friend and block records need
// no common base. The plate comes first, because it is the background of the whole row and takes
// the tap that asks for the player's profile.
template <class Person>
void WritePerson(Row& row, const Person& info) {
    // The tap handler gets its own copy of the name, since `info` is only a reference and the tap
    // comes long after this call.
    const std::string nick = info.szNICK;
    row.IconAt({}, "PLATE_ROW",
               {row.object->Get<Row>(), "OnItemClick", [nick] { SessionRequests::req_UserInfo(nick); }},
               {kWidth, FriendRow::kHeight - 6});
    ShowPhoto(row.Photo({kPhotoX, 0}, {75, 75}), info.stPHOTO.szPHOTO, info.nSEX);
    row.Image({kPhotoX, 0}, "FG_MESSAGE_1", {84, 84}, "Panels");
    row.Image({kPhotoX + 32, -28}, SexMark(info.nSEX), {30, 30});
    row.Text({kNameX, 18}, 290, nick, kName);
    row.Text({kNameX, -20}, 200, "Lv. " + std::to_string(info.nLEVEL), kNote);
}

// The returned handler copies both the function pointer and the name, so it does not depend on the
// record that the row was written from.
Call Ask(Row& row, const char* name, void (*request)(const std::string&), const std::string& nick) {
    return {&row, name, [=] { request(nick); }};
}

// The look of a message.
struct Paper {
    const char *pad, *balloon, *frame;
    // The limit for the text in the row, as passed to Shortened. A tap on the balloon passes on
    // the uncut text.
    size_t length;
};
Paper PaperOf(int type) {
    // The comparison relies on the order of the enumerators: each type from
    // MSGTYPE__SYSTEM_FBSHARE upwards gets the notice look. A new type therefore gets its look
    // from its place in the enum.
    if (type == MSGTYPE__DEL || type >= MSGTYPE__SYSTEM_FBSHARE)
        return {"PAD_NOTICE_MESSAGE", "BALLOON_NOTICE_MESSAGE", "FG_MESSAGE_2", 100};
    return {"PAD_USER_MESSAGE", "BALLOON_USER_MESSAGE", "FG_MESSAGE_1", 70};
}

// Whether the message comes from a player, not from the service.
bool IsFromPlayer(const st00_MESSAGE01& info) {
    // All three conditions must hold. A deleted message is not ruled out here, so
    // MessageRow::Write checks MSGTYPE__DEL separately where it matters.
    return info.nSEX != kServiceSex && info.nMSGTYPE != MSGTYPE__SYSTEM_FBSHARE &&
           info.nMSGTYPE != MSGTYPE__SYSTEM_NORMAL;
}

void WriteShare(Row& row, const st00_MESSAGE01& info) {
    const Vec2 at{330, -14};
    // Only the mobile platform gets a button. Elsewhere the same place shows a plain image without
    // a handler.
    if (cGlobalInfos::IsPlatformMobile())
        row.IconAt(at, "ICON_SHARE", {&row, "OnFacebookShare", [high = info.nIDX_H, low = info.nIDX_L] {
                                          SessionRequests::_req_FacebookShare(high, low);
                                      }});
    else
        row.Image(at, "MARK_SHARE_ON_PHONE", {}, "People");
}

}  // namespace

void FriendRow::Write(Row& row, const st00_FRIEND01& info) {
    WritePerson(row, info);
    if (info.nFRIENDTYPE == static_cast<int>(FRIENDTYPE::FACEBOOK)) row.Image({-70, 0}, "MARK_FACEBOOK", {}, "People");
    // Every location other than OFFLINE counts as online, so a new location value would show the
    // mark, too.
    if (info.nLOCATION != static_cast<int>(FRIENDLOCATION::OFFLINE)) row.Image({-24, 0}, "MARK_ONLINE", {}, "People");
    row.Text({10, 0}, 250, cGlobalInfos::GetGameIndoName(info.szCURRENTGAMECODE), Style::Left(Style::kBody));
    // The follow button exists only for exactly 1; with another value its place stays empty.
    if (info.nENABLEJOIN == 1)
        row.IconAt({358, 0}, "ICON_FOLLOW", Ask(row, "OnFollow", SessionRequests::_req_FollowFriend, info.szNICK), {},
                   "People");
    row.IconAt({kDeleteX, 0}, "ICON_TRASH",
               Ask(row, "OnDeleteFriend", SessionRequests::_req_DeleteFriend, info.szNICK));
}

void BlockRow::Write(Row& row, const st00_BLOCKFRIEND01& info) {
    WritePerson(row, info);
    row.ButtonAt({380, 0}, LTEXTUIIDX::T_BLOCK_BTN, Ask(row, "OnUnBlock", SessionRequests::req_UnBlock, info.szNICK),
                 {200, 68}, Style::kGreenButton);
}

void MessageRow::Write(Row& row, const st00_MESSAGE01& info, std::function<void(MSGTYPE)> answer) {
    const Paper paper = PaperOf(info.nMSGTYPE);
    // Worked out once and copied into both tap handlers below. For a message that is not from a
    // player, the balloon and the photo are still drawn, but tapping them does nothing.
    const bool answerable = IsFromPlayer(info);
    row.Image({}, paper.pad, {kWidth, kHeight - 6}, "Panels");
    row.Text({kNameX, 40}, 260, info.szNICK, kName);
    row.Text({kNameX + 300, 40}, 300, info.szDATE, kNote);

    // `info` is a reference, but [=] copies the whole message that it refers to, so the handler
    // can still read it after the caller's record is gone.
    Button* balloon =
        row.IconAt({-96, -16}, paper.balloon,
                   {&row, "OnMessage",
                    [=] {
                        if (answerable)
                            PANEL_ShowMessage::GetInstance()->Show(info.nMSGTYPE, info.szNICK, info.szMESSAGE);
                    }},
                   {592, 76}, "Panels");
    {
        // While `in` lives, new elements go under the balloon, so the paragraph's position is
        // relative to the balloon and not to the row.
        const auto in = row.In(balloon->object);
        // The text is cut before it is filtered, so the limit of 100 or 70 applies to the text as
        // it was received.
        row.Paragraph({}, {550, 64}, CSlangFilter::filterSlang(Shortened(info.szMESSAGE, paper.length)),
                      {22, Style::kInk});
    }

    ShowPhoto(row.Photo({kPhotoX, 0}, {75, 75}), info.stPHOTO.szPHOTO, info.nSEX);
    row.IconAt({kPhotoX, 0}, paper.frame,
               {&row, "OnPhoto",
                [=] {
                    if (answerable) SessionRequests::req_UserInfo(info.szNICK);
                }},
               {84, 84}, "Panels");
    if (answerable && info.nMSGTYPE != MSGTYPE__DEL) row.Image({kPhotoX + 34, -32}, SexMark(info.nSEX), {30, 30});

    if (info.nMSGTYPE == MSGTYPE__SYSTEM_FBSHARE) WriteShare(row, info);
    // Each button holds its own copy of `answer`, so the caller's function object need not outlive
    // this call.
    if (info.nMSGTYPE == MSGTYPE__INVITE) {
        row.IconAt({276, -14}, "ICON_ACCEPT", {&row, "OnInviteOK", [=] { answer(MSGTYPE__INVITE_ACCEPT); }}, {},
                   "People");
        row.IconAt({362, -14}, "ICON_REJECT", {&row, "OnInviteNO", [=] { answer(MSGTYPE__INVITE_REJECT); }}, {},
                   "People");
    }
    // Captures just the two index values that the request needs, not the whole message.
    row.IconAt({kDeleteX, -14}, "ICON_TRASH", {&row, "OnDeleteMessage", [high = info.nIDX_H, low = info.nIDX_L] {
                                                   SessionRequests::_req_DeleteMessageList(0, high, low);
                                               }});
}
