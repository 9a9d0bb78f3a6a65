#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/http.h"
#include "engine/scene/object.h"

// The pages of the web API, in the order of their table.
enum class WEBURL {
    REQ_ACCOUNT_REGISTER,
    REQ_LOGIN,
    REQ_CONNECT_INFO,
    REQ_LOGIN_FACEBOOK,
    REQ_LOGIN_BOX,
    REQ_CHECK_VERSION,
    GET_USER_SILVER,
    GET_GAMES_INFO,
    GET_COUNTRYCODE,
    REQ_FACEBOOK_FRIEND_REWARD,
    REQ_GOLD_PURCHASES_BY_SILVER,
    URL_UPLOAD_PHOTO,
    URL_AUTH_PHOTO,
    URL_WAIT_PHOTO,
    URL_PAYMENT,
    REQ_IOS_PURCHASE_CHECK,
    REQ_ANDROID_PURCHASE_CHECK,
    REQ_FIND_PASSWORD,
    REQ_CHANGE_PASSWORD,
    REQ_SET_BOX_PASSWORD,
    REQ_FIND_BOX_PASSWORD,
    REQ_CHANGE_BOX_PASSWORD,
    GET_FACEBOOK_LOGIN_REWARD,
    GET_FACEBOOK_PC_LOGIN_KEY,
    GET_FACEBOOK_PC_LOGIN_URL,
    REQ_FACEBOOK_PC_CHECK_KEY,
    REQ_PHOTO_UPLOAD_PC,
    REQ_QNASITE,
    REQ_ASSETMAIN,
    GET_FACEBOOKKEY,
    REQ_FACEBOOKFRIEND,
    REQ_ADOP_CLIENT_CALLBACK,
    REQ_RANKLIST
};

struct CustomWWW {
    static Http Make(const std::string& url) { return Http::Get(url); }
    static Http Make(const std::string& url, std::string postData) {
        return Http::PostBytes(url, std::move(postData), "application/x-www-form-urlencoded");
    }
    static Http Make(const std::string& url, const Http::Fields& formData) { return Http::Post(url, formData); }
};

// What stands between a page's body marks.
std::optional<std::string> BodyOf(const std::string& page);

// Told when the list of friends was sent to the web server, or could not be.
struct FriendListSent {
    bool success;
};

// Knows where the pages of the web API are, once the configuration page has told, and asks them. Its requests are
// routines: the caller starts them, and they end with the caller.
class cWWWManager : public Component {
public:
    // Success, and the page's text or the reason why there is none.
    using DelegateReturn = Answer<bool, const std::string&>;
    // Gets the running request, to show how far it is.
    using DelegateSetWWW = Answer<const Http&>;

    static inline Ref<cWWWManager> _g_Instance;
    static cWWWManager* GetInstance() { return _g_Instance.get(); }

    static inline std::vector<std::string> _listURLList, _listURLListDomain;
    static inline std::string _strURL, _strURLPhoto, _strServerMsg;
    static inline int _nServerState = 1;  // 0: usable, 1: the server has a message instead
    static inline bool _bCompleteGetURL = false, _bIsCompleteGetFacebookRewardInfos = false,
                       _bIsCompleteGetGameInfos = false, _bIsCompleteCheckVersion = false;

    // Empty before the configuration page was read, and for a page that has no address.
    static std::string Get_UrlStatic(WEBURL eUrl) { return GetURL(static_cast<int>(eUrl)); }
    std::string Get_Url(WEBURL eUrl) const { return Get_UrlStatic(eUrl); }
    static std::string GetURL(int nURL);

    static bool IsCompleteGetURL() { return _bCompleteGetURL; }
    static int GetServerState() { return _nServerState; }
    static const std::string& GetServerMsg() { return _strServerMsg; }
    // Steps of the login scene that need not be done again.
    static void CompleteGetFacebookRewardInfos() { _bIsCompleteGetFacebookRewardInfos = true; }
    static void CompleteGetGameInfos() { _bIsCompleteGetGameInfos = true; }
    static void CompleteCheckVersion() { _bIsCompleteCheckVersion = true; }
    static bool IsCompleteGetFacebookRewardInfos() { return _bIsCompleteGetFacebookRewardInfos; }
    static bool IsCompleteGetGameInfos() { return _bIsCompleteGetGameInfos; }
    static bool IsCompleteCheckVersion() { return _bIsCompleteCheckVersion; }
    static void ClearInfos();
    static bool IsActiveNetwork();

    // Reads the configuration page. Answers whether the addresses are known and the server is usable, and its message.
    static Routine StartGetURLList_json(std::string strURL, DelegateSetWWW funcSetWWW, DelegateReturn returnFunc);
    static Routine StartDownloadURL(std::string strFullPathURL, DelegateSetWWW FuncSetWWW, DelegateReturn returnFunc);
    static Routine RequestPost(std::string url, Http::Fields formData, DelegateSetWWW FuncSetWWW,
                               DelegateReturn returnFunc);
    static Routine RequestPost(std::string url, DelegateSetWWW FuncSetWWW, DelegateReturn returnFunc);
    static Routine DownloadAssetInfo(std::string strFullPathURL, DelegateSetWWW FuncSetWWW, DelegateReturn returnFunc);

    // These answer with a part of the page. One that cannot be read is no answer: the caller's time runs out.
    static Routine GetFBkey_json(std::string strURL, DelegateReturn returnFunc);
    static Routine GetFBkey(std::string strURL, DelegateReturn returnFunc);
    static Routine AuthFB(std::string strURL, DelegateReturn returnFunc);
    static Routine AuthFB_json(std::string strURL, DelegateReturn returnFunc);
    static Routine SendFBFriendList(std::string strURL);

    void OnCreate() override;
};
