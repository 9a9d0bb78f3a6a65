#pragma once
#include <optional>
#include <set>
#include <string>

#include "protocol/main/rewards.h"
#include "protocol/main/social.h"

// A player's friends, messages, blocked players, likes and options.
struct Circle {
    List<st00_FRIEND01> friends;
    List<st00_MESSAGE01> messages;
    List<st00_BLOCKFRIEND01> blocks;
    std::set<std::string> liked;
    std::optional<std::string> status;  // the status message; none until the player writes one
    R_00_REF_OPTION01 options{.nNEWNOTICE = 1, .nRECEIVEMESSAGE = 1, .nRECEIVEINVITE = 1, .nRECEIVEPUSH = 1};
    int presentsToday = 0;
    int unread = 0;  // messages written since the player last asked for the list
    int lastMessage = 0;

    Circle();
    st00_MESSAGE01& Write(const std::string& nick, int type, const std::string& text);
    // Befriending a player ends a block, and blocking ends a friendship. `Befriend` returns whether it added a friend.
    bool Befriend(const std::string& nick);
    void Block(const std::string& nick);
    bool Knows(const std::string& nick) const;
    bool Blocks(const std::string& nick) const;
};
