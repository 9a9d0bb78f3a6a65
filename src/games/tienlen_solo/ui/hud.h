#pragma once
#include "games/table/hud/table_hud.h"
#include "games/tienlen_solo/cards/card_manager.h"
#include "games/tienlen_solo/seats/player.h"

// The buttons of the own turn and hand. Each refresh looks at the table and shows what is possible now.
class UIManager_02 : public TableHud {
public:
    static inline Ref<UIManager_02> Instance;
    void OnCreate() override { Instance = this, TableHud::OnCreate(); }
    void OnStart() override;

    int showCardCnt = 3;  // how often the player may still show how few cards he holds

    FIELD(Button, btnThrow);
    FIELD(Button, btnPass);
    FIELD(Button, btnSort);
    FIELD(Button, btnReturn);
    FIELD(Button, btnShow);
    std::array<Ref<Button>, 6> quickBtn;  // for the checker's lists of five cards

    void Refresh() override { EnablePass(), EnableReg(), EnableSortBtn(), HideShowBtn(); }
    void EnablePass();
    void EnableReg();
    void EnableSortBtn();
    void HideShowBtn();
    void HideShowBtnTime(float time);

protected:
    void Build() override;

private:
    void BuildTurnButtons();
    void BuildHandButtons();
    bool MayPlay() const;

    void ThrowBtnClick();
    void PassBtnClick();
    void SortBtnClick();
    void ReturnBtnClick();
    void ShowBtnClick();
    void QuickBtnClick(int num);
    void EndTurn();
    void ShowAuto() override;
    void delayShow();
    void OnNobodyPlays();

    std::array<size_t, 6> quickCnt{};  // the next combination of each list
    bool bShow = true;                 // no shown card count is on display
};
