/*
 * Keeps the open windows in a list and decides which is on top, which wall darkens the screen and
 * which window a key reaches. AddPopup assigns a layer, shows the window and records it;
 * DeletePopup hides it, forgets it and works out where the next one goes. The top window is judged
 * by the current depth of its panel, not by its place in the list.
 */
#include "app/popup/popup_manager.h"

#include <algorithm>

#include "app/popup/popup_base.h"
#include "core/only_one.h"
#include "engine/motion/clip_player.h"

namespace {

void SetWall(const Ref<Sprite>& wall, bool on) {
    if (wall) wall->SetEnabled(on);
}

// Depth decides first, and sorting order breaks ties. A window without a panel counts as 0, 0.
std::pair<int, int> DrawnAt(const stPOPUP_INFO& info) {
    const auto& panel = info._panelMain;
    return panel ? std::pair(panel->Depth(), panel->SortingOrder()) : std::pair(0, 0);
}

void OnWallTap(const Ref<Sprite>& wall, std::function<void()> call) {
    auto* area = wall ? wall->object->Get<Collider>() : nullptr;
    if (area) area->onClick = std::move(call);
}

}  // namespace

void cPopupManager::OnCreate() {
    if (OnlyOne(gInstance, this)) Init();
}

// Lets the enter key press a window's main button.
void cPopupManager::OnFrame() {
    const InputField* field = InputField::Focused();
    // A focused field with its own onSubmit keeps the key.
    if (!Input::Pressed(Key::kEnter) || (field && field->onSubmit)) return;
    std::vector<Collider*> main;
    std::ranges::copy_if(DrawOrder::Colliders(), std::back_inserter(main), [](const Collider* area) {
        const auto* button = area->object->Get<Button>();
        return button && button->main && area->object->Above<PopupBase>() && area->CanBeTapped();
    });
    // With two candidates the key does nothing, because it isn't clear which one is meant.
    if (main.size() == 1) main.front()->Tell(Touch::kClick);
}

void cPopupManager::AddPopup(Object* obj, stPOPUP_INFO::EnableWindow Func, Sprite* sprBack, bool bIsNullClose,
                             bool bDeleteHigh, int setDepth) {
    if (IsHave(obj)) return;
    auto* panel = obj->Get<Panel>();
    // From an empty stack, windows get sorting orders 10, 12, 14 and layers 100, 200, 300.
    panel->SetSortingOrder(m_activePopupCount++ * 2 + 10);
    const int layer = m_activePopupCount * _nBaseLayer;
    panel->SetDepth(layer);
    Func(true);
    // Comes after Func, so that it wins over a depth set there. The recorded layer stays the usual
    // one, which keeps the numbering of later windows intact.
    if (setDepth != -1) panel->SetDepth(setDepth);
    SetWall(sprBack, false);
    obj->SetActive(true);
    if (bIsNullClose)
        OnWallTap(sprBack, [window = Ref(obj->Get<PopupBase>())] {
            if (window) window->OnNull();
        });
    _listPopup.push_back({std::move(Func), obj, layer, sprBack, panel, bDeleteHigh});
    // The other walls stay until this window has opened, otherwise the screen would brighten for a moment.
    if (auto* ani = obj->Get<ClipPlayer>()) ani->Play("EnablePopup");
}

// The tap handler goes too, otherwise a later opening without bIsNullClose would inherit it.
void cPopupManager::Close(const stPOPUP_INFO& info) {
    OnWallTap(info._sprBack, nullptr);
    SetWall(info._sprBack, false);
    info.OnEnableWindow(false);
    if (info._panelMain) info._panelMain->SetSortingOrder(0);
}

// With layers 100, 200 and 300 open, closing the middle one keeps the count at 3, so the next
// window gets 400. A count of the remaining windows would give it 300 a second time.
void cPopupManager::DeletePopup(Object* obj) {
    if (!IsHave(obj)) return;
    Close(FindPopupInfo(obj));
    // Some windows are destroyed when they close.
    std::erase_if(_listPopup, [=](const auto& info) { return !info._objPopup || info._objPopup == obj; });
    // The next window gets a layer above those that are left.
    m_activePopupCount = _listPopup.empty() ? 0 : _listPopup.back()._nLayer / _nBaseLayer;
    SetWallScreen(true);
}

std::vector<stPOPUP_INFO>::const_iterator cPopupManager::Find(const Object* obj) const {
    return std::find_if(_listPopup.begin(), _listPopup.end(), [=](const auto& info) { return info._objPopup == obj; });
}

stPOPUP_INFO cPopupManager::FindPopupInfo(const Object* obj) const {
    const auto found = Find(obj);
    return found == _listPopup.end() ? stPOPUP_INFO{} : *found;
}

// Windows with equal depth and sorting order can both count as highest.
bool cPopupManager::IsHighPopup(const stPOPUP_INFO& info) const {
    return std::ranges::none_of(_listPopup, [&](const auto& other) { return DrawnAt(other) > DrawnAt(info); });
}

void cPopupManager::SetWallScreen(bool bEnable) {
    for (const auto& info : _listPopup) {
        const bool high = IsHighPopup(info);
        if (!high || bEnable) SetWall(info._sprBack, high);
    }
}

bool cPopupManager::DeleteHighPopup() {
    if (_listPopup.empty()) return false;
    // If the oldest window forbids it, none is closed, so that nobody gets past choosing a nickname.
    if (!_listPopup.front()._bIsDeleteHigh) return true;
    if (_listPopup.size() == 1) {
        Init();
        return true;
    }
    // The window drawn highest isn't necessarily the newest, since setDepth can place one
    // elsewhere.
    const auto top = *std::ranges::max_element(_listPopup, {}, DrawnAt);
    if (!top.OnEnableWindow) return false;
    DeletePopup(top._objPopup.get());
    return true;
}

void cPopupManager::Init() {
    // Goes over a copy, because the callbacks may change the list. Clear has to come before
    // ShowFirstNotice, which then finds an empty queue and hides the notice box instead of opening
    // it again.
    for (const auto& info : std::vector(_listPopup)) Close(info);
    Clear();
    ShowFirstNotice();
}

void cPopupManager::Clear() {
    _listPopup.clear();
    _listSystemPopup.clear();
    m_activePopupCount = 0;
}
