#pragma once
#include <array>

#include "app/social/rewards/earning_popup.h"
#include "protocol/main/rewards.h"

// Rewards playing every day. A gauge has six steps that each pay gold, and a wheel shows on how many days the player
// has come.
class PANEL_AttendReward : public Popup<PANEL_AttendReward, EarningPopup> {
public:
    static constexpr int _nStepCount = 6;

    std::array<Ref<Button>, _nStepCount> m_arrBtnStep;  // captioned with the gold that the step pays for each day
    FIELD(Object, m_objRoulette);
    FIELD(Sprite, m_sprWheel);
    FIELD(Sprite, m_sprRouletteSelect);
    FIELD(Sprite, m_sprGauge);
    FIELD(Label, m_lbGuide);
    std::array<Ref<Sprite>, 2> m_arrRouletteLight;
    std::array<Ref<Sprite>, _nStepCount> m_arrMark;  // a coin, or a tick once the gold has been claimed

    void Show(const R_00_SHOW_ATTENDINFO01& info);
    void UpdateInfo(const R_00_SHOW_ATTENDINFO01& info);
    void OnStep(int step);

    void Build() override;
    void OnCreate() override;
    void AfterAnimation(int nValue) override;

private:
    void BuildGauge();
    void BuildWheel();
    void BuildRewardShow();
    void Hear(const R_00_SHOW_ATTENDINFO01& info);
    void Reset();
    void SetReward();
    float GetTotalGauge() const;

    Routine SlideWheel();
    Routine FillGauge();
    Routine TurnWheel(int days);
    Routine Turn(float degrees);
    Routine BlinkLights();

    Routine StartReceiveAnimation(int step, int money, int days);
    void EffGoldShaping(int money);
    void SendCoins(int count);

    R_00_SHOW_ATTENDINFO01 _info;
    int _nReceiveStep = 0;           // the step that was claimed, until the server answers; 0: none
    bool _bIsPlayAnimation = false;  // nothing can be claimed while it is true

    Ref<Panel> sprEffParent;
    Ref<Object> amount_;
    Ref<Sprite> sprStartDummy, sprEffBG, sprMultiDummy, sprMulti, sprEffNum;
};
