/*
 * Plays the banner for a special hand and the flashes on cards that have just landed. SetSPJokbo
 * ends the previous banner and runs StartSPJokbo, which plays the opening and then launches
 * ShowTitle; that can hide the hand's cards and send a copy of the title to the seat. The banner's
 * sprites are shared and reused, so its routines are kept in members and stopped before a new
 * show. CardWinEff works apart from this: it hears the PlayEffect that PlayShow announces and
 * starts a routine for each card, timed to its landing.
 */
#include "games/climbing/shows/special_hand.h"

#include "core/text/global_functions.h"
#include "core/text/language.h"
#include "engine/motion/clip_player.h"
#include "games/climbing/sounds.h"
#include "games/table/layers.h"
#include "protocol/room/zivized.h"
#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr float kFrame = 0.1f, kFade = 0.3f;
constexpr Vec2 kMiddle{0, 20};

}  // namespace

SPJokbo::Title SPJokbo::Dragon() { return ByLanguage<Title>({{"DRAGON_", "Shows"}, {"DRAGON_ID_", "ShowTitles"}}); }

void SPJokbo::Build() {
    Instance = this;
    panel_ = Layer(kMiddle, TableLayer::kEffects);
    const auto in = In(panel_->object);
    sprBack = Part({0, 20}, "LIGHT_ROTATE_0", {520, 520});
    sprFire = Part({0, 20}, "ANI_FIRE_0", {420, 240});
    sprChar = Part({0, 70}, "CHAR_LIGHT_0", {270, 270});
    sprTextLight = Part({}, "EFFECT_DRAGON_0");
    sprText = Part({}, "DRAGON_0");
    sprTextEff = Part({}, "EFFECT_TITLE_1");
    Hide();
    // The flying copies have a layer of their own, because ShowTitle fades panel_ while a copy is
    // on its way.
    const auto apart = In(Layer(kMiddle, TableLayer::kEffects)->object);
    for (auto& copy : sprTextDummy) {
        copy = Part({}, "DRAGON_6");
        copy->SetAlpha(0);
    }
}

void SPJokbo::Clear() {
    // Flights are stopped before the fade, so that no routine still moves or animates a copy that
    // is going out.
    for (Running& flight : flying_) flight.Stop();
    for (const auto& copy : sprTextDummy) CC::AlphaTween(copy, 0, kFade);
    EndBanner();
}

void SPJokbo::EndBanner() {
    // The title, light and fire run on after the routine that started them has ended, so stopping
    // showing_ alone would leave them playing.
    for (Running* part : {&showing_, &title_, &light_, &fire_}) part->Stop();
    Hide();
}

Sprite* SPJokbo::Part(Vec2 at, const char* sprite, Vec2 size) { return Image(at, sprite, size, "Shows"); }

void SPJokbo::Hide() {
    panel_->SetAlpha(1);
    for (const auto& part : {sprBack, sprFire, sprChar, sprTextLight, sprText, sprTextEff}) {
        // Fades leave parts at alpha 0, and the next show just activates them, so the alpha has to
        // be restored here.
        part->SetAlpha(1);
        part->object->SetActive(false);
    }
}

Running SPJokbo::SetSPJokbo(int nPattern, bool textMove, int player) {
    // 0 for PT_STRAIGHT13 and 1 for the value after it. Those two index titles_; other values,
    // including negative ones, take the general title.
    const int run = nPattern - static_cast<int>(PT_ZIVIZED::PT_STRAIGHT13);
    const bool dragon = run == 0 || run == 1;
    const Hand hand{dragon, textMove, player,
                    dragon ? titles_[run] : Title{cGlobalFunctions::SetImageLanguage("SPECIAL") + "_", "ShowTitles"}};
    // The atlas must fit the title's frame names, so it is set before any of them is shown, also
    // on the copy for this seat.
    for (Sprite* part : {sprTextLight.get(), sprText.get(), sprTextDummy.at(player).get()})
        part->SetAtlas(hand.title.atlas);
    EndBanner();
    return showing_ = Start(StartSPJokbo(hand));
}

Routine SPJokbo::StartSPJokbo(Hand hand) {
    Announce(hand.dragon ? CardSound::GS_13STRAIGHT : CardSound::GS_SPJOKBO);
    if (hand.dragon) {
        sprChar->object->SetActive(true);
        co_await RuvoCoroutines::AniSprite(sprChar, "CHAR_LIGHT_", kFrame, 0, 3);
        fire_ = Start(Burn());
        co_await RuvoCoroutines::AniSprite(sprChar, "CHAR_BEST_", kFrame, 0, 5);
    } else {
        // Not awaited: the title follows after 0.6 seconds, when the light has run through its
        // first frames and begins to rotate.
        light_ = Start(TurnLight(3.2f));
        co_await Seconds(0.6);
    }
    // The Running from SetSPJokbo therefore ends as the title starts, not when the banner is gone.
    title_ = Start(ShowTitle(hand));
}

Routine SPJokbo::Burn() {
    sprFire->object->SetActive(true);
    co_await RuvoCoroutines::AniSprite(sprFire, "ANI_FIRE_", kFrame, 0, 4);
    co_await CC::AlphaTweenIE(sprFire, 0, kFade);
}

Routine SPJokbo::TurnLight(float time) {
    sprBack->object->SetActive(true);
    co_await RuvoCoroutines::AniSprite(sprBack, "LIGHT_ROTATE_", kFrame, 0, 5);
    // The six frames of 0.1 seconds above have used 0.6 of `time`, so 3.2 leaves 2.6 seconds of
    // rotation.
    co_await RuvoCoroutines::RotateZRoop(sprBack, time - 0.6f, 450, true);
    // The light may have been switched off by then, as Hide does at the end of ShowTitle, and then
    // there is nothing to fade.
    if (sprBack->IsShown()) co_await CC::AlphaTweenIE(sprBack, 0, kFade);
}

Routine SPJokbo::ShowTitle(Hand hand) {
    constexpr float kFall = 0.2f, kSparkle = 0.6f;
    const Vec3 at{0, hand.dragon ? -95.f : 0.f};
    const std::string name = hand.title.frames;
    // For the frames "DRAGON_" this gives "EFFECT_DRAGON_0".
    sprTextLight->SetSprite("EFFECT_" + name + "0");
    sprTextLight->object->SetActive(true);
    // Runs together with the fall below, which takes the same time and is the one awaited.
    CC::Scale(sprTextLight, {2, 2, 1}, {1, 1, 1}, kFall);
    co_await CC::MoveLocal(sprTextLight, {0, 250}, at, kFall);

    for (const auto& part : {sprTextEff, sprText}) {
        part->object->SetLocalPosition(at);
        part->object->SetActive(true);
    }
    sprText->SetSprite(name + "0");
    CC::Scale(sprTextLight, {1, 1, 1}, {1.35f, 1.4f, 1}, kSparkle);
    CC::AlphaTween(sprTextLight, 1, 0, kSparkle);
    // Six frames of a sixth of kSparkle each, so the sparkle lasts as long as the glow that swells
    // and fades beside it.
    co_await RuvoCoroutines::AniSprite(sprTextEff, "EFFECT_TITLE_", kSparkle / 6, 1, 6);
    CC::AlphaTween(sprTextEff, 0, kFade);
    if (hand.dragon) {
        Start(RuvoCoroutines::AniSprite(sprChar, "CHAR_BEST_", kFrame, 0, 5));
        light_ = Start(TurnLight(1.4f));
    }
    co_await RuvoCoroutines::AniSprite(sprText, name, kFrame, 0, 6, 2);

    if (hand.textMove) {
        PlayShow::Instance->HideListSPReg(hand.player);
        // One flight for each seat: a new one replaces this seat's old one and leaves the others
        // alone.
        Running& flying = flying_.at(hand.player);
        flying.Stop();
        flying = Start(moveText(hand));
        // The copy now stands in for the title, which would otherwise be seen twice.
        sprText->SetAlpha(0);
    }
    co_await CC::AlphaTweenIE(panel_, 0, kFade);
    Hide();
}

Routine SPJokbo::moveText(Hand hand) {
    constexpr float kFlight = 0.5f;
    const float scale = hand.player == 0 ? 1.4f : 0.8f;
    const Ref<Sprite> copy = sprTextDummy.at(hand.player);
    copy->SetSprite(hand.title.frames + "6");
    copy->SetAlpha(1);
    CC::Scale(copy, {1, 1, 1}, {scale, scale, 1}, kFlight);
    // The copy's layer is centred on kMiddle, so that is taken off: (200, 100) becomes (200, 80).
    const Vec3 to = ClimbingPositions::Instance->GetSPTextPos(hand.player) - Vec3(kMiddle);
    co_await CC::MoveLocal(copy, {0, -95}, to, kFlight);
    // Nothing hides the copy at the end; it stays at the seat until Clear fades it.
    co_await RuvoCoroutines::AniSprite(copy, hand.title.frames, kFrame, 0, 6, 10);
}

void CardWinEff::Build() {
    Instance = this;
    {
        // The glows lie under the table's cards, the flashes and marks just under the flying ones.
        // The block ends this scope before the next layer is opened.
        const auto belowTheCards = In(Layer({}, TableLayer::kCards - 1)->object);
        for (auto& glow : sprSPEff2) glow = Image({}, "EFFECT_3", {}, "Shows");
    }
    const auto in = In(Layer({}, TableLayer::kFlyingCards - 1)->object);
    for (auto& flash : sprSPEff) flash = Image({}, "EFFECT_1", {}, "Shows");
    for (auto& mark : sprLastEff) mark = Image({}, "last_effect_1", {}, "Shows");
    for (const auto* sprites : {&sprSPEff, &sprSPEff2, &sprLastEff})
        for (const auto& sprite : *sprites) sprite->SetAlpha(0);
    On<PlayEffect>(&CardWinEff::SetPos);
}

void CardWinEff::Lay(Sprite& sprite, const Card& card) {
    // The sprite may still be busy with an earlier play, and a stopped routine can leave it half
    // visible, hence the reset of its alpha.
    sprite.StopAll();
    sprite.SetAlpha(0);
    // Uses the card's target and not its present position, since the card is still in flight when
    // the play is announced.
    sprite.object->SetLocalPosition(card.vTarget);
    sprite.object->SetLocalAngles({0, 0, card.fTargetAngle});
}

void CardWinEff::SetPos(const PlayEffect& play) {
    constexpr int kHighest = 3;
    const float landed = play.moveTime + play.cardDown;
    // Cards beyond kMostCards get no effect, because the sprite arrays end there.
    const size_t count = std::min(play.cards.size(), kMostCards);
    // Without a given scale, the level decides: 3 gives 3, 2 gives 2.4, 1 gives 1.8 and 0 gives
    // 1.2.
    const float scale = play.scale != 0 ? play.scale : 3 - 0.6f * static_cast<float>(3 - play.level);
    for (size_t i = 0; i < count; ++i) {
        const Ref<Sprite> sprite = play.effect == 1 ? sprLastEff[i] : sprSPEff[i];
        Lay(*sprite, *play.cards[i]);
        // With landed = 0.3 and cardDelay = 0.1, the third card flashes at 0.5 seconds.
        const float start = landed + static_cast<float>(i) * play.cardDelay;
        // Started on the sprite itself, so that StopAll in Lay can end it when the next play needs
        // the sprite.
        sprite->Start(play.effect == 1 ? Bang(sprite, start, play.pattern)
                                       : Flash(sprite, start, play.level, scale, play.pattern));
        if (afterglow_ && play.effect == 0 && play.level == kHighest) {
            Lay(*sprSPEff2[i], *play.cards[i]);
            sprSPEff2[i]->Start(Glow(sprSPEff2[i], start));
        }
    }
    // Runs once for the play, not for each card. The shake waits for the last landing: five cards
    // 0.1 apart give 0.4 seconds.
    if (play.effect == 1 && count > 0) Start(LastCard(landed, static_cast<float>(count - 1) * play.cardDelay));
}

Routine CardWinEff::Flash(Ref<Sprite> flash, float start, int level, float scale, bool pattern) {
    constexpr int kFirstSpecial = static_cast<int>(CardSound::GS_SP_ONECARD);
    co_await Seconds(start);
    // PlayShow also sends level -1, which the clamp turns into picture 0.
    flash->SetSprite("EFFECT_" + std::to_string(std::clamp(level, 0, 3)));
    Announce(pattern ? CardSound::GS_SP_ONECARD : CardSound::GS_ONECARD);
    // Depends on the order of CardSound: the sounds for levels 2 and 3 must be 2 and 3 places
    // after GS_SP_ONECARD.
    if (level == 2 || level == 3) Announce(static_cast<CardSound>(kFirstSpecial + level));
    CC::Scale(flash, {1, 1, 1}, {scale, scale, 1}, kFade);
    co_await CC::AlphaTween(flash, 1, 0, kFade);
}

Routine CardWinEff::Glow(Ref<Sprite> glow, float start) {
    co_await Seconds(start);
    co_await CC::AlphaTween(glow, 1, 0, 1.f);
}

Routine CardWinEff::Bang(Ref<Sprite> mark, float start, bool pattern) {
    co_await Seconds(start);
    mark->SetAlpha(1);
    Announce(CardSound::GS_BOMB);
    Announce(pattern ? CardSound::GS_SP_ONECARD : CardSound::GS_ONECARD);
    // The animation runs inside the 2 seconds that follow, after which the mark fades.
    Start(RuvoCoroutines::AniSprite(mark, "last_effect_", 0.07f, 1, 5));
    co_await Seconds(2);
    co_await CC::AlphaTween(mark, 1, 0, kFade);
}

// The table shakes only once in a hand.
Routine CardWinEff::LastCard(float start, float shakeDelay) {
    co_await Seconds(start);
    // Tests and sets the flag in one step: the first call goes on to the shake, later ones just
    // play GS_ALLCARD until `allcard` is reset.
    if (std::exchange(allcard, true)) co_return Announce(CardSound::GS_ALLCARD);
    Announce(CardSound::GS_LASTCARD);
    co_await Seconds(shakeDelay);
    Object* table = ClimbingPositions::Instance->P_Player.get();
    // A ClipPlayer already on the table is used again; one is added only if there is none.
    auto* player = table->Get<ClipPlayer>();
    (player ? player : table->Add<ClipPlayer>())->Play("EarthQuake1");
}
