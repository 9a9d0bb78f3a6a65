#pragma once
#include "app/popup/message_box.h"

// Signs in with id and password, and goes on to the main server.
class webLogin : public Component {
public:
    static inline Ref<webLogin> Instance;

    void Login(const std::string& strID, const std::string& strPassword);
    void ReturnLogin(bool bSuccess, const std::string& strResult);
    void ProcessLoginResult_json(const std::string& strResult);
    // Reads the older form of the same answer.
    void ProcessLoginResult(const std::string& strResult);
    static void ResultMessage(int nCode);
    void ReturnReTry(QA_ACK ack);

    void OnCreate() override { Instance = this; }

private:
    // Goes on to the main server with the account and its session password `key`. If `key` has less than two
    // characters, the sign-in was refused, and `account` is the reason.
    void SignedIn(const std::string& account, const std::string& key);
    static void Refused(const std::string& code);

    std::string _strUserID, _strUserPassword;  // of the latest request
};
