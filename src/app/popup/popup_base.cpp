/*
 * Builds the frame that windows share, and moves a window between hidden and open. Open hands the
 * window to cPopupManager, which calls EnableWindow(true), activates the object and plays the
 * opening clip. The clip's end leads to AfterAnimation, which shows the wall. OnClose goes back
 * through the manager to EnableWindow(false), while OpenApart shows the window without the
 * manager.
 */
#include "app/popup/popup_base.h"

#include <algorithm>

#include "engine/motion/clip_player.h"
#include "engine/motion/tween.h"

namespace {

constexpr int kHidden = -100;
constexpr float kDark = 0.6f;
constexpr Vec2 kAnswer{280, 80};
constexpr float kAnswerY = -140;
constexpr float kHighest = 314;  // top edge of the highest windows; the general ticker fits above

}  // namespace

void PopupBase::Backdrop() {
    {
        const auto beside = In(object->Parent());
        object->SetParent(Held({}, "window"), false);  // scales the window to the screen
    }
    m_panelMain = object->Add<Panel>();
    // Keeps touches from what lies below, even before the wall is shown.
    auto* area = object->Add<Collider>();
    area->SetDepth(-1);
    area->SetSize(4000, 4000);
    object->Add<ClipPlayer>()->Bind("AfterAnimation", CALL(AfterAnimation, 0));
    m_sprBack = Wall(kDark);
}

void PopupBase::Window(Vec2 size, Words title) {
    size_ = size;
    // Centres the window unless its top edge would pass kHighest: a height of 420 stays at 0, but
    // 700 moves down to 314 - 350 = -36.
    object->SetLocalPosition({0, std::min(kHighest - size.y / 2, 0.f)});
    Backdrop();
    m_lbTitle = Plate(size, std::move(title));
    untitled_ = Image({0, (size.y - kTitleHeight) / 2}, "TITLE_SUITS");
    ShowTitle();
}

void PopupBase::ShowTitle() { untitled_->SetEnabled(m_lbTitle->Text().empty()); }

void PopupBase::SetTitle(const Words& title) {
    m_lbTitle->SetText(title.text);
    ShowTitle();
}

// Needs the size that Window stores, so Window has to run first.
Button* PopupBase::CloseButton() { return CrossAt(size_, CALL(OnClose)); }

Label* PopupBase::Message(Words words) { return Paragraph({0, 22}, {660, 220}, std::move(words), Style::kMessage); }

// With a width of 280 and 154 from the middle, the left button spans -294 to -14 and the right one
// 14 to 294, which leaves a gap of 28.
Button* PopupBase::LeftButton(Words caption, Call onClick) {
    return ButtonAt({-kAnswerX, kAnswerY}, std::move(caption), std::move(onClick), kAnswer);
}

// Spans -140 to 140 and so overlaps both side buttons; don't show it together with them.
Button* PopupBase::MiddleButton(Words caption, Call onClick) {
    return ButtonAt({0, kAnswerY}, std::move(caption), std::move(onClick), kAnswer);
}

Button* PopupBase::RightButton(Words caption, Call onClick) {
    return ButtonAt({kAnswerX, kAnswerY}, std::move(caption), std::move(onClick), kAnswer, Style::kIvoryButton);
}

void PopupBase::EnableWindow(bool bIsEnable) {
    // Showing is left to AddPopup or OpenApart. The call with true is there for overrides.
    if (bIsEnable) return;
    m_panelMain->SetDepth(kHidden);
    object->SetActive(false);
}

void PopupBase::AfterAnimation(int nValue) {
    if (nValue != 0 || m_sprBack->Enabled()) return;
    m_sprBack->SetEnabled(true);
    cPopupManager::gInstance->SetWallScreen(false);
    // With several windows open, the screen is normally dark already.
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
    // An open window keeps its depth and doesn't replay the clip.
    if (object->ActiveSelf()) return;
    m_panelMain->SetDepth(depth);
    m_panelMain->SetSortingOrder(10);
    object->SetActive(true);
    object->Get<ClipPlayer>()->Play("EnablePopup");
}
