#pragma once
#include "app/lobby/play_infomation_manager.h"
#include "app/lobby/rooms/room_cell.h"
#include "app/popup/popup_base.h"

// The differences between the room lists of the games.
struct RoomListKind {
    bool player, option;  // whether rooms can be filtered by number of players and by option, not only by ante
    bool sort;            // whether the player can sort; if not, the emptiest rooms come first
};

// Shows the rooms of the channel.
class RoomListPopup : public PopupBase {
public:
    std::vector<st00_ROOM01> _listRoomInfo;
    // The chosen filters, as places in the lists of cPlayInfomationManager; 0 filters nothing.
    int _nStateAnti = 0, _nStatePlayerCount = 0, _nStateOption = 0;
    int _nStateSort = -1;  // -1: not sorted, 0: emptiest first, 1: fullest first

    FIELD(Label, m_lbAnti);
    FIELD(Label, m_lbPlayerCount);
    FIELD(Label, m_lbOption);
    FIELD(Sprite, m_sprSortPerson);
    FIELD(Object, m_panelNoList);
    FIELD(Button, m_btnReflesh);
    Ref<cScrollViewManagerH> m_scrollMgr;

    explicit RoomListPopup(const RoomListKind& kind) : kind_(kind) {}
    void Show(bool bShow, std::vector<st00_ROOM01> listInfo, const RoomCell::Shape& shape);
    void RefreshRoomList(std::vector<st00_ROOM01> listInfo);
    void AddRoomList(const std::vector<st00_ROOM01>& listInfo);

    void OnAnti();
    void OnPlayerCount();
    void OnOption();
    void OnSortPlayerAmount();
    void OnRefresh();
    void OnImmediatelyStart();
    void OnItemClick(int nRoomNO);
    void OnMakeRoom();

    void Build() override;
    void EnableWindow(bool bIsEnable) override;
    void AfterAnimation(int nValue) override;
    void OnFrame() override;

private:
    void BuildFilters();
    void BuildList();
    void BuildNotice();
    void SetFilters();
    void SetSortState(int state);
    void SetListInfo();
    void LockRefresh();
    Routine DelayRefleshButton();

    const RoomListKind& kind_;
    std::optional<float> isWait_;  // seconds since the latest rooms came; empty if OnFrame has none to show
    Running refreshLock_;
};

template <const RoomListKind& kind>
class RoomListOf : public Popup<RoomListOf<kind>, RoomListPopup> {
public:
    RoomListOf() : Popup<RoomListOf<kind>, RoomListPopup>(kind) {}
};
inline constexpr RoomListKind kRoomList{true, true, true};
inline constexpr RoomListKind kRoomListBixa{true, false, false};
inline constexpr RoomListKind kRoomListBramel{false, true, false};
inline constexpr RoomListKind kRoomListZivized = kRoomList;
using PANEL_RoomList = RoomListOf<kRoomList>;
using PANEL_RoomListZivized = RoomListOf<kRoomListZivized>;  // no lobby opens it today
using PANEL_RoomListBixa = RoomListOf<kRoomListBixa>;
using PANEL_RoomListBramel = RoomListOf<kRoomListBramel>;
