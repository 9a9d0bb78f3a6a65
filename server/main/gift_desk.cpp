/*
 * Answers the requests of the gift box: its contents, taking one gift or all, the reward for
 * friends, and a history generated by page. Gifts live in the player's Holdings and leave the list
 * when they are taken. Money goes through Pay, and the replies that follow tell the client what
 * changed.
 */
#include <fmt/format.h>

#include <algorithm>

#include "core/text/global_functions.h"
#include "protocol/main/main_screen.h"
#include "server/main/desks.h"
#include "server/main/main_screen.h"
#include "server/main/words.h"

namespace {

int64_t MoneyOf(const st00_GIFTDATA01& gift) { return gift.nREWARDMONEY_H * st00_INT64::kUnit + gift.nREWARDMONEY_L; }

void Receive(Session& s, const S_00_REQ_RECEIVEGIFT01& request) {
    auto& gifts = s.player->holdings.gifts;
    int64_t money = 0;
    // The predicate adds up the money while it selects, so a gift is paid exactly when it is
    // removed. If no gift matches, `money` stays 0 and the reply shows the same balance twice.
    std::erase_if(gifts, [&](const auto& gift) {
        const bool meant =
            request.nRECEIVEALL || (gift.nIDX_H == request.nGIFTIDX_H && gift.nIDX_L == request.nGIFTIDX_L);
        if (meant) money += MoneyOf(gift);
        return meant;
    });
    // `after` is worked out before Pay changes the balance, from the same amount that Pay then
    // adds.
    const st00_INT64 before = s.player->money, after = s.player->money + money;
    Pay(s, money);
    s.connection.Send(R_00_SUCC_RECEIVEGIFT01{request.nRECEIVEALL, request.nGIFTIDX_H, request.nGIFTIDX_L, before.nHI,
                                              before.nLO, after.nHI, after.nLO});
    s.connection.Send(R_00_REF_GIFTBOXCOUNT01{static_cast<int>(gifts.size()), BTNSTATE::ENABLE});
}

R_00_GIFTHISTORY01 History(int page) {
    constexpr int kPages = 3, kPage = 10;
    constexpr const char* kNicks[] = {"Ayu", "Budi", "Citra", "Dewa"};
    R_00_GIFTHISTORY01 history{page, kPages, {}};
    // A page outside 1 to 3 gives an empty list but still reports the number of pages.
    for (int i = 0; i < kPage && page >= 1 && page <= kPages; ++i) {
        // Counts through all pages, 0 to 29, and decides the whole entry. On page 2, i = 3 gives
        // 13: Budi, day 17, 18:56, and 5'000 * (13 % 7 + 1) = 35'000 silver.
        const int number = (page - 1) * kPage + i;
        history.lHISTORYLIST.push_back({kNicks[number % 4],
                                        fmt::format("{:02}-11-2026 18:{:02}:00", 30 - number % 30, 59 - i),
                                        int64_t{5'000} * (number % 7 + 1)});
    }
    return history;
}

}  // namespace

void AddGiftBox(Answers& answers) {
    answers.On<S_00_REQ_GIFTBOXINFO01>([](Session& s, const auto&) {
        const auto& own = s.player->holdings;
        s.connection.Send(
            R_00_SHOW_GIFTBOX01{1, own.friendReward, Translated(*s.player, own.gifts, &st00_GIFTDATA01::szMESSAGE)});
    });
    answers.On<S_00_REQ_RECEIVEGIFT01>(Receive);
    answers.On<S_00_REQ_FBFRIENDREWARD01>([](Session& s, const auto&) {
        auto& reward = s.player->holdings.friendReward;
        if (reward.nREMAINTIMESEC == 0) {
            // Widened first, so that the product is computed in 64 bits.
            const int64_t money = int64_t{reward.nCURFBFRIENDCNT} * reward.nREWARDMONEY_L;
            Pay(s, money);
            SayInTicker(s, "@ gold for you", cGlobalFunctions::GetSeptString(money / 100));
        }
        // One day in seconds. As long as this isn't 0, a request gets the reply without a payment.
        reward.nREMAINTIMESEC = 24 * 3600;
        s.connection.Send(R_00_SUCC_FBFRIENDREWARD01{reward});
    });
    answers.On<S_00_REQ_GIFTHISTORY01>(
        [](Session& s, const auto& request) { s.connection.Send(History(request.nREQPAGE)); });
}
