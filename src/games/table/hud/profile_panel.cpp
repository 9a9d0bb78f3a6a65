/*
 * Builds one profile window and refills it for whichever player is shown. UserInfoPanelOn copies
 * the profile into shown_, and the handlers for taps and answers read the id, like count and
 * photos from that copy. Taps on a relation or an emoticon go to the room as requests that carry
 * shown_.id. The state of the buttons has two sources: the server, through BtnSet, and this code,
 * which locks or unlocks the relation buttons as a profile opens, after a tap or after an answer.
 */
#include "games/table/hud/profile_panel.h"

#include <algorithm>

#include "core/store/config.h"
#include "core/text/tables/card_table.h"
#include "games/table/layers.h"
#include "games/table/room/room_link.h"
#include "protocol/room/social.h"

namespace {

constexpr Vec2 kSize{860, 560};

const char* GetDiviceName(int num) {
    switch (num) {
        case 1:
        case 5:
            return "DEVICE_MOBILE";
        case 2:
            return "DEVICE_WEB";
        case 4:
            return "DEVICE_FACEBOOK";
        default:
            return "";
    }
}

// The generic lambda fills szREQID in whichever request type it is given, so the three requests
// share it. Any relation other than like and friend is sent as a block.
void SendRelation(ProfilePanel::Relation relation, const std::string& id) {
    const auto name = [&](auto& request) { request.szREQID = id; };
    if (relation == ProfilePanel::kLike) return SendToRoom<S_REQ_SENDLIKE>(name);
    if (relation == ProfilePanel::kFriend) return SendToRoom<S_REQ_ADDFRIEND>(name);
    SendToRoom<S_REQ_USERBLOCK>(name);
}

}  // namespace

void ProfilePanel::Build() {
    panel_userInfo = Layer({0, 10}, TableLayer::kProfile);
    {
        const auto in = In(panel_userInfo->object);
        Sprite* wall = Wall(0.4f);
        wall->object->Get<Collider>()->onClick = [this] { UserInfoPanleOff(); };
        Plate(kSize, GAMELTEXTUIIDX::T_USERINFOTITLE);
        CrossAt(kSize, CALL(UserInfoPanleOff));
        BuildPerson();
        BuildEmoticons();
        // With a firstButton_ of 20, like, friend and block get 20 to 22 and the first nine
        // emoticons 23 to 31. The last three of the twelve emoticons have no number of their own.
        for (int relation = 0; relation < kRelations; ++relation)
            buttons_.Name({firstButton_ + relation}, relations_[relation].get());
        for (int choice = 0; choice < kServersChoices; ++choice)
            buttons_.Name({firstButton_ + kRelations + choice}, btnEmoticon[choice].get());
    }
    // Built after `in` has ended, so it isn't a child of panel_userInfo and has to be closed
    // separately.
    bigPhoto = Group({}, "BigPhoto")->Add<BigPhoto>(Vec2{632, 604}, TableLayer::kProfile + 1);
    panel_userInfo->object->SetActive(false);
}

void ProfilePanel::BuildPerson() {
    Image({-330, 120}, "PHOTO_FRAME", {156, 156}, "Table");
    texPicture = Photo({-330, 120}, {142, 142});
    texPicture->SetRadius(18);
    auto* touch = texPicture->object->Add<Collider>();
    touch->SetDepth(texPicture->Depth());
    touch->SetSize(142, 142);
    touch->onClick = [this] { OnBigPhoto(); };
    sprDivice = Image({-276, 66}, "DEVICE_MOBILE", {}, "Table");
    lbName = Text({-240, 176}, 200, {}, Style::Left({28, Style::kInk, "bold"}));
    lbLevel = Text({-240, 136}, 50, {}, Style::Left({24, Style::kInk, "bold"}));
    sprLvGage = BarAt({-110, 136}, {150, 22});
    Image({-226, 94}, "COIN");
    lbGold = Text({-200, 94}, 170, {}, Style::Left({26, Style::kInk, "bold"}));
    Image({-226, 52}, "HEART_MISSION_6", {34, 34}, "Zivized");
    lbLikeCnt = Text({-200, 52}, 170, {}, Style::Left({26, Style::kInk, "bold"}));
    lbStateMsg = Paragraph({-216, -22}, {370, 84}, {}, {22, Style::kInk});
    // Both labels show text that players may have typed, so marks are turned off in them.
    for (const auto* typed : {&lbName, &lbStateMsg}) (*typed)->SetMarks(false);
    // Must stay in the order of the enum Relation, because the loop uses a relation as the index.
    constexpr GAMELTEXTUIIDX kNames[]{GAMELTEXTUIIDX::T_LIKE, GAMELTEXTUIIDX::T_ADDFRIEND, GAMELTEXTUIIDX::T_BLOCK};
    for (int relation = 0; relation < kRelations; ++relation)
        relations_[relation] =
            ButtonAt({-216, -92 - 70.f * static_cast<float>(relation)}, kNames[relation], CALL(OnRelation, relation),
                     {300, 66}, relation == kBlock ? Style::kIvoryButton : Style::kGoldButton);
}

void ProfilePanel::BuildEmoticons() {
    for (int tab = 0; tab < kTabs; ++tab)
        tabBtn[tab] = IconAt({54 + 100.f * static_cast<float>(tab), 168}, "ACTION_EMOTICON_1_TAP", CALL(SetTab, tab),
                             {}, "EmoticonPads");
    for (int choice = 0; choice < kChoices; ++choice) {
        // Four to a row: choice 5 is in column 1 of row 1, at {156, -42}.
        const Vec2 at{54 + 102.f * static_cast<float>(choice % 4), 70 - 112.f * static_cast<float>(choice / 4)};
        Image(at, "PLATE_ROW", {96, 106});
        btnEmoticon[choice] = IconAt(at, "ACTION_EMOTICON_1", CALL(OnEmoticon, choice), {84, 84}, "EmoticonPads");
    }
    // Reaches from x 0 to 414 and from y -213 to 129. That takes in all three rows of emoticons,
    // but not the centres of the tabs at y 168.
    objCover = Image({207, -42}, "PLATE_ROW", {414, 342});
    objCover->SetAlpha(0.8f);
    auto* area = objCover->object->Add<Collider>();
    // The cover needs a collider in front of the emoticons, or taps would still reach them through
    // the picture.
    area->SetDepth(NextDepth());
    area->SetSize(objCover->Width(), objCover->Height());
}

// The clamp turns a stored 7 into 1, so that there is always a tab to mark as chosen.
void ProfilePanel::OnStart() { SetTab(std::clamp(Config::getInt(CONFIGIDX::USER_EMOTICON_TAB), 0, kTabs - 1)); }

void ProfilePanel::SetTab(int idx) {
    tabIdx = idx;
    Config::setInt(CONFIGIDX::USER_EMOTICON_TAB, idx);
    for (int tab = 0; tab < kTabs; ++tab) {
        const std::string name = "ACTION_EMOTICON_" + std::to_string(tab + 1) + "_TAP" + (tab == idx ? "_OVER" : "");
        tabBtn[tab]->SetSprites(name, name, name, name);
    }
    for (int choice = 0; choice < kChoices; ++choice) {
        // The numbers run on across the tabs: tab 0 has 1 to 12 and tab 1 has 13 to 24. OnEmoticon
        // sends the number by the same formula, so change both together.
        const std::string name = "ACTION_EMOTICON_" + std::to_string(idx * kChoices + choice + 1);
        btnEmoticon[choice]->SetSprites(name, name, name, name);
    }
}

void ProfilePanel::UserInfoPanelOn(const Profile& profile) {
    shown_ = profile;
    lbName->SetText(profile.id);
    lbLevel->SetText("Lv. " + std::to_string(profile.level));
    sprLvGage->SetValue(profile.progress);
    lbGold->SetText(profile.gold);
    lbLikeCnt->SetText(std::to_string(profile.likes));
    sprDivice->SetSprite(GetDiviceName(profile.device));
    ShowPhoto(texPicture.get(), profile.photo, profile.sex, profile.mine);
    const bool silent = profile.status.empty();
    lbStateMsg->SetText(silent ? TextOf(GAMELTEXTUIIDX::T_USERSTATUSMESSAGE) : profile.status);
    lbStateMsg->SetTint(silent ? Style::kFaint : Style::kInk);
    objCover->object->SetActive(profile.covered);
    // EnableRelation also makes these two visible, so they appear locked even if the server had
    // hidden them.
    if (!profile.befriends)
        for (const Relation relation : {kLike, kFriend}) EnableRelation(relation, false);
    if (profile.mine) relations_[kBlock]->SetUsable(false);
    panel_userInfo->object->SetActive(true);
}

void ProfilePanel::UserInfoPanleOff() {
    bigPhoto->OnCloseBigPhoto();
    panel_userInfo->object->SetActive(false);
}

// Activates the object as well, because a button hidden through BtnSet would otherwise stay out of
// sight.
void ProfilePanel::EnableRelation(Relation relation, bool usable) {
    relations_[relation]->object->SetActive(true);
    relations_[relation]->SetUsable(usable);
}

void ProfilePanel::OnRelation(int relation) {
    SendRelation(static_cast<Relation>(relation), shown_.id);
    // Locked at once, without waiting for the server, so that a second tap can't repeat the
    // request.
    EnableRelation(static_cast<Relation>(relation), false);
    if (relation == kLike) {
        // The count goes up before the server answers; LikeAnswered needs this id to know whose
        // like to take back.
        liked_ = shown_.id;
        return lbLikeCnt->SetText(std::to_string(++shown_.likes));
    }
    // Friend and block exclude each other, so using one frees the other, except where a blocked
    // player may not become a friend.
    relation == kFriend ? EnableRelation(kBlock, true) : EnableRelation(kFriend, blockedMayBeFriend_);
}

// Takes back a like that did not count.
void ProfilePanel::LikeAnswered(bool counted) {
    // The exchange comes first so that liked_ is cleared even when the like counted. If another
    // profile was opened meanwhile, the ids differ and that player's count stays. Otherwise a
    // refused like takes 7, shown as 8 since the tap, back to 7.
    if (std::exchange(liked_, "") != shown_.id || counted) return;
    lbLikeCnt->SetText(std::to_string(--shown_.likes));
    EnableRelation(kLike, true);
}

void ProfilePanel::OnEmoticon(int choice) {
    SendToRoom<S_EMO_TOSEND>([&](auto& request) {
        request.szTOID = shown_.id;
        request.nEMOINDEX = tabIdx * kChoices + choice + 1;
    });
    UserInfoPanleOff();
}

void ProfilePanel::OnBigPhoto() { bigPhoto->OnBigPhoto(shown_.bigPhoto, shown_.photo, texPicture->GetTexture()); }
