#pragma once
#include "core/text/tables/holdem.h"
#include "games/table/hud/fresh_buttons.h"
#include "protocol/room/buttons.h"
#include "ui/view.h"

// The buttons at the foot of the table: the player's turn, with raises by the size of the pot, and what he books while
// others think. The server says which there are; a press sends only which one it was.
class BetManager : public View {
public:
    static inline Ref<BetManager> instance;

    void BtnSet(BTN_IDX_RODAVE99 idx, int state, int64_t money);
    void SetActiveRaisePopUp(bool open);
    bool IsRaiseActive() const { return raise_->ActiveSelf(); }
    // Which action waits for his turn. Any other number: none.
    void SetBookingBookOnoff(int idx, bool on);
    // Betting is over. Whoever holds bones still sees what he could do.
    void EndBetting(bool holdsBones);
    // Amounts of a length that fits no button are written smaller.
    static void SetBetBtnText(Label* amount, int64_t callMoney);
    void Hide();

    // Those of the own turn.
    std::vector<Ref<Object>> Boxes() const;
    // The player can do that now.
    bool Offers(BTN_IDX_RODAVE99 idx) const;

protected:
    void Build() override;

private:
    struct BetButton {
        BTN_IDX_RODAVE99 idx;
        Ref<Button> box;
        Ref<Label> label, gold;
        Ref<Sprite> mark;  // it is booked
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
