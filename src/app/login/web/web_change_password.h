#pragma once
#include <string>

// What the web API says about a changed password.
struct webChangePassword {
    static inline int _nResultCode = 0;  // 1: it holds now
    static inline std::string _strReturnMsg;

    static void ProcessChangePassword_json(const std::string& reply);
    // The older form of the same answer.
    static void ProcessChangePassword(const std::string& page);
    // Tells the player.
    static void ProcessResult();

private:
    static void Take(const std::string& answer);
};
