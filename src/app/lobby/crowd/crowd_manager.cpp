/*
 * Keeps the list of the lobby's players and shows some of them at eight places, four at each edge
 * of the screen. A new list refills the places, an arrival takes a free one if there is one, and a
 * departure fades out. Players without a place stay in _listInfo, from which BringForward fetches
 * them when they chat, if need be at the cost of somebody who is shown. A place counts as taken as
 * long as its _info is set.
 */
#include "app/lobby/crowd/crowd_manager.h"

#include <algorithm>
#include <random>

#include "core/state/global_infos.h"

namespace {

// The places are at both edges of the screen.
constexpr float kColumn = 582, kRows[] = {145, 43, -59, -161};

// The result refers to strNick and must not outlive it.
auto Named(const std::string& strNick) {
    return [&strNick](const st00_LOBBYUSER01& user) { return user.szNICK == strNick; };
}

bool IsMe(const std::string& strNick) {
    const auto& me = cGlobalInfos::GetLobbyMyInfo();
    return me && me->szNICK == strNick;
}

}  // namespace

void cLobbyCrowdManager::Build() {
    for (const float side : {-1.f, 1.f}) {
        const auto in = In(Held({side, 0}));
        for (const float y : kRows) {
            const Vec2 at{side * kColumn, y};
            for (Sprite* seat : {Image(at, "PLATE_DARK", {76, 76}), Image(at, "GLYPH_PERSON", {40, 40})}) {
                seat->SetAlpha(0.3f);
                seat->SetDepth(0);  // below the player who takes the place
            }
            m_arrCrowdEveryting.push_back(Group(at, "user")->Add<cLobbyCrowdItem>());
        }
    }
}

void cLobbyCrowdManager::OnCreate() {
    _g_Instance = this;
    On<R_00_REF_LOBBYUSERLIST01>(&cLobbyCrowdManager::SetInfo);
    On<R_00_REF_LOBBYUSERIN01>(&cLobbyCrowdManager::UserIn);
    On<R_00_REF_LOBBYUSEROUT01>(&cLobbyCrowdManager::UserOut);
}

void cLobbyCrowdManager::SetInfo(const R_00_REF_LOBBYUSERLIST01& news) {
    for (const auto& place : m_arrCrowdEveryting) place->Init();
    _listInfo = news.lUSERLIST;
    for (const auto& user : _listInfo) {
        if (IsMe(user.szNICK) || FindWithNick(user.szNICK)) continue;
        auto* place = FreeOne();
        // The remaining players stay in _listInfo and get a place once they chat.
        if (!place) break;
        place->ChangeUser(user);
    }
}

void cLobbyCrowdManager::UserIn(const R_00_REF_LOBBYUSERIN01& news) {
    const auto& user = news.stUSER;
    // A repeated arrival must not list a player twice or take up a second place.
    if (IsMe(user.szNICK) || std::ranges::any_of(_listInfo, Named(user.szNICK))) return;
    _listInfo.push_back(user);
    if (auto* place = FreeOne()) place->ChangeUser(user);
}

void cLobbyCrowdManager::UserOut(const R_00_REF_LOBBYUSEROUT01& news) {
    // Once off the list, the player can't be brought back by a message that arrives late.
    std::erase_if(_listInfo, Named(news.szNICK));
    if (auto* place = FindWithNick(news.szNICK)) place->DeleteInfo();
}

void cLobbyCrowdManager::ShowMessage(const std::string& strNick, const std::string& strMessage) {
    if (auto* place = BringForward(strNick)) place->ShowMessage(strMessage);
}

void cLobbyCrowdManager::ShowEmoticon(const std::string& strNick, int nIdx) {
    if (auto* place = BringForward(strNick)) place->ShowEmoticon(nIdx);
}

cLobbyCrowdItem* cLobbyCrowdManager::BringForward(const std::string& strNick) {
    if (auto* place = FindWithNick(strNick)) return place;
    const auto user = std::ranges::find_if(_listInfo, Named(strNick));
    if (user == _listInfo.end()) return nullptr;
    auto* place = FreeOne();
    // Players who have been quiet for five seconds give way first. If there are none, the next
    // line takes the place of anyone.
    if (!place) place = AnyWhere([](const auto& one) { return one.IsReadyChangeItem(); });
    // Finds a place whenever Build has run, so the pointer can be used below without a check.
    if (!place) place = AnyWhere([](const auto&) { return true; });
    place->ChangeUser(*user);
    return place;
}

template <class Test>
cLobbyCrowdItem* cLobbyCrowdManager::AnyWhere(Test test) const {
    static std::mt19937 random{std::random_device{}()};
    std::vector<Ref<cLobbyCrowdItem>> found;
    std::ranges::copy_if(m_arrCrowdEveryting, std::back_inserter(found), [&](const auto& one) { return test(*one); });
    return found.empty() ? nullptr : found[random() % found.size()].get();
}

// A player who is fading away still has _info, so that place is not free until the fade ends.
cLobbyCrowdItem* cLobbyCrowdManager::FreeOne() const {
    return AnyWhere([](const auto& one) { return !one._info; });
}

// Skips a player who is fading away, because that player may come back at another place.
cLobbyCrowdItem* cLobbyCrowdManager::FindWithNick(const std::string& strNick) const {
    const auto shows = [&](const auto& one) {
        return one->_info && one->_info->szNICK == strNick && !one->IsLeaving();
    };
    const auto place = std::ranges::find_if(m_arrCrowdEveryting, shows);
    return place == m_arrCrowdEveryting.end() ? nullptr : place->get();
}
