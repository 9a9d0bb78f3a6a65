/*
 * Turns the server's tournament messages into what the table shows and plays. The constructor
 * registers the handlers, Build makes the pieces, and OnFrame keeps the music, the running
 * countdown and the pads with given-up money going. Handlers store what later messages need, such
 * as the ante, the round and the buy-in, and start routines for whatever takes time. The Running
 * members hold routines that a newer message may have to stop. Seats, steps, dealer and clocks are
 * left to the derived class. Sounds go through TableSound, whose Instance has to exist before the
 * first of them.
 */
#include "games/table/tournament/death_match.h"

#include <set>

#include "core/state/global_infos.h"
#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "core/text/tables/holdem.h"
#include "games/table/hud/table_hud.h"
#include "games/table/hud/table_sound.h"
#include "games/table/layers.h"
#include "games/table/room/packet_time.h"
#include "games/table/room/room_link.h"
#include "games/table/seat/coin_flight.h"
#include "games/table/seat/seats.h"
#include "ui/anim/ruvo.h"
#include "ui/money_roll.h"

namespace {

constexpr float kMusic = 0.2f;
// The countdown's digits: the distance between two, and their height above the middle of the plate.
constexpr float kDigit = 64, kDigits = 28;

float Sec(int ms) { return static_cast<float>(ms) * 0.001f; }

// Returns the sprite with the round's name. Before the first round there is none.
std::string RoundName(int round) {
    return round > 0 ? cGlobalFunctions::SetImageLanguage("ROUND_" + std::to_string(round)) : "";
}

void Play(const char* sound) { TableSound::Instance->EffPlay(AudioClip::Find(sound), 1); }

}  // namespace

DeathMatch::DeathMatch(PacketHandlers& handlers) {
    // The handlers keep a bare pointer to this object, so it has to live for as long as they can
    // be called.
    HearTournament(handlers, this, &DeathMatch::DMRoomInfo);
    HearTournament(handlers, this, &DeathMatch::DMReady);
    HearTournament(handlers, this, &DeathMatch::DMDealerSelect);
    HearTournament(handlers, this, &DeathMatch::DMRound);
    HearTournament(handlers, this, &DeathMatch::DMReBuyIn);
    HearTournament(handlers, this, &DeathMatch::DMReBuyInTurn);
    HearTournament(handlers, this, &DeathMatch::DMReBuyInDone);
    HearTournament(handlers, this, &DeathMatch::DMGiveUp);
    HearTournament(handlers, this, &DeathMatch::DMResultInfo);
    HearTournament(handlers, this, &DeathMatch::DMWinner);
}

void DeathMatch::Build() {
    Instance = this;
    music_ = object->Add<AudioSource>();
    cloth_ = Layer({}, TableLayer::kCloth, 1)->object;
    BuildWaiting();
    BuildRound();
    BuildWinner();
    rebuy_ = ADD(Panel_DMBuyIn, object);
}

void DeathMatch::BuildWaiting() {
    const auto in = In(Layer({}, TableLayer::kEffects, 1)->object);
    m_sprDMReadyBG = Group({0, 40});
    {
        const auto inPlate = In(m_sprDMReadyBG.get());
        Image({}, "PLATE_DARK", {620, 72});
        m_lbDMReady = Paragraph({0, 1}, {580, 68}, {}, {24, Style::kIvory});
    }
    m_sprDMCover = Group({0, 68});  // above the title, and clear of the seats
    const auto inCover = In(m_sprDMCover.get());
    Image({}, "PLATE_DARK", {420, 180});
    // Both digits lie in the same place until StartDMTime sets them apart.
    for (auto& digit : digits_) digit = Image({0, kDigits}, "NUM_DEATH_0", {}, "Digits");
    Text({0, -58}, 390, LTEXTHOLDEMIDX::DM_START, Style::kLight);
    m_sprDMReadyBG->SetActive(false);
    ShowCount(false);
}

void DeathMatch::BuildRound() {
    {
        const auto atEdge = In(Held({TitlePlace().x < 0 ? -1.f : 0.f, 1}));
        m_objDMAnti = Layer(TitlePlace(), TableLayer::kHud, 1)->object;
    }
    {
        const auto in = In(m_objDMAnti.get());
        Image({}, "PLATE_DARK", {190, 46});
        Image({}, "PLATE_DARK", {190, 46});
        m_lbDMAnti = Text({0, 1}, 172, {}, {20, Style::kIvory, "bold"});
        // The height follows the width at 188 to 50, and the sprite is shifted so that its right
        // edge stays at 94. A width of 100 gives a height of about 26.6 and a centre at 44, and 44
        // + 50 is 94 again. The top edge stays at -25.
        const Vec2 round{RoundWidth(), RoundWidth() * 50 / kRoundWidth};
        m_sprRoundNum = Image({(kRoundWidth - round.x) / 2, -25 - round.y / 2}, "", round, "Digits");
        m_particleAnti = Group({})->Add<Particles>();
        m_particleAnti->SetDepth(NextDepth());
        m_particleAnti->SetSprite("Common", "STAR");
        m_sprDMTitle = Image({}, "TIT_DEATH", {}, "Digits");
    }
    InEveryLanguage([this] { m_sprDMTitle->SetSprite(cGlobalFunctions::SetImageLanguage("TIT_DEATH")); });
    PutTitle(true);
    m_objDMAnti->SetActive(false);
    m_objRoundAni = Layer({0, 60}, TableLayer::kEffects, 2);
    const auto in = In(m_objRoundAni->object);
    Image({}, "PLATE_DARK", {620, 150});
    m_lbDMRound = Image({}, "", {420, 112}, "Digits");
    m_objRoundAni->object->SetActive(false);
}

// While players gather, the title lies large on the cloth. During play the cloth is full, so the title's place is
// beside the round's name.
void DeathMatch::PutTitle(bool inPlay) {
    constexpr float kSmall = 0.45f;
    Object* title = m_sprDMTitle->object;
    title->SetParent(inPlay ? m_objDMAnti.get() : cloth_.get(), false);
    title->SetLocalPosition(inPlay ? Vec2{162, -50} : Vec2{0, -64});
    title->SetLocalScale(inPlay ? Vec3{kSmall, kSmall, 1} : Vec3{1, 1, 1});
    // Being invisible hides the jump between the two places. DMReady's pulse or EndCount's fade
    // brings the title in afterwards, so a new caller has to do something similar.
    m_sprDMTitle->SetAlpha(0);
}

void DeathMatch::BuildWinner() {
    m_aniDMWinner = Layer({}, TableLayer::kJackpot, 1);
    champion_ = Object::Make("Gala", m_aniDMWinner->object)
                    ->Add<Gala>(Gala::Places{.photo = {-120, 78}, .cup = {124, 72}, .name = {0, -72}});
    const auto inShow = In(m_aniDMWinner->object);
    const auto in = In(Layer({}, 0, 1)->object);
    auto* title = Image({0, 252}, "WINNER_DEATH", {}, "Digits");
    InEveryLanguage([title = Ref(title)] {
        if (title) title->SetSprite(cGlobalFunctions::SetImageLanguage("WINNER_DEATH"));
    });
    Image({0, -168}, "PAD_GOLD_6", {660, 100}, "Jackpot");
    const auto inPrize = In(Layer({-25, -168}, 0, 1)->object);
    prize_ = Group({})->Add<GoldDigits>();
    m_aniDMWinner->object->SetActive(false);
}

void DeathMatch::OnStart() {
    // If the tournament isn't known yet, the first DMRoomInfo makes up for this.
    if (!cGlobalInfos::IsDeathMatch()) return;
    _bStartDM = true;
    Announce(TournamentBegun{});
    PlayMusic();
}

void DeathMatch::OnFrame() {
    // The music has a source of its own, which TableSound's muting doesn't reach. Reading the
    // setting in each frame lets a change take effect while the music plays.
    music_->SetMute(Config::getInt(CONFIGIDX::SOUND_EFF) != 1);
    // Tries again in each frame in case the clip wasn't found or the source has stopped. After the
    // first DeathMatchGameEnd this must not happen, or it would undo the fade.
    if (_bStartDM && !_bStartDMBG) PlayMusic();
    if (_fDMStartCheckTime >= 0) StartDMTime();
    // Hold'em's seats can move over the screen, and the pads have to follow them.
    for (const auto& [serial, left] : givenUp_)
        if (const TableSeat* seat = SeatOf(serial); seat && left.pad)
            left.pad->object->SetPosition(seat->EmoticonPos());
}

// Also restarts music that is fading out, or that still runs silently after that.
void DeathMatch::PlayMusic() {
    if (music_->IsPlaying() && music_->loop) return;
    // A fade still running would go on lowering the volume that is set below.
    fading_.Stop();
    music_->clip = AudioClip::Find("DM_BG");
    music_->loop = true;
    music_->SetVolume(kMusic);
    if (music_->clip) music_->Play();
}

Routine DeathMatch::FadeMusic() {
    constexpr float kSeconds = 3;
    // Besides letting the clip run out, this marks the music as fading: PlayMusic and
    // DeathMatchGameEnd both read `loop` to tell whether it plays in earnest.
    music_->loop = false;
    for (Progress passed{kSeconds}; !passed.Done(); co_await NextFrame())
        music_->SetVolume((1 - passed.Step()) * kMusic);
}

void DeathMatch::DeathMatchGameEnd() {
    if (!_bStartDM) return;
    // While the title pulses, its alpha belongs to that routine. Otherwise the bool becomes an
    // alpha of 1 or 0.
    if (!beckoning_) m_sprDMTitle->SetAlpha(KeepsName());
    _bStartDMBG = true;
    if (music_->loop) fading_ = Start(FadeMusic());  // otherwise it already fades or is silent
}

void DeathMatch::SetRound(int round) {
    round_ = round;
    Announce(TournamentGathers{round == 0});
}

void DeathMatch::DMRoomInfo(const R_DMROOMINFO<38>& info) {
    // OnStart may have announced the beginning already, and exchange keeps it from being announced
    // twice.
    if (!std::exchange(_bStartDM, true)) Announce(TournamentBegun{});
    cGlobalInfos::SetDeathMatchGame(true);
    SetRound(info.nROUNDNUM);
    // While the banner is up, ShowRound sets this sprite itself at the end. Setting it here would
    // give the name away early.
    if (!roundShow_) m_sprRoundNum->SetSprite(RoundName(round_));
    m_lBuyIn = info.stSTARTBUYIN;
    // _bStartDMBG stays set after the first end of a game, so OnFrame no longer starts the music
    // and this line has to.
    if (_bStartDMBG) PlayMusic();
    m_objDMAnti->SetActive(true);
    // The message can repeat the same ante, and then nothing rolls or sounds. The first ante rolls
    // up from 0.
    if (const int64_t before = std::exchange(_nAntMoney, info.stANTE); before != _nAntMoney) {
        Play("DM_ANTI_ROLLING");
        m_particleAnti->Play();
        ante_.Stop();
        ante_ = Start(RollAnte(before, _nAntMoney));
    }
}

Routine DeathMatch::RollAnte(int64_t from, int64_t to) {
    constexpr float kSeconds = 1;
    const std::string before = TextOf(LTEXTHOLDEMIDX::DM_ANTI) + " ";
    // The lambda refers to `before` in this routine's frame, which stays alive because RollMoney
    // is awaited here rather than started on its own.
    const auto show = [&](int64_t ante) { m_lbDMAnti->SetText(before + cGlobalFunctions::GetMoneyString(ante)); };
    co_await RollMoney(show, from, to, kSeconds);
}

void DeathMatch::SetNotice(const std::string& text) {
    m_sprDMReadyBG->SetActive(!text.empty());
    m_lbDMReady->SetText(text);
}

// Starts or stops the countdown, and can show why the tournament can't begin yet.
void DeathMatch::DMReady(const R_DMREADY<38>& ready) {
    constexpr float kFaint = 0.6f, kBreath = 0.8f;
    // The message may come several times while players gather. The pulse is started once and goes
    // on until EndCount stops it.
    if (!beckoning_) {
        PutTitle(false);
        beckoning_ = Start(RuvoCoroutines::AlphaMinOnOffLoop(m_sprDMTitle, kFaint, kBreath, kBreath, true, true, 0));
    }
    // A newer message replaces a delay that hasn't run out yet. A countdown that already runs goes
    // on until the new one takes over, or is ended below.
    counting_.Stop();
    if (ready.nREMAINSEC > 0 && ready.nISSHOW != 0) {
        SetNotice("");
        // Dividing before the cast drops parts of a second: 3500 milliseconds become 3 seconds.
        counting_ = Start(Count(static_cast<float>(ready.nSTARTDELAY / 1000)));
        remaining_ = static_cast<float>(ready.nREMAINSEC / 1000);
        return;
    }
    // With time remaining but nISSHOW at 0, the countdown is stopped and the notice stays as it
    // was.
    if (ready.nREMAINSEC == 0) SetNotice(WaitingText(ready));
    _fDMStartCheckTime = -1;
    ShowCount(false);
}

// Starts the countdown `delay` seconds after the message arrived. Any time beyond that comes off the countdown, because
// the server counts, too.
Routine DeathMatch::Count(float delay) {
    float left = delay - PacketTime::Waited();
    // Waits at least one frame even without a delay. DMReady sets remaining_ after it has started
    // this routine, so it must not be read before that.
    do {
        co_await NextFrame();
        left -= Clock::Passed();
    } while (left > 0);
    // `left` is 0 or less by now, so adding it takes off the overshoot. With 10 seconds announced,
    // a delay of 3 and a message that had waited for 4, the countdown begins just below 9. The
    // lower bound of 0 matters because a negative value means that none runs, and then StartDMTime
    // wouldn't be called to end it.
    _fDMStartCheckTime = std::max(remaining_ + left, 0.f);
}

void DeathMatch::ShowCount(bool on) { m_sprDMCover->SetActive(on); }

void DeathMatch::StartDMTime() {
    _fDMStartCheckTime -= Clock::Passed();
    // While counting_ is set, another countdown follows.
    if (_fDMStartCheckTime < 0) return counting_ ? ShowCount(false) : EndCount();
    ShowCount(true);
    // Rounds up, so that 9.98 shows as 10 and 0.4 as 1. The countdown ends after the 1 and shows
    // no 0.
    const int seconds = static_cast<int>(_fDMStartCheckTime) + 1;
    const bool two = seconds >= 10;
    digits_[0]->object->SetActive(two);
    digits_[0]->SetSprite("NUM_DEATH_" + std::to_string(seconds / 10 % 10));
    digits_[1]->SetSprite("NUM_DEATH_" + std::to_string(seconds % 10));
    digits_[0]->object->SetLocalPosition(Vec2{-kDigit / 2, kDigits});
    // A single digit moves to the middle, while two stand 32 to either side of it.
    digits_[1]->object->SetLocalPosition(Vec2{two ? kDigit / 2 : 0, kDigits});
    // The ones digit changes once a second, so comparing its sprite with that of the last frame
    // gives one tick for each second.
    const std::string before = std::exchange(_strSPName, digits_[1]->SpriteName());
    if (before != _strSPName) Play("DM_COUNT");
}

void DeathMatch::EndCount() {
    _fDMStartCheckTime = -1;
    counting_.Stop();
    // DMRound comes here even if no countdown ran. The title is in its place then, and PutTitle
    // would make it vanish for a moment.
    if (beckoning_) PutTitle(true);
    beckoning_.Stop();
    // Starts from the present alpha: 0 right after PutTitle, or whatever the title had if it
    // wasn't moved. A title that is visible already doesn't flicker this way.
    Start(RuvoCoroutines::AlphaChange(m_sprDMTitle, m_sprDMTitle->Alpha(), KeepsName(), true, 0.4f));
    SetNotice("");
    ShowCount(false);
}

void DeathMatch::DMDealerSelect(const R_DMSUNSELECTION<38>& dealer) {
    SetStep(dealer.nSTEP);
    SetDealer(dealer.stUSER.nSERIAL);
}

void DeathMatch::DMRound(const R_DMROUND<38>& round) {
    SetStep(round.nSTEP);
    SetRound(round.nROUNDNUM);
    // The round may begin before the local countdown has run out, so whatever is left of it goes
    // now.
    EndCount();
    RoundBegins();
    Play(round_ == kLastRound ? "DM_LASTMOVE" : "DM_ROUNDMOVE");
    roundShow_.Stop();
    roundShow_ = Start(ShowRound(round_));
}

// Shows the round's name in a banner for a moment, and then below the ante.
Routine DeathMatch::ShowRound(int round) {
    constexpr float kAppear = 0.3f, kRead = 1.7f;
    const std::string name = RoundName(round);
    m_lbDMRound->SetSprite(name);
    // The small name is hidden while the banner shows the new one, and its sprite changes before
    // it fades in again. All starting values are set here because an earlier run may have been
    // stopped at any point.
    m_sprRoundNum->SetAlpha(0);
    m_objRoundAni->SetAlpha(0);
    m_objRoundAni->object->SetActive(true);
    co_await RuvoCoroutines::AlphaChange(m_objRoundAni, true, kAppear);
    co_await Seconds(kRead);
    m_objRoundAni->object->SetActive(false);
    m_sprRoundNum->SetSprite(name);
    co_await RuvoCoroutines::AlphaChange(m_sprRoundNum, true, 0.2f);
}

void DeathMatch::DMReBuyIn(const R_DMREBUYIN<38>& offer) { rebuy_->SetInfo(offer); }

void DeathMatch::DMReBuyInTurn(const R_DMREBUYINTURN<38>& turn) {
    SetStep(turn.nSTEP);
    for (const stUSER_BASE& user : turn.lUSERS)
        if (TableSeat* seat = Seats::BySerial(user.nSERIAL)) RunClock(*seat, Sec(turn.nTURNTIME));
    // The player who has the offer on screen needs no notice. The others learn what the table is
    // waiting for.
    if (!rebuy_->IsOpen()) SetNotice(TextOf(LTEXTHOLDEMIDX::DEATHMATCH_NONEREBUYIN));
}

void DeathMatch::DMReBuyInDone(const R_DMREBUYINDONE<38>& done) {
    if (RoomFamily() == 36 && done.nALL) return;  // this message names no player
    TableSeat* seat = Seats::BySerial(done.stUSER.nSERIAL);
    if (!seat) return;
    // The clock stops whatever the answer was, so this comes before the checks that can end the
    // method.
    RunClock(*seat, 0);
    // In this family, a sum below the buy-in from DMRoomInfo means that the player didn't buy in,
    // and the seat's money stays as it is.
    if (RoomFamily() == 38 && done.stBUYINMONEY < m_lBuyIn) return;
    constexpr int kCoins = 20;
    const auto from = BuyInFrom();
    const Vec3 to = seat->lbMoney->object->Position();
    // Coins fly if the stack grows, and the derived class can suppress them by returning no
    // starting point.
    if (from && done.stBUYINMONEY > seat->l_Money)
        CoinFlight::Instance->CoinEff(*from, to, kCoins, 1, 0, (*from + to) * 0.5f);
    seat->MoneyEff(seat->l_Money, done.stBUYINMONEY, 1);
}

int DeathMatch::CoinCount(int64_t times) { return CoinFlight::CountFor(times, {20, 15, 10, 5, 2, 0}); }

// At hold'em a stack of chips is many antes, so a hundred antes count as one.
int DeathMatch::CoinsFor(int64_t money) const {
    // The ante is 0 until the first DMRoomInfo, which would otherwise divide by zero. With an ante
    // of 100, a sum of 50,000 is 500 antes, which count as 5 at hold'em.
    const int64_t antes = _nAntMoney > 0 ? money / _nAntMoney : 0;
    return CoinCount(RoomFamily() == 38 ? antes / 100 : antes);
}

auto DeathMatch::GiveUpOf(int serial, int64_t money) -> GivenUp& {
    // The first call for a seat creates the entry and its pad, and later ones reuse them. The
    // reference that is returned stays valid when other seats are added, because a map doesn't
    // move its elements.
    GivenUp& left = givenUp_[serial];
    if (!left.pad) {
        left.pad = Layer({}, TableLayer::kEffects);
        const auto in = In(left.pad->object);
        // High enough to leave the eyes in the photo visible, and doubled so that less shines through.
        for (int i = 0; i < 2; ++i) Image({0, 50}, "PLATE_DARK", {150, 50});
        Text({0, 62}, 136, LTEXTHOLDEMIDX::DM_GIVEUP, {16, Style::kIvory});
        left.label = Text({0, 41}, 136, {}, {20, {}, "bold"});
    }
    left.money = money;
    // Lets DMResultInfo collect a pad that was collected once before. For the same reason the pad
    // is switched on and its alpha restored below, since CollectGiveUp leaves it faded and
    // inactive.
    left.leaves = false;
    left.rolling.Stop();
    if (const TableSeat* seat = SeatOf(serial)) left.pad->object->SetPosition(seat->EmoticonPos());
    left.pad->object->SetActive(true);
    left.pad->SetAlpha(1);
    left.label->SetText(cGlobalFunctions::GetMoneyString(money));
    return left;
}

// Shows the money of players who have given up, on a pad at a seat.
void DeathMatch::DMGiveUp(const R_DMGIVEUPBUYIN<38>& giveUp) {
    SetStep(giveUp.nSTEP);
    // The pad shows the total of all that was given up, not the share of one player. If it goes
    // from 3,000 to 5,000 with a move time of 2000, the pad stays at 3,000 for two seconds while
    // the coins fly, and then rolls to 5,000.
    const int64_t before = std::exchange(m_lGiveUpTotalMoney, giveUp.stTOTALMONEY);
    for (const auto& one : giveUp.lBUYINS) {
        TableSeat *from = SeatOf(one.nFROMSERIAL), *to = SeatOf(one.nTOSERIAL);
        if (!to) continue;
        if (from && from != to && giveUp.nMOVETIME > 0)
            CoinFlight::Instance->CoinEff(from->EmoticonPos(), to->EmoticonPos(), 5, Sec(giveUp.nMOVETIME), 0,
                                          (from->EmoticonPos() + to->EmoticonPos()) * 0.5f);
        PutOut(*to);
        // This writes the new total at once. If there is a move time, RollGiveUp puts the old one
        // back until the coins have arrived.
        GivenUp& left = GiveUpOf(one.nTOSERIAL, m_lGiveUpTotalMoney);
        if (giveUp.nMOVETIME > 0)
            left.rolling = Start(RollGiveUp(left.label, before, left.money, Sec(giveUp.nMOVETIME)));
    }
    Play("DM_MOVE_MONEY");
}

Routine DeathMatch::RollGiveUp(Ref<Label> label, int64_t from, int64_t to, float wait) {
    label->SetText(cGlobalFunctions::GetMoneyString(from));
    co_await Seconds(wait);
    co_await RollMoney(label, from, to, 1);
}

// Books the money at once, because the next hand may begin before the amount is shown.
Routine DeathMatch::PayLater(Ref<TableSeat> seat, int64_t money, float wait, float time) {
    const int64_t before = std::exchange(seat->l_Money, money);
    co_await Seconds(wait);
    Play("DM_ANTI_ROLLING");
    // During the wait the seat may have gone, or a new hand may have changed its money. Rolling to
    // the sum booked here would then show an outdated amount.
    if (seat && seat->l_Money == money) seat->MoneyEff(before, money, time);
}

Routine DeathMatch::Shine(Ref<TableSeat> winner) {
    constexpr float kFaint = 0.2f, kBlink = 0.25f;
    co_await RuvoCoroutines::AlphaMinOnOffLoop(winner->lbMoney, kFaint, kBlink, kBlink, false, false, 3);
    // The blinking may end at a faint alpha, and the money has to be fully visible afterwards.
    winner->lbMoney->SetAlpha(1);
}

// Flies the losers' money to the winners. A loser who also wins counts as a winner.
void DeathMatch::DMResultInfo(const R_DMRESULTINFO<38>& result) {
    SetNotice("");
    const float time = Sec(result.nMOVETIME);
    std::set<int> losers;
    // All coins are sent before any payment is booked, because PayLater changes the money that
    // FlyWinnings reads. The set holds a player who pays two winners just once.
    for (const auto& one : result.lRESULT)
        for (const auto& paid : one.lGETS)
            if (paid.stMONEY >= 0 && FlyWinnings(paid.nSERIAL, one.stUSER.nSERIAL, time)) losers.insert(paid.nSERIAL);
    for (const auto& one : result.lRESULT) {
        TableSeat* winner = SeatOf(one.stUSER.nSERIAL);
        if (!winner) continue;
        losers.erase(one.stUSER.nSERIAL);
        // Waiting a quarter of the time and rolling for half of it matches the times that
        // FlyWinnings gives to the coins. At 4000 milliseconds that is one second of waiting and
        // two of rolling.
        Start(PayLater(winner, one.stMONEY, time / 4, time / 2));
        Start(Shine(winner));
    }
    for (const int serial : losers) {
        // Can't be null: a serial gets into the set after FlyWinnings has found its seat.
        TableSeat& loser = *SeatOf(serial);
        // Has to read the money before PayLater books 0. After the last round nobody needs a pad,
        // since there is no further round to buy into.
        if (loser.l_Money > 0 && round_ != kLastRound) {
            GiveUpOf(serial, loser.l_Money);
            PutOut(loser);
        }
        Start(PayLater(&loser, 0, time / 4, time / 2));
    }
    // This includes the pads just made for the losers. Setting `leaves` keeps a second result from
    // collecting the same pad twice, and inactive pads aren't marked.
    for (auto& [chair, left] : givenUp_)
        if (left.pad && left.pad->object->ActiveSelf() && !std::exchange(left.leaves, true)) {
            left.rolling.Stop();
            left.rolling = Start(CollectGiveUp(left, time));
        }
    Play("DM_MOVE_MONEY");
}

// Flies coins from one seat to another. Returns false if there are no two such seats. Call this before the payment is
// booked, because the number of coins depends on the payer's money.
bool DeathMatch::FlyWinnings(int from, int to, float time) {
    const TableSeat *payer = SeatOf(from), *winner = SeatOf(to);
    if (!payer || !winner || payer == winner) return false;
    const Vec3 start = payer->lbMoney->object->Position(), end = winner->lbMoney->object->Position();
    // A payer without money sends no coins but still counts as a loser, hence the result doesn't
    // depend on this.
    if (payer->l_Money > 0)
        CoinFlight::Instance->CoinEff(start, end, CoinsFor(payer->l_Money), time / 2, time / 4, (start + end) * 0.5f);
    return true;
}

Routine DeathMatch::CollectGiveUp(GivenUp left, float time) {
    // The parts add up to 95 percent of the time, so the pad is gone just before the move ends.
    // With 2 seconds they are 0.5, 1 and 0.4.
    co_await Seconds(time / 4);
    co_await RollMoney(left.label, left.money, 0, time / 2);
    co_await RuvoCoroutines::AlphaChange(left.pad, false, time / 5);
    left.pad->object->SetActive(false);
}

void DeathMatch::DMWinner(const R_DMWINNER<38>& winner) {
    // The step counts even if the message names no winner.
    SetStep(winner.nSTEP);
    if (winner.lWINNERS.empty()) return;
    cGlobalInfos::SetDeathMatchGame(false);  // leaving costs nothing any more
    winning_.Stop();
    winning_ = Start(Win(winner));
}

Routine DeathMatch::Win(R_DMWINNER<38> winner) {
    constexpr float kRoll = 1.5f;
    // Refers to the routine's own copy of the message. The parameter is taken by value because the
    // routine runs on long after the handler has returned.
    const auto& first = winner.lWINNERS.front();
    Play("DM_WIN");
    DeathMatchGameEnd();
    prize_->Hide();
    // Set before the panel is switched on, so that it doesn't flash up ahead of its fade.
    m_aniDMWinner->SetAlpha(0);
    m_aniDMWinner->object->SetActive(true);
    champion_->Open({first.stUSER.szID, first.szPHOTO, first.nSEX});
    Start(RuvoCoroutines::AlphaChange(m_aniDMWinner, true, 0.3f));
    // Both times count from the start of the show. With 3000 and 8000, the prize begins to roll
    // after 3 seconds and the show closes 5 seconds later.
    const int delay = winner.nDELAYTIME / 1000, shown = winner.nANITIME / 1000;
    co_await Seconds(delay);
    Play("GS_GOLDMOVE");
    prize_->Start(prize_->Roll(first.stTOTALWINMONEY, kRoll));
    co_await Seconds(shown - delay);
    m_aniDMWinner->object->SetActive(false);
}
