/*
 * Receives the room's packets, keeps the shared state in `Susun()` up to date and directs the
 * cards, the board, the chat and the jackpot plate. `Build` registers the handlers, and `OnStart`
 * sets up the seats before it asks for the state of the game. A hand then runs from
 * `rec_DivideCard` over `_rec_ModStart` and `_rec_SetJockbo` to `CardInfo`, with `GameAllReset`
 * between hands. The deal, the start of the arranging and the return of the cards go through the
 * packet queue, because they take time or must wait for one another.
 */
#include "games/susun/flow/game_main.h"

#include <algorithm>

#include "core/state/global_infos.h"
#include "core/store/launch_settings.h"
#include "engine/base/random.h"
#include "games/susun/flow/tournament.h"
#include "games/susun/table_sounds.h"
#include "games/susun/timers.h"
#include "games/table/jackpot/aces.h"
#include "games/table/jackpot/jackpot_plate.h"
#include "games/table/room/packet_queue.h"
#include "games/table/room/room_link.h"
#include "games/table/seat/coin_flight.h"
#include "games/table/seat/thrown.h"
#include "games/table/winner_show.h"

// The room, the jackpot, and the course of a hand up to the showdown.

namespace {

using enum GAME_STEP_05;

CardManager_05& Cards() { return *CardManager_05::Instance; }
UIManager_05& Board() { return *UIManager_05::Instance; }
Panel_Chat_05& Chat() { return static_cast<Panel_Chat_05&>(*TableChat::Instance); }

}  // namespace

void GameMain_05::Build() {
    Instance = this;
    keys_ = LaunchSettings::IsOn("keys");
    HearTheRoom();
    HearInTurn(m_evtFuncDic, this, &GameMain_05::_rec_GameStep);
    HearInTurn(m_evtFuncDic, this, &GameMain_05::_rec_AutoJokbo);
    HearInTurn(m_evtFuncDic, this, &GameMain_05::_rec_SetJockbo);
    HearInTurn(m_evtFuncDic, this, &GameMain_05::_rec_ResultJackpot);
    HearRoom<R_CURRENTSUN>(m_evtFuncDic, [](const auto&) {});
    // `rec_DivideCard` and `CardInfo` are routines that can go on after the handler has returned,
    // so they take the packet by value.
    Hear<R_36_DIVIDE>(m_evtFuncDic,
                      [this](const auto& divide) { PacketQueue::Instance()->Enqueue(rec_DivideCard(divide)); });
    Hear<R_36_CARDINFO>(m_evtFuncDic, [this](const auto& info) { PacketQueue::Instance()->Enqueue(CardInfo(info)); });
    // The timers are cleared on arrival, outside the queue, because the start itself has to wait
    // there behind the deal.
    Hear<R_36_MODSTART>(m_evtFuncDic, [this](const auto& start) {
        TimeContainer::Clear(Timers_05::kDivideList);  // ends a deal that is still being shown
        PacketQueue::Instance()->Enqueue([=, this] { _rec_ModStart(start); });
    });
    HearInTurn(m_evtFuncDic, this, &GameMain_05::_rec_GameStat);
    HearJackpot();
    showdown_ = object->Add<Showdown_05>(m_evtFuncDic);
    Group({}, "DeathMatch")->Add<DeathMatch_05>(m_evtFuncDic);
}

// A room with impossible numbers is treated like a lost connection.
void GameMain_05::OnStart() {
    RoomController::OnStart();
    SusunState& table = Susun();
    if (const auto& room = cGlobalInfos::_g_pacIntoRoomOK_36) {
        const int seats = room->nMAXUSER, own = room->nSERIAL;
        // Checked before the state is touched. More than four seats would run past the tables in
        // Places_05.
        if (seats < 1 || seats > Places_05::kSeats || own >= seats) return ShowDisconnected();
        table.nMaxPeople = seats;
        table.nMySerial = own;
        table.stAnte = room->stANTE;
        SendToRoom<S_REQ_AUTOSET>();
    }
    Board().SetRoom();
    for (const auto& player : Player_05::players) player->object->SetActive(player->Pos() < table.nMaxPeople);
    // Asked for last, so that the answer meets a table whose seats and board are set up.
    SendToRoom<S_GAMESYNC>();
}

void GameMain_05::Tick() {
    // Comes before the return below, so the time also runs without the developer keys.
    Susun().fSysTime += Clock::Passed();
    // Keys for developers, switched on by "keys": true in the settings file.
    if (!keys_ || InputField::Focused()) return;
    if (Input::Pressed(Key::kR)) DisConnectGotoLobby();
    if (Input::Pressed(Key::kC)) TimeContainer::AllClear();
    if (Input::Pressed(Key::kLeft)) Cards().SetPlayerCardCol(false);
    if (Input::Pressed(Key::kRight) && !Susun()._bAuto) Cards().SetPlayerCardCol(Cards().IsArranging());
}

bool GameMain_05::FocusEndsShows() const { return Susun().IsBetween(IS_MAKE, IS_RESULT_3_WAIT); }

void GameMain_05::ShowDisconnected() {
    // Puts a dragged card back first, so that it doesn't hang in the air behind the message.
    Cards().CardClickReset();
    RoomController::ShowDisconnected();
}

void GameMain_05::ShowBox(const std::string& title, const std::string& msg, int okAction, const std::string& scene) {
    Cards().CardClickReset();
    RoomController::ShowBox(title, msg, okAction, scene);
}

void GameMain_05::TakeNextRoom(ByteBuffer& body) {
    // Stored before the room opens, because `OnStart` reads its seats and ante from cGlobalInfos.
    cGlobalInfos::SetIntoRoomInfo(Parse<R_INTOROOMOK<36>>(body));
    OpenNextRoom();
}

// If a player loses the connection, nothing changes at the seat, because they may come back.
void GameMain_05::MoveChair(int nextState, const SeatedPlayer& from, const SeatedPlayer& to) {
    if (nextState == static_cast<int>(USERSTATE::US_DIS)) return;
    // US_NONE and US_OBSERVER mean that the seat becomes empty; any other state that gets here
    // fills it from `to`.
    if (nextState != static_cast<int>(USERSTATE::US_NONE) && nextState != static_cast<int>(USERSTATE::US_OBSERVER))
        return SeatPlayer(to);
    if (Player_05* left = Player_05::FindBySerial(from.serial)) left->PlayerOut();
    if (from.serial != Susun().nMySerial) return;
    Seats::Each(EffEmoAllHide);
    StandUp();
}

void GameMain_05::StepProcess(GAME_STEP_05 step) {
    // Set before the reactions below, because `ResultCardinfo` sends this value to the server.
    Susun().gStep = step;
    if (step == IS_STOP) GameAllReset();
    if (step == IS_MAKE) Announce(SOUNDIDX_05::GS_TIME);
    if (step == IS_CARDINFO) {
        Cards().ResultCardinfo();
        Board().StopTimer();
    }
}

// gStep and jackpotAces stay as they are. `StepProcess` and `rec_DivideCard` set the step
// themselves, and a jackpot preview that came before the deal still has to reach `Faced`.
void GameMain_05::GameAllReset() {
    SusunState& table = Susun();
    table.m_nResultNum = table.ReconnectResultcount = 0;
    table.makeEnds = SusunState::kNever;
    table.bMiddleJoin = table.recJokbo = table.MobileChat = table.bMaubinhh = table.AllPlayerFailed = false;
    TimeContainer::Clear(Timers_05::kResultTime);
    Cards().GameAllReset();
    for (const auto& player : Player_05::players) player->Clear();
    CoinFlight::Instance->ClearCoin();
    Announce(HandBegins{});
    Board().StopTimer();
    Board().HideBanner();
    Board().WaitImageOn(false);
    Board().Refresh();
    Chat().EmoticonBtnSet();
}

// Deals a new hand. First clears the previous one, if the server has not done so.
Routine GameMain_05::rec_DivideCard(R_36_DIVIDE divide) {
    if (std::ranges::any_of(Player_05::players, [](const auto& player) { return player->IsPlay; })) GameAllReset();
    Susun().gStep = GAME_STEP_05{divide.nSTEP};
    Board().LogoStart();
    TableChat::Instance->OnExit();
    std::vector<int> seats, own;
    for (const st36_DIVIDEDATA& user : divide.lUSERS) {
        Player_05* player = Player_05::FindBySerial(user.stUSER.nSERIAL);
        // Skips unknown players, and a seat that is listed twice, which `CardShare` would deal to
        // twice.
        if (!player || std::ranges::count(seats, player->Pos())) continue;
        player->IsPlay = true;
        seats.push_back(player->Pos());
        // For an onlooker `own` stays empty, and `CardShare` then ends without the arranging
        // screen.
        if (player->IsMe()) own = InDragonOrder(CardsOf(user.lCARDS));
    }
    Susun().MobileChat = !own.empty();
    // `CardShare` waits for the last card of the first seat, which must be the player's own if
    // they take part.
    std::ranges::sort(seats);
    co_await Cards().CardShare(seats, own);
    // Starts after the deal, because its moves would stop cards that are still flying in.
    // `FakeMoves` ignores seat 0.
    for (const int seat : seats) Cards().FakeMoves(seat, true);
    Board().Refresh();
}

void GameMain_05::_rec_ModStart(const R_36_MODSTART& start) {
    Susun().gStep = GAME_STEP_05{start.nSTEP};
    Announce(SOUNDIDX_05::GS_TIME);
    JackpotPlate::Instance->SpeakAgain();
    // Concerns a player who still has cards to arrange, not one who came late or is already
    // confirmed.
    if (!Susun().bMiddleJoin && !Susun().recJokbo) Chat().EmoticonBtnSetDis();
    Announce(SidePopupOpened{});
    Board().CloseMenu();
    ProfilePanel::Instance->UserInfoPanleOff();
    RunTime(start.nTIME);
    if (!Susun().recJokbo) Cards().UpdateRuleCheck();  // an arrangement that was sent too early can be sent again
}

// Starts the time to arrange the cards. 0 means that there is no limit.
void GameMain_05::RunTime(int ms) {
    const float time = static_cast<float>(ms) * 0.001f;
    // The time that the packet has waited is taken off: 30000 ms after a wait of 1.5 seconds end
    // 28.5 seconds from now.
    Susun().makeEnds = time > 0 ? Clock::Real() - PacketTime::Waited() + time : SusunState::kNever;
    Board().GameTimer(time);
}

// During auto play, arranges the cards as the server has sent them: as slowly as a person would, if there is time.
void GameMain_05::_rec_AutoJokbo(const R_36_AUTOJOKBO& arranged) {
    // With draws from 0 to 10 this is 26 to 36 seconds, and 10 more when the second draw is 0.
    // `AutoSetPlay` shortens it when the limit is near.
    const int seconds = 26 + Random(11) + (Random(11) ? 0 : 10);
    Cards().PlayerCardAutoSetting(CardsOf(ArrangedCards(arranged)), static_cast<float>(seconds));
}

void GameMain_05::_rec_SetJockbo(const R_36_SETJOKBO& set) {
    Player_05* player = Player_05::FindBySerial(set.stUSER.nSERIAL);
    if (!player) return;
    Announce(SOUNDIDX_05::GS_E_ENROLLMENT);
    player->ShowSetOK(true);
    Cards().FakeMoves(player->Pos(), false);
    if (!player->IsMe()) return;
    // From here on `SetPlayerCardCol` can't unlock the cards, even if `WaitNextTouch` calls it
    // late.
    Susun().recJokbo = true;
    Cards().OnConfirmed();
    Board().OnConfirmed();
    Chat().EmoticonBtnSet();
}

Routine GameMain_05::CardInfo(R_36_CARDINFO info) {
    Susun().gStep = IS_CARDINFO;
    Susun().MobileChat = false;
    for (const auto& player : Player_05::players) {
        player->ShowSetOK(false);
        Cards().FakeMoves(player->Pos(), false);
    }
    Board().StopTimer();
    // Started without waiting, so that the board refreshes while the cards are on their way; the
    // chat follows when they have arrived.
    const Running shrinking = Start(Cards().PlayerCardScaleDown(InDragonOrder(CardsOf(info.lCARD))));
    Board().Refresh();  // hides the marks and buttons of the arranging
    co_await shrinking;
    Chat().EmoticonBtnSet();
}

void GameMain_05::HearJackpot() {
    Hear<R_JACKPOTPREVIEW<36>>(m_evtFuncDic, [this](const auto& preview) {
        // The aces get their jackpot faces suit by suit, in a different order if they already lie on the table.
        SetJackpotAces(Susun().jackpotAces, preview.nPER, std::array{1, 3, 2, 0});
        JackpotPlate::Instance->SetJackpotPreview(preview.szMSG);
        // The exchange resets the flag, so one preview marks the cards on the table and later ones
        // don't.
        if (!std::exchange(Susun().ReconnectCardSet, false)) return;
        std::array<bool, 4> onTable{};
        SetJackpotAces(onTable, preview.nPER, std::array{1, 2, 0, 3});
        Cards().FaceAces(onTable);
    });
    Hear<R_JACKPOTPOS<36>>(m_evtFuncDic, [this](const auto& pos) {
        times_.Store(pos.lANITIME);
        JackpotPlate::Instance->StartJackpotPos(times_.Get(EM_TIME::JACKPOTMOVE_TIME), pos.nTO_POS, pos.stMONEY);
    });
    Hear<R_JACKPOTOPEN<36>>(m_evtFuncDic, [this](const auto& open) {
        times_.Store(open.lANITIME);
        // From now on `Faced` gives the ace of any suit its jackpot face.
        Susun().jackpotAces.fill(true);
        JackpotPlate::Instance->SetJackpotOpen(times_.Get(EM_TIME::JACKPOTOPEN_TIME), open.stMONEY, open.szMSG,
                                               times_.Get(EM_TIME::JACKPOTMOVE_TIME), open.nTO_POS);
    });
}

void GameMain_05::_rec_ResultJackpot(const R_RESULTJACKPOT<36>& result) {
    Susun().gStep = GAME_STEP_05{result.nSTEP};
    times_.Store(result.lANITIME);
    // Aces dealt from now on are plain until jackpotAces is filled again.
    Susun().jackpotAces = {};
    const float move = times_.Get(EM_TIME::MONEY_MOVE), roll = times_.Get(EM_TIME::JACKPOT_ROLLTIME);
    JackpotPlate::Instance->SetResultJackpot(times_.Get(EM_TIME::JACKPOT_ANI), result.stJACKPOTMONEY, move, roll,
                                             result.nTO_POS, false);
    Player_05* winner = Player_05::FindBySerial(result.nTO_POS);
    if (!winner) return;
    const float show = times_.Get(EM_TIME::JACKPOT_ANI);
    // With move 0.5 and show 9 this is 2 + 0.2 + 1 + 4.5 = 7.7 seconds. The winner's total and
    // money get the same delay and roll time, so they count up together.
    const float middle = 4 * move + 0.2f + show / 9 + show / 2;  // seconds until the jackpot has finished counting up
    winner->total->NumberSetImageRolling(result.stRESULTTOTAL, middle, roll);
    winner->UserMoneySet(result.stHAVEMONEY, middle, roll);
}
