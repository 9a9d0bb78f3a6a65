#pragma once
#include "games/zivized/cards/card_manager.h"

// What a play brings with it on the cards themselves; who shows it hears of it.
struct PlayEffect {
    CardRefs cards;
    int effect, level;
    float moveTime, cardDown, cardDelay;
    bool pattern;
    float scale;
};

// Brings what the server registered onto the table.
class PlayShow_01 : public View {
public:
    static inline Ref<PlayShow_01> Instance;

    struct Times {
        float moveTime = 0, cardDelay = 0, cardDown = 0;  // seconds
    };
    // Records the play at once. Ends when its last card lies, and older plays are pushed back.
    Running reg_Card(CardRefs pReg, int nPattern, int imageIdx, Times times, bool bPlay);
    // A special hand that a seat shows before the first play. It stays until it is hidden.
    Running reg_SPCard(CardRefs pReg, Times times, bool bPlay, int player, float regDelay);
    void HideListSPReg(int num);
    // The effect and the sound of the play that lies on the table.
    void _effOn();

protected:
    void Build() override;

private:
    Card_01::Throw ThrowOf(const Card_01& card, size_t i, size_t count, const Times& times) const;
    void ShowEffect(const CardRefs& play, int nPattern, int imageIdx, const Times& times, bool big);
    Routine EffectAfter(float seconds);
    Routine Burst(std::string frames, int last, Vec2 size);

    int _moveDir = 0;
    std::array<CardRefs, PositionManager_01::kSeats> lSPReg;
    FIELD(Object, _ojEffectParent);
};
