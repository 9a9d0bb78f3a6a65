#pragma once
#include <limits>

#include "protocol/main/mini.h"
#include "ui/view.h"

// The chips that a bet is built of: the amounts that the server offers, up to eight in two rows.
class Chips : public View {
public:
    explicit Chips(Answer<int64_t> onChip) : onChip_(std::move(onChip)) {}

    // Creates the chips. Once there are any, later calls do nothing.
    void InitButton(const List<st00_BUTTONSET>& lBTNS);
    int64_t Smallest() const { return smallest_; }
    int64_t Largest() const { return largest_; }

private:
    void Press(int64_t money, Ref<Sprite> flash);

    const Answer<int64_t> onChip_;
    bool bInit = false;
    int64_t smallest_ = std::numeric_limits<int64_t>::max(), largest_ = 0;
};
