#pragma once
#include "core/text/tables/holdem.h"
#include "games/table/hud/fresh_buttons.h"
#include "protocol/room/buttons.h"
#include "ui/view.h"

// The buttons for the player's turn, and those that book an action before it.
class BetManager : public View {
public:
    static inline Ref<BetManager> instance;

    void BtnSet(BTN_IDX_RODAVE99 idx, int state, int64_t money);
    void SetActiveRaisePopUp(bool open);
    bool IsRaiseActive() const { return raise_->ActiveSelf(); }
    // Marks the booked action, and removes all other marks. None is marked if `on` is false.
    void SetBookingBookOnoff(int idx, bool on);
    // Hides the buttons. If the player still holds bones, fold, check and raise are shown, but disabled.
    void EndBetting(bool holdsBones);
    // Shows the label only if the amount is above 0, and in a smaller font if the amount is long.
    static void SetBetBtnText(Label* amount, int64_t callMoney);
    void Hide();

    // Returns the buttons for the player's own turn.
    std::vector<Ref<Object>> Boxes() const;
    // Whether this action has a usable button now. Raises don't count.
    bool Offers(BTN_IDX_RODAVE99 idx) const;

protected:
    void Build() override;

private:
    struct BetButton {
        BTN_IDX_RODAVE99 idx;
        Ref<Button> box;
        Ref<Label> label, gold;
        Ref<Sprite> mark;  // shown while the action is booked
    };
    void Add(BTN_IDX_RODAVE99 idx, Vec2 at, const char* sprite, LTEXTHOLDEMIDX words);
    Button* Box(Vec2 at, const char* sprite, Call onClick);
    Label* Letters(Vec2 at, Words words, const Style::Type& type);
    BetButton* Find(BTN_IDX_RODAVE99 idx);
    void Click(BTN_IDX_RODAVE99 idx);

    std::vector<BetButton> buttons_;
    FIELD(Object, raise_);
    std::array<Ref<Button>, 3> raises_;
    std::array<Ref<Label>, 3> raiseWords_, lbRaisePot;
    FreshButtons fresh_{*this};
};
