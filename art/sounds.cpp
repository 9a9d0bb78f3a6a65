#include "sounds.h"
std::string Sound::Wav() const { return {}; }
std::vector<Sound> AllSounds() { return {}; }
