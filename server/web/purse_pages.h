#pragma once
#include <optional>

#include "server/web/web.h"

class PracticeServer;

// Answers requests about the player's Pember and the safe's password. Returns none for a page that it doesn't know.
std::optional<WebAnswer> AnswerPurse(PracticeServer& server, const WebRequest& request, const std::string& page);
