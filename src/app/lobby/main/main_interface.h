#pragma once
#include "app/lobby/main/guide_balloons.h"
#include "app/lobby/main/piggy_bank.h"
#include "app/popup/message_box.h"
#include "protocol/main/all.h"

// The main screen: who plays, what waits for him, and the ways to everything else. Its buttons ask the main server;
// whoever opens what comes back listens for it.
class cMainInterface : public View {
public:
    static cMainInterface* GetInstance() { return g_Instance.get(); }

    // What is shown; money that flies to the label counts from here.
    int64_t l_money = 0;
    std::optional<R_00_DATA_MAIUIDEINFO01> MainGuide;
    bool m_btnRewardPressed = false;

    Ref<Picture> m_texPhoto;
    FIELD(Label, m_lbNick);
    FIELD(Label, m_lbLevel);
    FIELD(Bar, m_sprLevel);
    FIELD(Sprite, m_sprMoney);
    FIELD(Label, m_lbMoney);

    // A button with a red number on it.
    struct Counted {
        Ref<Button> button;
        Ref<Sprite> badge;
        Ref<Label> count, caption;
    };
    Counted gift, friends, option, safe, quest;
    FIELD(Button, m_btnShop);
    FIELD(Button, m_btnEvent);
    FIELD(Button, m_btnShare);
    FIELD(Button, m_btnReward);
    FIELD(Label, m_lbReward);
    FIELD(Sprite, m_sprSale);
    FIELD(Label, m_lbSale);
    std::array<Ref<Sprite>, 4> captions;  // store, free gold, quest, ranking
    Ref<PiggyBank> piggy;
    Ref<GuideBalloons> balloons;

    void SetMyInfo();
    void SetGiftCount();
    void SetMessageCount();
    void SetOptionCount();
    void SetSafeState();
    void SetShopState();
    void SetQuestCount();
    void SetSaveMoneyInfo();
    void SetShareButton(const R_00_REF_SHAREAPP01& share);
    void SetEventButton(const R_00_EVENTWEBVIEWBTN01& event);
    void EnableRewardBtn(int state);
    void SetChangeLanguage();
    void UpdateMoneyInfo(int64_t lGold);
    void OnMainGuide();
    void OnQUIT();

    void Build() override;
    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;

private:
    static inline Ref<cMainInterface> g_Instance;

    void BuildOwnInfo();
    void BuildSideMenu();
    void BuildBottomMenu();
    Counted CountedAt(Vec2 at, const char* icon, Words caption, Call onClick);
    static void ShowCount(const Counted& button, int state, int count);
    void SetAdError(const R_00_ADOP_ERR& error) { EnableRewardBtn(error.nBTNSTATE); }
    void SetGuide(const R_00_DATA_MAIUIDEINFO01& guide);
    Routine SaleAnimation();
    void OnReward();
    void OnMyInfo();
    void OnList();
    void ReturnQuit(QA_ACK ack);

    Running sale_;
};
