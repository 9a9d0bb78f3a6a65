#pragma once
#include <optional>

#include "server/web/web.h"

class PracticeServer;

// What the services of the players' devices ask for: photos, receipts, rewards, uploads. None: another page.
std::optional<WebAnswer> AnswerService(PracticeServer& server, const WebRequest& request);
// A heading and what stands below it.
WebAnswer Page(const PracticeServer& server, const std::string& heading, const std::string& text);
// The photo of somebody whom one meets here.
std::string PhotoOf(const std::string& nick);
