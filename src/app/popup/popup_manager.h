#pragma once
#include <vector>

#include "engine/widget.h"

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

    // `Func` is told when the window comes and goes; a tap on the wall `sprBack` reaches its OnNull with `bIsNullClose`;
    // without `bDeleteHigh` the back key leaves it alone; `setDepth` draws it elsewhere, -1 does not.
    void AddPopup(Object* obj, stPOPUP_INFO::EnableWindow Func, Sprite* sprBack, bool bIsNullClose, bool bDeleteHigh,
                  int setDepth = -1);
    void DeletePopup(Object* obj);
    // The back key. False: there was nothing to close, and the scene may use the key itself.
    bool DeleteHighPopup();

    bool IsHave(const Object* obj) const { return Find(obj) != _listPopup.end(); }
    bool IsHighPopup(const stPOPUP_INFO& info) const;
    stPOPUP_INFO FindPopupInfo(const Object* obj) const;
    // Takes the walls of all but the top window away, and with `bEnable` gives the top one its own.
    void SetWallScreen(bool bEnable);

    // Closes everything; nobody's OnClose runs.
    void Init();
    // Forgets everything, for windows that went with their scene.
    void Clear();

    void OnCreate() override;
    void OnSceneLoaded(const std::string&) override { Clear(); }

private:
    static constexpr int _nBaseLayer = 100;
    std::vector<stPOPUP_INFO>::const_iterator Find(const Object* obj) const;
    static void Close(const stPOPUP_INFO& info);

    std::vector<stPOPUP_INFO> _listPopup;
    int m_activePopupCount = 0;
};
