/*
 * Takes over the play settings that the server sends: three lists, the chosen entry of each, and a
 * lookup of option names by index.
 */
#include "app/lobby/play_infomation_manager.h"

#include "core/text/global_functions.h"

namespace {

// Replaces a list, and updates the index of the chosen entry.
template <class Entry>
void Replace(List<Entry>& list, int& selected, const List<Entry>& news) {
    list = news;
    // If several entries are marked, the last one counts. If none is, the old index stays as long
    // as it fits the new list.
    for (int i = 0; i < static_cast<int>(list.size()); ++i)
        if (list[i].nCURRENTSET == 1) selected = i;
    if (selected >= static_cast<int>(list.size())) selected = 0;
}

}  // namespace

void cPlayInfomationManager::SetInfo(const R_00_REF_GAMEPLAYSET01& settings) {
    Replace(_AntiInfo, selectAnti, settings.lANTELIST);
    Replace(_PlayerInfo, selectPlayer, settings.lPLAYERLIST);
    Replace(_OptionInfo, selectOption, settings.lOPTIONLIST);
    // An ante above 0 is named by its amount; the others keep the name they came with.
    for (auto& ante : _AntiInfo)
        if (const int64_t money = cGlobalFunctions::Get_INT64(ante.nANTEMONEY_H, ante.nANTEMONEY_L); money > 0)
            ante.szFILTERNAME = cGlobalFunctions::GetMoneyString(money);
    _dicOptionFilterName.clear();
    for (const auto& option : _OptionInfo) _dicOptionFilterName[option.nOPTIONIDX] = option.szFILTERNAME;
}

std::string cPlayInfomationManager::GetOptionFilterName(int nOptionIdx) const {
    const auto name = _dicOptionFilterName.find(nOptionIdx);
    return name != _dicOptionFilterName.end() ? name->second : "Not Find";
}
