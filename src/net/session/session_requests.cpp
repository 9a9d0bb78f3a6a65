#include "net/session/session_requests.h"

#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "net/session/session_sending.h"
#include "protocol/main/lobby.h"
#include "protocol/main/main_screen.h"
#include "protocol/main/rooms.h"

void SessionRequests::req_Ping() { Tell(S_00_REQ_PING01{}); }
void SessionRequests::req_DelayPing() { Tell(S_00_REQ_DELAYPING01{}); }
void SessionRequests::_req_GameReconnect(int nReconnect) { Ask(S_00_REQ_RECONNECTGAME01{nReconnect}); }
void SessionRequests::req_ChangeLanguage() { Ask(S_00_REQ_CHANGELANG{Config::getInt(CONFIGIDX::LANGUAGE)}); }
void SessionRequests::req_ShowPopupTutorial() { Ask(S_00_REQ_TUTORIALPOP01{}); }
void SessionRequests::req_StartTutorial() { Ask(S_00_REQ_TUTORIALSTART01{}); }
void SessionRequests::req_TutorialReward(bool bIsSuccess) { Ask(S_00_REQ_TUTORIALREWARD01{bIsSuccess}); }
void SessionRequests::req_EventWeb() { Ask(S_00_REQ_EVENTWEBVIEW01{}); }

void SessionRequests::req_RefreshMoney(int type) { Ask(S_00_REQ_REFRESHASSET01{type}); }
void SessionRequests::req_EnterLobby(const std::string& strGameCode) { Ask(S_00_REQ_ENTERGAME01{strGameCode}); }
void SessionRequests::req_CompleteCheckAsset(const std::string& strGameCode) {
    Ask(S_00_REQ_BUNDLECHECKDONE01{strGameCode});
}
void SessionRequests::_req_OtherGames() { Ask(S_00_REQ_OTHERGAMES01{}); }

void SessionRequests::req_ExitLobby() { Ask(S_00_REQ_EXITLOBBY01{}); }
void SessionRequests::req_QuickJoin(int nPlayerCount, int nAnti_H, int nAnti_L, int nOptionIdx) {
    Ask(S_00_REQ_QUICKJOIN01{nPlayerCount, nAnti_H, nAnti_L, nOptionIdx});
}
void SessionRequests::req_MakeRoom(int nMoney_H, int nMoney_L, int nOptionIdx, int nPlayerCount) {
    Ask(S_00_REQ_CREATEROOM01{nPlayerCount, nMoney_H, nMoney_L, nOptionIdx});
}
void SessionRequests::req_ChangePlaySet(int nMoney_H, int nMoney_L, int nOptionIdx, int nPlayerCount) {
    Ask(S_00_REQ_SAVEGAMEPLAYSET01{nPlayerCount, nMoney_H, nMoney_L, nOptionIdx});
}
void SessionRequests::req_JoinRoom(int nRoomNO) { Ask(S_00_REQ_ENTERROOM01{nRoomNO}); }
void SessionRequests::req_RefreshRoomList() { Ask(S_00_REQ_ROOMLISTREF01{}); }
void SessionRequests::req_RoomList() { Ask(S_00_REQ_ROOMLIST01{}); }
void SessionRequests::req_RecentRoom() { Ask(S_00_REQ_RECENTROOM01{}); }
void SessionRequests::req_ChangeChannel(int nChannelLevel) { Ask(S_00_REQ_CHANGECHANNEL01{nChannelLevel}); }
void SessionRequests::req_ChatMessage(const std::string& strMessage) {
    Tell(S_00_REQ_LOBBYCHAT01{WithoutMarks(strMessage)});
}
void SessionRequests::req_ChatEmoticon(int nIdx) { Tell(S_00_REQ_LOBBYEMOTICON01{nIdx}); }
