#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/scene/object.h"

// Composes Vietnamese letters from plain keys: a, e or o typed twice gets a hat, w gives a horn or breve, dd a stroke,
// and s, f, r, x, j put a tone on the proper vowel of the word. Each `hIme` has a text of its own.
class cVietnam : public Component {
public:
    static inline Ref<cVietnam> Instance;
    static constexpr int kStates = 10;

    // `nSearch` is the position of the letter before the new key; below 0 in an empty text.
    void onChar_TELEX(int hIme, char cKey, int nSearch);
    std::string Text(int hIme) const;
    void ChatClear() { _ImeList = {}; }
    // Returns the letter that a base key makes with its mark and tone; 0 if there is none.
    static char32_t find_UniWord(const std::string& pMixChar);

    void OnCreate() override { Instance = this; }

private:
    // One letter of the text.
    struct stCHAR {
        std::string cMixChar;  // its keys: the base, then mark and tone
        bool bMixing = false;  // whether the word's tone prefers this letter; ignored if its base is u
    };
    struct S_VIETNAM {
        std::vector<stCHAR> vtMixString;
        int nMixIndex = -1;  // the letter that is being composed; -1: none

        void Type(char key, int last);
        void TypeHat(char key, int last);
        void TypeStroke(char key, int last);
        void TypeHorn(char key, int last);
        void TypeTone(char key);

        void Append(char key);
        void AppendPlain(char key);
        // Gives a letter this mark or tone, and no other.
        void Mark(int letter, char key, bool mixing);
        // Takes back the effect of a key that was typed again, and adds the key as a plain letter.
        void Undo(int letter, std::string keys, char key);
        int FindToneTarget() const;
        char Base(int letter) const;
    };
    std::array<S_VIETNAM, kStates> _ImeList;
};
