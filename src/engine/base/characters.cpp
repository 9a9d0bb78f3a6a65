#include "engine/base/characters.h"

#include <unicode/ubrk.h>
#include <unicode/utext.h>

#include <memory>

std::vector<size_t> CharacterStarts(std::string_view text) {
    std::vector<size_t> starts{0};
    UErrorCode error = U_ZERO_ERROR;
    static const std::unique_ptr<UBreakIterator, decltype(&ubrk_close)> breaks(
        ubrk_open(UBRK_CHARACTER, "", nullptr, 0, &error), ubrk_close);
    UText* bytes = utext_openUTF8(nullptr, text.data(), static_cast<int64_t>(text.size()), &error);
    ubrk_setUText(breaks.get(), bytes, &error);
    if (U_SUCCESS(error))
        for (int at = ubrk_next(breaks.get()); at != UBRK_DONE; at = ubrk_next(breaks.get()))
            starts.push_back(static_cast<size_t>(at));
    utext_close(bytes);
    return starts;
}
