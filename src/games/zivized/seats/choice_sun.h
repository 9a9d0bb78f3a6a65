#pragma once
#include "games/zivized/seats/player.h"

// The draw for the lead: a row of cards to pick from, and under each picked one an arrow to whoever picked it.
class ChoiceSun_01 : public View {
public:
    static inline Ref<ChoiceSun_01> Instance;
    void OnCreate() override { Instance = this; }

    // Milliseconds: how the cards of the next draw fade in.
    void SetTime(float /*time*/, float /*delay*/) {}
    void Add(CardFace /*card*/, bool /*bClick*/) {}
    void choice_Start() {}
    void choice_card(int /*nPos*/, int /*nCHOICE*/, CardFace /*card*/) {}
    // The own pick counts, or was refused and may be made again.
    void choice_end() {}
    void EnableCollider(bool /*onoff*/) {}
    void EnalbeInfo(bool /*onoff*/, float /*fTime*/) {}
    void clear() {}
};
