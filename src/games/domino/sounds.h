#pragma once

// clang-format off
// The lines that players say, first a man's and then a woman's, and the sounds of the table.
#define DOMINO_LINES(X) X(M_Lose) X(M_Pass) X(M_Start) X(M_Win) X(W_Lose) X(W_Pass) X(W_Start) X(W_Win)
#define DOMINO_SOUNDS(X)                                                                                              \
    X(E_Anti_Rolling_Money) X(E_AUTO_OFF) X(E_AUTO_ON) X(E_BoneMove) X(E_BoxOpen) X(E_Chat) X(E_click)                \
    X(E_Click_Chat) X(E_Click_emoticons) X(E_CreateMission) X(E_DiceFinish) X(E_DicePing) X(E_Disconnect)             \
    X(E_Divide1) X(E_Divide2) X(E_Domino) X(E_Dragon) X(E_GameStart) X(E_GetPoint) X(E_HeartCreat)                    \
    X(E_Jackpot_mark_Centermove) X(E_Jackpot_mark_move) X(E_Jackpot_Start) X(E_Jackpot_winner)                        \
    X(E_Last_rolling_sound) X(E_LevelUp) X(E_Lighting) X(E_Lose) X(E_MovingHeart) X(E_MovingMoney) X(E_MultPang)      \
    X(E_MyTurn) X(E_NS_OUT) X(E_NS_OUT_CAN) X(E_NS_OUT_VOL) X(E_PANALTYPANG) X(E_Ready_money_Rolling) X(E_RecBone1)   \
    X(E_RecBone2) X(E_RecBone3) X(E_RegBone) X(E_ResultPenalty) X(E_Rolling_Money) X(E_Rolling_sound)                 \
    X(E_RollingLong_Money) X(E_RollingShot_Money) X(E_RoomJoin) X(E_RoomOut) X(E_RoomOutBooking) X(E_ShowRound)       \
    X(E_Timer1) X(E_Timer2) X(E_Win)
// clang-format on

// Each entry is named like its sound. The table's parts announce what is to be played:
// Announce(SOUNDIDX_37::E_BoneMove).
enum class SOUNDIDX_37 {
#define X(name) name,
    DOMINO_LINES(X) DOMINO_SOUNDS(X)
#undef X
        S_MAX
};

// A spoken line: `line` is the man's entry, `sex` chooses the voice (1 for a woman). Nothing is played for an unknown
// sex.
struct BoneVoice {
    SOUNDIDX_37 line;
    int sex;
};
