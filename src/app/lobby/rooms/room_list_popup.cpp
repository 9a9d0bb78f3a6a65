/*
 * Lists the rooms of the channel and lets the player filter, sort, join and create them.
 * _listRoomInfo keeps the rooms as they came, and SetListInfo derives the visible list from it
 * whenever rooms, filters or sorting change. Show stores the rooms and opens the window, but they
 * appear only when AfterAnimation reports the end of the opening. Later messages replace or extend
 * the stored rooms and start isWait_, and OnFrame shows them after a short pause.
 */
#include "app/lobby/rooms/room_list_popup.h"

#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "net/session/session_requests.h"
#include "net/session/session_sending.h"

namespace {

constexpr Vec2 kWindow{1200, 662}, kList{1140, 408}, kListAt{-8, -31};
constexpr float kHeadY = 215;
constexpr int kRowsOnView = 4;
constexpr float kUntilShown = 0.3f, kRefreshLock = 3;

// Returns the entry that a filter asks for, or null if it filters nothing.
template <class Entry>
const Entry* Wanted(const List<Entry>& list, int chosen) {
    // Place 0 means "any". A place beyond the end also gives null, for example 4 in a list of 4
    // entries.
    return chosen > 0 && chosen < static_cast<int>(list.size()) ? &list[chosen] : nullptr;
}

template <class Record>
int64_t Ante(const Record& record) {
    return cGlobalFunctions::Get_INT64(record.nANTEMONEY_H, record.nANTEMONEY_L);
}

}  // namespace

void RoomListPopup::Build() {
    Window(kWindow, LTEXTUIIDX::T_ROOMLIST);
    CloseButton();
    BuildFilters();
    BuildList();
    BuildNotice();
    ButtonAt({176, -284}, LTEXTUIIDX::ROOMLIST_MAKEROOM, CALL(OnMakeRoom), {280, 76}, Style::kIvoryButton);
    ButtonAt({444, -284}, LTEXTUIIDX::T_PLAY, CALL(OnImmediatelyStart), {224, 76});
}

void RoomListPopup::BuildFilters() {
    float x = -454;
    // Returns the current place and moves x on by 248, so a missing filter leaves no gap. Three
    // filters stand at -454, -206 and 42, which puts the sort button at 210.
    const auto next = [&] { return Vec2{std::exchange(x, x + 248), kHeadY}; };
    m_lbAnti = SelectorAt(next(), LTEXTUIIDX::T_ANTI, CALL(OnAnti));
    // The label stays null in a game without this filter, so SetFilters has to test it.
    if (kind_.player) m_lbPlayerCount = SelectorAt(next(), LTEXTUIIDX::T_PLAYER, CALL(OnPlayerCount));
    if (kind_.option) m_lbOption = SelectorAt(next(), LTEXTUIIDX::T_TYPE, CALL(OnOption));
    if (kind_.sort) {
        Button* sort = ButtonAt({x - 80, kHeadY}, {}, CALL(OnSortPlayerAmount), {76, 76}, Style::kIvoryButton);
        const auto in = In(sort->object);
        m_sprSortPerson = Image({0, 3}, "ICON_DEFAULT", {}, "Lobby");
    }
    m_btnReflesh = IconAt({520, kHeadY}, "ICON_REFRESH", CALL(OnRefresh));
}

void RoomListPopup::BuildList() {
    ScrollView* view = ListAt(kListAt, kList);
    Object* bar = Group({kListAt.x + kList.x / 2 + 14, kListAt.y}, "scrollbar");
    const auto in = In(bar);
    Sprite* back = Image({}, "SCROLL_BACK", {12, kList.y});
    view->SetBar(back, Image({}, "SCROLL_BAR", {12, 40}));
    auto* filler = view->object->Add<cCustomH>();
    m_scrollMgr = view->object->Add<cScrollViewManagerH>();
    m_scrollMgr->dragSV = view;
    m_scrollMgr->scrollbar = bar;
    m_scrollMgr->custom = filler;
    m_scrollMgr->m_bVertical = true;
    m_scrollMgr->_nVerticalViewCnt = kRowsOnView;
    // 408 / 4 gives 102 for each row, which leaves 6 between cells 96 high.
    m_scrollMgr->m_ItemHeight = kList.y / kRowsOnView;
}

void RoomListPopup::BuildNotice() {
    m_panelNoList = Group({0, kListAt.y});
    const auto in = In(m_panelNoList.get());
    Image({0, 50}, "GLYPH_SEARCH", {96, 96})->SetTint(Style::kFaint);
    Text({0, -40}, 900, LTEXTUIIDX::M_NO_LIST_ROOM, Style::kMessage);
    m_panelNoList->SetActive(false);
}

void RoomListPopup::Show(bool bShow, std::vector<st00_ROOM01> listInfo, const RoomCell::Shape& shape) {
    // Stores the rooms even when the window is to close.
    _listRoomInfo = std::move(listInfo);
    if (!bShow) return OnClose();
    m_scrollMgr->_nHorizonViewCnt = shape.columns;
    // Two columns get 570 each for cells 562 wide, one column gets 1140 for a cell 1132 wide.
    m_scrollMgr->m_ItemWidth = kList.x / static_cast<float>(shape.columns);
    // Both this function and the cells keep a reference to the shape, so it must outlive them. The
    // static shapes of RoomCell do.
    m_scrollMgr->pfItem = [this, &shape](Object* cell) {
        cell->Add<RoomCell>(shape, [this](int nRoomNO) { OnItemClick(nRoomNO); });
    };
    Open(false);
}

// Replaces the stored rooms. The 0 starts the pause in OnFrame, and the refresh button is locked
// anew.
void RoomListPopup::RefreshRoomList(std::vector<st00_ROOM01> listInfo) {
    _listRoomInfo = std::move(listInfo);
    isWait_ = 0;
    LockRefresh();
}

// Appends without looking for duplicates. Setting isWait_ to 0 again restarts the pause, so
// several messages in a row lead to one update of the list.
void RoomListPopup::AddRoomList(const std::vector<st00_ROOM01>& listInfo) {
    _listRoomInfo.insert(_listRoomInfo.end(), listInfo.begin(), listInfo.end());
    isWait_ = 0;
}

// Runs for showing and for hiding alike, so the window starts without filters and without rooms of
// the last visit.
void RoomListPopup::EnableWindow(bool bIsEnable) {
    PopupBase::EnableWindow(bIsEnable);
    _nStateAnti = _nStatePlayerCount = _nStateOption = 0;
    SetFilters();
    // Without a sort button the emptiest rooms come first. With one, the rooms keep the order of
    // the server until the player sorts.
    SetSortState(kind_.sort ? -1 : 0);
    m_scrollMgr->ClearList();
    m_panelNoList->SetActive(false);
    // Drops a pending update, which would otherwise fill the list that was just cleared.
    isWait_.reset();
}

void RoomListPopup::AfterAnimation(int nValue) {
    PopupBase::AfterAnimation(nValue);
    // Other values than 0 don't mean the end of the opening, so there is nothing to fill yet.
    if (nValue != 0) return;
    SetListInfo();
    LockRefresh();
}

// Shows new rooms after a moment, because more may follow in another message.
void RoomListPopup::OnFrame() {
    // The test for an empty isWait_ must come first, because the second half reads and advances
    // it.
    if (!isWait_ || (*isWait_ += Clock::Step()) <= kUntilShown) return;
    isWait_.reset();
    SetListInfo();
}

void RoomListPopup::SetFilters() {
    const auto* play = cPlayInfomationManager::GetInstance();
    if (!play) return;
    const auto set = [](Label* label, int& chosen, const auto& entries) {
        // chosen is a reference, so a filter whose place no longer exists in a shorter list really
        // goes back to 0.
        if (chosen >= static_cast<int>(entries.size())) chosen = 0;
        if (label) label->SetText(entries.empty() ? TextOf(LTEXTUIIDX::T_NO_DATA) : entries[chosen].szFILTERNAME);
    };
    set(m_lbAnti.get(), _nStateAnti, play->_AntiInfo);
    m_lbAnti->SetText(m_lbAnti->PlainText());  // the colours of money need a dark background
    set(m_lbPlayerCount.get(), _nStatePlayerCount, play->_PlayerInfo);
    set(m_lbOption.get(), _nStateOption, play->_OptionInfo);
}

void RoomListPopup::SetSortState(int state) {
    constexpr const char* kIcons[] = {"ICON_DEFAULT", "ICON_MANY", "ICON_MINORITY"};
    _nStateSort = state;
    // States start at -1, so the icon is one place further: -1 gives ICON_DEFAULT and 1 gives
    // ICON_MINORITY. The sprite is null in games without sorting.
    if (m_sprSortPerson) m_sprSortPerson->SetSprite(kIcons[state + 1]);
}

void RoomListPopup::SetListInfo() {
    // Has to run first, because it resets filters that point beyond their lists before they are
    // used below.
    SetFilters();
    const auto* play = cPlayInfomationManager::GetInstance();
    const auto* ante = Wanted(play->_AntiInfo, _nStateAnti);
    const auto* players = Wanted(play->_PlayerInfo, _nStatePlayerCount);
    const auto* option = Wanted(play->_OptionInfo, _nStateOption);
    std::vector<cItemInfo<st00_ROOM01>> rooms;
    // A room must pass all filters, and a null filter lets it through. Values are compared, not
    // places in the lists.
    for (const auto& room : _listRoomInfo)
        if ((!ante || Ante(room) == Ante(*ante)) && (!players || room.nMAXCOUNT == players->nCOUNT) &&
            (!option || room.nOPTIONIDX == option->nOPTIONIDX))
            rooms.push_back({0, room});

    const auto users = [](const auto& room) -> int { return room.customI.nCURCOUNT; };
    // Stable sorting keeps the server's order among rooms with equally many players. State -1
    // skips both sorts.
    if (_nStateSort == 0) std::ranges::stable_sort(rooms, std::less(), users);
    if (_nStateSort == 1) std::ranges::stable_sort(rooms, std::greater(), users);
    // Numbered after filtering and sorting, so that idx is the place in the visible list.
    for (size_t i = 0; i < rooms.size(); ++i) rooms[i].idx = static_cast<int>(i);
    // Must come before the next line, which moves the rooms away.
    m_panelNoList->SetActive(rooms.empty());
    m_scrollMgr->SetListUpdate(std::move(rooms));
}

void RoomListPopup::OnAnti() {
    _nStateAnti = cPlayInfomationManager::Next(_nStateAnti, cPlayInfomationManager::GetInstance()->_AntiInfo);
    SetListInfo();
}

void RoomListPopup::OnPlayerCount() {
    _nStatePlayerCount =
        cPlayInfomationManager::Next(_nStatePlayerCount, cPlayInfomationManager::GetInstance()->_PlayerInfo);
    SetListInfo();
}

void RoomListPopup::OnOption() {
    _nStateOption = cPlayInfomationManager::Next(_nStateOption, cPlayInfomationManager::GetInstance()->_OptionInfo);
    SetListInfo();
}

void RoomListPopup::OnSortPlayerAmount() {
    // The first press goes from -1 to 0, further ones switch between 1 and 0. Only EnableWindow
    // brings back -1.
    SetSortState(_nStateSort == 0 ? 1 : 0);
    SetListInfo();
}

void RoomListPopup::OnRefresh() { SessionRequests::req_RefreshRoomList(); }

// Joins a room with the ante of the last one and the lobby's other choices, or any room if no last one is known.
void RoomListPopup::OnImmediatelyStart() {
    const auto& room = cGlobalInfos::GetGameChannelInfo();
    if (!room) return SessionRequests::req_QuickJoin(0, 0, 0, 0);
    const auto* play = cPlayInfomationManager::GetInstance();
    SessionRequests::req_QuickJoin(play->GetSelectPlayer().nCOUNT, room->nANTE_H, room->nANTE_L,
                                   play->GetSelectOption().nOPTIONIDX);
}

void RoomListPopup::OnItemClick(int nRoomNO) {
    SessionRequests::req_JoinRoom(nRoomNO);
    // Asks for a new list as well, unless the button is still locked after the last one.
    if (m_btnReflesh->Usable()) OnRefresh();
}

// Sends the choices made in the lobby, not the filters of this window.
void RoomListPopup::OnMakeRoom() {
    const auto* play = cPlayInfomationManager::GetInstance();
    const auto ante = play->GetSelectAnti();
    Ask(S_00_REQ_MAKEROOMINFO01{play->GetSelectPlayer().nCOUNT, ante.nANTEMONEY_H, ante.nANTEMONEY_L,
                                play->GetSelectOption().nOPTIONIDX});
}

void RoomListPopup::LockRefresh() {
    // Without this the older routine would unlock too early: after lists at 0 and 2 seconds, it
    // would free the button at 3 instead of 5.
    refreshLock_.Stop();
    refreshLock_ = Start(DelayRefleshButton());
}

Routine RoomListPopup::DelayRefleshButton() {
    m_btnReflesh->SetUsable(false);
    co_await Seconds(kRefreshLock);
    m_btnReflesh->SetUsable(true);
}
