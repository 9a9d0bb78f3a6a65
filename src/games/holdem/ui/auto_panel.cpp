/*
 * Keeps the choices for auto play in the device store and draws the panel from there. A tap goes
 * through ChooseTab, which stores the choice and has Show mark it; Wish reads the same store when
 * the request is sent. The buttons themselves hold no state, and BtnSet changes nothing but
 * captions.
 */
#include "games/holdem/ui/auto_panel.h"

#include "core/store/device_store.h"
#include "core/text/global_functions.h"
#include "core/text/tables/holdem.h"
#include "games/table/table_events.h"

namespace {

using enum LTEXTHOLDEMIDX;

// Indexed by Group, so the order must match the enum.
constexpr const char* kStored[] = {"Vek_Auto_tab1", "Vek_Auto_tab2", "Vek_Auto_tab3"};
constexpr LTEXTHOLDEMIDX kStyles[] = {M_AUTOSETTING_STYLE_SUB_01, M_AUTOSETTING_STYLE_SUB_02,
                                      M_AUTOSETTING_STYLE_SUB_03};
constexpr int kDepth = 200;

}  // namespace

S_38_REQ_AUTOSET AutoPanel_03::Wish(bool on) {
    const auto stored = [](Group group) { return DeviceStore::GetInt(kStored[group]); };
    // What goes into the request is the number of each chosen button, counted from 0, and not an
    // amount of money.
    return AutoPlay(on, stored(kBuyIn), stored(kKeep), stored(kStyle));
}

void AutoPanel_03::Build() {
    Window({860, 600}, T_AUTOSETTING_TITLE);
    CloseButton();
    Text({0, 200}, 780, T_BYIN_TITLE, Style::kBody);
    // The first three captions stay blank until BtnSet writes the server's amounts on them. The
    // fourth has a fixed text.
    BuildGroup(kBuyIn, 146, {"", "", "", T_BYIN_MAXGAGE});
    Text({0, 78}, 780, M_AUTOSETTING_OUTMONEY, Style::kBody);
    Text({0, 50}, 780, M_AUTOSETTING_OUTMONEY_SUB, Style::kSmall);
    BuildGroup(kKeep, 0, {"", "", "", T_NOSTAND});
    Text({0, -66}, 780, M_AUTOSETTING_STYLE, Style::kBody);
    BuildGroup(kStyle, -118, {T_AUTOSETTING_STYLE_BTN01, T_AUTOSETTING_STYLE_BTN02, T_AUTOSETTING_STYLE_BTN03});
    styleSubLabel = Text({0, -176}, 780, M_AUTOSETTING_STYLE_SUB, Style::kSmall);
    startLabel = CaptionOf(ButtonAt({0, -238}, T_AUTOSETTING_START, CALL(AutoStartBtn), {300, 80}));
}

void AutoPanel_03::BuildGroup(Group group, float y, std::vector<Words> captions) {
    constexpr float kPitch = 200;
    // Centres the row: four buttons stand at -300, -100, 100 and 300, three at -200, 0 and 200.
    const float left = -kPitch * static_cast<float>(captions.size() - 1) / 2;
    for (int choice = 0; choice < static_cast<int>(captions.size()); ++choice)
        radios_[group].emplace_back(ButtonAt({left + kPitch * static_cast<float>(choice), y}, captions[choice],
                                             CALL(ChooseTab, group, choice), {188, 72}, Style::kIvoryButton));
}

void AutoPanel_03::AutoPanelOpen() {
    for (int group = 0; group < kGroups; ++group) Show(group);
    OpenApart(kDepth);
}

void AutoPanel_03::ChooseTab(int group, int choice) {
    Announce(TableCue::kClick);
    // Must come before Show, which reads the choice back from the store.
    DeviceStore::SetInt(kStored[group], choice);
    Show(group);
}

void AutoPanel_03::Show(int group) {
    const int chosen = DeviceStore::GetInt(kStored[group]);
    for (int choice = 0; choice < static_cast<int>(radios_[group].size()); ++choice) {
        const char* look = choice == chosen ? "BTN_GOLD" : "BTN_IVORY";
        // The same sprite for all four states keeps the marked button gold while it is touched.
        radios_[group][choice]->SetSprites(look, look, look, look);
    }
    // A stored number without a matching style leaves the description as it is.
    if (group == kStyle && chosen >= 0 && chosen < static_cast<int>(std::size(kStyles)))
        styleSubLabel->SetText(TextOf(kStyles[chosen]));
}

void AutoPanel_03::BtnSet(BTN_IDX_03 idx, const std::string& msg, int64_t money) {
    using enum BTN_IDX_03;
    const auto write = [&](Group group, BTN_IDX_03 first) {
        // The distance from the group's first button is the choice, so BTN_AUTO_BUYIN_2 writes on
        // choice 1. This relies on the three values of a group following one another in the enum.
        CaptionOf(radios_[group][static_cast<int>(idx) - static_cast<int>(first)].get())
            ->SetText(cGlobalFunctions::GetMoneyString(money));
    };
    if (idx >= BTN_AUTO_BUYIN_1 && idx <= BTN_AUTO_BUYIN_3) write(kBuyIn, BTN_AUTO_BUYIN_1);
    if (idx >= BTN_AUTO_KEEP_1 && idx <= BTN_AUTO_KEEP_3) write(kKeep, BTN_AUTO_KEEP_1);
    // An empty text keeps the present caption.
    if (idx == BTN_AUTO_START && !msg.empty()) startLabel->SetText(msg);
}

void AutoPanel_03::AutoPanelClose(bool bAutoStart) {
    Announce(TableCue::kClick);
    // Closing also sends a request: the start button turns auto play on, while OnClose passes
    // false and turns it off.
    Wish(bAutoStart).send();
    EnableWindow(false);
}
