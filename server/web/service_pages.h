#pragma once
#include <optional>

#include "server/web/web.h"

class PracticeServer;

// What the services of the players' devices ask for: photos, receipts, rewards, uploads. None: another page.
std::optional<WebAnswer> AnswerService(PracticeServer& server, const WebRequest& request);
// The photo of somebody whom one meets here.
std::string PhotoOf(const std::string& nick);
