#pragma once
#include "app/popup/message_box.h"

// Sends or deletes the error reports that wait in the app's folder. The app doesn't use this today.
class ErrorReports {
public:
    static constexpr const char* kNames = "errorReport";  // the beginning of the reports' file names

    // Yes sends the reports, no deletes them.
    static void ErrorReportSend(QA_ACK ack);
};
