#pragma once
#include <string>

#include "engine/scene/object.h"

// A video of the advertising network that ends in a reward. What becomes of it is told in a later frame.
class RewardedVideo : public Component {
public:
    Call loaded, shown, failed;
    Call completed, skipped;  // whether it was seen to its end; then it closes
    Call closed;

    // `userId` tells the network whom it owes the reward.
    virtual void Load(const std::string& userId) = 0;
    virtual bool IsLoaded() const = 0;
    virtual void Show() = 0;

    // One for this place of the app; none where there is no network.
    static RewardedVideo* Make(const std::string& zoneId);
};
