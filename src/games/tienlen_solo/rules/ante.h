#pragma once
#include "games/climbing/ante.h"

class ANTE_02 : public AnteTable {
public:
    // Returns the lowest nMIN of the level's antes, but an nMIN of 0 starts the search again.
    int64_t GetLimitAnti(int nLv = getLevel()) const {
        int64_t limit = 0;
        for (int i = 0; i < get_Count(nLv); ++i) {
            const int64_t least = get_info(i, nLv)->nMIN;
            limit = limit ? std::min(limit, least) : least;
        }
        return limit;
    }
};
