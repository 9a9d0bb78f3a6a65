#pragma once
#include "games/climbing/seats/player.h"
#include "games/table/hud/table_hud.h"

// The buttons of the own turn that all climbing games have: to throw, to pass, and to show how few cards one holds.
class CardHud : public TableHud {
public:
    static inline Ref<CardHud> Instance;
    void OnCreate() override { Instance = this, TableHud::OnCreate(); }

    int showCardCnt = 3;  // how often the player may still show how few cards he holds

    FIELD(Button, btnThrow);
    FIELD(Button, btnPass);
    FIELD(Button, btnSort);
    FIELD(Button, btnReturn);
    FIELD(Button, btnShow);

    virtual void HideShowBtn() = 0;
    // His count is on display for so long.
    void HideShowBtnTime(float time);

protected:
    bool MayShowCount() const;
    // His cards, and those of the buttons that he can press, lie in light while it is the player's turn.
    void LightTurn(bool mine, std::vector<Ref<Object>> buttons);
    void ThrowBtnClick();
    void PassBtnClick();
    void ShowBtnClick();
    // The server is asked: nothing more can be done in this turn.
    virtual void EndTurn();
    void ShowAuto() override;

private:
    void delayShow();

    bool bShow = true;  // no shown card count is on display
};
