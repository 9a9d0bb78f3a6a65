/*
 * Sorts emoticon numbers into two ranges: those up to kFaces are thrown as plain emoticons, those
 * up to kLast play as action emoticons, and higher ones do nothing.
 */
#include "games/rodave99/seats/dealer.h"

#include "games/table/layers.h"
#include "games/table/seat/seats.h"
#include "ui/anim/action_emoticon.h"

void Dealer_39::Build() { BuildEmoticons({}, TableLayer::kEffects); }

void Dealer_39::Throw(const TableSeat& target, int emoIdx) {
    if (emoIdx <= kFaces) return ThrowEmoticon(emoIdx, target);
    // Action emoticons count from 0, so kFaces + 1 becomes 0.
    if (emoIdx <= kLast)
        AcEmoCol::Instance()->PlayActionEmoticon(EmoticonPos(), target.EmoticonPos(), emoIdx - kFaces - 1,
                                                 Seats::IndexOf(target));
}
