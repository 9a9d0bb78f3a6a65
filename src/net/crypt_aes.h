#pragma once
#include <cstdint>
#include <span>
#include <string_view>

#include "net/byte_buffer.h"

// The cipher of every packet, the same in both directions and on every connection. Each call starts a chain of its own;
// any thread may call.
struct CryptAES {
    static inline bool bInitialized = false;

    // Both in hexadecimal digits, as the settings file holds them. The first key given stays for the whole run.
    static void initialize(std::string_view key, std::string_view iv);
    // Both append their result to `to`, which grows as needed.
    static void encrypt(std::span<const uint8_t> plain, ByteBuffer& to);
    // False, and nothing is appended, when these bytes were not enciphered with our key.
    static bool decrypt(std::span<const uint8_t> cipher, ByteBuffer& to);
};
