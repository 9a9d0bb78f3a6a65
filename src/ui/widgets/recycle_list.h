#pragma once
#include <algorithm>
#include <iterator>
#include <string>

#include "engine/scene/object.h"
#include "engine/widgets/sprite.h"

// An item of a long list: its place in the list, and its content.
template <class I>
struct cItemInfo {
    int idx = 0;
    I customI{};
};

// Returns the digits in a text, in their order.
inline std::string getNum(std::string_view str) {
    std::string digits;
    std::ranges::copy_if(str, std::back_inserter(digits), [](char sign) { return sign >= '0' && sign <= '9'; });
    return digits;
}

// One of the few cells in which a list shows its items, with the cell's widgets.
template <class G>
struct stViewItem {
    Ref<Object> objGO;
    G InfoSet{};
    Ref<Sprite> sprSelectMark;  // null if cells can't be selected
    void SelectItem(bool onoff) const {
        if (sprSelectMark) sprSelectMark->SetEnabled(onoff);
    }
};

// Fills the cells of a list: FindSubItem finds a new cell's widgets, and SubstituteItem shows an item in them.
template <class G, class I>
class cCustumItem : public Component {
public:
    int m_nLabelCnt = 3, m_nSprCnt = 14, m_nTexCnt = 10;  // numbers of widgets in a cell, for use by subclasses

    virtual void SubstituteItem(stViewItem<G>& /*obj*/, const cItemInfo<I>& /*infoObj*/) {}
    virtual void FindSubItem(stViewItem<G>& /*obj*/) {}
    // The list itself calls none of these three.
    virtual void SetList() {}
    virtual void AddList(const std::vector<cItemInfo<I>>& /*list*/) {}
    virtual void DelList(const std::vector<cItemInfo<I>>& /*list*/) {}
};
