// The deal: the wooden box opens, and its bones fly to the seats.
#include <algorithm>

#include "games/domino/hand/card_manager.h"
#include "games/domino/sounds.h"
#include "games/domino/timers.h"
#include "games/table/layers.h"
#include "games/table/seat/seats.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"

namespace {

constexpr Vec2 kBox{476, 184};
constexpr float kBoxY = 10;

// Bones leave the box one after another; a long frame deals as many of them as are due in it.
class BonePace {
public:
    BonePace(TimeContainer deal, float gap) : deal_(std::move(deal)), gap_(gap) {}
    Routine Next() {
        for (early_ += gap_; early_ > 0 && !deal_.Done(); early_ -= Clock::Step()) co_await NextFrame();
    }

private:
    TimeContainer deal_;                  // once this timer is cut short, all bones are due
    float gap_, early_ = -Clock::Step();  // the current frame's time counts as passed, as it does for every movement
};

// Fills in what the server keeps secret: other players get as many unknown bones as the largest hand that was sent, or
// 7 if none was sent.
void FillIn(R_37_DIVIDE& deal) {
    constexpr size_t kUsual = 7;
    const auto isOther = [](const st37_DIVIDEDATA& share) {
        const TableSeat* seat = Seats::BySerial(share.stUSER.nSERIAL);
        return seat && !seat->IsMe();
    };
    if (std::ranges::none_of(deal.lUSERS, isOther))
        Seats::Each([&](const TableSeat& seat) {
            if (!seat.IsMe() && !seat.szID().empty()) deal.lUSERS.push_back({{seat.nSERIAL, seat.szID()}, {}});
        });
    size_t most = 0;
    for (const st37_DIVIDEDATA& share : deal.lUSERS) most = std::max(most, share.lBONES.size());
    for (st37_DIVIDEDATA& share : deal.lUSERS)
        if (isOther(share)) share.lBONES.resize(most ? most : kUsual);
}

}  // namespace

void CardManager_37::BuildBox() {
    const auto in = In(Layer({0, kBoxY}, TableLayer::kCards + 2)->object);
    m_sprDominoBox = Image({}, "BONE_BOX", kBox, "Domino");
    m_sprDominoBoxLight = Image({}, "LIGHT_EFFECT_0", {260, 130}, "Jackpot");
    parentObj = Layer({}, 1);
    {
        const auto above = In(Layer({}, 2)->object);
        m_sprDominoBoxCover = Image({}, "BONE_BOX", kBox + Vec2{16, 16}, "Domino");
    }
    for (const auto* part : {&m_sprDominoBox, &m_sprDominoBoxLight, &m_sprDominoBoxCover}) (*part)->SetAlpha(0);
    for (const auto* wood : {&m_sprDominoBox, &m_sprDominoBoxCover}) (*wood)->SetTint(Color::Hex(0xB07A45));
}

// Returns the place of the boneyard.
Vec3 CardManager_37::DeckPos() const { return object->LocalToWorld({560, 203}); }

Routine CardManager_37::Divide(R_37_DIVIDE deal) {
    co_await BoneBoxOpen();
    co_await cr_DominoCoverOpen();
    co_await cr_BoneDivide(deal);
    co_await CC::AlphaTween(m_sprDominoBox, 0,
                            GroupTimers(Timers_37::kDivideList)(SecondsOf(EM_TIME_37::SHOW_BONE_BOX)));
}

Routine CardManager_37::BoneBoxOpen() {
    const GroupTimers timer(Timers_37::kDivideList);
    const float show = SecondsOf(EM_TIME_37::SHOW_BONE_BOX);
    m_sprDominoBoxCover->object->SetLocalPosition({});
    CC::AlphaTween(m_sprDominoBoxCover, 0, 1, timer(show));
    co_await CC::AlphaTween(m_sprDominoBox, 0, 1, timer(show));
    LayInBox();
}

void CardManager_37::LayInBox() {
    constexpr int kRow = 7;
    constexpr float kScale = 0.5f, kPitch = 58, kLower = 10;
    for (int k = 0; k < static_cast<int>(box_.size()); ++k) {
        Card_37& bone = *box_[box_.size() - 1 - k];
        const float column = static_cast<float>(k % kRow) - 3, row = static_cast<float>(k / kRow);
        bone.object->SetLocalScale({kScale, kScale, 1});
        bone.object->SetLocalPosition({column * kPitch, 15 - kLower * row});
        bone.SetDepth(BONECOUNT - k);
        bone.SetAlpha(1);
    }
}

Routine CardManager_37::cr_DominoCoverOpen() {
    const GroupTimers timer(Timers_37::kDivideList);
    const float open = SecondsOf(EM_TIME_37::BONE_BOX_OPEN);
    Announce(SOUNDIDX_37::E_BoxOpen);
    CC::MoveLocal(m_sprDominoBoxCover, {400, 0}, timer(open));
    CC::AlphaTween(m_sprDominoBoxCover, 0, timer(open));
    CC::AlphaTween(m_sprDominoBoxLight, 0, 1, timer(open * 0.6f));
    co_await CC::Scale(m_sprDominoBoxLight, {1, 1, 1}, {1.5f, 4, 1}, timer(open * 0.6f));
    CC::AlphaTween(m_sprDominoBoxLight, 0, timer(0.6f));
}

// Deals to one seat after the other. The remaining bones leave the box last.
Routine CardManager_37::cr_BoneDivide(R_37_DIVIDE deal) {
    BonePace pace({Timers_37::kDivideList, 1}, SecondsOf(EM_TIME_37::DIVIDE_BONE_MOVE_DELAY));
    Running last;
    Announce(SOUNDIDX_37::E_GameStart);
    if (const TableSeat* own = Seats::At(0)) Announce(BoneVoice{SOUNDIDX_37::M_Start, own->nSex});
    const int sun = std::max(Domino().nSunPlayer, 0);
    FillIn(deal);
    for (int step = 0; step < SeatPlaces::kSeats; ++step) {
        const int seat = (sun + step) % SeatPlaces::kSeats;
        const TableSeat* player = Seats::At(seat);
        const auto share = std::ranges::find_if(
            deal.lUSERS, [&](const auto& one) { return player && player == Seats::BySerial(one.stUSER.nSERIAL); });
        if (share == deal.lUSERS.end()) continue;
        const size_t count = share->lBONES.size();
        const float scale = SeatPlaces::BoneSizeCheck(seat, count);
        for (size_t b = 0; b < count; ++b) {
            Card_37* bone = FromBox();
            if (!bone) break;
            Announce(SOUNDIDX_37::E_BoneMove);
            Join(*bone, seat);
            if (Domino().IsOwn(seat)) bone->Take(share->lBONES[b]);
            last = Start(cr_BoneDivideMove(bone, seat, SeatPlaces::SlotOf(seat, b, count), scale));
            co_await pace.Next();
        }
    }
    const std::vector<Ref<Card_37>> left(box_.rbegin(), box_.rend());
    for (int count = 0; const auto& bone : left) {
        last = Start(LeaveOver(bone, ++count));
        co_await pace.Next();
    }
    if (last) co_await last;
}

Routine CardManager_37::cr_BoneDivideMove(Ref<Card_37> bone, int seat, Vec2 slot, float scale) {
    const GroupTimers timer(Timers_37::kDivideList);
    const float move = SecondsOf(EM_TIME_37::DIVIDE_BONE_MOVE);
    CC::Scale(bone, {scale, scale, 1}, timer(move));
    co_await CC::MoveLocal(bone, slot, timer(move), Curve::Smooth());
    if (Domino().IsOwn(seat)) OpenOwn(*bone, bone->bone);
}

// Fades out a bone that wasn't dealt, on its way to the boneyard if there is one. `count` numbers these bones from 1.
Routine CardManager_37::LeaveOver(Ref<Card_37> bone, int count) {
    const GroupTimers timer(Timers_37::kDivideList);
    const float move = SecondsOf(EM_TIME_37::DIVIDE_BONE_MOVE);
    Announce(SOUNDIDX_37::E_BoneMove);
    if (HasDeck(Domino().nRULE1)) CC::Move(bone, bone->object->Position(), DeckPos(), timer(move), Curve::Smooth());
    co_await CC::AlphaTween(bone->Face(), 0, timer(move));
    Announce(DeckCounted{count});
}
