#pragma once
#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "protocol/main/lobby.h"
#include "protocol/room/session.h"

// Returns what a room server has to know about the player and the room.
template <int Server>
S_CONNECT_INFO<Server> RoomVisitor(const R_00_RECON_GAMECHANNEL01& channel) {
    S_CONNECT_INFO<Server> info;
    info.szID = cGlobalInfos::_g_strLoginID;
    info.szPWD = cGlobalInfos::_g_strLoginPassword;
    info.nCHANNELNO = channel.nCHNO;
    info.nOSTYPE = cGlobalInfos::_g_ePlatformCode;
    info.nLANG = Config::getInt(CONFIGIDX::LANGUAGE);
    info.szVERSION = cGlobalInfos::_g_strVersion;
    info.szPROVIDEID = cGlobalInfos::_g_strPartnerID;
    info.nMAKE = channel.nISCREATE;
    info.stINFO.nROOMNO = channel.nROOMNO;
    info.stINFO.nRULE1 = channel.nOPTIONIDX.value;
    info.stINFO.nMAXUSER = channel.nPLAYERCNT;
    info.stINFO.stMIN_BETMONEY.nHI = channel.nANTE_H;
    info.stINFO.stMIN_BETMONEY.nLO = channel.nANTE_L;
    return info;
}
