#pragma once
#include "games/climbing/cards/card_hand.h"
#include "games/climbing/messages.h"
#include "games/climbing/seats/player.h"

// Cards are about to be dealt.
struct NewHand {};

// Runs the hand itself: who leads and whose turn it is, plays, passes, the draw for the lead and the deal. Most
// messages go through the packet queue, so that their shows follow one another.
class PlayFlow : public View {
public:
    explicit PlayFlow(PacketHandlers& handlers);

    void _rec_CurrentSun(const R_CURRENTSUN<40>& sun);
    void _rec_ChoiceSun(const zivized::R_CHOICE_SUN<40>& choice);
    void _rec_ChoiceCard(const zivized::R_CHOICE_CARD<40>& choice);
    void _rec_ChoiceError(const zivized::R_CHOICE_ERROR<40>& error);
    void _rec_DivideCard(const zivized::R_DIVIDE<40>& divide);
    void _rec_currentTurn(const zivized::R_CURRENTTURN<40>& turn);
    void _rec_CardReg(const zivized::R_CARDREG<40>& reg);
    void _rec_CardRegError(const zivized::R_CARDREGERROR<40>&);
    void _rec_GamePass(const zivized::R_GAMEPASS<40>& pass);
    void _rec_SP_Reg(const zivized::R_SP_REG<40>& reg);
    void _rec_ViewCardCnt(const zivized::R_VIEW_CARDCNT<40>& view);

protected:
    virtual void OnHandBegins() {}
    // Called after the deal. The packet queue waits for what this returns.
    virtual Running OnDealt(float /*collectTime*/) { return {}; }
    virtual void OnTurn(CardPlayer& /*player*/) {}
    // Called when any player's turn begins, and when the server refuses the player's play.
    virtual void OnMayPlay() {}
    virtual void OnPlay(const zivized::R_CARDREG<40>& /*reg*/) {}
    // Shows something beside the play while it lands; `cards` is the number of cards played.
    virtual Running ShowBeside(const zivized::R_CARDREG<40>& /*reg*/, size_t /*cards*/) { return {}; }
    virtual void OnPass(CardPlayer* /*player*/, const zivized::R_GAMEPASS<40>& /*pass*/) {}
    virtual void OnSpecialHand(CardPlayer& /*player*/, int /*pattern*/) {}
    // Returns how many seconds a special hand has to wait. `due` is the wait that the server's times ask for, and
    // `passed` the time since the show of the special hands began, both in seconds.
    virtual float PauseBefore(float due, float /*passed*/) const { return due; }

private:
    Routine DivideCard(zivized::R_DIVIDE<40> divide);
    Routine ReqRoutine(zivized::R_CARDREG<40> reg);
    Routine SPRegRotine(zivized::R_SP_REG<40> reg);
    void LayOutChoice(const zivized::R_CHOICE_SUN<40>& choice);
    void ShowChoice(const zivized::R_CHOICE_CARD<40>& choice);
    void ShowTurn(const zivized::R_CURRENTTURN<40>& turn);
    void ShowPass(const zivized::R_GAMEPASS<40>& pass);
    void EndTurns();
    Running ShowPlay(CardPlayer& player, const CardRefs& play, const zivized::R_CARDREG<40>& reg);

    float ownTurnEnds_ = 0;  // when the player's turn ends, on the table's clock; 0 means no turn
};
