#pragma once
#include <string>

// What the session with the servers asks of the screens above it, besides the messages that it passes on.

// A circle over everything while an answer is awaited.
struct LoadingShown {
    bool on = true;
};
// The main server no longer answers, and nothing has brought the connection back.
struct ConnectionLost {};
// The session was ended on purpose or lost: what lives on it closes.
struct SessionEnded {};
// A room server did not let the player in.
struct RoomRefused {
    int type = 0;  // 0: a notice that leads to the login scene, 1: a line in the ticker, others: nothing
    std::string message;
};
// A web page of the service, with the player's session in its address.
struct PageWanted {
    std::string address;
};
// The player's own photo may have changed on its server.
struct OwnPhotoStale {
    std::string photo;
};
// The player asked for a reward: the next balance counts up to what it brings instead of changing at once.
struct RewardAsked {};
// No tournament can be joined any more.
struct TournamentsClosed {};
