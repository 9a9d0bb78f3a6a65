#pragma once
#include "app/lobby/tournament/countdown.h"
#include "app/popup/popup_base.h"
#include "core/text/tables/app.h"
#include "protocol/main/tournament.h"

struct TournamentsClosed;

// One tournament: its last winners, the buy-in, and the time until it opens or closes.
class ItemMainDeathMatch : public View {
public:
    ItemMainDeathMatch(LTEXTUIIDX title, const st00_DMMATCH01& match) : title_(title), match_(match) {}

    FIELD(Picture, m_texPhoto);
    FIELD(Button, m_btnBuyin);
    FIELD(Sprite, m_sprTimer);
    FIELD(Label, m_lbTimer);
    FIELD(Label, m_lbTime);
    FIELD(Bar, m_sprLikePercent);  // how full the tournament is

    void OnItemClick();
    void RefreshGage(const R_00_DMCCUDATA01& crowds);

    void OnFrame() override;

protected:
    void Build() override;

private:
    void BuildWinners();
    void BuildBuyIn();

    const LTEXTUIIDX title_;
    const st00_DMMATCH01 match_;
    Countdown countdown_;
};

// Lists the tournaments, one for each tier.
class PANEL_DeathMatch : public Popup<PANEL_DeathMatch> {
public:
    FIELD(Sprite, m_sprTitle);
    FIELD(Sprite, m_sprTitleState);
    FIELD(Label, m_lbDate);

    void Show(const R_00_SHOW_DMMATCHLIST01& matches);
    void UpdateList(const R_00_REF_DMMATCHLIST01& matches);
    void OnOk(const st00_DMMATCH01& match);
    void OnHelp();
    void OnRanking();
    void SetRefreshGageInfo(const R_00_DMCCUDATA01& crowds);
    // Asks the server for news, at most once in five seconds.
    void AskForNews();

    void OnCreate() override;
    void OnFrame() override;
    void EnableWindow(bool bIsEnable) override;
    void AfterAnimation(int nValue) override;

protected:
    void Build() override;

private:
    void HearClosed(const TournamentsClosed&) { OnClose(); }
    void SetTitles();
    void BuildRows();
    void RefreshGage();

    List<st00_DMMATCH01> list_;
    R_00_DMCCUDATA01 crowds_;
    Ref<Object> rows_;
    float asked_ = 0;  // seconds until the server may be asked again
};

// Explains in a picture how tournaments work.
class PANEL_DeathMatch_Guide : public Popup<PANEL_DeathMatch_Guide> {
public:
    void Show() { Open(); }

protected:
    void Build() override;
};
