/*
 * Declares the seat that adds this table's voice lines, marks, countdown and shared list of
 * players to the common card player.
 */
#pragma once
#include "games/climbing/seats/player.h"
#include "games/zivized/cards/card_manager.h"

// A seat at the Zivized table.
class Player_01 : public CardPlayer, public PlayersOf<Player_01> {
public:
    using CardPlayer::CardPlayer;

protected:
    void Build() override;
    void SayHello() override;
    void SayLate() override;
    std::string ReadyMark() const override;
    std::string PassMark() const override;
};
