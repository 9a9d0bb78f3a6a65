#pragma once
#include "engine/device/audio.h"
#include "games/mini/bet_pad.h"
#include "games/mini/entry_button.h"
#include "games/mini/flying_bets.h"
#include "games/mini/result_strip.h"
#include "games/mini/sides/chat.h"
#include "games/mini/sides/history.h"
#include "games/mini/sides/ranking.h"

// The window of one of the two games, over main screen and lobby. The round runs whether it is open or not.
class MiniWindow : public View {
public:
    explicit MiniWindow(const MiniKind& kind) : kind_(kind) {}

    bool bOpen = false;
    bool bMaintanace = false;  // no round is shown
    bool bOffered = false;     // the server has mini games at the moment
    TAIXIUSTEP Step = TAIXIUSTEP::IS_STOP;
    int64_t gameNum = 0;
    Ref<EntryButton> button;  // on the screen below

    // Both may be open; only one is seen and heard then. None: neither is open.
    static MiniWindow* Front() { return front_.get(); }

    void OpenWindow();
    // The player closes it.
    void CloseWindow();
    // The server does.
    void EnableWindow(bool bIsEnable) { bIsEnable ? OpenWindow() : Close(); }
    // The connection has ended.
    void CloseEndServer();
    void Rest();
    virtual void SetGameStep(int nStep, int nTime) = 0;
    void AddChatMessage(const R_00_MINI_CHAT& chat);
    void BetResultHistory(const List<st00_BET_RESULT_HIS>& lHIS);

    void OnBetList() { Toggle(kBetList); }
    void OnChat() { Toggle(kChat); }
    void OnRanking() { Toggle(kRanking); }
    void OnHistory() { Toggle(kHistory); }
    void MuteBtnClick();

    void OnCreate() override;
    void OnFrame() override;
    void OnDestroy() override;

protected:
    // Where the two share their looks: the plate reaches from kTop down to kBottom.
    static constexpr float kTop = 352, kBottom = -134, kHeadY = 319, kFootY = -92;
    void BuildWindow(const std::string& title);

    // What a game adds.
    virtual Vec2 PlaceOf(BetPosition side) const = 0;
    virtual void CountBet(const MiniBet& bet) = 0;  // another player's
    virtual void ShowCount(int seconds) = 0;
    virtual bool Counts() const { return true; }
    virtual void ClearGame();
    virtual void OnClosed() {}
    virtual const char* Music() const = 0;  // what fits the moment

    // Only from the window in front, unless the player has muted it.
    bool Heard() const { return front_ == this && Config::getInt(kind_.sound) != 0; }
    void Sound(const char* clip) const;
    void PlayMusic();
    void FadeMusic(float volume, float seconds);

    // Whether there are rounds to show. Without a game on offer the button sleeps.
    bool Runs();
    void SetCount(int seconds);
    void SetGameNum(int64_t round);
    // The server's word on who plays, in which round and with how much.
    void SetPlayer(const std::string& nick, int64_t round, int64_t money);

    // What the player may still bet: sums that the server has not answered yet are spent, in either game.
    int64_t Available() const;
    virtual int64_t Unanswered() const = 0;
    void ThrowCoins(Vec2 to);
    void BetTaken(const MiniBet& bet);
    static void TellRefused();
    // Bets of the others fly to their sides, and count at once where nobody looks.
    template <class Bet>
    void HearOthers(const List<Bet>& bets) {
        for (const Bet& one : bets)
            if (const MiniBet bet = From(one); kind_.Has(bet.side) && bet.nick != Nick) OtherBet(bet);
        betList->GridReposition();
    }
    // All bets of the round.
    template <class Bet>
    const std::vector<MiniBet>& SetBetList(const List<Bet>& bets) {
        betList->ClearList();
        for (const Bet& one : bets)
            if (const MiniBet bet = From(one); kind_.Has(bet.side)) betList->AddItem(bet);
        betList->GridReposition();
        return betList->Bets();
    }

    // The round has left the player with this balance. What he has won counts on the screens once it has flown there.
    void SetResult(int64_t balance);
    void ResultHaveMoney();
    // A payout was shown: the round belongs to the history.
    void AddOwnResult(const std::string& time, BetPosition winner, int64_t money);
    // The payout can't be shown any more: the server knows what it was.
    void AskOwnResult();
    // How the last rounds ended, but for the one whose end is still to be seen.
    void ShowResults(std::vector<MiniResult> results, const std::vector<int>& counts);
    void AddResult(const MiniResult& result);
    virtual bool ShowsRound(int64_t round) const = 0;

    const MiniKind& kind_;
    std::string Nick;
    bool bTime = false;  // the countdown runs
    int mainCnt = 0;
    Ref<BetListPanel> betList;
    Ref<MiniChat> chat;
    Ref<RankingPanel> ranking;
    Ref<HistoryPanel> history;
    Ref<ResultStrip> strip;
    Ref<BetPad> pad;
    Ref<FlyingBets> flying;
    Ref<Payout> payout_;
    Ref<Panel> topPanel;  // above all but the flying bets
    Ref<AudioSource> music;
    FIELD(Label, HaveMoneyLabel);

private:
    enum Side { kBetList, kChat, kRanking, kHistory, kSides };
    struct SideButton {
        Ref<SidePanel> panel;
        Ref<Button> button;
        const char* icon = "";
        int setting = 0;
        void (*ask)() = nullptr;
        bool open = false;
    };

    void BuildSides();
    Button* SideIcon(float x, const char* icon, const std::string& name, Call onClick);
    void Toggle(Side side);
    void ShowSide(Side side, bool open);
    void SetPanelInfo();
    void ComeForward();
    void SetMuteBtn();
    void Close();
    void StepBack();
    void HoldLateTaps();
    void ReleaseLateTap() { lateTap_->SetActive(false); }
    void OtherBet(const MiniBet& bet);
    void SetFlying(int64_t money);
    void ShowBalance();

    Ref<Panel> mainPanel;
    Ref<Object> head_;
    Ref<Button> MuteBtn, CloseBtn;
    Ref<Object> lateTap_;
    Ref<Sprite> NewHistoryBtnMark;
    FIELD(Label, GameNumber);
    std::array<SideButton, kSides> sides_;
    Running rollingMoney_;
    Tween volume_;
    float mainTime = 0;
    int64_t nowHaveMoney = 0;  // what the label shows, or is on its way to
    int64_t flyingMoney_ = 0;
    int64_t paidRound_ = 0;
    static inline Ref<MiniWindow> front_;
    Ref<MiniWindow> behind_;  // comes forward when this one closes
};
