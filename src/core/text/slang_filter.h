#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

// A node in the tree of listed words. Its keys are the low bytes of the letters that may follow.
class CSlangNode : public std::map<uint8_t, CSlangNode> {
public:
    bool isLeafNode() const { return _bLeafNode; }
    void setLeafNode(bool value) { _bLeafNode = value; }
    CSlangNode& addChild(uint8_t idx) { return (*this)[idx]; }
    const CSlangNode* findChild(uint8_t idx) const {
        const auto child = find(idx);
        return child == end() ? nullptr : &child->second;
    }

private:
    bool _bLeafNode = false;
};

// A list of banned words, which are also found with punctuation inside them.
class CIMPL {
public:
    explicit CIMPL(std::string list) : list_(std::move(list)) {}

    // Masks listed words with the letter O.
    std::string filterSlang(const std::string& pText);
    bool hasSlang(const std::string& text);

    bool addSlangFile(const std::string& pFileName);
    void addSlang(std::u16string_view slang);
    // Returns the length of the longest listed word at the start of a lower-case text, with the punctuation inside it.
    int match(std::u16string_view text) const;
    static bool isPunctutation(char16_t c) { return getPunctuations().find(c) != std::u16string_view::npos; }
    static constexpr std::u16string_view getPunctuations() { return u"`~!@#$%^&*()-_=+\\|[{]};:'\",<.>/?"; }

private:
    void Load();

    std::string list_;
    CSlangNode nodeRoot;
};

// Filters what players write to each other.
struct CSlangFilter {
    static std::string filterSlang(const std::string& pText) { return words.filterSlang(pText); }
    static bool hasSlang(const std::string& text) { return words.hasSlang(text); }
    static inline CIMPL words{"Text/Slang"};
};

// Filters nicknames.
struct CSlangFilterName {
    static std::string filterSlang(const std::string& pText) { return words.filterSlang(pText); }
    static bool hasSlang(const std::string& text) { return words.hasSlang(text); }
    static inline CIMPL words{"Text/SlangName"};
};

// A simple filter that finds words only exactly as they are listed.
struct Slang {
    static std::string Filter(const std::string& msg);
};
