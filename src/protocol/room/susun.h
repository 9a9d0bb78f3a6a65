#pragma once
#include <optional>
#include <span>

#include "protocol/room/records.h"

// A hand of Susun: 13 cards arranged into hands of five, five and three, compared player against player.
// Lists of 13 cards are in the order of the slots: 0 to 4, 5 to 9 and 10 to 12.

// clang-format off
enum class GRADE_POINT_05 {
    TOP, ONEPAIR, TWOPAIR, TRIPLE, STRAIGHT, STRAIGHT_MT, FLUSH, FULLHOUSE, POKER, NORMAL_SF, ROYAL_SF,
    SPECIAL_PAIR6, SPECIAL_ST3, SPECIAL_FLUSH3, SPECIAL_ST13, SPECIAL_ST_FL13
};

enum class emRESULT_05 { R_NONE, R_TIE, R_WIN, R_LOSE };

enum class EM_TIME {
    CARD_MOVE, CARD_MOVE_DELAY, MONEY_MOVE, DIVIDE_WAIT, MAkE_TIME, CARDINFO_WAIT, MAUBINH_WAIT, RESULT_1_WAIT,
    RESULT_2_WAIT, RESULT_3_WAIT, RESULT_ALLKILL_WAIT, RESULT_TOTAL_WAIT, RESULT_JACKPOT_WAIT, STOP_WAIT,
    START_DELAY, STEP_DELAY, TIME_DELAY, PING_TIME, CHAT_BLOCK, CHAT_INPUT_LIMIT, AUTORUN_TIME, PREVIEW_TIME,
    JACKPOTOPEN_TIME, JACKPOTMOVE_TIME, JACKPOTSUCESS_TIME, CARD_OPEN, JOKBO_VIEW, RESULT_START_WAIT,
    JACKPOT_ROLLTIME, JACKPOT_ANI, DM_DEALER_ANI_TIME, DM_REBUYIN_TIME, DM_EXILE_TIME, DM_ROUND_ANI_TIME,
    DM_RESULT_ANI_TIME, DM_RESULT_MONEY_MOVE, DM_GIVEUP_MONEY_MOVE, DM_START_READY_TIME, DM_START_READY_DELAY,
    MAX_TIME
};
// clang-format on

struct st36_BCARD {
    st36_CARD stINFO;
    Byte nJOKBO;
    WIRE(stINFO, nJOKBO)
};

struct st36_DIVIDEDATA {
    stUSER_BASE stUSER;
    List<stTIME> lANITIME;
    List<st36_BCARD> lCARDS;
    WIRE(stUSER, lANITIME, lCARDS)
};

struct st36_STATE_PLAYER {
    stUSER_BASE stUSER;
    Byte nISPLAYER, nDIS, nEXITBOOKING, nSET, nJOKBO, nMULTI, nMAUBINH;
    stINT64 stRESULTMONEY;
    List<st36_BCARD> lCARDS;
    WIRE(stUSER, nISPLAYER, nDIS, nEXITBOOKING, nSET, nJOKBO, nMULTI, nMAUBINH, stRESULTMONEY, lCARDS)
};

struct st36_RESULTCARD {
    stUSER_BASE stUSER;
    Byte nJOKBO;
    List<st36_BCARD> lCARDS;
    WIRE(stUSER, nJOKBO, lCARDS)
};

struct st36_RESULT_PART {
    stUSER_BASE stUSER;
    Byte nWINLOSE, nJOKBO, nMULTI, nSETFAILED, nMAUBINH;
    stINT64 stRESULTMONEY, stRESULTTOTAL;
    stUSERMONEY stHAVEMONEY;
    WIRE(stUSER, nWINLOSE, nJOKBO, nMULTI, nSETFAILED, nMAUBINH, stRESULTMONEY, stRESULTTOTAL, stHAVEMONEY)
};

// One part of the showdown as one player sees it.
struct st36_RESULT_PARTINFO {
    stUSER_BASE stUSER;
    List<stTIME> lANITIME;
    Byte nSETFAILED, nMAUBINH;
    List<st36_RESULT_PART> lWINLOSE;
    WIRE(stUSER, lANITIME, nSETFAILED, nMAUBINH, lWINLOSE)
};

struct st36_RESULT_DATA {
    stUSER_BASE stUSER;
    List<stTIME> lANITIME;
    stUSERMONEY stHAVEMONEY;
    Byte nMAUBINH, nSETFAILED;
    stINT64 stRESULTMONEY;
    WIRE(stUSER, lANITIME, stHAVEMONEY, nMAUBINH, nSETFAILED, stRESULTMONEY)
};

// A player in a scoop. lKILLINFO lists the losers, each with the winners in lTOUSER.
struct st36_ALLKILL {
    stUSER_BASE stUSER;
    stINT64 stKILLMONEY, stRESULTTOTAL;
    stUSERMONEY stHAVEMONEY;
    List<st36_ALLKILL> lTOUSER;
    WIRE(stUSER, stKILLMONEY, stRESULTTOTAL, stHAVEMONEY, lTOUSER)
};

struct st36_RESULT_ALLKILL {
    stUSER_BASE stUSER;
    List<stTIME> lANITIME;
    Byte nKILL, nKILLED;
    stINT64 stKILLEDMONEY;
    List<st36_ALLKILL> lKILL, lKILLED;
    WIRE(stUSER, lANITIME, nKILL, nKILLED, stKILLEDMONEY, lKILL, lKILLED)
};

struct st36_OPENDATA {
    stUSER_BASE stUSER;
    Long nTIME;
    List<st36_BCARD> lCARDS;
    WIRE(stUSER, nTIME, lCARDS)
};

struct R_36_DIVIDE {
    Byte nSTEP;
    Long nDIVIDETIME;
    List<st36_DIVIDEDATA> lUSERS;
    ANSWER(36, R_DIVIDE, nSTEP, nDIVIDETIME, lUSERS)
};

struct R_36_AUTOJOKBO {
    stUSER_BASE stUSER;
    Byte nOVER;
    List<st36_BCARD> lLINE1, lLINE2, lLINE3;
    ANSWER(36, R_AUTOJOKBO, stUSER, nOVER, lLINE1, lLINE2, lLINE3)
};

struct S_36_SETJOKBO {
    Byte nOVER;
    List<st36_BCARD> lCARDS;
    ROOM_REQUEST(36, S_SETJOKBO, nOVER, lCARDS)
};

struct R_36_SETJOKBO {
    stUSER_BASE stUSER;
    Byte nOVER;
    ANSWER(36, R_SETJOKBO, stUSER, nOVER)
};

struct S_36_CARDINFO {
    Byte nSTEP;
    List<st36_BCARD> lCARD;
    ROOM_REQUEST(36, S_CARDINFO, nSTEP, lCARD)
};

struct R_36_CARDINFO {
    List<st36_BCARD> lCARD;
    Byte nSETFAILED;
    ANSWER(36, R_CARDINFO, lCARD, nSETFAILED)
};

struct R_36_MODSTART {
    Byte nSTEP;
    Long nTIME;
    List<st36_BCARD> lCARDS;
    ANSWER(36, R_MODSTART, nSTEP, nTIME, lCARDS)
};

struct R_36_RESULTPART {
    Byte nSTEP;
    Long nSTEPTIME;
    Byte nMAUBINH;
    List<stTIME> lANITIME;
    List<st36_RESULTCARD> lCARDS;
    List<st36_RESULT_PARTINFO> lWINLOSE;
    ANSWER(36, R_RESULTPART, nSTEP, nSTEPTIME, nMAUBINH, lANITIME, lCARDS, lWINLOSE)
};

struct R_36_RESULTALLKILL {
    Byte nSTEP;
    Long nSTEPTIME;
    List<st36_RESULT_ALLKILL> lUSER;
    List<st36_ALLKILL> lKILLINFO;
    ANSWER(36, R_RESULTALLKILL, nSTEP, nSTEPTIME, lUSER, lKILLINFO)
};

struct R_36_RESULT {
    Byte nSTEP;
    Long nSTEPTIME;
    List<st36_RESULT_DATA> lUSER;
    ANSWER(36, R_RESULT, nSTEP, nSTEPTIME, lUSER)
};

struct R_36_GAMESTATE {
    Byte nSTEP;
    Long nTIME;
    stUSER_BASE stSUN;
    List<st36_STATE_PLAYER> lUSERSTATE;
    Byte nISJACKPOT, nTO_POS;
    stINT64 stJACKPOTMONEY;
    ANSWER(36, R_GAMESTATE, nSTEP, nTIME, stSUN, lUSERSTATE, nISJACKPOT, nTO_POS, stJACKPOTMONEY)
};

// Returns a card as requests carry it. The table's jackpot aces, 55 to 58, are sent as plain aces.
st36_BCARD BoardCard(int value);
List<st36_BCARD> BoardCards(std::span<const int> values);
int CardOf(const st36_BCARD& card);
std::vector<int> CardsOf(const List<st36_BCARD>& cards);
// Returns the cards of the automatic arrangement in the order of the slots. They arrive in one line or in three.
List<st36_BCARD> ArrangedCards(const R_36_AUTOJOKBO& message);
// Returns the slot of a card that is shown in part 1 to 3 of the showdown; -1 if there is no such slot. `card` is its
// index in `shown.lCARDS`.
int ResultSlot(int part, const st36_RESULTCARD& shown, int card);
// Returns the grade of a hand; none for an unknown number. A hand can also arrive as its grade + 100.
std::optional<GRADE_POINT_05> GradeOf(int nJOKBO);
