#pragma once
#include "app/popup/message_box.h"
#include "core/web/www_manager.h"

enum class LOADING_STEP { IDLE, GET_URL, GET_GAMEINFO, GET_FACEBOOK_REWARD, CHECK_VERSION, LOGIN, MAX };

// What has to be there before anybody can sign in: the addresses, the list of games, a version that may run, the common
// bundles. It shows how far that is, then the buttons. Steps that were done stay done until the app ends.
class cLoginUIManager : public View {
public:
    static inline Ref<cLoginUIManager> g_Instance;
    static cLoginUIManager* GetInstance() { return g_Instance.get(); }

    // One of them is on show at a time.
    FIELD(Object, m_objLoadingPad);
    FIELD(Object, m_objAssetBundle);
    FIELD(Object, m_objLoginButtonPad);  // built by the login controls
    FIELD(Bar, m_sprLoadingProgress);
    FIELD(Bar, m_sprAssetProgress);
    FIELD(Label, m_lbAssetPercent);
    FIELD(Label, m_lbAssetDown);
    FIELD(Object, m_objFacebookLoginReward);
    FIELD(Label, m_lbFacebookLoginReward);

    void StartLoading();
    void EnableLoadingPad(bool bEnable);
    void EnableAssetBundle(bool bEnable) { Enable(m_objAssetBundle, bEnable); }
    void EnableLoginButtonPad(bool bEnable);
    // A sign-in was refused.
    void EndLoading();
    void SetFacebookRewardText(const std::string& strRewardGold);

    // What the player reads during a download that has come so far; empty at its beginning.
    static std::string TipFor(float progress);

    // What signing in through Facebook brings; the loading goes on after it.
    void DoneGetFacebookRewardInfos(bool bSuccess, const std::string& strReturn);
    void ReturnReTry(QA_ACK ack);
    void ConnectDownloadPage(QA_ACK ack);

    void Build() override;
    void OnCreate() override;
    void OnFrame() override;

private:
    using Reply = void (cLoginUIManager::*)(bool bSuccess, const std::string& strReturn);
    using Step = void (cLoginUIManager::*)();

    void Enable(const Ref<Object>& pad, bool on);
    void OnLoginButtonsWanted();
    Routine EndIntro();

    void StartGetURLInfos();
    void DoneGetURL(bool bSuccess, const std::string& strReturn);
    void StartGetGameInfos();
    void DoneGetGameInfos(bool bSuccess, const std::string& strReturn);
    void StartCheckVersion();
    void DoneCheckVersion(bool bSuccess, const std::string& strReturn);
    void AssetBundle2Down() { RequestBundle("BG", &cLoginUIManager::EndMainAseet); }
    void EndMainAseet();

    // Shows in a bar how far a request is.
    cWWWManager::DelegateSetWWW Watch(std::function<float()>& progress);
    void Request(const std::string& address, Reply reply);
    // Whatever comes of it, `next` follows.
    void RequestBundle(const std::string& code, Step next);
    void returnAsset(bool bSuccess, const std::string& strReturn, Step next);
    void AskToRetry();

    LOADING_STEP _eStep = LOADING_STEP::IDLE;
    bool _bStartDownload = false;
    // How far the latest request of the steps and of the bundles is, 0..1.
    std::function<float()> _wwwCheckObject, _wwwAssetObject;
};
