#include "games/mini/mini_window.h"

#include "app/popup/common/top_depth_eff.h"
#include "core/text/global_functions.h"
#include "engine/device/window.h"
#include "engine/scene/world.h"
#include "net/session/session_events.h"
#include "ui/money_roll.h"

// The balance has changed in one game: the other one takes it over.
struct MiniMoney {
    const MiniWindow* from = nullptr;
    int64_t money = 0;
};

namespace {

constexpr int kHidden = -100, kFront = 51;  // below all popups
constexpr float kScreen = 1280, kWidth = 640, kSideX = 482;
constexpr Vec2 kIcon{54, 57};
constexpr float kMusic = 0.5f;
constexpr Style::Type kRound = Style::Left({24, Color::Hex(0xC4E1FF), "bold"});

}  // namespace

void MiniWindow::BuildWindow(const std::string& title) {
    mainPanel = object->Add<Panel>();
    mainPanel->SetDepth(kHidden);
    pad = Group({0, -238}, "pad")->Add<BetPad>();
    pad->balance = [this] { return Available(); };

    Sprite* plate = Image({0, (kTop + kBottom) / 2}, "MINI_PLATE", {kWidth, kTop - kBottom}, "Mini");
    auto* area = plate->object->Add<Collider>();
    area->SetDepth(plate->Depth());
    area->SetSize(plate->Width(), plate->Height());
    GameNumber = Text({-298, kHeadY}, 150, {}, kRound);
    Sprite* words = Image({0, kHeadY}, "", {}, "Mini");
    InEveryLanguage([=] {
        words->SetSprite(title + GetMinigameLanguage());
        words->MakePixelPerfect();
    });
    MuteBtn = IconAt({222, kHeadY}, "sound_on_bt", CALL(MuteBtnClick), kIcon, "Mini");
    IconAt({286, kHeadY}, "BTN_CLOSE", CALL(CloseWindow), kIcon);

    Image({0, kFootY}, "PLATE_DARK", {280, 56});
    Image({-110, kFootY}, "COIN", {36, 36});
    HaveMoneyLabel = Text({14, kFootY}, 210, "0", Style::kMoney);
    BuildSides();
    topPanel = Layer({}, 0, 1);
    flying = Layer({}, 0, 2)->object->Add<FlyingBets>();
    flying->placeOf = [this](BetPosition side) { return PlaceOf(side); };
    flying->onLand = {this, &MiniWindow::CountBet};
    music = object->Add<AudioSource>();
    music->loop = true;
}

void MiniWindow::BuildSides() {
    betList = Group({-kSideX, 178}, "bets")->Add<BetListPanel>(kind_);
    chat = Group({-kSideX, -178}, "chat")->Add<MiniChat>(kind_);
    ranking = Group({kSideX, 51}, "ranking")->Add<RankingPanel>(kind_);
    history = Group({kSideX, 51}, "history")->Add<HistoryPanel>(kind_);
    sides_ = {{{betList, IconAt({-284, kFootY}, "beting_icon", CALL(OnBetList), kIcon, "Mini"), "beting_icon",
                kind_.betList, kind_.askBetList},
               {chat, IconAt({-218, kFootY}, "chat_icon", CALL(OnChat), kIcon, "Mini"), "chat_icon", kind_.chat, [] {}},
               {ranking, IconAt({218, kFootY}, "ranking_icon", CALL(OnRanking), kIcon, "Mini"), "ranking_icon",
                kind_.ranking, kind_.askRanking},
               {history, IconAt({284, kFootY}, "history_icon", CALL(OnHistory), kIcon, "Mini"), "history_icon",
                kind_.history, kind_.askHistory}}};
    NewHistoryBtnMark = Image({306, kFootY + 22}, "BADGE", {22, 24});
    NewHistoryBtnMark->object->SetActive(false);
}

void MiniWindow::OnCreate() { On<MiniMoney>(&MiniWindow::HearMoney); }

void MiniWindow::OpenWindow() {
    Announce(LoadingShown{false});
    if (front_ && front_ != this) {
        behind_ = front_;
        behind_->mainPanel->SetDepth(kHidden);
        behind_->music->Stop();
    }
    // All of it fits on a screen that is less wide.
    const float fit = std::min(UIRoot::Current()->VisibleSize().x / kScreen, 1.f);
    object->SetLocalScale({fit, fit, 1});
    bOpen = true;
    ComeForward();
    SetPanelInfo();
    SessionRequests::req_BetResultHistory(kind_.code);
    if (!sides_[kHistory].open) kind_.askHistory();
    const bool unseen = Config::getInt(kind_.lastBetSeen) == 0 && !Config::getString(kind_.lastBetGame).empty() &&
                        Config::getString(kind_.lastBetGame) != std::to_string(gameNum);
    history->EnableNewMark(unseen);
    NewHistoryBtnMark->object->SetActive(unseen);
}

void MiniWindow::ComeForward() {
    front_ = this;
    mainPanel->SetDepth(kFront);
    SetMuteBtn();
}

void MiniWindow::CloseWindow() {
    if (!bOpen) return;
    SessionRequests::req_CloseMiniGame(kind_.code);
    Close();
}

void MiniWindow::CloseEndServer() {
    Close();
    bTime = false;
    button->ClearButton(true);
}

void MiniWindow::Close() {
    bOpen = false;
    mainPanel->SetDepth(kHidden);
    for (int side = 0; side < kSides; ++side) ShowSide(static_cast<Side>(side), false);
    chat->Clear();
    flying->Clear();
    pad->ClearBet();
    music->Stop();
    OnClosed();
    if (front_ != this) return;
    front_ = nullptr;
    Button::soundVolume = Config::getInt(CONFIGIDX::SOUND_EFF) == 0 ? 0 : 1;
    if (behind_ && behind_->bOpen) behind_->ComeForward();
}

void MiniWindow::ClearGame() {
    betList->ClearList();
    flying->Clear();
    pad->ClearBet();
    waitingMoney_ = 0;
    button->ClearButton(false);
}

// A side panel stands open again when the window is opened the next time.
void MiniWindow::Toggle(Side side) {
    const bool open = !sides_[side].open;
    if (open) sides_[side].ask();
    ShowSide(side, open);
    Config::setInt(sides_[side].setting, open);
    if (side == kHistory) NewHistoryBtnMark->object->SetActive(false);
    // These two share a place.
    const Side other = side == kRanking ? kHistory : side == kHistory ? kRanking : kSides;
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
    if (front_ != this || Config::getInt(kind_.sound) == 0) return;
    auto* clip = AudioClip::Find(Music());
    if (music->clip == clip && music->IsPlaying()) return;
    music->Stop();
    music->clip = clip;
    music->SetVolume(kMusic);
    music->Play();
}

void MiniWindow::FadeMusic(float volume, float seconds) {
    volume_.Kill();
    volume_ = Tween::Number(music.get(), music->Volume(), volume * kMusic, seconds,
                            [source = music](double now) { source->SetVolume(static_cast<float>(now)); });
}

void MiniWindow::OnFrame() {
    if (bMaintanace || !bTime || !Counts()) return;
    mainTime += Clock::Step();
    if (mainTime <= 1) return;
    // The end itself comes from the server.
    if (mainCnt > 1 && Runs()) SetCount(mainCnt - 1);
    mainTime = 0;
}

bool MiniWindow::Runs() {
    if (!bMaintanace && !bOffered) button->ClearButton(true);
    return !bMaintanace && bOffered;
}

void MiniWindow::SetCount(int seconds) {
    mainCnt = seconds;
    mainTime = 0;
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
    SetBalance(money);
    waitingMoney_ = 0;
}

// Coins go from the pad to where the bet lies.
void MiniWindow::BetSent(int64_t money, Vec2 to) {
    waitingMoney_ += money;
    const auto in = In(topPanel->object);
    for (int i = 0; i < 3; ++i) {
        Object* coin = Image({0, kBottom - 30}, "COIN", {36, 36})->object;
        Tween::Move(coin, to, 0.4f).Delay(0.08f * static_cast<float>(i)).End([coin] { coin->Destroy(); });
    }
}

void MiniWindow::BetTaken(int64_t money) {
    const int64_t taken = std::max<int64_t>(money, 0);
    waitingMoney_ -= std::min(waitingMoney_, taken);
    HaveMoney = WithBet(HaveMoney, -taken);
    ResultHaveMoney();
}

void MiniWindow::ResultHaveMoney() {
    rollingMoney_.Stop();
    rollingMoney_ = Start(RollMoney(HaveMoneyLabel, std::exchange(nowHaveMoney, HaveMoney), HaveMoney, 0.3f));
    Announce(MiniMoney{this, HaveMoney});
    if (auto* screen = World::First<MoneyScreen>())
        PANEL_TopDepthEff::instance->MoneyEff(screen->l_money, HaveMoney, 0.3f, screen->m_lbMoney);
}

void MiniWindow::HearMoney(const MiniMoney& news) {
    if (news.from != this) SetBalance(news.money);
}

void MiniWindow::SetBalance(int64_t money) {
    rollingMoney_.Stop();
    HaveMoney = nowHaveMoney = money;
    HaveMoneyLabel->SetText(cGlobalFunctions::GetMoneyString(money, HaveMoneyLabel.get()));
}

void MiniWindow::AddChatMessage(const R_00_MINI_CHAT& line) {
    if (bOpen) chat->AddChatMessage(static_cast<CHATTYPE>(line.nCHATTYPE), line.szNICK, line.szMESSAGE);
}

void MiniWindow::BetResultHistory(const List<st00_BET_RESULT_HIS>& lHIS) {
    history->AddResultHistoryList(lHIS, paidRound_ == gameNum ? -1 : gameNum);
}

void MiniWindow::AddOwnResult(const std::string& time, BetPosition winner, int64_t money) {
    paidRound_ = gameNum;
    history->AddResultHistory({gameNum, time, winner, money});
    if (bOpen) Config::setInt(kind_.lastBetSeen, 1);
    if (sides_[kRanking].open) kind_.askRanking();
}

void MiniWindow::AskOwnResult() {
    paidRound_ = gameNum;
    SessionRequests::req_BetResultHistory(kind_.code);
}

void MiniWindow::ShowResults(std::vector<MiniResult> results, const std::vector<int>& counts) {
    std::erase_if(results, [this](const MiniResult& result) { return ShowsRound(result.round); });
    history->SetInfo(std::move(results), counts);
    strip->Fill(history->Historys());
}

void MiniWindow::AddResult(const MiniResult& result) {
    if (history->HaveHistoryOfNum(result.round)) return;
    history->AddResult(result);
    strip->Add(result);
}
