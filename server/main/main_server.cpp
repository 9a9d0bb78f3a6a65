/*
 * Runs the main connection of each client: signs it in, then takes it from the main screen through
 * a lobby to a room. Pings and sign-ins are dealt with in onPacket itself; other requests are
 * looked up by id in a table of handlers and then passed to the mini games as well. The handlers
 * are added by static functions and reach the private methods through server.Main(). Sessions
 * point to players kept by the PracticeServer, and a null player means that nobody is signed in.
 */
#include "server/main/main_server.h"

#include "core/store/launch_settings.h"
#include "core/text/global_functions.h"
#include "protocol/main/all.h"
#include "server/main/desks.h"
#include "server/main/lobby_content.h"
#include "server/main/main_screen.h"
#include "server/main/words.h"
#include "server/rooms/practice_table.h"

namespace {

constexpr int kAfterVideo = 2;  // type of the request for the balance after a rewarded video
constexpr int kCupRoom = 201;
constexpr int64_t kLowestAnte = 100;

}  // namespace

MainServer::MainServer(PracticeServer& server) : server_(server), frames_(server.context), mini_(server) {
    frames_.onConnect = [this](Connection& connection) {
        // The map is keyed by the connection's address and the session holds a reference to it, so
        // the connection has to stay in place until onClose removes the entry.
        sessions_.emplace(&connection, Session{connection});
        connection.Send(R_00_CONNECTED{});
    };
    frames_.onClose = [this](Connection& connection) {
        mini_.Leave(connection);
        sessions_.erase(&connection);
    };
    // The table of answers is built once and kept inside the callback. at() throws if onConnect
    // didn't run for this connection.
    frames_.onPacket = [this, answers = AllAnswers()](Connection& connection, int id, ByteBuffer& body) {
        Session& session = sessions_.at(&connection);
        if (server_.Granted("silence")) connection.silent = true;
        // The client sends pings by itself, so they must not use up the wish below or remove the loading circle.
        if (id == static_cast<int>(S_00_REQ_PING01::id)) return connection.Send(R_00_REF_PING01{});
        if (server_.Granted("drop")) return connection.Close();
        if (id == static_cast<int>(S_00_REQ_LOGIN01::id)) return SignIn(session, body);
        // Without a sign-in, no other request is allowed.
        if (!session.player) return connection.Close();
        // Removes the loading circle first, because the answer may show another one. A request for a video's key leaves
        // the circle, because the player may still wait for the video.
        if (id != static_cast<int>(S_00_REQ_ADOP_SERIALKEY::id)) connection.Send(R_00_OFF_LOADINGCIRCLE01{});
        const auto answer = answers.find(id);
        if (answer != answers.end()) answer->second(server_, session, body);
        mini_.Receive(connection, id, body);
    };
}

// Settles a second device first, then sends the general data and what the client's current scene
// needs. The null check must come before isElsewhere is used, because sessions without a sign-in
// all hold a null player and would match each other.
void MainServer::SignIn(Session& session, ByteBuffer& body) {
    const auto login = Parse<S_00_REQ_LOGIN01>(body);
    session.player = server_.BySession(login.szID, login.szSID);
    auto& client = session.connection;
    // The connection stays open, otherwise the client would ask to reconnect.
    if (!session.player) {
        client.Send(R_00_OFF_LOADINGCIRCLE01{});
        return client.Send(R_00_SHOW_NOTICEMSG01{.szMESSAGE = Translated(login.nLANGCODE, "Please sign in again."),
                                                 .nOKBTNACTION = OKBTNACTION::LOADSCENE,
                                                 .szNEXTSCENE = "Login"});
    }
    const auto isElsewhere = [&](const auto& other) {
        return other.first != &client && other.second.player == session.player;
    };
    // The language is a parameter because two devices may differ: the new one is refused in the
    // language of its own request, the old one in the language stored so far. That is why the loop
    // below runs before the new language is stored.
    const auto refusal = [](int language) {
        return R_00_SHOW_ALREADYCONNECTED01{1, Translated(language, "You're playing on another device.")};
    };
    const bool elsewhere = std::ranges::any_of(sessions_, isElsewhere);
    if ((elsewhere && !login.nFORCELOGIN) || server_.Granted("signed in elsewhere")) {
        client.Send(refusal(login.nLANGCODE));
        return client.Close();
    }
    for (auto& other : sessions_) {
        if (!isElsewhere(other)) continue;
        other.first->Send(refusal(session.player->language));
        // The old connection isn't closed here. With a null player it can still ping or sign in
        // again, but onPacket closes it on its next other request.
        other.second.player = nullptr;
    }
    session.player->language = server_.language = login.nLANGCODE;
    client.Send(R_00_SUCC_LOGIN01{});
    client.Send(R_00_DATA_TIMEOUT{10'000, 10'000, 10'000, 60'000});
    client.Send(R_00_DATA_IABKEY01{LaunchSettings::all["storeKey"]});
    client.Send(OwnInfo(*session.player));
    client.Send(GameButtons());
    // The client names the scene it shows. From the login it is sent on to the main screen, on the
    // main screen it only joins the mini games, and in a lobby it gets the lobby's data anew.
    if (login.nCURSCENECODE == static_cast<int>(SCENECODE::LOGIN)) ShowMain(session);
    if (login.nCURSCENECODE == static_cast<int>(SCENECODE::MAIN)) mini_.Join(client, *session.player);
    if (login.nCURSCENECODE == static_cast<int>(SCENECODE::LOBBY)) ShowLobby(session);
    // IsAwaited has to imply a table, because the next line uses it. The player's answer arrives
    // as S_00_REQ_RECONNECTGAME01.
    if (session.player->IsAwaited())
        client.Send(R_00_SHOW_RECONNECTGAME01{.szGAMECODE = session.player->table->Game()});
    client.Send(R_00_OFF_LOADINGCIRCLE01{});
}

void MainServer::ShowOwnInfo(const Player& player) {
    for (const auto& [client, session] : sessions_) {
        if (session.player != &player) continue;
        client->Send(OwnInfo(player));
        client->Send(LobbyOwnInfo(player));
    }
}

// Only switches the scene. The content follows when the client asks for the video key, see
// AddMainScreen.
void MainServer::ShowMain(Session& session) {
    session.connection.Send(R_00_SHOW_SCENE01{"Main"});
    mini_.Join(session.connection, *session.player);
}

void MainServer::ShowLobby(Session& session) {
    auto& client = session.connection;
    const Player& player = *session.player;
    // Channel levels count from 1, list entries from 0: level 3 is entry 2. AddLobby limits levels
    // to 1 to 4, so Channels has to return at least four entries.
    client.Send(R_00_REF_LOBBYINFO01{.szGAMECODE = player.gameCode,
                                     .szCHANNELNAME = Channels(player).lCHLVLIST[player.channelLevel - 1].szCHANNELNAME,
                                     .nCHANNELLEVEL = player.channelLevel,
                                     .nBTN_SHOP = BTNSTATE::ENABLE,
                                     .nBTN_FREECHARGE = BTNSTATE::ENABLE});
    client.Send(LobbyOwnInfo(player));
    client.Send(SavedGold(player));
    client.Send(PlaySettings(player));
    client.Send(Channels(player));
    client.Send(ChannelCrowds());
    client.Send(QuickEntries(player));
    client.Send(LobbyCrowd());
    // Same condition as in the handler of S_00_REQ_RECENTROOM01, so the button shows just when
    // that handler would act.
    client.Send(R_00_REF_RECENTROOM01{player.room.game == player.gameCode ? BTNSTATE::ENABLE : BTNSTATE::INVISIBLE});
    client.Send(R_00_REF_LOBBYCHATLOCK{1});
    TellTournaments(server_, client);
    client.Send(R_00_SHOW_INCOMIUI{});
    if (!player.circle.Blocks("Ayu"))
        client.Send(R_00_REF_LOBBYCHAT01{CHATTYPE::NORMAL, "Ayu", Translated(player, "Hi! Anyone for a round?")});
    mini_.Join(client, *session.player);
}

// Takes the room by value, since LeadBack passes the player's own room, which the last line
// overwrites. Clears the tournament and comesBack, so EnterTournament and LeadBack must set them
// after this call.
void MainServer::SendToRoom(Session& session, Player::Room room, bool create) {
    const st00_INT64 money = room.ante;
    const std::string& game = session.player->gameCode;
    const int port = server_.Granted("closed room") ? 1 : server_.RoomPort(game);
    session.connection.Send(R_00_RECON_GAMECHANNEL01{"127.0.0.1", port, 1, create, money.nHI, money.nLO, room.option,
                                                     room.players, room.number, game, money.nHI, money.nLO, room.option,
                                                     room.players});
    session.player->tournament = nullptr;
    session.player->comesBack = false;
    session.player->room = std::move(room);
}

void MainServer::LeadBack(Session& session) {
    Player& player = *session.player;
    // The player may have entered another game's lobby meanwhile. SendToRoom picks the port by
    // gameCode, so that has to name the table's game first.
    if (player.table) player.gameCode = player.table->Game();
    SendToRoom(session, player.room);
    player.comesBack = true;
}

void MainServer::Seat(Session& session, const Player::Room& room, bool create) {
    constexpr int64_t kFresh = 30'000;
    Player& player = *session.player;
    // Gold in the safe counts here, so a player who has put enough away gets no free gold. Further
    // down only the money at hand counts: with a full safe and empty pockets, the player is told
    // the needed sum.
    if (player.money + player.holdings.safe < NeededFor(kLowestAnte)) {
        Pay(session, kFresh);
        SayInTicker(session, "More play gold for you, on the house!");
    }
    const int64_t needed = NeededFor(room.ante);
    if (player.money >= needed) return SendToRoom(session, room, create);
    // Texts show gold in units of 100, so a need of 30'000 reads as 300.
    SayInTicker(session, "You need @ gold for this table.", cGlobalFunctions::GetSeptString(needed / 100));
}

void MainServer::EnterTournament(Session& session, int64_t buyIn) {
    constexpr int64_t kAntes = 50;  // antes in a buy-in
    Player& player = *session.player;
    // A tournament with this buy-in that the player is already in comes before the other checks,
    // so it doesn't matter whether it is still open or how much gold is left.
    const Tournament* own = player.CurrentTournament();
    if (own && own->buyIn == buyIn) return LeadBack(session);  // the buy-in is already paid
    Tournament* tournament = server_.tournaments.Open(buyIn);
    if (!tournament) return SayInTicker(session, "This tournament is closed.");
    if (player.money < buyIn) return SayInTicker(session, "You don't have enough gold for the buy-in.");
    const bool forFour = player.gameCode == "36" || player.gameCode == "37";
    if (!forFour) player.gameCode = "38";  // the other games have no tournaments
    // The ante is a fiftieth of the buy-in, but at least 100: a buy-in of 100'000 gives 2'000,
    // while 2'000 would give 40 and is raised to 100. Games 36 and 37 seat four, 38 seats nine.
    SendToRoom(session, {std::max(buyIn / kAntes, kLowestAnte), forFour ? 4 : 9, 1, kCupRoom});
    player.tournament = tournament;
}

Answers MainServer::AllAnswers() {
    Answers all;
    for (const auto add : {AddMainScreen, AddLobby, AddRooms, AddPeople, AddPurchasesAndPhotos, AddShop, AddSafe,
                           AddGiftBox, AddQuests, AddFreeGold, AddTournaments})
        add(all);
    return all;
}

void MainServer::AddMainScreen(Answers& answers) {
    answers.On<S_00_REQ_CHANGELANG>([](PracticeServer& server, Session& s, const auto& request) {
        // Stored before the packets below go out, because Greet translates by the player's
        // language. The server's copy is set too, as in SignIn.
        s.player->language = server.language = request.nLANGCODE;
        s.connection.Send(R_00_REF_CHANGELANG{request.nLANGCODE});
        Greet(s.connection, *s.player);
        s.connection.Send(PlaySettings(*s.player));
    });
    answers.On<S_00_REQ_ADOP_SERIALKEY>([](PracticeServer& server, Session& s, const auto&) {
        s.connection.Send(R_00_ADOP_SERIALKEY{s.player->id, BTNSTATE::ENABLE});
        // exchange returns the old flag and sets it, so just the first request of a visit fills
        // the screen and welcomes the player. Leaving a lobby clears the flag.
        if (std::exchange(s.welcomed, true)) return;
        FillMainScreen(s.connection, *s.player);
        TellTournaments(server, s.connection);
        Welcome(server, s);
    });
    answers.On<S_00_REQ_REFMYFEEINFO01>([](Session& s, const auto&) { FillMainScreen(s.connection, *s.player); });
    answers.On<S_00_REQ_DORUSTATECHANGE01>([](Session& s, const auto&) {
        s.connection.Send(R_00_SHOW_DORUSPEAKING01{SPEAKTYPE::TEXT, Translated(*s.player, "Hey, that tickles!")});
    });
    answers.On<S_00_REQ_OTHERGAMES01>(
        [](Session& s, const auto&) { s.connection.Send(R_00_SHOW_OTHERGAMES01{OtherApps(*s.player)}); });
    answers.On<S_00_REQ_EVENTWEBVIEW01>([](PracticeServer& server, Session& s, const auto&) {
        s.connection.Send(R_00_EVENTWEBVIEW01{server.WebAddress("/news.html")});
    });
    answers.On<S_00_REQ_REFRESHASSET01>([](Session& s, const auto& request) {
        const auto own = OwnInfo(*s.player);
        if (request.nTYPE == kAfterVideo) s.connection.Send(R_00_ADOP_STATE{BTNSTATE::ENABLE});
        s.connection.Send(R_00_REF_REFRESHASSET01{own.nMYMONEY_H, own.nMYMONEY_L, own.nMYCASH_H, own.nMYCASH_L});
    });
    answers.On<S_00_REQ_ENTERGAME01>([](PracticeServer& server, Session& s, const auto& request) {
        const auto address = server.WebAddress("/bundle/" + request.szGAMECODE);
        const int version = server.BundleVersion(request.szGAMECODE);
        s.connection.Send(R_00_CHECK_ASSETBUNDLE01{request.szGAMECODE, {{address, version, 2}}});
    });
    answers.On<S_00_REQ_BUNDLECHECKDONE01>([](PracticeServer& server, Session& s, const auto& request) {
        // A port of 0 means that the game has no tables. The request then ends with a log line and
        // the player enters no lobby.
        if (!server.RoomPort(request.szGAMECODE))
            return EngineLog::Line("there is no practice table for game '{}'", request.szGAMECODE);
        s.player->EnterLobby(request.szGAMECODE);
        s.connection.Send(R_00_SHOW_SCENE01{"Lobby"});
        server.Main().ShowLobby(s);
        s.connection.Send(R_00_OFF_LOADINGCIRCLE01{});  // removes the circle of the new lobby
    });
}

void MainServer::AddLobby(Answers& answers) {
    answers.On<S_00_REQ_EXITLOBBY01>([](PracticeServer& server, Session& s, const auto&) {
        s.welcomed = false;
        server.Main().ShowMain(s);
    });
    answers.On<S_00_REQ_CHANGECHANNEL01>([](PracticeServer& server, Session& s, const auto& request) {
        s.player->channelLevel = std::clamp<int>(request.nCHANNELLEVEL, 1, 4);
        server.Main().ShowLobby(s);
    });
    answers.On<S_00_REQ_ANTECCUINFO01>([](Session& s, const auto& request) {
        s.player->choices[s.player->gameCode] = {request.nPLAYERCOUNT, request.nOPTIONIDX};
        s.connection.Send(QuickEntries(*s.player));
    });
    answers.On<S_00_REQ_ROOMLIST01>(
        [](Session& s, const auto&) { s.connection.Send(R_00_SHOW_ROOMLIST01{Rooms(*s.player)}); });
    answers.On<S_00_REQ_ROOMLISTREF01>(
        [](Session& s, const auto&) { s.connection.Send(R_00_REF_ROOMLIST01{Rooms(*s.player)}); });
    answers.On<S_00_REQ_MAKEROOMINFO01>([](Session& s, const auto&) {
        constexpr bool forNewRoom = true;
        const auto set = PlaySettings(*s.player, forNewRoom);
        s.connection.Send(R_00_SHOW_MAKEROOMFORM01{set.lPLAYERLIST, set.lANTELIST, set.lOPTIONLIST, 1, 1, 1});
    });
    answers.On<S_00_REQ_LOBBYCHAT01>([](Session& s, const auto& request) {
        s.connection.Send(R_00_REF_LOBBYCHAT01{CHATTYPE::NORMAL, s.player->nick, request.szMESSAGE});
    });
    answers.On<S_00_REQ_LOBBYEMOTICON01>([](Session& s, const auto& request) {
        s.connection.Send(R_00_SHOW_LOBBYEMOTICON01{s.player->nick, request.nEMOTICONIDX});
    });
}

void MainServer::AddRooms(Answers& answers) {
    // Makes the handlers for both requests below. The flag is captured by value because the
    // handlers outlive this function.
    const auto play = [](bool create) {
        return [create](PracticeServer& server, Session& s, const auto& request) {
            const int64_t ante = request.nANTEMONEY_H * st00_INT64::kUnit + request.nANTEMONEY_L;
            // Missing values are filled in: an ante of 0 becomes BestAnte and an option of 0
            // becomes 1. FittingRoom is given the room with these values, so it must run after
            // them.
            Player::Room room{ante > 0 ? ante : BestAnte(*s.player), request.nPLAYERCOUNT,
                              std::max<int>(request.nOPTIONIDX, 1), kNewRoom, s.player->gameCode};
            if (!create) room.number = FittingRoom(*s.player, room);
            server.Main().Seat(s, room, create);
        };
    };
    answers.On<S_00_REQ_QUICKJOIN01>(play(false));
    answers.On<S_00_REQ_CREATEROOM01>(play(true));
    answers.On<S_00_REQ_PLAYDEATHMATCH01>([](PracticeServer& server, Session& s, const auto& request) {
        server.Main().EnterTournament(s, request.nBUYINMONEY_H * st00_INT64::kUnit + request.nBUYINMONEY_L);
    });
    answers.On<S_00_REQ_ENTERROOM01>([](PracticeServer& server, Session& s, const auto& request) {
        // The request gives only the number; ante, seats and option come from the server's list. A
        // room that has filled up or is no longer listed ends in the same notice.
        for (const auto& room : Rooms(*s.player))
            if (room.nROOMNO == request.nROOMNO && room.nCURCOUNT < room.nMAXCOUNT)
                return server.Main().Seat(s, {room.nANTEMONEY_H * st00_INT64::kUnit + room.nANTEMONEY_L, room.nMAXCOUNT,
                                              room.nOPTIONIDX, room.nROOMNO, s.player->gameCode});
        SayInTicker(s, "This room is full.");
    });
    answers.On<S_00_REQ_RECENTROOM01>([](PracticeServer& server, Session& s, const auto&) {
        if (s.player->room.game == s.player->gameCode) server.Main().Seat(s, s.player->room);
    });
    answers.On<S_00_REQ_RECONNECTGAME01>([](PracticeServer& server, Session& s, const auto& request) {
        if (request.nRECONNECT == 1) return server.Main().LeadBack(s);
        // Any answer but 1 gives up the table. The info is sent after leaving, so it shows the
        // player's state from then on.
        s.player->LeaveTable();
        server.Main().ShowOwnInfo(*s.player);
    });
}
