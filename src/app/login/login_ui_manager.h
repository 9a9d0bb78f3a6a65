#pragma once
#include "app/popup/message_box.h"
#include "core/web/www_manager.h"

enum class LOADING_STEP { IDLE, GET_URL, GET_GAMEINFO, GET_FACEBOOK_REWARD, CHECK_VERSION, LOGIN, MAX };

// Prepares for signing in: loads the addresses and the list of games, checks the version, and loads the common bundles.
class cLoginUIManager : public View {
public:
    static inline Ref<cLoginUIManager> g_Instance;
    static cLoginUIManager* GetInstance() { return g_Instance.get(); }

    // At most one of these three is shown at a time.
    FIELD(Object, m_objLoadingPad);
    FIELD(Object, m_objAssetBundle);
    FIELD(Object, m_objLoginButtonPad);  // built by cLoginInterface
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
    // Called after a refused sign-in. Shows the login buttons.
    void EndLoading();
    void SetFacebookRewardText(const std::string& strRewardGold);

    // Returns the tip that the player reads at this point of a download; empty at its beginning.
    static std::string TipFor(float progress);

    // Handles the answer about the reward for signing in through Facebook.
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

    // Returns a callback that makes `progress` follow a request.
    cWWWManager::DelegateSetWWW Watch(std::function<float()>& progress);
    void Request(const std::string& address, Reply reply);
    // Loads a bundle and then calls `next`, even if the download fails, but not if the server refuses the bundle.
    void RequestBundle(const std::string& code, Step next);
    void returnAsset(bool bSuccess, const std::string& strReturn, Step next);
    void AskToRetry();
    void StopWith(Words text, MessageBox::returnFunc answer);
    Routine LoadAgainAfterMessage();

    LOADING_STEP _eStep = LOADING_STEP::IDLE;
    bool _bStartDownload = false;
    // Return the progress of the latest request for a step and for a bundle, 0..1.
    std::function<float()> _wwwCheckObject, _wwwAssetObject;
};
