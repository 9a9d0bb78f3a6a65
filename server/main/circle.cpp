#include "server/main/circle.h"

#include <algorithm>

#include "server/main/lobby_content.h"

namespace {

const auto kCalled = [](const std::string& nick) { return [nick](const auto& one) { return one.szNICK == nick; }; };

}  // namespace

Circle::Circle() {
    const auto crowd = LobbyCrowd().lUSERLIST;
    for (size_t i = 0; i < 6; ++i) {
        const auto& guest = crowd[i];
        const int place = static_cast<int>(i % 4);
        friends.push_back({.szNICK = guest.szNICK,
                           .nSEX = guest.nSEX,
                           .stPHOTO = guest.stPHOTO,
                           .nLEVEL = guest.nLEVEL,
                           .nFRIENDTYPE = i == 1,
                           .nLOCATION = place,
                           .szCURRENTGAMECODE = place == 3 ? "41" : "",
                           .nENABLEJOIN = place == 3});
    }
    Write("Parlour", MSGTYPE__SYSTEM_FBSHARE, "You played a straight flush. Show it to your friends!");
    Write("Parlour", MSGTYPE__SYSTEM_NORMAL,
          "The practice tables are open day and night, and nobody loses real money.");
    Write("Hendra", MSGTYPE__INVITE, "Shall we be friends?");
    Write("Fajar", MSGTYPE__NORMAL, "Good game yesterday! Same table tonight?");
}

// The latest one stands first.
st00_MESSAGE01& Circle::Write(const std::string& nick, int type, const std::string& text) {
    const auto crowd = LobbyCrowd().lUSERLIST;
    const auto guest = std::ranges::find_if(crowd, kCalled(nick));
    const bool player = guest != crowd.end();
    ++unread;
    return *messages.insert(messages.begin(), {.nMSGTYPE = type,
                                               .nIDX_L = ++lastMessage,
                                               .szNICK = nick,
                                               .nSEX = player ? static_cast<int>(guest->nSEX) : 9,
                                               .stPHOTO = player ? guest->stPHOTO : st00_PHOTO01{},
                                               .szMESSAGE = text,
                                               .szDATE = "23-12-2026 18:30"});
}

bool Circle::Knows(const std::string& nick) const { return std::ranges::any_of(friends, kCalled(nick)); }
bool Circle::Blocks(const std::string& nick) const { return std::ranges::any_of(blocks, kCalled(nick)); }
