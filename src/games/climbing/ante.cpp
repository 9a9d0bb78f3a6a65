/*
 * Groups antes by channel level and answers questions about them by position, amount or text. Add
 * builds the groups, set_ChLevel_Limit then stamps limits on the entries already present, and the
 * queries read them. Position lookups go through get_info, amount lookups through Find or Entry,
 * and an unknown ante gives a neutral result such as null, zero or -1. The current level and the
 * entry counter are static, so all tables share them.
 */
#include "games/climbing/ante.h"

#include <algorithm>

namespace {

constexpr int64_t kOpen = 1;

// The range is half-open: from 1000 to 5000, 1000 passes and 5000 fails. A `from` of 1 lets even
// zero or negative money through.
bool IsWithin(int64_t money, int64_t from, int64_t below) {
    return (from == kOpen || money >= from) && (below == kOpen || money < below);
}

}  // namespace

std::string AnteTable::int_2_char(int64_t nNumber, bool bPlus) {
    std::string text = std::to_string(nNumber);
    const int sign = nNumber < 0;
    // Counts from the right and stops before the first digit or the minus: 1234567 becomes
    // 1.234.567, while -123 stays as it is.
    for (int i = static_cast<int>(text.size()) - 3; i > sign; i -= 3) text.insert(i, 1, '.');
    return (bPlus && !sign ? "+" : "") + text;
}

void AnteTable::Add(int nLv, int64_t nMoney, int64_t nMIN, int64_t nMAX, int nIDX, int nAnteX, bool bDef) {
    ++nLastIDX;
    // A new level can move the others in memory, so pointers from find_Ante or get_info must not
    // be kept across an Add.
    if (!find_Ante(nLv)) mpANTE.push_back({nLv, {}});
    std::ranges::find(mpANTE, nLv, &ANTE_MAP::nLv)
        ->lANTE.push_back({.nIDX = nIDX ? nIDX : nLastIDX,
                           .nMoney = nMoney,
                           .nMIN = nMIN,
                           .nMAX = nMAX,
                           .nAnteX = nAnteX,
                           .bDefault = bDef,
                           .szANTE = int_2_char(nMoney)});
}

void AnteTable::set_ChLevel_Limit(int64_t nMin, int64_t nMax, int nLv) {
    for (ANTE_MAP& level : mpANTE)
        if (level.nLv == nLv)
            for (ANTE& ante : level.lANTE) ante.nCH_MIN = nMin, ante.nCH_MAX = nMax;
}

void AnteTable::clear() {
    mpANTE.clear();
    nLastIDX = 0;
}

const AnteTable::List* AnteTable::find_Ante(int nLv) const {
    const auto found = std::ranges::find(mpANTE, nLv, &ANTE_MAP::nLv);
    return found == mpANTE.end() ? nullptr : &found->lANTE;
}

const AnteTable::ANTE* AnteTable::get_info(int nIndex, int nLv) const {
    // An unknown level counts 0 entries, so the range check also keeps find_Ante's null from being
    // dereferenced.
    return nIndex >= 0 && nIndex < get_Count(nLv) ? &(*find_Ante(nLv))[nIndex] : nullptr;
}

int AnteTable::get_Count(int nLv) const {
    const List* level = find_Ante(nLv);
    return level ? static_cast<int>(level->size()) : 0;
}

int64_t AnteTable::GetLimitAnti(int nLv) const {
    return get_Count(nLv) ? std::ranges::min_element(*find_Ante(nLv), {}, &ANTE::nMIN)->nMIN : 0;
}

std::pair<int64_t, int64_t> AnteTable::getLimit(int64_t nMoney, int nLv) const {
    const ANTE* ante = Entry(nMoney, nLv);
    return ante ? std::pair(ante->nMIN, ante->nMAX) : std::pair<int64_t, int64_t>();
}

int64_t AnteTable::getAnte(int nCnt, int nLv) const {
    const ANTE* ante = get_info(nCnt, nLv);
    return ante ? ante->nMoney : 0;
}

std::string AnteTable::getAnte_char(int nCnt, int nLv) const {
    const ANTE* ante = get_info(nCnt, nLv);
    return ante ? ante->szANTE : "";
}

// The text needs the same dots that int_2_char writes: "1000" doesn't match an entry of "1.000".
int AnteTable::check_Ante_char(const std::string& money, int nLv) const {
    for (int i = 0; i < get_Count(nLv); ++i)
        if (get_info(i, nLv)->szANTE == money) return i;
    return 0;
}

int64_t AnteTable::get_Default(int nLv) const {
    for (int i = 0; i < get_Count(nLv); ++i)
        if (get_info(i, nLv)->bDefault) return getAnte(i, nLv);
    return 0;
}

bool AnteTable::check_entry(int64_t nMoney, int64_t nAnte, int nLv) const {
    const ANTE* ante = Entry(nAnte, nLv);
    return ante && IsWithin(nMoney, ante->nMIN, ante->nMAX);
}

bool AnteTable::check_entry_chlevel(int64_t nMoney, int nLv) const {
    const ANTE* first = get_info(0, nLv);
    return first && IsWithin(nMoney, first->nCH_MIN, first->nCH_MAX);
}

std::pair<const AnteTable::List*, int> AnteTable::Find(int64_t nAnte, int nLv) const {
    for (const ANTE_MAP& level : mpANTE) {
        if (nLv != -1 && level.nLv != nLv) continue;
        const auto found = std::ranges::find(level.lANTE, nAnte, &ANTE::nMoney);
        if (found != level.lANTE.end()) return {&level.lANTE, static_cast<int>(found - level.lANTE.begin())};
    }
    return {nullptr, -1};
}

const AnteTable::ANTE* AnteTable::Entry(int64_t nAnte, int nLv) const {
    // Find would search every level for -1. Here -1 finds nothing, so check_entry, getLimit and
    // is_AnteX fail until a level is chosen, while get_index can still find the ante.
    const auto [level, index] = nLv == -1 ? std::pair<const List*, int>() : Find(nAnte, nLv);
    return level ? &(*level)[index] : nullptr;
}

int AnteTable::get_index(int64_t nAnte, int nLv) const { return Find(nAnte, nLv).second; }

int AnteTable::get_IDX(int64_t nAnte, int nLv) const {
    const auto [level, index] = Find(nAnte, nLv);
    return level ? (*level)[index].nIDX : -1;
}

bool AnteTable::is_AnteX(int64_t nAnte, int nMulti, int nLv) const {
    const ANTE* ante = Entry(nAnte, nLv);
    // Only 2, 3 and 5 count, so asking for 1 gives false even for an entry with the default
    // nAnteX.
    return ante && ante->nAnteX == nMulti && (nMulti == 2 || nMulti == 3 || nMulti == 5);
}
