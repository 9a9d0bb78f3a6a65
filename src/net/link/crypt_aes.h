#pragma once
#include <cstdint>
#include <span>
#include <string_view>

#include "protocol/wire/byte_buffer.h"

// Enciphers and deciphers packets, each with a message id and its body. After `initialize`, any thread may call it.
struct CryptAES {
    static inline bool bInitialized = false;

    // Takes 32 and 16 bytes, the same as the servers'. The first ones given stay for the whole run.
    static void initialize(std::string_view key, std::string_view iv);
    static constexpr int CipherLength(size_t bodySize) { return static_cast<int>((4 + bodySize) / 16 + 1) * 16; }
    // Appends the cipher text to `to`, which grows as needed.
    static void encrypt(int id, std::span<const uint8_t> body, ByteBuffer& to);
    // Returns false if this can't be a packet enciphered with our key.
    static bool decrypt(std::span<const uint8_t> cipher, int& id, ByteBuffer& body);
};
