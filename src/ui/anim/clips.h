#pragma once

// Defines the clips that popups, tickers, cards and banners play by name.
void DefineClips();
