#pragma once
#include "server/main/answers.h"

// For requests that concern nobody but the player who makes them.
using Desk = Answers;

template <class Request, class Answer>
void Serve(Desk& desk, Answer answer) {
    desk.On<Request>([answer](PracticeServer&, Session& session, const auto& request) { answer(session, request); });
}

void OpenShop(Desk& desk);
void OpenSafe(Desk& desk);
void OpenGiftBox(Desk& desk);
void OpenQuests(Desk& desk);
void ShowQuests(Session& session);
void OpenFreeGold(Desk& desk);
void OpenTournaments(Desk& desk);
// Who won the last ones, and for how long one can still join.
void TellTournaments(const PracticeServer& server, Connection& client);

// What a goods of the shop brings; none that is unknown.
int64_t GoldForPember(const std::string& item, int64_t& price);
int64_t GoldForMoney(const Player& player, const std::string& item);

// Changes what the player owns and lets him know.
void Pay(Session& session, int64_t silver);
