#pragma once
#include "engine/widgets/button.h"
#include "protocol/room/buttons.h"

// Shows, hides or disables a button as the server wants. An unknown state changes nothing, and `button` may be null.
void UIBtnEnable(const Ref<Button>& button, int state);

// Sets the buttons of a panel by the server's numbers. An unknown number means the button that was set last, or with
// `onlyNamed` none.
class ServerButtons {
public:
    explicit ServerButtons(bool onlyNamed = false) : onlyNamed_(onlyNamed) {}

    template <class Index>
    void Name(std::initializer_list<Index> indexes, Button* button) {
        for (const Index index : indexes) buttons_[static_cast<int>(index)] = button;
    }
    void BtnSet(int idx, int state);

private:
    const bool onlyNamed_;
    std::map<int, Ref<Button>> buttons_;
    Ref<Button> last_;
};
