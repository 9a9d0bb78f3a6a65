#include "server/main/service_desk.h"

#include <algorithm>

#include "protocol/main/all.h"
#include "server/main/desks.h"
#include "server/main/lobby_content.h"

namespace {

// Returns which of the orders in the request were already credited. The client sends their numbers without the store's
// prefix.
R_00_DATA_IABCONSUMEORDER01 Credited(const PracticeServer& server, const S_00_REQ_IABCONSUMEORDER01& request) {
    R_00_DATA_IABCONSUMEORDER01 answer;
    for (const auto& order : request.lORDERIDLIST)
        if (std::ranges::any_of(server.services.credited, [&](const auto& id) { return id.ends_with("." + order); }))
            answer.lORDERIDLIST.push_back(order);
    return answer;
}

// A new photo from a phone counts as in review at the first request, and as accepted from the next one on.
R_00_REF_PHOTOSTATE01 PhotoState(PracticeServer& server, Player& player) {
    const std::string name = player.id + ".png";
    if (server.services.inReview.erase(name)) return {name, PHOTOSTAT::INREVIEW};
    if (server.services.photos.contains(name)) player.photo = name;
    return {player.photo, PHOTOSTAT::WAITUPLOAD};
}

}  // namespace

void AddPurchasesAndPhotos(Answers& answers) {
    answers.On<S_00_REQ_SAVEINAPPLOG01>([](PracticeServer& server, Session& s, const auto&) {
        if (!server.Granted("no purchase log")) s.connection.Send(R_00_SUCC_SAVEINAPPLOG01{});
    });
    answers.On<S_00_REQ_IABCONSUMEORDER01>(
        [](PracticeServer& server, Session& s, const auto& request) { s.connection.Send(Credited(server, request)); });
    answers.On<S_00_REQ_PHOTOSTATE01>([](PracticeServer& server, Session& s, const auto&) {
        s.connection.Send(PhotoState(server, *s.player));
        s.connection.Send(OwnInfo(*s.player));
    });
}
