#pragma once
#include "app/popup/popup_base.h"
#include "platform/photos/photo_texture.h"
#include "protocol/main/main_screen.h"

// A link on the main screen to another app of the same maker.
class ItemMainOtherGameSingle : public View {
public:
    st00_OTHERGAMES01 _Info;
    FIELD(Button, m_btnBg);
    FIELD(Sprite, m_sprLabel);
    FIELD(Sprite, m_sprLabelOver);

    void SetInfo(const st00_OTHERGAMES01& info);
    void OnItemClick();
    void OnItemOver() { Lift(true); }
    void OnItemLeave() { Lift(false); }
    void OnItemClickAni();

    void Build() override;

private:
    void Lift(bool up);
    void Move(float y, float scale);
};

// The strip of links to other apps.
class cOtherGameLink : public View {
public:
    static cOtherGameLink* GetInstance() { return g_Instance.get(); }
    List<st00_OTHERGAMES01> _listOtherGameInfo;
    Ref<Grid> m_grid;

    void SetOtherGames(const List<st00_OTHERGAMES01>& list);

    void Build() override;
    void OnCreate() override;

private:
    static inline Ref<cOtherGameLink> g_Instance;
    void Hear(const R_00_DATA_OTHERGAMES01& apps) { SetOtherGames(apps.lGAMELIST); }
};

// A row in the window with other apps.
class ItemOtherGame : public View {
public:
    FIELD(Button, m_btnItem);
    FIELD(Picture, m_texIcon);
    FIELD(Label, m_lbGameExplanation);

    void SetInfo(st00_OTHERGAMES01 info) { _info = std::move(info); }
    const st00_OTHERGAMES01& GetInfo() const { return _info; }
    void SetItem(const st00_OTHERGAMES01& info);
    void OnItemClick();
    // Fetches the icon without using the image cache.
    Routine IconLoad();

    void Build() override;

private:
    st00_OTHERGAMES01 _info;
    PhotoTexture icon_;
};

class PANEL_OtherGames : public Popup<PANEL_OtherGames> {
public:
    Ref<ScrollView> m_scrollPanel;
    Ref<Grid> m_grid;

    void Show(bool bShow, const List<st00_OTHERGAMES01>& list);
    const List<st00_OTHERGAMES01>& GetInfo() const { return _listInfo; }

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;

private:
    void Hear(const R_00_SHOW_OTHERGAMES01& apps) { Show(true, apps.lGAMELIST); }
    List<st00_OTHERGAMES01> _listInfo;
    std::vector<Ref<Object>> m_childList;
};

// Hides the button that shows other apps, unless the app runs on a phone.
class OtherGameActivateChecker : public Component {
public:
    void OnStart() override;
    void OnOtherButtonClick();
};
