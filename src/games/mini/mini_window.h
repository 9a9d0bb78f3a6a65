#pragma once
#include "engine/device/audio.h"
#include "games/mini/bet_pad.h"
#include "games/mini/entry_button.h"
#include "games/mini/flying_bets.h"
#include "games/mini/result_strip.h"
#include "games/mini/sides/chat.h"
#include "games/mini/sides/history.h"
#include "games/mini/sides/ranking.h"

// The window of a mini game, over the main screen and the lobby. The rounds go on while it is closed.
class MiniWindow : public View {
public:
    explicit MiniWindow(const MiniKind& kind) : kind_(kind) {}

    bool bOpen = false;
    bool bMaintanace = false;  // the game is under maintenance, and no round is shown
    bool bOffered = false;     // the server offers mini games at the moment
    TAIXIUSTEP Step = TAIXIUSTEP::IS_STOP;
    int64_t gameNum = 0;
    Ref<EntryButton> button;  // the button on the screen below that opens this window

    // Returns the open window that is in front, or nullptr if none is open.
    static MiniWindow* Front() { return front_.get(); }

    void OpenWindow();
    // Closes the window and informs the server.
    void CloseWindow();
    // Unlike CloseWindow, this doesn't inform the server when it closes the window.
    void EnableWindow(bool bIsEnable) { bIsEnable ? OpenWindow() : Close(); }
    // Called when the connection has ended.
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
    // The window's plate reaches from kTop down to kBottom.
    static constexpr float kTop = 352, kBottom = -134, kHeadY = 319, kFootY = -92;
    void BuildWindow(const std::string& title);

    // For the games to override.
    virtual Vec2 PlaceOf(BetPosition side) const = 0;
    virtual void CountBet(const MiniBet& bet) = 0;  // also called for the player's own bets
    virtual void ShowCount(int seconds) = 0;
    virtual bool Counts() const { return true; }
    virtual void ClearGame();
    virtual void OnClosed() {}
    virtual const char* Music() const = 0;  // the music that fits the moment

    bool Heard() const { return front_ == this && Config::getInt(kind_.sound) != 0; }
    void Sound(const char* clip) const;
    void PlayMusic();
    void FadeMusic(float volume, float seconds);

    // Whether there are rounds to show. If not, this may also clear the button.
    bool Runs();
    void SetCount(int seconds);
    void SetGameNum(int64_t round);
    // `money` is the player's balance.
    void SetPlayer(const std::string& nick, int64_t round, int64_t money);

    // Returns the gold that the player has left for bets. Bets that the server has not answered yet count as spent, in
    // both games.
    int64_t Available() const;
    virtual int64_t Unanswered() const = 0;
    void ThrowCoins(Vec2 to);
    void BetTaken(const MiniBet& bet);
    static void TellRefused();
    // Adds the bets of other players.
    template <class Bet>
    void HearOthers(const List<Bet>& bets) {
        for (const Bet& one : bets)
            if (const MiniBet bet = From(one); kind_.Has(bet.side) && bet.nick != Nick) OtherBet(bet);
        betList->GridReposition();
    }
    // Replaces the list of bets, and returns the new one.
    template <class Bet>
    const std::vector<MiniBet>& SetBetList(const List<Bet>& bets) {
        betList->ClearList();
        for (const Bet& one : bets)
            if (const MiniBet bet = From(one); kind_.Has(bet.side)) betList->AddItem(bet);
        betList->GridReposition();
        return betList->Bets();
    }

    // Takes over the player's balance after a round. Always call ResultHaveMoney afterwards, once a gain may be shown.
    void SetResult(int64_t balance);
    void ResultHaveMoney();
    // Adds the player's result to the history.
    void AddOwnResult(const std::string& time, BetPosition winner, int64_t money);
    void AskOwnResult();
    // Shows how the last rounds ended, except for a round whose end is still being shown.
    void ShowResults(std::vector<MiniResult> results, const std::vector<int>& counts);
    void AddResult(const MiniResult& result);
    virtual bool ShowsRound(int64_t round) const = 0;

    const MiniKind& kind_;
    std::string Nick;
    bool bTime = false;  // the countdown runs, or has just run out
    int mainCnt = 0;
    Ref<BetListPanel> betList;
    Ref<MiniChat> chat;
    Ref<RankingPanel> ranking;
    Ref<HistoryPanel> history;
    Ref<ResultStrip> strip;
    Ref<BetPad> pad;
    Ref<FlyingBets> flying;
    Ref<Payout> payout_;
    Ref<Panel> topPanel;  // drawn above most of the window, but below the flying bets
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
    int64_t nowHaveMoney = 0;  // the balance that the label shows or is counting to
    int64_t flyingMoney_ = 0;
    int64_t paidRound_ = 0;
    static inline Ref<MiniWindow> front_;
    Ref<MiniWindow> behind_;  // the last window that this one was opened over
};
