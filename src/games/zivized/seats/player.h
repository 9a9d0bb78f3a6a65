#pragma once
#include "app/social/game_chat_balloon.h"
#include "games/zivized/cards/card_manager.h"
#include "games/zivized/seats/result_num.h"
#include "games/zivized/ui/board_effects.h"
#include "protocol/room/seats.h"

enum class PSTEP_01 {
    STOP,
    START_WAIT,
    DIVIDE,
    REG_TURN,
    FIRST_REG_WAIT,
    REG_WAIT,
    REG,
    PASS,
    SPREG,
    SPPASS,
    NEXT_WAIT,
    PATTERN_CLEAR,
    REJECT_WAIT,
    OPEN_WAIT,
    RESULT_WAIT,
    RESULT,
    SUN_CHOICE,
    STOP_WAIT
};

// A player's place at the table: who sits there, his money, his countdown and the marks of the hand. Seat 0 is the own
// one at the bottom, then come the right, the top and the left one.
class Player_01 : public View {
public:
    explicit Player_01(int pos) : _nPos(pos) {}

    static inline std::array<Ref<Player_01>, PositionManager_01::kSeats> players;
    // None or -1 where nobody is meant.
    static Player_01* FindBySerial(int serial);
    static int FindIdxBySerial(int serial);
    static int FindIdxByID(const std::string& id);
    static std::string GetMyID() { return players[0] ? players[0]->szID() : ""; }

    // The cards that it holds, and what they know of it.
    Hand_01& Hand() const { return CardManager_01::Instance->hands[_nPos]; }
    const std::string& szID() const { return Hand().szID; }
    bool IsMe() const { return _nPos == 0; }

    int nSERIAL = -1, nSex = 0;
    std::string m_strPhotoname;
    int64_t l_Money = 0;
    bool winner = false;
    USERSTATE_01 sitState = USERSTATE_01::US_NONE;
    int timeCnt = 0, passCnt = 0;
    bool emoticonAction = true;  // the player may send another emoticon

    Ref<ResultNum> resultNum;
    Ref<ViewCnt_01> viewCard;
    Ref<ItemGameChatBalloon> m_ItemChat;
    FIELD(Label, lbMoney);

    // Who sits there and what he owns, from the server's list of chairs.
    template <class Chair>
    void TakeSeat(const Chair& chair) {
        Hand().szID = chair.stUSER.szID;
        nSERIAL = chair.stUSER.nSERIAL;
    }
    void PlayerStateSetting(int /*state*/) {}
    void MoveUserPanel(bool /*bIngame*/) {}
    void BookingOnOff(bool /*onoff*/) {}
    void PlayerOut() {}
    void enableReadyMark(bool /*on*/ = true) {}
    void LevelUp() {}

    // Milliseconds. Only REG_TURN and SUN_CHOICE count down.
    void set_Stage(PSTEP_01 /*nStage*/, float /*nTime*/ = 0, bool /*bReset*/ = false) {}
    void Process() {}
    void SetTimerOnOff(bool /*bOnOff*/, float /*fTime*/ = 0) {}
    void DisplaySun(float /*time*/, int /*count*/) {}
    void set_inGame() { set_Stage(PSTEP_01::START_WAIT); }

    void SetCardNumAlpha(bool /*crescendo*/, float /*time*/) {}
    bool is_PassMark() const { return false; }
    void set_PassMark(bool /*bPass*/) {}
    void set13Penalty(float /*delay*/) {}
    // The result of the hand: its amount, and the money as it is afterwards. Seconds.
    void set_Result(const zivized::RESULT& /*result*/, float /*delay*/, float /*RollingTime*/) {}
    void MoneyEff(int64_t /*startMoney*/, int64_t /*endMoney*/, float /*time*/) {}
    void AddJackpotResult(int64_t /*addMoney*/, float /*time*/, float /*delay*/, bool /*bCoinEff*/) {}
    void clear() {}

    void EmoticonOn(int /*emoIdx*/) {}
    void EffEmoticonOn(int /*endPlayer*/, int /*emoIdx*/) {}
    // The jackpot comes to this player: his picture flies to the plate. `near` is called half way, `there` at its end.
    void PlayerJackpot(float /*Movetime*/, Ref<Object> /*plate*/, Call /*near*/, Call /*there*/) {}

protected:
    void Build() override { players[_nPos] = this; }

private:
    const int _nPos;
};
