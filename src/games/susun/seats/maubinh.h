#pragma once
#include "ui/view.h"

// A special hand of all thirteen cards is celebrated at its player's seat: lights turn behind its title. After a while
// only the title goes on.
class PartnerMaubinhAnimaition_05 : public View {
public:
    void MaubinhAni();
    void Clear();

protected:
    void Build() override;

private:
    Routine Celebrate();

    Ref<Panel> panel_;
    FIELD(Sprite, m_sprMaubinh);
    FIELD(Sprite, m_sprMaubinhBg);
    FIELD(Sprite, m_sprMaubinhRotateLight);
    std::array<Running, 3> turning_;
    Running showing_;
};
