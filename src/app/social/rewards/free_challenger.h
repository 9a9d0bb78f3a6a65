#pragma once
#include "app/social/rewards/earning_popup.h"
#include "engine/device/audio.h"
#include "engine/motion/particles.h"
#include "engine/motion/tween.h"
#include "protocol/main/safe.h"

// Lets the player stop an arrow that turns over a dial, to win the amount to which it points.
class PANEL_FreeChallenger : public Popup<PANEL_FreeChallenger, EarningPopup> {
public:
    FIELD(Object, m_objArrow);
    FIELD(Sprite, m_sprLightEffect);
    FIELD(Label, m_lbChargeMoney);
    FIELD(Label, m_lbTime);
    FIELD(Button, m_btnStop);
    Ref<Particles> particleGold;
    Ref<Sprite> m_sprCoinOutput, m_sprCloseEffect;
    Ref<Panel> m_panelCloseEffect;

    void Show(const R_00_SHOW_FREECHARGEFORM01& info);
    void SuccessFreeChallenger(const R_00_SUCC_FREECHARGE01& success);
    void FailedFreeChallenger();
    void OnStop();

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;
    void AfterAnimation(int nValue) override;
    void OnClose() override;
    void OnFrame() override;

private:
    void StartAnimation();
    void EndAnimation();
    void StopButtonAnimation(bool bIsEnable);
    int PointedTo() const;
    void ShowMoney(int money);
    void OnNoGold();
    Routine SuccessAnimation();
    Routine MoveCoinOutput();
    Routine StartCloseAnimation();

    R_00_SHOW_FREECHARGEFORM01 info_;
    float _nRemainTime = 0;         // seconds until the next try
    int _nChargeMoney = 0;          // the amount to which the arrow points; 0 before it has turned
    bool _bAnimationStart = false;  // whether the arrow is turning
    bool _bChargeClose = true;      // false once gold was won, which then flies when the window closes
    Tween turning_;
    Ref<AudioSource> ticking_;
    Running light_;
};
