#pragma once
#include <map>

#include "engine/scene/object.h"
#include "protocol/main/lobby.h"

// The antes, numbers of players and options that this lobby offers, and which of them are chosen. The first entry of
// each list means "any".
class cPlayInfomationManager : public Component {
public:
    static cPlayInfomationManager* GetInstance() { return _g_Instance.get(); }

    List<st00_GPSANTE01> _AntiInfo;
    List<st00_GPSPLAYER01> _PlayerInfo;
    List<st00_GPSOPTION01> _OptionInfo;
    int selectAnti = 0, selectPlayer = 0, selectOption = 0;

    void SetInfo(const R_00_REF_GAMEPLAYSET01& settings);
    std::string GetOptionFilterName(int nOptionIdx) const;
    void ClickPlayerBtn() { selectPlayer = Next(selectPlayer, _PlayerInfo); }
    void ClickOptionBtn() { selectOption = Next(selectOption, _OptionInfo); }
    // Each returns an empty entry until the server has sent something to choose from.
    st00_GPSANTE01 GetSelectAnti() const { return At(_AntiInfo, selectAnti); }
    st00_GPSPLAYER01 GetSelectPlayer() const { return At(_PlayerInfo, selectPlayer); }
    st00_GPSOPTION01 GetSelectOption() const { return At(_OptionInfo, selectOption); }

    st00_GPSANTE01 GetLowAnti() const { return At(_AntiInfo, 1); }

    // Returns the entry at this place of a list, or an empty one if there is none.
    template <class Entry>
    static Entry At(const List<Entry>& list, int place) {
        return place >= 0 && place < static_cast<int>(list.size()) ? list[place] : Entry{};
    }
    // Returns the next place in a list. After the last place it begins again at 0.
    template <class Entry>
    static int Next(int place, const List<Entry>& list) {
        return place + 1 < static_cast<int>(list.size()) ? place + 1 : 0;
    }

    void OnCreate() override { _g_Instance = this; }

private:
    static inline Ref<cPlayInfomationManager> _g_Instance;
    std::map<int, std::string> _dicOptionFilterName;
};
