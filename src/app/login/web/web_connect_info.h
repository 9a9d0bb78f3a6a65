#pragma once
#include "app/popup/message_box.h"

// Asks where the main server is and connects to it: the one way into the main session, after signing in as well as when
// a request finds the connection gone. It works in every scene.
struct webConnectInfo {
    static inline std::string _strState, _strServerIP, _strServerPort;
    static inline bool _bIsProcess = false;  // asks just now: nobody else need try to connect

    static const std::string& GetServerIP() { return _strServerIP; }
    static const std::string& GetServerPort() { return _strServerPort; }

    // Makes the sockets ask here when their connection is gone.
    static void ServeSockets();
    static void GetConnectInfo(const std::string& strID);
    static void ReturnResult(bool bSuccess, const std::string& strResult);
    static void ProcessConnectInfo_json(const std::string& strResult);
    // The older form of the same answer.
    static void ProcessConnectInfo(const std::string& strResult);
    static void ReturnServerCheck(QA_ACK ack);
    static void ReturnReTry(QA_ACK ack);

private:
    // State, address and port, and what a box adds about the state.
    static void Connect(const std::string& answer, const std::string& note = "");
    static void LoadLogin(float fadeSeconds);
};
