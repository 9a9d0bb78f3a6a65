#pragma once
#include "games/susun/flow/game_main.h"
#include "games/susun/table_scene.h"
#include "games/table/room/packet_queue.h"
#include "server/rooms/susun_hand.h"
#include "tests/core/core_fixture.h"
#include "tests/games/practice_player.h"

// Lets Ana arrange and confirm her cards at the practice server's Susun table, and records what the tests need from the
// server's messages.
class SusunPlayer : public PracticePlayer {
public:
    explicit SusunPlayer(PracticeServer& server) : PracticePlayer(server, "36", "Game36", BuildSusunScene) {}

    void Join(int ante, int players = 4) { PracticePlayer::Join(ante, 0, players); }

    std::function<void()> onMade = [] {};  // called when Ana's cards are in order and about to be confirmed
    std::set<int> dealt;                   // the cards that were dealt to Ana
    std::vector<int> confirmed;            // Ana's cards in their final order, as the server sent them
    int rounds = 0, offers = 0;            // how often a tournament round was announced, and a new buy-in offered

private:
    std::string Step() const override { return fmt::format("step {}", static_cast<int>(Susun().gStep)); }
    void Listen() override {
        states = 0;
        Hear<R_36_DIVIDE>([this](const auto& deal) {
            dealt.clear();
            for (const auto& share : deal.lUSERS)
                for (const auto& card : share.lCARDS)
                    if (share.stUSER.nSERIAL == Susun().nMySerial) dealt.insert(CardOf(card));
        });
        Hear<R_36_CARDINFO>([this](const auto& info) { confirmed = CardsOf(info.lCARD); });
        Hear<R_DMROUND<36>>([this](const auto&) { ++rounds; });
        Hear<R_DMREBUYIN<36>>([this](const auto&) { ++offers; });
        Hear<R_36_GAMESTATE>([this](const auto&) { ++states; });
        Hear<R_36_RESULT>([this](const auto& result) {
            ++hands;
            for (const auto& user : result.lUSER) money[user.stUSER.nSERIAL] = user.stHAVEMONEY.stHAVEMONEY;
        });
    }
    // Exchanges two cards that are out of place, or confirms the order if none are.
    void Act() override {
        CardManager_05& cards = *CardManager_05::Instance;
        if (!cards.IsArranging() || Susun().recJokbo || Susun()._bAuto || sent_) {
            sent_ = sent_ && cards.IsArranging() && !Susun().recJokbo;
            return;
        }
        const auto own = cards.Own();
        auto held = own;
        std::ranges::sort(held);  // otherwise cards of equal worth could change places forever
        const auto wanted = Arrange(held);
        for (int slot = 0; slot < kSlots; ++slot)
            if (own[slot] != wanted[slot])
                return cards.SwitchCard(slot, static_cast<int>(std::ranges::find(own, wanted[slot]) - own.begin()));
        onMade();
        cards.OnSeletDown();
        sent_ = true;
    }

    bool sent_ = false;
};
