/*
 * Builds the lobby scene under a single root object: the play settings, the lobby screen and the
 * chat first, then the room lists and room forms of the different games, and last the windows for
 * people, passwords, shop, rewards and tournaments and the common popups.
 */
#include "app/lobby/lobby_scene.h"

#include "app/lobby/lobby_interface.h"
#include "app/lobby/tournament/tournament_windows.h"
#include "app/login/pads/password_popups.h"
#include "app/popup/common/common_popups.h"
#include "app/social/chat/chat_manager.h"
#include "app/social/people_windows.h"
#include "app/social/rewards/reward_windows.h"
#include "app/social/shop/shop.h"
#include "engine/device/window.h"

void BuildLobbyScene() {
    Object* root = Object::Make("UI Root");
    root->Add<UIRoot>();
    ADD(cPlayInfomationManager, root);
    ADD(cLobbyInterface, root);
    ADD(cChatManager, root);
    ADD(PANEL_RoomList, root);
    ADD(PANEL_RoomListBixa, root);
    ADD(PANEL_RoomListBramel, root);
    ADD(PANEL_MakeRoomHoldem, root);
    ADD(PANEL_MakeRoomDomino, root);
    ADD(PANEL_MakeRoomBramel, root);
    ADD(PANEL_MakeRoomBixa, root);
    AddPeopleWindows(root);
    AddPasswordPopups(root);
    AddShopWindows(root);
    AddLobbyRewardWindows(root);
    AddTournamentWindows(root);
    AddCommonPopups(root);
}
