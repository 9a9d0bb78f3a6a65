/*
 * Turns the state of the server's tournaments into the messages for the lobby: the list of
 * matches, the crowds and last winners. Matches does the work for all of them, so the buy-ins and
 * the waiting times agree between messages. Nothing is changed here; the times come from the
 * running clock of Tournaments, and each answer is built anew when it is asked for.
 */
#include <fmt/chrono.h>

#include "protocol/main/tournament.h"
#include "server/main/desks.h"

namespace {

// Lists all tournaments. `own`: the one that the player is still in, which can be joined even when it is closed.
List<st00_DMMATCH01> Matches(const Tournaments& tournaments, const Tournament* own = nullptr) {
    List<st00_DMMATCH01> matches;
    for (size_t tier = 0; tier < tournaments.all.size(); ++tier) {
        const auto& tournament = tournaments.all[tier];
        const st00_INT64 buyIn = tournament.buyIn;
        const int wait = tournaments.Wait(tier);
        auto& match = matches.emplace_back();
        match.nBUYINMONEY_H = buyIn.nHI;
        match.nBUYINMONEY_L = buyIn.nLO;
        // A wait of 0 means open. The player's own tournament is recognized by its address, so
        // `own` must point into `tournaments.all`; a copy would never match.
        match.nBTN_JOINABLE = wait && &tournament != own ? 2 : 1;
        match.nSTART_SEC = wait;
        // A closed tournament ends one full turn after it opens. With a wait of 120 seconds it
        // ends in 420. For the open one, the end is when the next one opens.
        match.nEND_SEC = wait ? wait + Tournaments::kOpen : tournaments.Left();
        for (const auto& winner : tournament.winners) {
            const st00_INT64 prize = winner.prize;
            match.lWINNER.push_back({winner.nick, {.szPHOTO = winner.photo}, prize.nHI, prize.nLO});
        }
    }
    return matches;
}

// Shows players only in the tournament that can be joined now.
R_00_DMCCUDATA01 Crowds(const Tournaments& tournaments) {
    R_00_DMCCUDATA01 crowds;
    for (const auto& match : Matches(tournaments))
        crowds.lDMCCULIST.push_back({.szGAMECODE = "38",
                                     .nANTE_H = match.nBUYINMONEY_H,
                                     .nANTE_L = match.nBUYINMONEY_L,
                                     .nPART1 = 6,
                                     .nPART2 = 30,
                                     .nCURUSER = match.nBTN_JOINABLE == 1 ? 21 : 0});
    return crowds;
}

// The dates of this week's Monday and Sunday.
std::string ThisWeek() {
    using namespace std::chrono;
    const auto now = system_clock::now();
    // Adds the offset from UTC before cutting the time down to days, so the date changes at local
    // midnight.
    const auto today = floor<days>(now + seconds(fmt::localtime(now).tm_gmtoff));
    // The difference of two weekdays is 0 to 6 days in std::chrono, so this never goes forward: on
    // a Sunday it goes back six days to the Monday before.
    const auto monday = today - (weekday(today) - Monday);
    return fmt::format("{:%d-%m-%Y} - {:%d-%m-%Y}", monday, monday + days(6));
}

}  // namespace

void TellTournaments(const PracticeServer& server, Connection& client) {
    R_00_REF_DMWINNERLIST01 winners{
        .szDATE = ThisWeek(), .nRANKTYPE = 2, .nALL_LIST_BTN = 1, .szLINK_URL = server.WebAddress("/news.html")};
    for (const auto& match : Matches(server.tournaments)) {
        // Needs at least one winner in each tournament, which the constructor of Tournaments
        // provides. The best comes first.
        const auto& first = match.lWINNER.front();
        winners.lWINNERLIST.push_back({first.szNICK, first.stPHOTO, first.nGETMONEY_H, first.nGETMONEY_L,
                                       match.nBUYINMONEY_H, match.nBUYINMONEY_L});
    }
    client.Send(winners);
    client.Send(R_00_REF_DEATHMATCHBTN01{.nBTNSTATE = 1, .nEND_SEC = server.tournaments.Left()});
}

void AddTournaments(Answers& answers) {
    answers.On<S_00_REQ_DEATHMATCH01>([](PracticeServer& server, Session& s, const auto&) {
        s.connection.Send(Crowds(server.tournaments));
        s.connection.Send(R_00_SHOW_DMMATCHLIST01{Matches(server.tournaments, s.player->CurrentTournament())});
    });
    // State 1 asks for the winners and the button only. Other states refresh the crowds and the
    // matches.
    answers.On<S_00_REQ_REF_DEATHMATCH01>([](PracticeServer& server, Session& s, const auto& request) {
        if (request.nBTNSTATE == 1) return TellTournaments(server, s.connection);
        R_00_REF_DMMATCHLIST01 news{Matches(server.tournaments, s.player->CurrentTournament())};
        // The message still goes out with an empty list, so that the client gets an answer and has
        // nothing to offer.
        if (server.Granted("tournaments closed")) news.lMATCHLIST.clear();
        s.connection.Send(Crowds(server.tournaments));
        s.connection.Send(news);
    });
}
