/*
 * Finds listed words in players' texts and covers them with the letter O. CIMPL reads its list
 * into a tree on first use; hasSlang and filterSlang then call match at one position after another
 * of a lower-case copy. Slang::Filter uses no tree and replaces the words directly in the text.
 */
#include "core/text/slang_filter.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <algorithm>
#include <sstream>

#include "engine/draw/resources.h"

namespace {

// In UTF-16 units; addSlang ignores longer words.
constexpr size_t kLongestWord = 256;

std::u16string ToUtf16(const std::string& text) {
    const auto wide = icu::UnicodeString::fromUTF8(text);
    return {wide.getBuffer(), static_cast<size_t>(wide.length())};
}

std::string ToUtf8(const std::u16string& text) {
    std::string bytes;
    return icu::UnicodeString(text.data(), static_cast<int32_t>(text.size())).toUTF8String(bytes);
}

// Converts each letter by itself, so that positions in the text stay the same.
std::u16string Lower(std::u16string text) {
    for (char16_t& c : text)
        if (const UChar32 lower = u_tolower(c); U_IS_BMP(lower)) c = static_cast<char16_t>(lower);
    return text;
}

std::string Trimmed(std::string line) {
    constexpr auto blank = " \t\r\n";
    // On a blank line the search finds nothing, and adding 1 to npos gives 0, so the whole line is
    // erased.
    line.erase(line.find_last_not_of(blank) + 1);
    line.erase(0, line.find_first_not_of(blank));
    return line;
}

std::vector<std::string> WordsOf(const std::string& resource) {
    std::vector<std::string> words;
    std::istringstream lines(Resources::FindText(resource).value_or(""));
    for (std::string line; std::getline(lines, line);) {
        line = Trimmed(std::move(line));
        if (!line.empty() && !line.starts_with("//")) words.push_back(std::move(line));
    }
    return words;
}

}  // namespace

void CIMPL::Load() {
    // An empty tree means that the list has not been read. Words added by hand before the first
    // check therefore keep the list from being loaded.
    if (nodeRoot.empty()) addSlangFile(list_);
}

bool CIMPL::addSlangFile(const std::string& pFileName) {
    // Lower case is made here, not in addSlang, so other callers of addSlang must pass lower-case
    // words.
    for (const auto& word : WordsOf(pFileName)) addSlang(Lower(ToUtf16(word)));
    return true;
}

void CIMPL::addSlang(std::u16string_view slang) {
    // Words with punctuation are left out because match skips punctuation in the text and could
    // never follow them through the tree.
    if (slang.empty() || slang.size() > kLongestWord || std::ranges::any_of(slang, isPunctutation)) return;
    CSlangNode* node = &nodeRoot;
    for (const char16_t c : slang) node = &node->addChild(static_cast<uint8_t>(c));
    node->setLeafNode(true);
}

// Follows the tree as far as it goes and remembers the last complete word. With "cat" and "cattle"
// listed, "catty" gives 3. For "c.a-t!" the result is 5: the marks inside count, the one after the
// word does not.
int CIMPL::match(std::u16string_view text) const {
    if (text.empty() || isPunctutation(text.front())) return 0;
    int longest = 0;
    const CSlangNode* node = &nodeRoot;
    for (size_t p = 0; p < text.size(); ++p) {
        if (isPunctutation(text[p])) continue;
        // A character outside the basic plane takes two units. They never match, because masking one of them would
        // break the text.
        node = U16_IS_SURROGATE(text[p]) ? nullptr : node->findChild(static_cast<uint8_t>(text[p]));
        if (!node) break;
        if (node->isLeafNode()) longest = static_cast<int>(p) + 1;
    }
    return longest;
}

bool CIMPL::hasSlang(const std::string& text) {
    Load();
    const auto lower = Lower(ToUtf16(text));
    // Tries each position, so a listed word is also found inside a longer one.
    for (size_t at = 0; at < lower.size(); ++at)
        if (match(std::u16string_view(lower).substr(at))) return true;
    return false;
}

std::string CIMPL::filterSlang(const std::string& pText) {
    if (!hasSlang(pText)) return pText;
    auto text = ToUtf16(pText);
    // Has the same length as `text`, so a match found here can be masked there, and the other
    // letters keep their case.
    const auto lower = Lower(text);
    for (size_t at = 0; at < text.size();) {
        const int length = match(std::u16string_view(lower).substr(at));
        std::fill_n(text.begin() + static_cast<long>(at), length, u'O');
        // Goes on behind a masked word, or by one unit where nothing matched.
        at += std::max(length, 1);
    }
    return ToUtf8(text);
}

std::string Slang::Filter(const std::string& msg) {
    auto text = icu::UnicodeString::fromUTF8(msg);
    // The list is read again on each call and applied in its order. A short word that comes first
    // can mask part of a longer one, which is then no longer found.
    for (const auto& listed : WordsOf("Text/Slang")) {
        const auto word = icu::UnicodeString::fromUTF8(listed);
        text.findAndReplace(word, icu::UnicodeString(word.length(), u'O', word.length()));
    }
    std::string bytes;
    return text.toUTF8String(bytes);
}
