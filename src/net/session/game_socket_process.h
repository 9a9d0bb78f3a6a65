#pragma once
#include <map>

#include "engine/scene/object.h"
#include "protocol/wire/byte_buffer.h"

// Takes the client into a room: answers the room server's greeting, and leaves the connection to the table's scene once
// the player is in.
class cGameSocketProcess : public Component {
public:
    static inline Ref<cGameSocketProcess> _g_Instance;
    static inline bool _bProcessBlock = true;  // whether packets are left to the table

    static cGameSocketProcess* GetInstance() { return _g_Instance.get(); }
    static bool GetProcessBlock() { return _bProcessBlock; }
    static void SetProcessBlock(bool bBlock) { _bProcessBlock = bBlock; }
    // Waits behind the loading circle for the server's next step towards the room. If none comes, the connection ends.
    static void AwaitRoom();
    // Whether the client waits for a room server to let the player in.
    static bool IsEntering();
    static void ResetConnection();
    static bool isReadyConnection();
    // Connects to the server stored in cGlobalInfos, unless a connection is already there.
    static bool ReadyConnection();
    size_t HandlerCount() const { return _dicFunc.size(); }

    void OnCreate() override;
    void OnFrame() override;

private:
    void SocketProcess();
    template <int Server>
    void AddServer();
    template <int Server>
    void AskToEnter();
    template <int Server>
    void Enter(ByteBuffer& body);

    std::map<int, std::function<void(ByteBuffer& body)>> _dicFunc;
    static inline float _fSilence = 0;  // seconds since the last step towards the room
};
