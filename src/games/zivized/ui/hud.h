#pragma once
#include "core/text/slang_filter.h"
#include "engine/motion/tween.h"
#include "games/climbing/ui/card_hud.h"
#include "games/table/hud/guide_panel.h"
#include "games/table/hud/profile_panel.h"
#include "games/table/hud/table_chat.h"
#include "games/zivized/names.h"
#include "games/zivized/seats/player.h"

using UserInfoPanel_01 = ProfilePanel;
using Panel_Guide_01 = GuidePanel;

// Here rude words are masked already when they go out.
class Panel_Chat_01 : public TableChat {
public:
    using TableChat::TableChat;

protected:
    void SendLine(const std::string& text) override { TableChat::SendLine(Slang::Filter(text)); }
};

// The buttons of the own turn and hand. It asks the server itself for what the player wants; the controller tells it
// what has come of it.
class UIManager_01 : public CardHud {
public:
    static inline Ref<UIManager_01> Instance;
    void OnCreate() override { Instance = this, CardHud::OnCreate(); }
    void OnStart() override { Refresh(); }

    FIELD(Button, btnHint);
    FIELD(Object, pQuick);
    std::array<Ref<Button>, 6> quickBtns;  // for the checker's lists of five cards

    // Each looks at the table and allows what is possible now: all of them together, or one group.
    void Refresh() override { HideShowBtn(), EnableReg(), EnableBtn(); }
    void HideShowBtn() override;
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

    void HintBtnClick();
    void SortBtnClick();
    void ReturnBtnClick();
    void AutoBtnClick() override;
    void QuickBtnClick(int num);

    // What moves cards waits until the moves that were asked for before are done.
    void Ask(Routine routine, std::string id);
    Routine Hint();
    Routine Sort();
    Routine Return();
    Routine Auto();
    Routine Quick(size_t num);
    Routine BlinkPass();
    void EndTurn() override;
    void ShowAuto() override;

    FIELD(Sprite, spr_SortGuard);
    FIELD(Sprite, spr_ShowGuard);
    FIELD(Figure, m_No2down);
    Ref<Object> onCloth_;              // what cards and coins fly over
    std::array<size_t, 6> quickCnt{};  // the next combination of each list
    bool isAutoWait = false;           // the server has yet to answer to a tap on auto play
    Running blinking_;
    Tween no2DownFade_;
};
