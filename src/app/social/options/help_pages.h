#pragma once

// Where a player finds help, and what he agreed to. The addresses come from the settings file.
struct HelpPages {
    static void AskUs();
    static void WriteToUs();
    static void Community();
    static void Terms();
    static void Questions();
};
