#pragma once
#include "ui/view.h"

// Signs in through Facebook on a desktop, where the player does so in the browser.
class cFacebookLoginForPC : public Component {
public:
    static inline Ref<cFacebookLoginForPC> _g_Instance;
    static cFacebookLoginForPC* GetInstance() { return _g_Instance.get(); }

    // Starts the sign-in, unless one is already running.
    void OnFacebookLogin();
    // Asks the web API for a while whether the player has signed in.
    void checkStart();
    // For servers that still answer with HTML pages: the first starts the sign-in, the second only asks for its result.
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
