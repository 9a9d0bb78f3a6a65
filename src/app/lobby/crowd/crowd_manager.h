#pragma once
#include "app/lobby/crowd/crowd_item.h"

// Shows other players of the lobby, preferably those who chat.
class cLobbyCrowdManager : public View {
public:
    static cLobbyCrowdManager* GetInstance() { return _g_Instance.get(); }

    std::vector<Ref<cLobbyCrowdItem>> m_arrCrowdEveryting;

    void SetInfo(const R_00_REF_LOBBYUSERLIST01& news);
    void UserIn(const R_00_REF_LOBBYUSERIN01& news);
    void UserOut(const R_00_REF_LOBBYUSEROUT01& news);
    void ShowMessage(const std::string& strNick, const std::string& strMessage);
    void ShowEmoticon(const std::string& strNick, int nIdx);

    void Build() override;
    void OnCreate() override;

private:
    static inline Ref<cLobbyCrowdManager> _g_Instance;
    // Returns a random place for which the test holds, or null if there is none.
    template <class Test>
    cLobbyCrowdItem* AnyWhere(Test test) const;
    cLobbyCrowdItem* FindWithNick(const std::string& strNick) const;
    cLobbyCrowdItem* FreeOne() const;
    // Returns the place of this player, who gets one if needed. Null for somebody who is not in the lobby.
    cLobbyCrowdItem* BringForward(const std::string& strNick);

    List<st00_LOBBYUSER01> _listInfo;
};
