/*
 * Adds the handling of refused requests to sit down or stand up. A derived controller calls
 * `HearRefusals` with its server number to register both handlers, which end the wait for leaving
 * and show the error in the ticker.
 */
#pragma once
#include "games/table/flow/room_controller.h"
#include "games/table/room/hear.h"
#include "protocol/room/seats.h"

// The room of a table where players choose their seats. The server may refuse a choice.
class SeatChoiceController : public RoomController {
public:
    using RoomController::RoomController;

protected:
    template <int Server>
    void HearRefusals() {
        Hear(m_evtFuncDic, this, &SeatChoiceController::_rec_SitError<Server>);
        Hear(m_evtFuncDic, this, &SeatChoiceController::_rec_StandUpError<Server>);
    }
    virtual bool MaySitDown() { return !State().bPlayMode; }
    virtual void ShowFreeSeats();

private:
    template <int Server>
    void _rec_SitError(const R_SITERR<Server>& error) {
        LeaveAnswered();
        MsgViewer(1, error.szERRMSG, "", error.nCLOSESEC, 0);
        // The choice failed, so the sit buttons are set again from the current state.
        ShowFreeSeats();
    }
    template <int Server>
    void _rec_StandUpError(const R_STANDUPERR<Server>& error) {
        constexpr int kSeconds = 5;
        LeaveAnswered();
        MsgViewer(1, error.szERRMSG, "", kSeconds, 0);
    }
};
