#pragma once
#include <string>

// Reads the web API's answer to a change of password.
struct webChangePassword {
    static inline int _nResultCode = 0;  // 1: the password was changed
    static inline std::string _strReturnMsg;

    static void ProcessChangePassword_json(const std::string& reply);
    // Reads the answer from an HTML page.
    static void ProcessChangePassword(const std::string& page);
    // Shows the result to the player, and closes the window after a success.
    static void ProcessResult();

private:
    static void Take(const std::string& answer);
};
