/*
 * Lays out the question with its two answers and leaves it hidden. SetLabel writes to the label
 * made in Build, so Build has to run first.
 */
#include "games/mini/check_popup.h"

#include "core/text/global_functions.h"
#include "core/text/tables/app.h"

void CheckPopup::Build() {
    mainPopup = Layer({}, 0, 3);
    const auto in = In(mainPopup->object);
    Wall(0.4f);
    Image({}, "PLATE", {520, 260});
    LbGold = Paragraph({0, 52}, {460, 110}, {}, Style::kMessage);
    ButtonAt({-120, -66}, LTEXTUIIDX::T_NO, onNo_, {200, 76}, Style::kIvoryButton);
    ButtonAt({120, -66}, LTEXTUIIDX::T_YES, onYes_, {200, 76});
    EnablePopup(false);
}

void CheckPopup::SetLabel(int64_t nowBet) {
    std::string question = TextOf(LTEXTUIIDX::MINIGAME_BIGBET_CHECK);
    // Only the first {0} is replaced by the amount. A text without it is shown unchanged.
    if (const size_t hole = question.find("{0}"); hole != question.npos)
        question.replace(hole, 3, cGlobalFunctions::GetMoneyString(nowBet, nullptr, "[C4850F]"));
    LbGold->SetText(question);
}
