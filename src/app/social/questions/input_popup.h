#pragma once
#include "app/popup/popup_base.h"

// For what is no prose: the keyboard of an Apple phone would correct names and codes.
InputField::Kind PlainKeyboard();

// A window with one line to fill in, and a button that works once something stands there.
class InputPopup : public PopupBase {
public:
    void EnableWindow(bool bIsEnable) override;

protected:
    // `guide` stands above the line.
    InputField* Ask(Words title, Words hint, Words ok, Call onOk, Words guide = {});
    const std::string& Typed() const { return input_->Value(); }
    Label* Guide() const { return guide_.get(); }

private:
    Ref<InputField> input_;
    Ref<Label> guide_;
    Ref<Button> ok_;
};
