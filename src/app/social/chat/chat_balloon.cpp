#include "app/social/chat/chat_balloon.h"

#include <algorithm>
#include <cmath>

#include "core/text/phrases.h"
#include "engine/device/window.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr float kTail = 20, kLeast = 48, kShown = 4, kFrame = 0.12f, kFade = 0.5f;
constexpr float kMoney = 1.42f;  // factor for `from` that puts a balloon below the player's money
constexpr Vec2 kPadding{40, 22}, kNarrow{22, 14};
constexpr float kEdge = 10;  // wanted distance from the side of the screen, for a balloon above or below a picture

// Returns the direction from the picture to the balloon: up or down, or towards the middle of the screen if `from` is
// 0.
Vec2 WayOf(const Object& picture, float from) {
    if (from != 0) return {0, from < 0 ? -1.f : 1.f};
    return {picture.Position().x < 0 ? 1.f : -1.f, 0};
}

}  // namespace

int GetEmoticonSpriteCount(int nIdx) { return nIdx == 1 ? 4 : nIdx == 3 ? 12 : nIdx >= 9 && nIdx <= 12 ? 8 : 6; }

void ItemChatBalloon::Build() {
    constexpr Vec2 kFace{96, 96};
    object->Add<Panel>()->SetSortingOrder(1);
    m_sprEmoticon = Image({WayOf(*object, from_).x * kFace.x / 2, 0}, "", kFace, "Emoticons");
    m_objMessageBox = Group({});
    const auto in = In(m_objMessageBox.get());
    m_sprBalloon = Image({}, "BALLOON");
    tail_ = Image({}, "BALLOON_TAIL")->object;
    m_lbMessage = Text({}, width_, {}, {22});
    m_lbMessage->SetFlow(Label::Flow::kWrap);
    Init();
}

void ItemChatBalloon::StopMessage() {
    message_.Stop();
    m_objMessageBox->SetActive(false);
}

void ItemChatBalloon::Init() {
    StopMessage();
    emoticon_.Stop();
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

// A balloon above or below a picture keeps to the side of the screen, so that it covers less of the middle.
void ItemChatBalloon::SetBalloonSize() {
    const Vec2 text = m_lbMessage->PrintedSize(), padding = from_ == 0 ? kNarrow : kPadding;
    const float width = std::max(text.x + padding.x, kLeast), height = std::max(text.y + padding.y, kLeast);
    const float half = 1 / object->ToWorld().d;  // half the height of the screen, in this object's units
    const Vec2 middle = Vec2(object->Position()) * half;
    const float room = half * Window::Size().x / Window::Size().y - kEdge - width / 2,
                lean = std::max(width / 2 - 2 * kTail, 0.f);
    const bool fits = middle.y + from_ + kTail + height < half;
    const float from = from_ > 0 && !fits ? -kMoney * from_ : from_;
    const Vec2 way = WayOf(*object, from);
    const Vec2 at = way.x != 0 ? Vec2{way.x * (kTail - 4 + width / 2), 0}
                               : Vec2{std::clamp(std::copysign(room, middle.x) - middle.x, -lean, lean),
                                      from + (kTail + height / 2) * way.y};
    tail_->SetLocalPosition(way * (std::abs(from) + kTail / 2 + (way.x != 0 ? 0 : 4)));
    tail_->SetAngleZ(way.x != 0 ? -90 * way.x : way.y < 0 ? 180 : 0);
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
