/*
 * Signs text with a private key and checks signatures with a public one, through OpenSSL's EVP
 * calls and SHA-256. Both entry points decode a base64 key to DER, parse it into an EVP_PKEY and
 * run a one-shot digest operation on the text. Undecodable base64 becomes an empty string, so it
 * shows up later as a key that doesn't parse or a signature that doesn't match.
 */
#include "platform/store/signature.h"

#include <openssl/evp.h>
#include <openssl/x509.h>

#include <memory>

namespace {

using Key = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;
using Context = std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)>;

const unsigned char* Bytes(const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); }

std::string ToBase64(const std::string& bytes) {
    // EVP_EncodeBlock writes four characters for every three bytes begun, plus a NUL. For 4 bytes
    // it needs 8 + 1, and this gives 5 + 5. The resize then drops the NUL, which the returned
    // length leaves out.
    std::string text(bytes.size() * 4 / 3 + 5, '\0');
    text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), Bytes(bytes), int(bytes.size())));
    return text;
}

// Decodes base64. Empty if the text can't be decoded.
std::string FromBase64(const std::string& text) {
    std::string bytes(text.size() * 3 / 4 + 3, '\0');
    const int size = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()), Bytes(text), int(text.size()));
    // EVP_DecodeBlock counts padding as zero bytes: "TQ==" gives 3, of which only the first is
    // data, so 2 are cut off.
    const size_t padding = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
    bytes.resize(size < 0 ? 0 : size - padding);
    return bytes;
}

}  // namespace

std::string StoreSignature::Make(const std::string& text, const std::string& privateKey) {
    const auto der = FromBase64(privateKey);
    // The d2i functions move the pointer they are given, so they get this copy.
    const auto* at = Bytes(der);
    const Key key(d2i_AutoPrivateKey(nullptr, &at, long(der.size())), EVP_PKEY_free);
    const Context context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    size_t size = 0;
    if (!key || EVP_DigestSignInit(context.get(), nullptr, EVP_sha256(), nullptr, key.get()) != 1 ||
        EVP_DigestSign(context.get(), nullptr, &size, Bytes(text), text.size()) != 1)
        return "";
    std::string signature(size, '\0');
    EVP_DigestSign(context.get(), reinterpret_cast<unsigned char*>(signature.data()), &size, Bytes(text), text.size());
    return ToBase64(signature);
}

bool StoreSignature::IsValid(const std::string& text, const std::string& signature, const std::string& publicKey) {
    const auto der = FromBase64(publicKey), sign = FromBase64(signature);
    const auto* at = Bytes(der);
    const Key key(d2i_PUBKEY(nullptr, &at, long(der.size())), EVP_PKEY_free);
    const Context context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    // Only 1 means a match; EVP_DigestVerify returns 0 for a mismatch and can return a negative
    // number for an error.
    return key && EVP_DigestVerifyInit(context.get(), nullptr, EVP_sha256(), nullptr, key.get()) == 1 &&
           EVP_DigestVerify(context.get(), Bytes(sign), sign.size(), Bytes(text), text.size()) == 1;
}
