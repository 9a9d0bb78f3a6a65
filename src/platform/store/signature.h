#pragma once
#include <string>

// RSA signatures of the store, all as base64. Keys are those of the store account.
struct StoreSignature {
    static std::string Make(const std::string& text, const std::string& privateKey);
    static bool IsValid(const std::string& text, const std::string& signature, const std::string& publicKey);
};
