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

// At this table rude words are already masked when a message is sent.
class Panel_Chat_01 : public TableChat {
public:
    using TableChat::TableChat;

protected:
    void SendLine(const std::string& text) override { TableChat::SendLine(Slang::Filter(text)); }
};

// The buttons of the player's turn and hand.
class UIManager_01 : public CardHud {
public:
    static inline Ref<UIManager_01> Instance;
    void OnCreate() override { Instance = this, CardHud::OnCreate(); }
    void OnStart() override { Refresh(); }

    FIELD(Button, btnHint);
    FIELD(Object, pQuick);
    std::array<Ref<Button>, 6> quickBtns;  // one for each kind of play with five cards

    // HideShowBtn, EnableReg and EnableBtn each update one group of buttons to what is possible now. SetMyturnBtn
    // enables or disables the buttons for throwing, passing and the hint.
    void Refresh() override { HideShowBtn(), EnableReg(), EnableBtn(); }
    void HideShowBtn() override;
    void EnableReg();
    void EnableBtn();
    void SetMyturnBtn(bool m_Enable);
    // During the player's turn, enables the hint button if there is a hint, otherwise makes the pass button blink.
    void IsReg();
    void StopPassBtn();
    void GetQuickBtns();

    // SetNo2Down sets the sign that says whether twos are the lowest cards; ShowNo2Down shows or hides it.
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

    // Queues an action of the player, unless a card is being dragged.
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
    Ref<Object> onCloth_;              // chat lines and the sign for twos, hidden during the draw for the lead
    std::array<size_t, 6> quickCnt{};  // how far each quick button has come in its list
    bool isAutoWait = false;           // the server has not answered the last tap on auto play yet
    Running blinking_;
    Tween no2DownFade_;
};
