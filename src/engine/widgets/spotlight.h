#pragma once
#include "engine/widgets/widget.h"

// Shows some objects once more, with all that hangs below them, in the layer that this component lies in: above a veil
// they stay bright. They keep their own places, and whatever moves, comes or goes there meanwhile is followed.
class Spotlight : public Component {
public:
    std::vector<Ref<Object>> lit;

    void OnFrame() override;

private:
    class Twin;
    std::vector<Widget*> Shown() const;

    std::vector<Ref<Twin>> twins_;
};
