/*
 * Celebrates winners as HandWon messages arrive: each starts its own Show, which waits out the
 * delay and then builds a stage of halo, confetti and crown. The first stage also holds the dark
 * wall and the ribbon, and later winners add their names to that ribbon. An empty stages_ is what
 * marks a winner as the first. Stages fade and destroy themselves unless HandBegins clears them
 * sooner.
 */
#include "games/table/winner_show.h"

#include <algorithm>

#include "core/text/phrases.h"
#include "engine/motion/particles.h"
#include "engine/motion/tween.h"
#include "engine/widgets/spotlight.h"
#include "games/table/layers.h"
#include "games/table/on_screen.h"
#include "games/table/seat/coin_flight.h"

namespace {

constexpr float kComes = 0.3f, kGoes = 0.3f, kShortest = 2.4f;
constexpr int kEnds = 110;  // width of both ends of the ribbon together, beside the words

}  // namespace

void WinnerShow::OnCreate() {
    Instance = this;
    On<HandWon>(&WinnerShow::Hear);
    On<HandBegins>(&WinnerShow::Clear);
}

// Takes its own copy of the message, because the routine goes on after the sender's message may be
// gone.
Routine WinnerShow::Show(HandWon won) {
    co_await Seconds(won.delay);
    const float seconds = std::max(won.seconds, kShortest);
    // Finished stages must go first: the list's size gives the new stage its order, and an empty
    // list brings a new wall and ribbon.
    std::erase_if(stages_, [](const auto& stage) { return !stage; });
    Panel* stage = Layer({}, TableLayer::kMoment, static_cast<int>(stages_.size()));
    {
        const auto in = In(stage->object);
        BuildDark(won);
        Throw(won.mine ? banner_ : Vec2(object->WorldToLocal(won.seat)), won.mine ? 900 : 420, won.mine ? 22 : 9);
        const auto inFront = In(Layer({}, 0, 2)->object);
        BuildCrown(won);
        if (stages_.empty()) BuildRibbon(won);
        AddToRibbon(won);
    }
    // Joins the list only now, so that BuildDark and the ribbon check above still see only the
    // earlier winners' stages.
    stages_.push_back(stage->object);
    stage->SetAlpha(0);
    Tween::Fade(stage, 1, kComes);
    Tween::Fade(stage, 0, kGoes).Delay(seconds - kGoes);
    stage->object->DestroyAfter(seconds);
}

// Darkens the table and lights the winner.
void WinnerShow::BuildDark(const HandWon& won) {
    constexpr float kDark = 0.62f, kTurn = 40;  // `kTurn` is in degrees per second
    constexpr Vec2 kHalo{330, 330};             // leaves the neighbours' gold visible
    // One wall serves all winners. A second at 0.62 would leave 0.38 x 0.38, about 14% of the
    // table's light, instead of 38%.
    if (stages_.empty()) Image({}, "WALL", {4000, 3000})->SetColor(Color::Hex(0x06180F, kDark));
    Sprite* halo = Image(object->WorldToLocal(won.seat), "WIN_HALO", kHalo * won.size, "Winner");
    Tween::RotateBy(halo->object, kTurn * won.seconds, won.seconds).With(Ease::kLinear);
    auto* light = Layer({}, 0, 1)->object->Add<Spotlight>();
    light->lit = won.lit;
    if (CoinFlight::Instance) light->lit.push_back(CoinFlight::Instance->object);
}

// Drops a crown onto the winner's head.
void WinnerShow::BuildCrown(const HandWon& won) {
    constexpr Vec2 kCrown{72, 55}, kHead{0, 46};
    Sprite* crown =
        Image(Vec2(object->WorldToLocal(won.seat)) + kHead * won.size, "WIN_CROWN", kCrown * won.size, "Winner");
    const Vec3 to = crown->object->LocalPosition();
    crown->object->SetLocalPosition(to + Vec3{0, 60});
    Tween::Move(crown->object, to, kComes).With(Ease::kOutBack);
}

void WinnerShow::BuildRibbon(const HandWon& won) {
    Object* banner = Group(won.mine ? banner_ : othersBanner_);
    const auto in = In(banner);
    cloth_ = Image({}, "WIN_RIBBON", kRibbon, "Winner");
    words_ = Text({0, 7}, Widest() - kEnds, {}, {40, Style::kIvory, "title"});
    words_->SetMarks(false);
    words_->SetEffect(Style::kInk, 2);
    names_.clear();
    others_ = 0;
    mine_ = false;
    banner->SetLocalScale({0.3f * size_, 0.3f * size_, 1});
    Tween::Scale(banner, {size_, size_, 1}, kComes).With(Ease::kOutBack);
}

// Adds a winner to the ribbon, because a hand can have several winners.
void WinnerShow::AddToRibbon(const HandWon& won) {
    constexpr int kLeast = 240;
    // The ribbon goes with the first winner's stage, while a later winner's stage may still be
    // standing.
    if (!words_) return;
    mine_ |= won.mine;
    if (!won.mine) names_ += (others_++ ? " & " : "") + won.name;
    // For example, Ann alone gives otherWins, Ann and Binh give othersWin with "Ann & Binh", and
    // if the player wins too it becomes youShare.
    const std::string& text = (mine_ ? others_ ? youShare : youWin : others_ > 1 ? othersWin : otherWins).text;
    words_->SetText(Filled(text, {{"@nick", names_}}));
    if (won.mine) cloth_->SetSprite("WIN_RIBBON_OWN");
    // At scale 1, words 300 wide give 410, and words 100 wide give 240 rather than 210. Widest()
    // must not fall below kLeast, so size_ can be at most about 1.79.
    cloth_->SetWidth(std::clamp(static_cast<int>(words_->PrintedSize().x) + kEnds, kLeast, Widest()));
}

// Throws confetti of all four suits.
void WinnerShow::Throw(Vec2 from, float spread, int count) {
    for (const char* suit : {"CONFETTI_S", "CONFETTI_H", "CONFETTI_D", "CONFETTI_C"}) {
        auto* confetti = Group(from)->Add<Particles>();
        confetti->SetDepth(NextDepth());
        confetti->SetSprite("Winner", suit);
        confetti->count = count;
        confetti->seconds = 1.8f;
        confetti->spread = spread;
        confetti->gravity = 520;
        confetti->Play();
    }
}

void WinnerShow::Clear() {
    // Stops shows that still wait out their delay, which would otherwise appear in the next hand.
    StopAll();
    for (const auto& stage : std::exchange(stages_, {}))
        if (stage) stage->Destroy();
}
