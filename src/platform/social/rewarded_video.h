#pragma once
#include <string>

#include "engine/scene/object.h"

// A video of the advertising network that brings a reward if it is seen to its end.
class RewardedVideo : public Component {
public:
    Call loaded, shown, failed;
    Call completed, skipped;  // one of these two is called before `closed`
    Call closed;

    // Loads a video. `userId` tells the network who gets the reward.
    virtual void Load(const std::string& userId) = 0;
    virtual bool IsLoaded() const = 0;
    virtual void Show() = 0;

    // Creates a video for a place in the app; none if there is no advertising network.
    static RewardedVideo* Make(const std::string& zoneId);
};
