/*
 * Logs the id of a request that wire::Send found too long; Send calls it before it takes a running
 * number, so a refused request uses none up.
 */
#include "protocol/wire/wire.h"

#include "engine/base/log.h"

void wire::Refuse(int id) { EngineLog::Line("request {} is too long and was not sent", id); }
