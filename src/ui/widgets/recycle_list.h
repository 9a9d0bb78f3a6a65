#pragma once
#include <algorithm>
#include <iterator>
#include <string>

#include "engine/scene/object.h"
#include "engine/widgets/sprite.h"

// One line of a long list: its key, and what it is about.
template <class I>
struct cItemInfo {
    int idx = 0;
    I customI{};
};

// The digits in a text, in their order.
inline std::string getNum(std::string_view str) {
    std::string digits;
    std::ranges::copy_if(str, std::back_inserter(digits), [](char sign) { return sign >= '0' && sign <= '9'; });
    return digits;
}

// One of the few cells that a list shows its lines in, with the widgets found there.
template <class G>
struct stViewItem {
    Ref<Object> objGO;
    G InfoSet{};
    Ref<Sprite> sprSelectMark;  // none where cells are not selected
    void SelectItem(bool onoff) const {
        if (sprSelectMark) sprSelectMark->SetEnabled(onoff);
    }
};

// What a list asks for its content. A cell is searched once and then filled again and again with other lines.
template <class G, class I>
class cCustumItem : public Component {
public:
    int m_nLabelCnt = 3, m_nSprCnt = 14, m_nTexCnt = 10;  // widgets in a cell

    virtual void SubstituteItem(stViewItem<G>& /*obj*/, const cItemInfo<I>& /*infoObj*/) {}
    virtual void FindSubItem(stViewItem<G>& /*obj*/) {}
    virtual void SetList() {}  // before the list is built
    virtual void AddList(const std::vector<cItemInfo<I>>& /*list*/) {}
    virtual void DelList(const std::vector<cItemInfo<I>>& /*list*/) {}
};
