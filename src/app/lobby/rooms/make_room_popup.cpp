/*
 * Lets a player pick ante, number of players and option for a new room, and asks the server to
 * make it. Build lays out the rows that kind_ names, and Show fills them from a server message or
 * from the lobby's lists before it opens the window. A click on a toggle goes through OnItemClick
 * into the row's chosen value, which OnOK sends. All three rows are filled even if the window
 * shows fewer, so the request carries a value for a hidden row too.
 */
#include "app/lobby/rooms/make_room_popup.h"

#include "app/lobby/play_infomation_manager.h"
#include "core/text/global_functions.h"
#include "net/session/session_requests.h"

namespace {

constexpr int kChoices = 8;  // as many as fit side by side
constexpr float kWidth = 1160, kRowHeight = 132, kChoiceGap = 12, kWidest = 220;
constexpr Style::Type kChoice{26, Style::kIvory, "bold"};

// Indexed by ROOM_BUTTON_TYPE, so the order must match the enum, like that of the captions in
// BuildRow.
const std::string kNames[] = {"m_ToggleStake#", "m_TogglePlayer#", "m_ToggleOption#"};

// One overload for each type of entry, so that Fill can treat the three lists alike.
int64_t Value(const st00_GPSANTE01& ante) { return cGlobalFunctions::Get_INT64(ante.nANTEMONEY_H, ante.nANTEMONEY_L); }
int64_t Value(const st00_GPSPLAYER01& players) { return players.nCOUNT; }
int64_t Value(const st00_GPSOPTION01& option) { return option.nOPTIONIDX; }
std::string Name(const st00_GPSANTE01& ante) { return cGlobalFunctions::GetMoneyString(Value(ante)); }
// Antes don't come here, because the overload above is no template and wins.
std::string Name(const auto& entry) { return entry.szFILTERNAME; }

}  // namespace

void MakeRoomPopup::Build() {
    const float height = 204 + kRowHeight * static_cast<float>(kind_.count);
    Window({kWidth, height}, LTEXTUIIDX::T_TITLE_MAMEROOM);
    CloseButton();
    // Centre of the top caption. With 3 rows the height is 600, so the rows start at 192, 60 and
    // -72.
    float y = height / 2 - 72 - 36;
    for (int i = 0; i < kind_.count; ++i, y -= kRowHeight) BuildRow(kind_.rows[i], y);
    ButtonAt({0, 62 - height / 2}, LTEXTUIIDX::T_CREATE, CALL(OnOK), {300, 80});
}

void MakeRoomPopup::BuildRow(ROOM_BUTTON_TYPE type, float y) {
    const LTEXTUIIDX captions[] = {LTEXTUIIDX::T_ANTI, LTEXTUIIDX::T_PLAYER, kind_.option};
    Text({0, y}, 600, captions[static_cast<size_t>(type)], Style::kCaption);
    const auto in = In(Group({0, y - 60}));
    for (int i = 0; i < kChoices; ++i) {
        Object* choice = Image({}, "CHOICE", {kWidest, 72}, "Lobby")->object;
        choice->name = kNames[static_cast<size_t>(type)] + std::to_string(i);
        auto* touch = choice->Add<Collider>();
        touch->SetDepth(choice->Get<Sprite>()->Depth());
        auto* toggle = choice->Add<Toggle>();
        toggle->SetSprites("CHOICE", "CHOICE_ON");
        toggle->group = 1;
        toggle->onChange = [this, type, i](bool on) {
            // The toggle that goes off reports too, but it must not overwrite the new choice.
            if (on) OnItemClick(type, i);
        };
        const auto inside = In(choice);
        Text({0, 1}, 0, {}, kChoice);
        At(type).toggles.push_back(toggle);
    }
}

void MakeRoomPopup::Show(bool bShow, const R_00_SHOW_MAKEROOMFORM01& info) {
    Fill(ROOM_BUTTON_TYPE::ANTI, info.lANTELIST, info.nUSEFILTER_ANTE == 1);
    Fill(ROOM_BUTTON_TYPE::PLAYER, info.lPLAYERLIST, info.nUSEFILTER_PLAYER == 1);
    Fill(ROOM_BUTTON_TYPE::OPTION, info.lOPTIONLIST, info.nUSEFILTER_OPTION == 1);
    bShow ? Open() : OnClose();
}

void MakeRoomPopup::Show(bool bShow) {
    const auto* play = cPlayInfomationManager::GetInstance();
    // The three ones make the rows clickable, as nUSEFILTER_... does in the message.
    Show(bShow, {play->_PlayerInfo, play->_AntiInfo, play->_OptionInfo, 1, 1, 1});
}

// Skips the first entry, because it means "any".
template <class Entry>
void MakeRoomPopup::Fill(ROOM_BUTTON_TYPE type, const List<Entry>& entries, bool open) {
    Row& row = At(type);
    row.values.clear();
    for (size_t i = 1; i < entries.size(); ++i) {
        row.values.push_back(Value(entries[i]));
        // If no entry is marked, the earlier choice stays as long as the list still has it. If
        // several are marked, the last one wins.
        if (entries[i].nCURRENTSET == 1) row.chosen = row.values.back();
    }
    // A value without a toggle must not be chosen, except in a row that the window doesn't show.
    const size_t shown = std::min(row.toggles.size(), row.values.size());
    // With 10 values and 8 toggles, 8 values stay. A hidden row has no toggles, so shown is 0 and
    // trimming would lose its values.
    if (!row.toggles.empty()) row.values.resize(shown);
    if (std::ranges::find(row.values, row.chosen) == row.values.end()) row.chosen = 0;
    // Up to 4 choices stand 232 apart. 8 choices get 1120 / 8 = 140 each, which leaves a width of
    // 128. The 1 avoids a division by zero for an empty list.
    const float step = std::min(kWidest + kChoiceGap, (kWidth - 40) / static_cast<float>(std::max<size_t>(shown, 1)));
    const int width = static_cast<int>(step - kChoiceGap);
    for (size_t i = 0; i < row.toggles.size(); ++i) {
        Object* choice = row.toggles[i]->object;
        choice->SetActive(i < shown);
        if (i >= shown) continue;
        // Centres the choices: 3 of them stand at -232, 0 and 232. Here shown is at least 1, so
        // the subtraction can't wrap around.
        choice->SetLocalPosition({step * (static_cast<float>(i) - static_cast<float>(shown - 1) / 2), 0});
        choice->Get<Sprite>()->SetWidth(width);
        choice->Get<Collider>()->SetSize(width, 72);
        // A row that isn't open still shows its choice, but takes no clicks.
        choice->Get<Collider>()->SetEnabled(open);
        CaptionOf(row.toggles[i].get())->SetWidth(width - 20);
        // One further than in values, because the "any" entry was skipped there.
        CaptionOf(row.toggles[i].get())->SetText(Name(entries[i + 1]));
    }
    ShowChosen(row);
}

void MakeRoomPopup::ShowChosen(const Row& row) {
    for (size_t i = 0; i < row.toggles.size(); ++i)
        row.toggles[i]->SetValue(i < row.values.size() && row.values[i] == row.chosen, false);
}

// The index is in range, because Fill hides the toggles that have no value.
void MakeRoomPopup::OnItemClick(ROOM_BUTTON_TYPE type, int nIdx) { At(type).chosen = At(type).values[nIdx]; }

void MakeRoomPopup::OnOK() {
    const int64_t ante = At(ROOM_BUTTON_TYPE::ANTI).chosen;
    SessionRequests::req_MakeRoom(cGlobalFunctions::Get_HighMoney(ante), cGlobalFunctions::Get_LowMoney(ante),
                                  static_cast<int>(At(ROOM_BUTTON_TYPE::OPTION).chosen),
                                  static_cast<int>(At(ROOM_BUTTON_TYPE::PLAYER).chosen));
}
