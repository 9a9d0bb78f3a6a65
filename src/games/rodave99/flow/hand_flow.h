#pragma once
#include "games/rodave99/seats/player_ui.h"
#include "games/table/room/hear.h"
#include "protocol/room/betting.h"

// Plays the hands as the server describes them.
class HandFlow_39 : public View {
public:
    explicit HandFlow_39(PacketHandlers& handlers);

    // The functions up to OffAllTimer() are called when a step of the hand begins or ends.
    void GameStart();
    void Clear();
    void BlindBets();
    void CollectPlayerBetMoney();
    void EndBetting();
    void FinishDeal();
    void OpenHands();
    void PayRank(int rank);
    void PayOut();
    void ShowOwnScore(bool aloud);
    static void OffAllTimer();
    // Whether the player may pair the bones anew.
    bool CanMix() const;

    void _rec_BlindBet(const R_39_BLINDBET& antes);
    void _rec_Divide(const R_39_DIVIDE& deal);
    void _rec_CardADD(const R_39_CARDADD& add);
    void _rec_Betting(const R_BETTING<39>& bet);
    void _rec_BetBooking(const R_BET_BOOKING<39>& booking);
    void _rec_BonereMod(const R_39_BONEREMOD& order);
    void _rec_GameState(const R_39_GAMESTATE& state);
    void _rec_GameResult(const R_39_GAMERESULT& result);

protected:
    void Build() override;

private:
    struct Dealt {
        Ref<PlayerUI> seat;
        int order;
    };
    struct Bet {
        BTN_IDX_RODAVE99 button;
        int64_t money, gap, amount, pot;  // money left, won or lost since joining, this bet, and the whole pot
        bool isBlind;
    };
    void Betting(PlayerUI& seat, const Bet& bet);
    // Works out the side pot, which only other players can win, and shows the rest of the pot after `delay` seconds.
    // The side pot is shown, too, once the player has no money left.
    void ShowPot(float delay);
    bool HandOut(PlayerUI& seat, const stBONE& bone, std::vector<Dealt>& dealt) const;
    void StartDeal(std::vector<Dealt> dealt);
    Routine Deal(std::vector<Dealt> dealt);
    void TakeOrder();
    void OpenHand(PlayerUI& seat);
    void BringBack(const st39_STATE_PLAYER& state);
    void OnMixWanted();

    std::optional<R_39_GAMERESULT> result_;  // the result of this hand
    List<stBONE> order_;                     // the server's order for the player's bones, until it is applied
    int _setCount = 0;                       // the phase at which Mixed() begins next time
    int64_t sideBefore_ = 0;                 // the side pot of earlier rounds
    Running dealing_;
};
