/*
 * Moves a fixed set of bones between the box, the hands and the board. Build creates them once,
 * and GAMERESET puts them all back into box_, which works as a stack. FromBox takes the next bone,
 * Join adds it to a hand, and Release hands a played one to the caller. After a hand changes,
 * BoneTransform works out each slot from the bone's index and the hand's size. The dragged bone
 * and the picked one are tracked separately, so that this layout doesn't disturb them.
 */
#include "games/domino/hand/card_manager.h"

#include <algorithm>

#include "core/text/tables/domino.h"
#include "games/domino/sounds.h"
#include "games/domino/timers.h"
#include "games/table/layers.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"

using SeatPlaces::BoneSizeCheck;

void CardManager_37::Build() {
    Instance = this;
    for (int seat = 0; seat < SeatPlaces::kSeats; ++seat) {
        Panel* panel = Layer(SeatPlaces::kHand[seat], TableLayer::kCards + 1);
        m_objPlayerCardDummy[seat] = panel;
    }
    BuildBox();
    BuildHint();
    BoneCenterArray_37::Instance->onTap = [this](Vec2 at) { OnBoard(at); };
    // Any bone may end up in the player's own hand, so all of them listen for touches from the
    // start; OpenOwn enables the touch later.
    for (auto& bone : cardInfo) {
        bone = ADD(Card_37, parentObj->object);
        HearTouches(*bone);
    }
    // Comes last because it needs the hand panels, parentObj and the bones. It also fills box_ for
    // the first time.
    GAMERESET();
}

void CardManager_37::BuildHint() {
    const auto in = In(Layer({}, TableLayer::kMarks)->object);
    tapTable_ = Group({});
    const auto inHint = In(tapTable_.get());
    Sprite* plate = Image({}, "PLATE_DARK", {100, 36});
    Label* words = Text({0, 1}, 400, DOMINOLTEXTUIIDX::T_TAPTABLE, {24, Style::kGold, "bold"});
    InEveryLanguage([plate, words = Ref(words)] { plate->SetWidth(static_cast<int>(words->PrintedSize().x) + 40); });
}

void CardManager_37::GAMERESET() {
    held_ = nullptr;
    DropChoice();
    // Must run before the hands are emptied, since it finds the bones to unmark through hands[0].
    RegisterBoneFind(false);
    BoneReSet();
    for (Hand& hand : hands) hand.clear();
    for (int seat = 0; seat < SeatPlaces::kSeats; ++seat) ScaleHand(seat, SeatPlaces::kHandScale[seat]);
    // Reversed because FromBox takes from the back: cardInfo[0] is the first bone to leave.
    box_.assign(cardInfo.rbegin(), cardInfo.rend());
    for (const auto& bone : cardInfo) {
        constexpr Vec2 kParked{2000, 2000};
        bone->Reset();
        // A movement still running would carry the bone away from the parking place set below.
        bone->StopAll();
        bone->object->SetParent(parentObj->object, false);
        bone->object->SetLocalPosition(kParked);
        bone->object->SetLocalAngles({});
        bone->object->SetLocalScale({1, 1, 1});
    }
}

// Enlarges an opened hand if there is room. The hand at the bottom is large anyway.
void CardManager_37::EnlargeOpened(int seat) {
    constexpr float kLargest = 1.15f, kBeside = 5.4f;  // kBeside: how many bones fit side by side at scale 1
    // Three bones would allow 1.8 and are capped at 1.15; six get 0.9. Counting at least one bone
    // avoids a division by zero for an empty hand.
    const float scale = std::min(kLargest, kBeside / static_cast<float>(std::max<size_t>(hands[seat].size(), 1)));
    if (seat != 0) ScaleHand(seat, std::max(scale, SeatPlaces::kHandScale[seat]));
}

Card_37* CardManager_37::FromBox() {
    if (box_.empty()) return nullptr;
    Card_37* bone = box_.back().get();
    box_.pop_back();
    return bone;
}

void CardManager_37::Join(Card_37& bone, int seat) {
    bone.object->SetParent(m_objPlayerCardDummy[seat]->object);
    hands[seat].push_back(&bone);
    bone.SetDepth(static_cast<int>(hands[seat].size()));
}

void CardManager_37::OpenOwn(Card_37& bone, const st37_BONE& known) {
    bone.Take(known);
    bone.CardSpriteOpen();
    bone.touch->SetEnabled(true);
}

void CardManager_37::BringBack(int seat, const List<st37_BONE>& bones) {
    for (const st37_BONE& known : bones) {
        Card_37* bone = FromBox();
        if (!bone) break;
        Join(*bone, seat);
        if (Domino().IsOwn(seat)) OpenOwn(*bone, known);
    }
    // Laid out once after the loop, because slots and scale depend on the final number of bones.
    BoneTransform(seat, 0);
}

void CardManager_37::BringBackDeck(int count) {
    for (const auto& bone : box_) {
        bone->object->SetPosition(DeckPos());
        // The bones stay invisible at the boneyard until one is drawn and BoneTransform shows it.
        bone->SetAlpha(0);
    }
    // Never announces more bones than the box holds: a count of 20 with 14 left becomes 14.
    Announce(DeckCounted{std::clamp(count, 0, static_cast<int>(box_.size()))});
}

Card_37* CardManager_37::Release(int seat, const st37_BONE& bone) {
    Hand& hand = hands[seat];
    // The own hand is searched by nIDX. Bones in other hands are unknown, so the last one stands
    // in and gets its identity from Take below.
    const auto found = Domino().IsOwn(seat)
                           ? std::ranges::find_if(hand, [&](const auto& one) { return one->bone.nIDX == bone.nIDX; })
                       : hand.empty() ? hand.end()
                                      : hand.end() - 1;
    if (found == hand.end()) return nullptr;
    Card_37* played = found->get();
    if (seat == 0) BoneReSet(), DropChoice();
    hand.erase(found);
    played->Take(bone);
    BoneTransform(seat);
    return played;
}

void CardManager_37::BoneTransform(int seat, float time) {
    const Hand& hand = hands[seat];
    const float scale = BoneSizeCheck(seat, hand.size());
    const GroupTimers timer(Timers_37::kBoneArrayList);
    for (size_t n = 0; n < hand.size(); ++n) {
        // The dragged bone still counts in n and in the size, so its slot stays free for its
        // return.
        if (hand[n] == held_) continue;
        const Vec2 slot = SeatPlaces::SlotOf(seat, n, hand.size());
        hand[n]->SetAlpha(1);
        hand[n]->Raise(false);
        if (hand[n] != obj_ChoiceCard) hand[n]->SetDepth(static_cast<int>(n) + 1);
        if (time > 0) {
            CC::Scale(hand[n], {scale, scale, 1}, timer(time), Curve::Smooth());
            CC::MoveLocal(hand[n], slot, timer(time), Curve::Smooth());
        } else {
            hand[n]->object->SetLocalScale({scale, scale, 1});
            hand[n]->object->SetLocalPosition(slot);
        }
    }
}

void CardManager_37::SetMyBones() {
    for (const auto& bone : hands[0]) {
        bone->StopAll();
        bone->CardSpriteOpen();
    }
    BoneTransform(0, 0);
}

void CardManager_37::Cardscale(Card_37& bone) {
    constexpr std::array kLarge{1.f, 0.9f, 0.85f, 0.8f, 0.65f};
    // Maps the hand's size to an index from 0 to 4. With 10 bones the enlarged one gets 0.85 and
    // the others rest at 0.7; below 8 it gets 1, above 12 it stays at 0.65.
    const size_t count = std::clamp<size_t>(hands[0].size(), 8, 12);
    const auto scale = [](Card_37& one, float size) { one.object->SetLocalScale({size, size, 1}); };
    if (m_objScaleCard && m_objScaleCard != &bone) scale(*m_objScaleCard, BoneSizeCheck(0, hands[0].size()));
    m_objScaleCard = &bone;
    scale(bone, kLarge[count - 8]);
}

Routine CardManager_37::AlphaClear(float Waittime, Ref<Card_37> bone) {
    co_await Seconds(Waittime);
    co_await CC::AlphaTween(bone->Face(), 0, 0.3f);
}

Routine CardManager_37::cr_DrawBone(st37_BONE bone, int seat) {
    Card_37* drawn = FromBox();
    if (!drawn) co_return;
    drawn->object->SetPosition(DeckPos());
    Join(*drawn, seat);
    if (Domino().IsOwn(seat)) OpenOwn(*drawn, bone);
    const float time = SecondsOf(EM_TIME_37::RECV_BONE_MOVE);
    BoneTransform(seat, time);
    // BoneTransform only starts the movement, so this waits equally long, on a timer of the same
    // group.
    co_await Delay(GroupTimers(Timers_37::kBoneArrayList)(time));
}

void CardManager_37::RegisterBoneFind(bool on) {
    offered_ = on;
    // When switched off, the && skips the board check and each mark is removed.
    for (const auto& bone : hands[0])
        bone->RegisterBoneMark(on && BoneCenterArray_37::Instance->FitsSomewhere(bone->bone));
    ShowWhere();
}

void CardManager_37::MyBoneAllReset() {
    BoneReSet();
    DropChoice();
    for (const auto& bone : hands[0]) bone->Cover();
}
