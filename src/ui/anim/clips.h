#pragma once

// Makes the clips known that popups, tickers, cards and banners play by name.
void DefineClips();
