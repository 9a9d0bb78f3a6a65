#pragma once
#include <optional>

#include "server/web/web.h"

class PracticeServer;

// Answers requests about the player's Pember and the safe's password. Returns none for any other page.
std::optional<WebAnswer> AnswerPurse(PracticeServer& server, const WebRequest& request, const std::string& page);
