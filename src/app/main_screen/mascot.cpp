/*
 * Runs the hostess of the main screen: her figure, her face, her speech balloon and the taps on
 * her. A server message with a text goes through HearSpeech to Speak, which fills the balloon and
 * starts a routine that flips the face and ends in StopSpeak. Winking and speaking share one face
 * sprite, so Speak stops the wink, and SetWink does nothing while _bSpeaking is set. A tap is
 * reported to the server even when the time budget refuses its animation.
 */
#include "app/main_screen/mascot.h"

#include <algorithm>

#include "core/sound/sound_manager.h"
#include "net/session/session_sending.h"

namespace {
constexpr Vec2 kSize{240, 360}, kBalloon{0, 250}, kWords{264, 104};
constexpr double kBeat = 0.5;
}  // namespace

Figure* SkeletonAnimationHandler::Skeleton() {
    if (!skeleton_) skeleton_ = object->Get<Figure>();
    return skeleton_.get();
}

void SkeletonAnimationHandler::OnFrame() {
    if (useCoolTime) m_timer = std::min(m_timer + Clock::Step(), maxTime);
}

// The tap is charged before the check. With 0.4 seconds left the timer falls to -0.6, the tap is
// refused and the block starts. OnFrame goes on refilling meanwhile, so after a block of 3 seconds
// about 2.4 are available. The budget starts at 0, so a tap in the first second is refused too.
bool SkeletonAnimationHandler::UseTime() {
    if (!useCoolTime) return true;
    if (m_block) return false;
    m_timer -= 1;
    if (m_timer >= 0) return true;
    m_block = true;
    Later(maxTime, CALL(Unblock));
    return false;
}

void SkeletonAnimationHandler::Click() {
    if (!UseTime()) return;
    Skeleton()->ClearTrack(1);
    // Track 1 leaves the loop that SetIdle put on track 0 alone. The idle pose is queued behind
    // the click, which plays once.
    Skeleton()->SetAnimation(1, "click", false);
    Skeleton()->AddAnimation(1, "idle", true);
}

void cDoruManager::Build() {
    Figure* body = FigureAt({}, kSize, "MASCOT");
    body_ = body->object->Add<SkeletonAnimationHandler>();
    body_->useCoolTime = true;
    auto* touch = body->object->Add<Collider>();
    touch->SetDepth(body->Depth());
    touch->SetSize(static_cast<int>(kSize.x) - 60, static_cast<int>(kSize.y));
    touch->onClick = [this] { OnMaskClick(); };
    body->object->name = "OnMaskClick";
    m_sprFace = Image({}, "FACE_1", kSize, "Figures");

    m_objMessage = Group(kBalloon);
    const auto in = In(m_objMessage.get());
    Image({0, -60}, "BALLOON_TAIL");
    balloon_ = Image({}, "BALLOON", kWords);
    m_lbMessage = Paragraph({}, {236, 195}, {}, {22, Style::kInk});
}

void cDoruManager::OnCreate() {
    g_Instance = this;
    On<R_00_REF_DORUSTATE01>(&cDoruManager::HearState);
    On<R_00_SHOW_DORUSPEAKING01>(&cDoruManager::HearSpeech);
}

void cDoruManager::OnStart() {
    body_->SetIdle();
    // Has to come before SetWink, because it hides the face, and StartWink counts on a hidden
    // face.
    StopSpeak();
    SetWink(2);
}

void cDoruManager::HearSpeech(const R_00_SHOW_DORUSPEAKING01& speech) {
    Speak(SPEAKTYPE{speech.nSPEAKTYPE}, speech.nSOUNDIDX, speech.szTEXT);
}

void cDoruManager::Speak(SPEAKTYPE type, int voice, const std::string& strMessage) {
    if (type == SPEAKTYPE::SOUND) cSoundManager::g_Instance->PlaySound(voice);
    if (type != SPEAKTYPE::TEXT) return;
    StopSpeak();
    wink_.Stop();
    m_lbMessage->SetText(strMessage);
    // Needs the new text in the label, since the height comes from its printed size.
    SizeBalloon();
    SetFaceSprite(2);
    speech_ = Start(StartSpeak());
}

// Lets the balloon grow upwards, so that it doesn't cover the hostess.
void cDoruManager::SizeBalloon() {
    // A text 104 high needs 124 with its margin, 20 more than the smallest balloon. Moving both
    // parts up by half of that, 10, keeps the lower edge in place. A text up to 84 high leaves the
    // balloon at 104, unmoved.
    const float height = std::max(m_lbMessage->PrintedSize().y + 20, kWords.y);
    balloon_->SetHeight(static_cast<int>(height));
    for (Object* part : {balloon_->object, m_lbMessage->object}) part->SetLocalPosition({0, (height - kWords.y) / 2});
}

void cDoruManager::SetWink(float fStartTime) {
    if (_bSpeaking) return;
    SetFaceSprite(1);
    wink_.Stop();
    wink_ = Start(StartWink(fStartTime));
}

// The face is toggled, not set, so it must be hidden at the start. With a start time of 2 it
// appears after 2 seconds and disappears at 2.5. The last step makes sure that it ends up hidden.
Routine cDoruManager::StartWink(float fStartTime) {
    co_await Seconds(fStartTime);
    ToggleFace();
    co_await Seconds(kBeat);
    ToggleFace();
    co_await Seconds(kBeat);
    m_sprFace->object->SetActive(false);
}

Routine cDoruManager::StartSpeak() {
    _bSpeaking = true;
    m_objMessage->SetActive(true);
    // Ten beats of half a second keep the balloon open for about 5 seconds, however long the text
    // is.
    for (int i = 0; i < 10; ++i) {
        ToggleFace();
        co_await Seconds(kBeat);
    }
    StopSpeak();
}

void cDoruManager::StopSpeak() {
    speech_.Stop();
    m_sprFace->object->SetActive(false);
    m_lbMessage->SetText("");
    m_objMessage->SetActive(false);
    _bSpeaking = false;
}

void cDoruManager::OnMaskClick() {
    body_->Click();
    Tell(S_00_REQ_DORUSTATECHANGE01{});
}
