#pragma once
#include "games/mini/kind.h"
#include "games/mini/payout.h"

// Opens a game. While its window is closed, the button shows the round in small.
class EntryButton : public View {
public:
    // `name`: of the face, a figure, and of the words below it.
    EntryButton(const MiniKind& kind, std::string name) : kind_(kind), name_(std::move(name)) {}

    FIELD(Button, mainButton);

    // The game is there.
    void SetBtn();
    // It is under repair.
    void SetCheck(bool bCheck);
    virtual void SetTime(int num) = 0;  // below 0: none
    // Ready for the next round; with `bZero` the game sleeps.
    virtual void ClearButton(bool bZero);
    // What the player won or lost floats up as soon as the round's end was seen.
    void SetResultMoney(int64_t amount);

    void Build() override;

protected:
    // Once, and then the next one on and on.
    void SetAni(const char* name, const char* next = "idle");
    virtual bool ShowsResult() const { return false; }
    void StartResultMoneyAni();

    Ref<Figure> SkeletonAni;
    float payoutStays_ = 1.5f;  // seconds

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
