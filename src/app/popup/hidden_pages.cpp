/*
 * Stores a flag and a local date for each hidden page on the device, so that hiding ends by itself
 * once the date changes, without any cleanup.
 */
#include "app/popup/hidden_pages.h"

#include <fmt/chrono.h>

#include <charconv>

#include "core/store/device_store.h"

namespace {

std::string FlagKey(int page) { return fmt::format("ViewURL{}", page); }
std::string DateKey(int page) { return fmt::format("ViewURLTime{}", page); }
std::string Today() { return fmt::format("{:%Y%m%d}", fmt::localtime(std::time(nullptr))); }

int Number(const std::string& text) {
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

}  // namespace

// A future date counts as today: the clock was set back.
bool HiddenPages::IsHidden(int page) {
    // Dates compare as numbers in calendar order, such as 20240131 < 20240201. A missing or
    // unreadable one gives 0 and hides nothing.
    const int date = Number(DeviceStore::GetString(DateKey(page)));
    return DeviceStore::GetInt(FlagKey(page)) == 1 && date != 0 && date >= Number(Today());
}

void HiddenPages::Hide(int page) { DeviceStore::Set({{FlagKey(page), 1}, {DateKey(page), Today()}}); }

void HiddenPages::ShowAll(int count) {
    for (int page = 0; page < count; ++page) DeviceStore::SetInt(FlagKey(page), 0);
}
