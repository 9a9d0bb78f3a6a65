/*
 * Holds settings in memory and in settings.json. Reads are answered from store, which is filled
 * from the file at the first use. Set puts entries into both store and changed, and Save merges
 * changed into the file under the lock. CheckedStore adds two entries beside each value, a digest
 * and the number of the check key used for it, and trusts the value only if the digest still
 * matches.
 */
#include "core/store/device_store.h"

#include <fmt/format.h>

#include <map>
#include <nlohmann/json.hpp>
#include <optional>
#include <random>

#include "core/store/device_key.h"
#include "core/store/files.h"
#include "engine/base/log.h"

namespace {

using Entries = std::map<std::string, DeviceStore::Value, std::less<>>;
std::optional<Entries> store;
Entries changed;  // changes that are not on the disk yet

std::filesystem::path File() { return Files::data / "settings.json"; }

Entries ReadStore() {
    Entries entries;
    const auto content = Files::data.empty() ? std::nullopt : Files::Read(File());
    if (!content) return entries;
    // With false, a syntax error gives a value that is not an object instead of throwing.
    const auto json = nlohmann::json::parse(*content, nullptr, false);
    if (!json.is_object()) {
        EngineLog::Line("{} cannot be read: using default settings", File().string());
        return entries;
    }
    for (const auto& [key, value] : json.items()) {
        // Fractions, booleans, null and nested values match neither test, so the next Save drops
        // them from the file.
        if (value.is_number_integer()) entries[key] = value.get<int32_t>();
        if (value.is_string()) entries[key] = value.get<std::string>();
    }
    return entries;
}

Entries& Store() {
    if (!store) store = ReadStore();
    return *store;
}

bool Write(const Entries& entries) {
    auto json = nlohmann::json::object();
    for (const auto& [key, value] : entries) std::visit([&](const auto& v) { json[key] = v; }, value);
    // Without the replace handler, dump throws on a text that is not valid UTF-8.
    const bool written = Files::Replace(File(), json.dump(1, ' ', false, nlohmann::json::error_handler_t::replace));
    if (!written) EngineLog::Line("{} cannot be written", File().string());
    return written;
}

void Save() {
    if (Files::data.empty()) return;
    const Files::Lock alone;
    // Reads the file again and lays only this client's changes over it, so that values saved by
    // another client in the meantime survive.
    auto entries = ReadStore();
    for (const auto& [key, value] : changed) entries.insert_or_assign(key, value);
    // After a failed write, the changes wait for the next Save.
    if (Write(entries)) changed.clear();
}

template <class T>
T Get(std::string_view key, T otherwise) {
    const auto found = Store().find(key);
    // A value of the other type counts as missing, so the caller gets its default.
    const T* value = found == Store().end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : std::move(otherwise);
}

std::string CheckKey(std::string_view key) { return fmt::format("{}_encryption_check", key); }
std::string UsedKey(std::string_view key) { return fmt::format("{}_used_key", key); }

std::string Digest(std::string_view type, int number, std::string_view value) {
    return Md5Hex(fmt::format("{}_{}_{}_{}", type, DeviceKey::PrivateKey(), DeviceKey::CheckKeys()[number], value));
}

bool Untouched(std::string_view key, std::string_view type, std::string_view value) {
    // A missing number reads as 0, which is a valid one, so the digest must be present too. The
    // range test keeps Digest within the check keys.
    const int number = DeviceStore::GetInt(UsedKey(key));
    if (number < 0 || number >= DeviceKey::kCheckKeys || !DeviceStore::Has(CheckKey(key))) return false;
    return DeviceStore::GetString(CheckKey(key)) == Digest(type, number, value);
}

void SetChecked(std::string_view key, std::string_view type, std::string_view text, DeviceStore::Value value) {
    static std::mt19937 random{std::random_device{}()};
    const int number = std::uniform_int_distribution(0, DeviceKey::kCheckKeys - 1)(random);
    // The three entries go into one Set, because a value stored without its matching digest and
    // number would read as its default.
    DeviceStore::Set({{key, std::move(value)}, {CheckKey(key), Digest(type, number, text)}, {UsedKey(key), number}});
}

}  // namespace

int32_t DeviceStore::GetInt(std::string_view key, int32_t otherwise) { return Get(key, otherwise); }
std::string DeviceStore::GetString(std::string_view key, std::string otherwise) {
    return Get(key, std::move(otherwise));
}
bool DeviceStore::Has(std::string_view key) { return Store().contains(key); }

void DeviceStore::Set(std::initializer_list<std::pair<std::string_view, Value>> entries) {
    for (const auto& [key, value] : entries)
        for (Entries* all : {&Store(), &changed}) all->insert_or_assign(std::string(key), value);
    Save();
}

void DeviceStore::DeleteAll() {
    Store().clear();
    changed.clear();
    if (Files::data.empty()) return;
    const Files::Lock alone;
    // Leaves an empty object in the file, so entries saved by other clients go too.
    Write({});
}

void DeviceStore::Reload() {
    store.reset();
    changed.clear();
}

int32_t CheckedStore::GetInt(std::string_view key, int32_t otherwise) {
    const int32_t value = DeviceStore::GetInt(key);
    // A key that was never stored has no digest, so it gives the caller's default and not 0.
    return Untouched(key, "int", std::to_string(value)) ? value : otherwise;
}

std::string CheckedStore::GetString(std::string_view key, std::string otherwise) {
    auto value = DeviceStore::GetString(key);
    return Untouched(key, "string", value) ? value : otherwise;
}

// Does not write an unchanged value again, because writing waits for the disk.
void CheckedStore::SetInt(std::string_view key, int32_t value) {
    const std::string text = std::to_string(value);
    // The check is needed even for an equal value: a missing key reads as 0, and storing 0 for the
    // first time must still write it.
    if (DeviceStore::GetInt(key) != value || !Untouched(key, "int", text)) SetChecked(key, "int", text, value);
}

// The value is copied, not moved, because the digest is made from a view of the same string.
void CheckedStore::SetString(std::string_view key, std::string value) { SetChecked(key, "string", value, value); }
