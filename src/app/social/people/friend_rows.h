#pragma once
#include "protocol/main/social.h"
#include "ui/rows.h"

// How a friend, a message and a blocked player look in their lists.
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
    // `answer` is told how an invitation is answered.
    static void Write(Row& row, const st00_MESSAGE01& info, std::function<void(MSGTYPE)> answer);
};
