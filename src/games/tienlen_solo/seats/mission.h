#pragma once
#include "core/text/language.h"
#include "core/text/tables/tienlen_solo.h"
#include "games/climbing/seats/mission.h"
#include "games/tienlen_solo/names.h"

// The missions of the table for two. Only the server knows the multipliers of missions with straights.
class Mission_02 : public Mission {
protected:
    void Build() override {
        Mission::Build();
        const auto in = In(missionPanel->object);
        Image({35, 25}, InLanguage("LABEL_MISSION", Ending::kSolo), {130, 34}, "Zivized");
    }
    std::string TextFor(MISSION_TYPE_ZIVIZED type) const override {
        return TextOf(static_cast<LTEXTTIENLENSOLOIDX>(static_cast<int>(type) + 1));
    }
    int MultiplierOf(MISSION_TYPE_ZIVIZED type) const override {
        return type > MISSION_TYPE_ZIVIZED::M_T_TRIPLE ? 1 : Mission::MultiplierOf(type);
    }
    // The hearts at the seats replace the one on the panel.
    void ShowOnAll(bool bAnimated) override {
        Mission::ShowOnAll(bAnimated);
        bAnimated ? Later(1, CALL(ClosePanelHeart)) : heartPanels[0]->SetHeart(0);
    }

    bool OpensAgain() const override { return false; }

private:
    void ClosePanelHeart() {
        if (is_Multi2()) heartPanels[0]->HeartAniRev(0.7f);
    }
};
