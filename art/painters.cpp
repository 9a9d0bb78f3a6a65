/*
 * Joins the painters of all themes into one table, built on the first call and shared by later
 * ones, even from several threads.
 */
#include "painters.h"

const Painters& AllPainters() {
    static const Painters all = [] {
        Painters joined;
        // When two themes use the same name, the earlier one wins.
        for (const auto& theme :
             {KitPainters, IconPainters, MoneyPainters, CardPainters, ScenePainters, RoomPainters, PeoplePainters,
              WinnerPainters, LetteringPainters, BonePainters, GamePainters, FigurePainters, PanelPainters,
              EmoticonPainters, EffectPainters, TablePainters, RewardPainters, MiniPainters, HoldemPainters})
            joined.merge(theme());
        return joined;
    }();
    return all;
}
