/*
 * Sends what the player types or picks to the server, and shows the lines that are handed to
 * AddChatMessage. Sending adds nothing to the log by itself. An accepted line goes into the log
 * window and, unless it is a jackpot line, into the strip at the bottom as well. Text and
 * emoticons are blocked separately: text by a flag that a server message sets, emoticons by
 * switching off their colliders until the player's own emoticon has ended.
 */
#include "app/social/chat/chat_manager.h"

#include "app/social/chat/chat_balloon.h"
#include "app/social/chat/latest_line.h"
#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "core/text/phrases.h"
#include "core/text/tables/app.h"
#include "engine/motion/tween.h"
#include "net/session/session_requests.h"

namespace {

constexpr Vec2 kStripAt{-20, -300}, kStrip{500, 76}, kChatAt{0, -52}, kChat{796, 400}, kLog{690, 284};
constexpr Vec2 kEmoticonsAt{154, -52}, kEmoticons{330, 400};
constexpr int kLatestWidth = 420;
constexpr float kEmoticonStep = 80;
constexpr Color kGrey = Color::Hex(0xEEEEEE), kGold = Color::Hex(0xFFC000), kRed = Color::Hex(0xFF1515);
constexpr Style::Type kLine = Style::BottomLeft({22, Style::kIvory}), kLatest = Style::Left({20, Style::kIvory});

// An empty text or one of spaces alone is no message; any other character, even a tab, makes it
// one.
bool isThereMsg(const std::string& text) { return text.find_first_not_of(' ') != text.npos; }

}  // namespace

void cChatManager::Build() {
    object->Add<Panel>()->SetDepth(1);
    const auto foot = In(Held({0, -1}));
    BuildStrip();
    BuildChatWindow();
    BuildEmoticonWindow();
}

void cChatManager::BuildStrip() {
    IconAt({281, kStripAt.y}, "ICON_EMOTICON", CALL(OnEmoticonWindow));
    Sprite* strip = Image(kStripAt, "PLATE_DARK", kStrip);
    strip->object->name = "OnChatWindow";
    auto* touch = strip->object->Add<Collider>();
    // The strip is a plain picture, so it needs a collider of its own, at the picture's depth and
    // size, to be clickable.
    touch->SetDepth(strip->Depth());
    touch->SetSize(strip->Width(), strip->Height());
    touch->onClick = [this] { OnChatWindow(); };
    const auto in = In(strip->object);
    Image({-218, 0}, "GLYPH_CHAT", {36, 36});
    lb_chat1 = Text({-186, 15}, kLatestWidth, {}, kLatest);
    lb_chat2 = Text({-186, -15}, kLatestWidth, {}, kLatest);
    for (Label* line : {lb_chat1.get(), lb_chat2.get()}) line->SetFlow(Label::Flow::kFree);
}

// Returns the window hidden and with nothing but its plate and cross. The caller adds the content
// to the returned panel's object, and passes the call that hides the window again.
Panel* cChatManager::WindowAt(Vec2 at, Vec2 size, Call onClose) {
    Panel* window = Layer(at, 0, 2);
    const auto in = In(window->object);
    Sprite* plate = Image({}, "SCROLL_POPUP", size);
    plate->SetTint(kLogGround);
    // Covers the whole plate, so that a touch beside the buttons still lands on this window.
    auto* area = plate->object->Add<Collider>();
    area->SetDepth(plate->Depth());
    area->SetSize(plate->Width(), plate->Height());
    IconAt({size.x / 2 - 40, size.y / 2 - 40}, "BTN_CLOSE", std::move(onClose), {54, 57});
    window->object->SetActive(false);
    return window;
}

void cChatManager::BuildChatWindow() {
    m_panelChatWindow = WindowAt(kChatAt, kChat, CALL(EnableChatWindow, false));
    const auto in = In(m_panelChatWindow->object);
    // The log reaches from -374 to 316 across the window, which ends at 398. That leaves the right
    // side free for the cross, whose left edge is at 331.
    auto* area = Group({-29, 41})->Add<Collider>();
    area->SetDepth(NextDepth());
    area->SetSize(static_cast<int>(kLog.x), static_cast<int>(kLog.y));
    m_textlistChatWindowListMessage = area->object->Add<TextList>();
    {
        const auto log = In(area->object);
        // The label is anchored at its lower left, so it starts at that corner of the area, (-345,
        // -142) from its centre.
        m_textlistChatWindowListMessage->SetLabel(Text(kLog * -0.5f, static_cast<int>(kLog.x), {}, kLine),
                                                  static_cast<int>(kLog.y));
    }
    m_inputMessage = InputAt({-81, -148}, 586, LTEXTUIIDX::M_WRITE_HERE);
    m_inputMessage->limit = kMostTyped;
    m_inputMessage->onSubmit = [this] { OnInputSubmit(); };
    ButtonAt({299, -148}, LTEXTUIIDX::T_SEND, CALL(OnInputSubmit), {150, 76});
}

void cChatManager::BuildEmoticonWindow() {
    m_panelEmoticonWindow = WindowAt(kEmoticonsAt, kEmoticons, CALL(EnableEmoticonWindow, false));
    const auto in = In(m_panelEmoticonWindow->object);
    for (int i = 0; i < 12; ++i) {
        // Three to a row, from the upper left: i = 4 is column 1 of row 1, at (0, 18), and the
        // last, i = 11, is at (80, -142).
        const Vec2 at{kEmoticonStep * static_cast<float>(i % 3 - 1), 98 - kEmoticonStep * static_cast<float>(i / 3)};
        const std::string face = "EMOTICON_" + std::to_string(i + 1) + "_1";
        // The numbers of emoticons begin at 1, unlike the loop.
        Button* button = IconAt(at, face, CALL(OnEmoticon, i + 1), {80, 80}, "Emoticons");
        m_arrEmoticonButton.push_back(button->object->Get<Sprite>());
    }
}

void cChatManager::OnCreate() {
    _g_Instance = this;
    On<R_00_REF_LOBBYCHATLOCK>(&cChatManager::SetChatBlock);
    On<OwnEmoticonEnded>(&cChatManager::Unblock);
}

// Both texts are taken by value because the colour marks are written into them. The name must be
// compared with the player's own before its marks are removed, or an own name that contains marks
// would no longer match.
void cChatManager::AddChatMessage(CHATTYPE type, std::string strNick, std::string strMessage) {
    using enum CHATTYPE;
    // A jackpot line goes only into the log window: it skips the strip and the stored chat log.
    if (type == JACKPOT) return m_textlistChatWindowListMessage->Add("[FFFFFF]" + strMessage);
    if (type != NORMAL && type != SYSTEM && type != ADMIN) return;
    const auto& me = cGlobalInfos::GetLobbyMyInfo();
    // Red is for the system, gold for the player's own lines and grey for the others. While the
    // player's data is missing, no line counts as their own.
    const Color speaker = type == SYSTEM ? kRed : me && me->szNICK == strNick ? kGold : kGrey;
    if (type == NORMAL) strNick = WithoutMarks(strNick);
    cGlobalFunctions::AddTextOption(strNick, speaker, type != ADMIN, type == ADMIN);
    if (type != ADMIN) cGlobalFunctions::AddTextOption(strMessage, type == SYSTEM ? kRed : Color{}, false, false);
    const std::string line = strNick + "  " + strMessage;
    m_textlistChatWindowListMessage->Add(line);
    AddListMsg(line);
    if (type != SYSTEM) cGlobalInfos::ChatLogAdd(line);
}

void cChatManager::AddListMsg(const std::string& line) {
    // The lower line moves up before the new one replaces it; in the other order both would show
    // the new line.
    lb_chat1->SetText(lb_chat2->Text());
    SetLatestLine(*lb_chat2, line, kLatestWidth);
}

void cChatManager::EnableChatWindow(bool bEnable) {
    m_panelChatWindow->object->SetActive(bEnable);
    // On a phone, focusing a text field usually brings up the on-screen keyboard, so there the
    // player has to tap the field.
    if (!cGlobalInfos::IsPlatformMobile()) m_inputMessage->SetFocus(bEnable);
}

void cChatManager::EnableEmoticonWindow(bool bEnable) {
    m_panelEmoticonWindow->object->SetActive(bEnable);
    if (!bEnable) return;
    for (int i = 0; i < static_cast<int>(m_arrEmoticonButton.size()); ++i) {
        Sprite* emoticon = m_arrEmoticonButton[i].get();
        emoticon->SetAlpha(0);
        // The delay grows with column plus row, so the emoticons appear diagonally: the first at
        // once, the last (column 2, row 3) after 0.5 s. They must be transparent beforehand, or
        // they would be visible until their turn.
        Tween::Fade(emoticon, 1, 0.1f).Delay(0.1f * static_cast<float>(i % 3 + i / 3));
    }
}

void cChatManager::ShowEmoticon() {
    SetEmoticonBlock(true);
    EnableEmoticonWindow(false);
}

void cChatManager::SetEmoticonBlock(bool bBlock) {
    // Only the touch areas are switched, so the window can still be opened while the emoticons are
    // blocked.
    for (const auto& emoticon : m_arrEmoticonButton) emoticon->object->Get<Collider>()->SetEnabled(!bBlock);
}

// Only asks the server. Closing the window and blocking the emoticons is left to ShowEmoticon.
void cChatManager::OnEmoticon(int nIdx) { SessionRequests::req_ChatEmoticon(nIdx); }

void cChatManager::OnInputSubmit() {
    // While the chat is locked the typed text stays in the field. Otherwise the field is emptied,
    // even if it held only spaces and nothing was sent.
    if (_bChatBlock) return;
    if (isThereMsg(m_inputMessage->Value())) SessionRequests::req_ChatMessage(m_inputMessage->Value());
    m_inputMessage->SetValue("");
}
