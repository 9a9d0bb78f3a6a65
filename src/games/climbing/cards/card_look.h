#pragma once
#include "games/climbing/rules/card_face.h"
#include "ui/anim/time_container.h"
#include "ui/view.h"

enum class PENALTY_COLOR { RED, GRAY, BLUE, YELLOW, WHITE };

// Shows a card: its face or its back, its tint, its shadow, and the penalty for keeping it. The timers that Timer
// returns form a group with the card's name, so that they can be cut short together.
class CardLook : public View {
public:
    static constexpr int kWidth = 142, kHeight = 196, kFree = 100;

    Ref<Sprite> spr, sprShadow;
    Ref<Label> hold2Penalty, holdJokboPenalty;
    int objIdx = kFree;  // CardOpen does nothing while this is below 13

    const CardFace& Face() const { return face_; }
    int Type() const { return face_.Type; }
    int No() const { return face_.No; }
    int Idx() const { return idx_; }

    void set_Info(CardFace face, bool bOpen);
    // Cover shows the back and hides the penalty labels; Blank also forgets the card's face.
    void Cover();
    void Blank();
    void SetSprite();
    void CheckJackpotCard();
    void CardSpriteOpen();
    void CardSpriteReverse() { spr->SetSprite(kBack); }

    void EnableCollider(bool on) { area_->SetEnabled(on); }
    void SetDepth(int depth);
    void SetAngle(float degrees) { object->SetLocalAngles({0, 0, degrees}); }

    Running CardOpen(TimeContainer t = {});
    Running CardReverse(TimeContainer t = {});
    Running CardOpenDelay(float delay);
    Running AlphaOnOff(bool bOnOff, TimeContainer t);
    Running SetHold2Penalty(bool bOnOff, int num, TimeContainer t) { return ShowTimes(hold2Penalty, bOnOff, num, t); }
    Running SetHoldJokboPenalty(bool bOnOff, int num, TimeContainer t) {
        return ShowTimes(holdJokboPenalty, bOnOff, num, t);
    }
    Running ColorChange(PENALTY_COLOR color, TimeContainer delay, TimeContainer t);
    static Color ColorOf(PENALTY_COLOR color);
    // Sets how bright the card is: 0 bright, 1 dim, 2 grey. Any other level changes nothing.
    void SetSprShade(int level);

    TimeContainer Timer(float seconds) const { return {object->name, seconds}; }

protected:
    static constexpr float kFlipTime = 0.2f;

    void Build() override;
    void SetFace(CardFace face);
    Routine Tinge(Color color, TimeContainer delay, TimeContainer t);

    Ref<Collider> area_;

private:
    static constexpr const char* kBack = "53";
    static constexpr int kBeforeJackpotAces = 54;
    std::string FaceSprite() const;
    void HideLabels();
    Running ShowTimes(Ref<Label> label, bool on, int num, TimeContainer t);
    Routine Flip(bool open, TimeContainer t);
    Routine OpenLater(TimeContainer wait);

    CardFace face_;
    int idx_ = 0;
};
