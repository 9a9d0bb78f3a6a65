/*
 * Looks up, by game code, the title name, the seat layout and the two room popups of a game's
 * lobby.
 */
#include "app/lobby/lobby_customizer.h"

#include "core/store/launch_settings.h"

namespace {

// Gives each window the same function type, so that the table can hold them side by side and the
// instance is fetched at each use.
template <class Window>
RoomListPopup* Rooms() {
    return Window::GetInstance();
}
template <class Window>
MakeRoomPopup* Form() {
    return Window::GetInstance();
}

}  // namespace

const LobbyCustomizer* LobbyCustomizer::Of(const std::string& gameCode) {
    constexpr auto &few = RoomCell::kFewSeats, &many = RoomCell::kManySeats;
    // Built at the first call, which is when tienlenSolo is read. The pointers handed out stay
    // valid afterwards.
    static const std::map<std::string, LobbyCustomizer> m_lobbys{
        {"36", {"SUSUN", few, Rooms<PANEL_RoomListBixa>, Form<PANEL_MakeRoomBixa>}},
        {"37", {"DOMINO", few, Rooms<PANEL_RoomList>, Form<PANEL_MakeRoomDomino>}},
        {"38", {"TEXASPOKER", many, Rooms<PANEL_RoomList>, Form<PANEL_MakeRoomHoldem>}},
        {"39", {"rodave99", many, Rooms<PANEL_RoomList>, Form<PANEL_MakeRoomHoldem>}},
        {"40", {"ZivizedSolo", few, Rooms<PANEL_RoomListBixa>, Form<PANEL_MakeRoomBixa>}},
        {"41",
         {LaunchSettings::tienlenSolo ? "Tienlen" : "Zivized", few, Rooms<PANEL_RoomListBramel>,
          Form<PANEL_MakeRoomBramel>}},
    };
    const auto lobby = m_lobbys.find(gameCode);
    return lobby == m_lobbys.end() ? nullptr : &lobby->second;
}
