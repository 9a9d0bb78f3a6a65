#pragma once
#include "games/climbing/cards/card_manager.h"
#include "protocol/room/zivized.h"

// What a play brings with it on the cards themselves; who shows it hears of it.
struct PlayEffect {
    CardRefs cards;
    int effect, level;
    float moveTime, cardDown, cardDelay;
    bool pattern;
    float scale;
};

// Brings what the server registered onto the table.
class PlayShow : public View {
public:
    static inline Ref<PlayShow> Instance;

    // Where plays land, and from how far below its top five cards and more fan out.
    struct Places {
        Vec2 single{0, -50}, few{0, -40};
        float left = 50, fan = -830;  // `left`: how far a row reaches to the left for each card after the first
        IMAGE_IDX_01 lastSpecial = IMAGE_IDX_01::REG_SP_3CARD_3;  // from there on a play's effect is an ordinary one
        bool yieldsLate = false;  // older plays give way once the new one lies, and nobody waits for them
    };
    PlayShow() = default;
    explicit PlayShow(const Places& places) : places_(places) {}

    struct Times {
        float moveTime = 0, cardDelay = 0, cardDown = 0;  // seconds
    };
    // Records the play at once. Ends when its last card lies, and older plays that are waited for are pushed back.
    Running reg_Card(CardRefs pReg, int nPattern, int imageIdx, Times times, bool bPlay);
    // A special hand that a seat shows before the first play. It stays until it is hidden.
    Running reg_SPCard(CardRefs pReg, Times times, bool bPlay, int player, float regDelay);
    void HideListSPReg(int num);
    // The effect and the sound of the play that lies on the table.
    void _effOn();

protected:
    void Build() override;

private:
    Card::Throw ThrowOf(const Card& card, size_t i, size_t count, const Times& times) const;
    void ShowEffect(const CardRefs& play, int nPattern, int imageIdx, const Times& times, bool big);
    Routine EffectAfter(float seconds);
    Routine Burst(std::string frames, int last, Vec2 size);

    const Places places_;
    int _moveDir = 0;
    std::array<CardRefs, ClimbingPositions::kSeats> lSPReg;
    FIELD(Object, _ojEffectParent);
};
