/*
 * Keeps a countdown on the tournament button. A server message sets the time and the state,
 * OnFrame counts down and draws, and at the end it asks the server for the next state.
 */
#include "app/lobby/tournament/tournament_button.h"

#include <algorithm>
#include <cmath>

#include "core/text/phrases.h"
#include "core/text/tables/app.h"
#include "engine/base/clock.h"
#include "net/session/session_requests.h"

void Btn_DMAni::Build() {
    m_sprBtnDM = Image({}, "", {104, 104}, "Lobby");
    m_lbTime = Text({0, 54}, 220, {}, {18, Style::kIvory});
}

void Btn_DMAni::OnCreate() { On<R_00_REF_DEATHMATCHBTN01>(&Btn_DMAni::SetDMBtnTime); }

void Btn_DMAni::SetDMBtnTime(const R_00_REF_DEATHMATCHBTN01& state) {
    // Negative times count as 0, and the start goes before the end: 30 and 600 count down from 30,
    // 0 and 600 from 600. Equal times don't ask for news at the end.
    const int start = std::max<int>(state.nSTART_SEC, 0), end = std::max<int>(state.nEND_SEC, 0);
    // Adds the time since the last frame, because OnFrame is about to subtract it.
    countdown_ = {.left = static_cast<double>(start ? start : end) + Clock::Passed(),
                  .asks = (start || end) && start != end};
    open_ = state.nBTNSTATE == 1;
}

void Btn_DMAni::OnFrame() {
    // Run returns true once per countdown, so a single request goes out.
    if (countdown_.Run(Clock::Passed())) SessionRequests::req_DMBtnState(1);
    const bool runs = countdown_.left > 0;
    m_lbTime->object->SetActive(runs);
    m_sprBtnDM->SetEnabled(runs && open_);
    if (!runs) return;
    m_lbTime->SetText(TextOf(open_ ? LTEXTUIIDX::DM_CLOSE_TIMER : LTEXTUIIDX::DM_OPEN_TIMER) + " [FEC620]" +
                      InHours(countdown_.left));
    Glow(Clock::Step());
}

void Btn_DMAni::Glow(float seconds) {
    constexpr float kPictures = 4, kASecond = 8;
    // Stays from 0 to below 4, so the four pictures, 01 to 04, repeat twice a second.
    glowing_ = std::fmod(glowing_ + seconds * kASecond, kPictures);
    m_sprBtnDM->SetSprite("DM_EFFECT_0" + std::to_string(static_cast<int>(glowing_) + 1));
}
