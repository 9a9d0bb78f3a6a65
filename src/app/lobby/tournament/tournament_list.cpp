/*
 * Lists up to four tournaments with their last winners, buy-in, countdown and a gauge of players.
 * Show stores the matches and opens the window, and AfterAnimation builds the rows once it is
 * open. A newer match list replaces the rows as a whole, while numbers of players only move the
 * gauges. Rows call back through the window's instance: a click on the buy-in goes to OnOk, and a
 * finished countdown to AskForNews.
 */
#include "app/lobby/tournament/tournament_list.h"

#include <cmath>

#include "app/lobby/tournament/ranking_board.h"
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/phrases.h"
#include "engine/base/clock.h"
#include "engine/motion/tween.h"
#include "net/session/session_events.h"
#include "net/session/session_requests.h"
#include "ui/money_plate.h"
#include "ui/photo.h"

namespace {

constexpr Vec2 kWindow{1180, 664}, kRow{1136, 128};
constexpr int kJoinable = 1;

int64_t BuyIn(const st00_DMMATCH01& match) {
    return cGlobalFunctions::Get_INT64(match.nBUYINMONEY_H, match.nBUYINMONEY_L);
}

// Returns how far the gauge is filled. Its first half stands for the players that a tournament needs, the second half
// for further ones.
float Fullness(const st00_DMCCU01& crowd) {
    const auto now = static_cast<float>(crowd.nCURUSER), first = static_cast<float>(crowd.nPART1),
               rest = static_cast<float>(crowd.nPART2);
    // With 20 players needed and 80 further ones, 5 players give 0.125, 20 give 0.5 and 60 give
    // 0.75. The equal case stands apart, so 0 of 0 is never divided.
    const float full = now < first ? now / first / 2 : now > first ? 0.5f + (now - first) / rest / 2 : 0.5f;
    // More players than both parts together would go beyond 1.
    return std::clamp(full, 0.f, 1.f);
}

}  // namespace

void ItemMainDeathMatch::Build() {
    Image({}, "PLATE_ROW", kRow);
    BuildWinners();
    BuildBuyIn();
    // A start above 0 means the tournament has yet to open, so it is counted first. Otherwise the
    // time runs to the end. If neither is above 0, nothing runs and the server isn't asked.
    const int start = std::max<int>(match_.nSTART_SEC, 0), end = std::max<int>(match_.nEND_SEC, 0);
    countdown_ = {.left = static_cast<double>(start ? start : end), .asks = start || end};
    Image({194, -44}, "GLYPH_PERSON", {26, 26})->SetTint(Style::kFaint);
    m_sprLikePercent = BarAt({286, -44}, {130, 16});
    m_sprTimer = Image({194, 30}, "GLYPH_CLOCK", {34, 34});
    m_sprTimer->SetTint(Style::kWarning);
    m_lbTimer = Text({286, 30}, 138, start ? LTEXTUIIDX::DM_OPEN_TIMER : LTEXTUIIDX::DM_CLOSE_TIMER, {22, Style::kInk});
    m_lbTime = Text({286, -4}, 150, {}, Style::kCaption);
    // Stays hidden until OnFrame finds that little time is left.
    m_sprTimer->object->SetActive(false);
    for (const auto& label : {m_lbTimer, m_lbTime}) label->object->SetActive(countdown_.left > 0);
}

// Shows the first winner with a photo, and the next two winners to the right.
void ItemMainDeathMatch::BuildWinners() {
    m_texPhoto = Photo({-506, 0}, {100, 100});
    Image({-506, 0}, "FG_MESSAGE_1", {110, 110}, "Panels");
    Text({-444, 40}, 280, title_, Style::Left(Style::kCaption));
    // Writes nickname and prize of one winner, or nothing if there are fewer. The first gets
    // larger text with the plate below the name, the others have it on the same height. money is
    // the left edge of the plate: -444 with a width of 190 gives the centre -349.
    const auto winner = [this](size_t place, Vec2 at, float money) {
        if (place >= match_.lWINNER.size()) return;
        const auto& one = match_.lWINNER[place];
        Text(at, 190, one.szNICK, Style::Left({place ? 22 : 26, Style::kInk}));
        const Vec2 plate{place ? 160.f : 190.f, place ? 38.f : 42.f};
        Group({money + plate.x / 2, place ? at.y : at.y - 38})
            ->Add<MoneyPlate>(plate)
            ->Show(cGlobalFunctions::Get_INT64(one.nGETMONEY_H, one.nGETMONEY_L));
    };
    winner(0, {-444, 8}, -444);
    winner(1, {-196, 22}, 0);
    winner(2, {-196, -26}, 0);
    // Writes the numbers 2 and 3, but just for winners that exist. With one winner or none the
    // loop doesn't run.
    for (size_t place = 1; place < std::min<size_t>(3, match_.lWINNER.size()); ++place)
        Text({-214, place == 1 ? 22.f : -26.f}, 30, std::to_string(place + 1), {22, Style::kFaint, "bold"});
    ShowPhoto(m_texPhoto.get(), match_.lWINNER.empty() ? "" : match_.lWINNER.front().stPHOTO.szPHOTO);
}

void ItemMainDeathMatch::BuildBuyIn() {
    m_btnBuyin = ButtonAt({463, 0}, {}, CALL(OnItemClick), {186, 92}, {"BTN_CLAIM", {28, Style::kGold, "bold"}});
    const auto in = In(m_btnBuyin->object);
    Label* caption = Text({0, 18}, 170, LTEXTUIIDX::DM_BUYIN, {22, Style::kIvory});
    Label* amount = CaptionOf(m_btnBuyin.get());
    amount->object->SetLocalPosition({0, -12});
    amount->SetText(cGlobalFunctions::GetMoneyString(BuyIn(match_), amount));
    // Any other value than kJoinable locks the button, and the texts on it are dimmed below.
    m_btnBuyin->SetUsable(match_.nBTN_JOINABLE == kJoinable);
    if (m_btnBuyin->Usable()) return;
    for (Label* label : {caption, amount}) label->SetAlpha(0.4f);
}

// Fills the gauge completely before it shows the new number of players.
void ItemMainDeathMatch::RefreshGage(const R_00_DMCCUDATA01& crowds) {
    constexpr float kSeconds = 0.3f, kPause = 0.2f;
    // The buy-in identifies the tournament, and both halves of the amount must match.
    const auto same = [this](const st00_DMCCU01& one) {
        return one.nANTE_H == match_.nBUYINMONEY_H && one.nANTE_L == match_.nBUYINMONEY_L;
    };
    const auto crowd = std::ranges::find_if(crowds.lDMCCULIST, same);
    // The gauge keeps its value if the message says nothing about this tournament.
    if (crowd == crowds.lDMCCULIST.end()) return;
    const float full = Fullness(*crowd);
    Bar* bar = m_sprLikePercent.get();
    // Repeated messages with the same numbers don't start the animation again.
    if (bar->Value() == full) return;
    const auto fill = [bar](double value) { bar->SetValue(static_cast<float>(value)); };
    // Fills from 0 to 1 in 0.3 seconds, waits 0.2, then rises from 0 to the real value in another
    // 0.3.
    Tween::Number(bar, 0, 1, kSeconds, fill).Then(Tween::Number(bar, 0, full, kSeconds, fill).Delay(kPause));
}

void ItemMainDeathMatch::OnItemClick() { PANEL_DeathMatch::GetInstance()->OnOk(match_); }

void ItemMainDeathMatch::OnFrame() {
    constexpr float kSoon = 600;
    // True once at the end of the countdown. Several rows can end in the same frame, which
    // AskForNews turns into one request.
    if (countdown_.Run(Clock::Passed())) PANEL_DeathMatch::GetInstance()->AskForNews();
    const bool runs = countdown_.left > 0;
    // The clock appears in the last 600 seconds, that is ten minutes.
    m_sprTimer->object->SetActive(runs && countdown_.left < kSoon);
    if (runs) m_lbTime->SetText(InHours(countdown_.left));
}

void PANEL_DeathMatch::Build() {
    Window(kWindow, " ");
    const float title = (kWindow.y - kTitleHeight) / 2;
    m_sprTitle = Image({-20, title}, "", {}, "Lobby");
    m_sprTitleState = Image({300, title}, "", {}, "Lobby");
    InEveryLanguage([this] { SetTitles(); });
    IconAt({-532, title - 4}, "ICON_GUIDE", CALL(OnHelp), {58, 61});
    IconAt({-444, title - 4}, "ICON_RANKING", CALL(OnRanking), {58, 61});
    CloseButton();
    Text({-556, 238}, 240, LTEXTUIIDX::DM_LAST_WINNERS, Style::Left({24, Style::kInk, "bold"}));
    m_lbDate = Text({0, 238}, 800, {}, {24, Style::kInk});
}

void PANEL_DeathMatch::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_DMMATCHLIST01>(&PANEL_DeathMatch::Show);
    On<R_00_REF_DMMATCHLIST01>(&PANEL_DeathMatch::UpdateList);
    On<R_00_DMCCUDATA01>(&PANEL_DeathMatch::SetRefreshGageInfo);
    On<TournamentsClosed>(&PANEL_DeathMatch::HearClosed);
}

void PANEL_DeathMatch::SetTitles() {
    // May be empty, in which case the picture of the period is cleared.
    const auto& winners = cGlobalInfos::GetDMWinnerlist();
    m_sprTitle->SetSprite(cGlobalFunctions::SetImageLanguage("DM_POPUP_TOURNAMENT"));
    m_sprTitleState->SetSprite(winners ? PeriodSprite("DM_POPUP_", winners->nRANKTYPE) : "");
    for (const auto& sprite : {m_sprTitle, m_sprTitleState}) sprite->MakePixelPerfect();
}

// Leaves the rows to AfterAnimation, so they appear when the window has finished opening.
void PANEL_DeathMatch::Show(const R_00_SHOW_DMMATCHLIST01& matches) {
    list_ = matches.lMATCHLIST;
    SetTitles();
    Open();
}

void PANEL_DeathMatch::AfterAnimation(int nValue) {
    Popup::AfterAnimation(nValue);
    if (nValue != 0) return;
    BuildRows();
    const auto& winners = cGlobalInfos::GetDMWinnerlist();
    m_lbDate->SetText(winners ? winners->szDATE : "");
    if (Config::getInt(CONFIGIDX::DM_GUIDE) != 0) return;
    // Remembers that the guide was shown, so it opens by itself just once.
    Config::setInt(CONFIGIDX::DM_GUIDE, 1);
    OnHelp();
}

void PANEL_DeathMatch::UpdateList(const R_00_REF_DMMATCHLIST01& matches) {
    // A hidden window needs no update, because Show brings its own list.
    if (!object->ActiveSelf()) return;
    list_ = matches.lMATCHLIST;
    BuildRows();
}

// Makes new rows from list_, which also restarts their countdowns with the server's latest times.
void PANEL_DeathMatch::BuildRows() {
    constexpr LTEXTUIIDX kTiers[] = {LTEXTUIIDX::DM_FREE_BEST, LTEXTUIIDX::DM_AMATEUR_BEST, LTEXTUIIDX::DM_PRO_BEST,
                                     LTEXTUIIDX::DM_VIP_BEST};
    if (rows_) rows_->Destroy();
    rows_ = Layer({0, 150}, 1, 10)->object;
    const auto in = In(rows_.get());
    // The title depends on the place in the list, so the first match gets DM_FREE_BEST. Matches
    // after the fourth have no title and are left out.
    for (size_t i = 0; i < std::min(list_.size(), std::size(kTiers)); ++i)
        Group({0, -134.f * static_cast<float>(i)})->Add<ItemMainDeathMatch>(kTiers[i], list_[i]);
    // New gauges know no players yet, so they get the numbers that came last.
    RefreshGage();
}

void PANEL_DeathMatch::SetRefreshGageInfo(const R_00_DMCCUDATA01& crowds) {
    constexpr float kPause = 1;
    // Kept even while the window is hidden, so that the next BuildRows can use them.
    crowds_ = crowds;
    if (object->ActiveSelf()) Later(kPause, CALL(RefreshGage));
}

void PANEL_DeathMatch::RefreshGage() {
    // Nothing to fill before the first BuildRows.
    if (!rows_) return;
    // The layer must hold nothing but rows, because each child is used as an ItemMainDeathMatch.
    for (Object* row : rows_->Children()) row->Get<ItemMainDeathMatch>()->RefreshGage(crowds_);
}

void PANEL_DeathMatch::OnOk(const st00_DMMATCH01& match) {
    SessionRequests::req_PlayDeathMatch(match.nBUYINMONEY_H, match.nBUYINMONEY_L);
}

void PANEL_DeathMatch::OnHelp() { PANEL_DeathMatch_Guide::GetInstance()->Show(); }

void PANEL_DeathMatch::OnRanking() {
    // Without a winner list the button does nothing.
    if (const auto& winners = cGlobalInfos::GetDMWinnerlist())
        DeathMatchInterface::GetInstance()->DeathMatchRankingInfo(*winners);
}

// Lets one request through in 5 seconds. If four rows finish together, the first one sends it and
// the other three return here.
void PANEL_DeathMatch::AskForNews() {
    constexpr float kPause = 5;
    if (asked_ > 0) return;
    asked_ = kPause;
    SessionRequests::req_DMBtnState(0);
}

// Stops at 0, which allows the next request.
void PANEL_DeathMatch::OnFrame() { asked_ = std::max(0.f, asked_ - Clock::Step()); }

// Hiding the window resets the tournament flag, because the next table may be an ordinary one.
void PANEL_DeathMatch::EnableWindow(bool bIsEnable) {
    Popup::EnableWindow(bIsEnable);
    if (bIsEnable) return;
    cGlobalInfos::SetDeathMatchGame(false);
    // Takes the rows away with their countdowns, so a hidden window doesn't ask for news.
    // AfterAnimation builds them again.
    if (rows_) rows_->Destroy();
}

void PANEL_DeathMatch_Guide::Build() {
    Window({760, 500}, LTEXTUIIDX::DM_GUIDE_TITLE);
    Sprite* picture = Image({0, -36}, "", {}, "Lobby");
    // Copies the pointer, because the function runs again after Build has returned, when the
    // language changes.
    InEveryLanguage([picture] {
        picture->SetSprite(cGlobalFunctions::SetImageLanguage("DM_POPUP_GUIDE"));
        picture->MakePixelPerfect();
    });
    CloseButton();
}
