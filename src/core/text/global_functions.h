#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

#include "engine/widgets/label.h"

// Unless said otherwise, amounts are in silver; 100 silver are 1 gold. The texts of GetMoneyString can contain colour
// marks for Label.
class cGlobalFunctions : public Component {
public:
    static constexpr int64_t Million = 1'000'000, HundredMillion = 100'000'000, Billion = 1'000'000'000;

    // Returns 1234567 as "1,234,567"; empty for a negative number.
    static std::string GetSeptString(int64_t lMoney);
    // Returns an amount as text in gold and silver; from 10 gold on, the silver is left out. Turns the given label
    // white, so that the colour marks show.
    static std::string GetMoneyString(int64_t lMoney, Label* label = nullptr, const std::string& strColor = "");
    // For an amount that counts up to `EndMoney`: the choice between gold and silver also depends on that final amount.
    static std::string GetMoneyString(int64_t lMoney, int64_t EndMoney) {
        return GetMoneyString2(lMoney, nullptr, "", EndMoney);
    }
    static std::string GetMoneyString2(int64_t lMoney, Label* label, const std::string& strColor, int64_t endMoney);
    // Returns an amount of the premium currency as text, and gives the label the colour for it.
    static std::string GetCashString(int64_t lMoney, Label* label = nullptr);
    static std::string GetSilverString(int64_t lMoney, Label* label = nullptr) { return GetCashString(lMoney, label); }
    // Takes a price in cents.
    static std::string GetMoneyStringForDollar(int64_t lMoney);
    // These return texts without colour marks.
    static std::string GetMoneyImageString(int64_t lMoney, bool bIsConversionUnit);
    static std::string GetMoneyImageInShopString(int64_t lMoney, bool bIsConversionUnit);

    // Messages can carry an amount in two parts: the hundreds of millions, and the rest.
    static constexpr int64_t Get_INT64(int64_t nHiMoney, int64_t nLoMoney) {
        return nHiMoney * HundredMillion + nLoMoney;
    }
    static constexpr int32_t Get_HighMoney(int64_t lMoney) { return static_cast<int32_t>(lMoney / HundredMillion); }
    static constexpr int32_t Get_LowMoney(int64_t lMoney) { return static_cast<int32_t>(lMoney % HundredMillion); }
    template <class Pair>
    requires requires(Pair money) { money.nHI, money.nLO; }
    static constexpr int64_t HiLoMoneyConverter(const Pair& stMoney) { return Get_INT64(stMoney.nHI, stMoney.nLO); }
    template <class Pair>
    static constexpr Pair HiLoMoneyConverter(int64_t Money) {
        Pair pair;
        pair.nHI = Get_HighMoney(Money);
        pair.nLO = Get_LowMoney(Money);
        return pair;
    }

    static std::string GetObjectNumberToFormString(int64_t no);
    // Returns the name of the sprite with words in the player's language.
    static std::string SetImageLanguage(const std::string& strText);
    static void AddTextOption(std::string& text, const std::string& color, bool bold);
    static void AddTextOption(std::string& text, const Color& color, bool bold, bool italic);
    // Whether a text has one of the characters # % & +, which have a special meaning in web addresses.
    static bool CheckSpecialChar(std::string_view msg) { return msg.find_first_of("#%&+") != std::string_view::npos; }
    static bool IsValidEmail(const std::string& email);
    template <class List>
    static void Swap(List& list, int s1, int s2) {
        std::swap(list[s1], list[s2]);
    }

    static inline Ref<cGlobalFunctions> g_Instance;
    // Counts the number on a label from one amount towards another. After at most 20 steps it jumps to the end.
    void LabelDirection(Label* lbLabel, int64_t nStartCount, int64_t nEndCount, bool bPlus, bool bIsConversionUnit);

    void OnCreate() override { g_Instance = this; }

private:
    Routine Count();
    void FinishCount();

    Ref<Label> _lbLabel;
    int64_t _nStartCount = 0, _nEndCount = 0;
    bool _bPlus = false, _bIsConversionUnit = false;
    Running counting_;
};
