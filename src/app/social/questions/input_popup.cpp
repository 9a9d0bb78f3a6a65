/*
 * Builds the single input with its button, and resets both whenever the window is shown or hidden.
 */
#include "app/social/questions/input_popup.h"

#include "core/state/global_infos.h"

InputField::Kind PlainKeyboard() {
    return cGlobalInfos::IsPlatformIOS() ? InputField::Kind::kEmail : InputField::Kind::kText;
}

InputField* InputPopup::Ask(Words title, Words hint, Words ok, Call onOk, Words guide) {
    MessageWindow(std::move(title));
    CloseButton();
    guide_ = Paragraph({0, 92}, {660, 70}, std::move(guide), Style::kMessage);
    input_ = InputAt({0, 8}, 640, std::move(hint), PlainKeyboard());
    ok_ = MiddleButton(std::move(ok), std::move(onOk));
    input_->onChange = [this] { ok_->SetUsable(!Typed().empty()); };
    return input_.get();
}

// Needs Ask to have run, because that creates the input and the button. Hiding also clears the
// text, so read Typed before closing.
void InputPopup::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    input_->SetValue("");
    ok_->SetUsable(false);
}
