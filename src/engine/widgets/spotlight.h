#pragma once
#include "engine/widgets/widget.h"

// Draws some objects and their children a second time in the layer of this component, so that they stay bright above a
// veil. The objects themselves stay where they are.
class Spotlight : public Component {
public:
    std::vector<Ref<Object>> lit;

    void OnFrame() override;

private:
    class Twin;
    std::vector<Widget*> Shown() const;

    std::vector<Ref<Twin>> twins_;
};
