#pragma once
#include "engine/input/collider.h"
#include "engine/input/input.h"
#include "engine/widgets/label.h"

// A field for one line of text. Its label shows the hint while the field is empty.
class InputField : public Touchable {
public:
    enum class Kind { kText, kPassword, kEmail, kNumber };
    std::function<void()> onChange, onSubmit;  // onChange is also called when other code changes the value
    Kind kind = Kind::kText;
    int limit = 0;  // highest number of characters; 0 for no limit

    void SetLabel(Label* label, std::string hint);
    void SetHint(std::string hint);
    const std::string& Value() const { return value_; }
    void SetValue(std::string value);
    void SetFocus(bool on);
    bool HasFocus() const { return Focused() == this; }
    static InputField* Focused();
    void SelectAll();
    // Returns the selected text, but never that of a password.
    std::string Selected() const;

    // Text and keys arrive here while the field has the focus.
    void Type(std::string_view text);
    void Press(Key key);

    void OnTouch(Touch touch) override;
    void OnHide() override { SetFocus(false); }
    void OnEnabled(bool on) override;
    void OnFrame() override;

private:
    struct Part {
        size_t from, to;
    };
    Part Selection() const { return {std::min(caret_, other_), std::max(caret_, other_)}; }
    void Change(std::string value, size_t caret);
    void GoTo(size_t place, bool selecting);
    size_t PlaceAtPointer() const;
    void ShowCaret();
    void Show();
    std::string Shown(size_t from, size_t to) const;
    float WidthOf(size_t from, size_t to) const;
    float TextLeft() const;

    std::string value_, hint_;
    size_t caret_ = 0, first_ = 0;  // in bytes: the caret, and the first visible character
    size_t other_ = 0;              // the end of the selection that is not the caret
    size_t pressed_ = 0;            // place in the text where the finger went down
    bool selecting_ = false;
    bool telling_ = false;
    double shownAt_ = 0;
    Ref<Label> label_;
    Ref<Widget> caretMark_, selectionMark_;
    Color color_;
};
