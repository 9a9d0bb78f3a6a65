#pragma once
#include <optional>

#include "server/web/web.h"

class PracticeServer;

// What the web API knows of a player's money: his Pember, and the password of his safe. None: another page is meant.
std::optional<WebAnswer> AnswerPurse(PracticeServer& server, const WebRequest& request, const std::string& page);
