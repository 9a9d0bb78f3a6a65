#pragma once
#include "games/zivized/names.h"
#include "ui/anim/time_container.h"
#include "ui/view.h"

// A chart of play patterns, the lowest one first. The player can roll it up.
class JokboInfoObj : public View {
public:
    static inline Ref<JokboInfoObj> Instance;
    void OnCreate() override { Instance = this; }
    void OnStart() override;

    // Lights up a row during `t3`, and lets it go out during `t4`.
    Routine effectOver(int type, TimeContainer t3, TimeContainer t4);

protected:
    void Build() override;

private:
    void LockBtnClick();
    void JokboPanelMove(bool enable, float time);
    void SetLockBtn();
    void OnLeadDrawn(const LeadDrawn& draw);

    std::vector<Ref<Sprite>> effects;
    FIELD(Button, btnLock);
    Ref<Panel> window_, panel_;
    Running fading_;
    bool isLocked = false;
};
