#pragma once
#include "protocol/room/records.h"

// The jackpot of every game. Most servers send its times as a list, server 38 sends them as fields, and server 97 sends
// none.

constexpr bool ListsItsTimes(int server) { return server != 38 && server != 97; }

template <int Server>
struct R_JACKPOTPREVIEW {
    Only<ListsItsTimes(Server), List<stTIME>> lANITIME;
    Only<Server == 38, Long> nANITIME;
    Str szMSG;
    Byte nPER;
    Only<Server == 97, Byte> nISPLAYING;
    ANSWER(Server, R_JACKPOTPREVIEW, lANITIME, nANITIME, szMSG, nPER, nISPLAYING)
};
ON_ALL(R, JACKPOTPREVIEW)

// The jackpot passes from one seat to another; kNoSeat stands for nobody.
template <int Server>
struct R_JACKPOTPOS {
    Only<ListsItsTimes(Server), List<stTIME>> lANITIME;
    Only<Server == 38, Long> nMOVETIME;
    Byte nFROM_POS, nTO_POS;
    stINT64 stMONEY;
    ANSWER(Server, R_JACKPOTPOS, lANITIME, nMOVETIME, nFROM_POS, nTO_POS, stMONEY)
};
ON_ALL(R, JACKPOTPOS)

template <int Server>
struct R_JACKPOTOPEN {
    Only<Server == 38, Long> nANITIME;
    stINT64 stMONEY;
    Str szMSG;
    Only<Server == 38, Long> nMOVETIME;
    Byte nTO_POS;
    Only<ListsItsTimes(Server), List<stTIME>> lANITIME;
    Only<Server == 97, Byte> nISPLAYING;
    ANSWER(Server, R_JACKPOTOPEN, nANITIME, stMONEY, szMSG, nMOVETIME, nTO_POS, lANITIME, nISPLAYING)
};
ON_ALL(R, JACKPOTOPEN)

template <int Server>
struct R_RESULTJACKPOT {
    Only<Server != 97, Byte> nSTEP;
    Only<Server != 97, Long> nSTEPTIME;
    Byte nISJACKPOT;
    Only<ListsItsTimes(Server), List<stTIME>> lANITIME;
    Only<Server == 38, Long> nANITIME, nMOVETIME, nROLLTIME;
    Byte nTO_POS;
    stINT64 stJACKPOTMONEY, stRESULTTOTAL;
    Only<Server != 38, stUSERMONEY> stHAVEMONEY;
    ANSWER(Server, R_RESULTJACKPOT, nSTEP, nSTEPTIME, nISJACKPOT, lANITIME, nANITIME, nMOVETIME, nROLLTIME, nTO_POS,
           stJACKPOTMONEY, stRESULTTOTAL, stHAVEMONEY)
};
ON_ALL(R, RESULTJACKPOT)

// A jackpot that the system pays to a player.
template <int Server>
struct R_SYSTEMJACKPOT {
    Byte nSTEP;
    Long nSTEPTIME;
    Byte nISJACKPOT;
    List<stTIME> lANITIME;
    stUSER_BASE stUSER;
    stINT64 stJACKPOTMONEY, stRESULTTOTAL;
    stUSERMONEY stHAVEMONEY;
    ANSWER(Server, R_SYSTEMJACKPOT, nSTEP, nSTEPTIME, nISJACKPOT, lANITIME, stUSER, stJACKPOTMONEY, stRESULTTOTAL,
           stHAVEMONEY)
};
ON_SERVER(40, R, SYSTEMJACKPOT) ON_SERVER(41, R, SYSTEMJACKPOT)
