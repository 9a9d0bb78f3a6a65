#pragma once
#include "app/popup/popup_base.h"

// Returns the keyboard for names, codes and messages. On an Apple phone it is the one for e-mail addresses, because the
// usual one would correct what is typed.
InputField::Kind PlainKeyboard();

// A window with one input, and a button that works only if something is typed.
class InputPopup : public PopupBase {
public:
    void EnableWindow(bool bIsEnable) override;

protected:
    // `guide` is shown above the input.
    InputField* Ask(Words title, Words hint, Words ok, Call onOk, Words guide = {});
    const std::string& Typed() const { return input_->Value(); }
    Label* Guide() const { return guide_.get(); }

private:
    Ref<InputField> input_;
    Ref<Label> guide_;
    Ref<Button> ok_;
};
