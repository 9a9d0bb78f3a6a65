/*
 * Applies the server's button states to the buttons registered under its numbers.
 */
#include "games/table/hud/server_buttons.h"

void UIBtnEnable(const Ref<Button>& button, int state) {
    using enum BTN_STATE;
    const auto wanted = static_cast<BTN_STATE>(state);
    if (!button || wanted < BTN_NO_USE || wanted > BTN_HIDE) return;
    // BTN_NO_USE hides the button just as BTN_HIDE does.
    button->object->SetActive(wanted == BTN_ENABLE || wanted == BTN_DISABLE);
    button->SetUsable(wanted != BTN_DISABLE);
}

void ServerButtons::BtnSet(int idx, int state) {
    const auto found = buttons_.find(idx);
    // Remembered for later unknown numbers; until a first match it is null, which UIBtnEnable
    // ignores.
    if (found != buttons_.end()) last_ = found->second;
    if (found == buttons_.end() && onlyNamed_) return;
    UIBtnEnable(last_, state);
}
