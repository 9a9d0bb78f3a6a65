/*
 * Derives this device's keys from 32 random bytes kept in device.key. Current loads or makes them
 * at the first use and caches them in keys, together with the private key and check keys drawn
 * from their digest. Protect and Reveal use the bytes directly as an AES-256-GCM key, which hides
 * a text and also detects changes to it.
 */
#include "core/store/device_key.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

#include "core/store/files.h"
#include "core/store/hex.h"
#include "engine/base/log.h"

namespace {

constexpr size_t kKey = 32, kNonce = 12, kTag = 16;
constexpr int kPrivate = 20, kCheck = 8;

struct Keys {
    std::string secret, privateKey;
    std::array<std::string, DeviceKey::kCheckKeys> checkKeys;
};
std::optional<Keys> keys;

auto* Raw(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
auto* Raw(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

std::string Random(size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(Raw(bytes), static_cast<int>(count)) != 1) throw std::runtime_error("no random numbers");
    return bytes;
}

std::string Digest(const EVP_MD* kind, std::string_view text) {
    std::string digest(EVP_MD_get_size(kind), '\0');
    if (EVP_Digest(text.data(), text.size(), Raw(digest), nullptr, kind, nullptr) != 1)
        throw std::runtime_error("no digest");
    return digest;
}

std::string SecretFromFile() {
    // Without a data folder, the secret lasts only as long as the cache.
    if (Files::data.empty()) return Random(kKey);
    // Two clients starting together could otherwise each write a key, and one would go on with a
    // secret that is no longer in the file.
    const Files::Lock alone;
    const auto file = Files::data / "device.key";
    // A file of another length is replaced, and texts protected with an earlier key can then no
    // longer be revealed.
    if (auto kept = Files::Read(file); kept && kept->size() == kKey) return *kept;
    const auto fresh = Random(kKey);
    if (!Files::Replace(file, fresh, Files::For::kOwner)) EngineLog::Line("{} cannot be written", file.string());
    return fresh;
}

const Keys& Current() {
    if (keys) return *keys;
    Keys made{SecretFromFile(), {}, {}};
    // SHA-512 gives 64 bytes, each turned into one letter or digit. The private key takes places 0
    // to 19, and the five check keys take 20 to 59, 8 each.
    auto letters = Digest(EVP_sha512(), "settings" + made.secret);
    for (char& c : letters) c = "abcdefghijklmnopqrstuvwxyz0123456789"[static_cast<unsigned char>(c) % 36];
    made.privateKey = letters.substr(0, kPrivate);
    for (int i = 0; i < DeviceKey::kCheckKeys; ++i) made.checkKeys[i] = letters.substr(kPrivate + i * kCheck, kCheck);
    return keys.emplace(std::move(made));
}

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;
Cipher NewCipher() { return {EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free}; }

}  // namespace

std::string Md5Hex(std::string_view text) { return ToHex(Digest(EVP_md5(), text)); }
std::string RandomHex(int bytes) { return ToHex(Random(bytes)); }

std::string DeviceKey::Protect(std::string_view text) {
    // GCM must not use a nonce twice with the same key, so each call draws a new one.
    const auto nonce = Random(kNonce);
    std::string hidden(text.size(), '\0'), tag(kTag, '\0');
    const auto cipher = NewCipher();
    int length = 0;
    if (EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Raw(std::string_view(Current().secret)),
                           Raw(std::string_view(nonce))) != 1 ||
        EVP_EncryptUpdate(cipher.get(), Raw(hidden), &length, Raw(text), static_cast<int>(text.size())) != 1 ||
        EVP_EncryptFinal_ex(cipher.get(), Raw(hidden) + length, &length) != 1 ||
        EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, kTag, tag.data()) != 1)
        throw std::runtime_error("cannot protect a text");
    // Reveal cuts at these fixed places: 12 bytes of nonce, 16 of tag, then the text. A text of 5
    // bytes becomes 33 bytes, or 66 digits.
    return ToHex(nonce + tag + hidden);
}

std::optional<std::string> DeviceKey::Reveal(std::string_view hidden) {
    const auto bytes = FromHex(hidden);
    if (!bytes || bytes->size() < kNonce + kTag) return {};
    const std::string_view all = *bytes, body = all.substr(kNonce + kTag);
    std::string text(body.size(), '\0'), tag(all.substr(kNonce, kTag));
    const auto cipher = NewCipher();
    int length = 0;
    if (EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Raw(std::string_view(Current().secret)),
                           Raw(all)) != 1 ||
        EVP_DecryptUpdate(cipher.get(), Raw(text), &length, Raw(body), static_cast<int>(body.size())) != 1 ||
        EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, kTag, tag.data()) != 1 ||
        EVP_DecryptFinal_ex(cipher.get(), Raw(text) + length, &length) != 1)
        return {};
    return text;
}

const std::string& DeviceKey::PrivateKey() { return Current().privateKey; }
const std::array<std::string, DeviceKey::kCheckKeys>& DeviceKey::CheckKeys() { return Current().checkKeys; }
// Ends the references that PrivateKey and CheckKeys have handed out, since they point into the
// cache.
void DeviceKey::Reload() { keys.reset(); }
