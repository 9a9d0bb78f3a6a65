#pragma once
#include "games/climbing/cards/card_manager.h"
#include "protocol/room/zivized.h"

// An effect on the cards of a play, announced for CardWinEff to show it.
struct PlayEffect {
    CardRefs cards;
    int effect, level;
    float moveTime, cardDown, cardDelay;
    bool pattern;
    float scale;
};

// Throws plays onto the table once the server has accepted them.
class PlayShow : public View {
public:
    static inline Ref<PlayShow> Instance;

    // Where plays land. `fan` is the y of the centre around which five or more cards fan out.
    struct Places {
        Vec2 single{0, -50}, few{0, -40};
        float left = 50, fan = -830;  // `left`: how far a row reaches to the left for each card after the first
        // The images from REG_SP_1CARD_1 to this one set the strength of the flash.
        IMAGE_IDX_01 lastSpecial = IMAGE_IDX_01::REG_SP_3CARD_3;
        bool yieldsLate = false;  // older plays move back only once the first new card lies, and nothing waits for them
    };
    PlayShow() = default;
    explicit PlayShow(const Places& places) : places_(places) {}

    struct Times {
        float moveTime = 0, cardDelay = 0, cardDown = 0;  // seconds
    };
    // Records the play at once and throws it onto the table. Ends when its last card lies and, without `yieldsLate`,
    // the older plays are pushed back.
    Running reg_Card(CardRefs pReg, int nPattern, int imageIdx, Times times, bool bPlay);
    // Shows the cards of a special hand; HideListSPReg fades them out.
    Running reg_SPCard(CardRefs pReg, Times times, bool bPlay, int player, float regDelay);
    void HideListSPReg(int num);
    // Shows the effect and plays the sound of the latest play, if it has any.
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
