/*
 * Keeps a hand as two parallel lists, the pictures in lHand and the values in user.Handcard, and
 * shows its score. TakeBone() appends to both lists, and SetBoneMod() empties and refills both, so
 * that an index means the same bone in each. ShowScore() works from the values and shows either
 * two counts or the animated label of a special hand. Both sit on the score_ layer, which
 * HideScore() switches off.
 */
#include <algorithm>

#include "core/text/language.h"
#include "games/rodave99/bones/position_manager.h"
#include "games/rodave99/seats/player_ui.h"
#include "games/rodave99/sound.h"
#include "games/rodave99/table/table_state.h"
#include "games/table/layers.h"
#include "ui/anim/ruvo.h"

// The bones in front of a player, and what they are worth.

namespace {

constexpr int kNine = 9;
constexpr float kSmall = 0.6f;

// The names stand in the order of the JOKBO values. A value outside the table gives an empty name;
// a negative one does too, because it becomes a huge size_t.
const char* LabelOf(JOKBO jokbo) {
    constexpr const char* kNames[] = {"", "T_DOUBLE_", "T_BIG_", "T_SMALL_", "T_TWIN_", "T_SIXDEVIL_"};
    const auto index = static_cast<size_t>(jokbo);
    return index < std::size(kNames) ? kNames[index] : "";
}

}  // namespace

void PlayerUI::BuildScore() {
    score_ = Layer({}, TableLayer::kMarks);
    const auto in = In(score_->object);
    for (Count& count : counts_) {
        count.back = Image({}, "PAD_NUM", {60, 60}, "Rodave99");
        // The digit is built inside its plate, so it moves, scales and hides with it.
        const auto inCount = In(count.back->object);
        count.digit = Image({}, "", {40, 52}, "Rodave99");
    }
    m_sprJokboLabel = Image({}, "", {170, 52}, "Rodave99");
    HideScore();
}

void PlayerUI::TakeBone(CardUI* card, const stBONE& bone) {
    card->bone = bone;
    lHand.emplace_back(card);
    user.Handcard.push_back(bone);
    // Depths are numbered again from 1 in row order, so the bones overlap in the same way after
    // SetBoneMod() has reordered them.
    for (size_t i = 0; i < lHand.size(); ++i) lHand[i]->SetDepth(static_cast<int>(i) + 1);
}

// PositionManager gives places on the table, while the pad, the counts and the label are placed
// relative to the seat, hence the subtraction of `own`: a seat at (100, 50) with its pad at (100,
// 90) puts the pad at (0, 40). The bones take their places unchanged.
void PlayerUI::Settle() {
    const Vec2 own = PositionManager::GetPlayerPos(Pos);
    sprBetMoneyBack->object->SetLocalPosition(PositionManager::GetBetMoneyPos(Pos) - own);
    const int count = static_cast<int>(lHand.size());
    for (int i = 0; i < count; ++i) lHand[i]->Put(PositionManager::GetCardPos(Pos, i, count, user.IsFold));
    const float scale = PositionManager::IsOwnRow(Pos) ? 1 : kSmall;
    const Vec2 left = PositionManager::GetCountPos(Pos, false) - own,
               right = PositionManager::GetCountPos(Pos, true) - own;
    const auto place = [=](const auto& sprite, Vec2 at) {
        sprite->object->SetLocalPosition(at);
        sprite->object->SetLocalScale({scale, scale, 1});
    };
    place(counts_[0].back, left);
    place(counts_[1].back, right);
    place(m_sprJokboLabel, (left + right) * 0.5f);
}

// Finds each wanted bone in the old hand by its number and moves it over. With bones 1, 2, 3, 4
// and the order 3, 1, 9, the result is 3, 1, 2, 4.
void PlayerUI::SetBoneMod(const List<stBONE>& bones, float seconds) {
    // The old references stay in `before`, which keeps the cards alive while lHand is rebuilt.
    std::vector<Ref<CardUI>> before = std::exchange(lHand, {});
    user.Handcard.clear();
    for (const stBONE& bone : bones) {
        const auto same = [number = BoneNumber(bone)](const auto& card) { return BoneNumber(card->bone) == number; };
        const auto found = std::ranges::find_if(before, same);
        if (found == before.end()) continue;
        TakeBone(found->get(), bone);
        // A bone that is taken can't be found again, so a number that comes twice in the order is
        // used once. lHand already holds its own reference by now.
        before.erase(found);
    }
    // A bone that is missing in the new order stays in the hand.
    for (const auto& card : before) TakeBone(card.get(), stBONE(card->bone));
    const int count = static_cast<int>(lHand.size());
    for (int i = 0; i < count; ++i) lHand[i]->Move(PositionManager::GetCardPos(Pos, i, count, user.IsFold), seconds);
}

void PlayerUI::OpenCards() {
    for (const auto& card : lHand)
        if (!card->IsOpen()) card->OpenCard();
}

// Two pairs that each score nine are a special hand, even if the server did not name it.
void PlayerUI::ShowScore() {
    // Fewer than three bones make no score, and whatever is on show stays as it is.
    if (user.Handcard.size() < 3) return;
    const MixBone score(user.Handcard);
    const bool nines = score.LeftSum == kNine && score.RightSum == kNine && user.Handcard.size() == 4;
    if (nines && user.Jokbo == JOKBO::NONE) user.Jokbo = JOKBO::DOUBLE;
    // JOKBO::DOUBLE alone isn't enough: with sums of 9 and 7 the counts are shown, not the label.
    const bool special = nines || user.Jokbo > JOKBO::DOUBLE;
    score_->object->SetActive(true);
    score_->SetAlpha(1);
    // A label that is still playing would go on changing the same sprite.
    playing_.Stop();
    const std::array sums{score.LeftSum, score.RightSum};
    for (size_t side = 0; side < counts_.size(); ++side) {
        const bool nine = sums[side] == kNine;
        counts_[side].back->object->SetActive(!special);
        counts_[side].back->SetSprite(nine ? "9_1" : "PAD_NUM");
        // A nine has its own plate and needs no digit. A 7 keeps the common plate and gets
        // NUM_SET_7.
        counts_[side].digit->SetSprite(nine ? "" : "NUM_SET_" + std::to_string(sums[side]));
    }
    m_sprJokboLabel->object->SetActive(special);
    if (special) playing_ = Start(PlayLabel(LabelOf(user.Jokbo)));
}

// Takes the name by value, because the routine goes on after the caller's string is gone. It runs
// through seven pictures, 0 to 6, at 0.9 / 7 or about 0.13 seconds each.
Routine PlayerUI::PlayLabel(std::string name) {
    constexpr float kFrame = 0.9f / 7;
    constexpr int kLast = 6;
    m_sprJokboLabel->SetAtlas(InLanguage("Rodave99", Ending::kPlainEnglish));
    m_sprJokboLabel->SetSprite(name + "0");
    co_await RuvoCoroutines::AniSprite(m_sprJokboLabel, name, kFrame, 0, kLast);
}

void PlayerUI::HideScore() {
    playing_.Stop();
    score_->object->SetActive(false);
}

void PlayerUI::Clear() {
    for (const auto& card : lHand) card->Leave();
    lHand.clear();
    user.GameEnd();
    total_ = 0;
    sprBetMoneyBack->Hide();
    // Reads user.IsFold, so it has to follow user.GameEnd().
    HideBetSign();
    HideScore();
    SetWaitingMsg(false);
}
