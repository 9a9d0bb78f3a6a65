/*
 * Presents a hand with a name banner, a voice and sparks. WinJokboEff picks the name's image and
 * starts Open, which unfolds the banner and only then announces the voice and plays the sparks.
 * HandSparks_03 chooses its effects from a table by the hand's rank, and puts the sign of the
 * highest card on the sprites just before they start.
 */
#include "games/holdem/cards/hand_show.h"

#include "core/text/global_functions.h"
#include "games/holdem/cards/hand_reading.h"
#include "games/holdem/cards/position_manager.h"
#include "games/holdem/table_sounds.h"
#include "games/table/layers.h"
#include "protocol/room/holdem.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr const char* kNames[] = {"JOKBO_HIGH",  "JOKBO_ONE",  "JOKBO_TWO",  "JOKBO_THREE", "JOKBO_STRAIGHT",
                                  "JOKBO_FLUSH", "JOKBO_FULL", "JOKBO_FOUR", "JOKBO_STF",   "JOKBO_R_STF"};

enum Mark { kNone, kRank, kSuit };
struct Sparks {
    bool stars;
    Mark first = kNone, second = kNone;
};
// The sparks of each hand from three of a kind on: stars, the rank or suit of the highest card, or several of these.
constexpr Sparks kSparks[] = {
    {false, kRank}, {true}, {true, kSuit}, {true, kRank}, {true, kRank}, {true, kSuit, kRank}, {true, kSuit, kRank}};

std::string Material(Mark mark, int card) {
    return "PARTICLE_" + (mark == kRank ? MarkOfRank(card) : MarkOfSuit(card));
}

}  // namespace

void HandSparks_03::Build() {
    // Each kind has a pair of emitters, left and right. All start out as stars; Play gives the two
    // mark kinds their own sprites.
    for (auto& pair : sparks_) {
        for (const int side : {0, 1}) {
            pair[side] = Group({side ? from_ : -from_, 0}, "spark")->Add<Particles>();
            pair[side]->SetDepth(NextDepth());
            pair[side]->count = 7;
            pair[side]->spread = 130;
            pair[side]->seconds = 1.2f;
            pair[side]->SetSprite("Common", "STAR");
        }
    }
}

void HandSparks_03::Play(int rank, int top) {
    // Ends the sparks of an earlier hand, also when the new hand gets none.
    Stop();
    const int row = rank - static_cast<int>(JOKBO1_03::TRIPLE);
    if (row < 0) return;
    // Ranks beyond the table use its last row.
    const Sparks& wanted = kSparks[std::min<size_t>(row, std::size(kSparks) - 1)];
    // The empty first entry lines the marks up with Kind, so marks[kMarks] is the first mark and
    // marks[kMarks02] the second. The row {true, kSuit} plays stars and one suit sign, such as
    // "PARTICLE_D" for card 14, and skips kMarks02.
    const Mark marks[] = {kNone, wanted.first, wanted.second};
    for (int kind = kStars; kind < kKinds; ++kind) {
        if (kind == kStars ? !wanted.stars : marks[kind] == kNone) continue;
        for (const auto& spark : sparks_[kind]) {
            if (kind != kStars) spark->SetSprite("Holdem", Material(marks[kind], top));
            spark->Play();
        }
    }
}

void HandSparks_03::Stop() {
    for (const auto& pair : sparks_)
        for (const auto& spark : pair) spark->Stop();
}

void WinBanner_03::Build() {
    Instance = this;
    sprWinJokboLabelBack = Layer(PositionManager_03::kBanner, TableLayer::kEffects)->object;
    const auto in = In(sprWinJokboLabelBack.get());
    for (int coat = 0; coat < 2; ++coat)
        Image({}, "PLATE_DARK", {196, 60});  // two plates, so that the cloth shines through less
    sprWinJokboLabel = Image({}, "JOKBO_HIGH", {188, 40}, "Holdem");
    c_WinParticle = Group({})->Add<HandSparks_03>(100.f);
    // name_ holds the name before SetImageLanguage, so the image can be looked up again for
    // another language.
    InEveryLanguage([this] { sprWinJokboLabel->SetSprite(cGlobalFunctions::SetImageLanguage(name_)); });
    Hide();
}

void WinBanner_03::WinJokboEff(int rank, int top, int sex) {
    // An unknown rank shows the first name, but Open still gets the rank as it came.
    const bool known = rank >= 0 && rank < static_cast<int>(std::size(kNames));
    name_ = kNames[known ? rank : 0];
    sprWinJokboLabel->SetSprite(cGlobalFunctions::SetImageLanguage(name_));
    sprWinJokboLabelBack->SetActive(true);
    // A second call must end the first opening, or its voice and sparks would follow as well.
    opening_.Stop();
    opening_ = Start(Open(rank, top, sex));
}

Routine WinBanner_03::Open(int rank, int top, int sex) {
    constexpr float kSeconds = 0.4f;
    // Only the width grows, so the banner unfolds from its middle.
    for (Progress passed{kSeconds}; !passed.Done(); co_await NextFrame())
        sprWinJokboLabelBack->SetLocalScale({passed.Step(), 1, 1});
    Announce(HandVoice{rank, sex});
    c_WinParticle->Play(rank, top);
}

void WinBanner_03::Hide() {
    // Stops the opening first, or the voice and sparks could still come after the banner is gone.
    opening_.Stop();
    sprWinJokboLabelBack->SetActive(false);
}
