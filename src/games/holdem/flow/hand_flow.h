#pragma once
#include "games/holdem/seats/player.h"
#include "games/table/room/hear.h"
#include "protocol/room/holdem.h"

// Plays each hand as the server describes it: blinds, cards, bets, community cards, and who wins what.
class HandFlow_03 : public View {
public:
    explicit HandFlow_03(PacketHandlers& handlers);

    // Moves the bets of the round into the pot.
    void FrontMoneyCollect(float steptime);
    // Clears the cards, bets and signs of the hand.
    void Clear();
    void PlaceDealerMark();
    void ShowDealerMark(bool on) { sprDealerMark->object->SetActive(on); }
    // Applies the server's button states, which also say what a call costs.
    void ApplyButtons(const List<stBUTTONSET>& buttons);

    void _rec_CurrentSun(const R_CURRENTSUN<38>& sun);
    void _rec_BlindBet(const R_38_BLINDBET& blinds);
    void _rec_SetPlayer(const R_38_STARTPLAYER& players);
    void _rec_DivideCard(const R_38_DIVIDE& deal);
    void _rec_CardAdd(const R_38_CARDADD& add);
    void _rec_CheckOK(const R_CHECKOK<38>& check);
    void _rec_CurrentTurn(const R_38_CURRENTTURN& turn);
    void _rec_BetBtn(const R_38_BETBUTTON& buttons);
    void _rec_BetBooking(const R_BET_BOOKING<38>& booking);
    void _rec_Betting(const R_BETTING<38>& bet);
    void _rec_GiveUp(const R_GIVEUP<38>& giveUp);
    void _rec_ComCardOpen(const R_38_COMCARDOPEN& open);
    void _rec_JokboNotice(const R_38_JOKBONOTICE& notice);
    void _rec_CardOpen(const R_38_CARDOPEN& open);
    void _rec_ResultAni(const R_38_RESULTANI& result);
    void _rec_ResultInfo(const R_38_RESULTINFO& result);
    void _rec_GameStat(const R_38_GAMESTATE& state);

    // Whether the next jackpot preview has to redraw the open cards, because an ace may have got its jackpot face.
    bool ReconnectCardSet = false;

protected:
    void Build() override;

private:
    struct Dealt {
        Ref<Player_03> seat;
        size_t order;
    };
    // Puts the cards into the hands and returns the order in which they fly there.
    std::vector<Dealt> HandOut(const List<st38_DIVIDEDATA>& shares) const;
    Routine Deal(std::vector<Dealt> dealt, float move, float gap);
    void Arrive(Ref<Player_03> seat, size_t order);
    void FinishDeal();
    void Lose(Ref<Player_03> seat);
    void EndOwnTurn();
    void PayPot(const R_38_RESULTINFO& result);
    void PayOut(const R_38_RESULTINFO& result);
    void BringBack(const st38_STATE_PLAYER& state);

    FIELD(Sprite, sprDealerMark);
    Running dealing_;
};
