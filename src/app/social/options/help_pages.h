#pragma once

// Opens the pages where the player finds help, and the terms of use. Most of the addresses come from the settings file.
struct HelpPages {
    static void AskUs();
    static void WriteToUs();
    static void Community();
    static void Terms();
    static void Questions();
};
