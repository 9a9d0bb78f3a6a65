#pragma once

// Remembers which pages the player doesn't want to see again today, by their places in the list of pages.
struct HiddenPages {
    static bool IsHidden(int page);
    static void Hide(int page);
    static void ShowAll(int count);
};
