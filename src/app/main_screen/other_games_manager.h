#pragma once
#include "app/main_screen/game_button.h"

// The game buttons of the main screen.
class cOtherGamesManager : public View {
public:
    static cOtherGamesManager* GetInstance() { return _g_Istance.get(); }

    // In the order in which they are highlighted.
    std::vector<Ref<ItemMainOtherGame>> m_OtherGame;
    Ref<Figure> m_skelCenter;  // optional figure in the middle of the buttons
    Ref<ItemMainOtherGame> _clickedGame, _overGame;

    ItemMainOtherGame* AddGame(Vec2 at, const std::string& gameCode);

    void SetGamesInfo();
    void CheckAssetBundle(const std::string& strGameCode, const List<st00_ASSETBUNDLE01>& list);
    void SetCCU(const List<st00_GAMECCU01>& list);

    void OnItemClick(ItemMainOtherGame* game);
    void OnItemOver(ItemMainOtherGame* game);
    void OnItemLeave();

    void OnCreate() override;
    void OnStart() override { SetGamesInfo(); }

protected:
    // Lets an override place the buttons.
    virtual void Arrange() {}

private:
    static inline Ref<cOtherGamesManager> _g_Istance;

    void HearBundles(const R_00_CHECK_ASSETBUNDLE01& check) { CheckAssetBundle(check.szGAMECODE, check.lBUNDLELIST); }
    void HearCrowds(const R_00_REF_GAMECCUDATA01& crowds) { SetCCU(crowds.lGAMECCULIST); }
    // Returns the game's button if the server's list has named the game, otherwise null.
    ItemMainOtherGame* Find(const std::string& gameCode) const;
    Routine GameButtomAni(int nIdx);
};
