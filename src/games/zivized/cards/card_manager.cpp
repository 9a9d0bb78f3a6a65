#include "games/zivized/cards/card_manager.h"

#include <algorithm>

#include "games/table/room/input_queue.h"
#include "games/zivized/table_sounds.h"
#include "ui/anim/over.h"

namespace {

constexpr size_t kBlock = Hand_01::kMost;
constexpr int kHandDepth = 30;

bool Contains(const CardList& cards, const CardFace& face) { return std::ranges::find(cards, face) != cards.end(); }

// A handle of its own that has come just as far.
TimeContainer Like(const TimeContainer& t) {
    TimeContainer own(t->_id, t->time);
    own->t = t->t;
    return own;
}

Routine AllOf(std::vector<Running> all) {
    for (const Running& one : all)
        if (!one.Done()) co_await one;
}

}  // namespace

void CardManager_01::Build() {
    Instance = this;
    object->Add<InputQueue>();
    auto* positions = object->Add<PositionManager_01>();
    for (int seat = 0; seat < PositionManager_01::kSeats; ++seat) hands[seat].pos = seat;
    for (size_t k = 0; k < kDeck; ++k) {
        const size_t seat = k / kBlock;
        Card_01* card = MakeCard("card" + std::to_string(k), positions->P_Seat[seat].get());
        card->playerPos = static_cast<int>(seat);
        lCard.push_back(card);
    }
    Dummy(kDeck - 1);
    BuildHandEnds();
    BuildNotice();
    _check_zivized.ownHand = [this] { return FacesOf(Own().lHand); };
    _check_zivized.isDuel = [this] { return table.CheckDuel; };
    _check_zivized.someoneHoldsOneCard = [this] {
        return std::ranges::any_of(hands, [](const Hand_01& hand) { return hand.lHand.size() == 1; });
    };
    ClearAllCard();
}

Card_01* CardManager_01::MakeCard(const std::string& name, Object* parent) {
    auto* card = Object::Make(name, parent)->Add<Card_01>();
    card->EnableCollider(false);
    return card;
}

Card_01* CardManager_01::Dummy(size_t number) {
    while (lDummy.size() <= number) {
        const auto k = static_cast<int>(lDummy.size());
        lDummy.push_back(MakeCard("DummyCard" + std::to_string(k), PositionManager_01::Instance->P_Dummy.get()));
        lDummy.back()->SetDepth(k);
    }
    return lDummy[number].get();
}

// What was dealt keeps its face and its home: a deal begins with this.
void CardManager_01::ClearAllCard() {
    lStack.clear();
    EndDrag();
    ForgetSelection();
    for (size_t k = 0; k < lCard.size(); ++k) {
        Card_01& card = *lCard[k];
        const bool own = k < kBlock;
        card.Park();
        hands[k / kBlock].FindIndex(&card) < 0 ? card.Blank() : card.Cover();
        card.EnableCollider(false);
        card.fTargetScale = own ? 1 : 0.6f;
        card._nLayer = static_cast<int>(k % kBlock);
        card.spr->SetSize(114, 157);
        card.SetDepth(43 - static_cast<int>(k));
        card.sprShadow->object->SetLocalScale({card.fTargetScale, card.fTargetScale, 1});
    }
    table.JPCardList.clear();
}

void CardManager_01::ClearStack() {
    for (const stCard_Stack& play : lStack)
        for (const auto& card : play.lCard) card->AlphaOnOff(false, card->Timer(0.2f));
    lStack.clear();
}

void CardManager_01::ClearDummyCard() {
    deck_.Stop();
    for (const auto& card : lDummy)
        if (card->object->LocalPosition() != Card_01::kParked) card->AlphaOnOff(false, card->Timer(0.3f));
}

Running CardManager_01::DivideStart(int nUserCnt, float time, float delay) {
    dealing_.Stop();
    deck_.Stop();
    ClearAllCard();
    Announce(SOUNDIDX_01::GS_CARDSUFFLE);
    return dealing_ = Start(Deal(nUserCnt, time, delay));
}

// Each seat once, from the one that leads.
std::vector<int> CardManager_01::DealOrder() const {
    if (table.CheckDuel) return table.sunIdx == 2 ? std::vector{2, 0} : std::vector{0, 2};
    const int seats = std::clamp(table.nMaxPeople, 1, PositionManager_01::kSeats), first = std::max(table.sunIdx, 0);
    std::vector<int> order(seats);
    for (int i = 0; i < seats; ++i) order[i] = (first + i) % seats;
    return order;
}

Routine CardManager_01::Deal(int nUserCnt, float time, float delay) {
    constexpr float kDeckTime = 0.3f;
    const float circuit = delay * static_cast<float>(nUserCnt);
    std::vector<Running> flights{deck_ = Start(SetDeck(kDeckTime, circuit))};
    float wait = kDeckTime;
    for (const int seat : DealOrder()) {
        const Hand_01& hand = hands[seat];
        if (hand.szID.empty()) continue;
        for (size_t j = 0; j < hand.lHand.size(); ++j)
            flights.push_back(hand.lHand[j]->move_divide(time, wait + circuit * static_cast<float>(j), seat == 0));
        wait += delay;
    }
    co_await AllOf(std::move(flights));
    if (const Running laid = DivideEnd()) co_await laid;
}

// The deck grows, and wears down as it is dealt.
Routine CardManager_01::SetDeck(float fTime, float hidedelay) {
    constexpr size_t kCards = 13, kSteps = kCards - 2;  // the last two go together
    const TimeContainer grow("Divide", fTime), wear("Divide", hidedelay * kSteps);
    size_t shown = 0, gone = 0;
    const auto due = [](float share, size_t steps) {
        return share < 1 ? 1 + static_cast<size_t>(share * static_cast<float>(steps)) : kCards;
    };
    co_await Over(grow, fTime, [&](float share) {
        while (shown < due(share, kCards)) ShowInDeck(shown++);
    });
    co_await Over(wear, hidedelay * kSteps, [&](float share) {
        while (gone < due(share, kSteps)) Dummy(kCards - ++gone)->Park();
    });
}

void CardManager_01::ShowInDeck(size_t place) {
    Card_01* card = Dummy(place);
    card->Park();
    card->Blank();
    card->spr->SetSize(Card_01::kWidth, Card_01::kHeight);
    card->object->SetLocalScale({0.8f, 0.8f, 1});
    card->object->SetLocalPosition({0, -44 + 2 * static_cast<float>(place / 2)});
    card->SetDepth(static_cast<int>(place) + 10);
}

Running CardManager_01::DivideEnd() {
    if (Own().lHand.empty()) return {};
    const Running laid = SortHand(SORT_STATE_01::SORT_JOKBO, Own().lHand, true);
    for (size_t k = 0; k < lCard.size(); ++k) lCard[k]->objIdx = static_cast<int>(k);
    Own().EnableHandCard(!table._bAuto);
    return laid;
}

Running CardManager_01::GatherStart(float totalTime) {
    std::vector<Running> all;
    for (const auto& card : hands[2].lHand)
        all.push_back(card->GatherTarget(totalTime, PositionManager_01::Instance->GetPos(2)->LocalPosition()));
    return Start(AllOf(std::move(all)));
}

void CardManager_01::Lead(CardRefs& cards, const CardList& leading) const {
    auto next = cards.begin();
    for (const CardFace& face : leading) {
        const auto found = std::find_if(next, cards.end(), [&](const auto& card) { return card->Face() == face; });
        if (found != cards.end()) std::iter_swap(next++, found);
    }
    std::stable_sort(next, cards.end(),
                     [&](const auto& a, const auto& b) { return _check_zivized.rank.Less(a->Face(), b->Face()); });
}

void CardManager_01::Sort(SORT_STATE_01 nType, CardRefs& cards) {
    using enum SORT_STATE_01;
    CardList grouped;
    for (const Cards& group : _check_zivized.GetMostJokbo(FacesOf(cards)))
        grouped.insert(grouped.end(), group.cards.begin(), group.cards.end());
    if (nType == SORT_SWAP)
        nType = _nSort_Type < SORT_TYPE ? SORT_STATE_01{static_cast<int>(_nSort_Type) + 1}
                                        : (grouped.empty() ? SORT_NO : SORT_JOKBO);
    _nSort_Type = nType;
    const RankOrder high;
    switch (nType) {
        case SORT_JOKBO:
            return Lead(cards, grouped);
        case SORT_NO:
            return Lead(cards, {});
        case SORT_NUMBER:
            std::ranges::stable_sort(cards,
                                     [&](const auto& a, const auto& b) { return high.Less(a->Face(), b->Face()); });
            break;
        case SORT_TYPE:
            std::ranges::stable_sort(cards, {}, [](const auto& card) { return card->Type(); });
            break;
        case SORT_SWAP:
            break;
    }
}

void CardManager_01::Sort(CardRefs& cards, const std::vector<CardList_01>& jokboList) const {
    CardList leading;
    for (const CardList_01& group : jokboList)
        for (const int idx : group.idxs)
            if (const Card_01* card = find_CardIdx(idx)) leading.push_back(card->Face());
    Lead(cards, leading);
}

Running CardManager_01::SortHand(SORT_STATE_01 nType, CardRefs& cards, bool bMove) {
    if (cards.empty()) return {};
    EndDrag();
    ForgetSelection();
    Sort(nType, cards);
    if (!bMove) return {};
    Announce(SOUNDIDX_01::GS_CARDSORT);
    return MoveSort(cards);
}

Vec3 CardManager_01::Slot(size_t place, size_t count) {
    const auto i = static_cast<int>(place);
    const Vec3 at = PositionManager_01::Instance->getCardPos(0, i, static_cast<int>(count));
    return {at.x, at.y, static_cast<float>(-i)};
}

Running CardManager_01::MoveSort(const CardRefs& cards) {
    Running last;
    EndDrag();
    for (size_t i = 0; i < cards.size(); ++i) {
        Card_01& card = *cards[i];
        const Vec3 from = card.object->LocalPosition();
        card.CardRefresh();
        card.object->SetLocalPosition(from);  // it goes on from where it is seen
        card.spr->SetColor({});
        last = card.MoveTo(Slot(i, cards.size()), 0.1f, CARD_STATE_01::STOP);
        card._nLayer = static_cast<int>(i) + kHandDepth;
        card.SetDepth(card._nLayer);
    }
    return last;
}

void CardManager_01::MoveSortOther(int pos, const CardRefs& cards) const {
    for (size_t i = 0; i < cards.size(); ++i) {
        const Vec3 at =
            PositionManager_01::Instance->getCardPos(pos, static_cast<int>(i), static_cast<int>(cards.size()));
        cards[i]->set_Pos(at.x, at.y, -at.z);
    }
}

Running CardManager_01::penaltySort(bool bPlayAni) {
    if (Own().lHand.empty()) return {};
    return Start(TurnHand(SortHand(SORT_STATE_01::SORT_NUMBER, Own().lHand, true), bPlayAni));
}

Routine CardManager_01::TurnHand(Running sorted, bool bPlayAni) {
    co_await sorted;
    Own().EnableHandCard(false);
    if (!bPlayAni) co_return;
    std::vector<Running> turning;
    for (const auto& card : Own().lHand) turning.push_back(card->CardReverse());
    co_await AllOf(std::move(turning));
}

Running CardManager_01::StackCard(CardRefs play, float delay, float cardDown, bool bPlay) {
    std::vector<Running> pushes;
    for (size_t k = 0; k < lStack.size(); ++k)
        for (size_t j = 0; j < lStack[k].lCard.size(); ++j)
            pushes.push_back(lStack[k].lCard[j]->moveStack(0.2f, delay * static_cast<float>(j) + cardDown + 0.1f,
                                                           static_cast<int>(lStack.size() - k), bPlay));
    lStack.push_back({std::move(play)});
    return Start(AllOf(std::move(pushes)));
}

void CardManager_01::SummaryCard(float moveTime) {
    if (lStack.empty()) return;
    for (size_t k = 0; k + 1 < lStack.size(); ++k)
        for (const auto& card : lStack[k].lCard) card->AlphaOnOff(false, card->Timer(0.2f));
    const CardRefs& last = lStack.back().lCard;
    for (size_t j = 0; j < last.size(); ++j) {
        const float x = 80 * static_cast<float>(j) - 40 * static_cast<float>(last.size() - 1);
        last[j]->moveScale({x, PositionManager_01::Instance->GetSummaryPosY()}, 0, 0.6f, moveTime);
        last[j]->_nLayer = static_cast<int>(j) + kHandDepth;
        last[j]->SetDepth(last[j]->_nLayer);
    }
}

// An ace is found by its plain number too while it shows its jackpot face.
Card_01* CardManager_01::find_CardIdx(int idx) const {
    const auto found = std::ranges::find_if(lCard, [=](const auto& card) {
        return card->Face().InDeck() && (card->Idx() == idx || card->Face().Index() == idx);
    });
    return found == lCard.end() ? nullptr : found->get();
}

Running CardManager_01::CheckPenalty(const CardList_01& cardList, PENALTY_COLOR_01 color, TimeContainer delay,
                                     TimeContainer t) {
    std::vector<Running> changes;
    for (const int idx : cardList.idxs)
        if (Card_01* card = find_CardIdx(idx)) changes.push_back(card->ColorChange(color, Like(delay), Like(t)));
    return Start(AllOf(std::move(changes)));
}

void CardManager_01::ForgetSelection() {
    _check_zivized.lSelect.clear();
    _check_zivized.m_vtResultCard.clear();
    sent_.clear();
}

void CardManager_01::AddSelect(const Card_01* card) {
    if (!Contains(_check_zivized.lSelect, card->Face())) _check_zivized.lSelect.push_back(card->Face());
}

void CardManager_01::RemoveSelect(const Card_01* card) {
    std::erase(_check_zivized.lSelect, card->Face());
    std::erase(sent_, card->Face());
}

std::vector<int> CardManager_01::selIdxList() const {
    std::vector<int> places;
    for (size_t i = 0; i < Own().lHand.size(); ++i) {
        const CardFace& face = Own().lHand[i]->Face();
        if (Contains(_check_zivized.lSelect, face) || Contains(sent_, face)) places.push_back(static_cast<int>(i));
    }
    return places;
}

bool CardManager_01::CardStateCheck(CARD_STATE_01 state) const {
    return std::ranges::any_of(Own().lHand, [=](const auto& card) { return card->cardState == state; });
}

Running CardManager_01::HandCardReturn() {
    EndDrag();
    if (cardUp() < 1) return {};
    Running last;
    for (const auto& card : Own().lHand) {
        if (const Running lowering = card->CardReturn(true, 0.1f)) last = lowering;
        if (table.IsPlaying()) card->EnableCollider(!table._bAuto);
    }
    ForgetSelection();
    Announce(SelectionChanged{});
    return last;
}

Running CardManager_01::SetAutoSelect() {
    _check_zivized.m_vtResultCard.clear();
    if (table.gStep < GAME_STEP_ZIVIZED::IS_REG_CHOICE || !Own()._bIs_Turn) return {};
    _check_zivized.GetAutoJokbo();
    Running last;
    if (!table._bAuto)
        for (const CardFace& face : CardList(_check_zivized.m_vtResultCard))
            if (Card_01* card = Own().Find(face)) last = card->CardUp();
    HighCardMsg();
    Announce(SelectionChanged{});
    return last;
}
