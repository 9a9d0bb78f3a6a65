#pragma once
#include "games/domino/chain/bone.h"

// The draw for the lead: the players pick from bones that lie face down.
class Panel_SunChoice_37 : public View {
public:
    static inline Ref<Panel_SunChoice_37> Instance;

    void Open(size_t count, float time);
    // `seat` is -1 for somebody without a seat.
    void ChoiceBoneSelect(int seat, const R_37_CHOICE_BONE& pick);
    struct Pace {
        float show, move, open, sun;
    };
    void ShowResult(int sun, Pace pace) { Start(Result(sun, pace)); }
    void ChoiceCardReset();

protected:
    void Build() override;

private:
    void OnCardSelect(int bone);
    void WriteName(const Card_37& bone, const std::string& name);
    Routine Result(int sun, Pace pace);
    Routine ChoiceBoneMove(R_37_CHOICE_BONE pick, float move, float wait);

    FIELD(Panel, m_sprSunChoiceAlpha);  // the whole panel, which fades in and out
    FIELD(Sprite, m_sprChoiceText);
    std::vector<Ref<Card_37>> m_sprChoiceCard;
    std::vector<Ref<Label>> names_;
    std::vector<R_37_CHOICE_BONE> nChoicePlayerInfo;  // the picks, in the order in which they arrived
};
