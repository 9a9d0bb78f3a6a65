/*
 * Reads and writes settings by their CONFIGIDX position, which picks the storage key from kNames.
 * Each call first checks that the position is of the right kind. Values then pass through
 * CheckedStore, which returns the default given here when it finds no valid value. LOGIN_PASS is
 * also encrypted on its way in and decrypted on its way out.
 */
#include "core/store/config.h"

#include <iterator>
#include <map>
#include <set>

#include "core/store/device_key.h"
#include "core/store/device_store.h"
#include "core/store/launch_settings.h"

namespace {

constexpr const char* kNames[] = {
#define X(name) #name,
    CONFIG_NAMES(X)
#undef X
};
// C_MAX is itself in the list, so the array has one entry more than its value.
static_assert(std::size(kNames) == CONFIGIDX::C_MAX + 1);

// INTTYPE_MAX and C_MAX are only markers: neither passes as a number or a text.
bool IsNumber(int index) { return index >= 0 && index < CONFIGIDX::INTTYPE_MAX; }
bool IsText(int index) { return index > CONFIGIDX::INTTYPE_MAX && index < CONFIGIDX::C_MAX; }

int DefaultNumber(int index) {
    if (index == CONFIGIDX::LANGUAGE) return LaunchSettings::all["language"] != "english";
    static const std::set<int> on{CONFIGIDX::OPTION_PUSH, CONFIGIDX::OPTION_3GPHOTODOWN_CONFIRM,
                                  CONFIGIDX::FIXED_SCREEN, CONFIGIDX::DICE_LASTBET_CHECK,
                                  CONFIGIDX::SNAIL_LASTBET_CHECK};
    // Every other number up to BONE_COLOR starts at 1, so moving a name across it changes its
    // default.
    return index <= CONFIGIDX::BONE_COLOR || on.contains(index);
}

std::string DefaultText(int index) {
    static const std::map<int, std::string> texts{
        {CONFIGIDX::LAST_TRANSACTIONID, "0"},
        {CONFIGIDX::MACROCHAT_01, "Halo"},
        {CONFIGIDX::MACROCHAT_02, "Senang berkenalan dengan Kamu"},
        {CONFIGIDX::MACROCHAT_03, "Terima Kasih"},
        {CONFIGIDX::MACROCHAT_04, "Wah!"},
        {CONFIGIDX::MACROCHAT_05, "Bye"},
        {CONFIGIDX::MACROCHAT_ENG_01, "Hello"},
        {CONFIGIDX::MACROCHAT_ENG_02, "Nice to meet you"},
        {CONFIGIDX::MACROCHAT_ENG_03, "Thanks"},
        {CONFIGIDX::MACROCHAT_ENG_04, "Wow!"},
        {CONFIGIDX::MACROCHAT_ENG_05, "Bye"},
    };
    const auto found = texts.find(index);
    return found == texts.end() ? "" : found->second;
}

}  // namespace

int Config::getInt(int Idx) { return IsNumber(Idx) ? CheckedStore::GetInt(kNames[Idx], DefaultNumber(Idx)) : 0; }

void Config::setInt(int Idx, int nValue) {
    if (IsNumber(Idx)) CheckedStore::SetInt(kNames[Idx], nValue);
}

std::string Config::getString(int Idx) {
    if (!IsText(Idx)) return "";
    auto value = CheckedStore::GetString(kNames[Idx], DefaultText(Idx));
    // A password that this device's present key cannot decrypt reads as empty.
    return Idx == CONFIGIDX::LOGIN_PASS ? DeviceKey::Reveal(value).value_or("") : value;
}

void Config::setString(int Idx, const std::string& szValue) {
    if (!IsText(Idx)) return;
    // An empty password is stored as it is; Reveal rejects it as too short, so it still reads as
    // empty.
    const bool hide = Idx == CONFIGIDX::LOGIN_PASS && !szValue.empty();
    CheckedStore::SetString(kNames[Idx], hide ? DeviceKey::Protect(szValue) : szValue);
}
