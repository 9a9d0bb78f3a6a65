/*
 * Shows the winners of a period's tournaments. DeathMatchRankingInfo takes the server's message,
 * sets title, date and list button, builds the rows anew and opens the window. The message stays
 * in info_, because a change of language sets the titles again and OnList needs the link.
 */
#include "app/lobby/tournament/ranking_board.h"

#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "net/session/session_events.h"
#include "ui/button_state.h"
#include "ui/money_plate.h"
#include "ui/photo.h"

namespace {

constexpr Vec2 kWindow{860, 640}, kRow{816, 104};
constexpr int kPlaces = 4;

}  // namespace

std::string PeriodSprite(std::string_view prefix, int nRANKTYPE) {
    constexpr const char* kPeriods[] = {"DAILY", "WEEKLY", "MONTHLY", "EVENT"};
    // Types count from 1: 1 gives DAILY and 4 gives EVENT, while 0 and 5 give an empty name.
    if (nRANKTYPE < 1 || nRANKTYPE > std::ssize(kPeriods)) return "";
    return cGlobalFunctions::SetImageLanguage(std::string(prefix) + kPeriods[nRANKTYPE - 1]);
}

void DeathMatchInterface::Build() {
    Window(kWindow, " ");
    const float title = (kWindow.y - kTitleHeight) / 2;
    m_sprTitle = Image({-100, title}, "", {}, "Lobby");
    m_sprTitleState = Image({190, title}, "", {}, "Lobby");
    InEveryLanguage([this] { SetTitles(); });
    CloseButton();
    m_lbDate = Text({-404, 214}, 560, {}, Style::Left({24, Style::kInk}));
    m_btnList = IconAt({362, 209}, "ICON_SEARCH", CALL(OnList), {62, 65});
}

void DeathMatchInterface::SetTitles() {
    m_sprTitle->SetSprite(cGlobalFunctions::SetImageLanguage("DM_RANK"));
    m_sprTitleState->SetSprite(PeriodSprite("DM_", info_.nRANKTYPE));
    // The pictures differ by period and language, so their size is taken anew after each change.
    for (const auto& sprite : {m_sprTitle, m_sprTitleState}) sprite->MakePixelPerfect();
}

void DeathMatchInterface::DeathMatchRankingInfo(const R_00_REF_DMWINNERLIST01& info) {
    info_ = info;
    // Reads info_, so the message must be stored before.
    SetTitles();
    m_lbDate->SetText(info.szDATE);
    ShowButtonState(m_btnList.get(), info.nALL_LIST_BTN);
    // Otherwise a second message would put its rows on top of the old ones.
    if (rows_) rows_->Destroy();
    rows_ = Layer({0, 116})->object;
    // Always makes four rows, at 0, -110, -220 and -330. Places without a winner get an empty
    // optional, and winners after the fourth are left out.
    for (int i = 0; i < kPlaces; ++i) {
        const auto in = In(rows_.get());
        Group({0, -110.f * static_cast<float>(i)})
            ->Add<ItemDeathMatch>(i < std::ssize(info.lWINNERLIST) ? std::optional(info.lWINNERLIST[i]) : std::nullopt);
    }
    Open();
}

void ItemDeathMatch::Build() {
    Image({}, winner_ ? "DM_PAD_LIST" : "DM_PAD_NONELIST", kRow, "Lobby");
    // A free place shows just a message. Everything below relies on winner_ having a value.
    if (!winner_) return void(Text({}, 760, LTEXTUIIDX::DMLIST_NONEMSG, {26, Style::kInk}));
    ShowPhoto(Photo({-352, 0}, {82, 82}), winner_->stPHOTO.szPHOTO);
    Image({-352, 0}, "FG_MESSAGE_1", {92, 92}, "Panels");
    Text({-296, 22}, 300, winner_->szNICK, Style::Left(Style::kCaption));
    Text({-296, -22}, 130, LTEXTUIIDX::DM_BUYIN, Style::Left({22, Style::kInk}));
    // Amounts come as two halves, which are joined before the plate shows them.
    const auto money = [this](Vec2 at, Vec2 size, int high, int low) {
        Group(at)->Add<MoneyPlate>(size)->Show(cGlobalFunctions::Get_INT64(high, low));
    };
    money({-80, -22}, {160, 38}, winner_->nBUYINMONEY_H, winner_->nBUYINMONEY_L);
    money({260, 0}, {260, 60}, winner_->nGETMONEY_H, winner_->nGETMONEY_L);
}

void DeathMatchInterface::OnList() {
    // Without a link the button does nothing.
    if (!info_.szLINK_URL.empty()) Announce(PageWanted{info_.szLINK_URL});
}
