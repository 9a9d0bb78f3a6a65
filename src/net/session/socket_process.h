#pragma once
#include <map>

#include "engine/scene/object.h"
#include "engine/scene/routine.h"
#include "net/session/session_requests.h"
#include "protocol/wire/byte_buffer.h"

struct AssetAtHand;

// The session with the main server: signs in, keeps the connection alive, and passes the server's messages on to the
// screens.
class cSocketProcess : public Component, public SessionRequests {
public:
    static inline Ref<cSocketProcess> _g_Instance;
    static cSocketProcess* GetInstance() { return _g_Instance.get(); }

    static inline bool _bProcessBlock = true;  // whether packets wait, because a scene is loading
    static inline bool _bProcessPing = false;  // whether the server is pinged, and long silence ends the connection
    static inline bool _bBookReqShop = false;  // whether the shop opens with the next lobby
    static inline int _nReconnect = 0;         // 1: the next login ends another device's session with this account
    static inline float _fPingTickCount = 0, _fPingReqCheck = 0, _fSendPingTime = 0;

    struct Handler {
        const char* name;
        std::function<void(ByteBuffer& body)> run;
    };
    // Adds a handler. Returns false, and changes nothing, if the id already has one.
    bool SetPEHandler(int index, Handler handler) { return _dicFunc.emplace(index, std::move(handler)).second; }
    bool Handles(int index) const { return _dicFunc.contains(index); }
    // Runs the handler of a message, if there is one. Returns false only if the handler failed.
    bool Handle(int id, ByteBuffer& body) const;
    size_t HandlerCount() const { return _dicFunc.size(); }

    void req_InfoLogin(const std::string& szID, const std::string& szPwd);
    // Ends the connection to the main server, and announces the end of the session.
    static void ResetConnection();
    static bool isReadyConnection();
    // Connects to the server stored in cGlobalInfos, unless a connection is already there.
    static bool ReadyConnection();
    static bool GetProcessBlock() { return _bProcessBlock; }
    static void SetProcessBlock(bool bBlock) { _bProcessBlock = bBlock; }
    static int GetReconnect() { return _nReconnect; }
    static void SetReconnect(int nReconnect) { _nReconnect = nReconnect; }
    static void SetPingProcess(bool bSet) { _bProcessPing = bSet; }
    // Watches a new connection. Pings begin only after the server's greeting.
    static void AwaitGreeting();
    static void ResetPingTime() { _fPingTickCount = _fPingReqCheck = _fSendPingTime = 0; }

    void OnCreate() override;
    void OnSceneLoaded(const std::string& scene) override;
    void OnFrame() override;
    void OnQuit() override;

private:
    void InitializeDelegate();
    void AddSessionHandlers();
    void AddLobbyHandlers();
    void AddSocialHandlers();
    void AddRewardHandlers();

    void OnAssetAtHand(const AssetAtHand& asset);
    void PingProcess();
    void DisPingProcess();
    void SocketProcess();

    std::map<int, Handler> _dicFunc;
    float _fDisPingReqCheck = 0, _fDisPingProcess = 0;
};

// Creates the object that manages the server connections.
void AddSession();
