#pragma once
#include "platform/social/facebook.h"

// What the app does through Facebook beside the sign-in with an account: who the player is there, whom he invited, and
// what he shares.
class cFacebookManager : public Component {
public:
    static inline Ref<cFacebookManager> _g_Instance;
    static cFacebookManager* GetInstance() { return _g_Instance.get(); }
    // The player's number there.
    static inline std::string _strFacebookAssetID;
    // Whom he has invited in this run.
    static inline std::string _strInviteIDArray;

    // `returnFunc` is called whether or not he signed in; not at all where he was signed in already.
    void Login(Call returnFunc);
    // He chooses friends and invites them; the service rewards him for it.
    void GetFriendList();
    // On a phone only.
    void Share(const std::string& strLinkURL, const std::string& strLinkName, const std::string& strCaption,
               const std::string& strImgURL);
    void AppShare(const std::string& strLinkURL, const std::string& strLinkName, const std::string& strCaption,
                  const std::string& strImgURL);

    void OnCreate() override;

private:
    void LoginCallback(const FB::Result& result);
    void CallFBFriends(const FB::Result& result);
    void CallFBInvite(const FB::Result& result);
    void Req_FBInviteReward();
    void ShareCallBackInfoserver(const FB::Result& result);

    Call _OnLoginReturnFunction;
};
