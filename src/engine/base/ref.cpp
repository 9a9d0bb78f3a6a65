#include "engine/base/ref.h"

Mortal::~Mortal() { Die(); }
