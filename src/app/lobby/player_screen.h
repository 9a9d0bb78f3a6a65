#pragma once
#include "app/popup/common/top_depth_eff.h"
#include "app/popup/popup_events.h"
#include "core/text/global_functions.h"
#include "ui/photo.h"

// Announced so that whatever lies over a screen can take the back key.
struct BackKeyPressed {
    mutable bool taken = false;
};

// Base of the main screen and the lobby. Shows the player's photo, name, level and money.
class PlayerScreen : public MoneyScreen {
public:
    Ref<Picture> m_texPhoto;
    FIELD(Label, m_lbNick);
    FIELD(Label, m_lbLevel);
    FIELD(Bar, m_sprLevel);
    FIELD(Sprite, m_sprMoney);
    FIELD(Button, m_btnMiniShop);
    FIELD(Button, m_btnRefreshShop);
    std::array<Ref<Object>, 2> miniGames;  // the places for the buttons of the dice and the snail race

    virtual void OnShop();
    void OnRefresh();
    // Called for the back key of an Android phone if nothing else took it.
    virtual void OnQUIT() = 0;

    void OnFrame() override;

protected:
    // Draws the floor on which the lower buttons stand.
    void BuildFoot();
    void BuildOwnInfo(Call onPhoto);
    // Lets windows and whatever else lies over the screen take the back key. Returns whether one of them did.
    virtual bool OthersTakeBackKey();
    // Shows the player's photo, name and level.
    template <class Record>
    void ShowOwnInfo(const Record& me) {
        if (me.stPHOTO.szPHOTO != photo_ || me.nSEX != sex_) ShowNewPhoto({me.stPHOTO.szPHOTO, me.nSEX});
        m_lbNick->SetText(me.szNICK);
        m_lbLevel->SetText(std::to_string(me.stMYLEVEL.nCURLEVEL));
        m_sprLevel->SetValue(static_cast<float>(me.stMYLEVEL.nCURLEVELPER) * 0.01f);
    }

private:
    void ShowNewPhoto(const OwnPhotoChanged& own);

    std::string photo_;
    int sex_ = -1;  // -1: not known yet
};
