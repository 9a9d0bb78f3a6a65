#pragma once
#include "games/climbing/flow/table_main.h"
#include "games/zivized/flow/hand_end.h"
#include "games/zivized/flow/play_flow.h"
#include "games/zivized/seats/player.h"
#include "games/zivized/ui/hud.h"

// The table of both Zivized games, with four seats or as a duel.
class GameMain_01 : public ClimbingMain {
public:
    static inline Ref<GameMain_01> Instance;

    GameMain_01();

    Routine StepProcess(GAME_STEP_ZIVIZED newStep, float steptime) override;

protected:
    void Build() override;
    bool FocusEndsShows() const override { return true; }
    void ShopWanted() override { UIManager_01::Instance->GoShopRegMsgOnoff(true); }
    std::string ProfileGold(int64_t money) const override { return MoneyTostrComma(money); }
    void OnRoom() override;
    void EnterStep(GAME_STEP_ZIVIZED step, float steptime) override;
    void ClearShows() override;
    void BringBack(const zivized::R_GAMESTATE<40>& state) override;

private:
    void BuildCloth();
    // Formats an amount in gold, without silver.
    static std::string MoneyTostrComma(int64_t money);

    Ref<HandEnd_01> end_;

    FIELD(Picture, BG);
    FIELD(Sprite, spr_title);
    FIELD(Label, lbRoomInfos);

    Running penaltyCo;  // the last sequence that was started to show the result
    // The step that started the sequence. An earlier step, or the same one again, starts none.
    GAME_STEP_ZIVIZED begun_ = GAME_STEP_ZIVIZED::IS_STOP;
};
