#include "server/main/main_screen.h"

#include "protocol/main/all.h"
#include "server/main/lobby_content.h"

void SayInTicker(Connection& client, const std::string& text) {
    client.Send(R_00_SHOW_NOTICEMSG01{.nMESSAGEFORM = MESSAGEFORM::TOPSCROLL, .szMESSAGE = text, .nCLOSESEC = 4});
}

void FillMainScreen(Connection& client, const Player& player) {
    client.Send(R_00_REF_GIFTBOXCOUNT01{static_cast<int>(player.holdings.gifts.size()), BTNSTATE::ENABLE});
    client.Send(R_00_REF_MESSAGECOUNT01{1, BTNSTATE::ENABLE});
    client.Send(R_00_REF_SAFESTATE01{0, BTNSTATE::ENABLE});
    client.Send(R_00_REF_OPTIONNEWCOUNT01{0, BTNSTATE::ENABLE});
    client.Send(R_00_REF_SHOPTOOLTIP01{1, "+50% gold", BTNSTATE::ENABLE});
    client.Send(R_00_REF_SHAREAPP01{BTNSTATE::ENABLE, "Share"});
    client.Send(R_00_EVENTWEBVIEWBTN01{BTNSTATE::ENABLE, 1, "Acara", "Event"});
    client.Send(SavedGold(player));
    client.Send(R_00_REF_QUESTNOTICE01{player.holdings.Claimable()});
    client.Send(R_00_REF_GAMECCUDATA01{
        {{"41", 70, 840}, {"40", 35, 210}, {"38", 50, 400}, {"36", 20, 90}, {"37", 60, 510}, {"39", 10, 45}}});
    client.Send(R_00_DATA_OTHERGAMES01{OtherApps()});
    client.Send(R_00_DATA_MAIUIDEINFO01{.nSAFEUSELEVEL = 10, .nQUESTREWARDCNT = 3});
    client.Send(R_00_SHOW_DORUSPEAKING01{1, "Good to see you! Shall we play?"});
    client.Send(R_00_SHOW_INCOMIUI{});
}

const std::map<int, std::string>& SmallTalk() {
    const auto number = [](PK id) { return static_cast<int>(id); };
    static const std::map<int, std::string> lines{
        {number(PK::S_00_REQ_DEATHMATCH01), "The next tournament starts at eight."},
    };
    return lines;
}
