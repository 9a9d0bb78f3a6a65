#pragma once
#include "app/popup/popup_base.h"
#include "protocol/main/tournament.h"

// "DM_DAILY_ENG": the picture of a period, as the winner list names it. Empty for one that is unknown.
std::string PeriodSprite(std::string_view prefix, int nRANKTYPE);

// A winner, or a place that is still free.
class ItemDeathMatch : public View {
public:
    explicit ItemDeathMatch(std::optional<st00_DMWINNER01> winner) : winner_(std::move(winner)) {}

protected:
    void Build() override;

private:
    const std::optional<st00_DMWINNER01> winner_;
};

// Who won the tournaments of this period. A page on the web has all of them.
class DeathMatchInterface : public Popup<DeathMatchInterface> {
public:
    FIELD(Sprite, m_sprTitle);
    FIELD(Sprite, m_sprTitleState);
    FIELD(Label, m_lbDate);
    FIELD(Button, m_btnList);

    void DeathMatchRankingInfo(const R_00_REF_DMWINNERLIST01& info);
    void OnList();

protected:
    void Build() override;

private:
    void SetTitles();

    R_00_REF_DMWINNERLIST01 info_;
    Ref<Object> rows_;
};
