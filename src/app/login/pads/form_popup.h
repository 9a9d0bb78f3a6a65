#pragma once
#include "app/popup/popup_base.h"
#include "core/text/tables/app.h"

// Moves the focus from the one of these that has it to the next.
void FocusNext(const std::vector<InputField*>& fields);
// Whether the enter key was pressed just now and nothing lies over this button.
bool EnterPresses(const Button& button);

// A window with a form: rows of a caption and an input, and a button that works once every input holds enough, and none
// too much.
class FormPopup : public PopupBase {
public:
    void EnableWindow(bool bIsEnable) override;
    void OnFrame() override;

protected:
    // The captions stand to the left of the inputs, or explain them on the right.
    enum class Captions { kLeft, kRight };
    void Form(Vec2 size, LTEXTUIIDX title, Captions captions = Captions::kLeft);
    Label* Caption(int row, LTEXTUIIDX text);
    // The button needs at least so many characters.
    InputField* Input(int row, size_t least = 1, InputField::Kind kind = InputField::Kind::kText, Words hint = {});
    // What is longer stays as it was typed, and the button grey.
    void SetMost(const InputField* input, size_t most);
    // Below the inputs; the second one always works.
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
    float side_ = 1;  // of the inputs
    std::vector<Entry> inputs_;
    Ref<Button> ok_;
};
