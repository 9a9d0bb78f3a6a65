/*
 * Keeps one player's friends, messages and blocks, seeded in the constructor from the lobby's
 * practice opponents. New entries copy sex, photo and level from what Opponent() finds, and an
 * empty szNICK in its result marks a nick that isn't an opponent. Lookups and removals go by nick
 * through kCalled, which leaves the lists free of duplicate nicks.
 */
#include "server/main/circle.h"

#include <fmt/chrono.h>

#include <algorithm>

#include "server/main/lobby_content.h"

namespace {

// The returned predicate holds its own copy of `nick`, so it stays usable after the argument is
// gone.
const auto kCalled = [](const std::string& nick) { return [nick](const auto& one) { return one.szNICK == nick; }; };

}  // namespace

Circle::Circle() {
    const auto crowd = LobbyCrowd().lUSERLIST;
    for (size_t i = 0; i < 6; ++i) {
        const auto& guest = crowd[i];
        // Runs 0, 1, 2, 3, 0, 1 over the six friends, so only the fourth, Dewa, gets place 3 and
        // with it a game code and the flag for joining.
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
    // Each call puts its message on top, so Fajar's greeting ends up first and `unread` starts at
    // 4.
    Write("Parlour", MSGTYPE__SYSTEM_FBSHARE, "You've found the practice tables. Show them to your friends!");
    Write("Parlour", MSGTYPE__SYSTEM_NORMAL,
          "The practice tables are open day and night, and nobody loses real money.");
    Write("Hendra", MSGTYPE__INVITE, "Want to be friends?");
    Write("Fajar", MSGTYPE__NORMAL, "Welcome! Shall we meet at a table tonight?");
}

// Puts the new message first.
st00_MESSAGE01& Circle::Write(const std::string& nick, int type, const std::string& text) {
    // A sender such as "Parlour" isn't an opponent; the empty record then leads to sex 9 and a
    // default photo.
    const auto writer = Opponent(nick);
    ++unread;
    return *messages.insert(messages.begin(),
                            {.nMSGTYPE = type,
                             .nIDX_L = ++lastMessage,
                             .szNICK = nick,
                             .nSEX = writer.szNICK.empty() ? 9 : static_cast<int>(writer.nSEX),
                             .stPHOTO = writer.stPHOTO,
                             .szMESSAGE = text,
                             .szDATE = fmt::format("{:%d-%m-%Y %H:%M}", fmt::localtime(std::time(nullptr)))});
}

bool Circle::Befriend(const std::string& nick) {
    const auto other = Opponent(nick);
    // Done before the check below, so that a block ends even if no friend is added.
    std::erase_if(blocks, kCalled(nick));
    if (other.szNICK.empty() || Knows(nick)) return false;
    friends.push_back(
        {.szNICK = nick, .nSEX = other.nSEX, .stPHOTO = other.stPHOTO, .nLEVEL = other.nLEVEL, .nLOCATION = 1});
    return true;
}

void Circle::Block(const std::string& nick) {
    const auto other = Opponent(nick);
    std::erase_if(friends, kCalled(nick));
    // The friendship has ended by now; returning here keeps a nick from being listed twice.
    if (Blocks(nick)) return;
    blocks.push_back({.szNICK = nick, .nSEX = other.nSEX, .stPHOTO = other.stPHOTO, .nLEVEL = other.nLEVEL});
}

bool Circle::Knows(const std::string& nick) const { return std::ranges::any_of(friends, kCalled(nick)); }
bool Circle::Blocks(const std::string& nick) const { return std::ranges::any_of(blocks, kCalled(nick)); }
