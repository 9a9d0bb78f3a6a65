#pragma once
#include <algorithm>

#include "ui/view.h"

// A store, an advertiser, a social network: what this machine lacks is played by a stand-in. The settings file says
// how it behaves; where it says nothing there is none.
enum class Manner { kAbsent, kWorks, kRefuses, kSlow, kBreaksOff, kAnswersTwice };
Manner MannerOf(std::string_view setting);
// Gives an answer as that manner has it: in a moment, late, never, or two times.
void Reply(Manner manner, const Call& answer);

// A card over everything else that a stand-in shows. It says that all of it is practice.
class PracticeCard : public View {
public:
    struct Choice {
        Words caption;
        Call then;  // after the card has gone
    };
    PracticeCard(Words title, Words text, std::vector<Choice> choices)
        : title_(std::move(title)), text_(std::move(text)), choices_(std::move(choices)) {}
    static PracticeCard* Show(Words title, Words text, std::vector<Choice> choices);

    void Build() override;
    void OnFrame() override;
    void OnChoice(int choice);
    FIELD(Label, m_lbText);

private:
    void EnableWindow(bool bIsEnable);
    const Words title_, text_;
    const std::vector<Choice> choices_;
    // The back key takes the second choice, which changes nothing, or the only one.
    size_t choice_ = std::min<size_t>(1, choices_.size() - 1);
};
