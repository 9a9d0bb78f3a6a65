#pragma once
#include "core/text/tables/zivized.h"
#include "games/climbing/cards/card_manager.h"

// The draw for the lead: a row of cards to pick from.
class ChoiceSun : public View {
public:
    static inline Ref<ChoiceSun> Instance;
    explicit ChoiceSun(Words hint = LTEXTTIENLENIDX::T_SELECT_SUN) : hint_(std::move(hint)) {}

    // Sets how many seconds the cards of the next draw take to fade in, and the delay before that.
    void SetTime(float time, float delay) { _time = time, _delayTime = delay; }
    void Add(CardFace card, bool bClick);
    void choice_Start();
    void choice_card(int nPos, int nCHOICE, CardFace card);
    // Sets whether the player may pick a card.
    void EnableCollider(bool onoff);
    void choice_end() { EnableCollider(false), EnalbeInfo(false, 0.3f); }
    void EnalbeInfo(bool onoff, float fTime);
    void clear();

protected:
    void Build() override;

private:
    bool Beats(const CardFace& card, const CardFace& best) const;

    const Words hint_;
    Ref<Panel> pInfo;
    Ref<Object> row_;
    CardRefs _lCard;
    std::array<Ref<Sprite>, ClimbingPositions::kSeats> _lCardBg;
    Ref<Sprite> ownPick_;
    float _time = 0, _delayTime = 0;
    bool bDisplay = false;  // whether the cards of the draw are shown
    int sunCard = -1, sunPlayer = -1;
};
