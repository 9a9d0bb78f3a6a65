/*
 * Runs the draw that decides who leads. Open lays out a row of bones, and a tap on one sends its
 * index to the server. Picks come in through ChoiceBoneSelect, which marks the bone and records
 * the pick in nChoicePlayerInfo. Result then works from that record: it fades the bones nobody
 * took, moves the others to their players and turns them over, lets the leading seat blink and
 * closes the panel. ChoiceCardReset must have cleared the last draw before a new row is laid, so
 * Open calls it itself.
 */
#include "games/domino/ui/choice.h"

#include <algorithm>

#include "core/text/global_functions.h"
#include "games/domino/seats/player.h"
#include "games/domino/sounds.h"
#include "games/domino/timers.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"

namespace {

constexpr float kScale = 0.72f, kRow = -30;
constexpr Color kTaken{0.5f, 0.5f, 0.5f};
// Where the bone picked by each seat lands, beside the player's photo.
constexpr Vec2 kLands[] = {{-420, -170}, {440, 80}, {116, 282}, {-440, 80}};

}  // namespace

void Panel_SunChoice_37::Build() {
    Instance = this;
    m_sprSunChoiceAlpha = Layer({}, TableLayer::kMarks);
    const auto in = In(m_sprSunChoiceAlpha->object);
    Image({0, kRow + 24}, "PLATE_DARK", {860, 270})->SetAlpha(0.7f);
    m_sprChoiceText = Image({0, 92}, "", {800, 56}, "Domino");
    InEveryLanguage([this] { m_sprChoiceText->SetSprite(cGlobalFunctions::SetImageLanguage("text_select")); });
    ChoiceCardReset();
}

void Panel_SunChoice_37::ChoiceCardReset() {
    // Result and ChoiceBoneMove work on the bones across several frames, so they are stopped
    // before the bones are destroyed.
    StopAll();
    nChoicePlayerInfo.clear();
    for (const auto& bone : std::exchange(m_sprChoiceCard, {})) bone->object->Destroy();
    for (const auto& name : std::exchange(names_, {})) name->object->Destroy();
    m_sprSunChoiceAlpha->object->SetActive(false);
}

void Panel_SunChoice_37::Open(size_t count, float time) {
    ChoiceCardReset();
    constexpr size_t kMost = BONECOUNT;
    count = std::min(count, kMost);
    // Bones stand 96 apart until the row would be wider than 800: 8 bones keep 96, 10 get 80. The
    // lower bound of 1 prevents a division by zero for an empty row.
    const float pitch = std::min(96.f, 800 / static_cast<float>(std::max<size_t>(count, 1)));
    const auto in = In(m_sprSunChoiceAlpha->object);
    for (size_t i = 0; i < count; ++i) {
        // Centres the row on x = 0: four bones stand at -144, -48, 48 and 144.
        const float x = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * pitch;
        auto* bone = Group({x, kRow}, "choice")->Add<Card_37>();
        bone->object->SetLocalScale({kScale, kScale, 1});
        bone->SetDepth(static_cast<int>(i) + 10);
        bone->touch->object->name = "choice" + std::to_string(i);
        bone->touch->SetEnabled(true);
        bone->touch->onClick = [this, i] { OnCardSelect(static_cast<int>(i)); };
        m_sprChoiceCard.push_back(bone);
    }
    // Somebody who joined during the hand can watch but not pick, so the request to choose is left
    // out and OnCardSelect ignores their taps.
    m_sprChoiceText->object->SetActive(!Domino().bMiddleJoin);
    m_sprSunChoiceAlpha->object->SetActive(true);
    CC::AlphaTween(m_sprSunChoiceAlpha, 0, 1, GroupTimers(Timers_37::kSunChoice)(time));
}

// Nothing changes on the screen yet; the bone is marked when the pick arrives in ChoiceBoneSelect.
void Panel_SunChoice_37::OnCardSelect(int bone) {
    if (Domino().bMiddleJoin) return;
    S_37_CHOICE_BONE pick;
    pick.nCHOICE = bone;
    pick.send();
}

void Panel_SunChoice_37::ChoiceBoneSelect(int seat, const R_37_CHOICE_BONE& pick) {
    // Only indices that fit the row are recorded, which lets ChoiceBoneMove use them without
    // another check.
    if (pick.nCHOICE < 0 || pick.nCHOICE >= static_cast<int>(m_sprChoiceCard.size())) return;
    nChoicePlayerInfo.push_back(pick);
    Announce(SOUNDIDX_37::E_Click_Chat);
    const auto& bone = m_sprChoiceCard[pick.nCHOICE];
    bone->SetTint(kTaken);
    bone->touch->SetEnabled(false);
    bone->Choose(true, seat == 0 ? Color{} : kTaken);
    // A pick from somebody without a seat still takes the bone, but no name is written below it.
    if (seat >= 0) WriteName(*bone, Player_37::players[seat]->szID());
    // Once seat 0 has picked, the whole row stops taking touches.
    if (seat != 0) return;
    for (const auto& other : m_sprChoiceCard) other->touch->SetEnabled(false);
}

// Writes a name below a bone: the player who has taken it.
void Panel_SunChoice_37::WriteName(const Card_37& bone, const std::string& name) {
    const auto in = In(m_sprSunChoiceAlpha->object);
    names_.push_back(Text(Vec2(bone.object->LocalPosition()) + Vec2{0, -93}, 92, {}, {20, Style::kIvory, "bold"}));
    names_.back()->SetMarks(false);
    names_.back()->SetText(name);
}

Routine Panel_SunChoice_37::Result(int sun, Pace pace) {
    const GroupTimers timer(Timers_37::kSunChoice);
    // Works on a copy taken now, so a pick that arrives during the waits below is not turned over.
    const auto picks = nChoicePlayerInfo;
    m_sprChoiceText->object->SetActive(false);
    for (const auto& name : names_) name->object->SetActive(false);
    for (size_t i = 0; i < m_sprChoiceCard.size(); ++i) {
        const auto isThis = [i](const auto& pick) { return static_cast<size_t>(pick.nCHOICE) == i; };
        if (std::ranges::none_of(picks, isThis)) CC::AlphaTween(m_sprChoiceCard[i]->Face(), 0, timer(pace.move));
    }
    std::vector<Running> moves;
    // All moves start together, but each bone waits `open` longer than the one before it. With
    // `open` at 0.3 the extra waits are 0, 0.3 and 0.6 seconds, so the bones turn over in the
    // order of the picks.
    for (const auto& pick : picks)
        moves.push_back(Start(ChoiceBoneMove(pick, pace.move, static_cast<float>(moves.size()) * pace.open)));
    for (const Running& move : moves)
        if (move) co_await move;
    // Without a pick or a known leader there is no seat to blink, and the panel closes straight
    // away.
    if (!picks.empty() && sun >= 0) {
        Player_37::players[sun]->SunPlayerEffect(pace.sun);
        co_await Delay(timer(pace.sun));
    }
    co_await CC::AlphaTween(m_sprSunChoiceAlpha, 0, timer(pace.show));
    m_sprSunChoiceAlpha->object->SetActive(false);
}

Routine Panel_SunChoice_37::ChoiceBoneMove(R_37_CHOICE_BONE pick, float move, float wait) {
    const GroupTimers timer(Timers_37::kSunChoice);
    const auto bone = m_sprChoiceCard[pick.nCHOICE];
    // Lifts the picked bones above the rest of the row and gives each a depth of its own.
    bone->SetDepth(Card_37::kTop + pick.nCHOICE);
    // If the serial has no seat, the bone stays in the row and is turned over there after its
    // wait.
    if (const int seat = Player_37::FindIdxBySerial(pick.stUSER.nSERIAL); seat >= 0) {
        CC::Scale(bone, {0.5f, 0.5f, 1}, timer(move));
        co_await CC::MoveLocal(bone, kLands[seat], timer(move), Curve::Smooth());
    }
    co_await Delay(timer(wait));
    bone->Choose(false);
    bone->SetTint({});
    // The bone gets its value from the pick just before it is opened.
    bone->Take(pick.stBONE);
    bone->CardSpriteOpen();
    Announce(SOUNDIDX_37::E_Click_emoticons);
}
