#pragma once
#include <optional>

#include "ui/anim/skeleton_util.h"

// Shows the presents that are thrown at players. A present flies to a seat, lands and shows what is in it.
class AcEmoCol : public MonoSingleton<AcEmoCol> {
public:
    std::string move = "ACTION_MOVE";
    std::vector<std::string> actionList;  // for each present, the figure that shows what is in it
    std::optional<SkeletonUtil::Pool> m_pool;
    int initCount = 10;
    int sortingOrder = 1;
    Vec3 initScale{0.1f, 0.1f, 0.1f};
    // Whether the phone vibrates for a present to this seat. Returns nothing if the table has no such seat.
    std::function<std::optional<bool>(int seat)> ownSeat;

    AcEmoCol();
    // Places are in world coordinates. `endPlayer` is the seat where the present lands, or -1 for no vibration. Nothing
    // flies for an unknown present or seat.
    void PlayActionEmoticon(Vec3 startPos, Vec3 endPos, int idx, int endPlayer);
    void OnStart() override { Pool(); }

private:
    SkeletonUtil::Pool& Pool();
    std::optional<bool> Own(int seat) const { return seat != -1 && ownSeat ? ownSeat(seat) : std::nullopt; }
    Routine Fly(Vec3 startPos, Vec3 endPos, int idx, int endPlayer);
};
