#pragma once
#include <algorithm>
#include <array>
#include <cmath>
#include <map>

#include "engine/motion/clip_player.h"
#include "engine/widgets/scroll_view.h"
#include "ui/widgets/recycle_list.h"

// A list of any length that needs only a few cells: for as many lines as are visible, and one more at either end. A
// cell that scrolls out at one end comes in again at the other with new content. A line is a row if the list scrolls up
// and down, otherwise a column.
template <class G, class I>
class cScrollViewManager : public Component {
public:
    // These are set before the list is built.
    Ref<ScrollView> dragSV;
    Ref<Object> scrollbar;
    std::function<void(Object* cell)> pfItem;  // builds the widgets of a cell
    Ref<cCustumItem<G, I>> custom;             // fills a cell with an item
    bool m_bVertical = false;
    bool bTest = false;       // for debugging: marks where a line near the start of the view begins and ends
    bool m_bRoopLock = true;  // stops at both ends; otherwise it goes round, and has to be visible when built
    int _nHorizonViewCnt = 5, _nVerticalViewCnt = 1;  // visible columns and rows
    float m_ItemWidth = 150, m_ItemHeight = 150;

    std::map<int, cItemInfo<I>> dictItemList;  // items by their place in the list, from 0
    std::vector<stViewItem<G>> arrCreateItem;  // the cells; those of a line stand together
    int _nNowHeadItme = 0;                     // the first line that the cells hold; can be below 0

    // Shows a new list from its beginning.
    void SetListUpdate(std::vector<cItemInfo<I>> list) {
        ClearList();
        for (auto& item : list) dictItemList.insert_or_assign(item.idx, std::move(item));
        SetListCall();
    }
    // Adds an item at the end, but does not update the cells. The list must not be empty.
    void AddListUpdate(cItemInfo<I> item) {
        item.idx = DictionaryNowCnt();
        dictItemList.insert_or_assign(item.idx, std::move(item));
        PlaceEnds();
    }
    // Removes an item and leaves its place empty. Does not update the cells.
    void DelListUpdate(int idx) { dictItemList.erase(idx); }
    void ClearList() {
        dictItemList.clear();
        for (const auto& cell : arrCreateItem)
            if (cell.objGO) cell.objGO->Destroy();
        arrCreateItem.clear();
        for (auto& end : objDummy_)
            if (end) end->object->Destroy();
    }
    int DictionaryNowCnt() const { return dictItemList.empty() ? 0 : dictItemList.rbegin()->first + 1; }

    void OnFrame() override { MoveCheck(); }

private:
    int InLine() const { return m_bVertical ? _nHorizonViewCnt : _nVerticalViewCnt; }
    int LinesOnView() const { return m_bVertical ? _nVerticalViewCnt : _nHorizonViewCnt; }
    int LinesHeld() const { return LinesOnView() + 2; }
    int AllLines() const { return (DictionaryNowCnt() + InLine() - 1) / InLine(); }
    bool IsMovePossible() const { return LinesOnView() < DictionaryNowCnt(); }
    static int Wrap(int number, int count) { return (number % count + count) % count; }

    Vec2 PlaceOf(int line, int inLine) const {
        const float along = static_cast<float>(line) + 0.5f;
        const float across = static_cast<float>(inLine) - static_cast<float>(InLine() - 1) / 2;
        return m_bVertical ? Vec2{across * m_ItemWidth, -along * m_ItemHeight}
                           : Vec2{along * m_ItemWidth, -across * m_ItemHeight};
    }

    void SetListCall() {
        dragSV->horizontal = !m_bVertical;
        if (scrollbar) scrollbar->SetActive(m_bRoopLock);
        if (dictItemList.empty()) return;
        DummyInit();
        dragSV->ResetPosition();
        InitItem();
        Show(IsMovePossible() ? -1 : 0);
        // An endless list also has lines before the first one. This call tells the scroll view that it is not at the
        // start, otherwise it would scroll back to those lines.
        if (!m_bRoopLock) dragSV->SetAmount(dragSV->Amount());
    }

    void InitItem() {
        for (int i = 0; i < LinesHeld() * InLine(); ++i) {
            auto& cell = arrCreateItem.emplace_back();
            cell.objGO = Object::Make("Item" + std::to_string(i), dragSV->Content());
            pfItem(cell.objGO.get());
            if (custom) custom->FindSubItem(cell);
        }
        _nNowHeadItme = -2 * LinesHeld();  // so far away that all lines count as new
    }

    // Makes two invisible widgets at the ends, so that the content is as long as the whole list.
    void DummyInit() {
        for (auto& end : objDummy_) {
            end = Object::Make("end", dragSV->Content())->template Add<Widget>();
            end->SetSize(static_cast<int>(m_ItemWidth), static_cast<int>(m_ItemHeight));
        }
        SetEnds(0, AllLines() - 1);
    }
    void SetEnds(int first, int last) {
        if (objDummy_[0]) objDummy_[0]->object->SetLocalPosition(PlaceOf(first, 0));
        if (objDummy_[1]) objDummy_[1]->object->SetLocalPosition(PlaceOf(last, InLine() - 1));
    }
    // An endless list reaches beyond the visible lines in both directions.
    void PlaceEnds() {
        const int first = _nNowHeadItme + 1;
        m_bRoopLock ? SetEnds(0, AllLines() - 1) : SetEnds(first - 2 * LinesOnView(), first + 3 * LinesOnView() - 1);
    }

    // Shows other lines if the list was scrolled far enough.
    void MoveCheck() {
        if (arrCreateItem.empty() || !IsMovePossible()) return;
        int head = static_cast<int>(std::floor(LinesPassed() + 0.5f)) - 1;
        if (m_bRoopLock) head = std::clamp(head, -1, std::max(-1, AllLines() - LinesOnView() - 1));
        if (head != _nNowHeadItme) Show(head);
    }
    float LinesPassed() const {
        const auto [left, bottom, right, top] = dragSV->object->template Get<Panel>()->Clip().value();
        const Vec2 at = dragSV->Content()->LocalPosition();
        return m_bVertical ? (at.y - top) / m_ItemHeight : (left - at.x) / m_ItemWidth;
    }

    // Shows the lines from `head` on.
    void Show(int head) {
        const int before = std::exchange(_nNowHeadItme, head);
        for (int line = head; line < head + LinesHeld(); ++line)
            if (line < before || line >= before + LinesHeld()) ShowLine(line);
        PlaceEnds();
        if (bTest) MarkFirstLine();
    }
    void MarkFirstLine() {
        for (int end = 0; end < 2; ++end) {
            auto& mark = marks_[end];
            if (!mark) {
                mark = Object::Make("mark", dragSV->Content())->template Add<Sprite>();
                mark->SetAtlas("Common");
                mark->SetSprite("STAR");
                mark->MakePixelPerfect();
            }
            const float at = static_cast<float>(_nNowHeadItme + 1 + end);
            mark->object->SetLocalPosition(m_bVertical ? Vec2{0, -at * m_ItemHeight} : Vec2{at * m_ItemWidth, 0});
        }
    }
    void ShowLine(int line) {
        for (int i = 0; i < InLine(); ++i) {
            auto& cell = arrCreateItem[Wrap(line, LinesHeld()) * InLine() + i];
            cell.objGO->SetLocalPosition(PlaceOf(line, i));
            ItemUpdate(cell, line * InLine() + i);
        }
    }
    void ItemUpdate(stViewItem<G>& cell, int key) {
        const auto item = dictItemList.find(Wrap(key, DictionaryNowCnt()));
        const bool shown = item != dictItemList.end() && (!m_bRoopLock || item->first == key);
        cell.objGO->SetActive(shown);
        if (shown && custom) custom->SubstituteItem(cell, item->second);
    }

    std::array<Ref<Widget>, 2> objDummy_;
    std::array<Ref<Sprite>, 2> marks_;
};
