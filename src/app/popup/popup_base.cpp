#include "app/popup/popup_base.h"

#include "engine/motion/clip_player.h"
#include "engine/motion/tween.h"

namespace {

constexpr int kHidden = -100;
constexpr float kDark = 0.6f;
constexpr float kTitleHeight = 72, kShadow = 48;
constexpr Vec2 kAnswer{280, 80};
constexpr float kAnswerY = -140;

}  // namespace

void PopupBase::Backdrop() {
    m_panelMain = object->Add<Panel>();
    // Keeps touches from what lies below also while the wall is not there yet.
    auto* area = object->Add<Collider>();
    area->SetDepth(-1);
    area->SetSize(4000, 4000);
    object->Add<ClipPlayer>()->Bind("AfterAnimation", CALL(AfterAnimation, 0));
    m_sprBack = Wall(kDark);
}

void PopupBase::Window(Vec2 size, Words title) {
    size_ = size;
    Backdrop();
    Image({}, "SHADOW", size + Vec2{2 * kShadow, 2 * kShadow});
    Image({}, "PLATE", size);
    const Vec2 top{0, (size.y - kTitleHeight) / 2};
    titleBand_ = Image(top, "PLATE_TITLE", {size.x, kTitleHeight});
    m_lbTitle = Text(top, static_cast<int>(size.x) - 200, std::move(title), Style::kTitle);
    ShowTitleBand();
}

// A message stands in the middle of what is left above the buttons.
void PopupBase::ShowTitleBand() {
    const bool titled = !m_lbTitle->Text().empty();
    titleBand_->SetEnabled(titled);
    if (message_) message_->object->SetLocalPosition({0, titled ? 22.f : 52.f});
}

void PopupBase::SetTitle(const Words& title) {
    m_lbTitle->SetText(title.text);
    ShowTitleBand();
}

Button* PopupBase::CloseButton() {
    const Vec2 corner{size_.x / 2 - 42, (size_.y - kTitleHeight) / 2};
    return IconAt(corner, "BTN_CLOSE", CALL(OnClose), {54, 57});
}

Label* PopupBase::Message(Words words) {
    message_ = Paragraph({}, {660, 220}, std::move(words), Style::kMessage);
    ShowTitleBand();
    return message_.get();
}

Button* PopupBase::LeftButton(Words caption, Call onClick) {
    return ButtonAt({-kAnswerX, kAnswerY}, std::move(caption), std::move(onClick), kAnswer);
}

Button* PopupBase::MiddleButton(Words caption, Call onClick) {
    return ButtonAt({0, kAnswerY}, std::move(caption), std::move(onClick), kAnswer);
}

Button* PopupBase::RightButton(Words caption, Call onClick) {
    return ButtonAt({kAnswerX, kAnswerY}, std::move(caption), std::move(onClick), kAnswer, Style::kIvoryButton);
}

void PopupBase::EnableWindow(bool bIsEnable) {
    if (bIsEnable) return;
    m_panelMain->SetDepth(kHidden);
    object->SetActive(false);
}

void PopupBase::AfterAnimation(int nValue) {
    if (nValue != 0 || m_sprBack->Enabled()) return;
    m_sprBack->SetEnabled(true);
    cPopupManager::gInstance->SetWallScreen(false);
    // The first wall comes softly; any other takes the place of the one before it.
    if (cPopupManager::gInstance->Count() > 1) return;
    m_sprBack->SetAlpha(0);
    Tween::Fade(m_sprBack.get(), kDark, 0.12f);
}

void PopupBase::OnClose() { cPopupManager::gInstance->DeletePopup(object); }

void PopupBase::Open(bool bIsNullClose, bool bDeleteHigh, int setDepth) {
    cPopupManager::gInstance->AddPopup(object, GetEnableWindowFunc(), m_sprBack.get(), bIsNullClose, bDeleteHigh,
                                       setDepth);
}

void PopupBase::OpenApart(int depth) {
    if (object->ActiveSelf()) return;
    m_panelMain->SetDepth(depth);
    m_panelMain->SetSortingOrder(10);
    object->SetActive(true);
    object->Get<ClipPlayer>()->Play("EnablePopup");
}
