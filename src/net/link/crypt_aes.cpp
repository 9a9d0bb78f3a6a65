#include "net/link/crypt_aes.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>

#include <algorithm>
#include <array>
#include <memory>
#include <stdexcept>

namespace {

constexpr int kBlock = 16;
std::array<uint8_t, 32> g_key;
std::array<uint8_t, kBlock> g_iv;

// Working out the round keys is slow, so each thread keeps one context for each direction.
class Context {
public:
    explicit Context(bool encrypt) {
        if (!CryptAES::bInitialized) throw std::logic_error("the packet cipher has no key");
        EVP_CipherInit_ex(context_.get(), EVP_aes_256_cbc(), nullptr, g_key.data(), g_iv.data(), encrypt);
        EVP_CIPHER_CTX_set_padding(context_.get(), encrypt);
    }
    operator EVP_CIPHER_CTX*() const { return context_.get(); }

private:
    struct Free {
        void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
    };
    std::unique_ptr<EVP_CIPHER_CTX, Free> context_{EVP_CIPHER_CTX_new()};
};

void Run(EVP_CIPHER_CTX* context, std::span<const uint8_t> from, ByteBuffer& to) {
    int length = 0;
    EVP_CipherUpdate(context, to._ArrayByte.data() + to._nAddPos, &length, from.data(), static_cast<int>(from.size()));
    to._nAddPos += length;
}

// Removes the bytes that fill up the last block. Each of them holds their count; returns false if one doesn't.
bool RemovePadding(ByteBuffer& plain) {
    const auto end = plain._ArrayByte.begin() + plain._nAddPos;
    const int count = end[-1];
    if (count < 1 || count > std::min(kBlock, plain._nAddPos)) return false;
    plain._nAddPos -= count;
    return std::all_of(end - count, end, [&](int byte) { return byte == count; });
}

}  // namespace

void CryptAES::initialize(std::string_view key, std::string_view iv) {
    if (bInitialized) return;
    if (key.size() != g_key.size() || iv.size() != g_iv.size())
        throw std::invalid_argument("the packet cipher needs a key of 32 and a vector of 16 bytes");
    // Starts the crypto library before the threads that decipher, so that it cleans up only after they have stopped.
    OPENSSL_init_crypto(OPENSSL_INIT_LOAD_CONFIG, nullptr);
    std::copy(key.begin(), key.end(), g_key.begin());
    std::copy(iv.begin(), iv.end(), g_iv.begin());
    bInitialized = true;
}

void CryptAES::encrypt(int id, std::span<const uint8_t> body, ByteBuffer& to) {
    thread_local const Context context(true);
    const uint8_t head[] = {static_cast<uint8_t>(id), static_cast<uint8_t>(id >> 8), static_cast<uint8_t>(id >> 16),
                            static_cast<uint8_t>(id >> 24)};
    to.ResizeBuffer(to._nAddPos + CipherLength(body.size()));
    EVP_EncryptInit_ex(context, nullptr, nullptr, nullptr, g_iv.data());
    Run(context, head, to);
    Run(context, body, to);
    int last = 0;
    EVP_EncryptFinal_ex(context, to._ArrayByte.data() + to._nAddPos, &last);
    to._nAddPos += last;
}

bool CryptAES::decrypt(std::span<const uint8_t> cipher, int& id, ByteBuffer& body) {
    if (cipher.empty() || cipher.size() % kBlock != 0) return false;
    thread_local const Context context(false);
    body.allocate(static_cast<int>(cipher.size()));
    // Deciphering the initial vector as a block resets the cipher's chain, which is faster than a real restart.
    Run(context, g_iv, body);
    body.clear();
    // Removes the id from the first block before the others are deciphered, so that the body begins at the buffer's
    // start.
    Run(context, cipher.first(kBlock), body);
    id = body.getInt();
    body.compact();
    Run(context, cipher.subspan(kBlock), body);
    return RemovePadding(body);
}
