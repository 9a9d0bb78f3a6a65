#pragma once
#include <optional>

#include "protocol/room/records.h"

// A hand of dominoes with the double-six set.

constexpr int BONECOUNT = 28;

enum class emRULE_37 { DRAW = 1, BLOCK, DRAW_MISSION, BLOCK_PANALTY };
enum class SERIAL_37 { USER_NONE = -1, USER_1, USER_2, USER_3, USER_4, USER_MAX };
enum class emBONESEQ_37 { BS_NONE, BS_FIRST, BS_SECOND };

constexpr bool IsRule(emRULE_37 rule) { return rule >= emRULE_37::DRAW && rule <= emRULE_37::BLOCK_PANALTY; }
// Whether the rule lets players without a fitting bone draw from the boneyard.
constexpr bool HasDeck(emRULE_37 rule) { return rule == emRULE_37::DRAW || rule == emRULE_37::DRAW_MISSION; }

// clang-format off
enum class EM_TIME_37 {
    START_ANI_TIME, CHOICE_SUN_SHOW_BONE_TIME, CHOICE_SUN_BONE_TIME, CHOICE_SUN_BONE_MOVE, CHOICE_SUN_OPEN_BONE,
    CHOICE_SUN_SHOW_SUN, SHOW_BONE_BOX, BONE_BOX_OPEN_DELAY, BONE_BOX_OPEN, DIVIDE_BONE_MOVE,
    DIVIDE_BONE_MOVE_DELAY, MISSION_SHOW_HEART, MISSION_THROW_DICE, MISSION_SHOW_DICE, MISSION_RETURN_DICE,
    REG_BONE_RAISE_TIME, REG_BONE_MOVE_TIME, REG_TURN_TIME, RECV_BONE_MOVE, RECV_BONE_MOVE_DELAY, PASS_TIME,
    PASS_AFTER_TIME, PASS_DELAY_MIN, PASS_DELAY_MAX, DIS_REG_DELAY, MISSION_MOVE_HEART, PANALTYFADETIME,
    PANALTYMOVETIME, PANALTYSHOWTIME, SHOW_DOMINO_ANI_TIME, SHOW_WINNER, OPEN_BONE_TIME, OPEN_BONE_DELAY,
    RESULT_MISSION_ANITIME, RESULT_MONEY_MOVE, RESULT_DELAY, RESULT_MISSION_SHOWTIME, RESULT_MISSION_FADETIME,
    RESULT_JACKPOT_WAIT, STOP_WAIT, START_DELAY, STEP_DELAY, TIME_DELAY, PASS_DELAY, PING_TIME, CHAT_BLOCK,
    CHAT_INPUT_LIMIT, AUTORUN_TIME, PREVIEW_TIME, JACKPOTOPEN_TIME, JACKPOTMOVE_TIME, JACKPOT_START_ANI,
    JACKPOT_GOLDBAR_ANI, JACKPOT_ROLLTIME, JACKPOT_ANI, JACKPOT_HIDE_ANI, MONEY_MOVE, DM_DEALER_ANI_TIME,
    DM_REBUYIN_TIME, DM_EXILE_TIME, DM_ROUND_ANI_TIME, DM_RESULT_ANI_TIME, DM_RESULT_MONEY_MOVE,
    DM_GIVEUP_MONEY_MOVE, DM_START_READY_TIME, DM_START_READY_DELAY, MAX_TIME
};
// clang-format on

// nIDX is the number by which the places and nodes of the chain name the bone.
struct st37_BONE {
    Long nFIRST, nSECOND, nIDX;
    WIRE(nFIRST, nSECOND, nIDX)
};

// An end of the chain where a bone may be laid: a half (emBONESEQ_37) of a bone of the chain.
struct st37_REGPLACE {
    Long nREGPLACE_NO, nBONEIDX;
    Byte nBONESEQ;
    WIRE(nREGPLACE_NO, nBONEIDX, nBONESEQ)
};

// A laid bone, the bones that touch its two halves (-1 for none), and the half with which each of these touches it.
struct st37_BONECHAIN_NODE {
    Long nMYIDX, nFIRSTIDX;
    Byte nFIRSTSEQ;
    Long nSECONDIDX;
    Byte nSECONDSEQ;
    WIRE(nMYIDX, nFIRSTIDX, nFIRSTSEQ, nSECONDIDX, nSECONDSEQ)
};

struct st37_REGBONE {
    stUSER_BASE stUSER;
    st37_BONE stREG_BONE;
    WIRE(stUSER, stREG_BONE)
};

// The changes that a laid bone brings to the chain.
struct st37_UPDATE_BONECHAIN {
    st37_BONE stREG_BONE;
    st37_BONECHAIN_NODE stREG_CHAIN_INFO;
    List<st37_REGPLACE> lNEW_PLACE_INFOS;
    st37_BONECHAIN_NODE stLINKED_CHAIN_INFO;
    st37_REGPLACE stTARGET_PLACE_INFO;
    WIRE(stREG_BONE, stREG_CHAIN_INFO, lNEW_PLACE_INFOS, stLINKED_CHAIN_INFO, stTARGET_PLACE_INFO)
};

struct st37_STATE_BONECHAIN {
    List<st37_BONE> lREG_BONES;
    List<st37_BONECHAIN_NODE> lCHAIN_INFOS;
    List<st37_REGPLACE> lREG_PLACE_INFOS;
    WIRE(lREG_BONES, lCHAIN_INFOS, lREG_PLACE_INFOS)
};

struct st37_DIVIDEDATA {
    stUSER_BASE stUSER;
    List<st37_BONE> lBONES;
    WIRE(stUSER, lBONES)
};
using st37_OPENDATA = st37_DIVIDEDATA;
using st37_RESULTBONE = st37_DIVIDEDATA;

struct st37_RESULT {
    stUSER_BASE stUSER;
    stUSERMONEY stHAVEMONEY;
    stINT64 stRESULTMONEY;
    WIRE(stUSER, stHAVEMONEY, stRESULTMONEY)
};

struct st37_STATE_PLAYER {
    stUSER_BASE stUSER;
    Byte nISPLAYER, nDIS, nEXITBOOKING, nISWINNER;
    stINT64 stHAVEMONEY;
    List<st37_BONE> lBONES;
    Byte nMISSION_MULTI;
    WIRE(stUSER, nISPLAYER, nDIS, nEXITBOOKING, nISWINNER, stHAVEMONEY, lBONES, nMISSION_MULTI)
};

struct R_37_CHOICE_SUN {
    Byte nSTEP;
    Long nSTEPTIME;
    List<stTIME> lANITIME;
    List<st37_BONE> lBONES;
    ANSWER(37, R_CHOICE_SUN, nSTEP, nSTEPTIME, lANITIME, lBONES)
};

struct S_37_CHOICE_BONE {
    Byte nCHOICE;
    ROOM_REQUEST(37, S_CHOICE_BONE, nCHOICE)
};

struct R_37_CHOICE_BONE {
    stUSER_BASE stUSER;
    Byte nCHOICE;
    st37_BONE stBONE;
    ANSWER(37, R_CHOICE_BONE, stUSER, nCHOICE, stBONE)
};

struct R_37_CHOICE_ERROR {
    stUSER_BASE stUSER;
    Str szERROR_MSG;
    ANSWER(37, R_CHOICE_ERROR, stUSER, szERROR_MSG)
};

struct R_37_CHOICERESULT {
    Byte nSTEP;
    Long nSTEPTIME;
    List<stTIME> lANITIME;
    stUSER_BASE stSUN;
    ANSWER(37, R_CHOICERESULT, nSTEP, nSTEPTIME, lANITIME, stSUN)
};

struct R_37_DIVIDE {
    Byte nSTEP;
    Long nDIVIDETIME;
    List<stTIME> lANITIME;
    List<st37_DIVIDEDATA> lUSERS;
    Long nDECKCOUNT;
    ANSWER(37, R_DIVIDE, nSTEP, nDIVIDETIME, lANITIME, lUSERS, nDECKCOUNT)
};

struct R_37_CURRENTTURN {
    Byte nSTEP;
    Long nTIME;
    List<stTIME> lANITIME;
    stUSER_BASE stUSER;
    List<st37_BONE> lAVALIABLE_REG_BONES;
    ANSWER(37, R_CURRENTTURN, nSTEP, nTIME, lANITIME, stUSER, lAVALIABLE_REG_BONES)
};

// nREPLACE_NO is the nREGPLACE_NO of the chosen place, 0 for the first bone of the chain.
struct S_37_BONEREG {
    st37_REGBONE stREG;
    Long nREPLACE_NO;
    ROOM_REQUEST(37, S_BONEREG, stREG, nREPLACE_NO)
};

struct R_37_BONEREG {
    Byte nSTEP;
    st37_REGBONE stREG;
    Long nSTEPTIME;
    List<stTIME> lANITIME;
    st37_UPDATE_BONECHAIN stUPDATE_INFO;
    ANSWER(37, R_BONEREG, nSTEP, stREG, nSTEPTIME, lANITIME, stUPDATE_INFO)
};

struct R_37_BONEREGERROR {
    ANSWER(37, R_BONEREGERROR)
};

struct R_37_BONEPASS {
    Byte nSTEP;
    Long nSTEPTIME;
    List<stTIME> lANITIME;
    stUSER_BASE stUSER;
    ANSWER(37, R_BONEPASS, nSTEP, nSTEPTIME, lANITIME, stUSER)
};

struct R_37_GETBONEFROMDECK {
    Byte nSTEP;
    Long nSTEPTIME;
    List<stTIME> lANITIME;
    stUSER_BASE stUSER;
    List<st37_BONE> lBONES;
    Long nDECKCOUNT;
    ANSWER(37, R_GETBONEFROMDECK, nSTEP, nSTEPTIME, lANITIME, stUSER, lBONES, nDECKCOUNT)
};

struct R_37_PASSPANALTY {
    stUSER_BASE stGET, stLOST;
    stINT64 stGET_PENALTY, stLOSE_PENALTY;
    stUSERMONEY stGET_HAVEMONEY, stLOSE_HAVEMONEY;
    Byte nMULTI;
    st37_BONE stLAST_BONE;
    List<stTIME> lANITIME;
    ANSWER(37, R_PASSPANALTY, stGET, stLOST, stGET_PENALTY, stLOSE_PENALTY, stGET_HAVEMONEY, stLOSE_HAVEMONEY, nMULTI,
           stLAST_BONE, lANITIME)
};

struct R_37_SETMISSION {
    Byte nSTEP;
    Long nSTEPTIME;
    List<stTIME> lANITIME;
    Byte nMISSION_NUMBER;
    ANSWER(37, R_SETMISSION, nSTEP, nSTEPTIME, lANITIME, nMISSION_NUMBER)
};

struct R_37_MISSIONSTATE {
    Byte nSTEP, nMISSION;
    stUSER_BASE stTO;
    Byte nMULTI;
    List<stTIME> lANITIME;
    ANSWER(37, R_MISSIONSTATE, nSTEP, nMISSION, stTO, nMULTI, lANITIME)
};

struct R_37_SHOWWINNER {
    Byte nSTEP;
    Long nSTEPTIME;
    List<stTIME> lANITIME;
    stUSER_BASE stWINNER;
    Byte nISALLREG;
    ANSWER(37, R_SHOWWINNER, nSTEP, nSTEPTIME, lANITIME, stWINNER, nISALLREG)
};

// The only message whose nSTEPTIME is a single byte.
struct R_37_BONEOPEN {
    Byte nSTEP, nSTEPTIME;
    List<stTIME> lANITIME;
    List<st37_OPENDATA> lBONEDATA;
    ANSWER(37, R_BONEOPEN, nSTEP, nSTEPTIME, lANITIME, lBONEDATA)
};

struct R_37_RESULT {
    Byte nSTEP;
    Long nSTEPTIME;
    Byte nGAMETYPE;
    List<stTIME> lANITIME;
    List<st37_RESULT> lUSER;
    Byte nISJACKPOT;
    stINT64 stJACKPOTMONEY;
    Byte nMISSION_MULTI;
    ANSWER(37, R_RESULT, nSTEP, nSTEPTIME, nGAMETYPE, lANITIME, lUSER, nISJACKPOT, stJACKPOTMONEY, nMISSION_MULTI)
};

struct R_37_GAMESTATE {
    Byte nSTEP;
    Long nTIME;
    stUSER_BASE stSUN;
    List<st37_STATE_PLAYER> lUSERSTATE;
    st37_STATE_BONECHAIN stREG_BONE_INFO;
    Byte nMISSION_NUMBER;
    Long nDECKCOUNT;
    ANSWER(37, R_GAMESTATE, nSTEP, nTIME, stSUN, lUSERSTATE, stREG_BONE_INFO, nMISSION_NUMBER, nDECKCOUNT)
};

// A laid bone and where it lies: at a half of an earlier bone, or as the first of the chain.
struct BoneJoin {
    st37_BONE stBONE;
    int nONTO = -1;
    emBONESEQ_37 nHALF = emBONESEQ_37::BS_NONE;
};

// Updates the open places after a bone was laid, and returns where it lies.
BoneJoin UpdateChain(List<st37_REGPLACE>& places, const st37_UPDATE_BONECHAIN& update);
// Returns the chain of a running hand, in the order in which the bones were laid. A bone that joins none of the earlier
// ones is left out.
std::vector<BoneJoin> RebuildChain(const st37_STATE_BONECHAIN& state);

bool Fits(const st37_BONE& bone, const st37_REGPLACE& place, const List<st37_BONE>& chain);
// Returns the nREPLACE_NO for a bone that the player lays at a bone of the chain, or none if it doesn't fit there.
// `left` is the chosen side, which counts only while a double lies alone.
std::optional<int> ChoosePlace(const st37_BONE& bone, int nBONEIDX, bool left, const List<st37_REGPLACE>& places,
                               const List<st37_BONE>& chain);
