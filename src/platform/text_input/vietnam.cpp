/*
 * Composes Vietnamese text from Telex keys. onChar_TELEX passes a key to the state of its hIme,
 * where Type picks a handler that rewrites the keys of an existing letter or appends a new one.
 * The state holds keys only, and Text turns them into Unicode through find_UniWord on each call.
 * The handlers share nMixIndex, which says which letter the next mark or tone may still change.
 */
#include "platform/text_input/vietnam.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <algorithm>
#include <map>

namespace {

char Small(char key) { return key >= 'A' && key <= 'Z' ? static_cast<char>(key - 'A' + 'a') : key; }
// Base returns 0 when there is no letter. That is in none of these key sets, so the tests below
// need no check of their own for it.
bool Is(std::string_view keys, char key) { return keys.find(Small(key)) != keys.npos; }
bool IsTone(char key) { return Is("fjrsx", key); }
bool IsVowel(char base) { return Is("aeiouy", base); }

// The place of a key in either string is the index into the forms below: s and 1 are both 0, the
// acute.
constexpr std::string_view kToneKeys = "sfrxj", kToneDigits = "12345";
// The toned forms of each vowel, in the order of the tone keys.
const std::map<char32_t, std::u32string_view> kToned{
    {U'a', U"áàảãạ"}, {U'â', U"ấầẩẫậ"}, {U'ă', U"ắằẳẵặ"}, {U'e', U"éèẻẽẹ"}, {U'ê', U"ếềểễệ"}, {U'i', U"íìỉĩị"},
    {U'o', U"óòỏõọ"}, {U'ô', U"ốồổỗộ"}, {U'ơ', U"ớờởỡợ"}, {U'u', U"úùủũụ"}, {U'ư', U"ứừửữự"}, {U'y', U"ýỳỷỹỵ"}};

// Expects lower-case keys and returns 0 if the pair makes no letter. Digits are accepted as marks
// beside the Telex keys.
char32_t Marked(char base, char mark) {
    static const std::map<std::pair<char, char>, char32_t> marks{
        {{'a', 'a'}, U'â'}, {{'e', 'e'}, U'ê'}, {{'o', 'o'}, U'ô'}, {{'a', '6'}, U'â'}, {{'e', '6'}, U'ê'},
        {{'o', '6'}, U'ô'}, {{'a', 'w'}, U'ă'}, {{'a', '8'}, U'ă'}, {{'o', 'w'}, U'ơ'}, {{'o', '7'}, U'ơ'},
        {{'u', 'w'}, U'ư'}, {{'u', '7'}, U'ư'}, {{'d', 'd'}, U'đ'}, {{'d', '9'}, U'đ'}};
    const auto found = marks.find({base, mark});
    return found == marks.end() ? 0 : found->second;
}

char32_t Toned(char32_t vowel, char tone) {
    const auto found = kToned.find(vowel);
    // npos is the largest size_t, so min keeps whichever search succeeded: '2' gives 1, the grave.
    const size_t place = std::min(kToneKeys.find(tone), kToneDigits.find(tone));
    return found == kToned.end() || place == kToneKeys.npos ? 0 : found->second[place];
}

}  // namespace

char32_t cVietnam::find_UniWord(const std::string& pMixChar) {
    if (pMixChar.empty() || pMixChar.size() > 3) return 0;
    if (pMixChar.size() == 1) return static_cast<unsigned char>(pMixChar[0]);
    const char base = Small(pMixChar[0]), first = Small(pMixChar[1]);
    char32_t letter = Marked(base, first);
    // Three keys must be base, mark, tone: "aas" becomes â, then ấ. Two keys are tried as a mark
    // first and as a tone second, so "as" gives á.
    if (pMixChar.size() == 3)
        letter = Toned(letter, Small(pMixChar[2]));
    else if (!letter)
        letter = Toned(base, first);
    // Only the base key decides the case: "Aas" and "AAS" both give Ấ.
    return base == pMixChar[0] ? letter : u_toupper(letter);
}

void cVietnam::onChar_TELEX(int hIme, char cKey, int nSearch) {
    if (hIme >= 0 && hIme < kStates) _ImeList[hIme].Type(cKey, nSearch);
}

std::string cVietnam::Text(int hIme) const {
    icu::UnicodeString text;
    if (hIme >= 0 && hIme < kStates)
        for (const auto& letter : _ImeList[hIme].vtMixString)
            text += static_cast<UChar32>(find_UniWord(letter.cMixChar));
    std::string utf8;
    return text.toUTF8String(utf8);
}

char cVietnam::S_VIETNAM::Base(int letter) const { return letter < 0 ? 0 : Small(vtMixString[letter].cMixChar[0]); }

void cVietnam::S_VIETNAM::Type(char key, int last) {
    // The position comes from the caller, so it is limited to the letters that exist.
    last = std::min(last, static_cast<int>(vtMixString.size()) - 1);
    if (last < 0) return Append(key);
    // A d can be undone only by the very next key, so anything but another d ends its composition.
    if (!Is("d", key) && Base(nMixIndex) == 'd') nMixIndex = -1;
    if (Is("aeo", key)) return TypeHat(key, last);
    if (Is("d", key)) return TypeStroke(key, last);
    if (Is("w", key)) return TypeHorn(key, last);
    IsTone(key) ? TypeTone(key) : Append(key);
}

void cVietnam::S_VIETNAM::TypeHat(char key, int last) {
    if (Base(nMixIndex) != Small(key)) {
        if (Base(last) == Small(key)) return Mark(last, key, true);
        nMixIndex = -1;
        return Append(key);
    }
    auto& keys = vtMixString[nMixIndex].cMixChar;
    // Undo leaves nMixIndex on the bare letter. This keeps a further key plain: a typed four times
    // gives three plain a's, not a new hat.
    if (keys.size() == 1) return Append(key);
    const bool horned = Is("w", keys[1]);
    // Typing the hat key again removes the hat but keeps a tone: "aas" and a become "as" and a new
    // a.
    if (Small(keys[1]) == Small(key))
        Undo(nMixIndex, keys.size() == 3 ? std::string{keys[0], keys[2]} : std::string{key}, key);
    else if (!horned)  // the tone was typed first
        keys.insert(1, 1, key);
    else if (last == nMixIndex)
        keys[1] = key;
    else
        Append(key);
}

void cVietnam::S_VIETNAM::TypeStroke(char key, int last) {
    // nMixIndex stays on the d after the undo, so more d keys come back here and add plain
    // letters.
    if (Base(nMixIndex) == 'd') return Undo(nMixIndex, {vtMixString[nMixIndex].cMixChar[0]}, key);
    if (Base(last) == 'd') return Mark(last, key, false);
    nMixIndex = -1;
    Append(key);
}

void cVietnam::S_VIETNAM::TypeHorn(char key, int last) {
    if (nMixIndex != last) {
        const char base = Base(last);
        // A u takes the horn even while another letter is composed; a and o take it only if none
        // is.
        if (base != 'u' && (nMixIndex >= 0 || !Is("ao", base))) return Append(key);
        const bool open = nMixIndex < 0;
        Mark(last, key, open);
        // With nMixIndex cleared, a following tone goes through FindToneTarget, which finds this
        // letter by its bMixing. After a u the index stays, so the tone goes straight to it.
        if (base != 'u') nMixIndex = -1;
        return;
    }
    auto& keys = vtMixString[last].cMixChar;
    if (Is("eiy", keys[0])) return Append(key);
    // Append would turn a lower-case w into ư; here the w has to stay a w.
    if (keys.size() == 1) return AppendPlain(key);
    if (!Is("w", keys[1])) {
        // A tone typed first moves behind the mark, so "as" becomes "aws". A hat is replaced, so
        // "aas" becomes "aws" too.
        IsTone(keys[1]) ? void(keys.insert(1, 1, key)) : void(keys[1] = key);
        vtMixString[last].bMixing = true;
    } else if (keys.size() == 3) {
        vtMixString[last] = {{keys[0], keys[2]}};
        Append(key);
    } else if (Is("u", keys[0])) {
        // A w typed alone was stored as "uw", so a second w gives back the plain letter.
        vtMixString[last] = {{key}};
    } else {
        Undo(last, {keys[0]}, key);
    }
}

// The tone goes to the letter being composed, even if consonants follow it: a, a, n, s makes "aas"
// and n, which is ấn. Without such a letter FindToneTarget chooses.
void cVietnam::S_VIETNAM::TypeTone(char key) {
    const int letter = nMixIndex >= 0 ? nMixIndex : FindToneTarget();
    if (!IsVowel(Base(letter))) return Append(key);
    auto& keys = vtMixString[letter].cMixChar;
    // A bare letter under nMixIndex has just lost its tone through Undo, so the key is added as
    // text.
    if (keys.size() == 1) return nMixIndex < 0 ? Mark(letter, key, true) : Append(key);
    if (Small(keys.back()) == Small(key)) return Undo(letter, keys.substr(0, keys.size() - 1), key);
    // A different tone replaces the old one: "aas" and f become "aaf".
    if (IsTone(keys.back())) keys.pop_back();
    keys += key;
    nMixIndex = letter;
}

void cVietnam::S_VIETNAM::Append(char key) {
    // Only the lower-case w makes ư on its own. The new letter becomes the composed one, so the
    // next key can still change it.
    if (key != 'w') return AppendPlain(key);
    vtMixString.push_back({"uw", true});
    nMixIndex = static_cast<int>(vtMixString.size()) - 1;
}

void cVietnam::S_VIETNAM::AppendPlain(char key) {
    // Other keys leave nMixIndex alone, which lets a tone typed after the final consonant reach
    // its vowel.
    if (key == ' ') nMixIndex = -1;
    vtMixString.push_back({{key}});
}

void cVietnam::S_VIETNAM::Mark(int letter, char key, bool mixing) {
    vtMixString[letter] = {{vtMixString[letter].cMixChar[0], key}, mixing};
    nMixIndex = letter;
}

void cVietnam::S_VIETNAM::Undo(int letter, std::string keys, char key) {
    // The assignment also resets bMixing, so the letter no longer attracts the tone.
    vtMixString[letter] = {std::move(keys)};
    AppendPlain(key);
}

// Returns the letter that gets the word's tone, or -1. In the word's last group of vowels this is the last one with
// bMixing whose base is not u; otherwise the last but one, or the only one.
int cVietnam::S_VIETNAM::FindToneTarget() const {
    int candidate = -1, vowels = 0;
    for (int letter = static_cast<int>(vtMixString.size()) - 1; letter >= 0; --letter) {
        const char base = Base(letter);
        if (IsVowel(base)) {
            if (vtMixString[letter].bMixing && base != 'u') return letter;
            // Further vowels are counted but don't move the candidate: in "hoa" it ends on o, in
            // "khuya" on y.
            if (++vowels <= 2) candidate = letter;
        } else if (base == ' ' || base == '\r' || candidate >= 0) {
            // Consonants after the vowels are skipped while there is no candidate; the first one
            // before them ends the search, as does the start of the word.
            break;
        }
    }
    return candidate;
}
