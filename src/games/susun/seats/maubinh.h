#pragma once
#include "ui/view.h"

// A special hand of all thirteen cards is celebrated: lights turn behind its title.
class MaubinhBanner_05 : public View {
public:
    void Clear();
    // Softly, all of it.
    void FadeOut();

protected:
    void Build() override;
    // The lights, the background and then the title; they go on until they are cleared.
    void Begin();
    virtual void MauBinhStart();

    Ref<Panel> panel_;
    FIELD(Sprite, m_sprMaubinh);
    FIELD(Sprite, m_sprMaubinhBg);
    FIELD(Sprite, m_sprMaubinhRotateLight);
    FIELD(Sprite, m_sprMaubinhAutoLight);  // comes once the background stands

private:
    void AutoRotateLight();

    std::vector<Running> turning_;
};

// At its player's seat. After a while only the title goes on.
class PartnerMaubinhAnimaition_05 : public MaubinhBanner_05 {
public:
    void MaubinhAni();

private:
    Routine Dim();
};

// A richer one, with a tiger that leaves its crown to the title.
class MaubinhAnimaition_05 : public MaubinhBanner_05 {
public:
    void MyMaubinhAni();
    // It ends in a flash.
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
