#pragma once
#include "app/popup/popup_base.h"
#include "core/text/tables/app.h"
#include "protocol/main/lobby.h"

enum class ROOM_BUTTON_TYPE { ANTI, PLAYER, OPTION };

struct MakeRoomKind {
    int count;
    ROOM_BUTTON_TYPE rows[3];
    LTEXTUIIDX option = LTEXTUIIDX::T_TYPE;  // caption of the row of options
};

class MakeRoomPopup : public PopupBase {
public:
    explicit MakeRoomPopup(const MakeRoomKind& kind) : kind_(kind) {}
    void Show(bool bShow, const R_00_SHOW_MAKEROOMFORM01& info);
    // Offers the same choices as the lobby.
    void Show(bool bShow);
    void OnItemClick(ROOM_BUTTON_TYPE type, int nIdx);
    void OnOK();

    void Build() override;

private:
    struct Row {
        std::vector<Ref<Toggle>> toggles;  // empty if this window doesn't show the row
        std::vector<int64_t> values;       // antes, player counts or options
        int64_t chosen = 0;
    };
    void BuildRow(ROOM_BUTTON_TYPE type, float y);
    template <class Entry>
    void Fill(ROOM_BUTTON_TYPE type, const List<Entry>& entries, bool open);
    void ShowChosen(const Row& row);
    Row& At(ROOM_BUTTON_TYPE type) { return rows_[static_cast<size_t>(type)]; }

    const MakeRoomKind& kind_;
    std::array<Row, 3> rows_;
};

template <const MakeRoomKind& kind>
class MakeRoomOf : public Popup<MakeRoomOf<kind>, MakeRoomPopup> {
public:
    MakeRoomOf() : Popup<MakeRoomOf<kind>, MakeRoomPopup>(kind) {}
};

// The rows of choices in each window for a new room, from top to bottom.
struct MakeRoomKinds {
    using enum ROOM_BUTTON_TYPE;
    static constexpr MakeRoomKind kHoldem{3, {ANTI, PLAYER, OPTION}};
    static constexpr MakeRoomKind kDomino{3, {ANTI, OPTION, PLAYER}};
    static constexpr MakeRoomKind kBramel{2, {ANTI, OPTION}};
    static constexpr MakeRoomKind kBixa{1, {ANTI}};
    static constexpr MakeRoomKind kZivized = kBramel;
    static constexpr MakeRoomKind kAny{3, {ANTI, PLAYER, OPTION}, LTEXTUIIDX::T_OPTION};
};
using PANEL_MakeRoomHoldem = MakeRoomOf<MakeRoomKinds::kHoldem>;
using PANEL_MakeRoomDomino = MakeRoomOf<MakeRoomKinds::kDomino>;
using PANEL_MakeRoomBramel = MakeRoomOf<MakeRoomKinds::kBramel>;
using PANEL_MakeRoomBixa = MakeRoomOf<MakeRoomKinds::kBixa>;
// No lobby opens these two today.
using PANEL_MakeRoomZivized = MakeRoomOf<MakeRoomKinds::kZivized>;
using PANEL_MakeRoom = MakeRoomOf<MakeRoomKinds::kAny>;
