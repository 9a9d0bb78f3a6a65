/*
 * Declares the table's main view, which fills in the steps that ClimbingMain leaves to each game
 * and hands the end of a hand to HandEnd_02.
 */
#pragma once
#include "games/climbing/flow/table_main.h"
#include "games/tienlen_solo/flow/hand_end.h"
#include "games/tienlen_solo/ui/hud.h"

// The Tien Len table for two.
class GameMain_02 : public ClimbingMain {
public:
    static inline Ref<GameMain_02> Instance;

    GameMain_02();

protected:
    void Build() override;
    bool ShowsRules(const std::string& address) const override { return !address.empty(); }
    void ShopWanted() override { UIManager_02::Instance->GoShopRegMsgOnoff(true); }
    void OnRoom() override;
    void EnterStep(GAME_STEP_ZIVIZED step, float steptime) override;
    void ClearShows() override;
    void BringBack(const zivized::R_GAMESTATE<40>& state) override;

private:
    void HearTheEdges();
    void BuildCloth();
    void LogoStart();
    Routine FlashLogo();

    Ref<HandEnd_02> end_;
    FIELD(Label, lbRoomInfo);
    FIELD(Sprite, m_sprLogoChange);
    // The running FlashLogo, kept so that LogoStart can stop it before starting another.
    Running crtLogoAni;
};
