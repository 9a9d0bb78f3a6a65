#pragma once
#include "app/popup/message_box.h"
#include "app/popup/web_view_popup.h"
#include "core/web/www_manager.h"
#include "platform/social/facebook.h"

// The login screen. Signs in with id and password or through Facebook.
class cLoginInterface : public View {
public:
    static inline Ref<cLoginInterface> g_Instance;
    static cLoginInterface* GetInstance() { return g_Instance.get(); }

    FIELD(Label, m_lbLogin);
    FIELD(Label, m_lbFBLogin);
    FIELD(Label, m_lbSignUp);
    FIELD(InputField, m_inputId);
    FIELD(InputField, m_inputPW);
    FIELD(Button, m_btnFindPW);
    FIELD(Sprite, m_sprMsg);
    FIELD(Label, test);  // messages for developers
    FIELD(Figure, intro);
    FIELD(Figure, snail);
    Ref<Object> pad;  // holds the buttons and inputs

    // Whether to sign in with the stored id and password after the loading.
    bool IsAutoLogin() const { return _bAutoLogin; }
    void SetAutoLogin(bool bAuto) { _bAutoLogin = bAuto; }
    // Whether to sign in through Facebook after the loading, unless IsAutoLogin().
    bool IsFacebookAutoLogin() const { return _bMobileAutoFBLoing; }
    void SetFacebookAutoLogin(bool bAuto) { _bMobileAutoFBLoing = bAuto; }

    void OnLogin();
    void OnFacebookLogin();
    void OnSignUp();
    void OnFindPassword();
    void OnSavedLogin();
    void OnQUIT();

    // Returns whether these can be an id and a password. If not, the ticker says why.
    static bool CheckLogin(const std::string& strID, const std::string& strPW);
    // Signs in. On a phone, the next start can then sign in by itself.
    static void SignIn(const std::string& strID, const std::string& strPW);
    static void OnCallLogin(const std::string& strID, const std::string& strPW);

    // Goes on after a sign-in through Facebook. `szMsg` holds the id and the session password, with a "|" between them.
    void FacebookIdConnection();
    void FacebookIdConnection(const std::string& szMsg);
    void CallFromWeb(const std::string& obj);

    static void ReturnQuit(QA_ACK ack);
    // The app does not use these four today.
    void ReturnReTryConnect(QA_ACK ack);
    void AskToReconnect();
    static void ReturnTryStartWebServerSet(QA_ACK ack);
    static void ReturnStoploading(QA_ACK ack);

    void Build() override;
    void OnCreate() override;
    void OnStart() override { Start(Begin()); }
    void OnFrame() override;

private:
    void BuildPad();
    Routine Begin();
    static void ApplySound();
    void ChooseAutoLogin();
    void ReturnDoneGetIMEI(bool bSuccess, const std::string& strResult);
    void ReturnDoneGetPushDeviceID(bool bSuccess, const std::string& strResult);

    // These belong to the sign-in through Facebook.
    void StartFacebook();
    void OnFBInitComplete();
    void OnHideApp(bool) { FB::ActivateApp(); }
    void LoginCallback(const FB::Result& result);
    void RequestFacebookKey(const std::string& user);
    void DoneGetFBkey(bool bIsSuccess, const std::string& strReturn);
    void DoneAuthFB(bool bIsSuccess, const std::string& strReturn);
    static std::string GetIP();
    void OnPageAnswer(const PageAnswer& answer);
    void OnFriendListSent(const FriendListSent& sent);

    Ref<Button> login_;
    bool _bAutoLogin = false, _bMobileAutoFBLoing = false, awaitsFacebook_ = false;
    std::string _strFBOpenID;
};
