#pragma once
#include "protocol/main/social.h"
#include "ui/rows.h"

// These write the rows for a friend, a blocked player and a message.
struct FriendRow {
    static constexpr float kHeight = 98;
    static void Write(Row& row, const st00_FRIEND01& info);
};

struct BlockRow {
    static constexpr float kHeight = 98;
    static void Write(Row& row, const st00_BLOCKFRIEND01& info);
};

struct MessageRow {
    static constexpr float kHeight = 130;
    // `answer` is called with the player's answer to an invitation.
    static void Write(Row& row, const st00_MESSAGE01& info, std::function<void(MSGTYPE)> answer);
};
