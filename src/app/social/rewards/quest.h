#pragma once
#include "app/popup/popup_base.h"
#include "protocol/main/rewards.h"
#include "ui/rows.h"
#include "ui/tabs.h"

// The row of a quest, with its progress and its reward.
class ItemQuest : public View {
public:
    ItemQuest(st00_QUEST01 info, Call onItemClick) : _info(std::move(info)), OnItemClick(std::move(onItemClick)) {}
    const st00_QUEST01& GetInfo() const { return _info; }

    FIELD(Button, m_btnGold);
    FIELD(Sprite, m_sprIcon);
    FIELD(Sprite, m_sprCount);
    FIELD(Bar, m_sprProgress);
    FIELD(Label, m_lbCount);

    // The icons for a code like "ALIN_WK": the first half says what the quest is about, the second how long it runs.
    struct Icons {
        std::string about, period;  // names of sprites; empty for none
    };
    static Icons GetIcon(std::string_view code);

    void Build() override;

private:
    void BuildProgress();
    void BuildReward();

    const st00_QUEST01 _info;
    const Call OnItemClick;
};

// Shows the player's quests: for one day, for five days, for twenty-five days, and special ones.
class PANEL_Quest : public Popup<PANEL_Quest> {
public:
    FIELD(Label, m_lbMsg);
    Ref<Tabs> tabs;
    Ref<Rows> m_grid;
    std::array<Ref<Label>, 4> tabInfos;  // "( done / all )"
    std::array<Ref<Sprite>, 4> newMarks;

    void Show(const R_00_SHOW_QUESTFRAME01& info);
    void SetUpdateList(const R_00_REF_QUESTLIST01& list);
    void QuestReward(const R_00_SUCC_QUESTREWARD01& success);
    void OnOk(const st00_QUEST01& info);

    void Build() override;
    void OnCreate() override;
    void EnableWindow(bool bIsEnable) override;

private:
    void SetList(const List<st00_QUEST01>& quests);
    void UpdateTab(const List<st00_QUESTTAB01>& tabs);
    void ChooseTab(int type);
    void FlyFrom(const std::string& code, int64_t before) const;

    List<st00_QUEST01> _listInfo;
    int _type = 0;               // the open tab, as a QUESTTAB
    std::array<int, 4> done_{};  // quests that were complete in each tab when the window opened
};
