/*
 * Shows the chat of a game and sends what the player writes. AddChatMessage colours the lines by
 * their sender, and passes those that are not the system's to the app's chat log as well. Typed
 * text leaves through OnInputSubmit, whether it comes from the input field or from the button.
 */
#include "games/mini/sides/chat.h"

#include "app/social/chat/latest_line.h"
#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "net/session/session_sending.h"

namespace {

constexpr int kHeight = 346, kLog = 204;
constexpr Color kGrey = Color::Hex(0xEEEEEE), kGold = Color::Hex(0xFFC000), kRed = Color::Hex(0xFF1515);
constexpr Style::Type kLine = Style::BottomLeft({19, Style::kIvory});

}  // namespace

void MiniChat::Build() {
    BuildPlate(kHeight, "CHAT");
    auto* area = Group({0, 18})->Add<Collider>();
    area->SetDepth(NextDepth());
    area->SetSize(kWidth - 24, kLog);
    m_textlistChatWindowListMessage = area->object->Add<TextList>();
    {
        const auto in = In(area->object);
        m_textlistChatWindowListMessage->SetLabel(Text({18 - kWidth / 2, -kLog / 2}, kWidth - 36, {}, kLine), kLog);
    }
    m_inputMessage = InputAt({-28, -126}, 240, LTEXTUIIDX::M_WRITE_HERE);
    m_inputMessage->limit = kMostTyped;
    m_inputMessage->onSubmit = [this] { OnInputSubmit(); };
    IconAt({122, -126}, "ICON_CHAT", CALL(SendMsg), {56, 59});
}

void ChatPanel_TaiXiu::Build() { BuildPlate(kHeight, "CHAT"); }

void MiniChat::EnableWindow(bool bIsEnable) {
    SidePanel::EnableWindow(bIsEnable);
    if (bIsEnable) Clear();
}

void MiniChat::AddChatMessage(CHATTYPE type, std::string strNick, std::string strMessage) {
    using enum CHATTYPE;
    if (type != NORMAL && type != SYSTEM && type != ADMIN) return;
    // Colour marks could make a player's line look like the system's.
    if (type == NORMAL) strNick = WithoutMarks(strNick), strMessage = WithoutMarks(strMessage);
    // The name is compared after a player's marks are gone, and the colours are added after that,
    // because they would otherwise be removed along with the marks.
    const Color speaker = type == SYSTEM ? kRed : strNick == Nick ? kGold : kGrey;
    cGlobalFunctions::AddTextOption(strNick, speaker, type != ADMIN, type == ADMIN);
    // An admin's message keeps its own marks and gets no colour here.
    if (type != ADMIN) cGlobalFunctions::AddTextOption(strMessage, type == SYSTEM ? kRed : Color{}, false, false);
    const std::string line = strNick + "  " + strMessage;
    m_textlistChatWindowListMessage->Add(line);
    if (type != SYSTEM) cGlobalInfos::ChatLogAdd(line);
}

// On a phone, tapping the button with nothing written opens the keyboard.
void MiniChat::SendMsg() {
    const bool writes = m_inputMessage->Value().empty() && cGlobalInfos::IsPlatformMobile();
    // On other platforms an empty field goes on to OnInputSubmit, which then sends nothing.
    writes ? m_inputMessage->SetFocus(true) : OnInputSubmit();
}

void MiniChat::OnInputSubmit() {
    const std::string text = m_inputMessage->Value();
    // Text of nothing but spaces is not sent, yet the field is emptied either way.
    if (text.find_first_not_of(' ') != text.npos) SessionRequests::req_SendMiniChatChat(kind_.code, text);
    m_inputMessage->SetValue("");
}
