#pragma once
#include "games/table/room_table.h"
#include "games/zivized/flow/hand_end.h"
#include "games/zivized/flow/jackpot_flow.h"
#include "games/zivized/flow/play_flow.h"

// The Zivized table, four seats or the duel. It follows the server's steps, keeps the seats up to date and brings
// everything back after a lost connection; the parts of a hand have flows of their own.
class GameMain_01 : public RoomTable {
public:
    static inline Ref<GameMain_01> Instance;

protected:
    void Build() override {
        Instance = this;
        play_ = object->Add<PlayFlow_01>(m_evtFuncDic);
        end_ = object->Add<HandEnd_01>(m_evtFuncDic);
        jackpot_ = object->Add<JackpotFlow_01>(m_evtFuncDic);
    }

private:
    Ref<PlayFlow_01> play_;
    Ref<HandEnd_01> end_;
    Ref<JackpotFlow_01> jackpot_;
};
