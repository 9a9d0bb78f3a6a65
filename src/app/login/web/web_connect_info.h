#pragma once
#include "app/popup/message_box.h"

// Asks the web API for the main server's address and connects to it.
struct webConnectInfo {
    static inline std::string _strState, _strServerIP, _strServerPort;
    static inline bool _bIsProcess = false;  // whether the address is being requested

    static const std::string& GetServerIP() { return _strServerIP; }
    static const std::string& GetServerPort() { return _strServerPort; }

    // Lets the main socket get its server's address here.
    static void ServeSockets();
    static void GetConnectInfo(const std::string& strID);
    static void ReturnResult(bool bSuccess, const std::string& strResult);
    static void ProcessConnectInfo_json(const std::string& strResult);
    // Reads the older form of the same answer.
    static void ProcessConnectInfo(const std::string& strResult);
    static void ReturnServerCheck(QA_ACK ack);
    static void ReturnReTry(QA_ACK ack);

private:
    // Connects to the address and port in an answer, if the server's state in it allows that. `note` is added to the
    // message that the server is being checked.
    static void Connect(const std::string& answer, const std::string& note = "");
    static void LoadLogin(float fadeSeconds);
};
