#include "net/wire.h"

#include "engine/log.h"

void wire::Refuse(int id) { EngineLog::Line("request {} is too long and was not sent", id); }
