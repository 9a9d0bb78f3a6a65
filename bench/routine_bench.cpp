#include "engine/world.h"
#include <benchmark/benchmark.h>
