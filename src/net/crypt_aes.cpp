/*
 * Enciphers and deciphers packets with AES-256 in CBC mode, under one key and one initial vector
 * for the whole process. `initialize` must come before the first packet, because each thread's
 * Transform loads the key into its own context on first use. Both directions then go through Run,
 * which appends to the target buffer.
 */
#include "net/crypt_aes.h"

#include <openssl/evp.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <memory>
#include <stdexcept>

namespace {

constexpr int kBlock = 16;
std::array<uint8_t, 32> g_key;
std::array<uint8_t, kBlock> g_iv;

template <size_t N>
std::array<uint8_t, N> FromHex(const char* name, std::string_view digits) {
    std::array<uint8_t, N> bytes;
    bool sound = digits.size() == 2 * N && std::all_of(digits.begin(), digits.end(), [](char c) {
        return std::isxdigit(static_cast<unsigned char>(c));
    });
    // Checked beforehand, because the conversion below ignores errors and would leave bytes unset.
    if (!sound) throw std::invalid_argument(std::string(name) + " needs " + std::to_string(2 * N) + " hexadecimal digits");
    for (size_t i = 0; i < N; ++i) std::from_chars(&digits[2 * i], &digits[2 * i] + 2, bytes[i], 16);
    return bytes;
}

// Working out the round keys costs more than a small packet, so each thread keeps them for each direction.
class Transform {
public:
    explicit Transform(bool encrypt) {
        if (!CryptAES::bInitialized) throw std::logic_error("the packet cipher has no key");
        EVP_CipherInit_ex(context_.get(), EVP_aes_256_cbc(), nullptr, g_key.data(), g_iv.data(), encrypt);
    }

    bool Run(std::span<const uint8_t> from, ByteBuffer& to) {
        const int length = static_cast<int>(from.size());
        // Padding adds 1 to 16 bytes: 32 bytes of plain text become 48, so one spare block is
        // enough.
        to.ResizeBuffer(to._nAddPos + length + kBlock);
        uint8_t* out = to._ArrayByte.data() + to._nAddPos;
        int body = 0, end = 0;
        // Passing no cipher and no key keeps the round keys, and -1 keeps the direction; just the
        // chain starts again.
        const bool sound = EVP_CipherInit_ex(context_.get(), nullptr, nullptr, nullptr, g_iv.data(), -1) &&
                           EVP_CipherUpdate(context_.get(), out, &body, from.data(), length) &&
                           EVP_CipherFinal_ex(context_.get(), out + body, &end);
        // After a failure the position stays, so bytes already written past it don't count.
        if (sound) to._nAddPos += body + end;
        return sound;
    }

private:
    struct Free {
        void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
    };
    std::unique_ptr<EVP_CIPHER_CTX, Free> context_{EVP_CIPHER_CTX_new()};
};

}  // namespace

void CryptAES::initialize(std::string_view key, std::string_view iv) {
    if (bInitialized) return;
    g_key = FromHex<32>("cipherKey", key);
    g_iv = FromHex<kBlock>("cipherIv", iv);
    bInitialized = true;
}

void CryptAES::encrypt(std::span<const uint8_t> plain, ByteBuffer& to) {
    thread_local Transform transform(true);
    if (!transform.Run(plain, to)) throw std::runtime_error("the packet cipher failed");
}

bool CryptAES::decrypt(std::span<const uint8_t> cipher, ByteBuffer& to) {
    thread_local Transform transform(false);
    return transform.Run(cipher, to);
}
