#include "games/rodave99/flow/log_receiver.h"

#include "engine/base/log.h"
#include "protocol/room/betting.h"
#include "protocol/room/jackpot.h"
#include "protocol/room/rodave99.h"
#include "protocol/room/seats.h"
#include "protocol/room/session.h"
#include "protocol/room/social.h"
#include "protocol/room/steps.h"

namespace {

std::string Truth(bool is) { return is ? "True" : "False"; }

std::string BonesOf(const char* what, const List<stBONE>& bones) {
    std::string lines;
    for (size_t i = 0; i < bones.size(); ++i)
        lines += fmt::format("{}[{}] cards[{}] LValue : {} , RValue : {}", i ? "\n" : "", what, i,
                             bones[i].nFIRST.value, bones[i].nSECOND.value);
    return lines;
}

}  // namespace

void EngineLogger::Debug(const std::string& msg) { EngineLog::Line("{}", msg); }

Rodave99LogUIEventReceiver::Rodave99LogUIEventReceiver(PacketHandlers& handlers) {
    HearHand(handlers);
    HearRoom(handlers);
}

// `tell` makes the line; the table takes the message as before.
template <class Message, class Tell>
void Rodave99LogUIEventReceiver::Read(PacketHandlers& handlers, Tell tell) {
    auto& handler = handlers[static_cast<int>(Message::id)];
    handler = [this, tell, then = handler](ByteBuffer& body) {
        ByteBuffer copy = body;
        _logger->Debug(tell(Parse<Message>(copy)));
        if (then) then(body);
    };
}

void Rodave99LogUIEventReceiver::HearHand(PacketHandlers& handlers) {
    Read<R_39_DIVIDE>(handlers, [](const auto& deal) {
        std::string lines;
        for (const auto& share : deal.lUSERS)
            lines += (lines.empty() ? "" : "\n") + BonesOf("DivideCard", share.lBONES);
        return lines;
    });
    Read<R_BETTING<39>>(handlers, [](const auto& bet) {
        return fmt::format("[Betting] Serial : {}, BetMoney : {}, TotalMoney : {}, PotMoney : {}, MoveTime : 1",
                           bet.stUSER.nSERIAL.value, int64_t{bet.stBETMONEY}, int64_t{bet.stTOTALBETMONEY},
                           int64_t{bet.stPOTMONEY});
    });
    Read<R_BET_BOOKING<39>>(handlers, [](const auto& booking) {
        return fmt::format("[BetBooking] BtnIdx : {}, IsOnOff : {}", booking.nBTNIDX.value,
                           Truth(booking.nISBOOKING == 1));
    });
    Read<R_GIVEUP<39>>(handlers, [](const auto& giveUp) {
        return fmt::format("[GiveUp] Serial : {}, BetMoney : {}", giveUp.stUSER.nSERIAL.value,
                           int64_t{giveUp.stBETMONEY});
    });
    Read<R_39_SHUFFLEBTN>(handlers,
                          [](const auto& offer) { return "[SuffleBtn] IsOnoff : " + Truth(offer.nVISIBLE == 1); });
    Read<R_39_SHUFFLEANI>(handlers, [](const auto& cut) {
        return fmt::format("[SuffleAni] StartPoint : {} , EndPoint : {} , SelectStart : {} , SelectEnd : {}",
                           cut.nSTARTPOINT.value, cut.nENDPOINT.value, cut.nSELECTSTART.value, cut.nSELECTEND.value);
    });
    Read<R_39_BONEREMOD>(handlers, [](const auto& order) {
        return fmt::format("[BonereMod] Serial : {}\n{}", order.stUSER.nSERIAL.value,
                           BonesOf("BonereMod", order.lBONES));
    });
}

void Rodave99LogUIEventReceiver::HearRoom(PacketHandlers& handlers) {
    Read<R_CURRENTSUN<97>>(handlers,
                           [](const auto& sun) { return fmt::format("Dealer Serial : {}", sun.stUSER.nSERIAL.value); });
    Read<R_GAMESTEP<97>>(handlers, [](const auto& step) {
        return fmt::format("[GameStep] step : {} , serial : {} , end : {}", step.nSTEP.value, step.stUSER.nSERIAL.value,
                           Truth(step.nSTART_END == 1));
    });
    Read<R_EXITBOOKING<97>>(handlers, [](const auto& booking) {
        return fmt::format("SetBookingPlayer() : nserial : {} // onoff : {}", booking.stUSER.nSERIAL.value,
                           Truth(booking.nEXIT == 1));
    });
    Read<R_SENDTO_TIP<97>>(handlers, [](const auto& tip) {
        return fmt::format("SendNpcTip() :  tipgold : {} // nFormSerial : {}", int64_t{tip.stTIP},
                           tip.stUSER.nSERIAL.value);
    });
    Read<R_CHAT<97>>(handlers, [](const auto& line) {
        return fmt::format("SendChatMsg() :  msgid : {} // msg : {}", line.szMSGID, line.szMSG);
    });
    Read<R_JACKPOTPOS<97>>(handlers, [](const auto&) { return std::string("PosJackPot()"); });
    Read<R_JACKPOTOPEN<97>>(handlers, [](const auto&) { return std::string("JackPotOpen()"); });
    Read<R_RESULTJACKPOT<97>>(handlers, [](const auto&) { return std::string("JackPotResult()"); });
}
