#pragma once
#include "protocol/main/session.h"
#include "ui/view.h"

// Speech balloons that point to the main screen's buttons.
class GuideBalloons : public View {
public:
    // The buttons to which the balloons point.
    enum Place { PHOTO, SAVEMONEY, SAFE, UNUSED, OPTION, UNUSED2, QUEST, COUNT };

    void SetFirstLogin(const R_00_DATA_MAIUIDEINFO01& guide);
    void SetTodayFirstLogin(const R_00_DATA_MAIUIDEINFO01& guide);
    void SetEnterMain(int nCount);
    void Hide();

    void Build() override;
    void OnFrame() override;

private:
    void Begin();
    void Say(Place place, std::string text);

    std::array<Ref<Sprite>, COUNT> m_sprBallon;
    std::array<Ref<Label>, COUNT> m_lbBallon;
    bool _bBallonAni = false;
    float _fBallonTime = 0;
};
