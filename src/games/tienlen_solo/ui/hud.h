#pragma once
#include "games/climbing/ui/card_hud.h"
#include "games/tienlen_solo/cards/card_manager.h"
#include "games/tienlen_solo/seats/player.h"

// The buttons of the player's turn and hand.
class UIManager_02 : public CardHud {
public:
    static inline Ref<UIManager_02> Instance;
    void OnCreate() override { Instance = this, CardHud::OnCreate(); }
    void OnStart() override;

    std::array<Ref<Button>, 6> quickBtn;  // one for each kind of play with five cards

    void Refresh() override { EnablePass(), EnableReg(), EnableSortBtn(), HideShowBtn(); }
    void EnablePass();
    void EnableReg();
    void EnableSortBtn();
    void HideShowBtn() override;

protected:
    void Build() override;
    void AutoAsked(bool /*on*/) override {}
    float RingSpeed() const override { return 120; }

private:
    void BuildTurnButtons();
    void BuildHandButtons();
    bool MayPlay() const;

    void SortBtnClick();
    void ReturnBtnClick();
    void QuickBtnClick(int num);
    void EndTurn() override;
    void OnNobodyPlays();

    std::array<size_t, 6> quickCnt{};  // presses of each quick button
};
