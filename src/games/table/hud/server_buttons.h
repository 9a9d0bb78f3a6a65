#pragma once
#include "engine/widgets/button.h"
#include "protocol/room/buttons.h"

// Shows a button as a server wants it. Any other state changes nothing, and there may be no button.
void UIBtnEnable(const Ref<Button>& button, int state);

// The buttons of a panel by the numbers that the server gives them. What has no button here concerns the one that was
// named last, or none.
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
