#pragma once
#include "games/domino/hand/card_manager.h"
#include "games/table/hud/guide_panel.h"
#include "games/table/hud/profile_panel.h"
#include "games/table/hud/sound_setting.h"
#include "games/table/hud/table_chat.h"
#include "games/table/hud/table_hud.h"

// What stands around the board: the room's rule, the deck, the mission's die and the menu.
class UIManager_37 : public TableHud {
public:
    static inline Ref<UIManager_37> Instance;
    void OnCreate() override { Instance = this, TableHud::OnCreate(); }

    // After the room is known.
    void ShowRoom();
    // A hand is about to begin.
    void LogoStart(float time);
    // The die is thrown, shows the mission in the middle and flies to its place. Done when it lies there.
    Routine DiceAnimation(float delay, int number);
    // Below 0: there is none.
    void ShowDice(int number);
    // Somebody has met the mission.
    void GlowDie(float time);
    // How many points the own bones have.
    void MyBoneCountSet();
    // The kinds of missions are 1 to 4; 0 for any other number.
    static constexpr int MissionTypeReturn(int nMissionType) {
        return nMissionType >= 1 && nMissionType <= 4 ? nMissionType : 0;
    }
    void ShowWaitImage(bool on);
    // Whatever is open beside the table closes.
    void SidePopupOff();
    // Somebody has laid his last bone: the table shakes.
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
    FIELD(Sprite, m_sprLogoChange);  // lights it up
    FIELD(Label, m_lbRoomAnti);
    FIELD(Object, m_pDominoCount);
    FIELD(Sprite, m_sprBoneCount10);
    FIELD(Sprite, m_sprBoneCount1);
    FIELD(Object, m_pMyBoneCount);
    FIELD(Sprite, m_sprMyBoneCount10);
    FIELD(Sprite, m_sprMyBoneCount1);
    FIELD(Object, m_pMissionInfo);  // what is special about the rule: its mission's die, or that a pass costs money
    Ref<Object> missionRule_, passRule_;
    FIELD(Sprite, m_sprDice);
    FIELD(Sprite, m_sprDice9Img);             // the light behind it
    std::array<Ref<Sprite>, 3> m_sprDiceEff;  // where it bounces
    FIELD(Object, m_sprWaitImage);
    FIELD(Label, waiting_);
    Running blinking_, lighting_;
    FIELD(Sprite, m_WhiteBG);
    Ref<Button> colorBtn_;
};
