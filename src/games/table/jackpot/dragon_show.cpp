/*
 * Plays the jackpot show as a chain of routines over pictures that are built once and then
 * switched on and off. Appear announces a jackpot, and Celebrate shows a win through OpenBar,
 * Count and Dance. Everything lies in the panel show_, so FadeOut can fade it as a whole and then
 * reset it with Hide. Count leaves the lights running, and Dance or Clear ends them.
 */
#include "games/table/jackpot/dragon_show.h"

#include "games/table/layers.h"
#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"

void DragonShow::Build() {
    show_ = Layer({0, 30}, TableLayer::kJackpot + 1);
    const auto inShow = In(show_->object);
    gala_ = Object::Make("Gala", show_->object)
                ->Add<Gala>(Gala::Places{.photo = {290, 96}, .cup = {-290, 92}, .name = {0, -204}});
    const auto in = In(Layer({}, 0, 1)->object);
    sprBGEff = Image({0, 60}, "LIGHT_EFFECT_0", {420, 420}, "Jackpot");
    sprLightEff = Image({0, 60}, "LIGHT_EFFECT_0", {300, 300}, "Jackpot");
    sprJackPotChar = Image({0, 90}, "CHAR_START_0", {230, 230}, "Jackpot");
    sprJackPotText = Image({0, -24}, "T_JACKPOT_20", {380, 88}, "Jackpot");
    sprGoldBar = Image({0, -110}, "PAD_GOLD_6", {260, 100}, "Jackpot");
    digits_ = Layer({-25, -110})->object->Add<GoldDigits>(silverBelow_);
    coinEff = Group({0, 300}, "coinEff")->Add<Particles>();
    coinEff->SetDepth(NextDepth());
    coinEff->SetSprite("Common", "COIN");
    coinEff->spread = 500;
    coinEff->loop = true;
    Hide();
    On<CoinShower>(&DragonShow::OnCoinShower);
}

void DragonShow::Hide() {
    for (const auto& part : {sprBGEff, sprLightEff, sprJackPotChar, sprJackPotText, sprGoldBar})
        part->object->SetActive(false);
    digits_->Hide();
    gala_->Close();
    // FadeOut leaves the panel transparent, so without this the next show would be invisible.
    show_->SetAlpha(1);
}

void DragonShow::Honour(const TableSeat* winner) {
    // Without a winner the gala opens with an empty star, and the dragon and the text appear all
    // the same.
    gala_->Open(winner ? Gala::Star{winner->szID(), winner->m_strPhotoname, winner->nSex, winner->IsMe()}
                       : Gala::Star{});
    sprJackPotChar->SetSprite("CHAR_JACKPOT_0");
    sprJackPotText->SetSprite("T_JACKPOT_20");
    for (const auto& part : {sprJackPotChar, sprJackPotText}) part->object->SetActive(true);
}

Routine DragonShow::FadeOut(float time) {
    co_await CC::AlphaTween(show_, 0, time);
    Hide();
}

Routine DragonShow::Appear() {
    constexpr float kFrame = 0.1f, kFade = 0.3f;
    Announce(TableCue::kJackpotStart);
    Announce(TableCue::kJackpotLight);
    sprJackPotChar->object->SetActive(true);
    co_await RuvoCoroutines::AniSprite(sprJackPotChar, "CHAR_START_", kFrame, 0, 6);
    sprJackPotText->object->SetActive(true);
    co_await RuvoCoroutines::AniSprite(sprJackPotText, "T_JACKPOT_", kFrame, 13, 19);
    Announce(TableCue::kJackpotDragon);
    // The dragon isn't awaited, so it moves together with the text. Both have eight pictures of
    // 0.1 seconds and three rounds, so waiting 2.4 seconds for the text covers the dragon too.
    Start(RuvoCoroutines::AniSprite(sprJackPotChar, "CHAR_JACKPOT_", kFrame, 0, 7, 3));
    co_await RuvoCoroutines::AniSprite(sprJackPotText, "T_JACKPOT_", kFrame, 20, 27, 3);
    co_await FadeOut(kFade);
}

// Splits `aniTime` among the three parts. With 9 seconds the bar takes 1.2, the count 4.5 and the
// dance 2.7. Within the dance, two rounds of eight pictures at 0.135 seconds make 2.16, and the
// fade takes the other 0.54.
Routine DragonShow::Celebrate(int64_t money, float aniTime, bool ownWin) {
    const float dance = 0.3f * aniTime;
    co_await OpenBar(money, 0.2f + aniTime / 9);
    co_await Count(money, aniTime / 2, ownWin);
    co_await Dance(0.05f * dance, 0.2f * dance);
}

Routine DragonShow::OpenBar(int64_t money, float time) {
    constexpr int kNarrow = 260, kCharacter = 40;
    // The bar grows by 40 for each character, separators included: an amount shown as 12,345
    // widens it from 260 to 500.
    const auto wider = static_cast<float>(kCharacter * digits_->Count(money));
    sprGoldBar->object->SetActive(true);
    for (Progress passed{time}; !passed.Done(); co_await NextFrame()) {
        const float share = passed.Step();
        // The pictures 0 to 4 follow the progress, so at half the time it is number 2. The full
        // bar has number 6.
        sprGoldBar->SetSprite("PAD_GOLD_" + std::to_string(share < 1 ? static_cast<int>(share * 5) : 6));
        sprGoldBar->SetWidth(kNarrow + static_cast<int>(share * wider));
    }
}

Routine DragonShow::Count(int64_t money, float time, bool ownWin) {
    sprLightEff->object->SetActive(true);
    sprBGEff->object->SetActive(true);
    // Stops what an earlier count may have left running, so that two routines don't drive the same
    // picture.
    light_.Stop();
    turn_.Stop();
    light_ = Start(RuvoCoroutines::AniSprite(sprLightEff, "LIGHT_EFFECT_", 0.1f, 0, 3, 10));
    turn_ = Start(RuvoCoroutines::RotateZRoop(sprBGEff, 15, true));
    // Coins and their sound are for the player's own win. The Stop below does no harm if they
    // weren't started.
    if (ownWin) {
        coinEff->Play();
        Announce(TableCue::kJackpotGold);
    }
    co_await digits_->Roll(money, time);
    coinEff->Stop();
}

void DragonShow::Clear() {
    // The routines have to end before the parts are hidden, or they could switch some of them on
    // again.
    StopAll();
    coinEff->Stop();
    Hide();
}

Routine DragonShow::Dance(float frame, float fade, int rounds) {
    sprJackPotChar->object->SetActive(true);
    sprJackPotText->object->SetActive(true);
    Announce(TableCue::kJackpotDragon);
    Start(RuvoCoroutines::AniSprite(sprJackPotChar, "CHAR_JACKPOT_", frame, 0, 7, rounds));
    co_await RuvoCoroutines::AniSprite(sprJackPotText, "T_JACKPOT_", frame, 20, 27, rounds);
    co_await FadeOut(fade);
    // The lights stop after the fade, so they keep moving while they disappear.
    light_.Stop();
    turn_.Stop();
}
