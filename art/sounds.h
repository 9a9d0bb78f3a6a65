#pragma once
#include <string>
#include <vector>

// A short sound: 44.1 kHz, one channel, -1 to 1.
struct Sound {
    std::string name;
    std::vector<float> wave;
    std::string Wav() const;
};
std::vector<Sound> AllSounds();
