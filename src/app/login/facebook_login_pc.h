#pragma once
#include "ui/view.h"

// Signs in through Facebook on a desktop: the player does it in the browser, and the web API tells when that is done.
class cFacebookLoginForPC : public Component {
public:
    static inline Ref<cFacebookLoginForPC> _g_Instance;
    static cFacebookLoginForPC* GetInstance() { return _g_Instance.get(); }

    // One at a time.
    void OnFacebookLogin();

    void OnCreate() override { _g_Instance = this; }

private:
    Routine LogIn();
    static void GiveUp(Words reason);
    Running running_;
};
