#pragma once
#include "app/popup/popup_base.h"
#include "protocol/room/buttons.h"
#include "protocol/room/holdem.h"

// Asks how the server should play for the player: the buy-in, the amount of money left at which to stand up, and
// how boldly to play. The choices are stored.
class AutoPanel_03 : public Popup<AutoPanel_03> {
public:
    enum Group { kBuyIn, kKeep, kStyle, kGroups };

    // Returns the request that turns auto play on or off, with the stored choices.
    static S_38_REQ_AUTOSET Wish(bool on);

    void AutoPanelOpen();
    void AutoPanelClose(bool bAutoStart);
    bool IsOpen() const { return object->ActiveSelf(); }
    // Puts the server's amount on one of the choices, or its text on the start button.
    void BtnSet(BTN_IDX_03 idx, const std::string& msg, int64_t money);

    void Build() override;
    void OnClose() override { AutoPanelClose(false); }

private:
    static constexpr int kMost = 4;
    void BuildGroup(Group group, float y, std::vector<Words> captions);
    void ChooseTab(int group, int choice);
    void Show(int group);
    void AutoStartBtn() { AutoPanelClose(true); }

    std::array<std::vector<Ref<Button>>, kGroups> radios_;
    FIELD(Label, styleSubLabel);
    Ref<Label> startLabel;
};
