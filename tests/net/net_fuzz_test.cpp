#include <gtest/gtest.h>

#include <random>

#include "fuzz/frames.cpp"

// A short run of the fuzzer, which otherwise never ends.
TEST(Fuzz, FramesFromSeededBytes) {
    std::mt19937 random(7);
    for (int round = 0; round < 3000; ++round) {
        Bytes bytes(random() % 400);
        for (uint8_t& byte : bytes) byte = random() % 3 ? random() : 0;
        // Writes a possible length in about half of the rounds, so that the reader goes on.
        if (bytes.size() > 8 && random() % 2) bytes[5] = random() % 8 * 16, bytes[6] = bytes[7] = bytes[8] = 0;
        LLVMFuzzerTestOneInput(bytes.data(), bytes.size());
    }
}
