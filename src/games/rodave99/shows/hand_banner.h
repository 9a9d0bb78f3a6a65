#pragma once
#include "games/rodave99/table/table_events.h"
#include "ui/view.h"

// Shows the name of a special hand, large for a moment over its bones, and celebrates the winner.
class HandBanners : public View {
protected:
    void Build() override;

private:
    void SetWinJokboEff(const HandShown& hand);
    void WinEff(const PotWon& won);
    void DisableWinJokboEff(const WinShown& shown) { Hide(shown.serial); }
    void ClearAll();
    void Hide(int serial);
    Routine Play(Ref<Sprite> banner, JOKBO jokbo);

    Ref<Object> layer_;
    struct Banner {
        Ref<Object> place;
        Running playing;
    };
    std::map<int, Banner> banners_;  // by seat
};
