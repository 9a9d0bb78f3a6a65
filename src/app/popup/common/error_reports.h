#pragma once
#include "app/popup/message_box.h"

// Error reports, which wait in the app's folder until the player decides about them.
class ErrorReports {
public:
    static constexpr const char* kNames = "errorReport";  // the beginning of their file names

    // Yes sends the reports, no deletes them.
    static void ErrorReportSend(QA_ACK ack);
};
