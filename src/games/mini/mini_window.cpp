/*
 * Builds the window of a mini game and runs what the games have in common: opening and closing,
 * the side panels, the sound, the countdown and the results. A closed window is not switched off
 * but sunk to a hidden depth, so the countdown in OnFrame goes on. The static front_ says which
 * window lies in front and may be heard, and each window remembers in behind_ the one it was
 * opened over. SetCount sets the countdown, and OnFrame then lowers it. Results go to the history
 * panel first and then to the strip.
 */
#include "games/mini/mini_window.h"

#include <cmath>

#include "app/popup/common/ticker.h"
#include "core/state/balance.h"
#include "engine/device/window.h"
#include "engine/scene/world.h"
#include "net/session/session_events.h"

namespace {

constexpr int kHidden = -100, kFront = 51;  // kFront is still below all popups
constexpr Vec2 kAll{1304, 736};             // size of the window with the drawer, the side panels and a small margin
constexpr float kWidth = BetPad::kSize.x, kSideX = 482;
constexpr Vec2 kIcon{54, 57};
constexpr float kMusic = 0.5f;
constexpr Style::Type kRound = Style::Left({24, Color::Hex(0xC4E1FF), "bold"});

}  // namespace

void MiniWindow::BuildWindow(const std::string& title) {
    mainPanel = object->Add<Panel>();
    mainPanel->SetDepth(kHidden);
    pad = Group({0, kBottom + 8 - BetPad::kSize.y / 2}, "pad")->Add<BetPad>();
    pad->balance = [this] { return Available(); };

    constexpr Vec2 kMiddle{0, (kTop + kBottom) / 2}, kPlate{kWidth, kTop - kBottom};
    Sprite* plate = Image(kMiddle, "MINI_PLATE", kPlate, "Mini");
    // Built after the plate, which has to keep depth 0, because the depths of the window's parts begin there, too.
    Image(kMiddle, "SHADOW", kPlate + Vec2{96, 96})->SetDepth(-1);
    auto* area = plate->object->Add<Collider>();
    area->SetDepth(plate->Depth());
    area->SetSize(plate->Width(), plate->Height());
    head_ = Group({-64, kHeadY}, "head");
    GameNumber = Text({-298, kHeadY}, 150, {}, kRound);
    Sprite* words = Image({0, kHeadY}, "", {}, "Mini");
    InEveryLanguage([=] {
        words->SetSprite(title + GetMinigameLanguage());
        words->MakePixelPerfect();
    });
    MuteBtn = IconAt({222, kHeadY}, "sound_on_bt", CALL(MuteBtnClick), kIcon, "Mini");
    CloseBtn = IconAt({286, kHeadY}, "BTN_CLOSE", CALL(CloseWindow), kIcon);
    // The blocker has a panel of its own, because it has to lie in front just when the window's
    // panel goes to kHidden.
    lateTap_ = Object::Make("lateTap", object->Parent());
    lateTap_->Add<Panel>()->SetDepth(kFront);
    lateTap_->Add<Collider>()->SetSize(static_cast<int>(kWidth), static_cast<int>(kAll.y));
    lateTap_->SetActive(false);

    Image({0, kFootY}, "PLATE_DARK", {280, 56});
    Image({-110, kFootY}, "COIN", {36, 36});
    HaveMoneyLabel = Text({14, kFootY}, 210, "0", Style::kMoney);
    BuildSides();
    topPanel = Layer({}, 0, 1);
    flying = Layer({}, 0, 2)->object->Add<FlyingBets>();
    flying->placeOf = [this](BetPosition side) { return PlaceOf(side); };
    flying->onCount = {this, &MiniWindow::CountBet};
    music = object->Add<AudioSource>();
    music->loop = true;
}

void MiniWindow::BuildSides() {
    betList = Group({-kSideX, 178}, "bets")->Add<BetListPanel>(kind_);
    chat = Group({-kSideX, -178}, "chat")->Add<MiniChat>(kind_);
    ranking = Group({kSideX, 51}, "ranking")->Add<RankingPanel>(kind_);
    history = Group({kSideX, 51}, "history")->Add<HistoryPanel>(kind_);
    // The entries have to stand in the order of the enum Side, because sides_ is indexed with it.
    // The chat has nothing to request when it opens, and gets an empty function so that Toggle can
    // call ask without a check.
    sides_ = {{{betList, SideIcon(-276, "beting_icon", "BETS", CALL(OnBetList)), "beting_icon", kind_.betList,
                kind_.askBetList},
               {chat, SideIcon(-208, "chat_icon", "CHAT", CALL(OnChat)), "chat_icon", kind_.chat, [] {}},
               {ranking, SideIcon(208, "ranking_icon", "RANKING", CALL(OnRanking)), "ranking_icon", kind_.ranking,
                kind_.askRanking},
               {history, SideIcon(276, "history_icon", "HISTORY", CALL(OnHistory)), "history_icon", kind_.history,
                kind_.askHistory}}};
    NewHistoryBtnMark = Image({298, kFootY + 22}, "BADGE", {22, 24});
    NewHistoryBtnMark->object->SetActive(false);
}

Button* MiniWindow::SideIcon(float x, const char* icon, const std::string& name, Call onClick) {
    Button* button = IconAt({x, kFootY + 9}, icon, std::move(onClick), {46, 48}, "Mini");
    Sprite* words = Image({x, kFootY - 24}, "", {}, "Mini");
    InEveryLanguage([=] { words->SetSprite(name + GetMinigameLanguage()); });
    words->SetSize(143, 20);
    return button;
}

void MiniWindow::OnCreate() {
    On<BalanceChanged>(&MiniWindow::ShowBalance);
    ShowBalance();
}

void MiniWindow::OpenWindow() {
    Announce(LoadingShown{false});
    if (front_ && front_ != this) {
        behind_ = front_;
        behind_->mainPanel->SetDepth(kHidden);
        behind_->music->Stop();
    }
    // Scales the window so that all of it fits on the screen.
    const Vec2 room = UIRoot::Current()->VisibleSize();
    // On a screen of 1280 x 720 the ratios are about 0.982 and 0.978, and the smaller one is used
    // so that neither direction is cut off.
    const float fit = std::min(room.x / kAll.x, room.y / kAll.y);
    object->SetLocalScale({fit, fit, 1});
    bOpen = true;
    // After a quick reopening the blocker from the last closing may still be up, and would take
    // the taps meant for this window.
    ReleaseLateTap();
    ComeForward();
    SetPanelInfo();
    SessionRequests::req_BetResultHistory(kind_.code);
    // If the history panel is open, Toggle has asked for the history already, so it is asked for
    // here only when the panel is closed.
    if (!sides_[kHistory].open) kind_.askHistory();
    // The mark stands for a bet whose result the player has not looked at: lastBetSeen is still 0,
    // and the stored round is no longer the current one. A bet in the current round sets no mark.
    const bool unseen = Config::getInt(kind_.lastBetSeen) == 0 && !Config::getString(kind_.lastBetGame).empty() &&
                        Config::getString(kind_.lastBetGame) != std::to_string(gameNum);
    history->EnableNewMark(unseen);
    NewHistoryBtnMark->object->SetActive(unseen);
}

void MiniWindow::ComeForward() {
    // front_ has to be set before SetMuteBtn, because that may start the music, and PlayMusic does
    // nothing unless Heard finds this window in front.
    front_ = this;
    PANEL_ScrollMessage::aside = head_;
    mainPanel->SetDepth(kFront);
    SetMuteBtn();
}

void MiniWindow::CloseWindow() {
    if (!bOpen) return;
    SessionRequests::req_CloseMiniGame(kind_.code);
    Close();
}

// Blocks taps at the window's place for half a second, because a late tap is meant for the closed window and not for
// what lies behind it.
void MiniWindow::HoldLateTaps() {
    // The blocker is not a child of the window, so it has to take over the scale that OpenWindow
    // chose.
    lateTap_->SetLocalScale(object->LocalScale());
    lateTap_->SetActive(true);
    // Without this, the timer of an earlier closing could lift the new block before its half
    // second is over.
    CancelLater(CALLED(ReleaseLateTap));
    Later(0.5f, CALL(ReleaseLateTap));
}

void MiniWindow::CloseEndServer() {
    Close();
    Rest();
}

void MiniWindow::Rest() {
    bTime = false;
    button->ClearButton(true);
}

void MiniWindow::Close() {
    if (std::exchange(bOpen, false)) HoldLateTaps();
    mainPanel->SetDepth(kHidden);
    // Unlike Toggle, ShowSide leaves the stored settings alone, so SetPanelInfo can open the same
    // panels next time.
    for (int side = 0; side < kSides; ++side) ShowSide(static_cast<Side>(side), false);
    chat->Clear();
    flying->Clear();
    pad->ClearBet();
    music->Stop();
    OnClosed();
    if (front_ != this) return;
    StepBack();
    if (behind_ && behind_->bOpen) behind_->ComeForward();
}

void MiniWindow::StepBack() {
    front_ = nullptr;
    PANEL_ScrollMessage::aside = nullptr;
    // The volume is static and thus shared by the buttons, and SetMuteBtn had set it from the
    // game's own sound setting. Here it goes back to the general one.
    Button::soundVolume = Config::getInt(CONFIGIDX::SOUND_EFF) == 0 ? 0 : 1;
}

// The player may leave the screen while the window is still open.
void MiniWindow::OnDestroy() {
    SetFlying(0);
    if (front_ == this) StepBack();
}

void MiniWindow::ClearGame() {
    betList->ClearList();
    flying->Clear();
    pad->ClearBet();
    button->ClearButton(false);
}

// Opens or closes a side panel, and stores that in the player's settings.
void MiniWindow::Toggle(Side side) {
    const bool open = !sides_[side].open;
    if (open) sides_[side].ask();
    ShowSide(side, open);
    Config::setInt(sides_[side].setting, open);
    if (side == kHistory) NewHistoryBtnMark->object->SetActive(false);
    // Ranking and history share a place, so only one of them can be open.
    const Side other = side == kRanking ? kHistory : side == kHistory ? kRanking : kSides;
    // With the ranking open, a tap on the history makes other kRanking, which is then closed and
    // stored as 0. kSides means that no other panel is concerned.
    if (!open || other == kSides) return;
    ShowSide(other, false);
    Config::setInt(sides_[other].setting, 0);
}

void MiniWindow::ShowSide(Side side, bool open) {
    SideButton& one = sides_[side];
    one.open = open;
    one.panel->EnableWindow(open);
    const std::string look = one.icon + std::string(open ? "_over" : "");
    one.button->SetSprites(look, look, look, look);
}

// Opens the panels that were open last time, by way of Toggle so that their data is requested. The
// check of open matters, because Toggle would close a panel that is already open.
void MiniWindow::SetPanelInfo() {
    for (int side = 0; side < kSides; ++side)
        if (Config::getInt(sides_[side].setting) == 1 && !sides_[side].open) Toggle(static_cast<Side>(side));
}

void MiniWindow::SetMuteBtn() {
    const bool on = Config::getInt(kind_.sound) != 0;
    const std::string look = on ? "sound_on_bt" : "sound_off_bt";
    MuteBtn->SetSprites(look, look, look, look);
    Button::soundVolume = on ? 1 : 0;
    on ? PlayMusic() : music->Stop();
}

void MiniWindow::MuteBtnClick() {
    Config::setInt(kind_.sound, Config::getInt(kind_.sound) == 0);
    SetMuteBtn();
}

void MiniWindow::Sound(const char* clip) const {
    if (front_ == this) AudioClip::PlayOnce(clip, Button::soundVolume);
}

void MiniWindow::PlayMusic() {
    if (!Heard()) return;
    auto* clip = AudioClip::Find(Music());
    if (music->clip == clip && music->IsPlaying()) return;
    // A fade that is still running would go on changing the volume of the new clip.
    volume_.Kill();
    music->Stop();
    music->clip = clip;
    music->SetVolume(kMusic);
    music->Play();
}

// The volume is relative to kMusic: 1 fades to 0.5, and 0.4 to 0.2. The fade starts from the
// present volume, so it can take over from one that is still running.
void MiniWindow::FadeMusic(float volume, float seconds) {
    volume_.Kill();
    volume_ = Tween::Number(music.get(), music->Volume(), volume * kMusic, seconds,
                            [source = music](double now) { source->SetVolume(static_cast<float>(now)); });
}

void MiniWindow::OnFrame() {
    if (bMaintanace || !bTime || !Counts()) return;
    mainTime += Clock::Passed();
    if (mainTime <= 1) return;
    // With mainCnt at 10 and mainTime at 2.3, as after a slow frame, the count becomes 8 and 0.3
    // seconds are carried over. The rest is computed first and stored last, because SetCount
    // overwrites mainTime.
    const float rest = std::fmod(mainTime, 1.f);
    // The countdown stays at 1 until the server ends it.
    if (mainCnt > 1 && Runs()) SetCount(std::max(mainCnt - static_cast<int>(mainTime), 1));
    mainTime = rest;
}

bool MiniWindow::Runs() {
    if (!bMaintanace && !bOffered) button->ClearButton(true);
    return !bMaintanace && bOffered;
}

void MiniWindow::SetCount(int seconds) {
    if (seconds != mainCnt && seconds >= 1 && seconds <= 5) Sound("TurnTick");
    mainCnt = seconds;
    mainTime = -Clock::Passed();  // makes up for the time that this frame is about to add
    bTime = true;
    ShowCount(seconds);
    button->SetTime(seconds);
}

void MiniWindow::SetGameNum(int64_t round) {
    gameNum = round;
    GameNumber->SetText("#" + std::to_string(round));
}

void MiniWindow::SetPlayer(const std::string& nick, int64_t round, int64_t money) {
    Nick = nick;
    for (SideButton& side : sides_) side.panel->Nick = nick;
    SetGameNum(round);
    Balance::Set(money);
}

void MiniWindow::AddChatMessage(const R_00_MINI_CHAT& line) {
    if (bOpen) chat->AddChatMessage(static_cast<CHATTYPE>(line.nCHATTYPE), line.szNICK, line.szMESSAGE);
}

void MiniWindow::BetResultHistory(const List<st00_BET_RESULT_HIS>& lHIS) {
    // Until the player's result of the current round is in, that round is passed on to be left out
    // of the list. Once paidRound_ equals gameNum, -1 is passed instead and the entry may stay.
    history->AddResultHistoryList(lHIS, paidRound_ == gameNum ? -1 : gameNum);
}

void MiniWindow::AddOwnResult(const std::string& time, BetPosition winner, int64_t money) {
    paidRound_ = gameNum;
    history->AddResultHistory({gameNum, time, winner, money});
    if (bOpen) Config::setInt(kind_.lastBetSeen, 1);
    if (sides_[kRanking].open) kind_.askRanking();
}

void MiniWindow::AskOwnResult() {
    // Set before the request, so that BetResultHistory does not leave this round out of the
    // answer.
    paidRound_ = gameNum;
    SessionRequests::req_BetResultHistory(kind_.code);
}

void MiniWindow::ShowResults(std::vector<MiniResult> results, const std::vector<int>& counts) {
    std::erase_if(results, [this](const MiniResult& result) { return ShowsRound(result.round); });
    history->SetInfo(std::move(results), counts);
    // The results have been moved away by now, so the strip is filled from the history, which may
    // also have kept a newer one.
    strip->Fill(history->Historys());
}

void MiniWindow::AddResult(const MiniResult& result) {
    if (history->HaveHistoryOfNum(result.round)) return;
    history->AddResult(result);
    strip->Add(result);
}
