#pragma once
#include "games/climbing/cards/card_face.h"

// What the cards ask of a game's rules: which play lies on the table, and what the player has raised for the next one.
// The server has the last word.
class PlayRules {
public:
    virtual ~PlayRules() = default;

    RankOrder rank;
    // The play on the table: its pattern and the number, rank and suit of its key card; all 0 while there is none.
    int _nPattern = 0, _nNo = 0, _nNoT = 0, _nType = 0;
    CardList lSelect;         // what the player has raised, in that order
    CardList m_vtResultCard;  // what the last pick found

    virtual bool is_Regist(const CardList& cards) const = 0;
    // Takes over a play that the server registered.
    virtual void Record(const CardList& cards, int nPattern) = 0;
    virtual void clear() = 0;
};
