#pragma once
#include "games/holdem/bets/bet_manager.h"
#include "games/holdem/bets/buyin_pad.h"
#include "games/holdem/cards/card_manager.h"
#include "games/holdem/flow/game_main.h"
#include "games/holdem/table_scene.h"
#include "tests/games/practice_player.h"

// Plays for Ana at the practice server's hold'em table, and counts errors with the money and the winners.
class HoldemPlayer : public PracticePlayer {
public:
    explicit HoldemPlayer(PracticeServer& server)
        : PracticePlayer(server, "38", "Game38", BuildHoldemScene, 10'000'000) {}

    // Takes a free seat and confirms the buy-in. With `rebuys`, ticks the automatic buy-in, too.
    void Sit(bool rebuys = false) {
        Until([&] { return driver_.CanTap("btnSit") || driver_.CanTap("OKBtnClick"); });
        if (driver_.CanTap("btnSit")) Tap("btnSit");
        Until([&] { return driver_.CanTap("OKBtnClick"); });
        if (rebuys) Tap("spr_AutoBuyInMark");
        Tap("OKBtnClick");
        Until([] { return Player_03::Me() != nullptr; });
    }
    void Tap(std::string_view name) { driver_.Tap(name); }
    // Returns the sum of the pot and everybody's chips, bets and winnings.
    static int64_t AllMoney() {
        int64_t all = Holdem().l_gamePotMoney;
        for (const auto& seat : Player_03::players)
            if (!seat->bNpc) all += seat->l_Money + seat->l_frontMoney + seat->tempResSumMoney;
        return all;
    }

    // Returns the state of the hand as readable text.
    static std::string Picture() {
        const HoldemState& table = Holdem();
        std::string all = fmt::format("step {} pot {} button {} board", static_cast<int>(table.gStep),
                                      table.l_gamePotMoney, table.nSunPlayer);
        for (const auto& card : CardManager_03::Instance->CenterCardInfo) all += fmt::format(" {}", card->nCardValue);
        for (const auto& seat : Player_03::players) {
            if (seat->bNpc || seat->szID().empty()) continue;
            all += fmt::format("\n{} {}: has {} bet {} won {} plays {} folded {} open {} cards", seat->index,
                               seat->szID(), seat->l_Money, seat->l_frontMoney, seat->tempResSumMoney, seat->bPlaying,
                               seat->bFold, seat->bCardOpen);
            for (const int card : seat->CardValues()) all += fmt::format(" {}", card);
        }
        return all;
    }

    std::string broughtBack;  // what `Picture` returned after the server last sent the state of the table
    int offers = 0;           // for a test to count the offers of another buy-in
    bool won = false;         // whether the winner of a tournament was announced
    int64_t changed = 0;      // money that appeared or vanished within a hand
    int wrong = 0;            // how often a seat didn't show the server's amount at the end of a hand
    int unsung = 0;           // winners who were not announced, and players who were announced but had lost
    int betrayed = 0;         // winners whose hand the server named although they had not shown their cards

private:
    std::string Step() const override {
        return fmt::format("step {}, seat {}", static_cast<int>(Holdem().gStep), Holdem().nMyPos);
    }
    void Listen() override {
        total_ = 0;
        for (auto& [id, handler] : Handlers())
            handler = [this, id = id, then = handler](ByteBuffer& body) {
                ByteBuffer copy = body;
                then(body);
                Count(id);
                won = won || id == static_cast<int>(R_DMWINNER<38>::id);
                if (id == static_cast<int>(R_38_GAMESTATE::id)) broughtBack = Picture();
                if (id == static_cast<int>(R_38_RESULTANI::id)) {
                    lit_.clear();
                    for (const auto& one : Parse<R_38_RESULTANI>(copy).lANIUSER) {
                        lit_.insert(one.stUSER.nSERIAL);
                        const Player_03* seat = Player_03::FindBySerial(one.stUSER.nSERIAL);
                        betrayed += seat && !seat->bCardOpen && (one.nJOKBO > 0 || !one.lJOKBOCARD.empty());
                    }
                }
                if (id == static_cast<int>(R_38_RESULTINFO::id)) {
                    const auto result = Parse<R_38_RESULTINFO>(copy);
                    for (const auto& one : result.lRESULT)
                        unsung += one.nWINLOSE == 3 && lit_.contains(one.stUSER.nSERIAL);
                    if (result.nSTEP != GAME_STEP_03::IS_LAST_ANI) return;
                    for (const auto& one : result.lRESULT) {
                        money[one.stUSER.nSERIAL] = one.stMONEY;
                        unsung += one.nWINLOSE == 2 && !lit_.contains(one.stUSER.nSERIAL);
                    }
                    lit_.clear();
                }
                if (id != static_cast<int>(R_GAMESTEP<38>::id) || Holdem().gStep != GAME_STEP_03::IS_GAME_END) return;
                ++hands;
                for (const auto& [serial, last] : std::exchange(money, {})) {
                    const Player_03* seat = Player_03::FindBySerial(serial);
                    wrong += !seat || seat->lbMoney->Text() != cGlobalFunctions::GetMoneyString(last);
                }
            };
    }
    // Adds up how the sum of all money at the table changes within a hand. Changes by messages about seats and buy-ins
    // don't count, because these may bring money.
    void Count(int id) {
        for (const auto seats : {R_CHAIRMOD<38>::id, R_CHAIRSTATE<38>::id, R_38_BUYIN::id})
            if (id == static_cast<int>(seats)) total_ = 0;
        const int64_t now = Holdem().IsBetween(GAME_STEP_03::IS_BLIND_END, GAME_STEP_03::IS_LAST_ANI) ? AllMoney() : 0;
        if (total_ > 0 && now > 0) changed += std::abs(now - total_);
        total_ = now;
    }
    void Act() override {
        if (!BetManager_03::Instance->IsMyTurn()) return;
        const int slot = ++turns_ % 7 == 0 ? BetManager_03::kRaise : BetManager_03::kCall;
        BetManager_03::Instance->BetBtnClick(slot);
    }

    std::set<int> lit_;
    int64_t total_ = 0;
    int turns_ = 0;
};
