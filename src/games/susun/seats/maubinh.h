#pragma once
#include "ui/view.h"

// Celebrates a special hand of all thirteen cards: lights turn behind its title.
class MaubinhBanner_05 : public View {
public:
    void Clear();
    // Fades everything out.
    void FadeOut();

protected:
    void Build() override;
    // Starts the celebration. The title follows a little later.
    void Begin();
    virtual void MauBinhStart();

    Ref<Panel> panel_;
    FIELD(Sprite, m_sprMaubinh);
    FIELD(Sprite, m_sprMaubinhBg);
    FIELD(Sprite, m_sprMaubinhRotateLight);
    FIELD(Sprite, m_sprMaubinhAutoLight);  // appears once the background is there

private:
    void AutoRotateLight();

    std::vector<Running> turning_;
};

// The celebration at the seat of the player with the special hand.
class PartnerMaubinhAnimaition_05 : public MaubinhBanner_05 {
public:
    void MaubinhAni();

private:
    Routine Dim();
};

// A richer celebration, with a tiger that leaves its crown above the title. The app doesn't use it today.
class MaubinhAnimaition_05 : public MaubinhBanner_05 {
public:
    void MyMaubinhAni();
    // Shows a flash. The lights and the title stay.
    void MaubinhStop();

protected:
    void Build() override;
    void MauBinhStart() override;

private:
    Routine Tiger();
    Routine MaubinhSizeZero();

    FIELD(Sprite, m_sprMaubinhTiger);
    FIELD(Sprite, m_sprMaubinhTigerLight);
    FIELD(Sprite, m_sprMaubinhCrown);
    FIELD(Sprite, m_sprMaubinhEff);
    FIELD(Object, m_sprMaubinhCrownPos);
};
