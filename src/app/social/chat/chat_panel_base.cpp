/*
 * Runs a chat window with three pages, for emoticons, stored phrases and the log, of which Turn
 * shows one at a time. What the player sends leaves through SendEmoticon or SendLine, and lines to
 * be shown come in through AddLine. The phrases live both in their input fields and in the
 * settings: OnStart must fill the fields first, and later page changes, sending a phrase and
 * closing the window write changes back. EnableExtWindow is the way to open the window, as it also
 * sets the layout and the first page.
 */
#include "app/social/chat/chat_panel_base.h"

#include "app/social/chat/latest_line.h"
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "core/text/language.h"
#include "core/text/phrases.h"
#include "core/text/tables/app.h"
#include "core/text/tables/card_table.h"
#include "core/text/tables/holdem.h"
#include "engine/motion/tween.h"

namespace {

constexpr Vec2 kAt{20, 56}, kSize{680, 500}, kBody{620, 272};
constexpr float kTabs = 198, kMiddle = 6, kBottom = -196;
constexpr const char* kTabSigns[]{"ICON_EMOTICON", "ICON_MESSAGE", "ICON_LOG"};

// The settings with the first phrase in each language.
constexpr int kMacroKeys[]{CONFIGIDX::MACROCHAT_ENG_01, CONFIGIDX::MACROCHAT_01};
// The phrases of a language have consecutive settings, so macro 2 is read two places after that
// language's first one.
std::string StoredMacro(int macro) { return Config::getString(ByLanguage(kMacroKeys) + macro); }

}  // namespace

void PanelChatBase::Build() {
    window_ = Layer(kAt, depth_);
    const auto in = In(window_->object);
    plate_ = Image({}, "PLATE", kSize);
    // Neither the size of this collider nor the place of the cross is set here; ShowRest does both
    // whenever the window is switched.
    plate_->object->Add<Collider>()->SetDepth(plate_->Depth());
    cross_ = IconAt({}, "BTN_CLOSE", CALL(OnExit));
    BuildEmoticons();
    BuildMacros();
    BuildLog();
    // Holds the tabs, the input and its button, so that ShowRest can hide them together.
    rest_ = Group({});
    const auto inRest = In(rest_.get());
    BuildTabs();
    mInput = InputAt({-86, kBottom}, 450, LTEXTUIIDX::M_WRITE_HERE);
    mInput->limit = kMostTyped;
    mInput->onSubmit = [this] { OnEnter(); };
    ButtonAt({238, kBottom}, LTEXTHOLDEMIDX::T_SEND, CALL(OnEnter), {160, 76});
    window_->object->SetActive(false);
}

void PanelChatBase::BuildTabs() {
    // The order must match that of Page and kTabSigns, because one index picks the call, the tab
    // and its icon.
    const Call turn[]{CALL(EmoticonBtnClick), CALL(OnTextMacroClick), CALL(OnChatClick)};
    for (int page = 0; page < kPages; ++page) {
        const Vec2 at{-260 + 120.f * static_cast<float>(page), kTabs};
        Button* tab = IconAt(at, "TABMENU_OFF_CHAT", turn[page], {112, 68}, "Panels");
        tabs_[page] = tab->object->Get<Sprite>();
        const auto in = In(tab->object);
        tabIcons_[page] = Image({}, std::string(kTabSigns[page]) + "_CHAT", {}, "Panels");
    }
}

void PanelChatBase::BuildEmoticons() {
    pages_[kEmoticons] = Group({0, kMiddle});
    const auto in = In(pages_[kEmoticons].get());
    for (const int tab : {1, 2}) {
        const Vec2 at{-260, 100 - 84.f * static_cast<float>(tab - 1)};
        m_EmoTap[tab - 1] =
            IconAt(at, "EMOTICON_" + std::to_string(tab) + "_TAP", CALL(EmoTapBtnClick, tab), {}, "EmoticonPads");
    }
    for (int pad = 0; pad < kPads; ++pad) {
        // Four to a row: pad 5 is column 1 of row 1, at (-14, -2).
        const Vec2 at{-130 + 116.f * static_cast<float>(pad % 4), 96 - 98.f * static_cast<float>(pad / 4)};
        // The same face is only a placeholder for every pad; ShowEmoticons sets the real ones
        // before the page is seen.
        emoBtn3x4[pad] =
            IconAt(at, "EMOTICON_1_1", CALL(OnClickEmoticon, pad), {92, 92}, "Emoticons")->object->Get<Sprite>();
    }
}

void PanelChatBase::BuildMacros() {
    pages_[kMacros] = Group({0, kMiddle});
    const auto in = In(pages_[kMacros].get());
    ScrollView* list = ListAt({}, kBody);
    const auto rows = In(list->Content());
    for (int macro = 0; macro < kMacroCount; ++macro) {
        // Rows go down from the top of the list's content: the first is at -40, the third at -200.
        const float y = -40 - 80.f * static_cast<float>(macro);
        auto* input = InputAt({-62, y}, 476, GAMELTEXTUIIDX::T_MACROCHAT06);
        input->limit = kMostTyped;
        // The number is captured by value, because the loop variable is gone by the time the
        // player submits.
        input->onSubmit = [this, macro] { OnMacreEnter(macro); };
        m_objMacroChatInput[macro] = input;
        ButtonAt({238, y}, LTEXTHOLDEMIDX::T_SEND, CALL(OnMacreEnter, macro), {116, 72}, Style::kIvoryButton);
    }
}

void PanelChatBase::BuildLog() {
    pages_[kLog] = Group({0, kMiddle});
    const auto in = In(pages_[kLog].get());
    Image({}, "SCROLL_POPUP", kBody)->SetTint(kLogGround);
    auto* area = Group({})->Add<Collider>();
    area->SetDepth(NextDepth());
    area->SetSize(static_cast<int>(kBody.x), static_cast<int>(kBody.y));
    m_TlistMain = area->object->Add<TextList>();
    const auto log = In(area->object);
    // Leaves a margin of 20 at the sides and 12 above and below: the text area is 580 by 248 and
    // starts at (-290, -124).
    const Vec2 text = kBody - Vec2{40, 24};
    const Style::Type line = Style::BottomLeft({22, Style::kIvory});
    m_TlistMain->SetLabel(Text(text * -0.5f, static_cast<int>(text.x), {}, line), static_cast<int>(text.y));
}

// Each visit to a table begins with an empty log.
void PanelChatBase::OnStart() {
    cGlobalInfos::ChatLogClear();
    MacroChatSetting();
}

// A closed window may not have read the phrases yet, and would then store empty ones.
void PanelChatBase::OnDestroy() {
    if (IsOpen()) MacroChatIndexConfig();
}

// Restores the full layout in any case, since EmoticonWinTogle may have left the small one.
// Closing stores the phrases; opening empties the input and begins with the emoticons.
void PanelChatBase::EnableExtWindow(bool on) {
    window_->object->SetActive(on);
    ShowRest(true);
    if (!cGlobalInfos::IsPlatformMobile()) mInput->SetFocus(on);
    if (!on) return MacroChatIndexConfig();
    mInput->SetValue("");
    EmoticonBtnClick();
}

// Opens the window in full first and then reduces it to the emoticons. The focus is taken back
// because the input field is about to be hidden.
void PanelChatBase::EmoticonWinTogle() {
    EnableExtWindow(!IsOpen());
    if (!IsOpen()) return;
    mInput->SetFocus(false);
    ShowRest(false);
}

// Shows or hides the tabs and the input. The emoticons alone need less room.
void PanelChatBase::ShowRest(bool on) {
    // The full window is 500 high. With the emoticons alone it is 332 and centred at 6, where the
    // pages are.
    const Vec2 size{kSize.x, on ? kSize.y : kBody.y + 60}, middle{0, on ? 0 : kMiddle};
    rest_->SetActive(on);
    plate_->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
    // The touch area has to follow the plate, otherwise the small window would go on catching
    // touches around it.
    plate_->object->Get<Collider>()->SetSize(plate_->Width(), plate_->Height());
    plate_->object->SetLocalPosition(middle);
    // Keeps the cross 42 units inside the upper right corner: at (298, 208) in the full window and
    // (298, 130) in the small one.
    cross_->object->SetLocalPosition(middle + size * 0.5f - Vec2{42, 42});
}

void PanelChatBase::Turn(Page page) {
    // Stores edited phrases on each change of page, so leaving the phrase page is enough to keep
    // them.
    MacroChatIndexConfig();
    for (int i = 0; i < kPages; ++i) {
        const bool on = i == page;
        pages_[i]->SetActive(on);
        const char* look = on ? "TABMENU_ON_CHAT" : "TABMENU_OFF_CHAT";
        // All four looks are the same, so the tab's picture depends only on which page is open.
        tabs_[i]->object->Get<Button>()->SetSprites(look, look, look, look);
        tabIcons_[i]->SetSprite(std::string(kTabSigns[i]) + (on ? "_ON_CHAT" : "_CHAT"));
    }
}

void PanelChatBase::EmoticonBtnClick() {
    Turn(kEmoticons);
    ShowEmoticons();
}

void PanelChatBase::EmoTapBtnClick(int tab) {
    // The exchange stores the new tab and yields the old one, so a tap on the tab that is already
    // open doesn't start the fade again.
    if (std::exchange(emoticonTap, tab) != tab) ShowEmoticons();
}

// Lets the emoticons fade in, beginning in the upper left corner.
void PanelChatBase::ShowEmoticons() {
    for (const int tab : {1, 2}) {
        const std::string name = "EMOTICON_" + std::to_string(tab) + "_TAP" + (tab == emoticonTap ? "_OVER" : "");
        m_EmoTap[tab - 1]->SetSprites(name, name, name, name);
    }
    for (int pad = 0; pad < kPads; ++pad) {
        Sprite* emoticon = emoBtn3x4[pad].get();
        const std::string face = "EMOTICON_" + std::to_string(IdOf(pad)) + "_1";
        emoticon->object->Get<Button>()->SetSprites(face, face, face, face);
        // The seat is looked up only when the emoticons are shown; sitting down or standing up
        // while they are visible takes effect the next time.
        emoticon->object->Get<Button>()->SetUsable(HasSeat());
        emoticon->SetAlpha(0);
        // The delay grows with column plus row: pad 5, in column 1 of row 1, starts after 0.1 s.
        Tween::Fade(emoticon, 1, 0.1f).Delay(0.05f * static_cast<float>(pad % 4 + pad / 4));
    }
}

void PanelChatBase::OnClickEmoticon(int pad) {
    // The window stays open if the emoticon was not sent.
    if (SendEmoticon(IdOf(pad))) OnExit();
}

void PanelChatBase::OnEnter() {
    if (isThereMsg(mInput->Value())) {
        SendLine(mInput->Value());
        OnChatClick();
    }
    // The field is emptied even if it held only spaces and nothing was sent.
    mInput->SetValue("");
}

void PanelChatBase::OnMacreEnter(int macro) {
    // Stored before the check for an empty text, so that a phrase the player has cleared is kept
    // as cleared, too.
    MacroChatIndexConfig();
    const std::string text = m_objMacroChatInput[macro]->Value();
    if (!isThereMsg(text)) return;
    SendLine(text);
    OnChatClick();
}

void PanelChatBase::MacroChatSetting() {
    for (int macro = 0; macro < kMacroCount; ++macro) m_objMacroChatInput[macro]->SetValue(StoredMacro(macro));
}

void PanelChatBase::MacroChatIndexConfig() {
    for (int macro = 0; macro < kMacroCount; ++macro) {
        const std::string text = m_objMacroChatInput[macro]->Value();
        // Compares with the setting of the current language and skips unchanged phrases, which
        // avoids needless writes.
        if (text == StoredMacro(macro)) continue;
        // A changed phrase is written for both languages, so it is still there after the player
        // switches the language.
        for (const int first : kMacroKeys) Config::setString(first + macro, text);
    }
}

Color PanelChatBase::SetListMsgColor(bool system, bool isMy) {
    return system ? Color::Hex(0xFF1515) : isMy ? Color::Hex(0xFFC000) : Color::Hex(0xEEEEEE);
}

// Changes the caller's strings: afterwards they contain the colour marks. Marks typed by a player
// must be removed before the own ones are added, or the own ones would be removed with them. In a
// player's line only the name gets the speaker's colour, in a system line the message does as
// well.
void PanelChatBase::AddLine(std::string& name, std::string& msg, bool system, bool isMy) {
    const Color color = SetListMsgColor(system, isMy);
    if (!system)  // so that no player can imitate the table's own lines
        for (std::string* text : {&name, &msg}) *text = WithoutMarks(*text);
    cGlobalFunctions::AddTextOption(name, color, true, false);
    cGlobalFunctions::AddTextOption(msg, system ? color : Color{}, false, false);
    const std::string line = name + "  " + msg;
    m_TlistMain->Add(line);
    // System lines are stored here, too, and the stored log lasts until OnStart clears it.
    cGlobalInfos::ChatLogAdd(line);
}
