#include "app/social/chat/chat_balloon.h"

#include <algorithm>

#include "core/text/phrases.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr int kTextWidth = 244;
constexpr float kTail = 20, kPadding = 40, kShown = 4, kFrame = 0.12f, kFade = 0.5f;
constexpr float kScreenEdge = 630, kUnitsInWorld = 360;

}  // namespace

int GetEmoticonSpriteCount(int nIdx) { return nIdx == 1 ? 4 : nIdx == 3 ? 12 : nIdx >= 9 && nIdx <= 12 ? 8 : 6; }

void ItemChatBalloon::Build() {
    object->Add<Panel>()->SetSortingOrder(1);
    m_sprEmoticon = Image({}, "", {96, 96}, "Emoticons");
    m_objMessageBox = Group({});
    const auto in = In(m_objMessageBox.get());
    m_sprBalloon = Image({}, "BALLOON");
    Image({0, from_ + (kTail / 2 + 1) * way_}, "BALLOON_TAIL")->object->SetLocalScale({1, way_, 1});
    m_lbMessage = Text({}, kTextWidth, {}, {22});
    m_lbMessage->SetFlow(Label::Flow::kWrap);
    Init();
}

void ItemChatBalloon::Init() {
    message_.Stop();
    emoticon_.Stop();
    m_objMessageBox->SetActive(false);
    m_sprEmoticon->SetEnabled(false);
}

void ItemChatBalloon::ShowMessage(const std::string& strMessage) {
    message_.Stop();
    message_ = Start(StartShowMessage(strMessage));
}

void ItemChatBalloon::ShowEmoticon(bool bIsMine, int nIdx) {
    emoticon_.Stop();
    emoticon_ = Start(StartShowEmoticon(bIsMine, nIdx));
}

void ItemChatBalloon::Say(const std::string& strMessage) {
    constexpr int kLayers = 40;
    static int latest = 0;
    m_lbMessage->SetText(Shortened(strMessage, _nMessageLength));
    SetBalloonSize();
    object->Get<Panel>()->SetDepth(depth_ + ++latest % kLayers);
    m_objMessageBox->SetActive(true);
}

Routine ItemChatBalloon::StartShowMessage(std::string strMessage) {
    Say(strMessage);
    co_await Seconds(kShown);
    m_objMessageBox->SetActive(false);
}

// Wherever he stands, the whole of it is on the screen.
void ItemChatBalloon::SetBalloonSize() {
    const Vec2 text = m_lbMessage->PrintedSize();
    const float width = text.x + kPadding, height = text.y + kPadding;
    const float middle = object->Position().x * kUnitsInWorld, room = kScreenEdge - width / 2;
    const Vec2 at{std::clamp(middle, -room, room) - middle, from_ + (kTail + height / 2) * way_};
    m_sprBalloon->SetSize(static_cast<int>(width), static_cast<int>(height));
    m_sprBalloon->object->SetLocalPosition(at);
    m_lbMessage->object->SetLocalPosition(at + Vec2{0, 2});
}

Routine ItemChatBalloon::StartShowEmoticon(bool bIsMine, int nIdx) {
    const std::string name = "EMOTICON_" + std::to_string(nIdx) + "_";
    m_sprEmoticon->SetSprite(name + "1");
    m_sprEmoticon->SetAlpha(1);
    m_sprEmoticon->SetEnabled(true);
    co_await RuvoCoroutines::AniSprite(m_sprEmoticon, name, kFrame, 1, GetEmoticonSpriteCount(nIdx), 2);
    co_await RuvoCoroutines::AlphaChange(m_sprEmoticon, false, kFade);
    m_sprEmoticon->SetEnabled(false);
    if (bIsMine) Announce(OwnEmoticonEnded{});
}
