/*
 * Keeps the two answers' callbacks and shows or hides the finished panel by moving it between
 * depth 0 and -100, without deactivating it.
 */
#pragma once
#include "ui/view.h"

// Asks before a large bet.
class CheckPopup : public View {
public:
    CheckPopup(Call onYes, Call onNo) : onYes_(std::move(onYes)), onNo_(std::move(onNo)) {}

    void SetLabel(int64_t nowBet);
    void EnablePopup(bool bEnable) { mainPopup->SetDepth(bEnable ? 0 : -100); }
    void Build() override;

private:
    const Call onYes_, onNo_;
    Ref<Panel> mainPopup;
    Ref<Label> LbGold;
};
