/*
 * Turns the table's messages and events into lines of text for the log. For a message, Read() puts
 * a wrapper around the handler that is already entered: the wrapper parses a copy, writes the
 * lines and then runs the earlier handler. The lines therefore see the seats and Rodave99() as
 * they were before the message took effect. Events come through the listeners of their record type
 * instead. Both ways end in Write(), which cuts the text into single lines.
 */
#include "games/rodave99/flow/log_receiver.h"

#include "engine/base/log.h"
#include "games/rodave99/seats/mix_button.h"
#include "games/rodave99/seats/player_ui.h"
#include "games/rodave99/table/table_events.h"
#include "games/rodave99/table/table_state.h"
#include "protocol/room/jackpot.h"
#include "protocol/room/session.h"
#include "protocol/room/social.h"

namespace {

using enum GAME_STEP_RODAVE99;

std::string Truth(bool is) { return is ? "True" : "False"; }

// Gives one line for each bone, numbered from 0, and an empty text for an empty list, so callers
// can append the result without a check.
std::string BonesOf(const char* what, const List<stBONE>& bones) {
    std::string lines;
    for (size_t i = 0; i < bones.size(); ++i)
        lines += fmt::format("[{}] cards[{}] LValue : {} , RValue : {}\n", what, i, bones[i].nFIRST.value,
                             bones[i].nSECOND.value);
    return lines;
}

// Returns -1 if nobody at the table has this id. An empty id is refused first, because free seats
// have an empty szID() and would match it.
int SerialOf(const std::string& id) {
    for (const auto& seat : PlayerUI::players)
        if (!id.empty() && seat->szID() == id) return seat->Idx;
    return -1;
}

// The money before is read from the seat itself, which works only while the table has not yet
// handled the message. A serial without a seat gives 0.
std::string MoneyOf(int serial, int64_t after) {
    const PlayerUI* seat = PlayerUI::BySerial(serial);
    return fmt::format("UpdateUserMoney() card info :  beforeMoney : {} // afterMoney : {} // serial : {}\n",
                       seat ? seat->user.HaveMoney : 0, after, serial);
}

// Joins the lines for one bet, starting with the change of money. The text ends with a line break,
// so the bets of several seats can be strung together.
std::string BetOf(int serial, int64_t money, int64_t bet, int64_t total, int64_t pot) {
    return MoneyOf(serial, money) +
           fmt::format("[Betting] Serial : {}, BetMoney : {}, TotalMoney : {}, PotMoney : {}, MoveTime : 1\n", serial,
                       bet, total, pot) +
           fmt::format("[Rodave99GameMain] Betting(), Seiral : {} , HaveMoney : {}\n[SetPotGold]\nOffAllTimer()\n",
                       serial, money);
}

std::string PlayerOf(const CHAIR<97>& chair) {
    return fmt::format("serial : {}\nName : {}\nMoney : {}\n", chair.stUSER.nSERIAL.value, chair.stUSER.szID,
                       int64_t{chair.stHAVEMONEY.stHAVEMONEY});
}

// Chooses the seats for which a step's lines are written, once for each. With kOnce they are written a single time.
using Whose = bool (*)(const PlayerUI& seat);
// A null pointer, so LinesOf() has to test for it before it calls a chooser.
constexpr Whose kOnce = nullptr;
constexpr Whose kOwn = [](const PlayerUI& seat) { return seat.IsMe(); };
// A seat is free when its id is empty.
constexpr Whose kEachPlayer = [](const PlayerUI& seat) { return !seat.szID().empty(); };
constexpr Whose kOthersInHand = [](const PlayerUI& seat) { return !seat.IsMe() && seat.user.InHand(); };

// {serial} and {pot} are named arguments that LinesOf() fills in. A text may leave out either of
// them, since fmt ignores arguments that are not used.
constexpr const char* kTurn =
    "OffAllTimer()\n=============================== ChangeTurn() curretntrun serial : {serial} "
    "===============================\n";
constexpr const char* kBetsEnd =
    "OffAllTimer()\n[CollectPlayerBetMoney] potMoney : {pot}\n[BetBooking] BtnIdx : 0, IsOnOff : False\n";

// The lines that are written when a step begins or ends.
constexpr struct {
    GAME_STEP_RODAVE99 step;
    // False for lines written when the step begins, true for those written when it ends.
    bool ends;
    Whose whose;
    // Has to be a valid fmt text: it is checked only when the step occurs, not when the program is
    // built.
    const char* lines;
} kSteps[] = {
    {IS_STOP, false, kOnce, "SetWaitingMsg()\nCall Back OnGameStart()\n"},
    {IS_BLIND_BETTING, true, kOnce, "[CollectPlayerBetMoney] potMoney : {pot}\n"},
    {IS_USER_SHUFFLE, false, kOnce, "{serial}\n"},
    {IS_DIVIDE, false, kOnce, "[ActiveMixBtn] isActive : False\n"},
    {IS_DIVIDE, true, kOwn, "[SetBoneScore]\n"},
    {IS_DIVIDE, true, kOnce, "[ActiveMixBtn] isActive : True\n"},
    {IS_TURN_BET_1ST, false, kOnce, kTurn},
    {IS_TURN_BET_1ST_END, false, kOnce, kBetsEnd},
    {IS_REC_4CARD, false, kOnce, "[ActiveMixBtn] isActive : False\n"},
    {IS_REC_4CARD, true, kOnce, "[ActiveMixBtn] isActive : True\n"},
    {IS_REC_4CARD, true, kOwn, "[SetBoneScore]\n"},
    {IS_TURN_BET_2ND, false, kOnce, kTurn},
    {IS_TURN_BET_2ND_END, false, kOnce, kBetsEnd},
    {IS_CARD_SET, false, kEachPlayer, "[ActiveBetBg] isActive : False\n"},
    {IS_GAMEEND, false, kOnce, "OffAllTimer()\n"},
    {IS_GAMEEND, false, kEachPlayer, "[ActiveBetBg] isActive : False\n"},
    {IS_BONE_OPEN, false, kOnce, "OffAllTimer()\n[CollectPlayerBetMoney] potMoney : {pot}\n"},
    {IS_BONE_OPEN, false, kOthersInHand, "[OpenPlayCards] serial : {serial}\n"},
    {IS_CLEAR, false, kOnce, "Call Back ClearGame()\n"},
    {IS_CLEAR, true, kOnce, "Call Back OnGameEnd()\n"},
};

// Goes through the whole of kSteps, as a step may have several rows, and keeps their order. The
// end of IS_DIVIDE, for example, writes [SetBoneScore] before [ActiveMixBtn], while the end of
// IS_REC_4CARD writes them the other way round. A step without a row gives an empty text.
std::string LinesOf(const R_GAMESTEP<97>& step) {
    std::string all;
    for (const auto& [of, ends, whose, lines] : kSteps) {
        // Only 1 in nSTART_END counts as the end; any other value is taken as the beginning.
        // IS_DIVIDE with 1 passes two rows, with 0 just one.
        if (static_cast<int>(of) != step.nSTEP || ends != (step.nSTART_END == 1)) continue;
        const auto write = [&, text = lines](int serial) {
            // The text comes from a table at run time, so fmt::runtime() is needed to get past the
            // check that fmt makes at compile time.
            all += fmt::format(fmt::runtime(text), fmt::arg("serial", serial), fmt::arg("pot", Rodave99()._potMoney));
        };
        // Lines written once name the user of the message. Lines written for seats name each
        // chosen seat by its own Idx.
        if (!whose) write(step.stUSER.nSERIAL);
        for (const auto& seat : PlayerUI::players)
            if (whose && whose(*seat)) write(seat->Idx);
    }
    return all;
}

// Gives the first reason that applies, in this order: no seat of one's own, fewer than three
// bones, folded. The size is read only after the test for null. If nothing stands in the way the
// text is empty, and Write() then logs nothing.
std::string WhyNotMixed() {
    const PlayerUI* me = PlayerUI::Me();
    if (!me) return "[Rodave99GameMain] SetMixBone, GetMyUserInfo() is NULL";
    if (me->user.Handcard.size() < 3)
        return fmt::format("[Rodave99GameMain] SetMixBone, user.Handcard.Count가 3이상이 아닙니다. Count : {}",
                           me->user.Handcard.size());
    return me->user.IsFold ? "[Rodave99GameMain] SetMixBone, 폴드 상태입니다. user.IsFold : True" : "";
}

}  // namespace

// The text goes in as an argument, not as the format, so braces in a chat message are not read as
// placeholders.
void EngineLogger::Debug(const std::string& msg) { EngineLog::Line("{}", msg); }

// The handlers to be logged have to be entered before this runs. Hear() assigns the entry of its
// message, so a later call would replace the wrapper and end the logging of that message.
Rodave99LogUIEventReceiver::Rodave99LogUIEventReceiver(PacketHandlers& handlers) {
    HearHand(handlers);
    HearBets(handlers);
    HearChairs(handlers);
    HearRoom(handlers);
    HearShows();
}

// Logs each line by itself. A line break at the end adds no blank line, but one in the middle
// does: "a\n\nb" gives "a", an empty line and "b", while "a\n" gives only "a".
void Rodave99LogUIEventReceiver::Write(const std::string& lines) {
    for (size_t at = 0; at < lines.size();) {
        // For a last line without a break find() returns npos, the largest size_t, so the minimum
        // is the end of the text.
        const size_t end = std::min(lines.find('\n', at), lines.size());
        _logger->Debug(lines.substr(at, end - at));
        at = end + 1;
    }
}

template <class Message, class Tell>
void Rodave99LogUIEventReceiver::Read(PacketHandlers& handlers, Tell tell) {
    auto& handler = handlers[static_cast<int>(Message::id)];
    // `then` copies the earlier handler before the assignment replaces it. Captured by reference,
    // the entry would end up calling itself.
    handler = [this, tell, then = handler](ByteBuffer& body) {
        // Parsing a copy leaves `body` as it arrived, so the earlier handler can parse it from the
        // start.
        ByteBuffer copy = body;
        Write(tell(Parse<Message>(copy)));
        // If the table had no handler for this message, it is only logged.
        if (then) then(body);
    };
}

template <class Record, class Tell>
void Rodave99LogUIEventReceiver::Read(Tell tell) {
    // The record arrives as an untyped pointer. The cast fits because the listener is added to the
    // list for this very Record.
    listenersTo<Record>.Add(this,
                            [this, tell](const void* record) { Write(tell(*static_cast<const Record*>(record))); });
}

void Rodave99LogUIEventReceiver::HearHand(PacketHandlers& handlers) {
    Read<R_GAMESTEP<97>>(handlers, LinesOf);
    Read<R_39_DIVIDE>(handlers, [](const auto& deal) {
        // An empty list gets a line of its own, as the loop below would otherwise write nothing
        // and the message would leave no trace.
        if (deal.lUSERS.empty())
            return std::string("[Rodave99Desipatcher] Divide, rDivide.lUSERS.Count가 0이하 입니다. Count : 0");
        std::string lines;
        for (const auto& share : deal.lUSERS)
            lines += fmt::format("[Rodave99GameMain] DivideCard(), user ID : {}  ,  UserPos : {}\n", share.stUSER.szID,
                                 share.stUSER.nSERIAL.value) +
                     BonesOf("DivideCard", share.lBONES);
        return lines;
    });
    Read<R_39_CARDADD>(handlers, [](const auto& add) {
        if (add.lUSER.empty())
            return std::string("[Rodave99Desipatcher] CardADD, rCardAdd.lUSER.Count가 0이하 입니다. Count : 0");
        std::string lines;
        // Added bones carry the same label as dealt ones, so a search of the log for DivideCard
        // finds both.
        for (const auto& share : add.lUSER) lines += BonesOf("DivideCard", share.lBONES);
        return lines;
    });
    Read<R_39_BONEREMOD>(handlers, [](const auto& order) {
        std::string lines;
        for (const stBONE& bone : order.lBONES)
            lines += fmt::format("[Rodave99Deispacher] BonereMod(), First : {} , Second : {}\n", bone.nFIRST.value,
                                 bone.nSECOND.value);
        // The bones appear twice: first one by one as pairs, then after the serial with their
        // index in the new order.
        return lines + fmt::format("[BonereMod] Serial : {}\n", order.stUSER.nSERIAL.value) +
               BonesOf("BonereMod", order.lBONES);
    });
    Read<R_39_GAMESTATE>(handlers, [](const auto&) { return "[SetAllCardTweenrComplete]"; });
    Read<R_39_GAMERESULT>(handlers, [](const auto&) { return "[ActiveMixBtn] isActive : False"; });
    Read<R_39_HISTORYMSG>(handlers, [](const auto& history) {
        std::string lines;
        for (size_t i = 0; i < history.lMSGLIST.size(); ++i)
            lines += fmt::format("[HistoryMsg] msg[{}] : {}\n", i, history.lMSGLIST[i]);
        return lines;
    });
    Read<R_39_SHUFFLEBTN>(handlers,
                          [](const auto& offer) { return "[SuffleBtn] IsOnoff : " + Truth(offer.nVISIBLE == 1); });
    Read<R_39_SHUFFLEANI>(handlers, [](const auto& cut) {
        return fmt::format("[SuffleAni] StartPoint : {} , EndPoint : {} , SelectStart : {} , SelectEnd : {}",
                           cut.nSTARTPOINT.value, cut.nENDPOINT.value, cut.nSELECTSTART.value, cut.nSELECTEND.value);
    });
}

void Rodave99LogUIEventReceiver::HearBets(PacketHandlers& handlers) {
    Read<R_BETTING<39>>(handlers, [](const auto& bet) {
        return BetOf(bet.stUSER.nSERIAL, bet.stMONEY, bet.stBETMONEY, bet.stTOTALBETMONEY, bet.stPOTMONEY);
    });
    Read<R_39_BLINDBET>(handlers, [](const auto& antes) {
        std::string lines;
        // The message is logged with one total for both the bet and the total, and with 0 for the
        // pot. A total of 500 gives "BetMoney : 500, TotalMoney : 500, PotMoney : 0".
        for (const st39_BET_DATA& one : antes.lBLINDBET)
            lines +=
                BetOf(one.stUSER.nSERIAL, one.stHAVEMONEY.stHAVEMONEY, one.stTOTALBETMONEY, one.stTOTALBETMONEY, 0);
        return lines;
    });
    Read<R_BET_BOOKING<39>>(handlers, [](const auto& booking) {
        return fmt::format("[BetBooking] BtnIdx : {}, IsOnOff : {}", booking.nBTNIDX.value,
                           Truth(booking.nISBOOKING == 1));
    });
    Read<R_GIVEUP<39>>(handlers, [](const auto& giveUp) {
        return fmt::format("[GiveUp] Serial : {}, BetMoney : {}", giveUp.stUSER.nSERIAL.value,
                           int64_t{giveUp.stBETMONEY});
    });
    Read<R_BUTTONSET<97>>(handlers, [](const auto& set) {
        std::string lines;
        for (const stBUTTONSET& button : set.lBTNS)
            lines += fmt::format("SetGameBtn() : nIdx : {} // nState : {}\n", button.nINDEX.value, button.nSTATE.value);
        return lines;
    });
}

void Rodave99LogUIEventReceiver::HearChairs(PacketHandlers& handlers) {
    // The next state decides which chair is described: up to US_OBSERVER the user leaves, so it is
    // the chair left behind, otherwise the chair taken. This relies on the order of USERSTATE.
    Read<R_CHAIRMOD<97>>(handlers, [](const auto& change) {
        if (change.nNEXTSTATE <= static_cast<int>(USERSTATE::US_OBSERVER))
            return "ExitPlayer()\n" + PlayerOf(change.stFROM);
        return "SetPlayerSerial()\n" + PlayerOf(change.stTO) + "SetPhoto()\nEnterPlayer()";
    });
    Read<R_CURRENTSUN<97>>(handlers,
                           [](const auto& sun) { return fmt::format("Dealer Serial : {}", sun.stUSER.nSERIAL.value); });
    Read<R_EXITBOOKING<97>>(handlers, [](const auto& booking) {
        return fmt::format("SetBookingPlayer() : nserial : {} // onoff : {}", booking.stUSER.nSERIAL.value,
                           Truth(booking.nEXIT == 1));
    });
    Read<R_AFK<97>>(handlers, [](const auto&) { return "SetAfkPopUp()"; });
    Read<R_AUTOSET<97>>(handlers, [](const auto& set) { return "SetAutoBtn() bAuto : " + Truth(set.nISAUTO == 1); });
    Read<R_LEVELUP<97>>(handlers, [](const auto&) { return "SetLevelUp()"; });
    Read<R_LEVELGAGE<97>>(handlers, [](const auto& gauge) {
        const stLEVEL& level = gauge.stLV;
        return fmt::format("SetLevelGage() :  serial : {} // point : {}// max point : {}// min_point : {}",
                           gauge.stUSER.nSERIAL.value, int64_t{level.stPOINT}, int64_t{level.stMAX_POINT},
                           int64_t{level.stMIN_POINT});
    });
}

void Rodave99LogUIEventReceiver::HearRoom(PacketHandlers& handlers) {
    Read<R_USERINFO<97>>(handlers, [](const auto&) { return "UserInfoPanelOn()"; });
    Read<R_MESSAGE<97>>(handlers, [](const auto& message) {
        return fmt::format("[MsgViewer] pTtpe : {} , msg : {} , ScrollKind : 0 , popupOkValue : {}",
                           message.nTYPE.value, message.szMSG, message.nREQ_GOSHOP == 1 ? 1 : 0);
    });
    // MoneyOf() comes first, so the line shows the money before the tip next to the amount that
    // remains.
    Read<R_SENDTO_TIP<97>>(handlers, [](const auto& tip) {
        const int serial = tip.stUSER.nSERIAL;
        return MoneyOf(serial, tip.stHAVEMONEY.stHAVEMONEY) +
               fmt::format("SendNpcTip() :  tipgold : {} // nFormSerial : {}", int64_t{tip.stTIP}, serial);
    });
    Read<R_CHAT<97>>(handlers, [](const auto& line) {
        return fmt::format("SendChatMsg() :  msgid : {} // msg : {}", line.szMSGID, line.szMSG);
    });
    // The message names its sender by id only, so the serial is looked up among the seats. It is
    // -1 for a sender who has no seat.
    Read<R_EMOSEND<97>>(handlers, [](const auto& emoticon) {
        const int serial = SerialOf(emoticon.szID);
        return fmt::format("[ChatEmoticon] nserial : {} , bmyserial : {} , nEmoindex : {}", serial,
                           Truth(serial == Rodave99().nMySerial), emoticon.nEINDEX.value);
    });
    // Either end can be -1, for instance when an emoticon is thrown by somebody who has no seat.
    Read<R_EMO_TOSEND<97>>(handlers, [](const auto& thrown) {
        return fmt::format("[EnableEffEmoticon] startPlayer : {} , endPlayer : {} , mySerial : {} , nIDx : {}",
                           SerialOf(thrown.szFROMID), SerialOf(thrown.szTOID), Rodave99().nMySerial,
                           thrown.nEMOINDEX.value);
    });
    Read<R_JACKPOTPREVIEW<97>>(handlers, [](const auto&) { return "PreviewJackPot()"; });
    Read<R_JACKPOTPOS<97>>(handlers, [](const auto&) { return "PosJackPot()"; });
    Read<R_JACKPOTOPEN<97>>(handlers, [](const auto&) { return "JackPotOpen()"; });
}

// These records are announced within the program and have no entry among the packet handlers.
void Rodave99LogUIEventReceiver::HearShows() {
    Read<DeckShuffles>([](const auto&) { return "[PlaySuffleAni]"; });
    Read<ShuffleTurn>([](const auto& turn) {
        // Seconds become milliseconds here: 5 is written as 5000.
        return fmt::format("[PlayUserShuffle] suffleSerial : {} , nSPREADTIME : 200 , nSTEPTIME : {}", turn.serial,
                           turn.seconds * 1'000);
    });
    Read<MixTime>([](const auto& mix) { return fmt::format("[EnableMixTimer] time : {}", mix.seconds); });
    // Writes a line only when the wish to mix meets one of the obstacles in WhyNotMixed().
    Read<MixWanted>([](const auto&) { return WhyNotMixed(); });
    Read<HandShown>([](const auto& hand) {
        return fmt::format("[SetWinPlayerJokbo] serial : {} , jokbo : {}", hand.serial, static_cast<int>(hand.jokbo));
    });
    Read<PotWon>([](const auto& won) { return fmt::format("[SetResultWin] serial : {}", won.serial); });
    Read<WinShown>([](const auto& shown) { return fmt::format("[DisableWinJokboEff] serial : {}", shown.serial); });
    Read<JackpotStep>([](const auto&) { return "JackPotResult()"; });
}
