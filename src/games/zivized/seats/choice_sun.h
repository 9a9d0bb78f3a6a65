#pragma once
#include "games/zivized/cards/card_manager.h"

// The draw for the lead: a row of cards to pick from, and on each picked one an arrow to whoever picked it. The best
// one stays white.
class ChoiceSun_01 : public View {
public:
    static inline Ref<ChoiceSun_01> Instance;

    // Seconds: how the cards of the next draw fade in.
    void SetTime(float time, float delay) { _time = time, _delayTime = delay; }
    void Add(CardFace card, bool bClick);
    void choice_Start();
    void choice_card(int nPos, int nCHOICE, CardFace card);
    // The player may pick, or not any more.
    void EnableCollider(bool onoff);
    void choice_end() { EnableCollider(false), EnalbeInfo(false, 0.3f); }
    void EnalbeInfo(bool onoff, float fTime);
    void clear();

protected:
    void Build() override;

private:
    bool Beats(const CardFace& card, const CardFace& best) const;

    Ref<Panel> pInfo;
    Ref<Object> row_;
    CardRefs _lCard;
    std::array<Ref<Sprite>, PositionManager_01::kSeats> _lCardBg;
    Ref<Sprite> ownPick_;
    float _time = 0, _delayTime = 0;
    bool bDisplay = false;  // a draw was laid out, and nobody knows yet who won it
    int sunCard = -1, sunPlayer = -1;
};
