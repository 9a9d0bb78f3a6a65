#pragma once
#include <string>
#include <string_view>

// A WAV file of 44.1 kHz, 16 bits and one channel. Throws for a sound that sounds.cpp does not make.
std::string MakeSound(std::string_view recipe);
