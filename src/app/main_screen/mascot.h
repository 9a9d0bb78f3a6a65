#pragma once
#include "protocol/main/social.h"
#include "ui/view.h"

// Plays a figure's looping poses and lets it react to taps. With `useCoolTime` a tap costs one second of a budget that
// refills with time. When too little is left, taps are ignored for a while.
class SkeletonAnimationHandler : public Component {
public:
    bool useCoolTime = false;
    float maxTime = 3;  // size of the budget, and how long taps are ignored, both in seconds
    bool m_block = false;
    float m_timer = 0;

    Figure* Skeleton();
    void SetIdle() { Skeleton()->SetAnimation(0, "idle", true); }
    void SetAnimation() { Skeleton()->SetAnimation(0, "animation", true); }
    void SetNormal() { Skeleton()->SetAnimation(0, "normal", true); }
    void Click();
    bool UseTime();

    void OnFrame() override;

private:
    void Unblock() { m_block = false; }
    Ref<Figure> skeleton_;
};

enum class __DORUVOICE { NONE, GREETING_1 };

// The hostess of the main screen. She winks, and says the lines that the main server sends.
class cDoruManager : public View {
public:
    static cDoruManager* GetInstance() { return g_Instance.get(); }

    bool _bState = true;  // whether the server lets her speak; stored but not used
    bool _bSpeaking = false;
    FIELD(Sprite, m_sprFace);
    FIELD(Object, m_objMessage);
    FIELD(Label, m_lbMessage);

    void Speak(SPEAKTYPE type, int voice, const std::string& strMessage);
    void SetWink(float fStartTime);
    void SetFaceSprite(int nFace) { m_sprFace->SetSprite("FACE_" + std::to_string(nFace)); }
    void StopSpeak();
    void SetState(bool bState) { _bState = bState; }
    void OnMaskClick();

    void Build() override;
    void OnCreate() override;
    void OnStart() override;

private:
    static inline Ref<cDoruManager> g_Instance;

    void HearState(const R_00_REF_DORUSTATE01& state) { SetState(state.nSPEAKOFF != 1); }
    void HearSpeech(const R_00_SHOW_DORUSPEAKING01& speech);
    void ToggleFace() { m_sprFace->object->SetActive(!m_sprFace->object->ActiveSelf()); }
    void SizeBalloon();
    Routine StartWink(float fStartTime);
    Routine StartSpeak();

    Ref<SkeletonAnimationHandler> body_;
    Ref<Sprite> balloon_;
    Running wink_, speech_;
};
