#pragma once
#include "games/climbing/shows/play_show.h"

// The banner of a special hand, which wins before the first play. For a run of thirteen cards it has a dragon.
class SPJokbo : public View {
public:
    static inline Ref<SPJokbo> Instance;

    // The pictures of an animated title.
    struct Title {
        std::string frames, atlas;
    };
    // The titles for a run of thirteen cards: with suits from one half of the deck, and from both.
    SPJokbo(Title oneHalf, Title both) : titles_{std::move(oneHalf), std::move(both)} {}
    SPJokbo() : SPJokbo(Dragon(), Dragon()) {}

    // Ends when the title begins to fall. With `textMove` the title then flies to the seat and stays there.
    Running SetSPJokbo(int nPattern, bool textMove, int player);
    // Removes the banner, and the titles at the seats or on their way there.
    void Clear();

protected:
    void Build() override;

private:
    struct Hand {
        bool dragon, textMove;
        int player;
        Title title;
    };
    static Title Dragon();
    Sprite* Part(Vec2 at, const char* sprite, Vec2 size = {});
    void Hide();
    void EndBanner();
    Routine StartSPJokbo(Hand hand);
    Routine ShowTitle(Hand hand);
    Routine TurnLight(float time);
    Routine Burn();
    Routine moveText(Hand hand);

    const std::array<Title, 2> titles_;
    FIELD(Panel, panel_);
    FIELD(Sprite, sprBack);
    FIELD(Sprite, sprFire);
    FIELD(Sprite, sprChar);
    FIELD(Sprite, sprTextLight);
    FIELD(Sprite, sprText);
    FIELD(Sprite, sprTextEff);
    std::array<Ref<Sprite>, ClimbingPositions::kSeats> sprTextDummy;  // copies of the title that fly to the seats
    std::array<Running, ClimbingPositions::kSeats> flying_;
    Running showing_, light_, fire_, title_;
};

// Shows the effect of each PlayEffect that is announced: flashes on played cards, or a bang for a last card or a
// special hand.
class CardWinEff : public View {
public:
    static inline Ref<CardWinEff> Instance;

    // With `afterglow` a slower glow accompanies the strongest flashes.
    explicit CardWinEff(bool afterglow = false) : afterglow_(afterglow) {}

    void Clear() { allcard = false; }

protected:
    void Build() override;

private:
    static constexpr size_t kMostCards = 13;
    void SetPos(const PlayEffect& play);
    static void Lay(Sprite& sprite, const Card& card);
    Routine Flash(Ref<Sprite> flash, float start, int level, float scale, bool pattern);
    Routine Glow(Ref<Sprite> glow, float start);
    Routine Bang(Ref<Sprite> mark, float start, bool pattern);
    Routine LastCard(float start, float shakeDelay);

    const bool afterglow_;
    std::array<Ref<Sprite>, kMostCards> sprSPEff, sprSPEff2, sprLastEff;
    bool allcard = false;  // the table has already shaken in this hand
};
