#pragma once
#include "server/main/answers.h"

// The handlers of services such as the shop. `Serve` adds one that doesn't use the server.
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
// Sends the winners of past tournaments, and how long the open one can still be joined.
void TellTournaments(const PracticeServer& server, Connection& client);

// Returns the silver that an item brings when it is paid in Pember; 0 if it is unknown. `price` receives its price.
int64_t GoldForPember(const std::string& item, int64_t& price);
// Returns the silver that an item brings when it is paid with real money; 0 if it is unknown.
int64_t GoldForMoney(const Player& player, const std::string& item);

// Adds `silver`, which may be negative, to the player's money and sends the new balance. 100 silver are 1 gold.
void Pay(Session& session, int64_t silver);
