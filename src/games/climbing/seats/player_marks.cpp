// The marks at a seat: ready, a pass, how many cards are left, the penalty for them, and the result.
#include <algorithm>

#include "games/climbing/seats/player.h"
#include "games/climbing/seats/rank_mark.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr float kFade = 0.3f, kDigit = 7;
constexpr Vec2 kPenalty{56, 66};
// The size and the place of the ready and pass marks, low on the photo.
constexpr Vec2 kTag{116, 40}, kLowTag{0, -21};
// The place of the number of cards and of the penalty at each seat, from the middle of the photo.
constexpr Vec2 kCount[]{{-60, 42}, {-98, 0}, {98, 0}, {98, 0}};

}  // namespace

void CardPlayer::BuildMarks() {
    const auto in = In(Layer(shape_.at, TableLayer::kMarks)->object);
    sprReady = Image(kLowTag, "ready", kTag, "Table");
    sprReady->SetAlpha(0);
    InEveryLanguage([this] { sprReady->SetSprite(ReadyMark()); });
    spr_Pass = Image(kLowTag, "", kTag, "Zivized");
    spr_Pass->SetAlpha(0);
    InEveryLanguage([this] { spr_Pass->SetSprite(PassMark()); });

    CardNum = Image(kCount[_nPos], "CARDS_LEFT", {}, "Zivized");
    CardNum->SetAlpha(0);
    {
        const auto inBadge = In(CardNum->object);
        Num10 = Image({-kDigit, 0}, "", {20, 28}, "Zivized");
        Num1 = Image({}, "", {20, 28}, "Zivized");
    }
    On<HandChanged>(&CardPlayer::CountCardNum);
    // Sets the digits for the start, before a HandChanged has arrived.
    CountCardNum({_nPos});

    spr13Penalty = Image(kCount[_nPos], "", kPenalty, "Zivized");
    spr13Penalty->SetAlpha(0);
    resultNum = Group({}, "ResultNum")->Add<ResultNum>([this](int64_t amount, const std::string& word, float seconds) {
        ShowOutcome(amount, word, seconds);
    });
}

void CardPlayer::CountCardNum(const HandChanged& changed) {
    if (changed.pos != _nPos || Table().CheckDuel) return;
    const size_t count = Hand().lHand.size();
    const auto digit = [](size_t value) { return "tienlen_num_" + std::to_string(value); };
    // With 13 cards the digits 1 and 3 stand 7 to the left and right of the middle. With 7 cards
    // the tens are switched off and the 7 moves to the middle.
    Num10->object->SetActive(count >= 10);
    Num10->SetSprite(digit(count / 10));
    Num1->SetSprite(digit(count % 10));
    Num1->object->SetLocalPosition({count >= 10 ? kDigit : 0, 0});
}

void CardPlayer::SetCardNumAlpha(bool crescendo, float time) {
    // A number that is fully visible isn't faded in again, which would make it flicker.
    if (Table().CheckDuel || (crescendo && CardNum->Alpha() == 1)) return;
    // Ends the fade that may still be running, since two of them would write the same alpha.
    cardNum_.Stop();
    cardNum_ = Start(RuvoCoroutines::AlphaChange(CardNum, crescendo ? 1.f : 0, time));
}

void CardPlayer::set_PassMark(bool bPass) {
    // Changes at once, so is_PassMark doesn't wait for the fade.
    _bShow_PassMark = bPass;
    pass_.Stop();
    pass_ = Start(RuvoCoroutines::AlphaChange(spr_Pass, bPass, kFade));
}

void CardPlayer::set13Penalty(float delay) {
    const size_t cards = Hand().lHand.size();
    // 13 cards get their own sprite, while 11 and 12 share one. The mark jumps for a hand of any
    // size, so the choice to call this is the caller's.
    if (cards >= 11) spr13Penalty->SetSprite(cards == 13 ? "PENALTY_13" : "PENALTY_11");
    if (IsMe()) {
        CardManager::Instance->HandCardReturn();
        Hand().EnableHandCard(false);
        Announce(SelectionChanged{});
    }
    penalty_.Stop();
    // Jump starts by putting the mark at its place beside the photo, which also brings it back
    // after HandCollecting has moved it onto the photo.
    penalty_ = Start(Jump(spr13Penalty, kCount[_nPos], kPenalty, delay));
}

void CardPlayer::HandCollecting(float time) {
    GatherCards(time);
    CC::MoveLocal(spr13Penalty, {}, time);
}

void CardPlayer::GatherCards(float time) {
    // The angle on the circle at which each seat's pile ends, for example 270 at the top.
    constexpr float kRadius = 100, kEnd[]{0, 360, 270, 0};
    const Vec3 center = ClimbingPositions::Instance->GetPos(_nPos)->LocalPosition();
    for (const auto& card : Hand().lHand) {
        // Turns the card's rotation into its angle on the circle: a rotation of 270 gives 90. An
        // upright card gives 360, which at the left seat is taken as 0, as it would otherwise
        // travel a full circle to reach the end angle 0.
        const float leans = 360 - card->object->AngleZ();
        card->ObjCircleMove(time, center, kRadius, _nPos == 3 && leans == 360 ? 0 : leans, kEnd[_nPos]);
    }
}

void CardPlayer::HideCard(float hideTime) {
    Each([=](CardPlayer& player) {
        // Skips seats without a player and players without cards, so their state stays as it is.
        if (player.szID().empty() || player.Hand().lHand.empty()) return;
        player.PlayerStateSetting(static_cast<int>(USERSTATE_01::US_PLAY));
        if (!player.IsMe()) player.GatherCards(hideTime);
    });
}

void CardPlayer::set_Result(const zivized::RESULT& result, float delay, float RollingTime, CoinTime coins,
                            const std::string& why) {
    resultNum->ResultNumSet(RollingTime, delay, result.stRESULTMONEY, why);
    // Coins leave in the first half of their time and land in the second, so a winner's money counts up later.
    const int64_t before = std::exchange(l_Money, result.stHAVEMONEY.stHAVEMONEY);
    moneyChangeRoutine.Stop();
    resultNum->labelSet(before, l_Money);
    // With a delay of 2, a flight of 1 and 0.5 after, the coins leave at 2.5. A loser's money then
    // counts from 2.5 to 3, and a winner's from 3 to 3.5. Without coins the count starts at the
    // delay and takes kFade seconds.
    const float half = coins.flight / 2, leave = delay + coins.after;
    moneyChangeRoutine =
        resultNum->labelRolling(lbMoney, std::max(half, kFade), l_Money > before ? leave + half : leave);
}

void CardPlayer::ShowVictory(float delay, float seconds) {
    std::vector<Ref<Object>> cards;
    if (const auto& plays = CardManager::Instance->lStack; !plays.empty() && Hand().lHand.empty())
        for (const auto& card : plays.back().lCard) cards.push_back(card->object);
    Win(0, delay, seconds, std::move(cards));
}

void CardPlayer::clear() {
    if (!IsShown()) return;
    Hand().lHand.clear();
    // The hand was emptied without announcing HandChanged, so the digits are refreshed by hand.
    CountCardNum({_nPos});
    penalty_.Stop();
    penalty_ = Start(RuvoCoroutines::AlphaChange(spr13Penalty, 0.f, 0.2f));
    // Without the check, a mark that is already hidden would start a needless fade.
    if (_bShow_PassMark) set_PassMark(false);
    resultNum->Clear();
}
