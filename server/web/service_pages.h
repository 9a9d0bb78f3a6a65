#pragma once
#include <optional>

#include "server/web/web.h"

class PracticeServer;

// Answers requests for photos, receipts, rewards, uploads and the like. Returns none for any other page.
std::optional<WebAnswer> AnswerService(PracticeServer& server, const WebRequest& request);
// A page with `heading`, which is translated, and `text` below it.
WebAnswer Page(const PracticeServer& server, const std::string& heading, const std::string& text);
// File name of a practice opponent's photo.
std::string PhotoOf(const std::string& nick);
