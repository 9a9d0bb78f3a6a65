#include "net/wire.h"

#include <cstdio>

#include <fmt/format.h>

void wire::Refuse(int id) { fmt::print(stderr, "request {} is too long and was not sent\n", id); }
