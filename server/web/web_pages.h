#pragma once
#include "server/web/web.h"

class PracticeServer;

// The web API: addresses, versions, bundles, sign-up and sign-in.
WebAnswer AnswerPage(PracticeServer& server, const WebRequest& request);
