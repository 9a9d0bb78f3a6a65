#pragma once
#include "core/text/tables/holdem.h"
#include "games/table/hud/guide_panel.h"
#include "games/table/hud/profile_panel.h"
#include "games/table/hud/table_chat.h"
#include "games/table/hud/table_hud.h"
#include "protocol/room/records.h"

using Panel_Chat_03 = TableChat;
using UserInfoPanel_03 = ProfilePanel;
using Panel_Guide_03 = GuidePanel;

// The controls around the hold'em table, such as the menu and auto play.
class UIManager_03 : public TableHud {
public:
    static inline Ref<UIManager_03> Instance;
    void OnCreate() override { Instance = this, TableHud::OnCreate(); }
    void OnStart() override;
    void OnFrame() override;

    // Applies the server's state of one button.
    void BtnSet(const stBUTTONSET& button);
    // Locks the button that leads to another room, until `time` seconds have passed or the server enables it.
    void EnableRoomMove(float time);
    void Refresh() override;

protected:
    void Build() override;
    void AutoBtnClick() override;
    void ShowAuto() override;
    float RingSpeed() const override { return 80; }
    bool HasStakes() const override;

private:
    void BuildNotices();
    void CountFrames();
    void OnGuide() { GuidePanel::Instance->EnableWindow(true); }
    void StandUpBtnClick();
    void OnTournament() { btnStandUp->object->SetActive(false); }
    void FoldStandUpRegYes();
    void FoldStandUpReqNo() { p_FoldStandUpReqMsg->Show(false); }
    void RoomMoveBtnClick();
    void DelayRoomMove();
    void AutoCloseMsgYes();
    void AutoCloseMsgNo() { AnswerAuto(true); }
    void AnswerAuto(bool goesOn);

    Ref<TableDialog> p_FoldStandUpReqMsg, p_AutoCloseMsg;
    FIELD(Button, btnStandUp);
    FIELD(Object, obj_Notice);
    FIELD(Label, lb_Notice);
    std::optional<LTEXTHOLDEMIDX> notice_;
    Ref<Label> lb_FrameCheck;  // frames in the last second
    int frameCnt = 0;
    float frameTime = 0;
    // The server has one button that begins auto play and one that ends it. These are their states.
    int autoSet_ = static_cast<int>(BTN_STATE_03::BTN_ENABLE), autoCancel_ = 0;
    bool bOnoffRoom = true;
    Running locking_;
};
