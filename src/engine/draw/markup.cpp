#include "engine/draw/markup.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <charconv>
#include <map>

namespace {

constexpr Letter kBroken = 0xFFFD, kFirstCluster = 0x110000, kKeyAround = 0x20E3;
constexpr size_t kMostClusters = 4096, kLongestCluster = 32;

std::vector<std::string> g_clusters;
std::map<std::string, Letter, std::less<>> g_clusterNumbers;

// Returns a number for a letter with its marks. The letter loses its marks if there are too many of them, or if too
// many such letters are known already, because players could invent endless ones.
Letter Cluster(Letter base, std::string_view spelling) {
    if (spelling.size() > kLongestCluster) return base;
    const auto known = g_clusterNumbers.find(spelling);
    if (known != g_clusterNumbers.end()) return known->second;
    if (g_clusters.size() == kMostClusters) return base;
    g_clusters.emplace_back(spelling);
    return g_clusterNumbers[g_clusters.back()] = kFirstCluster + static_cast<Letter>(g_clusters.size() - 1);
}

Letter Next(std::string_view text, size_t& at) {
    if (static_cast<signed char>(text[at]) >= 0) return static_cast<Letter>(text[at++]);
    UChar32 letter;
    auto next = static_cast<int32_t>(at);
    U8_NEXT(text.data(), next, static_cast<int32_t>(text.size()), letter);
    at = static_cast<size_t>(next);
    return letter < 0 ? kBroken : static_cast<Letter>(letter);
}

// Whether the letter stands on the one before it. The Thai and Lao vowel am counts, because a part of it does.
bool StandsOnOthers(Letter letter) {
    if (letter == 0x0E33 || letter == 0x0EB3) return true;
    return letter >= 0x300 && letter != kKeyAround &&
           u_hasBinaryProperty(static_cast<UChar32>(letter), UCHAR_GRAPHEME_EXTEND);
}

// Skips the marks on the letter before `at` and returns where they end.
size_t EndOfMarks(std::string_view text, size_t at) {
    while (at < text.size() && static_cast<signed char>(text[at]) < 0) {
        size_t next = at;
        if (!StandsOnOthers(Next(text, next))) break;
        at = next;
    }
    return at;
}

bool IsInvisible(Letter letter) {
    if (letter < 0x20) return letter != '\n';
    // The skin tone of an emoji and the key around a digit are never drawn.
    if ((letter >= 0x1F3FB && letter <= 0x1F3FF) || letter == kKeyAround) return true;
    return letter >= 0x7F &&
           (letter < 0xA0 || letter == 0xAD || u_charType(static_cast<UChar32>(letter)) == U_FORMAT_CHAR);
}

struct Marks {
    std::vector<SDL_Color> colors{{255, 255, 255, 255}};
    int bold = 0, italic = 0;

    // Applies the mark at the beginning of this text and returns its length; 0 if there is none.
    size_t Take(std::string_view text) {
        if (text.starts_with("[b]")) return ++bold, 3;
        if (text.starts_with("[i]")) return ++italic, 3;
        if (text.starts_with("[/b]")) return bold = std::max(0, bold - 1), 4;
        if (text.starts_with("[/i]")) return italic = std::max(0, italic - 1), 4;
        if (text.starts_with("[-]")) {
            if (colors.size() > 1) colors.pop_back();
            return 3;
        }
        if (text.size() < 8 || text[7] != ']') return 0;
        unsigned rgb = 0;
        const char* end = text.data() + 7;
        if (std::from_chars(text.data() + 1, end, rgb, 16).ptr != end) return 0;
        colors.push_back(
            {static_cast<uint8_t>(rgb >> 16), static_cast<uint8_t>(rgb >> 8), static_cast<uint8_t>(rgb), 255});
        return 8;
    }
};

}  // namespace

std::string Spelling(Letter letter) {
    if (letter >= kFirstCluster) return g_clusters[letter - kFirstCluster];
    std::string bytes(U8_MAX_LENGTH, '\0');
    int32_t length = 0;
    U8_APPEND_UNSAFE(bytes.data(), length, static_cast<UChar32>(letter));
    bytes.resize(static_cast<size_t>(length));
    return bytes;
}

uint32_t FirstOf(Letter letter) {
    if (letter < kFirstCluster) return letter;
    size_t at = 0;
    return Next(g_clusters[letter - kFirstCluster], at);
}

void Read(std::string_view text, bool marks, std::vector<Written>& letters) {
    letters.clear();
    Marks state;
    for (size_t at = 0; at < text.size();) {
        if (marks && text[at] == '[')
            if (const size_t length = state.Take(text.substr(at))) {
                at += length;
                continue;
            }
        const size_t from = at;
        Letter letter = Next(text, at);
        if (IsInvisible(letter)) continue;
        if (const size_t end = letter == '\n' ? at : EndOfMarks(text, at); end != at) {
            letter = Cluster(letter, text.substr(from, end - from));
            at = end;
        }
        letters.push_back({letter, state.colors.back(), state.bold > 0, state.italic > 0});
    }
}
