/*
 * Drives the real client through hands at the practice server and checks the client's books after
 * each message it handles. `Listen` wraps the message handlers, so a message first changes the
 * client's state and is then checked. `Count` watches the total money and the bones while a hand
 * runs, and the step that clears the table leads to `End`, which compares the players' money with
 * the amounts the server last sent. `Act` answers for Ana with taps on the bet buttons. The errors
 * add up in public fields, which the tests read when the play is over.
 */
#pragma once
#include "games/rodave99/bets/bet_manager.h"
#include "games/rodave99/bones/card_manager_ui.h"
#include "games/rodave99/flow/game_main.h"
#include "games/rodave99/table_scene.h"
#include "protocol/room/jackpot.h"
#include "tests/games/practice_player.h"

// Plays for Ana at the practice server's Rodave99 table with real taps, and records errors with money and bones.
class Rodave99Player : public PracticePlayer {
public:
    explicit Rodave99Player(PracticeServer& server) : PracticePlayer(server, "39", "Game39", BuildRodave99Scene) {}

    void Tap(std::string_view name) {
        Until([&] { return driver_.CanTap(name); });
        driver_.Tap(name);
    }
    static int64_t AllMoney() {
        // A bet moves money from a seat to the pot, so the sum stays the same: 1,000 out of
        // `HaveMoney` is 1,000 more in `_potMoney`.
        int64_t all = Rodave99()._potMoney;
        for (const auto& seat : PlayerUI::players) all += seat->user.HaveMoney;
        return all;
    }

    int64_t changed = 0;                         // money that appeared or vanished within a hand
    int wrong = 0;                               // how often a player's money after a hand differed from the server's
    std::string stray;                           // the first error with bones: the same bone twice, or more than 28
    int broke = 0;                               // how often somebody had less than the ante after a hand
    std::optional<R_39_SHUFFLEANI> cut;          // the server's latest message about a cut of the bones
    std::optional<R_RESULTJACKPOT<97>> jackpot;  // the latest jackpot that was won

private:
    std::string Step() const override {
        return fmt::format("step {}, seat {}", static_cast<int>(Rodave99().currentStep), Rodave99().nMySerial);
    }
    void Listen() override {
        total_ = 0;
        for (auto& [id, handler] : Handlers())
            handler = [this, id = id, then = handler](ByteBuffer& body) {
                // The handler gets the message by non-const reference and may change it, so the
                // copy for the checks is taken first.
                ByteBuffer copy = body;
                then(body);
                if (id == static_cast<int>(R_39_GAMERESULT::id))
                    for (const auto& one : Parse<R_39_GAMERESULT>(copy).lRESULT)
                        money[one.stUSER.nSERIAL] = one.stHAVEMONEY.stHAVEMONEY;
                if (id == static_cast<int>(R_39_SHUFFLEANI::id)) cut = Parse<R_39_SHUFFLEANI>(copy);
                if (id == static_cast<int>(R_RESULTJACKPOT<97>::id)) {
                    jackpot = Parse<R_RESULTJACKPOT<97>>(copy);
                    // Overwrites the amount from the game result, if there was one: `End` compares
                    // with whichever message came last.
                    money[jackpot->nTO_POS] = jackpot->stHAVEMONEY.stHAVEMONEY;
                }
                Count();
                if (id != static_cast<int>(R_GAMESTEP<97>::id)) return;
                const auto step = Parse<R_GAMESTEP<97>>(copy);
                if (step.nSTEP == GAME_STEP_RODAVE99::IS_CLEAR && step.nSTART_END == 0) End();
            };
    }
    void Count() {
        using enum GAME_STEP_RODAVE99;
        const int64_t now = Rodave99().IsBetween(IS_BLIND_BETTING, IS_OTHERS_ANI) ? AllMoney() : 0;
        if (Rodave99().IsBetween(IS_BLIND_BETTING, IS_BONE_OPEN)) {
            // A total of 0 means that there is nothing to compare with yet. The absolute
            // difference keeps errors from cancelling out: 5,000 to 4,900 and back to 5,000 adds
            // 200.
            if (total_ > 0 && now > 0) changed += std::abs(now - total_);
            total_ = now;
            return CountBones();
        }
        // Forgets the total between hands, so that money which players bring or take away then is
        // not counted as an error.
        total_ = 0;
    }
    void CountBones() {
        std::vector<int> known;
        size_t held = 0;
        for (const auto& seat : PlayerUI::players) {
            held += seat->lHand.size();
            // Only the numbers 0 to 27 name a bone. Others are left out, or two covered bones
            // would look like the same bone twice.
            for (const stBONE& bone : seat->user.Handcard)
                if (BoneNumber(bone) < 28) known.push_back(BoneNumber(bone));
        }
        std::ranges::sort(known);
        const auto twice = std::ranges::adjacent_find(known);
        if (twice != known.end() && stray.empty()) stray = fmt::format("bone {} twice, {}", *twice, Where());
        if (held > 28 && stray.empty()) stray = "too many bones, " + Where();
    }
    void End() {
        ++hands;
        // An empty ID marks an empty chair, which would otherwise count as a player without money.
        for (const auto& seat : PlayerUI::players)
            broke += !seat->szID().empty() && seat->user.HaveMoney < Rodave99().stAnte;
        // The exchange empties `money`, so an amount from this hand can't be compared again after
        // the next. Players who have left the table are skipped.
        for (const auto& [serial, last] : std::exchange(money, {}))
            if (const PlayerUI* seat = PlayerUI::BySerial(serial)) wrong += seat->user.HaveMoney != last;
    }
    void Act() override {
        using enum BTN_IDX_RODAVE99;
        const BetManager& bar = *BetManager::instance;
        const auto tap = [&](BTN_IDX_RODAVE99 idx) {
            const std::string name = "BetBtn" + std::to_string(static_cast<int>(idx));
            // The comma makes the result true once the button has been tapped, so the caller knows
            // whether to try another button.
            return bar.Offers(idx) && driver_.CanTap(name) && (driver_.Tap(name), true);
        };
        // Turns 7, 14, 21 and so on try a raise. If it can't be tapped, the turn falls through to
        // a call or a check.
        if (++turns_ % 7 == 0 && bar.IsRaiseActive() && driver_.CanTap("PotBtnClick0"))
            return driver_.Tap("PotBtnClick0");
        if (!tap(BTN_CALL)) tap(BTN_CHECK);
    }

    int64_t total_ = 0;
    int turns_ = 0;
};
