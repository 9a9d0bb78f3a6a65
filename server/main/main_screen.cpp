/*
 * Fills the main screen with a run of packets built from the player's data; nothing is stored
 * here. FillMainScreen sends the counters and lists first and ends with Greet, which also runs
 * alone after a change of language, because its texts depend on the player's language. SayInTicker
 * translates for the session's player, so it needs a session that is signed in.
 */
#include "server/main/main_screen.h"

#include "protocol/main/all.h"
#include "server/main/lobby_content.h"
#include "server/main/main_server.h"
#include "server/main/words.h"

void SayInTicker(Session& session, const std::string& text, const std::string& name) {
    session.connection.Send(R_00_SHOW_NOTICEMSG01{
        .nMESSAGEFORM = MESSAGEFORM::TOPSCROLL, .szMESSAGE = Translated(*session.player, text, name), .nCLOSESEC = 4});
}

void Greet(Connection& client, const Player& player) {
    client.Send(R_00_REF_SHAREAPP01{BTNSTATE::ENABLE, Translated(player, "Share")});
    client.Send(R_00_SHOW_DORUSPEAKING01{SPEAKTYPE::TEXT, Translated(player, "Good to see you! Shall we play?")});
}

void FillMainScreen(Connection& client, const Player& player) {
    client.Send(R_00_REF_GIFTBOXCOUNT01{static_cast<int>(player.holdings.gifts.size()), BTNSTATE::ENABLE});
    client.Send(R_00_REF_MESSAGECOUNT01{player.circle.unread, BTNSTATE::ENABLE});
    client.Send(R_00_REF_SAFESTATE01{0, BTNSTATE::ENABLE});
    client.Send(R_00_REF_OPTIONNEWCOUNT01{0, BTNSTATE::ENABLE});
    client.Send(R_00_REF_SHOPTOOLTIP01{1, "+50% gold", BTNSTATE::ENABLE});
    client.Send(R_00_EVENTWEBVIEWBTN01{BTNSTATE::ENABLE, 1, "Acara", "Event"});
    client.Send(SavedGold(player));
    client.Send(R_00_REF_QUESTNOTICE01{player.holdings.Claimable()});
    client.Send(R_00_REF_GAMECCUDATA01{
        {{"41", 70, 840}, {"40", 35, 210}, {"38", 50, 400}, {"36", 20, 90}, {"37", 60, 510}, {"39", 10, 45}}});
    client.Send(R_00_DATA_OTHERGAMES01{OtherApps(player)});
    // Claimable also feeds the quest notice above, so both numbers agree as long as nothing
    // changes the quests in between.
    client.Send(R_00_DATA_MAIUIDEINFO01{.nSAFEUSELEVEL = 10, .nQUESTREWARDCNT = player.holdings.Claimable()});
    Greet(client, player);
    client.Send(R_00_SHOW_INCOMIUI{});
}
