#pragma once
#include "games/table/hud/guide_panel.h"
#include "games/table/hud/profile_panel.h"
#include "games/table/hud/table_chat.h"
#include "games/table/hud/table_hud.h"
#include "games/zivized/names.h"
#include "games/zivized/seats/player.h"

using Panel_Chat_01 = TableChat;
using UserInfoPanel_01 = ProfilePanel;
using Panel_Guide_01 = GuidePanel;

// The buttons of the own turn and hand. It asks the server itself for what the player wants; the controller tells it
// what has come of it.
class UIManager_01 : public TableHud {
public:
    static inline Ref<UIManager_01> Instance;
    void OnCreate() override { Instance = this, TableHud::OnCreate(); }
    void OnStart() override { Refresh(); }

    int showCardCnt = 3;  // how often the player may still show how few cards he holds

    FIELD(Button, btnThrow);
    FIELD(Button, btnPass);
    FIELD(Button, btnHint);
    FIELD(Button, btnSort);
    FIELD(Button, btnReturn);
    FIELD(Button, btnShow);
    FIELD(Object, pQuick);
    std::array<Ref<Button>, 6> quickBtns;  // for the checker's lists of five cards

    // Each looks at the table and allows what is possible now: all of them together, or one group.
    void Refresh() override { HideShowBtn(), EnableReg(), EnableBtn(); }
    void HideShowBtn();
    void EnableReg();
    void EnableBtn();
    void SetMyturnBtn(bool m_Enable);
    // Hint, or a blinking pass button where nothing in the hand beats the table.
    void IsReg();
    void StopPassBtn();
    void GetQuickBtns();

    // Twos are the lowest cards: the sign that tells it.
    void SetNo2Down(bool down);
    void ShowNo2Down(bool on);

    void HideShowBtnTime(float time);
    void AutoSet(bool onoff) override;

protected:
    void Build() override;

private:
    void BuildTurnButtons();
    void BuildHandButtons();
    void NameButtons();
    Button* WordButtonAt(Vec2 at, const std::string& sprite, Call onClick);

    void SetRegBtn();
    void OnHandChanged(const HandChanged& hand);
    void OnLeadDrawn(const LeadDrawn& draw) { onCloth_->SetActive(!draw.on); }
    void OnSortOrReturn();

    void ThrowBtnClick();
    void PassBtnClick();
    void HintBtnClick();
    void SortBtnClick();
    void ReturnBtnClick();
    void AutoBtnClick() override;
    void QuickBtnClick(int num);
    void ShowBtnClick();

    // What moves cards waits until the moves that were asked for before are done.
    void Ask(Routine routine, std::string id);
    Routine Hint();
    Routine Sort();
    Routine Return();
    Routine Auto();
    Routine Quick(size_t num);
    Routine BlinkPass();
    void EndTurn();
    void ShowAuto() override;
    void delayShow();

    FIELD(Sprite, spr_SortGuard);
    FIELD(Sprite, spr_ShowGuard);
    FIELD(Figure, m_No2down);
    Ref<Object> onCloth_;  // what cards and coins fly over
    std::array<size_t, 6> quickCnt{};  // the next combination of each list
    bool bShow = true;                 // no shown card count is on display
    bool isAutoWait = false;           // the server has yet to answer to a tap on auto play
    Running blinking_;
    Tween no2DownFade_;
    FIELD(Object, obj_GameWaitMsg);
};
