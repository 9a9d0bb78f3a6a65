#pragma once

// Defines the clips that popups, tickers, cards and other things play by name.
void DefineClips();
