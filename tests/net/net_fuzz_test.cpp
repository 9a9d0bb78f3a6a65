#include <gtest/gtest.h>

#include <random>

#include "fuzz/frames.cpp"

// Runs the fuzzer's check on a fixed set of random inputs.
TEST(Fuzz, RandomFramesDoNoHarm) {
    std::mt19937 random(7);
    for (int round = 0; round < 3000; ++round) {
        Bytes bytes(random() % 400);
        for (uint8_t& byte : bytes) byte = random() % 3 ? random() : 0;
        // Often makes the frame's length a small multiple of 16, because the reader refuses most others.
        if (bytes.size() > 8 && random() % 2) bytes[5] = random() % 8 * 16, bytes[6] = bytes[7] = bytes[8] = 0;
        LLVMFuzzerTestOneInput(bytes.data(), bytes.size());
    }
}
