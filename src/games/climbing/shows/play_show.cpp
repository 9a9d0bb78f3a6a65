/*
 * Throws the cards of a play to computed landing places, records the play in the card manager's
 * rules and sets off its effect. reg_Card takes a Throw from ThrowOf for each card, then records,
 * calls ShowEffect and has the older plays stacked. ShowEffect either announces a PlayEffect at
 * once or runs _effOn after a delay, and _effOn reads the play back from the rules, so recording
 * has to come first. reg_SPCard uses the same throws but records nothing; it keeps the cards by
 * seat for HideListSPReg.
 */
#include "games/climbing/shows/play_show.h"

#include <optional>
#include <random>

#include "games/climbing/sounds.h"
#include "ui/anim/ruvo.h"

namespace {

using enum PT_ZIVIZED;

constexpr int kTwo = 15;
constexpr float kBig = 0.7f;

float AnyLean() {
    static std::minstd_rand random{std::random_device{}()};
    return std::uniform_real_distribution<float>(0, 4)(random);
}

bool IsIn(int imageIdx, IMAGE_IDX_01 first, IMAGE_IDX_01 last) {
    return imageIdx >= static_cast<int>(first) && imageIdx <= static_cast<int>(last);
}

// Lasts as long as the longer of the two. The flight may already be over when the stacking ends,
// so it is awaited only if it still runs.
Routine Both(Running stacking, Running flight) {
    co_await stacking;
    if (!flight.Done()) co_await flight;
}

}  // namespace

void PlayShow::Build() {
    Instance = this;
    const auto in = In(ClimbingPositions::Instance->P_Card.get());
    _ojEffectParent = Group({});
}

// Cards land side by side, or on an arc if there are five or more. Cards from other seats also spread out as they rise.
Card::Throw PlayShow::ThrowOf(const Card& card, size_t i, size_t count, const Times& times) const {
    // `count` must be at least 1, or the unsigned subtraction wraps round; both callers return
    // early on an empty play.
    const auto place = static_cast<float>(i), last = static_cast<float>(count - 1);
    Card::Throw how{.checkPoint = card.object->LocalPosition(),
                    .cardScale = times.moveTime,
                    .DelayTime = times.cardDelay * place,
                    .cardDown = times.cardDown,
                    .layer = 50 + static_cast<int>(i)};
    // Indexed by seat, 0 to 3. With three cards, seat 1 shifts them by -60, -30 and 0, seat 2 by
    // -30, 0 and 30, and seat 3 by 0, 30 and 60.
    const float shift[] = {0, 30 * (place - last), 30 * place - 15 * last, 30 * place};
    if (card.playerPos > 0) how.checkPoint.x += shift[card.playerPos];
    if (count >= 5) {
        // Steps of 4, centred on 0: five cards get -8, -4, 0, 4 and 8.
        const float angle = 4 * place - 2 * last;
        how.vEndPos = Card::OnCircle({0, places_.fan}, angle, 800);
        how.fRotate = -angle;
    } else {
        // With the default `left` of 50, three cards land at x = -100, -40 and 20.
        how.vEndPos = places_.few + Vec2{60 * place - places_.left * last, 0};
        // The last card and those with an odd index lean one way, the rest the other way. The
        // condition groups as (last or odd), so three cards lean +, -, -.
        how.fRotate = i + 1 == count || i % 2 ? -AnyLean() : AnyLean();
    }
    return how;
}

Running PlayShow::reg_Card(CardRefs pReg, int nPattern, int imageIdx, Times times, bool bPlay) {
    if (pReg.empty()) return {};
    CardManager& manager = *CardManager::Instance;
    PlayRules& checker = manager.rules;
    // Has to be read before Record overwrites it, because the size of the throw depends on the
    // play that lies on the table now.
    const PT_ZIVIZED before{checker._nPattern};
    bool big = ((before == PT_SINGLE || before == PT_PAIR) && checker._nNoT == kTwo) || before == PT_QUADRUPLE ||
               imageIdx == static_cast<int>(IMAGE_IDX_01::LASTCARD);
    Running flight;
    for (size_t i = 0; i < pReg.size(); ++i) {
        Card::Throw how = ThrowOf(*pReg[i], i, pReg.size(), times);
        if (pReg.size() == 1) {
            // A single card gets its own place, and _moveDir makes successive plays lean to
            // alternate sides.
            how.vEndPos = places_.single;
            how.fRotate = _moveDir ? -AnyLean() : AnyLean();
        }
        // Stays true from the first two onward, so that card and those after it are thrown big,
        // and ShowEffect sees the final value.
        big = big || pReg[i]->get_NoT(false, false) == kTwo;
        how.bigScale = big ? kBig : 0;
        how.bPlay = bPlay;
        // Each card starts cardDelay after the one before, so the handle kept at the end is that
        // of the last card.
        flight = pReg[i]->MoveReg(how);
    }
    // FacesOf needs the cards, so this must also stay ahead of the move of pReg into StackCard.
    checker.Record(FacesOf(pReg), nPattern);
    _moveDir = !_moveDir;
    ShowEffect(pReg, nPattern, imageIdx, times, big);
    // With moveTime 0.2 and cardDown 0.1, the older plays yield after 0.1 seconds, or after 0.3
    // with `yieldsLate`.
    const float yields = times.cardDown + (places_.yieldsLate ? times.moveTime : 0);
    const Running stacking = manager.StackCard(std::move(pReg), times.cardDelay, yields, bPlay);
    return places_.yieldsLate ? flight : Start(Both(stacking, flight));
}

void PlayShow::ShowEffect(const CardRefs& play, int nPattern, int imageIdx, const Times& times, bool big) {
    using enum IMAGE_IDX_01;
    PlayEffect effect{play, 0, -1, times.moveTime, times.cardDown, times.cardDelay, big, 0};
    if (imageIdx == static_cast<int>(LASTCARD)) {
        effect.effect = 1;
        effect.level = 4;
        effect.pattern = false;
    } else if (IsIn(imageIdx, REG_SP_1CARD_1, places_.lastSpecial)) {
        // Three neighbouring images share a level: offsets 0 to 2 give 0, 3 to 5 give 1, and 6 to
        // 8 give 2.
        effect.level = (imageIdx - static_cast<int>(REG_SP_1CARD_1)) / 3;
    } else if (!IsIn(imageIdx, REG_ONECARD, REG_SP_STCARD_3)) {
        return;
    } else if (const PT_ZIVIZED pattern{nPattern};
               play.size() == 5 && pattern >= PT_STRAIGHT && pattern <= PT_NORMAL_SF) {
        // Relies on the order of PT_ZIVIZED: from the straight up to just below the full house is
        // 1, from there 2, and PT_NORMAL_SF 3.
        effect.level = pattern == PT_NORMAL_SF ? 3 : pattern >= PT_FULLHOUSE ? 2 : 1;
        effect.scale = 1.5f;
    } else {
        // One cardDelay is added, so the effect comes as the second card lands: 0.2 + 0.05 + 0.1 =
        // 0.35 seconds.
        Start(EffectAfter(times.moveTime + times.cardDelay + times.cardDown));
    }
    Announce(effect);
}

Routine PlayShow::EffectAfter(float seconds) {
    co_await Seconds(seconds);
    _effOn();
}

// Judges by what the rules hold at the moment of the call, so a play recorded during the delay
// decides the effect.
void PlayShow::_effOn() {
    using enum CardSound;
    struct Look {
        std::optional<CardSound> sound;
        const char* frames = nullptr;  // pictures of the burst of light over the play
        int last = 0;
        Vec2 size = {};
    };
    const Look sparkles{GS_TRIPLE, "EFFECT_TITLE_", 6, {420, 110}}, rays{GS_STRAIGHT, "LIGHT_ROTATE_", 5, {260, 260}},
        blast{GS_3PAIR, "last_effect_", 5, {260, 260}};
    const PlayRules& checker = CardManager::Instance->rules;
    Look look;
    switch (PT_ZIVIZED{checker._nPattern}) {
        case PT_SINGLE:
            if (checker._nNoT == kTwo) look.sound = GS_2;
            break;
        case PT_PAIR:
            look.sound = GS_PAIR;
            break;
        case PT_TRIPLE:
            look = sparkles;
            break;
        case PT_FLUSH:
            (look = sparkles).sound = GS_STRAIGHT;
            break;
        case PT_STRAIGHT:
        case PT_FULLHOUSE:
            look = rays;
            break;
        case PT_QUADRUPLE:
            (look = blast).sound = GS_STRAIGHT;
            break;
        case PT_NORMAL_SF:
        case PT_ROYAL_SF:
            look = blast;
            break;
        case PT_STRAIGHT13:
        case PT_STRAIGHT13_FLUSH:
            look.sound = GS_3PAIR;
            break;
        default:
            break;
    }
    if (look.sound) Announce(*look.sound);
    if (look.frames) Start(Burst(look.frames, look.last, look.size));
}

// `frames` is a string by value, so the coroutine owns it across its waits.
Routine PlayShow::Burst(std::string frames, int last, Vec2 size) {
    constexpr float kFrame = 0.08f;
    auto* img = Object::Make("effect", _ojEffectParent.get(), {0, -20})->Add<Sprite>();
    img->SetAtlas("Shows");
    img->SetDepth(100);
    img->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
    co_await RuvoCoroutines::AniSprite(img, frames, kFrame, 1, last);
    img->object->Destroy();
}

Running PlayShow::reg_SPCard(CardRefs pReg, Times times, bool bPlay, int player, float regDelay) {
    if (pReg.empty()) return {};
    Running flight;
    for (size_t i = 0; i < pReg.size(); ++i) {
        Card::Throw how = ThrowOf(*pReg[i], i, pReg.size(), times);
        // Added to the stagger from ThrowOf, so the whole hand starts later but keeps its rhythm.
        how.DelayTime += regDelay;
        how.bPlay = bPlay;
        flight = pReg[i]->MoveReg(how);
    }
    Announce(PlayEffect{pReg, 1, 4, times.moveTime, times.cardDown, times.cardDelay, false, 0});
    // The cards are moved away last, after the effect has taken its own list. A seat out of range
    // makes at() throw.
    lSPReg.at(player) = std::move(pReg);
    return flight;
}

void PlayShow::HideListSPReg(int num) {
    for (const auto& card : lSPReg.at(num)) card->AlphaOnOff(false, card->Timer(0.3f));
}
