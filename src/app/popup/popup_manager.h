#pragma once
#include <deque>
#include <vector>

#include "engine/widgets/sprite.h"
#include "protocol/main/session.h"

// One open window.
struct stPOPUP_INFO {
    using EnableWindow = Answer<bool>;
    EnableWindow OnEnableWindow;
    Ref<Object> _objPopup;
    int _nLayer = 0;  // the layer that it got when it opened; its panel may be drawn elsewhere
    Ref<Sprite> _sprBack;
    Ref<Panel> _panelMain;
    bool _bIsDeleteHigh = false;
};

// The stack of open windows, the oldest first. A new window normally opens above the others.
class cPopupManager : public Component {
public:
    static inline Ref<cPopupManager> gInstance;

    // `Func` is called when the window opens and closes. With `bIsNullClose` a tap on the wall `sprBack` calls the
    // window's OnNull. If the oldest window was opened without `bDeleteHigh`, DeleteHighPopup closes no window.
    // `setDepth` is the depth at which the window is drawn, or -1 for the usual one.
    void AddPopup(Object* obj, stPOPUP_INFO::EnableWindow Func, Sprite* sprBack, bool bIsNullClose, bool bDeleteHigh,
                  int setDepth = -1);
    void DeletePopup(Object* obj);
    // Closes the top window for the back key, unless the oldest window forbids that. Closing the last one also drops
    // all notices. Returns false if the scene may use the key.
    bool DeleteHighPopup();

    int Count() const { return static_cast<int>(_listPopup.size()); }
    bool IsHave(const Object* obj) const { return Find(obj) != _listPopup.end(); }
    bool IsHighPopup(const stPOPUP_INFO& info) const;
    stPOPUP_INFO FindPopupInfo(const Object* obj) const;
    // Hides the walls of all windows but the top one. With `bEnable` it also shows the wall of the top one.
    void SetWallScreen(bool bEnable);

    // Queues a notice, because they are shown one after another.
    void AddSystemMessage(R_00_SHOW_NOTICEMSG01 info);
    // Closes the notice on screen, does what it asks for, and shows the next one.
    void DeleteSystemMessage();

    // Ends the app. In a web page, asks the page around the app to do that.
    static void EndApp();

    // Closes all windows of the stack and drops all notices, without calling any OnClose.
    void Init();
    // Forgets all windows and notices without closing them.
    void Clear();

    void OnCreate() override;
    void OnFrame() override;
    void OnSceneLoaded(const std::string&) override { Clear(); }

private:
    static constexpr int _nBaseLayer = 100, _nSystemLayer = 1000;
    std::vector<stPOPUP_INFO>::const_iterator Find(const Object* obj) const;
    static void Close(const stPOPUP_INFO& info);
    void ShowFirstNotice();

    std::vector<stPOPUP_INFO> _listPopup;
    std::deque<R_00_SHOW_NOTICEMSG01> _listSystemPopup;  // the first one is on screen
    int m_activePopupCount = 0;
};
