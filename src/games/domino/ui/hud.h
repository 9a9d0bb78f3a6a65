#pragma once
#include "games/domino/hand/card_manager.h"
#include "games/table/hud/guide_panel.h"
#include "games/table/hud/profile_panel.h"
#include "games/table/hud/sound_setting.h"
#include "games/table/hud/table_chat.h"
#include "games/table/hud/table_hud.h"

// The controls and displays around the board, such as the room's rule, the boneyard's counter, the mission's die and
// the menu.
class UIManager_37 : public TableHud {
public:
    static inline Ref<UIManager_37> Instance;
    void OnCreate() override { Instance = this, TableHud::OnCreate(); }

    // Sets the displays up for the room's ante and rule.
    void ShowRoom();
    // Lights up the title, because a hand is about to begin.
    void LogoStart(float time);
    // Throws the die, shows the mission in the middle and moves the die to its place.
    Routine DiceAnimation(float delay, int number);
    // Shows the mission's die in its place; a number below 0 hides it.
    void ShowDice(int number);
    // Lights up the die, because a player has met the mission.
    void GlowDie(float time);
    // Shows how many points the player's own bones have.
    void MyBoneCountSet();
    // Returns the kind of mission, 1 to 4; 0 for any other number.
    static constexpr int MissionTypeReturn(int nMissionType) {
        return nMissionType >= 1 && nMissionType <= 4 ? nMissionType : 0;
    }
    void ShowWaitImage(bool on);
    // Closes the menu, the profile, the rules, the chat and the list of phrases.
    void SidePopupOff();
    // Shakes the table, because a player has laid their last bone.
    void LastBone() { Start(EarthQuake()); }

    void AutoSet(bool onoff) override { TakeAuto(onoff); }

protected:
    void Build() override;
    void AutoBtnClick() override { AskForAuto(); }
    void AutoAsked(bool /*on*/) override {}
    void ShowAuto() override;

private:
    void BuildRoom();
    void BuildWaiting();
    void BuildMenus();
    void ClearTitle();
    void BuildDeck();
    void BuildOwnPoints();
    void BuildRule();
    void BuildDice();
    void MuteBtnClick();
    void OnColorClick();
    void ShowSettings();
    void BoneCountSet(const DeckCounted& deck);
    Routine LightTitle(float time);
    Routine Throw(float time);
    void Bounce(const Ref<Sprite>& burst);
    Routine EarthQuake();

    FIELD(Sprite, spr_title);
    FIELD(Sprite, m_sprLogoChange);  // the lit title, shown for a moment
    FIELD(Label, m_lbRoomAnti);
    FIELD(Object, m_pDominoCount);
    FIELD(Sprite, m_sprBoneCount10);
    FIELD(Sprite, m_sprBoneCount1);
    FIELD(Object, m_pMyBoneCount);
    FIELD(Sprite, m_sprMyBoneCount10);
    FIELD(Sprite, m_sprMyBoneCount1);
    FIELD(Object, m_pMissionInfo);  // the plate for the rule's special feature: missions, or passes that cost money
    Ref<Object> missionRule_, passRule_;
    FIELD(Sprite, m_sprDice);
    FIELD(Sprite, m_sprDice9Img);             // the light behind the die
    std::array<Ref<Sprite>, 3> m_sprDiceEff;  // flashes where the die bounces
    FIELD(Object, m_sprWaitImage);
    FIELD(Label, waiting_);
    Running blinking_, lighting_;
    FIELD(Sprite, m_WhiteBG);
    Ref<Button> colorBtn_;
};
