#pragma once
#include <string>

// Announcements that belong to the session, besides the servers' messages.

// Shows or hides the loading circle.
struct LoadingShown {
    bool on = true;
};
// The main server no longer answers, or the connection to it is gone.
struct ConnectionLost {};
// The client has ended its session with the main server. Not announced when it enters a room.
struct SessionEnded {};
// A room server did not let the player in.
struct RoomRefused {
    int type = 0;  // 0: a notice that leads to the login scene, 1: a line in the ticker, others: nothing
    std::string message;
};
// Asks for a web page to be opened. Its address may contain the player's session.
struct PageWanted {
    std::string address;
};
// The player's own photo may have changed on its server.
struct OwnPhotoStale {
    std::string photo;
};
// The player asked for a reward, so the shown balance may wait for its gold.
struct RewardAsked {};
// No tournament can be joined now.
struct TournamentsClosed {};
