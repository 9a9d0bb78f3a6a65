/*
 * Types keys one at a time into a Telex input and compares the UTF-8 text that comes out. Typed
 * feeds slot 0 of a fresh cVietnam and hands over, with each key, the index of the last letter so
 * far, which it has to work out again from the text after the previous key. The word table covers
 * tones, vowel marks, capitals and repeated keys that take a mark off again; the second test
 * covers handles and positions out of range.
 */
#include "platform/text_input/vietnam.h"

#include <gtest/gtest.h>

namespace {

std::string Typed(std::string_view keys) {
    cVietnam input;
    int letters = 0;
    for (const char key : keys) {
        // The place counts letters, not bytes, and is -1 while the text is empty. After w the text
        // is ư, two bytes but one letter, so the next key goes in with place 0.
        input.onChar_TELEX(0, key, letters - 1);
        letters = 0;
        // Continuation bytes in UTF-8 look like 10xxxxxx, so the mask leaves one count per letter.
        // The count starts afresh because a key may merge with a letter instead of adding one.
        for (const unsigned char byte : input.Text(0)) letters += (byte & 0xC0) != 0x80;
    }
    return input.Text(0);
}

TEST(VietnamTest, TypedKeysBecomeVietnameseLetters) {
    const std::pair<const char*, const char*> words[] = {{"tieengs vieetj", "tiếng việt"},
                                                         {"dduwowngf", "đường"},
                                                         {"nguwowif", "người"},
                                                         {"hoaf", "hòa"},
                                                         {"thuyr", "thủy"},
                                                         {"khoer", "khỏe"},
                                                         {"aas", "ấ"},
                                                         {"asa", "ấ"},
                                                         {"asw", "ắ"},
                                                         {"aass", "âs"},
                                                         {"aase", "ấe"},
                                                         {"aases", "âes"},
                                                         {"aaa", "aa"},
                                                         {"ddd", "dd"},
                                                         {"Aaa", "aa"},
                                                         {"w", "ư"},
                                                         {"ww", "w"},
                                                         {"uww", "w"},
                                                         {"aww", "ă"},
                                                         {"W", "W"},
                                                         {"ew", "eư"},
                                                         {"as s", "á s"},
                                                         // The third a undoes the circumflex, so the s stays an s.
                                                         {"aaas", "aas"},
                                                         {"iss", "is"},
                                                         {"isss", "iss"},
                                                         {"www", "ww"},
                                                         {"AAS", "Ấ"},
                                                         {"DDAAX", "ĐẪ"},
                                                         {"x1 y2", "x1 y2"}};
    for (const auto& [keys, word] : words) EXPECT_EQ(Typed(keys), word) << keys;
}

TEST(VietnamTest, InvalidHandlesAndPositionsDoNoHarm) {
    cVietnam input;
    for (const int handle : {-1, 10, 1 << 30}) input.onChar_TELEX(handle, 'a', -1);
    // Handle 9 is valid while 10 is not, and a place outside the text still appends: four places
    // give four letters.
    for (const int place : {-5, 0, 7, 1 << 30}) input.onChar_TELEX(9, 'b', place);
    EXPECT_EQ(input.Text(9), "bbbb");
    EXPECT_EQ(input.Text(10), "");
    input.ChatClear();
    EXPECT_EQ(input.Text(9), "");
}

}  // namespace
