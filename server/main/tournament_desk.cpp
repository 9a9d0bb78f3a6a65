#include "protocol/main/tournament.h"
#include "server/main/desks.h"
#include "server/web/service_pages.h"

// What the practice world plays for: four cups, the first of which is open.

namespace {

st00_PHOTO01 PhotoNamed(const std::string& nick) {
    st00_PHOTO01 photo;
    photo.szPHOTO = PhotoOf(nick);
    return photo;
}

R_00_SHOW_DMMATCHLIST01 Matches() {
    constexpr int64_t kBuyIns[] = {0, 5'000, 100'000, 2'000'000};
    constexpr const char* kWinners[][3] = {
        {"Ayu", "Budi", "Citra"}, {"Dewa", "Eka", "Fajar"}, {"Gita", "Hendra", "Ayu"}, {"Eka", "Citra", "Budi"}};
    R_00_SHOW_DMMATCHLIST01 matches;
    for (int tier = 0; tier < 4; ++tier) {
        const st00_INT64 buyIn = kBuyIns[tier];
        auto& match = matches.lMATCHLIST.emplace_back();
        match.nBUYINMONEY_H = buyIn.nHI;
        match.nBUYINMONEY_L = buyIn.nLO;
        match.nBTN_JOINABLE = tier == 0 ? 1 : 2;
        match.nSTART_SEC = tier == 0 ? 0 : 1'500 * tier;
        match.nEND_SEC = 300 + match.nSTART_SEC;
        for (int place = 0; place < 3; ++place) {
            const st00_INT64 prize = (kBuyIns[tier] + 1'000) * (40 >> place);
            match.lWINNER.push_back({kWinners[tier][place], PhotoNamed(kWinners[tier][place]), prize.nHI, prize.nLO});
        }
    }
    return matches;
}

// Only who can join is there already.
R_00_DMCCUDATA01 Crowds() {
    R_00_DMCCUDATA01 crowds;
    for (const auto& match : Matches().lMATCHLIST)
        crowds.lDMCCULIST.push_back({.szGAMECODE = "38",
                                     .nANTE_H = match.nBUYINMONEY_H,
                                     .nANTE_L = match.nBUYINMONEY_L,
                                     .nPART1 = 6,
                                     .nPART2 = 30,
                                     .nCURUSER = match.nBTN_JOINABLE == 1 ? 21 : 0});
    return crowds;
}

}  // namespace

void TellTournaments(const PracticeServer& server, Connection& client) {
    R_00_REF_DMWINNERLIST01 winners{
        .szDATE = "21.12. - 27.12.", .nRANKTYPE = 2, .nALL_LIST_BTN = 1, .szLINK_URL = server.WebAddress("/news.html")};
    for (const auto& match : Matches().lMATCHLIST) {
        const auto& first = match.lWINNER.front();
        if (winners.lWINNERLIST.size() < 3)
            winners.lWINNERLIST.push_back({first.szNICK, first.stPHOTO, first.nGETMONEY_H, first.nGETMONEY_L,
                                           match.nBUYINMONEY_H, match.nBUYINMONEY_L});
    }
    client.Send(winners);
    client.Send(R_00_REF_DEATHMATCHBTN01{.nBTNSTATE = 1, .nEND_SEC = 300});
}

void OpenTournaments(Desk& desk) {
    Serve<S_00_REQ_DEATHMATCH01>(desk, [](Session& s, const auto&) {
        s.connection.Send(Crowds());
        s.connection.Send(Matches());
    });
    desk.On<S_00_REQ_REF_DEATHMATCH01>([](PracticeServer& server, Session& s, const auto& request) {
        if (request.nBTNSTATE == 1) return TellTournaments(server, s.connection);
        R_00_REF_DMMATCHLIST01 news{Matches().lMATCHLIST};
        if (server.Granted("tournaments closed")) news.lMATCHLIST.clear();
        s.connection.Send(Crowds());
        s.connection.Send(news);
    });
}
