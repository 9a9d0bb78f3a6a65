#pragma once
#include "app/popup/message_box.h"

// Reports of errors that lie in the app's folder until the player says what becomes of them.
class ErrorReports {
public:
    static constexpr const char* kNames = "errorReport";  // how their file names begin

    // Yes sends them, no deletes them.
    static void ErrorReportSend(QA_ACK ack);
};
