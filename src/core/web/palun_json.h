#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// An answer of the web API. Its keys keep their order, and a value reads as text whether it came as a text or a number.
class JsonText {
public:
    // None when it is no JSON object.
    static std::optional<JsonText> Read(std::string_view text);

    bool Has(std::string_view key) const { return Find(key) != nullptr; }
    // Empty when there is no such key.
    std::string operator[](std::string_view key) const;
    // The entries of a list of objects; empty when there is no such list.
    std::vector<JsonText> List(std::string_view key) const;
    // The texts of a list; empty when there is no such list.
    std::vector<std::string> Texts(std::string_view key) const;
    // None when the value is no object.
    std::optional<JsonText> Object(std::string_view key) const;
    const std::vector<std::pair<std::string, std::string>>& Entries() const { return entries_; }
    // What the other one says holds where this one says nothing.
    void RestOn(const JsonText& other) {
        entries_.insert(entries_.end(), other.entries_.begin(), other.entries_.end());
    }

private:
    const std::string* Find(std::string_view key) const;
    std::vector<std::pair<std::string, std::string>> entries_;
};

struct PalunJson {
    // The values in the order of their keys; none when it is no JSON object.
    static std::vector<std::string> ParseJson(std::string_view text);
};
