#pragma once
#include <string>

// Makes and checks RSA signatures of the store. All texts but `text` are base64.
struct StoreSignature {
    static std::string Make(const std::string& text, const std::string& privateKey);
    static bool IsValid(const std::string& text, const std::string& signature, const std::string& publicKey);
};
