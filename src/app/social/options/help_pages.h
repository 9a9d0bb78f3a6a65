#pragma once

// Opens pages with help and the terms of use, or a mail to the service.
struct HelpPages {
    static void AskUs();
    static void WriteToUs();
    static void Community();
    static void Terms();
    static void Questions();
};
