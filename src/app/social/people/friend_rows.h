#pragma once
#include "protocol/main/social.h"
#include "ui/rows.h"

// Each of these three structs writes one kind of row: for a friend, a blocked player or a message.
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
