#pragma once
#include "app/popup/popup_base.h"
#include "protocol/main/tournament.h"

// Returns the name of the picture for a period, for example "DM_DAILY_ENG". Empty if the period is unknown.
std::string PeriodSprite(std::string_view prefix, int nRANKTYPE);

// A row of the winner list: a winner, or a place that is still free.
class ItemDeathMatch : public View {
public:
    explicit ItemDeathMatch(std::optional<st00_DMWINNER01> winner) : winner_(std::move(winner)) {}

protected:
    void Build() override;

private:
    const std::optional<st00_DMWINNER01> winner_;
};

// Shows up to four winners of a period's tournaments.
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
