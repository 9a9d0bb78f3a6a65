/*
 * Plays one seat at a climbing table through the client's own message handlers. `Listen` wraps
 * these handlers, so that what the server sends is noted in `cards`, `money` and `heard` before
 * the table reacts to it. `Act` answers an open choice, and on Ana's turn lets `Game` pick cards
 * and then plays them or passes.
 */
#pragma once
#include "core/text/tables/zivized.h"
#include "games/climbing/flow/table_main.h"
#include "games/climbing/seats/player.h"
#include "games/table/room/packet_queue.h"
#include "tests/core/core_fixture.h"
#include "tests/games/practice_player.h"

// Plays a climbing game for Ana at the practice server's table, and records what the server sent about the cards and
// the money. `Game` builds the table and chooses her cards.
template <class Game>
class ClimbingPlayer : public PracticePlayer {
public:
    ClimbingPlayer(PracticeServer& server, const std::string& game)
        : PracticePlayer(server, game, "Game41", [] {
              LTEXTTIENLEN::Reset(0);
              Game::BuildScene();
          }) {}

    std::set<int> heard;  // ids of the messages received, without the part that names the server

    // The cards as the server sent them: Ana's own, the number at each seat, and those played last.
    struct Cards {
        std::set<int> own;
        std::map<int, size_t> held;
        CardList top;
    };
    Cards cards, found;  // the cards now, and when the server last sent the state of the whole table

private:
    std::string Step() const override {
        const auto& own = CardManager::Instance->hands[0];
        return fmt::format("step {}, {} cards, {} turn", static_cast<int>(Table().gStep), own.lHand.size(),
                           own._bIs_Turn ? "own" : "no");
    }
    void Listen() override {
        Hear<zivized::R_DIVIDE>([this](const auto& deal) {
            cards.own.clear();
            cards.top.clear();
            for (const auto& share : deal.lUSERS) {
                cards.held[share.stUSER.nSERIAL] = share.lCARDS.size();
                // Only the number of cards is kept for the other seats.
                if (share.stUSER.nSERIAL != Table().nMySerial) continue;
                for (const stCARD& card : share.lCARDS) cards.own.insert(CardValue(card));
            }
        });
        states = 0;
        for (auto& [id, handler] : Handlers())
            handler = [this, kind = id % 10'000, then = handler](ByteBuffer& body) {
                heard.insert(kind);
                then(body);
            };
        Hear<zivized::R_GAMESTATE>([this](const auto& state) {
            ++states;
            // Starts from nothing, so seats missing from the new state don't keep old counts.
            cards = {};
            for (const auto& seat : state.lUSERSTATE) {
                cards.held[seat.stUSER.nSERIAL] = seat.lCARDS.size();
                if (seat.stUSER.nSERIAL != Table().nMySerial) continue;
                for (const stCARD& card : seat.lCARDS) cards.own.insert(CardValue(card));
            }
            // The last entry holds the cards to beat. With no entries, `top` stays empty.
            if (!state.lREG.empty())
                for (const stCARD& card : state.lREG.back().lCARDS) cards.top.push_back({card.nNO, card.nTYPE});
            // A copy, because `cards` changes with the next play while `found` must still show
            // what the server reported.
            found = cards;
        });
        Hear<zivized::R_CARDREG>([this](const auto& reg) {
            // The count is unsigned, so the seat must already be known and hold at least this many
            // cards.
            cards.held[reg.stREG.stUSER.nSERIAL] -= reg.stREG.lCARDS.size();
            cards.top.clear();
            for (const stCARD& card : reg.stREG.lCARDS) {
                // Erasing a card that Ana doesn't have changes nothing, so plays by others need no
                // check.
                cards.own.erase(CardValue(card));
                cards.top.push_back({card.nNO, card.nTYPE});
            }
        });
        Hear<R_GAMESTEP>([this](const auto& step) {
            if (GAME_STEP_ZIVIZED{step.nSTEP} == GAME_STEP_ZIVIZED::IS_PATTERN_CLEAR) cards.top.clear();
        });
        Hear<zivized::R_RESULT>([this](const auto& result) {
            ++hands;
            for (const auto& entry : result.lUSER) money[entry.stUSER.nSERIAL] = entry.stHAVEMONEY.stHAVEMONEY;
        });
    }
    // Puts `take` in front of the handlers of both variants, 40 and 41, of a message. Both must
    // already be registered, as `at` throws otherwise. A later call wraps the earlier one and so
    // runs first.
    template <template <int> class Message, class Take>
    void Hear(Take take) {
        for (const int id : {static_cast<int>(Message<40>::id), static_cast<int>(Message<41>::id)}) {
            auto& handler = Handlers().at(id);
            handler = [take, then = handler](ByteBuffer& body) {
                // `take` reads from a copy, which leaves `body` unread for the table's handler.
                ByteBuffer copy = body;
                take(ReadFromTable<Message>(copy));
                then(body);
            };
        }
    }

    void Act() override {
        CardManager& manager = *CardManager::Instance;
        if (!manager.lChoice.empty()) {
            // The picks run through 0 to 4 and begin again, so that successive choices differ.
            SendToTable<zivized::S_CHOICE_CARD>([this](auto& choice) { choice.nCHOICE = picks_++ % 5; });
            // Without this the same offer would be answered again at the next call.
            manager.lChoice.clear();
        }
        // While `bReggingCard` is set nothing more is sent, so one turn isn't played twice.
        if (!manager.hands[0]._bIs_Turn || Table()._bAuto || Table().bReggingCard) return;
        onTurn();
        Game::Pick();
        // `Pick` leaves its cards in `lSelect`. If the rules don't accept them, Ana passes.
        if (manager.rules.is_Regist(manager.rules.lSelect))
            manager.OnRegCard();
        else
            SendToTable<zivized::S_GAMEPASS>([](auto&) {});
        CardPlayer::At(0)->set_Stage(PSTEP::STOP);
    }

    int picks_ = 0;
};
