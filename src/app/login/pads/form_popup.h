#pragma once
#include "app/popup/popup_base.h"
#include "core/text/tables/app.h"

// Moves the focus from the field that has it to the next one, or with the shift key to the one before.
void FocusNext(const std::vector<InputField*>& fields);
// Whether the enter key was just pressed while a tap could reach this button.
bool EnterPresses(const Button& button);

// A window with a form: inputs and captions in rows, and an OK button.
class FormPopup : public PopupBase {
public:
    void EnableWindow(bool bIsEnable) override;
    void OnFrame() override;

protected:
    // Captions on the left name the inputs; those on the right explain them.
    enum class Captions { kLeft, kRight };
    void Form(Vec2 size, LTEXTUIIDX title, Captions captions = Captions::kLeft);
    Label* Caption(int row, LTEXTUIIDX text);
    // Adds an input. The OK button works only if this input holds at least `least` characters.
    InputField* Input(int row, size_t least = 1, InputField::Kind kind = InputField::Kind::kText, Words hint = {});
    // The OK button works only if this input holds at most `most` characters.
    void SetMost(const InputField* input, size_t most);
    // Both add a button below the inputs.
    Button* OkButton(float x, Words text, Call onClick);
    Button* OtherButton(float x, Words text, Call onClick);
    void EmptyInputs();

private:
    struct Entry {
        Ref<InputField> input;
        size_t least, most;
        bool Complete() const;
    };
    Vec2 InputPlace(int row) const;
    Button* LowerButton(float x, Words text, Call onClick, Style::Press press);
    void OnChangeInput();

    Vec2 size_;
    float side_ = 1;  // where the inputs are: 1 right, -1 left
    std::vector<Entry> inputs_;
    Ref<Button> ok_;
};
