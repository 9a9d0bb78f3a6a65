/*
 * Draws one player of the lobby with picture, nick and balloon, and fades that player in and out.
 * ChangeUser empties the place, fills it with the new player and starts the fade and the nodding.
 * DeleteInfo only marks the player as leaving and starts the fade out; Init at the end of that
 * fade clears _info and so frees the place. elapseTime_ counts the quiet seconds, which tell
 * whether the place may go to somebody else.
 */
#include "app/lobby/crowd/crowd_item.h"

#include "engine/base/random.h"
#include "net/session/session_requests.h"
#include "ui/photo.h"

namespace {

constexpr float kStandsStill = 5;
constexpr Vec2 kPhoto{60, 60};
constexpr float kBeside = 34;  // from the middle of the picture to the balloon's tail
constexpr int kSpeech = 106;   // widest text that fits beside the antes
constexpr Style::Type kNick{18, Style::kIvory};

}  // namespace

void cLobbyCrowdItem::Build() {
    m_widget_ = object->Add<Widget>();
    m_objMain = Group({});
    {
        const auto in = In(m_objMain.get());
        m_texPhoto = Photo({}, kPhoto);
        Sprite* frame = Image({}, "FG_MESSAGE_1", kPhoto + Vec2{10, 10}, "Panels");
        frame->object->name = "OnItemClick";
        auto* touch = frame->object->Add<Collider>();
        touch->SetDepth(frame->Depth());
        touch->SetSize(96, 106);
        touch->onClick = [this] {
            if (_info) SessionRequests::req_UserInfo(_info->szNICK);
        };
        m_lbNick = Text({0, -45}, 104, {}, kNick);
    }
    // The balloon is not part of m_objMain, so that it stands still while the picture nods.
    const float side = object->Position().x < 0 ? 1 : -1;
    // A place left of the centre gets its balloon at x = 34, one on the right at -34, so that it
    // opens towards the middle.
    m_Balloon = Group({kBeside * side, 0}, "balloon")->Add<ItemChatBalloon>(0, 40, 0, kSpeech);
    m_Balloon->m_lbMessage->SetFontSize(17);
    object->SetActive(false);
}

void cLobbyCrowdItem::Init() {
    _info.reset();
    // A fade out that went on would call Init later and remove a player who has just taken the
    // place.
    fade_.Stop();
    bItemOn_ = leaving_ = false;
    elapseTime_ = 0;
    m_tweenPosition_.Kill();
    m_objMain->SetLocalPosition({});
    m_Balloon->Init();
    object->SetActive(false);
}

void cLobbyCrowdItem::ChangeUser(const st00_LOBBYUSER01& user) {
    Init();
    _info = user;
    EnableAnimation(true);
    ShowPhoto(m_texPhoto.get(), user.stPHOTO.szPHOTO, user.nSEX);
    m_lbNick->SetText(user.szNICK);
    SetAnimation();
}

void cLobbyCrowdItem::DeleteInfo() {
    leaving_ = true;
    EnableAnimation(false);
}

void cLobbyCrowdItem::EnableAnimation(bool bEnable) {
    m_widget_->SetAlpha(bEnable ? 0 : 1);
    object->SetActive(true);
    fade_.Stop();
    fade_ = Start(EnableAnimationStart(bEnable));
}

Routine cLobbyCrowdItem::EnableAnimationStart(bool bEnable) {
    // The alpha is done after five steps, or 0.5 seconds; the other five only wait. Step 3 gives
    // 0.6 when fading in and 0.4 when fading out.
    for (int step = 1; step <= 10; ++step) {
        co_await Seconds(0.1);
        const float share = std::min(0.2f * static_cast<float>(step), 1.f);
        m_widget_->SetAlpha(bEnable ? share : 1 - share);
    }
    if (!bEnable) co_return Init();
    elapseTime_ = 0;
    bItemOn_ = true;
}

// Starts the nodding after a random delay, so that the players don't all nod together.
void cLobbyCrowdItem::SetAnimation() {
    const float delay = static_cast<float>(Random(300)) / 100;
    m_tweenPosition_ = Tween::Move(m_objMain.get(), {0, -10}, 1.5f).Delay(delay).With(Ease::kInOut).Repeat(-1, true);
}

void cLobbyCrowdItem::ShowMessage(const std::string& strMessage) {
    m_Balloon->ShowMessage(strMessage);
    elapseTime_ = 0;
}

void cLobbyCrowdItem::ShowEmoticon(int nIdx) {
    m_Balloon->ShowEmoticon(false, nIdx);
    elapseTime_ = 0;
}

// Stays false during the fade in, because the time only runs once bItemOn_ is set.
bool cLobbyCrowdItem::IsReadyChangeItem() const { return elapseTime_ >= kStandsStill; }

void cLobbyCrowdItem::OnFrame() {
    if (bItemOn_) elapseTime_ += Clock::Step();
}
