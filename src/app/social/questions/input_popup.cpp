#include "app/social/questions/input_popup.h"

InputField* InputPopup::Ask(Words title, Words hint, Words ok, Call onOk, Words guide) {
    MessageWindow(std::move(title));
    CloseButton();
    guide_ = Paragraph({0, 92}, {660, 70}, std::move(guide), Style::kMessage);
    input_ = InputAt({0, 8}, 640, std::move(hint));
    ok_ = MiddleButton(std::move(ok), std::move(onOk));
    input_->onChange = [this] { ok_->SetUsable(!Typed().empty()); };
    return input_.get();
}

void InputPopup::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    input_->SetValue("");
    ok_->SetUsable(false);
}
