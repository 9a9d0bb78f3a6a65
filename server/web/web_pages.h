#pragma once
#include "server/web/web.h"

class PracticeServer;

// Answers every web request, such as for addresses, versions, bundles, sign-up and sign-in.
WebAnswer AnswerPage(PracticeServer& server, const WebRequest& request);
