/*
 * Runs the jackpot's icon, its plate and the large show in the middle of the screen.
 * SetJackpotOpen and SetResultJackpot each start a show that first waits for the one before it,
 * through the handle in showing_. StartJackpotPos hands the plate to another holder without a
 * show. StMoney is the amount that all of them share, and CountUp writes it on the plate. After a
 * win, PayOut sends the plate to the winner, unless it was a system jackpot, which puts the
 * earlier amount back.
 */
#include "games/zivized/ui/jackpot.h"

#include "core/text/global_functions.h"
#include "games/zivized/layers.h"
#include "games/zivized/table_sounds.h"
#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"
#include "ui/photo.h"

namespace {

using enum SOUNDIDX_01;

constexpr size_t kDigits = 21;
constexpr Vec2 kIcon{236, 306}, kHome{344, 291};
constexpr const char* kNobody = "Textures/PIC_JACKPOT";

std::string Frame(const char* name, int number) { return name + std::to_string(number); }

}  // namespace

void Jackpot_01::Build() {
    Instance = this;
    BuildIcon();
    BuildPad();
    BuildShow();
    On<SeatEmptied>(&Jackpot_01::OnSeatEmptied);
    On<CoinShower>(&Jackpot_01::OnCoinShower);
}

void Jackpot_01::BuildIcon() {
    balloon_ = Group(kIcon, "balloon")->Add<ItemGameChatBalloon>(-40, TableLayer::kChat);
    const auto in = In(Layer(kIcon, TableLayer::kSeats)->object);
    sprSmailJac = Image({}, "JACKPOT_SMALL", {84, 74}, "Jackpot");
    sprSmailJacMoney = Image({}, "JACKPOT_MONEY", {84, 74}, "Jackpot");
    sprSmailJacMoney->object->SetActive(false);
    auto* area = sprSmailJac->object->Add<Collider>();
    area->SetSize(84, 74);
    area->onPress = [this] { _SmailJacShowPress(); };
    area->onRelease = [this] { _SmailJacShowRelease(); };
}

// The plate that flies, fades and grows as a whole.
void Jackpot_01::BuildPad() {
    StartSmallPos = Group(kHome, "StartSmallPos");
    pMove = Layer(kHome, TableLayer::kJackpot);
    const auto in = In(pMove->object);
    JackpotProfile = Photo({}, {82, 80}, kNobody);
    Particle_PhoChange = Group({}, "Particle_PhoChange")->Add<Particles>();
    Particle_PhoChange->SetDepth(NextDepth());
    Particle_PhoChange->SetSprite("Common", "STAR");
    sprJackMoneypad = Image({0, -52}, "PAD_GOLD_JACKPOT", {150, 38}, "Jackpot");
    lbJackpotMoney = Text({0, -52}, 130, {}, {24, Style::kGold, "bold"});
    m_lbPlayerJackpotID = Text({0, 49}, 130, {}, {18, Style::kIvory});
    ShowPad(false);
}

// In its place beside the icon.
void Jackpot_01::ShowPad(bool on) {
    // Place, scale and alpha are reset along with the visibility, because Travel and PayOut can
    // leave the plate moved, shrunk and faded.
    pMove->object->SetActive(on);
    pMove->object->SetPosition(StartSmallPos->Position());
    pMove->object->SetLocalScale({1, 1, 1});
    pMove->SetAlpha(1);
}

void Jackpot_01::BuildShow() {
    show_ = Layer({0, 30}, TableLayer::kJackpot + 1);
    const auto in = In(show_->object);
    sprBGEff = Image({0, 60}, "LIGHT_EFFECT_0", {420, 420}, "Jackpot");
    sprLightEff = Image({0, 60}, "LIGHT_EFFECT_0", {300, 300}, "Jackpot");
    sprJackPotChar = Image({0, 90}, "CHAR_START_0", {230, 230}, "Jackpot");
    sprJackPotText = Image({0, -24}, "T_JACKPOT_20", {380, 88}, "Jackpot");
    sprGoldBar = Image({0, -110}, "PAD_GOLD_6", {260, 100}, "Jackpot");
    pGold = Group({0, -110});
    {
        const auto digits = In(pGold.get());
        // The sprites are made once and used again for each win. RollNumber places them and takes
        // one for each character, so a text may have at most kDigits of them.
        for (size_t i = 0; i < kDigits; ++i) lNum.push_back(Image({}, "NUM_0", {}, "Jackpot"));
    }
    coinEff = Group({0, 300}, "coinEff")->Add<Particles>();
    coinEff->SetDepth(NextDepth());
    coinEff->SetSprite("Common", "COIN");
    coinEff->spread = 500;
    coinEff->loop = true;
    HideShow();
}

void Jackpot_01::HideShow() {
    for (const auto& part : {sprBGEff, sprLightEff, sprJackPotChar, sprJackPotText, sprGoldBar})
        part->object->SetActive(false);
    for (const auto& digit : lNum) digit->object->SetActive(false);
    // Both shows end by fading this layer to 0. Without the reset the next one would play unseen.
    show_->SetAlpha(1);
}

void Jackpot_01::OnCoinShower(const CoinShower& shower) { shower.on ? coinEff->Play() : coinEff->Stop(); }

// Whoever held it is gone.
void Jackpot_01::OnSeatEmptied(const SeatEmptied& seat) {
    // The label is empty while nobody holds the jackpot, so an empty id would match it and set off
    // the effects for no reason.
    if (seat.szID.empty() || seat.szID != m_lbPlayerJackpotID->Text()) return;
    SetJackpotToDefault();
    Sparkle();
    Announce(JP_MOVE);
}

void Jackpot_01::SetJackpotToDefault() {
    JackpotProfile->SetTexture(kNobody);
    Announce(PhotoWanted{JackpotProfile, ""});
    m_lbPlayerJackpotID->SetText("");
}

void Jackpot_01::JackpotProfileChange(Ref<Player_01> player) {
    if (player->szID().empty()) return SetJackpotToDefault();  // he left meanwhile
    ShowPhoto(JackpotProfile.get(), player->m_strPhotoname, player->nSex, player->IsMe());
    m_lbPlayerJackpotID->SetText(player->szID());
}

// The marker of that seat flies to the plate, which then shows who sits there. False where nobody does.
bool Jackpot_01::BringTo(int serial, float moveTime) {
    const Ref<Player_01> player = Player_01::FindBySerial(serial);
    if (!player) return false;
    balloon_->Init();
    Announce(JP_MOVE);
    // The player is bound into the last callback, so the plate shows whoever was found here, even
    // if the seat has changed hands by then.
    player->PlayerJackpot(moveTime, StartSmallPos, CALL(Sparkle), CALL(JackpotProfileChange, player));
    return true;
}

Running Jackpot_01::NumberSet(float showTime, float countTime) {
    // Only one count may run, or two of them would write to the same label in turn.
    counting_.Stop();
    return counting_ = Start(CountUp(showTime, countTime));
}

Routine Jackpot_01::CountUp(float showTime, float countTime) {
    co_await Seconds(showTime);
    Sparkle();
    // StMoney is read anew in each frame, so a change during the count moves its goal. The line
    // after the loop writes the exact amount, also when there was no time to count.
    for (Progress passed{countTime}; !passed.Done(); co_await NextFrame())
        lbJackpotMoney->SetText(cGlobalFunctions::GetMoneyString(Mix(int64_t{0}, StMoney, passed.Step())));
    lbJackpotMoney->SetText(cGlobalFunctions::GetMoneyString(StMoney));
}

Running Jackpot_01::StartJackpotPos(float moveTime, int to, int64_t money) {
    const bool held = BringTo(to, moveTime);
    if (!held) {
        SetJackpotToDefault();
        Announce(JP_MOVE);
    }
    // Stores the new amount and compares the old one with it. If they are equal, the label stays
    // as it is and the caller gets an empty handle.
    if (std::exchange(StMoney, money) == money) return {};
    // As long as the marker needs to gather, to show its picture and to fly.
    return held ? NumberSet(3 * moveTime + 1.24f, moveTime) : NumberSet(0, 1);
}

void Jackpot_01::SetJackpotOpen(float aniTime, int64_t money, const std::string& msg, float moveTime, int to) {
    m_bJackPotClear = false;
    StMoney = money;
    _ResultMsg = msg;
    // Open gets the handle of the show before by value, before showing_ is replaced. That is how
    // the shows form a chain.
    showing_ = Start(Open(showing_, aniTime, moveTime, to));
}

// The plate goes to the middle, where the dragon comes out of it, and back.
Routine Jackpot_01::Open(Running before, float aniTime, float moveTime, int to) {
    constexpr float kFrame = 0.1f, kFade = 0.3f;
    if (before) co_await before;
    SetJackpotToDefault();
    ShowPad(true);
    // With an aniTime of 0 the plate simply appears in its place, and NumberSet below gets no time
    // to count, so the full amount stands there directly.
    if (aniTime > 0) {
        lbJackpotMoney->SetText("");
        co_await Travel(StartSmallPos->Position(), {0, -0.5f}, {}, moveTime, aniTime, false);
        Announce(JP_START);
        Announce(JP_LIGHT);
        sprJackPotChar->object->SetActive(true);
        co_await RuvoCoroutines::AniSprite(sprJackPotChar, "CHAR_START_", kFrame, 0, 6);
        sprJackPotText->object->SetActive(true);
        co_await RuvoCoroutines::AniSprite(sprJackPotText, "T_JACKPOT_", kFrame, 13, 19);
        Announce(JP_DRAGON);
        // Not waited for: the lettering on the next line sets the pace, while the character moves
        // beside it.
        Start(RuvoCoroutines::AniSprite(sprJackPotChar, "CHAR_JACKPOT_", kFrame, 0, 7, 3));
        co_await RuvoCoroutines::AniSprite(sprJackPotText, "T_JACKPOT_", kFrame, 20, 27, 3);
        co_await CC::AlphaTween(show_, 0, kFade);
        HideShow();
        co_await Travel({}, {0, 0.5f}, StartSmallPos->Position(), moveTime, kFade, true);
    }
    NumberSet(0, aniTime > 0 ? 1 : 0);
    BringTo(to, moveTime);
}

Routine Jackpot_01::Travel(Vec3 from, Vec3 bend, Vec3 to, float moveTime, float fadeTime, bool appears) {
    // Alpha and scale share these ends: 0 to 1 when the plate appears, 1 to 0 when it vanishes.
    // Only the flight is waited for, so a fadeTime longer than moveTime runs on after Travel has
    // ended.
    const float start = appears ? 0 : 1, end = 1 - start;
    Announce(JP_CENTERMOVER);
    pMove->object->SetPosition(from);
    CC::AlphaTween(pMove, start, end, fadeTime);
    CC::Scale(pMove, {start, start, 1}, {end, end, 1}, fadeTime);
    co_await CC::MoveBezier(pMove, from, bend, to, moveTime);
}

void Jackpot_01::SetResultJackpot(float aniTime, int64_t money, float moveTime, float rollTime, int seat, bool system) {
    m_bJackPotClear = true;
    showing_ = Start(Win(showing_, {aniTime, moveTime, rollTime, money, seat, system}));
}

Routine Jackpot_01::Win(Running before, Won won) {
    if (before) co_await before;
    // Read after the wait, since the show before may still have changed the plate, and before
    // StMoney is overwritten. A hidden plate counts as 0, which keeps it hidden after a system
    // jackpot.
    const int64_t kept = pMove->object->ActiveSelf() ? StMoney : 0;
    StMoney = won.money;
    Announce(JP_WINNER);
    NumberSet(0, 1);
    // With an aniTime of 10 the digits roll for 5 seconds, the dance is reckoned as 3, each of its
    // frames gets 0.15 and the fade 0.6.
    const float rollTime = won.aniTime / 2, dance = 0.3f * won.aniTime, frame = 0.05f * dance, fade = 0.2f * dance;
    const bool silver = won.money < 100;
    const std::string suffix = silver ? "_S" : "";
    // From 100 up the amount is shown in hundreds and the rest is dropped: 1,234,567 gives 12345
    // before grouping. Below 100 it is shown as it is, with the "_S" digits.
    std::string text = cGlobalFunctions::GetSeptString(silver ? won.money : won.money / 100);
    // RollNumber indexes lNum by character, so a longer text would run past its end. The leading
    // characters go: 17 digits with five commas make 22, one too many.
    if (text.size() > kDigits) text.erase(0, text.size() - kDigits);
    sprJackPotChar->SetSprite("CHAR_JACKPOT_0");
    sprJackPotText->SetSprite("T_JACKPOT_20");
    sprJackPotChar->object->SetActive(true);
    sprJackPotText->object->SetActive(true);
    // The six characters of "12,345" make the bar 500 wide.
    co_await WidenBar(260 + 40 * static_cast<int>(text.size()), 0.2f + won.aniTime / 9);
    sprLightEff->object->SetActive(true);
    sprBGEff->object->SetActive(true);
    Running light = Start(RuvoCoroutines::AniSprite(sprLightEff, "LIGHT_EFFECT_", 0.1f, 0, 3, 10)),
            turn = Start(RuvoCoroutines::RotateZRoop(sprBGEff, 15, true));
    // This pointer isn't used beyond the next co_await. PayOut looks the seat up again, because
    // the player may have left by then.
    const Player_01* winner = Player_01::FindBySerial(won.seat);
    if (winner && winner->IsMe() && winner->Hand().bPlaying) {
        coinEff->Play();
        Announce(JP_GOLD);
    }
    co_await RollNumber(text, suffix, rollTime);
    Announce(JP_DRAGON);
    coinEff->Stop();
    Start(RuvoCoroutines::AniSprite(sprJackPotChar, "CHAR_JACKPOT_", frame, 0, 7, 2));
    co_await RuvoCoroutines::AniSprite(sprJackPotText, "T_JACKPOT_", frame, 20, 27, 2);
    co_await CC::AlphaTween(show_, 0, fade);
    // Both ran beside the roll without being waited for, so they are stopped by hand before their
    // sprites are hidden.
    light.Stop();
    turn.Stop();
    HideShow();
    if (!won.system) co_return co_await PayOut(won);
    StMoney = kept;  // a system jackpot leaves the table's own one where it is
    lbJackpotMoney->SetText(cGlobalFunctions::GetMoneyString(StMoney));
    pMove->object->SetActive(StMoney > 0);
}

Routine Jackpot_01::WidenBar(int width, float time) {
    constexpr int kNarrow = 260;
    sprGoldBar->object->SetActive(true);
    for (Progress passed{time}; !passed.Done(); co_await NextFrame()) {
        const float share = passed.Step();
        // Frames 0 to 4 follow the share, such as 2 at half the time, and the finished bar takes
        // frame 6.
        sprGoldBar->SetSprite(Frame("PAD_GOLD_", share < 1 ? static_cast<int>(share * 5) : 6));
        sprGoldBar->SetWidth(static_cast<int>(Mix(int64_t{kNarrow}, int64_t{width}, share)));
    }
}

// The digits come one after the other, the units first, and spin before they stand.
Routine Jackpot_01::RollNumber(std::string text, std::string suffix, float rollTime) {
    const size_t count = text.size();
    if (count == 0) co_return;
    // Commas count here but take no time below. With a rollTime of 5, "1,234" has steps of 1
    // second; its four digits use 4, and the last one is waited out at the end.
    const float step = rollTime / static_cast<float>(count);
    float at = 0, left = rollTime;
    std::vector<float> places;
    for (size_t k = 0; k < count; ++k) {
        const float width = text[text.size() - 1 - k] == ',' ? 24 : 46;
        places.push_back(at + width / 2);
        at += width;
    }
    for (size_t k = 0; k < count; ++k) {
        const char sign = text[text.size() - 1 - k];
        const Ref<Sprite> digit = lNum[k];
        // Places are measured from the right edge and turned into offsets from the middle. "1,234"
        // is 208 wide, so its units stand at 81 and its first digit at -81.
        digit->object->SetLocalPosition({at / 2 - places[k], 0});
        digit->object->SetActive(true);
        digit->SetSprite("NUM_,");
        if (sign == ',') continue;
        // Spinning for nine tenths of the step lets a digit stand before the next one comes. The
        // last in this loop is the leftmost digit, which gets the closing sound.
        Start(Spin(digit, sign, suffix, step * 0.9f, k + 1 == count));
        co_await Seconds(step);
        left -= step;
    }
    co_await Seconds(left);
}

Routine Jackpot_01::Spin(Ref<Sprite> digit, char last, std::string suffix, float time, bool leading) {
    int shown = 0;
    for (Progress passed{time}; !passed.Done(); co_await NextFrame()) {
        passed.Step();
        shown = (shown + 1) % 10;
        digit->SetSprite(Frame("NUM_", shown) + suffix);
        // Every second digit makes the sound, not each frame.
        if (shown % 2) Announce(JP_ROLL);
    }
    digit->SetSprite(std::string("NUM_") + last + suffix);
    if (leading) Announce(JP_LAST_ROLL);
}

// The plate flies to the winner's money, which counts it up.
Routine Jackpot_01::PayOut(Won won) {
    constexpr float kFade = 0.25f;
    sprSmailJacMoney->object->SetActive(true);
    CC::AlphaTween(sprSmailJacMoney, 0, 1, kFade);
    co_await CC::AlphaTween(sprSmailJac, 1, 0, kFade);
    co_await Seconds(kFade);
    sprSmailJacMoney->object->SetActive(false);
    ShowPad(true);
    Announce(JP_SPRING);
    if (const Ref<Player_01> winner = Player_01::FindBySerial(won.seat)) {
        winner->AddJackpotResult(won.money, won.moveTime, 0, false);
        CC::AlphaTween(pMove, 1, 0, won.moveTime);
        CC::Scale(pMove, {1, 1, 1}, {0.5f, 0.5f, 1}, won.moveTime);
        co_await CC::Move(pMove, winner->lbMoney, won.moveTime);
        // Checked again because the player may have gone during the flight.
        if (winner) winner->MoneyEff(winner->l_Money, winner->l_Money + won.money, won.rollTime);
    }
    ShowPad(false);
    // The icon was faded out above and has to come back, whether or not a winner was found.
    sprSmailJac->SetAlpha(1);
    SetJackpotToDefault();
}

void Jackpot_01::_SmailJacShowPress() {
    // The message can be read only between an opening and the next win, and only if it isn't
    // empty. Pressing again while the balloon speaks doesn't restart it.
    if (!m_bJackPotClear && !_ResultMsg.empty() && !balloon_->IsSpeaking()) balloon_->StartJackMessage(_ResultMsg);
}

void Jackpot_01::_SmailJacShowRelease() {
    if (balloon_->IsSpeaking()) balloon_->JackMessageDis();
}
