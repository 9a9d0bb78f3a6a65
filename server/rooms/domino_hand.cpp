/*
 * Plays one hand of dominoes: it deals, checks and lays bones, draws, passes and settles the bets.
 * The chain is kept as a list of bones, a node for each with its neighbours, and the open places
 * where a bone may go. A caller checks a play with `MayPlay` or gets one from `Pick`, then gives
 * it to `Lay`, which acts for the seat in `turn` and returns the changes. `Winner` and `Settle`
 * just read the hands, so they can be asked at any time.
 */
#include "server/rooms/domino_hand.h"

#include <algorithm>

namespace {

constexpr size_t kDealt = 7;
constexpr int kFirst = static_cast<int>(emBONESEQ_37::BS_FIRST), kSecond = static_cast<int>(emBONESEQ_37::BS_SECOND);

// The place's bone must be in the chain, as the search result is used unchecked.
int PipsAt(const List<st37_BONE>& chain, const st37_REGPLACE& place) {
    const auto bone = std::ranges::find_if(chain, [&](const auto& one) { return one.nIDX == place.nBONEIDX; });
    return place.nBONESEQ == kFirst ? bone->nFIRST : bone->nSECOND;
}

// Fills in one direction of a link. `Lay` calls it for both bones, so that each knows the other.
void Link(st37_BONECHAIN_NODE& node, int half, int neighbour, int itsHalf) {
    (half == kFirst ? node.nFIRSTIDX : node.nSECONDIDX) = neighbour;
    (half == kFirst ? node.nFIRSTSEQ : node.nSECONDSEQ) = itsHalf;
}

}  // namespace

List<st37_BONE> DominoSet() {
    List<st37_BONE> set;
    // `second` starts at `first`, so each of the 28 bones appears once, lower half first. `nIDX`
    // is the position in this order: 0-0 to 0-6 are 0 to 6, and 1-1 is 7.
    for (int first = 0; first <= 6; ++first)
        for (int second = first; second <= 6; ++second) set.push_back({first, second, static_cast<int>(set.size())});
    return set;
}

DominoHand::DominoHand(int seats, emRULE_37 rule, int lead, std::mt19937& random)
    : rule(rule), lead(lead), deck(DominoSet()), turn(lead) {
    std::ranges::shuffle(deck, random);
    for (int seat = 0; seat < seats; ++seat) {
        auto& hand = hands.emplace_back();
        // Deals from the end of the deck. Four seats use up all 28 bones, so there can't be more.
        hand.assign(deck.end() - kDealt, deck.end());
        deck.resize(deck.size() - kDealt);
    }
    multi.assign(seats, 1);
    if (rule == emRULE_37::DRAW_MISSION) mission = 1 + static_cast<int>(random() % 6);
}

// The pointer leads into the chain's own list and must not be kept once that list changes.
const st37_REGPLACE* DominoHand::Place(int nREPLACE_NO) const {
    const auto& places = chain.lREG_PLACE_INFOS;
    const auto found = std::ranges::find_if(places, [=](const auto& one) { return one.nREGPLACE_NO == nREPLACE_NO; });
    return found == places.end() ? nullptr : &*found;
}

bool DominoHand::MayPlay(const Play& play) const {
    const auto held = std::ranges::find_if(hands[turn], [&](const auto& bone) { return bone.nIDX == play.nIDX; });
    if (held == hands[turn].end()) return false;
    if (chain.lREG_BONES.empty()) return true;
    const st37_REGPLACE* place = Place(play.nREPLACE_NO);
    return place && Fits(*held, *place, chain.lREG_BONES);
}

// Chooses the heaviest bone that fits.
auto DominoHand::Pick() const -> std::optional<Play> {
    std::optional<Play> best;
    // Starting at -1 lets 0-0 with its 0 points be chosen. Among equally heavy plays the first one
    // found stays.
    int most = -1;
    const auto consider = [&](const st37_BONE& bone, int place) {
        const int points = bone.nFIRST + bone.nSECOND;
        if (points > most && MayPlay({bone.nIDX, place})) most = points, best = {bone.nIDX, place};
    };
    for (const st37_BONE& bone : hands[turn]) {
        // An empty chain has no places to try, and `MayPlay` then ignores the number.
        if (chain.lREG_BONES.empty()) consider(bone, 0);
        for (const st37_REGPLACE& place : chain.lREG_PLACE_INFOS) consider(bone, place.nREGPLACE_NO);
    }
    return best;
}

// The play must have passed `MayPlay`, because the bone is taken from the hand without checking
// that it is there.
st37_UPDATE_BONECHAIN DominoHand::Lay(const Play& play) {
    auto& hand = hands[turn];
    const auto held = std::ranges::find_if(hand, [&](const auto& bone) { return bone.nIDX == play.nIDX; });
    // Copies the bone before `erase` makes `held` invalid. An index of -1 means no neighbour.
    st37_UPDATE_BONECHAIN update{.stREG_BONE = *held,
                                 .stREG_CHAIN_INFO = {play.nIDX, -1, 0, -1, 0},
                                 .stLINKED_CHAIN_INFO = {-1, -1, 0, -1, 0},
                                 .stTARGET_PLACE_INFO = {0, -1, 0}};
    hand.erase(held);
    const auto open = [&](int half) { update.lNEW_PLACE_INFOS.push_back({++places_, play.nIDX, half}); };
    if (const st37_REGPLACE* place = Place(play.nREPLACE_NO)) {
        update.stTARGET_PLACE_INFO = *place;
        const int pips = PipsAt(chain.lREG_BONES, *place);
        // Joining at the mission's number raises the player's multiplier by one. The first bone
        // joins nothing and so never counts.
        if (pips == mission && rule == emRULE_37::DRAW_MISSION) ++multi[turn];
        // At an open 5, the bone 2-5 joins with its second half and leaves the 2 open. A double
        // joins with its first half.
        const int half = update.stREG_BONE.nFIRST == pips ? kFirst : kSecond;
        Link(update.stREG_CHAIN_INFO, half, place->nBONEIDX, place->nBONESEQ);
        for (auto& node : chain.lCHAIN_INFOS) {
            if (node.nMYIDX != place->nBONEIDX) continue;
            Link(node, place->nBONESEQ, play.nIDX, half);
            update.stLINKED_CHAIN_INFO = node;
        }
        open(half == kFirst ? kSecond : kFirst);
    } else {
        // The first bone has no neighbour, so both of its halves are open.
        open(kFirst);
        open(kSecond);
    }
    chain.lREG_BONES.push_back(update.stREG_BONE);
    chain.lCHAIN_INFOS.push_back(update.stREG_CHAIN_INFO);
    UpdateChain(chain.lREG_PLACE_INFOS, update);
    passes = 0;
    player = turn;
    // With an empty hand the turn stays with the player who has just finished.
    if (!hand.empty()) Next();
    return update;
}

List<st37_BONE> DominoHand::Draw(bool all) {
    List<st37_BONE> drawn;
    // Unless `all` is set, this stops as soon as some bone in the hand fits. Drawn bones join the
    // hand at once, so `Pick` takes them into account. Nothing is drawn if a bone fits already.
    while (HasDeck(rule) && !deck.empty() && (all || !Pick())) {
        drawn.push_back(deck.back());
        hands[turn].push_back(deck.back());
        deck.pop_back();
    }
    return drawn;
}

void DominoHand::Pass() {
    // Counts passes in a row, since `Lay` sets the number back to 0.
    ++passes;
    Next();
}

int DominoHand::Points(int seat) const {
    int points = 0;
    for (const st37_BONE& bone : hands[seat]) points += bone.nFIRST + bone.nSECOND;
    return points;
}

// An empty hand wins even against one that holds nothing but 0-0.
std::pair<bool, int> DominoHand::Rank(int seat) const { return {!hands[seat].empty(), Points(seat)}; }

int DominoHand::Winner() const {
    const int seats = static_cast<int>(hands.size());
    int best = lead;
    // Goes round from the lead and replaces the best only by a lower rank, so a tie goes to the
    // seat that comes first. With lead 2 of 4 the order is 2, 3, 0, 1.
    for (int next = 1; next < seats; ++next)
        if (const int seat = (lead + next) % seats; Rank(seat) < Rank(best)) best = seat;
    return best;
}

bool DominoHand::IsTied() const {
    const int winner = Winner();
    for (int seat = 0; seat < static_cast<int>(hands.size()); ++seat)
        if (seat != winner && Rank(seat) == Rank(winner)) return true;
    return false;
}

std::vector<int64_t> DominoHand::Settle(int64_t ante, const std::vector<int64_t>& money) const {
    const int winner = Winner();
    std::vector<int64_t> won(hands.size());
    int points = 0;
    for (int seat = 0; seat < static_cast<int>(hands.size()); ++seat) points += seat == winner ? 0 : Points(seat);
    // A lone loser holding just 0-0 thus pays for one point. If another loser has points, a hand
    // of 0-0 pays nothing.
    const int least = points == 0;  // the least points to pay for: 1 if the losers have none at all
    for (int seat = 0; seat < static_cast<int>(hands.size()); ++seat) {
        if (seat == winner) continue;
        // With an ante of 100 and a winner's multiplier of 2, 12 points cost 2400, but no more
        // than the loser's money. The winner gets exactly what the others pay, so the results add
        // up to 0.
        won[seat] = -std::min(ante * std::max(Points(seat), least) * multi[winner], money[seat]);
        won[winner] -= won[seat];
    }
    return won;
}
