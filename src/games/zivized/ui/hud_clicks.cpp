/*
 * Turns the buttons of the hand into routines for the input queue. Each click handler here passes
 * its routine and a name through Ask, which drops the press while a card is being dragged. The
 * hint, sort, return and quick routines all begin by lowering the raised cards, and then wait on
 * the handle of the movement they started, if there is one.
 */
#include "games/table/room/input_queue.h"
#include "games/zivized/ui/hud.h"

// Handles the buttons for the hint, the quick picks, sorting and lowering the cards, and auto play.

namespace {

CardManager_01& Manager() { return *CardManager_01::Instance; }

}  // namespace

void UIManager_01::EndTurn() {
    CardHud::EndTurn();
    SetMyturnBtn(false);
}

void UIManager_01::Ask(Routine routine, std::string id) {
    if (!Manager().CardStateCheck(CARD_STATE_01::DRAG))
        InputQueue::Instance()->Enqueue(std::move(routine), std::move(id));
}

void UIManager_01::HintBtnClick() {
    if (btnHint->Usable()) Ask(Hint(), "Hint");
}

Routine UIManager_01::Hint() {
    // An empty handle means that there is nothing to wait for. The hint is chosen only after the
    // lowering has ended.
    if (const Running lowering = Manager().HandCardReturn()) co_await lowering;
    const Running raising = Manager().SetAutoSelect();
    EnableBtn();
    if (raising) co_await raising;
}

void UIManager_01::SortBtnClick() { Ask(Sort(), "Sort"); }

Routine UIManager_01::Sort() {
    // Unlike Hint, this doesn't wait for the lowering, so the sorting starts at once.
    Manager().HandCardReturn();
    const Running sorting = Manager().SortHand(SORT_STATE_01::SORT_SWAP, Manager().hands[0].lHand, true);
    EnableBtn();
    if (sorting) co_await sorting;
}

void UIManager_01::ReturnBtnClick() { Ask(Return(), "Return"); }

Routine UIManager_01::Return() {
    if (const Running lowering = Manager().HandCardReturn()) co_await lowering;
}

void UIManager_01::OnSortOrReturn() { btnReturn->object->Active() ? ReturnBtnClick() : SortBtnClick(); }

void UIManager_01::QuickBtnClick(int num) {
    if (!Table()._bAuto && !Table().bReggingCard) Ask(Quick(num), "Quick");
}

// Raises a combination from the rules' list `num`. Repeated presses go through the whole list.
Routine UIManager_01::Quick(size_t num) {
    Manager().HandCardReturn();
    CHECK_ZIVIZED_01& check = Manager()._check_zivized;
    const auto& list = check.jokboList[num];
    // With three combinations the presses take entries 0, 1 and 2; the fourth finds the count at 3
    // and starts again at 0. The reset clears the counts of the other lists too. An empty list
    // raises nothing.
    if (quickCnt[num] >= list.size()) quickCnt = {};
    check.m_vtResultCard.clear();
    if (quickCnt[num] < list.size()) check.m_vtResultCard = list[quickCnt[num]].cards;
    ++quickCnt[num];
    Running raising;
    // Only the handle of the card raised last is kept and waited for.
    for (const CardFace& face : CardList(check.m_vtResultCard))
        if (Card_01* card = Manager().hands[0].Find(face)) raising = card->CardUp();
    if (raising) co_await raising;
}

void UIManager_01::AutoBtnClick() { Ask(Auto(), "Auto"); }

Routine UIManager_01::Auto() {
    constexpr float kPatience = 6;
    ToggleAuto();
    isAutoWait = true;
    // Ends when AutoSet clears the flag, or after six seconds if it doesn't.
    for (float waited = 0; isAutoWait && waited < kPatience; waited += Clock::Step()) co_await NextFrame();
}

void UIManager_01::AutoSet(bool onoff) {
    TableHud::AutoSet(onoff);
    isAutoWait = false;
}

void UIManager_01::ShowAuto() {
    CardHud::ShowAuto();
    IsReg();
}
