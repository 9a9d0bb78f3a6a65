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
    int _nLayer = 0;  // what it got when it opened; its panel may be drawn elsewhere
    Ref<Sprite> _sprBack;
    Ref<Panel> _panelMain;
    bool _bIsDeleteHigh = false;
};

// All open windows of the app, the oldest first. Each opens above what was open before; only the top one has a wall.
class cPopupManager : public Component {
public:
    static inline Ref<cPopupManager> gInstance;

    // `Func` is told when the window comes and goes; a tap on the wall `sprBack` reaches its OnNull with
    // `bIsNullClose`; without `bDeleteHigh` the back key leaves it alone; `setDepth` draws it elsewhere, -1 does not.
    void AddPopup(Object* obj, stPOPUP_INFO::EnableWindow Func, Sprite* sprBack, bool bIsNullClose, bool bDeleteHigh,
                  int setDepth = -1);
    void DeletePopup(Object* obj);
    // The back key. False: there was nothing to close, and the scene may use the key itself.
    bool DeleteHighPopup();

    int Count() const { return static_cast<int>(_listPopup.size()); }
    bool IsHave(const Object* obj) const { return Find(obj) != _listPopup.end(); }
    bool IsHighPopup(const stPOPUP_INFO& info) const;
    stPOPUP_INFO FindPopupInfo(const Object* obj) const;
    // Takes the walls of all but the top window away, and with `bEnable` gives the top one its own.
    void SetWallScreen(bool bEnable);

    // Notices of the server lie above the windows, and come one after another.
    void AddSystemMessage(R_00_SHOW_NOTICEMSG01 info);
    // The player has read the one on screen: does what it says, and goes on to the next.
    void DeleteSystemMessage();

    // Where a notice ends the app; in a web page its host does.
    static void EndApp();

    // Closes everything; nobody's OnClose runs, and no notice does what it says.
    void Init();
    // Forgets everything, for windows that went with their scene.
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
