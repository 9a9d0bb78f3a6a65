#pragma once
#include "protocol/main/social.h"
#include "ui/view.h"

// Gives a figure its poses that go on, and an answer to taps. With `useCoolTime` taps have a budget that refills by one
// a second; whoever taps on without one is not heard for a while.
class SkeletonAnimationHandler : public Component {
public:
    bool useCoolTime = false;
    float maxTime = 3;  // seconds: how much the budget holds, and how long nobody is heard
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

enum class __SPEAKTYPE { SOUND, TEXT };
enum class __DORUVOICE { NONE, GREETING_1 };

// The hostess: she winks, and says what the main server has her say.
class cDoruManager : public View {
public:
    static cDoruManager* GetInstance() { return g_Instance.get(); }

    bool _bState = true;  // the server lets her speak; only kept
    bool _bSpeaking = false;
    FIELD(Sprite, m_sprFace);
    FIELD(Object, m_objMessage);
    FIELD(Label, m_lbMessage);

    void Speak(int type, int voice, const std::string& strMessage);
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
