#pragma once
#include "games/mini/kind.h"
#include "games/mini/payout.h"

// The button that opens a game. It also shows the round in small, so that the player can follow it while the window is
// closed.
class EntryButton : public View {
public:
    // `name` is part of the names of the button's figure and of the picture with the words below it.
    EntryButton(const MiniKind& kind, std::string name) : kind_(kind), name_(std::move(name)) {}

    FIELD(Button, mainButton);

    // Shows that the game can be played, unless it is under maintenance.
    void SetBtn();
    // Shows whether the game is under maintenance.
    void SetCheck(bool bCheck);
    virtual void SetTime(int num) = 0;  // hides the time if `num` is below 0
    // Clears the last round from the button. `bZero` says that the game is not offered now.
    virtual void ClearButton(bool bZero);
    // Shows what the player won or lost. Waits while the round's result is still being shown.
    void SetResultMoney(int64_t amount);

    void Build() override;

protected:
    // Plays an animation once, and then `next` again and again.
    void SetAni(const char* name, const char* next = "idle");
    virtual bool ShowsResult() const { return false; }
    void StartResultMoneyAni();

    Ref<Figure> SkeletonAni;
    float payoutStays_ = 1.5f;  // seconds that the payout stays

private:
    void Mark(const Ref<Sprite>& mark);
    void OnOpen() { SessionRequests::req_OpenMiniGame(kind_.code); }

    const MiniKind& kind_;
    const std::string name_;
    Ref<Sprite> sprRest, sprCheck;
    Ref<Payout> ResultMoney_new;
    Tween blinking_;
    int64_t resultmoney = 0;
    bool bCheck_ = false;
};
