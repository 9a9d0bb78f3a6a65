/*
 * Shows quests under four tabs, with their progress and the gold they pay. Choosing a tab only
 * sends a request, and the tab changes when the server's list arrives. Claiming sends the quest's
 * code; the confirmation updates the counts on the tabs, lets gold fly from the quest's button and
 * then redraws the row as finished. The window keeps the number of completed quests from its
 * opening, to tell which tabs have gained some since.
 */
#include "app/social/rewards/quest.h"

#include <algorithm>

#include "app/popup/common/top_depth_eff.h"
#include "app/popup/popup_events.h"
#include "app/social/rewards/earning_popup.h"
#include "core/state/balance.h"
#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "engine/scene/world.h"
#include "net/session/session_requests.h"

namespace {

constexpr Vec2 kRow{1084, 102};
// Any other state counts as finished, with the reward already paid.
constexpr int kInProgress = 0, kClaimable = 1;

// clang-format off
constexpr std::pair<std::string_view, const char*> kAbout[] = {
    {"ACHK", "ICON_CHECK"}, {"GDTM", "ICON_TIMER"}, {"PLTM", "ICON_PLAY"}, {"ALIN", "ICON_ALLIN"},
    {"GCNT", "ICON_PLAYCOUNT"}, {"ALLQ", "ICON_COMPLETE"}, {"A100", "ICON_HUNT_100"}, {"A150", "ICON_HUNT_150"},
    {"A200", "ICON_HUNT_200"}, {"A250", "ICON_HUNT_250"}, {"JH01", "ICON_HUNT_ZIVIZED"},
    {"JH02", "ICON_HUNT_ZIVIZEDDUEL"}, {"JH03", "ICON_HUNT_KELVO"}, {"JH04", "ICON_HUNT_HOLDEM"},
    {"JH05", "ICON_HUNT_HOLDEM"}, {"JH06", "ICON_HUNT_HOLDEM"}, {"DW10", "ICON_HUNT_DOMINO"},
    {"JH11", "ICON_HUNT_RODAVE99"}};
// clang-format on
constexpr std::pair<std::string_view, const char*> kPeriods[] = {{"WK", "LABEL_5"}, {"MT", "LABEL_25"}};

// Searches either table for a code. An unknown one gives an empty name, for which ItemQuest::Build
// hides the icon.
template <size_t N>
std::string Named(const std::pair<std::string_view, const char*> (&names)[N], std::string_view code) {
    const auto found = std::ranges::find(names, code, [](const auto& name) { return name.first; });
    return found == std::end(names) ? "" : found->second;
}

}  // namespace

// Splits a code at its first inner underscore, after dropping leading ones. "_GDTM_WK" gives
// "GDTM" and "WK", thus ICON_TIMER and LABEL_5. "ALLQ" has no second part and gets no period
// label. The limits to the size matter because a failed find returns npos, and substr throws when
// it starts beyond the end.
ItemQuest::Icons ItemQuest::GetIcon(std::string_view code) {
    code.remove_prefix(std::min(code.find_first_not_of('_'), code.size()));
    const size_t cut = std::min(code.find('_'), code.size());
    return {Named(kAbout, code.substr(0, cut)), Named(kPeriods, code.substr(std::min(cut + 1, code.size())))};
}

void ItemQuest::Build() {
    Image({}, _info.nQUESTSTATE == kInProgress ? "LIST_QUEST" : "LIST_QUEST_COMPLETE", kRow, "Panels");
    const auto [about, period] = GetIcon(_info.szICONCODE);
    m_sprIcon = Image({-486, 0}, about, {}, "Panels");
    m_sprCount = Image({-456, -28}, period, {}, "Panels");
    for (Sprite* icon : {m_sprIcon.get(), m_sprCount.get()}) icon->object->SetActive(!icon->SpriteName().empty());
    Text({-424, 28}, 620, _info.szTITLE, Style::Left(Style::kCaption));
    Text({-424, -2}, 620, _info.szMESSAGE, Style::Left({22, Style::kInk}));
    BuildProgress();
    BuildReward();
}

void ItemQuest::BuildProgress() {
    constexpr int kLongest = 999;
    m_sprProgress = BarAt({-214, -31}, {420, 18}, "BAR_FILL_GOLD");
    const bool goal = _info.nMAXVALUE > 0;
    // A goal of 0 gives an empty bar instead of a division by zero. The casts keep the fraction: 3
    // of 10 gives 0.3, where whole numbers would give 0.
    m_sprProgress->SetValue(goal ? static_cast<float>(_info.nCURVALUE) / static_cast<float>(_info.nMAXVALUE) : 0);
    m_lbCount = Text({14, -31}, 180, std::to_string(_info.nCURVALUE) + " / " + std::to_string(_info.nMAXVALUE),
                     Style::Left({20, Style::kInk, "bold"}));
    // With a goal above 999 the numbers are hidden and the bar alone shows the progress.
    m_lbCount->SetEnabled(_info.nMAXVALUE <= kLongest);
}

void ItemQuest::BuildReward() {
    constexpr Vec2 kPlace{418, 0};
    // A finished quest gets a picture and no button, so m_btnGold stays empty, which FlyFrom
    // relies on.
    if (_info.nQUESTSTATE != kInProgress && _info.nQUESTSTATE != kClaimable) {
        Image(kPlace, cGlobalFunctions::SetImageLanguage("QUEST_SUCCESS"), {}, "Panels");
        return;
    }
    m_btnGold = ButtonAt(kPlace, {}, OnItemClick, {210, 74}, kClaimButton);
    // A quest in progress shows its gold on the button as well, but cannot be claimed yet.
    m_btnGold->SetUsable(_info.nQUESTSTATE == kClaimable);
    auto* gold = CaptionOf(m_btnGold.get());
    gold->SetText(cGlobalFunctions::GetMoneyString(
        cGlobalFunctions::Get_INT64(_info.nREWARDMONEY_H, _info.nREWARDMONEY_L), gold));
}

void PANEL_Quest::Build() {
    constexpr const char* kTabs[] = {"OnTabDay", "OnTabWeek", "OnTabMonth", "OnTabSpecial"};
    using enum LTEXTUIIDX;
    Window({1140, 650}, " ");
    Sprite* title = Image({0, 289}, "", {}, "Panels");
    InEveryLanguage([title] {
        title->SetSprite(cGlobalFunctions::SetImageLanguage("T_QUEST"));
        title->MakePixelPerfect();
    });
    CloseButton();
    tabs = Layer({0, 212})->object->Add<Tabs>(
        Vec2{270, 68}, std::vector<Words>{T_QUEST_DAY, T_QUEST_5TH, T_QUEST_25TH, T_QUEST_SPECIAL});
    // The server counts tabs from 1, the window from 0. SetUpdateList chooses the tab once the
    // answer is there.
    tabs->onAsk = [](int tab) { S_00_REQ_QUESTTAB01{.nTABIDX = tab + 1}.send(); };
    for (int i = 0; i < std::ssize(tabInfos); ++i) {
        Object* tab = tabs->Tab(i)->object;
        tab->name = kTabs[i];
        // Raises the caption to make room for the count below it.
        tab->FirstBelow<Label>()->object->SetLocalPosition({0, 13});
        const auto in = In(tab);
        tabInfos[i] = Text({0, -17}, 200, {}, {20, Style::kIvory});
        newMarks[i] = Image({104, 20}, "LABEL_NEW", {40, 40}, "Main");
    }
    m_grid = Layer({0, -46})->object->Add<Rows>(Vec2{1096, 432}, 108.f);
    m_lbMsg = Text({0, -290}, 1060, {}, {23, Style::kInk});
}

void PANEL_Quest::OnCreate() {
    Popup::OnCreate();
    On<R_00_SHOW_QUESTFRAME01>(&PANEL_Quest::Show);
    On<R_00_REF_QUESTLIST01>(&PANEL_Quest::SetUpdateList);
    On<R_00_SUCC_QUESTREWARD01>(&PANEL_Quest::QuestReward);
}

void PANEL_Quest::Show(const R_00_SHOW_QUESTFRAME01& info) {
    for (const auto& mark : newMarks) mark->object->SetActive(false);
    // Must be set before UpdateTab, which compares against it; on opening, therefore, only
    // unclaimed rewards mark a tab. Tabs missing from the message count as 0.
    for (size_t i = 0; i < done_.size(); ++i)
        done_[i] = i < info.lTABLIST.size() ? info.lTABLIST[i].nCOMPLETECNT.value : 0;
    m_lbMsg->SetText(info.szGUIDEMSG);
    ChooseTab(static_cast<int>(QUESTTAB::DAY));
    UpdateTab(info.lTABLIST);
    Open();
    SetList(info.lQUESTLIST);
}

void PANEL_Quest::ChooseTab(int type) {
    _type = type;
    // The number is stored even if it matches no tab, so OnOk checks the range again before using
    // it as an index.
    if (type < 1 || type > std::ssize(tabInfos)) return;
    tabs->Choose(type - 1);
    for (int i = 0; i < std::ssize(tabInfos); ++i) tabInfos[i]->SetTint(i == type - 1 ? Style::kInk : Style::kIvory);
}

// Shows the counts on the tabs, and marks tabs with a reward to claim or something new.
void PANEL_Quest::UpdateTab(const List<st00_QUESTTAB01>& counts) {
    for (size_t i = 0; i < tabInfos.size(); ++i) {
        const auto tab = i < counts.size() ? counts[i] : st00_QUESTTAB01{};
        tabInfos[i]->SetText("( " + std::to_string(tab.nCOMPLETECNT) + " / " + std::to_string(tab.nQUESTCNT) + " )");
        // If a tab had 2 completed quests on opening and now has 3, it is marked. The first tab is
        // left out and gets its mark only through a reward to claim.
        const bool newlyDone = i > 0 && done_[i] < tab.nCOMPLETECNT;
        // Marks are only switched on here; Show and OnOk switch them off.
        if (newlyDone || tab.nREWORDCNT > 0) newMarks[i]->object->SetActive(true);
    }
}

void PANEL_Quest::SetList(const List<st00_QUEST01>& quests) {
    _listInfo = quests;
    m_grid->Fill(_listInfo.size(), [this](Row& row, int i) {
        const auto& quest = _listInfo[i];
        row.Group({})->Add<ItemQuest>(quest, CALL(OnOk, quest));
    });
}

void PANEL_Quest::SetUpdateList(const R_00_REF_QUESTLIST01& list) {
    if (!object->ActiveSelf()) return;
    ChooseTab(list.nQUESTTABIDX);
    SetList(list.lQUESTLIST);
}

void PANEL_Quest::OnOk(const st00_QUEST01& info) {
    // Takes the mark off the current tab. If more rewards wait there, the next UpdateTab sets it
    // again.
    if (_type >= 1 && _type <= std::ssize(newMarks)) newMarks[_type - 1]->object->SetActive(false);
    SessionRequests::req_QuestReward(info.szQUESTCODE);
    // Asks for the tab's list after the claim has been sent, so that the answer can already
    // reflect it.
    S_00_REQ_QUESTTAB01{.nTABIDX = _type}.send();
}

// Lets the gold fly from the quest's button, if that is still shown.
void PANEL_Quest::FlyFrom(const std::string& code, int64_t before) const {
    auto* screen = World::First<MoneyScreen>();
    const auto rows = m_grid->object->AllBelow<ItemQuest>();
    // The row must still have its button, because the gold starts at the button's position. With
    // no such row, the balance is updated without a flight.
    const auto row = std::ranges::find_if(
        rows, [&](const ItemQuest* quest) { return quest->GetInfo().szQUESTCODE == code && quest->m_btnGold; });
    if (!screen || row == rows.end()) return PANEL_TopDepthEff::ShowBalance(Balance::Shown());
    // Starts from the larger amount, so the number on the screen does not jump back: 5000 before
    // and 5200 on the screen give 5200.
    PANEL_TopDepthEff::instance->QuestRewardAnimation(std::max(before, screen->l_money), screen->m_lbMoney,
                                                      (*row)->m_btnGold->object->Position());
}

void PANEL_Quest::QuestReward(const R_00_SUCC_QUESTREWARD01& success) {
    if (!object->ActiveSelf()) return PANEL_TopDepthEff::ShowBalance(Balance::Shown());
    UpdateTab(success.lTABLIST);
    // Must run before the Refresh below, which can rebuild the row without the button that the
    // gold flies from.
    FlyFrom(success.stREWARDQUEST.szQUESTCODE,
            cGlobalFunctions::Get_INT64(success.nBEFOREMONEY_H, success.nBEFOREMONEY_L));
    // Replaces the stored quest with its new state. If another tab's list is shown by now, no code
    // matches and the list stays as it is.
    for (auto& quest : _listInfo)
        if (quest.szQUESTCODE == success.stREWARDQUEST.szQUESTCODE) quest = success.stREWARDQUEST;
    m_grid->Refresh();
}

void PANEL_Quest::EnableWindow(bool bIsEnable) {
    Popup::EnableWindow(bIsEnable);
    if (bIsEnable) return;
    Announce(GuideWanted{.alsoAtFirstLogin = false});
    // Removes the rows on closing; Show fills the list anew.
    m_grid->Clear();
}
