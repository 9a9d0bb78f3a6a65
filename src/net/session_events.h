#pragma once

// What the session with the main server announces besides its messages: R_00_SHOW_NOTICEMSG01 and
// R_00_SHOW_ALREADYCONNECTED01, too, reach their windows as they came.

// A request went out and the screen waits for its answer; or nobody waits any more.
struct AwaitsServer {
    bool waits;
};
// The server no longer answers, or the connection stays away.
struct ServerLost {};
// A request went out that earns gold: the new balance is to be shown when the gold has landed.
struct EarnsGold {};
