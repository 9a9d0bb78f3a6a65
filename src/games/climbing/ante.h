#pragma once
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

// The antes that each channel level offers, and the money that a player needs for them. The app doesn't use it today.
class AnteTable {
public:
    struct ANTE {
        int nIDX = 0;
        // nMoney is the ante itself. The player's money has to be at least nMIN and less than nMAX; 1 means no limit.
        int64_t nMoney = 0, nMIN = 0, nMAX = 0;
        int64_t nCH_MIN = 0, nCH_MAX = 0;  // limits of the same kind, for the whole level
        int nAnteX = 1;
        bool bDefault = false;
        std::string szANTE;
    };
    using List = std::vector<ANTE>;
    struct ANTE_MAP {
        int nLv;
        List lANTE;
    };
    std::vector<ANTE_MAP> mpANTE;

    static void setLevel(int nLv) { nChLevel = nLv; }
    static int getLevel() { return nChLevel; }
    // Joins an amount that a server sends in two halves.
    static int64_t INT64(int nHiMoney, int nLoMoney) { return nHiMoney * int64_t{100'000'000} + nLoMoney; }
    static std::string int_2_char(int64_t nNumber, bool bPlus = false);

    // If `nIDX` is 0, the entry's number says how many entries have been added so far.
    void Add(int nLv, int64_t nMoney, int64_t nMIN, int64_t nMAX, int nIDX = 0, int nAnteX = 1, bool bDef = false);
    void set_ChLevel_Limit(int64_t nMin, int64_t nMax, int nLv = nChLevel);
    void clear();

    const List* find_Ante(int nLv = nChLevel) const;
    // Returns null if the level has no such entry.
    const ANTE* get_info(int nIndex, int nLv = nChLevel) const;
    int get_Count(int nLv = nChLevel) const;
    int getAnteCnt() const { return get_Count(); }
    int64_t GetLimitAnti(int nLv = nChLevel) const;
    std::pair<int64_t, int64_t> getLimit(int64_t nMoney, int nLv = nChLevel) const;
    int64_t getAnte(int nCnt, int nLv = nChLevel) const;
    std::string getAnte_char(int nCnt, int nLv = nChLevel) const;
    int check_Ante_char(const std::string& money, int nLv = nChLevel) const;  // the index; also 0 for an unknown text
    int64_t get_Default(int nLv = nChLevel) const;
    bool check_entry(int64_t nMoney, int64_t nAnte, int nLv = nChLevel) const;
    bool check_entry_chlevel(int64_t nMoney, int nLv = nChLevel) const;
    // get_index and get_IDX search all levels if the level is -1, and return -1 for an unknown ante.
    int get_index(int64_t nAnte, int nLv = nChLevel) const;
    int get_IDX(int64_t nAnte, int nLv = nChLevel) const;
    bool is_AnteX(int64_t nAnte, int nMulti, int nLv = nChLevel) const;

private:
    // Returns the list of the ante's level, and the ante's index in it; null and -1 for an unknown ante.
    std::pair<const List*, int> Find(int64_t nAnte, int nLv) const;
    const ANTE* Entry(int64_t nAnte, int nLv) const;

    static inline int nChLevel = -1, nLastIDX = 0;
};
