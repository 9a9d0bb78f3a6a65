#pragma once

// Defines the clips that popups, tickers, domino bones and other things play by name.
void DefineClips();
