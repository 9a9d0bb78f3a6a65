#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A JSON object, such as an answer of the web API. Its keys keep their order, and a value reads as text whether it came
// as a text or a number.
class JsonText {
public:
    // Returns none if the text is not a JSON object.
    static std::optional<JsonText> Read(std::string_view text);

    bool Has(std::string_view key) const { return Find(key) != nullptr; }
    // Returns an empty text if there is no such key.
    std::string operator[](std::string_view key) const;
    // Returns the entries of a list of objects; empty if there is no such list.
    std::vector<JsonText> List(std::string_view key) const;
    // Returns the texts of a list; empty if there is no such list.
    std::vector<std::string> Texts(std::string_view key) const;
    // Returns none if the value is not an object.
    std::optional<JsonText> Object(std::string_view key) const;
    const std::vector<std::pair<std::string, std::string>>& Entries() const { return entries_; }
    // Adds the other object's entries. If both have a key, this object's own value is used.
    void RestOn(const JsonText& other) {
        entries_.insert(entries_.end(), other.entries_.begin(), other.entries_.end());
    }

private:
    const std::string* Find(std::string_view key) const;
    std::vector<std::pair<std::string, std::string>> entries_;
};

struct PalunJson {
    // Returns the values in the order in which the text has them; empty if it is not a JSON object.
    static std::vector<std::string> ParseJson(std::string_view text);
};
