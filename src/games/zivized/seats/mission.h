#pragma once
#include "games/zivized/names.h"

// The missions of the Zivized table. In a duel with missions a list shows the multipliers of the plays.
class Mission_01 : public Mission {
public:
    static inline Ref<Mission_01> Instance;
    void OnStart() override;

protected:
    void Build() override;
    std::string TextFor(MISSION_TYPE_ZIVIZED type) const override;

private:
    void BuildPatterns();

    FIELD(Sprite, sprTitle);
    Ref<Panel> jokboInfoPenal;
};
