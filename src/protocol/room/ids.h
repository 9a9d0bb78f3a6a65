/*
 * Builds the numeric ids of the room messages from macro lists, so that an entry added to a list
 * reaches the enums and the name table together. Small lists that several servers have in common
 * are expanded inside one larger list per server, and ROOM_IDS joins those for RoomMessageName.
 * The caller supplies the macro X, which decides what an entry turns into. The enum classes put
 * the server's number into the message names, while RoomIds selects the server by template
 * argument. Both expand the same lists, so their values agree. Changing a shared list changes the
 * ids of the servers that expand it.
 */
#pragma once
#include <cstdint>
#include <string_view>

// The messages of the room servers: X(direction, server, kind, number). A message's id is server * 10000 + number.

// clang-format off
#define SESSION_IDS(X, s)                                                                                        \
    X(R, s, CONNECTED, 1) X(S, s, CONNECT_INFO, 2) X(R, s, CONNECT_OK, 3) X(R, s, CONNECT_ERROR, 4)              \
    X(S, s, DISCONNECTED, 5) X(S, s, PING, 6) X(R, s, PING, 7) X(R, s, MESSAGE, 8) X(S, s, REQ_USERINFO, 9)      \
    X(R, s, USERINFO, 10) X(S, s, REQ_SENDLIKE, 11) X(R, s, REQ_SENDLIKE, 12) X(S, s, REQ_CHAT, 13)              \
    X(R, s, CHAT, 14) X(R, s, CHATSTATE, 15) X(S, s, EMOSEND, 16) X(R, s, EMOSEND, 17) X(S, s, EMO_TOSEND, 18)   \
    X(R, s, EMO_TOSEND, 19) X(S, s, REQ_ADDFRIEND, 20) X(R, s, LEVELUP, 21) X(S, s, REQ_USERBLOCK, 22)           \
    X(R, s, SESSIONID, 23) X(R, s, LEVELGAGE, 24)

// Shared by the servers 36, 38, 40 and 41.
#define ENTRY_IDS(X, s)                                                                                          \
    X(S, s, INTOROOM, 101) X(R, s, INTOROOMOK, 102) X(R, s, OTHERPLAYERLEFT, 103) X(S, s, OUTTOSESSIONROOM, 104) \
    X(R, s, EXIT, 105) X(R, s, EXITBOOKING, 106) X(R, s, CHAIRSTATE, 107) X(R, s, CHAIRMOD, 108)

// Shared by the servers 36, 37, 40 and 41.
#define TABLE_IDS(X, s)                                                                                          \
    X(S, s, REQ_SENDTO_TIP, 109) X(R, s, SENDTO_TIP, 110) X(R, s, GAMEMESSAGE, 111) X(R, s, GAMESTEP, 112)       \
    X(S, s, GAMESYNC, 113) X(R, s, BUTTONSET, 114) X(R, s, CURRENTSUN, 115)

// Shared by the servers 36, 37 and 38.
#define TOURNAMENT_IDS(X, s)                                                                                     \
    X(R, s, DMREADY, 201) X(R, s, DMSUNSELECTION, 202) X(R, s, DMWINNER, 204) X(R, s, DMREBUYIN, 205)            \
    X(S, s, REQ_DMREBUYIN, 206) X(R, s, DMRESULTINFO, 208) X(R, s, DMREBUYINTURN, 209)                           \
    X(R, s, DMREBUYINDONE, 210) X(R, s, DMROOMINFO, 211)

// DMGIVEUPBUYIN and DMROUND stand beside TOURNAMENT_IDS because their numbers differ by server.
// DMGIVEUPBUYIN is 203 here and on 37 but 238 on 38; DMROUND is 207 here and on 38 but 237 on 37.
#define SUSUN_IDS(X)                                                                                             \
    SESSION_IDS(X, 36) ENTRY_IDS(X, 36) TABLE_IDS(X, 36)                                                         \
    X(R, 36, DIVIDE, 116) X(R, 36, AUTOJOKBO, 117) X(S, 36, SETJOKBO, 118) X(R, 36, SETJOKBO, 119)               \
    X(S, 36, CARDINFO, 120) X(R, 36, CARDINFO, 121) X(R, 36, MODSTART, 122) X(R, 36, RESULTPART, 123)            \
    X(R, 36, RESULTALLKILL, 124) X(R, 36, RESULT, 125) X(R, 36, RESULTJACKPOT, 126) X(R, 36, GAMESTATE, 127)     \
    X(R, 36, CHECKOK, 128) X(S, 36, REQ_AUTOSET, 129) X(R, 36, AUTOSET, 130) X(S, 36, SETVOICE, 131)             \
    X(R, 36, JACKPOTPREVIEW, 132) X(R, 36, JACKPOTPOS, 133) X(R, 36, JACKPOTOPEN, 134)                           \
    X(S, 36, REQ_AFKOFF, 135) X(R, 36, AFK, 136)                                                                 \
    TOURNAMENT_IDS(X, 36) X(R, 36, DMGIVEUPBUYIN, 203) X(R, 36, DMROUND, 207)

// Three messages have the id 370137, but only the seat list is ever sent.
#define DOMINO_IDS(X)                                                                                            \
    SESSION_IDS(X, 37)                                                                                           \
    X(R, 37, INTOROOMOK, 102) X(R, 37, OTHERPLAYERLEFT, 103) X(S, 37, OUTTOSESSIONROOM, 104)                     \
    X(R, 37, EXIT, 105) X(R, 37, EXITBOOKING, 106) X(R, 37, CHAIRMOD, 108) TABLE_IDS(X, 37)                      \
    X(R, 37, CHOICE_SUN, 116) X(S, 37, CHOICE_BONE, 117) X(R, 37, CHOICE_BONE, 118) X(R, 37, CHOICE_ERROR, 119)  \
    X(R, 37, DIVIDE, 120) X(S, 37, BONEREG, 121) X(R, 37, BONEREG, 122) X(R, 37, BONEREGERROR, 123)              \
    X(R, 37, PASSPANALTY, 124) X(R, 37, BONEPASS, 125) X(R, 37, GETBONEFROMDECK, 126) X(R, 37, SETMISSION, 127)  \
    X(R, 37, MISSIONSTATE, 128) X(R, 37, RESULT, 131) X(R, 37, RESULTJACKPOT, 132) X(R, 37, GAMESTATE, 133)      \
    X(R, 37, CHECKOK, 134) X(S, 37, REQ_AUTOSET, 135) X(R, 37, AUTOSET, 136) X(R, 37, CHAIRSTATE, 137)           \
    X(S, 37, INTOROOM, 137) X(S, 37, SETVOICE, 137) X(R, 37, JACKPOTPREVIEW, 138) X(R, 37, JACKPOTPOS, 139)      \
    X(R, 37, JACKPOTOPEN, 140) X(R, 37, BONEOPEN, 143) X(R, 37, CURRENTTURN, 144) X(R, 37, CHOICERESULT, 145)    \
    X(R, 37, SHOWWINNER, 146) X(S, 37, REQ_AFKOFF, 147) X(R, 37, AFK, 148)                                       \
    TOURNAMENT_IDS(X, 37) X(R, 37, DMGIVEUPBUYIN, 203) X(R, 37, DMROUND, 237)

// TABLE_IDS does not fit this server, because REQ_SITDOWN to STANDUPERR occupy 109 to 113. The
// same kinds therefore have other numbers here: GAMESTEP is 112 in TABLE_IDS but 117 here, and
// 380112 is STANDUPBOOKING. Adding TABLE_IDS as well would define names such as R_38_GAMESTEP
// twice, which does not compile.
#define HOLDEM_IDS(X)                                                                                            \
    SESSION_IDS(X, 38) ENTRY_IDS(X, 38)                                                                          \
    X(S, 38, REQ_SITDOWN, 109) X(R, 38, SITERR, 110) X(S, 38, REQ_STANDUP, 111) X(R, 38, STANDUPBOOKING, 112)    \
    X(R, 38, STANDUPERR, 113) X(S, 38, REQ_SENDTO_TIP, 114) X(R, 38, SENDTO_TIP, 115) X(R, 38, GAMEMESSAGE, 116) \
    X(R, 38, GAMESTEP, 117) X(S, 38, GAMESYNC, 118) X(S, 38, REQ_BUYIN_INFO, 119) X(R, 38, BUYININFO, 120)       \
    X(S, 38, REQ_BUYINSET, 121) X(R, 38, BUYIN, 122) X(R, 38, BETBUTTON, 123) X(R, 38, BLINDBET, 124)            \
    X(R, 38, DIVIDE, 125) X(R, 38, CURRENTTURN, 126) X(R, 38, CURRENTSUN, 127) X(S, 38, BETTING, 128)            \
    X(S, 38, BET_BOOKING, 129) X(R, 38, BET_BOOKING, 130) X(R, 38, BETTING, 131) X(R, 38, CARDOPEN, 132)         \
    X(R, 38, RESULTANI, 133) X(R, 38, RESULTINFO, 134) X(R, 38, GAMESTATE, 135) X(R, 38, BUTTONSET, 136)         \
    X(R, 38, CARDADD, 137) X(R, 38, GIVEUP, 138) X(R, 38, CHECKOK, 139) X(S, 38, REQ_AUTOINFO, 140)              \
    X(R, 38, AUTOINFO, 141) X(S, 38, REQ_AUTOSET, 142) X(R, 38, AUTOSET, 143) X(S, 38, SET_VOICE, 144)           \
    X(S, 38, REQ_MOVEROOM, 145) X(R, 38, MOVEOK, 146) X(R, 38, COMCARDOPEN, 147) X(R, 38, JOKBONOTICE, 148)      \
    X(R, 38, STARTPLAYER, 149) X(R, 38, RESULTJACKPOT, 150) X(R, 38, JACKPOTPREVIEW, 151)                        \
    X(R, 38, JACKPOTPOS, 152) X(R, 38, JACKPOTOPEN, 153) X(S, 38, REQ_AFKOFF, 154) X(R, 38, AFK, 155)            \
    TOURNAMENT_IDS(X, 38) X(R, 38, DMROUND, 207) X(R, 38, DMREBUYINCNT, 212) X(R, 38, DMGIVEUPBUYIN, 238)

// The server stays a parameter because 40 and 41 both expand this list: CHOICE_SUN becomes 400116
// on one and 410116 on the other. A message added here exists on both servers, so one that only a
// single server has must go into a list of its own.
#define ZIVIZED_IDS(X, s)                                                                                        \
    SESSION_IDS(X, s) ENTRY_IDS(X, s) TABLE_IDS(X, s)                                                            \
    X(R, s, CHOICE_SUN, 116) X(S, s, CHOICE_CARD, 117) X(R, s, CHOICE_CARD, 118) X(R, s, CHOICE_ERROR, 119)      \
    X(R, s, DIVIDE, 120) X(S, s, CARDREG, 121) X(R, s, CARDREG, 122) X(R, s, CARDREGERROR, 123)                  \
    X(S, s, GAMEPASS, 124) X(R, s, GAMEPASS, 125) X(R, s, SP_REG, 126) X(R, s, SETMISSION, 127)                  \
    X(R, s, MISSIONSTATE, 128) X(R, s, RESULT, 129) X(R, s, RESULTJACKPOT, 130) X(R, s, GAMESTATE, 131)          \
    X(R, s, CHECKOK, 132) X(S, s, REQ_AUTOSET, 133) X(R, s, AUTOSET, 134) X(S, s, REQ_AUTOPASSSET, 135)          \
    X(R, s, AUTOPASSSET, 136) X(S, s, SETVOICE, 137) X(R, s, JACKPOTPREVIEW, 138) X(R, s, JACKPOTPOS, 139)       \
    X(R, s, JACKPOTOPEN, 140) X(S, s, VIEW_CARDCNT, 141) X(R, s, VIEW_CARDCNT, 142) X(R, s, CARDOPEN, 143)       \
    X(R, s, CURRENTTURN, 144) X(R, s, SYSTEMJACKPOT, 147) X(S, s, REQ_AFKOFF, 148) X(R, s, AFK, 149)

// Server 40 has the whole list of server 41 and one message more, 400150. Putting LASTCARDSCORE
// into ZIVIZED_IDS would also create it for server 41.
#define DUAL_IDS(X) ZIVIZED_IDS(X, 40) X(R, 40, LASTCARDSCORE, 150)

// Only the session messages keep their usual numbers here. The entry and table messages follow
// them directly from 25 on, so ENTRY_IDS and TABLE_IDS cannot be reused: EXIT is 29 here, which
// makes 970029, but 105 on server 41, which makes 410105.
#define COMMON_IDS(X)                                                                                            \
    SESSION_IDS(X, 97)                                                                                           \
    X(S, 97, INTOROOM, 25) X(R, 97, INTOROOMOK, 26) X(R, 97, OTHERPLAYERLEFT, 27) X(S, 97, OUTTOSESSIONROOM, 28) \
    X(R, 97, EXIT, 29) X(R, 97, EXITBOOKING, 30) X(R, 97, CHAIRSTATE, 31) X(R, 97, CHAIRMOD, 32)                 \
    X(S, 97, REQ_SENDTO_TIP, 33) X(R, 97, SENDTO_TIP, 34) X(R, 97, GAMEMESSAGE, 35) X(R, 97, GAMESTEP, 36)       \
    X(S, 97, GAMESYNC, 37) X(S, 97, REQ_AUTOSET, 38) X(R, 97, AUTOSET, 39) X(S, 97, SETVOICE, 40)                \
    X(R, 97, JACKPOTPREVIEW, 41) X(R, 97, JACKPOTPOS, 42) X(R, 97, JACKPOTOPEN, 43) X(R, 97, RESULTJACKPOT, 44)  \
    X(R, 97, CHECKOK, 45) X(R, 97, BUTTONSET, 46) X(R, 97, CURRENTSUN, 47) X(S, 97, REQ_AFKOFF, 48)              \
    X(R, 97, AFK, 49) X(S, 97, REQ_BUYIN_INFO, 50) X(R, 97, BUYININFO, 51) X(S, 97, REQ_STANDUP, 52)             \
    X(R, 97, STANDUPBOOKING, 53) X(R, 97, STANDUPERR, 54) X(R, 97, GIVEUP, 55) X(S, 97, REQ_SITDOWN, 56)         \
    X(R, 97, SITERR, 57) X(S, 97, REQ_CHEAT, 400)

// Has only the game's own messages, without session, entry or table kinds, since those travel
// under the ids of server 97. A kind that another game also has can differ in number: BLINDBET is
// 390120 here and 380124 in hold'em.
#define RODAVE99_IDS(X)                                                                                          \
    X(R, 39, BLINDBET, 120) X(R, 39, DIVIDE, 121) X(S, 39, BETTING, 122) X(S, 39, BET_BOOKING, 123)              \
    X(R, 39, BET_BOOKING, 124) X(R, 39, BETTING, 125) X(R, 39, CARDADD, 126) X(R, 39, GIVEUP, 127)               \
    X(R, 39, HISTORYMSG, 128) X(R, 39, SHUFFLEBTN, 129) X(S, 39, REQ_DOSHUFFLE, 130)                             \
    X(S, 39, REQ_SHUFFLEDONE, 131) X(R, 39, SHUFFLEANI, 132) X(S, 39, REQ_BONEMOD, 133)                          \
    X(R, 39, BONEREMOD, 134) X(R, 39, GAMESTATE, 135) X(R, 39, GAMERESULT, 136)

// The order matters to RoomMessageName, which returns the first entry with an id. Servers cannot
// collide as long as the numbers stay below 10000, because each server then has a block of its
// own, such as 410000 to 419999. A server whose list is not joined here has no names.
#define ROOM_IDS(X)                                                                                              \
    SUSUN_IDS(X) DOMINO_IDS(X) HOLDEM_IDS(X) RODAVE99_IDS(X) DUAL_IDS(X) ZIVIZED_IDS(X, 41) COMMON_IDS(X)

// Server 41, kind EXIT and number 105 give R_41_EXIT = 410105. The lists put only spaces between
// their entries, so the comma has to come from this macro; it also lets PACKET_MAX follow the last
// entry.
#define ROOM_MEMBER(dir, server, kind, n) dir##_##server##_##kind = server * 10000 + n,
// Three servers share this enum, so the server's number in the names is what keeps R_36_EXIT and
// R_37_EXIT apart. The ids are too large for 16 bits.
enum class GAME_PK : int32_t {
    SUSUN_IDS(ROOM_MEMBER) DOMINO_IDS(ROOM_MEMBER) HOLDEM_IDS(ROOM_MEMBER) PACKET_MAX = 380207
};
// PACKET_MAX is written by hand and equals the highest id here, R_41_AFK. It does not follow when
// a higher number is added to the list.
enum class ZIVIZED_PK : int32_t { ZIVIZED_IDS(ROOM_MEMBER, 41) PACKET_MAX = 410149 };
enum class ZIVIZED_DUAL_PK : int32_t { DUAL_IDS(ROOM_MEMBER) PACKET_MAX = 400149 };
enum class RODAVE99_PK : int32_t { RODAVE99_IDS(ROOM_MEMBER) PACKET_MAX = 390134 };
// Here PACKET_MAX is one past the highest id, 970400, whereas in ZIVIZED_PK it is the highest id
// itself, so a range check cannot treat both alike.
enum class COMMON_PK : int32_t { COMMON_IDS(ROOM_MEMBER) PACKET_MAX = 970401 };
#undef ROOM_MEMBER

// The same ids by server, for code that is written once for several servers: RoomIds<41>::R_EXIT.
template <int Server>
struct RoomIds;
// Leaves the server out of the name, so that a template can write the same name for any server
// that has the message. The earlier definition must be removed first, since a macro cannot be
// redefined with a different body.
#define ROOM_MEMBER(dir, server, kind, n) dir##_##kind = server * 10000 + n,
// The enum is unscoped so that its members are reached directly through the struct and convert to
// int without a cast, as the id constants of the messages need. Naming a message that the server
// lacks, or a server without a specialization, fails to compile.
template <> struct RoomIds<36> { enum : int32_t { SUSUN_IDS(ROOM_MEMBER) }; };
template <> struct RoomIds<37> { enum : int32_t { DOMINO_IDS(ROOM_MEMBER) }; };
// The list of server 38 spells this kind SET_VOICE, while the others spell it SETVOICE. The alias,
// also 380144, lets shared templates use one spelling; RoomMessageName still returns
// "S_38_SET_VOICE".
template <> struct RoomIds<38> { enum : int32_t { HOLDEM_IDS(ROOM_MEMBER) S_SETVOICE = S_SET_VOICE }; };
// R_EXIT and the other shared kinds are not members here; code for this game takes them from
// RoomIds<97>.
template <> struct RoomIds<39> { enum : int32_t { RODAVE99_IDS(ROOM_MEMBER) }; };
template <> struct RoomIds<40> { enum : int32_t { DUAL_IDS(ROOM_MEMBER) }; };
template <> struct RoomIds<41> { enum : int32_t { ZIVIZED_IDS(ROOM_MEMBER, 41) }; };
template <> struct RoomIds<97> { enum : int32_t { COMMON_IDS(ROOM_MEMBER) }; };
#undef ROOM_MEMBER

// clang-format on

// Returns the name of the message with this id: "R_41_EXIT" for 410105. Empty for an unknown id.
std::string_view RoomMessageName(int id);
