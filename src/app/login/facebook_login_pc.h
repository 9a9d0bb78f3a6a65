#pragma once
#include "ui/view.h"

// Signs in through Facebook on a desktop: the player does it in the browser, and the web API tells when that is done.
class cFacebookLoginForPC : public Component {
public:
    static inline Ref<cFacebookLoginForPC> _g_Instance;
    static cFacebookLoginForPC* GetInstance() { return _g_Instance.get(); }

    // One at a time.
    void OnFacebookLogin();
    // Asks anew whether he is done there.
    void checkStart();
    // Both steps with servers that still answer with pages.
    void Callback_PCKey();
    void Callback_LoginCheck();

    void OnCreate() override { _g_Instance = this; }

private:
    struct Answers;
    static const Answers kValues, kPages;
    Routine LogIn(Answers answers);
    Routine Check(Answers answers);
    static void GiveUp(Words reason);
    std::string authKey;
    Running running_;
};
