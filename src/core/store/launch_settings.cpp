/*
 * Turns the command line and a JSON settings file into the state that the client starts with.
 * Start first settles the data folder, then makes the stores forget what they read before, and
 * only then loads the file, since Apply may read or store the device's id there. Load names the
 * file in errors from Apply, which checks the settings and hands them to Device, cGlobalInfos and
 * LaunchSettings.
 */
#include "core/store/launch_settings.h"

#include <fmt/format.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <map>
#include <set>
#include <stdexcept>

#include "core/state/global_infos.h"
#include "core/store/device_key.h"
#include "core/store/device_store.h"
#include "core/store/files.h"
#include "core/store/hex.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/draw/resources.h"

namespace {

// Removes the option and its value from the arguments: "--data", "/tmp/a", "x" returns "/tmp/a"
// and leaves "x". Only the first occurrence is taken, so a repeated option is later reported as
// unknown.
std::string TakeOption(std::vector<std::string>& arguments, const std::string& name, std::string otherwise) {
    const auto at = std::ranges::find(arguments, name);
    if (at == arguments.end()) return otherwise;
    if (at + 1 == arguments.end()) throw std::runtime_error(name + " needs a value");
    auto value = std::move(at[1]);
    arguments.erase(at, at + 2);
    return value;
}

std::string DefaultData() {
    // An empty variable counts as unset.
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder) return std::string(folder) + "/parlour";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/parlour";
}

bool CanWrite(const std::filesystem::path& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    // Making files in a folder takes both the right to write and the right to enter it.
    return !error && access(folder.c_str(), W_OK | X_OK) == 0;
}

std::filesystem::path FolderOfThisRun() {
    // Being static, it keeps one folder for the whole run, returns it again on later calls and
    // removes it with its content at a normal exit.
    static struct Own {
        std::filesystem::path path;
        ~Own() {
            std::error_code none;
            if (!path.empty()) std::filesystem::remove_all(path, none);
        }
    } own;
    if (!own.path.empty()) return own.path;
    auto name = (std::filesystem::temp_directory_path() / "parlour-XXXXXX").string();
    // mkdtemp writes the final name over the X letters, so it needs the string's own buffer.
    if (!mkdtemp(name.data())) throw std::runtime_error(fmt::format("{}: {}", name, strerror(errno)));
    return own.path = name;
}

// Follows the "base" entries from file to file until one has none, passing each to RestOn, the
// named file first.
JsonText ReadWithBases(std::filesystem::path file) {
    JsonText settings;
    // Declared outside the loop because its condition still needs the file just read.
    std::optional<JsonText> read;
    std::set<std::filesystem::path> known;
    do {
        // Paths are compared in canonical form, so a loop is found even if a file is reached by
        // another spelling.
        if (!known.insert(std::filesystem::weakly_canonical(file)).second)
            throw std::runtime_error(fmt::format("{}: \"base\" leads back to this file", file.string()));
        const auto content = Files::Read(file);
        if (!content) throw std::runtime_error(fmt::format("{}: cannot be read", file.string()));
        read = JsonText::Read(*content);
        if (!read) throw std::runtime_error(fmt::format("{}: is not a JSON object", file.string()));
        settings.RestOn(*read);
        // A base is looked up beside the file that names it: "common.json" in
        // settings/practice.json means settings/common.json. After the last file, the changed path
        // is not used.
        file.replace_filename((*read)["base"]);
    } while (read->Has("base"));
    return settings;
}

std::string Key(const JsonText& settings, const std::string& name, size_t bytes) {
    auto key = FromHex(settings[name]);
    // For 16 bytes the setting must have exactly 32 digits.
    if (!key || key->size() != bytes)
        throw std::runtime_error(fmt::format("\"{}\" must have {} hexadecimal digits", name, bytes * 2));
    return std::move(*key);
}

template <class Value>
void Choose(const JsonText& settings, const std::string& name, const std::map<std::string, Value>& choices,
            Value& value) {
    // A missing setting leaves the value as it was, while an unknown choice throws with the list
    // of allowed ones.
    if (!settings.Has(name)) return;
    const auto found = choices.find(settings[name]);
    if (found != choices.end()) {
        value = found->second;
        return;
    }
    std::string names;
    for (const auto& [choice, unused] : choices) names += (names.empty() ? "" : ", ") + choice;
    throw std::runtime_error(fmt::format("\"{}\" must be one of {}", name, names));
}

std::string HostName() {
    std::array<char, 256> name{};
    // gethostname need not end a shortened name with a zero, so the last byte of the zeroed array
    // is kept out of its reach.
    return gethostname(name.data(), name.size() - 1) == 0 ? name.data() : "";
}

// Returns the id that the client has made up for this device.
std::string OwnId() {
    // Stored at the first call, so that later runs with the same data folder get the same id.
    if (!DeviceStore::Has("DeviceId")) DeviceStore::SetString("DeviceId", RandomHex(16));
    return DeviceStore::GetString("DeviceId");
}

}  // namespace

void LaunchSettings::Start(std::vector<std::string>& arguments) {
    const auto file = TakeOption(arguments, "--settings", (Resources::Shipped() / "settings/practice.json").string());
    Files::data = TakeOption(arguments, "--data", DefaultData());
    // Both known options have been taken out by now, so a word that still starts with dashes is an
    // error.
    for (const auto& word : arguments)
        if (word.starts_with("--"))
            throw std::runtime_error(
                fmt::format("unknown option {}: the options are --settings FILE and --data DIR", word));
    // The class name is needed because the parameter hides the member.
    LaunchSettings::arguments = arguments.size() + 1;
    Files::onlyForThisRun = !CanWrite(Files::data);
    // A folder that cannot be written does not stop the client: it goes on with a temporary one.
    if (Files::onlyForThisRun) {
        EngineLog::Line("{} cannot be written: nothing will be kept", Files::data.string());
        Files::data = FolderOfThisRun();
    }
    // Both caches may hold content from another folder, so they are dropped once Files::data is
    // final.
    DeviceStore::Reload();
    DeviceKey::Reload();

    Load(file);
}

void LaunchSettings::Load(const std::string& file) {
    auto settings = ReadWithBases(file);
    try {
        Apply(std::move(settings));
    } catch (const std::exception& wrong) {
        throw std::runtime_error(fmt::format("{}: {}", file, wrong.what()));
    }
}

void LaunchSettings::Apply(std::optional<JsonText> settings) {
    if (!settings) throw std::runtime_error("is not a JSON object");
    const auto page = (*settings)["configUrl"];
    if (!Device::IsWebAddress(page)) throw std::runtime_error("\"configUrl\" must be an http or https address");
    cipherKey = Key(*settings, "cipherKey", 32);
    cipherIv = Key(*settings, "cipherIv", 16);
    cGlobalInfos::SetURL(page);
    cGlobalInfos::_g_strPartnerID = (*settings)["partnerId"];

    Choose<PlatformKind>(*settings, "platform",
                         {{"android", PlatformKind::kAndroid},
                          {"ios", PlatformKind::kIOS},
                          {"desktop", PlatformKind::kDesktop},
                          {"web", PlatformKind::kWeb}},
                         Device::platform);
    Choose<Reach>(*settings, "reach", {{"none", Reach::kNone}, {"mobile", Reach::kMobile}, {"local", Reach::kLocal}},
                  Device::reach);
    // Gives the setting if present, otherwise the fallback.
    const auto fact = [&](const char* name, std::string otherwise) {
        return settings->Has(name) ? (*settings)[name] : std::move(otherwise);
    };
    Device::kind = fact("deviceKind", Device::kind);
    Device::model = fact("deviceModel", Device::model);
    Device::name = fact("deviceName", HostName());
    // The fallback is worked out before the call, so an id is made and stored even when the
    // settings give one.
    Device::uniqueId = fact("deviceId", OwnId());
    tienlenSolo = (*settings)["tienlenSolo"] == "true";
    // Set last, so it changes only after the checks above have passed.
    all = *settings;
}
