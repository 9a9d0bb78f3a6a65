#pragma once
#include "server/main/answers.h"

// Handlers for friends, messages, profiles, presents, options, coupons, sharing and the like.
void AddPeople(Answers& answers);
// Greets the player, or asks for a nickname if there is none.
void Welcome(PracticeServer& server, Session& session);
void AddPurchasesAndPhotos(Answers& answers);

// Handlers of the services that have a window of their own.
void AddShop(Answers& answers);
void AddSafe(Answers& answers);
void AddGiftBox(Answers& answers);
void AddQuests(Answers& answers);
void ShowQuests(Session& session);
void AddFreeGold(Answers& answers);
void AddTournaments(Answers& answers);
// Sends the winners of past tournaments, and how long the open one can still be joined.
void TellTournaments(const PracticeServer& server, Connection& client);

// Returns the silver that an item brings when it is paid in Pember; 0 if it is unknown. `price` receives its price.
int64_t GoldForPember(const std::string& item, int64_t& price);
// Returns the silver that an item brings when it is paid with real money; 0 if it is unknown.
int64_t GoldForMoney(const Player& player, const std::string& item);

// Adds `silver`, which may be negative, to the player's money and sends the new balance. 100 silver are 1 gold.
void Pay(Session& session, int64_t silver);
