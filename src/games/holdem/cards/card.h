#pragma once
#include "ui/view.h"

// One playing card of the hold'em table.
class Card_03 : public View {
public:
    static constexpr int kWidth = 142, kHeight = 196;
    static constexpr float kSmall = 0.4f, kOpen = 0.6f, kOwn = 0.9f, kCentre = 0.8f;
    struct Pose {
        Vec2 at;
        float scale = kSmall, angle = 0;
    };
    enum Shade { kBright, kDim, kGrey };

    int nCardValue = 0;       // 1 to 52, or kHiddenCard; 0 in the pack
    bool bWinCard = false;    // part of a winning hand
    bool bJokboCard = false;  // part of the hand that the server announced

    // Shows the card's face at once. A card that the server keeps secret stays face down.
    void CardSpriteOpen();
    std::string Face() const;  // name of the face's sprite, or of the back's for a secret card
    void Cover();
    bool IsOpen() const;
    // Shows the face by turning over.
    void TurnOver();

    void Put(Pose pose);
    // Flies from the card's present place to `to`. With `opens` the card turns over on arrival.
    void Fly(Pose to, float seconds, bool opens = false);
    // Flies from `from` to `to`, with half a turn on the way.
    void Deal(Vec2 from, Pose to, float seconds);
    // Lifts the card a little and lets it bob until it is moved again.
    void Lift();

    void SetSprShade(Shade shade);
    // Marks a card of the announced hand with a tint, or takes the mark away.
    void JokboOnOff(bool on);
    void SetSprHide(bool hide) { sprMySpr->SetAlpha(hide ? 0 : 1); }
    void SetOrder(int order);
    // Marks a card of the announced hand with a glow, or removes the mark. A card that lies face down gets no glow. The
    // two SlideDummyAction functions show and hide a glow below the card.
    void WinEffOnOff(bool bOnoff);
    void SlideDummyActionOn() { sprDummySlide->SetAlpha(1); }
    void SlideDummyActionOff();
    const Pose& Rest() const { return pose_; }

    // Fades the card out and takes it off the table.
    void Collect(float seconds = 0.3f);
    void EndPos();

protected:
    void Build() override;

private:
    Routine Travel(Pose from, Pose to, float seconds, float turn);
    Routine Turn();
    Routine Bob();
    Routine Leave(float seconds);
    void Stand(const Pose& pose);
    void Reset();

    Ref<Sprite> sprMySpr;
    FIELD(Sprite, sprDummySlide);
    FIELD(Sprite, sprWinEff);
    Pose pose_;  // where the card lies or flies to
    bool opens_ = false;
    Running moving_, turning_;
};
