/*
 * Reads a JSON object into a flat list of names and texts. Values that are objects or arrays stay
 * JSON text, and Object, List and Texts parse that text again when they are asked for it. Faulty
 * input causes no exception: Read returns nothing, and the lists come back empty.
 */
#include "core/web/palun_json.h"

#include <algorithm>
#include <nlohmann/json.hpp>

using Json = nlohmann::ordered_json;

namespace {

// Protects the stack, because writing JSON as text calls itself for each level.
constexpr int kDeepest = 32;

// Returns a discarded value on failure. It is neither an object nor an array, so callers only have
// to check the type.
Json Parse(std::string_view text) {
    const auto shallow = [](int depth, Json::parse_event_t, Json&) {
        // The exception ends the parsing early and is caught below, like a syntax error.
        if (depth > kDeepest) throw std::length_error("JSON nested too deep");
        return true;
    };
    try {
        return Json::parse(text, shallow);
    } catch (const std::exception&) {
        return Json::value_t::discarded;
    }
}

std::string TextOf(const Json& value) {
    if (value.is_null()) return "";
    // Strings lose their quotation marks, while 5 becomes "5" and nested values become compact
    // JSON. Bytes that are not valid UTF-8 are replaced, because writing them would otherwise
    // throw.
    return value.is_string() ? value.get<std::string>() : value.dump(-1, ' ', false, Json::error_handler_t::replace);
}

}  // namespace

std::optional<JsonText> JsonText::Read(std::string_view text) {
    const Json json = Parse(text);
    if (!json.is_object()) return {};
    JsonText read;
    // The entries keep the order of the text, which ParseJson relies on.
    for (const auto& [key, value] : json.items()) read.entries_.emplace_back(key, TextOf(value));
    return read;
}

const std::string* JsonText::Find(std::string_view key) const {
    const auto found = std::ranges::find(entries_, key, &std::pair<std::string, std::string>::first);
    return found == entries_.end() ? nullptr : &found->second;
}

// A missing name and a null both give an empty text; Find tells them apart.
std::string JsonText::operator[](std::string_view key) const {
    const auto* value = Find(key);
    return value ? *value : "";
}

// Also works if the value is a string that itself contains a JSON object, since its text is parsed
// either way.
std::optional<JsonText> JsonText::Object(std::string_view key) const { return Read((*this)[key]); }

std::vector<JsonText> JsonText::List(std::string_view key) const {
    std::vector<JsonText> list;
    const Json json = Parse((*this)[key]);
    if (!json.is_array()) return list;
    // Items that are not objects are left out, so positions in the result can differ from those in
    // the array.
    for (const auto& item : json)
        if (auto read = Read(TextOf(item))) list.push_back(std::move(*read));
    return list;
}

std::vector<std::string> JsonText::Texts(std::string_view key) const {
    std::vector<std::string> texts;
    const Json json = Parse((*this)[key]);
    // Unlike List, this keeps every item, with null as an empty text, so the positions stay the
    // same.
    if (json.is_array())
        for (const auto& item : json) texts.push_back(TextOf(item));
    return texts;
}

// Returns the values without their names, so callers depend on the order in which the sender wrote
// them.
std::vector<std::string> PalunJson::ParseJson(std::string_view text) {
    std::vector<std::string> values;
    if (auto read = JsonText::Read(text))
        for (const auto& [key, value] : read->Entries()) values.push_back(value);
    return values;
}
