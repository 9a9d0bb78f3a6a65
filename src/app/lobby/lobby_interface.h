#pragma once
#include "app/lobby/channel_button_manager.h"
#include "app/lobby/lobby_customizer.h"
#include "app/lobby/piggy_bank.h"
#include "app/lobby/player_screen.h"
#include "app/social/chat/chat_balloon.h"
#include "net/session/session_requests.h"

// The lobby of one game, where the player chooses a room.
class cLobbyInterface : public PlayerScreen {
public:
    static cLobbyInterface* GetInstance() { return _g_Instance.get(); }

    // A button that leads straight into a room with a certain ante.
    struct Entry {
        Ref<Button> m_btnAnti;
        Ref<Bar> m_sprEntyGageBar;
        Ref<Label> m_lbEntyValue;
        Ref<Widget> m_sprAntiCover;  // shown while the server offers no ante here
        float m_EntyPercent = 0;     // how crowded its rooms are, 0..1
        int64_t m_EntyLongValue = 0;
    };
    std::array<Entry, 4> entries;

    // The chosen game option and number of players.
    FIELD(Label, lb_Option1);
    FIELD(Label, lb_Option2);

    FIELD(Sprite, m_sprGameTitle);
    FIELD(Sprite, m_sprBg);
    FIELD(Button, m_btnRejoin);
    FIELD(Button, m_BtnScreen);
    Ref<ItemChatBalloon> m_myBalloon;
    Ref<PiggyBank> piggy;

    static const LobbyCustomizer* GetCurrentLobby();
    void SetGameTitle();
    void SetMyInfo();
    // Asks the server to offer a tutorial, if the game has one and that offer was not answered before.
    void CheckFirstJoinLobby();
    void SetSaveMoneyInfo();
    void SetPlaySettings(const R_00_REF_GAMEPLAYSET01& settings);
    void SetFilter(int nAnti, int nOption, int nPlayer);
    void EntySetting(const R_00_REF_ANTECCUDATA01& info);
    void SetReconnectRoom(const R_00_REF_RECENTROOM01& news);
    void ReceiveChatMessage(const R_00_REF_LOBBYCHAT01& chat);
    void ReceiveChatEmoticon(const R_00_SHOW_LOBBYEMOTICON01& news);
    static std::string GetEntyMoneyString(int64_t money);

    void OnEntyBtnLevel(int slot);
    void OnOption1Btn();
    void OnOption2Btn();
    void OnReJoin();
    void OnMyPhotoClick();
    void OnSaveMoney() { SessionRequests::req_SaveMoney(); }
    void OnDeathMatch() { SessionRequests::req_DeathMatch(); }
    void OnRoomList() { SessionRequests::req_RoomList(); }
    void OnExitLobby() { SessionRequests::req_ExitLobby(); }
    void OnScreen();
    void OnQUIT() override { OnExitLobby(); }

    void Build() override;
    void OnCreate() override;
    void OnStart() override;

private:
    static inline Ref<cLobbyInterface> _g_Instance;
    bool OthersTakeBackKey() override;
    void BuildEntries();
    void BuildMenu();
    void AskForCrowds();
    void ShowScreenButton();

    void HearMyInfo();
    void PlayEntry();
    void SceneAniEndEntyEff();
    Routine EntyEff();

    void RoomShow(const R_00_SHOW_ROOMLIST01& rooms);
    void RoomRefresh(const R_00_REF_ROOMLIST01& rooms);
    void RoomAdd(const R_00_ADD_ROOMLIST01& rooms);
    void ShowMakeRoom(const R_00_SHOW_MAKEROOMFORM01& form);
    void CloseRooms();

    Ref<Picture> hall_;  // background in the colour of the game
    Running entyEff_;
};
