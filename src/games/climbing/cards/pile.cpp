/*
 * Keeps the plays on the table in the order they were made: a new one moves the earlier ones, and
 * the last one alone remains for the summary.
 */
#include "games/climbing/cards/pile.h"

void Pile::ClearAllCard() {
    lStack.clear();
    Deck::ClearAllCard();
}

void Pile::ClearStack() {
    for (const stCard_Stack& play : lStack)
        for (const auto& card : play.lCard) card->AlphaOnOff(false, card->Timer(0.2f));
    lStack.clear();
}

Running Pile::StackCard(CardRefs play, float delay, float cardDown, bool bPlay) {
    std::vector<Running> pushes;
    // The new play isn't in the stack yet. With three plays on the table, the oldest is passed 3
    // and the newest 1.
    for (size_t k = 0; k < lStack.size(); ++k)
        for (size_t j = 0; j < lStack[k].lCard.size(); ++j)
            pushes.push_back(lStack[k].lCard[j]->moveStack(0.2f, delay * static_cast<float>(j) + cardDown + 0.1f,
                                                           static_cast<int>(lStack.size() - k), bPlay));
    lStack.push_back({std::move(play)});
    return Start(AllOf(std::move(pushes)));
}

void Pile::SummaryCard(float moveTime) {
    if (lStack.empty()) return;
    for (size_t k = 0; k + 1 < lStack.size(); ++k)
        for (const auto& card : lStack[k].lCard) card->AlphaOnOff(false, card->Timer(0.2f));
    const CardRefs& last = lStack.back().lCard;
    for (size_t j = 0; j < last.size(); ++j) {
        // Centres the row on x = 0: three cards lie at -80, 0 and 80.
        const float x = 80 * static_cast<float>(j) - 40 * static_cast<float>(last.size() - 1);
        last[j]->moveScale({x, ClimbingPositions::Instance->GetSummaryPosY()}, 0, 0.6f, moveTime);
        last[j]->_nLayer = static_cast<int>(j) + 30;
        last[j]->SetDepth(last[j]->_nLayer);
    }
}
