#pragma once
#include "games/zivized/names.h"
#include "ui/anim/time_container.h"
#include "ui/view.h"

// The chart of play patterns beside the table, the lowest one first. The player can push it away, and finds it so at
// his next table.
class JokboInfoObj : public View {
public:
    static inline Ref<JokboInfoObj> Instance;
    void OnCreate() override { Instance = this; }
    void OnStart() override;

    // A row lights up over `t3` and goes out over `t4`.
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
