#pragma once
#include "platform/social/facebook.h"

// Finds the player's id on Facebook, invites friends there and shares things. Signing in to the game with a Facebook
// account is done elsewhere.
class cFacebookManager : public Component {
public:
    static inline Ref<cFacebookManager> _g_Instance;
    static cFacebookManager* GetInstance() { return _g_Instance.get(); }
    // The Facebook id from the last sign-in outside the login scene; empty if there was none.
    static inline std::string _strFacebookAssetID;
    // Ids of the friends invited through GetFriendList in this run, with commas between them.
    static inline std::string _strInviteIDArray;

    // Signs the player in to Facebook. `returnFunc` is not called if the player was signed in already.
    void Login(Call returnFunc);
    // Lets the player choose friends and invite them.
    void GetFriendList();
    // Share works only on a phone, AppShare on every device.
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
