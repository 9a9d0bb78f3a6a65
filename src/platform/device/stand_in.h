#pragma once
#include <algorithm>

#include "ui/view.h"

// How a stand-in behaves. Stand-ins play services that this machine lacks, such as a store. The settings file chooses
// the manner.
enum class Manner { kAbsent, kWorks, kRefuses, kSlow, kBreaksOff, kAnswersTwice };
Manner MannerOf(std::string_view setting);
// Calls `answer` in the given manner: soon, late, never or twice.
void Reply(Manner manner, const Call& answer);

// A card that a stand-in shows. It says that this is just practice.
class PracticeCard : public View {
public:
    struct Choice {
        Words caption;
        Call then;  // called after the card has closed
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
    // The back key takes the second choice, or the only one there is.
    size_t choice_ = std::min<size_t>(1, choices_.size() - 1);
};
