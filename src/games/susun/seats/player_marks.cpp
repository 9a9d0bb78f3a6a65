// Marks at a seat, like the line that is compared, fouls, scoops, and stars for the winner.
#include "core/text/phrases.h"
#include "core/text/tables/card_table.h"
#include "engine/motion/clip_player.h"
#include "games/susun/language.h"
#include "games/susun/seats/player.h"
#include "games/susun/table_sounds.h"
#include "games/table/layers.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr Color kGrey{130 / 255.f, 130 / 255.f, 130 / 255.f}, kFouled{1, 0.62f, 0.58f};

// FadeScoop can leave a mark at alpha 0, so the alpha is restored before the clip plays. The
// sprite must already have a ClipPlayer, because the clip is started without checking for one.
void Pop(const Ref<Sprite>& mark, const char* clip) {
    mark->SetAlpha(1);
    mark->object->SetActive(true);
    mark->object->Get<ClipPlayer>()->Play(clip);
}

}  // namespace

// Makes a mark that stays hidden until Pop shows it. The callback keeps its own copy of the name,
// because it outlives this call and looks the sprite up again for another language.
Sprite* Player_05::Mark(Vec2 at, const char* sprite) {
    Sprite* mark = Image(at, sprite, {}, "Susun");
    mark->object->Add<ClipPlayer>();
    mark->object->SetActive(false);
    const std::string name = sprite;
    InEveryLanguage([=] { mark->SetSprite(GetLanguage(name)); });
    return mark;
}

void Player_05::BuildMarks() {
    const Vec2 middle = Places_05::kCards[_nPos];
    const bool me = IsMe();
    {
        const auto in = In(Layer({}, me ? TableLayer::kFlyingCards : TableLayer::kCards, 1)->object);
        for (int line = 0; line < kLines; ++line) {
            // The front line holds three cards and the other two hold five, so its frame is
            // narrower.
            const Vec2 size =
                me ? Vec2{line == kFrontLine ? 290.f : 466.f, 132} : Vec2{line == kFrontLine ? 160.f : 250.f, 88};
            // Slot `line * 5` is the first card of a line: 0, 5 or 10. Only its height is used,
            // since the frame is centred on the seat's cards.
            m_sprOverCard[line] = Image({middle.x, Places_05::Card(_nPos, line * 5).y}, "LINE_OVER", size, "Susun");
            m_sprOverCard[line]->SetAlpha(0);
        }
    }
    total = object->Add<NumSet_05>(*this);
    label = Group(Places_05::kLabel[_nPos], "HandLabel")->Add<HandLabel_05>(me ? 1.1f : 0.62f);
    {
        const auto behind = In(Layer({}, TableLayer::kPlayers - 1)->object);  // stars fly from behind the photo
        for (auto* stars : {&WinUserParticle, &GameWinUserParticle}) {
            *stars = Group(shape_.at)->Add<Particles>();
            (*stars)->SetDepth(NextDepth());
            (*stars)->SetSprite("Common", "STAR");
        }
        GameWinUserParticle->count = 60;
        GameWinUserParticle->spread = 80;  // narrow enough not to cover the cards beside the photo
        GameWinUserParticle->gravity = 60;
    }
    const auto in = In(Layer({}, TableLayer::kMarks)->object);
    m_sprXepxongImg = Mark(me ? Places_05::kArranging : middle, "Tsetok2");
    m_PlayerBingLungMarkImg = Mark(middle, "T_WRONG1");
    m_sprAllKillImg = Mark(middle, "T_ALLKILL");
    {
        // The names are a child of the scoop's sprite, so they appear and vanish with it.
        const auto inScoop = In(m_sprAllKillImg->object);
        lbScoopedBy = Text({0, 44}, me ? 420 : 230, {}, {22, Style::kIvory, "bold"});
        lbScoopedBy->SetMarks(false);
        lbScoopedBy->SetEffect(Style::kInk, 3);
    }
    // Not made with Mark, because its sprite isn't fixed: AllKillEffCreat picks it by the
    // multiplier.
    m_sprAllKillMult = Image(middle + Vec2{0, -56}, "", {}, "Susun");
    m_sprAllKillMult->object->Add<ClipPlayer>();
    sprChatMark = Image(shape_.at + Vec2{50, 54}, "LABEL_CHAT", {40, 40}, "Table");
    sprChatMark->SetAlpha(0);
    maubinh_ = Group(middle + Vec2{0, me ? 80.f : 0}, "Maubinh")->Add<PartnerMaubinhAnimaition_05>();
}

std::vector<Ref<Object>> Player_05::Cards() const {
    std::vector<Ref<Object>> cards;
    for (int slot = 0; slot < kSlots; ++slot) cards.push_back(CardManager_05::Instance->At(_nPos, slot).object);
    return cards;
}

// Hiding comes first in both cases, so a repeated call with `on` starts the mark afresh.
void Player_05::ShowSetOK(bool on) {
    m_sprXepxongImg->object->SetActive(false);
    if (on) Pop(m_sprXepxongImg, "P0SetOK");
}

// Raises the cards of the chosen line and lowers the others: part 2 raises slots 5 to 9. Part 0
// matches no slot, so all cards go down and no frame lights up. After a foul the cards are still
// raised, but without a frame.
void Player_05::ShowLine(int part) {
    lighting_.Stop();
    for (const auto& frame : m_sprOverCard) frame->SetAlpha(0);
    for (int slot = 0; slot < kSlots; ++slot) CardManager_05::Instance->At(_nPos, slot).Raise(slot / 5 == part - 1);
    if (part >= 1 && part <= kLines && !IsFailed)
        lighting_ = Start(RuvoCoroutines::AlphaChange(m_sprOverCard[part - 1], true, 0.5f));
}

// Other values of `part` are dropped here, because Dim computes its slots from `part` unchecked.
void Player_05::DimLine(int part, GroupTimers timer, float wait, float time) {
    if (part >= 1 && part <= kLines) Start(Dim(part, std::move(timer), wait, time));
}

// Part 3 covers slots 10 to 12, as the upper bound is cut at kSlots. The sound belongs to part 1
// alone. Wait and fade both get their time from `timer`, so they belong to the same group.
Routine Player_05::Dim(int part, GroupTimers timer, float wait, float time) {
    co_await Delay(timer(wait));
    if (part == 1) Announce(SOUNDIDX_05::GS_DEFEAT_DISPLAY);
    co_await Over(timer(time), [&](float share) {
        for (int slot = 5 * (part - 1); slot < std::min(5 * part, kSlots); ++slot)
            CardManager_05::Instance->At(_nPos, slot).SetTintColor(Mix(Color{}, kGrey, share));
    });
}

// The flag is set and tested in one step, so a second call does nothing until Clear resets it.
// ShowLine reads the same flag.
void Player_05::UserBingLung() {
    if (std::exchange(IsFailed, true)) return;
    for (int slot = 0; slot < kSlots; ++slot) CardManager_05::Instance->At(_nPos, slot).SetTintColor(kFouled);
    Pop(m_PlayerBingLungMarkImg, "P0SetOK");
    Announce(SOUNDIDX_05::GS_BINHLUNG);
}

// The number of the current part is taken now, not after the wait, so that Sparkle can notice when
// the showdown has moved on.
void Player_05::RoundWinUser(GroupTimers timer, float WaitTime, bool loop) {
    WinUserParticle->loop = loop;
    Start(Sparkle(WinUserParticle, timer(WaitTime), Susun().m_nResultNum));
}

// The stars of a round may be looping, so they are stopped before those for the whole game are
// due.
void Player_05::GameWinUser(float WaitTime) {
    WinUserParticle->Stop();
    Start(Sparkle(GameWinUserParticle, WaitTime, Susun().m_nResultNum));
}

// `resultNum` is the part of the showdown that the stars belong to.
Routine Player_05::Sparkle(Ref<Particles> stars, TimeContainer wait, int resultNum) {
    // If the wait began in part 2 and the showdown is at part 3 when it ends, the stars are
    // skipped.
    co_await Delay(wait);
    if (Susun().m_nResultNum == resultNum) stars->Play();
}

// Shows the scoop only once. If several players have scooped this player, their names are added.
void Player_05::AllKillEffCreat(int multi, const std::string& by) {
    // An active scoop sprite means that a scoop has been shown in this hand. A further one only
    // adds ", " and the name; the first multiplier stays and no clip is replayed.
    if (m_sprAllKillImg->object->ActiveSelf()) return lbScoopedBy->SetText(lbScoopedBy->Text() + ", " + by);
    lbScoopedBy->SetText(Filled(TextOf(GAMELTEXTUIIDX::T_SCOOPEDBY), {{"@nick", by}}));
    m_sprAllKillMult->SetSprite("NUM_X" + std::to_string(multi));
    m_sprAllKillMult->MakePixelPerfect();
    Pop(m_sprAllKillImg, IsMe() ? "MyAllkill" : "Allkill");
    // The scoop must already be active here, because AllkillDealy returns at once if it isn't.
    AllkillDealy();
    Later(0.2, CALL(AllkillDealy));
}

// Shows the multiplier of the scoop. This runs twice, so that the multiplier strikes two times.
void Player_05::AllkillDealy() {
    // Clear may hide the scoop within the 0.2 seconds before the second strike, which then must
    // not bring the multiplier back.
    if (!m_sprAllKillImg->object->ActiveSelf()) return;
    Announce(SOUNDIDX_05::GS_ALLKILL_2);
    Pop(m_sprAllKillMult, IsMe() ? "MyAllkillMult" : "AllkillMult");
}

// The pad that is switched on here stays until Clear switches it off.
void Player_05::PartnerMaubinEffCreat() {
    sprUserPad_BG->object->SetActive(true);
    maubinh_->MaubinhAni();
}

void Player_05::ChatMarkOn() {
    chatMarkAlphaCrt.Stop();
    chatMarkAlphaCrt = Start(RuvoCoroutines::AlphaOnOffLoop(sprChatMark, 0.5f, 0.5f, true, false, 5));
    // Drops the pending end of an earlier mark. Otherwise a message 2 seconds after the first
    // would lose its mark after 1.5 seconds instead of 3.5.
    CancelLater(CALLED(ChatMarkOff));
    Later(3.5, CALL(ChatMarkOff));
}

void Player_05::ChatMarkOff() {
    // The blinking and the fade change the same alpha, so one must stop before the other starts.
    chatMarkAlphaCrt.Stop();
    chatMarkAlphaCrt = Start(RuvoCoroutines::AlphaChange(sprChatMark, 0.f, 0.5f));
}

// Only the alpha fades; the objects stay active until Clear. Marks that are hidden or already at
// alpha 0 are left alone.
Routine Player_05::FadeScoop(float wait, float time) {
    co_await Seconds(wait);
    for (const auto& mark : {m_sprAllKillImg, m_sprAllKillMult})
        if (mark->object->ActiveSelf() && mark->Alpha() > 0)
            Start(RuvoCoroutines::AlphaChange(Ref<Sprite>(mark), false, time));
}

// The chat mark isn't touched, since it isn't tied to a hand and ends by its own timer.
void Player_05::Clear() {
    IsPlay = IsFailed = m_bMaubinh = false;
    ShowLine(0);
    for (const auto& mark : {m_sprXepxongImg, m_PlayerBingLungMarkImg, m_sprAllKillImg, m_sprAllKillMult})
        mark->object->SetActive(false);
    WinUserParticle->Stop();
    GameWinUserParticle->Stop();
    total->Clear();
    label->Clear();
    maubinh_->Clear();
    sprUserPad_BG->object->SetActive(false);
}
