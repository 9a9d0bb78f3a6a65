/*
 * Presents other apps in two places: a strip of links on the main screen and a window with one row
 * per app. Each has its own server message, whose handler passes on the list of apps. The strip is
 * rebuilt at once, while the window stores its list and makes the rows when it is enabled. Both
 * kinds of entry keep a copy of their app's record and hand it to OpenApp when clicked. LookOf
 * supplies pictures by game code, with a common template for codes that it doesn't know.
 */
#include "app/main_screen/sibling_apps.h"

#include <algorithm>

#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "engine/motion/tween.h"
#include "net/session/session_requests.h"
#include "platform/device/java_call.h"
#include "platform/photos/image_cache.h"

namespace {

// kPitch is the width of one link and kMost the number of links that fit in the strip. A link
// under the pointer rises by kRaised and grows to kSwollen within kMotion seconds.
constexpr float kPitch = 125, kMost = 3, kMotion = 0.3f, kRaised = 10, kSwollen = 1.03f;
constexpr Vec2 kStrip{-kPitch, -6}, kRow{700, 124};

// The pictures of an app.
struct Look {
    const char *code, *button, *label;
};
constexpr Look kLooks[] = {{"36", "APP_36", "APP_TEXT_Susun"},
                           {"37", "APP_37", "APP_TEXT_Domino"},
                           {"39", "APP_39", "APP_TEXT_Rodave99"},
                           {"41", "APP_41", "APP_TEXT_Zivized"}};
constexpr Look kTemplate{"", "APP_OTHER", "APP_TEXT_OTHER"};

// Returns a reference to a constant that lives as long as the program. SetInfo relies on this: it
// compares the address with that of kTemplate and passes the reference on to a callback.
const Look& LookOf(const std::string& code) {
    const auto known = std::ranges::find_if(kLooks, [&](const Look& look) { return look.code == code; });
    return known == std::end(kLooks) ? kTemplate : *known;
}

void OpenApp(const st00_OTHERGAMES01& app) {
    // Choosing the game that is already running does nothing.
    if (app.szGAMECODE != cGlobalInfos::GetGameCode())
        JavaCallTest::OpenOtherAppFromGameCode(app.szGAMECODE, app.szEXECODE, app.szMARKETURL);
}

}  // namespace

void ItemMainOtherGameSingle::Build() {
    m_btnBg = IconAt(
        {0, 12}, kTemplate.button, [this] { OnItemClick(); }, {}, "Main");
    auto* touch = m_btnBg->object->Get<Collider>();
    touch->onOver = [this] { OnItemOver(); };
    touch->onOut = [this] { OnItemLeave(); };
    m_sprLabel = Image({0, -42}, "", {}, "Main");
    m_sprLabelOver = Image({0, -42}, "", {}, "Main");
    // The highlighted label lies exactly over the plain one and starts invisible. Lift fades it in
    // and out.
    m_sprLabelOver->SetAlpha(0);
}

void ItemMainOtherGameSingle::SetInfo(const st00_OTHERGAMES01& info) {
    _Info = info;
    const Look& look = LookOf(info.szGAMECODE);
    m_btnBg->SetSprites(look.button, look.button, look.button, look.button);
    // Values other than "O" and "C" leave the button as it was. ItemOtherGame::SetItem differs:
    // there, everything except "C" is usable.
    if (info.szSERVICE == "O") m_btnBg->SetUsable(true);
    if (info.szSERVICE == "C") m_btnBg->SetUsable(false);
    InEveryLanguage([this, &look] {
        // Only the template's label goes through InLanguage. Code "37" uses APP_TEXT_Domino and
        // APP_TEXT_Domino_OVER in every language.
        const std::string label = &look == &kTemplate ? InLanguage(look.label) : look.label;
        m_sprLabel->SetSprite(label);
        m_sprLabel->MakePixelPerfect();
        m_sprLabelOver->SetSprite(label + "_OVER");
        m_sprLabelOver->MakePixelPerfect();
    });
}

void ItemMainOtherGameSingle::OnItemClick() {
    OnItemClickAni();
    OpenApp(_Info);
}

void ItemMainOtherGameSingle::Move(float y, float scale) {
    // Keeps x, which the grid decides, and moves the link only up or down.
    Tween::Move(object, {object->LocalPosition().x, y}, kMotion);
    Tween::Scale(object, {scale, scale, 1}, kMotion);
}

void ItemMainOtherGameSingle::Lift(bool up) {
    Move(up ? kRaised : 0, up ? kSwollen : 1);
    Tween::Fade(m_sprLabelOver.get(), up ? 1 : 0, kMotion);
}

// Returns the link to its resting place and size but leaves the highlighted label alone, which
// fades when the pointer leaves.
void ItemMainOtherGameSingle::OnItemClickAni() { Move(0, 1); }

void cOtherGameLink::Build() {
    // Has room for kMost links. The player can scroll to the others.
    ScrollView* list = ListAt(kStrip, {kMost * kPitch, 132}, true);
    m_grid = Object::Make("grid", list->Content(), {kPitch / 2, 6})->Add<Grid>();
    m_grid->cell = {kPitch, 0};
}

void cOtherGameLink::OnCreate() {
    g_Instance = this;
    On<R_00_DATA_OTHERGAMES01>(&cOtherGameLink::Hear);
}

// May be called again with a new list, so the old links go first. That loop ends only if Destroy
// takes a child out of Children() at once. With a delayed removal it would run forever.
void cOtherGameLink::SetOtherGames(const List<st00_OTHERGAMES01>& list) {
    while (!m_grid->object->Children().empty()) m_grid->object->Children().back()->Destroy();
    // Keeps the whole list, including the running game, for which no link is made.
    _listOtherGameInfo = list;
    for (const auto& app : list)
        if (app.szGAMECODE != cGlobalInfos::GetGameCode())
            Object::Make("link", m_grid->object)->Add<ItemMainOtherGameSingle>()->SetInfo(app);
    // Aligns a short row of links to the right.
    const auto count = static_cast<float>(m_grid->object->Children().size());
    // One link leaves two places free, so the strip moves 125 * 2 = 250 to the right. With three
    // or more links the maximum keeps the shift at 0.
    const float aside = kPitch * std::max(kMost - count, 0.f);
    // Starts from kStrip and not from the current position, so that shifts from earlier lists
    // don't add up.
    m_grid->object->Above<ScrollView>()->object->SetLocalPosition(kStrip + Vec2{aside, 0});
    m_grid->Reposition();
}

void ItemOtherGame::Build() {
    Image({}, "PLATE_ROW", kRow - Vec2{0, 12});
    m_texIcon = Photo({-290, 0}, {88, 88}, "Textures/APP_ICON");
    m_lbGameExplanation = Paragraph({-230, -18}, {336, 60}, {}, Style::Left({22, Style::kInk}));
    m_btnItem = IconAt(
        {226, 0}, "BTN_OTHERGAME_ENG", [this] { OnItemClick(); }, {}, "Main");
}

// Meant to be called once per row: the name and the substitute icon are created here, so a second
// call would put new ones on top of the old.
void ItemOtherGame::SetItem(const st00_OTHERGAMES01& info) {
    SetInfo(info);
    Text({-230, 32}, 336, info.szGAMENAME, Style::Left(Style::kCaption));
    // An app without an icon address shows its button picture in the icon's place.
    if (info.szICONIMGURL.empty()) Image({-290, 0}, LookOf(info.szGAMECODE).button, {}, "Main");
    m_lbGameExplanation->SetText(info.szINTRODUCTION);
    const auto look = [](const char* name) { return cGlobalFunctions::SetImageLanguage(name); };
    const auto over = look("BTN_OTHERGAME_OVER");
    m_btnItem->SetSprites(look("BTN_OTHERGAME"), over, over, look("BTN_OTHERGAME_OFF"));
    m_btnItem->SetUsable(info.szSERVICE != "C");
    // Without an image cache the row keeps the general icon from Build.
    if (auto* images = PalunImageCache::Instance(); images && !info.szICONIMGURL.empty())
        images->LoadTexture(info.szICONIMGURL, m_texIcon.get());
}

Routine ItemOtherGame::IconLoad() {
    const PhotoRequest picture(_info.szICONIMGURL);
    co_await picture.Finished();
    // The texture is kept in a member because it must outlive this routine while the picture shows
    // it. If loading fails, the picture stays as it was.
    icon_ = PhotoTexture(picture);
    if (icon_) m_texIcon->SetTexture(icon_.get());
}

void ItemOtherGame::OnItemClick() { OpenApp(_info); }

void PANEL_OtherGames::Build() {
    Window({780, 600}, LTEXTUIIDX::T_OTHER_GAMES);
    m_btnClose = CloseButton();
    m_scrollPanel = ListAt({0, -36}, {720, 496});
    m_grid = Object::Make("grid", m_scrollPanel->Content(), {0, -kRow.y / 2})->Add<Grid>();
    m_grid->cell = kRow;
    m_grid->columns = 1;
}

void PANEL_OtherGames::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_OTHERGAMES01>(&PANEL_OtherGames::Hear);
}

void PANEL_OtherGames::Show(bool bShow, const List<st00_OTHERGAMES01>& list) {
    // Must be stored before the window opens, since EnableWindow makes its rows from this list.
    _listInfo = list;
    bShow ? Open() : OnClose();
}

void PANEL_OtherGames::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    if (!bIsEnable) return;
    // Rows are made anew each time the window is enabled. Disabling returns earlier and leaves
    // them in place.
    for (const auto& child : m_childList) child->Destroy();
    m_childList.clear();
    // Shows the window first, because a hidden list can't measure its rows.
    object->SetActive(true);
    for (const auto& app : _listInfo) {
        auto* entry = Object::Make("item", m_grid->object)->Add<ItemOtherGame>();
        entry->SetItem(app);
        m_childList.push_back(entry->object);
    }
    // The rows are laid out before the scroll position is reset, so that the reset works with
    // their final places.
    m_grid->Reposition();
    m_scrollPanel->ResetPosition();
}

void OtherGameActivateChecker::OnStart() { object->SetActive(cGlobalInfos::IsPlatformMobile()); }

// Only sends the request. The window opens when PANEL_OtherGames receives R_00_SHOW_OTHERGAMES01.
void OtherGameActivateChecker::OnOtherButtonClick() { SessionRequests::_req_OtherGames(); }
