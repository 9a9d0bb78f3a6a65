/*
 * Collects the result lines that the server sends, newest hand first, and draws them as rows when
 * the window opens.
 */
#include "games/rodave99/ui/history.h"

#include "core/text/tables/app.h"
#include "games/table/layers.h"
#include "games/table/seat/seats.h"

namespace {
const std::string kHandEnds(27, '-');
}

void PANEL_HISTORY::Build() {
    Window({640, 560}, LTEXTUIIDX::USER_RECORD);
    CloseButton();
    m_tlHistory = Layer({0, -36})->object->Add<Rows>(Vec2{600, 456}, 44.f);
    On<R_39_HISTORYMSG>(&PANEL_HISTORY::SetHistory);
}

void PANEL_HISTORY::SetHistory(const R_39_HISTORYMSG& news) {
    constexpr size_t kKept = 100;
    if (const std::string own = Seats::OwnID(); !own.empty()) own_ = own;
    // Both inserts go to the front, so the dashes end up below the lines of their hand.
    lines_.insert(lines_.begin(), kHandEnds);
    lines_.insert(lines_.begin(), news.lMSGLIST.begin(), news.lMSGLIST.end());
    // Only ever shortens the list. The dashes count towards the hundred, and the oldest lines go
    // first.
    lines_.resize(std::min(lines_.size(), kKept));
    if (object->ActiveSelf()) m_tlHistory->Refresh(lines_.size());
}

// Lines that name the player stand out.
void PANEL_HISTORY::OnOpen() {
    Open(true, true, TableLayer::kGuide);
    m_tlHistory->Fill(lines_.size(), [this](Row& row, int i) {
        if (lines_[i] == kHandEnds) {
            row.Image({}, "WALL", {560, 2})->SetTint(Style::kInk);
            return;
        }
        // An empty id would be found in every line, so it has to be ruled out first.
        const bool mine = !own_.empty() && lines_[i].find(own_) != std::string::npos;
        if (mine) row.Image({}, "PLATE_ROW_ON", {596, 42});
        row.Text({-280, 0}, 560, lines_[i], Style::Left({24, Style::kInk, mine ? "bold" : "regular"}));
    });
}
