#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/http.h"
#include "engine/scene/object.h"

// The pages of the web API, in the order of their table in the .cpp file.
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

// Returns the text between a page's <body> tags.
std::optional<std::string> BodyOf(const std::string& page);

// Announced when the list of friends was sent to the web server, or could not be sent.
struct FriendListSent {
    bool success;
};

// Requests the pages of the web API. StartGetURLList_json has to find their addresses first.
class cWWWManager : public Component {
public:
    // Whether it worked, and the page's text, a part of it, or a message.
    using DelegateReturn = Answer<bool, const std::string&>;
    // Receives the running request, so that the caller can show its progress. RequestPost and DownloadAssetInfo never
    // call it.
    using DelegateSetWWW = Answer<const Http&>;

    static inline Ref<cWWWManager> _g_Instance;
    static cWWWManager* GetInstance() { return _g_Instance.get(); }

    static inline std::vector<std::string> _listURLList, _listURLListDomain;
    static inline std::string _strURL, _strURLPhoto, _strServerMsg;
    static inline int _nServerState = 1;  // 0: usable, 1: not known yet, or the server has a message instead
    static inline bool _bCompleteGetURL = false, _bIsCompleteGetFacebookRewardInfos = false,
                       _bIsCompleteGetGameInfos = false, _bIsCompleteCheckVersion = false;

    // Returns a page's address, which is empty or only a path if the configuration page did not name its site.
    static std::string Get_UrlStatic(WEBURL eUrl) { return GetURL(static_cast<int>(eUrl)); }
    std::string Get_Url(WEBURL eUrl) const { return Get_UrlStatic(eUrl); }
    static std::string GetURL(int nURL);

    static bool IsCompleteGetURL() { return _bCompleteGetURL; }
    static int GetServerState() { return _nServerState; }
    static const std::string& GetServerMsg() { return _strServerMsg; }
    // Steps of the login scene that need not be repeated.
    static void CompleteGetFacebookRewardInfos() { _bIsCompleteGetFacebookRewardInfos = true; }
    static void CompleteGetGameInfos() { _bIsCompleteGetGameInfos = true; }
    static void CompleteCheckVersion() { _bIsCompleteCheckVersion = true; }
    static bool IsCompleteGetFacebookRewardInfos() { return _bIsCompleteGetFacebookRewardInfos; }
    static bool IsCompleteGetGameInfos() { return _bIsCompleteGetGameInfos; }
    static bool IsCompleteCheckVersion() { return _bIsCompleteCheckVersion; }
    static void ClearInfos();
    static bool IsActiveNetwork();

    // Reads the configuration page. Answers whether the addresses are known and the server is usable, and a message.
    static Routine StartGetURLList_json(std::string strURL, DelegateSetWWW funcSetWWW, DelegateReturn returnFunc);
    static Routine StartDownloadURL(std::string strFullPathURL, DelegateSetWWW FuncSetWWW, DelegateReturn returnFunc);
    static Routine RequestPost(std::string url, Http::Fields formData, DelegateSetWWW FuncSetWWW,
                               DelegateReturn returnFunc);
    static Routine RequestPost(std::string url, DelegateSetWWW FuncSetWWW, DelegateReturn returnFunc);
    static Routine DownloadAssetInfo(std::string strFullPathURL, DelegateSetWWW FuncSetWWW, DelegateReturn returnFunc);

    // These answer with a part of the page, or with the error if the request failed. If the page lacks that part, they
    // don't answer at all. SendFBFriendList announces FriendListSent instead.
    static Routine GetFBkey_json(std::string strURL, DelegateReturn returnFunc);
    static Routine GetFBkey(std::string strURL, DelegateReturn returnFunc);
    static Routine AuthFB(std::string strURL, DelegateReturn returnFunc);
    static Routine AuthFB_json(std::string strURL, DelegateReturn returnFunc);
    static Routine SendFBFriendList(std::string strURL);

    void OnCreate() override;
};
